/*
 * Checks the date field, the date row and the date range against a replaced phone picker and
 * message dialog. The replacements record what they were asked and keep the callback, so a test
 * opens the picker by a click and then answers for the member. The first tests cover a single
 * field: what it shows and says, its limits, and when it reports a change. The later ones place a
 * row and a range on a screen with a bound view model and follow a choice through to the model.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Container } from '#screen/container'
import { date, flag } from '#screen/fields'
import { DatePicker, type DatePickerOptions, FieldMessage } from '../../external'
import { DateField, EditableRowDate } from './date-field'
import { DateRange } from './date-range'

/** Days of March 2026. It is the 5th, in the afternoon. */
const march = (day: number, hours = 0) => new Date(2026, 2, day, hours)

/**
 * Null means that it was not opened since the last reset. Tests set these back to null midway to
 * prove that something opened again, or didn't.
 */
let picker: { asked: DatePickerOptions; answer: (chosen: Date | null) => void } | null
let dialog: { says: unknown; dismiss: () => void } | null
const change = vi.fn()

beforeEach(() => {
  vi.clearAllMocks()
  // Fakes the date alone and leaves the timers real. "Today", "Tomorrow" and the picker's opening
  // day depend on it.
  vi.useFakeTimers({ toFake: ['Date'], now: march(5, 15) })
  standIns()
  picker = dialog = null
  Object.assign(DatePicker, {
    show: (asked: DatePickerOptions, answer: (chosen: Date | null) => void) => {
      picker = { asked, answer }
    },
  })
  Object.assign(FieldMessage, {
    showInvalid: (says: unknown, dismiss: () => void) => {
      dialog = { says, dismiss }
    },
  })
  document.body.innerHTML = ''
})

afterEach(() => vi.useRealTimers())

test.each([
  [{ date: march(25, 15) }, '25/03/2026', 'Day 25th March 2026'],
  [{ date: march(25), dateFormatter: 'd F Y' }, '25 March 2026', 'Day 25th March 2026'],
  [{ date: march(5), dateOrToday: true }, 'Today', 'Day Today'],
  [{ date: march(6), dateOrToday: true, editableRowDatePrefix: 'Date. ' }, 'Tomorrow', 'Day Date. Tomorrow'],
  [{ date: march(25), mode: 'monthYear' as const }, '03/26', 'Day March 2026'],
  [{ date: march(25), masked: true }, '••••••••', 'Day Hidden'],
  [{ date: null }, 'Please Select', 'Day Please Select'],
  [{ date: null, emptyDateScreenReaderText: 'none yet' }, 'Please Select', 'Day Please Select. none yet'],
  [{ date: march(25), screenReaderText: 'Target date' }, '25/03/2026', 'Target date'],
])('a field with %o', (config, shown, spoken) => {
  const field = DateField.create({ label: 'Day', ...config })
  // An explicit screen reader text becomes the button's aria-label and wins. Otherwise the spoken
  // words are the last child of the date part, after the shown ones.
  const said = field.part('open').ariaLabel ?? field.part('date').lastChild!.textContent
  expect([field.part('date').firstChild!.textContent, said]).toEqual([shown, spoken])
})

test.each([
  ['a day before the first', { minDate: march(3), date: march(1) }, [3, 3, null]],
  ['a day after the last', { maxDate: march(3), date: march(9) }, [3, null, 3]],
  ['limits the wrong way round', { minDate: march(9), maxDate: march(3) }, [null, 9, 9]],
  ['a time of day', { minDate: march(3, 9), date: march(3, 8) }, [3, 3, null]],
])('%s is kept within the limits', (_, config, expected) => {
  // Gives the date, the first day and the last day, in the order of the table's expected values.
  const days = (field: DateField) =>
    [field.getDate(), field.getMinDate(), field.getMaxDate()].map((day) => day?.getTime() ?? null)
  // Null stays null here, for a limit or date that isn't set.
  const wanted = expected.map((day) => day && march(day).getTime())
  expect(days(DateField.create(config))).toEqual(wanted)
  // One after the other, the date first.
  const field = DateField.create()
  // Now the limit arrives after the date and has to move it: the 1st becomes the 3rd once the
  // first day is the 3rd.
  field.apply(Object.fromEntries(Object.entries(config).reverse()))
  // Crossed limits depend on the order, so they are left out. The limit set second gives way:
  // first day 9 and then last day 3 gives 9 and 9, the reverse gives 3 and 3.
  if (!('minDate' in config && 'maxDate' in config)) expect(days(field)).toEqual(wanted)
})

// Without a date the picker opens on the present moment, raised to the first day if that is later.
// A last day gone by doesn't pull it back, hence the 5th in the final case.
test.each([
  ['no date', {}, march(5, 15)],
  ['a date', { date: march(9) }, march(9)],
  ['a first day to come', { minDate: march(20) }, march(20)],
  ['a last day gone by', { maxDate: march(1) }, march(5, 15)],
])('with %s the picker opens on the right day', (_, config, opened) => {
  const edit = vi.fn()
  const field = DateField.create({ ...config, maxDateValidationTitle: 'Too late', vcListeners: { edit } })
  field.mount(document.body).part('open').click()
  expect(picker!.asked).toMatchObject({ date: opened, mode: 'date', maxDateValidationTitle: 'Too late' })
  expect(edit).toHaveBeenCalledOnce()
  // Forgets the first opening, so that the click on the disabled field is judged by itself.
  picker = null
  field.setDisabled(true)
  field.part('open').click()
  expect(picker).toBeNull()
})

