import { Container } from '#screen/container'
import { text } from '#screen/fields'
import { html } from '#screen/markup'
import './wedge.css'

/** A picture, or else a plain area, that narrows towards its foot. Its items stand over the middle of the foot. */
export class Wedge extends Container.with({ imgSrc: text() }) {
  static override readonly template = html`
    <div class="ccl-wedge">
      <img ref="picture" class="ccl-wedge-img" alt="" hidden>
      <div ref="body" class="ccl-wedge-container"></div>
    </div>`

  updateImgSrc(src: string | null): void {
    this.attribute('src', src, this.part('picture'))
    this.part('picture').hidden = !src
  }
}
