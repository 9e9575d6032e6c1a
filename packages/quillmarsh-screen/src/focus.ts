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

const isShown = (element: Element) => element.getClientRects().length > 0

const isReachable = (element: HTMLElement) =>
  element.isConnected && element.matches(CONTROLS) && isShown(element) && !element.closest('[inert]')

/** Whether the focus is somewhere that a member can see. */
function isHeld(): boolean {
  const { activeElement } = document
  return activeElement !== null && activeElement !== document.body && isShown(activeElement)
}

/** The screen before may still be on its way out, with the focus in it. */
const isHeldBy = (screen: Element) =>
  isHeld() && (screen.contains(document.activeElement) || document.activeElement!.closest('dialog') !== null)

/** The latest first. */
const earlier = () => had.flatMap((one) => one.deref() ?? []).reverse()

/**
 * To be told before an element goes out of sight. If the focus is in it, and nobody gives it another place, it goes to
 * the control before, to the next one below, or back to the last one that had it: without it, whoever comes by keyboard
 * begins anew at the top. The buttons of the title bar lead away, and come last.
 */
export function rescueFocus(from: Element): void {
  const focused = document.activeElement
  if (!focused || focused === document.body || !from.contains(focused)) return
  const controls = [...(focused.closest(SCREEN) ?? document).querySelectorAll<HTMLElement>(CONTROLS)]
  // What scrolls around it can have the focus, too, but is no place to go on from.
  const near = controls.filter((one) => !one.contains(focused) && !one.closest('header'))
  const isBefore = (one: Element) => one.compareDocumentPosition(focused) & Node.DOCUMENT_POSITION_FOLLOWING
  const before = near.filter(isBefore).reverse()
  const below = near.filter((one) => !isBefore(one))
  requestAnimationFrame(() => {
    if (isHeld()) return
    const next = [...before, ...below, ...earlier(), ...controls.reverse()].find(isReachable)
    if (next) next.focus({ preventScroll: true })
    // What it was about may have been drawn anew meanwhile.
    else if (from.matches('dialog')) enterScreen(document.body)
  })
}

/**
 * On a screen that has come without the focus, the member goes on where they left it, or begins at its heading: its own,
 * or that of its title bar.
 */
export function enterScreen(screen: Element): void {
  if (isHeldBy(screen)) return
  const left = earlier().find((one) => screen.contains(one) && isReachable(one))
  if (left) return left.focus({ preventScroll: true })
  const headings = [...screen.querySelectorAll<HTMLElement>('h1')].filter(
    (one) => isShown(one) && !one.closest('[inert]'),
  )
  const heading = headings.find((one) => !one.closest('header')) ?? headings[0]
  if (heading) enterText(heading)
}

/** Leads a member to words that they can't operate. */
export function enterText(element: HTMLElement): void {
  element.tabIndex = -1
  element.focus({ preventScroll: true })
}

/** Leads a member who doesn't see the marks, or comes by keyboard, to the first entry that is wrong. */
export function enterFirstWrong(screen: Element): void {
  const marked = [...screen.querySelectorAll<HTMLElement>('[aria-invalid=true]')].find(isShown)
  const control = marked?.matches('[role=radiogroup]') ? marked.querySelector('input') : marked
  control?.focus()
}
