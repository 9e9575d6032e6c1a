import { PaymentResult } from '#model/payments/payment'
import {
  AmendStandingOrderRequest,
  DirectDebitDetails,
  RegularPaymentDetails,
  SinglePaymentDetails,
  ViewAndManagePaymentDetails,
} from '#model/payments/upcoming'
import { form, load, send } from '../operation'

const ofPayment = (accountIndex: number, paymentId: string) => ({ accountIndex, paymentId })
const CANCELLING = { indicator: 'Cancelling payment...' }

/** The payments that will leave an account. */
export const ViewAndCancelPayments = {
  /** Bars keep the place of the list. */
  getUpcomingPayments: load(
    'Payments/PaymentsSca/GetUpcomingPayments',
    ViewAndManagePaymentDetails,
    (accountIndex: number) => ({ accountIndex }),
    { indicator: false },
  ),
  getSinglePaymentDetails: load('Payments/PaymentsSca/GetSinglePaymentDetails', SinglePaymentDetails, ofPayment),
  getRegularPaymentDetails: load('Payments/PaymentsSca/GetRegularPaymentDetails', RegularPaymentDetails, ofPayment),
  getDirectDebitDetails: load('Payments/PaymentsSca/GetDirectDebitDetails', DirectDebitDetails, ofPayment),

  cancelSinglePayment: form('Payments/PaymentsSca/CancelSinglePayment', ofPayment, {
    answer: PaymentResult,
    ...CANCELLING,
  }),
  cancelRegularPayment: form('Payments/PaymentsSca/CancelRegularPayment', ofPayment, {
    answer: PaymentResult,
    ...CANCELLING,
  }),
  cancelDirectDebitPayment: form('Payments/PaymentsSca/CancelDirectDebit', ofPayment, {
    answer: PaymentResult,
    ...CANCELLING,
  }),
  /** Takes a `BusinessProcessCommand`. */
  softRejectCancelRegular: form(
    'Payments/PaymentsSca/SoftRejectCancelRegular',
    (action: number) => ({
      action,
    }),
    { answer: PaymentResult },
  ),

  amendStandingOrder: send('Payments/PaymentsSca/AmendStandingOrder', AmendStandingOrderRequest, {
    answer: PaymentResult,
  }),
  softRejectAmendStandingOrder: form(
    'Payments/PaymentsSca/SoftRejectAmendStandingOrder',
    (transactionId: string, continueAmend: boolean) => ({ transactionId, continueAmend }),
    { answer: PaymentResult },
  ),
}
