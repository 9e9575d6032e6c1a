/*
 * Plays the start of the application on a simulated phone and service, and checks which route it
 * ends on. The start helper builds the circumstances of a case, hands a query to the startup or
 * startupauth handler and waits for the promises behind it. It gives back the log of what
 * happened, the routes picked from that log, and a function that starts the same controller again.
 * Later tests fire events by hand on emitters that all tests here share, so they drop the
 * listeners of earlier starts first.
 */
import { expect, test, vi } from 'vitest'
import { hasIcon } from '#ccl/icons'
import { CMS } from '#framework/cms'
import { Navigation, navigationHistory } from '#framework/navigation'
import { requestEvents } from '#framework/requests/activity'
import { APIFactory } from '#framework/requests/factory'
import { readQuery } from '#screen/router'
import { AppStartupController } from './app-startup-controller'
import { type Circumstances, playPhone } from './fixture'

const LOGIN = 'Security/LoginWithGuid/LoginWithGuid'
const BUNDLE = 'Utility/Cms/BundleContent'

const SecureAuthBundles = [{ AuthType: 'Card', AuthFailedIcon: '<svg class="own"></svg>', AuthFailedHeading: 'No' }]
/**
 * Every bundle gets the same answer, with Version 1, the number that VERSIONS announces for each
 * of them. A case that announces VESK_Text:2 therefore ends on bundle-load-error.
 */
const service = {
  'Utility/FeatureConfiguration/GetConfiguration': { Success: true, Data: [] },
  [BUNDLE]: { Success: true, Data: { Version: '1', Bundle: { SecureAuthBundles } } },
  [LOGIN]: { Success: true, Data: { CustomerNumber: '1234567890' } },
}
const answers = {
  'NativeView.checkCookies': null,
  'Security.verifySignature': null,
  'Security.encrypt': { rsa: 'r', aes: 'a', nlidCount: 1, paymentToken: 'token' },
  'Security.updateCLID': null,
  'CookiePreferences.getCookiePreferences': { wasCookieAmended: false, cookieList: {} },
}

const WEB_ROOT = 'https://service.test/'
/**
 * Names the four bundles of a member's start and the two of a consent, so that one string serves
 * both routes.
 */
const VERSIONS = 'VESK_Text:1,VESK_Message:1,DeviceSpecificMessage:1,SecureAuth:1,CA_Text:1,CA_Message:1'

/** Starts the application as the phone would, with more or other arguments than usual. */
async function start(route: 'startup' | 'startupauth', given: Circumstances = {}, more = '') {
  // A case replaces stored and service as a whole, but answers one by one: newPhone loses the
  // stored identifier, while a failing encryption leaves the other answers in place.
  const happened = await playPhone({
    stored: { 'MOBILE DEVICE GUID': 'guid' },
    service,
    ...given,
    answers: { ...answers, ...given.answers },
  })
  // Whether a start has happened is kept in the controller, so each case needs a new one.
  const controller = new AppStartupController()
  const open = (query: string) => controller.routes()[route].call(controller, readQuery(query))
  // What a case adds comes last, because a repeated parameter must win over the usual one:
  // "cmsVersion=" at the end empties the list before it.
  open(`canary=c&webRoot=${WEB_ROOT}&cmsVersion=${VERSIONS}&${more}`)
  // The handler returns nothing to wait for. A timer fires only after the promise callbacks that
  // are already queued, and those queued by them.
  await new Promise((resolve) => setTimeout(resolve))
  const routes = happened.filter((one) => one.startsWith('> ')).map((one) => one.slice(2))
  return { happened, routes, open }
}

const newPhone = { stored: {} }
const fails = (action: string) => ({ answers: { [action]: new Error() } })
/**
 * The 30 comes back as the last part of message/M491/30. With Success true the code alone has to
 * count as a refusal.
 */
const refuses = (path: string, ErrorCode: string, Success = false) => ({
  service: { ...service, [path]: { Success, ErrorCode, Data: { ChannelLockDuration: 30 } } },
})

