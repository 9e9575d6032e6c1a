import { CustomerContactDetails, RiskLimitDecisionModel } from '#model/accounts/lending'
import {
  IncreaseOverdraftRequestModel,
  OverdraftEligibilityModel,
  RiskLimitUpdateResponse,
} from '#model/accounts/overdraft'
import { form, list, load, noFields, send } from '../operation'
import { outdate } from './account-list'
import { limits } from './limits'

/** The overdraft limits of current accounts. */
export const Overdrafts = {
  getOverdraftEligibility: load(
    'Accounts/ManageOverdraft/GetOverdraftSettings',
    OverdraftEligibilityModel,
    (accountIndex: number) => ({ accountIndex }),
    { chooses: limits },
  ),
  /** Every holder of the account, the main one first. */
  retrieveCustomerAddressAndName: list(
    'Accounts/ManageOverdraft/RetrieveCustomerAddressAndName',
    CustomerContactDetails,
    noFields,
    { goesBy: limits },
  ),
  requestIncreaseInOverdraftLimit: send(
    'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimit',
    IncreaseOverdraftRequestModel,
    { answer: RiskLimitDecisionModel, goesBy: limits, inDoubt: true },
  ),
  requestIncreaseInOverdraftLimitForStudGrad: form(
    'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimitForStudGrad',
    (requestedOverdraftLimit: number) => ({ requestedOverdraftLimit }),
    { answer: RiskLimitDecisionModel, goesBy: limits, inDoubt: true },
  ),
  confirmRequestedOverdraftLimit: form(
    'Accounts/ManageOverdraft/ConfirmRequestedOverdraftLimit',
    (requestedOverdraftLimit: number, isIncrease: boolean) => ({ requestedOverdraftLimit, isIncrease }),
    { answer: RiskLimitUpdateResponse, mayBeEmpty: true, goesBy: limits, inDoubt: true, finally: outdate },
  ),
}
