import { Emitter, type Handler } from './events'
import { type Fields, fresh, type ValuesOf } from './fields'

type Accessors<V> = { [K in keyof V & string as `get${Capitalize<K>}`]: () => V[K] } & {
  [K in keyof V & string as `set${Capitalize<K>}`]: (value: V[K]) => void
}

export interface SettableClass {
  // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
  new (...args: any[]): Settable
  readonly settings: Fields
}

export interface Declares<F extends Fields> {
  // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
  new (...args: any[]): Accessors<ValuesOf<F>> & { readonly $settings: ValuesOf<F> }
}

/** The names of a setting's two methods. Put together once, since every new component looks all of them up. */
const methodNames: Record<string, { normalise: string; update: string }> = {}

/**
 * Something with declared settings. For a setting `title` its class has `getTitle` and `setTitle`, and may have
 * `normaliseTitle(value)`, which sees every value before it is stored, and `updateTitle(value, old)`, which runs at
 * creation, if anybody gave it a value, and then whenever the stored value has changed.
 */
export class Settable extends Emitter {
  static readonly settings: Fields = {}
  /** Other defaults for settings that an ancestor declared. */
  static readonly defaults: object = {}

  /** Never there at run time: it lets `Config` read the types of the settings. */
  declare readonly $settings: object

  readonly #stored: Record<string, unknown> = {}

  /** Declares settings: `class Panel extends Component.with({ title: wording(), open: flag(false) }) {}`. */
  static with<C extends SettableClass, F extends Fields>(this: C, settings: F): C & Declares<F> {
    let hasAccessors = false
    class Declared extends (this as SettableClass) {
      static override readonly settings: Fields = { ...super.settings, ...settings }

      /** The first instance brings the accessors of all: a visit needs some of the many classes. */
      constructor(...args: unknown[]) {
        if (!hasAccessors) for (const name of Object.keys(settings)) defineAccessors(Declared.prototype, name)
        hasAccessors = true
        super(...args)
      }
    }
    return Declared as unknown as C & Declares<F>
  }

  get #declared(): Fields {
    return (this.constructor as unknown as SettableClass).settings
  }

  get(name: string): unknown {
    return this.#stored[name] ?? null
  }

  set(name: string, value: unknown): void {
    const next = this.#normalised(name, value)
    const old = this.get(name)
    if (Object.is(next, old)) return
    this.#stored[name] = next
    this.react(name, next, old)
  }

  /** Sets several by name, in the order given. */
  apply(values: object): void {
    for (const [name, value] of Object.entries(values)) this.set(name, value)
  }

  hasSetting(name: string): boolean {
    return name in this.#declared
  }

  /** Stores every value first, so that the reactions that follow can read one another's. Most settings have none. */
  protected settle(given: object): void {
    const settings = this.#declared
    const defaults = defaultsOf(this.constructor as unknown as typeof Settable) as Record<string, unknown>
    const chosen = given as Record<string, unknown>
    for (const name of Object.keys(settings)) {
      const initial = name in defaults ? defaults[name] : settings[name]!.initial
      const value = name in chosen ? chosen[name] : fresh(initial)
      if (value !== null || name in chosen) this.#stored[name] = this.#normalised(name, value)
    }
    for (const name of Object.keys(this.#stored)) this.react(name, this.get(name), null)
  }

  protected react(name: string, value: unknown, old: unknown): void {
    methodOf(this, methodNames[name]!.update)?.call(this, value, old)
  }

  #normalised(name: string, value: unknown): unknown {
    const field = this.#declared[name]
    if (!field) throw new Error(`There is no setting "${name}"`)
    const read = field.read(value)
    const normalise = methodOf(this, methodNames[name]!.normalise)
    return (normalise ? normalise.call(this, read) : read) ?? null
  }
}

function defineAccessors(prototype: Settable, name: string): void {
  const Name = name.charAt(0).toUpperCase() + name.slice(1)
  methodNames[name] = { normalise: `normalise${Name}`, update: `update${Name}` }
  Object.assign(prototype, {
    [`get${Name}`](this: Settable) {
      return this.get(name)
    },
    [`set${Name}`](this: Settable, value: unknown) {
      this.set(name, value)
    },
  })
}

const methodOf = (of: object, name: string) => (of as Record<string, Handler | undefined>)[name]

const merged = new WeakMap<object, object>()

/** The defaults of a class, its ancestors' included. */
export function defaultsOf(of: typeof Settable): object {
  const known = merged.get(of)
  if (known) return known
  const parent = Object.getPrototypeOf(of) as typeof Settable
  const defaults = {
    ...(typeof parent.with === 'function' ? defaultsOf(parent) : {}),
    ...(Object.hasOwn(of, 'defaults') ? of.defaults : {}),
  }
  merged.set(of, defaults)
  return defaults
}
