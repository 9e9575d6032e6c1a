/*
 * Taps twice in one place and counts whether the second tap gets through, after a change of
 * screens or after the first tap has altered the page. Elements are fixed at known coordinates, so
 * the tests need real layout and hit testing.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { dropStrayTaps } from './stray-taps'

// Installed once for all tests: its listener on the window remembers the last tap from one test to
// the next.
dropStrayTaps()

/** Far from the taps of the test before. */
let top = 0
beforeEach(() => {
  // 50 pixels are more than the 24 that count as the same place, so a test's first tap is never
  // taken for a stray one.
  top += 50
})
afterEach(() => document.body.replaceChildren())

/** Covers whatever stands in the place that is tapped. */
function add(tag: string, into: Element = document.body): HTMLElement {
  const element = into.appendChild(document.createElement(tag))
  element.style.cssText = `position: fixed; margin: 0; left: 50px; top: ${top}px; width: 200px; height: 40px`
  return element
}

function tap(event: MouseEventInit = {}): void {
  const [clientX, clientY] = [100, top + 20]
  // Finds what lies on top at that point. An event given by a test changes only the coordinates
  // reported: with clientX 200 the same button is hit, 100 pixels from the first tap.
  const tapped = document.elementFromPoint(clientX, clientY)!
  tapped.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientX, clientY, ...event }))
}

test.each([
  ['the second tap of a double tap lands on no other screen', 'show', { clientX: 105 }, 0],
  ['the second tap of a double tap raises no second dialog', 'dialog', { clientX: 105 }, 0],
  ['a quick first digit counts', 'show', { clientX: 200 }, 1],
  ['the keyboard is never too quick', 'show', { detail: 0 }, 1],
])('%s', (_, change, second, taken) => {
  const tapped = vi.fn()
  const button = add('button')
  tap()
  // The true marks the screen as new; without it a 'show' would not count as a change.
  display.fire(change, null, true)
  button.onclick = tapped
  tap(second)
  expect(tapped).toHaveBeenCalledTimes(taken)
})

/**
 * The new span replaces the one that was tapped, so only the button around it is still the same.
 */
const redraw = (button: HTMLElement) => button.replaceChildren(add('span', button))
const openDialog = () => {
  const dialog = add('dialog') as HTMLDialogElement
  add('button', dialog)
  dialog.showModal()
}

test.each<[string, then: (button: HTMLElement) => unknown, taken: number]>([
  ['lands on nothing that lay below a button', (button) => button.remove(), 0],
  ['lands on nothing that a button has made room for', (button) => Object.assign(button.style, { top: '0' }), 0],
  ['lands on no dialog that a button has opened', openDialog, 0],
  ['counts on the same button, whatever that shows by now', redraw, 1],
])('the second tap of a double tap %s', (_, then, taken) => {
  const tapped = vi.fn()
  add('button')
  // Lies exactly over the first button, which is uncovered once this one is removed or moved.
  const button = add('button')
  redraw(button)
  tap()
  then(button)
  document.body.addEventListener('click', tapped, { once: true })
  tap()
  // A dropped tap leaves the listener in place, and it would count a tap of the next test.
  document.body.removeEventListener('click', tapped)
  expect(tapped).toHaveBeenCalledTimes(taken)
})
