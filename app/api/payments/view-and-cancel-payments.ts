import { PaymentResult } from '#model/payments/payment'
import {
  AmendStandingOrderRequest,
  DirectDebitDetails,
  RegularPaymentDetails,
  SinglePaymentDetails,
  ViewAndManagePaymentDetails,
} from '#model/payments/upcoming'
import { load, send } from '../operation'

const ofPayment = (accountIndex: number, paymentId: string) => ({ accountIndex, paymentId })
const CANCELLING = { indicator: 'Cancelling payment...' }

/** The payments that will leave an account. */
export const ViewAndCancelPayments = {
  getUpcomingPayments: load(
    'Payments/PaymentsSca/GetUpcomingPayments',
    ViewAndManagePaymentDetails,
    (accountIndex: number) => ({ accountIndex }),
  ),
  getSinglePaymentDetails: load('Payments/PaymentsSca/GetSinglePaymentDetails', SinglePaymentDetails, ofPayment),
  getRegularPaymentDetails: load('Payments/PaymentsSca/GetRegularPaymentDetails', RegularPaymentDetails, ofPayment),
  getDirectDebitDetails: load('Payments/PaymentsSca/GetDirectDebitDetails', DirectDebitDetails, ofPayment),

  cancelSinglePayment: load('Payments/PaymentsSca/CancelSinglePayment', PaymentResult, ofPayment, CANCELLING),
  cancelRegularPayment: load('Payments/PaymentsSca/CancelRegularPayment', PaymentResult, ofPayment, CANCELLING),
  cancelDirectDebitPayment: load('Payments/PaymentsSca/CancelDirectDebit', PaymentResult, ofPayment, CANCELLING),
  /** Takes a `BusinessProcessCommand`. */
  softRejectCancelRegular: load('Payments/PaymentsSca/SoftRejectCancelRegular', PaymentResult, (action: number) => ({
    action,
  })),

  amendStandingOrder: send('Payments/PaymentsSca/AmendStandingOrder', AmendStandingOrderRequest, {
    answer: PaymentResult,
  }),
  softRejectAmendStandingOrder: load(
    'Payments/PaymentsSca/SoftRejectAmendStandingOrder',
    PaymentResult,
    (transactionId: string, continueAmend: boolean) => ({ transactionId, continueAmend }),
  ),
}
