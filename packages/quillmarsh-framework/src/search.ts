/** Where a search looks in a row: a field, or a text as the row shows it. */
export type SearchField<Row> = keyof Row | ((row: Row) => unknown)

/**
 * The pattern that finds what a member typed: any letter case, any white space for a blank, any kind of apostrophe and dash,
 * everything else literally.
 */
export function buildRegExp(text: string | null): RegExp | null {
  if (!text) return null
  const pattern = text
    .replace(/[\\.*+?^$(){[|]/g, '\\$&')
    .replace(/ +/g, '\\s+')
    .replace(/['\u2018\u2019]/g, "['\u2018\u2019]")
    .replace(/[-\u2013\u2014]/g, '[-\u2013\u2014]')
  return new RegExp(pattern, 'i')
}

/** The rows that show the text in one of the fields, and the pattern to highlight it by. Without a text, all of them. */
export function filterRecords<Row>(
  rows: readonly Row[],
  fields: readonly SearchField<Row>[],
  text: string | null,
): { rows: readonly Row[]; pattern: RegExp | null } {
  const pattern = buildRegExp(text)
  if (!pattern) return { rows, pattern }
  const shown = (row: Row, field: SearchField<Row>) =>
    String((typeof field === 'function' ? field(row) : row[field]) ?? '')
  return { rows: rows.filter((row) => fields.some((field) => pattern.test(shown(row, field)))), pattern }
}
