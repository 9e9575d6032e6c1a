/*
 * Drives radios, a yes/no toggle and a select that are bound to one view model, in a browser page.
 * Before each test the page is emptied and a new screen mounted. The tests then work from both
 * ends of the bindings: they tap inputs and read the fields, or set fields and read the inputs and
 * the select's title and record.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Container } from '#screen/container'
import { flag, list, number, value } from '#screen/fields'
import { Picker, Reports } from '../../external'
import { Radio } from './radio'
import { Select } from './select'
import { YesNoToggle } from './yes-no-toggle'

const tracked = vi.fn()

class AnswersViewModel extends model({
  repayment: number(),
  isRegular: flag(),
  frequency: number(4),
  chosen: value<object>(),
  frequencies: list<object>(),
}) {}

const Answers = screen({
  name: 'Quillmarsh.view.Try.Answers',
  base: Container,
  model: AnswersViewModel,
  // A radio's value is its place in the array, so "Interest only" answers 0. That is an answer
  // like any other; only null means none.
  items: () => [
    ...['Interest only', 'Repayment'].map((labelText, value) =>
      Radio.create({ name: 'repayment', labelText, value, binder: { radioGroupValue: '{repayment}' } }),
    ),
    YesNoToggle.create({ reference: 'yesNo', sendAnalytics: true, binder: { value: '{isRegular}' } }),
    Select.create({
      reference: 'select',
      binder: { options: '{frequencies}', value: '{frequency}', record: '{chosen}' },
    }),
  ],
})

let form: InstanceType<typeof Answers>
/**
 * In the order of the items: Interest only, Repayment, Yes, No.
 */
const checked = () => [...form.element.querySelectorAll('input')].map((input) => input.checked)
const answer = (name: string) => page.getByRole('radio', { name }).click({ force: true })

beforeEach(() => {
  standIns()
  tracked.mockClear()
  Object.assign(Reports, { trackAction: tracked })
  document.body.innerHTML = ''
  form = Answers.create().mount(document.body)
})

test('no answer is none, and each one reaches the field and turns the other off', async () => {
  expect(checked()).toEqual([false, false, false, false])
  await answer('Repayment')
  await answer('Interest only')
  await answer('No')
  expect(form.viewModel.values).toMatchObject({ repayment: 0, isRegular: false })
  expect(checked()).toEqual([true, false, false, true])
  ;(form.lookupReference('yesNo') as YesNoToggle).toggleValue()
  expect([form.viewModel.values.isRegular, checked()]).toEqual([true, [true, false, true, false]])
  // Null turns off both Yes and No and isn't reported, so the two reports below come from the tap
  // and from toggleValue.
  form.viewModel.applyData({ repayment: 1, isRegular: null })
  expect(checked()).toEqual([false, true, false, false])
  expect(tracked.mock.calls.map(([name, data]) => [name, data['tpx.qmx_user_action.qmx_component_text']])).toEqual([
    ['yesno_toggle', 'No'],
    ['yesno_toggle', 'Yes'],
  ])
})

test('a value waits for its option, stays with it, and is gone with it', () => {
  // The values differ from the positions on purpose. The field starts at 4 with no options yet,
  // and the first list has that option at position 1.
  const [weekly, monthly] = [
    { text: 'Each week', value: 4 },
    { text: 'Each month', value: 0 },
  ]
  Object.assign(Picker, { show: (_: unknown, choose: (position: number) => void) => choose(0) })
  const select = form.lookupReference('select') as Select
  const held = () => [select.part('title').textContent, form.viewModel.values.frequency, select.getRecord()]
  form.viewModel.set('frequencies', [monthly, weekly])
  expect(held()).toEqual(['Each week', 4, weekly])
  form.viewModel.set('frequencies', [weekly, monthly])
  expect(held()).toEqual(['Each week', 4, weekly])
  form.viewModel.set('frequency', 0)
  expect(held()).toEqual(['Each month', 0, monthly])
  select.element.click()
  expect([held(), form.viewModel.values.chosen]).toEqual([['Each week', 4, weekly], weekly])
  // Without the weekly option the value 4 matches nothing, so value and record both fall back to
  // null.
  select.setOptions([monthly])
  expect([select.getValue(), select.getRecord()]).toEqual([null, null])
})
