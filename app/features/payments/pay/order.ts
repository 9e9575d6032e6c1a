import { Payments } from '#api/payments/payments'
import { joined } from '#ccl/markup/row'
import { dayDifference } from '#framework/calendar'
import { content } from '#framework/cms'
import { paymentFrequency } from '#framework/formatters/accounts'
import { amount as pounds } from '#framework/formatters/amounts'
import { dateOrToday, shortDateWithFullYear } from '#framework/formatters/dates'
import { PaidUntilOption, PayeeType } from '#model/enums/payments'
import { PaymPaymentDetails } from '#model/payments/paym'
import { PaymentRequest, type PaymentResult } from '#model/payments/payment'
import { TransferRequest } from '#model/payments/transfer'
import { paymentFrequencies } from '#rules/payment-frequencies'
import type { Wording } from '#screen/fields'
import { signed } from '#shell/signed'
import { destinations } from './destinations'
import { byPhone } from './payment'
import type { Terms } from './terms'

/** What the member has entered, as far as the form asks for it. */
export interface Entries {
  amount: number | null
  reference: string | null
  repeats: boolean | null
  /** Of a single payment; null where it can only be made at once. */
  date: Date | null
  firstDate: Date | null
  /** Position among the frequencies. */
  every: number | null
  /** 0 for until further notice, 1 for a last date. */
  ends: number | null
  lastDate: Date | null
}

/** What a member keeps of a payment. What doesn't apply is null. */
export interface Receipt {
  message: Wording
  fromName: string
  fromNumber: string
  toName: string | null
  toSubName: string | null
  toNumber: string
  toReference: string | null
  amount: number
  date: Date | null
  reference: string | null
  regularPayment: boolean
  regPayFirstPaymentDate: string | null
  regPayFrequency: string | null
  paidUntil: string | null
  warning: Wording | null
  info: Wording | null
  savingsGoalMessage: Wording | null
}

/** What the member has confirmed. It is sent as it stands here, whatever the form shows by then. */
export interface Order {
  terms: Terms
  request: TransferRequest | PaymentRequest | PaymPaymentDetails
  receipt: Receipt
}

export function orderOf(id: string, terms: Terms, entries: Entries): Order {
  return { terms, request: requestFor(id, terms, entries), receipt: receiptFor(terms, entries) }
}

/** A day that has come counts as today, also when the form was opened the evening before. */
function laterDay({ date }: Pick<Entries, 'date'>): Date | null {
  return date && dayDifference(new Date(), date) > 0 ? date : null
}

/** Neither the balance nor the statement shows it yet. */
export const isUpcoming = ({ receipt: { regularPayment, date } }: Order): boolean =>
  regularPayment || laterDay({ date }) !== null

function requestFor(TransactionId: string, terms: Terms, entries: Entries): Order['request'] {
  const Amount = entries.amount!
  const { AccountIndex } = terms.from
  if (terms.kind === PayeeType.PayM) {
    return new PaymPaymentDetails({ AccountIndex, Amount, TransactionId, Reference: entries.reference ?? '' })
  }
  const isRegular = entries.repeats === true
  const hasEnd = isRegular && entries.ends === PaidUntilOption.SpecificDate
  const schedule = {
    IsRegularPayment: isRegular,
    PaymentFrequency: isRegular ? paymentFrequencies[entries.every!]! : 0,
    PaidUntilOption: hasEnd ? PaidUntilOption.SpecificDate : PaidUntilOption.FurtherNotice,
    FinalPaymentDate: hasEnd ? entries.lastDate : null,
  }
  if (terms.account) {
    return new TransferRequest({
      Amount,
      TransactionId,
      SourceAccountIndex: AccountIndex,
      TargetAccountIndex: terms.account.AccountIndex,
      InitialPaymentDate: isRegular ? entries.firstDate : null,
      ...schedule,
    })
  }
  return new PaymentRequest({
    Amount,
    TransactionId,
    AccountIndex,
    LinkedPaymentType: terms.linkedType,
    DateToBePaid: isRegular ? entries.firstDate : laterDay(entries),
    EditedReference: editedReference(terms, entries),
    ...schedule,
  })
}

