/*
 * Shows a modal with a picture, a heading, an optional line below it and one button, and holds one
 * callback until it closes. showOverlay lays the caller's options over the defaults, fills the
 * fields, the button and the screen reader's words, and then opens it. The button and dismiss both
 * close it as confirmed.
 */
import { text } from '#screen/fields'
import { html } from '#screen/markup'
import { getIconWithClass } from '../../icons'
import { PrimaryButton } from '../button/basic-button'
import { Modal } from '../layout/modal'
import './overlay.css'

interface Success {
  text: string
  subText: string | null
  buttonText: string
  /** Says what this is, before the rest is read out. */
  confirmationScreenReaderText: string | null
}

const defaultOptions: Success = {
  text: 'Saved!',
  subText: null,
  buttonText: 'Thanks!',
  confirmationScreenReaderText: null,
}

/** Good news that stays until the member has taken note. */
export class ActionableSuccessOverlay extends Modal.with({ text: text(), subText: text() }) {
  static override readonly template = html`
    <dialog class="ccl-modal ccl-actionablesuccessoverlay">
      <div ref="body" class="ccl-modal-panel">
        <span class="ccl-picture-circle ccl-icon-positive-positive">
          ${getIconWithClass('icon_information_success')}
        </span>
        <h2 shows="text"></h2>
        <p shows="subText"></p>
      </div>
    </dialog>`

  private readonly confirmButton = PrimaryButton.create({ maskOnTap: false, handler: () => this.hideOverlay(true) })
  private callback: (() => void) | null = null

  protected override prepare(): void {
    this.own(this.confirmButton, this.part('body'))
  }

  showOverlay(options: Partial<Success> | null = null, callback: (() => void) | null = null): void {
    // An option left out takes its default, but a null that is passed in replaces it. What stays
    // in texts is text and subText, the two fields of this class.
    const { buttonText, confirmationScreenReaderText, ...texts } = { ...defaultOptions, ...options }
    this.apply(texts)
    this.confirmButton.setTitleText(buttonText)
    this.setScreenReaderText([confirmationScreenReaderText, texts.text, texts.subText].filter(Boolean).join('. '))
    this.callback = callback
    this.show()
  }

  /** Confirmed, by its button or the phone's Back, it goes on with what the caller wants next. */
  hideOverlay(confirm: boolean | null = false): void {
    // Taken out before the fade, so a second call meanwhile finds null and the caller goes on only
    // once. Closing without confirm drops the callback.
    const { callback } = this
    this.callback = null
    this.fadeOut(() => confirm && callback?.())
  }

  override dismiss(): void {
    this.hideOverlay(true)
  }
}
