import { IdentifyWithAccountNumberModel, IdentifyWithCustomerNumberModel } from '#model/security/identification'
import { VerifyExistingCustomerResponseModel } from '#model/security/registration'
import { send } from '../operation'

/** Who the member of a new phone is. */
export const IdentifyCustomer = {
  identifyCustomerWithCustomerNumber: send(
    'Security/IdentifyCustomer/IdentifyWithCustomerNumber',
    IdentifyWithCustomerNumberModel,
  ),
  identifyCustomerWithAccountNumber: send(
    'Security/IdentifyCustomer/IdentifyWithAccountNumber',
    IdentifyWithAccountNumberModel,
    { answer: VerifyExistingCustomerResponseModel },
  ),
}
