/*
 * Puts a picture on the left of a concertina item's header, made from an image, an icon and a
 * spoken text. A change to one of these three fields lands in the same redraw.
 */
import { text, value } from '#screen/fields'
import { html } from '#screen/markup'
import type { IconName } from '../../icons'
import type { ImageName } from '../../images'
import { panelPicture } from '../../panel-picture'
import { ConcertinaItem } from './concertina-item'

/** A product, in a panel that opens to tell more. */
export class ExpandableProductPanel extends ConcertinaItem.with({
  leftIcon: value<IconName>(),
  leftImage: value<ImageName>(),
  /** Without one, the icon or image is decoration. */
  leftIconScreenReaderText: text(),
}) {
  static override readonly template =
    html`<div class="ccl-expandableproductpanel ccl-sheet"><div ref="heading"></div></div>`
  static override readonly defaults: object = { titleLevel: 2 }

  updateLeftIcon(): void {
    this.drawLeft()
  }

  updateLeftImage(): void {
    this.drawLeft()
  }

  updateLeftIconScreenReaderText(): void {
    this.drawLeft()
  }

  /**
   * Takes no argument and reads all three fields again, so an update of the spoken text alone
   * still passes on the image and icon.
   */
  private drawLeft(): void {
    this.header.setPicture(panelPicture(this.getLeftImage(), this.getLeftIcon(), this.getLeftIconScreenReaderText()))
  }
}
