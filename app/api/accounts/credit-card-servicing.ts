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
import { outdate } from './account-list'

const ofAccount = (accountIndex: number) => ({ accountIndex })

const getBalanceTransferOffer = load(
  'Accounts/CreditCardServicingSca/GetBalanceTransferOffer',
  BalanceTransferOfferModel,
  ofAccount,
)

const getCreditLimitOfferPreference = load(
  'Accounts/CreditCardServicingSca/GetCreditLimitOfferPreference',
  CreditLimitNotificationsModel,
  ofAccount,
)

const getIncreaseCreditLimitEligibility = load(
  'Accounts/AmendCreditLimit/GetIncreaseCreditLimitEligibility',
  CreditLimitIncreaseEligibilityModel,
  (accountId: number) => ({ accountId }),
)

/** What changes the limit names no card: it is the one whose bounds were read last. Its balance may have changed, too. */
const changesLimit = { goesBy: [getIncreaseCreditLimitEligibility], inDoubt: true, finally: outdate } as const

/** Balance transfers to a credit card, and its limit. */
export const CreditCardServicing = {
  getBalanceTransferOffer,
  requestCreditCardBalanceTransfer: form(
    'Accounts/CreditCardServicingSca/RequestCreditCardBalanceTransfer',
    (request: RequestBalanceTransferModel['data']) => request,
    {
      answer: RequestBalanceTransferResponseModel,
      goesBy: [getBalanceTransferOffer],
      inDoubt: true,
      finally: outdate,
    },
  ),

  /** Whether the member wants to be offered higher limits. */
  getCreditLimitOfferPreference,
  setCreditLimitOfferPreference: form(
    'Accounts/CreditCardServicingSca/SetCreditLimitOfferPreference',
    (preferenceOption: boolean) => ({ preferenceOption }),
    { goesBy: [getCreditLimitOfferPreference] },
  ),

  getCreditLimit: load(
    'Accounts/CreditCardServicingSca/GetCreditLimit',
    CreditLimitDetailsModel,
    (accountIndex: number, newFeature: boolean) => ({ accountIndex, newFeature }),
  ),
  amendCreditLimit: form(
    'Accounts/CreditCardServicingSca/AmendCreditLimit',
    (limit: AmendCreditLimitModel['data']) => limit,
    { inDoubt: true, finally: outdate },
  ),

  getIncreaseCreditLimitEligibility,
  retrieveCustomerAddressAndName: load(
    'Accounts/AmendCreditLimit/RetrieveCustomerAddressAndName',
    CustomerContactDetails,
  ),
  requestIncreaseInCreditLimit: send(
    'Accounts/AmendCreditLimit/RequestIncreaseInCreditLimit',
    IncreaseCreditLimitRequestModel,
    { answer: RiskLimitDecisionModel, goesBy: [getIncreaseCreditLimitEligibility], inDoubt: true },
  ),
  confirmCreditLimit: form(
    'Accounts/AmendCreditLimit/ConfirmCreditLimit',
    (requestedCreditLimit: number) => ({ requestedCreditLimit }),
    { answer: IncreaseCreditLimitResponseModel, ...changesLimit },
  ),
  decreaseCreditLimit: form(
    'Accounts/AmendCreditLimit/DecreaseCreditLimit',
    (decreasedCreditLimit: number) => ({ decreasedCreditLimit }),
    { answer: DecreaseCreditLimitResponseModel, ...changesLimit },
  ),
}
