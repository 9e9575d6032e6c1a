/*
 * Checks the sums behind savings goals: what to put aside, how far a goal has come, which goals to
 * announce and what should be saved by today. The cases build their dates with one helper in local
 * time. The last test also fakes the clock, which is set back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { amountsToPutAside, newlyReachedGoals, percentOfTarget, plannedByToday } from './savings-goals'

/**
 * Takes months from 1, where Date counts them from 0: day(3, 1) is 1 March.
 */
const day = (month: number, date: number) => new Date(2026, month - 1, date)

afterEach(() => {
  vi.useRealTimers()
})

test.each([
  [day(3, 1), day(3, 7), 70, ['10.00', '70.00', '70.00']],
  [day(3, 1), day(3, 3), 30, ['10.00', '30.00', '30.00']],
  // Across the night the clocks go forward, too, a day is a day.
  [day(3, 25), day(4, 25), 320, ['10.00', '70.00', '160.00']],
])('from %s to %s with %i missing', (start, target, missing, amounts) => {
  // Only the gap between the two amounts counts. 25 March to 25 April is 32 days with both ends,
  // so 320 missing makes 10.00 a day, and it touches two months, 160.00 each. Object.values relies
  // on the order day, week, month.
  expect(Object.values(amountsToPutAside(start, target, 100, 100 + missing))).toEqual(amounts)
})

test('a share of the target, also of amounts that are texts', () => {
  // 300 of 200 would be 150 percent, and is cut to 100.
  expect([percentOfTarget(50, 200), percentOfTarget('50.00', 200), percentOfTarget(300, 200)]).toEqual([25, 25, 100])
  expect(() => percentOfTarget('some', 200)).toThrow('Invalid input, must be a number')
  // NaN passes the type checker as a number, so only the check at run time can stop it.
  expect(() => percentOfTarget(Number.NaN, 200)).toThrow()
})

test('goals that were reached and not announced yet', () => {
  const goal = (AccountIndex: number, GoalReachedIndicator = false) => ({
    AccountIndex,
    GoalReachedIndicator,
    TargetAmount: 100,
  })
  const accounts = [100, 99.99, 500, null].map((AvailableBalance, AccountIndex) => ({ AccountIndex, AvailableBalance }))
  // Balances belong to accounts 0 to 3 by position. Account 1 is a penny short, 3 has no known
  // balance and 7 isn't there at all. Account 2 comes once despite its two goals, and first,
  // because the order is that of the goals.
  expect(newlyReachedGoals([goal(2), goal(0), goal(1), goal(3), goal(7), goal(2)], accounts)).toEqual([2, 0])
  expect(newlyReachedGoals([goal(0, true)], accounts)).toEqual([])
})

test("today's target grows evenly and stops at the goal", () => {
  const saved = (today: Date) => {
    // Only Date is faked, so that real timers go on.
    vi.useFakeTimers({ toFake: ['Date'], now: today })
    return plannedByToday(day(3, 1), day(3, 10), 100, 200)
  }
  // 100 to go over 10 days is 10 a day, and the first day counts already: 110.00 on 1 March,
  // 150.00 on the 5th. After the target date the days stop at 10.
  expect([day(3, 1), day(3, 5), day(3, 10), day(5, 1)].map(saved)).toEqual(['110.00', '150.00', '200.00', '200.00'])
})
