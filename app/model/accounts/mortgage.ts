import { dateTime, decimal, integer, listOf, nullable, record, text } from '#screen/record'
import { TransactionModel } from './transaction'

/** A mortgage statement; a year of it at a time. */
export class MortgageModel extends record(
  'Quillmarsh.model.Accounts.MortgageModel',
  {
    AccountBalance: nullable(decimal),
    AccountIndex: integer,
    AvailableBalance: nullable(decimal),
    ClosingBalance: decimal,
    CreditTotal: decimal,
    CreditTransactions: listOf(() => TransactionModel),
    CurrentDate: dateTime,
    DebitTransactions: listOf(() => TransactionModel),
    EndDate: dateTime,
    InterestRates: listOf(() => MortgageRateModel),
    OpeningBalance: decimal,
    OverpaymentAmount: nullable(decimal),
    RedemptionMonthAndYear: text,
    RepaymentMethod: text,
    StartDate: dateTime,
    Transactions: listOf(() => TransactionModel),
  },
  'AccountIndex',
) {}

/** A change of a mortgage's interest rate. */
export class MortgageRateModel extends record('Quillmarsh.model.Accounts.MortgageRateModel', {
  GrossInterestRate: decimal,
  RateChangedDate: text, // a text, unlike other dates
}) {}
