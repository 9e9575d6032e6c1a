/*
 * Collects a new six-digit passnumber and can show it in place of the discs. Digits that reach
 * enter go to the base class first and are then copied, joined, into the value field. A value set
 * from outside travels the other way, through updateValue into enter, so the two compare texts to
 * keep from calling each other without end.
 */
import { flag, text } from '#screen/fields'
import { html } from '#screen/markup'
import { BasicButton } from '../button/basic-button'
import { Keypad } from './keypad'

/**
 * Sets both the number of boxes drawn and the capacity of the keypad, which have to agree.
 */
const LENGTH = 6

/** Takes a new passnumber. Fires "change" with its sixth digit. */
export class NewPassnumberKeypad extends Keypad.with({
  /** The digits so far; nothing, or an empty list, starts afresh. */
  value: text(),
  /** Offers to show the digits. Once offered, that stays. */
  showPassnumberBtn: flag(false),
  showText: text('Tap to show passnumber'),
  hideText: text('Tap to hide passnumber'),
}) {
  static override readonly template = html`
    <div class="ccl-keypad">
      <div class="ccl-passnumber-digits newpassnumber" ref="digits" role="img">
        ${Array.from(
          { length: LENGTH },
          () => html`<span class="passnumber-label"><span class="ccl-passnumber-box digit"></span></span>`,
        )}
      </div>
      <div class="showpassnumbertext-align" ref="show"></div>
      <div class="ccl-keypad-keys" ref="keys"></div>
    </div>`
  static override readonly bindConfig = { value: ['change'] }

  protected override readonly capacity = LENGTH
  private masking = true
  private readonly showButton = BasicButton.create({ hidden: true, handler: () => this.toggleMasking() })

  protected override prepare(): void {
    super.prepare()
    this.own(this.showButton, this.part('show'))
    this.drawDigits()
  }

  normaliseValue(value: string | null): string | null {
    // An empty text becomes null, as in the text getter, so that the comparison in updateValue
    // sees both as nothing entered.
    return value || null
  }

  updateValue(value: string | null): void {
    // After enter sets "123", the text is "123" already and this stops. Setting "12" from outside
    // enters "1" and "2", and null enters an empty list.
    if (value !== this.text) this.enter([...(value ?? '')])
  }

  private get text(): string | null {
    return this.pressed.join('') || null
  }

  protected override enter(digits: readonly string[]): void {
    super.enter(digits)
    this.setValue(this.text)
  }

  updateShowPassnumberBtn(show: boolean): void {
    if (show) this.showButton.show()
  }

  updateShowText(): void {
    this.nameButton()
  }

  updateHideText(): void {
    this.nameButton()
  }

  private toggleMasking(): void {
    if (!this.pressed.length) return
    this.masking = !this.masking
    this.nameButton()
    this.drawDigits()
  }

  private nameButton(): void {
    // The button names what its next press does, so masked digits get the text that offers to show
    // them.
    this.showButton.setTitleText(this.masking ? this.getShowText() : this.getHideText())
  }

  /** A digit is in the page only while the member wants to see it; until then the style sheet draws a disc. */
  protected override drawDigits(): void {
    const row = this.part('digits')
    ;[...row.children].forEach((place, index) => {
      const digit = place.lastElementChild as HTMLElement
      digit.textContent = this.masking ? '' : (this.pressed[index] ?? '')
      digit.classList.toggle('show-passnumber', !this.masking)
      place.classList.toggle('ccl-passnumber-given', index < this.pressed.length)
    })
    // An element with the role img is read by its label, here for example "2 of 6 digits entered",
    // which gives the count without the digits.
    row.ariaLabel = `${this.pressed.length} of ${LENGTH} digits entered`
  }
}
