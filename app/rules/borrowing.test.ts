/*
 * Pins down the edges of the borrowing rules: limits for overdrafts and credit, who may go on with
 * an application, and which changes are open. The rules are pure functions of their arguments, so
 * each test is a set of inputs with the expected answers, chosen on and just beside a boundary.
 */
import { expect, test } from 'vitest'
import { OverdraftEligibilityAllowedAction, OverdraftEligibilityStatus } from '#model/enums/borrowing'
import {
  canChangeOverdraft,
  checkOverdraftLimit,
  isAboveAvailable,
  isBelowMinimum,
  isWithinLimit,
  limitDirection,
  mayApplyForOverdraft,
  raisesCreditLimit,
} from './borrowing'

const { Increase, Reduce, Remove } = OverdraftEligibilityAllowedAction

test.each([
  [500, Increase, 0, null],
  [2000, Increase, 0, 'M049'], // what is agreed already, though above the limit
  [275, Increase, 0, 'M056'],
  [1025, Increase, 0, 'M050'],
  [50, Increase, 0, 'M050'],
  [0, Increase, 0, 'M050'],
  [0, Reduce, 0, null],
  [0, Reduce, -0.01, 'M050'],
])('an overdraft of £%i (action %i, balance %d): %s', (requestedAmount, action, availableBalance, errorCode) => {
  // The order of the checks decides some rows. 2000 equals the agreed amount before the maximum is
  // looked at, and 1025 is out of range before its remainder counts. 275 is in range but leaves 25
  // when divided by 50. Reducing to 0 skips the minimum of 100 unless the balance is negative.
  const limits = { agreedAmount: 2000, modulusAmount: 50, minimumtLimit: 100, maximumLimit: 1000 }
  const result = checkOverdraftLimit({ ...limits, requestedAmount, action, availableBalance })
  expect(result).toEqual(errorCode && { errorCode })
})

test('an application can go on where only a birth date is wrong', () => {
  const { Eligible, BirthDateError, InvalidAccount } = OverdraftEligibilityStatus
  expect([mayApplyForOverdraft(Eligible, true, true), mayApplyForOverdraft(InvalidAccount, false, false)]).toEqual([
    true,
    false,
  ])
  // With both dates right there is nothing left to correct, so the same status now stops the
  // application.
  expect([mayApplyForOverdraft(BirthDateError, true, false), mayApplyForOverdraft(BirthDateError, true, true)]).toEqual(
    [true, false],
  )
})

test('an amount on the limit is neither below nor above it, and raises nothing', () => {
  const rules = [isBelowMinimum, isAboveAvailable, raisesCreditLimit, limitDirection, isWithinLimit]
  // raisesCreditLimit takes the current limit first, so here 500 is the request. That is why it
  // says true for 499.99, where limitDirection says decrease.
  const against500 = (amount: number) => rules.map((rule) => rule(amount, 500))
  expect(against500(499.99)).toEqual([true, false, true, 'decrease', true])
  expect(against500(500)).toEqual([false, false, false, 'decrease', true])
  expect(against500(500.01)).toEqual([false, true, false, 'increase', false])
})

test('an overdraft can be reduced while there is one', () => {
  const changes = [
    [Increase, 0],
    [Reduce, 0],
    [Reduce, 1],
    [Remove, 1],
  ] as const
  expect(changes.map(([action, amount]) => canChangeOverdraft(action, amount))).toEqual([true, false, true, false])
})
