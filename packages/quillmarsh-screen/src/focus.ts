/** What a member can operate, but for what would bring up the phone's keyboard. */
const CONTROLS =
  'a[href], button:enabled, select:enabled, input:is([type=radio], [type=checkbox]):enabled, [tabindex="0"]'
/** The focus stays within what is on view as a whole. */
const SCREEN = 'dialog, .qs-card > *'

/** What had the focus, the latest last. */
let had: WeakRef<HTMLElement>[] = []

document.addEventListener('focusin', ({ target }) => {
  had = [...had.filter((one) => one.deref()?.isConnected && one.deref() !== target), new WeakRef(target as HTMLElement)]
})

const isReachable = (element: HTMLElement) =>
  element.isConnected && element.matches(CONTROLS) && element.checkVisibility() && !element.closest('[inert]')

/**
 * To be told before an element goes out of sight. If the focus is in it, and nobody gives it another place, it goes to
 * the control before, or back to the last one that had it: without it, whoever comes by keyboard begins anew at the top.
 */
export function rescueFocus(from: Element): void {
  const focused = document.activeElement
  if (!focused || focused === document.body || !from.contains(focused)) return
  const controls = [...(focused.closest(SCREEN) ?? document).querySelectorAll<HTMLElement>(CONTROLS)]
  const before = controls.filter((one) => one.compareDocumentPosition(focused) & Node.DOCUMENT_POSITION_FOLLOWING)
  requestAnimationFrame(() => {
    const { activeElement } = document
    if (activeElement && activeElement !== document.body && activeElement.checkVisibility()) return
    const earlier = had.flatMap((one) => one.deref() ?? [])
    const next = [...earlier, ...before].reverse().find(isReachable)
    next?.focus({ preventScroll: true })
  })
}
