/*
 * Checks when a session is warned, kept open or ended, by playing both the phone and the clock to
 * SessionTimers. Two kinds of time run apart: pass() moves the faked clock, which drives the
 * session limit and the keep-alive, while the phone's idle timers elapse when a test calls
 * elapse(). begin() comes first in each test, as it puts recording functions into the timeout
 * plugin and starts the session. What the application does then is read from happened, and the
 * times last asked of the phone from idle. The timers keep their state in module variables, so
 * afterEach has to end every session.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { exitAndLaunch } from '#framework/formatters/links'
import { navigationHistory } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { requestEvents } from '#framework/requests/activity'
import type { Envelope } from '#framework/requests/envelope'
import { LoadingIndicator } from '#phone/loading-indicator'
import { qmPlugins } from '#phone/plugins'
import { playPhone, type StateName } from './fixture'
import { MemberSession } from './member-session'
import { SessionState } from './session-state'
import { SessionTimers } from './session-timers'

const SECOND = 1000
const EXTEND = 'Security/Logout/ExtendSession'

/**
 * The array goes on growing after playPhone has returned it, so a test can filter it at any point.
 */
let happened: string[]
/** The phone's timers as they were set last, in seconds. */
let idle: { end?: number; warning?: number }
let elapse: (timer: 'logoutTimer' | 'popupTimer') => void

/** A session that has just come so far, on a phone whose timers the test lets elapse. */
async function begin(state: StateName, platform: 'iOS' | 'Android' = 'iOS', service = {}) {
  vi.useRealTimers()
  happened = await playPhone({
    platform,
    service,
    state: state.startsWith('Cust') ? 'CustAuthInitialising' : 'Initialising',
  })
  Object.assign(qmPlugins.timeoutPlugin, {
    removeTimers: () => {
      // A timer that isn't set again after this is missing from idle, which is how the tests see
      // that none is running.
      idle = {}
    },
    setActivityTimer: (duration: number, elapsed: typeof elapse) => {
      idle.end = duration / SECOND
      elapse = elapsed
    },
    // The callback needn't be kept here: setIdleTimers hands the same onIdle to both timers, and
    // the name given to elapse tells them apart.
    setActivityWarningTimer: (duration: number) => {
      idle.warning = duration / SECOND
    },
  })
  idle = {}
  // The clock is faked after the phone has been set up but before the state changes, so that
  // startedAt and the delays all count from the same faked moment.
  vi.useFakeTimers()
  SessionState.setState(SessionState.states[state])
}

/**
 * LoggedIn is not among the states that start the timing, so the times go on from begin().
 */
