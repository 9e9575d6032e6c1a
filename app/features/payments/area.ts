/*
 * Describes the payments area to the shell as data: the words it answers to, when it is wanted,
 * and a function that imports its journeys, so this module loads none of them before that function
 * is called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    ...['payormovemoney', 'paymentshub', 'paym'],
    ...['viewpayments', 'paymentdetails', 'amendstandingorder', 'managepayment', 'getPayees', 'getPayeeDetails'],
    ...['tapstash', 'tapstashsettings'],
  ],
  journeys: () => [
    import('./pay/pay-controller'),
    import('./pay/hub-controller'),
    import('./pay/paym-contact-controller'),
    import('./payment-limits-controller'),
    import('./upcoming/upcoming-controller'),
    import('./payees/payees-controller'),
    import('./tap-stash/tap-stash-controller'),
    import('./tap-stash/settings-controller'),
  ],
  ahead: 'afterLogin',
}
