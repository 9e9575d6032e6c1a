import type { Area } from '#shell/application'

export const area: Area = {
  words: ['accountlist', 'nativeaccountlist', 'cashLensNotEligible'],
  journeys: () => [import('./account-list-controller')],
  ahead: 'atLogin',
}
