/*
 * Provides the people and firms the member pays, and the standing orders, direct debits and single
 * payments still to come. Small builders fill in the usual values, and an entry that differs
 * spreads the result and overrides it. Standing orders repeat a payee's name and numbers instead
 * of pointing to the payee, so a change to one has to be made in both. Only the direct debits need
 * the accounts, because they look up past collections there.
 */
import { PaymentFrequency, PaymentLimitReason } from '#model/enums/payments'
import { inDays, inMonths, nextDay } from '../days'
import type { Account, DirectDebit, FuturePayment, Payee, StandingOrder } from '../member'
import { SORT_CODE } from './accounts'

/** Whom the sample member has paid before. Some of them are paid on other terms. */
export function samplePayees(): Payee[] {
  // The last argument is the number of days since they were last paid, as a negative: -18 is 18
  // days ago. p7 can still get up to 150, whereas the limit of those made by `limited` is 0.
  return [
    payee('p1', 'R Okafor', 'Rose', 'CHOIR', '20-14-53', '30914477', -18),
    payee('p2', 'Tamsin Reed', 'Tamsin', 'ALEX F', '40-22-08', '51180926', -41),
    payee('p3', 'Harling Windows Ltd', 'Window cleaner', 'WILLOW 12', '11-70-35', '00482219', -9),
    payee('p4', 'J Marchetti', 'Piano lessons', 'LESSONS', '60-83-12', '24419073', -27),
    {
      ...payee('p5', 'Norshire Credit Union', 'Car loan', 'NCU 7740118', '08-32-10', '12001020', -33),
      fixedReference: 'This reference tells them which loan is yours, so it always stays the same.',
    },
    { ...payee('p6', 'Brightwater Sheds', '', 'ORDER 5512', '30-96-26', '71502294', -160), needsFinalCheck: true },
    {
      ...payee('p7', 'D Quill', 'Five-a-side', 'PITCH', '23-05-80', '44120067', -72),
      limit: { Limit: 150, Reason: PaymentLimitReason.IndividualPayeeDaily },
    },
    limited('p8', 'Coinfold Exchange', 'AF 20931', '88113475', PaymentLimitReason.PayeeBlocked),
    limited('p9', 'Luckyfin Games', 'FENWICK', '88113602', PaymentLimitReason.PayeeTypeDaily),
    limited('p10', 'P Sorrel', 'RENT SHARE', '61077138', PaymentLimitReason.SourceAccountDaily),
    limited('p11', 'Hollow Lane Motors', 'DEPOSIT', '70221954', PaymentLimitReason.PayeeBlockedFromThisAccount),
  ]
}

export function sampleStandingOrders(): StandingOrder[] {
  // These leave account 0 each month unless overridden: s4 is fortnightly and s7 leaves account 6.
  // s4 also has a first payment of 48 instead of 32, and an end date whose amount is null. Orders
  // with `SORT_CODE` go to the member's own accounts.
  return [
    order('s1', 'R Okafor', 'CHOIR', '20-14-53', '30914477', 12, nextDay(3)),
    {
      ...order('s2', 'Rainy day', 'SAVINGS', SORT_CODE, '62019485', 150, nextDay(28)),
      last: { date: inMonths(14, 28), amount: 150 },
    },
    { ...order('s3', 'Household', 'BILLS', SORT_CODE, '41208854', 450, nextDay(2)), last: null },
    {
      ...order('s4', 'J Marchetti', 'LESSONS', '60-83-12', '24419073', 32, inDays(23)),
      frequency: PaymentFrequency.FortNight,
      first: { date: inDays(9), amount: 48 },
      last: { date: inMonths(6, 15), amount: null },
    },
    { ...order('s5', 'Harling Windows Ltd', 'WILLOW 12', '11-70-35', '00482219', 18, inDays(-2)), skipped: true },
    {
      ...order('s6', 'Coinfold Exchange', 'AF 20931', '04-29-09', '88113475', 40, nextDay(15)),
      limit: { Limit: 0, Reason: PaymentLimitReason.PayeeBlocked },
    },
    { ...order('s7', 'Little Wrens Nursery', 'WREN 31', '16-24-07', '20733810', 318, nextDay(6)), account: 6 },
    order('s8', 'Home mortgage', 'MORTGAGE', SORT_CODE, '60318842', 742.18, nextDay(1)),
    order('s9', 'Cash ISA', 'SAVINGS', SORT_CODE, '73340128', 100, nextDay(28)),
  ]
}

