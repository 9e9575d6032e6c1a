import {
  RegistrationRequestOtcModel,
  RegistrationVerifyOtcModel,
  VerifyExistingCustomerModel,
  VerifyExistingCustomerResponseModel,
} from '#model/security/registration'
import { form, noFields, send } from '../operation'

/** Online banking for a member who has none yet. */
export const Registration = {
  /** Whether somebody with an account can register, and where a one-time code would go. */
  verifyExistingCustomer: send('Security/Registration/VerifyExistingCustomer', VerifyExistingCustomerModel, {
    answer: VerifyExistingCustomerResponseModel,
  }),
  requestOtc: form('Security/Registration/RequestOtc', noFields, {
    answer: RegistrationRequestOtcModel,
    mayBeEmpty: true,
  }),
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
    { inDoubt: 'M902' },
  ),
}
