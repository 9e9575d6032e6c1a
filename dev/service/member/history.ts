import { inDays } from './days'
import type { AccountGroup, Transaction } from './member'
import { merchants } from './merchants'

/** Something that happens on an account again and again. */
interface Habit {
  heading: string
  details?: string
  merchant?: string
  /** An amount, or the two that it lies between. Money out is negative. */
  amount: number | [from: number, to: number]
  on: (day: Date, random: () => number) => boolean
}

const monthly = (day: number) => (date: Date) => date.getDate() === day
const weekly = (weekday: number) => (date: Date) => date.getDay() === weekday
/** So many times in a hundred days. */
const often = (times: number) => (_day: Date, random: () => number) => random() * 100 < times

const shop = (merchant: string, amount: [number, number], on: Habit['on']): Habit => ({
  heading: merchants[merchant]?.statement ?? merchant,
  details: 'Card payment',
  merchant,
  amount,
  on,
})

/** What moves between two of the member's accounts stands in both. */
const HABITS: Record<AccountGroup, Habit[]> = {
  CurrentAccount: [
    { heading: 'Harrow Lane School', details: 'Salary', amount: 2184.6, on: monthly(27) },
    { heading: 'Transfer to mortgage', details: 'Standing order', amount: -742.18, on: monthly(1) },
    { heading: 'Transfer to Rainy day', details: 'Standing order', amount: -150, on: monthly(28) },
    { heading: 'Transfer to Cash ISA', details: 'Standing order', amount: -100, on: monthly(28) },
    { heading: 'Credit card payment', details: 'Direct Debit', amount: -285, on: monthly(14) },
    { heading: 'Kitchen loan', details: 'Direct Debit', amount: -147.41, on: monthly(14) },
    { heading: 'Harling District Council', details: 'Direct Debit, council tax', amount: -156, on: monthly(5) },
    { heading: 'Northgate Energy', details: 'Direct Debit', amount: [-128, -74], on: monthly(12) },
    { heading: 'Tidewell Water', details: 'Direct Debit', amount: -31.5, on: monthly(16) },
    { heading: 'Kestrel Mobile', details: 'Direct Debit', amount: -18, on: monthly(20) },
    { heading: 'R Okafor', details: 'Choir subs', amount: -12, on: monthly(3) },
    shop('grocer', [-84, -38], weekly(6)),
    shop('grocer', [-21, -4], often(14)),
    shop('coffee', [-7.8, -3.2], often(24)),
    shop('bakery', [-9.5, -2.6], often(12)),
    shop('trains', [-14.4, -5.6], often(18)),
    { heading: 'Cash withdrawal', details: 'Market Place, Harling', amount: -40, on: often(4) },
  ],
  CardSavings: [
    { heading: 'Transfer from Everyday account', details: 'Standing order', amount: 150, on: monthly(28) },
    { heading: 'Interest', details: 'Gross', amount: [8.1, 9.6], on: monthly(26) },
    { heading: 'Cash withdrawal', details: 'Market Place, Harling', amount: -60, on: often(2) },
  ],
  TaxFreeSavings: [
    { heading: 'Transfer from Everyday account', details: 'Standing order', amount: 100, on: monthly(28) },
    { heading: 'Interest', details: 'Tax-free', amount: [24, 27], on: monthly(26) },
  ],
  CreditCard: [
    { heading: 'Payment received, thank you', details: 'Direct Debit', amount: 285, on: monthly(14) },
    shop('fuel', [-62, -38], often(7)),
    shop('books', [-32, -8], often(7)),
    shop('garden', [-48, -9], often(5)),
    shop('cinema', [-26, -13], often(6)),
    shop('grocer', [-58, -22], often(6)),
  ],
  PersonalLoan: [
    { heading: 'Monthly repayment', details: 'Direct Debit', amount: 147.41, on: monthly(14) },
    { heading: 'Interest charged', details: '', amount: [-36, -28], on: monthly(13) },
  ],
  Mortgage: [
    { heading: 'Monthly payment', details: 'Standing order', amount: 742.18, on: monthly(1) },
    { heading: 'Interest charged', details: '', amount: [-508, -492], on: monthly(26) },
  ],
}

/** The same transactions at every start: chance is seeded, and only the calendar moves on. */
export function historyOf(group: AccountGroup, days: number): Transaction[] {
  const random = seeded(group.length * 7919)
  const transactions: Transaction[] = []
  for (let ago = days; ago > 0; ago--) {
    const date = inDays(-ago)
    for (const habit of HABITS[group]) {
      if (habit.on(date, random)) transactions.push(happening(habit, date, random))
    }
  }
  return transactions
}

function happening({ heading, details = '', merchant, amount }: Habit, date: Date, random: () => number): Transaction {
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
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 2 ** 32
  }
}
