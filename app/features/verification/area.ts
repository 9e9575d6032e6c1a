import type { Area } from '#shell/application'

export const area: Area = {
  words: ['challenge', 'scachallenge'],
  journeys: () => [import('./challenge-controller'), import('./sca-challenge-controller')],
  ahead: 'afterLogin',
}
