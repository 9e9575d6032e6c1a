import { Dropdown } from '#ccl/component/input/dropdown'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { CurrencyField } from '#ccl/component/input/text-field'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { Group } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { contentText } from '#framework/cms'
import { accessibleAccountNumber } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import type { Check } from '#framework/validations'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { entryChecks } from '#rules/input'
import { Container } from '#screen/container'
import { flag, number, text } from '#screen/fields'
import { html } from '#screen/markup'
import { spokenSetting } from './saved'

/** The three messages a member can have about an account, each with the field that says whether they want it. */
export const alerts = {
  lowBalanceAlertToggle: 'When my balance drops below',
  highBalanceAlertToggle: 'When my balance goes above',
  miniStatementAlertToggle: 'Send me a mini statement',
} as const

type Alert = keyof typeof alerts
type Amount = 'lowBalanceAlertValue' | 'highBalanceAlertValue'

const weekdays = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday']
const suffixes = new Intl.PluralRules('en-GB', { type: 'ordinal' })
const daysOfMonth = Array.from({ length: 31 }, (_, index) => {
  const day = index + 1
  const suffix = { one: 'st', two: 'nd', few: 'rd' }[suffixes.select(day) as string] ?? 'th'
  return `${day}${suffix} of each month`
})

const MONTHLY = 1

const amountChecks = (field: Amount, onlyIf: Alert): Check<Amount | Alert>[] =>
  [
    ...entryChecks(field as Amount | Alert, { MandatoryIf: onlyIf, CharacterCount: { Min: 0, Max: 9 } }),
    { type: 'presence', field, onlyIf, message: () => contentText('BAMSG0384') } as const,
    { type: 'format', field, matcher: /^(-?\d)?\d*$/, message: () => contentText('BAMSG0276') } as const,
  ].map((check, place) => ({ ...check, order: place + 1 }))

export class ViewAndMaintainNotificationsListItemViewModel extends model({
  accountType: text(''),
  accountNumber: text(''),
  lowBalanceAlertToggle: flag(false),
  lowBalanceAlertValue: number(),
  highBalanceAlertToggle: flag(false),
  highBalanceAlertValue: number(),
  miniStatementAlertToggle: flag(false),
  /** Weekly or monthly, by position. */
  selectedSelectorBarValue: number(0),
  statementAlertSelectedIndex: number(0),
})
  .computed('heading', (m) => html`<span>${m.accountType}</span> <span>${m.accountNumber}</span>`)
  .computed('spokenHeading', (m) => `${m.accountType} ${accessibleAccountNumber(m.accountNumber)}`)
  .computed('miniStatementOptions', (m) => (m.selectedSelectorBarValue === MONTHLY ? daysOfMonth : weekdays))
  .computed('miniStatementText', (m) =>
    m.selectedSelectorBarValue === MONTHLY ? 'Send it to me on the' : 'Send it to me every',
  )
  .computed('spoken', (m) =>
    Object.fromEntries(
      Object.entries(alerts).map(([alert, words]) => [alert, spokenSetting(words, m[alert as Alert], 'Text Alerts')]),
    ),
  )
  .checks([
    ...amountChecks('lowBalanceAlertValue', 'lowBalanceAlertToggle'),
    ...amountChecks('highBalanceAlertValue', 'highBalanceAlertToggle'),
    {
      type: 'greaterOrEquals',
      field: 'highBalanceAlertValue',
      minValueField: 'lowBalanceAlertValue',
      onlyIf: (m) => m.lowBalanceAlertToggle && m.highBalanceAlertToggle && m.lowBalanceAlertValue !== null,
      message: () => contentText('BAMSG0270'),
      order: 9,
    },
  ]) {}

class ViewAndMaintainNotificationsListItemViewController extends ViewController<ViewAndMaintainNotificationsListItemViewModel> {
  /** A day of the week says nothing about the month. */
  beginAnew(): void {
    this.viewModel.set('statementAlertSelectedIndex', 0)
  }
}

const toggle = (alert: Alert) =>
  EditableRowToggle.create({
    label: alerts[alert],
    binder: { selected: `{${alert}}`, screenReaderText: `{spoken.${alert}}` },
  })

const balanceAlert = (alert: Alert, field: Amount) =>
  Group.create({
    items: [
      toggle(alert),
      CurrencyField.create({
        inputMode: 'numeric',
        screenReaderText: alerts[alert],
        errorRef: { field },
        binder: { value: `{${field}}`, hidden: `{!${alert}}` },
      }),
    ],
  })

/** The messages about one account. */
export const ViewAndMaintainNotificationsListItem = screen({
  name: 'Quillmarsh.view.Customer.ViewAndMaintainNotificationsListItem',
  base: Container,
  model: ViewAndMaintainNotificationsListItemViewModel,
  controller: ViewAndMaintainNotificationsListItemViewController,
  items: () => [
    RowGroup.create({
      binder: { titleText: '{heading}', titleScreenReaderText: '{spokenHeading}' },
      rowItems: [
        balanceAlert('lowBalanceAlertToggle', 'lowBalanceAlertValue'),
        balanceAlert('highBalanceAlertToggle', 'highBalanceAlertValue'),
        Group.create({
          items: [
            toggle('miniStatementAlertToggle'),
            SelectorBar.create({
              options: ['Weekly', 'Monthly'],
              screenReaderText: 'How often',
              binder: { selected: '{selectedSelectorBarValue}', hidden: '{!miniStatementAlertToggle}' },
              vcListeners: { change: 'beginAnew' },
            }),
            Dropdown.create({
              binder: {
                prompt: '{miniStatementText}',
                options: '{miniStatementOptions}',
                selected: '{statementAlertSelectedIndex}',
                hidden: '{!miniStatementAlertToggle}',
              },
            }),
          ],
        }),
      ],
    }),
  ],
})
