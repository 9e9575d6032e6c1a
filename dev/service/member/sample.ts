/*
 * Puts one complete member together from literal details and the lists that the `sample` folder's
 * functions return. Cards, goals, payments, authorisations and `tapStash` point to accounts by
 * index, so the parts fit only while the accounts keep their order: `tapStash` goes from 0, the
 * everyday account, to 1, Rainy day. Dates reckoned with `inDays` follow the day of the call,
 * while those of birth and joining stay put. The record, its lists and its sets are new on each
 * call.
 */
import { inDays } from './days'
import type { Member } from './member'
import { sampleAccounts, sampleGoals } from './sample/accounts'
import { sampleApplications } from './sample/applications'
import { sampleAuthorisations } from './sample/authorisations'
import { sampleCards } from './sample/cards'
import { missedMessages } from './sample/messages'
import { sampleDirectDebits, sampleFuturePayments, samplePayees, sampleStandingOrders } from './sample/payments'

/** The member every desk starts with. Their phone is enrolled; what they log in with stands in `security`. */
export function sampleMember(): Member {
  // Made first and kept, because `sampleDirectDebits` reads from these same transactions what was
  // last collected.
  const accounts = sampleAccounts()
  // Months count from 0 here, so 4 is May and 8 is September. `setHours` returns a timestamp,
  // hence the `new Date` around it.
  return {
    customerNumber: '1234567890',
    registered: true,
    isHeld: false,
    usesFallback: false,
    firstName: 'Alex',
    lastName: 'Fenwick',
    greeting: 'Alex',
    dateOfBirth: new Date(1986, 4, 17),
    joined: new Date(2014, 8, 3),
    email: 'alex.fenwick@example.com',
    phones: { home: '01632960174', work: '', mobile: '07700900123' },
    address: ['12 Willow Lane', 'Harling', 'Norshire', 'HL1 5WL'],
    postcode: 'HL1 5WL',
    nationalInsuranceNumber: 'AB123456C',
    marketing: { email: 0, mail: 1, online: 1, phone: 1 },
    security: {
      passnumber: '246813',
      // Three digits and three letters, as every one-time code of the society.
      passcode: '123ABC',
      cardReaderCode: '12345678',
      failures: { passnumber: 0, cardReader: 0 },
      passcodesLeft: 2,
      lastLogin: new Date(inDays(-2).setHours(9, 5)),
      proofs: 0,
    },
    devices: [
      { guid: '8f14e45f-ceea-467f-a9ad-2f6bd4c1a001', name: "Alex's phone", lastUsed: inDays(0), biometricKey: null },
      { guid: '8f14e45f-ceea-467f-a9ad-2f6bd4c1a002', name: 'Old tablet', lastUsed: inDays(-96), biometricKey: null },
    ],
    hasCardReader: true,
    accounts,
    cards: sampleCards(),
    payees: samplePayees(),
    standingOrders: sampleStandingOrders(),
    directDebits: sampleDirectDebits(accounts),
    futurePayments: sampleFuturePayments(),
    goals: sampleGoals(),
    tapStash: { source: 0, target: 1, amounts: [5, 10, 20] },
    roundUpsFrom: null,
    quickBalance: ['Current Accounts', 'Savings'],
    authorisations: sampleAuthorisations(),
    applications: sampleApplications(),
    declinedPrompts: new Set(),
    secureMessages: missedMessages(),
    hasNewMissedMessages: false,
    settled: new Set(),
    tourVersionSeen: 100,
    stages: new Set(),
    featuresOff: new Set(),
  }
}
