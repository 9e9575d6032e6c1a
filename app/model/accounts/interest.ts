import { dateTime, decimal, integer, json, jsonList, nullable, type Plain, record, text } from '#screen/record'
import { accountKind } from './kind'

/** The rates a savings account has paid. */
export class InterestRateHistoryModel extends record('Quillmarsh.model.Accounts.InterestRateHistoryModel', {
  InterestPaidDate: dateTime,
  RateHistory: jsonList<{ RateChangeDate: string; Rate: number }>(),
}) {}

/** Interest earned and tax paid in the last tax year. */
export class InterestAndTaxModel extends record('Quillmarsh.model.Accounts.InterestAndTaxModel', {
  FinancialYearEndDate: dateTime,
  FinancialYearStartDate: dateTime,
  InterestAndTaxForNonTaxFree: nullable(json<InterestAndTaxTotals>()),
  InterestAndTaxForTaxFree: nullable(json<InterestAndTaxTotals>()),
}) {}

interface InterestAndTaxTotals {
  ProductDetails: Plain<InterestTaxPaidProductModel>[]
  PrevTaxYearGrossInterestPaid: number
  PrevTaxYearTaxPaid: number
  PrevTaxYearNetInterestPaid: number
}

/** One account's interest and tax in the last tax year. */
export class InterestTaxPaidProductModel extends record('Quillmarsh.model.Accounts.InterestTaxPaidProductModel', {
  AccountGroupType: accountKind,
  AccountNumber: text,
  AccountTaxStatus: integer, // 0 to 3, each with a content text of its own
  Description: text,
  LastTaxYearGrossInterest: decimal,
  LastTaxYearNetInterest: decimal,
  LastYearTaxPaid: decimal,
}) {}
