/*
 * Checks both directions: `html` escaping a name put into it, and `textOf` giving back the words a
 * reader sees.
 */
import { expect, test } from 'vitest'
import { html, textOf } from './markup'

test.each([
  ['<img src=x onerror=alert(1)> & "Sons"', '&lt;img src=x onerror=alert(1)&gt; &amp; &quot;Sons&quot;'],
  ['Ann\u202e', 'Ann'],
  ['\u2069\u2067Ann', 'Ann'],
])('%j is read as it stands, and changes nothing beside it', (name, shown) => {
  // Compares `source` rather than displayed text, so the escapes themselves are checked while the
  // template's own words pass through unchanged.
  expect(html`${name} gets £12`.source).toBe(`${shown} gets £12`)
})

test.each([
  ['a blank in front of a sentence', ' Terms &amp; fees from &pound;5', ' Terms & fees from £5'],
  [
    'where a link leads',
    'https://quillmarsh.example/?page=1&section=2&amp;copy=3',
    'https://quillmarsh.example/?page=1&section=2&copy=3',
  ],
  [
    'the last word of each line',
    '<h2>Call us</h2><ul><li>Monday</li><li>Friday<br>8am</li></ul>',
    'Call us Monday Friday 8am',
  ],
])('the text of markup keeps %s', (_, markup, text) => {
  expect(textOf(markup)).toBe(text)
})
