import { Component, type Config } from '#screen/component'
import { text, value } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { getIconWithClass, type IconColour, type IconName } from '../../icons'

/** A drawing beside words that say the same: screen readers pass over it. */
export class Icon extends Component.with({
  icon: value<IconName>(),
  /** Classes for the drawing itself. */
  iconCls: text(),
  colour: value<IconColour>(),
}) {
  static override readonly template = html`<div class="ccl-icon"><span ref="drawing"></span></div>`
  static override readonly defaults: object = { role: 'presentation', ariaHidden: true } satisfies Config<Icon>

  private draw(): void {
    write(this.part('drawing'), getIconWithClass(this.getIcon(), this.getIconCls() ?? ''))
  }

  updateIcon(): void {
    this.draw()
  }

  updateIconCls(cls: string | null, old: string | null): void {
    if (cls || old) this.draw()
  }

  /** Taking the colour away leaves the last one. */
  normaliseColour(colour: IconColour | null): IconColour | null {
    return colour || this.getColour()
  }

  updateColour(colour: IconColour | null, old: IconColour | null): void {
    this.swapCls(colour && `ccl-icon-${colour}`, old && `ccl-icon-${old}`, this.part('drawing'))
  }
}
