import { Emitter } from '#screen/events'
import { type Field, type Fields, fresh, type ValuesOf, type Wording } from '#screen/fields'
import { Markup } from '#screen/markup'
import { fillTemplate } from './binding'
import { Mask } from './external'
import { type Check, validations } from './validations'

export interface ValidationError {
  field: string
  message: Wording
}

/** Shows errors beside their fields: the binder of the model's screen. */
export interface ErrorDisplay {
  setErrors(errors: readonly ValidationError[]): void
}

interface Computed {
  readonly from: readonly string[]
  readonly value: (values: never) => unknown
}

interface ViewModelClass {
  // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
  new (...args: any[]): ViewModel
  readonly fields: Fields
  readonly computedFields: Readonly<Record<string, Computed>>
  readonly declaredChecks: readonly Check[]
}

type Gives<V> = new (
  // biome-ignore lint/suspicious/noExplicitAny: what the language asks of a class that is extended
  ...args: any[]
) => { readonly $values: V }

type ValuesIn<C extends ViewModelClass> = InstanceType<C>['$values']

/**
 * What a screen shows and what a member has entered. Declared once, with `model({...}).computed({...}).checks([...])`.
 *
 * Every change fires "datachange" with the names that changed, computed ones included, and then "changed" once the
 * screen shows them.
 */
export class ViewModel extends Emitter {
  static readonly fields: Fields = {}
  static readonly computedFields: Readonly<Record<string, Computed>> = {}
  static readonly declaredChecks: readonly Check[] = []

  /** Never there at run time: the types of the values. */
  declare readonly $values: object

  /** All values by name, to read from. */
  readonly values: this['$values'] = {}
  errorDisplay: ErrorDisplay | null = null
  /** Checks that the screen's inputs brought along. */
  private readonly addedChecks: Check[] = []
  private destroyed = false

  static with<C extends ViewModelClass, F extends Fields>(this: C, fields: F): C & Gives<ValuesOf<F>> {
    const parent = this as ViewModelClass
    class Extended extends parent {
      static override readonly fields: Fields = { ...parent.fields, ...fields }
    }
    return Extended as unknown as C & Gives<ValuesOf<F>>
  }

  /** Fields that follow from others. They are stored, and worked out again only when one they come `from` has changed. */
  static computed<C extends ViewModelClass, T extends object>(
    this: C,
    computed: {
      [K in keyof T]: {
        from: readonly ((keyof ValuesIn<C> & string) | 'CMS')[]
        value: (values: ValuesIn<C>) => T[K]
      }
    },
  ): C & Gives<T> {
    const parent = this as ViewModelClass
    class Extended extends parent {
      static override readonly computedFields = inOrder({
        ...parent.computedFields,
        ...(computed as Record<string, Computed>),
      })
    }
    return Extended as unknown as C & Gives<T>
  }

  /** What a member's entries must fulfil. A check with an `order` that fails spares its field the later ones. */
  static checks<C extends ViewModelClass>(this: C, checks: readonly Check<keyof ValuesIn<C> & string>[]): C {
    const parent = this as ViewModelClass
    class Extended extends parent {
      static override readonly declaredChecks = [...parent.declaredChecks, ...(checks as readonly Check[])]
    }
    return Extended as unknown as C
  }

  constructor() {
    super()
    for (const [name, field] of Object.entries(this.declared.fields)) this.store(name, initialOf(field))
    this.recompute([...Object.keys(this.declared.fields), 'CMS'])
  }

  private get declared(): ViewModelClass {
    return this.constructor as unknown as ViewModelClass
  }

  get fieldNames(): string[] {
    return [...Object.keys(this.declared.fields), ...Object.keys(this.declared.computedFields)]
  }

  get<K extends keyof this['$values']>(name: K): this['$values'][K] {
    return this.values[name]
  }

  /** Stores and publishes, even an equal value. A computed field keeps what is written until it is worked out again. */
  set<K extends keyof this['$values'] & string>(name: K, value: this['$values'][K]): void {
    if (this.destroyed) return
    this.store(name, this.read(name, value))
    this.publish([name])
  }

