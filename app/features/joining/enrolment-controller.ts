/*
 * Takes a member from their enrolment options to a logged-in phone. The options are fetched first
 * and kept in the session, where the later routes read them to choose and fill their screens. The
 * member then proves themselves with passnumber digits and a texted code, or with a card reader,
 * and both ways meet in enrol, which encrypts the answer, sends it, stores the phone's new
 * identity and only then marks the session as logged in. A new registration enters by its own
 * route and can reuse the passnumber just chosen.
 */
import { Reports } from '#analytics/reports'
import { type EnrolmentOption, Security } from '#api/security/security'
import { globalSuccessOverlay } from '#ccl/globals'
import { Device, Mask } from '#framework/external'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { Navigation, type NavigationOptions } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { codeOf, type Failure, isUncertain } from '#framework/requests/failure'
import { type SessionEntries, session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { getMessage, isKnownCode } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { FactorUnavailableReason } from '#model/enums/security'
import type { EnrolAuthenticationResponseModel, EnrolOptionsResponseModel } from '#model/security/enrolment'
import { EnrolmentOptionsFromCustomerNumberModel } from '#model/security/identification'
import { Accessibility } from '#phone/accessibility'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { enrolmentMethods } from '#rules/authentication'
import { BaseStartupController } from '#shell/base-startup-controller'
import { BlankView } from '#shell/blank-view'
import { openConfiguredLink } from '#shell/links'
import { MemberSession } from '#shell/member-session'
import { SessionState } from '#shell/session-state'
import { startUp } from '#shell/start-up'
import { characterCodes } from '../shared/answers'
import { offerCards, readerAnswer } from '../shared/card-reader'
import { fillWith } from '../shared/filled-later'
import { askForDigits, takeDigits, wipeDigits } from '../shared/passnumber-entry'
import { AuthenticateOTP } from './authenticate-otp'
import { AuthenticatePassnumber } from './authenticate-passnumber'
import { AuthenticateWithRca } from './authenticate-with-rca'
import { ForgottenPassnumber, IncorrectMobileNumber, NoMobileNumber, PassnumberBlocked } from './enrolment-help'
import { EnrolmentComplete, SetupDeviceForEnrolment } from './enrolment-outcome'
import { SelectAuthFactor } from './select-auth-factor'
import { thisPhone } from './this-phone'

type Options = EnrolOptionsResponseModel

/**
 * Gives back a function, so that a step can be named as a listener or a message callback and is
 * opened only when that runs.
 */
const opens = (step: string, clearHistory?: NavigationOptions['clearHistory']) => () =>
  Navigation.redirectTo(step, clearHistory ? { clearHistory } : undefined)

const useCardReader = opens('enrolment/authenticateRca')
/**
 * Used by the help screens that can be opened from an entry. It names selectAuthFactor as the
 * point to which the history is cleared, where useCardReader leaves the history alone.
 */
const backToCardReader = opens('enrolment/authenticateRca', { to: 'enrolment/selectAuthFactor' })
const goToForgottenPassnumber = opens('enrolment/forgottenPassnumber')
const reRegister = () => openConfiguredLink('InternetBankingRegistration')

/** A message may lead to any step of the last member who was identified. Without one, the way begins with their options. */
const withOptions = (show: (options: Options) => unknown) => () => {
  const options = session.get('enrolmentOptions')
  return options ? show(options) : opens('enrolment/startenrolment')()
}

/** Makes a new phone the member's own, once they have proved that it is. Until then the service asks for no other proof. */
export class EnrolmentController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.EnrolmentController'
  override readonly routePrefix = 'enrolment'
  override readonly childControllers = ['Communication.TourController']

  override routes() {
    // Worked out from the options each time a help route opens, since the help screens word
    // themselves by whether a card reader can be used.
    const rcaEnabled = (options: Options) => ({ rcaEnabled: enrolmentMethods(options).rca })
    return {
      startenrolment: this.startEnrolment,
      startEnrolmentForRegistration: this.startEnrolmentForRegistration,
      selectAuthFactor: withOptions((options) => this.showChoice(options)),
      authenticatePassnumber: withOptions((options) => this.showPassnumber(options)),
      authenticateRca: withOptions((options) => this.showCardReader(options)),
      passnumberBlocked: withOptions((options) => void this.show(PassnumberBlocked, rcaEnabled(options))),
      noMobileNumber: withOptions((options) => void this.showUnreported(NoMobileNumber, rcaEnabled(options))),
      forgottenPassnumber: withOptions((options) => void this.show(ForgottenPassnumber, rcaEnabled(options))),
      incorrectMobileNumber: withOptions((options) => void this.show(IncorrectMobileNumber, rcaEnabled(options))),
      success: () => void this.show(EnrolmentComplete),
    }
  }

  override steps() {
    // Not wrapped in withOptions like the routes that need the options: this step shows what
    // sendCode has already put into the view, and means little without it.
    return { authenticateOtp: this.showCodeEntry }
  }

  override listeners() {
    this.hears(SelectAuthFactor, {
      usePassnumber: opens('enrolment/authenticatePassnumber'),
      useCardReader,
      getHelp: this.getHelp,
      goToForgottenPassnumber,
    })
    this.hears(AuthenticatePassnumber, { enterDigits: this.enterDigits, goToForgottenPassnumber })
    this.hears(AuthenticateOTP, {
      enterCode: this.enterCode,
      getAnotherCode: this.getAnotherCode,
      correctNumber: opens('enrolment/incorrectMobileNumber'),
    })
    this.hears(AuthenticateWithRca, { enterPasscode: this.enterPasscode })
    this.hears(PassnumberBlocked, { useCardReader, reRegister })
    this.hears(NoMobileNumber, { useCardReader })
    this.hears(ForgottenPassnumber, { useCardReader: backToCardReader, reRegister })
    this.hears(IncorrectMobileNumber, { useCardReader: backToCardReader })
    this.hears(SetupDeviceForEnrolment, { setUpPhone: this.setUpPhone, tryAgain: this.startEnrolmentForRegistration })
    this.hears(EnrolmentComplete, {
      login: MemberSession.restartApp,
      takeTour: () => Navigation.redirectTo('tour/fullTour'),
    })
  }

  /** The new passnumber has served its time, whether the phone is the member's now or not. */
  override onLeave(next: Action | null, current: Action | null): void {
    // Moving between steps of this controller keeps the details, because setUpPhone needs the
    // passnumber after the first screen is shown. A null next counts as leaving.
    if (next?.controller !== this) session.set('registrationDetails', null)
    super.onLeave(next, current)
  }

  /**
   * M491 and M497 end here with a lock or a message. M495 and M496 only reset the flag, then leave
   * the switch and are thrown on with the codes that aren't named.
   */
  override onFailure(error: unknown): void {
    switch (codeOf(error)) {
      case 'M491':
        return this.showLock(error as Failure)
      case 'M497': {
        const useReader = () =>
          Navigation.redirectTo('enrolment/authenticateRca', { clearHistory: true, forceLeave: true })
        return showMessage(getMessage('M497', useReader))
      }
      case 'M495':
      case 'M496':
        // The code has run out. Whoever starts again is sent another.
        session.set('enrolmentCodeSent', false)
    }
    throw error
  }

  // Finding a way

  async startEnrolment(): Promise<void> {
    const options = await onThisRoute(Security.getEnrolmentOptionsForIdentifiedCustomer())
    // Stored before a step opens, because the routes read the options back from the session and
    // would otherwise send the member here again.
    session.set('enrolmentOptions', options)
    const { showPassnumberSelfieEnrolment } = qmPlugins.nativeView
    // The phone's own selfie journey goes before the steps below, but only where the phone offers
    // it and the options allow it. The return keeps a second step from opening behind it.
    if (showPassnumberSelfieEnrolment && canUseSelfie(options)) {
      this.showUnreported(BlankView)
      return showPassnumberSelfieEnrolment(options.data)
    }
    // Null means that no step would help, not even one of the help screens, so the error page is
    // shown.
    const step = firstStep(options)
    if (step) opens(step, 'controller')()
    else this.showErrorPage('enrolment-no-options')
  }

  /**
   * Whoever has just chosen a passnumber is not asked for it again. They are registered, so the way back is closed: where the
   * service can't be reached, they try again from here.
   */
  async startEnrolmentForRegistration(): Promise<void> {
    const member = session.get('registrationDetails')
    // Without the details of a registration nothing is shown or asked.
    if (!member) return
    try {
      // The screen is shown at once and filled when the options arrive. The callback also puts
      // them in the session, where the check below and setUpPhone look for them.
      await fillWith(this.show(SetupDeviceForEnrolment), optionsOf(member), (options) => {
        session.set('enrolmentOptions', options)
        const { rca, passnumber } = enrolmentMethods(options)
        return { isOnlyRCAEnabled: rca && !passnumber }
      })
      if (!leadsOn(session.get('enrolmentOptions')!)) this.showErrorPage('enrolment-no-options')
    } catch (error) {
      // An uncertain failure is swallowed, because the screen itself then says so and offers to
      // try again. Any other failure goes on.
      if (!isUncertain(error)) throw error
    }
  }

  async setUpPhone(): Promise<void> {
    const options = session.get('enrolmentOptions')!
    const methods = enrolmentMethods(options)
    const { passnumber = '' } = session.get('registrationDetails') ?? {}
    // An empty passnumber counts as none. The member then goes to the card reader if they can use
    // one, and otherwise to the screen about a missing mobile number.
    if (methods.passnumber && passnumber) {
      // Positions are character codes that count from '1' (49). With passnumber 904711 and
      // positions 49, 51 and 53, the indexes are 0, 2 and 4, which gives the digits 9, 4 and 1.
      await this.sendCode(options.PassnumberFactorDetails!.Positions.map((position) => passnumber[position - FIRST]!))
    } else opens(methods.rca ? 'enrolment/authenticateRca' : 'enrolment/noMobileNumber', 'controller')()
  }

  private showChoice(options: Options): void {
    // A blocked passnumber is passed on separately, because passnumberAvailable alone can't tell
    // it from one that is missing for another reason. The second method is reported only if the
    // passnumber can be used; spreading false adds nothing.
    const { passnumber, rca } = enrolmentMethods(options)
    this.show(
      SelectAuthFactor,
      { passnumberAvailable: passnumber, rcaEnabled: rca, passnumberBlocked: isBlocked(options) },
      {
        report: {
          'tpx.qmx_enrolment.method_0': 'rca',
          ...(passnumber && { 'tpx.qmx_enrolment.method_1': 'passnumber' }),
        },
      },
    )
  }

  private getHelp(): void {
    // Help differs by cause: a blocked passnumber has its own screen, and anything else is taken
    // as a missing mobile number.
    const isLocked = isBlocked(session.get('enrolmentOptions')!)
    opens(isLocked ? 'enrolment/passnumberBlocked' : 'enrolment/noMobileNumber')()
  }

  // By passnumber and a code

  private showPassnumber(options: Options): void {
    this.show(AuthenticatePassnumber, askForDigits(options.PassnumberFactorDetails!.Positions))
    warn(options)
  }

  async enterDigits({ viewModel }: InstanceType<typeof AuthenticatePassnumber>): Promise<void> {
    // The digits are read before the request starts and wiped from this screen whether it succeeds
    // or fails. By then a copy is in the code screen's view model.
    await this.sendCode(takeDigits(viewModel)).finally(() => wipeDigits(viewModel))
  }

  /** One code is sent by itself. Whoever needs another asks for it on the next screen. */
  private async sendCode(passnumberDigits: string[]): Promise<void> {
    Mask.showMask()
    // The flag is set only once the request has succeeded, so a failed request is made again next
    // time. While it is set, a member who returns to the digits goes on with the code they have,
    // until M495 or M496 resets it.
    if (!session.get('enrolmentCodeSent')) await this.holds(Security.requestOTP())
    session.set('enrolmentCodeSent', true)
    // Null makes the code screen use its sentence without a number.
    const mobileNumber = session.get('enrolmentOptions')?.SmsOtpFactorDetails?.MobileNumber ?? null
    // Has to come before the step opens: showCodeEntry clears only the code, and relies on finding
    // the digits and the number in this same view.
    this.getView(AuthenticateOTP).viewModel.applyData({ passnumberDigits, mobileNumber })
    opens('enrolment/authenticateOtp', 'current')()
  }

  private showCodeEntry(): void {
    // The view is used again on a second try, so the old code and its error mark are cleared,
    // while the digits, the number and the resend flag stay.
    this.show(AuthenticateOTP, { oneTimeCode: null }).viewModel.clearValidationErrors()
  }

  async enterCode({ viewModel }: InstanceType<typeof AuthenticateOTP>): Promise<void> {
    const { passnumberDigits, oneTimeCode } = viewModel.values
    // Digits go as character codes and the code in capitals: 7, 0 and 9 with 123abc become 55, 48,
    // 57 and 123ABC.
    const answer = {
      submittedPassNoDigits: characterCodes(passnumberDigits),
      oneTimePasscode: oneTimeCode!.toUpperCase(),
    }
    try {
      await this.enrol('PassnumberAndOTP', answer)
    } catch (error) {
      // Only M493 is dealt with here, since it has to lead back to the digits. The others are
      // thrown on, among them those that onFailure knows.
      if (codeOf(error) !== 'M493') throw error
      // The last chance must not go to the digits that may have been wrong.
      showMessage('M493', { primaryAfterCallback: opens('enrolment/authenticatePassnumber', 'current') })
    }
  }

  private getAnotherCode({ viewModel }: InstanceType<typeof AuthenticateOTP>): void {
    const { mobileNumber } = viewModel.values
    // Takes the last three characters, so *******123 is spoken by its 123 rather than with the
    // stars. A null number stays null.
    const spoken = mobileNumber && `your mobile number ending in ${whitespaceSeparator(mobileNumber.slice(-3))}`
    // Runs only from the message's callback, so opening the question sends nothing and uses up no
    // resend.
    const resend = async () => {
      const { SmsResendsRemaining } = await this.holds(Security.resendOTP())
      // Only an exact 0 takes the button away; an answer without the count leaves it. The old code
      // is emptied because a new one is on its way.
      viewModel.applyData({ oneTimeCode: null, smsResendsRemaining: SmsResendsRemaining !== 0 })
      viewModel.clearValidationErrors()
      globalSuccessOverlay().showOverlay({ text: 'Sent!' })
    }
    const number = Accessibility.getIsScreenReaderOn() ? spoken : mobileNumber
    showMessage(getMessage('M489', number, () => this.ends(resend())))
  }

  // By card reader

  private showCardReader(options: Options): void {
    // Without card details the screen gets an empty list. The passcode is reset on each showing.
    this.show(AuthenticateWithRca, { ...offerCards(options.RcaFactorDetails?.Cards ?? []), passcode: null })
    warn(options)
  }

  async enterPasscode({ viewModel }: InstanceType<typeof AuthenticateWithRca>): Promise<void> {
    const { card, passcode } = readerAnswer(viewModel.values)
    const answer = { encryptedCardNumber: card.EncryptedCardNo, rcaToken: passcode }
    // The passcode is cleared after success and failure alike, so the next try needs a new one
    // from the reader.
    await this.enrol('RCA', answer).finally(() => viewModel.set('passcode', null))
  }

  // Becoming the member's

  private async enrol(option: EnrolmentOption, answer: object): Promise<void> {
    // The phone is theirs already, and only the next screen has failed to come.
    if (SessionState.getAuthenticated()) return this.goToNextStage()
    // A failure to encrypt on the phone becomes null and the error page, and nothing is sent. A
    // refusal by the service is thrown instead, so that its code can be read.
    const blocks = await qmPlugins.security.generateEnrolmentEncryptedBlocks(answer).catch(() => null)
    if (!blocks) return this.showErrorPage()
    const { sessionId } = Device.information()
    // Storing the phone's identity is chained to the request, so holds covers both and the session
    // is touched only after both are done.
    const enrolled = Security.authenticateForEnrolment(option, blocks.rsa, blocks.aes, sessionId).then(keepPhone)
    const phone = await this.holds(enrolled)
    // Null comes from keepPhone when the identity is missing or couldn't be stored. The member
    // isn't logged in then, although the service has accepted the proof.
    if (!phone) return this.showErrorPage()
    Reports.setEvent({ name: 'logon', type: option.toLowerCase() })
    session.setCustomerNumber(phone.CustomerNumber)
    session.setRcaStatus(phone.RcaStatus)
    session.set('registrationDetails', null)
    // Set after the customer number and before the next stage. If that stage fails to open,
    // another try finds the session authenticated and repeats only the last step.
    SessionState.setState(SessionState.states.LoggedIn)
    // A failure to store this is ignored, so it can't hold up a finished enrolment; startUp is
    // told the same just below.
    if (phone.ShowConsents) PhoneStorage.setMarketingPreferenceIncomplete(true).catch(() => {})
    startUp.asksAboutMarketing = phone.ShowConsents
    startUp.asksAboutDevices = phone.ShowManageDevices
    await this.goToNextStage()
  }
}

