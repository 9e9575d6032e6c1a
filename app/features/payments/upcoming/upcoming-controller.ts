import { ADBHelper } from '#analytics/adb-helper'
import { ViewAndCancelPayments } from '#api/payments/view-and-cancel-payments'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import { PaymentsAndTransfersResult } from '#model/enums/payments'
import type { PaymentResult } from '#model/payments/payment'
import { DirectDebitDetails } from '#model/payments/upcoming'
import { ByAccountJourney, commandFor } from '../by-account-journey'
import { cancellations } from './cancellations'
import { kindOf, kinds } from './kinds'
import { PaymentDetails } from './payment-details'
import { ViewPayments } from './upcoming-payments'

const PROCESS = 'cancel payment'

/** Shows members what is due to leave their accounts, and lets them cancel it or change a standing order. */
export class ViewAndCancelPaymentController extends ByAccountJourney {
  static override readonly fullName = 'Quillmarsh.controller.Payments.ViewAndCancelPaymentController'
  override readonly feature = 'ManagePayment'

  override routes() {
    return {
      viewpayments: () => this.showUpcomingPayments(''),
      'viewpayments/:accountId': this.showUpcomingPayments,
    }
  }

  override steps() {
    return { 'paymentdetails/:type/:id': this.showPaymentDetails }
  }

  override listeners(): void {
    this.follows(ViewPayments, { accountSelection: this.changeAccount })
    this.hears(ViewPayments, {
      onPaymentDetails: (type, id) => Navigation.redirectTo(`paymentdetails/${type}/${encodeURIComponent(id)}`),
    })
    this.hears(PaymentDetails, { onCancelPayment: this.onCancelPayment })
  }

  override onLeave(...way: Parameters<ByAccountJourney['onLeave']>): void {
    super.onLeave(...way)
    ADBHelper.cancelProcess(PROCESS)
  }

  showUpcomingPayments(accountIndex: string): Promise<void> {
    return this.list(accountIndex, {
      screen: ViewPayments,
      restricted: {
        code: 'M469',
        title: 'View & Cancel Payments',
        pageName: 'Payments.ViewPayments.ServiceRestricted',
      },
      load: loadPayments,
    })
  }

  async showPaymentDetails(type: string, id: string): Promise<void> {
    const { AccountIndex, AccountNumber } = this.account!
    const kind = kinds[type]
    if (!kind) throw new Error('Unexpected payment type')
    const [paymentDetails, cancellationPending] = await onThisRoute(
      Promise.all([kind.load(AccountIndex, id), cancellations.isRequested(AccountNumber, id)]),
    )
    this.show(PaymentDetails, { cancellationPending, paymentDetails }, { pageName: kind.pageName })
  }

  /** Cancels the payment on view, once the member has said so twice. */
  onCancelPayment({ viewModel }: InstanceType<typeof PaymentDetails>): void {
    const payment = viewModel.values.paymentDetails!
    const { AccountIndex, AccountNumber } = this.account!
    const { question, cancel } = kindOf(payment)
    const isDirectDebit = payment instanceof DirectDebitDetails

    /** It counts also for members who have gone on meanwhile. */
    const remembered = async (call: Promise<PaymentResult>) => {
      const answer = await call
      const isDone = answer.Result === PaymentsAndTransfersResult.Success
      if (isDone && isDirectDebit) await cancellations.add(AccountNumber, payment.PaymentId)
      return answer
    }
    ADBHelper.startProcess(PROCESS, { 'tpx.qmx_servicing.qmx_manage_payments': 'payment deletion confirmation' })
    showMessage(question, {
      secondaryAfterCallback: () => ADBHelper.cancelProcess(PROCESS),
      primaryAfterCallback: () =>
        this.fulfil({
          process: PROCESS,
          call: remembered(cancel(AccountIndex, payment.PaymentId)),
          decide: (goOn) => remembered(ViewAndCancelPayments.softRejectCancelRegular(commandFor(goOn))),
          isDone: () => {
            if (!isDirectDebit) return this.showEnded(PROCESS)
            showMessage(getMessage('M529', AccountIndex))
            ADBHelper.completeProcess(PROCESS, 'success')
          },
        }),
    })
  }
}

async function loadPayments({ AccountIndex, AccountNumber }: AccountModel) {
  const { SinglePayments, RegularPayments, DirectDebits } =
    await ViewAndCancelPayments.getUpcomingPayments(AccountIndex)
  const ending = await cancellations.among(
    AccountNumber,
    DirectDebits.map(({ PaymentId }) => PaymentId),
  )
  return {
    oneOffPayments: SinglePayments.map(({ data }) => data),
    regularPayments: RegularPayments.map(({ data }) => data),
    directDebits: DirectDebits.map(({ data }) => ({ ...data, PendingCancellation: ending.includes(data.PaymentId) })),
  }
}
