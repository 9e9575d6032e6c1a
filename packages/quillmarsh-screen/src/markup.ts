/** Text that is already markup: an icon, a content text, or what `html` composed. Everything else is only text. */
export class Markup {
  readonly source: string

  constructor(source: string) {
    this.source = source
  }

  toString(): string {
    return this.source
  }
}

export type MarkupValue = Markup | string | number | null | undefined | false | readonly MarkupValue[]

const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/**
 * Beside the usual ones, signs that turn the direction of what follows: with one in a payee's name, "£12 to Ann" after it
 * would read "nnA ot 21£". They are left out.
 */
const special = /[&<>"'\u202a-\u202e\u2066-\u2069]/g

export function escapeMarkup(text: string): string {
  // Most texts are as they are, and a long list has thousands of them.
  return text.search(special) < 0 ? text : text.replace(special, (character) => escapes[character] ?? '')
}

/** Declares one of the society's own texts to be markup. Never for what a member, a payee or another bank wrote. */
export function trustedMarkup(source: string): Markup {
  return new Markup(source)
}

/** Composes markup. Every value put in is escaped, unless it is `Markup` itself; lists are joined, absent values leave nothing. */
export function html(strings: TemplateStringsArray, ...values: readonly MarkupValue[]): Markup {
  let source = strings[0]!
  for (let index = 0; index < values.length; index++) source += sourceOf(values[index]) + strings[index + 1]!
  return new Markup(source)
}

function sourceOf(value: MarkupValue): string {
  if (typeof value === 'string') return escapeMarkup(value)
  if (value === null || value === undefined || value === false) return ''
  if (value instanceof Markup) return value.source
  if (typeof value === 'object') return value.map(sourceOf).join('')
  return escapeMarkup(String(value))
}

/** The text a reader sees in markup. */
export function textOf(markup: Markup | string): string {
  const source = String(markup)
  if (!/<|&#?\w+;/.test(source)) return source
  // What stands in a template element is inert: nothing in it loads or runs.
  const holder = document.createElement('template')
  holder.innerHTML = source
    // Browsers take "&sect" for a code even without ";", and a link's "&section=2" would lead elsewhere.
    .replace(/&(?!#?\w+;)/g, '&amp;')
    // The last word of a line doesn't run into the next one.
    .replace(/(<\/\w+>|[^\s>])(?=<(?:br|div|h\d|li|[ou]l|p)\b)/gi, '$1 ')
  return holder.content.textContent
}
