import { display } from '#framework/display'

/** In milliseconds after a change of screens or a dialog, and in pixels between the two taps. */
const SETTLING = 300
const SAME_PLACE = 24

/**
 * Whoever taps twice on one screen must not have tapped on the next: that might be an account, or a payment. Nor do they
 * want to be asked twice, while the phone still brings its dialog.
 */
export function dropStrayTaps(): void {
  let changedAt = Number.NEGATIVE_INFINITY
  let last: { x: number; y: number; at: number } | null = null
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
      const now = performance.now()
      const isStray =
        last !== null &&
        last.at <= changedAt &&
        now - changedAt < SETTLING &&
        Math.hypot(event.clientX - last.x, event.clientY - last.y) < SAME_PLACE
      last = { x: event.clientX, y: event.clientY, at: isStray ? last!.at : now }
      if (!isStray) return
      event.preventDefault()
      event.stopImmediatePropagation()
    },
    { capture: true },
  )
}
