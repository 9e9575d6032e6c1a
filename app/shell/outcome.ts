import { Authentication } from '#framework/external'
import type { RawReply } from '#framework/requests/envelope'
import { codedFailure, codeOf, type Failure } from '#framework/requests/failure'
import { outdateAnswers } from '#framework/requests/freshness'

/** What the service has answered to a change: what was asked for, or why not. */
export type Outcome<T> = { answer: T } | Refusal<T>

export interface Refusal<T> {
  /** The code of its message. */
  refused: string
  /** For who leaves it to the usual message. With a status, the service was not reached. */
  failure: Failure
  /** Where the code came inside an answer. */
  answer?: T
}

export function outcomeOf<T>(answer: T): Outcome<T> {
  // Some answers aren't read before.
  const said = Object((answer as Partial<RawReply> | null)?.data ?? answer) as Said
  const refused = said.ErrorMessageCode === 'M508' ? 'M508' : said.ErrorCode
  return refused ? { refused, answer, failure: codedFailure(refused, answer) } : { answer }
}

/** Some answers have a message for their journey, which alone knows what to make of it, except that a proof has failed. */
interface Said {
  ErrorCode?: string | null
  ErrorMessageCode?: string | null
}

/** Only a mistake in the program has no code. */
export function refusalIn(error: unknown): Refusal<never> {
  const refused = codeOf(error)
  if (!refused) throw error
  return { refused, failure: error as Failure }
}

/** Where nobody knows what has become of a change, members read one of these after the login, and the other before. */
const doubts: readonly (string | null)[] = ['M007', 'M094']

export const saysDoubt = (code: string | null): boolean => doubts.includes(code)

/** For an answer that a journey can't read: the change may have been made, so the member is told to look before they try again. */
export function unknownOutcome(): Failure {
  outdateAnswers()
  return codedFailure(Authentication.isLoggedIn() ? 'M007' : 'M094', null)
}
