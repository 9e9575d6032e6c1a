import { boolean, dateTime, decimal, integer, json, listOf, nullable, type Plain, record } from '#screen/record'
import { TransactionModel } from './transaction'

/** The statement of a current or savings account. */
export class CardSavingsAndCurrentAccountModel extends record(
  'Quillmarsh.model.Accounts.CardSavingsAndCurrentAccountModel',
  {
    AccountAnniversaryDate: nullable(dateTime),
    AccountBalance: nullable(decimal),
    AccountBondCurrentStartDate: nullable(dateTime),
    AccountIndex: integer,
    AccountInterestRateGross: nullable(decimal),
    AccountInterestRateShowNet: boolean,
    AccountMaturityDate: nullable(dateTime),
    AccountOriginalInvestmentDate: nullable(dateTime),
    AccountWithdrawalsAllowed: nullable(integer),
    AccountWithdrawalsMade: nullable(integer),
    AccountWithdrawalsRemaining: nullable(integer),
    AvailableBalance: nullable(decimal),
    BonusExpiryDate: nullable(dateTime),
    CacheDateId: integer, // names the set under which this answer's merchant details are cached
    CurrentAccountPendingTransactionCount: integer,
    CurrentDate: dateTime,
    CustomerRemainingIsaSubsForCurrentTaxYear: nullable(decimal),
    CustomerTotalRemainingIsaAllowanceForCurrentTaxYear: nullable(decimal),
    CustomerUnpaidWithdrawalsForCurrentTaxYear: nullable(decimal),
    EligibleForOverdraft: boolean,
    EndDate: dateTime,
    IsRegularSavings: boolean,
    MinCacheDateId: integer, // cached merchant details up to this set are out of date
    OnlineStatementOnly: boolean,
    PendingTransactionsAvailable: boolean,
    PreferentialPeriodEndDate: nullable(dateTime),
    RateTiers: listOf(() => RateTierModel),
    RoundupDetails: nullable(json<Plain<RoundupDetailsModel>>()),
    SavingsAccountFundingEndDate: nullable(dateTime),
    StartDate: dateTime,
    TerminateTransaction: boolean, // the request was judged too risky: nothing of the statement may be shown
    Transactions: listOf(() => TransactionModel),
    TransferOutAllowed: boolean,
  },
  'AccountIndex',
) {}

/** One balance band of a tiered savings rate. */
export class RateTierModel extends record('Quillmarsh.model.Accounts.RateTierModel', {
  CeilAmount: nullable(decimal), // null in the open-ended top band
  FloorAmount: decimal,
  InterestRate: nullable(decimal),
}) {}

/** The round-ups a member can move to savings. */
export class RoundupDetailsModel extends record('Quillmarsh.model.Accounts.RoundupDetailsModel', {
  Amount: decimal,
  TapStashConfigured: boolean,
}) {}

/** A statement of any kind of account. */
export class StatementModel extends record(
  'Quillmarsh.model.Accounts.StatementModel',
  {
    AccountBalance: nullable(decimal),
    AccountIndex: integer,
    AvailableBalance: nullable(decimal),
    CurrentDate: dateTime,
    Transactions: listOf(() => TransactionModel),
  },
  'AccountIndex',
) {}
