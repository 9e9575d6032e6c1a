import { Component } from '#screen/component'
import { html } from '#screen/markup'
import './overlay.css'

/**
 * Keeps a member from doing anything else while what they tapped is being worked on. It can't be seen, and it leaves the
 * focus and the screen reader where they are: taps and keys just do nothing.
 */
export class FormMask extends Component {
  static override readonly template = html`<div class="ccl-form-mask"></div>`
  static override readonly defaults: object = { hidden: true }

  protected override initialize(): void {
    super.initialize()
    const swallow = (event: Event) => {
      if (this.isCovered) return
      event.stopImmediatePropagation()
      event.preventDefault()
    }
    for (const event of ['click', 'keydown']) this.listen(window, event, swallow, { capture: true })
  }
}
