/*
 * Declares three route words and four journeys, whose modules are imported only when `journeys` is
 * called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: ['challenge', 'scachallenge', 'secureMessage'],
  journeys: () => [
    import('./challenge-controller'),
    import('./sca-challenge-controller'),
    import('./secure-message-controller'),
    import('./secure-message-management-controller'),
  ],
  ahead: 'afterLogin',
}
