/*
 * Builds two sections of examples: controls that choose a value, and rows that are edited in
 * place. Each example is a function under its caption, so its components are made only when the
 * function is called. Sample accounts and a sample birthday are shared between examples. The rows
 * in error come from a small screen of their own: its model starts with values that break its
 * checks, its rows are bound to the model's fields, and the example runs the checks before it
 * returns the screen.
 */
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { ConcertinaItem } from '#ccl/component/content/concertina-item'
import { Checkbox } from '#ccl/component/input/checkbox'
import { SortCode } from '#ccl/component/input/code-fields'
import { DateField, EditableRowDate } from '#ccl/component/input/date-field'
import { DateRange } from '#ccl/component/input/date-range'
import { Dropdown, EditableRowDropDown } from '#ccl/component/input/dropdown'
import { EditableRow, EditableRowCurrency, EditableRowTelePhone } from '#ccl/component/input/editable-row'
import { Radio } from '#ccl/component/input/radio'
import { SearchField } from '#ccl/component/input/search-field'
import { Select } from '#ccl/component/input/select'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { SelfContainedDropdown } from '#ccl/component/input/self-contained-dropdown'
import { EditableRowToggle, EditableRowYesNoToggle, Toggle } from '#ccl/component/input/toggle'
import { YesNoToggle } from '#ccl/component/input/yes-no-toggle'
import { RowGroup } from '#ccl/component/list/row-group'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Container } from '#screen/container'
import { date, text } from '#screen/fields'
import type { Section } from './section'

/**
 * Where the options are plain strings, they are chosen by position, counted from 0. So selected: 2
 * means the third and longest name, which also shows how a drop-down copes with a long choice.
 * Reordering this list changes what the examples have chosen.
 */
const accounts = ['Everyday account', 'Rainy Day saver', 'Joint household account of Ada and Grace']
/**
 * Months count from 0 in a Date, so this is 12 May 1987, at midnight local time. Three examples
 * are given this same object; code that altered it in place would alter it for all three.
 */
const birthday = new Date(1987, 4, 12)

/**
 * The keys are the captions, so each must be unique within the section. Mind the difference
 * between choosing by position and by value: most lists here take selected, but Select takes
 * options that carry their own values. There value: 0 picks 'Each month', although it stands
 * second, and 'Each week' would need 4.
 */
export const choices: Section = {
  title: 'Choices',
  examples: {
    'drop-down': () => Dropdown.create({ options: accounts }),
    'drop-down, chosen': () => Dropdown.create({ options: accounts, selected: 2 }),
    'drop-down with a prompt': () =>
      Dropdown.create({ prompt: 'Statement date', options: ['5 March 2026'], selected: 0 }),
    'drop-down of which each part is read by itself': () =>
      Dropdown.create({
        prompt: 'From',
        accessibilityDescriptionText: 'Pay from',
        screenReaderSplit: true,
        options: accounts,
        selected: 0,
        icon: 'search_1',
      }),
    'in a menu of our own': () =>
      SelfContainedDropdown.create({
        prompt: 'Activity from',
        options: ['Past month', 'Past 3 months', 'Past 6 months', 'Custom...'],
        selected: 1,
      }),
    'selector bar': () => SelectorBar.create({ options: ['UK', 'Overseas', 'BFPO'], selected: 0 }),
    'selector bar, long words': () =>
      SelectorBar.create({ options: ['Full balance & close account', 'A specified amount'], selected: 1 }),
    'yes or no': () => YesNoToggle.create({ screenReaderText: 'Standing order' }),
    'one of several longer answers': () =>
      Container.create({
        // The index from map serves as the value of each button, so the answers get 0 and 1. Both
        // buttons are told the same radioGroupValue, 1, which matches the second answer. They must
        // also share one name to count as one group.
        items: () =>
          ['Only the interest each month', 'Interest and part of what I owe'].map((labelText, value) =>
            Radio.create({ name: 'look-repayment', labelText, value, radioGroupValue: 1 }),
          ),
      }),
    'drop-down that tells a value': () =>
      Select.create({
        options: [
          { text: 'Each week', value: 4 },
          { text: 'Each month', value: 0 },
        ],
        value: 0,
      }),
    'nothing to choose or to type now': () =>
      Container.create({
        cls: 'look-stack',
        items: [
          SelectorBar.create({ options: ['UK', 'Overseas', 'BFPO'], selected: 0, disabled: true }),
          YesNoToggle.create({ screenReaderText: 'Standing order', value: true, disabled: true }),
          SortCode.create({ value: '070116', disabled: true }),
          EditableRow.create({ value: 'Holiday fund', additionalButtonText: 'Reset', disabled: true }),
          SearchField.create({ value: 'coffee', disabled: true }),
          ConcertinaItem.create({ titleText: 'Statements', content: () => [], disabled: true }),
        ],
      }),
    // The three stand for off, on, and on but disabled. They differ in nothing else, so what
    // differs on the screen comes from the state alone.
    toggles: () =>
      Container.create({
        layout: 'horizontal',
        cls: 'look-stack',
        items: [
          Toggle.create({ screenReaderText: 'Freeze card' }),
          Toggle.create({ screenReaderText: 'Freeze card', selected: true }),
          Toggle.create({ screenReaderText: 'Freeze card', selected: true, disabled: true }),
        ],
      }),
    'tick box': () => Checkbox.create({ labelText: 'I’ve checked that the details above are correct' }),
    'tick boxes that stand out': () =>
      Container.create({
        cls: 'look-stack',
        items: [
          Checkbox.create({ mode: 'heavy', labelText: 'Don’t show this message again' }),
          Checkbox.create({ mode: 'round', checked: true, labelText: 'I have read the terms' }),
        ],
      }),
    search: () => SearchField.create({ placeHolder: 'Search payees', screenReaderText: 'Search payees' }),
    'search, filled in': () => SearchField.create({ value: 'coffee' }),
    date: () => DateField.create({ label: 'Date of birth' }),
    'date, chosen': () => DateField.create({ label: 'Date of birth', date: birthday }),
    'date, masked': () =>
      DateField.create({ label: 'Memorable date', date: birthday, masked: true, maskedShowText: 'Show date' }),
    'a month': () => DateField.create({ label: 'Moved in', date: birthday, mode: 'monthYear' }),
    'a period': () => {
      // With months counted from 0, the period runs from 1 February to 5 March 2026. The range is
      // kept in a constant because the button below has to reach this very instance.
      const range = DateRange.create({
        title: 'Choose your dates',
        startDate: new Date(2026, 1, 1),
        endDate: new Date(2026, 2, 5),
        infoText: 'You can view transactions from the past 15 months.',
      })
      // The handler holds on to the range made in this call, so if the example is built twice,
      // each button opens its own range. It has to be an arrow function: a plain range.show() here
      // would run at once, while the button is being made.
      const opener = SecondaryButton.create({ titleText: 'Custom...', handler: () => range.show() })
      // The range goes into the container along with its opener, so whoever receives the example
      // gets both in one component and needs no knowledge of the link between them.
      return Container.create({ items: [opener, range] })
    },
  },
}

