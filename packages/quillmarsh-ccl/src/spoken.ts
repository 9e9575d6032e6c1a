import { html, type Markup, type MarkupValue } from '#screen/markup'
import './spoken.css'

/** What the eye reads and, where that differs, what a screen reader says in its place. */
export function shownAndSpoken(shown: MarkupValue, spoken: string | null): Markup {
  if (!spoken) return html`${shown}`
  return html`<span class="ccl-shown" aria-hidden="true">${shown}</span><span class="ccl-spoken">${spoken}</span>`
}

/** Whoever taps by voice says what they read, so that comes before anything else that is said. */
export function beginningWith(shown: string, spoken: string): string {
  return spoken.toLowerCase().startsWith(shown.toLowerCase()) ? spoken : `${shown}. ${spoken}`.trim()
}

/**
 * For rows that are only read: what is said for them takes the place of what they show. Buttons and iPhones keep to the
 * label; Android would read the bare figures, an account number as millions.
 */
export function sayInPlace(rows: Element): void {
  for (const row of rows.querySelectorAll('[role=text][aria-label]')) {
    // A number to call stays within reach.
    if (!row.childElementCount || row.querySelector('a, button')) continue
    for (const cell of row.children) cell.ariaHidden = 'true'
    const words = document.createElement('span')
    words.className = 'ccl-spoken'
    words.textContent = row.ariaLabel
    row.append(words)
  }
}
