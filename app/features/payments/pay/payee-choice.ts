import { Reports } from '#analytics/reports'
import { Payments } from '#api/payments/payments'
import { Feature } from '#framework/feature'
import { CallCancelled, type Failure, isUncertain } from '#framework/requests/failure'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import type { AccountModel } from '#model/accounts/account'
import { LinkedPaymentType, PayeeAccountType, PayeeType } from '#model/enums/payments'
import { NewPayeeDetails } from '#model/payments/new-payee'
import { PayeeSelectedRequest, type PayeeSelectedResult } from '#model/payments/payment'
import { TransferTargetSelectedRequest } from '#model/payments/transfer'
import { signed } from '#shell/signed'
import { explainLimit } from '../payment-limits-controller'
import { type AddPayee, payeeOf } from './new-payee'
import { PartOfPaying } from './part-of-paying'
import { byPhone, destinationCategories, NEW_PAYEE, PROCESS, renew } from './payment'
import { SinglePaymentOrTransfer } from './payment-form'
import { afresh, go, HOME, tellUnsure } from './steps'
import { mobileTerms, payeeTerms, type Terms, transferTerms } from './terms'

/** Tells the society whom a payment goes to, and opens the form with what that brings, for the journey that holds it. */
export class PayeeChoice extends PartOfPaying {
  async account(account: AccountModel, amount: number | null = null): Promise<void> {
    const { payment } = this
    const choice = new TransferTargetSelectedRequest({
      SourceAccountIndex: payment.from.AccountIndex,
      TargetAccountIndex: account.AccountIndex,
    })
    const answer = await this.choose(choice, Payments.transferPayeeSelected)
    Reports.updateProcessData(PROCESS, {
      'tpx.qmx.servicing.qmx_payment_destination_category': destinationCategories[PayeeAccountType.InternalOwn],
      'tpx.qmx.servicing.qmx_payment_destination_type': account.AccountGroupType,
    })
    this.fillForm(transferTerms(payment, account, answer), amount)
  }

  /** Somebody paid before, or without an id the account that is linked to the source. */
  async payee(id: string | null): Promise<void> {
    const { from, linked } = this.payment
    const choice = new PayeeSelectedRequest({
      AccountIndex: from.AccountIndex,
      MandateId: id,
      LinkedPaymentType: id === null ? linked!.type : LinkedPaymentType.None,
    })
    const answer = await this.choose(choice, Payments.payeeSelected)
    this.take(id === null ? PayeeType.NominatedAccount : PayeeType.ExistingPayee, answer)
  }

  /** Whom the member pays already isn't set up twice. */
  async newPayee({ viewModel }: InstanceType<typeof AddPayee>): Promise<void> {
    const choice = new NewPayeeDetails(payeeOf(viewModel.values))
    const answer = await this.choose(choice, Payments.submitNewPayeeDetails)
    // The society may not repeat what the member has typed.
    answer.PayeeDetails.Name ||= choice.Name
    if (answer.FoundExactMatch === null) return this.take(PayeeType.NewPayee, answer)
    const { PayeeDetails: known } = answer
    this.payment.known = known
    if (answer.FoundExactMatch) return this.knownPayee('exact match')
    go(`mandateExists/${encodeURIComponent(known.Id)}`, afresh)
  }

  knownPayee(match: 'exact match' | 'partial match'): Promise<void> {
    Reports.completeProcess(NEW_PAYEE, match)
    return this.payee(this.payment.known!.Id)
  }

  /** Somebody was chosen from the phone's contacts. */
  contact(tempId: string): void {
    const chosen = session.getTemp<Parameters<typeof mobileTerms>[1]>(tempId)
    if (chosen) this.fillForm(mobileTerms(this.payment, chosen))
    else this.journey.leave()
  }

  /**
   * The payment goes to whoever was chosen last under its id. Where the answer to a choice is lost, that may still arrive: the
   * next one gets another id. After a time-out the payment ends here.
   */
  private async choose<R extends NewPayeeDetails | PayeeSelectedRequest | TransferTargetSelectedRequest, T>(
    choice: R,
    send: (choice: R) => Promise<T>,
  ): Promise<T> {
    const { payment } = this
    if (payment.isInDoubt) await onThisRoute(renew(payment))
    choice.TransactionId = payment.id
    await onThisRoute(byPhone(signed<R>(choice)))
    const answer = send(choice)
    // It counts also for members who have gone on meanwhile.
    answer.catch((error) => {
      payment.isInDoubt = isUncertain(error)
    })
    return onThisRoute(answer).catch((error) => {
      if ((error as Partial<Failure>).responseStatus !== 'RequestTimedOut') throw error
      tellUnsure()
      throw new CallCancelled()
    })
  }

  private take(kind: PayeeType, answer: PayeeSelectedResult): void {
    const { LimitAndReason: limit } = answer
    const terms = payeeTerms(this.payment, kind, answer)
    const isTooLow = limit && limit.Limit < terms.least && Feature.isEnabled('RiskBasedPayments')
    if (!isTooLow) return this.fillForm(terms)
    // Back to the step of the linked account would choose it again.
    const options = kind === PayeeType.NominatedAccount ? ({ clearHistory: 'current' } as const) : undefined
    explainLimit(HOME, limit.Reason, limit.Limit, options)
  }

  /** The form is filled anew for each destination, and shown only when it is. */
  private fillForm(terms: Terms, amount: number | null = null): void {
    this.payment.kind = terms.kind
    const { viewModel } = this.journey.getView(SinglePaymentOrTransfer)
    viewModel.setData({ terms, amount, reference: terms.reference || null })
    const typing = (isOpen: boolean) => viewModel.set('editing', { ...viewModel.values.editing, amount: isOpen })
    typing(true)
    // An amount that came along counts as typed if it will do.
    if (amount !== null && !viewModel.getValidationErrors('amount').length) typing(false)
    go('singlePaymentOrTransfer', afresh)
  }
}
