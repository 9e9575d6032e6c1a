import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    ...['payormovemoney', 'paymentshub', 'paym', 'help'],
    ...['viewpayments', 'paymentdetails', 'amendstandingorder', 'managepayment', 'getPayees', 'getPayeeDetails'],
  ],
  journeys: () => [
    import('./pay/pay-controller'),
    import('./pay/hub-controller'),
    import('./pay/paym-contact-controller'),
    import('./pay/help-controller'),
    import('./upcoming/upcoming-controller'),
    import('./payees/payees-controller'),
  ],
  ahead: 'afterLogin',
}
