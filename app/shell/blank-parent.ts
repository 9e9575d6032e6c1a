import { OrchestrationController } from '#framework/controller'
import type { Query } from '#screen/router'
import { goBack } from './back'
import { BlankView } from './blank-view'

/** Stands in for the phone's own screens, so that a journey that one of them started can return there. */
export class BlankParentController extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.BlankParentController'
  override readonly childControllers = [
    'Accounts.CardListController',
    'Accounts.AmendCreditLimitController',
    'Accounts.CreditLimitNotificationController',
    'Customer.BiometrySettingsController',
    'Customer.ChangePassnumberController',
    'Customer.DeviceAuthenticationController',
    'Customer.ManageAuthorisationsController',
    'Customer.MarketingPreferencesController',
    'Customer.QuickBalanceSettingsController',
    'Customer.ViewAndMaintainNotificationsController',
    'Payments.ViewAndCancelPaymentController',
    'Payments.PayeesController',
    'Payments.TapStashSettingsController',
  ]

  override routes() {
    return { blankview: this.showBlankView }
  }

  /** Coming back from a journey, there is nothing to see here: on to what was before. */
  showBlankView({ enteringFromNative }: Query): void {
    if (enteringFromNative) this.showUnreported(BlankView)
    else goBack(true)
  }
}
