/*
 * Runs the journey in which a member looks through the payments due from an account, opens one,
 * and cancels it or changes a standing order. The routes lead to a list, loaded for one account at
 * a time, and to the details of one payment; the events that the screens fire come back to the
 * methods here. Cancelling and saving both end in fulfil, which is handed the call, the decision
 * that may follow it and what to do on the outcome. The standing order form is filled by amend
 * before its route is opened, so save relies on amend having run.
 */
import { Reports } from '#analytics/reports'
import { Payments } from '#api/payments/payments'
import { ViewAndCancelPayments } from '#api/payments/view-and-cancel-payments'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import { PaymentLimitReason, PaymentsAndTransfersResult } from '#model/enums/payments'
import type { PaymentResult } from '#model/payments/payment'
import { DirectDebitDetails, type RegularPaymentDetails } from '#model/payments/upcoming'
import { qmPlugins } from '#phone/plugins'
import { signed } from '#shell/signed'
import { ByAccountJourney } from '../by-account-journey'
import { byPhone, PhoneFailure } from '../pay/payment'
import { explainLimit } from '../payment-limits-controller'
import { cancellations } from './cancellations'
import { kindOf, kinds } from './kinds'
import { PaymentDetails } from './payment-details'
import { AmendStandingOrder, changesIn, entriesFrom, USUAL_LIMIT } from './standing-order'
import { ViewPayments } from './upcoming-payments'

/**
 * One name for start, cancel and completion, so that all the reports concern the same process.
 */
const PROCESS = 'cancel payment'

/** Shows members what is due to leave their accounts, and lets them cancel it or change a standing order. */
export class UpcomingController extends ByAccountJourney {
  static override readonly fullName = 'Quillmarsh.controller.Payments.ViewAndCancelPaymentController'
  override readonly feature = 'ManagePayment'
  override readonly childControllers = ['Payments.PaymentLimitsController']

  override routes() {
    return {
      viewpayments: () => this.showUpcomingPayments(''),
      'viewpayments/:accountId': this.showUpcomingPayments,
    }
  }

  override steps() {
    return {
      'paymentdetails/:type/:id': this.showPaymentDetails,
      amendstandingorder: () => void this.show(AmendStandingOrder),
    }
  }

  override listeners(): void {
    this.follows(ViewPayments, { changeAccount: this.changeAccount })
    this.hears(ViewPayments, {
      // The id becomes one segment of the route, so it is encoded; a slash in it would otherwise
      // split the path.
      openPayment: (type, id) => Navigation.redirectTo(`paymentdetails/${type}/${encodeURIComponent(id)}`),
    })
    this.hears(PaymentDetails, { cancelPayment: this.cancelPayment, amend: this.amend })
    this.hears(AmendStandingOrder, {
      save: this.save,
      explainLimit: (reason, most) => explainLimit('managepayment', reason, most),
    })
  }

  override onLeave(...way: Parameters<ByAccountJourney['onLeave']>): void {
    super.onLeave(...way)
    Reports.cancelProcess(PROCESS)
  }

  showUpcomingPayments(accountIndex: string): Promise<void> {
    return this.list(accountIndex, {
      screen: ViewPayments,
      pageName: 'Payments.ViewPayments',
      restricted: {
        code: 'M469',
        title: 'View & Cancel Payments',
        pageName: 'Payments.ViewPayments.ServiceRestricted',
      },
      load: loadPayments,
    })
  }

  /**
   * The type is a key of kinds, in the lower case in which the list sends it, such as
   * 'directdebit'. An unknown one throws before anything is loaded.
   */
  async showPaymentDetails(type: string, id: string): Promise<void> {
    const { AccountIndex, AccountNumber } = this.account!
    const kind = kinds[type]
    if (!kind) throw new Error('Unexpected payment type')
    // Both requests run side by side. If either fails, show is not reached and the details screen
    // keeps the payment it had.
    const [paymentDetails, cancellationPending] = await onThisRoute(
      Promise.all([kind.load(AccountIndex, id), cancellations.isRequested(AccountNumber, id)]),
    )
    this.show(PaymentDetails, { cancellationPending, paymentDetails }, { pageName: kind.pageName })
  }

