const DAY = 24 * 60 * 60 * 1000

export function isValidDate(value: unknown): value is Date {
  return value instanceof Date && !Number.isNaN(value.getTime())
}

/** The date's local midnight in milliseconds, to compare days by. The date itself stays as it is. */
export function getDateWithoutTimeStamp(date: Date): number {
  return new Date(date).setHours(0, 0, 0, 0)
}

/** A day is its midnight, here as on the wire. */
export function today(): Date {
  return new Date(getDateWithoutTimeStamp(new Date()))
}

export function isToday(value: unknown): boolean {
  return isValidDate(value) && dayDifference(new Date(), value) === 0
}

/** Days on the calendar from one date to another, however long the clocks made them. Negative when the second is earlier. */
export function dayDifference(from: Date, to: Date): number {
  return dayNumber(to) - dayNumber(from)
}

/** Whole months between two dates. A month is whole on the day it began on, or on the last day of a month too short for it. */
export function monthDifference(from: Date, to: Date): number {
  if (dayNumber(to) < dayNumber(from)) return 0 - monthDifference(to, from)
  const months = (to.getFullYear() - from.getFullYear()) * 12 + to.getMonth() - from.getMonth()
  const lastDay = new Date(to.getFullYear(), to.getMonth() + 1, 0).getDate()
  return to.getDate() >= Math.min(from.getDate(), lastDay) ? months : months - 1
}

/** In whole years, today. */
export function getAgeFromDob(date: Date): number {
  const today = new Date()
  const isBeforeBirthday = today.getMonth() - date.getMonth() || today.getDate() - date.getDate()
  return today.getFullYear() - date.getFullYear() - (isBeforeBirthday < 0 ? 1 : 0)
}

/** The same day some months earlier, or the last day of a month that is too short for it. */
export function monthsBefore(date: Date, months: number): Date {
  const earlier = new Date(date)
  earlier.setMonth(date.getMonth() - months)
  if (earlier.getDate() !== date.getDate()) earlier.setDate(0)
  return earlier
}

function dayNumber(date: Date): number {
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY
}
