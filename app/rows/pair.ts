import './pair.css'
import { isBlank, label } from '#ccl/markup/row'
import { html, type Markup, type MarkupValue } from '#screen/markup'

export interface Pair {
  /** What a screen reader says for both. */
  spoken?: string | null
  cls?: string
  name: MarkupValue
  value: MarkupValue
  /** Smaller, below the value. */
  note?: MarkupValue
  /** A line of its own below both. */
  below?: MarkupValue
}

/** An amount, a date or a reference ends no line at its strokes. */
const isWord = (value: MarkupValue) => typeof value === 'string' && !/\s/.test(value)

/** What something is and, at the other end of the line, the thing itself. A name without a value says nothing. */
export function pair({ spoken, cls, name, value, note, below }: Pair): Markup {
  if (isBlank([value, note, below])) return html``
  return html`<span class="pair${cls && ` ${cls}`}"${label(spoken)}>${name && html`<span class="pair-name">${name}</span>`}
<strong class="pair-value${isWord(value) && ' pair-word'}">${value}${note && html`<small>${note}</small>`}</strong>
${below && html`<span class="pair-below">${below}</span>`}</span>`
}
