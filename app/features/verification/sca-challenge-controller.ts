/*
 * Lets a member prove a call by passnumber, card reader or biometrics, and turns each refusal into
 * another try, another way or the end. `ask` chooses the first screen, and showing a passnumber or
 * reader screen goes through `use`, which remembers the factor and begins a process in analytics.
 * All proofs meet in `prove`, which encrypts and sends them and leaves refusals to
 * `answerRefusal`. The remembered factor has to match the screen on show, because cancelling and
 * reporting rely on it.
 */
import { Reports } from '#analytics/reports'
import { Challenge } from '#api/security/challenge'
import { Security } from '#api/security/security'
import { display } from '#framework/display'
import { Navigation } from '#framework/navigation'
import type { ChallengeDetails } from '#framework/requests/challenge'
import { codeOf } from '#framework/requests/failure'
import type { View } from '#framework/screen'
import { getMessage } from '#messages/catalogue'
import { fill } from '#messages/entry'
import { showMessage } from '#messages/show'
import { AuthenticationType } from '#model/enums/security'
import type { ChallengeScaModel, ScaFactors } from '#model/security/challenge'
import { Accessibility } from '#phone/accessibility'
import { qmPlugins } from '#phone/plugins'
import { noCardReaderMessage } from '#rules/authentication'
import { html } from '#screen/markup'
import { MemberSession } from '#shell/member-session'
import { characterCodes, encrypted } from '../shared/answers'
import { BiometricProof } from '../shared/biometrics'
import { offerCards, readerAnswer } from '../shared/card-reader'
import { ChangePassnumberRcaNotEnabled } from '../shared/card-reader-not-enabled'
import { ChallengeJourney, type Outcome } from '../shared/challenge'
import { askForDigits, takeDigits, wipeDigits } from '../shared/passnumber-entry'
import { ForgotPassnumberRcaEnabled, Rca } from '../shared/reader-challenge'
import { ScaPassnumber } from './sca-passnumber'

const PROCESS = 'scachallenge'
const METHOD = 'tpx.qmx_user.qmx_validation_method'
const STATUS = 'tpx.qmx_user.qmx_validation_status'
const FORGOTTEN = 'scachallenge/forgottenpassnumber'

const { RCA, MaaFAndPassNumber, MaaFAndBiometrics } = AuthenticationType

/** The two ways that have screens, as the phone's dialogs call them, and analytics. */
const factors = {
  [MaaFAndPassNumber]: { name: 'Quillmarsh passnumber', label: 'passnumber' },
  [RCA]: { name: 'Quillmarsh card reader', label: 'rca' },
}

/**
 * Typed by `Outcome`, so a new outcome doesn't compile until it has a status here.
 */
const statuses: Record<Outcome, string> = { success: 'success', cancelled: 'cancel', failed: 'failure', lost: 'error' }

/** Strong authentication: by passnumber or card reader, with the phone's biometrics over either. */
export class ScaChallengeController extends ChallengeJourney {
  static override readonly fullName = 'Quillmarsh.controller.Security.ScaChallengeController'

  /** The one on show. */
  private factor: keyof typeof factors = MaaFAndPassNumber

  private readonly biometrics = new BiometricProof({
    session: 'member',
    changed: Security.fingerprintsChanged,
    // Tells the member first, then reports the lock to the service. A refusal of that report is
    // handled like a refused proof, so M504 logs out here too.
    locked: (tell) => {
      tell()
      const reported = Security.deviceBiometricsFailure(MaaFAndBiometrics)
      this.ends(reported.catch((error) => this.answerRefusal(error, biometricLabel())))
    },
    // The screen beneath stays and can still be answered. A report goes with the next page, and as
    // no new one is coming, the current one is tracked again.
    dismissed: () => {
      report('cancel', biometricLabel())
      if (display.currentView) Reports.trackState(display.currentView)
    },
  })

  override routes() {
    return { scachallenge: this.open }
  }

  override steps() {
    return { [FORGOTTEN]: this.showForgottenPassnumber }
  }

  override listeners() {
    this.hears(ScaPassnumber, {
      prove: this.proveByPassnumber,
      // Goes by route, which `steps` leads to `showForgottenPassnumber`, instead of calling that
      // directly.
      goToForgottenPassnumber: () => Navigation.redirectTo(FORGOTTEN),
      cancel: this.cancel,
    })
    for (const screen of [Rca, ForgotPassnumberRcaEnabled]) {
      this.hears(screen, { prove: this.proveByReader, cancel: this.cancel })
    }
  }

