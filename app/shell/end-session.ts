import { Logout } from '#api/security/logout'
import { globalActionableSuccessOverlay } from '#ccl/globals'
import { destroyGlobalViews } from '#framework/controller'
import { forgetOpenDialogs } from '#framework/message'
import { Navigation } from '#framework/navigation'
import { isIPhone } from '#framework/platform'
import { session } from '#framework/session'
import { qmPlugins } from '#phone/plugins'
import { Menus } from './menus'
import { SessionState } from './session-state'

const { Ended, CustAuthEnded } = SessionState.states

type Step = (route: string | null) => void

/** What ends a session, in this order. A consent has its overlays cleared first, since it may stay on its last screen. */
const steps: Record<'member' | 'consent', readonly Step[]> = {
  member: [forgetSession, land, dismissAll],
  consent: [forgetSession, dismissAll, land],
}

/** Ends the session at once, whichever kind it is, and lands on the route that says why. */
export function endSession(route: string | null): void {
  for (const step of steps[SessionState.getIsCustAuth() ? 'consent' : 'member']) step(route)
}

/** Whether the service keeps a session for this phone. */
export function isKnownToService(): boolean {
  return SessionState.getGuidAuthenticated() || SessionState.getAuthenticated()
}

/**
 * Says goodbye to the service, in either kind of session. To be called before the end, while there is a canary to send;
 * nobody waits for the answer.
 */
export function tellService(farewell: 'logout' | 'logoutViaTimeout'): void {
  Logout[farewell]().catch(() => {})
}

/** Wipes everything that belongs to the login. The timers and the menu hear of the end from here. */
export function forgetSession(): void {
  session.clear()
  destroyGlobalViews()
  SessionState.setState(SessionState.getIsCustAuth() ? CustAuthEnded : Ended)
}

export function land(route: string | null): void {
  if (route) Navigation.redirectTo(route, { clearHistory: true, forceLeave: true })
}

/** Closes whatever lies over the screen. Open questions are answered by nobody. */
export function dismissAll(): void {
  const { biometry, cardProvisioner, datePicker, dialogs, loadingScreen, medallia, nativeView, picker } = qmPlugins
  datePicker.hide()
  picker.hide()
  if (isIPhone()) cardProvisioner.hide()
  medallia?.closeEngagement()
  globalActionableSuccessOverlay().hideOverlay()
  loadingScreen.hide()
  nativeView.hideAll()
  forgetOpenDialogs()
  dialogs.dismiss()
  Menus.closeMenu()
  if (biometry.capable) biometry.dismiss()
}
