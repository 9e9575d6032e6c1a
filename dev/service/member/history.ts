/*
 * Makes up the past transactions of the sample accounts from tables of recurring habits.
 * `historyOf` walks through the days up to yesterday, asks each habit of the account whether it
 * falls on that day, and has `happening` turn a yes into a transaction. One seeded generator is
 * passed through all of this, so the result depends on the order in which numbers are drawn:
 * adding or moving a habit that draws changes what chance decides after it. A transfer is written
 * out in the tables of both accounts, which have to be kept in step by hand.
 */
import { inDays } from './days'
import type { Transaction } from './member'
import { merchants } from './merchants'

/** Something that happens on an account again and again. */
export interface Habit {
  heading: string
  details?: string
  /**
   * A key of `merchants`, from which the place is taken. Without it the transaction has an empty
   * place and a null merchant.
   */
  merchant?: string
  /** An amount, or the two that it lies between. Money out is negative. */
  amount: number | [from: number, to: number]
  /**
   * Asked once for each day, including days before the account was opened. It may draw from
   * `random`, and each draw moves the shared sequence on.
   */
  on: (day: Date, random: () => number) => boolean
}

/**
 * A little over two years, so that a yearly habit comes up at least twice in an account that is
 * old enough.
 */
const DAYS = 760

/**
 * A day after the 28th would be left out in shorter months; the tables below stay within 28.
 */
const monthly = (day: number) => (date: Date) => date.getDate() === day
const weekly = (weekday: number) => (date: Date) => date.getDay() === weekday
/**
 * Months count from 1 here but from 0 in `getMonth`: `yearly(5, 4)` is 5 April, for which
 * `getMonth` gives 3.
 */
const yearly = (day: number, month: number) => (date: Date) => date.getDate() === day && date.getMonth() === month - 1
/** So many times in a hundred days. */
const often = (times: number) => (_day: Date, random: () => number) => random() * 100 < times
const FRIDAY = 5
const SATURDAY = 6

/**
 * The tables are built as the module loads, so a name that `merchants` lacks throws at import, not
 * when a history is asked for.
 */
const shop = (merchant: string, amount: Habit['amount'], on: Habit['on'], details = 'Card payment'): Habit => ({
  heading: merchants[merchant]!.statement,
  details,
  merchant,
  amount,
  on,
})

/**
 * The sign is the caller's: the salary is positive, the transfer to the mortgage negative.
 */
const order = (heading: string, amount: number, day: number, details = 'Standing order'): Habit => ({
  heading,
  details,
  amount,
  on: monthly(day),
})
/**
 * Unlike `order`, this takes a range too, for bills that vary, such as energy between 74 and 128.
 */
const debit = (heading: string, amount: Habit['amount'], day: number): Habit => ({
  heading,
  details: 'Direct Debit',
  amount,
  on: monthly(day),
})

