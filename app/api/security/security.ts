/*
 * Binds the calls for login, enrolment and secure messages to functions that other code calls with
 * typed arguments. Each entry pairs a service path with what goes into the request, a model or a
 * small function that builds the body, and with the model of the answer where one is read. The
 * calls are independent but for two: getNextActiveRequestAndAuthMethods and rejectSecureMessage
 * share onView. The refusal carries only an action number, so it has a meaning only after a
 * request has been fetched. approveSecureMessage stays outside that pair and sends a model of its
 * own.
 */
import {
  EnrolAuthenticationResponseModel,
  EnrolOptionsResponseModel,
  ResendOTPResponseModel,
} from '#model/security/enrolment'
import { EnrolmentOptionsFromCustomerNumberModel } from '#model/security/identification'
import {
  AuthFactorsResponseModel,
  LoginResponseModel,
  LoginWithGuidModel,
  LoginWithGuidResponseModel,
} from '#model/security/login'
import {
  GetNextActiveRequestAndAuthMethodsModel,
  GetNextActiveRequestAndAuthMethodsResponseModel,
  SecureMessageAuthenticationModel,
  SecureMessageCountsModel,
  SecureMessageExpiredRequestsModel,
  SecureMessageResponseModel,
} from '#model/security/secure-message'
import { Memory } from '../memory'
import { form, load, noFields, send } from '../operation'

/**
 * The literals go into the body of login unchanged, so they are part of what the service reads: a
 * renamed one still compiles if its callers follow, but sends something else. The option comes
 * third there, after the two encrypted blocks. login(rsa, aes, 'TouchID', null) builds
 * RsaEncryptedBlock, AesEncryptedBlock, LoginOption 'TouchID' and a ClientSessionId of null.
 */
export type LoginOption = 'Passnumber' | 'TouchID' | 'RCA' | 'RCAForgottenPassnumber'
/**
 * Sent unchanged as well, but authenticateForEnrolment takes it first, before the blocks. Both
 * blocks are plain strings in either call, so the compiler doesn't notice when rsa and aes change
 * places. 'RCA' belongs to both types, while 'Passnumber' is refused here and 'PassnumberAndOTP'
 * is refused at login.
 */
export type EnrolmentOption = 'PassnumberAndOTP' | 'RCA'

/** What a member refuses isn't named: it is what they were asked last. */
const onView = new Memory()

/**
 * Logging in, registering this phone, and the messages that a member approves. Credentials come as the two blocks that
 * the phone has encrypted.
 */
export const Security = {
  loginWithGuid: send('Security/LoginWithGuid/LoginWithGuid', LoginWithGuidModel, {
    answer: LoginWithGuidResponseModel,
  }),
  getLoginAuthFactors: load('Security/LoginWithGuid/GetLoginAuthFactors', AuthFactorsResponseModel),
  login: load(
    'Security/Login/SCALogin',
    LoginResponseModel,
    (rsa: string, aes: string, LoginOption: LoginOption, ClientSessionId: string | null) => ({
      RsaEncryptedBlock: rsa,
      AesEncryptedBlock: aes,
      LoginOption,
      ClientSessionId,
    }),
  ),

  getEnrolmentOptionsfromCustomerNumber: send(
    'Security/Enrol/EnrolmentOptionsfromCustomerNumber',
    EnrolmentOptionsFromCustomerNumberModel,
    { answer: EnrolOptionsResponseModel },
  ),
  getEnrolmentOptionsForIdentifiedCustomer: load(
    'Security/Enrol/EnrolmentOptionsForIdentifiedCustomer',
    EnrolOptionsResponseModel,
  ),
  requestOTP: form('Security/Enrol/RequestOTP'),
  resendOTP: form('Security/Enrol/ResendOTP', noFields, { answer: ResendOTPResponseModel, mayBeEmpty: true }),
  authenticateForEnrolment: load(
    'Security/Enrol/Authenticate',
    EnrolAuthenticationResponseModel,
    (EnrolmentOption: EnrolmentOption, rsa: string, aes: string, ClientSessionId: string | null) => ({
      RsaEncryptedBlock: rsa,
      AesEncryptedBlock: aes,
      EnrolmentOption,
      ClientSessionId,
    }),
  ),

  updateTermsAndConditionsVersionSeen: form('Security/LoginWithGuid/UpdateTermsAndConditionsVersionSeen', noFields, {
    indicator: false,
  }),
  updateTourVersionSeen: form('Security/Login/UpdateTourVersionSeen', (tourVersion: number) => ({ tourVersion }), {
    indicator: false,
  }),

  deviceBiometricsFailure: form(
    'Security/AuthenticateUsingSca/DeviceBiometricsFailure',
    (AuthenticationFactor: number) => ({ AuthenticationFactor }),
    { indicator: false },
  ),
  deviceBiometricsFailureLogin: form('Security/Login/DeviceBiometricsFailure'),
  deviceBiometricsFailureSecureAuth: form('Security/SecureAuthAction/DeviceBiometricsFailure'),
  fingerprintsChanged: form('Security/TouchFailure/FingerprintStatusChanged', noFields, { indicator: false }),

  getNextActiveRequestAndAuthMethods: send(
    'Security/SecureAuthAction/GetNextActiveRequestAndAuthMethods',
    GetNextActiveRequestAndAuthMethodsModel,
    {
      answer: GetNextActiveRequestAndAuthMethodsResponseModel,
      mayBeEmpty: true,
      goesBy: onView,
      letsOn: 'everybody',
    },
  ),
  approveSecureMessage: send('Security/SecureAuthAction/ApproveSecureMessage', SecureMessageAuthenticationModel, {
    answer: SecureMessageResponseModel,
    mayBeEmpty: true,
    inDoubt: true,
  }),
  rejectSecureMessage: form('Security/SecureAuthAction/RejectSecureMessage', (action: number) => ({ action }), {
    answer: SecureMessageResponseModel,
    mayBeEmpty: true,
    inDoubt: 'M901',
    goesBy: onView,
    letsOn: 'nobody',
  }),
  getMessageCounts: load('Security/SecureAuthManage/GetMessageCounts', SecureMessageCountsModel),
  getExpiredMessages: load('Security/SecureAuthManage/GetExpiredMessages', SecureMessageExpiredRequestsModel),
  acknowledgeExpiredRequests: form('Security/SecureAuthManage/AcknowledgeExpiredMessages'),
}
