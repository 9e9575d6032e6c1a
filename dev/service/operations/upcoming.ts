/*
 * Lists, shows, cancels and amends payments that are still to come: direct debits, standing orders
 * and single payments. Each kind has a finder that reads the member's list and a mapper that turns
 * an entry into the application's model; the detail operations put `pick` by id between the two.
 * Cancellations hand a finder and a change to `cancels`, while an amendment runs its own checks
 * and then goes through `settle`. Changes are made on the member's own lists, so the next reading
 * shows them.
 */
import type { PaymentResult } from '#model/payments/payment'
import {
  AmendStandingOrderRequest,
  type DirectDebitDetails,
  type RegularPaymentDetails,
  type SinglePaymentDetails,
  type ViewAndManagePaymentDetails,
} from '#model/payments/upcoming'
import { BadRequest, type Fields } from '../fields'
import { inDays } from '../member/days'
import type { DirectDebit, FuturePayment, Member, Payee, StandingOrder } from '../member/member'
import { checkDates, checkMove } from '../moves'
import type { Answer, Operations } from '../operation'
import { decide, settle } from '../outcome'
import { checkHash } from '../security-hash'
import { accountBy } from './accounts'
import { cancels, goesOn, leaving, ordersFrom, pick, without } from './payees'

/** The payments still to come from a current account. */
export const upcomingPayments = {
  'Payments/PaymentsSca/GetUpcomingPayments': (fields, member): Answer<ViewAndManagePaymentDetails> => ({
    DirectDebits: debitsFrom(fields, member).map(directDebit),
    RegularPayments: ordersFrom(fields, member).map(regularPayment),
    SinglePayments: futureFrom(fields, member).map(singlePayment),
  }),

  'Payments/PaymentsSca/GetSinglePaymentDetails': (fields, member) =>
    singlePayment(pick(futureFrom(fields, member), fields.text('paymentId'))),
  'Payments/PaymentsSca/GetRegularPaymentDetails': (fields, member) =>
    regularPayment(pick(ordersFrom(fields, member), fields.text('paymentId'))),
  'Payments/PaymentsSca/GetDirectDebitDetails': (fields, member) =>
    directDebit(pick(debitsFrom(fields, member), fields.text('paymentId'))),

  'Payments/PaymentsSca/CancelSinglePayment': cancels(futureFrom, 'paymentId', (payment, member) => {
    // The shortened list has to be assigned back to the member; that is what takes the payment out
    // of later listings.
    member.futurePayments = without(member.futurePayments, payment)
  }),
  'Payments/PaymentsSca/CancelRegularPayment': cancels(ordersFrom, 'paymentId', (order, member) => {
    member.standingOrders = without(member.standingOrders, order)
  }),
  // It takes the other bank some days, and until then it is still listed.
  'Payments/PaymentsSca/CancelDirectDebit': cancels(debitsFrom, 'paymentId', (debit) => {
    // A cancelled debit can still be picked, since it stays in the list, so a second attempt has
    // to be caught here.
    if (debit.cancelled) throw new BadRequest(`Direct debit ${debit.id} is already being cancelled.`)
    debit.cancelled = true
  }),
  'Payments/PaymentsSca/SoftRejectCancelRegular': goesOn,

  'Payments/PaymentsSca/AmendStandingOrder': (fields, member, session): Answer<PaymentResult> => {
    const request = fields.as(AmendStandingOrderRequest)
    // `as const` keeps these as literal field names; a plain array would widen them to `string[]`,
    // and a misspelt name could no longer be told from a real one.
    const first = ['TransactionId', 'AccountIndex', 'PaymentId', 'InitialPaymentDate', 'InitialPaymentAmount'] as const
    const regular = ['RegularPaymentDate', 'RegularPaymentAmount', 'FinalPaymentDate', 'FinalPaymentAmount'] as const
    checkHash(request, [...first, ...regular, 'PaymentFrequency', 'PaidUntilOption'], session)
    const { TransactionId: transactionId, RegularPaymentAmount: amount, RegularPaymentDate: next } = request
    const source = accountBy(member, request.AccountIndex)
    const order = pick(member.standingOrders, request.PaymentId)
    // `pick` searches all the member's orders, whichever account they leave. This ties the order
    // to the account in the request, which is the one `checkMove` looks at next.
    if (order.account !== source.index) throw new BadRequest(`Account ${source.index} doesn't pay ${order.id}.`)
    checkMove(member.accounts, source, payeeOf(order), amount)
    // A first payment that has been made stays in the order.
    const { InitialPaymentDate: begins, FinalPaymentDate: ends } = request
    // Only a first date after today is checked. One of today or earlier goes in as null, though
    // the order below still keeps it.
    checkDates(begins && begins > inDays(0) ? begins : null, next, ends)
    // The checks have run by now, but the change itself waits in the callback: `settle` may keep
    // it until SoftRejectAmendStandingOrder brings a yes. The order is changed in place, so its
    // id, account and payee details stay. A null first or last date removes that payment, a first
    // payment without an amount takes the regular one, and a skipped payment is no longer skipped.
    return settle(member, session, { transactionId, amount }, () => {
      Object.assign(order, {
        amount,
        next,
        frequency: request.PaymentFrequency,
        first: begins && { date: begins, amount: request.InitialPaymentAmount ?? amount },
        last: ends && { date: ends, amount: request.FinalPaymentAmount },
        skipped: false,
      })
      // With nothing returned, `settle` fills in a plain success and marks the transaction as
      // settled.
      return undefined
    })
  },
  'Payments/PaymentsSca/SoftRejectAmendStandingOrder': (fields, _member, session) =>
    decide(session, fields.flag('continueAmend'), fields.text('transactionId')),
} satisfies Operations

