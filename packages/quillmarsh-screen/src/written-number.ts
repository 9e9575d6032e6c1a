/** Commas stand before groups of three digits, or nowhere. */
const written = /^-?\s*(?:\d{1,3}(?:,\d{3})+|\d*)(?:\.\d*)?$/

/** As many digits as a number holds without rounding. */
const EXACT = 15

/** The number that people mean by "1,250.50", "12." or ".5". What isn't clearly one is NaN: "12,50" could be 1250. */
export function readWrittenNumber(text: string): number {
  const { length } = text.replace(/\D/g, '')
  return length > 0 && length <= EXACT && written.test(text) ? Number(text.replace(/[,\s]/g, '')) : Number.NaN
}
