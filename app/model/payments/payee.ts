import { boolean, dateTime, listOf, record, text } from '#screen/record'

/** Everyone a current account has paid. */
export class ViewAndMaintainPayeeDetails extends record('Quillmarsh.model.Payments.ViewAndMaintainPayeeDetails', {
  RegularPayees: listOf(() => RegularPayeeModel),
  SinglePayees: listOf(() => SinglePayeeModel),
}) {}

/** Someone paid by standing order. */
export class RegularPayeeModel extends record('Quillmarsh.model.Payments.RegularPayeeModel', {
  AccountNumber: text,
  Description: text,
  PayeeId: text,
  PayeeName: text,
  PayeeType: text,
  PreConfirmationMessage: text,
  Reference: text,
  SortCode: text,
}) {}

/** Someone paid now and then. */
export class SinglePayeeModel extends record(
  'Quillmarsh.model.Payments.SinglePayeeModel',
  {
    AccountNumber: text,
    CanEditReference: boolean,
    CantEditReferenceReason: text,
    Description: text,
    FrictionWarning: boolean, // the member is warned once more before paying
    Id: text,
    LastPaymentDate: dateTime,
    Name: text,
    PayeeType: text,
    ReferenceNumber: text,
    SortCode: text,
  },
  'Id',
) {}
