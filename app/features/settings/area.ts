/*
 * Names the words of the settings routes and imports the seven journeys behind them once they are
 * asked for. A controller missing from that list is not loaded through this area.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    ...['mysettings', 'mysettingsNative'],
    ...['marketingpreference', 'marketingPreferencesForEnrolment', 'marketingPreferencesForLogin'],
    ...['quickbalancesettings', 'accountDescriptions'],
    ...['paperlessstatements', 'showErrorMessage', 'notifications'],
    ...['biometrysettings', 'activatetouchidfailure'],
  ],
  journeys: () => [
    import('./hub-controller'),
    import('./marketing-controller'),
    import('./quick-balance-controller'),
    import('./account-names-controller'),
    import('./paperless-controller'),
    import('./text-alerts-controller'),
    import('./biometry-controller'),
  ],
  ahead: 'afterLogin',
}
