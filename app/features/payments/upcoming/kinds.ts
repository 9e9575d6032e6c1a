/*
 * Describes how each type of upcoming payment is loaded, cancelled, worded and laid out in rows. A
 * payment picks its own entry through its PaymentType, and the entry turns the details into lines
 * of two columns with a spoken text beside them. Every entry's rows pass through one filter that
 * drops lines without a value, so the builders can list their lines without testing for gaps.
 * Standing orders have a second set of rows for what was agreed, which is null for the other
 * payments.
 */
import { ViewAndCancelPayments as Api } from '#api/payments/view-and-cancel-payments'
import { getDateWithoutTimeStamp } from '#framework/calendar'
import { paymentFrequency } from '#framework/formatters/accounts'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { accessibleDate, shortDateWithFullYear as date } from '#framework/formatters/dates'
import { accessibleAccountNumber } from '#framework/formatters/identifiers'
import type { PaymentResult } from '#model/payments/payment'
import { type DirectDebitDetails, RegularPaymentDetails, type SinglePaymentDetails } from '#model/payments/upcoming'
import type { Decision } from '../by-account-journey'

export type UpcomingPayment = SinglePaymentDetails | RegularPaymentDetails | DirectDebitDetails

interface Row {
  column1: string
  column2: string
  screenReaderDescription: string
  skipped?: boolean
}

/**
 * Unless a spoken text is given, the two columns are read out with a space between:
 * row('Reference', 'AB1') is spoken as "Reference AB1".
 */
const row = (column1: string, column2: string, spoken = `${column1} ${column2}`): Row => ({
  column1,
  column2,
  screenReaderDescription: spoken,
})

/** What the society doesn't send has no line. */
const known = (rows: readonly Row[]): Row[] => rows.filter(({ column2 }) => column2)

/** Nothing at all is no payment. */
const paid = (sum: number | null) => amount(sum || null)

/**
 * Shared by single payments and standing orders, whose details both name a payee's account. Direct
 * debits build their own lines.
 */
const payeeRows = ({
  Description,
  SortCode,
  AccountNumber,
  Reference,
}: SinglePaymentDetails | RegularPaymentDetails) => [
  row('Description', Description),
  row('Sort code', SortCode),
  row('Account no', AccountNumber, accessibleAccountNumber(AccountNumber)),
  row('Reference', Reference),
]

interface Kind<P> {
  /**
   * The entries below take load and cancel off Api as bare functions, so unless such a function is
   * bound, its `this` is not Api when it is called through a kind.
   */
  load: (accountIndex: number, paymentId: string) => Promise<P>
  cancel: (accountIndex: number, paymentId: string) => Promise<PaymentResult>
  decision: Decision
  /** Asks whether to cancel it. */
  question: 'M351' | 'M352' | 'M353'
  pageName: string
  title: string
  /** Before the name of who is paid. */
  heading: string
  cancelText: string
  /** What can be done with it. */
  notice: string | null
  rows: (payment: P) => Row[]
}

/**
 * Each entry is written against its own type of details, then cast to serve the whole union. The
 * cast ends the compiler's check that a payment matches its entry, so a payment must go only to
 * the entry that kindOf finds for it.
 */
const kind = <P extends UpcomingPayment>(given: Kind<P>) =>
  ({ ...given, rows: (payment: P) => known(given.rows(payment)) }) as unknown as Kind<UpcomingPayment>

