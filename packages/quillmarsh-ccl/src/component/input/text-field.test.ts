/*
 * Drives text fields in a real browser page by typing, tapping and focus, and checks what a member
 * sees, what a screen reader is told and what reaches the view model. The first test and the table
 * of typed amounts share one small screen, Pay: the binder carries a value from the input to the
 * model, validate() runs the checks, and the messages come back to the displays that name the
 * field. The later tests mount single fields without a model.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Container } from '#screen/container'
import { number, text } from '#screen/fields'
import { trustedMarkup } from '#screen/markup'
import { SlideNav } from '../../external'
import { ErrorForField, ErrorSummary, showOnError, WarningBubble } from './error-displays'
import { CurrencyField, TelephoneField, TextField } from './text-field'

class PayViewModel extends model({ amount: number(), name: text(), note: text() }).checks([
  { type: 'presence', field: 'name', message: 'Who is it <b>for</b>?' },
  { type: 'length', field: 'name', min: 2, message: 'Two letters at least' },
  { type: 'presence', field: 'note', message: 'Add a note' },
]) {}

/**
 * The model has no check for amount, and note has no input here. So the message for amount must
 * come from the field's own default checks, and the one for note must show without a field. Only
 * name has a display text; the summary lists the others by their field names.
 */
const Pay = screen({
  name: 'Quillmarsh.view.Try.Pay',
  base: Container,
  model: PayViewModel,
  items: () => [
    CurrencyField.create({ reference: 'amount', errorRef: { field: 'amount' }, binder: { value: '{amount}' } }),
    TextField.create({ reference: 'name', errorRef: { field: 'name', display: 'Payee' }, binder: { value: '{name}' } }),
    ErrorForField.create({ reference: 'note', errorRef: { field: 'note' } }),
    ErrorSummary.create({ reference: 'summary' }),
    showOnError(WarningBubble.create({ reference: 'any', msg: 'Something is wrong' })),
  ],
})

beforeEach(() => {
  standIns()
  document.body.innerHTML = ''
})

const messages = (of: Element) => [...of.querySelectorAll('li')].map((item) => item.textContent)

test('errors stand beside their fields from one check to the next', () => {
  const pay = Pay.create().mount(document.body)
  const at = (reference: string) => pay.lookupReference(reference)!
  const errors = () => ['amount', 'name', 'note', 'summary'].map((reference) => messages(at(reference).element))
  expect(errors()).toEqual([[], [], [], []])
  expect(at('any').isCovered).toBe(true)

  // 1.999 has three decimals where validAmount allows two at most. The name is still empty and
  // fails both of its checks, so two messages stand there.
  pay.viewModel.applyData({ amount: 1.999 })
  pay.viewModel.validate()
  expect(errors()).toEqual([
    ['Please enter a valid currency value'],
    ['Who is it <b>for</b>?', 'Two letters at least'],
    ['Add a note'],
    ['amount', 'Payee', 'note'],
  ])
  expect(at('any').isCovered).toBe(false)
  const { ariaInvalid, ariaDescribedByElements } = (at('name') as TextField).input
  expect([ariaInvalid, ariaDescribedByElements?.flatMap(messages)]).toEqual(['true', errors()[1]])

  // Another input of that field brings no second check.
  pay.add(CurrencyField.create({ errorRef: { field: 'amount' } }))
  // Checking one field takes away the messages of the others: name and note are still empty, but
  // their lists and their lines in the summary are gone.
  pay.viewModel.validate('amount')
  expect(errors()).toEqual([['Please enter a valid currency value'], [], [], ['amount']])

  pay.viewModel.setData({ amount: 1.5, name: 'Ada', note: 'Kites' })
  expect(pay.viewModel.isValid()).toBe(true)
  expect(errors()).toEqual([[], [], [], []])
  expect((at('name') as TextField).input.ariaInvalid).toBeNull()
})

