import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { Payments } from '#api/payments/payments'
import { isDialog } from '#framework/message'
import { API } from '#framework/requests/challenge'
import { isUncertain } from '#framework/requests/failure'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import {
  PayeeAccountType,
  PayeeType,
  PaymentFailureStep,
  PaymentsAndTransfersResult as Result,
} from '#model/enums/payments'
import type { PaymentResult } from '#model/payments/payment'
import { cleanMarkup } from '#screen/clean-markup'
import { SessionState } from '#shell/session-state'
import { isRefusal, payOnce } from '../../shared/pay-once'
import { finish } from './finish'
import { answerSoftReject, type Order, orderOf, send } from './order'
import { PartOfPaying } from './part-of-paying'
import { destinationCategories, NEW_PAYEE, PROCESS } from './payment'
import type { SinglePaymentOrTransfer } from './payment-form'
import { HardReject, SoftReject, Success } from './results'
import { ScamStop } from './scam'
import { endOfScamCheck } from './scam-check'
import { afresh, go, tellUnsure, toAccounts } from './steps'

/** Where the society's answers lead. Any other is an error. */
const outcomes: Record<number, string> = {
  [Result.Success]: 'success',
  [Result.SoftReject]: 'reject/soft',
  [Result.HardReject]: 'reject/hard',
  [Result.TerminateTransaction]: 'error/M002',
  [Result.DualSignaturesRequired]: 'error/M003',
  [Result.ScamBlock]: 'scam/block',
  [Result.ScamChallenge]: 'scam/challenge',
}

/** Any other answer leaves open what has become of the money. */
const isClear = ({ Result: result, ErrorMessageCode: code }: PaymentResult) => result in outcomes || isRefusal(code)

/**
 * Leads from the member's last tap on the form to what has become of their money, for the journey that holds it.
 *
 *     private readonly sending = new Sending(this)
 *
 *     this.hears(SinglePaymentOrTransfer, { confirm: (view) => this.sending.confirm(view) })
 */
export class Sending extends PartOfPaying {
  /** Takes the payment from the screen as it is at the tap. */
  async confirm({ viewModel }: InstanceType<typeof SinglePaymentOrTransfer>): Promise<void> {
    const { payment } = this
    const { terms, answers } = viewModel.values
    const order = orderOf(payment.id, terms!, answers)
    payment.order = order
    Reports.updateProcessData(PROCESS, { 'tpx.qmx_servicing.qmx_payment_amount': answers.amount })
    if (order.terms.needsFinalCheck) go('finalcheckwarning')
    else await this.submit()
  }

  submit(): Promise<void> {
    return this.moveMoney((order) => send(order, () => Reports.completeProcess(NEW_PAYEE, 'success')))
  }

  // What the society asks about it

  answerSoftReject(goOn: boolean, { viewModel }: InstanceType<typeof SoftReject>): Promise<void> {
    const { id } = this.payment
    const isAboutReference = Boolean(viewModel.values.forAmendPayeeReference)
    const answer = (order: Order) => answerSoftReject(order, id, goOn, isAboutReference)
    return goOn ? this.moveMoney(answer) : this.tell(answer, toAccounts)
  }

  answerWarning(goOn: boolean): Promise<void> {
    const { id } = this.payment
    return this.tell(
      () => Payments.acknowledgeFraudWarning(id, goOn),
      () => go(goOn ? 'scamChallengeFinal' : 'scamStop', afresh),
    )
  }

  answerLastWarning(goOn: boolean): Promise<void> {
    const answer = () => Payments.acknowledgeFraudConfirmation(this.payment.id, goOn)
    return goOn ? this.moveMoney(answer) : this.tell(answer, () => go('scamStop', afresh))
  }

  leaveRefused(): void {
    Reports.completeProcess(PROCESS, 'hard reject')
    toAccounts()
  }

  /** Gives the society an answer that moves no money. */
  private async tell(answer: (order: Order) => Promise<unknown>, leadOn: () => void): Promise<void> {
    if (this.journey.isHeld) return
    await this.answered(answer(this.payment.order!))
    leadOn()
  }

