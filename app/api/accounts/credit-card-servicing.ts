import {
  BalanceTransferOfferModel,
  type RequestBalanceTransferModel,
  RequestBalanceTransferResponseModel,
} from '#model/accounts/balance-transfer'
import {
  type AmendCreditLimitModel,
  CreditLimitDetailsModel,
  CreditLimitIncreaseEligibilityModel,
  CreditLimitNotificationsModel,
  DecreaseCreditLimitResponseModel,
  IncreaseCreditLimitRequestModel,
  IncreaseCreditLimitResponseModel,
} from '#model/accounts/credit-limit'
import { CustomerContactDetails, RiskLimitDecisionModel } from '#model/accounts/lending'
import { form, load, send } from '../operation'

const ofAccount = (accountIndex: number) => ({ accountIndex })

/** Balance transfers to a credit card, and its limit. */
export const CreditCardServicing = {
  getBalanceTransferOffer: load(
    'Accounts/CreditCardServicingSca/GetBalanceTransferOffer',
    BalanceTransferOfferModel,
    ofAccount,
  ),
  requestCreditCardBalanceTransfer: form(
    'Accounts/CreditCardServicingSca/RequestCreditCardBalanceTransfer',
    (request: RequestBalanceTransferModel['data']) => request,
    { answer: RequestBalanceTransferResponseModel },
  ),

  /** Whether the member wants to be offered higher limits. */
  getCreditLimitOfferPreference: load(
    'Accounts/CreditCardServicingSca/GetCreditLimitOfferPreference',
    CreditLimitNotificationsModel,
    ofAccount,
  ),
  setCreditLimitOfferPreference: form(
    'Accounts/CreditCardServicingSca/SetCreditLimitOfferPreference',
    (preferenceOption: boolean) => ({ preferenceOption }),
  ),

  getCreditLimit: load(
    'Accounts/CreditCardServicingSca/GetCreditLimit',
    CreditLimitDetailsModel,
    (accountIndex: number, newFeature: boolean) => ({ accountIndex, newFeature }),
  ),
  amendCreditLimit: form(
    'Accounts/CreditCardServicingSca/AmendCreditLimit',
    (limit: AmendCreditLimitModel['data']) => limit,
  ),

  getIncreaseCreditLimitEligibility: load(
    'Accounts/AmendCreditLimit/GetIncreaseCreditLimitEligibility',
    CreditLimitIncreaseEligibilityModel,
    (accountId: number) => ({ accountId }),
  ),
  retrieveCustomerAddressAndName: load(
    'Accounts/AmendCreditLimit/RetrieveCustomerAddressAndName',
    CustomerContactDetails,
  ),
  requestIncreaseInCreditLimit: send(
    'Accounts/AmendCreditLimit/RequestIncreaseInCreditLimit',
    IncreaseCreditLimitRequestModel,
    { answer: RiskLimitDecisionModel },
  ),
  confirmCreditLimit: form(
    'Accounts/AmendCreditLimit/ConfirmCreditLimit',
    (requestedCreditLimit: number) => ({ requestedCreditLimit }),
    { answer: IncreaseCreditLimitResponseModel },
  ),
  decreaseCreditLimit: form(
    'Accounts/AmendCreditLimit/DecreaseCreditLimit',
    (decreasedCreditLimit: number) => ({ decreasedCreditLimit }),
    { answer: DecreaseCreditLimitResponseModel },
  ),
}
