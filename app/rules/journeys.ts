import { FeedbackJourney } from '#model/enums/feedback'
import { PhoneStorage } from '#phone/storage'

const SECOND = 1000
const HOUR = 3600 * SECOND

/** What a shortcut, a push message or a link to the login can open. The numbers travel in the route "showLogIn?tpi=". */
export const TargetProcess = {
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
  [TargetProcess.QuickBalanceSettings]: [settings, 'quickbalancesettings'],
  [TargetProcess.TapStashSettings]: [settings, 'tapstashsettings/show'],
  [TargetProcess.MakePayment]: ['paymentshub'],
  [TargetProcess.CardList]: ['cardlist'],
  [TargetProcess.ChangePassnumber]: [settings, 'changepassnumber/rca?type=forgottenPassnumber'],
  [TargetProcess.ChangePassnumberIfLocked]: [settings, 'changepassnumber/rca?type=rcaLogin'],
  [TargetProcess.VerificationMessages]: ['secureMessage/manage'],
  [TargetProcess.ShowLivePerson]: ['showliveperson'],
}

/** The routes to open one after the other, or null for an unknown process. (BABR2026) */
export const routesOfProcess = (process: number | null): readonly string[] | null => processRoutes[process ?? 0] ?? null

/** In milliseconds. (BABR2036) */
export const timeouts = {
  loading: 20 * SECOND,
  inactivity: 285 * SECOND,
  inactivityWarning: 255 * SECOND,
  timeoutExtension: 585 * SECOND,
  timeoutExtensionWarning: 555 * SECOND,
  sessionLimit: 1740 * SECOND,
  extendSession: 285 * SECOND,
}

/** Whether the phone slept for an hour or more. Times in milliseconds. (BABR2038) */
export function hasSleptLong(from: number, to: number): boolean {
  return to - from >= HOUR
}

const ratingOdds: Record<number, number> = {
  [FeedbackJourney.AccountOverview]: 500,
  [FeedbackJourney.SavingsGoal]: 50,
  [FeedbackJourney.PaymentSuccess]: 250,
}

/** One in how many showings asks for a rating, and how many milliseconds later. (BABR2150) */
export function feedbackOdds(journey: number): { geometricExpectation: number; delay: number } {
  return { geometricExpectation: ratingOdds[journey] ?? 1000, delay: 5 * SECOND }
}

/** Whether this login may ask for the phone number: one in ten does. (BABR2258) */
export function asksForPhoneNumber(): boolean {
  return Math.random() * 10 < 1
}

/** The greeting that goes before a member's name. (BABR2005) */
export function greetingOfTheHour(): string {
  const hour = new Date().getHours()
  return hour < 12 ? 'Good morning ' : hour < 17 ? 'Good afternoon ' : 'Good evening '
}

/** Whether the paperless settings were changed less than 48 hours ago. (BABR2043) */
export async function hasChangedPaperlessLately(): Promise<boolean> {
  const changed = await PhoneStorage.getPaperlessTimeStamp().catch(() => {
    throw new Error('Failed to retrieve last paperless timestamp')
  })
  return changed !== '' && Date.now() - Number(changed) < 48 * HOUR
}
