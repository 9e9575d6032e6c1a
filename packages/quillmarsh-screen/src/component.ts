import './screen.css'
import type { Handler, ListenOptions } from './events'
import { flag, text, value } from './fields'
import { rescueFocus } from './focus'
import { html } from './markup'
import { Presentable } from './presentable'
import { followSize, type ResponsiveRule } from './responsive'
import { compileTemplate, fill, follow, reveal } from './template'

/** An operation of the nearest view controller by its name, or a function. */
export type Action = string | Handler

/** Which events on its elements a listener means; without either, the component's own events. */
interface Inside {
  /** The name of an inner element that fires the event. */
  element?: string
  /** Only for events on an element that matches this selector; the handler gets it as a further argument. */
  delegate?: string
}

interface NamedListener extends Inside {
  handler: Action
}

type Listeners = Record<string, Action | NamedListener | readonly (Action | NamedListener)[]>

/** A path such as `{accounts}`, `{!open}` or `{Date:date}`, or a text with such placeholders in it. */
type Binding = string

interface Wiring<S> {
  reference?: string
  /** What a view model fills in, by setting. */
  binder?: { [K in keyof S]?: Binding }
  /** What a view controller does, by event. */
  vcListeners?: Listeners
}

export type Config<C extends Component> = Partial<C['$settings']> & Wiring<C['$settings']>

/** Takes in components that join the screen later: binds them to the view model that holds sway there. */
export interface Scope {
  adopt(component: Component): void
}

/**
 * The base of everything on a screen. It owns its element, its listeners, its timers and its children, and ends them
 * with itself. It works before it is ever shown.
 */