/**
 * Both fields are wrong from the start. The pattern is anchored at both ends, so the one slash in
 * 'Rent / March' fails the whole text, while 'Rent March' would pass. An empty reference would
 * pass too, since the star allows no characters at all. The field begins is given no starting
 * value, which is what the presence check objects to.
 */
class WrongViewModel extends model({ reference: text('Rent / March'), begins: date() }).checks([
  { type: 'format', field: 'reference', matcher: /^[\w ]*$/, message: 'Letters and digits only' },
  { type: 'presence', field: 'begins', message: 'Please choose a day' },
]) {}

/**
 * This is a function and not a shared row, because the screen below needs two: one standing alone
 * and one inside a group. Each call makes a new component, and both are bound to the same field,
 * so a single failing check concerns both rows.
 */
const reference = () => EditableRow.create({ errorRef: { field: 'reference' }, binder: { value: '{reference}' } })

/**
 * The name given to screen differs from the constant's, and also from the name of the other screen
 * called Wrong, among the inputs. Keep the two names apart.
 */
const Wrong = screen({
  name: 'Quillmarsh.look.WrongRow',
  base: Container,
  model: WrongViewModel,
  cls: 'look-stack',
  // As items is a function, the rows are made when it is called and not when the screen is
  // defined. The names in errorRef and in the braces of binder are plain strings that have to
  // match the model's fields; a renamed field must be changed in both places.
  items: () => [
    reference(),
    RowGroup.create({
      titleText: 'Standing order',
      rowItems: [
        reference(),
        EditableRowDate.create({
          placeholderText: 'Select date',
          errorRef: { field: 'begins' },
          binder: { date: '{begins}' },
        }),
      ],
    }),
  ],
})

/**
 * In the form, the currency row takes its amount as a number, 12.5, whereas the telephone number
 * is a text and so keeps its leading zero and its blank. The first date row asks for the current
 * day each time the example is built, so its look changes from day to day. The drop-down rows
 * again count from 0: selected: 1 is 'Monthly'.
 */
export const rows: Section = {
  title: 'Rows to edit',
  examples: {
    empty: () => EditableRow.create({ placeHolder: 'Add an email address...' }),
    'filled in': () => EditableRow.create({ value: 'ada.lovelace@dulmere.example' }),
    'with one more button': () =>
      EditableRow.create({
        value: 'Ada’s phone',
        subtext: 'Registered on 5 March 2026',
        editText: 'Rename',
        additionalButtonText: 'De-register',
      }),
    editing: () => EditableRow.create({ value: 'Holiday fund', editing: true, saveText: 'Save' }),
    'editing for the first time': () =>
      EditableRowCurrency.create({ editing: true, nextButton: true, prefixScreenReaderText: 'Amount' }),
    'in error': () => {
      const wrong = Wrong.create()
      // The faulty values are in the model already, so nobody has to type anything. This call runs
      // the checks against them, and it comes before the return so that the caller receives a
      // screen that has been validated.
      wrong.viewModel.validate()
      return wrong
    },
    'a form': () =>
      RowGroup.create({
        titleText: 'Standing order',
        rowItems: [
          EditableRowCurrency.create({ value: 12.5, textBold: true, prefixScreenReaderText: 'Amount. ' }),
          EditableRowCurrency.create({ placeHolder: 'Enter amount' }),
          EditableRowTelePhone.create({ value: '07700 900123' }),
          EditableRowDate.create({ date: new Date(), dateOrToday: true }),
          EditableRowDate.create({ placeholderText: 'Select date' }),
          EditableRowDropDown.create({ options: ['Weekly', 'Monthly'], selected: 1 }),
          EditableRowDropDown.create({ options: ['Weekly', 'Monthly'], placeholderText: 'Please select' }),
          EditableRowToggle.create({
            icon: 'stopwatch_on',
            iconColour: 'blue-2',
            label: 'Quick Balance',
            selected: true,
          }),
          EditableRowYesNoToggle.create({ label: 'Notify me' }),
        ],
      }),
  },
}
