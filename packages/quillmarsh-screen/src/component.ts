import './screen.css'
import type { Handler, ListenOptions } from './events'
import { flag, number, text, value, wording } from './fields'
import { html, textOf } from './markup'
import { defaultsOf, Settable } from './settings'
import { compileTemplate, fill, follow } from './template'
import { type ViewportSize, viewport } from './viewport'

/** An operation of the nearest view controller by its name, or a function. */
export type Action = string | Handler

interface ElementListener {
  handler: Action
  /** The name of an inner element that fires the event. */
  element?: string
  /** Only for events on an element that matches this selector; the handler gets it as a further argument. */
  delegate?: string
}

/** A path such as `{accounts}`, `{!open}` or `{Date:date}`, or a text with such placeholders in it. */
export type Binding = string

interface Wiring<S> {
  reference?: string
  /** What a view model fills in, by setting. */
  binder?: { [K in keyof S]?: Binding }
  /** What a view controller does, by event. */
  vcListeners?: Record<string, Action | ElementListener | readonly (Action | ElementListener)[]>
}

export type Config<C extends Component> = Partial<C['$settings']> & Wiring<C['$settings']>

export interface ResponsiveRule {
  rule: (size: ViewportSize, component: Component) => boolean
  config: object
}

/** Takes in components that join the screen later: binds them to the view model that holds sway there. */
export interface Scope {
  adopt(component: Component): void
}

/**
 * The base of everything on a screen. It owns its element, its listeners, its timers and its children, and ends them
 * with itself. It works before it is ever shown.
 */
