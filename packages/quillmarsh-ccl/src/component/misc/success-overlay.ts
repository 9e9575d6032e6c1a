import type { Component } from '#screen/component'
import { text } from '#screen/fields'
import { html } from '#screen/markup'
import { Accessibility, type AnalyticsData, Reports } from '../../external'
import { getIconWithClass } from '../../icons'
import { Modal } from '../layout/modal'
import './overlay.css'

interface SuccessOptions {
  text: string
  /** In milliseconds. */
  timeout: number
  /** Reports the overlay as a page: the name or the screen, the words after it, and what else there is to say. */
  trackState: boolean
  trackStateName: string | Component
  subStateName: readonly string[]
  extraTrackStateParams: AnalyticsData | null
}

const defaultOptions: SuccessOptions = {
  text: 'Saved!',
  timeout: 2000,
  trackState: false,
  trackStateName: 'communication.successoverlay.noactions',
  subStateName: [],
  extraTrackStateParams: null,
}

/** A tick and a word, for two seconds. */
export class SuccessOverlay extends Modal.with({ text: text() }) {
  static override readonly template = html`
    <dialog class="ccl-modal ccl-successoverlay">
      <div ref="body" class="ccl-modal-panel">
        <span class="ccl-picture-circle ccl-icon-positive-positive">
          ${getIconWithClass('icon_information_success')}
        </span>
        <p shows="text"></p>
      </div>
    </dialog>`

  private callbacks: (() => void)[] = []
  private stopTimer: () => void = () => {}

  /** Shown again meanwhile, it stays for the new time and then goes on with everything that waited for it. */
  showOverlay(options: Partial<SuccessOptions> | null = null, callback?: () => void): void {
    const chosen = { ...defaultOptions, ...options }
    this.stopTimer()
    this.setText(chosen.text || defaultOptions.text)
    this.show()
    if (callback) this.callbacks.push(callback)
    if (chosen.trackState) {
      Reports.setSubState(chosen.subStateName)
      Reports.trackState(chosen.trackStateName, chosen.extraTrackStateParams)
    }
    Accessibility.speak(this.getText()!)
    this.stopTimer = this.after(chosen.timeout, () => this.hideOverlay())
  }

  hideOverlay(): void {
    this.stopTimer()
    this.fadeOut(() => {
      for (const callback of this.callbacks.splice(0)) callback()
    })
  }

  override dismiss(): void {
    this.hideOverlay()
  }

  updateText(text: string | null): void {
    this.setScreenReaderText(text)
  }
}
