import type { RegularPayeeModel, SinglePayeeModel, ViewAndMaintainPayeeDetails } from '#model/payments/payee'
import type { PaymentResult } from '#model/payments/payment'
import {
  AmendStandingOrderRequest,
  type DirectDebitDetails,
  type RegularPaymentDetails,
  type SinglePaymentDetails,
  type ViewAndManagePaymentDetails,
} from '#model/payments/upcoming'
import type { Fields } from '../fields'
import type { DirectDebit, FuturePayment, Member, Payee, StandingOrder } from '../member/member'
import { type Answer, type Operations, Refusal } from '../operation'
import { checkHash } from '../security-hash'
import { accountAt } from './accounts'
import { paid } from './payments'

/** The people and businesses a current account pays. */
export const payees: Operations = {
  'Payments/PayeesSca/GetSinglePayees': (_fields, member): Answer<SinglePayeeModel>[] => member.payees.map(singlePayee),

  'Payments/PayeesSca/GetAllMandates': (fields, member): Answer<ViewAndMaintainPayeeDetails> => ({
    RegularPayees: paymentsFrom(fields, member).standingOrders.map(regularPayee),
    SinglePayees: member.payees.map(singlePayee),
  }),

  'Payments/PayeesSca/GetSinglePayeeDetails': (fields, member) =>
    singlePayee(pick(member.payees, fields.text('payeeId'))),

  'Payments/PayeesSca/GetRegularPayeeDetails': (fields, member) =>
    regularPayee(pick(member.standingOrders, fields.text('payeeId'))),

  'Payments/PayeesSca/CancelSingleMandate': (fields, member) => removed(member.payees, fields.text('payeeId')),

  'Payments/PayeesSca/CancelRegularMandate': (fields, member) => removed(member.standingOrders, fields.text('payeeId')),
}

/** The payments still to come from a current account. */
export const upcomingPayments: Operations = {
  'Payments/PaymentsSca/GetUpcomingPayments': (fields, member): Answer<ViewAndManagePaymentDetails> => {
    const { directDebits, standingOrders, futurePayments } = paymentsFrom(fields, member)
    return {
      DirectDebits: directDebits.map(directDebit),
      RegularPayments: standingOrders.map(regularPayment),
      SinglePayments: futurePayments.map(singlePayment),
    }
  },

  'Payments/PaymentsSca/GetSinglePaymentDetails': (fields, member) =>
    singlePayment(pick(member.futurePayments, fields.text('paymentId'))),
  'Payments/PaymentsSca/GetRegularPaymentDetails': (fields, member) =>
    regularPayment(pick(member.standingOrders, fields.text('paymentId'))),
  'Payments/PaymentsSca/GetDirectDebitDetails': (fields, member) =>
    directDebit(pick(member.directDebits, fields.text('paymentId'))),

  'Payments/PaymentsSca/CancelSinglePayment': (fields, member) =>
    removed(member.futurePayments, fields.text('paymentId')),
  'Payments/PaymentsSca/CancelRegularPayment': (fields, member) =>
    removed(member.standingOrders, fields.text('paymentId')),
  'Payments/PaymentsSca/CancelDirectDebit': (fields, member) => removed(member.directDebits, fields.text('paymentId')),

  'Payments/PaymentsSca/AmendStandingOrder': (fields, member, session): Answer<PaymentResult> => {
    const request = fields.as(AmendStandingOrderRequest)
    const first = ['TransactionId', 'AccountIndex', 'PaymentId', 'InitialPaymentDate', 'InitialPaymentAmount'] as const
    const regular = ['RegularPaymentDate', 'RegularPaymentAmount', 'FinalPaymentDate', 'FinalPaymentAmount'] as const
    checkHash(request, [...first, ...regular, 'PaymentFrequency', 'PaidUntilOption'], session)
    Object.assign(pick(member.standingOrders, request.PaymentId), {
      amount: request.RegularPaymentAmount,
      frequency: request.PaymentFrequency,
      next: request.RegularPaymentDate,
      first: change(request.InitialPaymentDate, request.InitialPaymentAmount),
      last: change(request.FinalPaymentDate, request.FinalPaymentAmount),
    })
    return paid()
  },
}

/** The member's payments that leave the account asked for. */
function paymentsFrom(fields: Fields, member: Member) {
  const { index } = accountAt(fields, member)
  const leaving = <T extends { account: number }>(payments: T[]) => payments.filter(({ account }) => account === index)
  return {
    directDebits: leaving(member.directDebits),
    standingOrders: leaving(member.standingOrders),
    futurePayments: leaving(member.futurePayments),
  }
}

function pick<T extends { id: string }>(list: T[], id: string): T {
  const found = list.find((one) => one.id === id)
  if (!found) throw new Refusal('M001')
  return found
}

function removed<T extends { id: string }>(list: T[], id: string): Answer<PaymentResult> {
  list.splice(list.indexOf(pick(list, id)), 1)
  return paid()
}

function change(date: Date | null, amount: number | null) {
  return date && amount !== null ? { date, amount } : null
}

export function singlePayee(payee: Payee): Answer<SinglePayeeModel> {
  return {
    AccountNumber: payee.accountNumber,
    Description: payee.description,
    Id: payee.id,
    LastPaymentDate: payee.lastPaid,
    Name: payee.name,
    PayeeType: 'Single',
    ReferenceNumber: payee.reference,
    SortCode: payee.sortCode,
  }
}

function regularPayee(order: StandingOrder): Answer<RegularPayeeModel> {
  return {
    AccountNumber: order.accountNumber,
    Description: '',
    PayeeId: order.id,
    PayeeName: order.name,
    PayeeType: 'Regular',
    Reference: order.reference,
    SortCode: order.sortCode,
  }
}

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

function regularPayment(order: StandingOrder): Answer<RegularPaymentDetails> {
  return {
    AccountNumber: order.accountNumber,
    Description: '',
    FinalPaymentAmount: order.last?.amount ?? 0,
    FinalPaymentDate: order.last?.date ?? null,
    InitialPaymentAmount: order.first?.amount ?? 0,
    InitialPaymentDate: order.first?.date ?? null,
    LimitAndReason: null,
    Name: order.name,
    NextPaymentAmount: order.first?.amount ?? order.amount,
    NextPaymentDate: order.first?.date ?? order.next,
    NextPaymentSkipped: false,
    PaymentFrequency: order.frequency,
    PaymentId: order.id,
    PaymentType: 'Regular',
    Reference: order.reference,
    RegularPaymentAmount: order.amount,
    RegularPaymentDate: order.next,
    SortCode: order.sortCode,
  }
}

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
