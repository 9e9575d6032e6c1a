/*
 * Leads a member through waiting requests, one at a time. openNext fetches a request and keeps it
 * in a field that the later steps read, so it has to run before them. Approvals go through
 * LoginProof and refusals through refuse; when the service accepts either, conclude notes whether
 * more may wait and moves to an ending. The ending's message then calls next, which asks for
 * another request, opens the list of messages or goes on with the login.
 */
import { Reports } from '#analytics/reports'
import { Security } from '#api/security/security'
import { Navigation } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { CallCancelled, codeOf, errorWillCauseRedirect, type Failure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { isKnownAuthType } from '#messages/verification'
import {
  FactorUnavailableReason,
  GetNextActiveRequestAndAuthMethodsStatus,
  SecureAuthAuthenticationType,
  SecureMessageUserAction,
} from '#model/enums/security'
import {
  GetNextActiveRequestAndAuthMethodsModel,
  type GetNextActiveRequestAndAuthMethodsResponseModel,
  SecureMessageAuthenticationModel,
} from '#model/security/secure-message'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { loginMethods } from '#rules/authentication'
import { cleanMarkup } from '#screen/clean-markup'
import type { Query } from '#screen/router'
import { BaseStartupController } from '#shell/base-startup-controller'
import { redirectToRegistration, redirectToRouteViaSettings } from '#shell/links'
import { SessionState } from '#shell/session-state'
import { startUp } from '#shell/start-up'
import { BiometricProof } from '../shared/biometrics'
import { LoginProof } from '../shared/login-proof'
import { askForDigits } from '../shared/passnumber-entry'
import { PassnumberSecureMessage } from './passnumber-secure-message'
import {
  ForgottenPassnumberSecureMessage,
  NoCardReaderSecureMessage,
  PassnumberBlockedSecureMessage,
} from './passnumber-trouble'
import { SecureMessage } from './secure-message'

const PROCESS = 'secureAuth'
const { NoActiveRequestsExists } = GetNextActiveRequestAndAuthMethodsStatus
const { Yes, No, CancelChangedMyMind, CancelAuthentication } = SecureMessageUserAction
const { PassNumber, Biometric } = SecureAuthAuthenticationType
const { AccountsSeen } = SessionState.states

type Request = GetNextActiveRequestAndAuthMethodsResponseModel

/**
 * Gives back a function, so that the redirect happens on the event and not while the listeners are
 * being set up.
 */
const goTo = (step: string) => () => Navigation.redirectTo(step)

/** How each ending is told. */
const endings = {
  'secureMessage/confirmed': 'M523',
  'secureMessage/authFailed': 'M524',
  'secureMessage/blocked': 'M533',
  'secureMessage/cancelled': 'M519',
} as const

/**
 * Has a member approve or refuse what was begun elsewhere, such as a purchase in a shop: one request after the other, before
 * the login or in the middle of a session.
 */
export class SecureMessageController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.SecureMessageController'
  override readonly routePrefix = 'secureMessage'
  /** Before the login there is nothing to go back to. */
  override backLogsOut = false

  private request: Request | null = null
  /** More requests wait after this one. */
  private isMoreWaiting = false

  private readonly biometrics = new BiometricProof({
    session: 'member',
    changed: Security.fingerprintsChanged,
    // The lock is reported first. tell is held back until the service has answered, as a failed
    // process gets an ending of its own instead.
    locked: (tell) => void this.ends(this.reportLock(tell)),
  })

  private readonly proof = new LoginProof({
    biometrics: this.biometrics,
    // A function, because request is still null when this field is set up and changes with each
    // request fetched.
    subject: () => ({ AuthenticationRequestId: this.request!.RequestId }),
    // Any option but 'TouchID' is sent as PassNumber, so a further kind of proof would need its
    // own case here.
    send: ({ rsa, aes }, option) =>
      this.holds(
        Security.approveSecureMessage(
          new SecureMessageAuthenticationModel({
            Action: Yes,
            AuthenticationType: option === 'TouchID' ? Biometric : PassNumber,
            RsaEncryptedBlock: rsa,
            AesEncryptedBlock: aes,
          }),
        ),
      ),
    accepted: (answer) => this.conclude('secureMessage/confirmed', answer?.UpdatedActiveMessageCount),
  })

  override routes() {
    return { next: this.openNext }
  }

  override steps() {
    // Turns an entry of endings into a step: 'secureMessage/blocked' with 'M533' becomes the key
    // blocked and a function that shows M533 for the type of the current request. The request
    // therefore has to stay in place until its ending has been told.
    const ending = ([route, code]: [string, (typeof endings)[keyof typeof endings]]) => [
      route.split('/')[1]!,
      () => showMessage(getMessage(code, this.request!.MessageType, this.next)),
    ]
    return {
      show: this.showRequest,
      authenticate: this.askForPassnumber,
      passnumberBlocked: () => void this.show(PassnumberBlockedSecureMessage, this.trouble()),
      forgottenPassnumber: () => void this.show(ForgottenPassnumberSecureMessage, this.trouble()),
      noCardReader: () => void this.show(NoCardReaderSecureMessage, { authType: this.request!.MessageType }),
      techError: this.techError,
      ...Object.fromEntries(Object.entries(endings).map(ending)),
    }
  }

  override listeners() {
    // Shared by the two screens for passnumber trouble. Calling off from them sends
    // CancelAuthentication, while the request itself and the card reader screen send
    // CancelChangedMyMind.
    const trouble = {
      changePassnumber: this.changePassnumber,
      reRegister: redirectToRegistration,
      callOff: () => this.cancel(CancelAuthentication),
      close: () => this.close(),
    }
    const callOff = () => this.cancel(CancelChangedMyMind)
    this.hears(SecureMessage, {
      approve: goTo('secureMessage/authenticate'),
      refuse: this.askAndRefuse,
      callOff,
    })
    this.hears(PassnumberSecureMessage, {
      approve: (view) => this.proof.byPassnumber(view),
      goToForgottenPassnumber: goTo('secureMessage/forgottenPassnumber'),
    })
    this.hears(ForgottenPassnumberSecureMessage, trouble)
    this.hears(PassnumberBlockedSecureMessage, { ...trouble, goOnWithoutReader: goTo('secureMessage/noCardReader') })
    this.hears(NoCardReaderSecureMessage, { reRegister: redirectToRegistration, callOff })
  }

  override onStart(next: Action, ancestor: Action | null): void {
    // Worked out at each start, as this controller serves members on both sides of the login, and
    // before super.onStart, so that the base class finds the current value.
    this.backLogsOut = !SessionState.getAuthenticated()
    super.onStart(next, ancestor)
  }

  override onLeave(next: Action | null, current: Action | null): void {
    // Moving between steps of this controller keeps the request, which the endings still need. A
    // null next counts as leaving too, because undefined is not this controller.
    if (next?.controller !== this) {
      this.request = null
      Reports.cancelProcess(PROCESS)
    }
    super.onLeave(next, current)
  }

  // The request

  /** The query says what has brought the member here. The requests after the first one need none. */
  async openNext({ authenticationRoute }: Query): Promise<void> {
    // goOnToNext redirects without this value, so going on to a further request doesn't start the
    // report again.
    if (authenticationRoute) {
      const report = { 'tpx.qmx_navigation.secure_authentication_route': authenticationRoute }
      Reports.startProcess(PROCESS, report, true)
    }
    // If the phone's id can't be read or encrypted, the null leads to the error page before the
    // service is asked for a request.
    const blocks = await identity().catch(() => null)
    if (!blocks) return this.showErrorPage()
    // explain throws in every case, so nothing below runs after a failure. The former request and
    // isMoreWaiting stay as they were, and closing the former ending's message asks the service
    // once more.
    const request = await onThisRoute(
      Security.getNextActiveRequestAndAuthMethods(
        new GetNextActiveRequestAndAuthMethodsModel({ RsaEncryptedBlock: blocks.rsa, AesEncryptedBlock: blocks.aes }),
      ),
    ).catch((error) => this.explain(error))
    // Has to come before goOnToNext: were it still true when no request is left, the member would
    // be redirected to this same route over and over.
    this.isMoreWaiting = false
    // An answer that is merely without a request doesn't say that none waits.
    if (!request.RequestId && request.Status === NoActiveRequestsExists) return this.goOnToNext()
    // A request needs both an id and a known type. Otherwise the field becomes null and techError
    // follows, which can do without a request.
    this.request = request.RequestId && isKnownAuthType(request.MessageType) ? request : null
    this.goOn(this.request ? 'secureMessage/show' : 'secureMessage/techError')
  }

  /**
   * At first, a dialog alone would leave the member with nothing that leads on. After another request its message still does,
   * and so do their accounts.
   */
  private async explain(error: unknown): Promise<never> {
    const hasWayOn = this.request !== null || SessionState.getState() === AccountsSeen
    // Where the error brings a redirect of its own, none is added here, so that the two don't
    // compete. The error is thrown on either way.
    if (!hasWayOn && !(await errorWillCauseRedirect(error))) this.goOn('secureMessage/techError')
    throw error
  }

  private showRequest(): void {
    const request = this.request!
    // Header and body may carry markup from the service, so both pass through cleanMarkup first.
    // An img in the body, for example, doesn't reach the screen.
    this.show(SecureMessage, {
      header: cleanMarkup(request.MessageHeader),
      body: cleanMarkup(request.MessageBody),
      type: request.MessageType,
      approveText: request.ApproveButtonText,
      refuseText: request.RejectButtonText,
      callOffText: request.CancelButtonText,
      canCallOff: request.ShowCancelButton,
    })
  }

  // Approving

  private askForPassnumber(): void {
    const { PassnumberFactorDetails: factor, IsLastAttemptAvailable, MessageType } = this.request!
    // Without the passnumber method, the reason picks the screen. A missing factor gives
    // Number(undefined), which is NaN and equals no reason, so it ends in techError.
    if (!loginMethods(this.request!).passnumber) {
      const isBlocked = Number(factor?.UnavailableReasonCode) === FactorUnavailableReason.PassnumberBlocked
      return this.goOn(isBlocked ? 'secureMessage/passnumberBlocked' : 'secureMessage/techError')
    }
    const view = this.show(PassnumberSecureMessage, askForDigits(factor!.Positions))
    // Runs at once or, on the last attempt, from the callback of M517. The member may have left by
    // then and the request be null, hence the check.
    const offer = () => {
      if (this.request && loginMethods(this.request).biometrics)
        this.ends(this.proof.offerBiometrics(view, 'passnumber'))
    }
    if (IsLastAttemptAvailable) showMessage(getMessage('M517', MessageType, offer))
    else offer()
  }

  private async reportLock(tell: () => void): Promise<void> {
    const { data } = await onThisRoute(Security.deviceBiometricsFailureSecureAuth())
    // An answer without data reads as an empty object, so ProcessFailed is missing and tell runs.
    // With ProcessFailed true and a count of 0, the member sees authFailed and no further request
    // is fetched afterwards.
    const { ActiveAuthRequestCount, ProcessFailed } = (data ?? {}) as Partial<BiometricsLock>
    if (ProcessFailed) this.conclude('secureMessage/authFailed', ActiveAuthRequestCount)
    else tell()
  }

  /**
   * Sorts failures by their code. Where the message leads to next, isMoreWaiting is set before the
   * message is shown, because next reads it once the button is tapped.
   */
  override onFailure(error: unknown): void | Promise<void> {
    const data = ((error as Failure).responseData ?? {}) as Refused
    const code = codeOf(error)
    switch (code) {
      case 'M033':
        return this.showReEnrolPage()
      case 'M511':
        return this.showLock(error as Failure)
      case 'M517':
        return showMessage(getMessage('M517', this.request!.MessageType))
      case 'M518':
        return this.goOn('secureMessage/techError')
      case 'M524':
        return this.conclude('secureMessage/authFailed', data.UpdatedActiveMessageCount)
      case 'M530':
        // Nobody has said yet whether others wait behind the one that has run out.
        this.isMoreWaiting = true
        return showMessage(getMessage('M530', this.next))
      case 'M525':
        // It may still wait, which holds up nobody before the login.
        this.isMoreWaiting = SessionState.getAuthenticated()
        return showMessage(getMessage('M525', this.next))
      default:
        // A code without a case can still mean a locked passnumber: M234 with PassnumberLocked
        // opens passnumberBlocked, while M234 without it is thrown on.
        if (!data.PassnumberLocked) throw error
        this.goOn('secureMessage/passnumberBlocked')
    }
  }

  // Refusing

  private askAndRefuse(): void | Promise<void> {
    const { ShowRejectionConfirmation, MessageType } = this.request!
    const refuse = () => this.refuse(No)
    if (!ShowRejectionConfirmation) return refuse()
    showMessage(getMessage('M515', MessageType, refuse))
  }

  /**
   * The service hears nothing until the callback of M516 runs. The action is handed on unchanged,
   * and refuse ends in cancelled for whatever isn't No.
   */
  private cancel(action: SecureMessageUserAction): void {
    showMessage(getMessage('M516', this.request!.MessageType, () => this.refuse(action)))
  }

  private async refuse(action: SecureMessageUserAction): Promise<void> {
    try {
      const answer = await this.holds(Security.rejectSecureMessage(action))
      this.conclude(
        action === No ? 'secureMessage/blocked' : 'secureMessage/cancelled',
        answer?.UpdatedActiveMessageCount,
      )
    } catch (error) {
      // Thrown on before the code is looked at, so that a cancelled call isn't told as a refusal
      // that went wrong.
      if (error instanceof CallCancelled) throw error
      const code = codeOf(error)
      // These two are told as they are for an approval, including what they say about further
      // requests.
      if (code === 'M525' || code === 'M530') return this.onFailure(error)
      // Whoever says that it wasn't them is not sent back to the shop.
      if (action === No) return showMessage('M901')
      this.goOn('secureMessage/techError')
    }
  }

  // Going on

  /** There is no way back to a step that is done. */
  private goOn(step: string): void {
    Navigation.redirectTo(step, { clearHistory: true, slide: 'none' })
  }

  /**
   * Only 0 means that nothing waits: 1, null and undefined all set isMoreWaiting. A needless fetch
   * does no harm, since openNext then resets the field and goes on.
   */
  private conclude(ending: keyof typeof endings, waiting?: number): void {
    // Where nobody has said how many, the service is asked for the next.
    this.isMoreWaiting = waiting !== 0
    this.goOn(ending)
  }

  /** From a message's button. */
  private readonly next = () => this.ends(this.goOnToNext())

  private async goOnToNext(): Promise<void> {
    // Asked before the session is looked at, so that a waiting request comes first even before the
    // login.
    if (this.isMoreWaiting) this.goOn('secureMessage/next')
    else if (SessionState.getAuthenticated()) this.goOn('secureMessage/manage/noActive')
    else await this.goToLogin()
  }

  /** The ways to log in may have changed with the answers. */
  private async goToLogin(): Promise<void> {
    // The new factors are stored before the next stage opens. If this call fails, the stored ones
    // stay untouched and the login doesn't go on.
    const factors = await Security.getLoginAuthFactors()
    session.set('LoginOrEnrolmentSignedData', {
      RcaFactorDetails: factors.RcaFactorDetails,
      RcaMethodAvailable: factors.RcaMethodAvailable,
      PassnumberFactorDetails: factors.PassnumberFactorDetails,
      PassnumberMethodAvailable: factors.PassnumberMethodAvailable,
      BiometricsMethodAvailable: factors.BiometricsMethodAvailable,
    })
    await this.goToNextStage()
  }

  private techError(): void {
    // openNext comes here with request set to null, so the type may be missing. The button closes
    // instead of asking for the next request, which keeps a lasting fault from going round in
    // circles.
    showMessage(getMessage('M518', this.request?.MessageType ?? null, () => this.ends(this.close())))
  }

  private async close(): Promise<void> {
    if (SessionState.getAuthenticated()) Navigation.redirectTo('accountlist')
    else await this.goToLogin()
  }

  // Without a passnumber

  private trouble() {
    const { MessageType, CancelButtonText, ShowCancelButton } = this.request!
    return {
      authType: MessageType,
      rcaIsAvailable: loginMethods(this.request!).rca,
      callOffText: CancelButtonText,
      canCallOff: ShowCancelButton,
    }
  }

  private async changePassnumber(): Promise<void> {
    if (SessionState.getAuthenticated()) {
      return redirectToRouteViaSettings('changepassnumber/rca?type=forgottenPassnumber')
    }
    // Set before the login goes on, so that the flag is in place when the next stage opens. Within
    // a session the change runs through the settings and doesn't need it.
    startUp.hasForgottenPassnumber = true
    await this.goToLogin()
  }
}

interface BiometricsLock {
  ActiveAuthRequestCount: number
  ProcessFailed: boolean
}

/** What may come with a refusal. */
interface Refused {
  UpdatedActiveMessageCount?: number
  PassnumberLocked?: boolean
}

/** Which phone asks, for the service alone. */
async function identity() {
  const deviceGuid = await PhoneStorage.getDeviceGuid()
  return qmPlugins.security.encrypt({ deviceGuid, serverCanary: session.getCanary() })
}
