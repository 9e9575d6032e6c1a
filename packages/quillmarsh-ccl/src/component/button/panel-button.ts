import type { Config } from '#screen/component'
import { number, text, value, wording } from '#screen/fields'
import { html, textOf } from '#screen/markup'
import { fill } from '#screen/template'
import { getIconWithClass, type IconName } from '../../icons'
import type { ImageName } from '../../images'
import { panelPicture } from '../../panel-picture'
import { BasicButton } from './basic-button'
import '../layout/sheet.css'
import './panel-button.css'

/** A title with a text below it, and where it leads. */
export class ScopeButton extends BasicButton.with({
  title: wording(),
  text: wording(),
  icon: value<IconName | null>('chevron_right'),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-item ccl-panelbutton ccl-scopebutton">
      <span class="ccl-flex-1">
        <span class="ccl-scopebutton-title" ref="title" shows="title"></span>
        <span class="ccl-scopebutton-text" shows="text"></span>
      </span>
      <span ref="icon"></span>
    </button>`
  static override readonly defaults: object = { cls: null }

  updateIcon(icon: IconName | null): void {
    fill(this.part('icon'), getIconWithClass(icon))
  }

  updateTitle(): void {
    this.nameLines()
  }

  updateText(): void {
    this.nameLines()
  }

  /** With a pause between the lines, unless the button was given words of its own. */
  private nameLines(): void {
    if (this.initial.screenReaderText) return
    this.setScreenReaderText(
      [this.getTitle(), this.getText()]
        .map((line) => String(line ?? ''))
        .filter(Boolean)
        .join(', '),
    )
  }
}

/**
 * A panel of a menu or a list of products. All of it takes the tap; for screen readers the whole panel is the button, or
 * the icon at its right where there is one.
 */
export class ProductPanelButton extends BasicButton.with({
  leftIcon: value<IconName>(),
  leftImage: value<ImageName>(),
  leftIconCls: text(),
  /** Without one, the icon or image is decoration. */
  leftIconScreenReaderText: text(),
  titleRole: text('heading'),
  titleLevel: number(2),
  titleScreenReaderText: text(),
  /** The line below the title. */
  scopeText: wording(),
  icon: value<IconName | null>('plus_outlined'),
  iconScreenReaderText: text(),
}) {
  static override readonly template = html`
    <div class="ccl-item ccl-panelbutton ccl-button-productpanel">
      <span ref="left" hidden></span>
      <div class="ccl-flex-1 ccl-productpanel-text">
        <div class="ccl-productpanel-title" ref="title" shows="titleText"></div>
        <div class="ccl-productpanel-scope" shows="scopeText"></div>
      </div>
      <button type="button" class="ccl-productpanel-more" ref="right"></button>
    </div>`
  static override readonly defaults: object = { cls: null }

  updateLeftIcon(): void {
    this.drawLeft()
  }

  updateLeftImage(): void {
    this.drawLeft()
  }

  updateLeftIconScreenReaderText(): void {
    this.drawLeft()
  }

  private drawLeft(): void {
    const picture = panelPicture(this.getLeftImage(), this.getLeftIcon(), this.getLeftIconScreenReaderText())
    fill(this.part('left'), picture)
  }

  updateLeftIconCls(cls: string | null, old: string | null): void {
    this.swapCls(cls, old, this.part('left'))
  }

  updateTitleRole(role: string | null): void {
    this.attribute('role', role || null, this.part('title'))
  }

  updateTitleLevel(level: number | null): void {
    this.attribute('aria-level', level || null, this.part('title'))
  }

  updateTitleScreenReaderText(text: string | null): void {
    this.attribute('aria-label', text || null, this.part('title'))
  }

  updateIcon(icon: IconName | null): void {
    fill(this.part('right'), getIconWithClass(icon))
    this.setRole(icon ? null : 'button')
  }

  updateIconScreenReaderText(): void {
    this.nameIcon()
  }

  updateTitleText(): void {
    this.nameIcon()
  }

  /** A button needs a name, if only the panel's. */
  private nameIcon(): void {
    this.attribute(
      'aria-label',
      this.getIconScreenReaderText() ?? textOf(this.getTitleText() ?? ''),
      this.part('right'),
    )
  }
}

/** An entry with an icon, a title and a text. With the role "text" it is only read. */
export class EnhancedSettingsPanel extends BasicButton.with({
  title: wording(),
  text: wording(),
  icon: value<IconName | null>('profile_1'),
}) {
  static override readonly template = html`
    <div class="ccl-item ccl-panelbutton ccl-enhancedsettingspanel">
      <span ref="icon" class="ccl-enhancedsettingspanel-icon"></span>
      <div class="ccl-flex-1 ccl-EnhancedSettingsPanel-text-container">
        <div class="ccl-EnhancedSettingsPanel-title" ref="title" shows="title"></div>
        <div class="ccl-EnhancedSettingsPanel-text" shows="text"></div>
      </div>
      ${getIconWithClass('chevron_right')}
    </div>`
  static override readonly defaults: object = { cls: null, role: 'button' } satisfies Config<EnhancedSettingsPanel>

  updateIcon(icon: IconName | null): void {
    fill(this.part('icon'), getIconWithClass(icon, 'ccl-icon'))
  }
}

/** A banner about the member's membership. */
export class MembershipMessage extends BasicButton.with({
  membershipMessage: wording(),
  leftIcon: value<IconName | null>('profile_1'),
  rightIcon: value<IconName | null>('chevron_right'),
}) {
  static override readonly template = html`
    <button type="button" class="ccl-item ccl-panelbutton ccl-membership-message">
      <span ref="left"></span>
      <span class="banner-message ccl-flex-1" shows="membershipMessage"></span>
      <span ref="right"></span>
    </button>`
  static override readonly defaults: object = { cls: null }

  updateLeftIcon(icon: IconName | null): void {
    fill(this.part('left'), getIconWithClass(icon, 'left-icon'))
  }

  updateRightIcon(icon: IconName | null): void {
    fill(this.part('right'), getIconWithClass(icon, 'right-icon'))
  }
}
