/*
 * Shows the rate history of one account, named in the route. The view is shown first and handed to
 * fillAndReport together with the pending request, whose answer becomes rows of ready-made text.
 * One known failure gets a message of its own.
 */
import { Accounts } from '#api/accounts/accounts'
import { date } from '#framework/formatters/dates'
import { percentage } from '#framework/formatters/percentages'
import { codeOf } from '#framework/requests/failure'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { textOf } from '#screen/markup'
import { Journey } from '#shell/journey'
import { fillAndReport } from '../shared/filled-later'
import { InterestRateHistory } from './interest-rate-history'

/** Opened from a savings statement, to which it returns. */
export class InterestRateHistoryController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.InterestRateHistoryController'
  override readonly showViewsInSubContainer = 'ifChild'

  override routes() {
    return { 'interesthistory/:accountId': this.showInterestHistory }
  }

  async showInterestHistory(accountId: string): Promise<void> {
    const view = this.showUnreported(InterestRateHistory)
    try {
      // The route gives the account as text, so it is turned into a number for the request. The
      // message below takes the text as it came.
      await fillAndReport(view, Accounts.getInterestRateHistory(Number(accountId)), ({ RateHistory }) => ({
        rowData: RateHistory.map(({ RateChangeDate, Rate }) => ({
          column1: date(RateChangeDate, 'F Y'),
          column2: textOf(percentage(Rate)),
        })),
      }))
    } catch (error) {
      // Every other failure is thrown on to the caller, so only M263 ends here.
      if (codeOf(error) !== 'M263') throw error
      // Its button leads back to the statement.
      showMessage(getMessage('M263', accountId))
    }
  }
}
