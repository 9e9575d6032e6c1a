/*
 * Numeric codes that the payment and transfer records carry in their integer fields, both in
 * requests and in results. Those fields are declared as plain `integer`, so the record does not
 * tie a number to its table; the code that reads it has to pick the right one. Neighbouring tables
 * can give one number different meanings.
 */
import type { ValueOf } from './value-of'

/**
 * The values skip 4, so they can't be treated as a continuous range or as positions in an array.
 */
export const ConfirmationOfPayeeResultStatus = {
  TechnicalError: 0,
  Success: 1,
  PartialSuccess: 2,
  Failure: 3,
  TempBlocked: 5,
  PreventPayment: 6,
  Timeout: 7,
  PreventPaymentTempBlocked: 8,
  IMPRDetected: 9,
} as const
export type ConfirmationOfPayeeResultStatus = ValueOf<typeof ConfirmationOfPayeeResultStatus>

export const LinkedPaymentType = {
  None: 0,
  SwitchedOut: 1,
  Nominated: 2,
} as const
export type LinkedPaymentType = ValueOf<typeof LinkedPaymentType>

/**
 * Zero is an open end. `SpecificDate` goes with a `FinalPaymentDate` in the request, and both
 * values enter the security hash.
 */
export const PaidUntilOption = {
  FurtherNotice: 0,
  SpecificDate: 1,
} as const
export type PaidUntilOption = ValueOf<typeof PaidUntilOption>

/**
 * `PaymentResult.PayeeType` holds one of these, despite its name;
 * `TransferPreConfirmation.PayeeType` holds a `PayeeProductType`.
 */
export const PayeeAccountType = {
  None: 0,
  InternalOwn: 1,
  InternalOther: 2,
  External: 3,
  ExternalNotOnBillers: 4,
  ExternalBillersNotAvailable: 5,
} as const
export type PayeeAccountType = ValueOf<typeof PayeeAccountType>

export const PayeeProductType = {
  None: 0,
  JISA: 1,
  CTF: 2,
} as const
export type PayeeProductType = ValueOf<typeof PayeeProductType>

export const PaymentFailureStep = {
  Pay: 0,
  CreatePayee: 1,
  AmendPayee: 2,
} as const
export type PaymentFailureStep = ValueOf<typeof PaymentFailureStep>

/**
 * Not interchangeable with `PeriodType`: 4 is `Weekly` here but `Halfyear` there, and 0 is
 * `Monthly` here but `Day` there.
 */
export const PaymentFrequency = {
  Monthly: 0,
  Quarterly: 1,
  HalfYearly: 2,
  Annually: 3,
  Weekly: 4,
  FortNight: 5,
  Every4Weeks: 6,
} as const
export type PaymentFrequency = ValueOf<typeof PaymentFrequency>

/**
 * No member is 0, and the two blocked reasons sit far above the three daily limits.
 */
export const PaymentLimitReason = {
  IndividualPayeeDaily: 1,
  PayeeTypeDaily: 2,
  SourceAccountDaily: 3,
  PayeeBlockedFromThisAccount: 1000001,
  PayeeBlocked: 1000002,
} as const
export type PaymentLimitReason = ValueOf<typeof PaymentLimitReason>

export const PaymentsAndTransfersResult = {
  None: 0,
  Success: 1,
  SoftReject: 2,
  HardReject: 3,
  TerminateTransaction: 4,
  DualSignaturesRequired: 5,
  FaultException: 6,
  AuthCodeValidationFailed: 7,
  ScamBlock: 8,
  ScamChallenge: 9,
} as const
export type PaymentsAndTransfersResult = ValueOf<typeof PaymentsAndTransfersResult>

export const PeriodType = {
  Day: 0,
  Week: 1,
  Fortnight: 2,
  Month: 3,
  Halfyear: 4,
  Year: 5,
} as const
export type PeriodType = ValueOf<typeof PeriodType>

/** What a member pays to: a person or business, an own account with the society, or a mobile number. */
export const PayeeType = {
  NewPayee: 0,
  ExistingPayee: 1,
  QuillmarshAccount: 2,
  PayM: 3,
  NominatedAccount: 4,
} as const
export type PayeeType = ValueOf<typeof PayeeType>
