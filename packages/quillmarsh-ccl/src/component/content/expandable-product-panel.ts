import { value } from '#screen/fields'
import { html } from '#screen/markup'
import { getIconWithClass, type IconName } from '../../icons'
import { createTag, type ImageName } from '../../images'
import { ConcertinaItem } from './concertina-item'

/** A product, in a panel that opens to tell more. */
export class ExpandableProductPanel extends ConcertinaItem.with({
  leftIcon: value<IconName>(),
  leftImage: value<ImageName>(),
}) {
  static override readonly template = html`<div class="ccl-expandableproductpanel"><div ref="heading"></div></div>`
  static override readonly defaults: object = { titleLevel: 2 }

  updateLeftIcon(): void {
    this.drawLeft()
  }

  updateLeftImage(): void {
    this.drawLeft()
  }

  private drawLeft(): void {
    const image = this.getLeftImage()
    const icon = getIconWithClass(this.getLeftIcon(), 'ccl-productpanel-icon')
    this.header.setPicture(image ? createTag(image, { width: '80px' }) : icon)
  }
}
