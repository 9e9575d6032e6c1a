import { Reports } from '#analytics/reports'
import { FormMessage } from '#framework/external'
import { Feature } from '#framework/feature'
import { displayAlertDialog } from '#framework/message'
import { Navigation, navigationHistory, withoutGuests } from '#framework/navigation'
import { qmPlugins } from '#phone/plugins'
import { routesOfProcess, TargetProcess } from '#rules/journeys'
import { app } from './application'
import { isKnownToService } from './end-session'
import { MemberSession } from './member-session'
import { SessionState } from './session-state'
import { startUp } from './start-up'

const { MakePayment, CardList, VerificationMessages, ShowLivePerson } = TargetProcess

/** Help needs no login. */
const HELP = 'helpandcontact'

/** The chat belongs to the help, which can be switched off. */
const CHAT = 'showliveperson'

/** What a shortcut of the application's icon or a push notification can lead to. Any other leads to the login. */
const processes: ReadonlyMap<string | null, number> = new Map([
  ['makepayment', MakePayment],
  ['cardlist', CardList],
  ['verificationmessages', VerificationMessages],
  [CHAT, ShowLivePerson],
])

interface PendingAction {
  name: string | null
  /** The name of the push notification that it came from. */
  push: { messageName: string | null } | null
}

let pending: PendingAction | null = null

export const AppShortcuts = {
  /** What the application was opened for; the login asks for it. */
  setAction(name: string | null): void {
    pending = { name, push: null }
  },

  /**
   * Follows at once, or waits for the login: also while the phone is being set up anew. After a session's end the next one has
   * to begin.
   */
  setActionAndRedirect(name: string | null, fromPush = false, messageName: string | null = null): void {
    if (!name) return
    if (SessionState.getHasEnded()) return MemberSession.restartApp()
    pending = { name, push: fromPush ? { messageName } : null }
    if (!app.ready || !isKnownToService() || !canFollow(name)) return
    // The phone may have questions of its own on the way.
    if (!isOnTheWay()) MemberSession.dismissAll()
    withoutGuests(AppShortcuts.handleRedirection)
  },

  /** Says whether there was something that could be followed. */
  handleRedirection(): boolean {
    const action = pending
    pending = null
    if (!action || !canFollow(action.name)) return false
    if (isSwitchedOff(action)) {
      FormMessage.featureUnavailable()
      return false
    }
    const process = processes.get(action.name)
    if (!process) showHelp(action)
    else if (SessionState.getAuthenticated()) follow(process, action)
    else logInFor(process, action)
    return true
  },
}

const canFollow = (name: string | null) => name === HELP || processes.has(name)

/** The phone's own help stays. */
function isSwitchedOff({ name }: PendingAction): boolean {
  const isOurs = name === CHAT || (name === HELP && !qmPlugins.nativeView.openShortcut)
  return isOurs && !Feature.isEnabled('Help')
}

/** Lets the next page view say that a push notification led there. */
function markLaunch({ push }: PendingAction): void {
  if (push) Reports.setLaunchFromPush(push.messageName)
}

function showHelp(action: PendingAction): void {
  markLaunch(action)
  const { openShortcut } = qmPlugins.nativeView
  // The phone's own screen lies over a blank one.
  if (openShortcut)
    openShortcut(() => Navigation.redirectTo('blankview?enteringFromNative=true', { slide: 'none' }), HELP)
  else Navigation.redirectTo(HELP, { slide: 'none' })
}

/** Whose accounts are still on their way gets there with them. */
function follow(process: number, action: PendingAction): void {
  if (!isOnTheWay()) return openProcess(process, action)
  markLaunch(action)
  startUp.targetProcess = process
}

/** Logged in, but still at the login. The session's state can't tell: it is the same over the first screens after that. */
const isOnTheWay = () =>
  SessionState.getAuthenticated() && /^(login|showLogIn)\b/.test(navigationHistory.current?.url ?? '')

/** Its routes follow one another, so that Back leads through them; the member sees the last. */
function openProcess(process: number, action: PendingAction): void {
  const routes = routesOfProcess(process) ?? []
  routes.forEach((route, index) => {
    if (index === routes.length - 1) markLaunch(action)
    Navigation.redirectTo(route)
  })
}

function logInFor(process: number, action: PendingAction): void {
  const logIn = (slide?: 'none') =>
    Navigation.redirectTo(`showLogIn?tpi=${process}`, { refreshController: true, slide })
  markLaunch(action)
  // It may be under way, and not on view.
  if (action.push && location.hash === '#login') {
    // Their digits may have done meanwhile.
    const goOn = () => (SessionState.getAuthenticated() ? follow(process, action) : logIn('none'))
    displayAlertDialog({ text: 'Please authenticate to proceed.', primaryButton: { text: 'OK', callback: goOn } })
  } else logIn()
}
