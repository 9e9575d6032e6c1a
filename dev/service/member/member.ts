import type { JsonWebKey } from 'node:crypto'
import type { AccountModel } from '#model/accounts/account'
import type { CardSavingsAndCurrentAccountModel } from '#model/accounts/statement'
import type { Authorisation as ProviderConsent } from '#model/customer/authorisations'
import type { Answer } from '../operation'
import type { Stage } from './stages'

/** Someone who banks with the society, and everything the service knows about them. */
export interface Member {
  customerNumber: string
  /** Whether they use online banking. */
  registered: boolean
  /** Whether a check against the sanctions lists is still to come: until then they can see their accounts, not use them. */
  isHeld: boolean
  /** The society runs on its fall-back processing: balances are as old as they say. */
  usesFallback: boolean
  firstName: string
  lastName: string
  greeting: string
  dateOfBirth: Date
  /** Since when they are a member; a customer who only has a mortgage or a card is none. */
  joined: Date | null
  email: string
  phones: Record<PhoneKind, string>
  address: string[]
  postcode: string
  nationalInsuranceNumber: string
  marketing: { email: number; mail: number; online: number; phone: number }
  security: Security
  devices: Device[]
  /** Whether they have a card reader, which works with any of their cards. */
  hasCardReader: boolean
  accounts: Account[]
  cards: Card[]
  payees: Payee[]
  standingOrders: StandingOrder[]
  directDebits: DirectDebit[]
  futurePayments: FuturePayment[]
  goals: Goal[]
  tapStash: { source: number; target: number; amounts: number[] } | null
  /** When the round-ups were last moved to the savings. */
  roundUpsFrom: Date | null
  /** The groups of accounts shown before login; empty when that is switched off. */
  quickBalance: string[]
  authorisations: Authorisation[]
  applications: Application[]
  declinedPrompts: Set<string>
  secureMessages: SecureMessage[]
  /** Some of the missed ones came since the last login. */
  hasNewMissedMessages: boolean
  /** Names of the payments, transfers and changes that were carried out: none is carried out twice. */
  settled: Set<string>
  tourVersionSeen: number
  /** Where a login stops on its way to the accounts. */
  stages: Set<Stage>
  /** Features that the society has switched off. */
  featuresOff: Set<string>
}

export type PhoneKind = 'home' | 'work' | 'mobile'

/** What the member proves themselves with, and how often that failed since it last worked. */
interface Security {
  passnumber: string
  passcode: string
  cardReaderCode: string
  failures: { passnumber: number; cardReader: number }
  passcodesLeft: number
  lastLogin: Date
  /** How often the passnumber was right: each time other digits are asked. */
  proofs: number
}

/** A phone the member banks with. */
export interface Device {
  guid: string
  name: string
  lastUsed: Date
  /** Checks the phone's signature after a fingerprint or a face; null while biometric login is off. */
  biometricKey: JsonWebKey | null
}

export type AccountGroup =
  | 'CurrentAccount'
  | 'CardSavings'
  | 'NonCardSavings'
  | 'TaxFreeSavings'
  | 'CreditCard'
  | 'PersonalLoan'
  | 'Mortgage'
  | 'Keepwell'

export interface Account {
  index: number
  group: AccountGroup
  /** The product's name, which also chooses the picture of its card. */
  product: string
  subTypeCode: string
  name: string
  /** The member's own name for it, or empty. */
  ownName: string
  /** Of a card account the last digits alone, after asterisks. */
  number: string
  opened: Date
  /** The arranged overdraft, the credit limit, or what a loan was taken out for. */
  limit: number
  /** Per cent a year. */
  rate: number
  /** What the account held before its first transaction. Money owed is negative. */
  openingBalance: number
  /** Oldest first. */
  transactions: Transaction[]
  /** Who else holds it. */
  jointHolder: JointHolder | null
  /** Where its money goes when it leaves the society, with a `LinkedPaymentType`. */
  linked: { kind: number; name: string; sortCode: string; accountNumber: string } | null
  /** What its limit depends on: a student's on nothing they earn, and some accounts have none. */
  lending: 'income' | 'student' | 'none'
  paperless: boolean
  alerts: TextAlerts
  notifyOfCreditLimit: boolean
  /** What account lists and its statement say differently, such as that it can't be used, or its withdrawals. */
  row: Answer<AccountModel>
  statement: Answer<CardSavingsAndCurrentAccountModel>
}

export interface JointHolder {
  firstName: string
  lastName: string
  dateOfBirth: Date
}

export interface Transaction {
  date: Date
  /** Money out is negative. */
  amount: number
  heading: string
  details: string
  place: string
  /** Names the shop in `merchants`, for a payment by card. */
  merchant: string | null
}

export interface TextAlerts {
  low: number | null
  high: number | null
  statement: { frequency: number; day: number } | null
}

export interface Card {
  account: number
  /** The whole number; members see its last digits. */
  number: string
  /** How the number travels, so that a phone can name the card without knowing it. */
  token: string
  expires: Date
  ordered: Date | null
  status: number
  /** Null when it can't be frozen. */
  frozen: boolean | null
  /** Whether it can be reported lost in the application. */
  canBeReported: boolean
}

export interface Payee {
  id: string
  name: string
  description: string
  reference: string
  sortCode: string
  accountNumber: string
  lastPaid: Date | null
  /** Says why the reference can't be changed; empty when it can. */
  fixedReference: string
  /** The member is warned once more before they pay. */
  needsFinalCheck: boolean
  /** The most that may be paid now, and a `PaymentLimitReason`. */
  limit: PayeeLimit | null
}

export interface PayeeLimit {
  Limit: number
  Reason: number
}

export interface StandingOrder {
  id: string
  /** The paying account. */
  account: number
  name: string
  reference: string
  sortCode: string
  accountNumber: string
  amount: number
  frequency: number
  next: Date
  first: { date: Date; amount: number } | null
  /** Without an amount, the last payment is like the others. */
  last: { date: Date; amount: number | null } | null
  /** The last one that was due has not been paid. */
  skipped: boolean
  limit: PayeeLimit | null
}

export interface DirectDebit {
  id: string
  account: number
  name: string
  reference: string
  originatorId: string
  lastAmount: number
  lastDate: Date | null
  /** It is listed for some days longer. */
  cancelled: boolean
}

export interface FuturePayment {
  id: string
  account: number
  payee: Payee
  reference: string
  amount: number
  date: Date
}

export interface Goal {
  account: number
  name: string
  picture: number
  target: number
  by: Date
  started: Date
  startAmount: number
  reached: boolean
}

/** What the member lets another provider do. */
export interface Authorisation {
  id: string
  provider: string
  /** Whom the provider acts for; empty when it acts for itself. */
  fourthParty: string
  kind: ProviderConsent['AuthorisationType']
  account: number
  given: Date
  expires: Date | null
  stopped: Date | null
  /** What only this kind has, such as the payee and the limits of a payment. */
  details: Partial<ProviderConsent>
}

/** An application begun on the society's web pages. */
export interface Application {
  id: string
  product: string
  subTypeCode: string
  type: number
  status: number
  updated: Date
}

/** Asks the member to approve something done elsewhere. */
export interface SecureMessage {
  id: string
  type: string
  header: string
  body: string
  status: 'waiting' | 'expired'
}
