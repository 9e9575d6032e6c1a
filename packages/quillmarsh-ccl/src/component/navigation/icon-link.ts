/*
 * Draws a button whose words stand between two spans for icons. An icon and its colour are
 * separate fields: a new icon rewrites what is in its span, while a new colour swaps a class on
 * the span itself. Either can therefore change, in any order, without undoing the other.
 */
import { value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { getIconWithClass, type IconColour, type IconName } from '../../icons'
import { AbstractButton } from '../button/abstract-button'
import './navigation.css'

/** A link with an icon before or after its words. */
export class IconLink extends AbstractButton.with({
  titleText: wording(),
  leftIcon: value<IconName>(),
  leftIconColour: value<IconColour>(),
  rightIcon: value<IconName>(),
  rightIconColour: value<IconColour>(),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-navigation-iconlink">
      <span ref="left"></span><span shows="titleText"></span><span ref="right"></span>
    </button>`

  updateLeftIcon(icon: IconName | null): void {
    write(this.part('left'), getIconWithClass(icon))
  }

  /**
   * Without a colour the && passes null on, so no class is ever made up from the word "null".
   */
  updateLeftIconColour(colour: IconColour | null, old: IconColour | null): void {
    this.swapCls(colour && `ccl-icon-${colour}`, old && `ccl-icon-${old}`, this.part('left'))
  }

  updateRightIconColour(colour: IconColour | null, old: IconColour | null): void {
    this.swapCls(colour && `ccl-icon-${colour}`, old && `ccl-icon-${old}`, this.part('right'))
  }

  updateRightIcon(icon: IconName | null): void {
    write(this.part('right'), getIconWithClass(icon))
  }
}
