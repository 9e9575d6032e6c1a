import './badge.css'
import './details.css'
import './row.css'
import { html, type Markup, type MarkupValue } from '#screen/markup'
import { beginningWith } from '../spoken'

/** What stands in a row: a name with a detail below it and, at the other end, a figure with a note below that. */
export interface Cells {
  /** What a screen reader says for the whole row. */
  spoken?: string
  cls?: string
  picture?: MarkupValue
  /** What the title is an answer to. */
  caption?: MarkupValue
  title: MarkupValue
  badge?: MarkupValue
  detail?: MarkupValue
  figure?: MarkupValue
  note?: MarkupValue
  /** In the middle of the row's height: an arrow, or a figure that stands alone. */
  end?: MarkupValue
  /** Says that a tap changes what the row shows: "Edit", or in words of its own. */
  edit?: boolean | string
  /** A line of its own below the others. */
  below?: MarkupValue
}

/** A row as lists, buttons and summaries show it. Only phrasing elements, so that it can stand in a button. */
export function row({
  spoken,
  cls,
  picture,
  caption,
  title,
  badge,
  detail,
  figure,
  note,
  end,
  edit,
  below,
}: Cells): Markup {
  const figures =
    (figure || note) && html`<span class="ccl-row-end">${line('figure', figure)}${line('note', note)}</span>`
  const inLines = figures && detail && !edit
  return html`<span class="ccl-row${cls && ` ${cls}`}${edit && ' ccl-row-editable'}${caption && ' ccl-row-captioned'}"${label(spoken)}>${picture}<span class="ccl-row-body${inLines && ' ccl-row-lines'}">
<span class="ccl-row-start${!detail && ' ccl-row-alone'}">${caption && html`<span class="ccl-caption">${caption}</span>`}<span class="ccl-row-title"><strong class="searchable">${title}</strong>${badge && html` ${badge}`}</span>
${line('detail', detail)}</span>${figures}${end && html`<span class="ccl-row-end ccl-row-middle">${end}</span>`}${line('below', below)}</span>${edit && html`<span class="ccl-edit">${edit === true ? 'Edit' : edit}</span>`}</span>`
}

/**
 * What a row begins with: a drawing or the first letter of its name, on the colour that it is known by or a quiet one.
 * The colour is a value of the style sheets.
 */
export function tile(content: MarkupValue, colour?: string): Markup {
  return html`<span class="ccl-tile"${colour && html` style="background: ${colour}; color: #fff"`}>${content}</span>`
}

/** A row with something that was chosen. `hint` tells a screen reader what a tap does. */
export function editable(cells: Cells, hint?: string): Markup {
  return row({ ...cells, spoken: sentence(cells.spoken, edited(hint)), edit: true })
}

/** The word that the eye finds at the end of such a row comes before what it means. */
export const edited = (hint = ''): string => beginningWith('Edit', hint)

/** Whether there is nothing to see in it: no word, and no picture. */
export const isBlank = (value: MarkupValue): boolean => /^(\s|<(?!img|svg)[^>]*>)*$/.test(html`${value}`.source)

/** What something is, and below it the thing itself. A name without a value says nothing. */
export function captioned(caption: MarkupValue, value: MarkupValue, spoken?: string): Markup {
  if (isBlank(value)) return html``
  return html`<span class="ccl-captioned"${label(spoken)}><span class="ccl-caption">${caption}</span>${value}</span>`
}

/** Pairs of a name and its value, side by side; those that have one. */
export function details(pairs: readonly (readonly [name: MarkupValue, value: MarkupValue])[]): Markup {
  const known = pairs.filter(([, value]) => !isBlank(value))
  return html`<dl class="ccl-details">${known.map(([name, value]) => html`<div><dt>${name}</dt><dd>${value}</dd></div>`)}</dl>`
}

/** Has a screen reader say this in place of what an element shows, as one phrase. */
export function label(spoken: string | null | undefined): Markup | null {
  return spoken ? html` role="text" aria-label="${spoken}"` : null
}

/** Keeps the place of a word that is on its way: still, as long as so many letters, and as high as its line. */
export const awaited = (letters: number): Markup => html`<i class="ccl-awaited" style="width: ${letters}em"></i>`

export const newBadge = html`<span class="ccl-badge">NEW</span>`

/** Something has stopped. */
export const redBadge = (text: string): Markup => html`<span class="ccl-badge ccl-rednewbadge">${text}</span>`

/** Says what kind of thing it is. */
export const outlineBadge = (text: string): Markup => html`<span class="ccl-badge ccl-redoutlinebadge">${text}</span>`

/** What is known of several parts, such as a sort code and an account number. */
export const joined = (by: string, ...parts: readonly (string | null | undefined | false)[]) =>
  parts.filter(Boolean).join(by)

/** Puts parts of a sentence together, with a pause after each. */
export function sentence(...parts: readonly (string | null | undefined | false)[]): string {
  return parts
    .map((part) => (part || '').trim())
    .filter(Boolean)
    .map((part) => (/[.!?]$/.test(part) ? part : `${part}.`))
    .join(' ')
}

/** A number stays in one piece as long as a line has room for it. */
const isNumber = (value: MarkupValue) => typeof value === 'string' && /^[\d*][\d*\s/|-]+$/.test(value)

function line(kind: string, value: MarkupValue): Markup | null {
  if (!value) return null
  // An amount keeps its sign.
  const text = typeof value === 'string' ? value.replace(/: - /, ': -\u00a0') : value
  // What a search finds is marked in texts. Markup says itself where it has some.
  const cls = [`ccl-row-${kind}`, typeof value === 'string' && 'searchable', isNumber(value) && 'ccl-row-number']
  return html`<span class="${cls.filter(Boolean).join(' ')}">${text}</span>`
}
