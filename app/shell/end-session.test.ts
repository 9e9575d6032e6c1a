/*
 * Plays a phone through the ways a session can end and checks what the service, the overlays and
 * the routes notice, in which order. `playPhone` sets the state and the answers, an end is called,
 * and the list of happenings is compared. That list is live: the fixture goes on filling the array
 * it has returned, so it is read after the end. Another `playPhone` begins a new array and gives
 * the session an empty map of entries, so whatever a test puts into the session has to come after
 * it.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { done } from '#framework/done'
import { session } from '#framework/session'
import { ConsentSession } from './consent-session'
import { playPhone, type StateName } from './fixture'
import { MemberSession } from './member-session'
import { SessionState } from './session-state'
import { createSlideMenu } from './slide-menu'

const { logOut, sessionTimeOut, restartAppDeregistered, restartAppTimeout } = MemberSession
const {
  logoutViaChallenge,
  redirectAndTidyUp,
  redirectToAuthUiBrowserAndTidyUp,
  redirectWithErrorTokenAndTidyUp,
  showTimeoutMessageAndTidyUp,
} = ConsentSession

/**
 * The paths stand as the fixture records them, with the web root cut off. A request sent once the
 * canary is gone is recorded as "Security/Logout/Logout without canary", so the exact comparisons
 * below also prove that the service is told before the session is wiped.
 */
const LOGOUT = 'Security/Logout/Logout'
const TIMEOUT = 'Security/Logout/LogoutViaTimeout'
const ERROR_TOKEN = 'CustomerAuthorisation/ErrorToken/GenerateErrorToken'

/** What the member and the service notice. Many overlays close together; the phone's screens stand for all of them. */
const noticed = (happened: string[]) =>
  happened
    .filter((one) => /^> |^Security\/|^CustomerAuth|openInBrowser|openDeepLink|^Restart|hideAll$/.test(one))
    .map((one) => one.replace('NativeView.hideAll', 'dismissed'))

// The store says so when somebody looks into it after the end.
vi.spyOn(console, 'warn').mockImplementation(() => {})

// Runs even when the test with fake timers fails. Left in place, they would keep a later
// `setTimeout` from firing by itself.
afterEach(() => vi.useRealTimers())

// A member's session opens its route before the overlays go, a consent's after them, so '> ' and
// 'dismissed' change places between the rows. The rows for 'Welcome' and 'CustAuthInitialising'
// expect no path of the service at all.
test.each<[how: string, state: StateName, end: () => void, noticed: string[]]>([
  ['log-out', 'AccountsSeen', () => logOut(), [LOGOUT, '> loggedout', 'dismissed']],
  ['the end of enrolment', 'LoggedIn', () => logOut('enrolment/success'), [LOGOUT, '> enrolment/success', 'dismissed']],
  ['inactivity', 'AccountsSeen', () => sessionTimeOut(true), [TIMEOUT, '> loggedoutviatimeout', 'dismissed']],
  [
    'the session limit',
    'AccountsSeen',
    () => sessionTimeOut(false),
    [TIMEOUT, '> message/M011/d/loggedin-sessionlimit', 'dismissed'],
  ],
  ['inactivity at the login', 'LoggedInWithGuid', () => sessionTimeOut(true), [TIMEOUT, '> message/M039', 'dismissed']],
  ['inactivity of a newcomer', 'Welcome', () => sessionTimeOut(true), ['> message/M039', 'dismissed']],
  [
    'a time-out of a consent',
    'CustAuthLoggedIn',
    showTimeoutMessageAndTidyUp,
    [TIMEOUT, 'dismissed', '> message/CM126'],
  ],
  [
    'a time-out at the login for a consent',
    'CustAuthLoggedInWithGuid',
    showTimeoutMessageAndTidyUp,
    [TIMEOUT, 'dismissed', '> message/CM132'],
  ],
  ['a locked consent', 'CustAuthLoggedIn', () => logoutViaChallenge('CM136'), [LOGOUT, 'dismissed', '> message/CM136']],
  ['log-out from a consent', 'CustAuthLoggedIn', () => logOut(), [LOGOUT, 'dismissed', '> loggedout']],
  [
    'a consent that goes on in the browser',
    'CustAuthInitialising',
    redirectToAuthUiBrowserAndTidyUp,
    ['ExternalApp.openDeepLinkInBrowser', 'dismissed', '> consentended/inbrowser'],
  ],
])('%s: the service hears of it first, then all is wiped', async (_, state, end, expected) => {
  const happened = await playPhone({ state })
  session.setAuthUrl('https://provider.example/consent')
  end()
  // Nothing is awaited between the end and this comparison. An end that put one of these steps
  // behind a promise would fail here.
  expect(noticed(happened)).toEqual(expected)
  expect(session.getCanary()).toBeNull()
  // The name of the state tells the kind of session: 'CustAuthLoggedIn' has to end in
  // 'CustAuthEnded', 'Welcome' in 'Ended'.
  expect(SessionState.getState().friendlyName).toBe(state.startsWith('CustAuth') ? 'CustAuthEnded' : 'Ended')
})

test('the side menu tells nothing of a member once it is closed', async () => {
  await playPhone({ state: 'AccountsSeen' })
  // No end is called in this test, so the name has to leave the element through `hide` alone.
  session.setGreeting('Ms Amara Osei')
  const menu = createSlideMenu()
  menu.show()
  expect(menu.element.textContent).toContain('Amara')
  menu.hide()
  expect(menu.element.textContent).not.toContain('Amara')
})

