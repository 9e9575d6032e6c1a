import {
  OverdraftEligibilityAllowedAction as Action,
  OverdraftEligibilityStatus as Status,
} from '#model/enums/borrowing'

/** Whether a member may go on with an overdraft application. Birth dates that are wrong can still be put right. (BABR0387) */
export function mayApplyForOverdraft(status: number, birthDateValid: boolean, jointBirthDateValid: boolean): boolean {
  return status === Status.Eligible || (status === Status.BirthDateError && !(birthDateValid && jointBirthDateValid))
}

export interface LimitRequest {
  requestedAmount: number
  agreedAmount: number
  modulusAmount: number
  minimumtLimit: number
  maximumLimit: number
}

interface OverdraftRequest extends LimitRequest {
  action: number
  availableBalance: number | null
}

type LimitFault = { errorCode: 'M049' | 'M050' | 'M056' }

/** What is wrong with a requested limit, as a message, or null. */
export function checkLimit(request: LimitRequest): LimitFault | null {
  const { requestedAmount: amount } = request
  if (amount === request.agreedAmount) return { errorCode: 'M049' }
  if (amount > request.maximumLimit || amount < request.minimumtLimit) return { errorCode: 'M050' }
  return amount % request.modulusAmount === 0 ? null : { errorCode: 'M056' }
}

/** The same for an overdraft, which can be given up altogether unless it is in use. (BABR0406) */
export function checkOverdraftLimit(request: OverdraftRequest): LimitFault | null {
  const { requestedAmount, agreedAmount, action, availableBalance } = request
  const isGivenUp = action === Action.Reduce && requestedAmount === 0 && agreedAmount !== 0
  if (!isGivenUp) return checkLimit(request)
  return (availableBalance ?? 0) < 0 ? { errorCode: 'M050' } : null
}

/** Whether an overdraft can be changed that way. (BABR1518) */
export function canChangeOverdraft(action: number, amount: number): boolean {
  return action === Action.Increase || (action === Action.Reduce && amount > 0)
}

/** Whether an amount lies below the least that can be transferred. (BABR0395) */
export const isBelowMinimum = (amount: number, minimum: number): boolean => amount < minimum

/** Whether an amount lies above what is available. (BABR0396) */
export const isAboveAvailable = (amount: number, available: number): boolean => amount > available

/** Whether a request raises the credit limit. (BABR2100) */
export const raisesCreditLimit = (currentLimit: number, requestedLimit: number): boolean =>
  requestedLimit > currentLimit

/** Which way a limit is to change. (BABR2282) */
export const limitDirection = (requested: number, current: number): 'increase' | 'decrease' =>
  requested > current ? 'increase' : 'decrease'

/** Whether an amount can be had under a limit. (BABR2283) */
export const isWithinLimit = (amount: number, limit: number): boolean => amount <= limit
