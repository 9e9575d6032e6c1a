import { escapeMarkup, Markup } from './markup'

/** What such a text may consist of. None of it keeps an attribute, but for where a link leads. */
const allowed = new Set(
  [
    ['P', 'DIV', 'BR', 'HR', 'H1', 'H2', 'H3', 'H4', 'H5', 'H6'],
    ['UL', 'OL', 'LI', 'TABLE', 'THEAD', 'TBODY', 'TR', 'TH', 'TD'],
    ['A', 'B', 'STRONG', 'I', 'EM', 'U', 'SUP', 'SUB'],
  ].flat(),
)
const empty = new Set(['BR', 'HR'])
/** Of any other element its words stay. These hold none. */
const wordless = new Set(['SCRIPT', 'STYLE', 'IFRAME'])
const destinations = new Set(['https:', 'http:', 'tel:'])

/**
 * Makes markup of a text that the service sends with its answers: terms, products, broadcasts, campaigns. Whoever got
 * something else into it achieves nothing.
 */
export function cleanMarkup(text: string | null | undefined): Markup {
  if (!text) return new Markup('')
  if (!/[<&]/.test(text)) return new Markup(escapeMarkup(text))
  // What stands in a template element is inert: nothing in it loads or runs.
  const holder = document.createElement('template')
  holder.innerHTML = text
  return new Markup(clean(holder.content))
}

function clean(parent: Node): string {
  let source = ''
  for (let node = parent.firstChild; node; node = node.nextSibling) {
    if (node instanceof Text) source += escapeMarkup(node.data)
    else if (node instanceof Element) source += cleanElement(node)
  }
  return source
}

function cleanElement(element: Element): string {
  const { tagName } = element
  if (wordless.has(tagName)) return ''
  if (!allowed.has(tagName)) return clean(element)
  const name = tagName.toLowerCase()
  if (empty.has(tagName)) return `<${name}>`
  if (element instanceof HTMLAnchorElement) {
    // An address that says less than all of it has no protocol here.
    if (!destinations.has(element.protocol)) return clean(element)
    return `<a href="${escapeMarkup(element.getAttribute('href')!)}">${clean(element)}</a>`
  }
  return `<${name}>${clean(element)}</${name}>`
}
