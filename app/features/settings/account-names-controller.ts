import { AccountDescriptions as Names } from '#api/customer/account-descriptions'
import { globalSuccessOverlay } from '#ccl/globals'
import { session } from '#framework/session'
import { Journey } from '#shell/journey'
import type { AccountDescriptionRowViewModel } from './account-name'
import { AccountDescriptions } from './account-names'
import { fillWith } from './filled-later'

/** Members give their accounts names of their own. */
export class AccountDescriptionsController extends Journey {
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

/** Everywhere in the application, without asking for the accounts again. */
function rename(accountIndex: number, name: string): void {
  const accounts = session.get('accounts')?.list.flatMap(({ Accounts }) => Accounts) ?? []
  for (const account of accounts) if (account.AccountIndex === accountIndex) account.set('AccountDescription', name)
}
