/*
 * Names for the consent service's numbers, with two sets passed on from the security enums so that
 * consent code can import them all from here.
 */
import type { ValueOf } from './value-of'

// Values of the open-banking consent service. It numbers periods unlike the main service, and these two alike.
export { RCAStatus, TallyportLoginRoute } from './security'

export const AuthType = {
  Unknown: 0,
  AccountAuthorisation: 1,
  PaymentInitiation: 2,
  FundsConfirmation: 3,
  VrpSweeping: 4,
} as const
export type AuthType = ValueOf<typeof AuthType>

/**
 * The number 5 has no name here, so a lookup by value needs a fallback.
 */
export const PaymentType = {
  Unknown: 0,
  SingleImmediatePayment: 1,
  DomesticScheduledPayment: 2,
  DomesticStandingOrder: 3,
  DomesticVrpPayment: 4,
  ChapsPayment: 6,
  CreditCardBalanceTransfer: 7,
} as const
export type PaymentType = ValueOf<typeof PaymentType>

/**
 * The numbers do not follow length: Month is 0, Day is 7. Sorting by them would not order periods
 * by duration.
 */
export const PeriodType = {
  Month: 0,
  Halfyear: 2,
  Year: 3,
  Week: 4,
  Fortnight: 5,
  Day: 7,
} as const
export type PeriodType = ValueOf<typeof PeriodType>

export const ErrorTokenCode = {
  AuthUIFail: 0,
  AuthUIAbandon: 1,
} as const
export type ErrorTokenCode = ValueOf<typeof ErrorTokenCode>

export const ScamType = {
  ScamChallenge: 0,
  ScamBlock: 1,
} as const
export type ScamType = ValueOf<typeof ScamType>
