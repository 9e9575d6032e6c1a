import {
  BalanceTransferOfferModel,
  type RequestBalanceTransferModel,
  RequestBalanceTransferResponseModel,
} from '#model/accounts/balance-transfer'
import {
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
  requestCreditCardBalanceTransfer: load(
    'Accounts/CreditCardServicingSca/RequestCreditCardBalanceTransfer',
    RequestBalanceTransferResponseModel,
    (request: RequestBalanceTransferModel['data']) => request,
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
  confirmCreditLimit: load(
    'Accounts/AmendCreditLimit/ConfirmCreditLimit',
    IncreaseCreditLimitResponseModel,
    (requestedCreditLimit: number) => ({ requestedCreditLimit }),
  ),
  decreaseCreditLimit: load(
    'Accounts/AmendCreditLimit/DecreaseCreditLimit',
    DecreaseCreditLimitResponseModel,
    (decreasedCreditLimit: number) => ({ decreasedCreditLimit }),
  ),
}
