import type { ScreenClass, View } from '#framework/screen'
import type { ViewController } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import { Journey } from '#shell/journey'
import { MemberSession } from '#shell/member-session'

type Ending = ScreenClass<View<ViewModel, ViewController & { readonly $events: { restart: [] } }>>

/** Where a member stands whose session has ended. The only way on is a new start of the application. */
export abstract class EndingJourney extends Journey {
  override readonly needsLogin = false

  /** Each says why it has ended. By route. */
  protected abstract readonly endings: Readonly<Record<string, Ending>>

  override routes() {
    return Object.fromEntries(
      Object.entries(this.endings).map(([route, screen]) => [route, () => void this.show(screen)]),
    )
  }

  override listeners() {
    for (const screen of Object.values(this.endings)) this.hears(screen, { restart: MemberSession.restartApp })
  }
}
