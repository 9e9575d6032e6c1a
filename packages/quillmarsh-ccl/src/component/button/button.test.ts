/*
 * Exercises the buttons on a real browser page, from a tap to what reaches analytics, the mask,
 * listeners and handlers. Most tests gather those calls in one shared list, `told`, so that they
 * can check the order as well as the number. The list and the page body are emptied before each
 * test, which then mounts what it needs and taps by mouse, keyboard or a direct `click()`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { standIns } from '#dev/look/stand-ins'
import { Container } from '#screen/container'
import { Input } from '#screen/input'
import { html } from '#screen/markup'
import { Mask, Reports } from '../../external'
import { ComplexListButton } from '../list/complex-list-button'
import { BasicButton, PrimaryButton } from './basic-button'
import { ProductPanelButton, ScopeButton } from './panel-button'

let told: unknown[]
const tell =
  (what: string) =>
  (...args: unknown[]) =>
    told.push([what, ...args])

beforeEach(() => {
  told = []
  standIns()
  Object.assign(Mask, { showMask: () => told.push('mask') })
  Object.assign(Reports, {
    setNavigationData: ({ label }: { label: string }) => told.push(label),
    startPageTimer: () => told.push('timer'),
  })
  // Tests leave their elements on the body. The one that moves by Tab counts on finding nothing
  // focusable but its own panels.
  document.body.innerHTML = ''
})

test('a tap is reported, covers the screen, is told to listeners and then runs the handler', async () => {
  const button = PrimaryButton.create({
    titleText: html`Save &amp; go`,
    handler: () => told.push('handler'),
    vcListeners: { tap: () => told.push('listener') },
  }).mount(document.body)
  await userEvent.click(button.element)
  // The label comes first, and in lower case, because `sendAnalytics` reports in `answerTap`,
  // before `onTap` starts the rest.
  expect(told).toEqual(['save & go', 'timer', 'mask', 'listener', 'handler'])
  await vi.waitFor(() => expect(button.element.className).not.toContain('pressed'))
})

/**
 * Opens `onTap` to a direct call, so that what it throws reaches the test; an error inside an
 * event listener doesn't come back to the caller of `click()`. It also bypasses `answerTap`, which
 * would report the label first.
 */
class Tapped extends PrimaryButton {
  tap() {
    this.onTap(new MouseEvent('click'))
  }
}

test.each([
  ['handler', { handler: 'nowhere' }],
  ['listener', { vcListeners: { tap: 'nowhere' } }],
])('a %s that does not exist fails before the screen is covered', (_, config) => {
  const button = Tapped.create({ titleText: 'Go', ...config })
  expect(() => button.tap()).toThrow('No operation "nowhere"')
  expect(told).toEqual([])
})

test('a disabled or busy button takes no tap, but closes the keyboard', async () => {
  const field = Input.create().mount(document.body)
  const button = BasicButton.create({ html: 'Go', autoLoad: true, handler: tell('handler') }).mount(document.body)
  for (const state of [{ disabled: true }, { disabled: false, loading: true }]) {
    button.apply(state)
    field.focus()
    button.element.click()
    expect(document.activeElement).toBe(document.body)
  }
  expect(told).toEqual([])

  button.setLoading(false)
  button.element.click()
  button.element.click()
  // The first tap leaves a timer entry and a handler entry and, through `autoLoad`, makes the
  // button busy, so the second adds nothing.
  expect(told).toHaveLength(2)
  // Off the screen and back, it is ready for the next tap.
  button.hide()
  button.show()
  button.element.click()
  expect(told).toHaveLength(4)
})

test('a scope button says both of its lines, or the words it was given', () => {
  const lines = ScopeButton.create({ title: 'Savings', text: 'two accounts' })
  const own = ScopeButton.create({ title: 'Savings', text: 'two accounts', screenReaderText: 'Pots' })
  for (const button of [lines, own]) button.setText('three accounts')
  expect([lines, own].map((button) => button.element.ariaLabel)).toEqual(['Savings, three accounts', 'Pots'])
})

test('a panel is reported by its title: below it may stand how much somebody has', async () => {
  const panel = ScopeButton.create({ title: 'Savings', text: '£1,250.00', sendNavigationData: true }).mount(
    document.body,
  )
  await userEvent.click(panel.element)
  expect(told[0]).toBe('Savings')
})

test('a product panel is one button, or holds one; either way all of it takes the tap, the keyboard’s too', async () => {
  const handler = vi.fn()
  const whole = ProductPanelButton.create({ titleText: 'Loans', icon: null, handler })
  const holder = ProductPanelButton.create({ titleText: 'Savings', handler })
  Container.create({ items: [whole, holder] }).mount(document.body)
  expect([whole.element.role, holder.element.role]).toEqual(['button', null])
  // The first Tab lands on the panel that is itself the button, the second on the icon button
  // inside the other; Enter there counts as a tap on its panel.
  await userEvent.keyboard('{Tab}{Enter}{Tab}{Enter}')
  expect(handler.mock.calls.map(([button]) => button)).toEqual([whole, holder])
  await userEvent.click(holder.part('title'))
  expect(handler).toHaveBeenCalledTimes(3)
})

test('a row of components taps like a button, also by keyboard; what answers in it keeps its own taps', async () => {
  const row = ComplexListButton.create({
    autoLoad: true,
    handler: tell('row'),
    items: () => [BasicButton.create({ titleText: 'Inside', handler: tell('inside') })],
  }).mount(document.body)
  const heard = () => told.filter((one) => Array.isArray(one)).map(([what]) => what)
  await userEvent.click(row.itemList[0]!.element)
  row.element.focus()
  await userEvent.keyboard('{Enter}{Enter}')
  // The inner button's tap doesn't run the row's handler. The second Enter finds the row busy
  // through `autoLoad`, so "row" stands there once.
  expect(heard()).toEqual(['inside', 'row'])
  row.setRole(null)
  expect(row.element.tabIndex).toBe(-1)
})
