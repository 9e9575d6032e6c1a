import type { EndpointPath } from '#api/endpoints'

/** What can happen to a call between the phone and the service. */
export const TROUBLES = ['fails', 'throttled', 'timesOut', 'offline', 'rejected', 'broken'] as const
export type Trouble = (typeof TROUBLES)[number]

/** What becomes of one call in place of its usual answer. */
export interface Wish {
  /** The member has to prove who they are, before the call goes on. */
  challenge?: 'strong' | 'cardReader'
  /** Refused with the code of a message, and nothing is done. */
  refuse?: string
  /** Answered with the code of a message, though the call has succeeded. */
  code?: string
  /** Comes with either code. Alone, it is the whole answer, and nothing is done. */
  data?: unknown
  /** Laid over the usual answer, member by member. In a list, the members are its positions. */
  merge?: unknown
  /** What the society says to a payment, a cancellation or a change; a `PaymentsAndTransfersResult`. */
  result?: number
  /** Never reaches the service. */
  fail?: Trouble
  /** Is carried out, and the answer meets this on its way back. */
  lose?: Trouble
  /**
   * Cut off at the phone, which is offline then, and carried out only when the next call of this operation has been answered:
   * its own, if true.
   */
  late?: true | EndpointPath
  /** Milliseconds before anything else. */
  delay?: number
}

/** A wish with the operation that it is for, on either service. */
export interface SteeredCall extends Wish {
  path: EndpointPath
}

/** By phone, in the order they were made: the next call of an operation takes its first. */
const waiting = new Map<string, SteeredCall[]>()

export function steer(phone: string, call: SteeredCall): void {
  waiting.set(phone, [...(waiting.get(phone) ?? []), call])
}

export function forgetWishes(phone: string): void {
  waiting.delete(phone)
}

export function takeWish(phone: string, path: string): Wish {
  const calls = waiting.get(phone) ?? []
  const call = calls.find((one) => one.path === path)
  waiting.set(
    phone,
    calls.filter((one) => one !== call),
  )
  return call ?? {}
}

/** Lays the wished values over an answer's JSON. */
export function merged(answer: unknown, values: unknown): unknown {
  if (typeof values !== 'object' || values === null || Array.isArray(values)) return values
  const copy = Object.assign(Array.isArray(answer) ? [] : {}, answer) as Record<string, unknown>
  for (const [name, value] of Object.entries(values)) copy[name] = merged(copy[name], value)
  return copy
}
