/*
 * Carries a confirmed payment from the form to its outcome. The order is stored on the payment,
 * sent directly or after a friction warning, and the society's result is turned into a route whose
 * step shows the matching screen. Calls that may move money go through moveMoney and other answers
 * through tell; both share isSending, so one call runs at a time and the journey can't be left
 * meanwhile. Steps read what they show from the payment, so it has to be stored there before the
 * route changes.
 */
import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { Payments } from '#api/payments/payments'
import { isDialog } from '#framework/message'
import { Navigation } from '#framework/navigation'
import { API } from '#framework/requests/challenge'
import { isUncertain } from '#framework/requests/failure'
import { getMessage, type MessageCode, messageCodes } from '#messages/catalogue'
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
import { answerSoftReject, orderOf, send } from './order'
import { PhoneFailure, PROCESS } from './payment'
import { SinglePaymentOrTransfer } from './payment-form'
import { afresh, go, NEW_PAYEE, PaymentJourney, tellUnsure, toAccounts } from './payment-journey'
import { HardReject, SoftReject, Success } from './results'
import { ScamBlock, ScamChallenge, ScamChallengeFinal, ScamStop } from './scam'
import { FrictionWarning } from './scam-check'
import { finish } from './success'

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

/**
 * Result categories that aren't listed, None among them, give undefined in spite of the declared
 * type, and report then leaves the category out.
 */
export const destinationCategories: Record<number, string> = {
  [PayeeAccountType.InternalOwn]: 'own quillmarsh account',
  [PayeeAccountType.InternalOther]: 'other quillmarsh account',
  [PayeeAccountType.External]: 'external organisation',
  [PayeeAccountType.ExternalNotOnBillers]: 'external organisation',
  [PayeeAccountType.ExternalBillersNotAvailable]: 'external organisation',
}

/**
 * Clears the journey's history, so going back can't bring up a question that has been answered.
 */
const toStopped = () => go('scamStop', afresh)

/** From the member's last tap on the form to what has become of their money. */
export abstract class SendingJourney extends PaymentJourney {
  /**
   * The guard from within sends a route without a payment to the start, so the steps may assert
   * that one exists. It also calls each step with this journey as its receiver, which is why
   * methods can be listed here unbound.
   */
  override steps() {
    return this.within({
      singlePaymentOrTransfer: () => void this.show(SinglePaymentOrTransfer),
      finalcheckwarning: this.showFinalCheckWarning,
      success: this.success,
      'reject/:softOrHard': this.reject,
      'error/:baseMessage': this.errorWith,
      'scam/:blockOrChallenge': (which: string) =>
        void (which === 'block' ? this.show(ScamBlock) : this.show(ScamChallenge)),
      scamChallengeFinal: () => void this.show(ScamChallengeFinal),
      scamStop: this.showScamStop,
    })
  }

  /**
   * Which wrapper an answer gets depends on what it can set off: moveMoney where the payment may
   * go out and its result must be followed, tell where the next step is known beforehand.
   */
  override listeners() {
    this.hears(SinglePaymentOrTransfer, { confirm: this.onConfirmTransferOrPayment })
    this.hears(FrictionWarning, { goOn: this.submit })
    this.hears(SoftReject, {
      onTapSoftRejectPrimaryButton: (view) => this.moveMoney(() => this.answerSoftReject(true, view)),
      onTapSoftRejectSecondaryButton: (view) => this.tell(() => this.answerSoftReject(false, view), toAccounts),
    })
    this.hears(HardReject, {
      onTapHardRejectPrimaryButton: () => {
        Reports.completeProcess(PROCESS, 'hard reject')
        toAccounts()
      },
    })
    this.hears(ScamBlock, { leave: toAccounts })
    // Both answers go through tell, even going on: accepting here sends nothing yet, it only leads
    // to the final challenge.
    this.hears(ScamChallenge, {
      stop: () => this.tell(() => Payments.acknowledgeFraudWarning(this.payment!.id, false), toStopped),
      goOn: () =>
        this.tell(
          () => Payments.acknowledgeFraudWarning(this.payment!.id, true),
          () => go('scamChallengeFinal', afresh),
        ),
    })
    this.hears(ScamChallengeFinal, {
      stop: () => this.tell(() => Payments.acknowledgeFraudConfirmation(this.payment!.id, false), toStopped),
      // The one answer of the scam questions that can release the payment, hence moveMoney: the
      // result may be a success, a refusal or an uncertain end, like that of the first sending.
      goOn: () => this.moveMoney(() => Payments.acknowledgeFraudConfirmation(this.payment!.id, true)),
    })
    this.hears(ScamStop, { leave: toAccounts })
    this.hears(Success, { onTapManagePayments: () => Navigation.redirectTo('viewpayments'), onTapAccounts: toAccounts })
  }

