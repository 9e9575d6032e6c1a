import { sha256 } from '../crypt'
import { inDays, inMonths, nextDay } from './days'
import { historyOf } from './history'
import type { Account, Card, Member, Payee } from './member'
import { sum } from './money'

const HISTORY_DAYS = 450

const SORT_CODE = '07-41-16'

const noAlerts = { low: null, high: null, statement: null }

type Opening = Omit<
  Account,
  'index' | 'ownName' | 'openingBalance' | 'transactions' | 'paperless' | 'alerts' | 'notifyOfCreditLimit'
>

/** What the accounts hold today is settled; the balance before their first transaction follows from it. */
const accounts: (Opening & { holds: number })[] = [
  {
    group: 'CurrentAccount',
    product: 'Corvane',
    subTypeCode: '1200',
    name: 'Everyday account',
    number: `${SORT_CODE} / 41207733`,
    opened: new Date(2014, 8, 3),
    limit: 500,
    rate: 0,
    holds: 2146.36,
  },
  {
    group: 'CardSavings',
    product: 'Easy Saver',
    subTypeCode: '2400',
    name: 'Rainy day',
    number: `${SORT_CODE} / 62019485`,
    opened: new Date(2017, 1, 20),
    limit: 0,
    rate: 2.85,
    holds: 3870.5,
  },
  {
    group: 'TaxFreeSavings',
    product: 'Cash ISA',
    subTypeCode: '4600',
    name: 'Cash ISA',
    number: `${SORT_CODE} / 73340128`,
    opened: new Date(2019, 3, 8),
    limit: 0,
    rate: 3.95,
    holds: 8125.92,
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
  },
  {
    group: 'Mortgage',
    product: 'Repayment mortgage',
    subTypeCode: '5200',
    name: 'Home mortgage',
    number: '60318842',
    opened: new Date(2016, 6, 29),
    limit: 0,
    rate: 4.29,
    holds: -138412.75,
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
  },
]

/** The member every desk starts with. Their phone is enrolled; what they log in with stands in `security`. */
export function sampleMember(): Member {
  const okafor = payee('p1', 'R Okafor', 'Rose', 'CHOIR', '20-14-53', '30914477', -18)
  return {
    customerNumber: '1234567890',
    registered: true,
    isHeld: false,
    firstName: 'Alex',
    lastName: 'Fenwick',
    greeting: 'Alex',
    dateOfBirth: new Date(1986, 4, 17),
    joined: new Date(2014, 8, 3),
    email: 'alex.fenwick@mail.example',
    phones: { home: '01632 960174', work: '', mobile: '07700 900123' },
    address: ['12 Willow Lane', 'Harling', 'Norshire', 'HL1 5WL'],
    postcode: 'HL1 5WL',
    nationalInsuranceNumber: 'QQ123456C',
    marketing: { email: 0, mail: 1, online: 1, phone: 1 },
    security: {
      passnumber: '246813',
      // Three digits and three letters, as every one-time code of the society.
      passcode: '123ABC',
      cardReaderCode: '12345678',
      failures: { passnumber: 0, cardReader: 0 },
      passcodesLeft: 2,
      lastLogin: inDays(-2),
      proofs: 0,
    },
    devices: [
      { guid: '8f14e45f-ceea-467f-a9ad-2f6bd4c1a001', name: "Alex's phone", lastUsed: inDays(0), biometricKey: null },
      { guid: '8f14e45f-ceea-467f-a9ad-2f6bd4c1a002', name: 'Old tablet', lastUsed: inDays(-96), biometricKey: null },
    ],
    accounts: accounts.map(openAccount),
    cards: [
      card(0, '4659010000007314', 26),
      card(1, '4659010000002256', 17),
      { ...card(3, '5301250000004821', 31), ordered: inDays(-12) },
    ],
    payees: [
      okafor,
      payee('p2', 'Tamsin Reed', 'Tamsin', 'ALEX F', '40-22-08', '51180926', -41),
      payee('p3', 'Harling Windows Ltd', 'Window cleaner', 'WILLOW 12', '11-70-35', '00482219', -9),
      payee('p4', 'J Marchetti', 'Piano lessons', 'LESSONS', '60-83-12', '24419073', -27),
    ],
    standingOrders: [
      {
        id: 's1',
        account: 0,
        name: okafor.name,
        reference: 'CHOIR',
        sortCode: okafor.sortCode,
        accountNumber: okafor.accountNumber,
        amount: 12,
        frequency: 0,
        next: nextDay(3),
        first: null,
        last: null,
      },
      {
        id: 's2',
        account: 0,
        name: 'Rainy day',
        reference: 'SAVINGS',
        sortCode: SORT_CODE,
        accountNumber: '62019485',
        amount: 150,
        frequency: 0,
        next: nextDay(28),
        first: null,
        last: { date: inMonths(14, 28), amount: 150 },
      },
    ],
    directDebits: [
      debit('d1', 'Harling District Council', 'CT 40017745', '990102', 156, 5),
      debit('d2', 'Northgate Energy', '8500218834', '940618', 96.4, 12),
      debit('d3', 'Tidewell Water', 'TW 2219083', '911340', 31.5, 16),
      debit('d4', 'Kestrel Mobile', 'KM-77041', '980455', 18, 20),
    ],
    futurePayments: [
      {
        id: 'f1',
        account: 0,
        payee: payee('p2', 'Tamsin Reed', 'Tamsin', 'ALEX F', '40-22-08', '51180926', -41),
        reference: 'CONCERT',
        amount: 46.5,
        date: inDays(6),
      },
    ],
    goals: [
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
    ],
    tapStash: { source: 0, target: 1, amounts: [5, 10, 20] },
    quickBalance: ['Current Accounts', 'Savings'],
    authorisations: [
      { id: 'a1', provider: 'Pennywise Budgets', account: 0, given: inDays(-40), expires: inDays(50), stopped: null },
      { id: 'a2', provider: 'Ledgerling', account: 0, given: inDays(-400), expires: inDays(-310), stopped: null },
    ],
    applications: [
      { id: 'QM-204417', product: 'Member loan', subTypeCode: '6100', type: 1, status: 0, updated: inDays(-5) },
    ],
    declinedPrompts: new Set(),
    secureMessages: [],
    tourVersionSeen: 100,
    stages: new Set(),
    featuresOff: new Set(),
  }
}

function openAccount({ holds, ...opening }: Opening & { holds: number }, index: number): Account {
  const transactions = historyOf(opening.group, HISTORY_DAYS)
  return {
    ...opening,
    index,
    ownName: '',
    transactions,
    openingBalance: sum(holds, ...transactions.map(({ amount }) => -amount)),
    paperless: index === 0,
    alerts: index === 0 ? { ...noAlerts, low: 100 } : noAlerts,
    notifyOfCreditLimit: true,
  }
}

function card(account: number, number: string, monthsLeft: number): Card {
  const token = sha256(number)
  return { account, number, token, expires: inMonths(monthsLeft, 31), ordered: null, status: 1, frozen: false }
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
  return { id, name, description, reference, sortCode, accountNumber, lastPaid: inDays(lastPaid) }
}

function debit(id: string, name: string, reference: string, originatorId: string, lastAmount: number, day: number) {
  const lastDate = inMonths(-1, day, nextDay(day))
  return { id, account: 0, name, reference, originatorId, lastAmount, lastDate }
}
