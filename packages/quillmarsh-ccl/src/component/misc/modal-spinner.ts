/*
 * Opens a modal dialog around an inline spinner and hands its own text on to that spinner. Its
 * dismiss does nothing, so whoever shows it must also hide it.
 */
import { flag, text } from '#screen/fields'
import { html } from '#screen/markup'
import { Modal } from '../layout/modal'
import { InlineSpinner } from './inline-spinner'
import './modal-spinner.css'

/** Keeps a member waiting for the next screen. */
export class ModalSpinner extends Modal.with({
  text: text('Loading...'),
  /** Off, it waits unseen. */
  drawIfNotHidden: flag(true),
}) {
  static override readonly template = html`
    <dialog class="ccl-modal ccl-modal-spinner" aria-label="Please wait"><div ref="body" class="ccl-modal-panel"></div></dialog>`

  private readonly spinner = InlineSpinner.create({ screenReaderText: 'Loading the next screen' })

  protected override prepare(): void {
    super.prepare()
    this.own(this.spinner, this.body)
  }

  /**
   * Null and the empty string both become the default, so updateText has words to hand on.
   */
  normaliseText(text: string | null): string {
    return text || 'Loading...'
  }

  updateText(text: string): void {
    this.spinner.setText(text)
  }

  /**
   * Only a class changes here; the dialog stays as open as it was.
   */
  updateDrawIfNotHidden(drawn: boolean): void {
    this.element.classList.toggle('dontDraw', !drawn)
  }

  /** Only what it waits for ends it. */
  override dismiss(): void {}
}
