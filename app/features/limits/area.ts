/*
 * Ties three route words to the two limit journeys, whose modules load when `journeys` is called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: ['amendcreditlimit', 'changecreditlimitfailure', 'manageoverdraft'],
  journeys: () => [import('./credit-limit-controller'), import('./overdraft-controller')],
  ahead: 'afterLogin',
}
