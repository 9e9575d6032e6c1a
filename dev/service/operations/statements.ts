/*
 * Builds the answers about what has happened on an account: period, card, loan and mortgage
 * statements, merchant details, pending payments, past rates and interest by tax year. A handler
 * finds the account with `accountAt` and hands it to a builder, which for full statements is
 * chosen by account group. Period, card and mortgage builders get their movements from
 * `transactionsOf`, so they share one rule for where a period ends. Most dates are reckoned from
 * today, so the same request can get another answer on another day.
 */
import { monthDifference } from '#framework/calendar'
import type { CreditCardModel } from '#model/accounts/credit-card'
import type {
  InterestAndTaxModel,
  InterestRateHistoryModel,
  InterestTaxPaidProductModel,
} from '#model/accounts/interest'
import type {
  EnrichedTransactionsExtendedResponseModel,
  EnrichedTransactionsInitialResponseModel,
} from '#model/accounts/merchant'
import type { MortgageModel } from '#model/accounts/mortgage'
import type { PersonalLoanModel } from '#model/accounts/personal-loan'
import type { CardSavingsAndCurrentAccountModel } from '#model/accounts/statement'
import type { PendingTransactionListModel, TransactionModel } from '#model/accounts/transaction'
import { writeDate } from '#screen/dates'
import { BadRequest, type Fields } from '../fields'
import { inDays, inMonths, lastTaxYearEnd, nextDay } from '../member/days'
import type { Account, AccountGroup, Member } from '../member/member'
import { merchants } from '../member/merchants'
import {
  accountsIn,
  availableOn,
  balanceOf,
  isaAllowanceLeft,
  nameOf,
  roundUps,
  statementOf,
  sum,
} from '../member/money'
import type { Answer, Operations } from '../operation'
import { accountAt, balanceSent } from './accounts'

/**
 * The day of the month on which a card's statement closes. It still belongs to that statement; the
 * next one begins on the 10th.
 */
const STATEMENT_DAY = 9
/** Of a card, by Direct Debit. */
const PAYMENT_DAY = 14
/**
 * One closing date a month, so the list reaches back over twelve months.
 */
const STATEMENTS_KEPT = 12
/** The share of a card's balance that has to be paid each month, and the least that is. */
const MINIMUM_PAYMENT = { share: 0.02, least: 25 }
/**
 * Every loan is taken to run this long, and `loanStatement` subtracts the months since opening: 14
 * months in, 46 remain.
 */
const LOAN_MONTHS = 60
/**
 * Added to the year of opening: a mortgage opened in 2015 is redeemed in July 2051.
 */
const MORTGAGE_YEARS = 36
/**
 * 480 keys pass in one call; 481 are refused as a bad request.
 */
const MOST_MERCHANTS = 480

/**
 * What the builders have in common. TypeScript accepts a function with fewer parameters here, so
 * `loanStatement`, which needs only the account, fits as it is.
 */
type Statement = (account: Account, fields: Fields, member: Member) => unknown

/**
 * A Record over `AccountGroup` has to name every group, so a new group won't compile until it has
 * a builder. The builders are function declarations and therefore hoisted, which lets the table
 * name them before they appear.
 */
const STATEMENTS: Record<AccountGroup, Statement> = {
  CurrentAccount: periodStatement,
  CardSavings: periodStatement,
  NonCardSavings: periodStatement,
  TaxFreeSavings: periodStatement,
  Keepwell: periodStatement,
  CreditCard: cardStatement,
  PersonalLoan: loanStatement,
  Mortgage: mortgageStatement,
}

