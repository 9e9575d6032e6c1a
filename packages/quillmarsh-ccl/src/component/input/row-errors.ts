import type { Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { FieldMessage } from '../../external'
import { controlsOf, describe, type Field, FieldErrors } from './field-errors'

/**
 * The errors of a row that has no room for them: it is marked, a screen reader says them with it, and a dialog tells what
 * is wrong with a value just given.
 */
export class RowErrors extends FieldErrors {
  private readonly row: Field
  /** Out of sight, and only said. */
  private readonly words = document.createElement('span')

  constructor(row: Field) {
    super(row, (messages) => this.mark(messages))
    this.row = row
    this.words.hidden = true
  }

  mark(messages: readonly Wording[]): void {
    const { element } = this.row
    const wrong = messages.length > 0
    element.classList.toggle('ccl-rowgroup-item-error', wrong)
    if (wrong) element.append(this.words)
    write(this.words, html`${messages.map((message) => html`${message} `)}`)
    for (const control of new Set([this.row.part('open'), ...controlsOf(this.row)])) {
      this.row.attribute('aria-invalid', wrong ? 'true' : null, control)
      describe(control, this.words, wrong)
    }
  }

  /** Says whether the value will do. */
  accepts(value: unknown, dismissed: () => void): boolean {
    const [error] = this.validate(value)
    if (error) FieldMessage.showInvalid(error.message, dismissed)
    return !error
  }
}
