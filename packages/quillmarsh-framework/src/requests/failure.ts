import { Authentication, Failures } from '../external'
import { type Envelope, readEnvelope } from './envelope'
import type { Reply } from './transport'

/** Why a call has failed, with the code of the message that tells the member. */
export interface Failure {
  errorCode: string
  description: string
  /** Set when no message code came with the answer. */
  responseStatus: ResponseStatus | null
  /** By the service itself: nothing is on its way to it any more. */
  isAnswered: boolean
  /** There had been no connection before either, so nothing is on its way. */
  neverSetOut?: boolean
  /** What the service sent along: the record or reply itself when it did what was asked, else plain JSON. */
  responseData: unknown
  challenge: object | null
  scaChallenge: object | null
}

export type ResponseStatus =
  'NoInternetConnection' | 'RequestTimedOut' | 'SessionLost' | 'SessionThrottled' | 'TechnicalProblem'

/** The message for each status, in a consent session and in a member's own: once logged in, and before. */
const messages: Record<ResponseStatus, { consent: [string, string]; member: [string, string]; description: string }> = {
  NoInternetConnection: { consent: ['CM148', 'CM148'], member: ['M009', 'M009'], description: 'http-no-internet' },
  RequestTimedOut: { consent: ['CM093', 'CM093'], member: ['M005', 'M040'], description: 'http-timed-out' },
  SessionLost: { consent: ['CM026', 'CM026'], member: ['M037', 'M037'], description: 'http-session-lost' },
  SessionThrottled: { consent: ['CM113', 'CM113'], member: ['M032', 'M032'], description: 'http-throttled' },
  TechnicalProblem: { consent: ['CM026', 'CM102'], member: ['M001', 'M011'], description: 'http-technical-problem' },
}

/** Rejects whoever waits for a call that was dropped, or whose outcome the member has been told already. */
export class CallCancelled extends Error {
  override readonly name = 'CallCancelled'
}

/** The message code of whatever a call was rejected with, or null when it has none. */
export function codeOf(error: unknown): string | null {
  return (error as Partial<Failure> | null)?.errorCode || null
}

/** A gateway says that it is too busy also when the service behind it breaks off in the middle. */
const uncertain: unknown[] = [
  'NoInternetConnection',
  'RequestTimedOut',
  'SessionThrottled',
  'TechnicalProblem',
] satisfies ResponseStatus[]

/** Whether a call may have been carried out all the same: its answer was lost, or can't be read. */
export function isUncertain(error: unknown): boolean {
  if (error instanceof Error) return !(error instanceof CallCancelled)
  const { responseStatus, challenge, scaChallenge } = (error ?? {}) as Partial<Failure>
  // Where the service wants to know first who asks, it has done nothing yet.
  return uncertain.includes(responseStatus) && !challenge && !scaChallenge
}

/**
 * Whether a failure that nobody answers takes the member off their screen. A dialog leaves them on it, and so does a challenge
 * that has come to nothing.
 */
export async function errorWillCauseRedirect(error: unknown): Promise<boolean> {
  const code = codeOf(error)
  return code ? Failures.fillsScreen(code) : error instanceof Error
}

/** The service has answered with a message code. */
export function codedFailure(errorCode: string, responseData: unknown): Failure {
  const description = 'gateway-returned-error'
  return {
    errorCode,
    description,
    responseStatus: null,
    isAnswered: true,
    responseData,
    challenge: null,
    scaChallenge: null,
  }
}

export function generateErrorObject(reply: Reply): Failure {
  if (reply.timedout) return statusFailure('RequestTimedOut')
  if (reply.noconnectivity) return { ...statusFailure('NoInternetConnection'), neverSetOut: reply.wasOffline }
  if (reply.status === 503) return statusFailure('SessionThrottled')
  const envelope: Envelope = readEnvelope(reply.responseText) ?? {}
  const failure = envelope.ErrorCode
    ? codedFailure(envelope.ErrorCode, null)
    : statusFailure(reply.status === 403 ? 'SessionLost' : 'TechnicalProblem')
  return {
    ...failure,
    // A gateway has other numbers for its own faults, and the firewall has a page.
    isAnswered: reply.delivered || reply.status === 500,
    responseData: envelope.Data ?? null,
    challenge: envelope.Challenge ?? null,
    scaChallenge: envelope.ScaChallenge ?? null,
  }
}

/** For what has no message code of its own. */
export function statusFailure(responseStatus: ResponseStatus): Failure {
  const { description, ...codes } = messages[responseStatus]
  const [loggedIn, loggedOut] = Authentication.isConsentSession() ? codes.consent : codes.member
  const errorCode = Authentication.isLoggedIn() ? loggedIn : loggedOut
  // What is found wrong with an answer is found once it has come.
  const isAnswered = responseStatus === 'TechnicalProblem'
  return { errorCode, description, responseStatus, isAnswered, responseData: null, challenge: null, scaChallenge: null }
}
