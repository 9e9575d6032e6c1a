/*
 * Chooses the login screen a member gets, has their proof checked by the service and turns an
 * accepted login into a session. The choice rests on the login methods the service offers,
 * corrected by what a failed attempt has found out since. Proof given on these screens and a login
 * made on the phone's own screen both end in `presentStartPage`, which lets only one of them start
 * a session. New terms interrupt the way to a login screen, and the member's wish is kept until
 * `start` runs again.
 */
import { buildServiceMessageData } from '#analytics/records'
import { Security } from '#api/security/security'
import { Device } from '#framework/external'
import { Navigation, navigationHistory } from '#framework/navigation'
import { isAndroid } from '#framework/platform'
import { codeOf, type Failure } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import { fetchMessage, showMessage } from '#messages/show'
import { FactorUnavailableReason } from '#model/enums/security'
import { LoginResponseModel } from '#model/security/login'
import { qmPlugins } from '#phone/plugins'
import { loginMethods } from '#rules/authentication'
import { TargetProcess } from '#rules/journeys'
import { readRecord } from '#screen/record'
import type { Query } from '#screen/router'
import { later } from '#shell/ahead'
import { AppShortcuts } from '#shell/app-shortcuts'
import { app } from '#shell/application'
import { BaseStartupController } from '#shell/base-startup-controller'
import { BlankView } from '#shell/blank-view'
import { isKnownToService } from '#shell/end-session'
import { redirectToRegistration } from '#shell/links'
import { SessionState } from '#shell/session-state'
import { startUp } from '#shell/start-up'
import { BiometricProof } from '../shared/biometrics'
import { LoginProof, type LoginType, loginData, offeredCards } from '../shared/login-proof'
import { askForDigits } from '../shared/passnumber-entry'
import type { LoginJourney, RcaLoginViewModel } from './card-reader-login'
import { ForgottenPassnumberRcaEnabled } from './forgotten-passnumber-rca-enabled'
import { ForgottenPassnumberRcaNotEnabled } from './forgotten-passnumber-rca-not-enabled'
import { Passnumber } from './passnumber'
import { PassnumberLocked } from './passnumber-locked'
import { PassnumberLockedRcaEnabled } from './passnumber-locked-rca-enabled'

const { ChangePassnumber, ChangePassnumberIfLocked } = TargetProcess
const { PassnumberBlocked } = FactorUnavailableReason
const { LoggedIn } = SessionState.states

const FORGOTTEN = 'login/forgottenpassnumber'

/** The login of the phone's own screen, as that hands it over. */
interface NativeLogin {
  lastLogin: string
  greeting: string
  displayAuthUpliftMenu: unknown
  journeyType: unknown
  selfieStatus: unknown
  showManageDevices: unknown
}

