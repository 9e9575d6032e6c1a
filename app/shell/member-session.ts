import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { done } from '#framework/done'
import { session } from '#framework/session'
import { LoadingIndicator } from '#phone/loading-indicator'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { dismissAll, endSession, forgetSession, isKnownToService, land, tellService } from './end-session'
import { SessionState } from './session-state'

/** In milliseconds, so that after a fault of the service not everybody comes back at once. */
const RESTART_DELAY = 10_000

/** The ends of a member's session, and the restart that leads to the next one. */
export const MemberSession = {
  dismissAll,

  logOut(route = 'loggedout'): void {
    sayGoodbye()
    endSession(route)
  },

  /** For the phone, which shows a screen of its own afterwards. */
  logOutThenNavigateToNativeScreen(target: string): void {
    const UserName = session.getGreeting()
    sayGoodbye()
    forgetSession()
    qmPlugins.nativeView.navigateToNativeScreenAfterLogoutComplete({ NavigateTo: target, UserName })
  },

  /** The member was away for too long, or has reached the limit of a session. */
  sessionTimeOut(byInactivity: boolean): void {
    Reports.startPageTimer(true)
    if (isKnownToService() && !session.getUnSanctionsPending()) tellService('logoutViaTimeout')
    if (!SessionState.getAuthenticated()) endSession('message/M039')
    else endSession(byInactivity ? 'loggedoutviatimeout' : 'message/M011/d/loggedin-sessionlimit')
  },

  /** The phone loads the application afresh. */
  restartApp(): void {
    const restart = () => {
      dismissAll()
      qmPlugins.restart.restart()
    }
    done(Reports.setPreviousPageOnClient().then(restart))
  },

  restartAppTimeout(): void {
    const { sourceComponent, actionName } = Reports
    LoadingIndicator.setManualIndicator('Restarting...')
    const report = userAction({ name: sourceComponent.Restart, action: actionName.Tapped })
    Reports.trackAction(sourceComponent.Restart, report)
    setTimeout(() => {
      LoadingIndicator.setManualIndicator(null)
      MemberSession.restartApp()
    }, RESTART_DELAY)
  },

  /** The member has taken this phone off their devices: nothing of them stays on it. */
  restartAppDeregistered(): void {
    const deregistered = new Promise<void>((resolve) => {
      qmPlugins.pushNotifications.deregister(
        () => resolve(),
        () => resolve(),
      )
    })
    forgetSession()
    dismissAll()
    done(deregistered.then(PhoneStorage.resetLocalStorage).then(() => land('successView')))
  },
}

/** A member held for a sanctions check is logged out without a word to the service. */
function sayGoodbye(): void {
  if (!session.getUnSanctionsPending()) tellService('logout')
}
