import { decimal, integer, json, jsonList, nullable, record } from '#screen/record'

export interface AmountRange {
  Minimum: number
  Maximum: number
}

/** An account that may receive money, and how much at a time. */
export interface TransferTarget {
  AccountIndex: number
  TransferRange: AmountRange
  ValidDestinationAccountForRegularPayment: boolean
  NominatedAccount: boolean
  /** The account was switched to another bank. It outranks NominatedAccount. */
  ExternalPaymentFromOrphanedProduct: boolean
}

/** How much an account can pay, and to which accounts. */
export class PaymentsTransferSettingsModel extends record(
  'Quillmarsh.model.Payments.PaymentsTransferSettingsModel',
  {
    PaymRange: nullable(json<AmountRange>()),
    SourceAccountIndex: integer,
    SourcePaymentRange: nullable(json<AmountRange>()),
    SourceTransferRange: nullable(json<AmountRange>()),
    TargetAccountsLimits: jsonList<TransferTarget>(),
  },
  'SourceAccountIndex',
) {}

/** The most a member can pay someone now. */
export class PaymentLimitAndReason extends record('Quillmarsh.model.Payments.PaymentLimitAndReason', {
  Limit: decimal,
  Reason: integer, // a PaymentLimitReason
}) {}
