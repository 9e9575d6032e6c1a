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
  readonly refs: readonly Place[]
  readonly shows: readonly Place[]
  readonly when: readonly Place[]
}

const compiled = new WeakMap<Markup, Template>()

export function compileTemplate(markup: Markup): Template {
  const known = compiled.get(markup)
  if (known) return known
  const holder = document.createElement('template')
  holder.innerHTML = markup.source.trim()
  const root = holder.content.firstElementChild as HTMLElement
  const places = (attribute: string): Place[] =>
    [root, ...root.querySelectorAll(`[${attribute}]`)]
      .filter((element) => element.hasAttribute(attribute))
      .map((element) => {
        const place = { path: pathTo(element, root), name: element.getAttribute(attribute)! }
        element.removeAttribute(attribute)
        return place
      })
  const template = { root, refs: places('ref'), shows: places('shows'), when: places('when') }
  compiled.set(markup, template)
  return template
}

function pathTo(element: Element, root: Element): number[] {
  const path: number[] = []
  for (let at = element; at !== root; at = at.parentElement!) path.unshift([...at.parentElement!.children].indexOf(at))
  return path
}

export function follow(path: readonly number[], root: HTMLElement): HTMLElement {
  return path.reduce((at, index) => at.children[index]!, root as Element) as HTMLElement
}

/** Puts wording into an element, text as text, and hides the element while there is none. */
export function fill(element: HTMLElement, wording: unknown): void {
  if (wording instanceof MarkupText) element.innerHTML = wording.source
  else element.textContent = wording === null ? '' : String(wording)
  element.hidden = wording === null || String(wording) === ''
}