  /** Cancels the payment on view, once the member has said so twice. */
  cancelPayment({ viewModel }: InstanceType<typeof PaymentDetails>): void {
    // Payment and account are read once, at the tap, so the callbacks below act on what the member
    // saw, even if the screen is filled anew before the question is answered.
    const payment = viewModel.values.paymentDetails!
    const { AccountIndex, AccountNumber } = this.account!
    const { question, cancel, decision } = kindOf(payment)
    const isDirectDebit = payment instanceof DirectDebitDetails

    /** It counts also for members who have gone on meanwhile. */
    const remembered = async (call: Promise<PaymentResult>) => {
      // A failed call throws here, so nothing is noted and the error goes on to the caller. The
      // note is written before the answer is passed on, so that a list loaded afterwards can mark
      // the Direct Debit as pending.
      const answer = await call
      const isDone = answer.Result === PaymentsAndTransfersResult.Success
      if (isDone && isDirectDebit) await cancellations.add(AccountNumber, payment.PaymentId)
      return answer
    }
    Reports.startProcess(PROCESS, { 'tpx.qmx_servicing.qmx_manage_payments': 'payment deletion confirmation' })
    // The request is made inside the primary callback, so declining sends nothing. The call and
    // goOn are both wrapped in remembered, because a cancellation may succeed only after the
    // further decision.
    showMessage(question, {
      secondaryAfterCallback: () => Reports.cancelProcess(PROCESS),
      primaryAfterCallback: () =>
        this.fulfil({
          process: PROCESS,
          call: remembered(cancel(AccountIndex, payment.PaymentId)),
          decision: { ...decision, goOn: () => remembered(decision.goOn()) },
          // A cancelled Direct Debit gets a message of its own and has its success reported here;
          // the other kinds hand the process name to showEnded.
          isDone: () => {
            if (!isDirectDebit) return this.showEnded(PROCESS)
            showMessage(getMessage('M529', AccountIndex))
            Reports.completeProcess(PROCESS, 'success')
          },
        }),
    })
  }

  // Changing a standing order

  /** The form is filled here, so that the way back from a limit finds it as it was left. */
  async amend({ viewModel }: InstanceType<typeof PaymentDetails>): Promise<void> {
    const order = viewModel.values.paymentDetails as RegularPaymentDetails
    const { Limit = null, Reason = USUAL_LIMIT } = order.LimitAndReason ?? {}
    const rbpDisabled = !Feature.isEnabled('RiskBasedPayments')
    // With the feature on, a limit of 0 for a blocked payee ends in the explanation, and no form
    // is filled. A limit of 0 for another reason goes on to the form.
    if (!rbpDisabled && Limit === 0 && blocked.includes(Reason)) return explainLimit('managepayment', Reason, 0)

    const settings = await onThisRoute(Payments.getTransferSettingBySourceIndex(this.account!.AccountIndex))
    const range = settings?.SourcePaymentRange
    if (!range) return showMessage('M001')
    // The entries come first, so the fields after them win where names coincide. A range of 1 to
    // 1000 with a limit of 250 gives a maxAmount of 250; without a limit it is 1000. The ?? keeps
    // a limit of 0 as 0.
    this.getView(AmendStandingOrder).viewModel.setData({
      ...entriesFrom(order),
      fromAccount: this.account,
      minAmount: range.Minimum,
      maxAmount: Limit ?? range.Maximum,
      rbpLimitType: Reason,
      rbpDisabled,
    })
    Navigation.redirectTo('amendstandingorder')
  }

  /** Sends the order as it stands on the screen. */
  async save({ viewModel }: InstanceType<typeof AmendStandingOrder>): Promise<void> {
    const request = changesIn(viewModel.values, this.account!.AccountIndex)
    // The id has to be on the request before signing, and the same id later names the order when
    // the member goes on or gives up.
    const id = await byPhone(qmPlugins.security.generateRandomID())
    request.TransactionId = id
    await byPhone(signed(request))
    const { goOn, giveUp } = ViewAndCancelPayments.decideOnStandingOrder
    await this.fulfil({
      call: ViewAndCancelPayments.amendStandingOrder(request),
      decision: { goOn: () => goOn(id), giveUp: () => giveUp(id) },
      isDone: () => this.showSaved(() => this.listAgain()),
      isTurnedDown: () => Navigation.redirectTo('paymentshub', { clearHistory: true, slide: 'none' }),
    })
  }

  /**
   * Only a PhoneFailure is answered with a message, after which the journey is left; any other
   * error is thrown on.
   */
  override onFailure(error: unknown): void {
    if (!(error instanceof PhoneFailure)) throw error
    showMessage('M001', { primaryAfterCallback: () => this.leave() })
  }
}

const blocked: readonly number[] = [PaymentLimitReason.PayeeBlockedFromThisAccount, PaymentLimitReason.PayeeBlocked]

async function loadPayments(account: AccountModel, accounts: readonly AccountModel[]) {
  const { AccountIndex, AccountNumber } = account
  const { SinglePayments, RegularPayments, DirectDebits } =
    await ViewAndCancelPayments.getUpcomingPayments(AccountIndex)
  // The numbers of the other accounts go along, without this one, because a kept cancellation may
  // be filed under a key that fits more than one account. The answer holds the ids to be marked as
  // pending.
  const ending = await cancellations.among(
    AccountNumber,
    DirectDebits.map(({ PaymentId }) => PaymentId),
    accounts.flatMap((other) => (other === account ? [] : other.AccountNumber)),
  )
  return {
    oneOffPayments: SinglePayments.map(({ data }) => data),
    regularPayments: RegularPayments.map(({ data }) => data),
    directDebits: DirectDebits.map(({ data }) => ({ ...data, pendingCancellation: ending.includes(data.PaymentId) })),
  }
}
