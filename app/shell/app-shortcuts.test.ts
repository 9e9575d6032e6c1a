/*
 * Follows shortcuts and push notifications from their arrival to the page they open, through the
 * real modules with only their outer ends replaced. Those ends write to one log, so a test can
 * compare what happened and in which order. Before each test the application is ready, the member
 * is known to the service but not logged in, and no page is open. The tests then change the state
 * of the session, the place or the features.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { pushBanner } from '#ccl/component/navigation/push-banner'
import { Dialogs, FormMessage } from '#framework/external'
import { Feature } from '#framework/feature'
import { locationFollows, Navigation, navigationHistory } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { qmPlugins } from '#phone/plugins'
import { AppShortcuts } from './app-shortcuts'
import { app } from './application'
import { MemberSession } from './member-session'
import { Notification } from './notification'
import { SessionState } from './session-state'
import { connectPhone } from './silent-phone-fixture'
import { startUp } from './start-up'

const log: unknown[] = []
vi.spyOn(Navigation, 'redirectTo').mockImplementation((url) => void log.push(url))
vi.spyOn(Reports, 'setLaunchFromPush').mockImplementation((name) => void log.push({ push: name }))
Object.assign(MemberSession, { dismissAll: () => {}, restartApp: () => log.push('restart') })
Notification.listen()
beforeAll(async () => {
  await connectPhone()
  // The callback is logged instead of called, so that a test can change the session before it
  // answers the dialog.
  Object.assign(Dialogs, { alert: (text: string, closed: () => void) => log.push(text, closed) })
  Object.assign(FormMessage, { featureUnavailable: () => log.push('unavailable') })
})

beforeEach(() => {
  // Emptied in place, because the replaced functions hold on to this very array.
  log.length = 0
  app.ready = true
  Feature.setFeatures([{ Name: 'Help', On: true }])
  standsIn('LoggedInWithGuid')
  navigationHistory.clear()
  locationFollows('')
})

const standsIn = (state: keyof typeof SessionState.states) =>
  Object.assign(SessionState, { state: SessionState.states[state] })

/**
 * Imitates the phone's events: Actioned for a notification to be followed now, Received for one
 * that goes to the title bar.
 */
const push = (event: string, values: object) =>
  document.dispatchEvent(Object.assign(new Event(`pushNotification${event}`), values))

// Without a login the process travels in the route, as tpi=3 for payments, while help opens
// directly. Names that aren't known lead nowhere. That goes for 'constructor' too, which a plain
// object would find on its prototype and a Map doesn't.
test.each<[string, boolean, unknown[]]>([
  ['makepayment', true, ['paymentshub']],
  ['makepayment', false, ['showLogIn?tpi=3']],
  ['verificationmessages', true, ['secureMessage/manage']],
  ['helpandcontact', false, ['helpandcontact']],
  ['quickbalance', true, []],
  ['constructor', true, []],
])('the shortcut %s, logged in: %s', (name, isLoggedIn, routes) => {
  if (isLoggedIn) standsIn('AccountsSeen')
  AppShortcuts.setActionAndRedirect(name)
  expect(log).toEqual(routes)
})

test('without help, its shortcuts say so, and the login comes', () => {
  Feature.setFeatures([])
  for (const name of ['helpandcontact', 'showliveperson']) {
    AppShortcuts.setAction(name)
    // False tells the caller that nothing was followed, so that the usual login goes ahead.
    expect(AppShortcuts.handleRedirection()).toBe(false)
  }
  expect(log).toEqual(['unavailable', 'unavailable'])
})

test('help of the phone’s own takes the place of the application’s', () => {
  Feature.setFeatures([])
  qmPlugins.nativeView.openShortcut = (_, shortcut) => log.push({ shortcut })
  AppShortcuts.setActionAndRedirect('helpandcontact')
  // Removed before the check, so that a failure can't leave it behind for the tests that follow.
  delete qmPlugins.nativeView.openShortcut
  expect(log).toEqual([{ shortcut: 'helpandcontact' }])
})

