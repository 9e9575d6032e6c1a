import { Modal } from './modal'
import './cover-sheet.css'

/** A sheet over the whole window. It needs no place on a screen: without one it finds its own. */
export class CoverSheet extends Modal {
  static override readonly defaults: object = { cls: 'ccl-coversheet' }

  override show(): void {
    if (!this.parent && !this.element.isConnected) this.mount(document.body)
    super.show()
  }
}
