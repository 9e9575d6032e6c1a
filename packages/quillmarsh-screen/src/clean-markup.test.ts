/*
 * Runs each row of one table through `cleanMarkup` and compares the exact source that comes out,
 * then feeds that source in again.
 */
import { expect, test } from 'vitest'
import { cleanMarkup } from './clean-markup'

// What the HTML parser makes of a text shows in the results: it ends an open paragraph at
// `<section>` and turns the stray `</p>` into an empty one, hence `<p>One</p>Two<p></p>`.
test.each([
  ['Fish &amp; chips < £5 &ndash; "today"', 'Fish &amp; chips &lt; £5 – &quot;today&quot;'],
  ['<h2>Rates</h2><ul><li><b>1.5%<sup>1</sup></b></ul>', '<h2>Rates</h2><ul><li><b>1.5%<sup>1</sup></b></li></ul>'],
  [
    '<a href="https://quillmarsh.example/?a=1&amp;b=2">Read</a>',
    '<a href="https://quillmarsh.example/?a=1&amp;b=2">Read</a>',
  ],
  ['<a href="tel:0808 157 0100" onclick="x()">Call</a>', '<a href="tel:0808 157 0100">Call</a>'],
  ['<a href="java&#10;script:x()">A</a><a href="//elsewhere.example">B</a><a href="#message/M999/Pay">C</a>', 'ABC'],
  ['<p style="position:fixed" class="ccl" id="x">One<section>Two</section></p>', '<p>One</p>Two<p></p>'],
  ['<img src=x onerror=x()><svg onload=x()><a href="javascript:x()">Hi</a></svg>', 'Hi'],
  ['<script>x()</script><style>*{}</style><iframe src="https://elsewhere.example"></iframe>', ''],
  ['<form action="https://elsewhere.example"><button>Log in</button></form>', 'Log in'],
  // Harmless as it is parsed once, markup that runs when it is written out and parsed again.
  ['<noscript><p title="</noscript><img src=x onerror=x()>"></noscript>', '<p></p>'],
  [
    '<math><mtext><table><mglyph><style><img src=x onerror=x()></style></mglyph></table></mtext></math>',
    '<table></table>',
  ],
  ['<textarea></p><img src=x onerror=x()></textarea>', '&lt;/p&gt;&lt;img src=x onerror=x()&gt;'],
  [null, ''],
])('%s', (text, expected) => {
  const { source } = cleanMarkup(text)
  expect(source).toBe(expected)
  // Cleaning what is clean must change nothing: `&lt;` is parsed to `<` and escaped to `&lt;`
  // again, not doubled to `&amp;lt;`.
  expect(cleanMarkup(source).source).toBe(source)
})
