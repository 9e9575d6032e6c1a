import { Component } from '#screen/component'
import { text } from '#screen/fields'
import { html } from '#screen/markup'

/** A picture. Without `altText` it is decoration. Fires "error" when it can't be had. */
export class Image extends Component.with({ src: text(), altText: text() }) {
  static override readonly template = html`<img class="ccl-image" alt="" loading="lazy">`

  declare element: HTMLImageElement

  protected override initialize(): void {
    super.initialize()
    this.listen(this.element, 'error', (event) => this.fire('error', this, event))
  }

  updateSrc(src: string | null): void {
    this.attribute('src', src)
  }

  updateAltText(altText: string | null): void {
    this.element.alt = altText ?? ''
  }
}
