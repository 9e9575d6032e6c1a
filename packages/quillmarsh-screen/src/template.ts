import { type Markup, Markup as MarkupText } from './markup'

interface Place {
  /** Child positions from the root down to the element. */
  path: number[]
  name: string
}

/**
 * The small tree of elements a component begins with, written as markup. Attributes say what the elements are for:
 * `ref="button"` names one, `shows="title"` fills it with a setting (and hides it while that is empty),
 * `when="expanded"` shows it only while a setting is true.
 */
export interface Template {
  readonly root: HTMLElement
  readonly ref: Place[]
  readonly shows: Place[]
  readonly when: Place[]
}

const compiled = new WeakMap<Markup, Template>()

export function compileTemplate(markup: Markup): Template {
  const known = compiled.get(markup)
  if (known) return known
  // In the page's own document: what is copied from here then need not change documents.
  const holder = document.createElement('div')
  holder.innerHTML = markup.source.trim()
  const root = holder.firstElementChild as HTMLElement
  const template: Template = { root, ref: [], shows: [], when: [] }
  findPlaces(template, root, [])
  compiled.set(markup, template)
  return template
}

function findPlaces(template: Template, element: Element, path: number[]): void {
  for (const purpose of ['ref', 'shows', 'when'] as const) {
    const name = element.getAttribute(purpose)
    if (name === null) continue
    template[purpose].push({ path, name })
    element.removeAttribute(purpose)
  }
  ;[...element.children].forEach((child, place) => findPlaces(template, child, [...path, place]))
}

export function follow(path: readonly number[], root: HTMLElement): HTMLElement {
  let at: Element = root
  for (const index of path) {
    at = at.firstElementChild!
    for (let place = 0; place < index; place++) at = at.nextElementSibling!
  }
  return at as HTMLElement
}

/** Puts wording into an element, text as text, and hides the element while there is none. */
export function fill(element: HTMLElement, wording: unknown): void {
  if (wording instanceof MarkupText) element.innerHTML = wording.source
  else element.textContent = wording === null ? '' : String(wording)
  element.hidden = wording === null || String(wording) === ''
}
