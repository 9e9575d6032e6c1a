/*
 * Drives the passnumber keypads, the spoken-digit fields and the split code fields in a real
 * browser, through clicks, keystrokes and raw touches. Most tests mount a component with a spy on
 * its change event, enter something, then compare the value, the page and the number of events.
 * The constant request for the 4th, 2nd and 6th digit runs through the passnumber tests, because
 * reading order and request order differ there. The page is emptied before each test, since
 * touches land by coordinates and not by element.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { cdp, userEvent } from 'vitest/browser'
import { standIns } from '#dev/look/stand-ins'
import type { Component } from '#screen/component'
import { OneTimeCode, SortCode } from './code-fields'
import { NewPassnumberKeypad } from './new-passnumber-keypad'
import { Passnumber } from './passnumber'
import { PassnumberKeypad } from './passnumber-keypad'

/** The service asks for the 4th, the 2nd and the 6th digit, in that order. */
const asked = [52, 50, 54]

// One test leaves a fixed button over the whole window. Were it still there, it would catch the
// touches and clicks of the tests that follow.
beforeEach(() => {
  standIns()
  document.body.innerHTML = ''
})

type Point = { x: number; y: number; id: number }

/**
 * Comes in document order, which for the passnumber fields is reading order and not the order of
 * the request.
 */
const inputs = (of: Component) => [...of.element.querySelectorAll('input')]
const texts = (of: Component) => inputs(of).map((input) => input.value)
const given = (of: Component) => of.element.querySelectorAll('.ccl-passnumber-given').length

/**
 * "<" stands for the last button, which takes a digit back. Other characters are matched by the
 * button's trimmed text, and one without a button throws.
 */
function press(keypad: Component, keys: string) {
  const buttons = [...keypad.element.querySelectorAll<HTMLElement>('.ccl-numButton')]
  for (const key of keys) (key === '<' ? buttons.at(-1) : buttons.find((b) => b.textContent.trim() === key))!.click()
}

/**
 * Subscribes before it mounts, so an event fired while mounting would be counted too.
 */
function listening<C extends Component>(component: C, event = 'change') {
  const heard = vi.fn()
  component.on(event, heard)
  component.mount(document.body)
  return heard
}

test('the keypad asks for digits in reading order and hands them over in the order of the request', () => {
  const keypad = PassnumberKeypad.create({ requestPassnumberDigits: asked })
  const changed = listening(keypad)
  expect([...keypad.element.querySelectorAll('[role=text]')].map((position) => position.ariaLabel)).toEqual([
    'Enter the 2nd digit of your passnumber',
    'Enter the 4th digit of your passnumber',
    'Enter the 6th digit of your passnumber',
  ])
  // "<" has nothing to take back yet. Then 1, 2 and 3 fill the 2nd, 4th and 6th digit, and the
  // surplus 4 is dropped. Read as 4th, 2nd, 6th, that gives 2, 1, 3.
  press(keypad, '<1234')
  expect(keypad.getOrderedPassnumberValue()).toEqual(['2', '1', '3'])
  expect(changed).toHaveBeenCalledTimes(1)
  // Takes back the 3 and puts 9 in its place. Being complete again counts as a second change.
  press(keypad, '<9')
  expect(keypad.getOrderedPassnumberValue()).toEqual(['2', '1', '9'])
  expect(changed).toHaveBeenCalledTimes(2)

  // Clearing from outside must leave the keypad ready for input, so one key afterwards counts as
  // one digit.
  keypad.setOrderedPassnumberValue([])
  expect(given(keypad)).toBe(0)
  press(keypad, '5')
  expect(given(keypad)).toBe(1)
})

/**
 * Sends input through the browser's debugging protocol, so the browser itself derives the touch
 * events, and any click that follows them.
 */
const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: Point[]) =>
  cdp().send('Input.dispatchTouchEvent', { type, touchPoints })

const pointsOn = (keypad: Component) =>
  [...keypad.element.querySelectorAll('.ccl-numButton')].map((key, id): Point => {
    // The points lie 9 pixels inside a key's top left corner, measured when this is called, so the
    // keypad has to be mounted by then. The key's index serves as touch id and keeps two fingers
    // apart.
    const { left, top } = key.getBoundingClientRect()
    return { x: left + 9, y: top + 9, id }
  })

