/*
 * Claims the routes that begin with message; their controller is imported on demand.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: ['message'],
  journeys: () => [import('./message-controller')],
  ahead: 'atLogin',
}
