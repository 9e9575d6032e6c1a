/*
 * Draws an empty div as a line, with the role of presentation because it has nothing to say.
 */
import { Component, type Config } from '#screen/component'
import { html } from '#screen/markup'
import './hairline.css'

/** A thin line between rows. */
export class Hairline extends Component {
  static override readonly template = html`<div class="ccl-hairline"></div>`
  static override readonly defaults: object = { role: 'presentation' } satisfies Config<Component>
}
