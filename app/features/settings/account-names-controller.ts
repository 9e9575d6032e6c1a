import { AccountDescriptions as Names } from '#api/customer/account-descriptions'
import { globalSuccessOverlay } from '#ccl/globals'
import { session } from '#framework/session'
import { AccountModel } from '#model/accounts/account'
import { Journey } from '#shell/journey'
import { fillWith } from '../shared/filled-later'
import type { AccountDescriptionRowViewModel } from './account-name'
import { AccountDescriptions } from './account-names'

/** Members give their accounts names of their own. */
export class AccountNamesController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.AccountDescriptionsController'
  override readonly showViewsInSubContainer = 'ifChild'

  override routes() {
    return {
      accountDescriptions: () => this.showNames(null),
      'accountDescriptions/:index': (index: string) => this.showNames(Number.parseInt(index, 10)),
    }
  }

  override listeners(): void {
    this.follows(AccountDescriptions, { accountDescriptionModified: this.accountDescriptionModified })
  }

  private async showNames(index: number | null): Promise<void> {
    const isOne = Number.isFinite(index)
    const title = isOne ? 'Change Account Name' : 'Change Account Names'
    const view = this.show(AccountDescriptions, { title, accountDescriptions: null })
    await fillWith(view, Names.getAccountDescriptions(), (accounts) => ({
      accountDescriptions: accounts
        .filter(({ AccountIndex }) => !isOne || AccountIndex === index)
        .map((account) => ({
          customDescription: account.CustomDescription,
          description: account.Description,
          accountNumber: account.AccountNumber,
          accountIndex: account.AccountIndex,
        })),
    }))
  }

  /** An empty name gives the account its own one back. */
  private async accountDescriptionModified(
    name: string,
    row: AccountDescriptionRowViewModel,
    oldName: string | null,
  ): Promise<void> {
    const { accountIndex } = row.values
    try {
      const { DisplayDescription, IsDefault } = await Names.updateAccountDescription(accountIndex!, name)
      globalSuccessOverlay().showOverlay()
      rename(accountIndex!, DisplayDescription)
      row.set('customDescription', IsDefault ? null : DisplayDescription)
    } catch (error) {
      row.set('customDescription', oldName)
      throw error
    }
  }
}

/** Everywhere in the application, without asking for the accounts again. Screens tell a changed account by its new record. */
function rename(accountIndex: number, AccountDescription: string): void {
  for (const group of session.get('accounts')?.list ?? []) {
    group.Accounts = group.Accounts.map((account) =>
      account.AccountIndex === accountIndex ? new AccountModel({ ...account.data, AccountDescription }) : account,
    )
  }
}
