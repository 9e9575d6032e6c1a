import { Component } from './component'
import { flag, value } from './fields'
import { rescueFocus } from './focus'

export type Items = readonly Component[] | (() => readonly Component[])

/** The components of a setting that may still have to make them. */
export function make(items: Items | null): readonly Component[] {
  return typeof items === 'function' ? items() : (items ?? [])
}

/** Holds components in a row, a column, or one over the other. Styles do the layout, the browser does the scrolling. */
export class Container extends Component.with({
  /** Made when the container is: `items: () => [...]` looks content texts up at the right time. */
  items: value<Items>(),
  layout: value<'vertical' | 'horizontal' | 'fit' | 'card'>('vertical'),
  /** Along the direction of the layout. */
  pack: value<'start' | 'center' | 'end' | 'justify'>('start'),
  /** Across it. */
  align: value<'start' | 'center' | 'end' | 'stretch'>('stretch'),
  scrollable: flag(false),
}) {
  readonly #held: Component[] = []

  override get children(): readonly Component[] {
    return [...super.children, ...this.#held]
  }

  /** What was put in, without the container's own fixed parts. */
  get itemList(): readonly Component[] {
    return this.#held
  }

  /** Adds at the end; a component that stands elsewhere moves here. */
  add<C extends Component>(item: C): C {
    return this.insert(this.#held.length, item)
  }

  insert<C extends Component>(index: number, item: C): C {
    if (item.parent instanceof Container) item.parent.remove(item, false)
    const area = this.areaFor(item)
    const next = this.#held.slice(index).find((other) => other.element.parentElement === area)
    area.insertBefore(item.element, next?.element ?? null)
    this.#held.splice(index, 0, item)
    this.takeIn(item)
    this.fire('add', this, item)
    return item
  }

  remove(item: Component, destroy = true): void {
    if (!this.#held.includes(item)) return
    this.forget(item)
    if (destroy) item.destroy()
    else {
      rescueFocus(item.element)
      item.element.remove()
      item.parent = null
      item.updatePainted()
    }
    this.fire('remove', this, item)
  }

  protected override forget(child: Component): void {
    const place = this.#held.indexOf(child)
    if (place >= 0) this.#held.splice(place, 1)
    else super.forget(child)
  }

  removeAll(destroy = true): void {
    for (const item of [...this.#held]) this.remove(item, destroy)
  }

  updateItems(items: Items | null): void {
    this.removeAll()
    for (const item of make(items)) this.add(item)
  }

  updateLayout(layout: string | null, old: string | null): void {
    this.swapCls(layout && `qs-${layout}`, old && `qs-${old}`, this.body)
  }

  updatePack(pack: string | null, old: string | null): void {
    this.swapCls(pack && `qs-pack-${pack}`, old && `qs-pack-${old}`, this.body)
  }

  updateAlign(align: string | null, old: string | null): void {
    this.swapCls(align && `qs-align-${align}`, old && `qs-align-${old}`, this.body)
  }

  updateScrollable(scrollable: boolean): void {
    this.body.classList.toggle('qs-scrollable', scrollable)
  }

  /** Where undocked items stand: the element a template names "body", else the container's own. */
  get body(): HTMLElement {
    return this.hasPart('body') ? this.part('body') : (this.#middle ?? this.element)
  }

  protected override get contentElement(): HTMLElement {
    return this.body
  }

  /** The element an item goes into. A template may name a "top" and a "bottom" for docked ones. */
  protected areaFor(item: Component): HTMLElement {
    const side = item.getDocked()
    if (!side) return this.body
    return this.hasPart(side) ? this.part(side) : this.#edge(side)
  }

  #middle: HTMLElement | null = null
  readonly #edges: Partial<Record<'top' | 'bottom', HTMLElement>> = {}

  #edge(side: 'top' | 'bottom'): HTMLElement {
    const known = this.#edges[side]
    if (known) return known
    if (!this.#middle && !this.hasPart('body')) this.#middle = this.#wrapContent()
    const edge = document.createElement('div')
    edge.className = 'qs-edge'
    if (side === 'top') this.element.prepend(edge)
    else this.element.append(edge)
    this.#edges[side] = edge
    return edge
  }

  /** With the first docked item, what stood in the container begins to scroll between its edges. */
  #wrapContent(): HTMLElement {
    const middle = document.createElement('div')
    middle.append(...this.element.childNodes)
    for (const cls of [...this.element.classList]) {
      if (!/^qs-(vertical|horizontal|fit|card|pack-|align-|scrollable)/.test(cls)) continue
      this.element.classList.remove(cls)
      middle.classList.add(cls)
    }
    middle.classList.add('qs-middle')
    this.element.classList.add('qs-docking')
    this.element.append(middle)
    return middle
  }
}