export const statements = {
  'Accounts/Statement/GetFullStatement': (fields, member) => {
    const account = accountAt(fields, member, 'AccountIndex')
    return STATEMENTS[account.group](account, fields, member)
  },

  'Accounts/Statement/GetMiniStatement': (fields, member) => {
    const account = accountAt(fields, member, 'AccountIndex')
    // A card's short statement holds what came after its last closing date. Every other group gets
    // the period statement, loans and mortgages included.
    return account.group === 'CreditCard' ? recentOnCard(account) : periodStatement(account, fields, member)
  },

  'Accounts/PersonalLoanStatement/GetPersonalLoanStatement': (fields, member) =>
    loanStatement(accountAt(fields, member, 'AccountIndex')),

  'Accounts/Statement/GetMortgageServicingHubUrl': () => 'https://mortgages.quillmarsh.example/?token=desk',

  'Accounts/Statement/GetEnrichedTransactionsInitialDetails': (
    fields,
  ): Answer<EnrichedTransactionsInitialResponseModel> => {
    const keys = fields.texts('Keys')
    if (keys.length > MOST_MERCHANTS) throw new BadRequest(`${keys.length} merchants are too many for one call.`)
    // A key without a known merchant is left out and doesn't fail the call, so the answer can hold
    // fewer entries than were asked for. Entries go by the full key, so two payments at one shop
    // give two entries with the same merchant.
    const known = keys.flatMap((key) => {
      const merchant = merchants[shopOf(key)]
      if (!merchant) return []
      return [[key, { LogoURL: merchant.logo, MerchantName: merchant.name, Website: merchant.website }] as const]
    })
    return { EnrichedTransactions: Object.fromEntries(known) }
  },

  'Accounts/Statement/GetEnrichedTransactionsExtendedDetails': (
    fields,
  ): Answer<EnrichedTransactionsExtendedResponseModel> => {
    const merchant = merchants[shopOf(fields.text('key'))]
    // A single unknown key fails the call, unlike in the batch above, which skips it.
    if (!merchant) throw new BadRequest(`Nobody knows a merchant "${fields.text('key')}".`)
    const { address, phone, position } = merchant
    // A merchant without a position gets null for both coordinates: the empty array leaves both
    // names to their defaults.
    const [Latitude = null, Longitude = null] = position ?? []
    return { Address: address, Phone: phone, Latitude, Longitude }
  },

  'Accounts/PendingTransactions/GetPendingTransactions': (fields, member): Answer<PendingTransactionListModel> => {
    const account = accountAt(fields, member, 'AccountIndex')
    // The total keeps the signs. On a current account without a joint holder, -4.10 and 60 make
    // 55.90.
    const pending = pendingOn(account)
    return {
      AccountNumber: account.number,
      PendingTransactionTotalAmount: sum(...pending.map(({ PendingAmount }) => PendingAmount)),
      TransactionList: pending,
    }
  },

  'Accounts/InterestRateHistory/GetInterestRateHistory': (fields, member): Answer<InterestRateHistoryModel> => {
    const { rate } = accountAt(fields, member)
    // Each change is taken off today's rate, not off the entry before it. A rate of 4 gives 4,
    // 3.8, 3.55 and 3.9, dated on the 1st of the month 2, 7, 12 and 17 months ago.
    return {
      InterestPaidDate: inMonths(-1, 26),
      RateHistory: [0, 0.2, 0.45, 0.1].map((change, index) => ({
        Rate: sum(rate, -change),
        RateChangeDate: writeDate(inMonths(-5 * index - 2, 1)),
      })),
    }
  },

  'Accounts/ViewInterestAndTaxPaid/GetInterestAndTaxPaid': (_fields, member): Answer<InterestAndTaxModel> => {
    const end = lastTaxYearEnd()
    // Months count from 0, so this is 6 April of the year before. For a tax year that ended in
    // April 2025 it gives 6 April 2024.
    const start = new Date(end.getFullYear() - 1, 3, 6)
    const paid = (...groups: AccountGroup[]) => interestPaid(accountsIn(member, ...groups), start, end)
    return {
      FinancialYearStartDate: start,
      FinancialYearEndDate: end,
      InterestAndTaxForNonTaxFree: paid('CardSavings', 'NonCardSavings'),
      InterestAndTaxForTaxFree: paid('TaxFreeSavings'),
    }
  },
} satisfies Operations

/** Each payment by card has a key of its own. */
const shopOf = (key: string) => key.split('-')[0]!

