import type { Area } from '#shell/application'

export const area: Area = {
  words: ['statement', 'pendingtransaction'],
  journeys: () => [import('./statement-controller'), import('./pending-transactions-controller')],
  ahead: 'afterLogin',
}