  /**
   * Makes a call that may move money, one at a time, and leads on to what it has come to. Only a refusal says for sure that
   * nothing was sent: whatever else goes wrong, the member is told to look before they try again.
   */
  private async moveMoney(call: (order: Order) => Promise<PaymentResult>): Promise<void> {
    if (this.journey.isHeld) return
    const order = this.payment.order!
    const { fromNumber: from, toNumber: to, amount } = order.receipt
    try {
      // Whoever is told to look at their accounts must not see the old ones.
      const send = () => call(order).finally(Accounts.outdate)
      const result = await this.answered(payOnce({ from, to, amount }, send, isClear))
      await this.follow(order, result)
    } catch (error) {
      if (!isUncertain(error)) throw error
      tellUnsure(order)
    }
  }

  private async answered<T>(call: Promise<T>): Promise<T> {
    call.catch((error) => error === API.ChallengeFailed && Reports.completeProcess(PROCESS, 'failure'))
    const outcome = await this.journey.sends(call, () => this.journey.returnToBeginning())
    if ('refused' in outcome) throw outcome.failure
    return outcome.answer
  }

  /** What follows from the society's answer. */
  private async follow(order: Order, result: PaymentResult): Promise<void> {
    const { payment } = this
    report(order.terms.kind, result)
    payment.message = result.Message
    if (result.Result === Result.Success) payment.done = await this.journey.holds(finish(order, result))
    const isAboutReference =
      result.Result === Result.SoftReject && result.FailureDueTo === PaymentFailureStep.AmendPayee
    const step = isAboutReference ? 'reject/softForAmendPayeeReference' : outcomes[result.Result]
    if (step) go(step, afresh)
    else if (isClear(result)) this.tellError(result.ErrorMessageCode!)
    else tellUnsure(order)
  }

  private tellError(code: string): void {
    const leave = () => this.journey.leave()
    const message = getMessage<string>(code)
    showMessage(message, isDialog(message.type) ? { primaryAfterCallback: leave, secondaryAfterCallback: leave } : {})
  }

  // What has become of it

  showSuccess(): void {
    const { receipt, report } = this.payment.done!
    const ofCheck = endOfScamCheck(this.payment, 'complete')
    Reports.completeProcess(PROCESS, 'success')
    this.journey.show(
      Success,
      { receipt },
      receipt.regularPayment
        ? { pageName: 'Payments.payOrMoveMoney.standingOrder.success' }
        : { report: report ?? ofCheck },
    )
  }

  showReject(softOrHard: string): void {
    const text = cleanMarkup(this.payment.message)
    if (softOrHard.startsWith('soft')) {
      const forAmendPayeeReference = softOrHard === 'softForAmendPayeeReference'
      const messageData = { ...getMessage('REJ.02').config, text }
      this.journey.show(SoftReject, { messageData, forAmendPayeeReference })
    } else {
      const { config } = getMessage('REJ.01', SessionState.getAuthenticated())
      this.journey.show(HardReject, { messageData: { ...config, text } })
    }
  }

  showError(code: string): void {
    const message = getMessage<string>(code, true)
    const said = this.payment.message
    if (said) message.config.text = cleanMarkup(said)
    showMessage(message)
  }

  showScamStop(): void {
    this.journey.show(ScamStop, {}, { report: endOfScamCheck(this.payment, 'declined') })
  }
}

function report(kind: PayeeType, { Success: isDone, FailureDueTo, PayeeType: category }: PaymentResult): void {
  if (kind === PayeeType.NewPayee) {
    const isCreated = isDone || FailureDueTo !== PaymentFailureStep.CreatePayee
    Reports.completeProcess(NEW_PAYEE, isCreated ? 'success' : 'failed')
  }
  const known = destinationCategories[category ?? PayeeAccountType.None]
  if (known && (kind === PayeeType.NewPayee || kind === PayeeType.ExistingPayee)) {
    Reports.updateProcessData(PROCESS, { 'tpx.qmx.servicing.qmx_payment_destination_category': known })
  }
}
