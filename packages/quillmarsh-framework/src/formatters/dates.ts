/*
 * Writes dates and times in fixed patterns, for display and for a screen reader. Whatever form a
 * value comes in, read converts it and turns an invalid date into null, and written makes an empty
 * text of that null, so the exported functions don't fail on a missing date. The "OrToday"
 * functions ask nearDay first and fall back on the pattern.
 */
import { convert } from '#screen/kinds'
import { dayDifference, isValidDate } from '../calendar'
import { formatDate } from '../date-format'

/** A date, a time in milliseconds, or a date as the service writes it. */
export type DateValue = Date | number | string | null | undefined

const SPOKEN = 'jS F Y'

export function date(value: DateValue, pattern: string | null = null): string {
  return written(value, pattern ?? 'j F Y')
}

export function dateOrToday(value: DateValue, pattern: string | null = null): string {
  // The pattern plays no part for today and tomorrow, which are given as words.
  return nearDay(value) ?? date(value, pattern)
}

export const dateAtTime = (value: DateValue) => written(value, 'd/m/y \\a\\t H:i')
export const timeTwelveHours = (value: DateValue) => written(value, 'g:ia')
export const timeAtDate = (value: DateValue) => written(value, 'H:i d/m/Y')
export const shortDate = (value: DateValue) => written(value, 'd/m/y')
export const dateTextMonthFullYear = (value: DateValue) => written(value, 'j F Y')
export const shortDateWithFullYear = (value: DateValue) => written(value, 'd/m/Y')
export const shortDateAndMonth = (value: DateValue) => written(value, 'd M')
export const shortMonthAndYear = (value: DateValue) => written(value, 'm/y')
export const timeOnFullDate = (value: DateValue) => written(value, 'g:ia \\o\\n j F Y')

export function accessibleDate(value: DateValue, pattern: string | null = null): string {
  return written(value, pattern ?? SPOKEN)
}

export function accessibleDateOrToday(value: DateValue, pattern: string | null = null): string {
  return nearDay(value) ?? accessibleDate(value, pattern)
}

/** Hour, minutes and half of the day apart: "2 7 PM", and nothing between the blanks at the full hour. */
export function accessibleTime(value: DateValue): string {
  const found = read(value)
  if (!found) return ''
  // Hour 0 and hour 12 both leave 0 after the division and are said as 12: 00:30 gives "12 30 AM".
  return `${found.getHours() % 12 || 12} ${found.getMinutes() || ''} ${found.getHours() < 12 ? 'AM' : 'PM'}`
}

export function accessibleDateAtTime(value: DateValue): string {
  // Both halves are empty for an unreadable value, and without this check " at " would stand
  // alone.
  return read(value) ? `${accessibleDate(value)} at ${accessibleTime(value)}` : ''
}

export function accessibleExpiryDate(value: DateValue): string {
  return read(value) ? `Expires on ${written(value, 'F Y')}` : ''
}

function nearDay(value: DateValue): string | null {
  const found = read(value)
  // The difference in days is the index: 0 and 1 find a word, while -1 or 2 finds nothing and
  // gives null, on which the callers' fallback rests.
  return found ? (['Today', 'Tomorrow'][dayDifference(new Date(), found)] ?? null) : null
}

function written(value: DateValue, pattern: string): string {
  const found = read(value)
  return found ? formatDate(found, pattern) : ''
}

function read(value: DateValue): Date | null {
  const found = convert.date(value)
  return isValidDate(found) ? found : null
}
