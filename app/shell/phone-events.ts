import { dismissTopModal } from '#ccl/component/layout/modal'
import { navigationHistory } from '#framework/navigation'
import { isAndroid } from '#framework/platform'
import { Accessibility } from '#phone/accessibility'
import { LoadingIndicator } from '#phone/loading-indicator'
import { qmPlugins } from '#phone/plugins'
import { app } from './application'
import { goBack } from './back'
import { Menus } from './menus'

/** Listens to what the phone tells of itself and of the member's hardware buttons. */
export function followPhone(): void {
  document.addEventListener('backbutton', answerBackButton)
  for (const event of ['showkeyboard', 'hidekeyboard']) document.addEventListener(event, () => app.fire(event))
  if (isAndroid()) {
    qmPlugins.keyboard.onKeyboardVisibleChange(({ open }) => {
      document.dispatchEvent(new Event(open ? 'showkeyboard' : 'hidekeyboard'))
    })
  }
  // Captured, because phones differ in whether they tell the window or the document.
  window.addEventListener('screenreaderstatuschanged', followScreenReader, { capture: true })
}

function followScreenReader(event: Event): void {
  const { isScreenReaderRunning } = event as Event & { isScreenReaderRunning: boolean }
  Accessibility.setIsScreenReaderOn(isScreenReaderRunning)
  app.fire('screenreaderstatuschanged', isScreenReaderRunning)
}

/** Back closes what lies on top; then, unless a call is running, the journey on view may answer it. */
function answerBackButton(event: Event): void {
  if (dismissTopModal()) return
  Menus.menuIsOpen((isOpen) => {
    if (isOpen) Menus.closeMenu()
    else if (LoadingIndicator.getIndicator()) return
    else if (!navigationHistory.current?.controller.customHandleBackButton(event)) goBack()
  })
}
