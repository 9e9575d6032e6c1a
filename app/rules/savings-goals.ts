import { dayDifference, monthDifference } from '#framework/calendar'
import { convert } from '#screen/kinds'

/** What to put aside each day, week and month to reach a goal in time. A goal that ends within a week has a shorter week. (BABR2070) */
export function amountsToPutAside(start: Date, target: Date, currentAmount: number, targetAmount: number) {
  const days = dayDifference(start, target) + 1
  const months = monthDifference(start, target) + 1
  const missing = targetAmount - currentAmount
  return {
    dailyAmountRounded: (missing / days).toFixed(2),
    weeklyAmountRounded: ((missing / days) * Math.min(days, 7)).toFixed(2),
    monthlyAmountRounded: (missing / months).toFixed(2),
  }
}

/** A value in percent of its target, at most 100. Amounts may come as text. (BABR2071) */
export function percentOfTarget(value: number | string, target: number | string): number {
  const [part, whole] = [convert.decimal(value), convert.decimal(target)]
  if (part === null || whole === null || Number.isNaN(part + whole)) throw new Error('Invalid input, must be a number')
  return Math.min((100 * part) / whole, 100)
}

/** Whether an account has a savings goal. (BABR2082) */
export const hasSavingsGoal = (goal: unknown): boolean => Boolean(goal)

interface Goal {
  AccountIndex: number
  TargetAmount: number
  GoalReachedIndicator: boolean
}

/** The accounts whose goal was reached and not yet announced. (BABR2083) */
export function newlyReachedGoals(
  goals: readonly Goal[],
  accounts: readonly { AccountIndex: number; AvailableBalance: number | null }[],
): number[] {
  const balances = new Map(accounts.map((account) => [account.AccountIndex, account.AvailableBalance]))
  const reached = goals.filter((goal) => {
    const balance = balances.get(goal.AccountIndex) ?? null
    return balance !== null && balance >= goal.TargetAmount && !goal.GoalReachedIndicator
  })
  return [...new Set(reached.map((goal) => goal.AccountIndex))]
}

/** What should have been saved by today, had it grown by the same amount every day. (BABR2085) */
export function plannedByToday(start: Date, target: Date, startAmount: number | null, targetAmount: number): string {
  const now = new Date()
  const from = startAmount ?? 0
  const perDay = (targetAmount - from) / (dayDifference(start, target) + 1)
  const days = dayDifference(start, now < target ? now : target) + 1
  return (days * perDay + from).toFixed(2)
}
