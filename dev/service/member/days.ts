/** Local midnight, so many days from today. */
export function inDays(days: number, from = new Date()): Date {
  return new Date(from.getFullYear(), from.getMonth(), from.getDate() + days)
}

/** Local midnight of a day of the month, so many months from today. */
export function inMonths(months: number, day = new Date().getDate(), from = new Date()): Date {
  const lastDay = new Date(from.getFullYear(), from.getMonth() + months + 1, 0).getDate()
  return new Date(from.getFullYear(), from.getMonth() + months, Math.min(day, lastDay))
}

/** The last 5 April that has passed: the end of the tax year before this one. */
export function lastTaxYearEnd(today = new Date()): Date {
  const thisYears = new Date(today.getFullYear(), 3, 5)
  return today > new Date(today.getFullYear(), 3, 6) ? thisYears : new Date(today.getFullYear() - 1, 3, 5)
}

/** The next time a payment day comes round, not counting today. */
export function nextDay(day: number, from = new Date()): Date {
  return day > from.getDate() ? inMonths(0, day, from) : inMonths(1, day, from)
}
