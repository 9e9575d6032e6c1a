/*
 * Numeric codes for how a member signs in, enrols and confirms a request, and for why a method
 * can't be used. Several tables describe overlapping methods with different numbers, so a value
 * must stay with its own table and be translated by name when it moves to another. Zero varies
 * too: it is success in some tables, an absent value in others and a usable choice in the rest.
 */
import type { ValueOf } from './value-of'

export const AdministerAccessTokenAdministrationStatus = {
  Success: 0,
  FailureResendLimitMet: 1,
  FailureCodeTimedOut: 2,
} as const
export type AdministerAccessTokenAdministrationStatus = ValueOf<typeof AdministerAccessTokenAdministrationStatus>

/**
 * Lists single factors as well as combinations. `Passnumber` alone is 4 and `Biometrics` alone is
 * 5, while `SecureAuthAuthenticationType` numbers its two members 0 and 1. Passing its `Biometric`
 * (1) where this type is expected would compile and mean `RCA`.
 */
export const AuthenticationType = {
  PassNumberAndSMSOTP: 0,
  RCA: 1,
  MaaFAndPassNumber: 2,
  MaaFAndBiometrics: 3,
  Passnumber: 4,
  Biometrics: 5,
  RCASign: 6,
  RCARespond: 7,
  PassNumberAndSelfie: 8,
  MaaFAndSelfie: 9,
} as const
export type AuthenticationType = ValueOf<typeof AuthenticationType>

export const AuthUpliftJourneyType = {
  None: 0,
  Full: 1,
  Mini: 2,
} as const
export type AuthUpliftJourneyType = ValueOf<typeof AuthUpliftJourneyType>

/**
 * Being switched off has one general code, 2, and separate codes from 20 to 23 for single factors,
 * so a check for 2 alone misses the latter.
 */
export const FactorUnavailableReason = {
  None: 0,
  Error: 1,
  TemporarilySwitchedOff: 2,
  NoRcaEnabledCards: 3,
  CustomerHasNoCardReader: 4,
  PassnumberBlocked: 5,
  NoMobileNumber: 6,
  MobileNumberChanged: 7,
  BiometricsNotSetup: 8,
  MaaFDeregistered: 9,
  MaaFCustNoOrInPermIdMismatch: 10,
  MaaFDeviceBindingNotExist: 11,
  MaaFInpermIdNotSupplied: 12,
  InAuthDown: 13,
  AllAuthenticationMethodsSwitchedOff: 14,
  BiometricsReasonCodeNotAvailable: 15,
  MaafReasonCodeNotAvailable: 16,
  PassNumberReasonCodeNotAvailable: 17,
  RCAReasonCodeNotAvailable: 18,
  ReasonNotFound: 19,
  MaafTemporarilySwitchedOff: 20,
  PassNumberTemporarilySwitchedOff: 21,
  RCATemporarilySwitchedOff: 22,
  BiometricsTemporarilySwitchedOff: 23,
  SelfieNotAvailable: 24,
  ReplacedBySelfie: 25,
} as const
export type FactorUnavailableReason = ValueOf<typeof FactorUnavailableReason>

export const GetNextActiveRequestAndAuthMethodsStatus = {
  Success: 0,
  CustomerBlocked: 1,
  CustomerNotRegistered: 2,
  CustomerDeregistered: 3,
  CustomerNotFound: 4,
  TimeLocked: 5,
  NoAuthFactorsAvailable: 6,
  NoActiveRequestsExists: 7,
} as const
export type GetNextActiveRequestAndAuthMethodsStatus = ValueOf<typeof GetNextActiveRequestAndAuthMethodsStatus>

export const OTCCommunicationChannel = {
  SMS: 0,
  Email: 1,
} as const
export type OTCCommunicationChannel = ValueOf<typeof OTCCommunicationChannel>

export const RCAStatus = {
  RCAUnknown: 0,
  RCAEnabled: 1,
  RCAPending: 2,
  NotRCAEnabled: 3,
  RCALostStolen: 4,
  RCAClosed: 5,
  RCAFraud: 6,
} as const
export type RCAStatus = ValueOf<typeof RCAStatus>

export const SecureAuthAuthenticationType = {
  PassNumber: 0,
  Biometric: 1,
} as const
export type SecureAuthAuthenticationType = ValueOf<typeof SecureAuthAuthenticationType>

/**
 * `Yes` is 0 and falsy, so an answer has to be compared with the member, not tested for truth.
 */
export const SecureMessageUserAction = {
  Yes: 0,
  No: 1,
  CancelChangedMyMind: 2,
  CancelAuthentication: 3,
} as const
export type SecureMessageUserAction = ValueOf<typeof SecureMessageUserAction>

/**
 * Here `None` is 4 and `Active` is 0, the reverse of the tables that start with `None`; a falsy
 * status is an active one.
 */
export const SelfieStatus = {
  Active: 0,
  Inactive: 1,
  Consent: 2,
  Expired: 3,
  None: 4,
} as const
export type SelfieStatus = ValueOf<typeof SelfieStatus>

export const TallyportEnrolmentRoute = {
  None: 0,
  RCA: 1,
  MemorableDataAndPassnumber: 2,
  PassnumberAndOTP: 3,
  PassnumberAndSelfie: 4,
} as const
export type TallyportEnrolmentRoute = ValueOf<typeof TallyportEnrolmentRoute>

/**
 * Agrees with `TallyportEnrolmentRoute` on 0 and 1 only. From 2 on the meanings part: 3 is
 * `Passnumber` here but `PassnumberAndOTP` there.
 */
export const TallyportLoginRoute = {
  None: 0,
  RCA: 1,
  RCAForgottenPassnumber: 2,
  Passnumber: 3,
  TouchID: 4,
} as const
export type TallyportLoginRoute = ValueOf<typeof TallyportLoginRoute>
