import { getDateWithoutTimeStamp, isValidDate, monthsBefore } from '#framework/calendar'
import { convert } from '#screen/kinds'

interface DateRange {
  minDate: Date
  maxDate: Date
}

const yearsFrom = (date: Date, years: number) => new Date(new Date(date).setFullYear(date.getFullYear() + years))
const daysFrom = (date: Date, days: number) => new Date(new Date(date).setDate(date.getDate() + days))

/** When a single payment or transfer can be made. (BABR0044) */
export function singlePaymentDates(): DateRange {
  const now = new Date()
  return { minDate: now, maxDate: yearsFrom(now, 1) }
}

/** When a regular payment can begin, or be made next. (BABR0052) */
export function regularPaymentDates(): DateRange {
  const now = new Date()
  return { minDate: daysFrom(now, 1), maxDate: yearsFrom(now, 1) }
}

/** When a regular payment that begins on the given date can end. (BABR0054) */
export function lastPaymentDates(first: Date): DateRange {
  return { minDate: daysFrom(first, 1), maxDate: yearsFrom(new Date(), 50) }
}

/** When a savings goal can be reached. (BABR2079) */
export function savingsGoalDates(): DateRange & { isValid(value: unknown): boolean } {
  const minDate = daysFrom(new Date(getDateWithoutTimeStamp(new Date())), 1)
  const maxDate = new Date(2100, 11, 31)
  const isValid = (value: unknown) => {
    const date = convert.date(value)
    return date !== null && date >= minDate && date <= maxDate
  }
  return { minDate, maxDate, isValid }
}

/** The current year, or the day 29 days ago. (BABR0152) */
export function recentSince(asYear: true): number
export function recentSince(asYear?: false): Date
export function recentSince(asYear = false): number | Date {
  return asYear ? new Date().getFullYear() : daysFrom(new Date(), -29)
}

/** The earliest day of an account's statements: 15 months back, or with a long history two whole years, but not before it was opened. (BABR0318) */
export function earliestStatementDay(today: Date, opened: Date | null, longHistory = false): Date {
  const limit = longHistory ? new Date(today.getFullYear() - 2, 0, 1) : monthsBefore(today, 15)
  return opened && opened >= limit ? opened : limit
}

/** The tax year that holds a date, as the years it begins and ends in. It begins on 6 April. (BABR2092/BABR2093) */
export function taxYearOf(date: Date): [number, number] {
  const year = date.getFullYear()
  const begins = date < new Date(year, 3, 6) ? year - 1 : year
  return [begins, begins + 1]
}

/** Whether a value reads as a date. (BABR0474) */
export function readsAsDate(value: unknown): boolean {
  return isValidDate(convert.date(value))
}
