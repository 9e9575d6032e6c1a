import { AccountDescriptionModel, UpdateAccountDescriptionResponseModel } from '#model/customer/account-names'
import { list, load } from '../operation'

/** The member's own names for accounts. */
export const AccountDescriptions = {
  getAccountDescriptions: list('Customer/AccountDescriptions/GetAccountDescriptions', AccountDescriptionModel),
  /** An empty name gives the account its usual one back. */
  updateAccountDescription: load(
    'Customer/AccountDescriptions/UpdateAccountDescription',
    UpdateAccountDescriptionResponseModel,
    (accountIndex: number, newDescription: string) => ({ accountIndex, newDescription }),
    { indicator: 'Renaming...' },
  ),
}
