/*
 * Describes the text alerts for one account: two balance limits and a mini statement, each behind
 * its own switch. The alerts table gives the wording, and its keys are also the names of the
 * model's flags, so switches, spoken texts and checks are all built from the same keys. Fields
 * that belong to a switch are hidden while it is off. The mini statement keeps its frequency and
 * day as positions in lists, and the list of days changes with the frequency.
 */
import { Dropdown } from '#ccl/component/input/dropdown'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { CurrencyField } from '#ccl/component/input/text-field'
import { EditableRowToggle } from '#ccl/component/input/toggle'
import { Group } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { joined } from '#ccl/markup/row'
import { content } from '#framework/cms'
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
  wantsLowBalance: 'When my balance drops below',
  wantsHighBalance: 'When my balance goes above',
  wantsMiniStatement: 'Send me a mini statement',
} as const

/**
 * Taken from the keys above, so a new alert needs a flag of the same name in the model.
 */
type Alert = keyof typeof alerts
type Amount = 'lowBalance' | 'highBalance'

/**
 * miniStatementDay is a position in this list or in daysOfMonth, so the order carries meaning: 0
 * is Monday in the one and the 1st in the other.
 */
const weekdays = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday']
const suffixes = new Intl.PluralRules('en-GB', { type: 'ordinal' })
/**
 * The plural rules know the exceptions: 1, 21 and 31 are "one" and get "st", while 11, 12 and 13
 * are "other", which isn't in the table and falls back to "th".
 */
const daysOfMonth = Array.from({ length: 31 }, (_, index) => {
  const day = index + 1
  const suffix = { one: 'st', two: 'nd', few: 'rd' }[suffixes.select(day) as string] ?? 'th'
  return `${day}${suffix} of each month`
})

/**
 * The position of "Monthly" among the options of the selector bar below; the two have to move
 * together.
 */
const MONTHLY = 1

/**
 * An amount is required only while its alert is wanted. The pattern takes whole numbers with an
 * optional minus, such as 120 or -50, but neither 12.50 nor a lone minus. It lets an empty text
 * pass, which is left to the presence check. The checks are numbered from 1 by their place.
 */
const amountChecks = (field: Amount, onlyIf: Alert): Check<Amount | Alert>[] =>
  [
    ...entryChecks(field as Amount | Alert, { mandatoryIf: onlyIf, characterCount: { min: 0, max: 9 } }),
    { type: 'presence', field, onlyIf, message: () => content('BAMSG0384') } as const,
    { type: 'format', field, matcher: /^(-?\d)?\d*$/, message: () => content('BAMSG0276') } as const,
  ].map((check, place) => ({ ...check, order: place + 1 }))

/**
 * miniStatementOptions and miniStatementText follow the frequency, so the dropdown changes with
 * it. spoken is an object with one text for each alert, by the same keys as the flags.
 */
export class ViewAndMaintainNotificationsListItemViewModel extends model({
  accountType: text(''),
  accountNumber: text(''),
  wantsLowBalance: flag(false),
  lowBalance: number(),
  wantsHighBalance: flag(false),
  highBalance: number(),
  wantsMiniStatement: flag(false),
  /** Weekly or monthly, by position. */
  miniStatementFrequency: number(0),
  miniStatementDay: number(0),
})
  .computed(
    'heading',
    (m) => html`${[m.accountType, m.accountNumber].map((part) => part && html`<span>${part}</span> `)}`,
  )
  .computed('spokenHeading', (m) => joined(' ', m.accountType, accessibleAccountNumber(m.accountNumber)))
  .computed('miniStatementOptions', (m) => (m.miniStatementFrequency === MONTHLY ? daysOfMonth : weekdays))
  .computed('miniStatementText', (m) =>
    m.miniStatementFrequency === MONTHLY ? 'Send it to me on the' : 'Send it to me every',
  )
  .computed('spoken', (m) =>
    Object.fromEntries(
      Object.entries(alerts).map(([alert, words]) => [alert, spokenSetting(words, m[alert as Alert], 'Text Alerts')]),
    ),
  )
  .checks([
    ...amountChecks('lowBalance', 'wantsLowBalance'),
    ...amountChecks('highBalance', 'wantsHighBalance'),
    {
      type: 'greaterOrEquals',
      field: 'highBalance',
      minValueField: 'lowBalance',
      // There is nothing to compare unless both alerts are wanted and a lower limit is there. The
      // test is against null because 0 is a proper limit: a lower limit of 0 with an upper one of
      // -20 has to be caught.
      onlyIf: (m) => m.wantsLowBalance && m.wantsHighBalance && m.lowBalance !== null,
      message: () => content('BAMSG0270'),
      order: 9,
    },
  ]) {}

class ViewAndMaintainNotificationsListItemViewController extends ViewController<ViewAndMaintainNotificationsListItemViewModel> {
  /** A day of the week says nothing about the month. */
  beginAnew(): void {
    // The position would otherwise outlive its list: the 31st is position 30, and there are only
    // seven weekdays.
    this.viewModel.set('miniStatementDay', 0)
  }
}

/**
 * The key goes into both bindings, as {wantsLowBalance} for the state and {spoken.wantsLowBalance}
 * for the text, for example.
 */
const toggle = (alert: Alert) =>
  EditableRowToggle.create({
    label: alerts[alert],
    binder: { selected: `{${alert}}`, screenReaderText: `{spoken.${alert}}` },
  })

/**
 * The amount is hidden with its switch but not emptied, so it is there again when the alert is
 * switched back on. The field brings no validations of its own, which leaves the model's checks to
 * decide, and errorRef ties their messages to it.
 */
const balanceAlert = (alert: Alert, field: Amount) =>
  Group.create({
    items: [
      toggle(alert),
      CurrencyField.create({
        // An overdrawn balance has a sign, which an iPhone's number keyboards lack.
        inputMode: 'text',
        defaultValidations: [],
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
  // Weekly and Monthly stand in the order that the frequency counts them. A change between them
  // calls beginAnew(), so the dropdown starts again from the first entry of its new list.
  items: () => [
    RowGroup.create({
      binder: { titleText: '{heading}', titleScreenReaderText: '{spokenHeading}' },
      rowItems: [
        balanceAlert('wantsLowBalance', 'lowBalance'),
        balanceAlert('wantsHighBalance', 'highBalance'),
        Group.create({
          items: [
            toggle('wantsMiniStatement'),
            SelectorBar.create({
              options: ['Weekly', 'Monthly'],
              screenReaderText: 'How often',
              binder: { selected: '{miniStatementFrequency}', hidden: '{!wantsMiniStatement}' },
              vcListeners: { change: 'beginAnew' },
            }),
            Dropdown.create({
              binder: {
                prompt: '{miniStatementText}',
                options: '{miniStatementOptions}',
                selected: '{miniStatementDay}',
                hidden: '{!wantsMiniStatement}',
              },
            }),
          ],
        }),
      ],
    }),
  ],
})
