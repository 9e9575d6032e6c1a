import type { ViewModelBinder } from '#framework/binder'
import type { Config } from '#screen/component'
import { flag, number, text, wording } from '#screen/fields'
import { Input } from '#screen/input'
import { html, type Markup } from '#screen/markup'
import { SlideNav } from '../../external'
import { errorSettings, type FieldCheck, FieldErrors } from './field-errors'
import './text-field.css'

/** What a field consists of, with more before and after the line if it needs that. */
export const fieldTemplate = (before?: Markup, after?: Markup) => html`
  <div class="ccl-field-text">
    <div class="ccl-field-label" ref="heading" when="label"><label ref="label" shows="label"></label></div>
    <div class="ccl-field-line" ref="line">
      ${before}<input class="ccl-field-input" ref="input" autocorrect="off" spellcheck="false" enterkeyhint="done">${after}
      <button type="button" class="maskButton" ref="showHideLink" when="masked"></button>
    </div>
    <div ref="errors" hidden></div>
  </div>`

let count = 0

/** A line to type into, with its label above and the errors of its field below. */
export class TextField extends Input.with({
  ...errorSettings,
  label: wording(),
  labelScreenReaderText: text(),
  labelRole: text('heading'),
  labelAriaLevel: number(2),
  /** Starts as dots, with a link that shows what is typed. */
  masked: flag(false),
  maskedShowText: text('Show'),
  maskedHideText: text('Hide'),
  /** Marks the input for whoever looks for it in the page. */
  dataId: text(),
}) {
  static override readonly template = fieldTemplate()
  /** What a screen reader calls a field that has no words of its own. */
  protected static readonly unlabelled: string | null = null

  private readonly errors = new FieldErrors(this)
  private concealed = false
  private focused = false

  protected override prepare(): void {
    super.prepare()
    this.input.id = `ccl-field-${++count}`
    ;(this.part('label') as HTMLLabelElement).htmlFor = this.input.id
  }

  protected override initialize(): void {
    super.initialize()
    this.nameInput()
    // Its signs belong to the field as well.
    this.listen(
      this.part('line'),
      'click',
      ({ target }) => (target as Element).closest('input, button') || this.focus(),
    )
    this.listen(this.part('showHideLink'), 'click', () => this.conceal(!this.concealed))
    this.until(() => this.focused && SlideNav.enableForComponent(this))
  }

  registerForErrors(binder: ViewModelBinder): void {
    this.errors.register(binder)
  }

  /** A finger that moves the caret must not open the side menu. */
  protected override onFocus(): void {
    this.focused = true
    SlideNav.disableForComponent(this)
    super.onFocus()
  }

  protected override onBlur(): void {
    super.onBlur()
    this.focused = false
    SlideNav.enableForComponent(this)
  }

  protected override react(name: string, value: unknown, old: unknown): void {
    super.react(name, value, old)
    if (name === 'label' || name === 'screenReaderText') this.nameInput()
  }

  /** Where nothing is said of it, the label above names the input. */
  private nameInput(): void {
    const { unlabelled } = this.constructor as typeof TextField
    const said = this.getScreenReaderText() || this.getLabelScreenReaderText() || (this.getLabel() ? null : unlabelled)
    this.attribute('aria-label', said as string | null, this.input)
  }

  updateLabelScreenReaderText(text: string | null): void {
    this.attribute('aria-label', text, this.part('heading'))
    this.nameInput()
  }

  updateLabelRole(role: string | null): void {
    this.attribute('role', role || null, this.part('heading'))
  }

  updateLabelAriaLevel(level: number | null): void {
    this.attribute('aria-level', level, this.part('heading'))
  }

  updateDataId(id: string | null): void {
    this.attribute('data-id', id, this.input)
  }

  updateMasked(masked: boolean): void {
    this.conceal(masked)
  }

  updateMaskedShowText(): void {
    this.conceal(this.concealed)
  }

  updateMaskedHideText(): void {
    this.conceal(this.concealed)
  }

  override updateInputType(type: string): void {
    super.updateInputType(this.concealed ? 'password' : type)
  }

  /**
   * Phones write long dashes, and curly apostrophes, at times two for one, and texts are copied with blanks that don't
   * break. The society's records have none of these.
   */
  override normaliseValue(value: string | number | null): string | number | null {
    const given = super.normaliseValue(value)
    if (typeof given !== 'string') return given
    return given
      .replace(/[\u2018\u2019]+/g, "'")
      .replace(/[\u2013\u2014]/g, '-')
      .replace(/\u00a0/g, ' ')
  }

  private conceal(concealed: boolean): void {
    this.concealed = concealed
    this.updateInputType(this.getInputType())
    this.part('showHideLink').textContent = concealed ? this.getMaskedShowText() : this.getMaskedHideText()
  }
}

/**
 * A number as a telephone's keys write it. Blanks and brackets of one that was copied are left out. The keys stay the same
 * while dots hide the number.
 */
export class TelephoneField extends TextField {
  static override readonly defaults: object = {
    inputType: 'tel',
    inputMode: 'tel',
    accepts: /[\d+]/,
  } satisfies Config<TextField>
}

/** The member's own address: the phone may offer it. */
export class EmailField extends TextField {
  static override readonly defaults: object = { inputType: 'email', autocomplete: 'email' } satisfies Config<TextField>
}

/** Takes digits only, as many as there are: its value is a text, with the zeros that it begins with. */
export class NumberField extends TextField {
  static override readonly defaults: object = { inputMode: 'numeric', accepts: /\d/ } satisfies Config<TextField>
}

export const validAmount: FieldCheck[] = [
  { type: 'format', matcher: /^\d*(\.\d{1,2})?$/, message: 'Please enter a valid currency value' },
]

/** An amount in pounds. Its value is a number; what can't be read as an amount stays in the field and is NaN. */
export class CurrencyField extends TextField {
  static override readonly template = fieldTemplate(
    html`<span class="ccl-field-currency-symbol" aria-hidden="true">£</span>`,
  )
  static override readonly defaults: object = {
    inputMode: 'decimal',
    parseAsFloat: true,
    defaultValidations: validAmount,
  } satisfies Config<TextField>
  protected static override readonly unlabelled = 'Amount'

  /** Amounts are copied together with their sign. */
  protected override readNumber(text: string): number {
    return super.readNumber(text.replace(/^£/, ''))
  }

  /** Pounds alone, or with both figures of the pence. */
  protected override writeNumber(amount: number): string {
    const pence = amount.toFixed(2)
    return Number.isInteger(amount) || Number(pence) !== amount ? String(amount) : pence
  }
}
