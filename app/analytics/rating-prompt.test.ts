/*
 * Shows the same prompt twice with a fixed random number and checks which questions reach the
 * member. The fakes write to `log`: "system" when the phone asks by itself, the message code when
 * the application does. The stored answer and the session flag outlive a test, so `beforeEach`
 * clears both.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Authentication, Device, LocalStorage } from '#framework/external'
import { session } from '#framework/session'
import { FeedbackJourney } from '#model/enums/feedback'
import { Links } from '#phone/external'
import { qmPlugins } from '#phone/plugins'
import { RatingPrompt } from './rating-prompt'
import { Reports } from './reports'

const log: string[] = []
let bySystem: boolean
let accepted: string
let isLoggedIn: boolean
Object.assign(qmPlugins, {
  feedback: { supported: (answer: (yes: boolean) => void) => answer(bySystem), request: () => log.push('system') },
})
Object.assign(LocalStorage, {
  getStoredString: (_: unknown, success: (text: string) => void) => success(accepted),
  storeString: ([, text]: [string, string]) => {
    accepted = text
  },
})
Object.assign(Links, { openUrlInNewWindow: (_: string, code: string) => log.push(code) })
// Keeps reports from being sent, as no analytics plugin is set up here.
vi.spyOn(Reports, 'trackFeedback').mockReturnValue()
Object.assign(Authentication, { isLoggedIn: () => isLoggedIn })
Object.assign(Device, { information: () => ({ platform: 'iOS' }) })

beforeEach(() => {
  vi.useFakeTimers()
  log.length = 0
  bySystem = false
  accepted = ''
  isLoggedIn = true
  session.setFeedbackRequested(null)
})

/** What is asked after the same screen was shown twice. */
async function asked(luck: number) {
  vi.spyOn(Math, 'random').mockReturnValue(luck)
  for (const _ of [1, 2]) {
    RatingPrompt.showFeedbackPrompt(FeedbackJourney.SavingsGoal)
    // The asynchronous variant lets the stored answer resolve first, since the delay timer is set
    // only after that.
    await vi.advanceTimersByTimeAsync(5000)
  }
  return log
}

// The draw succeeds while luck times fifty stays below 1: 0.0199 gives 0.995, and 0.02 gives
// exactly 1.
test.each<[string, () => void, number, string[]]>([
  ['one in fifty, once in a login', () => {}, 0.0199, ['M378']],
  ['nobody else', () => {}, 0.02, []],
  ['in the way of the phone, where it has one', () => (bySystem = true), 0, ['system']],
  ['nobody who has logged out meanwhile', () => (isLoggedIn = false), 0, []],
  ['not who has said yes before', () => RatingPrompt.requestAccepted(), 0, []],
])('members are asked for a rating: %s', async (_, prepare, luck, questions) => {
  prepare()
  expect(await asked(luck)).toEqual(questions)
})
