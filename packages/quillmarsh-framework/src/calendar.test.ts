import { expect, test, vi } from 'vitest'
import { readDate } from '#screen/dates'
import { dayDifference, getAgeFromDob, getDateWithoutTimeStamp, monthDifference } from './calendar'

const day = (text: string) => readDate(text)!

test.each([
  ['2026-10-01', '2026-11-01', 31, 1],
  ['2026-03-28T23:59:00', '2026-03-30T00:00:00', 2, 0],
  ['2026-03-30', '2026-03-28', -2, 0],
  ['2026-07-01T00:00:00', '2026-07-01T23:59:00', 0, 0],
  ['2026-01-31', '2026-02-28', 28, 1],
  ['2026-01-15', '2026-03-14', 58, 1],
  ['2025-12-15', '2027-01-15', 396, 13],
  ['2026-03-15', '2026-01-10', -64, -2],
])('from %s to %s it is %i days and %i whole months', (from, to, days, months) => {
  expect(dayDifference(day(from), day(to))).toBe(days)
  expect(monthDifference(day(from), day(to))).toBe(months)
})

test.each([
  ['2000-03-05', 26],
  ['2000-03-06', 25],
  ['2000-12-01', 25],
  ['2000-02-28', 26],
])('on 5 March 2026 a member born on %s is %i', (birthday, age) => {
  vi.useFakeTimers({ now: day('2026-03-05T00:30:00') })
  expect(getAgeFromDob(day(birthday))).toBe(age)
  vi.useRealTimers()
})

test('finds a day’s midnight and leaves the date alone', () => {
  const noon = day('2026-03-29T12:00:00')
  expect(getDateWithoutTimeStamp(noon)).toBe(day('2026-03-29').getTime())
  expect(noon.getHours()).toBe(12)
})
