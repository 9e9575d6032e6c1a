/*
 * Registers the journeys for personal details, addresses, passnumber changes and authorisations
 * with the shell, loading each controller through a dynamic import when `journeys` is called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'personaldetails',
    'manageAddress',
    'changepassnumber',
    'changepassnumberconfirmation',
    'changepassnumberfailure',
    'manageauthorisationslist',
    'authorisationsdetail',
  ],
  journeys: () => [
    import('./personal-details-controller'),
    import('./manage-address-controller'),
    import('./change-passnumber-controller'),
    import('./manage-authorisations-controller'),
  ],
  ahead: 'afterLogin',
}
