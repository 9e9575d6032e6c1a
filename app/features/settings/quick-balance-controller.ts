/*
 * Loads the quick balance settings, shows them and sends back the groups a member has chosen. A
 * phone that brings its own screen for this takes over before anything is requested. Otherwise the
 * answer is turned into view data that keeps the former state beside the current one, and save()
 * uses the two to tell analytics what has changed.
 */
import { QuickBalance } from '#api/accounts/quick-balance'
import { onThisRoute } from '#framework/visit'
import { qmPlugins } from '#phone/plugins'
import { Journey } from '#shell/journey'
import { QuickBalanceSettings } from './quick-balance'
import { savedOn } from './saved'

/** Members choose which balances they see before they log in. */
export class QuickBalanceController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.QuickBalanceSettingsController'
  override readonly feature = 'QuickBalance'
  override readonly showViewsInSubContainer = true

  override routes() {
    return { quickbalancesettings: this.showQuickBalanceSettings }
  }

  override listeners(): void {
    this.hears(QuickBalanceSettings, { save: this.save })
  }

  async showQuickBalanceSettings(): Promise<void> {
    const { showQuickBalanceSettings } = qmPlugins.nativeView
    if (showQuickBalanceSettings) return showQuickBalanceSettings()

    const { QuickBalanceOptIn: isOn, QuickBalanceSettings: groups } = await onThisRoute(
      QuickBalance.getQuickBalanceSettings(),
    )
    // The service knows a group by nothing but its name.
    const quickBalanceSettings = groups
      .filter(({ DisplayGroup }) => DisplayGroup)
      .map(({ DisplayGroup, Enabled }) => ({ displayGroup: DisplayGroup, enabled: Enabled, wasEnabled: Enabled }))
    // The switch and its former state start out the same. While it is off, the page goes by the
    // name of an introduction.
    this.show(
      QuickBalanceSettings,
      { settingsEnabled: isOn, wasEnabled: isOn, quickBalanceSettings: quickBalanceSettings as never },
      { pageName: isOn ? null : 'Customer.QuickBalanceSettings.Intro' },
    )
  }

  /** Sent in any case. No list switches it off. */
  private async save(view: InstanceType<typeof QuickBalanceSettings>): Promise<void> {
    const { viewModel } = view
    const groups = viewModel.values.quickBalanceSettings.map(({ values }) => values)
    const chosen = groups.filter(({ enabled }) => enabled).map(({ displayGroup }) => displayGroup)
    // Null says switched off, an empty list says on but with no group chosen. This has to be
    // settled before the next line turns the switch off, or the second case would be sent as null
    // too.
    const UpdatedQuickBalanceSettings = viewModel.values.settingsEnabled ? chosen : null
    if (!chosen.length) viewModel.set('settingsEnabled', false)
    const outcome = await this.sends(QuickBalance.setQuickBalanceSettings({ UpdatedQuickBalanceSettings }))
    if ('refused' in outcome) throw outcome.failure

    // Read again after the request, so a switch turned off for want of groups is reported as off.
    const { settingsEnabled: isOn, wasEnabled: wasOn } = viewModel.values
    const whole = { name: 'Quick Balance', was: wasOn, is: isOn === true }
    const each = groups.map(({ displayGroup, wasEnabled, enabled }) => ({
      name: displayGroup,
      was: wasEnabled,
      is: enabled,
    }))
    // The groups are reported only while the whole is on. Just switched off, the whole stands
    // alone; if it was off before as well, there is nothing to report.
    this.showSaved(() => this.leave(), savedOn(view, isOn ? [whole, ...each] : wasOn ? [whole] : []))
  }
}
