import { Navigation, type NavigationOptions } from '#framework/navigation'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { isUpcoming, type Order } from './order'

// Where a payment leads.

export const HOME = 'payormovemoney'

/** Nothing of this journey is left to go back to. */
export const afresh: NavigationOptions = { clearHistory: 'controller' }

export const go = (step: string, options?: NavigationOptions) => Navigation.redirectTo(`${HOME}/${step}`, options)
export const toStart = () => Navigation.redirectTo(HOME, afresh)
export const toAccounts = () => Navigation.redirectTo('accountlist')

/** It may have gone through: the member is told to look before they try again, and where. */
export function tellUnsure(order: Order | null = null): void {
  if (!order || !isUpcoming(order)) return Navigation.redirectTo('message/M007/d/payment-timeout', afresh)
  // Within the journey, so that the upcoming payments can be closed again.
  const message = getMessage('M007', order.terms.from.AccountIndex)
  message.config.description = 'payment-timeout'
  showMessage(message)
}