  /** Takes the given values and gives every other field its first value again. */
  setData(values: Partial<this['$values']>): void {
    if (this.destroyed) return
    const given = values as Record<string, unknown>
    for (const [name, field] of Object.entries(this.declared.fields)) {
      this.store(name, given[name] === undefined ? initialOf(field) : field.read(given[name]))
    }
    this.publish(Object.keys(this.declared.fields))
  }

  clearData(): void {
    this.setData({})
  }

  /** Takes the given values, leaves the rest, and publishes what changed in one go. */
  applyData(values: Partial<this['$values']>): void {
    if (this.destroyed) return
    const changed = Object.entries(values).filter(([name, value]) => {
      const next = this.read(name, value)
      const old = (this.values as Record<string, unknown>)[name]
      this.store(name, next)
      return !same(old, next)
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
    const checks = [...this.declared.declaredChecks, ...this.addedChecks].filter(
      (check) => !field || check.field === field,
    )
    // Those without an order keep their place among the others.
    for (const check of checks.sort((a, b) => (a.order && b.order ? a.order - b.order : 0))) {
      if (settled.has(check.field) || !applies(check, values)) continue
      const validation = validations[check.type]
      const source = { get: (name: string) => values[name] ?? null }
      if (validation.check(check as never, one ? value : values[check.field], source)) continue
      const message = fillTemplate(check.message ?? validation.message ?? '', source)
      errors.push({ field: check.field, message: message instanceof Markup ? message : String(message) })
      if (check.order) settled.add(check.field)
    }
    return errors
  }

  destroy(): void {
    this.destroyed = true
    this.errorDisplay = null
    this.dropListeners()
  }

  private read(name: string, value: unknown): unknown {
    const field = this.declared.fields[name]
    if (field) return field.read(value)
    if (name in this.declared.computedFields) return value
    throw new Error(`The view model has no field "${name}"`)
  }

  private store(name: string, value: unknown): void {
    ;(this.values as Record<string, unknown>)[name] = value
  }

  private publish(names: string[]): void {
    this.recompute(names)
    this.fire('datachange', names)
    this.fire('changed', names)
  }

  private recompute(names: string[]): void {
    for (const [name, { from, value }] of Object.entries(this.declared.computedFields)) {
      if (!from.some((source) => names.includes(source))) continue
      this.store(name, value(this.values as never))
      if (!names.includes(name)) names.push(name)
    }
  }
}

/** Declares a view model's fields: `class LoginViewModel extends model({ digits: list<string>([]) }) {}`. */
export function model<F extends Fields>(fields: F) {
  return ViewModel.with(fields)
}

const describe = (check: Check) => {
  const matcher = 'matcher' in check ? String(check.matcher) : null
  return JSON.stringify([check.type, check.field, check.message, matcher])
}

const initialOf = (field: Field<unknown>) => fresh(field.initial)

const same = (a: unknown, b: unknown) =>
  a instanceof Date && b instanceof Date ? a.getTime() === b.getTime() : Object.is(a, b)

function applies({ onlyIf }: Check, values: Record<string, unknown>): boolean {
  if (!onlyIf) return true
  return onlyIf.startsWith('!') ? !values[onlyIf.slice(1)] : Boolean(values[onlyIf])
}

/** Each computed field after those it depends on. Where they go round in a circle, the order they were declared in stands. */
function inOrder(computed: Record<string, Computed>): Record<string, Computed> {
  const ordered: Record<string, Computed> = {}
  const visit = (name: string, above: readonly string[]): boolean => {
    if (name in ordered || !(name in computed)) return true
    if (above.includes(name)) return false
    const sound = computed[name]!.from.every((source) => visit(source, [...above, name]))
    ordered[name] = computed[name]!
    return sound
  }
  return Object.keys(computed).every((name) => visit(name, [])) ? ordered : computed
}
