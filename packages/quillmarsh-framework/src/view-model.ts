import { Emitter } from '#screen/events'
import { type Field, type Fields, flag, fresh, type ValuesOf, type Wording } from '#screen/fields'
import { Mask } from './external'
import { noteRead, noteReads, type Reads } from './reads'
import { type Check, passes, validations } from './validations'

export interface ValidationError {
  field: string
  message: Wording
}

/** Shows errors beside their fields: the binder of the model's screen. */
export interface ErrorDisplay {
  setErrors(errors: readonly ValidationError[]): void
  /** Whether the screen has the field, but doesn't ask for it at present. */
  isHidden(field: string): boolean
}

interface Declared {
  readonly fields: Fields
  /** Fields that follow from what a function reads, by name. Those among `fields` too fall back when that changes. */
  readonly followers: Readonly<Record<string, (values: never) => unknown>>
  readonly declaredChecks: readonly Check[]
}

export interface ViewModelClass extends Declared {
  // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
  new (...args: any[]): ViewModel
}

export type Gives<T> = new (
  // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
  ...args: any[]
) => T

/** What a class gains that declares such fields. */
export type Stores<V> = Gives<{ readonly $values: V; readonly $data: V }>
export type ValuesIn<C extends ViewModelClass> = InstanceType<C>['$values']

interface Following {
  /** What came of it the last time. */
  result: unknown
  reads: Reads
  stop(): void
}

/**
 * What a screen shows and what a member has entered. Declared once, each field reading those before it:
 *
 *     class TripViewModel extends model({ days: number(1), price: number(0) })
 *       .computed('cost', (m) => m.days * m.price)
 *       .until('isAgreed', (m) => [m.cost])
 *       .checks([{ type: 'presenceIncNaN', field: 'isAgreed', message: (m) => `Do you agree to £${m.cost}?` }]) {}
 *
 * Every change fires "datachange" with the names that changed, those that follow included, and then "changed" once the
 * screen shows them.
 */
export class ViewModel extends Emitter {
  static readonly fields: Fields = {}
  static readonly followers: Declared['followers'] = {}
  static readonly declaredChecks: readonly Check[] = []

  // Never there at run time: the types of all values, and of those that can be written.
  declare readonly $values: object
  declare readonly $data: object

  private readonly stored: Record<string, unknown> = {}
  /** All values by name, to read from. */
  readonly values = new Proxy(this.stored, { get: (_, name) => this.read(name as string) }) as this['$values']
  errorDisplay: ErrorDisplay | null = null
  /** Checks that the screen's inputs brought along. */
  private readonly addedChecks: Check[] = []
  private readonly following = new Map<string, Following>()
  /** Followers to work out again, at the latest when somebody reads them. */
  private readonly stale: Set<string>
  private destroyed = false

  static with<C extends ViewModelClass, F extends Fields>(this: C, fields: F): C & Stores<ValuesOf<F>> {
    return declare(this, { fields })
  }

  /** A field that follows from others, from content texts or from other view models: from whatever it reads. */
  static computed<C extends ViewModelClass, K extends string, T>(
    this: C,
    name: K,
    value: (values: ValuesIn<C>) => T,
  ): C & Gives<{ readonly $values: Record<K, T> }> {
    return declare(this, { followers: { [name]: value } })
  }

  /** A field that keeps what is written to it until one of these values changes: then it has its first value again. */
  static until<C extends ViewModelClass, K extends string, T = boolean>(
    this: C,
    name: K,
    changing: (values: ValuesIn<C>) => readonly unknown[],
    field = flag(false) as Field<unknown> as Field<T>,
  ): C & Stores<Record<K, T>> {
    return declare(this, { fields: { [name]: field }, followers: { [name]: changing } })
  }

  /** What a member's entries must fulfil. A check with an `order` that fails spares its field the later ones. */
  static checks<C extends ViewModelClass>(
    this: C,
    checks: readonly Check<keyof ValuesIn<C> & string, ValuesIn<C>>[],
  ): C {
    return declare(this, { declaredChecks: checks as readonly Check[] })
  }

  constructor() {
    super()
    const { fields, followers } = this.declared
    for (const [name, field] of Object.entries(fields)) this.stored[name] = fresh(field.initial)
    for (const name of Object.keys(followers)) this.stored[name] ??= null
    this.stale = new Set(Object.keys(followers))
  }

  private get declared(): Declared {
    return this.constructor as unknown as Declared
  }

  get fieldNames(): string[] {
    return Object.keys(this.stored)
  }

  get<K extends keyof this['$values']>(name: K): this['$values'][K] {
    return this.values[name]
  }

  /** Stores and publishes, even an equal value. */
  set<K extends keyof this['$data'] & string>(name: K, value: this['$data'][K]): void {
    if (this.destroyed) return
    this.write(name, value)
    this.publish([name])
  }

  /** Takes the given values and gives every other field its first value again. */
  setData(values: Partial<this['$data']>): void {
    if (this.destroyed) return
    const given = values as Record<string, unknown>
    const { fields } = this.declared
    for (const name of Object.keys(fields)) {
      this.write(name, given[name] === undefined ? fresh(fields[name]!.initial) : given[name])
    }
    this.publish(Object.keys(fields))
  }

  clearData(): void {
    this.setData({})
  }

  /** Takes the given values, leaves the rest, and publishes what changed in one go. */
  applyData(values: Partial<this['$data']>): void {
    if (this.destroyed) return
    const changed = Object.entries(values).filter(([name, value]) => {
      const old = this.stored[name]
      this.write(name, value)
      return !same(old, this.stored[name])
    })
    if (changed.length) this.publish(changed.map(([name]) => name))
  }