  /** What the service wants to know, and how it may be proved. */
  private get asked() {
    // Counts on `ask` having found the factors. Without details this throws, so the path for
    // members with no factors must not use it.
    const { ScaDetails } = this.details!.scaChallenge as ChallengeScaModel
    return { ...ScaDetails!, offered: ScaDetails!.AuthenticationMethodsAndFactors! }
  }

  /** Where nothing can be answered, the call has not been carried out. */
  protected override ask({ scaChallenge }: ChallengeDetails): void {
    const offered = (scaChallenge as ChallengeScaModel | null)?.ScaDetails?.AuthenticationMethodsAndFactors
    // The passnumber wins where both ways are offered, but only if the service names at least one
    // position.
    if (offered?.MaaFPassnumberMethodAvailable && offered.PassnumberFactor?.Positions?.length) {
      // This offers biometrics itself. For the reader it is done here instead, because
      // `showRcaChallenge` also serves members who come from a refusal, and they are not offered
      // biometrics again.
      this.showPassnumberChallenge()
    } else if (canUseReader(offered)) this.offerBiometrics(this.showRcaChallenge())
    else this.explainNoReader(offered)
  }

  private explainNoReader(offered: ScaFactors | null | undefined): void {
    showMessage(getMessage(noCardReaderMessage(offered?.RcaStatusValue ?? null), () => this.end('failed')))
  }

  private showPassnumberChallenge(): void {
    const { offered, ShowAdditionalPassnumberText } = this.asked
    // Before `show`, so that the process has begun by the time its page appears.
    this.use(MaaFAndPassNumber)
    const view = this.show(
      ScaPassnumber,
      {
        ...askForDigits(offered.PassnumberFactor!.Positions),
        passnumberText: fill('BACT0771', { 0: ShowAdditionalPassnumberText ? html`<b>previous</b>` : null }),
      },
      {
        pageName: `security:challenge:sca:passnumber${Accessibility.getIsScreenReaderOn() ? ':accessibleversion' : ''}`,
      },
    )
    this.offerBiometrics(view)
  }

  showRcaChallenge(): View {
    return this.showReader(Rca, 'rca')
  }

  /** From a message, which offers the reader to everybody. */
  private useReader(): void {
    const { offered } = this.asked
    if (canUseReader(offered)) this.showRcaChallenge()
    else this.explainNoReader(offered)
  }

  private showForgottenPassnumber(): void {
    if (canUseReader(this.asked.offered)) this.showReader(ForgotPassnumberRcaEnabled, 'forgotpassnumberrcaenabled')
    else {
      // No `use` here, as this screen asks for no proof: the passnumber stays the remembered
      // factor.
      const pageName = 'security:challenge:sca:forgotpassnumberrcanotenabled:changepassnumber'
      this.show(ChangePassnumberRcaNotEnabled, {}, { pageName })
    }
  }

  private showReader(screen: typeof Rca, page: string): View {
    const { offered, ShowAdditionalContent: showPassnumberContent } = this.asked
    // `RcaFactor` is there because those who lead here check `canUseReader` first. A missing
    // amount becomes null, which `proveByReader` later sends as 0.
    const { Cards, UnpredictableNumber, PaymentAmount = null } = offered.RcaFactor!
    this.use(RCA)
    return this.show(
      screen,
      {
        ...offerCards(Cards ?? []),
        unpredictableNumber: UnpredictableNumber,
        transactionAmount: PaymentAmount,
        showPassnumberContent,
      },
      { pageName: `security:challenge:sca:${page}${showPassnumberContent ? ':changepassnumber' : ''}` },
    )
  }

  private use(factor: keyof typeof factors): void {
    this.factor = factor
    begin(factors[factor].label)
  }

  // Proving

  private offerBiometrics(view: View): void {
    if (!this.asked.offered.MaaFBiometricsMethodAvailable) return
    this.ends(this.biometrics.offer(view, () => this.proveByBiometrics()))
  }

  private async proveByBiometrics(): Promise<void> {
    const { TransactionId: transactionId } = this.asked.offered
    const { signature } = await this.biometrics.sign(['{clid}', transactionId], factors[this.factor].name)
    // Without a signature nothing is sent, and the screen beneath stays open for an answer. The
    // label is given because the remembered factor is still that of the screen, which would be
    // reported otherwise.
    if (signature) await this.prove({ signature, guid: '{guid}', transactionId }, MaaFAndBiometrics, biometricLabel())
  }

  async proveByPassnumber({ viewModel }: InstanceType<typeof ScaPassnumber>): Promise<void> {
    // Digits become character codes, so 7 goes as 55. They are wiped when the proof is over,
    // whether it was accepted, refused or failed.
    const submittedPassNoDigits = characterCodes(takeDigits(viewModel))
    const { TransactionId: transactionId } = this.asked.offered
    await this.prove({ submittedPassNoDigits, guid: '{guid}', transactionId }, MaaFAndPassNumber).finally(() =>
      wipeDigits(viewModel),
    )
  }

