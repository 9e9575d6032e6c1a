/*
 * Ties the route beginnings of this area to the controllers behind them, which load by dynamic
 * import once journeys is called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'enrolment',
    'enteraccountdetails',
    'getstarted',
    'identifyCustomer',
    'productList',
    'registration',
    'startRegistrationFromNative',
  ],
  journeys: () => [
    import('./enrolment-controller'),
    import('./identify-customer-controller'),
    import('./registration-controller'),
    import('./welcome-controller'),
  ],
}