// The two numbers are the changes expected without and with alwaysFireChangeOnDialogClose. Another
// day gives 1 in both cases, so the setting must not report it twice. The 30th is cut to the 20th,
// which still differs from the 9th.
test.each([
  ['another day', march(10), 1, 1],
  ['the same day', march(9, 12), 0, 1],
  ['a day beyond the limits, which counts as the last', march(30), 1, 1],
  ['nothing', null, 0, 1],
  ['nothing readable', new Date(Number.NaN), 0, 1],
])('the picker answers with %s', (_, chosen, changes, always) => {
  for (const alwaysFireChangeOnDialogClose of [false, true]) {
    // Both settings share one spy, so the first round's calls must not count in the second.
    change.mockClear()
    const field = DateField.create({
      date: march(9),
      maxDate: march(20),
      alwaysFireChangeOnDialogClose,
      vcListeners: { change },
    })
    field.showPicker()
    picker!.answer(chosen)
    expect(change).toHaveBeenCalledTimes(alwaysFireChangeOnDialogClose ? always : changes)
  }
})

/**
 * The row has no limits of its own, so a day outside 10 to 20 does reach the model and is judged
 * there by this check.
 */
class PayViewModel extends model({ day: date(), first: date(), last: date(), hidden: flag(true) }).checks([
  { type: 'validateDateRange', field: 'day', minDate: march(10), maxDate: march(20), message: 'M500' },
]) {}

/**
 * Shared by the row and the range. The row passes itself, the range passes the name of its event.
 */
const seen = vi.fn()
const Pay = screen({
  name: 'Quillmarsh.view.Try.Dates',
  base: Container,
  model: PayViewModel,
  items: () => [
    EditableRowDate.create({
      reference: 'row',
      alwaysFireChangeOnDialogClose: true,
      errorRef: { field: 'day' },
      binder: { date: '{day}' },
      vcListeners: { dateChange: seen },
    }),
    DateRange.create({
      reference: 'range',
      minDate: march(2),
      binder: { startDate: '{first}', endDate: '{last}', hidden: '{hidden}' },
      vcListeners: { committed: () => seen('committed'), cancelled: () => seen('cancelled') },
    }),
  ],
})

test('a row asks again until the day will do, or the member gives up', () => {
  const pay = Pay.create().mount(document.body)
  const row = pay.lookupReference('row') as EditableRowDate
  const isWrong = () => row.element.className.includes('ccl-rowgroup-item-error')
  // The application's own dates are announced, but nobody is asked about them.
  pay.viewModel.set('day', march(1))
  // A bound value fires dateChange but doesn't go through the picker's answer, which is where the
  // row validates. So there is neither an error nor a dialog.
  expect([seen.mock.calls.length, isWrong(), dialog]).toEqual([1, false, null])

  row.element.click()
  // The 2nd comes twice because choosing the same wrong day again must bring the dialog back,
  // although the date hasn't changed. The 30th fails at the other end.
  for (const day of [2, 2, 30]) {
    picker!.answer(march(day))
    expect(pay.viewModel.values.day).toEqual(march(day))
    expect([dialog!.says, isWrong()]).toEqual(['M500', true])
    // Cleared before the dialog is dismissed, so that a picker found afterwards is a new one.
    picker = null
    dialog!.dismiss()
    expect(picker).not.toBeNull()
    dialog = null
  }
  // Closing without a choice ends the loop. The row is validated quietly and stays marked, since
  // it still holds the 30th.
  picker!.answer(null)
  expect([dialog, isWrong()]).toEqual([null, true])
  row.element.click()
  picker!.answer(march(12))
  expect([dialog, isWrong()]).toEqual([null, false])
  // One for the model's own date, three for the wrong days, one for closing without a choice and
  // one for the 12th.
  expect(seen).toHaveBeenCalledTimes(6)
})

test.each([
  ['Update', 'committed', [1, 9]],
  ['Cancel', 'cancelled', [4, 8]],
  ['Back', 'cancelled', [4, 8]],
])('%s ends the choice of a period', (button, event, expected) => {
  const pay = Pay.create().mount(document.body)
  // The range starts hidden by the model's default and is opened here through its binding.
  pay.viewModel.applyData({ first: march(4), last: march(8), hidden: false })
  const range = pay.lookupReference('range') as DateRange
  // Picks the button that opens the picker, which comes first in its line, and passes over the one
  // for masking.
  const fields = [...range.element.querySelectorAll<HTMLElement>('.ccl-date-field button:first-child')]
  for (const [position, day] of [1, 9].entries()) {
    fields[position]!.click()
    picker!.answer(march(day))
  }
  // The fields already hold the new days, but the model must not see them before Update.
  expect(pay.viewModel.values.first).toEqual(march(4))
  const buttons = [...range.element.querySelectorAll<HTMLElement>('.ccl-daterange-buttons button')]
  // Back has no button in the range, so the method it leads to is called directly.
  if (button === 'Back') range.dismiss()
  else buttons.find(({ textContent }) => textContent.includes(button))!.click()
  const { first, last, hidden } = pay.viewModel.values
  // The first day allowed is the 2nd, so choosing the 1st commits the 2nd. The last value shows
  // that closing the range also reaches the model's hidden flag.
  expect([first, last, hidden]).toEqual([...expected.map((day) => march(Math.max(day, 2))), true])
  expect(seen.mock.calls).toEqual([[event]])
  // After cancelling, the first field must show the 4th again and not the abandoned draft.
  expect(fields[0]!.textContent).toContain(`0${Math.max(expected[0]!, 2)}/03/2026`)
})
