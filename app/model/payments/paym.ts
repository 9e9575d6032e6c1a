import { decimal, integer, record, text } from '#screen/record'

/** Asks who can be paid at a mobile number. */
export class PaymValidatePayeeRequest extends record('Quillmarsh.model.Payments.PaymValidatePayeeRequest', {
  AccountIndex: integer,
  SecurityHash: text,
  SelectedMobileNumber: text,
  TransactionId: text,
}) {}

/** Who would be paid. */
export class PaymValidateConfirmationDetails extends record(
  'Quillmarsh.model.Payments.PaymValidateConfirmationDetails',
  {
    Message: text,
    PayeeMobileNumber: text,
    PayeeName: text,
  },
) {}

/** Pays a mobile number. */
export class PaymPaymentDetails extends record('Quillmarsh.model.Payments.PaymPaymentDetails', {
  AccountIndex: integer,
  Amount: decimal,
  Reference: text,
  SecurityHash: text,
  TransactionId: text,
}) {}
