import { Accounts } from '#api/accounts/accounts'
import { Navigation } from '#framework/navigation'
import { TabIndex } from '#framework/screen'
import { showMessage } from '#messages/show'
import { qmPlugins } from '#phone/plugins'
import { currentAccountChoices } from '#rules/accounts'
import { BlankView } from '#shell/blank-view'
import { Journey } from '#shell/journey'
import { Menus } from '#shell/menus'
import { Hub } from './hub'

/** Shows what can be done about payments. The phone may have a screen of its own for that. */
export class HubController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Payments.HubController'
  override readonly showViewsInSubContainer = 'ifChild'
  override readonly childControllers = [
    'Payments.PayOrMoveMoneyController',
    'Payments.ViewAndCancelPaymentController',
    'Payments.PayeesController',
    'Payments.TapStashController',
  ]

  override routes() {
    return { paymentshub: this.showHub }
  }

  override listeners() {
    this.hears(Hub, {
      pay: () => Navigation.redirectTo('payormovemoney'),
      managePayments: () => openWithCurrentAccount('viewpayments'),
      managePayees: () => openWithCurrentAccount('getPayees'),
    })
  }

  showHub(): void {
    const { showPaymentsHub } = qmPlugins.nativeView
    if (!showPaymentsHub) return void this.show(Hub)
    showPaymentsHub()
    this.showUnreported(BlankView)
    // A journey that it leads to may have taken them away.
    Menus.setTabNavigation({ index: TabIndex.Payments })
  }
}

/** Payees and payments to come belong to current accounts. */
async function openWithCurrentAccount(route: string): Promise<void> {
  if (currentAccountChoices(await Accounts.getAll()).length) Navigation.redirectTo(route)
  else showMessage('M406')
}
