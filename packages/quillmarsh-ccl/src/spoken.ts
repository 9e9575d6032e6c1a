import { html, type Markup, type MarkupValue } from '#screen/markup'
import './spoken.css'

/** What the eye reads and, where that differs, what a screen reader says in its place. */
export function shownAndSpoken(shown: MarkupValue, spoken: string | null): Markup {
  if (!spoken) return html`${shown}`
  return html`<span class="ccl-shown" aria-hidden="true">${shown}</span><span class="ccl-spoken">${spoken}</span>`
}
