import type { ViewModelBinder } from '#framework/binder'
import { Component, type Config } from '#screen/component'
import { text } from '#screen/fields'
import { html } from '#screen/markup'
import { errorSettings, FieldErrors } from './field-errors'
import { TextField } from './text-field'
import './split-field.css'

export interface Piece extends Config<TextField> {
  /** How many characters belong into it. */
  length: number
  /** What a character has to be; others are dropped. */
  accepts: RegExp
}

export const digit = { accepts: /\d/, inputType: 'tel', inputMode: 'numeric', pattern: '[0-9]*' } as const

/**
 * A code in several short fields. Whoever types goes from one to the next by themselves; a code that is pasted or filled
 * in spreads over them. Fires "change" (component) with each change that the member makes.
 */
export class SplitField extends Component.with(errorSettings) {
  static override readonly template = html`
    <div><div class="container" ref="fields"></div><div ref="errors" hidden></div></div>`
  static readonly pieces: readonly Piece[] = []
  /** What stands between two fields, as a class of the style sheet. */
  static readonly separator: string | null = null

  protected readonly fields: TextField[] = []
  private readonly errors = new FieldErrors(this)
  private writing = false

  private get pieces(): readonly Piece[] {
    return (this.constructor as typeof SplitField).pieces
  }

  protected override prepare(): void {
    super.prepare()
    const { separator } = this.constructor as typeof SplitField
    this.pieces.forEach(({ length, accepts, ...config }, index) => {
      if (index && separator) this.part('fields').append(dash(separator))
      const field = this.own(TextField.create({ ...config, flex: length }), this.part('fields'))
      field.on('change', () => this.writing || this.typed(index))
      for (const event of ['keydown', 'beforeinput']) {
        this.listen(field.input, event, (fired) => this.erase(index, fired))
      }
      // So that typing replaces what a field holds.
      field.on('focus', () => field.input.select())
      this.fields.push(field)
    })
  }

  registerForErrors(binder: ViewModelBinder): void {
    this.errors.register(binder)
  }

  override updateDisabled(disabled: boolean): void {
    for (const field of this.fields) field.setDisabled(disabled)
  }

  protected get texts(): string[] {
    return this.fields.map((field) => String(field.getValue() ?? ''))
  }

  /** Takes the texts of the fields as the component's value. */
  protected read(): void {}

  private typed(index: number): void {
    const { length } = this.pieces[index]!
    const text = this.texts[index]!
    // One character too many belongs into the next field, if that is free; more than one were pasted or filled in.
    const spreads = text.length > length + 1 || !this.texts[index + 1]
    const last = this.write(text, this.isWhole(text) ? 0 : index, spreads ? this.fields.length : index + 1)
    if (this.texts[last]!.length === this.pieces[last]!.length) this.fields[last + 1]?.focus()
    this.read()
    this.fire('change', this)
  }

  /** A whole code can be pasted into any of its fields. */
  private isWhole(text: string): boolean {
    return text.replace(/[\W_]/g, '').length >= this.pieces.reduce((sum, { length }) => sum + length, 0)
  }

  /** In an empty field Backspace goes on in the one before. Some phones tell no key, only what it does. */
  private erase(index: number, event: Event & { key?: string; inputType?: string }): void {
    const before = this.fields[index - 1]
    if (event.key !== 'Backspace' && event.inputType !== 'deleteContentBackward') return
    // A blank is no text, but something to erase.
    if (!before || this.fields[index]!.input.value) return
    event.preventDefault()
    before.focus()
    before.setValue(this.texts[index - 1]!.slice(0, -1) || null)
  }

  /** Fills the fields from one on with a text, as far as it goes. Answers the last one that got some of it. */
  protected write(text: string, from = 0, to = this.fields.length): number {
    const rest = [...text]
    let last = from
    this.writing = true
    for (let index = from; index < to && (index === from || rest.length); index++) {
      const { length, accepts } = this.pieces[index]!
      let own = ''
      while (rest.length && own.length < length) {
        const character = rest.shift()!
        if (accepts.test(character)) own += character
      }
      this.fields[index]!.setValue(own || null)
      if (own) last = index
    }
    this.writing = false
    return last
  }

  protected clear(): void {
    this.writing = true
    for (const field of this.fields) field.setValue(null)
    this.writing = false
  }

  override destroy(): void {
    this.clear()
    this.read()
    super.destroy()
  }
}

function dash(cls: string): HTMLElement {
  const element = document.createElement('span')
  element.className = cls
  element.ariaHidden = 'true'
  element.textContent = '-'
  return element
}

/** A code whose value is the text of its fields, one after the other. */
export class CodeField extends SplitField.with({ value: text() }) {
  static override readonly bindConfig = { value: ['change'] }

  normaliseValue(value: string | null): string | null {
    return value || null
  }

  updateValue(value: string | null): void {
    if (value === (this.texts.join('') || null)) return
    this.clear()
    this.write(value ?? '')
  }

  protected override read(): void {
    this.setValue(this.texts.join(''))
  }
}