const logIn = () => SessionState.setState(SessionState.states.LoggedIn)
/**
 * The async variant also lets promises settle, so pass(0) is enough to see what an answered call
 * leads to.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * SECOND)
const routes = () => happened.filter((one) => one.startsWith('> '))

afterEach(() => {
  // Whatever is still timed ends with its session.
  const { Ended, CustAuthEnded } = SessionState.states
  // The state is assigned and its event fired by hand, which runs stop(): it forgets the start, a
  // warning and an overdue end, and cancels the delayed tasks.
  Object.assign(SessionState, { state: SessionState.getIsCustAuth() ? CustAuthEnded : Ended })
  SessionState.fire('authenticatedStateChanged', SessionState.getState())
  // stop() leaves the extension as it is. With the session over, this sets no timers.
  SessionTimers.setExtendedTimeout(false)
  vi.useRealTimers()
})

test('a screen with much to read gives more time, and the next one the usual again', async () => {
  await begin('LoggedInWithGuid')
  expect(idle).toEqual({ end: 285, warning: 255 })
  SessionTimers.setExtendedTimeout(true)
  expect(idle).toEqual({ end: 585, warning: 555 })
  // Emptied so that the next expectation proves that resetTimers has set both timers anew, still
  // with the extended times.
  idle = {}
  SessionTimers.resetTimers()
  expect(idle).toEqual({ end: 585, warning: 555 })
  SessionTimers.setExtendedTimeout(false)
  expect(idle).toEqual({ end: 285, warning: 255 })
})

test('the member is warned only when logged in and online, and not again before the answer', async () => {
  await begin('LoggedInWithGuid')
  // Nobody is authenticated yet, so warn() returns without marking a warning as open. The offline
  // try below does the same.
  elapse('popupTimer')
  logIn()
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  elapse('popupTimer')
  expect(happened).not.toContain('Dialogs.confirm')
  online.mockRestore()
  elapse('popupTimer')
  elapse('popupTimer')
  expect(happened.filter((one) => one === 'Dialogs.confirm')).toHaveLength(1)
  // An unanswered warning doesn't hold up the end.
  elapse('logoutTimer')
  expect(routes()).toEqual(['> loggedoutviatimeout'])
})

test('whose warning was closed by a notification that they followed is warned the next time, too', async () => {
  await begin('LoggedInWithGuid')
  logIn()
  elapse('popupTimer')
  MemberSession.dismissAll()
  // Closing the dialog gives no answer, so the tap has to clear isWarning; otherwise warn() would
  // return at once from then on.
  document.body.click()
  elapse('popupTimer')
  expect(happened.filter((one) => one === 'Dialogs.confirm')).toHaveLength(2)
})

test('a busy member stays logged in for 29 minutes, and no longer', async () => {
  await begin('LoggedInWithGuid', 'iOS', { [EXTEND]: { Success: true } })
  logIn()
  // Twenty-eight rounds of 60 seconds end at 1,680, one minute short of the limit of 1,740
  // seconds. resetTimers renews the idle timers but leaves sessionLimit running from the start.
  for (let minute = 1; minute < 29; minute++) {
    await pass(60)
    SessionTimers.resetTimers()
  }
  expect(routes()).toEqual([])
  await pass(60)
  expect(routes()).toEqual(['> message/M011/d/loggedin-sessionlimit'])
})

/**
 * The two routes tell whether timeOut was called with byInactivity true or false.
 */
const INACTIVE = '> loggedoutviatimeout'
const TOO_LONG = '> message/M011/d/loggedin-sessionlimit'

test.each<[string, () => unknown, string]>([
  ['the limit', () => pass(29 * 60), TOO_LONG],
  [
    'a keep-alive that is refused',
    () => {
      // A refusal is not among the passing failures, so it ends the session by timeOut(true),
      // which waits while an indicator shows. pass(0) lets the rejection arrive.
      SessionTimers.extendSession()
      return pass(0)
    },
    INACTIVE,
  ],
  ['a long time without a tap', () => elapse('logoutTimer'), INACTIVE],
])('%s leaves a running call alone, and its outcome on view until the next tap', async (_, strike, end) => {
  await begin('LoggedInWithGuid', 'iOS', { [EXTEND]: 403 })
  logIn()
  LoadingIndicator.setApiIndicator('Paying...')
  await strike()
  const tapped = vi.fn()
  // Listens while the tap bubbles, after dropIfOverdue has had it in the capture phase. A tap that
  // ends the session is stopped there and never counted here.
  document.body.addEventListener('click', tapped)
  document.body.click()
  expect([routes(), tapped.mock.calls.length]).toEqual([[], 1])
  LoadingIndicator.setApiIndicator(null)
  document.body.click()
  document.body.removeEventListener('click', tapped)
  expect([routes(), tapped.mock.calls.length]).toEqual([[end], 1])
})

test('the limit leaves what has just come on view, and who has read it is logged out', async () => {
  await begin('LoggedInWithGuid')
  logIn()
  await pass(28.5 * 60)
  // The call comes at 1,710 seconds and the limit at 1,740. At 30 seconds old it is within the 60
  // that READING allows, so the end becomes overdue instead of happening.
  requestEvents.fire('apiKeepalive')
  await pass(30)
  expect(routes()).toEqual([])
  document.dispatchEvent(new Event('backbutton'))
  expect(routes()).toEqual([TOO_LONG])
})

test('a call that is never answered keeps the session open for one time-out, and then lies over nothing', async () => {
  await begin('LoggedInWithGuid')
  logIn()
  LoadingIndicator.setApiIndicator('Paying...')
  LoadingIndicator.setExtendApiIndicator('Redirecting...')
  elapse('logoutTimer')
  // The first time-out is noted as overdue and sets the idle timers again. The second finds it
  // noted, so waitsWhenIdle() no longer holds it back.
  expect([routes(), idle.end]).toEqual([[], 285])
  elapse('logoutTimer')
  expect(routes()).toEqual(['> loggedoutviatimeout'])
  expect(LoadingIndicator.getIndicator()).toBeNull()
})