/** By the account that they happen on. What moves between two of the member's accounts stands in both. */
export const habits = {
  everyday: [
    order('Harrow Lane School', 2754.6, 27, 'Salary'),
    order('Transfer to mortgage', -742.18, 1),
    order('Transfer to Household', -450, 2),
    order('Transfer to Rainy day', -150, 28),
    order('Transfer to Cash ISA', -100, 28),
    order('R Okafor', -12, 3, 'CHOIR'),
    debit('Member credit card', -285, 14),
    debit('Kitchen loan', -147.41, 14),
    debit('Harling District Council', -156, 5),
    debit('Northgate Energy', [-128, -74], 12),
    debit('Tidewell Water', -31.5, 16),
    debit('Kestrel Mobile', -18, 20),
    { heading: 'Transfer to Rainy day', details: 'Tap Stash', amount: -5, on: weekly(FRIDAY) },
    shop('films', -9.99, monthly(8), 'Subscription'),
    shop('swimming', -24, monthly(4), 'Membership'),
    shop('grocer', [-16, -3], often(40)),
    shop('coffee', [-5.8, -3.1], often(68)),
    shop('bakery', [-8.2, -2.4], often(38)),
    shop('lunch', [-9.6, -5.9], often(52)),
    shop('bus', -2.9, often(60)),
    shop('trains', [-14.4, -6.6], often(9)),
    shop('pharmacy', [-17.5, -4.2], often(7)),
    shop('books', [6, 15], often(1), 'Refund'),
    { heading: 'Tamsin Reed', details: 'CONCERT', amount: [18, 46], on: often(2) },
    { heading: 'Cash withdrawal', details: 'Market Place, Harling', amount: -40, on: often(3) },
  ],
  household: [
    order('Transfer from Everyday account', 450, 2),
    order('J Fenwick', 340, 2),
    order('Little Wrens Nursery', -318, 6),
    debit('Fernline Broadband', -32, 18),
    debit('Harbour Home Insurance', -14.6, 22),
    shop('grocer', [-92, -54], weekly(SATURDAY)),
    shop('supper', [-64, -31], often(8)),
    shop('garden', [-38, -7], often(4)),
    shop('grocer', [4, 12], often(1), 'Refund'),
  ],
  rainyDay: [
    order('Transfer from Everyday account', 150, 28),
    { heading: 'Transfer from Everyday account', details: 'Tap Stash', amount: 5, on: weekly(FRIDAY) },
    { heading: 'Interest', details: 'Gross', amount: [8.1, 9.6], on: monthly(26) },
    { heading: 'Cash withdrawal', details: 'Market Place, Harling', amount: -60, on: often(2) },
  ],
  tripleAccess: [
    { heading: 'Interest', details: 'Gross', amount: [348, 366], on: yearly(5, 4) },
    { heading: 'Transfer to Everyday account', details: 'Withdrawal', amount: -400, on: yearly(19, 7) },
  ],
  isa: [
    order('Transfer from Everyday account', 100, 28),
    { heading: 'Interest', details: 'Tax-free', amount: [24, 27], on: monthly(26) },
  ],
  creditCard: [
    { heading: 'Payment received, thank you', details: 'Direct Debit', amount: 285, on: monthly(14) },
    shop('fuel', [-62, -38], often(7)),
    shop('books', [-32, -8], often(7)),
    shop('garden', [-48, -9], often(5)),
    shop('cinema', [-26, -13], often(6)),
    shop('grocer', [-58, -22], often(6)),
    shop('garden', [9, 26], often(1), 'Refund'),
  ],
  loan: [
    { heading: 'Monthly repayment', details: 'Direct Debit', amount: 147.41, on: monthly(14) },
    { heading: 'Interest charged', details: '', amount: [-36, -28], on: monthly(13) },
  ],
  mortgage: [
    { heading: 'Monthly payment', details: 'Standing order', amount: 742.18, on: monthly(1) },
    { heading: 'Interest charged', details: '', amount: [-508, -492], on: monthly(26) },
  ],
  quiet: [],
} satisfies Record<string, Habit[]>

/** Two years of them, or less of a younger account. They are the same at every start: only the calendar moves on. */
export function historyOf(account: keyof typeof habits, opened: Date): Transaction[] {
  // The seed comes from the length of the name: `everyday` has 8 letters, so 8 * 7919 = 63352.
  // `rainyDay` and `mortgage` start from the same number, but their habits use the sequence
  // differently.
  const random = seeded(account.length * 7919)
  const transactions: Transaction[] = []
  // Counts down to 1, which puts the oldest first, as `Account.transactions` requires, and leaves
  // today without any.
  for (let ago = DAYS; ago > 0; ago--) {
    const date = inDays(-ago)
    for (const habit of habits[account] as Habit[]) {
      // `on` has to come first: `often` then draws its number on days before the opening too, and
      // swapping the conditions would change the later draws. A day counts only if its midnight is
      // after `opened`.
      if (habit.on(date, random) && date > opened) transactions.push(happening(habit, date, random))
    }
  }
  return transactions
}

function happening({ heading, details = '', merchant, amount }: Habit, date: Date, random: () => number): Transaction {
  // A single amount becomes a list of one, so `to` is undefined and no number is drawn. For `[-16,
  // -3]` a draw of 0.25 gives -16 + 13 * 0.25 = -12.75; the result is rounded to whole pence.
  const [from, to] = [amount].flat() as [number, number?]
  return {
    date,
    amount: to === undefined ? from : Math.round((from + (to - from) * random()) * 100) / 100,
    heading,
    details,
    place: merchants[merchant ?? '']?.place ?? '',
    merchant: merchant ?? null,
  }
}

/** Numbers from 0 up to 1, in the same order for the same seed. */
function seeded(seed: number): () => number {
  let state = seed
  return () => {
    // `Math.imul` keeps the low 32 bits of the product, and `>>> 0` makes the sum an unsigned
    // whole number. Without that shift the state could be negative, and `often` would take a
    // negative number as a yes whatever its rate.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    // The state is at most 2 ** 32 - 1, so the result stays below 1.
    return state / 2 ** 32
  }
}
