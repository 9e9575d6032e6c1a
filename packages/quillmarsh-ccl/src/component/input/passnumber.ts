import { flag, list } from '#screen/fields'
import { html } from '#screen/markup'
import { ASKED, asRequested, fromCharacterCode, inReadingOrder, type Position } from './passnumber-positions'
import { digit, type Piece, SplitField } from './split-field'

/**
 * Three digits of the passnumber in three fields, for members who go by ear. The digits come in the order in which the
 * service asked for them, an empty text for each that is missing.
 */
export class Passnumber extends SplitField.with({
  values: list<string>([]),
  requestPassnumberDigits: list<number>(),
  /** The positions are character codes: 50 is the second digit. */
  useAsciiDigits: flag(false),
}) {
  static override readonly template = html`
    <div class="ccl-passnumber"><div class="container" ref="fields"></div><div ref="errors" hidden></div></div>`
  static override readonly bindConfig = { values: ['change'] }
  static override readonly pieces: readonly Piece[] = Array.from({ length: ASKED }, () => ({
    ...digit,
    length: 1,
    cls: 'ccl-passnumber-textfield',
  }))

  private positions: readonly Position[] = []

  normaliseRequestPassnumberDigits(positions: number[] | null): number[] | null {
    if (positions === null || positions.length === ASKED) return positions
    console.warn('Invalid value specified for requestPassnumberDigits on Passnumber component')
    return this.getRequestPassnumberDigits()
  }

  updateRequestPassnumberDigits(positions: readonly number[] | null): void {
    this.positions = inReadingOrder((positions ?? []).map(this.getUseAsciiDigits() ? fromCharacterCode : Number))
    this.fields.forEach((field, index) => {
      const ordinal = this.positions[index]?.ordinal ?? null
      field.setLabel(ordinal)
      field.setLabelScreenReaderText(ordinal && `Enter the ${ordinal} digit from your passnumber`)
    })
  }

  normaliseValues(values: string[] | null): string[] {
    return values ?? []
  }

  updateValues(values: readonly string[]): void {
    if (!values.length) this.clear()
  }

  protected override read(): void {
    this.setValues(asRequested(this.texts, this.positions))
  }
}
