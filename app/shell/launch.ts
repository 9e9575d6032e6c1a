import { display } from '#framework/display'
import { openLocation } from '#framework/navigation'
import { Accessibility } from '#phone/accessibility'
import { qmPlugins } from '#phone/plugins'
import { type Area, app, type Parts } from './application'
import { handInHooks } from './hooks'
import { interceptLinks, redirectToRouteViaSettings } from './links'
import { MemberSession } from './member-session'
import { Menus } from './menus'
import { Notification } from './notification'
import { followPhone } from './phone-events'
import { returnToPhoneScreens } from './phone-screens'
import { rootView, slideContainer, stage } from './root-view'
import { type AuthenticationState, SessionState } from './session-state'
import { SessionTimers } from './session-timers'
import { dropStrayTaps } from './stray-taps'
import { followDisplay } from './surroundings'

const { LoggedInWithGuid, AccountsSeen } = SessionState.states

/** From which state of the session on scripts are fetched ahead. */
const ahead = new Map<AuthenticationState, Area['ahead']>([
  [LoggedInWithGuid, 'atLogin'],
  [AccountsSeen, 'afterLogin'],
])

/** How long the next screen has stood by then, in milliseconds. */
const AHEAD_DELAY = 100

/** Puts the application together and opens the route that the phone has started it with. */
export function launch(parts: Parts): void {
  qmPlugins.security.webAppReady()
  Notification.listen()
  handInHooks()

  rootView.mount(document.body)
  display.setStage(stage)
  Menus.setSideMenu(slideContainer)

  followDisplay()
  followPhone()
  returnToPhoneScreens()
  dropStrayTaps()
  interceptLinks()
  Accessibility.checkAccessibilitySettings()
  Accessibility.applyPreferredTextZoom()

  app.begin(parts)
  loadAhead()
  openToPhone()
  openLocation()
  window.addEventListener('hashchange', followRoute)
}

/** After the end of a session a route of the phone begins the next one. */
function followRoute(): void {
  if (SessionState.getHasEnded()) MemberSession.restartApp()
  else openLocation()
}

function loadAhead(): void {
  SessionState.on('authenticatedStateChanged', (state: AuthenticationState) => {
    const when = ahead.get(state)
    if (!when) return
    display.on('viewshown', () => setTimeout(() => app.loadAhead(when), AHEAD_DELAY), { once: true })
  })
}

/** What the phone reaches for by itself. */
function openToPhone(): void {
  const helper = {
    NavigationHelper: {
      redirectToRouteViaSettings: (route: string) => SessionTimers.endIfOverdue() || redirectToRouteViaSettings(route),
    },
    Security: { AuthenticatedHelper: SessionState, EndSessionHelper: MemberSession },
    TimeoutHelper: { nativeIsActive: SessionTimers.nativeIsActive },
  }
  const controller = {
    /** Hears of a login on the phone's own screen. */
    Security: { LoginController: app.controllers.get('Quillmarsh.controller.Security.LoginController') },
  }
  Object.assign(window, { Quillmarsh: { app, controller, helper } })
}
