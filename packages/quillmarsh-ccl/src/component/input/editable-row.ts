import type { ViewModelBinder } from '#framework/binder'
import { Component, type Config } from '#screen/component'
import { flag, number, text, value } from '#screen/fields'
import { convert } from '#screen/kinds'
import { html } from '#screen/markup'
import { fill, write } from '#screen/template'
import { Accessibility, Keyboard, Reports } from '../../external'
import { shownAndSpoken } from '../../spoken'
import './editable-row.css'
import { errorSettings } from './field-errors'
import { RowErrors } from './row-errors'
import { CurrencyField, EmailField, TelephoneField, TextField, validAmount } from './text-field'

type Entry = string | number | null

/** An e-mail address that is longer than its line goes on after its sign, not in the middle of a name. */
const afterSigns = (text: string) => html`${text.match(/[^@]*@?/g)!.map((part) => html`${part}<wbr>`)}`

const isEmpty = (entry: Entry) => entry === null || entry === '' || Number.isNaN(entry)

/** Settings that decide what the row shows and says. */
const drawn = new Set([
  'value',
  'placeHolder',
  'subtext',
  'editText',
  'emptyEditText',
  'saveText',
  'cancelText',
  'nextButton',
  'showCancelIfNoOldValue',
  'editPrefixScreenReaderText',
  'prefixScreenReaderText',
  'screenReaderFormatter',
  'editScreenReaderText',
  'placeHolderScreenReaderText',
  'formatPlaces',
])

/**
 * A value that a tap turns into a field with Cancel and OK. The row takes what was typed only when the checks of its
 * field pass. Then it fires "change" (row, new, old) and "OKTapped" (row, new), for an equal value too. "editTapped",
 * "CancelTapped" and "additionalButtonTapped" tell of the other buttons.
 */
