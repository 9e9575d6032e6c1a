import type { Config } from '#screen/component'
import { Container } from '#screen/container'
import { flag, value } from '#screen/fields'
import { html } from '#screen/markup'
import './layout.css'
import './sheet.css'

const widths = {
  standard: 'ccl-standardwidthpanel-width',
  product: 'ccl-standardwidthpanel-product-width',
  productalternate: 'ccl-standardwidthpanel-productalternate-width',
  nested: 'ccl-standardwidthpanel-nested-width',
} as const

/** The column in the middle of the screen that nearly everything stands in. */
export class StandardWidthPanel extends Container.with({ variant: value<keyof typeof widths>('standard') }) {
  static override readonly template = html`<div class="ccl-standardwidthpanel"><div ref="body"></div></div>`

  updateVariant(variant: keyof typeof widths | null, old: keyof typeof widths | null): void {
    this.swapCls(widths[variant ?? 'standard'], old && widths[old], this.body)
  }
}

/** White from edge to edge, or a sheet. */
export class WhiteBackgroundPanel extends Container.with({
  roundCorners: flag(false),
  roundCornersShadow: flag(false),
}) {
  static override readonly template = html`<div class="ccl-whitebackgroundpanel"></div>`

  updateRoundCorners(): void {
    this.cut()
  }

  updateRoundCornersShadow(): void {
    this.cut()
  }

  private cut(): void {
    this.element.classList.toggle('ccl-sheet', this.getRoundCorners() || this.getRoundCornersShadow())
  }
}

/** What a loan or a card costs, by an example. */
export class RepExample extends WhiteBackgroundPanel {
  static override readonly defaults: object = { cls: 'ccl-repexample' } satisfies Config<WhiteBackgroundPanel>
}
