import { Reports } from '#analytics/reports'
import { closeModalsBelow } from '#ccl/component/layout/modal'
import { Titlebar } from '#ccl/component/navigation/titlebar'
import { formMask } from '#ccl/globals'
import { display } from '#framework/display'
import { locationFollows, navigationHistory } from '#framework/navigation'
import type { TabNavigation, View } from '#framework/screen'
import { Accessibility } from '#phone/accessibility'
import { enterScreen } from '#screen/focus'
import { BlankView } from './blank-view'
import { Menus } from './menus'
import { SessionState } from './session-state'
import { SessionTimers } from './session-timers'

/** Fits what lies around a screen to the one on view: the side menu, the phone's tabs, the time a member has. */
export function followDisplay(): void {
  navigationHistory.on('add', () => Reports.startPageTimer())
  // The screen that Back was to lead to has not come.
  navigationHistory.on('return', () => display.currentView && freeWayBack(display.currentView))
  display.on('show', fitTo)
  display.on('viewshown', () => {
    Accessibility.setActiveComponentToCurrentView()
    // The phone leads its screen reader to the top by itself.
    if (!Accessibility.getIsScreenReaderOn()) takeFocus()
    formMask.hide()
  })
  // Back from a dialog or a picker of the phone.
  window.addEventListener('focus', takeFocus)
  SessionState.on('authenticatedStateChanged', () => Menus.setLoggedIn(SessionState.getAuthenticated()))
}

function takeFocus(): void {
  if (display.currentView) enterScreen(display.currentView.element)
}

function fitTo(view: View, isNew: boolean): void {
  SessionTimers.setExtendedTimeout(view.getExtendedTimeout())
  const isBlank = view instanceof BlankView
  Menus.setHasMenuButton(isBlank || hasMenuButton(view))
  // Below a screen of the phone the tabs stay as they were. Nobody tells when that is closed, so it can always be opened.
  if (isBlank) locationFollows('')
  else Menus.setTabNavigation(tabsOf(view))
  if (isNew) return closeModalsBelow()
  // Nothing slides in whose end would set the member free again.
  formMask.hide()
  freeWayBack(view)
}

/** The button that leads there takes no second tap while it works on the first. */
const freeWayBack = (view: View) => titlebarOf(view)?.leftButton?.setDisabled(false)

function hasMenuButton(view: View): boolean {
  const titlebar = titlebarOf(view)
  const button = titlebar?.getRightBtn() as { handler?: unknown } | null | undefined
  return !titlebar?.getHidden() && button?.handler === 'openMenu'
}

const titlebarOf = ({ titlebar }: View) => (titlebar instanceof Titlebar ? titlebar : null)

function tabsOf(view: View): TabNavigation | null {
  const tabs = view.getTabNavigation()
  return tabs?.hideIfChild && navigationHistory.current?.controller.currentParentController ? null : tabs
}
