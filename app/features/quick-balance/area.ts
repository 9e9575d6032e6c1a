/*
 * Ties the showQuickBalance route to its controller, which is imported on demand.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: ['showQuickBalance'],
  journeys: () => [import('./quick-balance-controller')],
  ahead: 'atLogin',
}
