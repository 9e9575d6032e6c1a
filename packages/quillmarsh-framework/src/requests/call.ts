import { navigationHistory } from '../navigation'
import type { JourneyController } from '../navigation-history'
import { session } from '../session'
import { requestEvents } from './activity'
import { challengeIn, passChallenge } from './challenge'
import { type RequestConfig, readAnswer, readEnvelope } from './envelope'
import { CallCancelled, codedFailure, type Failure, generateErrorObject, isUncertain, statusFailure } from './failure'
import { post, type Reply } from './transport'

/** One call on its way to the service and back. */
export interface Call<T> {
  answer: Promise<T>
  /** Resolves if a challenge parks the call, which then waits for the member. */
  challenged: Promise<void>
  drop(): void
  /** The journey on view needs the answer. */
  join(): void
  outlivesSession: boolean
}

export function startCall<T>(address: string, config: RequestConfig): Call<T> {
  let park = () => {}
  let drop = () => {}
  const challenged = new Promise<void>((resolve) => {
    park = resolve
  })
  const dropped = new Promise<never>((_, reject) => {
    drop = () => reject(new CallCancelled())
  })
  const waiting = new Set<JourneyController | null>()
  const isWanted = () => !config.onlyReads || [...waiting].some((journey) => journey === null || journey.isUnderWay)
  const answer = Promise.race([exchange(address, config, park, isWanted) as Promise<T>, dropped])
  const join = () => void waiting.add(navigationHistory.current?.controller ?? null)
  return { answer, challenged, drop, join, outlivesSession: config.outlivesSession ?? false }
}

async function exchange(
  address: string,
  config: RequestConfig,
  park: () => void,
  isWanted: () => boolean,
): Promise<unknown> {
  // The phone may have been preparing it when the member was logged out: no money moves for somebody who has gone.
  if (session.hasEnded) throw new CallCancelled()
  const { answersChallenge: isProof, movesMoney } = config
  const tellOfProof = (isOnItsWay: boolean) => movesMoney && requestEvents.fire('apiProof', isOnItsWay)
  if (isProof) tellOfProof(true)
  const reply = await post(address, config.data ?? {})
  try {
    return answerIn(reply, config)
  } catch (failure) {
    const challenge = challengeIn(failure as Failure)
    if (challenge || (isProof && !isUncertain(failure))) tellOfProof(false)
    if (!challenge) throw failure
    park()
    return passChallenge(challenge, config, isWanted)
  }
}

function answerIn(reply: Reply, config: RequestConfig): unknown {
  if (reply.delivered) {
    const envelope = readEnvelope(reply.responseText)
    // Half an answer, as it comes over a bad line.
    if (!envelope) throw statusFailure('TechnicalProblem')
    if (envelope.Success) {
      const result = readAnswer(config, envelope, reply)
      if (envelope.ErrorCode) throw codedFailure(envelope.ErrorCode, result)
      if (config.none === 'fault' && !envelope.Data) throw statusFailure('TechnicalProblem')
      return result
    }
  }
  throw generateErrorObject(reply)
}