// In the first case the application isn't ready, in the second the service doesn't know the member
// yet. Either way the action is kept, and handing it over clears it, so the second call finds
// nothing.
test.each([
  ['before the login', false, 'LoggedInWithGuid'],
  ['while the phone is set up anew', true, 'Welcome'],
] as const)('what comes %s waits for the next one, and is followed once', (_, isReady, state) => {
  app.ready = isReady
  standsIn(state)
  push('Actioned', { action: 'cardlist', messageName: 'spring' })
  expect(log).toEqual([])
  expect(AppShortcuts.handleRedirection()).toBe(true)
  expect(log).toEqual([{ push: 'spring' }, 'showLogIn?tpi=4'])
  expect(AppShortcuts.handleRedirection()).toBe(false)
})

/**
 * Both are needed: the history tells whether a logged-in member is still at the login, and the
 * location whether the login is on view and needs the dialog.
 */
const standsAtLogin = () => {
  navigationHistory.add({ url: 'login' } as Action)
  locationFollows('login')
}

test('a member who is logging in is told why the login begins again', () => {
  standsAtLogin()
  push('Actioned', { action: 'cardlist', messageName: null })
  // Skips the entry for the launch, which is written before the dialog, and empties the log for
  // what the answer does.
  const [, text, closed] = log.splice(0)
  expect(text).toBe('Please authenticate to proceed.')
  ;(closed as () => void)()
  expect(log).toEqual(['showLogIn?tpi=4'])
})

test('whose accounts are on their way gets with them where a notification leads', () => {
  standsAtLogin()
  push('Actioned', { action: 'makepayment' })
  const [, , closed] = log.splice(0)
  standsIn('LoggedIn')
  push('Actioned', { action: 'cardlist' })
  // Nothing is opened while the accounts are loading; the process is left for the start to pick
  // up. The older dialog is answered last, and so its process 3 replaces the 4.
  expect(startUp.targetProcess).toBe(4)
  // The digits have done before the question was answered.
  ;(closed as () => void)()
  expect(startUp.targetProcess).toBe(3)
  expect(log).toEqual([{ push: null }, { push: null }])
})

test('after the end of a session the next one begins', () => {
  standsIn('Ended')
  push('Actioned', { action: 'helpandcontact' })
  expect(log).toEqual(['restart'])
})

/**
 * btoa takes only characters up to code 255, so curly quotes have to become UTF-8 bytes first.
 */
const utf8 = (text: string) => btoa(String.fromCharCode(...new TextEncoder().encode(text)))

test('notifications wait in the title bar, and a tap follows the first', () => {
  standsIn('AccountsSeen')
  // The body is Latin-1 here: its pound sign is a single byte that isn't valid UTF-8, and it has
  // to be read all the same.
  push('Received', { title: utf8('£5 “paid”'), body: btoa('£5'), action: 'makepayment', messageName: 'one' })
  push('Received', { body: utf8('Two'), action: 'cardlist' })
  expect(pushBanner).toMatchObject({ count: 2, currentNotification: { title: '£5 “paid”', message: '£5' } })

  pushBanner.fire('tap')
  expect(log).toEqual([{ push: 'one' }, 'paymentshub'])
  expect(pushBanner).toMatchObject({ count: 1, currentNotification: { title: null, message: 'Two' } })
  pushBanner.fire('tap')
  expect(pushBanner).toMatchObject({ count: 0, currentNotification: null })
})

test('a notification that can’t be read is dropped, and nothing of it but its name is logged', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  // '%' isn't base64, so decoding fails. The body could be read, which shows that its text stays
  // out of the log.
  push('Received', { title: '%', body: btoa('secret'), messageName: 'broken' })
  expect(pushBanner.count).toBe(0)
  expect(warn.mock.calls).toEqual([['A push notification can’t be read: broken']])
})