/** The last month unless the application asks for a period. */
function periodStatement(account: Account, fields: Fields, member: Member): Answer<CardSavingsAndCurrentAccountModel> {
  // Either end can be left out on its own. The order is checked after the defaults are in, so a
  // start in the future without an end is refused too. Equal dates pass and give a statement of
  // one day.
  const StartDate = fields.optional.date('StartDate') ?? inMonths(-1)
  const EndDate = fields.optional.date('EndDate') ?? inDays(0)
  if (StartDate > EndDate) throw new BadRequest('A statement begins before it ends.')
  const isIsa = account.group === 'TaxFreeSavings'
  const isCurrent = account.group === 'CurrentAccount'
  // Worked out over all the member's accounts, not just this one, and sent in both allowance
  // fields. Other groups get null, not 0, which would read as an allowance used up.
  const isaAllowance = isIsa ? isaAllowanceLeft(member.accounts) : null
  // The order of the spreads matters: `account.statement` comes last, so whatever it holds
  // replaces the values worked out here.
  return {
    ...common(account),
    AccountAnniversaryDate: isCurrent ? null : nextAnniversary(account),
    AccountInterestRateGross: isCurrent ? null : account.rate,
    AccountInterestRateShowNet: false,
    CurrentAccountPendingTransactionCount: isCurrent ? pendingOn(account).length : 0,
    CustomerRemainingIsaSubsForCurrentTaxYear: isaAllowance,
    CustomerTotalRemainingIsaAllowanceForCurrentTaxYear: isaAllowance,
    CustomerUnpaidWithdrawalsForCurrentTaxYear: isIsa ? 0 : null,
    EligibleForOverdraft: isCurrent,
    StartDate,
    EndDate,
    IsRegularSavings: false,
    PendingTransactionsAvailable: isCurrent,
    RateTiers: [],
    RoundupDetails: isCurrent
      ? {
          Amount: roundUps(account, member.roundUpsFrom),
          TapStashConfigured: member.tapStash?.source === account.index,
        }
      : null,
    TerminateTransaction: false,
    Transactions: transactionsOf(account, StartDate, EndDate),
    TransferOutAllowed: !isCurrent,
    ...account.statement,
  }
}

/**
 * Shared by period and card statements. The mortgage and loan builders set their own fields and
 * don't use it.
 */
function common(account: Account) {
  return {
    AccountBalance: balanceOf(account),
    AccountIndex: account.index,
    AvailableBalance: availableOn(account),
    CacheDateId: 1,
    CurrentDate: inDays(0),
    MinCacheDateId: 0,
    OnlineStatementOnly: account.paperless,
  }
}

/** A period includes the whole of its last day. */
function transactionsOf(account: Account, from: Date, to: Date): Answer<TransactionModel>[] {
  // For a period ending on 9 May, this reaches to one millisecond before 10 May; without it,
  // payments made during the 9th would be missing. The key joins merchant and transaction id with
  // a hyphen, and `shopOf` keeps what stands before the first one, so a merchant's id must not
  // contain a hyphen itself.
  return statementOf(account, from, new Date(inDays(1, to).getTime() - 1)).map((transaction) => ({
    AdditionalData: transaction.details,
    Amount: transaction.amount,
    Date: transaction.date,
    EnrichedInformation: transaction.merchant
      ? { CanEnhance: true, Key: `${transaction.merchant}-${transaction.id}` }
      : null,
    Heading: transaction.heading,
    Location: transaction.place,
    RunningBalance: transaction.balance,
  }))
}

/**
 * Pending payments follow from the group and the joint holder and aren't stored on the account.
 * The statements count this same list, so their counts agree with what GetPendingTransactions
 * sends. Groups other than cards and current accounts have none.
 */
function pendingOn({ group, jointHolder }: Account) {
  const payment = (Title: string, PendingAmount: number, PendingTransactionType: string) => ({
    Title,
    PendingAmount,
    PendingTransactionType,
    TransactionDate: inDays(-1),
  })
  if (group === 'CreditCard') return [payment('LANTERN CINEMA', -17.5, 'Credit card')]
  if (group !== 'CurrentAccount') return []
  if (jointHolder) return [payment('MARSH & MOOR GROCERS', -71.85, 'Visa Debit')]
  return [
    payment('COPPERLEAF COFFEE', -4.1, 'Visa Debit'),
    { ...payment('Cheque 000104', 60, 'Cheque'), DueDate: inDays(2) },
  ]
}

/**
 * Movements since the last closing date. `statementDates` always gives twelve dates, so the
 * default for `latest` only satisfies the type checker. With a latest statement of 9 May, the next
 * one is due on 9 June and the payment on 14 June.
 */
