/*
 * Opens the insights twice in a row against a played service, then checks what the taps led to and
 * how many requests went out. The mocks stand at module level and are shared by the cases, so
 * their calls are cleared before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Failures } from '#framework/external'
import { Navigation } from '#framework/navigation'
import { playService } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { qmPlugins } from '#phone/plugins'
import { SessionTimers } from './session-timers'
import { SpendingInsights } from './spending-insights'

const launch = vi.fn()
const show = vi.fn()
const redirectTo = vi.spyOn(Navigation, 'redirectTo').mockReturnValue()
Object.assign(qmPlugins, { cashLens: { launch } })
vi.spyOn(SessionTimers, 'extendSession').mockReturnValue()
Object.assign(Failures, { show })

beforeEach(() => {
  vi.clearAllMocks()
  // A promise kept from the case before would answer the first tap, and no request would be
  // counted.
  session.set('CashlensDetails', null)
})

const answers = {
  details: { Success: true, Data: { CashLensApiWebroot: 'https://lens', JwtToken: 'token' } },
  'not eligible': { Success: false, ErrorCode: 'M329' },
  'a failure': { Success: false, ErrorCode: 'M001' },
}

// A kept answer serves the second tap, so one request leads to two launches or two redirects. M001
// is forgotten, so the second tap asks again.
test.each<[keyof typeof answers, number, () => void]>([
  ['details', 1, () => expect(launch.mock.calls).toEqual(Array(2).fill(['https://lens', '/Mobile', 'token']))],
  ['not eligible', 1, () => expect(redirectTo.mock.calls).toEqual(Array(2).fill(['cashLensNotEligible']))],
  ['a failure', 2, () => expect(show).toHaveBeenCalledTimes(2)],
])('two taps, where the service answers with %s, ask it %i times', async (answer, times, check) => {
  const sent = playService({ 'Customer/CashLens/GetCashLensDetails': answers[answer] })
  for (const _ of [1, 2]) {
    SpendingInsights.open()
    // Lets the first tap settle completely. Tapping at once would share the pending promise, and
    // the failure would be asked for once instead of twice.
    await new Promise((resolve) => setTimeout(resolve))
  }
  check()
  expect(sent).toHaveLength(times)
})
