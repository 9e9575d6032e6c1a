import { Component } from '#screen/component'
import { wording } from '#screen/fields'
import { html } from '#screen/markup'
import './inline-spinner.css'

/** Something on the screen is on its way, while the rest can be read. */
export class InlineSpinner extends Component.with({ text: wording() }) {
  static override readonly template = html`
    <div class="ccl-inlinespinner">
      <svg class="ccl-spinner" viewBox="0 0 32 32" aria-hidden="true"><circle cx="16" cy="16" r="14"></circle></svg>
      <span shows="text"></span>
    </div>`
  static override readonly defaults: object = { role: 'status', screenReaderText: 'Loading' }
}
