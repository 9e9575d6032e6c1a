import { boolean, dateTime, decimal, json, listOf, nullable, type Plain, record, text } from '#screen/record'

/** One transaction of a statement. */
export class TransactionModel extends record('Quillmarsh.model.Accounts.TransactionModel', {
  AdditionalData: text,
  Amount: decimal,
  Date: dateTime,
  EnrichedInformation: nullable(json<Plain<EnrichedInformationModel>>()),
  Heading: text,
  Location: text,
  RunningBalance: decimal,
}) {}

/** Links a transaction to the details of its merchant. */
export class EnrichedInformationModel extends record('Quillmarsh.model.Accounts.EnrichedInformationModel', {
  CanEnhance: boolean,
  Key: text,
}) {}

/** The same link under the name of the data's provider. */
export class SnowdropInformationModel extends record('Quillmarsh.model.Accounts.SnowdropInformationModel', {
  CanEnhance: boolean,
  Key: text,
}) {}

/** A provider's key with its date flag. */
export class TransactionSnowdropInformationModel extends record(
  'Quillmarsh.model.Accounts.TransactionSnowdropInformationModel',
  {
    DateFlag: boolean,
    SnowdropKey: text,
  },
) {}

/** Payments on their way into or out of an account. */
export class PendingTransactionListModel extends record('Quillmarsh.model.Accounts.PendingTransactionListModel', {
  AccountNumber: text,
  PendingTransactionTotalAmount: decimal,
  TransactionList: listOf(() => PendingTransactionModel),
}) {}

/** A payment that has not reached the statement yet. */
export class PendingTransactionModel extends record('Quillmarsh.model.Accounts.PendingTransactionModel', {
  DepositDate: nullable(dateTime),
  DueDate: nullable(dateTime),
  PendingAmount: decimal,
  PendingTransactionType: text,
  Title: text,
  TransactionDate: nullable(dateTime),
}) {}
