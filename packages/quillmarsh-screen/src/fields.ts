import { convert } from './kinds'
import { Markup, textOf } from './markup'

/** What a member reads: plain text, or one of the society's own texts with markup in it. */
export type Wording = string | Markup

/** One declared value: of a component (a setting) or of a view model (a field). */
export interface Field<T> {
  readonly initial: T
  readonly read: (value: unknown) => T
}

// biome-ignore lint/suspicious/noExplicitAny: the place where declarations of every type meet
export type Fields = Record<string, Field<any>>
export type ValuesOf<F extends Fields> = { -readonly [K in keyof F]: F[K] extends Field<infer T> ? T : never }

/** The value it starts with. A function is asked each time: `date(today)`. */
type First<T> = T | (() => T)

interface Declaration<T> {
  /** Starts as null, which means absent. */
  (): Field<T | null>
  (first: First<T>): Field<T>
}

function startingWith<T>(first: First<T> | undefined, read: (value: unknown) => T): Field<T> {
  if (typeof first !== 'function') return { initial: (first ?? null) as T, read }
  return {
    get initial() {
      return (first as () => T)()
    },
    read,
  }
}

function declares<T>(read: (value: unknown) => T | null): Declaration<T> {
  return (first?: First<T>) => startingWith(first, read as (value: unknown) => T)
}

/** Of markup, what a reader sees: its codes would be shown and spoken. */
export const text = declares<string>((value) => (value instanceof Markup ? textOf(value) : convert.text(value)))
export const number = declares<number>(convert.decimal)
export const date = declares<Date>(convert.date)
/** True or false; a text counts by what it says ("false" is false). */
export const flag = declares<boolean>((value) =>
  value === 'false' ? false : value === null || value === undefined ? null : Boolean(value),
)
export const wording = declares<Wording>((value) => (value instanceof Markup ? value : convert.text(value)))

export function list<T>(): Field<T[] | null>
export function list<T>(first: First<T[]>): Field<T[]>
export function list<T>(first?: First<T[]>): Field<T[] | null> {
  return startingWith<T[] | null>(first, (value) => (value ?? null) as T[] | null)
}

/** Anything else: a record, an object, a function, one of a few words. */
export function value<T>(): Field<T | null>
export function value<T>(first: First<T>): Field<T>
export function value<T>(first?: First<T>): Field<T | null> {
  return startingWith<T | null>(first, (given) => (given ?? null) as T | null)
}

/** Lists and plain objects among the defaults belong to one owner each. */
export function fresh<T>(initial: T): T {
  if (Array.isArray(initial)) return [...initial] as T
  if (initial !== null && typeof initial === 'object' && Object.getPrototypeOf(initial) === Object.prototype) {
    return { ...initial }
  }
  return initial
}
