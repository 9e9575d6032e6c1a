import { isUncertain } from '#framework/requests/failure'
import { nextTurn } from '#framework/requests/freshness'
import { session } from '#framework/session'
import type { Operation } from './operation'

// What is sent in the end often names neither account nor product: the service goes by what it was told last. A choice whose
// answer was lost may still reach it, after another one was made.

/** Operations by which a member chooses what later ones are about. */
// biome-ignore lint/suspicious/noExplicitAny: they take all kinds of arguments
export type Choice = Operation<any[], any>

/** What has become of a choice in this session. */
export interface Chosen {
  /** The newest that the service has answered. */
  last: { args: unknown[]; answer: unknown; turn: number } | null
  /** An earlier request may still arrive, or has come after a later one. */
  isUnsure: boolean
  /** Asked and not answered yet. */
  onTheirWay: number
}

declare module '#framework/session' {
  interface SessionEntries {
    /** By the paths of their operations. */
    choices: Map<string, Chosen>
  }
}

const choices = new Set<Choice>()

/** Failures of choices that were made again. */
const beforehand = new WeakSet<object>()

/** For who judges a failure for themselves: what goes by a choice waited for it, and was never sent. */
export const wasNeverSent = (failure: unknown): boolean => beforehand.has(Object(failure))

/** Has what becomes of them remembered from now on. */
export function remember(some: readonly Choice[]): void {
  for (const choice of some) choices.add(choice)
}

/** A refusal is an answer, too. */
export function noteChoice(choice: Choice, args: unknown[], call: Promise<unknown>): void {
  if (!choices.has(choice)) return
  const chosen = chosenBy(choice)
  const turn = nextTurn()
  // Two at once may overtake each other.
  chosen.isUnsure ||= chosen.onTheirWay > 0
  chosen.onTheirWay++
  const answered = (answer: unknown) => {
    chosen.onTheirWay--
    if ((chosen.last?.turn ?? 0) < turn) chosen.last = { args, answer, turn }
  }
  call.then(answered, (failure) => {
    if (!isUncertain(failure)) return answered(null)
    chosen.onTheirWay--
    chosen.isUnsure = true
  })
}

/** The answer to the choice that counts. */
export function lastAnswer<T>(choice: Operation<never[], T>): T | null {
  return (chosenBy(choice as Choice).last?.answer ?? null) as T | null
}

/**
 * Makes these choices again, as the service has answered them last, if the answer to any of them was lost. Null where there
 * is no doubt. Once made again they hold: whatever was on its way has arrived by then, or never will.
 */
export function chooseAgain(some: readonly Choice[]): Promise<void> | null {
  return some.some((choice) => chosenBy(choice).isUnsure) ? makeAgain(some) : null
}

async function makeAgain(some: readonly Choice[]): Promise<void> {
  const made = some.map((choice) => ({ choice, last: chosenBy(choice).last }))
  let turn = 0
  try {
    for (const { choice, last } of made) {
      // One that was made before the choice above it belonged to another.
      if (!last || last.turn < turn) continue
      turn = last.turn
      await choice(...last.args).catch((failure) => {
        const wasRefused = last.answer === null
        if (isUncertain(failure) || !wasRefused) throw failure
      })
    }
  } catch (failure) {
    // The next attempt makes all of them again, in the member's order.
    for (const { choice, last } of made) chosenBy(choice).last = last
    beforehand.add(Object(failure))
    throw failure
  }
  for (const choice of some) chosenBy(choice).isUnsure = false
}

function chosenBy(choice: Choice): Chosen {
  const all = session.get('choices') ?? new Map<string, Chosen>()
  session.set('choices', all)
  const { url } = choice.row
  if (!all.has(url)) all.set(url, { last: null, isUnsure: false, onTheirWay: 0 })
  return all.get(url)!
}
