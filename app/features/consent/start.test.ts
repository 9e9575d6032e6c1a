/*
 * Plays the way from an authorisation link to the consent on a simulated phone. It has two parts:
 * the check of the link's token with the login by stored GUID, then the login with digits or card
 * reader. The helpers start and logIn each set up what the phone and the service answer, enter a
 * controller by its route and return the list of what happened. The controllers work
 * asynchronously, so the tests mostly wait for an entry in that list; 'next stage' there means
 * that the part under test has handed on.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { Navigation } from '#framework/navigation'
import type { Envelope } from '#framework/requests/envelope'
import { session } from '#framework/session'
import type { AuthorisationData } from '#model/consent/token'
import { CrashLog } from '#phone/external'
import { type Circumstances, enter, playPhone, steps, tap, type } from '#shell/fixture'
import { SessionState } from '#shell/session-state'
import { CONSENT, data, noteRequests, sent } from './consent-fixture'
import { LoginController } from './login-controller'
import { PreAuthorisationController } from './pre-authorisation-controller'

const VALIDATE = `${CONSENT}PreAuthorisation/ValidateTokenV2`
const GUID_LOGIN = 'Security/LoginWithGuid/LoginWithGuid'
const LOGIN = 'Security/Login/SCALogin'
const PAGES = 'https://authorise.quillmarsh.example/'

/**
 * Three positions are asked for, so typeDigits enters three digits.
 */
const passnumber = {
  PassnumberMethodAvailable: true,
  PassnumberFactorDetails: { Available: true, Positions: [49, 51, 54] },
}
const card = { EncryptedCardNo: '<1>', IssueNumber: '1', RevealedDigitString: '****1000' }
/**
 * Spread together with passnumber it offers both ways; passnumber alone leaves a forgetful member
 * without a reader.
 */
const reader = { RcaMethodAvailable: true, RcaFactorDetails: { Available: true, Cards: [card] } }

/**
 * Shared by all tests here and filled through noteMessages, so it is emptied before each of them.
 */
