/*
 * Works out the daily, weekly and monthly sums that reach a goal from today's balance, and words
 * them for screen readers.
 */
import { accessibleAmount } from '#framework/formatters/amounts'
import { amountsToPutAside } from '#rules/savings-goals'

/** What is to be saved to reach a goal in time. */
export type Plan = [daily: number, weekly: number, monthly: number]

export function planFor(target: number, date: Date, balance: number): Plan {
  const plan = amountsToPutAside(new Date(), date, balance, target)
  return [Number(plan.dailyAmountRounded), Number(plan.weeklyAmountRounded), Number(plan.monthlyAmountRounded)]
}

export function sayPlan(plan: Plan): string {
  // Relies on the order of Plan: daily, weekly, monthly.
  const [daily, weekly, monthly] = plan.map((one) => accessibleAmount(one))
  return `daily ${daily} weekly ${weekly} monthly ${monthly}`
}
