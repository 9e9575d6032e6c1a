import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    ...['mysettings', 'mysettingsNative'],
    ...['marketingpreference', 'marketingPreferencesForEnrolment', 'marketingPreferencesForLogin'],
  ],
  journeys: () => [import('./hub-controller'), import('./marketing-controller')],
  ahead: 'afterLogin',
}
