import { Component } from '#screen/component'
import { text, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { getIconWithClass } from '../../icons'
import './checkbox.css'
import './radio.css'

type Answer = string | number | boolean

/**
 * One of several answers that need more room than a bar has. All radios of a group are bound to the same field: each is
 * on while that holds its own value. Fires "radioGroupValueUpdated" (radio) when a member chooses it.
 */
export class Radio extends Component.with({
  /** The same for the whole group: the browser's arrow keys move within it. */
  name: text(),
  value: value<Answer>(),
  radioGroupValue: value<Answer>(),
  labelText: wording(),
}) {
  static override readonly template = html`
    <label class="ccl-input-checkbox ccl-input-radio">
      <input type="radio" ref="input"><span class="ccl-tickbox">${getIconWithClass('tick')}</span>
      <span class="checkbox-label" shows="labelText"></span>
    </label>`
  static override readonly bindConfig: Record<string, readonly string[]> = {
    radioGroupValue: ['radioGroupValueUpdated'],
  }

  private get input(): HTMLInputElement {
    return this.part('input') as HTMLInputElement
  }

  protected override get labelledElement(): HTMLElement {
    return this.input
  }

  protected override initialize(): void {
    super.initialize()
    this.listen(this.input, 'change', () => {
      this.setRadioGroupValue(this.getValue())
      this.fire('radioGroupValueUpdated', this)
    })
  }

  updateName(name: string | null): void {
    this.input.name = name ?? ''
  }

  updateValue(): void {
    this.mark()
  }

  updateRadioGroupValue(): void {
    this.mark()
  }

  private mark(): void {
    this.input.checked = this.getValue() !== null && this.getValue() === this.getRadioGroupValue()
  }

  override updateDisabled(disabled: boolean): void {
    this.element.classList.toggle('qs-disabled', disabled)
    this.input.disabled = disabled
  }
}
