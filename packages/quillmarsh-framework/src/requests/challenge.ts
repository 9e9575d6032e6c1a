import { type RecordClass, readRecord, type WireRecord } from '#screen/record'
import { requestEvents } from './activity'
import type { RequestConfig } from './envelope'
import { CallCancelled, type Failure } from './failure'

export const API = {
  /** A challenged call is rejected with one of these two, and callers tell them by identity. */
  ChallengeFailed: { Challenge: 'Failed' },
  ChallengeCancelled: { Challenge: 'Cancelled' },

  /** The record classes of the two kinds of challenges. The start sets them for the session it opens. */
  ChallengeModel: null as RecordClass | null,
  ScaChallengeModel: null as RecordClass | null,
}

/** What the challenge screens get with "apiChallenge": the challenge, and the ways to end the call that waits for it. */
export interface ChallengeDetails {
  /** The card reader is asked for. One of the two challenges is null. */
  challenge: WireRecord | null
  /** Strong authentication is asked for. */
  scaChallenge: WireRecord | null
  /** Makes the member's answer a request whose result is read as the waiting call's would have been. */
  paramMapper(answer: Pick<RequestConfig, 'url' | 'data'>): RequestConfig
  success(result: unknown): void
  failed(): void
  cancelled(): void
  /** The proof went out, but its answer was lost: what the call was for may have been done. */
  lost(failure: unknown): void
}

export type Challenge = Pick<ChallengeDetails, 'challenge' | 'scaChallenge'>

/** The challenge that a refused call can wait for. */
export function challengeIn({ challenge, scaChallenge }: Failure): Challenge | null {
  const { ChallengeModel, ScaChallengeModel } = API
  if (challenge && ChallengeModel) return { challenge: readRecord(ChallengeModel, challenge), scaChallenge: null }
  if (scaChallenge && ScaChallengeModel) {
    return { challenge: null, scaChallenge: readRecord(ScaChallengeModel, scaChallenge) }
  }
  return null
}

/** The challenge that the member stands before, and those of other calls, which wait for it to end. */
let asking: object | null = null
const waiting: (() => void)[] = []

/**
 * Hands the challenge to the application and waits for its outcome, for as long as the member takes. One at a time, but
 * where the answer to a challenge is itself challenged, that shows at once. A call that nobody wants any more is dropped.
 */
export function passChallenge(challenge: Challenge, config: RequestConfig, isWanted: () => boolean): Promise<unknown> {
  return new Promise((succeed, reject) => {
    const ending =
      <A extends unknown[]>(end: (...args: A) => void) =>
      (...args: A) => {
        end(...args)
        if (asking !== details) return
        asking = null
        // Whoever waited for the call goes on first, and may be challenged again.
        setTimeout(() => asking || waiting.shift()?.())
      }
    const details: ChallengeDetails = {
      ...challenge,
      paramMapper: (answer) => ({ ...config, ...answer, answersChallenge: true }),
      success: ending(succeed),
      failed: ending(() => reject(API.ChallengeFailed)),
      cancelled: ending(() => reject(API.ChallengeCancelled)),
      lost: ending(reject),
    }
    const drop = ending(() => reject(new CallCancelled()))
    const ask = () => {
      asking = details
      if (isWanted()) requestEvents.fire('apiChallenge', details)
      else drop()
    }
    if (config.answersChallenge) requestEvents.fire('apiChallenge', details)
    else if (asking) waiting.push(ask)
    else ask()
  })
}
