/*
 * Codes for checking a payee's name against an account: text codes for the reason, numbers for the
 * kind of account. A `ConfirmationOfPayeeResult` carries the reason beside a coarser numeric
 * status.
 */
import type { ValueOf } from './value-of'

export const ConfirmationOfPayeeReasonCode = {
  Match: 'SUCM',
  PartialCloseMatch: 'MBAM',
  PartialPersonal: 'PANM',
  PartialBusiness: 'BANM',
  PartialCloseMatchPersonal: 'PAMM',
  PartialCloseMatchBusiness: 'BAMM',
  FailureAccountNotMatched: 'ANNM',
  FailureIncorrectAccountNumber: 'AC01',
  FailureInvalidCustomerReference: 'IVCR',
  FailureAccountTypeNotSupported: 'ACNS',
  FailureOptedOut: 'OPTO',
  FailureAccountSwitched: 'CASS',
  FailureSortCodeNotSupported: 'SCNS',
  FailureBankNotRegistered: 'NTRD',
  TemporarilyBlocked: 'TBLK',
  TimeOut: 'TOUT',
  PreventPaymentTempBlocked: 'PPTB',
  PANTokenisationFailure: 'PATF',
  InappropriatePaymentReference: 'IMPR',
} as const
export type ConfirmationOfPayeeReasonCode = ValueOf<typeof ConfirmationOfPayeeReasonCode>

/**
 * Differs from `ConfirmationOfPayeeRequest.AccountType`, which holds the word "Personal" or
 * "Business", not these numbers.
 */
export const AccountTypeIndicator = {
  Business: 0,
  Personal: 1,
  Unspecified: 2,
} as const
export type AccountTypeIndicator = ValueOf<typeof AccountTypeIndicator>
