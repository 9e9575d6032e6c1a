/*
 * Tests how savings goals are shown and announced. A table of cases runs one account and its goals
 * through itemsFor and looks at the progress bar; a second test follows a series of announcements
 * through one session, where each step builds on the ones before. Dialogs, mask, crash log and
 * state tracking are replaced, so no real phone is needed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { Dialogs, Mask } from '#framework/external'
import { playService } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { AccountModel } from '#model/accounts/account'
import { SavingsGoalModel } from '#model/accounts/savings-goal'
import { CrashLog } from '#phone/external'
import { SavingsGoals } from './savings-goals'

const alert = vi.fn()
Object.assign(Dialogs, { alert })
Object.assign(Mask, { hideMask: () => {} })
Object.assign(CrashLog, { log: () => {} })
vi.spyOn(Reports, 'trackState').mockReturnValue()

beforeEach(() => void alert.mockReset())

/**
 * Midnight of a day counted from today. The Date constructor carries a day past the end of a month
 * into the next one.
 */
const day = (offset: number) => {
  const date = new Date()
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + offset)
}
/**
 * Runs from four days ago to five days ahead, ten days with both ends counted. Today is the fifth,
 * so half of the target of 100 is due: 50.
 */
const goal = (values: object) =>
  new SavingsGoalModel({
    AccountIndex: 1,
    StartAmount: 0,
    StartDate: day(-4),
    TargetAmount: 100,
    TargetDate: day(5),
    GoalReachedIndicator: false,
    ...values,
  })

test.each<[string, SavingsGoalModel[] | null, number | null, object | null]>([
  ['half way', [goal({})], 30, { balance: 30, todaysTarget: 50, target: 100, isTargetDatePassed: false }],
  ['on its last day', [goal({ TargetDate: day(0) })], 30, { todaysTarget: 100, isTargetDatePassed: false }],
  ['too late', [goal({ TargetDate: day(-1) })], 30, { todaysTarget: 100, isTargetDatePassed: true }],
  ['reached, whatever is left', [goal({ GoalReachedIndicator: true })], 5, { balance: 100, target: 100 }],
  ['of another account', [goal({ AccountIndex: 2 })], 30, null],
  ['that could not be loaded', null, 30, null],
  ['without a balance', [goal({})], null, null],
])('a goal %s', (_, goals, AvailableBalance, progress) => {
  // The account has to be eligible, or its progress would be null in each case for that reason
  // alone.
  const account = new AccountModel({ AccountIndex: 1, AvailableBalance, IsSavingsGoalEligible: true })
  const [item] = SavingsGoals.itemsFor([account], goals)
  if (progress) expect(item!.progressBarValues).toMatchObject(progress)
  else expect(item!.progressBarValues).toBeNull()
})

test('each reached goal is announced once in a login', () => {
  const sent = playService()
  const announce = (...indexes: number[]) => {
    SavingsGoals.showGoalReachedMessage(indexes, 3)
    // Presses the button of the last alert, whose second argument is the callback. Without this
    // the goals would not be marked as announced. Where no alert came up, there is no last call
    // and nothing happens.
    alert.mock.lastCall?.[1]()
    // Counts the alerts and empties the list in one go, so that the next step counts from zero.
    return alert.mock.calls.splice(0).length
  }
  expect(announce(1)).toBe(1)
  expect(announce(1, 2)).toBe(1)
  expect(announce(2)).toBe(0)
  expect(announce(1)).toBe(0)
  expect(session.getSGReachedAccountIndexes()).toEqual([1, 2])
  // The second request names only account 2, as 1 had been reported before.
  expect(sent.map(({ body }) => body)).toEqual(
    [1, 2].map((index) => expect.stringContaining(`goalReachedAccountsIndex=${index}`)),
  )
  // While a call runs, Back does nothing, in the next file either.
  for (const request of sent) request.answer({ Success: true, Data: null })
})
