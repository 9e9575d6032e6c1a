import { external as framework } from '#framework/external'
import { Navigation, navigationHistory } from '#framework/navigation'
import { GlobalSpinnerHelper } from '#helper/global-spinner-helper'
import { showMessage } from '#helper/messages/show'
import { AuthenticatedHelper, type AuthenticationStateMachine } from './authenticated-helper'
import { EndSessionHelper } from './end-session-helper'
import { qmPlugins } from './plugins'

type StateName = keyof AuthenticationStateMachine['states']

/** What Back does with nothing left to go back to. The journey on view may say that Back there means logging out. */
type Answer = (logsOut: boolean) => void

const afresh = { clearHistory: true, forceLeave: true }

const answers: Partial<Record<StateName, Answer>> = {
  Registering: showBackNotAvailableMessage,
  LoggedIn: showBackNotAvailableMessage,
  AccountsSeen: (logsOut) => (logsOut ? showLogOutPopup() : goHome()),
  LoggedInWithGuid: (logsOut) => (logsOut ? exit() : Navigation.redirectTo('showLogIn', 'right', afresh)),
  CustAuthLoggedInWithGuid: askToAbandonConsent,
  CustAuthLoggedIn: askToAbandonConsent,
}

/** Back, from the phone or a title bar. It waits for running calls and, unless forced, for the screen to stand. */
export function goBack(force = false): void {
  if (GlobalSpinnerHelper.getIndicator() || !(Navigation.canGoBack || force)) return
  const { current } = navigationHistory
  Navigation.canGoBack = false
  if (Navigation.back()) {
    // A journey may refuse to be left.
    if (navigationHistory.current === current) Navigation.canGoBack = true
    return
  }
  const answer = answers[AuthenticatedHelper.getState().friendlyName as StateName] ?? exit
  answer(current?.controller.backLogsOut ?? false)
}

/** The accounts: on Android the phone's own, with nothing of the application's before them. */
function goHome(): void {
  const isAndroid = framework.Device.information().platform === 'Android'
  if (isAndroid) qmPlugins.nativeView.showNative()
  Navigation.redirectTo(isAndroid ? 'blankview?enteringFromNative=true' : 'accountlist', 'right', afresh)
}

export function showLogOutPopup(): void {
  showMessage('M036', {
    primaryAfterCallback: () => EndSessionHelper.logOut(),
    secondaryAfterCallback: stay,
  })
}

function showBackNotAvailableMessage(): void {
  showMessage('M230')
  stay()
}

/** Its first button ends the consent and tells the provider. */
function askToAbandonConsent(): void {
  showMessage('CM030')
  stay()
}

/** Only some phones let an application close itself. */
function exit(): void {
  qmPlugins.system.exit?.()
  stay()
}

/** The member is still here and may press Back again. */
function stay(): void {
  Navigation.canGoBack = true
}
