/*
 * Exercises the inputs that offer a choice: drop-downs, a selector bar, toggles, a tick box and a
 * search field. Mocks take the place of the phone's picker, the reports and the accessibility
 * switch, so the tests can answer as a member would and read what was asked or reported. They are
 * shared by the whole module and are reset, along with the page, before each test. Some components
 * stand alone, while the account drop-down is bound to a view model.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Container } from '#screen/container'
import { list, number } from '#screen/fields'
import { Accessibility, Picker, type PickerOptions, Reports } from '../../external'
import { ConcertinaItem } from '../content/concertina-item'
import { Checkbox } from './checkbox'
import { Dropdown } from './dropdown'
import { EditableRow } from './editable-row'
import { SearchField } from './search-field'
import { SelectorBar } from './selector-bar'
import { SelfContainedDropdown } from './self-contained-dropdown'
import { EditableRowToggle, Toggle } from './toggle'
import { YesNoToggle } from './yes-no-toggle'

const tracked = vi.fn()
const seen = vi.fn()
const change = vi.fn()
/**
 * Drops the component that comes first, so that change records only the new and the old value.
 */
const vcListeners = { change: (_: unknown, ...values: unknown[]) => change(...values) }

/** What the phone's list picker was asked, and what the member does with it. */
let picker: { asked: PickerOptions; answer: (chosen: number | 'cancel') => void } | null

// Setting picker to null lets a test tell that no picker was opened.
beforeEach(() => {
  vi.clearAllMocks()
  standIns()
  picker = null
  Object.assign(Reports, { trackAction: tracked })
  Object.assign(Accessibility, { changeAccessibilityEnabledOnView: seen })
  Object.assign(Picker, {
    // Keeps the callback instead of answering at once, so that a test can look at the request or
    // replace the options while the picker is open.
    show: (asked: PickerOptions, answer: (chosen: number | 'cancel') => void) => {
      picker = { asked, answer }
    },
  })
  document.body.innerHTML = ''
})

/**
 * The tag in the second text has to show up literally in the title; read as markup, it would
 * vanish from textContent.
 */
const accounts = [
  { text: 'Everyday', spoken: 'Everyday, ending 1 2' },
  { text: 'Saver <b>', spoken: 'Saver' },
  { text: 'Joint', spoken: 'Joint' },
]

// Position 1 is chosen at first. Choosing 0 gives the change [0, 1], while choosing 1 again or
// cancelling gives none and leaves the title alone.
test.each([
  ['another option', 2, [[2, 1]], 'Joint'],
  ['the first one', 0, [[0, 1]], 'Everyday'],
  ['the same one', 1, [], 'Saver <b>'],
  ['nothing', 'cancel', [], 'Saver <b>'],
] as const)('the phone’s picker answers with %s', async (_, answer, changes, shown) => {
  const dropdown = Dropdown.create({
    options: accounts,
    displayKey: 'text',
    accessibilityTextKey: 'spoken',
    selected: 1,
    vcListeners,
  }).mount(document.body)
  await userEvent.click(dropdown.element)
  expect(picker!.asked).toEqual({
    items: ['Everyday', 'Saver <b>', 'Joint'],
    accessibilityItems: ['Everyday, ending 1 2', 'Saver', 'Joint'],
    selectedIndex: 1,
    titleLabel: 'Select one:',
  })
  // The view is hidden from accessibility while the picker is open, and has to come back after any
  // answer, "cancel" included.
  expect(seen.mock.calls).toEqual([[false]])
  picker!.answer(answer)
  expect(seen.mock.lastCall).toEqual([true])
  expect(change.mock.calls).toEqual(changes)
  expect(dropdown.part('title').querySelector('[aria-hidden]')!.textContent).toBe(shown)
})

class AccountViewModel extends model({ accounts: list<object>(), position: number(1) }) {}

const Accounts = screen({
  name: 'Test.Accounts',
  base: Container,
  model: AccountViewModel,
  items: () => [
    Dropdown.create({
      displayKey: 'text',
      binder: { selected: '{position}', options: '{accounts}' },
      vcListeners,
    }),
  ],
})

// Position 1 is set before there are any accounts, so the prompt shows until they arrive. Cutting
// the list to its first entry leaves nothing at that choice: the selection becomes null, and no
// change is fired for either step.
test('a drop-down shows the choice that waited for its options, and drops one that new options lack', () => {
  const view = Accounts.create()
  const dropdown = view.itemList[0] as Dropdown
  const shown = () => dropdown.part('title').textContent
  expect(shown()).toBe('Please Select')
  view.viewModel.set('accounts', accounts)
  expect(shown()).toBe('Saver <b>')
  dropdown.setOptions(accounts.slice(0, 1))
  expect([shown(), dropdown.getSelected()]).toEqual(['Please Select', null])
  expect(change).not.toHaveBeenCalled()
})

