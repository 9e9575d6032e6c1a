/*
 * Lists the accounts with their names and saves each new name that a row asks for. The screen
 * opens empty and is filled once the accounts arrive. A rename comes in from the row with its
 * model and old name, goes to the service, and ends either with the old name back in the row or
 * with the service's spelling in the row and in the session's account list.
 */
import { AccountDescriptions as Names } from '#api/customer/account-descriptions'
import { globalSuccessOverlay } from '#ccl/globals'
import { session } from '#framework/session'
import { AccountModel } from '#model/accounts/account'
import { Journey } from '#shell/journey'
import { fillAndReport } from '../shared/filled-later'
import type { Renaming } from './account-name'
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
    this.follows(AccountDescriptions, { rename: this.rename })
  }

  private async showNames(index: number | null): Promise<void> {
    // Neither null nor NaN is finite, so accountDescriptions/all lists every account just as the
    // plain route does, while accountDescriptions/3 keeps the one whose AccountIndex is 3.
    const isOne = Number.isFinite(index)
    const title = isOne ? 'Change Account Name' : 'Change Account Names'
    const view = this.showUnreported(AccountDescriptions, { title, accountDescriptions: null })
    await fillAndReport(view, Names.getAccountDescriptions(), (accounts) => ({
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

  private async rename(...[name, row, oldName]: Renaming): Promise<void> {
    const accountIndex = row.values.accountIndex!
    const putBack = () => row.set('customDescription', oldName)
    const outcome = await this.sends(Names.updateAccountDescription(accountIndex, name), putBack)
    // The old name returns to the row before the failure is passed on.
    if ('refused' in outcome) {
      putBack()
      throw outcome.failure
    }
    // The answer, not what was typed, decides the name from here on, as the service may write it
    // differently.
    const { DisplayDescription, IsDefault } = outcome.answer
    globalSuccessOverlay().showOverlay()
    showEverywhere(accountIndex, DisplayDescription)
    // Null rather than the default name, so that the row offers no Reset and shows the description
    // instead.
    row.set('customDescription', IsDefault ? null : DisplayDescription)
  }
}

/** Without asking for the accounts again. Screens tell a changed account by its new record. */
function showEverywhere(accountIndex: number, AccountDescription: string): void {
  // The changed account gets a new record in a new array, while the others keep theirs. Without a
  // list in the session there is nothing to do.
  for (const group of session.get('accounts')?.list ?? []) {
    group.Accounts = group.Accounts.map((account) =>
      account.AccountIndex === accountIndex ? new AccountModel({ ...account.data, AccountDescription }) : account,
    )
  }
}
