import type { ValueOf } from './value-of'

/** The pleasant moments after which a member may be asked to rate the application. */
export const FeedbackJourney = {
  AccountOverview: 0,
  SavingsGoal: 1,
  PaymentSuccess: 2,
} as const
export type FeedbackJourney = ValueOf<typeof FeedbackJourney>
