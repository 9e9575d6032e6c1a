/*
 * Takes a payment from the chosen destination to its form, or to a screen about a limit. A choice
 * is sent as a signed request, the answer is turned into terms, and these fill the view model of
 * the form before its route is opened. For payees, a limit below the least that the terms allow
 * leads to a limit screen instead. The limit routes carry their amounts in pence. A payment must
 * be under way before anything is chosen, as the methods read it without a check.
 */
import { Reports } from '#analytics/reports'
import { Payments } from '#api/payments/payments'
import { Feature } from '#framework/feature'
import type { NavigationOptions } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import type { AccountModel } from '#model/accounts/account'
import { LinkedPaymentType, PayeeAccountType, PayeeType } from '#model/enums/payments'
import { PayeeSelectedRequest, type PayeeSelectedResult } from '#model/payments/payment'
import { TransferTargetSelectedRequest } from '#model/payments/transfer'
import { PhoneStorage } from '#phone/storage'
import { signed } from '#shell/signed'
import {
  fromPence,
  inPence,
  openLimitsHelp,
  RbpDefaultExceeded,
  RbpInfo,
  RbpLimitExceeded,
  RbpLimitGuidance,
  RbpLimitReached,
} from '../payment-limits'
import { byPhone, PROCESS } from './payment'
import { SinglePaymentOrTransfer } from './payment-form'
import { afresh, go, toAccounts } from './payment-journey'
import { destinationCategories, SendingJourney } from './sending-journey'
import { payeeTerms, type Terms, transferTerms } from './terms'

/** From the choice of whom to pay to the form, or to the limit that stands in the way. */
export abstract class DestinationJourney extends SendingJourney {
  /** Leads on to the kind of destination that the member has chosen. */
  protected abstract goToDestination(options?: NavigationOptions): void

  /**
   * The steps of the parent are spread first, so a route of the same name here would replace
   * theirs. Route parameters arrive as strings and in order: limitType becomes the reason,
   * maxAmount the pence.
   */
  override steps() {
    return {
      ...super.steps(),
      ...this.within({
        'rbp/limitExceeded/:limitType/:maxAmount': this.showRbpLimitExceeded,
        'rbp/defaultExceeded/:maxAmount': (pence: string) =>
          void this.show(RbpDefaultExceeded, { MaxAmount: fromPence(pence) }),
        'rbp/infoSplash': this.showRbpInfoSplash,
        'rbp/info': this.showRbpInfo,
        'rbp/limitsGuidance': this.showRbpLimitsGuidance,
      }),
    }
  }

  override listeners() {
    super.listeners()
    this.hears(SinglePaymentOrTransfer, {
      rbpLimitExceeded: this.onRbpLimitExceeded,
      // With a reason the guidance comes up, which takes its amounts from the form and not from
      // most. Without one, most is passed on to the default screen.
      onCheckPaymentLimits: (reason, most) =>
        reason === null ? this.onRbpLimitExceeded(reason, most) : go('rbp/limitsGuidance'),
    })
    const limits = { onTapWaysToPay: openLimitsHelp, onTapWhatAreLimits: () => go('rbp/info') }
    this.hears(RbpLimitExceeded, limits)
    this.hears(RbpLimitGuidance, limits)
    this.hears(RbpLimitReached, { ...limits, onViewAccounts: toAccounts })
    this.hears(RbpDefaultExceeded, { onTapWaysToPay: openLimitsHelp })
    this.hears(RbpInfo, {
      onFindOutMore: openLimitsHelp,
      // They have read it: Back leads to the choice.
      onContinueWithPayment: () => this.goToDestination({ clearHistory: 'current' }),
    })
  }

  /**
   * Makes one of the member's own accounts the target. An amount passed along is filled into the
   * form.
   */
  protected async chooseAccount(account: AccountModel, amount: number | null = null): Promise<void> {
    const payment = this.payment!
    const request = new TransferTargetSelectedRequest({
      TransactionId: payment.id,
      SourceAccountIndex: payment.from.AccountIndex,
      TargetAccountIndex: account.AccountIndex,
    })
    // The report and the form wait for the answer, so a request that fails changes neither.
    const answer = await onThisRoute(byPhone(signed(request)).then(Payments.transferPayeeSelected))
    Reports.updateProcessData(PROCESS, {
      'tpx.qmx.servicing.qmx_payment_destination_category': destinationCategories[PayeeAccountType.InternalOwn],
      'tpx.qmx.servicing.qmx_payment_destination_type': account.AccountGroupType,
    })
    this.fillForm(transferTerms(payment, account, answer), amount)
  }

