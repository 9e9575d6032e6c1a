import { Navigation, type NavigationOptions } from '#framework/navigation'

// Where a payment leads.

export const HOME = 'payormovemoney'

/** Nothing of this journey is left to go back to. */
export const afresh: NavigationOptions = { clearHistory: 'controller' }

export const go = (step: string, options?: NavigationOptions) => Navigation.redirectTo(`${HOME}/${step}`, options)
export const toStart = () => Navigation.redirectTo(HOME, afresh)
export const toAccounts = () => Navigation.redirectTo('accountlist')

/** It may have gone through: the member is told to look before they try again. */
export const tellUnsure = () => Navigation.redirectTo('message/M007/d/payment-timeout', afresh)
