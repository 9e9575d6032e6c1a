import type { Component } from '#screen/component'
import { Container } from '#screen/container'
import { value, type Wording, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { Dropdown } from '../input/dropdown'
import { EditableRow } from '../input/editable-row'
import { ErrorForField } from '../input/error-displays'
import { bringFirstIntoSight, controlsOf, describe, identify } from '../input/field-errors'
import '../content/content.css'
import './form-row.css'

/** What a row says around its input. */
export interface RowTexts {
  label: Wording | null
  /** Read before answering. */
  hint?: Wording | null
  /** Read after it, below the input. */
  note?: Wording | null
  /** The same for what has consequences. */
  warning?: Wording | null
}

/**
 * A question with its input, and what is wrong with the answer. The input has its name from the question:
 * `FormRow.create({ label: 'Mobile number', items: [TelephoneField.create({ errorRef: { field: 'number' } })] })`.
 */
export class FormRow extends Container.with({
  label: wording(),
  hint: wording(),
  note: wording(),
  warning: wording(),
  /** All of them at once. */
  texts: value<RowTexts>(),
}) {
  static override readonly template = html`
    <div class="ccl-formrow">
      <label class="ccl-field-label" ref="label" shows="label"></label>
      <div class="ccl-field-help" ref="hint" shows="hint"></div>
      <div ref="body"></div>
      <div class="ccl-formrow-note" ref="note" shows="note"></div>
      <div class="ccl-basicmessage orange" ref="warning" shows="warning"></div>
    </div>`

  protected override initialize(): void {
    super.initialize()
    this.on('show', () => this.painted && this.comeUp())
  }

  /** The member has just answered another question. Whoever is still typing is left where they are. */
  private comeUp(): void {
    if (document.activeElement?.matches('input:not([type=radio])')) return
    bringFirstIntoSight(this)
    const [input] = this.itemList
    if (input instanceof EditableRow && input.getValue() === null) input.onEditTap()
  }

  updateTexts(texts: RowTexts | null): void {
    if (!texts) return
    const { label, hint, note, warning } = texts
    this.apply({ label, hint, note, warning })
  }

  override insert<C extends Component>(index: number, item: C): C {
    super.insert(index, item)
    this.name(item)
    if (item instanceof Dropdown) this.add(ErrorForField.create({ errorRef: item.getErrorRef() }))
    return item
  }

  private name(item: Component): void {
    const open = item.hasPart('open') ? [item.part('open')] : []
    const controls = new Set([...controlsOf(item), ...open])
    const [input, ...pieces] = [...controls].filter((control) => control instanceof HTMLInputElement)
    if (input) this.attribute('for', identify(input), this.part('label'))
    for (const control of controls) {
      // A button also says what was chosen, and a piece of a code which it is.
      const own = pieces.length || control instanceof HTMLButtonElement ? [control] : []
      this.attribute('aria-labelledby', [this.part('label'), ...own].map(identify).join(' '), control)
      for (const text of ['hint', 'note', 'warning']) describe(control, this.part(text), true)
    }
  }
}