  /** Takes the payment from the screen as it is at the tap. */
  async onConfirmTransferOrPayment({ viewModel }: InstanceType<typeof SinglePaymentOrTransfer>): Promise<void> {
    const payment = this.payment!
    const { terms, answers } = viewModel.values
    const order = orderOf(payment.id, terms!, answers)
    // Set before anything is sent, because submit and the later steps take the order from the
    // payment. It also changes how onFailure treats a timeout: with an order present, it is no
    // longer taken for a lost choice.
    payment.order = order
    Reports.updateProcessData(PROCESS, { 'tpx.qmx_servicing.qmx_payment_amount': answers.amount })
    // A payee who needs the final check gets the friction warning first, and its goOn calls the
    // same submit. The order isn't built anew, so what was confirmed on the form is what is sent.
    if (order.terms.needsFinalCheck) go('finalcheckwarning')
    else await this.submit()
  }

  showFinalCheckWarning(): void {
    this.show(FrictionWarning, {}, { pageName: 'payments.payormovemoney.finalcheckwarning' })
  }

  protected submit(): Promise<void> {
    const { order } = this.payment!
    return this.moveMoney(() => send(order!, () => Reports.completeProcess(NEW_PAYEE, 'success')))
  }

  /**
   * The bare call inside goes to the imported function of the same name and not back to this
   * method.
   */
  protected answerSoftReject(goOn: boolean, { viewModel }: InstanceType<typeof SoftReject>): Promise<PaymentResult> {
    const { order, id } = this.payment!
    return answerSoftReject(order!, id, goOn, Boolean(viewModel.values.forAmendPayeeReference))
  }

  /** Gives the society an answer that moves no money. Until it has arrived, no other one is given. */
  protected async tell(answer: () => Promise<unknown>, leadOn: () => void): Promise<void> {
    // A second tap during a call is dropped without a word, and its leadOn never runs.
    if (this.isSending) return
    this.isSending = true
    // The flag is reset on failure too, but the rejection passes on and leadOn is skipped. The
    // member stays on the question and can answer again.
    await answer().finally(() => {
      this.isSending = false
    })
    // Comes after the flag is cleared, since canLeave refuses while it is set and some of these
    // ways lead out of the journey.
    leadOn()
  }

  /**
   * Makes a call that may move money, one at a time, and leads on to what it has come to. Only a refusal says for sure that
   * nothing was sent: whatever else goes wrong, the member is told to look before they try again.
   */
  protected async moveMoney(call: () => Promise<PaymentResult>): Promise<void> {
    if (this.isSending) return
    this.isSending = true
    // Kept for comparison after the wait. Leaving sets the payment to null, and a later visit may
    // hold another one with its own call running, whose flag mustn't be reset from here.
    const { payment } = this
    // Yields a function to run later, not a finished navigation. The catch stands last, so it also
    // covers an error while the result is being followed, for instance in finish.
    const leadOn = await call()
      // Whoever is told to look at their accounts must not see the old ones.
      .finally(Accounts.outdate)
      .then((result) => this.follow(result))
      .catch((error) => this.afterFailure(error))
    // The session may have ended.
    if (this.payment !== payment) return
    // Cleared before leading on, for canLeave's sake, and so that an error rethrown by leadOn
    // doesn't leave the journey locked.
    this.isSending = false
    leadOn()
  }

  /**
   * Picks the way on without taking it; moveMoney runs it once its flag is cleared. The order of
   * the checks matters: a failed or cancelled challenge goes back to the beginning before
   * uncertainty is considered.
   */
  protected afterFailure(error: unknown): () => unknown {
    if (error === API.ChallengeFailed) Reports.completeProcess(PROCESS, 'failure')
    if (error === API.ChallengeFailed || error === API.ChallengeCancelled) return () => this.returnToBeginning()
    // A PhoneFailure means that the call was never made, so "it may have gone through" would be
    // wrong. It is rethrown instead, and onFailure has a message for it.
    if (isUncertain(error) && !(error instanceof PhoneFailure)) return tellUnsure
    return () => {
      throw error
    }
  }

