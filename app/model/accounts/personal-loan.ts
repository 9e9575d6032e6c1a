import { dateTime, decimal, integer, listOf, nullable, record } from '#screen/record'
import { TransactionModel } from './transaction'

/** What is left of a personal loan. */
export class PersonalLoanModel extends record(
  'Quillmarsh.model.Accounts.PersonalLoanModel',
  {
    AccountBalance: nullable(decimal),
    AccountIndex: integer,
    APR: decimal, // in ten-thousandths of a per cent
    AvailableBalance: nullable(decimal),
    CurrentDate: dateTime,
    MonthlyRepaymentAmount: decimal,
    NextRepaymentDueDate: dateTime,
    OriginalLoanAmount: decimal,
    OriginalTerm: integer, // months
    PPIPremium: nullable(decimal),
    RemainingTerm: integer, // months
    Transactions: listOf(() => TransactionModel),
  },
  'AccountIndex',
) {}
