/*
 * Builds the calls that show what will leave an account, cancel it, or amend a standing order.
 * Cancelling and amending answer with a `PaymentResult`, and where the society advises against the
 * step, the matching decision carries the member's choice. The decisions on cancelling send only
 * an action, while the one on a standing order also names its transaction.
 */
import { PaymentResult } from '#model/payments/payment'
import {
  AmendStandingOrderRequest,
  DirectDebitDetails,
  RegularPaymentDetails,
  SinglePaymentDetails,
  ViewAndManagePaymentDetails,
} from '#model/payments/upcoming'
import { form, load, send } from '../operation'
import { command, decisionOn } from './decision'

const ofPayment = (accountIndex: number, paymentId: string) => ({ accountIndex, paymentId })
/**
 * The direct debit call spreads this first and then sets its own `inDoubt`. In the other order
 * `true` would win over the message code.
 */
const cancelled = { answer: PaymentResult, indicator: 'Cancelling payment...', inDoubt: true } as const

/**
 * `decideOnPayment` and `decideOnDirectDebit` share this path and send the same fields. They
 * differ in what `goOn` holds as `inDoubt`: `true` for the first, the message code for the second.
 */
const ADVISED_AGAINST = 'Payments/PaymentsSca/SoftRejectCancelRegular'
/** The society goes on listing a direct debit, so a look at the list doesn't tell. */
const directDebitInDoubt = 'M903'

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

  cancelSinglePayment: form('Payments/PaymentsSca/CancelSinglePayment', ofPayment, cancelled),
  cancelRegularPayment: form('Payments/PaymentsSca/CancelRegularPayment', ofPayment, cancelled),
  decideOnPayment: decisionOn(ADVISED_AGAINST, command),
  cancelDirectDebitPayment: form('Payments/PaymentsSca/CancelDirectDebit', ofPayment, {
    ...cancelled,
    inDoubt: directDebitInDoubt,
    outlivesSession: true,
  }),
  decideOnDirectDebit: decisionOn(ADVISED_AGAINST, command, directDebitInDoubt),

  amendStandingOrder: send('Payments/PaymentsSca/AmendStandingOrder', AmendStandingOrderRequest, {
    answer: PaymentResult,
    inDoubt: true,
  }),
  decideOnStandingOrder: decisionOn(
    'Payments/PaymentsSca/SoftRejectAmendStandingOrder',
    (continueAmend, transactionId: string) => ({ transactionId, continueAmend }),
  ),
}
