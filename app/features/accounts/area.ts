/*
 * Tells the application which route words belong to the accounts and imports their four
 * controllers dynamically when journeys is called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'accountlist',
    'nativeaccountlist',
    'cashLensNotEligible',
    'interesthistory',
    'interestandtax',
    'isatransferin',
  ],
  journeys: () => [
    import('./account-list-controller'),
    import('./interest-rate-history-controller'),
    import('./interest-tax-paid-controller'),
    import('./isa-transfer-in-controller'),
  ],
  ahead: 'atLogin',
}
