import { CustomerContactDetails, RiskLimitDecisionModel } from '#model/accounts/lending'
import {
  IncreaseOverdraftRequestModel,
  OverdraftEligibilityModel,
  RiskLimitUpdateResponse,
} from '#model/accounts/overdraft'
import { form, list, load, noFields, send } from '../operation'
import { outdate } from './account-list'

const getOverdraftEligibility = load(
  'Accounts/ManageOverdraft/GetOverdraftSettings',
  OverdraftEligibilityModel,
  (accountIndex: number) => ({ accountIndex }),
)

/** Nothing else names the account: it is the one whose settings were read last. */
const goesBy = [getOverdraftEligibility]

/** The overdraft limits of current accounts. */
export const Overdrafts = {
  getOverdraftEligibility,
  /** Every holder of the account, the main one first. */
  retrieveCustomerAddressAndName: list(
    'Accounts/ManageOverdraft/RetrieveCustomerAddressAndName',
    CustomerContactDetails,
    noFields,
    { goesBy },
  ),
  requestIncreaseInOverdraftLimit: send(
    'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimit',
    IncreaseOverdraftRequestModel,
    { answer: RiskLimitDecisionModel, goesBy, inDoubt: true },
  ),
  requestIncreaseInOverdraftLimitForStudGrad: form(
    'Accounts/ManageOverdraft/RequestIncreaseInOverdraftLimitForStudGrad',
    (requestedOverdraftLimit: number) => ({ requestedOverdraftLimit }),
    { answer: RiskLimitDecisionModel, goesBy, inDoubt: true },
  ),
  confirmRequestedOverdraftLimit: form(
    'Accounts/ManageOverdraft/ConfirmRequestedOverdraftLimit',
    (requestedOverdraftLimit: number, isIncrease: boolean) => ({ requestedOverdraftLimit, isIncrease }),
    { answer: RiskLimitUpdateResponse, goesBy, inDoubt: true, finally: outdate },
  ),
}
