import { ADBHelper } from '#analytics/adb-helper'
import { closeModalsBelow } from '#ccl/component/layout/modal'
import { Titlebar } from '#ccl/component/navigation/titlebar'
import { formMask } from '#ccl/globals'
import { display } from '#framework/display'
import { navigationHistory } from '#framework/navigation'
import type { TabNavigation, View } from '#framework/screen'
import { AccessibilityHelper } from '#phone/accessibility-helper'
import { enterScreen } from '#screen/focus'
import { AuthenticatedHelper } from './authenticated-helper'
import { BlankView } from './blank-view'
import { RootViewHelper } from './root-view-helper'
import { TimeoutHelper } from './timeout-helper'

/** Fits what lies around a screen to the one on view: the side menu, the phone's tabs, the time a member has. */
export function followDisplay(): void {
  navigationHistory.on('add', () => ADBHelper.startPageTimer())
  display.on('show', fitTo)
  display.on('viewshown', () => {
    AccessibilityHelper.setActiveComponentToCurrentView()
    // The phone leads its screen reader to the top by itself.
    if (!AccessibilityHelper.getIsScreenReaderOn()) takeFocus()
    formMask.hide()
  })
  // Back from a dialog or a picker of the phone.
  window.addEventListener('focus', takeFocus)
  AuthenticatedHelper.on('authenticatedStateChanged', () =>
    RootViewHelper.setLoggedIn(AuthenticatedHelper.getAuthenticated()),
  )
}

function takeFocus(): void {
  if (display.currentView) enterScreen(display.currentView.element)
}

function fitTo(view: View, isNew: boolean): void {
  TimeoutHelper.setExtendedTimeout(view.getExtendedTimeout())
  const isBlank = view instanceof BlankView
  RootViewHelper.setHasMenuButton(isBlank || hasMenuButton(view))
  // Below a screen of the phone the tabs stay as they were.
  if (!isBlank) RootViewHelper.setTabNavigation(tabsOf(view))
  if (isNew) return closeModalsBelow()
  // Nothing slides in whose end would set the member free again.
  formMask.hide()
  titlebarOf(view)?.leftButton?.setDisabled(false)
}

function hasMenuButton(view: View): boolean {
  const titlebar = titlebarOf(view)
  const button = titlebar?.getRightBtn() as { handler?: unknown } | null | undefined
  return !titlebar?.getHidden() && button?.handler === 'BaseViewController_Menu'
}

const titlebarOf = ({ titlebar }: View) => (titlebar instanceof Titlebar ? titlebar : null)

function tabsOf(view: View): TabNavigation | null {
  const tabs = view.getTabNavigation()
  return tabs?.hideIfChild && navigationHistory.current?.controller.currentParentController ? null : tabs
}
