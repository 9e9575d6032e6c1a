import { rescueFocus } from './focus'
import { Markup } from './markup'

interface Place {
  /** Child positions from the root down to the element. */
  path: number[]
  name: string
}

/**
 * The small tree of elements a component begins with, written as markup. Attributes say what the elements are for:
 * `ref="button"` names one, `shows="title"` fills it with a setting (and hides it while that is empty),
 * `when="expanded"` shows it only while a setting is true. The rest is as it looks while no setting has a value.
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
  for (const element of holder.querySelectorAll<HTMLElement>('[shows], [when]')) element.hidden = true
  const template = {
    root,
    ref: findPlaces('ref', root),
    shows: findPlaces('shows', root),
    when: findPlaces('when', root),
  }
  compiled.set(markup, template)
  return template
}

function findPlaces(purpose: string, root: HTMLElement): Place[] {
  return [...root.parentElement!.querySelectorAll(`[${purpose}]`)].map((element) => {
    const name = element.getAttribute(purpose)!
    element.removeAttribute(purpose)
    return { path: pathTo(element, root), name }
  })
}

function pathTo(element: Element, root: Element): number[] {
  if (element === root) return []
  const { parentElement: parent } = element
  return [...pathTo(parent!, root), [...parent!.children].indexOf(element)]
}

export function follow(path: readonly number[], root: HTMLElement): HTMLElement {
  let at: Element = root
  for (const index of path) {
    at = at.firstElementChild!
    for (let place = 0; place < index; place++) at = at.nextElementSibling!
  }
  return at as HTMLElement
}

/** Puts wording into an element: markup as markup, and anything else as text. */
export function write(element: Element, wording: unknown): void {
  if (wording instanceof Markup) element.innerHTML = wording.source
  else element.textContent = wording === null ? '' : String(wording)
}

/** The same, and hides the element while there is none. */
export function fill(element: HTMLElement, wording: unknown): void {
  write(element, wording)
  reveal(element, wording !== null && String(wording) !== '')
}

export function reveal(element: HTMLElement, shown: unknown): void {
  if (!shown) rescueFocus(element)
  element.hidden = !shown
}