export class EditableRow extends Component.with({
  ...errorSettings,
  value: value<string | number>(),
  editing: flag(false),
  placeHolder: text('Add...'),
  maxLength: number(),
  /** Drops blanks at both ends, and all but one in a run of them. */
  trim: flag(false),
  /** A tap beside the row drops what was typed, in place of taking it. */
  cancelOnMaskTap: flag(false),
  showCancelIfNoOldValue: flag(false),
  /** Offers nothing but to go on. */
  nextButton: flag(false),
  editText: text('Edit'),
  emptyEditText: text(),
  saveText: text('OK'),
  cancelText: text('Cancel'),
  /** After a dialog has said what is wrong, the member types on. */
  refocus: flag(true),
  /** One more thing to do with the value. */
  additionalButtonText: text(),
  additionalButtonScreenReaderText: text(),
  subtext: text(),
  textBold: flag(false),
  // What a screen reader says: what the row is, the value in words, and what a tap does.
  editPrefixScreenReaderText: text(),
  prefixScreenReaderText: text(),
  screenReaderFormatter: value<(value: never) => string>(),
  editScreenReaderText: text(),
  /** In place of the placeholder. */
  placeHolderScreenReaderText: text(),
  saveScreenReaderText: text(),
  cancelScreenReaderText: text(),
}) {
  static override readonly template = html`
    <div class="ccl-editablerow">
      <div class="controls" ref="reading">
        <button type="button" class="ccl-editablerow-open" ref="open"></button>
        <button type="button" class="btnAdditional" ref="additional" shows="additionalButtonText"></button>
      </div>
      <div class="controls ccl-editablerow-editing" when="editing">
        <div class="ccl-editablerow-field" ref="field"></div>
        <div class="ccl-editablerow-buttons">
          <button type="button" class="btnCancel" ref="cancel"></button>
          <button type="button" class="btnSave" ref="save"></button>
        </div>
      </div>
    </div>`
  static override readonly bindConfig: Record<string, readonly string[]> = {
    value: ['change'],
    editing: ['editingChanged'],
  }
  /** What the value is typed into. */
  static readonly Field: typeof TextField = TextField

  private readonly errors = new RowErrors(this)
  private field!: TextField

  protected override prepare(): void {
    this.field = this.own((this.constructor as typeof EditableRow).Field.create(), this.part('field'))
  }

  protected override initialize(): void {
    super.initialize()
    this.listen(this.part('open'), 'click', () => this.onEditTap())
    this.listen(this.part('additional'), 'click', () => this.fire('additionalButtonTapped', this, this.getValue()))
    this.listen(this.part('cancel'), 'click', () => this.cancel())
    this.listen(this.part('save'), 'click', () => this.commit())
    this.field.on('enter', (_field: TextField, event: KeyboardEvent) => {
      // The same key would press the button that the focus goes back to.
      event.preventDefault()
      this.commit()
    })
    this.listen<KeyboardEvent>(this.element, 'keydown', (event) => {
      if (event.key !== 'Escape' || !this.getEditing()) return
      // It would close the dialog around the row as well.
      event.preventDefault()
      this.cancel()
    })
    this.listen<MouseEvent>(window, 'mousedown', (event) => this.isBeside(event) && event.preventDefault(), {
      capture: true,
    })
    this.listen<MouseEvent>(window, 'click', (event) => this.isBeside(event) && this.leave(event), { capture: true })
  }

  registerForErrors(binder: ViewModelBinder): void {
    this.errors.register(binder)
  }

  // Editing

  onEditTap(): void {
    this.setEditing(true)
    this.fire('editTapped', this)
    this.field.focus()
    Keyboard.show()
  }

  /** Takes what was typed if the checks pass. Otherwise a dialog says why not, and the member types on. */
  commit(typeOn = this.getRefocus()): void {
    Reports.startPageTimer(true)
    const typed = this.typed
    if (!this.errors.accepts(typed, () => typeOn && this.field.focus())) {
      if (!typeOn) this.field.blur()
      return
    }
    const old = this.getValue()
    this.setEditing(false)
    this.setValue(typed)
    this.fire('change', this, this.getValue(), old)
    this.fire('OKTapped', this, this.getValue())
  }

  private cancel(): void {
    Reports.startPageTimer(true)
    this.setEditing(false)
    this.errors.mark([])
    this.fire('CancelTapped', this)
  }

  private get typed(): Entry {
    const typed = this.field.getValue()
    return this.getTrim() && typeof typed === 'string' ? typed.trim().replace(/\s+/g, ' ') || null : typed
  }

  private isBeside({ target }: MouseEvent): boolean {
    if (!this.getEditing() || !this.painted || this.element.contains(target as Node)) return false
    const dialog = (target as Element).closest?.('dialog')
    return !dialog || dialog.contains(this.element)
  }

  /**
   * A tap beside the row ends the editing and does nothing else. Whoever comes by keyboard or listens has chosen what they
   * press, and so has a finger on the title bar's "Save": it does its work as well, unless what was typed has to be put
   * right first. On the way back, nobody has to do that.
   */
  private leave(event: MouseEvent): void {
    const end = (event.target as Element).closest?.('.tb-left, .tb-right')?.className
    const isChosen = end === 'tb-right' || event.detail === 0 || Accessibility.getIsScreenReaderOn()
    if (this.isDroppedBeside || (end === 'tb-left' && this.errors.validate(this.typed).length)) this.cancel()
    else this.commit(false)
    if (isChosen && !this.getEditing()) return
    event.preventDefault()
    event.stopPropagation()
  }

  private get isDroppedBeside(): boolean {
    return this.getCancelOnMaskTap() || (isEmpty(this.typed) && isEmpty(this.getValue()))
  }

  updateEditing(editing: boolean, old: boolean | null): void {
    this.part('reading').hidden = editing
    this.element.classList.toggle('ccl-editablerow-typing', editing)
    if (editing) this.field.setValue(this.getValue())
    else if (this.element.contains(document.activeElement)) this.part('open').focus()
    if (old !== null) this.fire('editingChanged', this)
  }

  updateMaxLength(most: number | null): void {
    this.field.setMaxLength(most)
  }

  override updateDisabled(disabled: boolean): void {
    this.element.classList.toggle('qs-disabled', disabled)
    this.field.setDisabled(disabled)
    for (const button of this.element.querySelectorAll('button')) button.disabled = disabled
  }

  // What it shows

  protected override react(name: string, value: unknown, old: unknown): void {
    super.react(name, value, old)
    if (drawn.has(name)) this.draw()
  }

  private draw(): void {
    const value = this.getValue()
    const isBlank = isEmpty(value)
    const edit = isBlank ? this.getEmptyEditText() : this.getEditText()
    const face = html`
      <span class="ccl-editablerow-label">
        <span class="lblValue">${afterSigns(this.written(isBlank ? this.getPlaceHolder() : value))}</span>
        <span class="lblSubtext">${!isBlank && this.getSubtext()}</span>
      </span>
      <span class="btnFullEdit">${edit}</span>`
    write(this.part('open'), shownAndSpoken(face, this.spoken))
    this.element.classList.toggle('ccl-editablerow-blank', isBlank)
    const canCancel = !this.getNextButton() && (!isBlank || this.getShowCancelIfNoOldValue())
    fill(this.part('cancel'), canCancel ? this.getCancelText() : null)
    fill(this.part('save'), this.getNextButton() ? 'Next' : this.getSaveText())
    this.field.setScreenReaderText(
      this.getPrefixScreenReaderText() ?? this.getEditPrefixScreenReaderText() ?? this.getPlaceHolder(),
    )
  }

  /** The value, or what stands in its place, as the row shows it. */
  protected written(entry: Entry): string {
    return String(entry ?? '')
  }

  /** Null where a screen reader does well with what it finds. */
  private get spoken(): string | null {
    const [before, prefix] = [this.getEditPrefixScreenReaderText(), this.getPrefixScreenReaderText()]
    const [format, after] = [this.getScreenReaderFormatter(), this.getEditScreenReaderText()]
    const value = this.getValue()
    const inItsPlace = isEmpty(value) ? this.getPlaceHolderScreenReaderText() : null
    if (!before && !prefix && !format && !after && !inItsPlace) return null
    const said =
      inItsPlace ?? (format ? format(value as never) : isEmpty(value) ? this.getPlaceHolder() : this.written(value))
    return [before, prefix, said, after].join('')
  }

  protected override get labelledElement(): HTMLElement {
    return this.part('open')
  }

  updateAdditionalButtonScreenReaderText(text: string | null): void {
    this.attribute('aria-label', text, this.part('additional'))
  }

  updateSaveScreenReaderText(text: string | null): void {
    this.attribute('aria-label', text, this.part('save'))
  }

  updateCancelScreenReaderText(text: string | null): void {
    this.attribute('aria-label', text, this.part('cancel'))
  }

  updateTextBold(bold: boolean): void {
    this.element.classList.toggle('ccl-text-bold', bold)
  }
}

/** An amount in pounds. Its value is a number. */
export class EditableRowCurrency extends EditableRow.with({
  /** Decimals that an amount is shown with, unless it has more. */
  formatPlaces: number(2),
}) {
  static override readonly defaults: object = {
    placeHolder: '',
    defaultValidations: validAmount,
  } satisfies Config<EditableRow>
  static override readonly Field = CurrencyField

  normaliseValue(value: Entry): number | null {
    return convert.decimal(value)
  }

  protected override written(entry: Entry): string {
    if (typeof entry !== 'number') return `£ ${entry ?? ''}`.trim()
    const decimals = { minimumFractionDigits: this.getFormatPlaces(), maximumFractionDigits: 20 }
    return `£${entry.toLocaleString('en-GB', decimals)}`
  }
}

export class EditableRowEmail extends EditableRow {
  static override readonly Field = EmailField
}

export class EditableRowTelePhone extends EditableRow {
  static override readonly Field = TelephoneField
}
