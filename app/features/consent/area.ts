/*
 * Ties the consent routes to the controllers that answer them; authsuccess, for one, is the route
 * of AuthenticationSuccessController.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'custAuth',
    'custauthchallenge',
    'accountauthorisations',
    'paymentauthorisations',
    'paymentPurposeFor',
    'paymentPurposeHow',
    'paymentPurposeWarning',
    'paymentPurposeStopNow',
    'paymentPurposeTrustcall',
    'finalcheck',
    'stopnow',
    'fundsconfirmationauthorisation',
    'authsuccess',
    'consentended',
  ],
  // The imports stand inside a function, so no controller is loaded until journeys is called.
  journeys: () => [
    import('./pre-authorisation-controller'),
    import('./login-controller'),
    import('./challenge-controller'),
    import('./account-authorisation-controller'),
    import('./payment-authorisation-controller'),
    import('./funds-confirmation-controller'),
    import('./authentication-success-controller'),
    import('./consent-ended-controller'),
  ],
}