const told: string[] = []
beforeEach(() => {
  told.length = 0
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

/**
 * Cuts the prefix off, so that tests compare the bare code, such as 'CM125'.
 */
const noteMessages = () =>
  Object.assign(CrashLog, { log: (text: string) => told.push(text.replace('Show message - ', '')) })

/**
 * The order of the spreads matters: answers is written after given and takes given.answers in
 * last, so a test that passes only 'FeatureFlags.getFlag' keeps the other defaults. The same goes
 * for service, by its keys. Anything else in given replaces its default whole, as stored: null
 * does with the GUID.
 */
async function start(token: object, service: Record<string, Envelope | number> = {}, given: Circumstances = {}) {
  const happened = await playPhone({
    state: 'CustAuthInitialising',
    stored: { 'MOBILE DEVICE GUID': 'guid' },
    ...given,
    answers: {
      'RequestHandler.followSingleRedirect': `${PAGES}pay`,
      'Security.encrypt': { rsa: 'rsa', aes: 'aes' },
      'Security.updateCLID': true,
      'FeatureFlags.getFlag': false,
      'CookiePreferences.getCookiePreferences': new Error(),
      ...given.answers,
    },
    service: { [VALIDATE]: data(token), [GUID_LOGIN]: data({ CustomerNumber: '1', ...passnumber }), ...service },
  })
  // The route carries no link, so the session has to hold it before the controller is entered.
  session.setAuthUrl('https://provider.example/link')
  noteMessages()
  enter(PreAuthorisationController, 'custAuth/validatetoken')
  return happened
}

test('what the link announces is known before the login, with the usual time to read what was agreed', async () => {
  const token = {
    AuthorisationType: 2,
    PaymentType: 1,
    PaymentAmount: 12.5,
    ThirdPartyName: 'Acme',
    AuthSuccessDelay: 0,
  }
  const happened = await start(token)
  await vi.waitFor(() => expect(happened).toContain('next stage'))
  // The token gives a delay of 0 and no fourth party; the session holds 3000 and an empty text
  // instead.
  expect(session.get('AuthorisationData')).toMatchObject({
    paymentAmount: 12.5,
    authSuccessDelay: 3000,
    fourthPartyName: '',
  })
  expect(SessionState.getGuidAuthenticated()).toBe(true)
})

test('a name is as long as names are, and keeps to its line', async () => {
  const happened = await start({ AuthorisationType: 1, ThirdPartyName: `A${'\u0302'.repeat(30)}${'cme '.repeat(30)}` })
  await vi.waitFor(() => expect(happened).toContain('next stage'))
  // Of 30 accents three stay. With the A, 'cme ' and 62 more that makes 1 + 3 + 4 + 62 = 70
  // characters before the ellipsis.
  expect(session.get('AuthorisationData')!.thirdPartyName).toMatch(/^A\u0302{3}cme .{62}…$/)
})

// Each row gives the token, the service's answers, the circumstances and the last step. An answer
// replaces the default with the same key only, so for the used request just the validation fails.
// The lock duration of 20 comes back as the last part of the message route.
test.each<[string, object, Record<string, Envelope | number>, Circumstances, string]>([
  [
    'a payment that only the browser takes',
    { AuthorisationType: 2, PaymentType: 6 },
    {},
    {},
    '> consentended/inbrowser',
  ],
  ['a phone that nobody knows', { AuthorisationType: 1 }, {}, { stored: null }, '> message/CM102'],
  [
    'a channel that is locked',
    { AuthorisationType: 1 },
    { [GUID_LOGIN]: { Success: false, ErrorCode: 'CM166', Data: { ChannelLockDuration: 20 } } },
    {},
    '> message/CM166/20',
  ],
  [
    'a request that was used',
    {},
    { [VALIDATE]: { Success: false, ErrorCode: 'CM027' } },
    {},
    '> message/CM027/d/gateway-returned-error',
  ],
])('%s: nobody logs in for nothing', async (_, token, service, given, end) => {
  const happened = await start(token, service, given)
  await vi.waitFor(() => expect(steps(happened).at(-1)).toBe(end))
})

// Both the flag and the offer 'showOB' are needed; the last row has the flag alone and goes the
// usual way.
test.each([
  [true, ['showOB'], true],
  [false, ['showOB'], false],
  [true, [], false],
])('payments that recur go on on the phone with its flag %s and %j: %s', async (flag, offers, isOnPhone) => {
  const answers = { 'FeatureFlags.getFlag': flag }
  const happened = await start({ AuthorisationType: 2, PaymentType: 4 }, {}, { offers, answers })
  await vi.waitFor(() => expect(happened).toContain(isOnPhone ? 'NativeView.showOB' : 'next stage'))
  expect(happened.includes('next stage')).toBe(!isOnPhone)
})

// Logging in

async function logIn(offered: object, answer: Envelope = data({})): Promise<string[]> {
  const answers = { 'Security.encrypt': { rsa: 'rsa', aes: 'aes' } }
  const happened = await playPhone({ state: 'CustAuthLoggedInWithGuid', answers, service: { [LOGIN]: answer } })
  noteMessages()
  noteRequests()
  // This login starts where the first part ends, so what the session would hold by then is put in
  // by hand before the controller is entered. The offered ways decide which screen comes.
  session.set('AuthorisationData', { authorisationType: 1 } as AuthorisationData)
  session.set('LoginOrEnrolmentSignedData', offered as never)
  enter(LoginController, 'custAuth/login/show')
  return happened
}

const screenName = () => display.currentView!.screenName!.split('.').at(-1)
/**
 * No button follows: the third digit is enough to send the login.
 */
const typeDigits = () => ['7', '8', '9'].forEach(tap)

test('three digits lead to the consent', async () => {
  const happened = await logIn(passnumber)
  typeDigits()
  await vi.waitFor(() => expect(happened).toContain('next stage'))
  // The blocks are what the faked 'Security.encrypt' gives, and comparing the whole list also
  // rules out a second request.
  expect(sent).toEqual(['SCALogin RsaEncryptedBlock=rsa&AesEncryptedBlock=aes&LoginOption=Passnumber'])
  expect(SessionState.getAuthenticated()).toBe(true)
})

test('a locked passnumber is not asked for again', async () => {
  const happened = await logIn({ ...passnumber, ...reader }, { Success: false, ErrorCode: 'CM098' })
  typeDigits()
  await vi.waitFor(() => expect(happened.at(-1)).toBe('> message/CM098'))
  // Entering the same route again must show the lock instead of the digits, so the refusal has to
  // outlast the first screen.
  Navigation.redirectTo('custAuth/login/show', { clearHistory: true })
  expect(screenName()).toBe('PassnumberLocked')
})

test('who has forgotten the passnumber uses the card reader, or hears where to get a new one', async () => {
  await logIn({ ...passnumber, ...reader })
  tap('Forgotten passnumber')
  expect(screenName()).toBe('ForgottenPassnumberRcaEnabled')
  type('CACT46', '1234 5678')
  tap('Proceed')
  await vi.waitFor(() => expect(sent[0]).toContain('LoginOption=RCAForgottenPassnumber'))

  // A new phone within the same test. The told list isn't emptied in between, so the first half
  // must not have shown a message either.
  await logIn(passnumber)
  tap('Forgotten passnumber')
  await vi.waitFor(() => expect(told).toEqual(['CM125']))
})

test('without any way to log in, the member goes on in the browser', async () => {
  const happened = await logIn({ BiometricsMethodAvailable: true })
  // Biometrics alone don't count as a way to log in here. There is nothing to wait for, as the
  // redirect happens while the controller is entered.
  expect(happened).toContain('> message/CM102')
})
