/*
 * Gathers the tables of operations into two services, each sorted by the step a session must have
 * reached, and looks operations up by path. A lookup walks one service's steps and gives back the
 * operation with the step it is filed under. It compares that step with no session, so the caller
 * has to. The types in the middle do their work when compiling: they subtract the paths of both
 * services from the application's endpoints, and nothing may be left.
 */
import type { EndpointPath } from '#api/endpoints'
import type { Operation, Operations } from './operation'
import { accounts, quickBalanceSettings, quickBalances } from './operations/accounts'
import { authorisations } from './operations/authorisations'
import { cards, creditCards } from './operations/cards'
import { cardReaderChallenge, challenge, challenges } from './operations/challenge'
import {
  accountAccess,
  balanceTransferConsent,
  consentChallenges,
  consentEnd,
  consentLogin,
  consentStart,
  fundsConfirmation,
  paymentConsents,
} from './operations/consents'
import { devices } from './operations/devices'
import { enrolment, identification, registration } from './operations/enrolment'
import { creditLimit, overdraft } from './operations/limits'
import { logOut, memberLogin, phoneLogin } from './operations/login'
import { payees } from './operations/payees'
import { payments, transfers } from './operations/payments'
import { personalDetails } from './operations/personal-details'
import { preferences } from './operations/preferences'
import { products } from './operations/products'
import { prompts } from './operations/prompts'
import { allSavingsGoals, savingsGoals } from './operations/savings-goals'
import { messageManagement, secureMessages } from './operations/secure-messages'
import { notices, start } from './operations/start'
import { statements } from './operations/statements'
import { tapStash, tapStashSettings } from './operations/tap-stash'
import { upcomingPayments } from './operations/upcoming'
import type { ServiceName, Step } from './session'
import type { Wish } from './steering'

/** One of the two services: what can be asked of it, by the step a phone must have reached. */
export interface Service {
  /**
   * All four steps are required, so a service with nothing at one of them lists an empty table. An
   * operation stands once, at the earliest step that may call it, since a session further on has
   * reached that step too.
   */
  steps: Record<Step, Operations>
  /** What it sends in place of an answer, to be proved first. The consent service knows the card reader alone. */
  challenge: Record<NonNullable<Wish['challenge']>, typeof challenge | typeof cardReaderChallenge>
}

/**
 * Checked with `satisfies`, not annotated, so that the exact paths stay in its type for the check
 * below. Where two spread tables share a path, the later one wins without an error.
 */
const played = {
  service: {
    steps: {
      unknown: { ...start, ...phoneLogin, ...identification, ...logOut },
      identified: { ...enrolment, ...registration },
      device: { ...memberLogin, ...secureMessages, ...quickBalances, ...allSavingsGoals, ...tapStash },
      member: {
        ...notices,
        ...accounts,
        ...authorisations,
        ...cards,
        ...challenges,
        ...creditCards,
        ...creditLimit,
        ...devices,
        ...messageManagement,
        ...overdraft,
        ...payees,
        ...payments,
        ...personalDetails,
        ...preferences,
        ...products,
        ...prompts,
        ...quickBalanceSettings,
        ...savingsGoals,
        ...statements,
        ...tapStashSettings,
        ...transfers,
        ...upcomingPayments,
      },
    },
    challenge: { strong: challenge, cardReader: cardReaderChallenge },
  },
  consent: {
    steps: {
      unknown: { ...consentStart, ...consentEnd },
      identified: {},
      device: consentLogin,
      member: {
        ...accountAccess,
        ...balanceTransferConsent,
        ...consentChallenges,
        ...fundsConfirmation,
        ...paymentConsents,
      },
    },
    challenge: { strong: cardReaderChallenge, cardReader: cardReaderChallenge },
  },
} satisfies Record<ServiceName, Service>

export const services: Record<ServiceName, Service> = played

/**
 * Takes the paths of each step and joins them: `{ unknown: { a, b }, device: { c } }` gives `'a' |
 * 'b' | 'c'`. An empty step adds nothing.
 */
type Played<S extends Service['steps']> = { [K in keyof S]: keyof S[K] }[keyof S]
/**
 * Is `never` when both services together cover each endpoint, and `{}` then satisfies the record.
 * One path left over becomes a required property that `{}` lacks.
 */
type Unplayed = Exclude<EndpointPath, Played<typeof played.service.steps> | Played<typeof played.consent.steps>>

// An error here names an operation that the application uses and nobody plays.
;({}) satisfies Record<Unplayed, Operation>

/** The operation at a path, and the step it asks for. */
export function findOperation({ steps }: Service, path: string): { run: Operation; step: Step } | null {
  for (const [step, operations] of Object.entries(steps) as [Step, Operations][]) {
    // Looks at own keys alone, or a path such as `constructor` would be found on the object's
    // prototype.
    if (Object.hasOwn(operations, path)) return { run: operations[path]!, step }
  }
  return null
}

/** Every path that one of the services answers. */
export function operationPaths(): string[] {
  const tables = Object.values(services).flatMap(({ steps }) => Object.values(steps))
  // The set drops a path that stands in both services.
  return [...new Set(tables.flatMap(Object.keys))].sort()
}
