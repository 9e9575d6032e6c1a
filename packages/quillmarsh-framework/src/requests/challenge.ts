import { type RecordClass, readRecord, type WireRecord } from '#screen/record'
import { requestEvents } from './activity'
import type { RequestConfig } from './envelope'
import type { Failure } from './failure'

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
}

export type Challenge = Pick<ChallengeDetails, 'challenge' | 'scaChallenge'>

/** The challenge that a refused call can wait for. A list of records knows only the card reader. */
export function challengeIn({ challenge, scaChallenge }: Failure, { store }: RequestConfig): Challenge | null {
  const { ChallengeModel, ScaChallengeModel } = API
  if (challenge && ChallengeModel) return { challenge: readRecord(ChallengeModel, challenge), scaChallenge: null }
  if (scaChallenge && ScaChallengeModel && !store) {
    return { challenge: null, scaChallenge: readRecord(ScaChallengeModel, scaChallenge) }
  }
  return null
}

/** Hands the challenge to the application and waits for its outcome, for as long as the member takes. */
export function passChallenge(challenge: Challenge, config: RequestConfig): Promise<unknown> {
  return new Promise((success, reject) => {
    const details: ChallengeDetails = {
      ...challenge,
      paramMapper: (answer) => ({ ...config, ...answer }),
      success,
      failed: () => reject(API.ChallengeFailed),
      cancelled: () => reject(API.ChallengeCancelled),
    }
    requestEvents.fire('apiChallenge', details)
  })
}
