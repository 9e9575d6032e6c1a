/*
 * Follows whole journeys through their stages and checks the routes in order. The travel helper
 * begins a journey on a simulated phone and asks for the next stage until no new route comes. What
 * a journey contains depends on what the phone has stored and on the flags of startUp, which all
 * tests share and which is therefore set back before each. Further tests cover the way out of the
 * login, returning to an earlier stage, changing a stage's route and enrolling again.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { done } from '#framework/done'
import { Feature } from '#framework/feature'
import { type MessageConfig, type MessageView, setDefaultMessageView } from '#framework/message'
import { session } from '#framework/session'
import type { AuthorisationData } from '#model/consent/token'
import { BaseStartupController } from './base-startup-controller'
import { type Circumstances, playPhone } from './fixture'
import { MemberSession } from './member-session'
import { type StartUpName, startUp } from './start-up'

const SETTINGS = 'Payments/PaymentsTransferSettings/GetPaymentsTransferSettings'
const REGISTER_PUSH = 'Customer/PushRegistration/Register'
const WEEK = 7 * 24 * 60 * 60 * 1000

/**
 * Taken before any test runs. Object.assign writes these values back; it is a shallow copy, so
 * changes inside a nested object would stay.
 */
const beginning = { ...startUp }
const settled = () => new Promise((resolve) => setTimeout(resolve))
const routes = (happened: string[]) => happened.filter((one) => one.startsWith('> ')).map((one) => one.slice(2))

beforeEach(() => {
  Object.assign(startUp, beginning)
  // Without this feature set here, the cases would depend on what an earlier test has left.
  Feature.setFeatures([{ Name: 'ApplePay', On: true }])
  // Makes whatever is drawn by chance come out the same in each run.
  vi.spyOn(Math, 'random').mockReturnValue(0)
})

/** Goes through every stage. The member leaves each screen at once. */
async function travel(name: StartUpName, given: Circumstances = {}, flags: Partial<typeof startUp> = {}) {
  const service = { [SETTINGS]: { Success: true, Data: [] }, [REGISTER_PUSH]: { Success: true } }
  const happened = await playPhone({ state: 'LoggedIn', service, ...given })
  session.set('AuthorisationData', { authorisationType: 2 } as AuthorisationData)
  // Set before the journey begins, so that its first stage can already depend on them.
  Object.assign(startUp, flags)
  const controller = new BaseStartupController()
  await controller.beginStartUp(name, true)
  await settled()
  // Goes on as long as the last step has added a route. After accountlist the next step adds none
  // and the loop ends. If the beginning opens no route at all, there is no step: the journey then
  // waits for the phone.
  for (let seen = 0; seen < routes(happened).length; ) {
    seen = routes(happened).length
    await controller.goToNextStage()
    await settled()
  }
  return happened
}

/**
 * Storage holds strings, hence 'true' in quotes. There is no date for the paperless prompt, so
 * that one does not come either.
 */
const everythingSeen = {
  'PUSH SETUP SEEN': 'true',
  'APPLE PAY PROMPT SEEN': 'true',
  'PhoneNumber Prompt Status': 'true',
}
const usualLogin = ['login', 'devicemessage/show', 'broadcastmessage/show', 'accountlist?showNewTour=true']

// Storage that can't be read gives the same stages as one where everything has been seen: in doubt
// nobody is prompted. With waiting messages the login starts on secureMessage/next in place of
// login.
test.each<[string, StartUpName, Circumstances, Partial<typeof startUp>, string[]]>([
  ['a login with nothing special', 'loginJourney', { stored: everythingSeen }, {}, usualLogin],
  ['a login on a phone that can not read its storage', 'loginJourney', { stored: null }, {}, usualLogin],
  [
    'a login with everything there is',
    'loginJourney',
    { stored: { 'PAPERLESS PROMPT DATE': String(Date.now() - WEEK) } },
    {
      hasWaitingMessages: true,
      hasNewTerms: true,
      hasForgottenPassnumber: true,
      asksAboutDevices: true,
      offersBiometrics: true,
      hasExpiredMessages: true,
    },
    [
      'secureMessage/next?authenticationRoute=startup',
      'termsandconditions/mobile',
      'showLogIn?showForgottenPassnumber=true',
      'manageDevices?flow=login',
      'biometry/setup?hideBrandFooter=true',
      'pushsetup/show',
      'devicemessage/show',
      'showPaperlessPrompt',
      'showPhoneNumberPrompt',
      'secureMessage/manage/expiredMessagePrompt',
      'applepay/prompt',
      'accountlist?showNewTour=true',
    ],
  ],
  [
    'the registration of a new member',
    'registrationJourney',
    { biometry: 'face', answers: { 'Biometry.enabled': true } },
    { asksAboutDevices: true },
    [
      'termsandconditions/internet',
      'registration/startregistration',
      'enrolment/startEnrolmentForRegistration',
      'marketingPreferencesForEnrolment',
      'manageDevices?flow=registration',
      'biometry/setup',
      'pushsetup/show',
      'enrolment/success',
    ],
  ],
  [
    'the enrolment of a phone without biometrics',
    'enrolmentJourney',
    { stored: everythingSeen },
    { asksAboutMarketing: false },
    ['termsandconditions/mobile', 'enrolment/startenrolment', 'enrolment/success'],
  ],
  [
    'a consent',
    'openBankingLoginJourney',
    { state: 'CustAuthLoggedIn' },
    {},
    ['custAuth/validatetoken', 'custAuth/login/show', 'paymentauthorisations'],
  ],
])('%s', async (_, name, given, flags, expected) => {
  expect(routes(await travel(name, given, flags))).toEqual(expected)
})

