import { AuthType, PaymentType, PeriodType } from '#model/enums/consent'
import { inDays, inMonths } from './member/days'
import { SORT_CODE } from './member/sample/accounts'
import { Refusal } from './operation'

/** Where the society takes a provider's link. */
const AUTHORISATION_PAGES = 'https://authorise.quillmarsh.example/'
const ASKS = 'https://pennywise.example/ask/'
export const PROVIDER_HOME = 'https://pennywise.example/back'

/** What a provider asks a member's consent for. */
export interface ProviderRequest {
  type: number
  provider: string
  /** Whom the provider acts for; empty when it acts for itself. */
  fourthParty: string
  /** Where the member is handed back to: a page, or the provider's own application. */
  home: string
  /** Of a payment. */
  payment: Payment | null
  /** The member has agreed to it before, and is asked again. */
  isRenewal: boolean
  /** The provider has chosen the account. */
  isFixedAccount: boolean
  /** Today's payments have been sent already. */
  isLate: boolean
  expires: Date | null
}

interface Payment {
  type: number
  amount: number
  payee: string
  sortCode: string
  accountNumber: string
  reference: string
  date: Date | null
  /** The most that may be paid in a period, of payments that vary. */
  limits: { Amount: number; PeriodType: number; SortOrder: number }[]
}

const usual: ProviderRequest = {
  type: AuthType.AccountAuthorisation,
  provider: 'Pennywise Budgets',
  fourthParty: '',
  home: PROVIDER_HOME,
  payment: null,
  isRenewal: false,
  isFixedAccount: false,
  isLate: false,
  expires: inDays(90),
}

function paying(type: number, amount: number, rest: Partial<Payment> = {}): ProviderRequest {
  const payee = { payee: 'Copper Beech Cycles', sortCode: '30-96-26', accountNumber: '60217744', reference: 'CB-20418' }
  const payment = { type, amount, ...payee, date: null, limits: [], ...rest }
  return { ...usual, type: AuthType.PaymentInitiation, provider: 'Cardwell Payments', payment, expires: null }
}

const recurring = {
  ...paying(PaymentType.DomesticVrpPayment, 150, {
    payee: 'Alex Fenwick',
    sortCode: SORT_CODE,
    accountNumber: '62019485',
    reference: 'SWEEP',
    limits: [
      { Amount: 200, PeriodType: PeriodType.Month, SortOrder: 1 },
      { Amount: 1500, PeriodType: PeriodType.Year, SortOrder: 2 },
    ],
  }),
  provider: 'Sweepwell',
  expires: inMonths(12),
}

/** By the end of the provider's link. */
const requests: Record<string, ProviderRequest> = {
  accounts: usual,
  'accounts-renewed': { ...usual, isRenewal: true },
  'accounts-open-ended': { ...usual, provider: 'Openharbour', fourthParty: 'Tallow & Wick Accountants', expires: null },
  'accounts-strange': { ...usual, provider: '<img src=x onerror=alert(1)> & Sons {1} $&' },
  'accounts-to-app': { ...usual, home: 'pennywise://back' },
  funds: { ...usual, type: AuthType.FundsConfirmation, provider: 'Cardwell Payments', expires: inMonths(12) },
  payment: paying(PaymentType.SingleImmediatePayment, 48.5),
  'payment-fixed': { ...paying(PaymentType.SingleImmediatePayment, 2900), isFixedAccount: true },
  'payment-late': { ...paying(PaymentType.SingleImmediatePayment, 48.5), isFixedAccount: true, isLate: true },
  'payment-blocked': paying(PaymentType.SingleImmediatePayment, 310.08),
  'payment-doubted': paying(PaymentType.SingleImmediatePayment, 310.09),
  'payment-scheduled': paying(PaymentType.DomesticScheduledPayment, 120, { date: inDays(12) }),
  'standing-order': paying(PaymentType.DomesticStandingOrder, 25, { date: inDays(5) }),
  recurring,
  'recurring-renewed': { ...recurring, isRenewal: true },
  chaps: paying(PaymentType.ChapsPayment, 12_500),
  'balance-transfer': paying(PaymentType.CreditCardBalanceTransfer, 600, {
    payee: 'Alex Fenwick',
    accountNumber: '****7062',
  }),
  unknown: { ...usual, type: AuthType.Unknown },
}

/** Those that are no longer good, with the message that says so. */
const refused: Record<string, string> = { used: 'CM027', expired: 'CM034' }

export const providerLinks = [...Object.keys(requests), ...Object.keys(refused)].map((name) => ASKS + name)

/** Where an address leads in one step: a provider's link to the society's pages, and the way back to the provider. */
export function redirectOf(url: string): string {
  return url.startsWith(ASKS) ? AUTHORISATION_PAGES + url.slice(ASKS.length) : url
}

/** Reads what the society's own pages were opened for. */
export function requestAt(address: string): ProviderRequest {
  const name = address.startsWith(AUTHORISATION_PAGES) ? address.slice(AUTHORISATION_PAGES.length) : ''
  if (!Object.hasOwn(requests, name)) throw new Refusal(refused[name] ?? 'CM102')
  return requests[name]!
}
