/*
 * Mounts a scrolling form whose fields each have a presence check, and tests how failed checks
 * reach the member. Validation hands the messages to the inputs, which tie them to their controls
 * through `aria-describedby`. The test reads those ties back from the page, then measures whether
 * the first wrong field was scrolled into sight, and last clears the errors.
 */
import { beforeEach, expect, test } from 'vitest'
import '#resources/styles/base.css'
import { standIns } from '#dev/look/stand-ins'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { date, number, text } from '#screen/fields'
import { AutoScrollContainer } from '../layout/auto-scroll-container'
import { SortCode } from './code-fields'
import { DateField } from './date-field'
import { Dropdown } from './dropdown'
import { EditableRow } from './editable-row'
import { ErrorForField } from './error-displays'
import { SelectorBar } from './selector-bar'
import { TextField } from './text-field'

const fields = ['name', 'code', 'birthday', 'kind', 'country', 'nickname'] as const

/**
 * Each message carries its field's name, so the expected text follows from the name alone: `code`
 * gives "No code".
 */
class FormViewModel extends model({
  name: text(),
  code: text(),
  birthday: date(),
  kind: number(),
  country: number(),
  nickname: text(),
}).checks(fields.map((field) => ({ type: 'presence', field, message: `No ${field}` }))) {}

const Form = screen({
  name: 'Quillmarsh.view.Try.Form',
  base: AutoScrollContainer,
  model: FormViewModel,
  // The order counts: the test picks the sort code by its index, 2, after the spacer and the name.
  items: () => [
    Component.create({ height: 400 }),
    TextField.create({ errorRef: { field: 'name' }, binder: { value: '{name}' } }),
    SortCode.create({ errorRef: { field: 'code' }, binder: { value: '{code}' } }),
    DateField.create({ errorRef: { field: 'birthday' }, binder: { date: '{birthday}' } }),
    SelectorBar.create({ options: ['A', 'B'], errorRef: { field: 'kind' }, binder: { selected: '{kind}' } }),
    Dropdown.create({ options: ['UK'], errorRef: { field: 'country' }, binder: { selected: '{country}' } }),
    ErrorForField.create({ errorRef: { field: 'country' } }),
    EditableRow.create({ errorRef: { field: 'nickname' }, binder: { value: '{nickname}' } }),
    Component.create({ height: 400 }),
  ],
})

beforeEach(() => {
  standIns()
  // Lower than the 400 pixel spacer that opens the form, so the fields start out of sight and only
  // scrolling can reveal them.
  document.body.innerHTML = '<main style="height: 300px"></main>'
})

test('what is wrong is said with each control that it is about, and the first one comes into sight', async () => {
  const form = Form.create().mount(document.querySelector('main')!)
  // Lists controls in document order. A control tied to two messages would give both, joined by a
  // comma, and so fail the comparison.
  const said = () =>
    [...form.element.querySelectorAll('[aria-describedby]')].map((control) => [
      control.ariaInvalid,
      control.ariaDescribedByElements!.map(({ textContent }) => textContent.trim()).join(),
    ])
  // With a value the name passes, which makes the code the first wrong field.
  form.viewModel.set('name', 'Ada')
  form.viewModel.validate()
  // A code has three pieces, and a row a button and a field.
  const names = ['code', 'code', 'code', 'birthday', 'kind', 'country', 'nickname', 'nickname']
  expect(said()).toEqual(names.map((name) => ['true', `No ${name}`]))
  // `bringFirstIntoSight` scrolls in a microtask queued during validation. This wait lets it run
  // before anything is measured.
  await Promise.resolve()
  const scroller = form.part('scroller').getBoundingClientRect()
  const first = form.itemList[2]!.element.getBoundingClientRect()
  expect([first.top >= scroller.top, first.bottom <= scroller.bottom]).toEqual([true, true])
  form.viewModel.clearValidationErrors()
  // `describe` removes the attribute once no id is left in it, so the selector finds nothing.
  expect(said()).toEqual([])
})
