/*
 * Loads a member's text alert settings into the screen and sends them back when something that
 * counts has changed. `read` turns an account of the service into the fields of the list and
 * `write` turns it back, while `wantedAlerts` reduces the accounts, as loaded and as about to be
 * sent, to what is worth comparing. The answer fills `accounts` and `known` together, and saving
 * relies on both being in the same order. After a save, `known` takes over the new state, so that
 * the next one is measured against it.
 */
import { Customer } from '#api/customer/customer'
import { Mask } from '#framework/external'
import { Navigation } from '#framework/navigation'
import { NotificationDetailsModel } from '#model/customer/text-alerts'
import { Journey } from '#shell/journey'
import { fillAndReport } from '../shared/filled-later'
import { lastKnown } from '../shared/last-known'
import { savedOn } from './saved'
import { tellHere } from './tell-here'
import { ViewAndMaintainNotifications, ViewAndMaintainNotificationsTerms, wantedAlerts } from './text-alerts'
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
      showTerms: () => Navigation.redirectTo('notifications/terms'),
      save: this.save,
    })
  }

  /**
   * The screen is filled once. As long as `known` is set no second request goes out, which would
   * otherwise overwrite changes that are not saved yet.
   */
  async showNotificationSettings(): Promise<void> {
    const view = this.getView(ViewAndMaintainNotifications)
    // The member comes back from the terms.
    if (view.viewModel.values.known) return void this.show(ViewAndMaintainNotifications)
    this.showView(view)
    await fillAndReport(view, getCustomerNotifications(), ({ MobileNumber, Notifications }) => ({
      mobileNumber: MobileNumber,
      accounts: Notifications.map(read) as never,
      known: lastKnown(Notifications.map(wantedAlerts)),
    }))
  }

  private async save(view: Screen): Promise<void> {
    const { accounts, known } = view.viewModel.values
    // Nothing to save has come yet.
    if (!accounts || !known) return Mask.hideMask()
    const Notifications = accounts.map(({ values }) => write(values))
    // `before` is read ahead of `sending` and `holds`, because the report below needs the state
    // from before this save.
    const [before, now] = [known.value, Notifications.map(wantedAlerts)]
    if (!known.differs(now)) return this.showSaved(() => this.leave(), savedOn(view))

    // Has to come before the request: if its answer gets lost, the next save must go out even when
    // the member has switched everything back.
    known.sending()
    const outcome = await this.sends(setCustomerNotifications({ Notifications }))
    // Throwing skips `holds`, so a refused change is not taken for the state that the service has.
    if ('refused' in outcome) throw outcome.failure
    known.holds(now)
    // One entry for each alert of each account, with `index` pairing old and new. An alert that is
    // on is an array, so it counts as true whatever it holds: a limit going from 50 to 70 gives
    // `was` and `is` both true.
    const switched = now.flatMap((account, index) =>
      (Object.keys(alerts) as (keyof typeof alerts)[]).map((alert) => ({
        name: alerts[alert],
        was: Boolean(before[index]![alert]),
        is: Boolean(account[alert]),
      })),
    )
    this.showSaved(() => this.leave(), savedOn(view, switched))
  }
}

/**
 * A stored day 7 becomes 6 here and 7 again in `write`. A missing day becomes 0 and goes out as 1,
 * which makes no difference to `wantedAlerts` while the statement is off.
 */
const read = (account: NotificationDetailsModel) => ({
  accountType: account.DisplayAccountName,
  accountNumber: account.DisplayAccountNumber,
  wantsLowBalance: account.LowBalanceAlertSubscribed,
  lowBalance: account.LowBalanceAlertValue,
  wantsHighBalance: account.HighBalanceAlertSubscribed,
  highBalance: account.HighBalanceAlertValue,
  wantsMiniStatement: account.StatementAlertSubscribed,
  miniStatementFrequency: account.StatementAlertFrequency ?? 0,
  // Days are counted from 1.
  miniStatementDay: (account.StatementAlertOffset || 1) - 1,
})

/** The service knows the account by the number that it shows. */
const write = (account: ReturnType<typeof read>) =>
  new NotificationDetailsModel({
    AccountNo: account.accountNumber,
    DisplayAccountName: account.accountType,
    DisplayAccountNumber: account.accountNumber,
    HighBalanceAlertSubscribed: account.wantsHighBalance,
    HighBalanceAlertValue: account.highBalance,
    LowBalanceAlertSubscribed: account.wantsLowBalance,
    LowBalanceAlertValue: account.lowBalance,
    StatementAlertFrequency: account.miniStatementFrequency,
    StatementAlertOffset: account.miniStatementDay + 1,
    StatementAlertSubscribed: account.wantsMiniStatement,
  })
