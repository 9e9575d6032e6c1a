import { Accounts } from '#api/accounts/accounts'
import { Journey } from '#shell/journey'
import { fillAndReport } from '../shared/filled-later'
import { InterestTaxPaid, wholeStatement } from './interest-tax-paid'

/** Opened from the statement of a current or savings account, but for all of a member's accounts. */
export class InterestTaxPaidController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.InterestTaxPaidController'
  override readonly showViewsInSubContainer = 'ifChild'

  override routes() {
    return { interestandtax: this.showInterestAndTax }
  }

  async showInterestAndTax(): Promise<void> {
    const view = this.showUnreported(InterestTaxPaid)
    await fillAndReport(view, Accounts.getInterestAndTax(), (answer) => ({ statement: wholeStatement(answer) }))
  }
}
