import { API } from '#framework/requests/challenge'
import type { RawReply } from '#framework/requests/envelope'
import { codedFailure, codeOf, type Failure } from '#framework/requests/failure'
import { MemberSession } from './member-session'

/** What the service sends with a code that says the answer is none. */
interface Refusal<T> {
  refused: string
  /** Where it came inside an answer. */
  answer?: T
  /** Where the call failed: by it one can tell a refusal from a service that was not reached. */
  failure?: Failure
}

/** How a call has ended that a member may have had to prove themselves for. */
export type Outcome<T> = { answer: T } | Refusal<T> | 'cancelled' | 'ended'

/** A refusal as a failure, for who leaves it to the usual message. */
export const failureOf = ({ refused, failure }: Refusal<unknown>): Failure => failure ?? codedFailure(refused, null)

/** The member has failed too many challenges: the session is over. */
const LOCKED = 'M504'

/**
 * Waits for a call that may be challenged, and answers how it has ended: with an answer, refused with a code, cancelled with
 * its challenge, or with the end of the session. What follows from that, the caller decides. Only faults are thrown.
 */
export async function protectedCall<T>(call: Promise<T>): Promise<Outcome<T>> {
  try {
    const answer = await call
    const refused = refusalIn(answer)
    return refused ? { refused, answer } : { answer }
  } catch (error) {
    if (error === API.ChallengeCancelled || error === API.ChallengeFailed) return 'cancelled'
    const refused = codeOf(error)
    if (!refused) throw error
    if (refused !== LOCKED) return { refused, failure: error as Failure }
    MemberSession.logOut('loggedoutviachallenge')
    return 'ended'
  }
}

/** Some answers aren't read before. */
function refusalIn(answer: unknown): string | null {
  const said = Object((answer as Partial<RawReply> | null)?.data ?? answer) as { ErrorCode?: string | null }
  return said.ErrorCode || null
}