/**
 * A function declaration, and not a const made by `leaving`, because the map above passes it to
 * `cancels` while the module is still loading. A const down here wouldn't be initialised by then.
 * The same goes for `futureFrom`.
 */
function debitsFrom(fields: Fields, member: Member): DirectDebit[] {
  return leaving((one) => one.directDebits)(fields, member)
}

function futureFrom(fields: Fields, member: Member): FuturePayment[] {
  return leaving((one) => one.futurePayments)(fields, member)
}

/** A standing order has no payee of its own to look up. */
function payeeOf({ id, name, reference, sortCode, accountNumber, limit }: StandingOrder): Payee {
  // Fills the payee fields that an order doesn't carry, so that `checkMove` gets a complete
  // `Payee`. The limit is the order's own.
  const usual = { description: '', lastPaid: null, fixedReference: '', needsFinalCheck: false }
  return { id, name, reference, sortCode, accountNumber, limit, ...usual }
}

/**
 * Name, numbers and description come from the payee held in the payment; the reference is the
 * payment's own.
 */
function singlePayment({ id, payee, reference, amount, date }: FuturePayment): Answer<SinglePaymentDetails> {
  return {
    AccountNumber: payee.accountNumber,
    Amount: amount,
    Date: date,
    Description: payee.description,
    Name: payee.name,
    PaymentId: id,
    PaymentType: 'Single',
    Reference: reference,
    SortCode: payee.sortCode,
  }
}

/**
 * An order with a first payment shows that as the next one: with 50 first on 1 June and 20
 * regularly, the next payment is 50 on 1 June. Without one, the regular amount and `order.next`
 * are used. A missing first or last payment is sent as amount 0 and date null.
 */
function regularPayment(order: StandingOrder): Answer<RegularPaymentDetails> {
  return {
    AccountNumber: order.accountNumber,
    Description: '',
    FinalPaymentAmount: order.last?.amount ?? 0,
    FinalPaymentDate: order.last?.date ?? null,
    InitialPaymentAmount: order.first?.amount ?? 0,
    InitialPaymentDate: order.first?.date ?? null,
    LimitAndReason: order.limit,
    Name: order.name,
    NextPaymentAmount: order.first?.amount ?? order.amount,
    NextPaymentDate: order.first?.date ?? order.next,
    NextPaymentSkipped: order.skipped,
    PaymentFrequency: order.frequency,
    PaymentId: order.id,
    PaymentType: 'Regular',
    Reference: order.reference,
    RegularPaymentAmount: order.amount,
    RegularPaymentDate: order.next,
    SortCode: order.sortCode,
  }
}

/**
 * Unlike the other two kinds, a direct debit has no coming date or amount here, just those of the
 * last payment.
 */
function directDebit(debit: DirectDebit): Answer<DirectDebitDetails> {
  return {
    LastPaymentAmount: debit.lastAmount,
    LastPaymentDate: debit.lastDate,
    Name: debit.name,
    OriginatorId: debit.originatorId,
    PaymentId: debit.id,
    PaymentType: 'DirectDebit',
    Reference: debit.reference,
  }
}
