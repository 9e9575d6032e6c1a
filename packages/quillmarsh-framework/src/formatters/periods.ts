/*
 * Writes a number of months as years and months, or as a plain count, in a short form and in a
 * spoken one.
 */
import type { Numeric } from './reading'

/** Months as years: "2", "1y 6m". */
export function monthsInYears(value: number | null): string {
  if (value === null) return ''
  const [years, months] = inYears(value)
  return months ? `${years}y ${months}m` : String(years)
}

export function accessibleMonthsInYears(value: number | null): string {
  if (value === null) return ''
  const [years, months] = inYears(value)
  return `${years} years${months ? ` ${months} ${months === 1 ? 'month' : 'months'}` : ''}`
}

export function months(value: Numeric): string {
  if (value === null || value === undefined || value === '') return ''
  // A text that is no number is handed back as it stands.
  return Number.isNaN(Number(value)) ? String(value) : `${value} ${value === 1 ? 'month' : 'months'}`
}

function inYears(months: number): [years: number, months: number] {
  // 18 months give 1 and 6.
  return [Math.floor(months / 12), months % 12]
}
