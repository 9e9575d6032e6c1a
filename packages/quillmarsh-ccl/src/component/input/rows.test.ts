/*
 * Drives editable rows in a real browser page, from opening a row to the value that lands in the
 * view model. Before each test a fresh form is mounted with a button beside it and a title bar
 * below, and spies record what the name row fires and what gets pressed outside it. The error
 * dialog is replaced by an object that a test reads and dismisses itself. The later tests create
 * rows of their own where the form's bindings or checks would get in the way.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { standIns } from '#dev/look/stand-ins'
import { accessiblePaymentAmount } from '#framework/formatters/amounts'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Container } from '#screen/container'
import { flag, number, text } from '#screen/fields'
import { Accessibility, FieldMessage } from '../../external'
import { Titlebar } from '../navigation/titlebar'
import { EditableRow, EditableRowCurrency } from './editable-row'

/**
 * The name takes word characters and blanks only, so "a/b" is the value that fails in the tests
 * below. The amount fails when it is empty.
 */
class FormViewModel extends model({
  name: text('Holiday'),
  amount: number(12),
  editing: flag(false),
}).checks([
  { type: 'format', field: 'name', matcher: /^[\w ]*$/, message: 'Letters &amp; digits' },
  { type: 'presence', field: 'amount', message: 'M282' },
]) {}

/**
 * Gets the name of each event and its values. The listeners drop the first argument, so the
 * expected calls list no component.
 */
const told = vi.fn()
const events = ['editTapped', 'change', 'OKTapped', 'CancelTapped', 'additionalButtonTapped']
const vcListeners = Object.fromEntries(
  events.map((event) => [event, (_: unknown, ...values: unknown[]) => told(event, ...values)]),
)

const Form = screen({
  name: 'Quillmarsh.view.Try.Rows',
  base: Container,
  model: FormViewModel,
  // Only the name row has the listeners, so nothing that the amount row fires shows up in told.
  items: () => [
    EditableRow.create({
      reference: 'name',
      errorRef: { field: 'name' },
      trim: true,
      additionalButtonText: 'Reset',
      binder: { value: '{name}', editing: '{editing}' },
      vcListeners,
    }),
    EditableRowCurrency.create({ reference: 'amount', errorRef: { field: 'amount' }, binder: { value: '{amount}' } }),
  ],
})

/** What a dialog says, until it is dismissed. */
let dialog: { says: unknown; dismiss: () => void } | null
let form: InstanceType<typeof Form>
let titlebar: Titlebar
const row = (reference: string) => form.lookupReference(reference) as EditableRow
const input = (reference = 'name') => row(reference).element.querySelector('input')!
const textIn = (of: EditableRow, part: string) => of.element.querySelector(part)!.textContent
const elsewhere = vi.fn()

beforeEach(() => {
  vi.clearAllMocks()
  standIns()
  dialog = null
  // Keeps the dialog's words and its dismissal, so that a test can look at the row while the
  // dialog is still open and close it when it likes.
  Object.assign(FieldMessage, {
    showInvalid: (says: unknown, dismiss: () => void) => {
      dialog = { says, dismiss }
    },
  })
  document.body.innerHTML = '<button>Elsewhere</button><main></main>'
  // This button and both buttons of the title bar share one spy, which tells whether a press got
  // through to what lies outside the row.
  document.querySelector('button')!.onclick = elsewhere
  form = Form.create().mount(document.querySelector('main')!)
  const button = (titleText: string) => ({ titleText, maskOnTap: false, handler: elsewhere })
  titlebar = Titlebar.create({ leftBtn: button('Cancel'), rightBtn: button('Save') }).mount(document.body)
})

afterEach(() => {
  form.destroy()
  titlebar.destroy()
})

const ok = () => userEvent.click(row('name').part('save'))
const enter = () => userEvent.keyboard('{Enter}')
const beside = () => userEvent.click(document.querySelector('button')!)
const cancel = () => userEvent.click(row('name').part('cancel'))
const escape = () => userEvent.keyboard('{Escape}')

