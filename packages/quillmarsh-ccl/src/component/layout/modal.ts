import { Container } from '#screen/container'
import { flag } from '#screen/fields'
import { html } from '#screen/markup'
import { fade } from '#screen/motion'
import { Accessibility, Mask, SlideNav } from '../../external'
import './modal.css'

const FADE = 200

/** Those on view, the topmost last. */
const onView: Modal[] = []

/** What the phone's Back does first: it closes the topmost dialog. Says whether there was one. */
export function dismissTopModal(): boolean {
  const top = onView.at(-1)
  top?.dismiss()
  return top !== undefined
}

/** A screen that slides up over another leaves that one on view, but what was open there would lie over the new one. */
export function closeModalsBelow(): void {
  for (const modal of [...onView]) if (modal.element.parentElement?.closest('[inert]')) modal.hide()
}

/**
 * Lies over everything until the member has done with it. It stands among the items of the component that it belongs to,
 * so bindings and handlers work as anywhere else and it ends with them. While it shows, the browser keeps the focus
 * inside and all else out of reach, also of screen readers.
 */
export class Modal extends Container.with({ hideOnMaskTap: flag(false) }) {
  static override readonly template = html`
    <dialog class="ccl-modal"><div ref="body" class="ccl-modal-panel"></div></dialog>`
  static override readonly defaults: object = { hidden: true }
  static override readonly bindConfig: Record<string, readonly string[]> = { hidden: ['show', 'hide'] }

  declare element: HTMLDialogElement
  private finishFade: (() => void) | null = null

  protected override initialize(): void {
    super.initialize()
    this.listen(this.element, 'cancel', (event) => {
      if (event.target !== this.element) return
      event.preventDefault()
      this.dismiss()
    })
    // A browser may close a dialog that refuses to be cancelled.
    this.listen(this.element, 'close', () => {
      if (this.painted && !this.element.open) this.hide()
    })
    this.listen(this.element, 'click', (event) => {
      if (event.target === this.element && this.getHideOnMaskTap()) this.dismiss()
    })
    // What fades is over. Inert, it would lose the focus before that can go back to the screen.
    const drop = (event: Event) => {
      if (!this.finishFade) return
      event.stopImmediatePropagation()
      event.preventDefault()
    }
    this.listen(this.element, 'click', drop, { capture: true })
  }

  /** The member wants to be rid of it: by Escape, by Back or by a tap beside it. */
  dismiss(): void {
    this.fadeOut()
  }

  override show(): void {
    this.finishFade?.()
    super.show()
  }

  /** Hides it when it has faded, and goes on. */
  fadeOut(then: () => void = () => {}): void {
    this.finishFade?.()
    if (!this.painted) {
      this.hide()
      return then()
    }
    const ended = () => {
      this.finishFade = null
      this.hide()
      then()
    }
    const finish = fade(this.element, 'out', FADE, ended)
    if (this.painted) this.finishFade = finish
  }

  override updatePainted(): void {
    super.updatePainted()
    if (this.painted) this.open()
    else this.close()
  }

  override destroy(): void {
    this.close()
    super.destroy()
  }

  private open(): void {
    if (onView.includes(this)) return
    onView.push(this)
    this.element.showModal()
    Mask.hideMask()
    SlideNav.disableForComponent(this)
    Accessibility.setActiveComponent(this)
  }

  private close(): void {
    if (!onView.includes(this)) return
    onView.splice(onView.indexOf(this), 1)
    this.element.close()
    // One whose screen was left does not wait there for the member's return.
    this.hide()
    SlideNav.enableForComponent(this)
    const below = onView.at(-1)
    if (below) Accessibility.setActiveComponent(below)
    else Accessibility.setActiveComponentToCurrentView()
  }
}
