/*
 * Checks the endings of ordinals and the decoding of decimal references.
 */
import { expect, test } from 'vitest'
import { getOrdinal, replaceCharCodes } from './texts'

test('ordinals', () => {
  const numbers = [1, 2, 3, 4, 11, 12, 13, 21, 22, 101, 111, 112]
  const ordinals = '1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 101st 111th 112th'
  expect(numbers.map(getOrdinal).join(' ')).toBe(ordinals)
})

test('decimal character references become characters, all else stays', () => {
  // 99999999 lies beyond the last Unicode code point, 1114111, so it stays.
  expect(replaceCharCodes('&#163;5 &amp; &#xA3; &#128512; &#99999999;')).toBe('£5 &amp; &#xA3; 😀 &#99999999;')
})
