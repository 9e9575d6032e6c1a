/*
 * Numeric codes for product applications, their progress and the responses to offers. Some tables
 * have gaps or a negative member, so a value has to be looked up by name and not by its position.
 * `NonSavingsProductApplicationModel` and `ProductAuthenticationApplicationModel` have integer
 * fields named after the application status and type tables.
 */
import type { ValueOf } from './value-of'

export const ActionResponse = {
  Unknown: 0,
  ApplicationSelected: 1,
  AskMeAgain: 2,
  BrochurewareBrowsed: 3,
  NotInterested: 8,
  PromptDisplayed: 9,
  PromptSelected: 10,
  QuoteGiven: 12,
} as const
export type ActionResponse = ValueOf<typeof ActionResponse>

/**
 * `NotStarted` is -1, which is truthy, while `Incomplete` is 0 and falsy; neither a truthiness
 * test nor the listed order tells whether an application has begun.
 */
export const ApplicationStatus = {
  Incomplete: 0,
  Complete: 1,
  Cancelled: 2,
  Submitted: 3,
  NotStarted: -1,
} as const
export type ApplicationStatus = ValueOf<typeof ApplicationStatus>

export const ApplicationType = {
  None: 0,
  PersonalLoan: 1,
  HomeInsurance: 2,
  CurrentAccount: 3,
  CreditCard: 4,
  MposMortgage: 5,
  Upgrade: 6,
  MsoMortgage: 7,
  MortgageSwitcher: 12,
  CreditCardEDB: 13,
} as const
export type ApplicationType = ValueOf<typeof ApplicationType>

export const BusinessProcessCommand = {
  None: 0,
  Next: 1,
  Previous: 2,
  Cancel: 3,
} as const
export type BusinessProcessCommand = ValueOf<typeof BusinessProcessCommand>

export const InvestorType = {
  SoleAccount: 0,
  JointAccount: 1,
} as const
export type InvestorType = ValueOf<typeof InvestorType>

export const ProductOriginationType = {
  None: 0,
  InstantAccess: 1,
  LimitedAccess: 2,
  CashIsa: 3,
  FixedTerm: 4,
} as const
export type ProductOriginationType = ValueOf<typeof ProductOriginationType>

export const TaxStatus = {
  F: 0,
  G: 1,
  N: 2,
  P: 3,
} as const
export type TaxStatus = ValueOf<typeof TaxStatus>
