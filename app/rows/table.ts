/*
 * Draws the lines of detail tables, chiefly as a name with its value. `columns` maps a line and
 * its spoken description to `pair`, and many of the variants only add a class, a note or a text
 * below to that. Variants that call `pair` directly either put the spoken text together themselves
 * or pass none.
 */
import { redBadge, row } from '#ccl/markup/row'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { accessibleDynamicValue } from '#framework/formatters/texts'
import type { Wording } from '#screen/fields'
import { html, type Markup } from '#screen/markup'
import { type Pair, pair } from './pair'

interface Columns<W = Wording> {
  column1: W
  column2: W
  screenReaderDescription?: string | null
}

/**
 * `more` is spread last, so it wins over what the line supplies; `PaymentsColumns` relies on this
 * to replace the value.
 */
const columns = (line: Columns<Wording | null>, more: Partial<Pair> = {}): Markup =>
  pair({ spoken: line.screenReaderDescription, name: line.column1, value: line.column2, ...more })

/**
 * Takes a single argument so that it can be given to `map` as it is; `columns` would take the
 * index for `more`.
 */
export const twoColumns = (line: Columns): Markup => columns(line)

/** Lines of details, as tables draw them: a name and its value, mostly. */
export const lines = {
  SimpleTwoColumn: (line: Columns & { isPersonalLoan?: boolean }): Markup =>
    columns(line, { cls: line.isPersonalLoan ? 'pair-loan' : '' }),

  SimpleTwoColumnVariant: ({ column1, column2 }: Columns): Markup =>
    pair({ cls: 'pair-plain', name: column1, value: column2 }),

  /** The number is read digit by digit. */
  ContactNumbersColumns: ({ column1, column2 }: { column1: string; column2: string }): Markup =>
    pair({ spoken: `${column1} ${whitespaceSeparator(column2)}`, name: column1, value: column2 }),

  // Only the visible value gains the badge. The spoken text remains the line's own description.
  PaymentsColumns: (line: Columns & { skipped?: boolean }): Markup =>
    columns(line, line.skipped ? { cls: 'pair-marked', value: html`${line.column2} ${redBadge('SKIPPED')}` } : {}),

  PayeesDetails: twoColumns,

  // The spoken text covers the first two columns; the third is only drawn, below them.
  StatementsTable: (line: { column1: string; column2: string; column3?: Wording | null }): Markup =>
    pair({
      spoken: `${line.column1} ${accessibleDynamicValue(line.column2)}`,
      name: line.column1,
      value: line.column2,
      below: line.column3,
    }),

  ProductColumns: (line: Columns & { column3?: Wording | null }): Markup => columns(line, { note: line.column3 }),

  /** Below the line an explanation, and the number to call about it. */
  AmendCreditLimitTable: (line: Columns & { column3: Wording; column4: Wording }): Markup =>
    columns(line, { below: html`${line.column3} ${line.column4}` }),

  /** The offer, or what was entered, played back. */
  RequestBalanceTransferTable: (line: Columns<Wording | null> & { column3: Wording | null }): Markup =>
    line.column3
      ? row({ spoken: line.screenReaderDescription ?? undefined, caption: line.column1, title: line.column3 })
      : columns(line),

  AuthorisationInformation: (given: { authorisationInformation: readonly Columns[] }): Markup =>
    html`${given.authorisationInformation.map(twoColumns)}`,

  // Needs a second column to appear at all, since `pair` counts a name without a value as nothing.
  TwoColumnTableHeader: ({ column1, column2 }: Columns): Markup =>
    pair({ cls: 'pair-header', name: column1, value: column2 }),
}
