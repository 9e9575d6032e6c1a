import { Component } from '#screen/component'
import { text, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { fill } from '#screen/template'
import { createTagFromImgPath } from '../../images'
import '../layout/sheet.css'
import './hero-component.css'

/** What a campaign is about: a picture, a title and a line below it. */
export class HeroComponent extends Component.with({
  /** A path, or a data address from the service. */
  heroImageSrc: text(),
  mainTitle: wording(),
  subTitle: wording(),
}) {
  static override readonly template = html`
    <div class="ccl-herocomponent ccl-sheet">
      <div ref="picture" class="hero-image" hidden></div>
      <div shows="mainTitle" class="hero-title"></div>
      <div shows="subTitle"></div>
    </div>`

  updateHeroImageSrc(src: string | null): void {
    fill(this.part('picture'), src && createTagFromImgPath(src))
  }
}
