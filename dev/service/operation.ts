import { writeDate } from '#screen/dates'
import type { Plain, WireRecord } from '#screen/record'
import type { Fields } from './fields'
import type { Member } from './member/member'
import type { Session } from './session'

/**
 * One operation of the service: answers its data. Nothing at all answers an empty object, which tells the application
 * that it worked; null answers that there is nothing.
 */
export type Operation = (fields: Fields, member: Member, session: Session) => unknown

/** Operations by path. */
export type Operations = Record<string, Operation>

/** What an operation answers, held against the record it is read into. Left out is absent; dates stay dates. */
export type Answer<R> = R extends { readonly data: infer D } ? { [K in keyof D]?: Sent<D[K]> | null } : never
type Sent<T> = T extends Date
  ? Date
  : T extends readonly (infer E)[]
    ? Sent<E>[]
    : T extends WireRecord
      ? Answer<T>
      : T extends object
        ? { [K in keyof T]?: Sent<T[K]> | null }
        : T

/** Refuses a call with the code of a message, and what the message needs to know. */
export class Refusal extends Error {
  readonly code: string
  readonly data: unknown

  constructor(code: string, data: unknown = null) {
    super(`Refused with ${code}`)
    this.code = code
    this.data = data
  }
}

/** Asks the member to prove who they are before a call goes on. Some calls do so by themselves. */
export class ProofNeeded {
  readonly proceed: () => unknown

  constructor(proceed: () => unknown) {
    this.proceed = proceed
  }
}

/** JSON as the service writes it: dates local and without a zone. */
export function toJson(value: unknown): string {
  return JSON.stringify(value, function (this: Record<string, unknown>, key, written) {
    const given = this[key]
    return given instanceof Date ? writeDate(given) : written
  })
}

/** An answer inside another one, where it stays plain JSON. */
export function plain<R>(answer: Answer<R>): Plain<R> {
  return JSON.parse(toJson(answer))
}
