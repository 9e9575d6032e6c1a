import { Mask } from '#framework/external'
import { Navigation, navigationHistory } from '#framework/navigation'
import { leaveMessage } from '#messages/effects'
import { showMessage } from '#messages/show'
import type { Component } from '#screen/component'
import { goBack, showLogOutPopup } from './back'
import { Menus } from './menus'
import { SessionState } from './session-state'

/**
 * What the standard buttons of title bars do. It belongs to the root view, where the search for a handler's name ends, so
 * every screen has these and may have its own instead.
 */
export const titlebarHandlers = {
  stepBack: (button: Component) => leaveBy(button, goBack),
  /** Where the way to the journey before is gone, it leads home: nobody is left on a message that can't be closed. */
  backToParent: (button: Component) => leaveBy(button, leaveMessage),
  openMenu: () => Menus.openMenu(),
  /** In a consent session, logging out means to abandon the consent. */
  askToLogOut: () => (SessionState.getIsCustAuth() ? showMessage('CM030') : showLogOutPopup()),
  returnToProvider: () => showMessage(SessionState.getAuthenticated() ? 'CM030' : 'CM090'),
  openTextAlerts: (button: Component) => leaveBy(button, () => startAfresh('notifications/settings')),
  openPayments: (button: Component) => leaveBy(button, () => startAfresh('paymentshub')),
  openMembership: () => Navigation.redirectTo('membershipDetails'),
}

const startAfresh = (route: string) => Navigation.redirectTo(route, { refreshController: true })

/** Takes one tap until its screen is on view again. Where the member stays after all, the screen is free at once. */
function leaveBy(button: Component, leave: () => void): void {
  const { current } = navigationHistory
  button.setDisabled(true)
  leave()
  if (navigationHistory.current !== current) return
  button.setDisabled(false)
  Mask.hideMask()
}
