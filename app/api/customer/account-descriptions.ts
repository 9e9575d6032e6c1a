import { AccountDescriptionModel, UpdateAccountDescriptionResponseModel } from '#model/customer/account-names'
import { form, list, noFields } from '../operation'

/** The member's own names for accounts. */
export const AccountDescriptions = {
  /** Bars keep the place of the list. */
  getAccountDescriptions: list(
    'Customer/AccountDescriptions/GetAccountDescriptions',
    AccountDescriptionModel,
    noFields,
    { indicator: false },
  ),
  /** An empty name gives the account its usual one back. */
  updateAccountDescription: form(
    'Customer/AccountDescriptions/UpdateAccountDescription',
    (accountIndex: number, newDescription: string) => ({ accountIndex, newDescription }),
    { answer: UpdateAccountDescriptionResponseModel, indicator: 'Renaming...' },
  ),
}
