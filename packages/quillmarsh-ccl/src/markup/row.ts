import './row.css'
import { html, type Markup, type MarkupValue } from '#screen/markup'

/** What stands in a row: a name with a detail below it and, at the other end, a figure with a note below that. */
export interface Cells {
  /** What a screen reader says for the whole row. */
  spoken?: string
  cls?: string
  picture?: MarkupValue
  title: MarkupValue
  badge?: MarkupValue
  detail?: MarkupValue
  figure?: MarkupValue
  note?: MarkupValue
  /** In the middle of the row's height: an arrow, or a figure that stands alone. */
  end?: MarkupValue
  /** Says that a tap changes what the row shows. */
  edit?: boolean
  /** A line of its own below the others. */
  below?: MarkupValue
}

/** A row as lists, buttons and summaries show it. Only phrasing elements, so that it can stand in a button. */
export function row({ spoken, cls, picture, title, badge, detail, figure, note, end, edit, below }: Cells): Markup {
  const figures =
    (figure || note) && html`<span class="ccl-row-end">${line('figure', figure)}${line('note', note)}</span>`
  return html`<span class="ccl-row${cls && ` ${cls}`}${edit && ' ccl-row-editable'}"${label(spoken)}>${picture}<span class="ccl-row-body">
<span class="ccl-row-start"><span class="ccl-row-title"><strong class="searchable">${title}</strong>${badge && html` ${badge}`}</span>
${line('detail', detail)}</span>${figures}${end && html`<span class="ccl-row-end ccl-row-middle">${end}</span>`}${line('below', below)}</span>${edit && html`<span class="ccl-edit">Edit</span>`}</span>`
}

/** A row with something that was chosen. `hint` tells a screen reader what a tap does. */
export function editable(cells: Cells, hint = ''): Markup {
  return row({ ...cells, spoken: sentence(cells.spoken, hint), edit: true })
}

/** What something is, and below it the thing itself. */
export function captioned(caption: MarkupValue, value: MarkupValue, spoken?: string): Markup {
  return html`<span class="ccl-captioned"${label(spoken)}><span class="ccl-caption">${caption}</span>${value}</span>`
}

/** Pairs of a name and its value, side by side. */
export function details(pairs: readonly (readonly [name: string, value: MarkupValue])[]): Markup {
  return html`<dl class="ccl-details">${pairs.map(([name, value]) => html`<div><dt>${name}</dt><dd>${value}</dd></div>`)}</dl>`
}

/** Has a screen reader say this in place of what an element shows, as one phrase. */
export function label(spoken: string | null | undefined): Markup | null {
  return spoken ? html` role="text" aria-label="${spoken}"` : null
}

export const newBadge = html`<span class="ccl-badge">NEW</span>`

/** Puts parts of a sentence together, with a pause after each. */
export function sentence(...parts: readonly (string | null | undefined | false)[]): string {
  return parts
    .map((part) => (part || '').trim())
    .filter(Boolean)
    .map((part) => (/[.!?]$/.test(part) ? part : `${part}.`))
    .join(' ')
}

function line(kind: string, value: MarkupValue): Markup | null {
  return value ? html`<span class="ccl-row-${kind} searchable">${value}</span>` : null
}
