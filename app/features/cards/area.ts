/*
 * Ties the words of the card features to their controllers, which are imported dynamically and so
 * not requested before journeys is called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'cardlist',
    'loststolencards',
    'requestBalanceTransfer',
    'balanceTransferPreConfirm',
    'balanceTransferConfirmation',
    'balanceTransferFailure',
    'creditlimitnotification',
  ],
  journeys: () => [
    import('./card-list-controller'),
    import('./lost-stolen-cards-controller'),
    import('./credit-card-servicing-controller'),
    import('./credit-limit-notification-controller'),
  ],
  ahead: 'afterLogin',
}
