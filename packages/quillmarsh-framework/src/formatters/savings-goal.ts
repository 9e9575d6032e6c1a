import { session } from '../session'
import { accessibleAmount } from './amounts'
import type { Numeric } from './reading'

/** Says how far a savings goal is; for a row of an account list (`detailed` false) only that there is one. */
export function accessibleSavingsGoalProgressBarText(
  goalReached: boolean | null,
  targetAmount: Numeric,
  todaysTarget: Numeric,
  balance: Numeric,
  targetDatePassed: boolean | null,
  detailed = true,
): string {
  if (!detailed) return 'You have a savings goal for this account'
  if (session.getStandInProcessActivated()) return ''
  if (goalReached) return `You have already hit your goal of ${accessibleAmount(targetAmount)}.`
  const progress = `Your savings goal of ${accessibleAmount(targetAmount)}, has a current balance of ${accessibleAmount(balance)}`
  return targetDatePassed ? progress : `${progress}. Today's target is ${accessibleAmount(todaysTarget)}.`
}