// Each case gives the row's settings, the way to end, the text typed and the value taken.
// Undefined means that the editing was cancelled, whereas null is a value that was taken: three
// blanks are trimmed to nothing.
test.each([
  ['OK', {}, ok, '  A   new name ', 'A new name'],
  ['Enter', {}, enter, 'A new name', 'A new name'],
  ['OK, nothing changed', {}, ok, 'Holiday', 'Holiday'],
  ['OK, only blanks', {}, ok, '   ', null],
  ['a tap beside', {}, beside, 'A new name', 'A new name'],
  ['a tap beside that cancels', { cancelOnMaskTap: true }, beside, 'A new name', undefined],
  ['Cancel', {}, cancel, 'A new name', undefined],
  ['Escape', {}, escape, 'A new name', undefined],
  ['a tap beside a row that was and is empty', { value: null }, beside, '', undefined],
])('%s ends the editing', async (_, settings, end, typed, taken) => {
  row('name').apply(settings)
  const before = row('name').getValue()
  await userEvent.click(row('name').part('open'))
  expect(form.viewModel.values.editing).toBe(true)
  expect(document.activeElement).toBe(input())
  await userEvent.fill(input(), typed)
  await end()
  // A tap beside ends the editing but is used up by that: the button under it does not get its
  // click.
  expect(elsewhere).not.toHaveBeenCalled()
  expect(form.viewModel.values.editing).toBe(false)
  expect(document.activeElement).toBe(row('name').part('open'))
  expect(row('name').getValue()).toBe(taken === undefined ? before : taken)
  // The change comes before OKTapped, and it is told even when the value stays the same, as with
  // "Holiday" typed over "Holiday".
  expect(told.mock.calls).toEqual([
    ['editTapped'],
    ...(taken === undefined
      ? [['CancelTapped']]
      : [
          ['change', taken, before],
          ['OKTapped', taken],
        ]),
  ])
  if (taken !== undefined) expect(form.viewModel.values.name).toBe(taken)
})

// The last column says whether the input has the focus again once the dialog is dismissed: after
// OK it does, after a tap beside it does not.
test.each([
  ['OK', ok, true],
  ['a tap beside', beside, false],
])('a value that won’t do is not taken by %s', async (_, end, typesOn) => {
  await userEvent.click(row('name').part('open'))
  await userEvent.fill(input(), 'a/b')
  await end()
  expect(dialog!.says).toBe('Letters &amp; digits')
  expect(row('name').element.className).toContain('ccl-rowgroup-item-error')
  expect([form.viewModel.values.name, row('name').getEditing()]).toEqual(['Holiday', true])
  // Takes the focus away first, so that finding it in the input afterwards can only be the work of
  // the dismissal.
  input().blur()
  dialog!.dismiss()
  expect(document.activeElement === input()).toBe(typesOn)
  // What somebody types is not overwritten, and Cancel shows what the row holds by now.
  form.viewModel.set('name', 'Winter')
  expect(input().value).toBe('a/b')
  await cancel()
  expect(row('name').element.className).not.toContain('error')
  expect(textIn(row('name'), '.lblValue')).toBe('Winter')
})

// Unlike the plain tap beside in the first table, these three presses reach their target as well
// as ending the editing.
test.each([
  [
    'by keyboard',
    async () => {
      document.querySelector('button')!.focus()
      await enter()
    },
  ],
  [
    'with a screen reader',
    () => {
      Object.assign(Accessibility, { getIsScreenReaderOn: () => true })
      return beside()
    },
  ],
  ['at the right of the title bar', () => userEvent.click(titlebar.rightButton!.element)],
])('what is pressed %s ends the editing and does its work, once the value will do', async (_, press) => {
  await userEvent.click(row('name').part('open'))
  await userEvent.fill(input(), 'a/b')
  await press()
  // With "a/b" in the input the press is held back: the spy has no call and the row stays open.
  // Once "Winter" is typed, the same press is let through once.
  expect([elsewhere.mock.calls.length, row('name').getEditing()]).toEqual([0, true])
  await userEvent.fill(input(), 'Winter')
  await press()
  expect([elsewhere.mock.calls.length, form.viewModel.values.name]).toEqual([1, 'Winter'])
})

