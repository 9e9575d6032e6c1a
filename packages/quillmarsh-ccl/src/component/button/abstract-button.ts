import { type Action, Component } from '#screen/component'
import { flag, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import { Mask, Reports } from '../../external'
import { sourceComponent } from '../../user-action'

/** How long the pressed look outlasts a tap, in milliseconds. */
const PRESSED = 50

const settings = {
  handler: value<Action>(),
  /** Takes no taps meanwhile. */
  loading: flag(false),
  /** A tap sets `loading`, until the button has left the screen. */
  autoLoad: flag(false),
  maskOnTap: flag(false),
  /** Tells the next page view which button led there. */
  sendNavigationData: flag(false),
  /** Kept with the button for its handler. */
  param: value<unknown>(),
  data: value<unknown>(),
  pressedCls: text('ccl-button-pressed'),
}

/**
 * Has a kind of component do with a tap what all buttons do: tell analytics, cover the screen where another tap would do
 * harm, tell the listeners and then run the handler. A listener that prevents the event's default keeps the handler from
 * running.
 */
export function tappable<B extends typeof Component>(Base: B) {
  class Tappable extends (Base as typeof Component).with(settings) {
    protected override initialize(): void {
      super.initialize()
      this.takeTaps()
      this.on('erased', () => this.setLoading(false))
    }

    protected override get answersTaps(): boolean {
      return true
    }

    protected override answerTap(event: MouseEvent): void {
      this.closeKeyboard()
      if (!this.getLoading()) super.answerTap(event)
    }

    /** Not every browser takes the focus from a field when a button is tapped; the phone's keyboard stays up with it. */
    private closeKeyboard(): void {
      const focused = document.activeElement
      if (focused instanceof HTMLElement && !this.element.contains(focused)) focused.blur()
    }

    protected override onTap(event: MouseEvent): void {
      // Looked up first: a name that means nothing must not leave the screen covered.
      this.requireOperations('tap')
      const handler = this.getHandler()
      const run = handler && this.operation(handler)
      if (this.getSendNavigationData()) this.tellNavigation(this.label)
      Reports.startPageTimer(true, this)
      this.element.classList.add(this.getPressedCls())
      if (this.getMaskOnTap()) Mask.showMask()
      if (this.getAutoLoad()) this.setLoading(true)
      super.onTap(event)
      if (run && !event.defaultPrevented) run(this, event)
      this.after(PRESSED, () => this.element.classList.remove(this.getPressedCls()))
    }

    protected tellNavigation(label: string): void {
      Reports.setNavigationData({ source: sourceComponent.Button, label })
    }

    /** How analytics know the button: by its title, since what stands below that may be the member's own. */
    protected get label(): string {
      return (this.hasPart('title') ? this.part('title') : this.element).textContent.trim()
    }

    updateLoading(loading: boolean): void {
      this.attribute('aria-busy', loading ? 'true' : null)
    }
  }
  // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
  return Tappable as unknown as B & (new (...args: any[]) => Tappable)
}

export class AbstractButton extends tappable(Component) {
  static override readonly template = html`<button type="button" class="ccl-button"></button>`
}
