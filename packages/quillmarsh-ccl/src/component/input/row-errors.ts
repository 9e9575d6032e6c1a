import type { Wording } from '#screen/fields'
import { fill } from '#screen/template'
import { FieldMessage } from '../../external'
import { controlsOf, describe, type Field, FieldErrors, linesOf } from './field-errors'

/** The errors of a row, in red below its value. Of a value just given, a dialog tells as well. */
export class RowErrors extends FieldErrors {
  private readonly row: Field
  private readonly words = document.createElement('span')

  constructor(row: Field) {
    super(row, (messages) => this.mark(messages))
    this.row = row
    this.words.className = 'ccl-warning-bubble'
  }

  mark(messages: readonly Wording[]): void {
    const { element } = this.row
    const wrong = messages.length > 0
    element.classList.toggle('ccl-rowgroup-item-error', wrong)
    if (wrong) element.append(this.words)
    fill(this.words, wrong ? linesOf(messages.map(FieldMessage.inLine)) : null)
    for (const control of new Set([this.row.part('open'), ...controlsOf(this.row)])) {
      this.row.attribute('aria-invalid', wrong ? 'true' : null, control)
      // In a row that is one button they are read with the rest of it.
      if (!control.contains(this.words)) describe(control, this.words, wrong)
    }
  }

  /** Says whether the value will do. */
  accepts(value: unknown, dismissed: () => void): boolean {
    const [error] = this.validate(value)
    if (error) FieldMessage.showInvalid(error.message, dismissed)
    return !error
  }
}
