import './badges.css'
import { html, type Markup } from '#screen/markup'

/** Something is not as it should be. */
export const redBadge = (text: string): Markup => html`<span class="ccl-badge ccl-rednewbadge">${text}</span>`

/** Says what kind of thing it is. */
export const outlineBadge = (text: string): Markup => html`<span class="ccl-badge ccl-redoutlinebadge">${text}</span>`
