/*
 * Lets a member switch Tap Stash on or off and choose the two accounts and three default amounts
 * for it. The view model holds the answers and derives the target account, its message and the
 * texts from them, and the screen binds to those values. Saving validates first and then fires an
 * event, so sending is left to whoever hears it. What the member chose and what the service holds
 * both pass through the same last step, which gives them one shape and makes them comparable.
 */
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { dropdown, pounds } from '#ccl/component/form/inputs'
import { linesOf, questions } from '#ccl/component/form/questions'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import { joined, label } from '#ccl/markup/row'
import { content } from '#framework/cms'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { accessibleAccountNumber, nameAndNumber } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import { SetTapStashSettingsModel, type TapStashSettingsModel } from '#model/payments/tap-stash'
import { entryChecks } from '#rules/input'
import { Container } from '#screen/container'
import { flag, list, number } from '#screen/fields'
import { html } from '#screen/markup'
import { tapExample } from './examples'

/**
 * The value is the AccountIndex, which need not be the option's place in the list. The questions
 * hold the place: with options of values 4 and 7, a targetAccountIndex of 1 means account 7.
 */
interface AccountOption {
  value: number
  text: string
  accessibilityText: string
}

export const optionFor = ({ AccountIndex, AccountDescription, AccountNumber }: AccountModel): AccountOption => ({
  value: AccountIndex,
  text: nameAndNumber(AccountDescription, AccountNumber),
  accessibilityText: joined('', AccountDescription, accessibleAccountNumber(AccountNumber)),
})

/**
 * Takes the name of a view model field, not the options themselves: 'sourceAccountList' becomes
 * the binding '{sourceAccountList}'. The dropdown is therefore created with an empty list and gets
 * its options through the binder.
 */
const account = (options: string) =>
  dropdown([], {
    cls: 'ccl-dropdown-account',
    displayKey: 'text',
    accessibilityTextKey: 'accessibilityText',
    placeholderText: 'Add...',
    binder: { options: `{${options}}` },
  })

/**
 * The limits are named as view model fields, because they come with the settings and aren't known
 * here. Both ends are allowed: with limits of 1 and 100, an amount of 100 passes and 101 fails
 * with M281. The cast to never[] keeps the compiler from checking the entries, so a misspelt field
 * name would go unnoticed.
 */
const saving = (starts: number) => ({
  input: pounds({
    defaultValidations: [],
    placeHolder: 'Enter the Amount',
    editScreenReaderText: ' Edit. Select to change the default saving amount.',
  }),
  starts,
  checks: [
    ...entryChecks('amount', { dataType: 'Amount' }),
    { type: 'greaterOrEquals', minValueField: 'minimumSaverAmount', message: 'M282' },
    { type: 'lessOrEquals', maxValueField: 'maximumSaverAmount', message: 'M281' },
  ] as never[],
})

const isOn = (m: { settingsEnabled: boolean | null }) => m.settingsEnabled

/**
 * The target has to be computed before the message that looks it up. A question without an answer
 * reads place -1, which no list has, so the target becomes null; place 0 is a real choice and
 * survives the ?? operator. If the first target option has value 1, targetAccountIndex 0 gives
 * target 1 and the message listed for AccountIndex 1. An empty message turns into null, which
 * hides its box.
 */
class TapStashSettingsViewModel extends questions(
  model({
    settingsEnabled: flag(false),
    sourceAccountList: list<AccountOption>([]),
    targetAccountList: list<AccountOption>([]),
    targetAccountIndexesAndMessages: list<{ AccountIndex: number; PreConfirmationMessage: string }>([]),
    minimumSaverAmount: number(),
    maximumSaverAmount: number(),
  }),
  {
    sourceAccountIndex: { input: account('sourceAccountList'), label: 'From', when: isOn },
    targetAccountIndex: { input: account('targetAccountList'), label: 'To', when: isOn },
    firstTransferAmount: { ...saving(5), label: 'First', when: isOn },
    secondTransferAmount: { ...saving(10), label: 'Second', when: isOn },
    thirdTransferAmount: { ...saving(20), label: 'Third', when: isOn },
  },
)
  .computed('target', (m) => m.targetAccountList[m.targetAccountIndex ?? -1]?.value ?? null)
  .computed('preConfirmationMessage', ({ settingsEnabled, target, targetAccountIndexesAndMessages: all }) =>
    settingsEnabled ? all.find(({ AccountIndex }) => AccountIndex === target)?.PreConfirmationMessage || null : null,
  )
  .computed('amountsTitle', ({ minimumSaverAmount: least, maximumSaverAmount: most }) => {
    // Says in full words what the visible text shortens to Min and Max.
    const spoken = `Minimum ${accessibleAmount(least)}, maximum ${accessibleAmount(most)}`
    return html`<span>Default saving amounts</span> <span${label(spoken)}>Min ${amount(least, true)}, max ${amount(most, true)}</span>`
  })
  .computed('spoken', (m) =>
    m.settingsEnabled
      ? 'Tap Stash. ON. Double tap to toggle setting. The content below offers options for Tap Stash.'
      : 'Tap Stash. OFF. Double tap to toggle setting. ',
  ) {}

