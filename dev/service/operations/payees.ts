/*
 * Lists the single payees and standing orders of a member and cancels them. Lookups get their list
 * from payeesFor or ordersFrom, by the account in the request, and pick then finds the entry by
 * its id. A cancellation hands the removal to settle as a callback, and where an answer from the
 * member is needed, goesOn passes it on to decide.
 */
import { BusinessProcessCommand } from '#model/enums/products'
import type { RegularPayeeModel, SinglePayeeModel, ViewAndMaintainPayeeDetails } from '#model/payments/payee'
import type { PaymentResult } from '#model/payments/payment'
import { BadRequest, type Fields } from '../fields'
import type { Member, Payee, StandingOrder } from '../member/member'
import type { Answer, Operation, Operations } from '../operation'
import { decide, settle } from '../outcome'
import { accountAt } from './accounts'

/** A cancellation that waits is answered without its name. */
export const goesOn: Operation = (fields, _member, session): Answer<PaymentResult> =>
  decide(
    session,
    fields.oneOf('action', { [BusinessProcessCommand.Next]: true, [BusinessProcessCommand.Cancel]: false }),
  )

/** Ends the payment or payee that the request names, unless the society has objections. */
export const cancels =
  <T extends { id: string }>(listOf: (fields: Fields, member: Member) => T[], name: string, end: End<T>): Operation =>
  (fields, member, session) => {
    // Picked before settle is called, so an unknown id is refused at once, and the callback holds
    // on to this very entry.
    const one = pick(listOf(fields, member), fields.text(name))
    return settle(member, session, {}, () => end(one, member))
  }
type End<T> = (one: T, member: Member) => undefined

/**
 * Gives a new list and leaves the old one alone, so callers have to assign the result. Entries are
 * compared by identity, and one that isn't in the list changes nothing.
 */
export const without = <T>(list: T[], one: T) => list.filter((other) => other !== one)

/** The people and businesses a current account pays. */
export const payees = {
  'Payments/PayeesSca/GetSinglePayees': (fields, member): Answer<SinglePayeeModel>[] => {
    fields.text('transactionId')
    return payeesFor(fields, member).map(singlePayee)
  },

  'Payments/PayeesSca/GetAllMandates': (fields, member): Answer<ViewAndMaintainPayeeDetails> => ({
    RegularPayees: ordersFrom(fields, member).map(regularPayee),
    SinglePayees: payeesFor(fields, member).map(singlePayee),
  }),

  'Payments/PayeesSca/GetSinglePayeeDetails': (fields, member) =>
    singlePayee(pick(payeesFor(fields, member), fields.text('payeeId'))),

  'Payments/PayeesSca/GetRegularPayeeDetails': (fields, member) =>
    regularPayee(pick(ordersFrom(fields, member), fields.text('payeeId'))),

  'Payments/PayeesSca/CancelSingleMandate': cancels(payeesFor, 'payeeId', (payee, member) => {
    // The payee goes for all accounts at once, since they share one list.
    member.payees = without(member.payees, payee)
  }),
  'Payments/PayeesSca/CancelRegularMandate': cancels(ordersFrom, 'payeeId', (order, member) => {
    // The order was picked from a filtered list but is the same object as in the member's full
    // one, so it is found there, and the orders of other accounts stay.
    member.standingOrders = without(member.standingOrders, order)
  }),
  'Payments/PayeesSca/SoftRejectCancelSingle': goesOn,
  'Payments/PayeesSca/SoftRejectCancelRegular': goesOn,
} satisfies Operations

/** What leaves the account that the request names. */
export const leaving =
  <T extends { account: number }>(listOf: (member: Member) => T[]) =>
  (fields: Fields, member: Member): T[] => {
    // Entries refer to their account by its index: a request for account 1 leaves out those that
    // carry 0.
    const { index } = accountAt(fields, member)
    return listOf(member).filter(({ account }) => account === index)
  }

export function ordersFrom(fields: Fields, member: Member): StandingOrder[] {
  return leaving((one) => one.standingOrders)(fields, member)
}

/** Every account can pay them. */
function payeesFor(fields: Fields, member: Member): Payee[] {
  // The account is looked up but doesn't narrow the list, unlike in ordersFrom.
  accountAt(fields, member)
  return member.payees
}

export function pick<T extends { id: string }>(list: T[], id: string): T {
  // The search covers just the list it is given, so a standing order of another account counts as
  // not found.
  const found = list.find((one) => one.id === id)
  if (!found) throw new BadRequest(`There is no "${id}" on this account.`)
  return found
}

export function singlePayee(payee: Payee): Answer<SinglePayeeModel> {
  // fixedReference does two jobs: when filled it stops the member from editing the reference, and
  // it is also the reason shown for that.
  return {
    AccountNumber: payee.accountNumber,
    CanEditReference: payee.fixedReference === '',
    CantEditReferenceReason: payee.fixedReference,
    Description: payee.description,
    FrictionWarning: payee.needsFinalCheck,
    Id: payee.id,
    LastPaymentDate: payee.lastPaid,
    Name: payee.name,
    PayeeType: 'Single',
    ReferenceNumber: payee.reference,
    SortCode: payee.sortCode,
  }
}

/**
 * The id is called PayeeId here and Id in singlePayee, yet requests send either back as 'payeeId'.
 */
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
