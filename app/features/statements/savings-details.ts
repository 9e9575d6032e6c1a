/*
 * Turns a savings statement from the service into labelled rows for the screen. savingsDetails
 * collects interest, portfolio and withdrawal rows and puts a group into its result only if it has
 * something in it, so merging the result into a view model leaves the other groups as they were.
 * The interest rows come from the gross rate, the net rate flag and a table of dates. Rate tiers
 * are passed on raw, and tierRows words them separately. The order of the tables below is the
 * order of the rows.
 */
import { content } from '#framework/cms'
import { accessibleAmountRange, amount, amountRange } from '#framework/formatters/amounts'
import { date } from '#framework/formatters/dates'
import { percentage } from '#framework/formatters/percentages'
import type { AccountModel } from '#model/accounts/account'
import type { CardSavingsAndCurrentAccountModel, RateTierModel } from '#model/accounts/statement'
import type { Wording } from '#screen/fields'

/** A line of a savings account's details: what it is, the value, and perhaps a note. */
export interface Detail {
  column1: Wording
  /**
   * A plain number is a count, where 0 is worth showing.
   */
  column2: Wording | number
  column3?: Wording
}

type Statement = CardSavingsAndCurrentAccountModel
/**
 * The keys of the statement whose type admits a Date, also those that may be null. A field of
 * another type in the table below fails to compile.
 */
type DateField = {
  [K in keyof Statement['data']]: Date extends Statement['data'][K] ? K : never
}[keyof Statement['data']]

/** What the service sends for "none" and for "never". */
const NONE = new Date(2001, 0, 1).getTime()
/**
 * Months count from 0, so 11 is December. Both marks are local midnights and match only dates read
 * as local midnights too.
 */
const NEVER = new Date(9999, 11, 31).getTime()

/**
 * The third entry lists the timestamps that count as no date for that field alone.
 */
const dates: readonly [label: string, field: DateField, meaningless?: readonly number[]][] = [
  ['Anniversary date', 'AccountAnniversaryDate'],
  ['Bonus expiry date', 'BonusExpiryDate', [NONE]],
  ['Account bond current start date', 'AccountBondCurrentStartDate', [NONE]],
  ['Account funding window end date', 'SavingsAccountFundingEndDate', [NONE]],
  ['Preferential interest expiry date', 'PreferentialPeriodEndDate', [NONE, NEVER]],
]

const withdrawals = [
  ['Withdrawals allowed', 'AccountWithdrawalsAllowed'],
  ['Withdrawals made', 'AccountWithdrawalsMade'],
  ['Withdrawals remaining', 'AccountWithdrawalsRemaining'],
] as const

const allowances = [
  ['Total funds that can be paid into a Quillmarsh Cash ISA', 'CustomerTotalRemainingIsaAllowanceForCurrentTaxYear'],
  ['Unrepaid withdrawals in this tax year', 'CustomerUnpaidWithdrawalsForCurrentTaxYear'],
  ['Your remaining ISA allowance this tax year', 'CustomerRemainingIsaSubsForCurrentTaxYear'],
] as const

/** What a statement says about a savings account, but for what it leaves open: there, what was known before stays. */
export function savingsDetails(statement: Statement, account: AccountModel) {
  const interestDetails = interestOf(statement)
  const portfolioDetails = isIsa(account)
    ? allowances.map(([column1, field]): Detail => ({ column1, column2: amount(statement[field]) }))
    : []
  // Null means that the service didn't say; 0 passes and is shown.
  const withdrawalDetails = withdrawals
    .filter(([, field]) => statement[field] !== null)
    .map(([column1, field]): Detail => ({ column1, column2: statement[field]! }))
  const { AccountInterestRateShowNet, RateTiers } = statement
  // An empty group gives 0, and spreading 0 adds no key. The net flag is compared with null
  // because false is an answer that must get through.
  return {
    ...(interestDetails.length && { interestDetails }),
    ...(portfolioDetails.length && { portfolioDetails }),
    ...(withdrawalDetails.length && { withdrawalDetails }),
    ...(AccountInterestRateShowNet !== null && { accountInterestRateShowNet: AccountInterestRateShowNet }),
    ...(RateTiers.length && { rateTiers: RateTiers }),
  }
}

const isIsa = ({ AccountGroupType, AccountType }: AccountModel) =>
  AccountGroupType === 'TaxFreeSavings' && AccountType !== 'CTFMaturityISA'

function interestOf(statement: Statement): Detail[] {
  const { AccountInterestRateGross: gross, AccountInterestRateShowNet: showsNet } = statement
  const details: Detail[] = []
  if (gross !== null) {
    // A rate of 0 reads '0.00%' with an empty note; only one below 0 takes both texts from the
    // content.
    const [column2, column3] = gross < 0 ? [content('BACT0548'), content('BACT0547')] : [percentage(gross), '']
    details.push({ column1: 'Gross interest rate', column2, column3 })
  }
  if (showsNet) details.push({ column1: 'Net interest rate', column2: content('BACT0388') })
  // Without a list of its own, a date is left out only when it is null.
  for (const [column1, field, meaningless = []] of dates) {
    const day = statement[field] as Date | null
    if (day && !meaningless.includes(day.getTime())) details.push({ column1, column2: date(day) })
  }
  return details
}

/** The rates of a tiered account by balance, and how they are said. */
export const tierRows = (tiers: readonly RateTierModel[]) =>
  tiers.map(({ FloorAmount, CeilAmount, InterestRate }) => {
    const column2 = percentage(InterestRate)
    return {
      column1: amountRange(FloorAmount, CeilAmount),
      column2,
      screenReaderDescription: `${accessibleAmountRange(FloorAmount, CeilAmount)} ${column2}`,
    }
  })
