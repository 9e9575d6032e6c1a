import { value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { getIconWithClass, type IconName } from '../../icons'
import { AbstractButton } from '../button/abstract-button'
import './navigation.css'

/** A link with an icon before or after its words. */
export class IconLink extends AbstractButton.with({
  titleText: wording(),
  leftIcon: value<IconName>(),
  rightIcon: value<IconName>(),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-navigation-iconlink">
      <span ref="left"></span><span shows="titleText"></span><span ref="right"></span>
    </button>`

  updateLeftIcon(icon: IconName | null): void {
    this.part('left').innerHTML = getIconWithClass(icon).source
  }

  updateRightIcon(icon: IconName | null): void {
    this.part('right').innerHTML = getIconWithClass(icon).source
  }
}
