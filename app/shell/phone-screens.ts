import { display } from '#framework/display'
import { Navigation, navigationHistory } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { allHadTheirTurn } from '#framework/turns'
import { BaseStartupController } from './base-startup-controller'
import { BlankView } from './blank-view'
import { SessionState } from './session-state'

/** From where the phone has opened a route, if a screen of its own was there. */
let left: Action | null = null

/**
 * A screen of the phone's goes when the phone opens a route from it, or a notification leads on. Where that brings nothing but
 * a dialog, only the blank screen below would be left after it, and so the phone's comes again.
 */
export function returnToPhoneScreens(): void {
  for (const event of ['hashchange', 'pushNotificationActioned'])
    window.addEventListener(event, leave, { capture: true })
  display.on('answered', () => {
    const isThere = left !== null && left === navigationHistory.current && !allHadTheirTurn()
    if (isThere && mayLeave(left!) && !SessionState.getHasEnded()) Navigation.redirectTo(left!.url, { again: true })
  })
}

function leave(): void {
  left = display.currentView instanceof BlankView ? navigationHistory.current : null
}

/** The phone's own questions after the login keep the member until it says that they may go on. */
const mayLeave = ({ controller }: Action) =>
  !(controller instanceof BaseStartupController && SessionState.getAuthenticated())
