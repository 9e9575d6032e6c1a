import { flag, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { Reports } from '../../external'
import { getIconWithClass, type IconName } from '../../icons'
import { sourceComponent } from '../../user-action'
import { AbstractButton } from '../button/abstract-button'
import './navigation.css'

/** A button of a bar or a menu: an icon, a title, or both. */
export class IconButton extends AbstractButton.with({
  titleText: wording(),
  icon: value<IconName>(),
  newBadge: flag(false),
  /** Where analytics say that the next page was opened from. */
  source: value<(typeof sourceComponent)[keyof typeof sourceComponent]>(sourceComponent.Button),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-icon-button">
      <span ref="icon"></span><span shows="titleText"></span><span when="newBadge" class="ccl-badge">NEW</span>
    </button>`

  protected override get label(): string {
    return String(this.getTitleText() ?? '')
  }

  protected override tellNavigation(label: string): void {
    Reports.setNavigationData({ source: this.getSource(), label })
  }

  updateIcon(icon: IconName | null): void {
    write(this.part('icon'), getIconWithClass(icon))
  }
}