  /** Takes a check that an input asks for; one that is there already is not taken twice. */
  addCheck(check: Check): void {
    const known = [...this.declared.declaredChecks, ...this.addedChecks].map(describe)
    if (!known.includes(describe(check))) this.addedChecks.push(check)
  }

  /** Checks the entries, shows what is wrong beside the fields, and answers the errors. One field, or one value of it, can be checked alone. */
  validate(field?: keyof this['$values'] & string, value?: unknown): ValidationError[] {
    const errors = arguments.length > 1 ? this.getValidationErrors(field, value) : this.getValidationErrors(field)
    this.errorDisplay?.setErrors(errors)
    if (errors.length) {
      Mask.hideMask()
      this.fire('validationfailed', errors)
    }
    return errors
  }

  isValid(): boolean {
    return this.validate().length === 0
  }

  clearValidationErrors(): void {
    this.errorDisplay?.setErrors([])
  }

  getValidationErrors(field?: keyof this['$values'] & string, value?: unknown): ValidationError[] {
    const one = arguments.length > 1
    const values = this.values as Record<string, unknown>
    const errors: ValidationError[] = []
    const settled = new Set<string>()
    // Whether an entry can be read at all comes before what it may be.
    const checks = [...this.addedChecks, ...this.declared.declaredChecks].filter(
      (check) => !field || check.field === field,
    )
    // Those without an order keep their place among the others.
    for (const check of checks.sort((a, b) => (a.order && b.order ? a.order - b.order : 0))) {
      if (settled.has(check.field) || this.errorDisplay?.isHidden(check.field)) continue
      if (passes(check, values, one ? value : values[check.field])) continue
      const { message = validations[check.type].message ?? '' } = check
      errors.push({ field: check.field, message: typeof message === 'function' ? message(values as never) : message })
      if (check.order) settled.add(check.field)
    }
    return errors
  }

  destroy(): void {
    this.destroyed = true
    this.errorDisplay = null
    for (const { stop } of this.following.values()) stop()
    this.dropListeners()
  }

  private read(name: string): unknown {
    noteRead(this, name)
    if (this.stale.has(name)) this.workOut(name)
    return this.stored[name]
  }

  /** What follows from others isn't written: whoever tried is shown the value it has. */
  private write(name: string, value: unknown): void {
    const { fields, followers } = this.declared
    const field = fields[name]
    if (field) this.stored[name] = field.read(value)
    else if (!(name in followers)) throw new Error(`The view model has no field "${name}"`)
    if (!(field && name in followers)) return
    // From now on it is a change of what stands there now that counts.
    this.following.get(name)?.stop()
    this.following.delete(name)
    this.stale.add(name)
  }

  private workOut(name: string): void {
    this.stale.delete(name)
    const { fields, followers } = this.declared
    const before = this.following.get(name)
    const { result, reads } = noteReads(() => followers[name]!(this.values as never))
    before?.stop()
    this.following.set(name, { result, reads, stop: this.follow(name, reads) })
    const field = fields[name]
    if (!field) this.stored[name] = result
    else if (before && !sameList(before.result, result)) this.stored[name] = fresh(field.initial)
  }

  /** Its own changes a view model knows of; those of others it hears. */
  private follow(name: string, reads: Reads): () => void {
    const others = this.destroyed ? [] : [...reads].filter(([owner]) => owner !== this)
    const stops = others.map(([owner, read]) =>
      owner.on('datachange', (changed: readonly string[]) => {
        if (!changed.some((one) => read.has(one))) return
        this.stale.add(name)
        this.publish([name])
      }),
    )
    return () => stops.forEach((stop) => stop())
  }

  private publish(names: string[]): void {
    // What was never worked out may follow from any of them.
    for (const name of this.stale) if (!names.includes(name)) names.push(name)
    // The list grows by what follows, and by what follows from that.
    for (const changed of names) {
      for (const [name, { reads }] of this.following) {
        if (names.includes(name) || !reads.get(this)?.has(changed)) continue
        this.stale.add(name)
        names.push(name)
      }
    }
    for (const name of [...this.stale]) if (this.stale.has(name)) this.workOut(name)
    this.fire('datachange', names)
    this.fire('changed', names)
  }
}

/** Declares a view model's fields: `class LoginViewModel extends model({ digits: list<string>([]) }) {}`. */
export function model<F extends Fields>(fields: F) {
  return ViewModel.with(fields)
}

/** Classes that stand for a step of a declaration. */
const steps = new WeakSet<object>()

/** A class with more declared. It takes the place of the step before it, so that a long declaration makes one class. */
function declare<C extends ViewModelClass>(from: C, more: Partial<Declared>): never {
  const parent: ViewModelClass = steps.has(from) ? Object.getPrototypeOf(from) : from
  class Step extends parent {
    static override readonly fields = { ...from.fields, ...more.fields }
    static override readonly followers = { ...from.followers, ...more.followers }
    static override readonly declaredChecks = [...from.declaredChecks, ...(more.declaredChecks ?? [])]
  }
  steps.add(Step)
  return Step as never
}

const describe = ({ type, field, message, ...rest }: Check) =>
  JSON.stringify([type, field, String(message), 'matcher' in rest ? String(rest.matcher) : null])

const same = (a: unknown, b: unknown) =>
  a instanceof Date && b instanceof Date ? a.getTime() === b.getTime() : Object.is(a, b)

const sameList = (a: unknown, b: unknown) =>
  Array.isArray(a) && Array.isArray(b) && a.length === b.length && a.every((one, place) => same(one, b[place]))
