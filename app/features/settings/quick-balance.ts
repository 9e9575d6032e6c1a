/*
 * Lays out the quick balance screen: one main switch, and below it either an introduction or the
 * list of account groups. The main switch decides which of the two is on view, and turning it on
 * selects all groups by way of showEverything(). Save is passed on to the journey's controller,
 * which reads the models. Each wasEnabled stays as loaded, so that the controller can report a
 * change.
 */
import { Html } from '#ccl/component/content/html'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { RowGroup } from '#ccl/component/list/row-group'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { Container } from '#screen/container'
import { flag, list, text } from '#screen/fields'
import { quickBalancePicture } from '../shared/quick-balance-picture'
import { spokenSetting } from './saved'

/**
 * displayGroup is label and key in one: the controller sends it back as the name of a chosen
 * group, so it mustn't be changed for display.
 */
class QuickBalanceSettingsListItemViewModel extends model({
  displayGroup: text(''),
  enabled: flag(false),
  /** As the service has it. */
  wasEnabled: flag(false),
}).computed('spoken', (m) => `${m.displayGroup}. ${m.enabled ? 'ON' : 'OFF'}`) {}

/** One group of accounts, which the quick balance shows or not. */
const QuickBalanceSettingsListItem = screen({
  name: 'Quillmarsh.view.Customer.QuickBalanceSettingsListItem',
  base: Container,
  model: QuickBalanceSettingsListItemViewModel,
  // A tap changes enabled and leaves wasEnabled alone.
  items: () => [
    EditableRowToggle.create({
      binder: {
        label: '{displayGroup}',
        selected: '{enabled}',
        screenReaderText: '{spoken}',
      },
    }),
  ],
})

/**
 * settingsEnabled has no default, unlike wasEnabled, and may be null; the spoken text then says
 * OFF. The list starts empty instead of null, so it can be gone through before any groups are
 * there.
 */
class QuickBalanceSettingsViewModel extends model({
  settingsEnabled: flag(),
  /** As the service has it. */
  wasEnabled: flag(false),
  quickBalanceSettings: list<QuickBalanceSettingsListItemViewModel>([]),
}).computed('spoken', (m) => spokenSetting('Quick Balance', m.settingsEnabled, 'Quick Balance')) {}

/**
 * Adds the one reaction this screen has of its own; forwards() puts the passing on of Save on top
 * of it.
 */
class QuickBalanceSettingsViewController extends ViewController<QuickBalanceSettingsViewModel> {
  /** Whoever switches it on wants to see everything, until they say otherwise. */
  showEverything(): void {
    const { settingsEnabled, quickBalanceSettings } = this.viewModel.values
    // Switching off leaves the groups as they are, merely out of sight. Switching on overwrites
    // them: with Current on and Savings off, off and on again gives both on.
    if (settingsEnabled) for (const group of quickBalanceSettings) group.set('enabled', true)
  }
}

/** Lets a member see balances before the login, or not, and says which. */
export const QuickBalanceSettings = screen({
  name: 'Quillmarsh.view.Customer.QuickBalanceSettings',
  base: AutoScrollContainer,
  model: QuickBalanceSettingsViewModel,
  controller: forwards(['save'], { base: QuickBalanceSettingsViewController }),
  titlebar: {
    title: 'Quick Balance Settings',
    leftBtn: 'backorcancel',
    rightBtn: { titleText: 'Save', handler: 'save' },
  },
  // The two groups are bound to opposite conditions, so one of them is on view at a time, and a
  // null settingsEnabled brings the introduction. The change listener names showEverything as a
  // string, so renaming the method means changing it here too.
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          rowItems: EditableRowToggle.create({
            icon: 'stopwatch_on',
            iconColour: 'blue-2',
            label: 'Quick Balance',
            binder: { selected: '{settingsEnabled}', screenReaderText: '{spoken}' },
            vcListeners: { change: 'showEverything' },
          }),
        }),
        Group.create({
          binder: { hidden: '{settingsEnabled}' },
          items: [Html.create({ html: content('BACT0209') }), Html.create({ html: quickBalancePicture })],
        }),
        Group.create({
          binder: { hidden: '{!settingsEnabled}' },
          items: [
            Html.create({ html: content('BACT0208') }),
            Html.create({ tag: 'h2', html: 'Accounts to show' }),
            ComplexList.create({
              cls: 'ccl-sheet',
              useDividers: 'inner',
              itemViewType: QuickBalanceSettingsListItem,
              binder: { data: '{quickBalanceSettings}' },
            }),
            Html.create({ cls: 'ccl-text-body-small', html: content('BACT0260') }),
          ],
        }),
      ],
    }),
  ],
})
