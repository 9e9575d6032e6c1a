import { expect, test } from 'vitest'
import { html } from './markup'

test.each([
  ['<img src=x onerror=alert(1)> & "Sons"', '&lt;img src=x onerror=alert(1)&gt; &amp; &quot;Sons&quot;'],
  ['Ann\u202e', 'Ann'],
  ['\u2069\u2067Ann', 'Ann'],
])('%j is read as it stands, and changes nothing beside it', (name, shown) => {
  expect(html`${name} gets £12`.source).toBe(`${shown} gets £12`)
})
