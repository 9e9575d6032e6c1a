import { text } from '#screen/fields'
import { html } from '#screen/markup'
import { BasicButton } from './basic-button'
import '../layout/sheet.css'
import './panel-button.css'

const parts = ['left', 'right'] as const

/** A row that leads on. Its icons are pictures of the style sheet, each with a class for the picture, the size and the colour. */
export class ListButton extends BasicButton.with({
  leftIconCls: text(),
  leftIconSizeCls: text('ccl-icon--small'),
  leftIconColourCls: text('ccl-icon--blue'),
  rightIconCls: text('ccl-icon--right-facing-arrow'),
  rightIconSizeCls: text('ccl-icon--xsmall'),
  rightIconColourCls: text('ccl-icon--red'),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-item ccl-panelbutton ccl-listbutton">
      <span class="ccl-icon" ref="left" hidden></span>
      <span class="ccl-button-title" shows="titleText"></span>
      <span class="ccl-icon" ref="right"></span>
    </button>`
  static override readonly defaults: object = { cls: null }

  protected override react(name: string, value: unknown, old: unknown): void {
    super.react(name, value, old)
    const side = parts.find((part) => name.startsWith(`${part}Icon`))
    if (!side) return
    this.swapCls(value as string | null, old as string | null, this.part(side))
    if (name === `${side}IconCls`) this.part(side).hidden = !value
  }
}
