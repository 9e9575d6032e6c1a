import { value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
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
    write(this.part('left'), getIconWithClass(icon))
  }

  updateRightIcon(icon: IconName | null): void {
    write(this.part('right'), getIconWithClass(icon))
  }
}
