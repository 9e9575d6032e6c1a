import { boolean, dateTime, integer, json, nullable, type Plain, record, text } from '#screen/record'
import type { CookiePreference } from './cookies'
import type { PassnumberFactorDetails, RcaFactorDetails } from './factors'

/** What the member can log in with. */
export class AuthFactorsResponseModel extends record('Quillmarsh.model.Security.AuthFactorsResponseModel', {
  BiometricsMethodAvailable: boolean,
  ChannelLockDuration: integer, // minutes
  PassnumberFactorDetails: nullable(json<PassnumberFactorDetails>()),
  PassnumberMethodAvailable: boolean,
  RcaFactorDetails: nullable(json<RcaFactorDetails>()),
  RcaMethodAvailable: boolean,
  RCAStatus: integer,
}) {}

/** The first step of a login: this phone identifies itself. */
export class LoginWithGuidModel extends record('Quillmarsh.model.Security.LoginWithGuidModel', {
  AesEncryptedBlock: text,
  CookieDetails: nullable(json<Partial<Plain<CookiePreference>>>()),
  FriendlyName: text,
  ModelName: text,
  NlidCount: nullable(json()),
  OperatingSystemVersionNumber: text,
  PlatformName: text,
  RsaEncryptedBlock: text,
  TourVersion: integer,
}) {}

/** What the phone's member can log in with, and what is waiting for them. */
export class LoginWithGuidResponseModel extends record('Quillmarsh.model.Security.LoginWithGuidResponseModel', {
  ...AuthFactorsResponseModel.fields,
  ActiveMessageWaitingCount: integer,
  CustomerNumber: text,
  CustomerWarningMessage: text,
  IsCookiePreferenceAudited: boolean,
  NewExpiredAuthRequestAvailable: boolean,
  NewFeatureDuration: json<number>(), // milliseconds
  PaymOptIn: nullable(boolean),
  PreferencesRetrieved: boolean,
  TermsAndConditionsContent: text, // empty unless there are new terms to accept
  TourVersionSeen: boolean,
}) {}

/** The channel is locked after too many failed biometric checks. */
export class DeviceBiometricsFailureModel extends record('Quillmarsh.model.Security.DeviceBiometricsFailureModel', {
  ChannelLockDuration: integer, // minutes
}) {}

/** The member is logged in. */
export class LoginResponseModel extends record('Quillmarsh.model.Security.LoginResponseModel', {
  DeviceUpliftStatus: boolean,
  CanRenewSelfie: boolean,
  DisplayAuthUpliftMenu: boolean,
  Greeting: text,
  JourneyType: integer, // an AuthUpliftJourneyType
  LastLoginDateTime: nullable(dateTime),
  SelfieEnrolmentDateTime: nullable(dateTime),
  SelfieExpiryDateTime: nullable(dateTime),
  SelfieStatus: nullable(integer),
  ShowManageDevices: boolean,
}) {}
