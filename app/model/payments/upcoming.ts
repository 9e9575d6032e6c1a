/*
 * Describes the payments due to leave a current account and the request that changes a standing
 * order. One record gathers three lists, whose entries share a common set of fields and add their
 * own amounts and dates. The lists name their entry classes through functions, because those
 * classes are declared further down and can't be read yet when the first one is defined. The
 * amending request is hashed by `securityHashText` in an order of its own, so a field added to it
 * is not covered until it is listed there as well.
 */
import { boolean, dateTime, decimal, integer, json, listOf, nullable, type Plain, record, text } from '#screen/record'
import type { PaymentLimitAndReason } from './limits'

/**
 * Field definitions spread into the single, regular and direct debit records, so a change here
 * alters all three. It has to stay above them, since the spreads run while the classes are being
 * defined. Each of the three also names `PaymentId` as the last argument of `record`, so that
 * field can't be renamed here alone.
 */
const payment = {
  AccountNumber: text,
  Index: integer,
  Name: text,
  PaymentId: text,
  PaymentType: text,
  PreConfirmationMessage: text,
  Reference: text,
  SortCode: text,
}

/** The payments that will leave a current account. */
export class ViewAndManagePaymentDetails extends record('Quillmarsh.model.Payments.ViewAndManagePaymentDetails', {
  DirectDebits: listOf(() => DirectDebitDetails),
  RegularPayments: listOf(() => RegularPaymentDetails),
  SinglePayments: listOf(() => SinglePaymentDetails),
}) {}

/** A payment with a date to come. */
export class SinglePaymentDetails extends record(
  'Quillmarsh.model.Payments.SinglePaymentDetails',
  {
    ...payment,
    Amount: decimal,
    Date: nullable(dateTime),
    Description: text,
    PaymentMandateTypeCode: integer,
  },
  'PaymentId',
) {}

/** A standing order. */
export class RegularPaymentDetails extends record(
  'Quillmarsh.model.Payments.RegularPaymentDetails',
  {
    ...payment,
    Description: text,
    FinalPaymentAmount: decimal,
    FinalPaymentDate: nullable(dateTime),
    InitialPaymentAmount: decimal,
    InitialPaymentDate: nullable(dateTime),
    LimitAndReason: nullable(json<Plain<PaymentLimitAndReason>>()),
    NextPaymentAmount: decimal,
    NextPaymentDate: nullable(dateTime),
    NextPaymentSkipped: boolean,
    PaymentFrequency: integer,
    PaymentMandateTypeCode: integer,
    RegularPaymentAmount: decimal,
    RegularPaymentDate: dateTime,
  },
  'PaymentId',
) {}

/** A direct debit. */
export class DirectDebitDetails extends record(
  'Quillmarsh.model.Payments.DirectDebitDetails',
  {
    ...payment,
    LastPaymentAmount: decimal,
    LastPaymentDate: nullable(dateTime),
    OriginatorId: text,
  },
  'PaymentId',
) {}

/** Changes a standing order. */
export class AmendStandingOrderRequest extends record('Quillmarsh.model.Payments.AmendStandingOrderRequest', {
  AccountIndex: integer,
  FinalPaymentAmount: nullable(decimal),
  FinalPaymentDate: nullable(dateTime),
  InitialPaymentAmount: nullable(decimal),
  InitialPaymentDate: nullable(dateTime),
  PaidUntilOption: integer,
  PaymentFrequency: integer,
  PaymentId: text,
  RegularPaymentAmount: decimal,
  RegularPaymentDate: dateTime,
  SecurityHash: text,
  TransactionId: text,
}) {}
