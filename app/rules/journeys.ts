import { FeedbackJourney } from '#model/enums/feedback'
import { LocalStorageHelper } from '#phone/local-storage'

const SECOND = 1000
const HOUR = 3600 * SECOND

/** What a shortcut, a push message or a link to the login can open. The numbers travel in the route "showLogIn?tpi=". */
const ProcessIdentifiers = {
  QuickBalanceSettings: 1,
  TapStashSettings: 2,
  MakePayment: 3,
  CardList: 4,
  ChangePassnumber: 5,
  ChangePassnumberIfLocked: 6,
  VerificationMessages: 7,
  ShowLivePerson: 8,
} as const

const settings = 'mysettings?skipTrackState=true'

const processRoutes: Record<number, readonly string[]> = {
  [ProcessIdentifiers.QuickBalanceSettings]: [settings, 'quickbalancesettings'],
  [ProcessIdentifiers.TapStashSettings]: [settings, 'tapstashsettings/show'],
  [ProcessIdentifiers.MakePayment]: ['paymentshub'],
  [ProcessIdentifiers.CardList]: ['cardlist'],
  [ProcessIdentifiers.ChangePassnumber]: [settings, 'changepassnumber/rca?type=forgottenPassnumber'],
  [ProcessIdentifiers.ChangePassnumberIfLocked]: [settings, 'changepassnumber/rca?type=rcaLogin'],
  [ProcessIdentifiers.VerificationMessages]: ['secureMessage/manage'],
  [ProcessIdentifiers.ShowLivePerson]: ['showliveperson'],
}

export const BABR2026 = {
  ProcessIdentifiers,
  /** The routes to open one after the other, or null for an unknown process. */
  Execute: (process: number | null): readonly string[] | null => processRoutes[process ?? 0] ?? null,
}

const TimeoutTypes = {
  Loading: 'loading',
  Inactivity: 'inactivity',
  InactivityWarning: 'inactivityWarning',
  SessionLimit: 'sessionLimit',
  ExtendSession: 'extendSession',
  TimeoutExtension: 'timeoutExtension',
  TimeoutExtensionWarning: 'timeoutExtensionWarning',
} as const
type TimeoutType = (typeof TimeoutTypes)[keyof typeof TimeoutTypes]

const timeouts: Record<TimeoutType, number> = {
  loading: 20 * SECOND,
  inactivity: 285 * SECOND,
  inactivityWarning: 255 * SECOND,
  timeoutExtension: 585 * SECOND,
  timeoutExtensionWarning: 555 * SECOND,
  sessionLimit: 1740 * SECOND,
  extendSession: 285 * SECOND,
}

export const BABR2036 = {
  TimeoutTypes,
  /** Milliseconds. */
  Execute: (type: TimeoutType): number => timeouts[type],
}

/** Whether the phone slept for an hour or more. Times in milliseconds. */
export function BABR2038(from: number, to: number): boolean {
  return to - from >= HOUR
}

const ratingOdds: Record<number, number> = {
  [FeedbackJourney.AccountOverview]: 500,
  [FeedbackJourney.SavingsGoal]: 50,
  [FeedbackJourney.PaymentSuccess]: 250,
}

/** One in how many showings asks for a rating, and how many milliseconds later. */
export function BABR2150(journey: number): { geometricExpectation: number; delay: number } {
  return { geometricExpectation: ratingOdds[journey] ?? 1000, delay: 5 * SECOND }
}

/** Whether this login may ask for the phone number: one in ten does. */
export function BABR2258(): boolean {
  return Math.random() * 10 < 1
}

/** The greeting that goes before a member's name. */
export function BABR2005(): string {
  const hour = new Date().getHours()
  return hour < 12 ? 'Good morning ' : hour < 17 ? 'Good afternoon ' : 'Good evening '
}

/** Whether the paperless settings were changed less than 48 hours ago. */
export async function BABR2043(): Promise<boolean> {
  const changed = await LocalStorageHelper.getPaperlessTimeStamp().catch(() => {
    throw new Error('Failed to retrieve last paperless timestamp')
  })
  return changed !== '' && Date.now() - Number(changed) < 48 * HOUR
}
