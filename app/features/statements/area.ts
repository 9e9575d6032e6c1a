/*
 * Ties the statement and savings goal route words to controllers that load when journeys is
 * called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: ['statement', 'pendingtransaction', 'savingsgoalsetup', 'changesavingsgoal'],
  journeys: () => [
    import('./statement-controller'),
    import('./pending-transactions-controller'),
    import('./savings-goal-controller'),
  ],
  ahead: 'afterLogin',
}