function recentOnCard(account: Account): Answer<CreditCardModel> {
  const [latest = inMonths(-1, STATEMENT_DAY)] = statementDates()
  return {
    ...common(account),
    AccountNextPaymentDueDate: inMonths(1, PAYMENT_DAY, latest),
    AccountNextStatementDate: inMonths(1, STATEMENT_DAY, latest),
    AvailableStatementDates: statementDates().map((Date) => ({ Date })),
    LatestStatementAvailable: true,
    PanLastFour: account.number.slice(-4),
    PendingTransactionCount: pendingOn(account).length,
    PendingTransactionsAvailable: true,
    StatementCreditLimitAmount: account.limit,
    Transactions: transactionsOf(account, inDays(1, latest), inDays(0)),
  }
}

/** One past statement of a card: the latest, unless another is asked for. */
function cardStatement(account: Account, fields: Fields): Answer<CreditCardModel> {
  const date = fields.optional.date('statementDate') ?? statementDates()[0] ?? inDays(0)
  // The closing date a month earlier. A statement of 9 May covers 10 April to 9 May, so
  // neighbouring statements neither overlap nor leave a gap.
  const before = inMonths(-1, STATEMENT_DAY, date)
  const transactions = transactionsOf(account, inDays(1, before), date)
  // A card's balance is negative while money is owed, so the sign is turned: -240 becomes 240. The
  // first entry of `statementOf` is taken as the newest one up to `at`; a card without movements
  // by then falls back on its opening balance.
  const owed = (at: Date) => -(statementOf(account, new Date(0), at)[0]?.balance ?? account.openingBalance)
  const balance = owed(date)
  // The comparison reads as `(amount > 0) === isPayment`: true picks the money paid in, false the
  // rest. Purchases of -20 and -5.50 come out as 25.50.
  const total = (isPayment: boolean) =>
    Math.abs(sum(...transactions.map(({ Amount }) => Amount ?? 0).filter((amount) => amount > 0 === isPayment)))
  // `recentOnCard` is spread first so that `Transactions` below can replace its newer movements
  // with those of this statement. The minimum payment is 2% of the balance but at least 25, and no
  // more than the balance: 2,000 asks for 40, 600 for 25 and 18 for 18.
  return {
    ...recentOnCard(account),
    StatementBalanceFromPreviousStatementAmount: owed(before),
    StatementCashRewardsCurrentMonthAmount: 0,
    StatementCashRewardsCurrentTotalAmount: 0,
    StatementCommissionFreeForeignUsageAllowanceAmount: 0,
    StatementDate: date,
    StatementEstimatedInterestAmount: sum((balance * account.rate) / 1200),
    StatementInterestChargedAmount: 0,
    StatementMinimumPaymentAmount: Math.min(
      balance,
      sum(Math.max(MINIMUM_PAYMENT.least, balance * MINIMUM_PAYMENT.share)),
    ),
    StatementNewTransactionsAmount: total(false),
    StatementPaymentDueDate: inMonths(1, PAYMENT_DAY, date),
    StatementPaymentsAndCreditsAmount: total(true),
    StatementTotalAmountPayable: balance,
    StatementTotalBalanceAmount: balance,
    Transactions: transactions,
  }
}

/**
 * Newest first, which both card builders rely on when they take the first entry. This month's date
 * counts only once the day is over: on 9 May the list begins with 9 April, on 10 May with 9 May.
 */
function statementDates(): Date[] {
  const latest = inDays(0).getDate() > STATEMENT_DAY ? 0 : -1
  return Array.from({ length: STATEMENTS_KEPT }, (_, ago) => inMonths(latest - ago, STATEMENT_DAY))
}

