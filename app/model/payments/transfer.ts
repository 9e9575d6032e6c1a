import { boolean, dateTime, decimal, integer, nullable, record, text } from '#screen/record'

/** The member has picked the account that receives a transfer. */
export class TransferTargetSelectedRequest extends record('Quillmarsh.model.Payments.TransferTargetSelectedRequest', {
  SecurityHash: text,
  SourceAccountIndex: integer,
  TargetAccountIndex: integer,
  TransactionId: text,
}) {}

/** What a member reads before confirming a transfer. */
export class TransferPreConfirmation extends record('Quillmarsh.model.Payments.TransferPreConfirmation', {
  Message: text,
  PayeeType: integer, // a PayeeProductType
  PreConfirmationMessageRegularTransfer: text,
  WarningMessage: text,
}) {}

/** Moves money between the member's own accounts, once or regularly. */
export class TransferRequest extends record('Quillmarsh.model.Payments.TransferRequest', {
  Amount: decimal,
  FinalPaymentDate: nullable(dateTime),
  InitialPaymentDate: nullable(dateTime),
  IsRegularPayment: boolean,
  PaidUntilOption: integer,
  PaymentFrequency: integer,
  SecurityHash: text,
  SourceAccountIndex: integer,
  TargetAccountIndex: integer,
  TransactionId: text,
}) {}
