import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { isAndroid } from '#framework/platform'
import type { Failure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { fetchMessage, showMessage } from '#messages/show'
import { AuthType } from '#model/enums/consent'
import { FeatureSwitches } from '#phone/feature-switches'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { asksForPhoneNumber, routesOfProcess } from '#rules/journeys'
import { later } from './ahead'
import { BlankView } from './blank-view'
import { crashLog } from './error-handler'
import { Journey } from './journey'
import { MemberSession } from './member-session'
import { SessionState } from './session-state'
import { type Stage, type StartUpName, startUp } from './start-up'

/** In milliseconds. */
const WEEK = 7 * 24 * 60 * 60 * 1000

const { DeEnrolled } = SessionState.states

const payments = later(() => import('#api/payments/payments'))
const customer = later(() => import('#api/customer/customer'))

const consentRoutes: Record<number, string> = {
  [AuthType.AccountAuthorisation]: 'accountauthorisations',
  [AuthType.PaymentInitiation]: 'paymentauthorisations',
  [AuthType.FundsConfirmation]: 'fundsconfirmationauthorisation',
}

/**
 * Every controller on the way to a member's first screen. It shows its own screens and then goes to the next stage,
 * whatever that is. A stage that does not concern the member, or can't find out whether it does, passes at once.
 */
export class BaseStartupController extends Journey {
  override readonly needsLogin: boolean = false

  async beginStartUp(name: StartUpName, startsNow = false): Promise<void> {
    const first = startUp.begin(name)
    if (startsNow) await this.startStage(first, true)
  }

  /**
   * An answer that comes after the end of the session starts nothing any more. The next stage may be told to open another
   * route than its own, from now on.
   */
  async goToNextStage(keepHistory = false, { route }: { route?: string } = {}): Promise<void> {
    if (SessionState.getHasEnded()) return
    const stage = startUp.next(route)
    if (stage) await this.startStage(stage, keepHistory && !stage.isLast)
    else crashLog(`No next stage - ${startUp.name}`)
  }

  private async startStage({ start }: Stage, keepHistory: boolean): Promise<void> {
    if (typeof start === 'string') Navigation.redirectTo(start, { clearHistory: !keepHistory })
    else await start(this)
  }

  // Messages that end the way

  /** Fills the screen with a message, given with its values, and says to analytics what has led there. */
  protected stopAt(message: string, detail?: string | null): void {
    const cause = detail ? `/d/${encodeURIComponent(detail)}` : ''
    Navigation.redirectTo(`message/${message}${cause}`, { clearHistory: true, forceLeave: true })
    qmPlugins.loadingScreen.hide()
  }

  showErrorPage(detail?: string | null): void {
    this.stopAt('M011', detail)
  }

  /** For a while nobody can prove who they are. The service counts the minute that has begun. */
  protected showLock({ errorCode, responseData }: Failure): void {
    const { ChannelLockDuration: minutes } = (responseData ?? {}) as { ChannelLockDuration?: number }
    this.stopAt(minutes ? `${errorCode}/${minutes === 31 ? 30 : minutes}` : errorCode)
  }

  /** The service no longer knows this phone. It can be enrolled again at once, or in the middle of a session after a restart. */
  async showReEnrolPage(): Promise<void> {
    if (SessionState.getState().next.includes(DeEnrolled.friendlyName)) {
      SessionState.setState(DeEnrolled)
      Navigation.redirectTo('message/M033')
    } else showMessage(await fetchMessage('M033'))
    qmPlugins.loadingScreen.hide()
  }

  // Stages of the login

  async showWaitingMessages(): Promise<void> {
    if (!startUp.hasWaitingMessages) await this.goToNextStage()
    else if (!(await showOnPhone('showSecureMessage'))) openAfresh('secureMessage/next?authenticationRoute=startup')
  }

  async showNewTerms(): Promise<void> {
    if (startUp.hasNewTerms) Navigation.redirectTo('termsandconditions/mobile')
    else await this.goToNextStage()
  }

  openLogin(): void {
    Navigation.redirectTo(startUp.hasForgottenPassnumber ? 'showLogIn?showForgottenPassnumber=true' : 'login')
  }

  /** The phone may have questions of its own for the member. */
  async showDueDiligence(): Promise<void> {
    const { showCddIntercept } = qmPlugins.nativeView
    if (!showCddIntercept) return this.goToNextStage()
    const action = await new Promise<number>((answer) => showCddIntercept(answer))
    if (action === 0) this.showUnreported(BlankView)
    else if (action === 1) await this.goToNextStage()
    else console.error('CDD Callback actionCode invalid. Ignoring.')
  }

  async manageDevices(kind: 'login' | 'registration' | 'enrolment'): Promise<void> {
    if (startUp.asksAboutDevices) Navigation.redirectTo(`manageDevices?flow=${kind}`)
    else await this.goToNextStage()
  }

  /** Goes where the member wanted to go, or on to the next stage. */
  async followWish(): Promise<void> {
    if (isRestricted()) return Navigation.redirectTo('accountlist')
    const { Payments } = await payments()
    // Whoever has followed a notification meanwhile stays there.
    const failure = await onThisRoute(
      Payments.getTransferSettings().then(
        () => null,
        (error: Failure) => error,
      ),
    )
    if (SessionState.getHasEnded()) return
    const routes = takeWish()
    if (failure?.responseStatus === 'SessionLost') throw failure
    if (failure) this.showErrorPage(failure.description)
    else if (routes) openProcess(routes)
    else if (startUp.offersBiometrics) {
      startUp.skipBroadcastMessage = true
      Navigation.redirectTo('biometry/setup?hideBrandFooter=true')
    } else await this.goToNextStage()
  }

  async offerPush(): Promise<void> {
    const seen = isAndroid() || (await PhoneStorage.getPushSetupSeen().catch(() => true))
    await this.openIf(!seen, 'pushsetup/show')
  }

  async registerPush(): Promise<void> {
    if (isAndroid()) await registerPushToken().catch(() => {})
    else qmPlugins.pushNotifications.uploadPushTokenToGateway()
    await this.goToNextStage()
  }

  async showBroadcastMessage(): Promise<void> {
    await this.openIf(!startUp.skipBroadcastMessage, 'broadcastmessage/show')
  }

  async showPaperlessPrompt(): Promise<void> {
    const since = isRestricted() ? '' : await PhoneStorage.getPaperlessPromptDate().catch(() => '')
    await this.openIf(since !== '' && Date.now() - Number(since) >= WEEK, 'showPaperlessPrompt')
  }

  async showPhoneNumberPrompt(): Promise<void> {
    const answered = isRestricted() || (await PhoneStorage.getPhoneNumberPromptStatus().catch(() => true))
    await this.openIf(!answered && asksForPhoneNumber(), 'showPhoneNumberPrompt')
  }

  async showExpiredMessagePrompt(): Promise<void> {
    if (!startUp.hasExpiredMessages) await this.goToNextStage()
    else if (!(await showOnPhone('showExpiredMessage'))) {
      Navigation.redirectTo('secureMessage/manage/expiredMessagePrompt')
    }
  }

  async showApplePayPrompt(): Promise<void> {
    const isOffered = !isAndroid() && Feature.isEnabled('ApplePay')
    const seen = !isOffered || (await PhoneStorage.getApplePayPromptSeen().catch(() => true))
    await this.openIf(!seen, 'applepay/prompt')
  }

  showAccounts(): void {
    SessionState.seeAccounts()
    const routes = takeWish()
    if (routes) openProcess(routes)
    else Navigation.redirectTo('accountlist?showNewTour=true')
  }

  // Stages of registration and enrolment

  async showMarketingPreference(): Promise<void> {
    if (startUp.asksAboutMarketing) Navigation.redirectTo('marketingPreferencesForEnrolment')
    else await this.goToNextStage()
  }

  async setUpBiometrics(kind: 'registration' | 'enrolment'): Promise<void> {
    // A week has to pass before a new member is asked to go paperless.
    if (kind === 'registration') PhoneStorage.setPaperlessPromptDate(String(Date.now())).catch(() => {})
    const { biometry } = qmPlugins
    const enabled = biometry.capable && (await new Promise<boolean>((answer) => biometry.enabled(answer)))
    await this.openIf(enabled, 'biometry/setup')
  }

  showEnrolmentSuccess(): void {
    MemberSession.logOut('enrolment/success')
  }

  // The last stage of a consent

  showConsent(): void {
    const data = session.get('AuthorisationData')
    const route = consentRoutes[data?.authorisationType ?? AuthType.Unknown]
    if (!route) throw new Error('Unexpected authorisation type')
    Navigation.redirectTo(route)
  }

  private async openIf(applies: boolean, route: string): Promise<void> {
    if (applies) openAfresh(route)
    else await this.goToNextStage()
  }
}

/** A notification may name one at any time until the accounts are on view. */
function takeWish(): readonly string[] | null {
  const routes = routesOfProcess(startUp.targetProcess)
  startUp.targetProcess = null
  return routes
}

function openAfresh(route: string): void {
  Navigation.redirectTo(route, { clearHistory: true })
}

/** The service can do little at the moment, or may not do much for this member. */
function isRestricted(): boolean {
  return Boolean(session.getStandInProcessActivated() || session.getUnSanctionsPending())
}

/** Says whether the phone has a screen of its own for this. */
async function showOnPhone(screen: 'showSecureMessage' | 'showExpiredMessage'): Promise<boolean> {
  const show = qmPlugins.nativeView[screen]
  if (!show || !(await FeatureSwitches.getFlag('NativeSecureMessage'))) return false
  show()
  return true
}

/** A second route lies behind the settings, and those are the phone's. */
function openProcess([route, behindSettings]: readonly string[]): void {
  if (behindSettings) {
    SessionState.seeAccounts()
    qmPlugins.nativeView.redirectToWebRouteViaNativeProfileAndSettings(behindSettings)
  } else Navigation.redirectTo(route!)
}

/** Tells the service where to send notifications, if that has changed. What fails here is tried at the next login. */
async function registerPushToken(): Promise<void> {
  const { isRemoteNotificationsEnabled } = qmPlugins.pushNotifications
  const wanted = await new Promise<boolean>((resolve, reject) => isRemoteNotificationsEnabled(resolve, reject))
  if (!wanted || !(await PhoneStorage.getPushTokenDirty())) return
  const { Customer } = await customer()
  await Customer.pushRegistration.register(await PhoneStorage.getPushToken())
  await PhoneStorage.setPushTokenDirty(false)
}