const editedReference = ({ reference: own }: Terms, { reference }: Entries) =>
  reference && reference !== own ? reference : ''

function receiptFor(terms: Terms, entries: Entries): Receipt {
  const { kind, from, account, payee, contact } = terms
  const isRegular = entries.repeats === true
  const isLinked = kind === PayeeType.NominatedAccount
  return {
    message: content(isRegular ? 'BACT0718' : destinations[kind].done),
    fromName: from.AccountDescription,
    fromNumber: from.AccountNumber,
    toName: (account?.AccountDescription ?? payee?.Name ?? contact?.Name) || null,
    toNumber: account?.AccountNumber ?? contact?.Number ?? joined(' / ', payee?.SortCode, payee?.AccountNumber),
    toSubName: payee?.Description || null,
    toReference: (isLinked && payee?.ReferenceNumber) || null,
    amount: entries.amount!,
    date: payee && !isRegular ? (laterDay(entries) ?? new Date()) : null,
    reference: isLinked ? null : editedReference(terms, entries) || payee?.ReferenceNumber || null,
    regularPayment: isRegular,
    regPayFirstPaymentDate: isRegular ? shortDateWithFullYear(entries.firstDate) : null,
    regPayFrequency: isRegular ? paymentFrequency(paymentFrequencies[entries.every!]!) : null,
    paidUntil: isRegular ? shortDateWithFullYear(entries.ends ? entries.lastDate : null) || 'Further notice' : null,
    warning: null,
    info: null,
    savingsGoalMessage: null,
  }
}

/** What will happen, in a sentence that the member reads last. */
export function whatHappens({ kind, name }: Terms, entries: Entries): string {
  const isTransfer = kind === PayeeType.QuillmarshAccount || kind === PayeeType.NominatedAccount
  const whom = kind === PayeeType.NominatedAccount ? name.charAt(0).toLowerCase() + name.slice(1) : name
  const what = `We'll ${isTransfer ? 'move' : 'send'} ${pounds(entries.amount)}${whom ? ` to ${whom}` : ''}`
  if (entries.repeats) {
    const every = paymentFrequency(paymentFrequencies[entries.every!]!).toLowerCase()
    const end = entries.ends ? ` until ${named(entries.lastDate!)}` : ''
    return `${what} every ${every}, from ${named(entries.firstDate!)}${end}.`
  }
  return `${what} ${named(laterDay(entries) ?? new Date()).replace(/^\d/, 'on $&')}.`
}

/** As within a sentence: "today", "tomorrow" or the date. */
const named = (day: Date) => dateOrToday(day).replace(/^To/, 'to')

/** Sends it under the hash that tells the society it arrives as it was confirmed. */
export async function send({ request }: Order, onChallenged: () => void): Promise<PaymentResult> {
  await byPhone(signed<Order['request']>(request))
  if (request instanceof TransferRequest) return Payments.confirmTransfer(request, { onChallenged })
  if (request instanceof PaymentRequest) return Payments.confirm(request, { onChallenged })
  return Payments.paymPaymentConfirm(request, { onChallenged })
}

/** The member's answer when the society has asked whether to go on. */
export function answerSoftReject(
  { terms: { kind } }: Order,
  id: string,
  goOn: boolean,
  aboutReference: boolean,
): Promise<PaymentResult> {
  if (kind === PayeeType.QuillmarshAccount) return Payments.transferSoftReject(id, goOn)
  if (kind === PayeeType.PayM) return Payments.paymSoftReject(id, goOn)
  return aboutReference ? Payments.amendPayeeReferenceSoftReject(id, goOn) : Payments.paymentSoftReject(id, goOn)
}
