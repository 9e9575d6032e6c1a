/*
 * Draws a tappable row with a title and a text, followed by the scheme's shield and a chevron. It
 * adds two wordings and the markup, and leaves the tap to BasicButton.
 */
import { wording } from '#screen/fields'
import { html } from '#screen/markup'
import { getIconWithClass } from '../../icons'
import { createTag } from '../../images'
import { BasicButton } from '../button/basic-button'
import '../layout/sheet.css'
import '../button/panel-button.css'

/** Says how a member's money is protected, and leads to more about it. */
export class FSCSBox extends BasicButton.with({ title: wording(), text: wording() }) {
  /**
   * Both wordings reach their spans through the shows attribute, so no update method is needed
   * here.
   */
  static override readonly template = html`
    <button type="button" class="ccl-item ccl-panelbutton ccl-fscsbox">
      <span class="ccl-flex-1">
        <span class="ccl-scopebutton-title" ref="title" shows="title"></span>
        <span class="ccl-scopebutton-text" shows="text"></span>
      </span>
      ${createTag('fscs_shield', { width: '28px', height: '36px', ariaLabel: 'Financial Services Compensation Scheme logo' })}
      ${getIconWithClass('chevron_right')}
    </button>`
  static override readonly defaults: object = { cls: null }
}