export class Component extends Presentable.with({
  hidden: flag(false),
  disabled: flag(false),
  docked: value<'top' | 'bottom'>(),
  itemId: text(),
  /** Settings that hold only at some sizes of the window. Where several rules fit, the later one wins. */
  responsiveConfig: value<readonly ResponsiveRule[]>(),
}) {
  /** The elements it begins with; see `Template` for what their attributes mean. */
  static readonly template = html`<div></div>`
  /** Settings a member changes, with the events that tell of it: what a binding writes back. */
  static readonly bindConfig: Record<string, readonly string[]> = {}

  /** What it was created with. */
  initial: Config<Component> = {}
  parent: Component | null = null
  /** Operations that handler names below this component mean. */
  viewController: object | null = null
  scope: Scope | null = null
  destroyed = false
  /** In the document, with nothing above it hidden. */
  painted = false

  readonly #sketch = compileTemplate((this.constructor as typeof Component).template)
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
    const { root, ref } = this.#sketch
    this.element = root.cloneNode(true) as HTMLElement
    for (const { name, path } of ref) this.#parts[name] = follow(path, this.element)
    this.prepare()
    this.settle(config)
    this.#wire(this.initial.vcListeners ?? {})
    this.initialize()
    const rules = this.getResponsiveConfig()
    if (rules) followSize(this, rules)
  }

  /** For inner components and elements that settings write to: runs before any setting reacts. */
  protected prepare(): void {}

  /** Runs once, when all settings are in place. */
  protected initialize(): void {}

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
    for (const place of this.#sketch.when) if (place.name === name) reveal(follow(place.path, this.element), value)
    super.react(name, value, old)
  }

  // Listening

  override on(
    event: string,
    handler: Handler,
    { element, delegate, ...options }: ListenOptions & Inside = {},
  ): () => void {
    if (element || delegate) return super.on(this.#relay(event, element, delegate), handler, options)
    if (event === 'tap') this.takeTaps()
    return super.on(event, handler, options)
  }

  readonly #relayed = new Set<string>()

  /** Makes what happens on inner elements an event of this component, and answers its name. */
  #relay(event: string, element = '', delegate = ''): string {
    const name = [event, element, delegate].join(' ')
    if (this.#relayed.has(name)) return name
    this.#relayed.add(name)
    const from = element ? this.part(element) : this.element
    this.listen(from, event === 'tap' ? 'click' : event, (fired) => {
      const target = delegate ? (fired.target as Element).closest(delegate) : from
      if (target && from.contains(target)) this.fire(name, this, fired, target)
    })
    return name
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
    if (role && WIDGETS.has(role)) this.element.tabIndex = 0
    else this.element.removeAttribute('tabindex')
  }

  override updateRole(role: string | null, old: string | null): void {
    super.updateRole(role, old)
    if (this.#takesTaps) this.#reachByKeyboard()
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

  updateDisabled(disabled: boolean): void {
    this.element.classList.toggle('qs-disabled', disabled)
    this.attribute('aria-disabled', disabled ? 'true' : null)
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

  /** Keeps something that must end with this component: the answer of `on`, for example. Where that has ended, it ends now. */
  until(end: () => void): void {
    if (this.destroyed) end()
    else this.#ends.add(end)
  }

  /**
   * The operation of a name, looked up from here to the nearest view controller that has it. An unknown one is a mistake
   * in the program and says so before anything else happens.
   */
  operation(action: Action): Handler {
    if (typeof action === 'function') return action
    for (let at: Component | null = this; at; at = at.parent) {
      const operation = (at.viewController as Record<string, unknown> | null)?.[action]
      if (typeof operation === 'function') return operation.bind(at.viewController)
    }
    throw new Error(`No operation "${action}" for a component on ${this.screenName ?? 'no screen'}`)
  }

  /** The full name of the screen it stands on. */
  get screenName(): string | null {
    for (let at: Component | null = this; at; at = at.parent) {
      const { fullName } = at.constructor as { fullName?: string }
      if (fullName) return fullName
    }
    return null
  }

  #wire(listeners: Listeners): void {
    for (const event of Object.keys(listeners)) {
      for (const { handler, ...inside } of listenersOf(listeners, event)) {
        const run = (...args: unknown[]) => this.#untold.includes(event) || this.operation(handler)(...args)
        this.on(event, run, inside)
      }
    }
  }

  #untold: readonly string[] = []

  /** Sets what a view model says. A view controller has it from there, and isn't told that it changed. */
  fill(setting: string, value: unknown): void {
    const before = this.#untold
    this.#untold = (this.constructor as typeof Component).bindConfig[setting] ?? []
    try {
      this.set(setting, value)
    } finally {
      this.#untold = before
    }
  }

  /** Fails where a listener of the event names no operation: to be asked before doing what only that listener ends. */
  requireOperations(event: string): void {
    for (const { handler } of listenersOf(this.initial.vcListeners ?? {}, event)) this.operation(handler)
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
    if (this.isCovered) rescueFocus(this.element)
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
    if (painted) announceInNextFrame(this)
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
    for (let at: Component | null = this; at; at = at.parent) {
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
    rescueFocus(this.element)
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
    this.parent = this.scope = this.viewController = null
  }
}

/** Roles of what a member operates. */
const WIDGETS = new Set(['button', 'checkbox', 'link', 'menuitem', 'option', 'radio', 'switch', 'tab'])

/** Taps that an inner component has answered. */
const taken = new WeakSet<Event>()

const listenersOf = (listeners: Listeners, event: string): NamedListener[] =>
  ([listeners[event] ?? []].flat() as (Action | NamedListener)[]).map((one) =>
    typeof one === 'object' ? one : { handler: one },
  )

/** Those that became visible since the last frame. */
const appeared = new Set<Component>()

function announceInNextFrame(component: Component): void {
  if (!appeared.size) {
    if (document.hidden) setTimeout(announce)
    else requestAnimationFrame(announce)
  }
  appeared.add(component)
}

function announce(): void {
  const components = [...appeared]
  appeared.clear()
  for (const component of components) {
    try {
      if (component.painted) component.fire('painted', component)
    } catch (error) {
      // The others are on view all the same.
      reportError(error)
    }
  }
}
