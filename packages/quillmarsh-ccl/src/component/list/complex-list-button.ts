import { Container } from '#screen/container'
import { html } from '#screen/markup'
import { tappable } from '../button/abstract-button'
import '../layout/sheet.css'

/**
 * A row of components that taps like a button. Whatever in it answers to taps by itself keeps its own; such a row takes
 * `role: null`, so that screen readers find what is inside.
 */
export class ComplexListButton extends tappable(Container) {
  static override readonly template = html`<div class="ccl-list-button ccl-item"></div>`
  static override readonly defaults: object = { role: 'button' }
}
