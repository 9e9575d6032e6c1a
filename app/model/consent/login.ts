import { boolean, dateTime, integer, json, nullable, type Plain, record, text } from '#screen/record'
import * as cookies from '../security/cookies'
import { AuthFactorsResponseModel } from '../security/login'

/** The first step of a login for a consent: this phone identifies itself. */
export class LoginWithGuidModel extends record('Quillmarsh.model.CA.Security.LoginWithGuidModel', {
  AesEncryptedBlock: text,
  ModelName: text,
  NlidCount: nullable(json()),
  OperatingSystemVersionNumber: text,
  PlatformName: text,
  RsaEncryptedBlock: text,
  CookieDetails: nullable(json<Partial<Plain<CookiePreference>>>()),
}) {}

/** What the phone's member can log in with. */
export class LoginWithGuidResponseModel extends record('Quillmarsh.model.CA.Security.LoginWithGuidResponseModel', {
  ...AuthFactorsResponseModel.fields,
  CustomerNumber: text,
  IsCookiePreferenceAudited: boolean,
}) {}

/** The credentials of a login. */
export class LoginAuthenticationModel extends record('Quillmarsh.model.CA.Security.LoginAuthenticationModel', {
  AesEncryptedBlock: text,
  LoginOption: text, // the name of the way in, such as "TouchID"
  RsaEncryptedBlock: text,
}) {}

/** The member is logged in. */
export class LoginResponseModel extends record('Quillmarsh.model.CA.Security.LoginResponseModel', {
  ChannelLockDuration: integer, // minutes
  LastLoginDateTime: nullable(dateTime),
}) {}

/** The channel is locked after too many failed biometric checks. */
export class DeviceBiometricsFailureModel extends record('Quillmarsh.model.CA.Security.DeviceBiometricsFailureModel', {
  ChannelLockDuration: integer, // minutes
}) {}

/** Who a login belongs to. */
export class CustomerIdentificationModel extends record('Quillmarsh.model.CA.Security.CustomerIdentificationModel', {
  CustomerNumber: text,
  LoginDetailsSignedData: text,
  RCAStatus: integer,
}) {}

/** The member's choice of cookies. */
export class CookiePreference extends record(
  'Quillmarsh.model.CA.Security.CookiePreference',
  cookies.CookiePreference.fields,
) {}

/** The kinds of cookies the member accepts. */
export class CookieList extends record('Quillmarsh.model.CA.Security.CookieList', cookies.CookieList.fields) {}