/** As long as the browser may take to make a click of a touch. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 100))

test('two thumbs whose touches overlap press two keys, and each touch presses once', async () => {
  const keypad = PassnumberKeypad.create({ requestPassnumberDigits: asked }).mount(document.body)
  const [one, two, three] = pointsOn(keypad) as [Point, Point, Point]
  await touch('touchStart', one)
  // The second finger comes down while the first still rests on its key. This is the overlap under
  // test.
  await touch('touchStart', one, two)
  await touch('touchEnd', two)
  await touch('touchEnd')
  // The presses may arrive after the protocol call has returned, so the count is polled.
  await vi.waitFor(() => expect(given(keypad)).toBe(2))
  keypad.setOrderedPassnumberValue([])
  await touch('touchStart', three)
  await touch('touchEnd')
  // Polling would stop at the first digit. Waiting a fixed time lets a late click show itself as a
  // second one.
  await settled()
  expect(given(keypad)).toBe(1)
})

test('a key that leads on does not tap what the next screen has in its place', async () => {
  const next = document.createElement('button')
  // Fills the window, so a click that the same touch produces after the change of screen would
  // land on it wherever the key was.
  next.style.cssText = 'position: fixed; inset: 0'
  next.onclick = vi.fn()
  const keypad = PassnumberKeypad.create({ requestPassnumberDigits: asked })
  const left = listening(keypad, 'goToForgottenPassnumber')
  keypad.on('goToForgottenPassnumber', () => document.body.append(next))
  await touch('touchStart', pointsOn(keypad).at(-3)!)
  await touch('touchEnd')
  // That something did not happen can be told only after the browser has had time to do it.
  await settled()
  expect(left).toHaveBeenCalledOnce()
  expect(next.onclick).not.toHaveBeenCalled()
})

test('a new passnumber is complete with six digits, and in the page only while it is shown', () => {
  const keypad = NewPassnumberKeypad.create({ showPassnumberBtn: true })
  const changed = listening(keypad)
  const digits = () => [...keypad.element.querySelectorAll('.digit')].map((digit) => digit.textContent).join('')
  const show = keypad.part('show').querySelector('button')!
  // The digits are shown at first, so this click hides them.
  show.click()
  expect(show.textContent).toBe('Tap to show passnumber')
  // The seventh key is dropped: 2468013 leaves 246801. Change fires once, at completion, and the
  // page holds no digits while they are hidden.
  press(keypad, '2468013')
  expect([keypad.getValue(), changed.mock.calls.length, digits()]).toEqual(['246801', 1, ''])
  show.click()
  expect([show.textContent, digits()]).toEqual(['Tap to hide passnumber', '246801'])
  // Takes back the 1 and adds 7, which completes the passnumber a second time.
  press(keypad, '<7')
  expect([keypad.getValue(), changed.mock.calls.length]).toEqual(['246807', 2])

  keypad.set('value', [])
  expect([given(keypad), digits()]).toEqual([0, ''])
  // Puts one digit in, so that destroying the keypad has something to clear.
  press(keypad, '1')
  keypad.destroy()
  expect([keypad.getValue(), digits()]).toEqual([null, ''])
})

test('three fields take the same digits by ear', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const fields = Passnumber.create({ requestPassnumberDigits: asked, useAsciiDigits: true })
  const changed = listening(fields)
  // A request for one digit doesn't fit three fields. It is answered with a warning, and the
  // labels below still name the three positions asked for at first.
  fields.setRequestPassnumberDigits([49])
  expect(warn).toHaveBeenCalledOnce()
  expect(inputs(fields).map((input) => input.ariaLabel)).toEqual([
    'Enter the 2nd digit from your passnumber',
    'Enter the 4th digit from your passnumber',
    'Enter the 6th digit from your passnumber',
  ])
  await userEvent.click(inputs(fields)[0]!)
  // A letter is refused: the values stay empty and the focus doesn't move on.
  await userEvent.keyboard('x')
  expect([fields.getValues(), document.activeElement]).toEqual([['', '', ''], inputs(fields)[0]])
  // The focus moves on with each digit, so one run of keys fills the three fields. getValues then
  // gives them in the order of the request.
  await userEvent.keyboard('123')
  expect(fields.getValues()).toEqual(['2', '1', '3'])
  expect(changed).toHaveBeenCalledTimes(4)
  // Back in a field, typing replaces its digit and leaves the others alone.
  await userEvent.click(inputs(fields)[0]!)
  await userEvent.keyboard('7')
  // This is reading order, straight from the inputs: 7 has replaced the 1 in the first field.
  expect(texts(fields)).toEqual(['7', '2', '3'])
  fields.set('values', null)
  expect(texts(fields)).toEqual(['', '', ''])
})

test.each([
  ['sort code', SortCode, '20-40-60', ['20', '40', '60'], '204060'],
  ['one-time code', OneTimeCode, '123 abc', ['123', 'abc'], '123abc'],
])('a %s that is pasted, filled in or typed spreads over its fields', async (_, Code, written, parts, value) => {
  // The text is put into each field in turn, because the result must not depend on where the
  // member pastes it.
  for (const field of parts.keys()) {
    const pasted = Code.create()
    const changed = listening(pasted)
    inputs(pasted)[field]!.focus()
    // Inserts the whole text in one go, as pasting or autofill does. The hyphens or the space are
    // dropped, and the fields filled together count as one change.
    document.execCommand('insertText', false, written)
    expect([texts(pasted), pasted.getValue(), changed.mock.calls.length]).toEqual([parts, value, 1])
  }

  const typed = Code.create().mount(document.body)
  await userEvent.click(inputs(typed)[0]!)
  await userEvent.keyboard(value)
  expect([texts(typed), typed.getValue()]).toEqual([parts, value])
  // Deleting crosses from field to field: four steps back turn 204060 into 20, and 123abc into 12.
  await userEvent.keyboard('{Backspace>4/}')
  expect(typed.getValue()).toBe(value.slice(0, 2))
  // Typing resumes where deleting stopped, without another click.
  await userEvent.keyboard(value.slice(2))
  expect(typed.getValue()).toBe(value)

  // Five characters leave the last field partly filled, as in 20, 40, 6.
  typed.setValue(value.slice(0, 5))
  expect(texts(typed).join('')).toBe(value.slice(0, 5))
  typed.setValue(null)
  expect(texts(typed).join('')).toBe('')
})
