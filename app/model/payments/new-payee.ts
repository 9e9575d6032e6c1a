import { integer, json, record, text } from '#screen/record'

/** Asks the payee's bank whether the name fits the account. */
export class ConfirmationOfPayeeRequest extends record('Quillmarsh.model.Payments.ConfirmationOfPayeeRequest', {
  AccountType: text, // "Personal" or "Business"
  PayeeDetails: json<{ FirstName: string | null; LastName: string | null; OrganizationName: string | null }>(),
  PaymentReference: text,
  ScanAccountNumber: text, // sort code and account number, 14 digits
}) {}

/** What the payee's bank says. */
export class ConfirmationOfPayeeResult extends record('Quillmarsh.model.Payments.ConfirmationOfPayeeResult', {
  ReasonCode: text, // a ConfirmationOfPayeeReasonCode
  Status: integer, // a ConfirmationOfPayeeResultStatus
  SuggestedName: text, // the name that bank holds, on a close match
}) {}

/** Someone to pay for the first time. */
export class NewPayeeDetails extends record('Quillmarsh.model.Payments.NewPayeeDetails', {
  AccountNumber: text,
  Description: text,
  Name: text,
  ReferenceNumber: text,
  SecurityHash: text,
  SortCode: text,
  TransactionId: text,
}) {}
