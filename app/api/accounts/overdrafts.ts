import { CustomerContactDetails, RiskLimitDecisionModel } from '#model/accounts/lending'
import {
  IncreaseOverdraftRequestModel,
  OverdraftEligibilityModel,
  RiskLimitUpdateResponse,
} from '#model/accounts/overdraft'
import { list, load, send } from '../operation'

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
  requestIncreaseInOverdraftLimitForStudGrad: load(
    'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimitForStudGrad',
    RiskLimitDecisionModel,
    (requestedOverdraftLimit: number) => ({ requestedOverdraftLimit }),
  ),
  confirmRequestedOverdraftLimit: load(
    'Accounts/ManageOverdraft/ConfirmRequestedOverdraftLimit',
    RiskLimitUpdateResponse,
    (requestedOverdraftLimit: number, isIncrease: boolean) => ({ requestedOverdraftLimit, isIncrease }),
  ),
}
