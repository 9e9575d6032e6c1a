import { flag, value, type Wording, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { getIconWithClass } from '../../icons'
import { AbstractButton } from '../button/abstract-button'
import './checkbox.css'

/** Something to confirm or to choose. Its handler runs before the tick changes, "change" (box, new, old) follows it. */
export class Checkbox extends AbstractButton.with({
  checked: flag(false),
  labelText: wording(),
  /** A panel with a border, for what a member should read first. */
  mode: value<'heavy' | 'round'>(),
}) {
  static override readonly template = html`
    <label class="ccl-input-checkbox">
      <input type="checkbox" ref="input"><span class="ccl-tickbox">${getIconWithClass('tick')}</span>
      <span class="checkbox-label" ref="label"></span>
    </label>`
  static override readonly bindConfig: Record<string, readonly string[]> = { checked: ['change'] }

  private get input(): HTMLInputElement {
    return this.part('input') as HTMLInputElement
  }

  protected override get labelledElement(): HTMLElement {
    return this.input
  }

  protected override get contentElement(): HTMLElement {
    return this.part('label')
  }

  protected override initialize(): void {
    super.initialize()
    this.listen(this.input, 'change', () => this.setChecked(this.input.checked))
  }

  /** A tap on the words comes a second time, from the box that they belong to. */
  protected override answerTap(event: MouseEvent): void {
    if (event.target === this.input) super.answerTap(event)
  }

  updateChecked(checked: boolean, old: boolean | null): void {
    this.input.checked = checked
    if (old !== null) this.fire('change', this, checked, old)
  }

  updateLabelText(text: Wording | null, old: Wording | null): void {
    if (text !== null || old !== null) write(this.part('label'), text)
  }

  updateMode(mode: string | null, old: string | null): void {
    this.swapCls(mode && `ccl-${mode}`, old && `ccl-${old}`)
  }

  override updateDisabled(disabled: boolean): void {
    this.element.classList.toggle('qs-disabled', disabled)
    this.input.disabled = disabled
  }
}
