import { Component } from '#screen/component'
import { flag, number, text, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { getIconWithClass, type IconColour, type IconName } from '../../icons'
import './content.css'

/** How much it matters shows in the sign as well, for those who don't see the colour. */
const signs: Record<string, IconName> = {
  yellow: 'warning_triangle',
  orange: 'warning_triangle',
  red: 'icon_information_error',
}

/** Something to know beside the rest, coloured by how much it matters. */
export class BasicMessage extends Component.with({
  message: wording(),
  title: wording(),
  titleAriaLevel: number(2),
  /** "yellow", "orange", "red", "white" or "transparent"; without one it is calm. */
  variant: text(),
  fullWidth: flag(false),
  showIcon: flag(true),
  /** In place of the sign that goes with the variant. */
  icon: value<IconName>(),
  iconColour: value<IconColour>(),
}) {
  static override readonly template = html`
    <div class="ccl-basicmessage">
      <span ref="icon" when="showIcon" class="ccl-basicmessage-iconwrapper"></span>
      <div class="ccl-basicmessage-content">
        <h2 ref="title" shows="title" class="ccl-basicmessage-title"></h2>
        <div shows="message" class="ccl-basicmessage-text"></div>
      </div>
    </div>`

  protected override initialize(): void {
    super.initialize()
    this.drawIcon()
  }

  updateIcon(): void {
    this.drawIcon()
  }

  private drawIcon(): void {
    const icon = this.getIcon() || signs[this.getVariant() ?? ''] || 'info_circle'
    write(this.part('icon'), getIconWithClass(icon, 'ccl-basicmessage-icon'))
  }

  updateIconColour(colour: IconColour | null, old: IconColour | null): void {
    this.swapCls(colour && `ccl-icon-${colour}`, old && `ccl-icon-${old}`, this.part('icon'))
  }

  updateTitleAriaLevel(level: number | null): void {
    this.attribute('aria-level', level, this.part('title'))
  }

  normaliseVariant(variant: string | null): string | null {
    return variant?.toLowerCase() ?? null
  }

  updateVariant(variant: string | null, old: string | null): void {
    this.swapCls(variant, old)
    this.drawIcon()
  }

  updateFullWidth(full: boolean): void {
    this.element.classList.toggle('fullwidth', full)
  }
}
