/*
 * Checks that `newerIn` reports syntax and calls that old browsers lack, but neither guarded calls
 * nor look-alikes in strings, comments and patterns.
 */
import { expect, test } from 'vitest'
import { newerIn } from './floor'

// In the row of signs, `\(?<=` begins with an optional bracket and `[(?<!]` is a set of
// characters.
test.each([
  ['a pattern that looks behind', 'text.split(/(?<=@)/)', true],
  ['a block that runs with its class', 'class Page { static { start() } }', true],
  ['a newer function', 'const isShown = element.checkVisibility()', true],
  ['one that is asked for first', `if ('requestIdleCallback' in window) requestIdleCallback(work)`, false],
  ['one that is called where it is there', 'panel.hidePopover?.()', false],
  ['words', 'say("static { (?<=a) element.checkVisibility()") // /(?<!a)/', false],
  ['signs', String.raw`/\(?<=[(?<!]/.test(text)`, false],
  ['a name for a part', '/(?<day>\\d+)/.exec(text)', false],
])('the oldest phones stumble over %s: %s', (_, code, stumbles) => {
  // Reporting one construct twice fails too.
  expect(newerIn(code)).toHaveLength(stumbles ? 1 : 0)
})
