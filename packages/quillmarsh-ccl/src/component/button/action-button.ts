/*
 * Adds an icon in front of the basic button's title and optional borders at its top and right.
 * Taps, title and analytics are inherited; the methods here turn a changed setting into markup or
 * classes on the element.
 */
import type { Config } from '#screen/component'
import { flag, value } from '#screen/fields'
import { html } from '#screen/markup'
import { fill } from '#screen/template'
import { getIconWithClass, type IconColour, type IconName } from '../../icons'
import { BasicButton } from './basic-button'

/** An action at the foot of a dialog, or one that brings more rows. Two of them stand side by side. */
export class ActionButton extends BasicButton.with({
  icon: value<IconName>(),
  iconColour: value<IconColour>('red-1'),
  borderTop: flag(true),
  borderRight: flag(false),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-button">
      <span class="ccl-icon" ref="icon" hidden></span><span class="ccl-button-title" shows="titleText"></span>
    </button>`
  static override readonly defaults: object = { cls: 'ccl-button-action' } satisfies Config<ActionButton>

  updateIcon(icon: IconName | null): void {
    fill(this.part('icon'), getIconWithClass(icon))
  }

  /**
   * Both names are guarded, since a null colour would otherwise become the class "ccl-icon-null".
   * Going from "red-1" to null takes "ccl-icon-red-1" off and adds nothing.
   */
  updateIconColour(colour: string | null, old: string | null): void {
    this.swapCls(colour && `ccl-icon-${colour}`, old && `ccl-icon-${old}`, this.part('icon'))
  }

  updateBorderTop(border: boolean): void {
    this.element.classList.toggle('ccl-border-top', border)
  }

  updateBorderRight(border: boolean): void {
    this.element.classList.toggle('ccl-border-right', border)
  }
}
