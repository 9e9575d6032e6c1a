import { CustomerContactDetails, RiskLimitDecisionModel } from '#model/accounts/lending'
import {
  IncreaseOverdraftRequestModel,
  OverdraftEligibilityModel,
  RiskLimitUpdateResponse,
} from '#model/accounts/overdraft'
import { form, list, load, send } from '../operation'

/** The overdraft limits of current accounts. */
export const Overdrafts = {
  getOverdraftEligibility: load(
    'Accounts/ManageOverdraft/GetOverdraftSettings',
    OverdraftEligibilityModel,
    (accountIndex: number) => ({ accountIndex }),
  ),
  /** Every holder of the account, the main one first. */
  retrieveCustomerAddressAndName: list(
    'Accounts/ManageOverdraft/RetrieveCustomerAddressAndName',
    CustomerContactDetails,
  ),
  requestIncreaseInOverdraftLimit: send(
    'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimit',
    IncreaseOverdraftRequestModel,
    { answer: RiskLimitDecisionModel },
  ),
  requestIncreaseInOverdraftLimitForStudGrad: form(
    'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimitForStudGrad',
    (requestedOverdraftLimit: number) => ({ requestedOverdraftLimit }),
    { answer: RiskLimitDecisionModel },
  ),
  confirmRequestedOverdraftLimit: form(
    'Accounts/ManageOverdraft/ConfirmRequestedOverdraftLimit',
    (requestedOverdraftLimit: number, isIncrease: boolean) => ({ requestedOverdraftLimit, isIncrease }),
    { answer: RiskLimitUpdateResponse },
  ),
}