// A control counts as dialling by a tel: link, by a label that says it makes a call, or by a
// button's text: one that begins with "call", or a 0 or + followed by nine more digits. The fourth
// button lacks the class, so its label alone decides.
test.each<[control: string, works: boolean]>([
  ['<a href="tel:08004960917">0800 496 0917</a>', true],
  ['<button class="ccl-button"><span>Call</span></button>', true],
  ['<button class="ccl-button"><span>Phone us on 0808 157 0316</span></button>', true],
  [`<button><span aria-label="${exitAndLaunch('0800 496 0316', 'call')}">0800 496 0316</span></button>`, true],
  ['<button class="ccl-button"><span>Try again</span></button>', false],
])('when time is up, a tap on %s does what it says: %s', async (control, works) => {
  await begin('LoggedInWithGuid')
  logIn()
  LoadingIndicator.setApiIndicator('Paying...')
  elapse('logoutTimer')
  LoadingIndicator.setApiIndicator(null)
  const place = document.body.appendChild(document.createElement('div'))
  place.innerHTML = control
  // Keeps the test page from following the link. dropIfOverdue has already decided by then, in the
  // capture phase.
  place.addEventListener('click', (event) => event.preventDefault())
  place.querySelector<HTMLElement>('a, span')!.click()
  place.remove()
  expect(routes()).toEqual(works ? [] : ['> loggedoutviatimeout'])
})

describe('the session of the service', () => {
  test('is kept open once for each 285 seconds of silence, and by no timer after the end', async () => {
    await begin('LoggedInWithGuid', 'iOS', { [EXTEND]: { Success: true } })
    requestEvents.fire('apiKeepalive')
    await pass(200)
    // Moves the keep-alive from 285 to 485 seconds. After 200 + 284 it is still one second away,
    // and its success sets the next for 770.
    SessionTimers.nativeIsActive()
    await pass(284)
    expect(happened).not.toContain(EXTEND)
    await pass(1)
    await pass(285)
    expect(happened.filter((one) => one === EXTEND)).toHaveLength(2)
    SessionState.setState(SessionState.states.Ended)
    await pass(600)
    expect(happened.filter((one) => one === EXTEND)).toHaveLength(2)
  })

  test('outlasts a missed call, and takes the member along when the service ends it', async () => {
    const service: Record<string, Envelope | number> = { [EXTEND]: 503 }
    await begin('LoggedInWithGuid', 'iOS', service)
    logIn()
    SessionTimers.extendSession()
    await pass(10)
    expect(happened.filter((one) => one === EXTEND)).toHaveLength(2)
    expect(routes()).toEqual([])
    // begin() was given this same object, so the retry due after ten seconds meets the new answer.
    service[EXTEND] = 403
    await pass(10)
    expect(routes()).toEqual(['> loggedoutviatimeout'])
  })
})

describe('on Android, after a sleep', () => {
  const MINUTE = 60
  // With 285 seconds to the end and 255 to the warning, 100 asleep leave 185 and 155, and 260
  // leave 25 and a warning already due. 1,725 + 30 passes the limit of 1,740, but the call just
  // before the sleep is 30 seconds old, so the end waits and the idle timers start afresh.
  test.each<[string, StateName, before: number, asleep: number, happens: string | null, typeof idle]>([
    ['a short one goes on with what is left', 'LoggedInWithGuid', 0, 100, null, { end: 185, warning: 155 }],
    ['past the warning it comes at once', 'LoggedInWithGuid', 0, 260, 'Dialogs.confirm', { end: 25 }],
    ['past the time-out the session has ended', 'LoggedInWithGuid', 0, 285, '> loggedoutviatimeout', {}],
    ['past the limit too', 'LoggedInWithGuid', 10 * MINUTE, 20 * MINUTE, '> loggedoutviatimeout', {}],
    ['past the limit alone, what has just come stays', 'LoggedInWithGuid', 1725, 30, null, { end: 285, warning: 255 }],
    ['a newcomer starts again', 'Welcome', 0, 285, 'Restart.restart', {}],
    ['so does everybody after an hour', 'LoggedInWithGuid', 0, 60 * MINUTE, 'Restart.restart', {}],
  ])('%s', async (_, state, before, asleep, happens, timers) => {
    await begin(state, 'Android')
    if (state === 'LoggedInWithGuid') logIn()
    await pass(before)
    // Counts as activity too, so the idle time is measured from the start of the sleep, whatever
    // went before.
    requestEvents.fire('apiKeepalive')
    document.dispatchEvent(new Event('pause'))
    await pass(asleep)
    expect(routes()).toEqual([])
    document.dispatchEvent(new Event('resume'))
    await pass(0)
    expect(happened.filter((one) => /^> |confirm|^Restart/.test(one))).toEqual(happens ? [happens] : [])
    expect(idle).toEqual(timers)
  })
})

