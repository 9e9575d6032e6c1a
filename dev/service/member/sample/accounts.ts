/*
 * Turns short descriptions of accounts into full ones, with a history of transactions that ends at
 * a chosen balance. `sampleAccounts` runs each entry of `openings` through `openAccount`, which
 * adds the usual values, fetches the transactions and works out the opening balance. An account's
 * index is its place in `openings`, and the cards, payments, goals and authorisations of the
 * sample refer to it by that number, so a new entry belongs at the end.
 */
import { LinkedPaymentType } from '#model/enums/payments'
import { inMonths } from '../days'
import { type habits, historyOf } from '../history'
import type { Account, Goal, JointHolder } from '../member'
import { sum } from '../money'

/**
 * Standing orders to the member's own accounts and the accounts of `manyAccounts` use it as well.
 * Authorisation a5 writes the same digits out, so it has to be changed along with this.
 */
export const SORT_CODE = '07-41-16'

/**
 * Joint holder of the Household account; other openings leave the field out and get null from
 * `openAccount`.
 */
export const partner: JointHolder = { firstName: 'Jo', lastName: 'Fenwick', dateOfBirth: new Date(1988, 10, 2) }

/**
 * Null stands for an alert that isn't set. The everyday account spreads this and sets only `low`,
 * to 100.
 */
const noAlerts = { low: null, high: null, statement: null }

/** What sets an account apart. The rest is as usual, and the balance before its first transaction follows from today's. */
type Opening = Pick<Account, 'group' | 'product' | 'subTypeCode' | 'name' | 'number' | 'opened'> &
  Partial<Account> & { holds: number; history?: keyof typeof habits }

/** One of each kind. */
const openings: Opening[] = [
  {
    group: 'CurrentAccount',
    product: 'Corvane',
    subTypeCode: '1200',
    name: 'Everyday account',
    number: `${SORT_CODE} / 41207733`,
    opened: new Date(2014, 8, 3),
    limit: 500,
    holds: 2146.36,
    history: 'everyday',
    paperless: true,
    alerts: { ...noAlerts, low: 100 },
  },
  {
    group: 'CardSavings',
    product: 'Easy Saver',
    subTypeCode: '2400',
    name: 'Rainy day',
    number: `${SORT_CODE} / 62019485`,
    opened: new Date(2017, 1, 20),
    rate: 2.85,
    holds: 3870.5,
    history: 'rainyDay',
  },
  {
    group: 'TaxFreeSavings',
    product: 'Cash ISA',
    subTypeCode: '4600',
    name: 'Cash ISA',
    number: `${SORT_CODE} / 73340128`,
    opened: new Date(2019, 3, 8),
    rate: 3.95,
    holds: 8125.92,
    history: 'isa',
  },
  {
    group: 'CreditCard',
    product: 'MemberCreditCard',
    subTypeCode: '3100',
    name: 'Member credit card',
    number: '****4821',
    opened: new Date(2018, 10, 12),
    limit: 4200,
    rate: 22.9,
    holds: -412.18,
    history: 'creditCard',
  },
  {
    group: 'Mortgage',
    product: 'Repayment mortgage',
    subTypeCode: '5200',
    name: 'Home mortgage',
    number: '60318842',
    opened: new Date(2016, 6, 29),
    rate: 4.29,
    holds: -138412.75,
    history: 'mortgage',
  },
  {
    group: 'PersonalLoan',
    product: 'Member loan',
    subTypeCode: '6100',
    name: 'Kitchen loan',
    number: '70024619',
    opened: inMonths(-22, 14),
    limit: 7500,
    rate: 6.9,
    holds: -5036.07,
    history: 'loan',
  },
  {
    group: 'CurrentAccount',
    product: 'Dulmere',
    subTypeCode: '1210',
    name: 'Household',
    number: `${SORT_CODE} / 41208854`,
    opened: new Date(2019, 5, 14),
    limit: 250,
    holds: 1204.85,
    history: 'household',
    jointHolder: partner,
  },
  {
    group: 'NonCardSavings',
    product: 'Triple Access Saver',
    subTypeCode: '2510',
    name: 'Triple Access Saver',
    number: `${SORT_CODE} / 81553027`,
    opened: new Date(2021, 2, 11),
    rate: 3.4,
    holds: 10_482.3,
    history: 'tripleAccess',
    linked: {
      kind: LinkedPaymentType.Nominated,
      name: 'Alex Fenwick',
      sortCode: '40-22-08',
      accountNumber: '31180227',
    },
    statement: {
      AccountWithdrawalsAllowed: 3,
      AccountWithdrawalsMade: 1,
      AccountWithdrawalsRemaining: 2,
      BonusExpiryDate: inMonths(5, 11),
      RateTiers: [
        { FloorAmount: 1, CeilAmount: 9999.99, InterestRate: 2.9 },
        { FloorAmount: 10_000, CeilAmount: null, InterestRate: 3.4 },
      ],
    },
  },
  {
    group: 'Keepwell',
    product: 'Keepwell',
    subTypeCode: '4900',
    name: 'Keepwell savings',
    number: `${SORT_CODE} / 90026613`,
    opened: new Date(2015, 10, 30),
    rate: 1.5,
    holds: 1250,
  },
]

/**
 * `map` hands over the position as the second argument, which becomes the account's index.
 */
export function sampleAccounts(): Account[] {
  return openings.map(openAccount)
}

/**
 * `holds` and `history` are taken out here, so neither ends up on the account. Without a history,
 * as for Keepwell, it is `quiet`.
 */
export function openAccount({ holds, history = 'quiet', ...opening }: Opening, index: number): Account {
  const transactions = historyOf(history, opening.opened)
  // The order matters: the opening overrides the usual values above it, but can't override the
  // index, transactions or opening balance below it. That balance is today's with the transactions
  // taken off again: if an account holds 40 after +100 and -60.50, it opened with 40 - 100 + 60.50
  // = 0.50, and `balanceOf` comes back to 40.
  return {
    limit: 0,
    rate: 0,
    ownName: '',
    jointHolder: null,
    linked: null,
    lending: opening.group === 'CurrentAccount' || opening.group === 'CreditCard' ? 'income' : 'none',
    paperless: false,
    alerts: noAlerts,
    notifyOfCreditLimit: true,
    row: {},
    statement: {},
    ...opening,
    index,
    transactions,
    openingBalance: sum(holds, ...transactions.map(({ amount }) => -amount)),
  }
}

export function sampleGoals(): Goal[] {
  // Account 1 is Rainy day. It holds 3870.50, between the 2400 it started from and the target of
  // 5000, so the goal isn't reached.
  return [
    {
      account: 1,
      name: 'A week by the sea',
      picture: 3,
      target: 5000,
      by: inMonths(8, 1),
      started: inMonths(-9, 1),
      startAmount: 2400,
      reached: false,
    },
  ]
}
