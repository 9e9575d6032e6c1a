/*
 * Checks how statement periods are worked out and which years a mortgage's list offers. Each row
 * of the first table builds its period as the table is set up, and the shared body only compares
 * the two days as text.
 */
import { expect, test } from 'vitest'
import { date } from '#framework/formatters/dates'
import { yearOptions } from './mortgage'
import { between, monthBefore, type Period, pastMonths } from './period'

/**
 * The time without a zone makes this local midnight. A bare '2024-03-01' would be read as UTC and
 * could format as the day before.
 */
const day = (text: string) => new Date(`${text}T00:00:00`)
const days = ({ from, to }: Period) => [from, to].map((one) => date(one, 'Y-m-d'))

// Option 1 is 'Past 3 months', so 31 May aims at 31 February and is held at the last day of that
// month.
test.each<[string, Period, string, string]>([
  ['three months end on the same day', pastMonths(1, day('2023-01-01'), day('2023-05-31')), '2023-02-28', '2023-05-31'],
  ['in a leap year, too', pastMonths(1, day('2024-01-01'), day('2024-05-31')), '2024-02-29', '2024-05-31'],
  [
    'they begin no earlier than they can',
    pastMonths(1, day('2024-04-15'), day('2024-05-31')),
    '2024-04-15',
    '2024-05-31',
  ],
  [
    'the month before ends the day before',
    monthBefore(day('2024-03-31'), day('2023-01-01')),
    '2024-02-29',
    '2024-03-30',
  ],
  ['also where the clocks change', monthBefore(day('2024-04-01'), day('2024-03-15')), '2024-03-15', '2024-03-31'],
  ['days come in whatever order', between(day('2024-03-05'), day('2024-03-01')), '2024-03-01', '2024-03-05'],
])('%s', (_, period, from, to) => {
  expect(days(period)).toEqual([from, to])
})

// A mortgage from 2015 is offered nothing before 2022.
test.each([
  [2024, []],
  [2023, ['Current year', '2023']],
  [2015, ['Current year', '2023', '2022']],
  [2025, ['Current year']],
  [null, []],
])('a mortgage opened in %s has these years in 2024', (opened, texts) => {
  expect(yearOptions(2024, opened).map(({ text }) => text)).toEqual(texts)
})
