import { Component } from './component'
import { flag, number, text, value } from './fields'
import { html } from './markup'
import { readWrittenNumber } from './written-number'

/**
 * A line to type into. Fires "change" (input, new, old) for every change, typed, pasted, filled in or set; "focus",
 * "blur" and "enter". A template with more than the line in it names the line "input".
 */
export class Input extends Component.with({
  /** Gives numbers: null while empty, NaN while what stands there is none yet. */
  parseAsFloat: flag(false),
  /** What a character has to be. Others are dropped, also from what is pasted or filled in. */
  accepts: value<RegExp>(),
  value: value<string | number>(),
  /** Numbers are texts with an `inputMode`: what the browser's own number input shows is not always what it gives. */
  inputType: value<'text' | 'tel' | 'email' | 'password' | 'search'>('text'),
  maxLength: number(),
  placeHolder: text(),
  readOnly: flag(false),
  autocomplete: text('off'),
  /** Which keyboard the phone shows. */
  inputMode: value<'text' | 'numeric' | 'decimal' | 'tel' | 'email'>(),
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
    for (const event of ['input', 'change', 'compositionend']) {
      this.listen<Event & { isComposing?: boolean }>(this.input, event, ({ isComposing }) => this.#read(isComposing))
    }
    this.listen(this.input, 'focus', () => this.onFocus())
    this.listen(this.input, 'blur', () => this.onBlur())
    this.listen<KeyboardEvent>(this.input, 'keydown', (event) => event.key === 'Enter' && this.onEnter(event))
  }

  /** Closes the phone's keyboard, unless a listener has prevented that. */
  protected onEnter(event: KeyboardEvent): void {
    this.fire('enter', this, event)
    if (!event.defaultPrevented) this.blur()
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

  /**
   * What the line holds now, as this input understands it. Blanks at its ends don't count: phones put one behind a word that
   * they suggest, and copied texts have them. They stay in the line, or nobody could type a second word.
   */
  get #held(): string | number | null {
    const text = this.input.value.trim()
    if (text === '') return null
    return this.getParseAsFloat() ? this.readNumber(text) : text
  }

  /** NaN where the text is no number. */
  protected readNumber(text: string): number {
    return readWrittenNumber(text)
  }

  protected writeNumber(value: number): string {
    return String(value)
  }

  /** A keyboard that still puts a word together would write it once more over a corrected line. */
  #read(isComposing = false): void {
    if (!isComposing) this.#correct()
    else if (this.getAccepts()) return
    this.#typing = true
    this.setValue(this.#held)
    this.#typing = false
  }

  /**
   * Leaves in the line what belongs there. What is too much goes where it came in: before the caret. The browser's own
   * limit would cut a pasted text before what doesn't count is out.
   */
  #correct(): void {
    const { value, selectionStart } = this.input
    const accepts = this.getAccepts()
    const keep = (text: string) => (accepts ? [...text].filter((character) => accepts.test(character)).join('') : text)
    const most = this.getMaxLength() ?? Number.POSITIVE_INFINITY
    const caret = selectionStart ?? value.length
    let after = keep(value.slice(caret))
    let before = keep(value.slice(0, caret))
    if ((before + after).trim().length > most) {
      after = after.trimEnd().slice(0, most)
      before = before.trimStart().slice(0, most - after.length)
    }
    if (before + after === value) return
    this.input.value = before + after
    if (selectionStart !== null) this.input.setSelectionRange(before.length, before.length)
  }

  /** A number field keeps its value when it is given something that is no number. */
  normaliseValue(value: string | number | null): string | number | null {
    if (value === null || value === '') return null
    if (!this.getParseAsFloat() || this.#typing) return value
    return Number.isNaN(Number(value)) ? this.getValue() : Number(value)
  }

  updateValue(value: string | number | null, old: string | number | null): void {
    const typed = this.#typing
    // Whoever hears of the change may answer with another value.
    this.#typing = false
    // Writing an equal value back while "12." is being typed would lose the point and move the caret.
    if (!typed && !Object.is(value, this.#held)) {
      const isEmpty = value === null || Number.isNaN(value)
      this.input.value = isEmpty ? '' : typeof value === 'number' ? this.writeNumber(value) : value
    }
    if (!Object.is(value, old)) this.fire('change', this, value, old)
  }

  updateInputType(type: string): void {
    this.input.type = type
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
