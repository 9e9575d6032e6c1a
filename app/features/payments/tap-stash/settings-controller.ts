/*
 * Loads a member's settings for saving with a tap, offers them for change and sends them back if
 * they differ. `showTapStashSettings` either leads into the three introduction screens, which end
 * on the same route with `fromdemo=true`, or fills the form and keeps a copy of what was loaded.
 * `save` compares the choice with that copy, so the form has to be filled before it can be saved.
 */
import { trackToggleButton } from '#analytics/records'
import { Accounts } from '#api/accounts/accounts'
import { TapStash } from '#api/payments/tap-stash'
import { Navigation } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import { onThisRoute } from '#framework/visit'
import { leaveMessage } from '#messages/effects'
import { showMessage } from '#messages/show'
import type { SetTapStashSettingsModel } from '#model/payments/tap-stash'
import { isAnyRestricted } from '#rules/accounts'
import { findById } from '#screen/record'
import type { Query } from '#screen/router'
import { Journey } from '#shell/journey'
import { type LastKnown, lastKnown } from '../../shared/last-known'
import { type Restriction, tellRestricted } from '../restriction'
import { chosenIn, keptIn, optionFor, TapStashSettings } from './settings'
import { Intro, IntroQuickTap, IntroRoundups } from './settings-intro'

const restriction: Restriction = {
  code: 'M466',
  title: 'Tap Stash Settings',
  pageName: 'Payments.TapStashSettings.ServiceRestricted',
}

const leadsTo = (route: string) => ({ goOn: () => Navigation.redirectTo(route) })

/** Lets members say how they save with a tap. Who doesn't yet is told first what it is. */
export class SettingsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Payments.TapStashSettingsController'
  override readonly feature = 'TapStash'
  override readonly routePrefix = 'tapstashsettings'
  override readonly showViewsInSubContainer = true

  /**
   * What the service is known to hold, against which `save` looks for changes. Null until the form
   * is first filled.
   */
  private settings: LastKnown<SetTapStashSettingsModel | null> = lastKnown(null)

  override routes() {
    return {
      show: this.showTapStashSettings,
      intro: () => void this.show(Intro),
      introquicktap: () => void this.show(IntroQuickTap),
      introroundups: () => void this.show(IntroRoundups),
    }
  }

  override listeners(): void {
    this.hears(Intro, leadsTo('tapstashsettings/introquicktap'))
    this.hears(IntroQuickTap, leadsTo('tapstashsettings/introroundups'))
    this.hears(IntroRoundups, leadsTo('tapstashsettings/show?fromdemo=true'))
    this.hears(TapStashSettings, { save: this.save })
  }

  /** Who comes from the introduction wants it: the switch is on already. */
  async showTapStashSettings({ fromdemo }: Query): Promise<void> {
    // A set `TapStashOptIn` leads to the introduction, so here it marks a member who does not save
    // this way yet; `save` negates it for the report.
    const settings = await onThisRoute(TapStash.getTapStashSettingsForEdit())
    if (settings.TapStashOptIn && !fromdemo) return void this.show(Intro)

    // Both lists name accounts by index, and an index without an account is dropped. If either
    // list ends up empty, M259 is shown; the test for restrictions then covers both.
    const targets = settings.TargetAccountIndexesAndMessages.map(({ data }) => data)
    const accounts = (await onThisRoute(Accounts.getAll())).flatMap((group) => group.Accounts)
    const those = (indexes: readonly number[]) => indexes.flatMap((index) => findById(accounts, index) ?? [])
    const from = those(settings.SourceAccountIndexes)
    const to = those(targets.map(({ AccountIndex }) => AccountIndex))
    if (!from.length || !to.length) return showMessage('M259')
    if (isAnyRestricted([...from, ...to])) return tellRestricted(restriction)

    this.settings = lastKnown(keptIn(settings.data))
    const positionOf = (offered: typeof from, index: number) => {
      const position = offered.findIndex(({ AccountIndex }) => AccountIndex === index)
      return position < 0 ? null : position
    }
    // Without a first amount all three are left out of the data for the form.
    const [first, second, third] = settings.TransferAmounts
    const view = this.getView(TapStashSettings)
    // The form selects accounts by their position in the offered list: with indexes 3 and 5
    // offered, 5 becomes position 1, and 4 becomes null.
    view.viewModel.setData({
      settingsEnabled: true,
      sourceAccountList: from.map(optionFor),
      targetAccountList: to.map(optionFor),
      sourceAccountIndex: positionOf(from, settings.SourceAccountIndex),
      targetAccountIndex: positionOf(to, settings.TargetAccountIndex),
      targetAccountIndexesAndMessages: targets,
      minimumSaverAmount: settings.MinimumSaverAmount,
      maximumSaverAmount: settings.MaximumSaverAmount,
      ...(first && { firstTransferAmount: first, secondTransferAmount: second, thirdTransferAmount: third }),
    })
    this.show(TapStashSettings)
  }

  /**
   * `before` is read ahead of `holds`, so that the report can tell the old switch from the new.
   * Nothing is sent when nothing has changed, yet the member is still told that it is saved. A
   * refusal is thrown, and neither the copy nor the accounts are renewed then.
   */
  private async save(view: InstanceType<typeof TapStashSettings>): Promise<void> {
    const chosen = chosenIn(view.viewModel.values)
    const before = this.settings.value!
    const isChanged = this.settings.differs(chosen)
    if (isChanged) {
      this.settings.sending()
      const outcome = await this.sends(TapStash.setTapStashSettings(chosen), () => {})
      if ('refused' in outcome) throw outcome.failure
      this.settings.holds(chosen)
    }
    renewAccounts()
    this.showSaved(() => leaveMessage({ refreshController: true, slide: 'none' }), {
      trackState: true,
      trackStateName: view,
      subStateName: ['saved'],
      extraTrackStateParams: isChanged
        ? trackToggleButton('tap stash', !before.TapStashOptIn, !chosen.TapStashOptIn, 0)
        : null,
    })
  }

  /** Without an account to save to there is nothing to set. */
  override onFailure(error: unknown): void {
    if (codeOf(error) !== 'M259') throw error
    showMessage('M259')
  }
}

/** Their list shows the new amounts. It comes while the member reads that they are saved, or after they are back. */
function renewAccounts(): void {
  // No caller waits for this, so a failure is swallowed instead of ending as an unhandled
  // rejection, and the settings still count as saved.
  const wanted = { ShouldRetrievePrompts: false, ShouldRetrieveAccountsAndBalances: true, TMCSupported: true }
  Accounts.expire()
  Accounts.getAccountsAndCustomerInfo(false, wanted, { indicator: false }).catch(() => {})
}