/** Whoever had this phone before leaves nothing on it. Null where it isn't told, or can't keep, what it is known by. */
async function keepPhone(phone: EnrolAuthenticationResponseModel): Promise<EnrolAuthenticationResponseModel | null> {
  // Checked before anything is wiped, so an answer without an identity leaves the stored data as
  // it was.
  if (!phone.DeviceGuid) return null
  try {
    // The order matters: the former member's data goes first, then the new identity is stored, and
    // updateClid follows. If a later step fails the result is null, but the wiping isn't undone.
    await PhoneStorage.forgetMember()
    await PhoneStorage.setDeviceGuid(phone.DeviceGuid)
    await qmPlugins.security.updateClid()
    return phone
  } catch {
    return null
  }
}

/** How a new member of the online bank can set up this phone. The phone's own screens keep to themselves what they have asked. */
function optionsOf(member: SessionEntries['registrationDetails']): Promise<Options> {
  // The request by customer number takes a date of birth. Where the details hold none, the member
  // is asked about as already identified.
  if (!member.dateOfBirth) return Security.getEnrolmentOptionsForIdentifiedCustomer()
  return Security.getEnrolmentOptionsfromCustomerNumber(
    new EnrolmentOptionsFromCustomerNumberModel({
      CustomerNumber: member.customerNumber,
      PostCode: member.postcode ?? '',
      AddressIsOverseas: member.addressIsOverseas,
      DateOfBirth: member.dateOfBirth,
      ...thisPhone(),
    }),
  )
}

