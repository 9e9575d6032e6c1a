import { display } from '#framework/display'
import { openLocation } from '#framework/navigation'
import { AccessibilityHelper } from '#phone/accessibility-helper'
import { app, type Script } from './application'
import { AuthenticatedHelper } from './authenticated-helper'
import { EndSessionHelper } from './end-session-helper'
import { handInHooks } from './hooks'
import { interceptLinks, redirectToRouteViaSettings } from './links'
import { Notification } from './notification'
import { followPhone } from './phone-events'
import { qmPlugins } from './plugins'
import { rootView, slideContainer, stage } from './root-view'
import { RootViewHelper } from './root-view-helper'
import { dropStrayTaps } from './stray-taps'
import { followDisplay } from './surroundings'
import { TimeoutHelper } from './timeout-helper'

interface Parts extends Script {
  /** Fetches what a member needs only after login. */
  loadRest: () => Promise<Script>
}

/** Puts the application together and opens the route that the phone has started it with. */
export function launch({ loadRest, ...first }: Parts): void {
  qmPlugins.security.webAppReady()
  Notification.listen()
  handInHooks()

  rootView.mount(document.body)
  display.setStage(stage)
  RootViewHelper.setSideMenu(slideContainer)

  followDisplay()
  followPhone()
  dropStrayTaps()
  interceptLinks()
  AccessibilityHelper.checkAccessibilitySettings()

  app.begin(first, loadRest)
  openToPhone()
  openLocation()
  window.addEventListener('hashchange', openLocation)
}

/** What the phone reaches for by itself. */
function openToPhone(): void {
  const helper = {
    NavigationHelper: { redirectToRouteViaSettings },
    Security: { AuthenticatedHelper, EndSessionHelper },
    TimeoutHelper: { nativeIsActive: TimeoutHelper.nativeIsActive },
  }
  const controller = {
    /** Hears of a login on the phone's own screen. */
    Security: { LoginController: app.controllers.get('Quillmarsh.controller.Security.LoginController') },
  }
  Object.assign(window, { Quillmarsh: { app, controller, helper } })
}