/** What can leave an account, by the type of its details in lower case. */
export const kinds: Readonly<Record<string, Kind<UpcomingPayment>>> = {
  single: kind<SinglePaymentDetails>({
    load: Api.getSinglePaymentDetails,
    cancel: Api.cancelSinglePayment,
    decision: Api.decideOnPayment,
    question: 'M351',
    pageName: 'Payments.SinglePaymentDetails',
    title: 'Payment Details',
    heading: 'Single payment',
    cancelText: 'Cancel this payment',
    notice: 'BACT0520',
    rows: (payment) => [
      row('Amount', amount(payment.Amount)),
      row('Due', date(payment.Date), `Due ${accessibleDate(payment.Date)}`),
      ...payeeRows(payment),
    ],
  }),

  regular: kind<RegularPaymentDetails>({
    load: Api.getRegularPaymentDetails,
    cancel: Api.cancelRegularPayment,
    decision: Api.decideOnPayment,
    question: 'M352',
    pageName: 'Payments.RegularPaymentDetails',
    title: 'Standing Order Details',
    heading: 'Standing order',
    cancelText: 'Cancel this standing order',
    notice: 'BACT0743',
    // A skipped payment keeps its line but reads "Was due" instead of "Due", and the flag travels
    // on the row itself. The spoken text puts a full stop before the date and another before the
    // remark on skipping.
    rows(payment) {
      const { NextPaymentAmount: sum, NextPaymentDate: day, NextPaymentSkipped: skipped } = payment
      const due = skipped ? 'Was due' : 'Due'
      const spoken = `${due} .${accessibleDate(day)}${skipped ? ' .This payment has been skipped' : ''}`
      return [
        row('Next payment', amount(sum), `Next payment .${accessibleAmount(sum)}`),
        { ...row(due, date(day), spoken), skipped },
        ...payeeRows(payment),
      ]
    },
  }),

  directdebit: kind<DirectDebitDetails>({
    load: Api.getDirectDebitDetails,
    cancel: Api.cancelDirectDebitPayment,
    decision: Api.decideOnDirectDebit,
    question: 'M353',
    pageName: 'Payments.DirectDebitDetails',
    title: 'Direct Debit Details',
    heading: 'Direct debit',
    cancelText: 'Cancel this Direct Debit',
    notice: null,
    // A last payment of 0 reaches the formatter as null, while the spoken text gets the sum as it
    // came.
    rows: ({ LastPaymentAmount: sum, LastPaymentDate: day, OriginatorId, Reference }) => [
      row('Last payment', paid(sum), `Last Payment ${accessibleAmount(sum)}`),
      row('Date', date(day), `Date ${accessibleDate(day)}`),
      row('Originator ID', OriginatorId, `Originator I d ${OriginatorId}`),
      row('Reference', Reference),
    ],
  }),
}

/**
 * 'Regular' finds the entry `regular`. The exclamation mark promises that the lookup succeeds, so
 * each PaymentType needs an entry under its name in lower case.
 */
export const kindOf = ({ PaymentType }: UpcomingPayment) => kinds[PaymentType.toLowerCase()]!

/**
 * Compares whole days: later today is not after today, and neither is null. A true answer also
 * tells the compiler that the date is not null.
 */
export const isAfterToday = (day: Date | null): day is Date =>
  day !== null && getDateWithoutTimeStamp(day) > getDateWithoutTimeStamp(new Date())

/** What was agreed when a standing order was set up. Null for other payments. */
export function arrangementOf(payment: UpcomingPayment | null): Row[] | null {
  // Goes by class, not by PaymentType, so a plain object with the same fields has no arrangement.
  if (!(payment instanceof RegularPaymentDetails)) return null
  // Amounts of 0 count as none. "Paid until" has a text in either case, as an end that is missing
  // or not after today reads "Further notice".
  const { InitialPaymentAmount: first, RegularPaymentAmount: ongoing, FinalPaymentAmount: last } = payment
  const { RegularPaymentDate: starts, FinalPaymentDate: ends } = payment
  return known([
    row('First payment', paid(first)),
    row('Ongoing payment', paid(ongoing)),
    row('Starting', date(starts), `Starting ${accessibleDate(starts)}`),
    row('Paid every', paymentFrequency(payment.PaymentFrequency)),
    row('Paid until', isAfterToday(ends) ? date(ends) : 'Further notice'),
    row('Final payment', paid(last)),
  ])
}
