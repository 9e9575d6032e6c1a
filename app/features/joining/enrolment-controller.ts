import { Reports } from '#analytics/reports'
import { type EnrolmentOption, Security } from '#api/security/security'
import { globalSuccessOverlay } from '#ccl/globals'
import { Device, Mask } from '#framework/external'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { Navigation, type NavigationOptions } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { codeOf, type Failure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { FactorUnavailableReason } from '#model/enums/security'
import type { EnrolOptionsResponseModel } from '#model/security/enrolment'
import { EnrolmentOptionsFromCustomerNumberModel } from '#model/security/identification'
import { Accessibility } from '#phone/accessibility'
import { qmPlugins } from '#phone/plugins'
import { PhoneStorage } from '#phone/storage'
import { enrolmentMethods } from '#rules/authentication'
import { BaseStartupController } from '#shell/base-startup-controller'
import { openConfiguredLink } from '#shell/links'
import { MemberSession } from '#shell/member-session'
import { SessionState } from '#shell/session-state'
import { startUp } from '#shell/start-up'
import { characterCodes } from '../shared/answers'
import { offerCards, readerAnswer } from '../shared/card-reader'
import { askForDigits, takeDigits, wipeDigits } from '../shared/passnumber-entry'
import { AuthenticateOTP } from './authenticate-otp'
import { AuthenticatePassnumber } from './authenticate-passnumber'
import { AuthenticateWithRca } from './authenticate-with-rca'
import { ForgottenPassnumber, IncorrectMobileNumber, NoMobileNumber, PassnumberBlocked } from './enrolment-help'
import { EnrolmentComplete, SetupDeviceForEnrolment } from './enrolment-outcome'
import { SelectAuthFactor } from './select-auth-factor'
import { thisPhone } from './this-phone'

type Options = EnrolOptionsResponseModel

const opens = (step: string, clearHistory?: NavigationOptions['clearHistory']) => () =>
  Navigation.redirectTo(step, false, clearHistory ? { clearHistory } : undefined)

const toCardReader = opens('enrolment/authenticateRca')
const backToCardReader = opens('enrolment/authenticateRca', { to: 'enrolment/selectAuthFactor' })
const toForgottenPassnumber = opens('enrolment/forgottenPassnumber')
const register = () => openConfiguredLink('InternetBankingRegistration')

/** A message may lead to any step of the last member who was identified. Without one, the way begins with their options. */
const withOptions = (show: (options: Options) => unknown) => () => {
  const options = session.get('enrolmentOptions')
  return options ? show(options) : opens('enrolment/startenrolment')()
}

/** Makes a new phone the member's own, once they have proved that it is. */
export class EnrolmentController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.EnrolmentController'
  override readonly routePrefix = 'enrolment'
  override readonly childControllers = ['Communication.TourController']

  override routes() {
    const rcaEnabled = (options: Options) => ({ rcaEnabled: enrolmentMethods(options).Rca })
    return {
      startenrolment: this.startEnrolment,
      startEnrolmentForRegistration: this.startEnrolmentForRegistration,
      selectAuthFactor: withOptions((options) => this.showSelectAuthFactor(options)),
      authenticatePassnumber: withOptions((options) => this.showPassnumberView(options)),
      authenticateRca: withOptions((options) => this.showRcaView(options)),
      passnumberBlocked: withOptions((options) => void this.show(PassnumberBlocked, rcaEnabled(options))),
      noMobileNumber: withOptions((options) => void this.present(NoMobileNumber, rcaEnabled(options))),
      forgottenPassnumber: withOptions((options) => void this.show(ForgottenPassnumber, rcaEnabled(options))),
      incorrectMobileNumber: withOptions((options) => void this.show(IncorrectMobileNumber, rcaEnabled(options))),
      success: () => void this.show(EnrolmentComplete),
    }
  }

  override steps() {
    return { authenticateOtp: this.showOtpView }
  }

  override listeners() {
    this.hears(SelectAuthFactor, {
      selectPassnumberFactor: opens('enrolment/authenticatePassnumber'),
      selectRcaFactor: toCardReader,
      onNoMobileNumber: opens('enrolment/noMobileNumber'),
      onPassnumberBlocked: opens('enrolment/passnumberBlocked'),
      onForgottenPassnumber: toForgottenPassnumber,
    })
    this.hears(AuthenticatePassnumber, {
      passnumberEntered: this.onPassnumberEntered,
      goToForgottenPassnumber: toForgottenPassnumber,
    })
    this.hears(AuthenticateOTP, {
      onContinue: this.onOTPEntered,
      onOTPNotReceived: this.onOTPNotReceived,
      onTapIncorrectMobileNumber: opens('enrolment/incorrectMobileNumber'),
    })
    this.hears(AuthenticateWithRca, { tapRcaFinish: this.tapRcaFinish })
    this.hears(PassnumberBlocked, { onUseRca: toCardReader, onRegister: register })
    this.hears(NoMobileNumber, { onUseRca: toCardReader })
    this.hears(ForgottenPassnumber, { onUseRca: backToCardReader, onRegister: register })
    this.hears(IncorrectMobileNumber, { onTapCardReader: backToCardReader })
    this.hears(SetupDeviceForEnrolment, { onSetupDeviceForEnrolment: this.onSetupDeviceForEnrolment })
    this.hears(EnrolmentComplete, {
      tapLogin: MemberSession.restartApp,
      tapTour: () => Navigation.redirectTo('tour/fullTour'),
    })
  }

  /** The new passnumber has served its time, whether the phone is the member's now or not. */
  override onLeave(next: Action | null, current: Action | null): void {
    if (next?.controller !== this) session.set('registrationDetails', null)
    super.onLeave(next, current)
  }

  override onFailure(error: unknown): void {
    const { responseData } = error as Failure
    switch (codeOf(error)) {
      case 'M491': {
        const { ChannelLockDuration: minutes } = (responseData ?? {}) as { ChannelLockDuration?: number }
        return this.showChannelLockErrorPage(minutes === 31 ? 30 : minutes)
      }
      case 'M497': {
        const useReader = () =>
          Navigation.redirectTo('enrolment/authenticateRca', false, { clearHistory: true, forceLeave: true })
        return showMessage(getMessage('M497', useReader))
      }
      default:
        throw error
    }
  }

  // Finding a way

  async startEnrolment(): Promise<void> {
    const options = await onThisRoute(Security.getEnrolmentOptionsForIdentifiedCustomer())
    session.set('enrolmentOptions', options)
    const { showPassnumberSelfieEnrolment } = qmPlugins.nativeView
    if (showPassnumberSelfieEnrolment && canUseSelfie(options)) return showPassnumberSelfieEnrolment(options.data)
    const step = firstStep(options)
    if (step) opens(step, 'controller')()
    else this.showErrorPage('enrolment-no-options')
  }

  /** Whoever has just chosen a passnumber is not asked for it again. */
  async startEnrolmentForRegistration(): Promise<void> {
    const member = session.get('registrationDetails')
    if (!member) return
    const options = await onThisRoute(
      Security.getEnrolmentOptionsfromCustomerNumber(
        new EnrolmentOptionsFromCustomerNumberModel({
          CustomerNumber: member.customerNumber,
          PostCode: member.postcode ?? '',
          AddressIsOverseas: member.addressIsOverseas,
          DateOfBirth: member.dateOfBirth,
          ...thisPhone(),
        }),
      ),
    )
    session.set('enrolmentOptions', options)
    const { Rca, Passnumber } = enrolmentMethods(options)
    if (Rca || Passnumber || !options.SmsOtpFactorDetails?.Available) {
      this.show(SetupDeviceForEnrolment, { isOnlyRCAEnabled: Rca && !Passnumber })
    } else this.showErrorPage('enrolment-no-options')
  }

  async onSetupDeviceForEnrolment(): Promise<void> {
    const options = session.get('enrolmentOptions')!
    const { Rca, Passnumber } = enrolmentMethods(options)
    const { passnumber = '' } = session.get('registrationDetails') ?? {}
    if (Passnumber && passnumber) {
      await this.sendCode(options.PassnumberFactorDetails!.Positions.map((position) => passnumber[position - FIRST]!))
    } else opens(Rca ? 'enrolment/authenticateRca' : 'enrolment/noMobileNumber', 'controller')()
  }

  private showSelectAuthFactor(options: Options): void {
    const { Passnumber, Rca } = enrolmentMethods(options)
    this.show(
      SelectAuthFactor,
      { PassnumberAvailable: Passnumber, RcaEnabled: Rca, PassnumberBlocked: isBlocked(options) },
      {
        report: {
          'tpx.qmx_enrolment.method_0': 'rca',
          ...(Passnumber && { 'tpx.qmx_enrolment.method_1': 'passnumber' }),
        },
      },
    )
  }

  // By passnumber and a code

  private showPassnumberView(options: Options): void {
    this.show(AuthenticatePassnumber, askForDigits(options.PassnumberFactorDetails!.Positions))
    warn(options)
  }

  async onPassnumberEntered({ viewModel }: InstanceType<typeof AuthenticatePassnumber>): Promise<void> {
    await this.sendCode(takeDigits(viewModel)).finally(() => wipeDigits(viewModel))
  }

  /** One code is sent by itself. Whoever needs another asks for it on the next screen. */
  private async sendCode(passnumberDigits: string[]): Promise<void> {
    Mask.showMask()
    if (!session.get('enrolmentCodeSent')) await onThisRoute(Security.requestOTP())
    session.set('enrolmentCodeSent', true)
    const mobileNumber = session.get('enrolmentOptions')?.SmsOtpFactorDetails?.MobileNumber ?? null
    this.getView(AuthenticateOTP).viewModel.applyData({ passnumberDigits, mobileNumber })
    opens('enrolment/authenticateOtp', 'current')()
  }

  private showOtpView(): void {
    this.show(AuthenticateOTP, { oneTimeCode: null }).viewModel.clearValidationErrors()
  }

  async onOTPEntered({ viewModel }: InstanceType<typeof AuthenticateOTP>): Promise<void> {
    const { passnumberDigits, oneTimeCode } = viewModel.values
    const answer = {
      submittedPassNoDigits: characterCodes(passnumberDigits),
      oneTimePasscode: oneTimeCode!.toUpperCase(),
    }
    try {
      await this.enrol('PassnumberAndOTP', answer)
    } catch (error) {
      if (codeOf(error) !== 'M493') throw error
      // The last chance must not go to the digits that may have been wrong.
      showMessage('M493', { primaryAfterCallback: opens('enrolment/authenticatePassnumber', 'current') })
    }
  }

  private onOTPNotReceived({ viewModel }: InstanceType<typeof AuthenticateOTP>): void {
    const { mobileNumber } = viewModel.values
    const spoken = `your mobile number ending in ${whitespaceSeparator((mobileNumber ?? '').slice(-3))}`
    const resend = async () => {
      const { SmsResendsRemaining } = (await Security.resendOTP()) ?? {}
      viewModel.applyData({ oneTimeCode: null, smsResendsRemaining: SmsResendsRemaining !== 0 })
      viewModel.clearValidationErrors()
      globalSuccessOverlay().showOverlay({ text: 'Sent!' })
    }
    showMessage(getMessage('M489', Accessibility.getIsScreenReaderOn() ? spoken : (mobileNumber ?? ''), resend))
  }

  // By card reader

  private showRcaView(options: Options): void {
    this.show(AuthenticateWithRca, { ...offerCards(options.RcaFactorDetails?.Cards ?? []), passcode: null })
    warn(options)
  }

  async tapRcaFinish({ viewModel }: InstanceType<typeof AuthenticateWithRca>): Promise<void> {
    const { card, passcode } = readerAnswer(viewModel.values)
    const answer = { encryptedCardNumber: card.EncryptedCardNo, rcaToken: passcode }
    await this.enrol('RCA', answer).finally(() => viewModel.set('passcode', null))
  }

  // Becoming the member's

  private async enrol(option: EnrolmentOption, answer: object): Promise<void> {
    const blocks = await qmPlugins.security.generateEnrolmentEncryptedBlocks(answer).catch(() => null)
    if (!blocks) return this.showErrorPage()
    const { sessionId } = Device.information()
    const phone = await Security.authenticateForEnrolment(option, blocks.rsa, blocks.aes, sessionId)
    try {
      await PhoneStorage.setDeviceGuid(phone.DeviceGuid)
      await qmPlugins.security.updateClid()
    } catch {
      return this.showErrorPage()
    }
    if (SessionState.getHasEnded()) return
    Reports.setEvent({ name: 'logon', type: option.toLowerCase() })
    session.setCustomerNumber(phone.CustomerNumber)
    session.setRcaStatus(phone.RcaStatus)
    session.set('registrationDetails', null)
    SessionState.setState(SessionState.states.LoggedIn)
    if (phone.ShowConsents) PhoneStorage.setMarketingPreferenceIncomplete(true).catch(() => {})
    startUp.showMarketingPreference = phone.ShowConsents
    startUp.showManageDevices = phone.ShowManageDevices
    await this.goToNextStage()
  }
}

