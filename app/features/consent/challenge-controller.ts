import { Reports } from '#analytics/reports'
import { Challenge } from '#api/consent/challenge'
import { codeOf, errorWillCauseRedirect } from '#framework/requests/failure'
import { session } from '#framework/session'
import { showMessage } from '#messages/show'
import type { ChallengeModel } from '#model/consent/challenge'
import { noCardReaderConsentMessage } from '#rules/authentication'
import { ConsentSession } from '#shell/consent-session'
import { encrypted } from '../shared/answers'
import { offerCards, readerAnswer } from '../shared/card-reader'
import { ChallengeJourney, type Outcome } from '../shared/challenge'
import { Rca } from './challenge'
import { handedBackInDoubt } from './consent-journey'

const PROCESS = 'challenge'
const METHOD = 'tpx.qmx_servicing.qmx_servicing_authentication_method'
const OUTCOME = 'tpx.qmx_servicing.qmx_servicing_authentication_outcome'
const outcomes: Record<Outcome, string> = {
  success: 'success',
  failed: 'failure',
  cancelled: 'cancelled',
  lost: 'failure',
}

/** What the service makes of a wrong answer: another try, the end of the consent, or the end of the session. */
const refusals: Record<string, 'retry' | 'final' | 'locked'> = {
  CM040: 'retry',
  CM138: 'retry',
  CM026: 'final',
  CM031: 'final',
  CM032: 'final',
  CM039: 'final',
  CM041: 'final',
  CM136: 'locked',
  CM137: 'locked',
}

/** Asks the card reader before a call of a consent goes on. */
export class ChallengeController extends ChallengeJourney {
  static override readonly fullName = 'Quillmarsh.controller.CustomerAuthorisation.ChallengeController'

  override routes() {
    return { custauthchallenge: this.open }
  }

  override listeners() {
    this.hears(Rca, { prove: this.prove, cancel: this.cancel })
  }

  private get asked() {
    return (this.details?.challenge as ChallengeModel | null)?.RcaDetails ?? null
  }

  protected override ask(): void {
    Reports.startProcess(PROCESS, {}, true)
    // A reader has nothing to answer without a number.
    if (!this.asked?.UnpredictableNumber) return showMessage<string>(noCardReaderConsentMessage(session.getRcaStatus()))
    const { RcaCards, UnpredictableNumber, TransactionAmount } = this.asked
    Reports.updateProcessData(PROCESS, { [METHOD]: TransactionAmount ? 'rca sign' : 'rca respond' })
    this.show(Rca, {
      ...offerCards(RcaCards ?? []),
      unpredictableNumber: UnpredictableNumber,
      transactionAmount: TransactionAmount || null,
    })
  }

  async prove({ viewModel }: InstanceType<typeof Rca>): Promise<void> {
    const { card, passcode } = readerAnswer(viewModel.values)
    const { selectedCardIndex, unpredictableNumber, transactionAmount } = viewModel.values
    const { rsa, aes } = await encrypted({
      encryptedCardNumber: card.EncryptedCardNo,
      rcaToken: passcode,
      unpredictableNumber,
      paymentAmount: transactionAmount === null ? 0 : String(transactionAmount),
      transactionId: this.asked!.TransactionId,
    })
    try {
      await this.answer((paramMapper) => Challenge.submitRca(rsa, aes, selectedCardIndex ?? 0, paramMapper))
    } catch (error) {
      viewModel.set('passcode', null)
      await this.answerRefusal(error)
    }
  }

  private async answerRefusal(error: unknown): Promise<void> {
    const code = codeOf(error) ?? ''
    const refusal = refusals[code]
    if (!refusal) {
      // It is not about the proof, but about what the consent is for: its journey tells why, and what follows.
      if (code && (await errorWillCauseRedirect(error))) return this.end('lost', this.details, error)
      throw error
    }
    // Where the consent ends with it, its message says that nothing was shared or paid.
    if (refusal === 'final' && handedBackInDoubt()) return
    if (refusal !== 'locked') return showMessage(code)
    this.forget()
    ConsentSession.logoutViaChallenge(code)
  }

  cancel(): Promise<void> {
    return this.turnDown(Challenge.cancelRca)
  }

  /** The phone's Back asks like the button. */
  override customHandleBackButton(): boolean {
    this.getView(Rca).viewController.cancel()
    return true
  }

  protected override end(...ending: Parameters<ChallengeJourney['end']>): void {
    const [outcome] = ending
    Reports.updateProcessData(PROCESS, { [OUTCOME]: outcomes[outcome] })
    if (outcome === 'cancelled') Reports.cancelProcess(PROCESS)
    else Reports.completeProcess(PROCESS)
    super.end(...ending)
  }
}
