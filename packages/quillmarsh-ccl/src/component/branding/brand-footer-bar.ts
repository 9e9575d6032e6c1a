import { Component } from '#screen/component'
import { html } from '#screen/markup'
import './branding.css'

/** The society's colours at the foot of a screen. */
export class BrandFooterBar extends Component {
  static override readonly template = html`<div class="ccl-brandfooterbar"></div>`
  static override readonly defaults: object = { ariaHidden: true }
}
