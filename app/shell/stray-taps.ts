import { display } from '#framework/display'

/** In milliseconds after the first tap, a change of screens or a dialog, and in pixels between the two taps. */
const SETTLING = 300
const SAME_PLACE = 24
/** What is tapped as a whole, since a tap may draw its inside anew; or else what the place belongs to. */
const TAPPED = 'button, a, label, [tabindex], dialog, html'

/**
 * Whoever taps twice in one place must not have tapped on what the first tap has brought there: that might be an account, or
 * a payment. Nor do they want to be asked twice, while the phone still brings its dialog.
 */
export function dropStrayTaps(): void {
  let changedAt = Number.NEGATIVE_INFINITY
  let last: { x: number; y: number; at: number; tapped: Element } | null = null
  const change = () => {
    changedAt = performance.now()
  }
  display.on('show', (_view, isNew: boolean) => isNew && change())
  display.on('dialog', change)
  window.addEventListener(
    'click',
    (event) => {
      // The keyboard and screen readers click nowhere.
      if (!event.detail) return
      // When the finger was there: what the first tap has begun may keep the second one waiting.
      const { clientX: x, clientY: y, timeStamp: at } = event
      const isStray =
        last !== null &&
        Math.hypot(x - last.x, y - last.y) < SAME_PLACE &&
        ((last.at <= changedAt && at - changedAt < SETTLING) || (at - last.at < SETTLING && !isThere(last)))
      if (!isStray) {
        last = { x, y, at, tapped: (event.target as Element).closest(TAPPED)! }
        return
      }
      event.preventDefault()
      event.stopImmediatePropagation()
    },
    { capture: true },
  )
}

/** What was tapped is neither gone nor moved, and no dialog lies over it. */
const isThere = ({ x, y, tapped }: { x: number; y: number; tapped: Element }) =>
  document.elementsFromPoint(x, y).includes(tapped)
