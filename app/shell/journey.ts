import { Reports } from '#analytics/reports'
import { globalSuccessOverlay } from '#ccl/globals'
import { OrchestrationController } from '#framework/controller'
import type { DisplayOptions } from '#framework/display'
import { navigationHistory } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { API } from '#framework/requests/challenge'
import { CallCancelled } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import { leaveMessage } from '#messages/effects'
import { fetchMessage, showMessage } from '#messages/show'
import { MemberSession } from './member-session'
import { type Outcome, outcomeOf, refusalIn } from './outcome'
import { SessionState } from './session-state'

interface ShowOptions extends DisplayOptions {
  /**
   * What the screen is about, where a visit may show it for several things: each has a screen of its own. Without a key it is
   * the same one again, with what was entered for the thing before.
   */
  key?: string | number
  /** What analytics calls the page, where that is not the screen's own name. */
  pageName?: string | null
  /** What analytics gets to know besides the page. */
  report?: Record<string, unknown> | null
  /** What analytics add to the page's name. */
  subState?: readonly string[]
}

/** The base of a member's journeys: what nearly all of them do. */
export class Journey extends OrchestrationController {
  /** Nobody gets in before a full login. */
  readonly needsLogin: boolean = true

  override canStart(next: Action, ancestor: Action | null): boolean {
    return (!this.needsLogin || SessionState.getAuthenticated()) && super.canStart(next, ancestor)
  }

  /**
   * Fills a screen and brings it before the member. Analytics hear of it only if it came. As long as the visit lasts, it keeps
   * what was entered on it: where it is about something else, give it a `key`.
   */
  show<V extends View>(
    screen: ScreenClass<V>,
    data: Partial<V['viewModel']['$data']> = {},
    { key, pageName, report, subState, ...options }: ShowOptions = {},
  ): V {
    const view = this.getView(screen, key)
    if (pageName !== undefined) view.setTrackStatePageName(pageName)
    view.viewModel.applyData(data)
    if (!this.showView(view, options)) return view
    if (subState) Reports.setSubState(subState)
    Reports.trackState(view, report)
    return view
  }

  /**
   * Sends a change for which the member may have to prove who they are, and holds them here until its outcome is there: an
   * answer or a refusal. Who won't prove it leaves. What has to follow even when the session has ended meanwhile hangs on the
   * call itself.
   */
  async sends<T>(call: Promise<T>, leave = (): void => this.leave()): Promise<Outcome<T>> {
    const outcome = await this.holds(call).then(outcomeOf, (error) => {
      if (error === API.ChallengeCancelled || error === API.ChallengeFailed) leave()
      return refusalIn(error)
    })
    switch ('refused' in outcome && outcome.refused) {
      case 'M504':
        // They have failed too many challenges.
        MemberSession.logOut('loggedoutviachallenge')
        break
      case 'M508':
        showMessage(await fetchMessage('M508', leave))
        break
      case 'M904':
        // Whoever begins anew sees how things are by then.
        showMessage('M904', { primaryAfterCallback: leave })
        break
      default:
        return outcome
    }
    throw new CallCancelled()
  }

  /** Back to where the member came from, or to their accounts where that way is gone. */
  leave(): void {
    leaveMessage()
  }

  /** Says "Saved!", and then goes on if the member is still in this journey. */
  showSaved(then: () => void, options?: Parameters<ReturnType<typeof globalSuccessOverlay>['showOverlay']>[0]): void {
    const visit = navigationHistory.newestOf(this)
    globalSuccessOverlay().showOverlay(options, () => {
      if (this.isUnderWay && navigationHistory.newestOf(this) === visit) then()
    })
  }
}
