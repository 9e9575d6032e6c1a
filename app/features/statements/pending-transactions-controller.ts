/*
 * Opens the screen of pending transactions from its route and fills it when the service answers.
 * The view is shown first, empty, and the request then runs against it. One known failure becomes
 * a message, and the others go on to the caller.
 */
import { Accounts } from '#api/accounts/accounts'
import { codeOf } from '#framework/requests/failure'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { accountKind } from '#model/accounts/kind'
import { Journey } from '#shell/journey'
import { fillAndReport } from '../shared/filled-later'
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
    const accountType = accountKind.read(accountGroupType)
    // With pending null the screen shows neither a list nor the words for an empty one until the
    // answer is in.
    const view = this.showUnreported(PendingTransactions, { accountType, pending: null })
    view.setTrackStatePageName(accountType === 'CreditCard' ? 'Accounts.CreditCardPendingTransactions' : null)
    try {
      await fillAndReport(view, Accounts.getPendingTransactions(Number(accountId)), (pending) => ({ pending }))
    } catch (error) {
      // Only M254 is dealt with here. The message gets both route values as they came, as text.
      if (codeOf(error) !== 'M254') throw error
      showMessage(getMessage('M254', accountId, accountGroupType))
    }
  }
}
