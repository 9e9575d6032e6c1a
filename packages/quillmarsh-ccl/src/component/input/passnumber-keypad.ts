/*
 * Draws one box for each requested position, lowest position first, and puts the digits back into
 * the service's order at the end. Setting the request stores the sorted positions and rebuilds the
 * boxes; the pressed digits then only mark boxes as given. On completion the stored positions
 * decide where each digit goes, so the request has to be set before the digits are complete.
 */
import { flag, list, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { write } from '#screen/template'
import { Keypad } from './keypad'
import { ASKED, asRequested, fromCharacterCode, inReadingOrder, type Position } from './passnumber-positions'

/**
 * Asks for three digits of the passnumber. Fires "change" with the third, and "goToForgottenPassnumber". The digits come in
 * the order in which the service asked for them. Setting them to null or an empty list starts afresh, and to empty texts
 * leaves their dots.
 */
export class PassnumberKeypad extends Keypad.with({
  titleText: wording('Please enter the following numbers from your passnumber:'),
  textBold: flag(false),
  /** As character codes: 50 is the second digit. */
  requestPassnumberDigits: list<number>(),
  orderedPassnumberValue: list<string>([]),
}) {
  static override readonly template = html`
    <div class="ccl-keypad">
      <p class="ccl-passnumber-heading" ref="heading" shows="titleText"></p>
      <div class="ccl-passnumber-digits" ref="digits"></div>
      <div class="ccl-keypad-keys" ref="keys"></div>
    </div>`
  static override readonly bindConfig = { orderedPassnumberValue: ['change'] }

  protected override readonly capacity = ASKED
  private positions: readonly Position[] = []

  protected override addCorner(): void {
    this.addKey({
      titleText: 'Forgotten passnumber',
      screenReaderText: 'Forgotten passnumber. Go to forgotten passnumber page.',
      cls: 'ccl-numButton-words',
      handler: () => this.fire('goToForgottenPassnumber', this),
    })
  }

  updateTextBold(bold: boolean): void {
    this.part('heading').classList.toggle('ccl-text-bold', bold)
  }

  updateRequestPassnumberDigits(codes: readonly number[] | null): void {
    // Null keeps the former positions and their boxes.
    if (!codes) return
    // Codes 53, 50 and 52 mean positions 5, 2 and 4. Sorted they are 2, 4 and 5, with the places
    // 1, 2 and 0 in the request.
    this.positions = inReadingOrder(codes.map(fromCharacterCode))
    const places = this.positions.map(
      ({ ordinal }) => html`
        <div class="ccl-passnumber-digit" role="text" aria-label="Enter the ${ordinal} digit of your passnumber">
          <span class="ccl-passnumber-box"></span><b>${ordinal}</b>
        </div>`,
    )
    write(this.part('digits'), html`${places}`)
    // The boxes just written carry no mark, so digits pressed earlier are marked again.
    this.drawDigits()
  }

  normaliseOrderedPassnumberValue(digits: string[] | null): string[] {
    return digits ?? []
  }

  updateOrderedPassnumberValue(digits: readonly string[]): void {
    // Only lists without a non-empty text are entered. The filled list that complete sets stops
    // here, as its digits are in service order and not in the order pressed.
    if (!digits.some(Boolean)) this.enter(digits)
  }

  protected override drawDigits(): void {
    ;[...this.part('digits').children].forEach((position, index) => {
      position.classList.toggle('ccl-passnumber-given', index < this.pressed.length)
    })
  }

  protected override complete(): void {
    // With the places 1, 2 and 0, pressing 7, 8 and 9 gives 9, 7, 8. The field is set before the
    // base class completes.
    this.setOrderedPassnumberValue(asRequested(this.pressed, this.positions))
    super.complete()
  }

  override destroy(): void {
    this.setOrderedPassnumberValue([])
    super.destroy()
  }
}