  /**
   * Somebody who came from a statement returns to that of the source: index 3 leads to
   * "statement/3". Anybody else gets the payments hub with the history cleared.
   */
  protected returnToBeginning(): void {
    if (this.isFromStatement) Navigation.redirectTo(`statement/${this.payment!.from.AccountIndex}`)
    else Navigation.redirectTo('paymentshub', false, afresh)
  }

  /** What follows from the society's answer. */
  protected async follow(result: PaymentResult): Promise<() => void> {
    const payment = this.payment!
    this.report(payment.order!.terms.kind, result)
    // Stored before any route is chosen, because reject and errorWith read it from the payment.
    payment.message = result.Message
    // Awaited before the route to "success" is handed out, since that step takes its receipt from
    // done without checking.
    if (result.Result === Result.Success) payment.done = await finish(payment.order!, result)
    const isAboutReference =
      result.Result === Result.SoftReject && result.FailureDueTo === PaymentFailureStep.AmendPayee
    // Doubts about a changed reference use the same step as other soft refusals: the route's last
    // part reaches reject as "softForAmendPayeeReference".
    const step = isAboutReference ? 'reject/softForAmendPayeeReference' : outcomes[result.Result]
    // A result missing from outcomes has no step, so its error code decides what the member is
    // told.
    return step ? () => go(step, afresh) : () => this.tellError(result.ErrorMessageCode)
  }

  protected report(kind: PayeeType, { Success: isDone, FailureDueTo, PayeeType: category }: PaymentResult): void {
    if (kind === PayeeType.NewPayee) {
      // Asks about the payee and not the payment: if a later step than creating the payee failed,
      // the payee still counts as "success".
      const isCreated = isDone || FailureDueTo !== PaymentFailureStep.CreatePayee
      Reports.completeProcess(NEW_PAYEE, isCreated ? 'success' : 'failed')
    }
    const known = destinationCategories[category ?? PayeeAccountType.None]
    if (known && (kind === PayeeType.NewPayee || kind === PayeeType.ExistingPayee)) {
      Reports.updateProcessData(PROCESS, { 'tpx.qmx.servicing.qmx_payment_destination_category': known })
    }
  }

  protected tellError(code: string | null): void {
    // Without a code that the catalogue knows, nothing certain can be said of the money, so the
    // member is told to look first.
    if (!code || !messageCodes().includes(code as MessageCode)) return tellUnsure()
    if (code === 'M508') {
      return showMessage(
        getMessage('M508', this.currentParentController ? Navigation.getParentUrl(this) : 'accountlist'),
      )
    }
    const leave = () => this.leave()
    const message = getMessage<string>(code)
    // In a dialog either button leaves the journey; other kinds of message get no callbacks from
    // here.
    showMessage(message, isDialog(message.type) ? { primaryAfterCallback: leave, secondaryAfterCallback: leave } : {})
  }

  success(): void {
    const { receipt, report } = this.payment!.done!
    // Also clears the answers from the payment, so it is called whichever report is used in the
    // end. Showing this step again would get null.
    const ofCheck = this.endOfScamCheck('complete')
    Reports.completeProcess(PROCESS, 'success')
    this.show(
      Success,
      { receipt },
      receipt.RegularPayment
        ? { pageName: 'Payments.payOrMoveMoney.standingOrder.success' }
        : { report: report ?? ofCheck },
    )
  }

  reject(softOrHard: string): void {
    const text = cleanMarkup(this.payment!.message)
    // Matches both soft routes; anything else is shown as a hard refusal.
    if (softOrHard.startsWith('soft')) {
      const forAmendPayeeReference = softOrHard === 'softForAmendPayeeReference'
      // The society's text replaces the catalogue's in a copy, so the entry's own config stays as
      // it was.
      this.show(SoftReject, { messageData: { ...getMessage('REJ.02').config, text }, forAmendPayeeReference })
    } else {
      const { config } = getMessage('REJ.01', SessionState.getAuthenticated())
      this.show(HardReject, { messageData: { ...config, text } })
    }
  }

  errorWith(code: string): void {
    const message = getMessage<string>(code, true)
    const said = this.payment!.message
    // Only a message that isn't empty replaces the text; otherwise the catalogue's own wording for
    // the code stays.
    if (said) message.config.text = cleanMarkup(said)
    showMessage(message)
  }

  showScamStop(): void {
    // Null where no scam check took place or its end was reported before, so a repeated visit
    // doesn't count as declined twice.
    this.show(ScamStop, {}, { report: this.endOfScamCheck('declined') })
  }
}