/** What a member has chosen, as the service keeps it. */
export function chosenIn(m: TapStashSettingsViewModel['$values']): SetTapStashSettingsModel {
  // The assertions check nothing at run time, so while Tap Stash is on the amounts must have been
  // validated before. While it is off they may be missing, since the settings are dropped below.
  const TransferAmounts = [m.firstTransferAmount!, m.secondTransferAmount!, m.thirdTransferAmount!]
  // Turns the place in the list into the AccountIndex, with -1 where no account is chosen.
  const SourceAccountIndex = m.sourceAccountList[m.sourceAccountIndex ?? -1]?.value ?? -1
  const TapStashSettings = { SourceAccountIndex, TargetAccountIndex: m.target ?? -1, TransferAmounts }
  // A null switch counts as off. Off gives TapStashOptIn true and null settings, whatever accounts
  // and amounts are still filled in.
  return wanted(Boolean(m.settingsEnabled), TapStashSettings)
}

/** The same as the service has it now. */
export const keptIn = ({ TapStashOptIn: isOff, ...settings }: TapStashSettingsModel['data']) =>
  wanted(!isOff, {
    SourceAccountIndex: settings.SourceAccountIndex,
    TargetAccountIndex: settings.TargetAccountIndex,
    TransferAmounts: settings.TransferAmounts,
  })

/** The service says it the other way round. */
const wanted = (isOn: boolean, settings: NonNullable<SetTapStashSettingsModel['TapStashSettings']>) =>
  new SetTapStashSettingsModel({ TapStashOptIn: !isOn, TapStashSettings: isOn ? settings : null })

class TapStashSettingsViewController extends ViewController<TapStashSettingsViewModel, { save: [] }> {
  /** What is wrong with an amount stands at its line. */
  save(): void {
    const errors = this.viewModel.validate()
    // The ending matches both sourceAccountIndex and targetAccountIndex, so one message serves for
    // either account and comes before any trouble with amounts. If only amounts are wrong, nothing
    // is fired and no message is opened from here.
    if (errors.some(({ field }) => field.endsWith('AccountIndex'))) showMessage('M283')
    else if (!errors.length) this.fire('save')
  }
}

/** Settings that only matter while it is on. */
const sheet = (title: string, ...names: (keyof typeof TapStashSettingsViewModel.questions)[]) =>
  Container.create({
    binder: { hidden: '{!settingsEnabled}' },
    items: [
      Html.create({ tag: 'h2', cls: 'ccl-group-name', binder: { html: title } }),
      WhiteBackgroundPanel.create({ roundCorners: true, items: linesOf(TapStashSettingsViewModel, ...names) }),
    ],
  })

/** Switches saving with a tap on or off, and says from where to where, and how much. */
export const TapStashSettings = screen({
  name: 'Quillmarsh.view.Payments.TapStashSettings',
  base: AutoScrollContainer,
  model: TapStashSettingsViewModel,
  controller: TapStashSettingsViewController,
  reportsFailedChecks: true,
  titlebar: {
    title: 'Tap Stash Settings',
    leftBtn: 'backorcancel',
    rightBtn: { titleText: 'Save', handler: 'save' },
  },
  // Both states are built together, and the switch merely changes what is hidden: the explanation
  // with its picture while off, the sheets while on. The toggle stands outside of them, so it can
  // be reached in either state.
  items: () => [
    Page.create({
      items: [
        RowGroup.create({
          rowItems: [
            EditableRowToggle.create({
              icon: 'tap_stash_on',
              iconColour: 'blue-2',
              label: 'Tap Stash',
              binder: { selected: '{settingsEnabled}', screenReaderText: '{spoken}' },
            }),
          ],
        }),
        Group.create({
          binder: { hidden: '{settingsEnabled}' },
          items: [
            Html.create({ html: content('BACT0218') }),
            tapExample('Example of Tap Stash feature displayed on a device'),
          ],
        }),
        Html.create({
          cls: 'ccl-text-body-small',
          html: content('BACT0219'),
          binder: { hidden: '{!settingsEnabled}' },
        }),
        sheet('Select your Tap Stash accounts', 'sourceAccountIndex', 'targetAccountIndex'),
        BasicMessage.create({
          variant: 'yellow',
          binder: { message: '{preConfirmationMessage}', hidden: '{!preConfirmationMessage}' },
        }),
        sheet('{amountsTitle}', 'firstTransferAmount', 'secondTransferAmount', 'thirdTransferAmount'),
      ],
    }),
  ],
})