test('a warning is said at once, and the society’s own texts keep their links in it', () => {
  const bubble = WarningBubble.create({ msg: [trustedMarkup('<a href="#help">Help</a>'), '<a>no link</a>'] })
  expect([bubble.element.role, bubble.element.querySelectorAll('a').length]).toEqual(['alert', 1])
})

// Each row holds the typed text, the value in the model and the messages after a check. -3 is read
// as a number, but the pattern allows no sign; 1e3 and 12,50 can't be read, so they become NaN and
// fail too. An empty field is null and passes.
test.each([
  ['12.50', 12.5, []],
  ['.5', 0.5, []],
  ['1.999', 1.999, ['Please enter a valid currency value']],
  ['-3', -3, ['Please enter a valid currency value']],
  ['1e3', Number.NaN, ['Please enter a valid currency value']],
  ['£1,250.50', 1250.5, []],
  ['12,50', Number.NaN, ['Please enter a valid currency value']],
  ['12345678901234567', Number.NaN, ['Please enter a valid currency value']],
  ['.', Number.NaN, ['Please enter a valid currency value']],
  ['', null, []],
])('an amount typed as "%s" is %s', async (typed, value, errors) => {
  const pay = Pay.create().mount(document.body)
  const field = pay.lookupReference('amount') as CurrencyField
  await userEvent.click(field.input)
  if (typed) await userEvent.keyboard(typed)
  expect(pay.viewModel.values.amount).toBe(value)
  pay.viewModel.validate('amount')
  expect(messages(field.element)).toEqual(errors)
  // The text must stay as typed: written back through writeNumber, .5 would turn into 0.50.
  expect(field.input.value).toBe(typed)
})

// From the weakest name to the strongest: the fallback, the visible label, labelScreenReaderText,
// screenReaderText.
test.each([
  [{}, 'Amount'],
  [{ label: 'How much?' }, 'How much?'],
  [{ label: 'How much?', labelScreenReaderText: 'How much in pounds?' }, 'How much in pounds?'],
  [{ label: 'How much?', screenReaderText: 'Enter amount' }, 'Enter amount'],
])('an amount field with %o is called "%s"', (config, name) => {
  const { input } = CurrencyField.create(config).mount(document.body)
  // With a visible label alone there is no aria-label; the name then comes from the label element
  // that points to the input's id.
  expect(input.ariaLabel ?? input.labels![0]!.textContent).toBe(name)
})

test('an amount that comes from elsewhere has its pence, and a tap on its sign goes to the field', async () => {
  const field = CurrencyField.create({ value: 1250.5 }).mount(document.body)
  const shown = [field.input.value]
  // 12 is whole and gets no pence; toFixed(2) would round 0.125, so it is written in full.
  for (const value of [12, 0.125, null]) {
    field.setValue(value)
    shown.push(field.input.value)
  }
  expect(shown).toEqual(['1250.50', '12', '0.125', ''])
  await userEvent.click(field.element.querySelector('.ccl-field-currency-symbol')!)
  expect(document.activeElement).toBe(field.input)
})

test('a masked field shows what is typed on demand, and goes back', async () => {
  const field = TelephoneField.create({ label: 'Number', masked: true, maskedHideText: 'Hide number' })
  field.mount(document.body)
  const link = field.part('showHideLink')
  const states = []
  for (let tap = 0; tap < 3; tap++) {
    states.push([field.input.type, link.textContent])
    await userEvent.click(link)
  }
  expect(states).toEqual([
    ['password', 'Show'],
    ['tel', 'Hide number'],
    ['password', 'Show'],
  ])
})

test('the side menu stays still while a field has the focus, and comes back even if the field is gone by then', () => {
  const enable = vi.fn()
  const disable = vi.fn()
  Object.assign(SlideNav, { enableForComponent: enable, disableForComponent: disable })
  const field = TextField.create({ label: 'Name' }).mount(document.body)
  field.focus()
  expect([disable.mock.calls.length, enable.mock.calls.length]).toEqual([1, 0])
  // Nothing leaves the field first, so the menu must be enabled again as part of destroying it.
  field.destroy()
  expect(enable).toHaveBeenCalledWith(field)
})
