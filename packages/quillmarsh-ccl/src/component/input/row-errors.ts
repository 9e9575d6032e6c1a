import { Message } from '../../external'
import { type Field, FieldErrors } from './field-errors'

/** The errors of a row that has no room for them: it is marked, and a dialog says what is wrong with a value just given. */
export class RowErrors extends FieldErrors {
  private readonly row: Field

  constructor(row: Field) {
    super(row, (messages) => this.mark(messages.length > 0))
    this.row = row
  }

  mark(wrong: boolean): void {
    this.row.element.classList.toggle('ccl-rowgroup-item-error', wrong)
    this.row.attribute('aria-invalid', wrong ? 'true' : null, this.row.part('open'))
  }

  /** Says whether the value will do. */
  accepts(value: unknown, dismissed: () => void): boolean {
    const [error] = this.validate(value)
    if (error) Message.showInvalid(error.message, dismissed)
    return !error
  }
}
