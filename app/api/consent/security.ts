import {
  DeviceBiometricsFailureModel,
  LoginResponseModel,
  LoginWithGuidModel,
  LoginWithGuidResponseModel,
} from '#model/consent/login'
import { form, load, noFields, send } from '../operation'
import { Logout } from '../security/logout'
import type { LoginOption } from '../security/security'

/** Logging in to the consent service, and out of it. */
export const Security = {
  ...Logout,
  loginWithGuid: send('Security/LoginWithGuid/LoginWithGuid', LoginWithGuidModel, {
    answer: LoginWithGuidResponseModel,
  }),
  login: load(
    'Security/Login/SCALogin',
    LoginResponseModel,
    (RsaEncryptedBlock: string, AesEncryptedBlock: string, LoginOption: LoginOption) => ({
      RsaEncryptedBlock,
      AesEncryptedBlock,
      LoginOption,
    }),
  ),
  deviceBiometricsFailure: form('Security/Login/DeviceBiometricsFailure', noFields, {
    answer: DeviceBiometricsFailureModel,
    mayBeEmpty: true,
    indicator: false,
  }),
  fingerprintsChanged: form('Security/TouchFailure/FingerprintStatusChanged', noFields, { indicator: false }),
}
