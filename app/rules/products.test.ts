/*
 * Checks how rates, durations, statuses and loan costs are put into words or figures, and how a
 * rate is found in tiers kept as edited text. The expected values are written out in full, so
 * wording and decimals count as much as the numbers.
 */
import { expect, test } from 'vitest'
import {
  applicationStatusText,
  loanCosts,
  membershipDuration,
  rateForAmount,
  readEditedJson,
  roundTo,
  savingsRateText,
} from './products'

const product = (aer: [number, number], gross: [number, number]) => ({
  MinimumAerInterestRate: aer[0],
  MaximumAerInterestRate: aer[1],
  MinimumGrossInterestRate: gross[0],
  MaximumGrossInterestRate: gross[1],
  MinimumNetInterestRate: 1,
  MaximumNetInterestRate: 1,
  SummaryRateInformation: '<b>{InterestRateDetails}</b>',
  MoreInformation: '{AerInterestRate}, {GrossInterestRate}, {NetInterestRate}, {AerInterestRate}',
})

// Equal limits give a single rate, different ones a range. When the gross and AER rates agree they
// share one figure; otherwise the gross or tax-free rate follows in brackets.
test.each([
  ['Saver', product([2, 2], [2, 2]), '2.00% gross p.a./AER'],
  ['CashIsa', product([2, 2], [2, 2]), '2.00% AER tax-free'],
  ['Saver', product([2, 3], [1.9, 2.9]), '2.00% to 3.00% AER (1.90% to 2.90% gross p.a.)'],
  ['CashIsa', product([2, 2], [1.9, 1.9]), '2.00% AER (1.90% tax-free)'],
])('the rates of a %s', (type, savings, rates) => {
  expect(String(savingsRateText('ProductList', savings, type))).toBe(`<b>${rates}</b>`)
})

test('the rates in the details', () => {
  const savings = product([2, 3], [1.9, 1.9])
  // The placeholder for the AER rate occurs twice in the text, and both must be filled.
  expect(String(savingsRateText('MoreDetails', savings, 'Saver'))).toBe('2.00% to 3.00%, 1.90%, 1.00%, 2.00% to 3.00%')
  expect(String(savingsRateText('MoreDetails', { ...savings, MoreInformation: null }, 'Saver'))).toBe('')
})

// Leading zero units are left out, but months stay between years and days even at 0. Beyond 20
// years the exact length is dropped.
test.each([
  [0, 0, 5, '<b>5 days</b>'],
  [0, 1, 1, '<b>1 month</b> and <b>1 day</b>'],
  [2, 0, 1, '<b>2 years</b>, <b>0 months</b> and <b>1 day</b>'],
  [25, 3, 4, 'over <b>20 years</b>'],
])('a member for %i years, %i months and %i days', (years, months, days, duration) => {
  expect(String(membershipDuration(years, months, days))).toBe(`You've been a member for ${duration}`)
})

test('the status of an application', () => {
  expect([0, 1, 2, 3, -1, 4].map(applicationStatusText)).toEqual([
    'Incomplete',
    'Complete',
    'Cancelled',
    'Submitted',
    '',
    '',
  ])
})

test('halves are rounded upwards', () => {
  const rounded = [
    [2.5, 0],
    [-2.5, 0],
    [0.125, 2],
    [1234.5, -1],
  ] as const
  // Upwards means towards the larger number, so -2.5 becomes -2. A negative number of places
  // rounds to a whole number, not to tens.
  expect(rounded.map(([value, places]) => roundTo(value, places))).toEqual([3, -2, 0.13, 1235])
})

test('what a loan costs', () => {
  // The total is the rounded repayment times the months: 307.36 × 36 = 11064.96.
  expect(loanCosts('6.9', 10000, 36)).toEqual({
    interestRate: '6.9',
    amount: 10000,
    duration: 36,
    monthlyRepayment: '307.36',
    totalRepayable: '11064.96',
  })
  // Without interest the amount is simply divided, 1200 / 12; the usual annuity formula would
  // divide by zero here.
  expect(loanCosts(0, 1200, 12).monthlyRepayment).toBe('100.00')
})

test('the rate of the tier that an amount reaches', () => {
  // The tiers are out of order and their floors are texts, so the highest floor reached has to be
  // found by number: 999 gets the tier of 500, and 100 reaches none.
  const tiers = readEditedJson(
    '[{"floor":"500","rate":"3"},<br />{"floor":"1000","rate":"2"},<BR>{"floor":"250","rate":"4"}]',
  )
  const rates = [100, 250, 999, 5000].map((amount) => rateForAmount(tiers as { floor: string; rate: string }[], amount))
  expect(rates).toEqual([null, '4', '3', '2'])
  // Nothing but a line break, null and text that isn't JSON each give null, not an error.
  expect([readEditedJson('<br>'), readEditedJson(null), readEditedJson('soon')]).toEqual([null, null, null])
})
