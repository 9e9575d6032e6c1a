import type { PaymentResult } from '#model/payments/payment'
import type { Account, Card, Device } from './member/member'
import type { Destination } from './moves'
import type { Answer } from './operation'
import type { ProviderRequest } from './provider-requests'

/** How far a phone has come: each step may do what those before it may. */
const STEPS = ['unknown', 'identified', 'device', 'member'] as const
export type Step = (typeof STEPS)[number]

export type ServiceName = 'service' | 'consent'

/** One run of the application on a phone, known by its canary. Each service has its own. */
export interface Session {
  readonly service: ServiceName
  readonly canary: string
  /** Of a test that brings its own; empty for everybody else. */
  readonly phone: string
  step: Step
  device: Device | null
  /** The phone's own identifier, which its signatures are made over. */
  clid: string
  /** Part of every security hash; the phone sends it with its first login. */
  paymentToken: string
  /** The passnumber's digits that were asked for, counted from 1. */
  asked: number[]
  /** The calls that wait for the member to prove who they are, oldest first, each with the number that names its proof. */
  challenges: { transactionId: string; proceed: () => unknown }[]
  /** What a phone that is being enrolled calls itself. */
  newPhone: string
  /** Whether the one-time code of a registration was right. */
  hasProvedCode: boolean
  /** What the society is to say to the next payment or change; a `PaymentsAndTransfersResult`. */
  verdict: number | null
  /** What waits until the member has made up their mind, by the name of the transaction. */
  undecided: Map<string, () => Answer<PaymentResult>>
  /** What earlier calls of a journey settled for its later ones. */
  destinations: Map<string, { source: Account | null; to: Destination }>
  /** How much has been saved with taps. */
  stashed: number
  /** The account whose limit is being changed, and the highest that was granted. */
  limit: { account: Account; approved: number | null } | null
  /** The savings product that is being applied for, and the account that pays in. */
  application: { productId: string; source: Account | null; hasBeenWarned: boolean } | null
  /** The card that a lost or stolen one is, or that a balance is moved to. */
  reported: { card: Card; action: number } | null
  offerAccount: Account | null
  /** What another provider asks for, and the account that its payment is to leave. */
  providerRequest: ProviderRequest | null
  payingAccount: Account | null
  hasAcceptedRisk: boolean
  addressesFound: string[][]
}

const MINUTE = 60_000
/** A little longer than the application itself waits, so that it is the one to say so. */
const SILENCE = 11 * MINUTE
const LIFETIME = 31 * MINUTE

const sessions = new Map<string, { session: Session; opened: number; heard: number }>()

/** A request without a canary begins and ends with itself. A member who was silent or logged in for too long is a stranger. */
export function sessionOf(service: ServiceName, canary: string, phone = ''): Session {
  const now = Date.now()
  const key = keyOf({ service, canary })
  const known = sessions.get(key)
  const isOver = known?.session.step === 'member' && (now - known.heard > SILENCE || now - known.opened > LIFETIME)
  const { session, opened } = known && !isOver ? known : { session: newSession(service, canary, phone), opened: now }
  if (canary !== '') sessions.set(key, { session, opened, heard: now })
  return session
}

function newSession(service: ServiceName, canary: string, phone: string): Session {
  return {
    service,
    canary,
    phone,
    step: 'unknown',
    device: null,
    clid: '',
    paymentToken: '',
    asked: [],
    challenges: [],
    newPhone: '',
    hasProvedCode: false,
    verdict: null,
    undecided: new Map(),
    destinations: new Map(),
    stashed: 0,
    limit: null,
    application: null,
    reported: null,
    offerAccount: null,
    providerRequest: null,
    payingAccount: null,
    hasAcceptedRisk: false,
    addressesFound: [],
  }
}

const keyOf = ({ service, canary }: Pick<Session, 'service' | 'canary'>) => `${service} ${canary}`

export function endSession(session: Session): void {
  sessions.delete(keyOf(session))
}

export function endSessionsOn(phone: string): void {
  for (const { session } of sessions.values()) if (session.phone === phone) endSession(session)
}

export function hasReached({ step }: Session, asked: Step): boolean {
  return STEPS.indexOf(step) >= STEPS.indexOf(asked)
}