// The member taps position 1, "Saver <b>", in the old list, and the answer has to follow that
// option rather than the position. Moved to the end, it gives 2. A new object with the same text
// still counts as the same option, but two of them can't be told apart, so the result is null.
test.each([
  ['moved', [accounts[2]!, accounts[0]!, accounts[1]!], 2, 'Saver <b>'],
  ['loaded again', [{ text: 'New' }, { text: 'Saver <b>' }], 1, 'Saver <b>'],
  ['gone', [{ text: 'New' }, accounts[0]!], null, 'Please Select'],
  ['one of two alike', [{ text: 'Saver <b>' }, { text: 'Saver <b>' }], null, 'Please Select'],
])('the option that a member taps has %s meanwhile', (_, options, position, shown) => {
  const view = Accounts.create().mount(document.body)
  const dropdown = view.itemList[0] as Dropdown
  // Starts from "Everyday", so that "Saver <b>" in the title can only come from the tap.
  view.viewModel.applyData({ accounts, position: 0 })
  dropdown.element.click()
  view.viewModel.set('accounts', options)
  picker!.answer(1)
  expect([view.viewModel.values.position, dropdown.part('title').textContent]).toEqual([position, shown])
})

test('a screen reader comes to the prompt and to the choice one by one, and both take the tap', async () => {
  const dropdown = Dropdown.create({
    options: ['Everyday'],
    selected: 0,
    // The formatter changes only the text in sight; the spoken label stays as given.
    labelFormatter: (text) => `${text} account`,
    prompt: 'From',
    accessibilityDescriptionText: 'Pay from',
    screenReaderSplit: true,
    screenReaderText: 'Everyday, ending 1 2',
  }).mount(document.body)
  const [prompt, choice] = [dropdown.part('prompt'), dropdown.part('title')]
  expect([dropdown.element.role, prompt.lastChild!.textContent]).toEqual([null, 'Pay from'])
  expect([choice.role, choice.ariaLabel, choice.textContent]).toEqual([
    'button',
    'Everyday, ending 1 2',
    'Everyday account',
  ])
  // The picker is cleared before each tap, or the first one would let the second pass unnoticed.
  for (const tap of [() => userEvent.click(prompt), () => userEvent.keyboard('{Tab}{Enter}')]) {
    picker = null
    await tap()
    expect(picker).not.toBeNull()
  }
})

test('a drop-down that only shows its choice opens no picker', () => {
  Dropdown.create({ options: ['One'], selected: 0, disableDropDown: true })
    .mount(document.body)
    .element.click()
  expect(picker).toBeNull()
})

test('a menu of our own offers the options, and a label may stand for the chosen one', async () => {
  const dropdown = SelfContainedDropdown.create({ options: ['Month', 'Custom...'], selected: 0, vcListeners })
  Container.create({ items: [dropdown] }).mount(document.body)
  // "Custom..." is chosen twice, but the second time changes nothing, so three choices make two
  // changes.
  for (const choice of ['Custom...', 'Custom...', 'Month']) {
    await userEvent.click(dropdown.element)
    const items = [...document.querySelectorAll<HTMLElement>('dialog[open] li button')]
    await userEvent.click(items.find((item) => item.textContent.includes(choice))!)
    expect(document.querySelector('dialog[open]')).toBeNull()
  }
  expect(change.mock.calls).toEqual([
    [1, 0],
    [0, 1],
  ])
  // The label is not among the options; it only replaces what the title shows.
  dropdown.setSelectedLabel('01/02/26 to 05/03/26')
  expect(dropdown.part('title').textContent).toBe('01/02/26 to 05/03/26')
})

test('a selector bar tells the value of its option, and reports what the member chose', async () => {
  const bar = SelectorBar.create({
    options: [
      { name: 'Business', code: 'B', screenReaderText: 'Not selected', screenReaderTextSelected: 'Selected' },
      { name: 'Personal', code: 'P', screenReaderText: 'Not selected', screenReaderTextSelected: 'Selected' },
    ],
    displayKey: 'name',
    valueKey: 'code',
    vcListeners,
  }).mount(document.body)
  const state = () => [...bar.element.querySelectorAll('input')].map(({ checked, ariaLabel }) => [checked, ariaLabel])
  // A value set by code fires a change but isn't reported as a member's action.
  bar.setSelected('B')
  expect(tracked).not.toHaveBeenCalled()
  expect(state()).toEqual([
    [true, 'Business. Selected'],
    [false, 'Personal. Not selected'],
  ])
  // Tab goes to the chosen option and the arrow key moves the choice to the next one.
  await userEvent.keyboard('{Tab}{ArrowRight}')
  expect(state()).toEqual([
    [false, 'Business. Not selected'],
    [true, 'Personal. Selected'],
  ])
  // Taps the option that is already chosen, which must add neither a change nor a report.
  await userEvent.click(bar.element.querySelectorAll('label')[1]!)
  expect(change.mock.calls).toEqual([
    ['B', null],
    ['P', 'B'],
  ])
  expect(tracked.mock.calls).toEqual([
    [
      'selector_bar',
      {
        'tpx.qmx_user_action.qmx_component_name': 'selector_bar',
        'tpx.qmx_user_action.qmx_component_action': 'select',
        'tpx.qmx_user_action.qmx_component_text': 'personal',
      },
    ],
  ])
})