/** The character code of the first position. */
const FIRST = '1'.charCodeAt(0)

function isBlocked({ PassnumberFactorDetails: factor }: Options): boolean {
  return !factor?.Available && Number(factor?.UnavailableReasonCode) === FactorUnavailableReason.PassnumberBlocked
}

function canUseSelfie(options: Options): boolean {
  const mayDoWithout = !options.PassnumberSelfieMethodAvailable && options.SelfieFactorDetails?.Available
  return enrolmentMethods(options).PassnumberSelfie || Boolean(mayDoWithout)
}

/** Null where nothing of what the member has can prove them. */
function firstStep(options: Options): string | null {
  const { Rca, Passnumber } = enrolmentMethods(options)
  const canGetCode = options.SmsOtpFactorDetails?.Available
  if (Rca)
    return Passnumber || isBlocked(options) || !canGetCode ? 'enrolment/selectAuthFactor' : 'enrolment/authenticateRca'
  if (!canGetCode) return 'enrolment/noMobileNumber'
  if (isBlocked(options)) return 'enrolment/passnumberBlocked'
  return Passnumber ? 'enrolment/authenticatePassnumber' : null
}

/** The service may have something to say before a member tries. */
function warn({ CustomerWarningMessage: code }: Options): void {
  if (code && code !== 'None') showMessage(getMessage<string>(code))
}
