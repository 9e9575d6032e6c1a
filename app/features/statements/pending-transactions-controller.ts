import { ADBHelper } from '#analytics/adb-helper'
import { Accounts } from '#api/accounts/accounts'
import { codeOf } from '#framework/requests/failure'
import { beginVisit } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { Journey } from '#shell/journey'
import { PendingTransactions } from './pending'

/** Lists the transactions of an account that its statement doesn't have yet. */
export class PendingTransactionsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.PendingTransactionsController'
  override readonly feature = 'PendingTransactions'
  override readonly showViewsInSubContainer = 'ifChild'

  override routes() {
    return { 'pendingtransaction/:accountId/:accountGroupType': this.pendingTransaction }
  }

  async pendingTransaction(accountId: string, accountGroupType: string): Promise<void> {
    const view = this.present(PendingTransactions, {
      accountType: accountGroupType,
      pending: null,
      isLoading: true,
    })
    try {
      const pending = await beginVisit(view)(Accounts.getPendingTransactions(Number(accountId)))
      view.viewModel.applyData({ pending })
    } catch (error) {
      if (codeOf(error) !== 'M254') throw error
      return showMessage(getMessage('M254', accountId, accountGroupType))
    } finally {
      view.viewModel.set('isLoading', false)
    }
    view.setTrackStatePageName(accountGroupType === 'CreditCard' ? 'Accounts.CreditCardPendingTransactions' : null)
    ADBHelper.trackState(view)
  }
}
