import { Reports } from '#analytics/reports'
import { globalSuccessOverlay } from '#ccl/globals'
import { OrchestrationController } from '#framework/controller'
import type { DisplayOptions } from '#framework/display'
import { navigationHistory } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import type { ScreenClass, View } from '#framework/screen'
import { leaveMessage } from '#messages/effects'
import { SessionState } from './session-state'

interface ShowOptions extends DisplayOptions {
  /** Tells one screen from another of the same kind. */
  key?: string | number
  /** What analytics calls the page, where that is not the screen's own name. */
  pageName?: string | null
  /** What analytics gets to know besides the page. */
  report?: Record<string, unknown> | null
}

/** The base of a member's journeys: what nearly all of them do. */
export class Journey extends OrchestrationController {
  /** Nobody gets in before a full login. */
  readonly needsLogin: boolean = true

  override canStart(next: Action, ancestor: Action | null): boolean {
    return (!this.needsLogin || SessionState.getAuthenticated()) && super.canStart(next, ancestor)
  }

  /** Fills a screen and brings it before the member. Analytics hear of it only if it came. */
  show<V extends View>(
    screen: ScreenClass<V>,
    data: Partial<V['viewModel']['$data']> = {},
    { key, pageName, report, ...options }: ShowOptions = {},
  ): V {
    const view = this.getView(screen, key)
    if (pageName !== undefined) view.setTrackStatePageName(pageName)
    view.viewModel.applyData(data)
    if (this.showView(view, options)) Reports.trackState(view, report)
    return view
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