test('a member held for a sanctions check is logged out without a word to the service', async () => {
  // Each end gets a phone of its own, since the first one leaves the session cleared and its state
  // ended.
  for (const end of [logOut, () => sessionTimeOut(true)]) {
    const happened = await playPhone({ state: 'LoggedIn' })
    session.setUnSanctionsPending(true)
    end()
    expect(noticed(happened)).not.toContainEqual(expect.stringContaining('Security/'))
  }
})

test('a call that fails after the end disturbs nobody', async () => {
  const happened = await playPhone({ state: 'AccountsSeen' })
  logOut()
  // A copy, because `happened` itself goes on growing. Compared with itself it would be equal
  // whatever the failed call did.
  const before = [...happened]
  done(Promise.reject({ errorCode: 'M037' }))
  // A timer fires only after the waiting promise callbacks have run, so the rejection has been
  // dealt with by then.
  await new Promise((resolve) => setTimeout(resolve))
  expect(happened).toEqual(before)
})

const handBack = { Success: true, Data: { RedirectionUrl: 'https://consent.example/back' } }
const provider = 'https://provider.example/callback'

test.each<[string, (typeof handBack)[], unknown, string[]]>([
  [
    'its provider',
    [handBack],
    provider,
    [ERROR_TOKEN, 'System.openInBrowser', LOGOUT, 'dismissed', '> consentended/failed'],
  ],
  ['a message without a token', [], provider, [ERROR_TOKEN, LOGOUT, 'dismissed', '> message/CM029']],
  ['a message without a redirect', [handBack], new Error(), [ERROR_TOKEN, LOGOUT, 'dismissed', '> message/CM029']],
  ['a message for a foreign scheme', [handBack], 'intent:pay', [ERROR_TOKEN, LOGOUT, 'dismissed', '> message/CM029']],
])('a failed consent ends at %s', async (_, [token], target, expected) => {
  // An empty list of answers makes `token` undefined. The fixture then falls back to no service at
  // all and answers the path with status 500, which is how the row without a token fails. An
  // `Error` as target makes the phone's own action fail instead.
  const happened = await playPhone({
    state: 'CustAuthLoggedIn',
    answers: { 'RequestHandler.followSingleRedirect': target },
    service: token && { [ERROR_TOKEN]: token },
  })
  redirectWithErrorTokenAndTidyUp(0)
  await vi.waitFor(() => expect(noticed(happened)).toEqual(expected))
})

test('a second tap on the way out hands nobody back twice', async () => {
  const answers = { 'RequestHandler.followSingleRedirect': provider }
  const happened = await playPhone({ state: 'CustAuthLoggedIn', answers, service: { [ERROR_TOKEN]: handBack } })
  redirectWithErrorTokenAndTidyUp(0)
  // Comes in the same turn as the first call, before any promise of that one can have gone on.
  redirectWithErrorTokenAndTidyUp(0)
  await vi.waitFor(() => expect(happened).toContain('> consentended/failed'))
  expect(happened.filter((one) => one === 'System.openInBrowser')).toHaveLength(1)
})

// Only the https address and the application's own scheme are opened. 'java\nscript:' is there
// because URL parsing drops the line break and then reads a script scheme; '/back' has no scheme
// at all.
test.each([
  [provider, true],
  ['pennywise://back?code=1&state=%26', true],
  ['http://provider.example/callback', false],
  ['java\nscript:alert(1)', false],
  ['data:text/html,hello', false],
  ['blob:https://provider.example/1', false],
  ['file:///etc/hosts', false],
  ['tel:+441234567', false],
  ['telprompt:+441234567', false],
  ['/back', false],
])('after a given consent the member goes on at %s: %s. The session is over in any case', async (target, isOpened) => {
  const answers = { 'RequestHandler.followSingleRedirect': target }
  const happened = await playPhone({ state: 'CustAuthLoggedIn', answers })
  expect(await redirectAndTidyUp('https://consent.example/done')).toBe(isOpened)
  // The browser has to be opened before the log-out. Where the target is refused, log-out and
  // dismissal still happen, and no route is opened.
  expect(noticed(happened)).toEqual([...(isOpened ? ['System.openInBrowser'] : []), LOGOUT, 'dismissed'])
  expect(happened).not.toContain('LoadingScreen.showApiLoading')
})

test('a phone that was taken off the devices keeps nothing, even where notifications do not answer', async () => {
  // Null counts as an answer: the fixture calls back with success for anything but undefined, an
  // `Error` or a bad status. Without this entry the reset would never be answered.
  const answers = { 'PushNotifications.deregister': new Error(), 'LocalStorage.resetLocalStorage': null }
  const happened = await playPhone({ state: 'AccountsSeen', answers })
  restartAppDeregistered()
  expect(session.getCanary()).toBeNull()
  await vi.waitFor(() => expect(happened).toContain('> successView'))
  const end = happened.filter((one) => /^> |resetLocalStorage$/.test(one))
  expect(end).toEqual(['LocalStorage.resetLocalStorage', '> successView'])
})

test('after a technical problem the application restarts in ten seconds', async () => {
  const happened = await playPhone({ state: 'LoggedIn' })
  // Set after the phone is ready and before the restart is planned, so that its timer is a fake
  // one: 9,999 ms must not fire it, and one more makes the 10,000.
  vi.useFakeTimers()
  restartAppTimeout()
  await vi.advanceTimersByTimeAsync(9_999)
  expect(happened).toContain('LoadingScreen.showApiLoading')
  expect(happened).not.toContain('Restart.restart')
  await vi.advanceTimersByTimeAsync(1)
  expect(noticed(happened)).toEqual(['dismissed', 'Restart.restart'])
})
