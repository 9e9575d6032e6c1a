import { Navigation, navigationHistory } from '#framework/navigation'
import { isAndroid } from '#framework/platform'
import { showMessage } from '#messages/show'
import { LoadingIndicator } from '#phone/loading-indicator'
import { qmPlugins } from '#phone/plugins'
import { MemberSession } from './member-session'
import { type AuthenticationStateMachine, SessionState } from './session-state'

type StateName = keyof AuthenticationStateMachine['states']

/** What Back does with nothing left to go back to. The journey on view may say that Back there means logging out. */
type Answer = (logsOut: boolean) => void

const afresh = { clearHistory: true, forceLeave: true, slide: 'right' } as const

const answers: Partial<Record<StateName, Answer>> = {
  Registering: () => showMessage('M230'),
  LoggedIn: () => showMessage('M230'),
  AccountsSeen: (logsOut) => (logsOut ? showLogOutPopup() : goHome()),
  LoggedInWithGuid: (logsOut) => (logsOut ? exit() : Navigation.redirectTo('showLogIn', afresh)),
  CustAuthLoggedInWithGuid: () => showMessage('CM030'),
  CustAuthLoggedIn: () => showMessage('CM030'),
}

/** Back, from the phone or a title bar. It waits for running calls and, unless forced, for the screen to stand. */
export function goBack(force = false): void {
  if (LoadingIndicator.getIndicator() || !(Navigation.canGoBack || force)) return
  Navigation.canGoBack = false
  if (Navigation.back()) return
  const answer = answers[SessionState.getState().friendlyName as StateName] ?? exit
  answer(navigationHistory.current?.controller.backLogsOut ?? false)
}

/** The accounts: on Android the phone's own, with nothing of the application's before them. */
function goHome(): void {
  if (isAndroid()) qmPlugins.nativeView.showNative()
  Navigation.redirectTo(isAndroid() ? 'blankview?enteringFromNative=true' : 'accountlist', afresh)
}

export function showLogOutPopup(): void {
  showMessage('M036', { primaryAfterCallback: () => MemberSession.logOut() })
}

/** Only some phones let an application close itself. */
function exit(): void {
  qmPlugins.system.exit?.()
  Navigation.canGoBack = true
}
