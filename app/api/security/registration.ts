import { RegistrationRequestOtcModel, RegistrationVerifyOtcModel } from '#model/security/registration'
import { form, noFields } from '../operation'

/** Online banking for a member who has none yet. */
export const Registration = {
  requestOtc: form('Security/Registration/RequestOtc', noFields, { answer: RegistrationRequestOtcModel }),
  verifyOtc: form(
    'Security/Registration/VerifyOtc',
    (oneTimeCode: string) => ({
      oneTimeCode,
    }),
    { answer: RegistrationVerifyOtcModel },
  ),
  registerCustomer: form(
    'Security/Registration/RegisterCustomer',
    (encryptedData: string, clientSessionId: string | null) => ({ encryptedData, clientSessionId }),
  ),
}
