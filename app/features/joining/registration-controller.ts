import { Registration } from '#api/security/registration'
import { formatDate } from '#framework/date-format'
import { Device } from '#framework/external'
import { Navigation } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { session } from '#framework/session'
import { showMessage } from '#messages/show'
import { OTCCommunicationChannel } from '#model/enums/security'
import { BaseStartupController } from '#shell/base-startup-controller'
import { openConfiguredLink } from '#shell/links'
import { SessionState } from '#shell/session-state'
import { encryptedCredentials } from '../shared/answers'
import { wipePassnumber } from '../shared/choose-passnumber'
import { EnterOTC } from './enter-otc'
import { RequestOTC } from './request-otc'
import { SetMemorableData } from './set-memorable-data'
import { SetPassnumber } from './set-passnumber'

const { Welcome, DeEnrolled } = SessionState.states

const goOn = (step: string) => Navigation.redirectTo(step, { clearHistory: true })

/** What somebody has told of themselves on the way. It is gone as soon as they leave it. */
interface Progress {
  customerNumber: string
  memorableData: { Name: string; Place: string; Date: Date } | null
}

/** Gives a member the online bank who has not used it yet: a code proves them, then they choose what they log in with. */
export class RegistrationController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.RegistrationController'
  override readonly routePrefix = 'registration'

  /** How many more codes the service will send. Null until it has sent one. */
  private otcResendsRemaining: number | null = null
  private progress: Progress = { customerNumber: '', memorableData: null }

  override routes() {
    return { startregistration: this.showRequestOTC }
  }

  override steps() {
    return {
      enterotc: this.showEnterOTC,
      setmemorabledata: this.showSetMemorableData,
      setpassnumber: this.showSetPassnumber,
    }
  }

  override listeners() {
    this.hears(RequestOTC, { requestCode: this.requestCode })
    this.hears(EnterOTC, { enterCode: this.enterCode })
    this.hears(SetMemorableData, { chooseMemorableData: this.chooseMemorableData })
    this.hears(SetPassnumber, { choose: this.register })
  }

  override onLeave(next: Action | null, current: Action | null): void {
    // Each step clears the way back to the one before, which begins the visit anew.
    if (next?.controller !== this) {
      this.progress = { customerNumber: '', memorableData: null }
      this.otcResendsRemaining = null
    }
    super.onLeave(next, current)
  }

  // A code

  showRequestOTC(): void {
    const details = session.get('otcDetails')
    if (!details) return this.findOutWhoItIs()
    this.show(RequestOTC, this.channel())
  }

  /**
   * Registering begins with who the member is, also when it isn't for the first time. In the middle of a session that is
   * known, and the website does the rest.
   */
  private findOutWhoItIs(): void {
    if (SessionState.getAuthenticated()) return openConfiguredLink('InternetBankingRegistration')
    if (SessionState.getGuidAuthenticated()) SessionState.setState(DeEnrolled)
    SessionState.setStateFromNative(Welcome)
    session.set('needsAccount', 'toRegister')
    Navigation.redirectTo('identifyCustomer', { clearHistory: true })
  }

  private channel() {
    const { OTCChannel, ObfuscatedMobileNumber } = session.get('otcDetails')!
    if (!Object.values<number>(OTCCommunicationChannel).includes(OTCChannel)) showMessage('M001')
    return { otcType: OTCChannel, contactDetail: ObfuscatedMobileNumber }
  }

  async requestCode(): Promise<void> {
    if (this.otcResendsRemaining === 0) return showMessage('M419')
    const { RemainingResends } = await this.holds(Registration.requestOtc())
    this.otcResendsRemaining = RemainingResends
    goOn('registration/enterotc')
  }

  showEnterOTC(): void {
    this.show(EnterOTC, { ...this.channel(), oneTimeCode: null, otcResendsRemaining: this.otcResendsRemaining })
  }

  async enterCode({ viewModel }: InstanceType<typeof EnterOTC>): Promise<void> {
    const { CustomerNumber } = await this.holds(Registration.verifyOtc(viewModel.values.oneTimeCode!.toUpperCase()))
    this.progress.customerNumber = CustomerNumber ?? ''
    goOn('registration/setmemorabledata')
  }

  // What they log in with

  showSetMemorableData(): void {
    this.show(SetMemorableData, { dateOfBirth: session.get('personalDetails')?.dateOfBirth ?? null })
  }

  private chooseMemorableData({ viewModel }: InstanceType<typeof SetMemorableData>): void {
    const { memorableName: Name, memorablePlace: Place, memorableDate } = viewModel.values
    this.progress.memorableData = { Name: Name!, Place: Place!, Date: memorableDate! }
    goOn('registration/setpassnumber')
  }

  showSetPassnumber(): void {
    this.show(SetPassnumber, {
      dateOfBirth: session.get('personalDetails')?.dateOfBirth ?? null,
      memorableDate: this.progress.memorableData?.Date ?? null,
    })
  }

  async register(passnumber: string, { viewModel }: InstanceType<typeof SetPassnumber>): Promise<void> {
    const { customerNumber, memorableData } = this.progress
    try {
      const credentials = await encryptedCredentials.first({
        Passnumber: passnumber,
        MemorableData: { ...memorableData, Date: formatDate(memorableData!.Date, 'dmY') },
      })
      // Where nobody gets to know what has become of it, they are to say again who they are, and go on from there.
      session.set('needsAccount', 'toFindOut')
      await this.holds(Registration.registerCustomer(credentials, Device.information().sessionId))
    } catch (error) {
      wipePassnumber(viewModel)
      throw error
    }
    const {
      postcode = null,
      isBfpo = false,
      addressIsOverseas = false,
      dateOfBirth = null,
    } = session.get('personalDetails') ?? {}
    session.set('registrationDetails', {
      customerNumber,
      passnumber,
      postcode,
      isBfpo,
      addressIsOverseas,
      dateOfBirth,
    })
    await this.goToNextStage()
  }
}
