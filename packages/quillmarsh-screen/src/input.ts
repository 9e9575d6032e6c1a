import { Component } from './component'
import { flag, number, text, value } from './fields'
import { html } from './markup'

/** A decimal number as people write it: no exponent, no thousands separators. */
const decimal = /^-?(\d+\.?\d*|\.\d+)$/

/**
 * A line to type into. Fires "change" (input, new, old) for every change, typed, pasted, filled in or set; "focus",
 * "blur" and "enter". A template with more than the line in it names the line "input".
 */
export class Input extends Component.with({
  /** Gives numbers: null while empty, NaN while what stands there is none yet. */
  parseAsFloat: flag(false),
  value: value<string | number>(),
  /** Which keyboard the phone shows, and what the browser lets through. */
  inputType: value<'text' | 'number' | 'tel' | 'email' | 'password' | 'search'>('text'),
  maxLength: number(),
  placeHolder: text(),
  readOnly: flag(false),
  autocomplete: text('off'),
  inputMode: text(),
  pattern: text(),
}) {
  static override readonly template = html`<input class="qs-input">`
  static override readonly bindConfig: Record<string, readonly string[]> = { value: ['change'] }

  #typing = false

  get input(): HTMLInputElement {
    return (this.hasPart('input') ? this.part('input') : this.element) as HTMLInputElement
  }

  protected override get labelledElement(): HTMLElement {
    return this.input
  }

  protected override initialize(): void {
    super.initialize()
    // Some browsers announce only the second when they fill a field in.
    for (const event of ['input', 'change']) this.listen(this.input, event, () => this.#read())
    this.listen(this.input, 'focus', () => this.onFocus())
    this.listen(this.input, 'blur', () => this.onBlur())
    this.listen<KeyboardEvent>(
      this.input,
      'keydown',
      (event) => event.key === 'Enter' && this.fire('enter', this, event),
    )
  }

  protected onFocus(): void {
    this.fire('focus', this)
  }

  protected onBlur(): void {
    this.fire('blur', this)
  }

  focus(): void {
    this.input.focus()
  }

  blur(): void {
    this.input.blur()
  }

  /** What the line holds now, as this input understands it. */
  get #held(): string | number | null {
    const { value, validity } = this.input
    if (!this.getParseAsFloat()) return value === '' ? null : value
    if (value === '') return validity.badInput ? Number.NaN : null
    return decimal.test(value) ? Number(value) : Number.NaN
  }

  #read(): void {
    const most = this.getMaxLength()
    // The browser keeps no number input to its length.
    if (most !== null && this.input.value.length > most) this.input.value = this.input.value.slice(0, most)
    this.#typing = true
    this.setValue(this.#held)
    this.#typing = false
  }

  /** A number field keeps its value when it is given something that is no number. */
  normaliseValue(value: string | number | null): string | number | null {
    if (!this.getParseAsFloat() || this.#typing || value === null) return value
    if (value === '') return null
    return Number.isNaN(Number(value)) ? this.getValue() : Number(value)
  }

  updateValue(value: string | number | null, old: string | number | null): void {
    const typed = this.#typing
    // Whoever hears of the change may answer with another value.
    this.#typing = false
    // Writing an equal value back while "12." is being typed would lose the point and move the caret.
    if (!typed && !Object.is(value, this.#held)) {
      this.input.value = value === null || Number.isNaN(value) ? '' : String(value)
    }
    if (!Object.is(value, old)) this.fire('change', this, value, old)
  }

  updateInputType(type: string): void {
    this.input.type = type
  }

  updateMaxLength(most: number | null): void {
    this.attribute('maxlength', most, this.input)
  }

  updatePlaceHolder(placeHolder: string | null): void {
    this.attribute('placeholder', placeHolder, this.input)
  }

  updateReadOnly(readOnly: boolean): void {
    this.input.readOnly = readOnly
  }

  updateAutocomplete(autocomplete: string | null): void {
    this.attribute('autocomplete', autocomplete, this.input)
  }

  updateInputMode(mode: string | null): void {
    this.attribute('inputmode', mode, this.input)
  }

  updatePattern(pattern: string | null): void {
    this.attribute('pattern', pattern, this.input)
  }

  override updateDisabled(disabled: boolean): void {
    this.element.classList.toggle('qs-disabled', disabled)
    this.input.disabled = disabled
  }
}
