import { writeDate } from './dates'
import { Emitter } from './events'
import { convert } from './kinds'

/** One field of a record: how its value is read from JSON. `T` is what the record then holds. */
export interface WireField<T> {
  readonly read: (value: unknown) => T
  /** The contract allows for nothing to come. */
  readonly isNullable?: boolean
  readonly isList?: boolean
}

export type WireFields = Record<string, WireField<unknown>>
export type ValuesOf<F extends WireFields> = { -readonly [K in keyof F]: F[K] extends WireField<infer T> ? T : never }

const field = <T>(read: (value: unknown) => T | null): WireField<T> => ({ read: read as (value: unknown) => T })

export const text = field<string>(convert.text)
export const integer = field<number>(convert.integer)
export const decimal = field<number>(convert.decimal)
export const boolean = field<boolean>(convert.boolean)
export const dateTime = field<Date>(convert.date)

/** The value exactly as it came, nested dates included (they stay texts). */
export function json<T = unknown>(): WireField<T> {
  return field<T>((value) => convert.any(value) as T | null)
}

/** A list of plain values in the order they came; none at all read as an empty list. */
export function jsonList<E>(of: WireField<E> = json<E>()): WireField<E[]> {
  return { read: (value) => (Array.isArray(value) ? value.map((element) => of.read(element)) : []), isList: true }
}

/** One of these names, in whatever letter case it comes. Any other stays as it came. */
export function oneOf<const N extends string>(...names: readonly N[]): WireField<N> {
  const known = new Map<string, N>(names.map((name) => [name.toLowerCase(), name]))
  return field((value) => {
    const came = convert.text(value)
    return came === null ? null : (known.get(came.toLowerCase()) ?? (came as N))
  })
}

/** The service may leave this one out or send null. */
export function nullable<T>(of: WireField<T>): WireField<T | null> {
  return { ...of, isNullable: true }
}

/** What the record holds when nothing came. */
export function withDefault<T>(of: WireField<T>, value: T): WireField<T> {
  return { read: (given) => of.read(given) ?? value }
}

/** Records of another class, in the order they came; none at all read as an empty list. */
export function listOf<R extends WireRecord>(of: () => RecordClass<R>): WireField<R[]> {
  return jsonList({ read: (value) => readRecord(of(), value) })
}

/** Another record in its plain JSON form: as it came, but that its lists are there in any case. */
export function plain<R extends WireRecord>(of: () => RecordClass<R>): WireField<Plain<R>> {
  return field((value) => {
    if (!value) return null
    const came: Record<string, unknown> = { ...value }
    for (const [name, { isList }] of Object.entries(of().fields)) if (isList) came[name] ??= []
    return came as Plain<R>
  })
}

/** The plain JSON form of a record class, for values that are never turned into records. */
export type Plain<R> = R extends { readonly data: infer D } ? { [K in keyof D]: PlainValue<D[K]> } : never
type PlainValue<T> = T extends Date
  ? string
  : T extends (infer E)[]
    ? PlainValue<E>[]
    : T extends WireRecord
      ? Plain<T>
      : T

/**
 * A record of the service. Fields are read and written under their wire names (`account.Balance`), and every write
 * fires "datachange" with the pair [names, values].
 */
export class WireRecord extends Emitter {
  static readonly fullName: string = ''
  static readonly fields: WireFields = {}
  static readonly identity: string | null = null

  /** Every declared field under its name. */
  readonly data: object = {}

  /** Takes the declared keys of what came, converted by type, and leaves the rest. A missing value is null. */
  constructor(values: object = {}) {
    super()
    const given = values as Record<string, unknown>
    const { fields } = this.recordClass
    const data = this.data as Record<string, unknown>
    // A statement has thousands of records, so it makes no lists on the way.
    for (const name in fields) data[name] = fields[name]!.read(given[name])
  }

  private get values(): Record<string, unknown> {
    return this.data as Record<string, unknown>
  }

  get recordClass(): RecordClass {
    return this.constructor as unknown as RecordClass
  }

  get(name: string): unknown {
    return this.values[name] ?? null
  }

  set(name: string, value: unknown): void {
    this.values[name] = value
    this.fire('datachange', [[name], { [name]: value }])
  }

  /** The JSON body: every declared field in declared order, dates local and without a zone. */
  toJSON(): Record<string, unknown> {
    return Object.fromEntries(Object.entries(this.data).map(([name, value]) => [name, toWire(value)]))
  }
}

function toWire(value: unknown): unknown {
  if (value instanceof Date) return writeDate(value)
  if (Array.isArray(value)) return value.map(toWire)
  return value instanceof WireRecord ? value.toJSON() : value
}

export interface RecordClass<R extends WireRecord = WireRecord> {
  new (values?: object): R
  readonly fullName: string
  readonly fields: WireFields
  readonly identity: string | null
}

/**
 * Declares a record once; its type follows.
 *
 *     export class GoalModel extends record('Quillmarsh.model.Accounts.GoalModel', {
 *       AccountIndex: integer,
 *       TargetDate: nullable(dateTime),
 *     }, 'AccountIndex') {}
 */
export function record<F extends WireFields>(fullName: string, fields: F, identity: (keyof F & string) | null = null) {
  let hasAccessors = false
  class Declared extends WireRecord {
    static override readonly fullName: string = fullName
    static override readonly fields: WireFields = fields
    static override readonly identity: string | null = identity

    /** The first record brings the accessors of all: a visit needs few of the many classes. */
    constructor(values?: object) {
      super(values)
      if (!hasAccessors) for (const name of Object.keys(fields)) defineAccessor(Declared.prototype, name)
      hasAccessors = true
    }
  }
  return Declared as unknown as DeclaredRecord<F>
}

function defineAccessor(prototype: WireRecord, name: string): void {
  Object.defineProperty(prototype, name, {
    get(this: WireRecord) {
      return this.get(name)
    },
    set(this: WireRecord, value: unknown) {
      this.set(name, value)
    },
  })
}

interface DeclaredRecord<F extends WireFields> {
  new (values?: Partial<ValuesOf<F>>): WireRecord & { readonly data: ValuesOf<F> } & ValuesOf<F>
  readonly fullName: string
  readonly fields: F
  readonly identity: string | null
}

/** Reads a record from JSON, or from anything of that shape. */
export function readRecord<R extends WireRecord>(of: RecordClass<R>, from: unknown): R {
  return new of(from instanceof WireRecord ? from.data : ((from ?? {}) as object))
}

/** Finds a record by its identity; a text such as "18", taken from a route, finds the number 18. */
export function findById<R extends WireRecord>(records: readonly R[], id: string | number): R | null {
  return records.find((one) => String(one.get(one.recordClass.identity ?? '')) === String(id)) ?? null
}
