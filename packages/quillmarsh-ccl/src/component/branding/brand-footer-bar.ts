import { Component, type Config } from '#screen/component'
import { text } from '#screen/fields'
import { html } from '#screen/markup'
import './branding.css'

/** The society's colours at the foot of a screen. */
export class BrandFooterBar extends Component.with({
  /** How far it stays away from both edges, such as "20px". */
  horizontalMargin: text(),
}) {
  static override readonly template = html`<div class="ccl-brandfooterbar"></div>`
  static override readonly defaults: object = { ariaHidden: true, height: 6 } satisfies Config<Component>

  updateHorizontalMargin(margin: string | null): void {
    this.element.style.marginInline = margin ?? ''
  }
}