export class Component extends Settable.with({
  cls: value<string | readonly string[]>(),
  hidden: flag(false),
  disabled: flag(false),
  docked: value<'top' | 'bottom'>(),
  /** Share of the space left in a row or column. */
  flex: number(),
  width: value<number | string>(),
  height: value<number | string>(),
  minHeight: value<number | string>(),
  html: wording(),
  itemId: text(),
  role: text(),
  /** The accessible name. */
  screenReaderText: value<string | { toString(): string }>(),
  ariaHidden: flag(false),
  ariaLevel: number(),
  ariaChecked: value<boolean | 'mixed'>(),
  ariaAttributes: value<Record<string, string>>(),
  /** Whether entering or leaving this component gives the screen its ordinary height back while a screen reader runs. */
  resetViewInAccessibilityMode: flag(true),
  /** Settings that hold only at some sizes of the window. Where several rules fit, the later one wins. */
  responsiveConfig: value<readonly ResponsiveRule[]>(),
}) {
  /** The elements it begins with; see `Template` for what their attributes mean. */
  static readonly template = html`<div></div>`
  /** Settings a member changes, with the events that tell of it: what a binding writes back. */
  static readonly bindConfig: Record<string, readonly string[]> = {}

  /** What it was created with. */
  initial: Config<Component> = {}
  element!: HTMLElement
  parent: Component | null = null
  /** Who made it, for pop-ups that hang elsewhere. Handler names are looked up along owners. */
  owner: Component | null = null
  /** Operations that handler names below this component mean. */
  viewController: object | null = null
  scope: Scope | null = null
  destroyed = false
  /** In the document, with nothing above it hidden. */
  painted = false

  readonly #parts: Record<string, HTMLElement> = {}
  readonly #covers = new Set<string>()
  readonly #ends = new Set<() => void>()
  readonly #inner: Component[] = []

  static create<C extends Component>(this: new () => C, config?: Config<C>): C {
    const component = new this()
    component.#build(config ?? {})
    return component
  }

  #build(config: object): void {
    this.initial = config
    const { root, refs } = this.#sketch
    this.element = root.cloneNode(true) as HTMLElement
    for (const { name, path } of refs) this.#parts[name] = follow(path, this.element)
    this.prepare()
    this.settle(config)
    this.#wire(this.initial.vcListeners ?? {})
    this.initialize()
    this.#followSize()
  }

  /** For inner components and elements that settings write to: runs before any setting reacts. */
  protected prepare(): void {}

  /** Runs once, when all settings are in place. */
  protected initialize(): void {}

  get #sketch() {
    return compileTemplate((this.constructor as typeof Component).template)
  }

  /** An inner element, by the name its template gives it. */
  part(name: string): HTMLElement {
    const part = this.#parts[name]
    if (!part) throw new Error(`The template has no element named "${name}"`)
    return part
  }

  hasPart(name: string): boolean {
    return name in this.#parts
  }

  protected override react(name: string, value: unknown, old: unknown): void {
    for (const place of this.#sketch.shows) if (place.name === name) fill(follow(place.path, this.element), value)
    for (const place of this.#sketch.when) if (place.name === name) follow(place.path, this.element).hidden = !value
    super.react(name, value, old)
  }

  // Listening

  override on(event: string, handler: Handler, options?: ListenOptions): () => void {
    if (event === 'tap') this.takeTaps()
    return super.on(event, handler, options)
  }

  #takesTaps = false

  /** A tap is the element's click, so that keyboards and screen readers tap too. It belongs to the innermost component that answers. */
  protected takeTaps(): void {
    if (this.#takesTaps) return
    this.#takesTaps = true
    this.listen<MouseEvent>(this.element, 'click', (event) => {
      if (taken.has(event) || !this.answersTaps) return
      taken.add(event)
      this.answerTap(event)
    })
    if (this.element.matches('button, a[href], input')) return
    this.#reachByKeyboard()
    this.listen<KeyboardEvent>(this.element, 'keydown', (event) => {
      if (event.target !== this.element || this.element.tabIndex < 0 || !['Enter', ' '].includes(event.key)) return
      event.preventDefault()
      this.element.click()
    })
  }

  /** What acts as a button without being one is reached and tapped by keyboard all the same. */
  #reachByKeyboard(): void {
    const role = this.getRole()
    if (this.#takesTaps && role && WIDGETS.has(role)) this.element.tabIndex = 0
    else this.element.removeAttribute('tabindex')
  }

  protected get answersTaps(): boolean {
    return this.listensTo('tap')
  }

  /** Every tap that belongs to this component, also while it is disabled. */
  protected answerTap(event: MouseEvent): void {
    if (!this.getDisabled()) this.onTap(event)
  }

  protected onTap(event: MouseEvent): void {
    this.fire('tap', this, event)
  }

  /** Listens to an element, the window or the document until this component ends. */
  listen<E extends Event = Event>(
    target: EventTarget,
    event: string,
    handler: (event: E) => void,
    options?: AddEventListenerOptions,
  ): void {
    target.addEventListener(event, handler as EventListener, options)
    this.until(() => target.removeEventListener(event, handler as EventListener, options))
  }

  /** Runs something after a while, unless this component has ended. Returns the way to call it off. */
  after(milliseconds: number, run: () => void): () => void {
    const timer = setTimeout(() => {
      this.#ends.delete(cancel)
      run()
    }, milliseconds)
    const cancel = () => {
      this.#ends.delete(cancel)
      clearTimeout(timer)
    }
    this.until(cancel)
    return cancel
  }

  /** Keeps something that must end with this component: the answer of `on`, for example. */
  until(end: () => void): void {
    this.#ends.add(end)
  }

  /**
   * The operation of a name, looked up from here to the nearest view controller that has it. An unknown one is a mistake
   * in the program and says so before anything else happens.
   */
  operation(action: Action): Handler {
    if (typeof action === 'function') return action
    for (let at: Component | null = this; at; at = at.owner ?? at.parent) {
      const operation = (at.viewController as Record<string, unknown> | null)?.[action]
      if (typeof operation === 'function') return operation.bind(at.viewController)
    }
    throw new Error(`No operation "${action}" for a component on ${this.screenName ?? 'no screen'}`)
  }

  /** The full name of the screen it stands on. */
  get screenName(): string | null {
    for (let at: Component | null = this; at; at = at.owner ?? at.parent) {
      const { fullName } = at.constructor as { fullName?: string }
      if (fullName) return fullName
    }
    return null
  }

  #wire(listeners: NonNullable<Wiring<unknown>['vcListeners']>): void {
    for (const [event, given] of Object.entries(listeners)) {
      for (const one of [given].flat() as (Action | ElementListener)[]) {
        if (typeof one === 'object' && (one.element || one.delegate)) this.#wireElement(event, one)
        else {
          const action = typeof one === 'object' ? one.handler : one
          this.on(event, (...args) => this.operation(action)(...args))
        }
      }
    }
  }

  /** Fails where a listener of the event names no operation: to be asked before doing what only that listener ends. */
  requireOperations(event: string): void {
    for (const one of [this.initial.vcListeners?.[event] ?? []].flat() as (Action | ElementListener)[]) {
      this.operation(typeof one === 'object' ? one.handler : one)
    }
  }

  #wireElement(event: string, { handler, element, delegate }: ElementListener): void {
    this.listen(element ? this.part(element) : this.element, event === 'tap' ? 'click' : event, (fired) => {
      const target = delegate ? (fired.target as Element).closest(delegate) : this.element
      if (target && this.element.contains(target)) this.operation(handler)(this, fired, target)
    })
  }

  // Being seen

  updateHidden(hidden: boolean): void {
    this.cover('state', hidden)
  }

  show(): void {
    this.set('hidden', false)
  }

  hide(): void {
    this.set('hidden', true)
  }

  /** Hides it for a reason of its own; it shows again when no reason is left. */
  cover(reason: string, covered: boolean): void {
    const before = this.isCovered
    if (covered) this.#covers.add(reason)
    else this.#covers.delete(reason)
    if (this.isCovered === before) return
    this.element.classList.toggle('qs-hidden', this.isCovered)
    this.updatePainted()
    this.fire(this.isCovered ? 'hide' : 'show', this)
  }

  get isCovered(): boolean {
    return this.#covers.size > 0
  }

  /** Puts it into the page. Everything else hangs below such a root. */
  mount(into: HTMLElement): this {
    into.append(this.element)
    this.#mounted = true
    this.updatePainted()
    return this
  }

  #mounted = false

  /** Fires "painted" in the frame after it became visible, each time, and "erased" when it no longer is. */
  updatePainted(): void {
    const painted = !this.isCovered && (this.parent ? this.parent.painted : this.#mounted)
    if (painted === this.painted) return
    this.painted = painted
    if (painted) nextFrame(() => this.painted && this.fire('painted', this))
    else this.fire('erased', this)
    for (const child of this.children) child.updatePainted()
  }

  /** Components below this one, in the order they stand. */
  get children(): readonly Component[] {
    return this.#inner
  }

  /** Takes in a fixed component of its own, such as the button of a field: bound, painted and ended like any other. */
  protected own<C extends Component>(component: C, into: HTMLElement = this.element): C {
    into.append(component.element)
    this.#inner.push(component)
    this.takeIn(component)
    return component
  }

  /** A child has ended. */
  protected forget(child: Component): void {
    const place = this.#inner.indexOf(child)
    if (place >= 0) this.#inner.splice(place, 1)
  }

  /** Makes a component part of this tree; what stands on a screen already is bound at once. */
  protected takeIn(component: Component): void {
    component.parent = this
    component.updatePainted()
    for (let at: Component | null = this; at; at = at.owner ?? at.parent) {
      if (at.scope) return at.scope.adopt(component)
    }
  }

  /** Itself and everything below it, depth first. */
  *descend(): Generator<Component> {
    yield this
    for (const child of this.children) yield* child.descend()
  }

  /** The component of that reference on this screen; the last one when there are several. */
  lookupReference(reference: string): Component | null {
    return [...this.descend()].filter((component) => component.initial.reference === reference).at(-1) ?? null
  }

  destroy(): void {
    if (this.destroyed) return
    this.destroyed = true
    for (const child of [...this.children]) child.destroy()
    this.parent?.forget(this)
    this.element.remove()
    if (this.painted) {
      this.painted = false
      this.fire('erased', this)
    }
    this.fire('destroy', this)
    for (const end of [...this.#ends]) end()
    this.#ends.clear()
    this.dropListeners()
    this.parent = this.owner = this.scope = this.viewController = null
  }

  #followSize(): void {
    const rules = this.getResponsiveConfig()
    if (!rules) return
    const names = new Set(rules.flatMap(({ config }) => Object.keys(config)))
    const otherwise = Object.fromEntries([...names].map((name) => [name, this.get(name)]))
    const respond = () => {
      const fitting = rules.filter(({ rule }) => rule(viewport.size, this)).map(({ config }) => config)
      const { hidden, ...settings } = Object.assign({}, otherwise, ...fitting) as Record<string, unknown>
      // Hidden by width is a reason of its own: a binding may still say that there is nothing to show.
      if (names.has('hidden')) this.cover('width', Boolean(hidden))
      this.apply(settings)
      this.fire('respond', this)
    }
    this.until(viewport.on('resize', respond))
    respond()
  }

  // Looks and spoken words

  /** Classes among a kind's defaults say what it is: one component's own come beside them. */
  updateCls(cls: string | readonly string[] | null, old: string | readonly string[] | null): void {
    this.swapCls(cls, old)
    const defaults: Config<Component> = defaultsOf(this.constructor as typeof Component)
    this.swapCls(defaults.cls ?? null, null)
  }

  /** The old value's classes out, the new value's in; nobody else's are touched. */
  swapCls(
    cls: string | readonly string[] | null,
    old: string | readonly string[] | null,
    element = this.element,
  ): void {
    element.classList.remove(...classesOf(old))
    element.classList.add(...classesOf(cls))
  }

  updateDisabled(disabled: boolean): void {
    this.element.classList.toggle('qs-disabled', disabled)
    this.attribute('aria-disabled', disabled ? 'true' : null)
  }

  updateHtml(html: unknown, old: unknown): void {
    if (html === null && old === null) return
    fill(this.contentElement, html)
    this.contentElement.hidden = false
    this.updateRole(this.getRole())
  }

  /** Where `html` goes. */
  protected get contentElement(): HTMLElement {
    return this.element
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

  normaliseScreenReaderText(text: unknown): string | null {
    return text === null ? null : textOf(String(text)).trim()
  }

  updateScreenReaderText(text: string | null, old: string | null): void {
    if (text !== null || old !== null) this.#label()
  }

  updateRole(role: string | null): void {
    this.attribute('role', role || null)
    if (this.#takesTaps) this.#reachByKeyboard()
    if (this.getScreenReaderText()) this.#label()
  }

  /** A heading is announced by its level and read by its content, so its name sits on the element inside. */
  #label(): void {
    const text = (this.getScreenReaderText() as string | null) || null
    const inner = this.labelledElement === this.element ? (this.element.firstElementChild as HTMLElement | null) : null
    const target = this.getRole() === 'heading' && inner ? inner : this.labelledElement
    for (const element of [inner, this.labelledElement]) {
      if (element && element !== target) element.removeAttribute('aria-label')
    }
    if (inner && inner !== target && inner.getAttribute('role') === 'text') inner.removeAttribute('role')
    if (inner && inner === target) inner.setAttribute('role', 'text')
    this.attribute('aria-label', text, target)
  }

  /** The element that carries the accessible name: the input of a field, for example. */
  protected get labelledElement(): HTMLElement {
    return this.element
  }

  updateAriaHidden(hidden: boolean): void {
    this.attribute('aria-hidden', hidden ? 'true' : null)
  }

  updateAriaLevel(level: number | null): void {
    this.attribute('aria-level', level === null ? null : String(level))
  }

  updateAriaChecked(checked: boolean | string | null): void {
    this.attribute('aria-checked', checked ? String(checked) : null)
  }

  updateAriaAttributes(attributes: Record<string, string> | null, old: Record<string, string> | null): void {
    for (const name of Object.keys(old ?? {})) this.attribute(`aria-${name}`, null)
    for (const [name, value] of Object.entries(attributes ?? {})) this.attribute(`aria-${name}`, value)
  }

  /** Writes an attribute, or removes it for null. */
  attribute(name: string, value: string | null, element: HTMLElement = this.element): void {
    if (value === null) element.removeAttribute(name)
    else element.setAttribute(name, value)
  }
}

/** Roles of what a member operates. */
const WIDGETS = new Set(['button', 'checkbox', 'link', 'menuitem', 'option', 'radio', 'switch', 'tab'])

/** Taps that an inner component has answered. */
const taken = new WeakSet<Event>()

const length = (value: number | string | null) =>
  value === null ? '' : typeof value === 'number' ? `${value}px` : value

const classesOf = (cls: string | readonly string[] | null): string[] =>
  [cls ?? []]
    .flat()
    .flatMap((one) => one.split(' '))
    .filter(Boolean)

function nextFrame(run: () => void): void {
  if (document.hidden) setTimeout(run)
  else requestAnimationFrame(run)
}
