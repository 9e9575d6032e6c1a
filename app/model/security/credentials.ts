import { record, text } from '#screen/record'

/** The credentials of a login. */
export class LoginAuthenticationModel extends record('Quillmarsh.model.Security.LoginAuthenticationModel', {
  AesEncryptedBlock: text,
  ClientSessionId: text,
  LoginOption: text, // the name of the way in, such as "TouchID"
  RsaEncryptedBlock: text,
}) {}

/** The credentials that register this phone. */
export class EnrolAuthenticationModel extends record('Quillmarsh.model.Security.EnrolAuthenticationModel', {
  AesEncryptedBlock: text,
  ClientSessionId: text,
  EnrolmentOption: text, // "PassnumberAndOTP" or "RCA"
  RsaEncryptedBlock: text,
}) {}

/** The same with a selfie. */
export class EnrolSelfieAuthenticationModel extends record('Quillmarsh.model.Security.EnrolSelfieAuthenticationModel', {
  ...EnrolAuthenticationModel.fields,
  Selfie: text,
}) {}