/** A calendar year, up to today. */
function mortgageStatement(account: Account, fields: Fields): Answer<MortgageModel> {
  // Only the year of the date asked for counts; its month and day are ignored.
  const year = (fields.optional.date('statementDate') ?? inDays(0)).getFullYear()
  const StartDate = new Date(year, 0, 1)
  // The earlier of 31 December and today, so a past year is shown whole and the current one stops
  // at today.
  const EndDate = new Date(Math.min(new Date(year, 11, 31).getTime(), inDays(0).getTime()))
  const transactions = transactionsOf(account, StartDate, EndDate).map((one) => ({
    ...one,
    Heading: `${one.Heading}, ${one.Date?.toLocaleString('en-GB', { month: 'long' })}`,
  }))
  // Credits and debits are split by sign. A movement of zero, or without an amount, is in neither
  // list.
  const CreditTransactions = transactions.filter(({ Amount }) => (Amount ?? 0) > 0)
  // The balance one millisecond before a day begins. Asked for the day after `EndDate`, it takes
  // in the whole last day, so the closing balance of one full year is the opening balance of the
  // next.
  const balanceBefore = (day: Date) =>
    statementOf(account, new Date(0), new Date(day.getTime() - 1))[0]?.balance ?? account.openingBalance
  return {
    AccountBalance: balanceOf(account),
    AccountIndex: account.index,
    ClosingBalance: balanceBefore(inDays(1, EndDate)),
    CreditTotal: sum(...CreditTransactions.map(({ Amount }) => Amount ?? 0)),
    CreditTransactions,
    CurrentDate: inDays(0),
    DebitTransactions: transactions.filter(({ Amount }) => (Amount ?? 0) < 0),
    StartDate,
    EndDate,
    InterestRates: [{ GrossInterestRate: account.rate, RateChangedDate: `${year}-01-01T00:00:00` }],
    OpeningBalance: balanceBefore(StartDate),
    OverpaymentAmount: 0,
    RedemptionMonthAndYear: `July ${account.opened.getFullYear() + MORTGAGE_YEARS}`,
    RepaymentMethod: 'Repayment',
  }
}

/**
 * Positive amounts are the repayments, and the last in stored order gives the monthly amount. A
 * loan without a repayment yet has none to show, so the field is undefined.
 */
function loanStatement(account: Account): Answer<PersonalLoanModel> {
  const repayments = account.transactions.filter(({ amount }) => amount > 0)
  return {
    AccountBalance: balanceSent(account),
    AccountIndex: account.index,
    APR: account.rate * 10_000,
    CurrentDate: inDays(0),
    MonthlyRepaymentAmount: repayments.at(-1)?.amount,
    NextRepaymentDueDate: nextDay(account.opened.getDate()),
    OriginalLoanAmount: account.limit,
    OriginalTerm: LOAN_MONTHS,
    RemainingTerm: LOAN_MONTHS - monthDifference(account.opened, inDays(0)),
  }
}

/**
 * Interest is looked up, not calculated: movements headed exactly 'Interest', with both end dates
 * included. Another heading would drop out of the totals without an error. Net equals gross
 * because the tax is set to 0, and an account that earned nothing is still listed.
 */
function interestPaid(accounts: Account[], from: Date, to: Date) {
  const products = accounts.map((account): Answer<InterestTaxPaidProductModel> => {
    const paid = account.transactions.filter(
      ({ heading, date }) => heading === 'Interest' && date >= from && date <= to,
    )
    const interest = sum(...paid.map(({ amount }) => amount))
    return {
      AccountGroupType: account.group,
      AccountNumber: account.number,
      AccountTaxStatus: 1,
      Description: nameOf(account),
      LastTaxYearGrossInterest: interest,
      LastTaxYearNetInterest: interest,
      LastYearTaxPaid: 0,
    }
  })
  const total = sum(...products.map(({ LastTaxYearGrossInterest }) => LastTaxYearGrossInterest ?? 0))
  return {
    ProductDetails: products,
    PrevTaxYearGrossInterestPaid: total,
    PrevTaxYearNetInterestPaid: total,
    PrevTaxYearTaxPaid: 0,
  }
}

/**
 * An anniversary that falls today counts as past. For an account opened on 3 March, 2 March 2025
 * gives 3 March 2025, and 3 March 2025 gives 3 March 2026.
 */
function nextAnniversary({ opened }: Account): Date {
  const today = inDays(0)
  const thisYears = new Date(today.getFullYear(), opened.getMonth(), opened.getDate())
  return thisYears > today ? thisYears : new Date(today.getFullYear() + 1, opened.getMonth(), opened.getDate())
}
