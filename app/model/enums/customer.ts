/*
 * Numeric codes for what is recorded about a customer, from household and work to contact
 * preferences. Each table is declared `as const` and paired with a type of the same name, so the
 * name serves both as a lookup object and as the union of its numbers. In several tables 0 is a
 * real answer, so a truthiness check would mistake it for a missing value.
 */
import type { ValueOf } from './value-of'

export const DependantStatus = {
  Zero: 0,
  One: 1,
  Two: 2,
  ThreeOrMore: 3,
} as const
/**
 * Resolves to `0 | 1 | 2 | 3`; without `as const` above it would widen to `number`.
 */
export type DependantStatus = ValueOf<typeof DependantStatus>

export const EmploymentStatus = {
  FullTime: 0,
  PartTime: 1,
  SelfEmployed: 2,
  NotEmployed: 3,
  Homemaker: 4,
  Retired: 5,
  Student: 6,
} as const
export type EmploymentStatus = ValueOf<typeof EmploymentStatus>

export const InterceptResponseBand = {
  Unknown: 0,
  Band1DueDays: 1,
  Band2DueDays: 2,
  Band3DueDays: 3,
  PastDueMaxDays: 4,
} as const
export type InterceptResponseBand = ValueOf<typeof InterceptResponseBand>

export const MaritalStatus = {
  Single: 0,
  MarriedPartnership: 1,
  Engaged: 2,
  Cohabiting: 3,
  DivorcedCivilPartnership: 4,
  Widowed: 5,
  NotGiven: 6,
  Unknown: 7,
} as const
export type MaritalStatus = ValueOf<typeof MaritalStatus>

/**
 * Runs against boolean habit: `Yes` is 0 and therefore falsy, `No` is 1 and truthy.
 */
export const MarketingPreferenceIndicator = {
  Yes: 0,
  No: 1,
  Unspecified: 2,
} as const
export type MarketingPreferenceIndicator = ValueOf<typeof MarketingPreferenceIndicator>

export const PaperlessPreferenceActionFlag = {
  OnlineOnly: 0,
  Eligible: 1,
  PaperOnly: 2,
} as const
export type PaperlessPreferenceActionFlag = ValueOf<typeof PaperlessPreferenceActionFlag>

export const PhoneType = {
  None: 0,
  Home: 1,
  Work: 2,
  Mobile: 3,
} as const
export type PhoneType = ValueOf<typeof PhoneType>

export const ResidentialStatus = {
  OwnerOccupier: 0,
  CouncilTenant: 1,
  Renting: 2,
  WithParents: 3,
  LivingWithFriendsRelations: 4,
  Other: 5,
} as const
export type ResidentialStatus = ValueOf<typeof ResidentialStatus>

export const UpdateAddressProcessOutcome = {
  TotalFailure: 0,
  PartialFailure: 1,
  Success: 2,
} as const
export type UpdateAddressProcessOutcome = ValueOf<typeof UpdateAddressProcessOutcome>
