import { Accounts } from '#api/accounts/accounts'
import { Config } from '#ccl/config'
import { beginVisit } from '#framework/visit'
import { Journey } from '#shell/journey'
import { openUrlInNewWindow } from '#shell/links'
import { IsaTransferIn } from './isa-transfer-in'

/** The transfer itself is asked for on the society's website. */
export class IsaTransferInController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.IsaTransferInController'
  override readonly showViewsInSubContainer = 'ifChild'

  override routes() {
    return { 'isatransferin/:accountId': this.showIsaTransferIn }
  }

  override listeners(): void {
    this.hears(IsaTransferIn, { transferIn: () => openUrlInNewWindow(Config.App.Url.IsaTransferIn) })
  }

  async showIsaTransferIn(accountId: string): Promise<void> {
    const view = this.show(IsaTransferIn)
    // Its number stays the same, whether a newer list can come or not.
    const { AccountNumber } = Accounts.lastSeen(accountId) ?? (await beginVisit(view)(Accounts.getById(accountId)))
    const [sortcode = '', accountno = ''] = (AccountNumber ?? '').split(' / ')
    view.viewModel.applyData({ sortcode, accountno })
  }
}