test('who goes back need not put right what they typed', async () => {
  // The left button first cancels the editing, without a dialog and without running its handler.
  // Only the second press, with no row open, runs it.
  const back = () => userEvent.click(titlebar.leftButton!.element)
  await userEvent.click(row('name').part('open'))
  await userEvent.fill(input(), 'a/b')
  await back()
  expect([dialog, row('name').getEditing(), form.viewModel.values.name]).toEqual([null, false, 'Holiday'])
  expect(elsewhere).not.toHaveBeenCalled()
  await back()
  expect(elsewhere).toHaveBeenCalledOnce()
})

test('a row offers what makes sense for what it holds', () => {
  const one = EditableRow.create({ subtext: 'Since March' })
  const shown = () =>
    ['.lblValue', '.lblSubtext', '.btnFullEdit', '.btnCancel', '.btnSave'].map((part) => textIn(one, part))
  // Without a value the row hides its subtext and has no words for Edit or Cancel.
  expect(shown()).toEqual(['Add...', '', '', '', 'OK'])
  one.apply({ emptyEditText: 'Name it', showCancelIfNoOldValue: true })
  expect(shown()).toEqual(['Add...', '', 'Name it', 'Cancel', 'OK'])
  one.apply({ value: 'Ada', saveText: '' })
  expect(shown()).toEqual(['Ada', 'Since March', 'Edit', 'Cancel', ''])
  one.apply({ nextButton: true })
  // The next button changes the words of two others: OK reads "Next" although saveText is empty,
  // and Cancel is blank although showCancelIfNoOldValue is still set.
  expect(shown()).toEqual(['Ada', 'Since March', 'Edit', '', 'Next'])
})

test('the button beside the value does not open it', async () => {
  await userEvent.click(row('name').part('additional'))
  // The single call shows that the press fires its own event with the row's value and no
  // editTapped.
  expect(told.mock.calls).toEqual([['additionalButtonTapped', 'Holiday']])
})

// The places are a minimum and nothing is rounded: 12.5 with 0 places keeps its decimal, and
// 1234567.345 with 2 keeps all three. Null leaves the bare pound sign.
test.each([
  [12, 2, '£12.00'],
  ['12.5', 2, '£12.50'],
  [1234567.345, 2, '£1,234,567.345'],
  [12, 0, '£12'],
  [12.5, 0, '£12.5'],
  [0, 2, '£0.00'],
  [null, 2, '£'],
])('an amount of %s with %i places shows as %s', (value, formatPlaces, shown) => {
  expect(textIn(EditableRowCurrency.create({ value, formatPlaces }), '.lblValue')).toBe(shown)
})

// This row stands outside the form and has no errorRef, so the refusal comes from the row itself.
// The typed text stays in the input to be corrected.
test('what is no amount is not taken, whatever the form checks', async () => {
  const amount = EditableRowCurrency.create({ value: 5, editing: true }).mount(document.body)
  const line = amount.element.querySelector('input')!
  await userEvent.fill(line, '12,50')
  amount.commit()
  expect([amount.getValue(), dialog!.says, line.value]).toEqual([5, 'Please enter a valid currency value', '12,50'])
  // The shared clean-up destroys only the form and the title bar.
  amount.destroy()
})

test('an amount is spoken in words, checked, and handed on as a number', async () => {
  const amount = row('amount')
  amount.apply({
    prefixScreenReaderText: 'Amount. ',
    screenReaderFormatter: accessiblePaymentAmount,
    editScreenReaderText: ' Select to change',
  })
  // The three parts are joined as they are; the blanks between them belong to the prefix and the
  // suffix.
  expect(textIn(amount, '.ccl-spoken')).toBe('Amount. £12.00 Select to change')
  await userEvent.click(amount.part('open'))
  await userEvent.clear(input('amount'))
  await enter()
  // An empty amount fails the form's presence check, whereas 1.999 below is refused with the row's
  // own message.
  expect(dialog!.says).toBe('M282')
  await userEvent.type(input('amount'), '1.999{Enter}')
  expect([dialog!.says, input('amount').value]).toEqual(['Please enter a valid currency value', '1.999'])
  // The refused text is still there, and typing would add to it.
  await userEvent.clear(input('amount'))
  await userEvent.type(input('amount'), '7.5{Enter}')
  expect([form.viewModel.values.amount, amount.getEditing()]).toEqual([7.5, false])
  expect(textIn(amount, '.lblValue')).toBe('£7.50')
})
