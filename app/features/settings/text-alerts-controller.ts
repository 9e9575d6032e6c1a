import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { NotificationDetailsModel, ViewAndMaintainNotificationsModel } from '#model/customer/text-alerts'
import { Journey } from '#shell/journey'
import { fillWith } from '../shared/filled-later'
import { savedOn } from './saved'
import { tellHere } from './tell-here'
import { ViewAndMaintainNotifications, ViewAndMaintainNotificationsTerms } from './text-alerts'
import { alerts } from './text-alerts-account'

const { getCustomerNotifications, setCustomerNotifications } = Customer.customerNotifications

type Screen = InstanceType<typeof ViewAndMaintainNotifications>

/** Members choose the text messages that they get about their accounts. */
export class TextAlertsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.ViewAndMaintainNotificationsController'
  override readonly feature = 'Settings'
  override readonly routePrefix = 'notifications'
  override readonly showViewsInSubContainer = true

  override routes() {
    return { settings: this.showNotificationSettings, terms: () => void this.show(ViewAndMaintainNotificationsTerms) }
  }

  override onFailure(error: unknown): void {
    tellHere(error, 'M242', 'M243', 'M244', 'M245')
  }

  override listeners(): void {
    this.hears(ViewAndMaintainNotifications, {
      onOpenTermsAndConditions: () => Navigation.redirectTo('notifications/terms'),
      onSaveNotificationSettings: this.onSaveNotificationSettings,
    })
  }

  async showNotificationSettings(): Promise<void> {
    const view = this.show(ViewAndMaintainNotifications)
    // The member comes back from the terms.
    if (view.viewModel.values.updatedAccountsList) return
    await fillWith(view, getCustomerNotifications(), ({ MobileNumber, Notifications }) => ({
      mobileNumber: MobileNumber,
      updatedAccountsList: Notifications.map(read) as never,
      originalAccountsList: Notifications,
    }))
  }

  async onSaveNotificationSettings(view: Screen): Promise<void> {
    const { updatedAccountsList, originalAccountsList, wasSent } = view.viewModel.values
    if (!updatedAccountsList) return
    const before = originalAccountsList.map(read)
    const now = updatedAccountsList.map(({ values }) => values)
    const Notifications = now.map(write)
    if (!wasSent && !Notifications.some((account, index) => hasChanged(account, originalAccountsList[index]!))) {
      return this.showSaved(() => this.leave(), savedOn(view))
    }
    view.viewModel.set('wasSent', true)
    await setCustomerNotifications(new ViewAndMaintainNotificationsModel({ Notifications }))
    const switched = now.flatMap((account, index) =>
      (Object.keys(alerts) as (keyof typeof alerts)[]).map((alert) => ({
        name: alerts[alert],
        was: before[index]![alert],
        is: account[alert],
      })),
    )
    this.showSaved(() => this.leave(), savedOn(view, switched))
  }
}

const read = (account: NotificationDetailsModel) => ({
  accountType: account.DisplayAccountName,
  accountNumber: account.DisplayAccountNumber,
  lowBalanceAlertToggle: account.LowBalanceAlertSubscribed,
  lowBalanceAlertValue: account.LowBalanceAlertValue,
  highBalanceAlertToggle: account.HighBalanceAlertSubscribed,
  highBalanceAlertValue: account.HighBalanceAlertValue,
  miniStatementAlertToggle: account.StatementAlertSubscribed,
  selectedSelectorBarValue: account.StatementAlertFrequency ?? 0,
  // Days are counted from 1.
  statementAlertSelectedIndex: (account.StatementAlertOffset || 1) - 1,
})

/** The service knows the account by the number that it shows. */
const write = (account: ReturnType<typeof read>) =>
  new NotificationDetailsModel({
    AccountNo: account.accountNumber,
    DisplayAccountName: account.accountType,
    DisplayAccountNumber: account.accountNumber,
    HighBalanceAlertSubscribed: account.highBalanceAlertToggle,
    HighBalanceAlertValue: account.highBalanceAlertValue,
    LowBalanceAlertSubscribed: account.lowBalanceAlertToggle,
    LowBalanceAlertValue: account.lowBalanceAlertValue,
    StatementAlertFrequency: account.selectedSelectorBarValue,
    StatementAlertOffset: account.statementAlertSelectedIndex + 1,
    StatementAlertSubscribed: account.miniStatementAlertToggle,
  })

/** What belongs to a message that the member doesn't get counts for nothing. */
function hasChanged(now: NotificationDetailsModel, before: NotificationDetailsModel): boolean {
  const differs = (...fields: (keyof NotificationDetailsModel)[]) =>
    fields.some((field) => now[field] !== before[field])
  return (
    differs('LowBalanceAlertSubscribed', 'HighBalanceAlertSubscribed', 'StatementAlertSubscribed') ||
    (now.LowBalanceAlertSubscribed && differs('LowBalanceAlertValue')) ||
    (now.HighBalanceAlertSubscribed && differs('HighBalanceAlertValue')) ||
    (now.StatementAlertSubscribed && differs('StatementAlertFrequency', 'StatementAlertOffset'))
  )
}
