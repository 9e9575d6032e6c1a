import { RegistrationRequestOtcModel, RegistrationVerifyOtcModel } from '#model/security/registration'
import { form, load } from '../operation'

/** Online banking for a member who has none yet. */
export const Registration = {
  requestOtc: load('Security/Registration/RequestOtc', RegistrationRequestOtcModel),
  verifyOtc: load('Security/Registration/VerifyOtc', RegistrationVerifyOtcModel, (oneTimeCode: string) => ({
    oneTimeCode,
  })),
  registerCustomer: form(
    'Security/Registration/RegisterCustomer',
    (encryptedData: string, clientSessionId: string | null) => ({ encryptedData, clientSessionId }),
  ),
}
