/*
 * Names for the numbers in credit limit and overdraft decisions. Each constant shares its name
 * with a type, so one import serves both for comparing values and for annotating them.
 */
import type { ValueOf } from './value-of'

export const CreditCardStatusOutcome = {
  AllowIncreaseAndDecrease: 0,
  AllowIncrease: 1,
  AllowDecrease: 2,
} as const
export type CreditCardStatusOutcome = ValueOf<typeof CreditCardStatusOutcome>

export const OverdraftDecisionCategory = {
  FurtherInstructionRequired: 0,
  Accept: 1,
  Decline: 2,
  Refer: 3,
} as const
export type OverdraftDecisionCategory = ValueOf<typeof OverdraftDecisionCategory>

/**
 * None (0) and Nothing (4) are separate values, so a check for one misses the other. The numbers
 * jump from 4 to 10, so they cannot be used as positions in a list.
 */
export const OverdraftEligibilityAllowedAction = {
  None: 0,
  Increase: 1,
  Reduce: 2,
  Remove: 3,
  Nothing: 4,
  SwitchOut: 10,
} as const
export type OverdraftEligibilityAllowedAction = ValueOf<typeof OverdraftEligibilityAllowedAction>

/**
 * Only 0 means eligible, which makes the success value falsy; compare with Eligible by name.
 */
export const OverdraftEligibilityStatus = {
  Eligible: 0,
  InvalidAccount: 1,
  AccountInCollections: 2,
  ReducingOverdraft: 3,
  BirthDateError: 4,
  AccountSwitchingOut: 5,
  AccountFraudulentInd: 6,
  AccountSuspectedOpenInd: 7,
  NoWithdrawalsAllowedInd: 8,
  AccountNoTraceInd: 9,
  NoTransactionAllowedInd: 10,
  AccountAccessRestrictionReasonCode: 11,
  AccountClosedInd: 12,
  AccountDeathTypeCode: 13,
} as const
export type OverdraftEligibilityStatus = ValueOf<typeof OverdraftEligibilityStatus>

export const RiskLimitDecisionHardRejectReasonType = {
  None: 0,
  AdverseQMX: 1,
  AdverseBureau: 2,
  Affordability: 3,
  GenericNotPassLendingRequirements: 4,
  GenericPlain: 5,
  Score: 6,
} as const
export type RiskLimitDecisionHardRejectReasonType = ValueOf<typeof RiskLimitDecisionHardRejectReasonType>

/**
 * Success is 0 here as well, so a plain truthiness test would pick out the two rejections instead.
 */
export const RiskLimitDecisionStatusType = {
  Success: 0,
  HardReject: 1,
  SoftReject: 2,
} as const
export type RiskLimitDecisionStatusType = ValueOf<typeof RiskLimitDecisionStatusType>
