import { readDate } from './dates'

/**
 * How a value of each kind is read from what came: from the service, from a native screen (which sends texts) or from
 * a caller. What is absent, or does not denote a value of the kind, is null.
 */
export const convert = {
  text: (value: unknown): string | null => (isAbsent(value) ? null : String(value)),
  integer: (value: unknown): number | null => {
    const number = convert.decimal(value)
    return number === null ? null : Math.trunc(number)
  },
  /** A number stays what it is: an input tells "unreadable" as NaN, which is not the same as empty. */
  decimal: (value: unknown): number | null => {
    if (typeof value === 'number') return value
    if (isAbsent(value) || (typeof value === 'string' && value.trim() === '')) return null
    const number = Number(value)
    return Number.isNaN(number) ? null : number
  },
  boolean: (value: unknown): boolean | null => {
    if (isAbsent(value) || value === '') return null
    if (typeof value === 'string') return value.toLowerCase() === 'true' || value === '1'
    return Boolean(value)
  },
  date: (value: unknown): Date | null => {
    if (value instanceof Date) return value
    if (typeof value === 'number') return new Date(value)
    return typeof value === 'string' ? readDate(value) : null
  },
  any: (value: unknown): unknown => value ?? null,
}

function isAbsent(value: unknown): value is null | undefined {
  return value === null || value === undefined
}
