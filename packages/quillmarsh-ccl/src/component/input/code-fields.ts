/*
 * Sets up two code inputs as declarations over a shared split field: a template, a separator class
 * and a list of pieces that say how long a part is and what a screen reader calls it. One is cut 3
 * + 3, digits then letters, the other 2 + 2 + 2, digits throughout. Both templates supply the
 * "fields" and "errors" places.
 */
import type { Config } from '#screen/component'
import { number, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { CodeField, digit, type Piece } from './split-field'

/** A code of three digits and three letters that came by text, post or telephone. */
export class OneTimeCode extends CodeField {
  static override readonly template = html`
    <div class="ccl-onetimecode"><div class="container" ref="fields"></div><div ref="errors" hidden></div></div>`
  static override readonly separator = 'ccl-split-dash'
  static override readonly pieces: readonly Piece[] = [
    {
      ...digit,
      length: 3,
      autocomplete: 'one-time-code',
      screenReaderText: 'One Time Code. the first three numeric digits.',
    },
    {
      length: 3,
      accepts: /[a-z]/i,
      cls: 'ccl-textfield-uppercase',
      screenReaderText: 'One Time Code. the second three alpha digits.',
    },
  ]
  /**
   * Anchored at both ends and blind to case, so "123abc" and "123ABC" pass while "12abc" or "123
   * abc" fails. The matcher has to agree with the lengths in the pieces above.
   */
  static override readonly defaults: object = {
    defaultValidations: [{ type: 'format', matcher: /^\d{3}[a-z]{3}$/i, message: 'Please enter a valid OTC value' }],
  } satisfies Config<CodeField>
}

/** The six digits of a sort code, two by two. */
export class SortCode extends CodeField.with({ title: wording('Sort code'), headingAriaLevel: number(2) }) {
  static override readonly template = html`
    <div class="ccl-sortcode">
      <div class="ccl-field-label" role="heading" ref="heading" shows="title"></div>
      <div class="container" ref="fields"></div>
      <div ref="errors" hidden></div>
    </div>`
  static override readonly separator = 'sort-code-sep'
  /**
   * The spread comes first so that the keys after it win over whatever it brings.
   */
  static override readonly pieces: readonly Piece[] = ['first two', 'third and forth', 'fifth and sixth'].map(
    (which) => ({
      ...digit,
      length: 2,
      cls: 'ccl-sortcode-textfield',
      screenReaderText: `Sort code. the ${which} sort code digits.`,
    }),
  )

  /**
   * The level goes on the heading, since the template gives that element its role but no level.
   */
  updateHeadingAriaLevel(level: number): void {
    this.attribute('aria-level', level, this.part('heading'))
  }
}
