import { ADBHelper } from '#analytics/adb-helper'
import { OrchestrationController } from '#framework/controller'
import type { ScreenClass } from '#framework/screen'
import { EndSessionHelper } from '#shell/end-session-helper'
import { LoggedOut, LoggedOutViaScaFailure, LoggedOutViaTimeout } from './logged-out'

const screens = {
  loggedout: LoggedOut,
  loggedoutviatimeout: LoggedOutViaTimeout,
  loggedoutviachallenge: LoggedOutViaScaFailure,
}

/** Where a member lands whose session has ended. The only way on is a new start of the application. */
export class LoggedOutController extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Security.LoggedOutController'

  override routes() {
    return Object.fromEntries(Object.entries(screens).map(([route, screen]) => [route, () => this.show(screen)]))
  }

  override listeners() {
    for (const screen of Object.values(screens)) this.hears(screen, { restart: EndSessionHelper.restartApp })
  }

  private show(screen: ScreenClass): void {
    ADBHelper.trackState(this.present(screen))
  }
}
