import { Component, type Config } from '#screen/component'
import { value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { fill } from '#screen/template'
import { getIconWithClass, type IconName } from '../../icons'
import { AbstractButton } from '../button/abstract-button'
import './keypad.css'

/**
 * A key of a keypad. It answers when the finger lifts: browsers make no click at all of touches that overlap, as those of
 * two quick thumbs do.
 */
export class PassnumberKeypadButton extends AbstractButton.with({ titleText: wording(), icon: value<IconName>() }) {
  static override readonly template = html`
    <button type="button" class="ccl-numButton">
      <span ref="icon" hidden></span><span class="ccl-button-title" shows="titleText"></span>
    </button>`

  protected override initialize(): void {
    super.initialize()
    this.listen<TouchEvent>(this.element, 'touchend', (event) => {
      const touch = event.changedTouches[0]!
      // One that scrolls the page can't be cancelled, and is no tap.
      if (!event.cancelable || !this.isUnder(touch)) return
      // Or the browser makes a click of it as well, on whatever stands here by then: the next screen, perhaps.
      event.preventDefault()
      // A finger's, not a keyboard's: it may be a second tap that was meant for the screen before.
      const { clientX, clientY } = touch
      const click = { bubbles: true, cancelable: true, detail: 1, clientX, clientY }
      this.element.dispatchEvent(new MouseEvent('click', click))
    })
  }

  private isUnder({ clientX, clientY }: Touch): boolean {
    const { left, right, top, bottom } = this.element.getBoundingClientRect()
    return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom
  }

  updateIcon(icon: IconName | null): void {
    fill(this.part('icon'), getIconWithClass(icon))
  }
}

/** Takes a number of digits, key by key. What was pressed stays in here, and is forgotten with the keypad. */
export class Keypad extends Component {
  static override readonly template = html`
    <div class="ccl-keypad"><div class="ccl-keypad-keys" ref="keys"></div></div>`

  /** How many digits make it complete. */
  protected readonly capacity: number = 0
  protected pressed: readonly string[] = []

  protected override prepare(): void {
    super.prepare()
    for (const digit of '123456789') this.addDigit(digit)
    this.addCorner()
    this.addDigit('0')
    this.addKey({
      icon: 'keypad_delete',
      screenReaderText: 'Delete',
      // Dots whose digits are gone go together.
      handler: () => this.enter(this.pressed.at(-1) ? this.pressed.slice(0, -1) : []),
    })
  }

  private addDigit(digit: string): void {
    this.addKey({
      titleText: digit,
      handler: () => {
        if (this.pressed.length >= this.capacity) return
        this.enter([...this.pressed, digit])
        if (this.pressed.length === this.capacity) this.complete()
      },
    })
  }

  protected addKey(config: Config<PassnumberKeypadButton>): void {
    this.own(PassnumberKeypadButton.create(config), this.part('keys'))
  }

  /** What stands left of the zero: nothing, unless a keypad has a use for it. */
  protected addCorner(): void {
    this.part('keys').append(document.createElement('span'))
  }

  protected enter(digits: readonly string[]): void {
    this.pressed = digits
    this.drawDigits()
  }

  protected drawDigits(): void {}

  protected complete(): void {
    this.fire('change', this)
  }

  override destroy(): void {
    this.enter([])
    super.destroy()
  }
}
