/*
 * Fixes the date limits for payments, savings goals, statements and tax years. Where a rule
 * depends on the present day, the test sets the clock first; the others pass their dates in.
 * Expected values are built from local calendar parts, so they hold whatever the length of a day.
 */
import { afterEach, expect, test, vi } from 'vitest'
import {
  earliestStatementDay,
  lastPaymentDates,
  readsAsDate,
  recentSince,
  regularPaymentDates,
  savingsGoalDates,
  singlePaymentDates,
  taxYearOf,
} from './dates'

/**
 * Takes the month as people count it, from 1, while the Date calls in the tests count from 0. Only
 * Date is faked, so timers still run.
 */
const today = (year: number, month: number, day: number, hour = 0) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(year, month - 1, day, hour) })
}
afterEach(() => {
  vi.useRealTimers()
})

test('payments can be dated up to a year ahead, by the calendar', () => {
  today(2024, 2, 29, 10)
  // 29 February has no match in 2025 and rolls over to 1 March.
  expect(singlePaymentDates()).toEqual({ minDate: new Date(2024, 1, 29, 10), maxDate: new Date(2025, 2, 1, 10) })
  // The night the clocks go forward has 23 hours.
  today(2024, 3, 30, 10)
  expect(regularPaymentDates()).toEqual({ minDate: new Date(2024, 2, 31, 10), maxDate: new Date(2025, 2, 30, 10) })
  expect(lastPaymentDates(new Date(2024, 11, 31))).toEqual({
    minDate: new Date(2025, 0, 1),
    maxDate: new Date(2074, 2, 30, 10),
  })
  expect([recentSince(true), recentSince()]).toEqual([2024, new Date(2024, 2, 1, 10)])
})

test('a savings goal ends between tomorrow and the end of the century', () => {
  today(2024, 3, 30, 10)
  const { minDate, isValid } = savingsGoalDates()
  expect(minDate).toEqual(new Date(2024, 2, 31))
  // The hour doesn't help: 23:00 today is still before tomorrow's midnight. Texts are accepted if
  // they read as dates.
  const dates = [new Date(2024, 2, 30, 23), minDate, '2100-12-31', new Date(2101, 0, 1), null, 'soon']
  expect(dates.map(isValid)).toEqual([false, true, true, false, false, false])
})

test('statements reach back 15 months, or to the day an account was opened', () => {
  const day = new Date(2024, 4, 31)
  const limit = new Date(2023, 1, 28)
  const later = new Date(2023, 5, 1)
  // Fifteen months before 31 May falls in February 2023, and the day is cut to the 28th instead of
  // rolling into March.
  expect(earliestStatementDay(day, new Date(2010, 0, 1))).toEqual(limit)
  expect(earliestStatementDay(day, null)).toEqual(limit)
  // An opening day later than the limit wins, and the same Date object comes back.
  expect(earliestStatementDay(day, later)).toBe(later)
  expect(earliestStatementDay(day, null, true)).toEqual(new Date(2022, 0, 1))
})

test('the tax year begins on 6 April', () => {
  expect(taxYearOf(new Date(2024, 3, 5, 23, 59))).toEqual([2023, 2024])
  expect(taxYearOf(new Date(2024, 3, 6))).toEqual([2024, 2025])
})

test('what reads as a date', () => {
  // A Date object can itself be invalid, so its type alone is not enough.
  expect(['2024-02-29', new Date(), 'soon', null, new Date('soon')].map(readsAsDate)).toEqual([
    true,
    true,
    false,
    false,
    false,
  ])
})
