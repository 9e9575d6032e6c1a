import { boolean, dateTime, decimal, integer, json, nullable, type Plain, record, text } from '#screen/record'
import type { PaymentLimitAndReason } from './limits'
import type { SinglePayeeModel } from './payee'

/** The member has picked whom to pay. */
export class PayeeSelectedRequest extends record('Quillmarsh.model.Payments.PayeeSelectedRequest', {
  AccountIndex: integer,
  LinkedPaymentType: integer,
  MandateId: nullable(text), // the payee's Id; none for a linked account
  SecurityHash: text,
  TransactionId: text,
}) {}

/** What the payment form needs to know about the payee. */
export class PayeeSelectedResult extends record('Quillmarsh.model.Payments.PayeeSelectedResult', {
  FasterPaymentLimit: nullable(decimal), // above it a payment of today goes by CHAPS
  FoundExactMatch: nullable(boolean), // of a new payee: true is known already, false nearly so, null is new
  LimitAndReason: nullable(json<Plain<PaymentLimitAndReason>>()),
  PayeeDetails: json<Plain<SinglePayeeModel>>(),
  PreConfirmationMessage: text,
  PreConfirmationMessageChaps: text,
  PreConfirmationMessageCurrentDate: text,
  PreConfirmationMessageFutureDate: text,
  PreConfirmationMessageRegularPayment: text,
}) {}

/** Pays the payee picked before, once or regularly. */
export class PaymentRequest extends record('Quillmarsh.model.Payments.PaymentRequest', {
  AccountIndex: integer,
  Amount: decimal,
  DateToBePaid: nullable(dateTime), // null: today
  EditedReference: text, // empty unless it differs from the payee's own
  FinalPaymentDate: nullable(dateTime),
  IsRegularPayment: boolean,
  LinkedPaymentType: integer,
  PaidUntilOption: integer,
  PaymentFrequency: integer,
  SecurityHash: text,
  TransactionId: text,
}) {}

/** What became of a payment, a transfer, a cancellation or a change. */
export class PaymentResult extends record('Quillmarsh.model.Payments.PaymentResult', {
  DualSignaturesRequired: boolean,
  ErrorMessageCode: text,
  FailureDueTo: integer, // a PaymentFailureStep
  FailureDueToPayeeCreation: boolean,
  HardReject: boolean,
  Message: text,
  PayeeType: nullable(integer), // a PayeeAccountType
  Result: integer, // a PaymentsAndTransfersResult
  SoftReject: boolean,
  Success: boolean,
  TerminateTransaction: boolean,
}) {}