test('six days after registration nobody is asked to go paperless yet', async () => {
  // One minute short of seven days. The case with everything there is uses exactly a week and does
  // get the prompt.
  const stored = { ...everythingSeen, 'PAPERLESS PROMPT DATE': String(Date.now() - WEEK + 60_000) }
  expect(routes(await travel('loginJourney', { stored }))).toEqual(usualLogin)
})

// Only a changed token together with allowed notifications leads to a registration; each of the
// other two cases lacks one of these.
test.each([
  ['a new token', { 'PUSH TOKEN DIRTY': 'true' }, true, true],
  ['a known token', { 'PUSH TOKEN DIRTY': 'false' }, true, false],
  ['notifications that are off', { 'PUSH TOKEN DIRTY': 'true' }, false, false],
])('Android with %s', async (_, stored, wanted, registers) => {
  const answers = { 'PushNotifications.isRemoteNotificationsEnabled': wanted, 'LocalStorage.setObject': null }
  const happened = await travel('loginJourney', {
    platform: 'Android',
    stored: { ...everythingSeen, ...stored },
    answers,
  })
  expect(happened.includes(REGISTER_PUSH)).toBe(registers)
  // Registering happens on the side and adds no screen.
  expect(routes(happened)).toEqual(usualLogin)
})

test('where the phone has its own screen for verification messages, the application shows none', async () => {
  // The functions this phone has beyond the usual ones. The flag answered below has to be on as
  // well.
  const offers = ['showSecureMessage', 'showExpiredMessage']
  const answers = { 'FeatureFlags.getFlag': true }
  const flags = { hasWaitingMessages: true, hasExpiredMessages: true }
  const happened = await travel('loginJourney', { offers, answers, stored: everythingSeen }, flags)
  expect(happened).toContain('NativeView.showSecureMessage')
  // The journey stops at the phone's own screen, and the phone has to ask for the next stage.
  expect(routes(happened)).toEqual([])
})

/** Also once the last answer before the accounts is on its way. */
const wants = (process: number) => () => queueMicrotask(() => Object.assign(startUp, { targetProcess: process }))

// The wishes and the logout are queued as microtasks, so they arrive after followWish has begun
// and while the settings are still being fetched. The way must be chosen after that answer:
// process 3 still leads to paymentshub, and a logout leaves only loggedout.
test.each<[string, settings: number, prepare: () => void, expected: string]>([
  ['home under fallback processing', 200, () => session.setStandInProcessActivated(true), '> accountlist'],
  ['home with pending sanctions', 200, () => session.setUnSanctionsPending(true), '> accountlist'],
  ['where the member wanted to go', 200, wants(3), '> paymentshub'],
  ['there by the settings', 200, wants(2), 'NativeView.redirectToWebRouteViaNativeProfileAndSettings'],
  ['to a message when the service fails', 500, () => {}, '> message/M011/d/http-technical-problem'],
  ['to the standard message when the session is lost', 403, () => {}, '> message/M037/d/http-session-lost'],
  ['nowhere when logged out meanwhile', 200, () => queueMicrotask(() => MemberSession.logOut()), '> loggedout'],
])('after the login: %s', async (_, status, prepare, expected) => {
  // A bare number stands for a failing HTTP status.
  const service = { [SETTINGS]: status === 200 ? { Success: true, Data: [] } : status }
  const happened = await playPhone({ state: 'LoggedIn', service })
  prepare()
  done(new BaseStartupController().followWish())
  // Polls until the list fits. ViaNative is included because one of the ways leads through the
  // phone and opens no route.
  await vi.waitFor(() => expect(happened.filter((one) => /^> |ViaNative/.test(one))).toEqual([expected]))
})

test('who is back on a screen, however they got there, has the stages after it still to come', () => {
  startUp.begin('registrationJourney')
  startUp.standsOn('termsandconditions/internet')
  const registration = startUp.next()
  // Standing on a screen moves the journey to it, forwards or back, so next depends on where the
  // member is and not on how often it was asked.
  startUp.standsOn('registration/startregistration')
  const enrolment = startUp.next()
  startUp.standsOn('registration/startregistration')
  expect(startUp.next()).toEqual(enrolment)
  startUp.standsOn('termsandconditions/internet')
  expect(startUp.next()).toEqual(registration)
})

test('a stage may get another route, for good', async () => {
  const happened = await playPhone({ state: 'Enrolling' })
  const controller = new BaseStartupController()
  // The second round names no route and still opens the one from the first, although the journey
  // has begun anew. Beginning without the second argument opens nothing itself, so two routes are
  // all there are.
  for (const given of [{ route: 'enrolment/success' }, {}]) {
    controller.beginStartUp('enrolmentJourney')
    await controller.goToNextStage(false, given)
  }
  expect(routes(happened)).toEqual(['enrolment/success', 'enrolment/success'])
})

test('a phone that was taken off the devices in the middle of a session can enrol after a restart', async () => {
  const happened = await playPhone({ state: 'AccountsSeen' })
  let tapReEnrol = () => {}
  // Keeps the button's callback so that the test can press it without a real message view.
  const applyData = ({ messageData }: { messageData: MessageConfig }) => {
    tapReEnrol = messageData.primaryButton!.callback as () => void
  }
  setDefaultMessageView(() => ({ viewModel: { applyData } }) as unknown as MessageView)
  // The message counts as shown, though nothing is drawn.
  vi.spyOn(display, 'showView').mockReturnValue(true)

  // Has to finish first, since the callback is only there once the message has received its data.
  await new BaseStartupController().showReEnrolPage()
  tapReEnrol()
  await settled()
  expect(happened).toContain('Restart.restart')
})