  /** Somebody paid before, or without an id the account that is linked to the source. */
  protected async choosePayee(id: string | null): Promise<void> {
    const payment = this.payment!
    // With an id, the payee is named by MandateId and the linked type is None. With null, the type
    // comes from payment.linked, which must be set by then.
    const request = new PayeeSelectedRequest({
      AccountIndex: payment.from.AccountIndex,
      TransactionId: payment.id,
      MandateId: id,
      LinkedPaymentType: id === null ? payment.linked!.type : LinkedPaymentType.None,
    })
    const answer = await onThisRoute(byPhone(signed(request)).then(Payments.payeeSelected))
    this.takePayee(id === null ? PayeeType.NominatedAccount : PayeeType.ExistingPayee, answer)
  }

  protected takePayee(kind: PayeeType, answer: PayeeSelectedResult): void {
    const { LimitAndReason: limit } = answer
    const terms = payeeTerms(this.payment!, kind, answer)
    // A limit equal to the least will still do: with a least of 10, a limit of 10 opens the form
    // and one of 5 doesn't. An answer without a limit, or the feature switched off, opens the form
    // as well.
    const isTooLow = limit && limit.Limit < terms.least && Feature.isEnabled('RiskBasedPayments')
    if (!isTooLow) return this.fillForm(terms)
    // Back to the step of the linked account would choose it again.
    const options = kind === PayeeType.NominatedAccount ? ({ clearHistory: 'current' } as const) : undefined
    go(`rbp/limitExceeded/${limit.Reason}/${inPence(limit.Limit)}`, options)
  }

  /** The form is filled anew for each destination, and shown only when it is. */
  protected fillForm(terms: Terms, amount: number | null = null): void {
    // The payment takes on the kind of the terms here, so both agree by the time the form shows.
    this.payment!.kind = terms.kind
    const { viewModel } = this.getView(SinglePaymentOrTransfer)
    // An empty reference is stored as null. The data must be set before the check below, which
    // validates the amount in the view model and not the parameter.
    viewModel.setData({ terms, amount, reference: terms.reference || null })
    // The other flags are copied, so only the one for the amount changes.
    const typing = (isOpen: boolean) => viewModel.set('editing', { ...viewModel.values.editing, amount: isOpen })
    typing(true)
    // An amount that came along counts as typed if it will do.
    if (amount !== null && !viewModel.getValidationErrors('amount').length) typing(false)
    go('singlePaymentOrTransfer', afresh)
  }

  /** Without a reason, several payments would do. */
  onRbpLimitExceeded(reason: number | null, most: number): void {
    const pence = inPence(most)
    // Compared with null and not for being falsy, so a reason of 0 still counts as a reason.
    go(reason === null ? `rbp/defaultExceeded/${pence}` : `rbp/limitExceeded/${reason}/${pence}`)
  }

  showRbpLimitExceeded(reason: string, pence: string): void {
    const LimitType = Number(reason)
    const report = {
      'tpx.risk_based_payments.limit_type': LimitType,
      'tpx.risk_based_payments.amend_standing_order': false,
    }
    // Something left to pay shows the amount, and nothing left shows that the limit is reached. So
    // "500" leads to RbpLimitExceeded and "0" to RbpLimitReached, as would a text that is no
    // number, since NaN > 0 is false.
    if (Number(pence) > 0) this.show(RbpLimitExceeded, { LimitType, MaxAmount: fromPence(pence) }, { report })
    else this.show(RbpLimitReached, { LimitType }, { report })
  }

  /** Once on each phone. */
  showRbpInfoSplash(): void {
    // Storing is neither awaited nor allowed to fail loudly, so trouble with the storage can't
    // keep the splash from showing.
    PhoneStorage.setPaymentLimitsInfoSeen(true).catch(() => {})
    this.show(RbpInfo, { SplashView: true }, { report: { 'tpx.risk_based_payments.splash': true } })
  }

  showRbpInfo(): void {
    const report = { 'tpx.risk_based_payments.splash': false, 'tpx.risk_based_payments.amend_standing_order': false }
    this.show(RbpInfo, { SplashView: false }, { report })
  }

  showRbpLimitsGuidance(): void {
    // The terms are those last put into the form. Before it has been filled there are none, and
    // nothing is shown. A missing balance counts as 0.
    const { terms } = this.getView(SinglePaymentOrTransfer).viewModel.values
    if (terms) this.show(RbpLimitGuidance, { Limit: terms.most, AvailableBalance: terms.from.AvailableBalance ?? 0 })
  }
}