test('on Android, a notification that is tapped after a long sleep leads nowhere, even before the phone says that it is awake', async () => {
  await begin('LoggedInWithGuid', 'Android')
  logIn()
  document.dispatchEvent(new Event('pause'))
  await pass(284)
  document.dispatchEvent(new Event('pushNotificationActioned'))
  expect(routes()).toEqual([])
  // Completes 285 seconds of idleness. No resume has come, so hasSleptOver() finds it from sleptAt
  // and lastActivity.
  await pass(1)
  document.dispatchEvent(new Event('pushNotificationActioned'))
  expect(routes()).toEqual(['> loggedoutviatimeout'])
})

test('on Android, a clock that is set back during a sleep gives nobody more time', async () => {
  await begin('LoggedInWithGuid', 'Android')
  logIn()
  document.dispatchEvent(new Event('pause'))
  // Without byNow() the last activity would lie an hour ahead, and the phone would be given 3,885
  // seconds instead of 285.
  vi.setSystemTime(Date.now() - 3600 * SECOND)
  document.dispatchEvent(new Event('resume'))
  expect(idle).toEqual({ end: 285, warning: 255 })
  document.dispatchEvent(new Event('pause'))
  await pass(285)
  document.dispatchEvent(new Event('resume'))
  expect(routes()).toEqual(['> loggedoutviatimeout'])
})

test.each<[string, () => void]>([
  ['has touched the screen', () => document.body.dispatchEvent(new Event('pointerdown', { bubbles: true }))],
  ['has typed', () => document.body.dispatchEvent(new Event('keydown', { bubbles: true }))],
  ['has said that they are still there', () => SessionTimers.resetTimers()],
])('a member on Android who %s stays logged in while they look at something else', async (_, act) => {
  await begin('LoggedInWithGuid', 'Android', { [EXTEND]: { Success: true } })
  logIn()
  await pass(280)
  // Moves the last activity to 280 seconds, so at 290 the member has been idle for 10 and keeps
  // 275. The last call still dates from the start, so its 285 seconds are over and the keep-alive
  // is due at once.
  act()
  document.dispatchEvent(new Event('pause'))
  await pass(10)
  document.dispatchEvent(new Event('resume'))
  await pass(0)
  expect(routes()).toEqual([])
  expect(idle).toEqual({ end: 275, warning: 245 })
  expect(happened, 'the service has heard nothing for 290 seconds').toContain(EXTEND)
})

test('on Android, who may have paid still reads so when they come back from the provider', async () => {
  await begin('CustAuthEnded', 'Android')
  navigationHistory.add({ url: 'consentended/uncertain' } as Action)
  document.dispatchEvent(new Event('resume'))
  await pass(0)
  // Cleared before the expectations, so that a failing one leaves no entry to later tests.
  navigationHistory.clear()
  expect(happened).not.toContain('Restart.restart')
  expect(routes()).toEqual([])
})

// On iOS onSleep stops nothing, so waking has nothing to catch up on, and of the two ended states
// just Ended starts the application anew.
test.each<[StateName, 'iOS' | 'Android', restarts: boolean]>([
  ['Ended', 'iOS', true],
  ['CustAuthEnded', 'Android', true],
  ['CustAuthEnded', 'iOS', false],
  ['LoggedInWithGuid', 'iOS', false],
])('waking in %s on %s: a new start %s', async (state, platform, restarts) => {
  await begin(state, platform)
  document.dispatchEvent(new Event('resume'))
  await pass(0)
  expect(happened.includes('Restart.restart')).toBe(restarts)
  expect(routes()).toEqual([])
})