/**
 * The click at the end must not count again after a swipe. From false, a swipe of 30 turns the
 * toggle on, and a counted click would turn it off. A move of 5 is too short for a swipe, so there
 * the click decides.
 */
const swipe = (distance: number) => (toggle: Toggle) => {
  const track = toggle.part('track')
  track.dispatchEvent(new PointerEvent('pointerdown', { clientX: 100 }))
  track.dispatchEvent(new PointerEvent('pointerup', { clientX: 100 + distance }))
  // As a mouse does. A finger's swipe ends without.
  track.click()
}
const tap = (toggle: Toggle) => toggle.element.click()

// The columns are the state before, the act, the state after and the reported action, null if
// none. A swipe towards the side where the toggle already is changes nothing, and neither does one
// to the right from null, though a tap turns null into true.
test.each([
  [null, 'a tap', tap, true, 'tapped'],
  [true, 'a tap', tap, false, 'tapped'],
  [false, 'a swipe to the right', swipe(30), true, 'swiped'],
  [true, 'a swipe to the left', swipe(-30), false, 'swiped'],
  [true, 'a swipe to the right', swipe(30), true, null],
  [null, 'a swipe to the right', swipe(30), null, null],
  [false, 'a tap by a shaky finger', swipe(5), true, 'tapped'],
])('a toggle that is %s after %s', (selected, _, act, after, reported) => {
  for (const Kind of [Toggle, EditableRowToggle]) {
    const outer = vi.fn()
    const toggle = Kind.create({ selected, sendAnalytics: true })
    Container.create({ items: [toggle], vcListeners: { tap: outer } }).mount(document.body)
    act(toggle)
    expect(toggle.getSelected()).toBe(after)
    expect(toggle.element.ariaChecked).toBe(String(after ?? false))
    expect(tracked.mock.lastCall?.[1]['tpx.qmx_user_action.qmx_component_action'] ?? null).toBe(reported)
    expect(outer).not.toHaveBeenCalled()

    // The second state lifts disabled again, so that loading has to block the act by itself.
    for (const state of [{ disabled: true }, { disabled: false, loading: true }]) {
      toggle.apply(state)
      act(toggle)
      expect(toggle.getSelected()).toBe(after)
    }
  }
})

test('a tick box runs its handler before the tick changes, once, wherever it is tapped', async () => {
  const told: unknown[] = []
  const box = Checkbox.create({
    labelText: 'I have read the terms',
    handler: (tapped: Checkbox) => told.push(['handler', tapped.getChecked()]),
    vcListeners: { change: (changed: Checkbox) => told.push(['change', changed.getChecked()]) },
  }).mount(document.body)
  // A click on the words reaches the box as a second click, yet the handler may run only once. It
  // also moves the focus to the box, which the space key below relies on.
  await userEvent.click(box.part('label'))
  await userEvent.keyboard(' ')
  expect(told).toEqual([
    ['handler', false],
    ['change', true],
    ['handler', true],
    ['change', false],
  ])
  box.setDisabled(true)
  box.part('label').click()
  expect(told).toHaveLength(4)
})

test.each([
  ['a bar of options', () => SelectorBar.create({ options: ['A', 'B'], disabled: true }), 'label'],
  ['yes or no', () => YesNoToggle.create({ disabled: true }), 'label'],
  ['a row to edit', () => EditableRow.create({ value: 'Ada', disabled: true }), 'button'],
  ['a title that opens', () => ConcertinaItem.create({ titleText: 'A', content: () => [], disabled: true }), '[role]'],
  ['the cross of a search', () => SearchField.create({ value: 'tea', disabled: true }), 'button'],
])('%s that says it is dimmed does nothing, until it no longer is', (_, create, part) => {
  const component = create().mount(document.body)
  // Reads whichever of these settings the component has, so one comparison serves all the rows.
  const state = () =>
    ['selected', 'value', 'editing', 'expanded'].map((name) => component.hasSetting(name) && component.get(name))
  const press = () => component.element.querySelector<HTMLElement>(part)!.click()
  const before = state()
  press()
  expect(state()).toEqual(before)
  // The same press has to work now; otherwise the check above would also pass for a part that
  // never reacts.
  component.setDisabled(false)
  press()
  expect(state()).not.toEqual(before)
})

test('a search reaches the list with every key, can be cleared, and is reported once', async () => {
  const field = SearchField.create({ vcListeners, logWebAnalyticsSearchField: true }).mount(document.body)
  await userEvent.type(field.input, 'tea')
  await userEvent.click(field.part('clear'))
  // Clearing gives null, not an empty text.
  expect(change.mock.calls.map(([text]) => text)).toEqual(['t', 'te', 'tea', null])
  expect(document.activeElement).toBe(field.input)
  // Coming back to the field must not report the search a second time.
  field.blur()
  field.focus()
  expect(tracked).toHaveBeenCalledOnce()
})
