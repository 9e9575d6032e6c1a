/*
 * Puts a card reader challenge on screen, sends the member's answer and keeps analytics informed
 * from the first page to the outcome. `ask` shows the reader screen or, where there is nothing to
 * answer with, a message that ends the journey. `prove` encrypts the passcode and sends it through
 * the inherited `answer`, while `cancel` goes through `turnDown`. A refusal leaves the screen up
 * for another try, ends the journey by way of its message, or is thrown on.
 */
import { Reports } from '#analytics/reports'
import { Challenge } from '#api/security/challenge'
import type { ChallengeDetails } from '#framework/requests/challenge'
import { codeOf } from '#framework/requests/failure'
import { session } from '#framework/session'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { ChallengeModel } from '#model/security/challenge'
import { noCardReaderMessage } from '#rules/authentication'
import { encryptedForReader } from '../shared/answers'
import { offerCards, readerAnswer } from '../shared/card-reader'
import { ChallengeJourney } from '../shared/challenge'
import { Rca } from '../shared/reader-challenge'

const PROCESS = 'challenge'
const METHOD = 'tpx.qmx_servicing.qmx_servicing_authentication_method'
const OUTCOME = 'tpx.qmx_servicing.qmx_servicing_authentication_outcome'

/** After these nothing more can be tried. */
const final = ['M207', 'M209', 'M210', 'M211'] as const

/** The older challenge, which only the card reader answers. */
export class ChallengeController extends ChallengeJourney {
  static override readonly fullName = 'Quillmarsh.controller.Security.ChallengeController'

  override routes() {
    return { challenge: this.open }
  }

  override listeners() {
    this.hears(Rca, { prove: this.prove, cancel: this.cancel })
  }

  protected override ask({ challenge }: ChallengeDetails): void {
    // A null challenge and one without reader details both come out undefined here, and so lead to
    // the message below.
    const asked = (challenge as ChallengeModel | null)?.RcaDetails
    Reports.startProcess(PROCESS, {}, true)
    // A reader has nothing to answer without a number.
    if (!asked?.RcaCards?.length || !asked.UnpredictableNumber) {
      return showMessage(getMessage(noCardReaderMessage(session.getRcaStatus()), () => this.end('failed')))
    }
    const { RcaCards, UnpredictableNumber, TransactionAmount = null, ShowAdditionalContent } = asked
    // Only a missing or null amount counts as 'rca respond'; an amount of 0 is still reported as
    // 'rca sign'.
    Reports.updateProcessData(PROCESS, { [METHOD]: TransactionAmount === null ? 'rca respond' : 'rca sign' })
    this.show(
      Rca,
      {
        ...offerCards(RcaCards),
        unpredictableNumber: UnpredictableNumber,
        transactionAmount: TransactionAmount,
        showPassnumberContent: ShowAdditionalContent ?? false,
      },
      { pageName: ShowAdditionalContent ? 'security:challenge:rca:changepassnumber' : null },
    )
  }

  async prove({ viewModel }: InstanceType<typeof Rca>): Promise<void> {
    const { card, passcode } = readerAnswer(viewModel.values)
    const { selectedCardIndex, unpredictableNumber, transactionAmount } = viewModel.values
    // Stands outside the `try`, so a failure to encrypt is not taken for a refusal by the service
    // and leaves the passcode in place.
    const [rsa, aes] = await encryptedForReader({
      encryptedCardnum: card.EncryptedCardNo,
      cardIssueNum: card.IssueNumber,
      submittedRcaPasscode: passcode,
      unpredictableNumber,
      transactionAmount: String(transactionAmount ?? ''),
    })
    try {
      await this.answer((paramMapper) => Challenge.submitRca(rsa, aes, selectedCardIndex ?? 0, paramMapper))
    } catch (error) {
      // Cleared whatever the refusal, so another try after M208 starts from an empty field.
      viewModel.set('passcode', null)
      const code = codeOf(error)
      // `find` gives back one of the listed codes rather than any string, which lets `getMessage`
      // take it with its type known.
      const isFinal = final.find((one) => one === code)
      if (code === 'M208') showMessage('M208')
      else if (isFinal) showMessage(getMessage(isFinal, () => this.end('failed')))
      else throw error
    }
  }

  cancel(): Promise<void> {
    return this.turnDown(Challenge.cancelRca)
  }

  protected override end(...ending: Parameters<ChallengeJourney['end']>): void {
    const [outcome] = ending
    // Analytics knows no 'lost': it goes as 'failure', like 'failed', and other outcomes go under
    // their own names.
    Reports.updateProcessData(PROCESS, { [OUTCOME]: ['failed', 'lost'].includes(outcome) ? 'failure' : outcome })
    if (outcome === 'cancelled') Reports.cancelProcess(PROCESS)
    else Reports.completeProcess(PROCESS)
    super.end(...ending)
  }
}
