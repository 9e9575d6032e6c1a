/*
 * Draws the options as a group of radio buttons and keeps them in step with the selected field. A
 * member's choice is turned from a position into a value and set on the field; updateSelected then
 * marks the radios, fires the change and reports it. A value from a binding takes the same path
 * from the field onwards. New options or another display key rebuild the radios, which are then
 * marked afresh.
 */
import type { ViewModelBinder } from '#framework/binder'
import { Component, type Config } from '#screen/component'
import { text, value } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { beginningWith } from '../../spoken'
import { sourceComponent, trackUserAction } from '../../user-action'
import { errorSettings, FieldErrors } from './field-errors'
import './selector-bar.css'

type Choice = string | number | boolean

interface Spoken {
  screenReaderText?: string
  screenReaderTextSelected?: string
}

/**
 * Numbers the bars so that each has its own radio name. With a shared name, choosing in one bar
 * could clear the choice in another.
 */
let count = 0

/** A few options side by side, of which one is chosen. Fires "change" (bar, new, old), also for what a binding sets. */
export class SelectorBar extends Component.with({
  ...errorSettings,
  /** Texts, or records of which `displayKey` names the field to show. They may say what a screen reader says. */
  options: value<readonly (string | object)[]>(),
  displayKey: text(),
  /** Names the field that tells the options apart. Without one their positions do. */
  valueKey: text(),
  selected: value<Choice>(),
}) {
  static override readonly template = html`
    <div><div class="ccl-input-selectorbar" ref="options"></div><div ref="errors" hidden></div></div>`
  static override readonly defaults: object = { role: 'radiogroup' } satisfies Config<Component>
  static override readonly bindConfig: Record<string, readonly string[]> = { selected: ['change'] }

  private readonly group = `ccl-selectorbar-${++count}`
  private readonly errors = new FieldErrors(this)
  private pressed = false

  protected override initialize(): void {
    super.initialize()
    this.listen(this.part('options'), 'change', ({ target }) => {
      // Set before the selection, because updateSelected reads it by way of report.
      this.pressed = true
      this.setSelected(this.valueAt(this.radios.indexOf(target as HTMLInputElement)))
    })
  }

  registerForErrors(binder: ViewModelBinder): void {
    this.errors.register(binder)
  }

  private get radios(): HTMLInputElement[] {
    return [...this.part('options').querySelectorAll('input')]
  }

  private valueAt(position: number): Choice {
    const key = this.getValueKey()
    // For the options "Day" and "Week" without a key, the second has the value 1. With the key
    // "id", an option whose id is "w" has the value "w".
    return key ? this.read(position, key) : position
  }

  private textAt(position: number): string {
    const key = this.getDisplayKey()
    // Without a key the option itself is the text; a missing one shows as an empty text.
    return String((key ? this.read(position, key) : this.getOptions()?.[position]) ?? '')
  }

  private read(position: number, key: string): Choice {
    return (this.getOptions()![position] as Record<string, Choice>)[key]!
  }

  updateOptions(): void {
    this.build()
  }

  updateDisplayKey(): void {
    this.build()
  }

  private build(): void {
    const options = (this.getOptions() ?? []).map(
      (_, position) => html`
        <label class="ccl-input-selector">
          <input type="radio" name="${this.group}"><span>${this.textAt(position)}</span>
        </label>`,
    )
    write(this.part('options'), html`${options}`)
    // The radios just written are all unchecked and enabled.
    this.mark()
  }

  updateSelected(selected: Choice | null, old: Choice | null): void {
    // Has to come first, as the position to report is found from the radio that is checked. A
    // value that matches no option fires the change but reports nothing.
    this.mark()
    if (selected === old) return
    this.fire('change', this, selected, old)
    const position = this.radios.findIndex((radio) => radio.checked)
    if (position >= 0) this.report(this.textAt(position))
  }

  /** Once the member has chosen, choices that follow from it are reported as well. */
  protected report(choice: string): void {
    if (this.pressed) trackUserAction(sourceComponent.SelectorBar, 'select', choice.toLowerCase())
  }

  override updateDisabled(disabled: boolean): void {
    super.updateDisabled(disabled)
    this.mark()
  }

  private mark(): void {
    this.radios.forEach((radio, position) => {
      radio.disabled = this.getDisabled()
      // The comparison is strict: a selected text "1" does not match the position 1.
      radio.checked = this.valueAt(position) === this.getSelected()
      // An option that is a plain text has neither property, so its radio gets null for a label.
      const { screenReaderText, screenReaderTextSelected } = this.getOptions()![position] as Spoken
      const spoken = radio.checked ? screenReaderTextSelected : screenReaderText
      this.attribute('aria-label', spoken ? beginningWith(this.textAt(position), spoken) : null, radio)
    })
  }
}
