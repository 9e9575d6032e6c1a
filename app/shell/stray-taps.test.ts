import { expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { dropStrayTaps } from './stray-taps'

dropStrayTaps()

test.each([
  ['the second tap of a double tap lands on no other screen', 'show', { clientX: 105 }, 0],
  ['the second tap of a double tap raises no second dialog', 'dialog', { clientX: 105 }, 0],
  ['a quick first digit counts', 'show', { clientX: 200 }, 1],
  ['the keyboard is never too quick', 'show', { detail: 0 }, 1],
])('%s', (_, change, second, taken) => {
  const tapped = vi.fn()
  const button = document.body.appendChild(document.createElement('button'))
  const tap = (event: MouseEventInit) =>
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientX: 100, clientY: 100, ...event }))
  tap({})
  display.fire(change, null, true)
  button.onclick = tapped
  tap(second)
  expect(tapped).toHaveBeenCalledTimes(taken)
})
