import { flag, number, text, value, wording } from './fields'
import { textOf } from './markup'
import { defaultsOf, Settable } from './settings'
import { write } from './template'

type Cls = string | readonly string[] | null

/** Something with an element, and the settings that are only written there: how it looks and what a screen reader says. */
export class Presentable extends Settable.with({
  cls: value<string | readonly string[]>(),
  /** Share of the space left in a row or column. */
  flex: number(),
  width: value<number | string>(),
  height: value<number | string>(),
  minHeight: value<number | string>(),
  html: wording(),
  role: text(),
  /** The accessible name. */
  screenReaderText: value<string | { toString(): string }>(),
  ariaHidden: flag(false),
  ariaLevel: number(),
  ariaAttributes: value<Record<string, string>>(),
}) {
  element!: HTMLElement

  // Looks

  /** Classes among a kind's defaults say what it is: one component's own come beside them. */
  updateCls(cls: Cls, old: Cls): void {
    this.swapCls(cls, old)
    const { cls: own = null } = defaultsOf(this.constructor as typeof Settable) as { cls?: Cls }
    if (own !== cls) this.swapCls(own, null)
  }

  /** The old value's classes out, the new value's in; nobody else's are touched. */
  swapCls(cls: Cls, old: Cls, element = this.element): void {
    if (old) element.classList.remove(...classesOf(old))
    if (cls) element.classList.add(...classesOf(cls))
  }

  updateFlex(flex: number | null): void {
    this.element.style.flex = flex === null ? '' : `${flex} 1 0`
  }

  updateWidth(width: number | string | null): void {
    this.element.style.width = length(width)
  }

  updateHeight(height: number | string | null): void {
    this.element.style.height = length(height)
  }

  updateMinHeight(height: number | string | null): void {
    this.element.style.minHeight = length(height)
  }

  updateHtml(html: unknown, old: unknown): void {
    if (html === null && old === null) return
    write(this.contentElement, html)
    // A heading's name sits inside, on what was just replaced.
    if (this.getScreenReaderText()) this.#label()
  }

  /** Where `html` goes. */
  protected get contentElement(): HTMLElement {
    return this.element
  }

  // Spoken words

  normaliseScreenReaderText(text: unknown): string | null {
    return text === null ? null : textOf(String(text)).trim()
  }

  updateScreenReaderText(text: string | null, old: string | null): void {
    if (text !== null || old !== null) this.#label()
  }

  updateRole(role: string | null, old: string | null): void {
    // The template may have a role of its own.
    if (role === null && old === null) return
    this.attribute('role', role || null)
    if (this.getScreenReaderText()) this.#label()
  }

  /** The element that has the accessible name now. */
  #named: HTMLElement | null = null

  /** A heading is announced by its level and read by its content, so its name sits on the element inside. */
  #label(): void {
    const text = (this.getScreenReaderText() as string | null) || null
    const own = this.labelledElement
    const inner = this.getRole() === 'heading' && own === this.element ? (own.firstElementChild as HTMLElement) : null
    const target = inner ?? own
    if (this.#named && this.#named !== target) this.#name(this.#named, null)
    this.#name(target, text)
    this.#named = target
  }

  #name(element: HTMLElement, text: string | null): void {
    this.attribute('aria-label', text, element)
    if (element !== this.labelledElement) this.attribute('role', text && 'text', element)
  }

  /** The element that carries the accessible name: the input of a field, for example. */
  protected get labelledElement(): HTMLElement {
    return this.element
  }

  updateAriaHidden(hidden: boolean): void {
    this.attribute('aria-hidden', hidden ? 'true' : null)
  }

  updateAriaLevel(level: number | null): void {
    this.attribute('aria-level', level)
  }

  updateAriaAttributes(attributes: Record<string, string> | null, old: Record<string, string> | null): void {
    for (const name of Object.keys(old ?? {})) this.attribute(`aria-${name}`, null)
    for (const [name, value] of Object.entries(attributes ?? {})) this.attribute(`aria-${name}`, value)
  }

  /** Writes an attribute, or removes it for null. */
  attribute(name: string, value: string | number | null, element: HTMLElement = this.element): void {
    if (value === null) element.removeAttribute(name)
    else element.setAttribute(name, String(value))
  }
}

const length = (value: number | string | null) =>
  value === null ? '' : typeof value === 'number' ? `${value}px` : value

const classesOf = (cls: string | readonly string[]): string[] =>
  [cls]
    .flat()
    .flatMap((one) => one.split(' '))
    .filter(Boolean)
