/*
 * Reads and changes a credit card's balance transfers and limit, in calls that depend on their
 * order. A read marked `chooses` notes its card in a memory, and the later call marked `goesBy`
 * relies on that memory because its own fields name no card. The offer and the preference share
 * `served`, so reading the preference of card 7 after the offer of card 2 leaves 7 as the card
 * read last. `limits` is shared more widely still, with overdrafts. Calls that may alter a balance
 * or limit finish with `outdate`, after which the kept account list no longer counts as fresh.
 */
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
import { Memory } from '../memory'
import { form, load, send } from '../operation'
import { outdate } from './account-list'
import { limits } from './limits'

/**
 * Serves the two reads that choose `served`. The field is `accountIndex` in lower case, unlike the
 * `AccountIndex` that statements send, so the helpers of the same name are not interchangeable.
 * `getIncreaseCreditLimitEligibility` has its own function because its field is `accountId`, and
 * `getCreditLimit` because it sends `newFeature` as well. That last read chooses no memory, so it
 * doesn't prepare for `confirmCreditLimit` or `decreaseCreditLimit`; the eligibility read does.
 */
const ofAccount = (accountIndex: number) => ({ accountIndex })

/** The card that was read last for one of these services: what follows names none. */
const served = new Memory()

/** The card's balance may have changed, too. */
const changesLimit = { mayBeEmpty: true, goesBy: limits, inDoubt: true, finally: outdate } as const

/** Balance transfers to a credit card, and its limit. */
export const CreditCardServicing = {
  getBalanceTransferOffer: load(
    'Accounts/CreditCardServicingSca/GetBalanceTransferOffer',
    BalanceTransferOfferModel,
    ofAccount,
    { chooses: served },
  ),
  requestCreditCardBalanceTransfer: form(
    'Accounts/CreditCardServicingSca/RequestCreditCardBalanceTransfer',
    (request: RequestBalanceTransferModel['data']) => request,
    {
      answer: RequestBalanceTransferResponseModel,
      goesBy: served,
      letsOn: 'nobody',
      inDoubt: true,
      movesMoney: true,
      finally: outdate,
    },
  ),

  /** Whether the member wants to be offered higher limits. */
  getCreditLimitOfferPreference: load(
    'Accounts/CreditCardServicingSca/GetCreditLimitOfferPreference',
    CreditLimitNotificationsModel,
    ofAccount,
    { chooses: served },
  ),
  setCreditLimitOfferPreference: form(
    'Accounts/CreditCardServicingSca/SetCreditLimitOfferPreference',
    (preferenceOption: boolean) => ({ preferenceOption }),
    { goesBy: served },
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

  getIncreaseCreditLimitEligibility: load(
    'Accounts/AmendCreditLimit/GetIncreaseCreditLimitEligibility',
    CreditLimitIncreaseEligibilityModel,
    (accountId: number) => ({ accountId }),
    { chooses: limits },
  ),
  retrieveCustomerAddressAndName: load(
    'Accounts/AmendCreditLimit/RetrieveCustomerAddressAndName',
    CustomerContactDetails,
  ),
  requestIncreaseInCreditLimit: send(
    'Accounts/AmendCreditLimit/RequestIncreaseInCreditLimit',
    IncreaseCreditLimitRequestModel,
    { answer: RiskLimitDecisionModel, goesBy: limits, inDoubt: true },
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
