import { boolean, dateTime, decimal, integer, listOf, nullable, record, text } from '#screen/record'
import { TransactionModel } from './transaction'

/** The recent transactions of a credit card, or one of its past statements. */
export class CreditCardModel extends record(
  'Quillmarsh.model.Accounts.CreditCardModel',
  {
    AccountBalance: nullable(decimal),
    AccountId: text,
    AccountIndex: integer,
    AccountNextPaymentDueDate: nullable(dateTime),
    AccountNextStatementDate: nullable(dateTime),
    AvailableBalance: nullable(decimal),
    AvailableStatementDates: listOf(() => StatementDateModel),
    CacheDateId: integer, // names the set under which this answer's merchant details are cached
    CurrentDate: dateTime,
    LatestStatementAvailable: boolean,
    MinCacheDateId: integer, // cached merchant details up to this set are out of date
    OnlineStatementOnly: boolean,
    PanLastFour: text,
    PendingTransactionCount: integer,
    PendingTransactionsAvailable: boolean,
    StatementBalanceFromPreviousStatementAmount: decimal,
    StatementCashRewardsCurrentMonthAmount: decimal,
    StatementCashRewardsCurrentTotalAmount: decimal,
    StatementCommissionFreeForeignUsageAllowanceAmount: decimal,
    StatementCreditLimitAmount: decimal,
    StatementDate: dateTime,
    StatementEstimatedInterestAmount: decimal,
    StatementInterestChargedAmount: decimal,
    StatementMinimumPaymentAmount: decimal,
    StatementNewTransactionsAmount: decimal,
    StatementPaymentDueDate: dateTime,
    StatementPaymentsAndCreditsAmount: decimal,
    StatementTotalAmountPayable: decimal,
    StatementTotalBalanceAmount: decimal,
    Transactions: listOf(() => TransactionModel),
  },
  'AccountIndex',
) {}

/** The date of a past statement. */
export class StatementDateModel extends record('Quillmarsh.model.Accounts.StatementDateModel', {
  Date: dateTime,
}) {}
