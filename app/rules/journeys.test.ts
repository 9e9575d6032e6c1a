/*
 * Checks the routes, time limits, odds and greetings that steer a member's way through the app,
 * mostly at the exact value where an answer changes. Chance, the clock and the phone's storage are
 * replaced where a result depends on them. Spies and the faked clock are undone after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { LocalStorage } from '#framework/external'
import { FeedbackJourney } from '#model/enums/feedback'
import {
  asksForPhoneNumber,
  feedbackOdds,
  greetingOfTheHour,
  hasChangedPaperlessLately,
  hasSleptLong,
  routesOfProcess,
  TargetProcess,
  timeouts,
} from './journeys'

const HOUR = 3_600_000

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a process opens its routes in order, an unknown one nothing', () => {
  expect(routesOfProcess(TargetProcess.TapStashSettings)).toEqual([
    'mysettings?skipTrackState=true',
    'tapstashsettings/show',
  ])
  // null is looked up as 0, which has no routes, just like the unknown 9.
  expect([routesOfProcess(9), routesOfProcess(null)]).toEqual([null, null])
  // A process added to TargetProcess without routes would show up in this list.
  expect(Object.values(TargetProcess).filter((process) => !routesOfProcess(process))).toEqual([])
})

test('each warning comes before its time-out, and a session ends after 29 minutes', () => {
  expect(timeouts.inactivity - timeouts.inactivityWarning).toBe(30_000)
  expect(timeouts.timeoutExtension - timeouts.timeoutExtensionWarning).toBe(30_000)
  expect(timeouts.sessionLimit).toBe(29 * 60_000)
})

test('an hour asleep', () => {
  // A full hour counts: 5 + HOUR less 5 is exactly HOUR, and one millisecond less is not enough.
  expect([hasSleptLong(5, 5 + HOUR), hasSleptLong(5, 4 + HOUR)]).toEqual([true, false])
})

test('how seldom members are asked', () => {
  const journeys = [FeedbackJourney.AccountOverview, FeedbackJourney.SavingsGoal, FeedbackJourney.PaymentSuccess, 7]
  // The journey 7 has no odds of its own and falls back to 1000.
  expect(journeys.map((journey) => feedbackOdds(journey).geometricExpectation)).toEqual([500, 50, 250, 1000])
  const random = vi.spyOn(Math, 'random')
  // mockReturnValue returns the spy, which is truthy, so && goes on to the call. 0.0999 times 10
  // is just below 1, and 0.1 times 10 is not.
  expect([0.0999, 0.1].map((drawn) => random.mockReturnValue(drawn) && asksForPhoneNumber())).toEqual([true, false])
})

test.each([
  ['00:00', 'Good morning '],
  ['11:59', 'Good morning '],
  ['12:00', 'Good afternoon '],
  ['16:59', 'Good afternoon '],
  ['17:00', 'Good evening '],
])('at %s the greeting is "%s"', (time, greeting) => {
  // A time without a zone is read as local time, which getHours also returns, so the rows hold in
  // any time zone.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`2026-07-01T${time}`) })
  expect(greetingOfTheHour()).toBe(greeting)
})

test('a change of the paperless settings counts as recent for 48 hours', async () => {
  const kept = (text: string) => {
    // The stub answers through its success callback at once. It is assigned, not spied on, so
    // restoreAllMocks doesn't take it back.
    Object.assign(LocalStorage, {
      getStoredString: (_: unknown, success: (text: string) => void) => success(text),
    })
    return hasChangedPaperlessLately()
  }
  expect(await kept(String(Date.now() - 47 * HOUR))).toBe(true)
  // The limit is strict, and the clock can only have moved on since, so 48 hours are already too
  // long.
  expect(await kept(String(Date.now() - 48 * HOUR))).toBe(false)
  expect(await kept('')).toBe(false)
  Object.assign(LocalStorage, { getStoredString: (_: unknown, __: unknown, failure: () => void) => failure() })
  await expect(hasChangedPaperlessLately()).rejects.toThrow('Failed to retrieve last paperless timestamp')
})
