import type { Component, Config, Scope } from '#screen/component'
import { Emitter } from '#screen/events'
import { type Expression, readExpression, valueOf } from './binding'
import type { ErrorDisplay, ValidationError } from './view-model'

/** What a binder shows: a view model, or a record in a row of its own. */
export interface Bindable extends Emitter {
  get(name: string): unknown
  set(name: string, value: unknown): void
}

interface Publisher {
  component: Component
  setting: string
  expression: Expression
}

/**
 * Keeps the components of a screen and its view model the same. Values go to the components in the order their bindings
 * are written; what a member changes comes back before anybody else hears of it.
 */
export class ViewModelBinder extends Emitter implements Scope, ErrorDisplay {
  private readonly view: Component
  model: Bindable
  private publishers: Publisher[] = []
  /** Where errors are shown, with the name of the field. */
  private readonly inputs = new Map<Component, string>()
  private readonly bound = new WeakSet<Component>()
  private stopListening: () => void = () => {}

  constructor(view: Component, model: Bindable) {
    super()
    this.view = view
    this.model = model
    view.scope = this
    this.bindSettings(view)
    for (const child of view.children) this.bind(child)
    this.follow(model)
    this.publishAll()
  }

  /** Shows another model, or another record, in the same components. */
  setModel(model: Bindable): void {
    this.stopListening()
    this.follow(model)
    this.publishAll()
  }

  /** Binds what joined the screen later, and shows it the current values at once. */
  adopt(component: Component): void {
    const before = this.publishers.length
    this.bind(component)
    for (const publisher of this.publishers.slice(before)) this.apply(publisher)
    this.fire('errors.clear')
  }

  publish(names: readonly string[]): void {
    for (const publisher of [...this.publishers]) {
      if (publisher.expression.dependencies.some((name) => names.includes(name))) this.apply(publisher)
    }
  }

  setErrors(errors: readonly ValidationError[]): void {
    this.fire('errors.clear')
    this.fire('errors.any', errors.length > 0)
    const names = new Set<string>()
    for (const field of new Set(errors.map((error) => error.field))) {
      const before = names.size
      const messages = errors.filter((error) => error.field === field).map(({ message }) => message)
      this.fire(`errors.field.${field}`, messages, (name: string) => names.add(name))
      if (names.size === before) names.add(field)
    }
    this.fire('errors.fields', [...names])
  }

  isHidden(field: string): boolean {
    const places = [...this.inputs].filter(([, shown]) => shown === field)
    return places.length > 0 && places.every(([component]) => this.isPutAway(component))
  }

  /** Hidden by its own setting or by one above it, not just for want of room or because another card is in front. */
  private isPutAway(component: Component): boolean {
    for (let at: Component | null = component; at && at !== this.view; at = at.parent) if (at.getHidden()) return true
    return false
  }

  destroy(): void {
    this.stopListening()
    this.publishers = []
    this.dropListeners()
  }

  private follow(model: Bindable): void {
    this.model = model
    this.stopListening = model.on('datachange', (changed: readonly string[] | [readonly string[], unknown]) => {
      // A record tells the pair of names and values, a view model the names.
      this.publish(Array.isArray(changed[0]) ? changed[0] : (changed as readonly string[]))
    })
  }

  private publishAll(): void {
    for (const publisher of [...this.publishers]) this.apply(publisher)
  }

  /** A component with a scope of its own is bound itself, but its inside belongs to that scope. */
  private bind(component: Component): void {
    if (!this.bound.has(component)) {
      this.bound.add(component)
      this.bindSettings(component)
      this.takeErrorsTo(component)
    }
    // One that was away for a while may come back with more in it.
    if (component.scope && component.scope !== this) return
    for (const child of component.children) this.bind(child)
  }

  private takeErrorsTo(component: Component): void {
    const { registerForErrors } = component as { registerForErrors?: (binder: Emitter) => void }
    registerForErrors?.call(component, this)
    const { field } = (component.get('errorRef') ?? {}) as { field?: string }
    if (!field) return
    this.inputs.set(component, field)
    component.until(() => this.inputs.delete(component))
  }

  private bindSettings(component: Component): void {
    const { binder } = component.initial as Config<Component>
    for (const [setting, text] of Object.entries(binder ?? {})) {
      const expression = readExpression(text)
      this.publishers.push({ component, setting, expression })
      this.writeBack(component, setting, expression)
    }
    if (binder && component !== this.view) {
      component.until(() => {
        this.publishers = this.publishers.filter((publisher) => publisher.component !== component)
      })
    }
  }

  private apply({ component, setting, expression }: Publisher): void {
    if (!component.destroyed) component.fill(setting, valueOf(expression, this.model))
  }

  private writeBack(component: Component, setting: string, { whole }: Expression): void {
    const events = (component.constructor as typeof Component).bindConfig[setting]
    if (!whole || whole.formatter || !events) return
    const write = () => {
      const value = component.get(setting)
      this.write(whole.path, whole.negated ? !value : value)
    }
    for (const event of events) component.on(event, write, { before: true })
  }

  /** A longer path writes into the object at its root, which is then published as changed. */
  private write([root, ...rest]: readonly string[], value: unknown): void {
    if (!rest.length) return this.model.set(root!, value)
    const holder = this.model.get(root!)
    const last = rest.pop()!
    const target = rest.reduce((at: unknown, name) => (at as Record<string, unknown> | null)?.[name], holder)
    if (!target) return
    ;(target as Record<string, unknown>)[last] = value
    this.model.set(root!, holder)
  }
}
