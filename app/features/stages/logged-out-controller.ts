import type { View } from '#framework/screen'
import { EndSessionHelper } from '#shell/end-session-helper'
import { Journey } from '#shell/journey'
import { LoggedOut, LoggedOutViaScaFailure, LoggedOutViaTimeout } from './logged-out'

const screens = {
  loggedout: LoggedOut,
  loggedoutviatimeout: LoggedOutViaTimeout,
  loggedoutviachallenge: LoggedOutViaScaFailure,
}

/** Where a member lands whose session has ended. The only way on is a new start of the application. */
export class LoggedOutController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Security.LoggedOutController'

  override readonly needsLogin = false

  override routes() {
    return Object.fromEntries(
      Object.entries(screens).map(([route, screen]) => [route, () => void this.show<View>(screen)]),
    )
  }

  override listeners() {
    for (const screen of Object.values(screens)) this.hears(screen, { restart: EndSessionHelper.restartApp })
  }
}
