/*
 * Runs the settings menu: it decides between the phone's menu and the application's own, and sends
 * each chosen entry to its destination. Entering mysettings without a marker in the query
 * redirects to the phone's menu, and with it shows the screen from the hub. That screen reports
 * the name of a tapped entry, which is looked up in the entries table. The phone's own screen is
 * tried first, and the entry's route is followed only if there is none to open.
 */
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { session } from '#framework/session'
import { showMessage } from '#messages/show'
import { FeatureSwitches } from '#phone/feature-switches'
import { qmPlugins } from '#phone/plugins'
import { canUseCardReader } from '#rules/authentication'
import type { Query } from '#screen/router'
import { BlankView } from '#shell/blank-view'
import { Journey } from '#shell/journey'
import { MemberSession } from '#shell/member-session'
import { entries } from './entries'
import { MyDetailsAndSettings } from './hub'

/** Leads to all that members can set. The phone has such a menu, too: this one is where its journeys return to. */
export class HubController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.MyDetailsAndSettingsController'
  override readonly feature = 'Settings'
  override readonly childControllers = [
    'Customer.PaperlessStatementsController',
    'Customer.QuickBalanceSettingsController',
    'Payments.TapStashSettingsController',
    'Customer.ViewAndMaintainNotificationsController',
    'Customer.BiometrySettingsController',
    'Customer.PersonalDetailsController',
    'Customer.ManageAuthorisationsController',
    'Customer.MarketingPreferencesController',
    'Customer.ChangePassnumberController',
    'Customer.DeviceAuthenticationController',
    'Customer.AccountDescriptionsController',
    'Accounts.CardListController',
  ]

  override routes() {
    return { mysettings: this.showSettings, mysettingsNative: this.showPhonesScreen }
  }

  override listeners(): void {
    this.hears(MyDetailsAndSettings, {
      showPersonalDetails: () => Navigation.redirectTo('personaldetails'),
      open: this.open,
    })
  }

  /**
   * Only the presence of skipTrackState counts, not its value: 'mysettings?skipTrackState=false'
   * shows the application's own menu as well.
   */
  showSettings(query: Query): void | Promise<void> {
    if ('skipTrackState' in query) return this.showOwnScreen()
    Navigation.redirectTo('mysettingsNative', { clearHistory: true, slide: 'none' })
  }

  /**
   * The phone draws its menu itself, so a blank view is all that the application has to put up
   * here.
   */
  showPhonesScreen(): void {
    qmPlugins.nativeView.showNativeProfileAndSettings()
    this.showUnreported(BlankView)
  }

  /**
   * Shows the menu at once with what can be told without waiting, and adds the rest when the
   * feature switches have answered.
   */
  private async showOwnScreen(): Promise<void> {
    const { nativeView, biometry } = qmPlugins
    const { viewModel } = this.show(MyDetailsAndSettings, {
      lastLoginDate: session.getLastLoginDateTime(),
      biometrySupported: biometry.capable,
      manageAuthorisationsSupported: hasPaymentAccounts(),
      showMarketingPreference: Feature.isEnabled('MarketingPreference'),
      allowHomeLayout: 'showHomeLayoutSettings' in nativeView,
      showCookiePreferences: 'showCookieDetails' in nativeView,
    })
    // The results come in the order of the names, which the destructuring relies on. Until they
    // arrive these three fields keep their default of false, so entries can appear late but don't
    // vanish again.
    const [hasDocuments, hasUplift, hasSupport] = await Promise.all(
      (['DigitalVault', 'AuthUplift', 'MeetingYourNeeds'] as const).map(FeatureSwitches.getFlag),
    )
    // A switch alone is not enough: the phone must offer the screen too, because these three
    // entries have no route to fall back on.
    viewModel.applyData({
      showMyDocuments: hasDocuments && 'showMyDocuments' in nativeView,
      addAuthUplift: hasUplift && 'showAuthUplift' in nativeView && session.getDisplayAuthUpliftMenu() === true,
      isYourSupportVisible: hasSupport && 'showSupportNeeds' in nativeView,
    })
  }

  /**
   * The name must be a key of the entries table, since the lookups assert that it is there.
   */
  async open(name: string): Promise<void> {
    // Has to come before the phone's screen is tried, or the member would be logged out without
    // being asked first.
    if (name === 'logOut') return this.logOut()
    if (name === 'yourSupportNeeds') reportSupportNeeds()
    // Empty for all entries but one. For that one the value goes both ways: as an argument to the
    // phone's screen, or as the last segment of the route, as in 'changepassnumber/nonrca'.
    const kind = name === 'changePassnumber' ? [canUseCardReader(session.getRcaStatus()) ? 'rca' : 'nonrca'] : []
    if (await isTakenOver(name, ...kind)) return
    const { route, isElsewhere = false } = entries[name]!
    // Reached by entries that only the phone can open, such as showAuthUplift, when it doesn't:
    // the tap then has no effect.
    if (!route) return
    Navigation.redirectTo([route, ...kind].join('/'), isElsewhere ? { clearHistory: true, slide: 'none' } : undefined)
  }

  /**
   * The question comes first, and only the primary answer goes on. The phone's logout is
   * preferred, and the application ends the session itself if the phone doesn't take over.
   */
  private logOut(): void {
    showMessage('M036', {
      primaryAfterCallback: async () => {
        if (!(await isTakenOver('logOut'))) MemberSession.logOut()
      },
    })
  }
}

/** Opens the phone's own screen, and says whether there is one. */
async function isTakenOver(name: string, ...values: string[]): Promise<boolean> {
  const { native, flag } = entries[name]!
  const show = native && (qmPlugins.nativeView[native] as ((...values: string[]) => void) | undefined)
  // The switch is asked for only if the phone has the screen. An entry without a flag needs no
  // switch, so having the screen is enough.
  if (!show || (flag && !(await FeatureSwitches.getFlag(flag)))) return false
  show(...values)
  return true
}

/** Other providers are given consent to these alone. */
function hasPaymentAccounts(): boolean {
  // No accounts in the session counts as none of these kinds. The answer is worked out when the
  // menu is shown, so accounts that arrive later count from the next showing.
  const groups = session.get('accounts')?.list ?? []
  return groups.some(({ AccountGroupType }) => ['CurrentAccount', 'CreditCard'].includes(AccountGroupType))
}

function reportSupportNeeds(): void {
  const data = { name: 'inline link', action: 'tapped', text: 'meeting your needs', type: 'table row' }
  Reports.trackAction('button', userAction(data))
}
