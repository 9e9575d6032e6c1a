import { isUncertain } from '#framework/requests/failure'
import { nextTurn } from '#framework/requests/freshness'
import { session } from '#framework/session'
import type { Operation } from './operation'

// What is sent in the end often names neither account nor product: the service goes by what it was told last. A request whose
// answer was lost may still reach it, after the member has gone on to something else.

/** For how long, in milliseconds. */
export const LATE = 2 * 60 * 1000

// biome-ignore lint/suspicious/noExplicitAny: they take all kinds of arguments
type AnyOperation = Operation<any[], any>

/** What later changes are about. */
interface Choice {
  operation: AnyOperation
  args: readonly unknown[]
  /** Null for a refusal, which is an answer, too. */
  answer: unknown
  turn: number
  /** It adds to the one before. Any other begins anew. */
  refines: boolean
}

/** Who may go on there while a lost change may still arrive. Everybody else is told to wait. */
export type LetsOn =
  /** It must not come twice. */
  | 'nobody'
  /** Whoever wants the very same again. */
  | 'sameChange'
  /** Whoever has made the same choice. */
  | 'sameChoice'
  | 'everybody'

interface LostChange {
  /** What it was about. */
  choice: string
  /** What it was itself, where only the same may follow. */
  change: string | null
  letsOn: LetsOn
  lostAt: number
}

/** What the service keeps, as far as this session knows. */
interface Kept {
  /** Those that count, oldest first. */
  choices: readonly Choice[]
  /** An earlier choice may still arrive, or has come after a later one. */
  isUnsure: boolean
  /** Choices that are asked and not answered yet. */
  onTheirWay: number
  lost: LostChange | null
}

declare module '#framework/session' {
  interface SessionEntries {
    memories: Map<Memory, Kept>
  }
}

/** Failures of choices that were made again. */
const beforehand = new WeakSet<object>()

/** For who judges a failure for themselves: what goes by a choice waited for it, and was never sent. */
export const wasNeverSent = (failure: unknown): boolean => beforehand.has(Object(failure))

const written = (args: readonly unknown[]) => JSON.stringify(args)

/** One thing that the service keeps in mind between calls, such as the account whose limit is to change. */
export class Memory {
  private get kept(): Kept {
    const all = session.get('memories') ?? new Map<Memory, Kept>()
    session.set('memories', all)
    if (!all.has(this)) all.set(this, { choices: [], isUnsure: false, onTheirWay: 0, lost: null })
    return all.get(this)!
  }

  /** What a change is about as things stand. */
  private get choice(): string {
    return written(this.kept.choices[0]?.args ?? [])
  }

  /** The answer to a choice, if that counts. */
  answerTo<T>(choice: Operation<never[], T>): T | null {
    return (this.kept.choices.find(({ operation }) => operation === choice)?.answer ?? null) as T | null
  }

  noteChoice(operation: AnyOperation, args: readonly unknown[], call: Promise<unknown>, refines: boolean): void {
    const { kept } = this
    const turn = nextTurn()
    // Two at once may overtake each other.
    kept.isUnsure ||= kept.onTheirWay > 0
    kept.onTheirWay++
    const answered = (answer: unknown) => {
      kept.onTheirWay--
      const all = [...kept.choices, { operation, args, answer, turn, refines }].sort((a, b) => a.turn - b.turn)
      kept.choices = all.filter(
        (one) => !all.some((later) => later.turn > one.turn && (!later.refines || later.operation === one.operation)),
      )
    }
    call.then(answered, (failure) => {
      if (!isUncertain(failure)) return answered(null)
      kept.onTheirWay--
      kept.isUnsure = true
    })
  }

  /**
   * Makes the choices again, as the service has answered them last, if the answer to any was lost. Null where there is no
   * doubt. Once made again they hold: whatever was on its way has arrived by then, or never will.
   */
  chooseAgain(): Promise<void> | null {
    return this.kept.isUnsure ? this.makeAgain() : null
  }

  private async makeAgain(): Promise<void> {
    const { kept } = this
    const { choices } = kept
    try {
      for (const { operation, args, answer } of choices) {
        await operation(...args).catch((failure) => {
          const wasRefused = answer === null
          if (isUncertain(failure) || !wasRefused) throw failure
        })
      }
    } catch (failure) {
      // The next attempt makes all of them again, in the member's order.
      kept.choices = choices
      beforehand.add(Object(failure))
      throw failure
    }
    kept.isUnsure = false
  }

  noteChange(args: readonly unknown[], call: Promise<unknown>, letsOn: LetsOn): void {
    if (letsOn === 'everybody') return
    const { kept, choice } = this
    const change = letsOn === 'sameChange' ? written(args) : null
    call.catch((failure) => {
      // What must not come twice waits, whoever has answered.
      const mayFollow = failure.neverSetOut || (failure.isAnswered && letsOn !== 'nobody')
      if (isUncertain(failure) && !mayFollow) kept.lost = { choice, change, letsOn, lostAt: Date.now() }
    })
  }

  /** Whether a lost change may still arrive, and would meet what the member begins now: a choice, or a change that goes by one. */
  isTaken(args: readonly unknown[], chooses: boolean): boolean {
    const { lost } = this.kept
    if (!lost || Math.abs(Date.now() - lost.lostAt) > LATE) return false
    if (lost.letsOn === 'nobody' || lost.choice !== (chooses ? written(args) : this.choice)) return true
    return lost.change !== null && !chooses && lost.change !== written(args)
  }
}
