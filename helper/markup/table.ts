/*
 * Turns the columns of a detail line into markup by handing them to pair under its own option
 * names. The variants differ in what they pass as the spoken text, the class, the note or the part
 * below. Nothing is kept between calls, so a line depends on its arguments alone.
 */
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { accessibleDynamicValue } from '#framework/formatters/texts'
import type { Wording } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import { redBadge } from './badges'
import { pair } from './pair'

interface TwoColumns {
  column1: Wording
  column2: Wording
  screenReaderDescription?: string | null
}

/**
 * Has to stand before Table, which reads it for PayeesDetails while the object is being built.
 */
const twoColumns = ({ column1, column2, screenReaderDescription: spoken }: TwoColumns): Markup =>
  pair({ spoken, name: column1, value: column2 })

/** Lines of details, as tables draw them: a name and its value, mostly. */
export const Table = {
  // The loan flag is taken out of the line first and decides only the class.
  SimpleTwoColumn: ({ isPersonalLoan, ...line }: TwoColumns & { isPersonalLoan?: boolean }): Markup =>
    pair({
      spoken: line.screenReaderDescription,
      cls: isPersonalLoan ? 'pair-loan' : '',
      name: line.column1,
      value: line.column2,
    }),

  SimpleTwoColumnVariant: ({ column1, column2 }: TwoColumns): Markup =>
    pair({ cls: 'pair-plain', name: column1, value: column2 }),

  /** The number is read digit by digit. */
  ContactNumbersColumns: ({ column1, column2 }: { column1: string; column2: string }): Markup =>
    pair({ spoken: `${column1} ${whitespaceSeparator(column2)}`, name: column1, value: column2 }),

  // The spread comes first, so that the column2 with the badge replaces the plain one. Without
  // skipped, the second slot gets false or undefined, and html has to draw nothing for it.
  PaymentsColumns: ({ skipped, ...line }: TwoColumns & { skipped?: boolean }): Markup =>
    twoColumns({ ...line, column2: html`${line.column2}${skipped && html` ${redBadge('SKIPPED')}`}` }),

  PayeesDetails: twoColumns,

  // The first two columns are plain strings here because the spoken text is put together from
  // them. The third is shown below but isn't part of that text.
  StatementsTable: (line: { column1: string; column2: string; column3?: Wording | null }): Markup =>
    pair({
      spoken: `${line.column1} ${accessibleDynamicValue(line.column2)}`,
      name: line.column1,
      value: line.column2,
      below: line.column3,
    }),

  ProductColumns: ({ column3, ...line }: TwoColumns & { column3?: Wording | null }): Markup =>
    pair({ spoken: line.screenReaderDescription, name: line.column1, value: line.column2, note: column3 }),

  /** Below the line an explanation, and the number to call about it. */
  AmendCreditLimitTable: (line: TwoColumns & { column3: Wording; column4: Wording }): Markup =>
    pair({
      spoken: line.screenReaderDescription,
      name: line.column1,
      value: line.column2,
      below: html`${line.column3} ${line.column4}`,
    }),

  // Tests column3 first, so that a null doesn't end up as an empty strong element.
  RequestBalanceTransferTable: (
    line: Pick<TwoColumns, 'screenReaderDescription'> & Record<'column1' | 'column2' | 'column3', Wording | null>,
  ): Markup =>
    pair({
      spoken: line.screenReaderDescription,
      name: line.column1,
      value: line.column2,
      below: line.column3 && html`<strong>${line.column3}</strong>`,
    }),

  AuthorisationInformation: ({
    authorisationInformation,
  }: {
    /**
     * The index that map hands over as well is ignored, since twoColumns takes one parameter.
     */
    authorisationInformation: readonly TwoColumns[]
  }): Markup => html`${authorisationInformation.map(twoColumns)}`,

  TwoColumnTableHeader: ({ column1, column2 }: TwoColumns): Markup =>
    pair({ cls: 'pair-header', name: column1, value: column2 }),
}
