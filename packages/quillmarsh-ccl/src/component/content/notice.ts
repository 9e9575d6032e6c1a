import { Container } from '#screen/container'
import { number, text, value, type Wording, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { getIconWithClass, type IconColour, type IconName } from '../../icons'
import '../layout/actions.css'
import '../layout/layout.css'
import './notice.css'

/** A screen with one thing to say: an icon, a heading and a text, and below them what the member can do about it. */
export class Notice extends Container.with({
  icon: value<IconName>(),
  /** Without it, the icon is decoration. */
  iconScreenReaderText: text(),
  iconColour: value<IconColour>(),
  /** In place of the icon. */
  picture: wording(),
  heading: wording(),
  /** The first is the title bar's, where there is one. */
  headingLevel: number(2),
  headingScreenReaderText: text(),
  text: wording(),
}) {
  static override readonly template = html`
    <div class="ccl-notice ccl-standardwidthpanel-width">
      <span ref="icon" class="ccl-picture-circle"></span>
      <h1 ref="heading" shows="heading"></h1>
      <div shows="text" class="ccl-notice-text ccl-cms"></div>
      <div ref="body" class="ccl-actions"></div>
    </div>`

  updateIcon(icon: IconName | null): void {
    write(this.part('icon'), getIconWithClass(icon))
  }

  updatePicture(picture: Wording | null): void {
    if (!picture) return
    write(this.part('icon'), picture)
    this.swapCls('ccl-notice-picture', 'ccl-picture-circle', this.part('icon'))
  }

  updateIconScreenReaderText(spoken: string | null): void {
    this.attribute('role', spoken && 'img', this.part('icon'))
    this.attribute('aria-label', spoken, this.part('icon'))
  }

  updateIconColour(colour: IconColour | null, old: IconColour | null): void {
    this.swapCls(colour && `ccl-icon-${colour}`, old && `ccl-icon-${old}`, this.part('icon'))
  }

  updateHeadingLevel(level: number | null): void {
    this.attribute('aria-level', level, this.part('heading'))
  }

  updateHeadingScreenReaderText(spoken: string | null): void {
    this.attribute('aria-label', spoken, this.part('heading'))
  }
}
