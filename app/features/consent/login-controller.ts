/*
 * Logs a member in by passnumber, card reader or biometrics before they go on to a provider's
 * consent. The routes choose a screen from what the login data allow, and the screens' login
 * events go to one shared LoginProof, which sends the proof to the service and reports back when
 * it is accepted. Only then does the session count as logged in for the consent and move to its
 * next stage. A passnumber that turns out to be locked is remembered in the controller and changes
 * the choice of screen from then on.
 */
import { Reports } from '#analytics/reports'
import { Security } from '#api/consent/security'
import { Navigation } from '#framework/navigation'
import { isIPhone } from '#framework/platform'
import { codeOf } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import { showMessage } from '#messages/show'
import { qmPlugins } from '#phone/plugins'
import { loginMethods } from '#rules/authentication'
import { getAuthorisationInfo } from '#rules/consent-words'
import { SessionState } from '#shell/session-state'
import { BiometricProof } from '../shared/biometrics'
import { LoginProof, type LoginType, loginData, offeredCards } from '../shared/login-proof'
import { askForDigits } from '../shared/passnumber-entry'
import { announced } from './authorisation'
import { ForgottenPassnumberRcaEnabled, PassnumberLocked } from './card-reader-login'
import { ConsentStartupController } from './consent-startup-controller'
import { Passnumber } from './passnumber'

/** Lets a member prove who they are before they read what a provider asks for. */
export class LoginController extends ConsentStartupController {
  static override readonly fullName = 'Quillmarsh.controller.CustomerAuthorisation.LoginController'
  override readonly routePrefix = 'custAuth/login'

  /** Found out by a failed login. What the service offered before it counts no more. */
  private nowPassnumberLocked = false

  private readonly biometrics = new BiometricProof({
    session: 'consent',
    changed: Security.fingerprintsChanged,
    locked: (tell) => {
      // Runs before the request is made, so telling the member doesn't wait for the service's
      // answer.
      tell()
      this.ends(Security.deviceBiometricsFailure())
    },
  })

  private readonly proof = new LoginProof({
    biometrics: this.biometrics,
    send: ({ rsa, aes }, option) => Security.login(rsa, aes, option),
    accepted: (_, type) => this.presentStartPage(type),
  })

  override routes() {
    return { show: this.showLogIn, forgottenpassnumber: this.showForgottenPassnumber }
  }

  override listeners() {
    this.hears(Passnumber, {
      login: (view) => this.proof.byPassnumber(view),
      goToForgottenPassnumber: () => Navigation.redirectTo('custAuth/login/forgottenpassnumber'),
    })
    this.hears(PassnumberLocked, { login: (view) => this.proof.byCardReader(view) })
    // The same card-reader proof as above, but marked with its own login type.
    this.hears(ForgottenPassnumberRcaEnabled, {
      login: (view) => this.proof.byCardReader(view, 'RCAForgottenPassnumber'),
    })
  }

  showLogIn(): void {
    const factors = loginMethods(loginData())
    // The passnumber comes first, then the card reader, and with neither the error page. The login
    // data may still offer a passnumber after it was locked, so the flag has to be asked as well.
    if (factors.passnumber && !this.nowPassnumberLocked) {
      // Relies on loginMethods offering the passnumber just where its factor details are present.
      const { Positions } = loginData().PassnumberFactorDetails!
      this.offerBiometrics(this.showWithKind(Passnumber, askForDigits(Positions)), 'passnumber')
    } else if (factors.rca) {
      this.offerBiometrics(this.showWithKind(PassnumberLocked, offeredCards()), 'cardReader')
    } else this.showErrorPage()
  }

  showForgottenPassnumber(): void {
    if (loginMethods(loginData()).rca) this.showWithKind(ForgottenPassnumberRcaEnabled, offeredCards())
    else showMessage('CM125')
  }

  /** Analytics hear at each of its screens what kind of consent the login is for. */
  private showWithKind<V extends View>(screen: ScreenClass<V>, data: Partial<V['viewModel']['$data']>): V {
    // The authorisation type must be one that getAuthorisationInfo knows, as its result is used
    // without a check.
    return this.show(screen, data, { subState: [getAuthorisationInfo(announced().authorisationType)!.authType] })
  }

  private offerBiometrics(view: View, otherWay: 'passnumber' | 'cardReader'): void {
    // Offered on top of a screen that is already shown, so the other way of logging in stays at
    // hand.
    if (loginMethods(loginData()).biometrics) this.ends(this.proof.offerBiometrics(view, otherWay))
  }

  override onFailure(error: unknown): void | Promise<void> {
    if (codeOf(error) !== 'CM098') return super.onFailure(error)
    // Set before the redirect, so that the next showLogIn skips the passnumber and goes to the
    // card reader, if there is one.
    this.nowPassnumberLocked = true
    Navigation.redirectTo('message/CM098')
  }

  private async presentStartPage(type: LoginType): Promise<void> {
    // The session may have ended meanwhile.
    if (!SessionState.getGuidAuthenticated()) return
    // On other phones, the member's own next login makes the new fingers or faces count.
    if (this.biometrics.hasChanged && isIPhone()) qmPlugins.biometry.update()
    // The state has to change before the next stage is entered, since what follows is meant for a
    // member who has logged in.
    SessionState.setState(SessionState.states.CustAuthLoggedIn)
    // The login type is TouchID for faces as well, so the phone's sensor decides: a face is
    // reported as "faceid", a finger as "touchid".
    const isFace = type === 'TouchID' && qmPlugins.biometry.type === 'face'
    Reports.setEvent({ name: 'logon', type: isFace ? 'faceid' : type.toLowerCase() })
    await this.goToNextStage()
  }
}