/** Lets a member prove who they are, by passnumber, card reader or biometrics, and starts their session. */
export class LoginController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.LoginController'
  override readonly backLogsOut = true
  override readonly childControllers = ['Communication.TermsAndConditionsController']

  /** Found out by a failed login. What the service offered before it counts no more. */
  private nowPassnumberLocked = false
  /**
   * True while `startSession` is running, so that a second login arriving meanwhile is dropped.
   */
  private sessionStarts = false
  /** Of a member who has to agree to new terms first. */
  private wish: Query = {}

  private readonly biometrics = new BiometricProof({
    session: 'member',
    changed: Security.fingerprintsChanged,
    locked: (tell) => {
      tell()
      this.ends(Security.deviceBiometricsFailureLogin())
    },
  })

  private readonly proof = new LoginProof({
    biometrics: this.biometrics,
    // The session id is read from the device at each attempt, not once when the controller is
    // made.
    send: ({ rsa, aes }, option) => Security.login(rsa, aes, option, Device.information().sessionId),
    accepted: (login, type) => void this.ends(this.presentStartPage(login, type)),
  })

  override routes() {
    return {
      login: this.start,
      showLogIn: this.showLogIn,
      [FORGOTTEN]: this.showForgottenPassnumber,
    }
  }

  override listeners() {
    this.hears(Passnumber, {
      login: (view) => this.proof.byPassnumber(view),
      goToForgottenPassnumber: this.goToForgottenPassnumber,
    })
    // The two screens differ in the option sent with the login and in the process that a change of
    // passnumber leads to.
    this.hearsCardReader(PassnumberLocked, 'RCA', ChangePassnumberIfLocked)
    this.hearsCardReader(ForgottenPassnumberRcaEnabled, 'RCAForgottenPassnumber', ChangePassnumber)
    this.hears(PassnumberLockedRcaEnabled, {
      // Both ways out of a locked passnumber lead to the same card-reader screen, with a different
      // journey for its text and buttons.
      changePassnumber: () => this.showRcaLogin('changePassnumber'),
      loginOnce: () => this.showRcaLogin('oneOffLogin'),
      reRegister: redirectToRegistration,
    })
  }

  /** On Android the phone has its own answer to Back on the login screen. What lies over that only closes. */
  override customHandleBackButton(): boolean {
    if (!isAndroid() || navigationHistory.current?.url === FORGOTTEN) return false
    qmPlugins.nativeView.handleNativeLoginBackButton()
    return true
  }

  // Choosing a screen

  start(): void {
    // The wish is taken and cleared before use, so a later start can't repeat it. If the terms are
    // still open, `showLogIn` stores it again.
    const { wish } = this
    this.wish = {}
    if (startUp.hasNewTerms) return void this.showLogIn(wish)
    app.ready = true
    // A shortcut that is handled takes the place of the login screen.
    if (!AppShortcuts.handleRedirection()) this.showLogIn(wish)
  }

  /** The query may name what the member wants to do after the login, and ask for the way without a passnumber. */
  showLogIn(wish: Query = {}): void | Promise<void> {
    if (startUp.hasNewTerms) {
      this.wish = wish
      return Navigation.redirectTo('termsandconditions/mobile', { clearHistory: true })
    }
    const { tpi, showForgottenPassnumber } = wish
    // A `tpi` of "7" makes 7 the target. Without one, a target left from before is cleared, except
    // after a passnumber was found locked, when it is kept.
    if (tpi) startUp.targetProcess = Number.parseInt(tpi, 10)
    else if (!this.nowPassnumberLocked) startUp.targetProcess = null

    app.ready = true
    if (SessionState.getAuthenticated()) return Navigation.redirectTo('accountlist')
    const { PassnumberFactorDetails: passnumber } = loginData()
    const factors = loginMethods(loginData())
    // The code is turned into a number because the comparison is strict. If there are no
    // passnumber details it becomes NaN, which equals nothing, so the passnumber doesn't count as
    // blocked.
    const isBlocked = !passnumber?.Available && Number(passnumber?.UnavailableReasonCode) === PassnumberBlocked
    // The order matters: a usable passnumber comes first, then a blocked one, then the card reader
    // alone. If an attempt has just found the passnumber locked while the service's data still
    // offers it, the first two branches are passed over, and the member gets the card reader or,
    // without one, registration.
    if (factors.passnumber && !this.nowPassnumberLocked) {
      // The phone's own screen is used only if the plugin has one and the member hasn't asked for
      // the way without a passnumber, since this return would skip the last step below.
      if (qmPlugins.nativeView.showLogIn && !showForgottenPassnumber) return this.showNativeLogin()
      this.showPassnumber(passnumber!.Positions)
    } else if (isBlocked) return factors.rca ? this.showPassnumberLocked() : this.offerRegistration()
    else if (factors.rca) this.showRcaLogin()
    else return this.nowPassnumberLocked ? this.offerRegistration() : this.showErrorPage()
    // Reached only after the passnumber or the card-reader screen has been shown, as the other
    // branches return. The login screen is therefore already there when the forgotten passnumber
    // page opens.
    if (showForgottenPassnumber) this.goToForgottenPassnumber()
  }

  /** The phone calls `onLoginFromNative` when the member has logged in there. */
  private showNativeLogin(): void {
    this.showUnreported(BlankView)
    qmPlugins.nativeView.showLogIn?.()
  }

  private showPassnumber(positions: number[]): void {
    this.offerBiometrics(this.showWithNews(Passnumber, askForDigits(positions)), 'passnumber')
  }

  /**
   * The journey is set after the card data is spread, so the reason given here wins. A one-off
   * login is reported as "qmx_login_oneOffLogin.journey", and the default passes null for the page
   * name.
   */
  showRcaLogin(reason: LoginJourney = 'default'): void {
    const pageName = reason === 'default' ? null : `qmx_login_${reason}.journey`
    const view = this.showWithNews(PassnumberLocked, { ...offeredCards(), journey: reason }, pageName)
    // Somebody who came to change their passnumber isn't offered biometrics instead.
    if (reason !== 'changePassnumber') this.offerBiometrics(view, 'cardReader')
  }

  private showPassnumberLocked(): void {
    this.showWithNews(PassnumberLockedRcaEnabled)
  }

  private async offerRegistration(): Promise<void> {
    showMessage(await fetchMessage('M522', redirectToRegistration))
  }

  goToForgottenPassnumber(): void {
    Navigation.redirectTo(FORGOTTEN)
  }

  showForgottenPassnumber(): void | Promise<void> {
    // The login has them agree to the terms, and then leads back here.
    if (startUp.hasNewTerms) return this.showLogIn({ showForgottenPassnumber: 'true' })
    // Depends on the card reader alone, whatever the state of the passnumber.
    if (loginMethods(loginData()).rca) this.showWithNews(ForgottenPassnumberRcaEnabled, offeredCards())
    else this.showUnreported(ForgottenPassnumberRcaNotEnabled)
  }

  /** Analytics hear whether the screen has news for everybody. */
  private showWithNews<V extends View>(
    screen: ScreenClass<V>,
    data?: Partial<V['viewModel']['$data']>,
    pageName?: string | null,
  ): V {
    return this.show(screen, data, { pageName, report: buildServiceMessageData(this.getView(screen)) })
  }

  // Logging in

  /** Both card-reader screens do the same, but the service and the change of the passnumber want to know which it was. */
  private hearsCardReader(
    screen: ScreenClass<View<RcaLoginViewModel>>,
    option: 'RCA' | 'RCAForgottenPassnumber',
    processIdentifier: number,
  ): void {
    const login = (view: View<RcaLoginViewModel>) => this.proof.byCardReader(view, option)
    // Changing the passnumber starts with the same login. The target is set before the proof is
    // sent, so it is in place by the time an answer comes.
    const changePassnumber = (view: View<RcaLoginViewModel>) => {
      startUp.targetProcess = processIdentifier
      return login(view)
    }
    this.hears(screen, { login, changePassnumber })
  }

  private offerBiometrics(view: View, otherWay: 'passnumber' | 'cardReader'): void {
    if (loginMethods(loginData()).biometrics) this.ends(this.proof.offerBiometrics(view, otherWay))
  }

  /**
   * Two of these codes mean that the passnumber is locked now. Both set the flag, so the next
   * `showLogIn` passes over the passnumber even if the earlier data still offers it. M234 shows
   * its message first, and M497 goes straight to the ways out. Codes not listed are thrown on to
   * the caller.
   */
  override onFailure(error: unknown): void | Promise<void> {
    switch (codeOf(error)) {
      case 'M033':
        return this.showReEnrolPage()
      case 'M511':
        return this.showLock(error as Failure)
      case 'M234':
        this.nowPassnumberLocked = true
        return Navigation.redirectTo('message/M234')
      case 'M497':
        this.nowPassnumberLocked = true
        return this.showPassnumberLocked()
      default:
        throw error
    }
  }

  // Starting the session

  onLoginFromNative(
    login: NativeLogin,
    type: LoginType,
    processIdentifier?: number | null,
    straightToAccounts?: boolean,
  ): void {
    // Null, undefined and 0 all leave the present target as it is.
    if (processIdentifier) startUp.targetProcess = processIdentifier
    // The phone's field names are mapped to those of the service's answer, so the rest of the
    // start treats both kinds of login alike. The time of the last login arrives URI-encoded.
    const answer = readRecord(LoginResponseModel, {
      LastLoginDateTime: decodeURIComponent(login.lastLogin),
      Greeting: login.greeting,
      DisplayAuthUpliftMenu: login.displayAuthUpliftMenu,
      JourneyType: login.journeyType,
      SelfieStatus: login.selfieStatus,
      ShowManageDevices: login.showManageDevices,
    })
    this.ends(this.presentStartPage(answer, type, straightToAccounts))
  }

  async presentStartPage(login: LoginResponseModel, type: LoginType, straightToAccounts = false): Promise<void> {
    // Two ways may have been tried at once.
    const isSecond = this.sessionStarts || (SessionState.getAuthenticated() && !this.isUnderWay)
    if (isSecond || SessionState.getHasEnded()) return
    // On a phone that is being set up anew, no session can begin.
    if (!isKnownToService()) return this.showErrorPage('login-out-of-order')
    // Set before the first await, so no other login can slip in between the test above and this
    // line.
    this.sessionStarts = true
    // The flag is cleared after a failure as well, or no further attempt could start a session.
    await this.startSession(login, type, straightToAccounts).finally(() => {
      this.sessionStarts = false
    })
  }

  private async startSession(login: LoginResponseModel, type: LoginType, straightToAccounts: boolean): Promise<void> {
    const { keepLogin, loadAccounts, renewBiometricKey, reportLogin } = await sessionStart()
    // The session may have ended while the module was loading, so this is asked again before any
    // state is changed.
    if (SessionState.getHasEnded()) return
    // The new key isn't waited for, and the login goes on meanwhile. If renewing fails, the error
    // page is shown.
    if (this.biometrics.hasChanged) this.ends(renewBiometricKey().catch(() => this.showErrorPage()))
    if (!SessionState.getAuthenticated()) SessionState.setState(LoggedIn)
    keepLogin(login)
    startUp.asksAboutDevices = login.ShowManageDevices
    try {
      await loadAccounts()
    } catch (error) {
      // A lost session is thrown on to the caller. With any other failure the member sees the
      // error page with its description, and the start stops before the login is reported.
      const { responseStatus, description } = error as Failure
      if (responseStatus === 'SessionLost') throw error
      return this.showErrorPage(description)
    }
    reportLogin(type)
    // This skips the later start-up stages, so neither `reach` nor `goToNextStage` runs.
    if (straightToAccounts) return this.showAccounts()
    startUp.reach('Login')
    await this.goToNextStage()
  }
}

/**
 * Loaded by a dynamic import, so the code that starts a session stays out of what the login screen
 * itself has to load.
 */
const sessionStart = later(() => import('./start-session'))
