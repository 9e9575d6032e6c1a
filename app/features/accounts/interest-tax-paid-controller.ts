import { ADBHelper } from '#analytics/adb-helper'
import { Accounts } from '#api/accounts/accounts'
import { beginVisit } from '#framework/visit'
import { Journey } from '#shell/journey'
import { InterestTaxPaid } from './interest-tax-paid'

/** Opened from the statement of a current or savings account, but for all of a member's accounts. */
export class InterestTaxPaidController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.InterestTaxPaidController'
  override readonly showViewsInSubContainer = 'ifChild'

  override routes() {
    return { interestandtax: this.showInterestAndTaxDetailsView }
  }

  async showInterestAndTaxDetailsView(): Promise<void> {
    const view = this.present(InterestTaxPaid)
    view.viewModel.applyData({ statement: await beginVisit(view)(Accounts.getInterestAndTax()) })
    ADBHelper.trackState(view)
  }
}
