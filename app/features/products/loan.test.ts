/*
 * Checks the arithmetic behind the loan calculator: which rates can be used, how far an amount may
 * go, and how values are rounded and stepped.
 */
import { expect, test } from 'vitest'
import { amountsOf, bringInto, LOAN, readTiers, stepFrom } from './loan'

const tier = (floor: string, ceiling: string, rate: unknown = '6.9') => ({ floor, ceiling, rate })

test.each([
  ['rates', JSON.stringify([tier('1000', '7499')]), true],
  ['line breaks among them', `[<br/>${JSON.stringify(tier('1000', ''))}]`, true],
  ['a rate that is a number', JSON.stringify([tier('1000', '7499'), tier('7500', '', 6.9)]), false],
  ['a blank floor', JSON.stringify([tier(' ', '7499')]), false],
  ['something else', '{"floor":"1000"}', false],
  ['nothing', null, false],
])('a loan with %s can be calculated: %s', (_, rates, can) => {
  expect(readTiers(rates) !== null).toBe(can)
})

// Tiers may come in any order. A floor or ceiling that is no number is passed over, so 'from'
// gives 1000 and a blank ceiling 50000.
test.each([
  [[tier('7500', '25000'), tier('1000', '7499')], 1000, 25_000],
  [[tier('from', '9000')], 1000, 9000],
  [[tier('2000', '')], 2000, 50_000],
  [[], 1000, 50_000],
])('tiers say how much can be borrowed', (tiers, min, max) => {
  expect(amountsOf(tiers as never)).toEqual({ min, max })
})

// 7525 is 150.5 fifties, and the half goes up to 151.
test.each([
  [7525, 7550],
  [60_000, 25_000],
  [200, 1000],
])('£%s becomes £%s', (typed, amount) => {
  expect(bringInto({ min: 1000, max: 25_000 }, typed, 50)).toBe(amount)
})

// 7625 lies halfway and rounds to 7750, which is already the step up; down has to go on to 7500.
test.each([
  [7550, 250, 7750, 7500],
  [7625, 250, 7750, 7500],
  [37, 3, 39, 36],
  [36, 3, 39, 33],
])('from %s in steps of %s it goes up to %s and down to %s', (value, step, up, down) => {
  expect([stepFrom(value, step, 1), stepFrom(value, step, -1)]).toEqual([up, down])
  expect(bringInto(LOAN.terms, 37)).toBe(37)
})