/** The character code of the first position. */
const FIRST = '1'.charCodeAt(0)

function isBlocked({ PassnumberFactorDetails: factor }: Options): boolean {
  // Both parts are needed, as a passnumber can be unavailable for other reasons. A missing factor
  // gives NaN, which equals nothing, so it counts as not blocked.
  return !factor?.Available && Number(factor?.UnavailableReasonCode) === FactorUnavailableReason.PassnumberBlocked
}

function canUseSelfie(options: Options): boolean {
  // A selfie alone counts only where the method that joins it with the passnumber isn't available.
  const mayDoWithout = !options.PassnumberSelfieMethodAvailable && options.SelfieFactorDetails?.Available
  return enrolmentMethods(options).passnumberSelfie || Boolean(mayDoWithout)
}

/** Who has no mobile number can still be told how to give one. */
function leadsOn(options: Options): boolean {
  const { rca, passnumber } = enrolmentMethods(options)
  // False only when a mobile number is there but neither method can be used. setUpPhone would then
  // open the screen about a missing number, which would be untrue.
  return rca || passnumber || !options.SmsOtpFactorDetails?.Available
}

/** Null where nothing of what the member has can prove them. */
function firstStep(options: Options): string | null {
  const { rca, passnumber } = enrolmentMethods(options)
  const canGetCode = options.SmsOtpFactorDetails?.Available
  // With a reader, the choice is shown if the passnumber can be used, is blocked, or no code can
  // be sent. Otherwise the reader is the only way and opens directly.
  if (rca)
    return passnumber || isBlocked(options) || !canGetCode ? 'enrolment/selectAuthFactor' : 'enrolment/authenticateRca'
  // Comes before the check for a block, so a member with neither a mobile number nor a working
  // passnumber is told about the number first.
  if (!canGetCode) return 'enrolment/noMobileNumber'
  if (isBlocked(options)) return 'enrolment/passnumberBlocked'
  return passnumber ? 'enrolment/authenticatePassnumber' : null
}

/** The service may have something to say before a member tries. */
function warn({ CustomerWarningMessage: code }: Options): void {
  // A code that the catalogue doesn't know is passed over in silence, so a new one from the
  // service can't stop the entry.
  if (isKnownCode(code)) showMessage(getMessage<string>(code))
}
