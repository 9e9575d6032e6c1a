import type { Account, Card, Device, Payee } from './member/member'

/** How far a phone has come: each step may do what those before it may. */
const STEPS = ['unknown', 'identified', 'device', 'member'] as const
export type Step = (typeof STEPS)[number]

/** One run of the application on a phone, known by its canary. */
export interface Session {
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
  /** The call that waits for the member to prove who they are, and the number that names the proof. */
  challenge: { transactionId: string; proceed: () => unknown } | null
  /** What a phone that is being enrolled calls itself. */
  newPhone: string
  /** Whether the one-time code of a registration was right. */
  hasProvedCode: boolean
  /** What earlier calls of a journey settled for its later ones. */
  payees: Map<string, Payee>
  limitAccount: Account | null
  fundingAccount: Account | null
  reportedCard: Card | null
  addressesFound: string[][]
}

const sessions = new Map<string, Session>()

/** A request without a canary begins and ends with itself. */
export function sessionOf(canary: string, phone = ''): Session {
  const session: Session = sessions.get(canary) ?? {
    canary,
    phone,
    step: 'unknown',
    device: null,
    clid: '',
    paymentToken: '',
    asked: [],
    challenge: null,
    newPhone: '',
    hasProvedCode: false,
    payees: new Map(),
    limitAccount: null,
    fundingAccount: null,
    reportedCard: null,
    addressesFound: [],
  }
  if (canary !== '') sessions.set(canary, session)
  return session
}

export function endSession({ canary }: Session): void {
  sessions.delete(canary)
}

export function endSessionsOn(phone: string): void {
  for (const session of sessions.values()) if (session.phone === phone) endSession(session)
}

export function hasReached({ step }: Session, asked: Step): boolean {
  return STEPS.indexOf(step) >= STEPS.indexOf(asked)
}