  async proveByReader({ viewModel }: InstanceType<typeof Rca>): Promise<void> {
    const { card, passcode } = readerAnswer(viewModel.values)
    const { unpredictableNumber, transactionAmount } = viewModel.values
    const answer = {
      encryptedCardNumber: card.EncryptedCardNo,
      rcaToken: passcode,
      unpredictableNumber,
      transactionId: this.asked.offered.TransactionId,
      paymentAmount: transactionAmount === null ? 0 : String(transactionAmount),
    }
    // Runs after a refusal has been dealt with, and also when it is thrown on, so no used passcode
    // is left in the field.
    await this.prove(answer, RCA).finally(() => viewModel.set('passcode', null))
  }

  private async prove(answer: object, factor: number, method = factors[this.factor].label): Promise<void> {
    // Begins a process for this try, even if the screen has begun one: after a refusal that one is
    // completed, and biometrics need their own label.
    begin(method)
    // Outside the `try`, so a failure of the phone to encrypt is not reported as a refusal.
    const { rsa, aes } = await encrypted(answer)
    try {
      await this.answer((paramMapper) => Challenge.submitSca(rsa, aes, factor, paramMapper))
    } catch (error) {
      this.answerRefusal(error, method)
    }
  }

  private answerRefusal(error: unknown, by: string): void {
    // Comes before the code is looked at, so no refusal goes unreported, not even one that logs
    // the member out.
    report('failure')
    const code = codeOf(error)
    const method = { [METHOD]: by }
    // The main button of these messages leads to the reader, by way of a check that the member can
    // use one.
    const useReader = { primaryAfterCallback: () => this.useReader() }
    const giveUp = () => this.end('failed')
    switch (code) {
      case 'M504':
        return this.lockOut()
      case 'M506':
        return showMessage('M506', useReader)
      case 'M485':
        return showMessage(getMessage('M485', method), useReader)
      case 'M487':
      case 'M208':
        // Has no callback that ends anything, so the member can try again on the same screen.
        return showMessage(getMessage(code, method))
      case 'M486':
      case 'M507': {
        // Nothing more can be tried, and nothing else on the message leads back.
        const titlebarConfig = { hidden: false, leftBtn: { titleText: 'Close', callback: giveUp } }
        return showMessage({ ...getMessage(code), titlebarConfig })
      }
      case 'M508':
        return showMessage('M508', { primaryAfterCallback: giveUp })
      default:
        // A code not listed above may mean that the call was carried out. It is thrown on so that
        // nobody takes it for a plain refusal.
        report('error')
        throw error
    }
  }

  /**
   * Goes through `forget` and not `end`, so no outcome is reported for the journey before the
   * session is closed.
   */
  private lockOut(): void {
    this.forget()
    MemberSession.logOut('loggedoutviachallenge')
  }

  cancel(): Promise<void> {
    // The service is told which factor was on show. M504 logs out and is not passed on, while any
    // other failure is left to `turnDown`.
    return this.turnDown(() =>
      Challenge.cancelSca(this.factor).catch((error) => {
        if (codeOf(error) !== 'M504') throw error
        this.lockOut()
      }),
    )
  }

  protected override end(...ending: Parameters<ChallengeJourney['end']>): void {
    // Reported first, while the journey is still open; 'lost' goes as 'error' and 'cancelled' as
    // 'cancel'.
    report(statuses[ending[0]])
    super.end(...ending)
  }
}

/** A reader has nothing to answer without a number. */
const canUseReader = (offered: ScaFactors | null | undefined) =>
  Boolean(offered?.RcaMethodAvailable && offered.RcaFactor?.Cards?.length && offered.RcaFactor.UnpredictableNumber)

/**
 * A function, so the phone is asked at each use. Whatever is not a fingerprint counts as 'face
 * id'.
 */
const biometricLabel = () => (qmPlugins.biometry.type === 'fingerprint' ? 'touch id' : 'face id')

/** Each try is one of its own: those that have failed are reported already. */
function begin(method: string): void {
  Reports.startProcess(PROCESS, { [METHOD]: method }, true)
}

/** Goes with the next page. */
function report(status: string, method?: string): void {
  // Without a method nothing is spread, and the one that `begin` has set stays as it is.
  Reports.updateProcessData(PROCESS, { [STATUS]: status, ...(method && { [METHOD]: method }) })
  Reports.completeProcess(PROCESS)
}
