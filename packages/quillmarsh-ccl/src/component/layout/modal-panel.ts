/*
 * Draws a title, a text and a Close button in a modal dialog and tells listeners when the member
 * closes it. The button goes through dismiss, as Escape, Back and a tap beside the panel do in
 * Modal.
 */
import type { Config } from '#screen/component'
import { wording } from '#screen/fields'
import { html } from '#screen/markup'
import { getIconWithClass } from '../../icons'
import './modal-panel.css'
import { Modal } from './modal'

/** A short explanation over the screen. Fires "hidefrommasktap" (panel) when the member closes it. */
export class ModalPanel extends Modal.with({ title: wording(), text: wording() }) {
  static override readonly template = html`
    <dialog class="ccl-modal">
      <div ref="body" class="ccl-modal-panel">
        <div class="ccl-modal-panel-title">
          <h2 shows="title"></h2>
          <button type="button" ref="close" class="ccl-modal-panel-icon" aria-label="Close">${getIconWithClass('close')}</button>
        </div>
        <div shows="text" class="ccl-cms"></div>
      </div>
    </dialog>`
  static override readonly defaults: object = { hideOnMaskTap: true } satisfies Config<Modal>

  protected override initialize(): void {
    super.initialize()
    this.listen(this.part('close'), 'click', () => this.dismiss())
  }

  /**
   * The event goes out at once, while the fade may still run, so a listener can find the panel not
   * yet hidden. A plain hide() does not fire it.
   */
  override dismiss(): void {
    super.dismiss()
    this.fire('hidefrommasktap', this)
  }
}
