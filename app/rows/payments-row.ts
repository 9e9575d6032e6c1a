/*
 * Turns payments into rows, each told twice: briefly for the eye and in fuller words for a screen
 * reader. `on` and `when` make the two versions from the same date and amount, as `paymentOf` and
 * `whom` do for the name and reference. The members of `PaymentsRow` choose the wording and badges
 * for their kind and spread these parts into one call of `row`.
 */
import { joined, outlineBadge, redBadge, row, sentence } from '#ccl/markup/row'
import { paymentDatePrefix } from '#framework/formatters/accounts'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { accessibleDate, type DateValue, shortDateWithFullYear } from '#framework/formatters/dates'
import type { Markup } from '#screen/markup'

interface Payment {
  Name: string
  Reference: string | null
}

interface RegularPayment extends Payment {
  NextPaymentDate: DateValue
  NextPaymentAmount: number | null
  NextPaymentSkipped: boolean
}

interface DirectDebit extends Payment {
  LastPaymentDate: DateValue
  LastPaymentAmount: number | null
  pendingCancellation: boolean
}

interface FoundPayment extends Payment {
  PaymentType: string
  isPaymentSkipped: boolean
  PaymentDate: DateValue
  PaymentAmount: number | null
}

/**
 * A type that isn't listed gives undefined, and the row then has neither a badge nor a spoken word
 * for its kind.
 */
const kinds: Readonly<Record<string, string>> = { Regular: 'Standing Order', DirectDebit: 'Direct Debit' }

/** What is known of a payment, each with the words that lead to it. */
const paymentOf = ({ Name, Reference }: Payment) => joined(' ', Name, Reference && `Payment reference of ${Reference}`)
/** Without a name, the reference tells one payment from another. */
const whom = ({ Name, Reference }: Payment) => ({ title: Name || Reference, detail: Name && Reference })
/**
 * The amount is tested against null and not for truth, so an amount of 0 is still spoken. Date and
 * amount drop out independently of each other.
 */
const on = (word: string, date: DateValue, value: number | null) =>
  joined(
    ' ',
    date ? `${word} ${accessibleDate(date)}` : null,
    value !== null && `Total amount of ${accessibleAmount(value)}`,
  )
/**
 * A missing date removes only the note; the figure is made even when the value is null.
 */
const when = (word: string, date: DateValue, value: number | null) => ({
  figure: amount(value),
  note: date ? `${word} ${shortDateWithFullYear(date)}` : null,
})

/** What goes out of an account, and when. */
export const PaymentsRow = {
  SinglePayment: (payment: Payment & { Date: DateValue; Amount: number | null }): Markup =>
    row({
      spoken: joined(' ', paymentOf(payment), on('due on', payment.Date, payment.Amount)),
      ...whom(payment),
      ...when('Due:', payment.Date, payment.Amount),
    }),

  RegularPayment: (payment: RegularPayment): Markup => {
    const { NextPaymentSkipped: skipped, NextPaymentDate: date, NextPaymentAmount: value } = payment
    // A skipped payment keeps its date and amount. Only the words around them change, from "Next:"
    // to "Was due:", and the badge and the closing spoken sentence are added.
    return row({
      spoken: joined(
        ' ',
        paymentOf(payment),
        on(skipped ? 'The skipped payment was due on' : 'Next payment due on', date, value),
        skipped && 'This payment has been skipped',
      ),
      ...whom(payment),
      badge: skipped && redBadge('SKIPPED'),
      ...when(skipped ? 'Was due:' : 'Next:', date, value),
    })
  },

  DirectDebit: (payment: DirectDebit): Markup => {
    const { pendingCancellation: cancelling, LastPaymentDate: date, LastPaymentAmount: value } = payment
    // The date decides for the amount as well. Without a last date, nothing is spoken of a last
    // payment, and spreading null adds neither figure nor note, so a debit called Gas that is
    // being cancelled shows just "Gas CANCELLING".
    return row({
      spoken: joined(
        ' ',
        paymentOf(payment),
        date ? on('Last payment made on', date, value) : null,
        cancelling && 'This direct debit has been requested for cancellation',
      ),
      ...whom(payment),
      badge: cancelling && redBadge('CANCELLING'),
      ...(date && when('Last:', date, value)),
    })
  },

  /** Of any kind, as a search finds it. */
  SearchPayments: (payment: FoundPayment): Markup => {
    const { Name, Reference, PaymentType: type, isPaymentSkipped, PaymentDate: date, PaymentAmount: value } = payment
    const kind = kinds[type]
    // The flag counts for the badge and the spoken word only on a standing order, while
    // `paymentDatePrefix` gets it for any type.
    const skipped = type === 'Regular' && isPaymentSkipped
    // One prefix serves both the spoken words and the visible note.
    const prefix = paymentDatePrefix(type, isPaymentSkipped)
    return row({
      spoken: sentence(
        Name,
        kind,
        skipped && 'Skipped',
        Reference && `Payment description of ${Reference}`,
        on(prefix, date, value),
      ),
      ...whom(payment),
      badge: [kind && outlineBadge(kind), skipped && redBadge('SKIPPED')],
      ...when(prefix, date, value),
    })
  },
}