// Empty storage and none at all differ: the first gives an empty identifier and leads to
// getstarted, the second gives null and ends on the failure message.
test.each<[string, 'startup' | 'startupauth', Circumstances, more: string, route: string]>([
  ['on a phone the society knows', 'startup', {}, '', 'login'],
  ['on a new phone', 'startup', newPhone, '', 'getstarted'],
  ['on a new phone under fallback processing', 'startup', newPhone, 'stipEnabled=true', 'message/M127'],
  ['with another word for true', 'startup', newPhone, 'stipEnabled=TRUE', 'getstarted'],
  ['without an answer about cookies', 'startup', fails('NativeView.checkCookies'), '', 'login'],
  ['of an old application', 'startup', {}, 'appUpgradeRequired=true', 'message/M010'],
  ['without versions', 'startup', {}, 'cmsVersion=', 'message/M011/d/cms-version-error'],
  ['with a version missing', 'startup', {}, 'cmsVersion=VESK_Text:1,SecureAuth', 'message/M011/d/cms-version-error'],
  ['with a bundle out of date', 'startup', {}, 'cmsVersion=VESK_Text:2', 'message/M011/d/bundle-load-error'],
  ['with backslashes among the versions', 'startup', {}, `cmsVersion=${VERSIONS.replaceAll(',', '\\,')}`, 'login'],
  ['without its storage', 'startup', { stored: null }, '', 'message/M011'],
  ['without encryption', 'startup', fails('Security.encrypt'), '', 'message/M011'],
  ['without a client identifier', 'startup', fails('Security.updateCLID'), '', 'message/M011'],
  ['of a phone taken off the devices', 'startup', refuses(LOGIN, 'M033'), '', 'message/M033'],
  ['while the channel is locked', 'startup', refuses(LOGIN, 'M491'), '', 'message/M491/30'],
  ['while it is locked, told in a record', 'startup', refuses(LOGIN, 'M491', true), '', 'message/M491/30'],
  ['refused with a dialog', 'startup', refuses(LOGIN, 'M009'), '', 'message/M011'],
  ['for a consent', 'startupauth', {}, '', 'custAuth/validatetoken'],
  ['for a consent on a new phone', 'startupauth', newPhone, '', 'message/CM096'],
  ['for a consent, of an old application', 'startupauth', {}, 'appUpgradeRequired=true', 'message/CM101'],
  ['for a consent, without versions', 'startupauth', {}, 'cmsVersion=', 'message/CM102/d/cms-version-error'],
  ['for a consent, without storage', 'startupauth', { stored: null }, '', 'message/CM102'],
])('a start %s', async (_, route, given, more, expected) => {
  const { happened, routes } = await start(route, given, more)
  // Comparing the whole list also fails when a second route follows the right one.
  expect(routes).toEqual([expected])
  if (!expected.startsWith('custAuth')) expect(happened).toContain('LoadingScreen.hide')
})

test('an old application asks nothing of the service', async () => {
  const { happened } = await start('startup', {}, 'appUpgradeRequired=true')
  // Paths of the service contain a slash, calls to the phone a dot. Only requests are left once
  // the routes are taken out.
  expect(happened.filter((one) => one.includes('/') && !one.startsWith('> '))).toEqual([])
})

test.each([
  ['startup', 'message/M011'],
  ['startupauth', 'message/CM102'],
] as const)(
  'when the first screen after %s can not be fetched, a message takes its place, once',
  async (route, expected) => {
    navigationHistory.dropListeners()
    const { happened } = await start(route)
    // Nothing is on view here, so the first return opens the message. The second is the message's
    // own, and would open it again if the listener stayed.
    for (const url of [route, expected]) navigationHistory.fire('return', { url })
    expect(happened.filter((one) => one === `> ${expected}`)).toHaveLength(1)
  },
)

test('texts for verification messages are found by type, their icons by name', async () => {
  await start('startup')
  // The service sends a list; afterwards each entry is found under its AuthType.
  expect(CMS.SecureAuthBundles).toMatchObject({ Card: { AuthFailedHeading: 'No' } })
  expect(hasIcon('SecureAuth_Card_AuthFailed')).toBe(true)
})

test.each<['startup' | 'startupauth', kind: string, route: RegExp]>([
  ['startup', 'challenge', /^> challenge\?details=\d+$/],
  ['startup', 'scaChallenge', /^> scachallenge\?details=\d+$/],
  ['startupauth', 'challenge', /^> custauthchallenge\?details=\d+$/],
])('after %s, a %s goes to its screen', async (route, kind, expected) => {
  // Has to come before the start, which adds the listener that this test is about.
  requestEvents.dropListeners()
  const { happened } = await start(route)
  requestEvents.fire('apiChallenge', { [kind]: {} })
  expect(happened.at(-1)).toMatch(expected)
})

test('a second start changes nothing, whether it comes at once or in the middle of a session', async () => {
  const { open } = await start('startup')
  // Refused by the handler itself, before the new web root is kept.
  open('webRoot=https://elsewhere.test/')
  expect(APIFactory.getWebRoot()).toBe(WEB_ROOT)

  // The second half needs the real redirect, since only that asks canStart.
  vi.mocked(Navigation.redirectTo).mockRestore()
  const controller = new AppStartupController().connect()
  const canStart = vi.spyOn(controller, 'canStart')
  Object.assign(controller, { hasStarted: true })
  Navigation.redirectTo('startup?webRoot=https://elsewhere.test/')
  expect(canStart).toHaveReturnedWith(false)
  expect(APIFactory.getWebRoot()).toBe(WEB_ROOT)
})