export function sampleDirectDebits(accounts: readonly Account[]): DirectDebit[] {
  // `name` must equal the transaction heading to the letter, or the debit looks as if it was never
  // collected. Transactions run from oldest to newest, as `statementOf` relies on too, so the last
  // match is the latest collection.
  const debit = (id: string, name: string, reference: string, originatorId: string, account = 0): DirectDebit => {
    // It was collected as the account's statement says.
    const last = accounts[account]!.transactions.filter(({ heading }) => heading === name).at(-1)
    // Money going out is negative in the history but positive here: a transaction of -42.50 gives
    // 42.50. With no match, the amount is 0 and the date null.
    const collected = { lastAmount: last ? -last.amount : 0, lastDate: last?.date ?? null }
    return { id, account, name, reference, originatorId, ...collected, cancelled: false }
  }
  return [
    debit('d1', 'Harling District Council', 'CT 40017745', '990102'),
    debit('d2', 'Northgate Energy', '8500218834', '940618'),
    debit('d3', 'Tidewell Water', 'TW 2219083', '911340'),
    debit('d4', 'Kestrel Mobile', 'KM-77041', '980455'),
    debit('d5', 'Member credit card', 'CARD 4821', '960200'),
    debit('d6', 'Kitchen loan', '70024619', '960200'),
    // Set up, but nothing has been collected yet.
    debit('d7', 'Otter Trust', 'OT 118220', '970031'),
    debit('d8', 'Fernline Broadband', 'FB-204118', '933702', 6),
    debit('d9', 'Harbour Home Insurance', 'HHI 602517', '921876', 6),
  ]
}

export function sampleFuturePayments(): FuturePayment[] {
  // Picked by position, the second and fourth, so reordering `samplePayees` changes who gets paid.
  // The cast tells the compiler that those places are filled. They come from a call of their own,
  // so they are not the same objects as the member's payees.
  const [, tamsin, , marchetti] = samplePayees() as [Payee, Payee, Payee, Payee]
  return [
    { id: 'f1', account: 0, payee: tamsin, reference: 'CONCERT', amount: 46.5, date: inDays(6) },
    { id: 'f2', account: 0, payee: marchetti, reference: 'BOOKS', amount: 21.99, date: inDays(17) },
  ]
}

/** Nothing can be paid to them now. */
function limited(id: string, name: string, reference: string, accountNumber: string, Reason: number): Payee {
  // The four payees made here share a sort code and differ in the reason, which is what tells
  // their refusals apart.
  return { ...payee(id, name, '', reference, '04-29-09', accountNumber, -210), limit: { Limit: 0, Reason } }
}

function payee(
  id: string,
  name: string,
  description: string,
  reference: string,
  sortCode: string,
  accountNumber: string,
  lastPaid: number,
): Payee {
  const usual = { fixedReference: '', needsFinalCheck: false, limit: null }
  return { id, name, description, reference, sortCode, accountNumber, lastPaid: inDays(lastPaid), ...usual }
}

function order(
  id: string,
  name: string,
  reference: string,
  sortCode: string,
  accountNumber: string,
  amount: number,
  next: Date,
): StandingOrder {
  // `first` and `last` are null when no payment departs from the rest and no end is set.
  const usual = {
    account: 0,
    frequency: PaymentFrequency.Monthly,
    first: null,
    last: null,
    skipped: false,
    limit: null,
  }
  return { id, name, reference, sortCode, accountNumber, amount, next, ...usual }
}
