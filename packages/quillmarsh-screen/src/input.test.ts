/*
 * Drives a real `Input` in a browser page and compares the value it reports with what its line
 * shows. Each test mounts its own line through `place`, which leaves it focused so that
 * `userEvent.keyboard` types there. `paste` swaps the whole content in one edit and returns the
 * value read from it.
 */
import { beforeEach, expect, test } from 'vitest'
import { cdp, userEvent } from 'vitest/browser'
import type { Config } from './component'
import { Input } from './input'

beforeEach(() => {
  document.body.innerHTML = ''
})

const place = (config: Config<Input>) => {
  const input = Input.create(config).mount(document.body)
  input.focus()
  return input
}

/** As from the clipboard, in place of what stands there. */
const paste = (input: Input, text: string) => {
  input.input.select()
  // Unlike assigning `value`, this fires the "input" event that makes `Input` read its line.
  document.execCommand(text ? 'insertText' : 'delete', false, text)
  return input.getValue()
}

test('a line for numbers tells empty from unreadable, and leaves typing alone', async () => {
  const input = place({ parseAsFloat: true })
  expect(paste(input, '12.')).toBe(12)
  // "12." already reads as 12, so the line keeps its point and the next key makes "12.5".
  input.setValue(12)
  await userEvent.keyboard('5')
  expect(input.getValue()).toBe(12.5)
  expect(paste(input, '-')).toBeNaN()
  // A text that is no number leaves both the value (NaN) and the line ("-") as they were.
  input.setValue('lots')
  expect([input.getValue(), input.input.value]).toEqual([Number.NaN, '-'])
  input.setValue(null)
  expect(input.input.value).toBe('')
  paste(input, '7')
  expect(paste(input, '')).toBeNull()
})

test('a line of digits takes them from whatever is pasted, and no more than it has room for', async () => {
  const input = place({ accepts: /\d/, maxLength: 8 })
  expect(paste(input, '00 12-34 56')).toBe('00123456')
  expect(paste(input, 'No. 12345678-90')).toBe('12345678')
  // In the middle of a full line a key does nothing, the caret stays, and letters never count.
  input.input.setSelectionRange(2, 2)
  // The 9 makes nine digits, so what stands before the caret is cut from "129" back to "12".
  // Backspace then leaves "1345678", x is dropped, and 0 lands behind the 1.
  await userEvent.keyboard('9{Backspace}x0')
  expect([input.getValue(), input.input.value, input.input.selectionStart]).toEqual(['10345678', '10345678', 2])
})

test('blanks around a text neither count nor go while somebody types', async () => {
  const input = place({ maxLength: 16 })
  expect(paste(input, ' 5555555555550046 ')).toBe('5555555555550046')
  expect(paste(input, ' 55555555555500461')).toBe('5555555555550046')
  expect(paste(input, '  ')).toBeNull()
  expect(paste(input, 'Mary Anne ')).toBe('Mary Anne')
  await userEvent.keyboard('O')
  input.input.setSelectionRange(0, 4)
  // After Backspace the line is " Anne O": its leading blank has to stay for "Jo" to go in front
  // of it.
  await userEvent.keyboard('{Backspace}Jo')
  expect([input.getValue(), input.input.selectionStart]).toEqual(['Jo Anne O', 2])
})

test.each([
  [{ accepts: /\d/ }, ['1', '12', '12x', '12x3'], '123'],
  [{ maxLength: 4 }, ['ren', 'rent', 'rente', 'renter'], 'rent'],
])('a keyboard that puts words together writes nothing twice into a line with %o', async (config, steps, value) => {
  const input = place(config)
  const send = cdp().send as (method: string, values: object) => Promise<unknown>
  for (const text of steps) {
    await send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
  }
  // Ends the composition, so the line is corrected only now: "12x3" becomes "123".
  await send('Input.insertText', { text: steps.at(-1) })
  expect([input.getValue(), input.input.value]).toEqual([value, value])
})

test('Enter closes the keyboard, unless somebody has another use for it', async () => {
  const input = place({})
  const stop = input.on('enter', (_: Input, event: Event) => event.preventDefault())
  await userEvent.keyboard('{Enter}')
  expect(document.activeElement).toBe(input.input)
  stop()
  await userEvent.keyboard('{Enter}')
  expect(document.activeElement).toBe(document.body)
})
