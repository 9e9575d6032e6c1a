/*
 * Plays the login against a simulated phone and service, and checks what is encrypted and sent,
 * what the member is told and where the journey goes on. Every test calls open first: it starts
 * the phone, hooks into its encryption and its log, puts the offered login methods into the
 * session and shows the login. A test then taps, types or calls the controller, and waits for the
 * outcome. The lists happened, encrypted and told are shared by the tests and gather what took
 * place meanwhile.
 */
import '#resources/styles/base.css'
import axe from 'axe-core'
import { beforeEach, expect, test, vi } from 'vitest'
import { Security } from '#api/security/security'
import { formMask } from '#ccl/globals'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import type { Envelope } from '#framework/requests/envelope'
import { session } from '#framework/session'
import { Accessibility } from '#phone/accessibility'
import { CrashLog } from '#phone/external'
import { qmPlugins } from '#phone/plugins'
import { app } from '#shell/application'
import { type Circumstances, enter, playPhone, tap } from '#shell/fixture'
import { startUp } from '#shell/start-up'
import { LoginController } from './login-controller'
// Comes by itself with the first login, and would keep the first test waiting.
import './start-session'

const LOGIN = 'Security/Login/SCALogin'
const ACCOUNTS = 'Accounts/AccountsAndCustomerInfo/GetAccountsAndCustomerInfo'
const loggedIn = { Success: true, Data: { Greeting: 'Alex', ShowManageDevices: false } }
/**
 * Without account groups, loadAccounts finds nothing held for sanctions, as some() on an empty
 * list is false.
 */
const accounts = { Success: true, Data: { AccountGroups: [], Prompts: { IsPromptAvailable: false } } }

/**
 * The digits show up in both texts, so a test can tell which card was sent: 1000 gives <1000> and
 * ****1000.
 */
const card = (digits: string) => ({
  EncryptedCardNo: `<${digits}>`,
  IssueNumber: '1',
  RevealedDigitString: `****${digits}`,
})

/** The service asks for the 4th, 2nd and 6th digit, and knows two cards. */
const offered = {
  PassnumberMethodAvailable: true,
  PassnumberFactorDetails: { Available: true, Positions: [52, 50, 54], UnavailableReasonCode: 0 },
  RcaMethodAvailable: true,
  RcaFactorDetails: { Available: true, Cards: [card('2000'), card('1000')] },
  BiometricsMethodAvailable: true,
}
/**
 * Replaces the factor details as a whole, while PassnumberMethodAvailable stays true: blocked is
 * not the same as not offered.
 */
const blocked = { PassnumberFactorDetails: { Available: false, Positions: [], UnavailableReasonCode: 5 } }
const usesBiometrics = { biometry: 'face', stored: { 'TOUCH ID ACTIVATED': 'true' } }

let controller: LoginController
/**
 * Replaced by each open and filled while the test runs. Tests that care only for later events
 * empty it in place, because a new array would no longer be the one that is filled.
 */
let happened: string[]
/** What the phone was asked to encrypt, and the codes of the messages that were shown. */
const encrypted: object[] = []
const told: string[] = []

for (const key of ['BACT0804', 'BACT0805', 'BACT0806', 'BACT0807', 'BACT0808']) CMS[key] = key

beforeEach(() => {
  // Emptied in place, since the hooks set in open push into these very arrays.
  encrypted.length = told.length = 0
  formMask.hide()
  // Without a screen reader the passnumber is entered on the keypad. The test with fields switches
  // over by an event.
  vi.spyOn(Accessibility, 'getIsScreenReaderOn').mockReturnValue(false)
})

/**
 * What a test gives wins over the defaults, but answers and service are merged entry by entry. So
 * refuses('M034') replaces the answer to the login alone, and the accounts still load.
 */
async function open(offer: Partial<typeof offered> = {}, given: Circumstances = {}): Promise<void> {
  happened = await playPhone({
    state: 'LoggedInWithGuid',
    ...given,
    answers: {
      'Biometry.enabled': true,
      'Biometry.sign': 'signature',
      'Security.encrypt': { rsa: 'rsa', aes: 'aes' },
      ...given.answers,
    },
    service: { [LOGIN]: loggedIn, [ACCOUNTS]: accounts, ...given.service },
  })
  const { encrypt } = qmPlugins.security
  // Notes what is to be encrypted and passes it on, so that the login still receives the prepared
  // rsa and aes.
  qmPlugins.security.encrypt = (answer) => {
    encrypted.push(answer as object)
    return encrypt(answer)
  }
  // Messages are recognised by what is logged about them: 'Show message - M034' is kept as M034. A
  // text without that beginning is kept whole.
  Object.assign(CrashLog, { log: (text: string) => told.push(text.replace('Show message - ', '')) })
  // The real login still runs. Spying again on a method that is already spied on hands back the
  // same spy, so calls of earlier tests have to be cleared.
  vi.spyOn(Security, 'login').mockClear()
  // A copy, so that nothing the login changes in its offer reaches the next test through the
  // shared constant.
  session.set('LoginOrEnrolmentSignedData', structuredClone({ ...offered, ...offer }))
  controller = enter(LoginController)
  controller.showLogIn()
}

const refuses = (ErrorCode: string, Data: object = {}): { service: Record<string, Envelope> } => ({
  service: { [LOGIN]: { Success: false, ErrorCode, Data } },
})

const screen = () => display.currentView!.element
/**
 * The last part of the full name, so Quillmarsh.view.Security.Login.PassnumberLocked reads as
 * PassnumberLocked.
 */
const screenName = () => display.currentView!.screenName!.split('.').at(-1)

function type(field: number, text: string): void {
  // Counts visible fields only, so field 0 is the first one that a member could type into.
  const input = [...screen().querySelectorAll('input')].filter((one) => one.checkVisibility())[field]!
  input.value = text
  // Setting a value from a script fires no event, and the screen would not notice the text.
  input.dispatchEvent(new InputEvent('input'))
}

/**
 * No tap on a login button follows, because the third digit sends the answer.
 */
const typeDigits = () => ['7', '8', '9'].forEach(tap)

function answerWithReader(): void {
  // Index 0 leads to card 1000 in the expected answer, although the service lists 2000 first.
  display.currentView!.viewModel.applyData({ selectedCardIndex: 0 } as object)
  // Typed with a space, as a reader may show it; the answer has to carry 12345678.
  type(0, '1234 5678')
}

/**
 * Character codes in the order in which the service asked. The member enters 7, 8 and 9 for the
 * 2nd, 4th and 6th digit; asked for as 4th, 2nd, 6th, they become 8, 7, 9, hence 56, 55, 57.
 */
const digits = { SubmittedPassNumberDigits: [56, 55, 57], ServerCanary: 'tweet', DeviceGuid: '{guid}' }
const reader = {
  EncryptedCardNumber: '<1000>',
  CardIssueNumber: '1',
  RcaToken: '12345678',
  ServerCanary: 'tweet',
  DeviceGuid: '{guid}',
}

test('the keys stay where they are when the logo below them comes late', async () => {
  await open()
  const key = [...screen().querySelectorAll('button')].find(({ textContent }) => textContent.trim() === '2')!
  const { top } = key.getBoundingClientRect()
  const logo = screen().querySelector('img')!
  logo.src = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="100" height="38"/>')}`
  // Only a decoded image has its real height; measuring earlier would prove nothing about the
  // layout.
  await logo.decode()
  expect(key.getBoundingClientRect().top).toBe(top)
})

test.each<[string, () => unknown, object, string]>([
  ['digits on the keypad', typeDigits, digits, 'Passnumber'],
  [
    'digits in fields',
    async () => {
      app.fire('screenreaderstatuschanged', true)
      // The fields take the place of the keypad some time after the event, so typing has to wait
      // for them.
      await vi.waitFor(() => expect(screen().querySelector('input')).not.toBeNull())
      for (const [field, digit] of ['7', '8', '9'].entries()) type(field, digit)
      tap('Log in')
    },
    digits,
    'Passnumber',
  ],
  [
    'a card reader',
    () => {
      controller.showRcaLogin()
      answerWithReader()
      tap('Log in')
    },
    reader,
    'RCA',
  ],
  [
    'a card reader for a forgotten passnumber',
    () => {
      controller.showForgottenPassnumber()
      answerWithReader()
      tap('Change passnumber')
    },
    reader,
    'RCAForgottenPassnumber',
  ],
])('%s: the answer goes to the service as it reads it, and nothing of it stays', async (_, prove, answer, option) => {
  await open()
  await prove()
  // Taken before the login ends, when another view may be the current one. The check below reads
  // the same object after it should have been emptied.
  const { values } = display.currentView!.viewModel
  await vi.waitFor(() => expect(controller.goToNextStage).toHaveBeenCalled())
  // The order counts as well.
  expect(JSON.stringify(encrypted)).toBe(JSON.stringify([answer]))
  expect(Security.login).toHaveBeenCalledExactlyOnceWith('rsa', 'aes', option, 's')
  expect(session.getGreeting()).toBe('Alex')
  // Finds a single typed digit in quotes, such as "7", or the end of the reader's code, with or
  // without its space.
  expect(JSON.stringify(values)).not.toMatch(/"[789]"|5678/)
  // The three marks stay filled on the keypad although the digits behind them are gone.
  if (prove === typeDigits) expect(screen().querySelectorAll('.ccl-passnumber-given')).toHaveLength(3)
  // Only the forgotten passnumber gives the journey another target; the other ways leave it unset.
  expect(startUp.targetProcess).toBe(option === 'RCAForgottenPassnumber' ? 5 : null)
})

test.each<[string, Circumstances, string[]]>([
  ['wrong digits', refuses('M034'), ['M034']],
  ['no connection', { service: { [LOGIN]: 500 } }, ['> message/M011/d/http-technical-problem']],
  ['a phone that can not encrypt', { answers: { 'Security.encrypt': new Error() } }, ['M001']],
  ['a phone that is not known any more', refuses('M033'), ['> message/M033']],
  ['a channel that is locked', refuses('M511', { ChannelLockDuration: 31 }), ['> message/M511/30']],
  ['a passnumber that is locked now', refuses('M234'), ['> message/M234']],
])('%s: the member is told and may start afresh', async (_, given, outcome) => {
  await open({}, given)
  typeDigits()
  // Checked before anything is awaited: the mask has to be up as soon as the last digit is in.
  expect(formMask.getHidden()).toBe(false)
  // Codes told in place come first, then routes to message screens, whatever their order in time.
  // Comparing the whole list also rules out a second message.
  await vi.waitFor(() => expect([...told, ...happened.filter((one) => one.startsWith('>'))]).toEqual(outcome))
  expect(screen().querySelectorAll('.ccl-passnumber-given')).toHaveLength(0)
  expect(display.currentView!.viewModel.values).toMatchObject({ enteredDigits: [] })
  // A new screen lifts the mask otherwise.
  if (told.length) expect(formMask.getHidden()).toBe(true)
})

test.each<[string, string, Partial<typeof offered>]>([
  ['a passnumber', 'Passnumber', {}],
  ['only a card reader', 'PassnumberLocked', { PassnumberMethodAvailable: false }],
  ['a passnumber that is blocked', 'PassnumberLockedRcaEnabled', blocked],
])('a member with %s sees %s, in words and forms that everybody can use', async (_, name, offer) => {
  await open(offer)
  expect(screenName()).toBe(name)
  const { violations } = await axe.run(screen())
  // Reduced to the rule and the first element concerned, so that a failing test names the culprit.
  expect(violations.map(({ id, nodes }) => [id, nodes[0]!.html])).toEqual([])
})

test('after a lock, the passnumber is not offered again, and what the member wanted to do is not forgotten', async () => {
  await open({}, refuses('M497'))
  startUp.targetProcess = 3
  typeDigits()
  await vi.waitFor(() => expect(screenName()).toBe('PassnumberLockedRcaEnabled'))
  // The offer in the session had a passnumber when the screen opened, so the refusal itself must
  // have changed what is offered.
  controller.showLogIn()
  expect(screenName()).toBe('PassnumberLocked')
  expect(startUp.targetProcess).toBe(3)
})

test('nobody logs in before they have agreed to new terms, and then they get where they wanted', async () => {
  await open()
  // Opening has left its own entries, and the next check compares the whole list.
  happened.length = 0
  startUp.hasNewTerms = true
  controller.showLogIn({ tpi: '3' })
  expect(happened).toEqual(['> termsandconditions/mobile'])
  startUp.hasNewTerms = false
  // Called without a target: the 3 has to be remembered from the query, where it was a text, and
  // come out as a number.
  controller.start()
  expect(startUp.targetProcess).toBe(3)
})

// The service accepts the digits here. It is the phone's state, Welcome, that turns the success
// into a message, and the accounts are not even requested.
test('a login that succeeds on a phone that is being set up anew is told to begin again', async () => {
  await open({}, { state: 'Welcome' })
  typeDigits()
  await vi.waitFor(() => expect(happened).toContain('> message/M011/d/login-out-of-order'))
  expect(happened).not.toContain(ACCOUNTS)
})

// Finger and face

const refusal = (Action: string) => ({
  'Biometry.sign': Object.assign(new Error(), { Action, NativeCode: 1, Message: 'No' }),
})
/**
 * Checks that something did not happen mean little before the phone has been asked, so tests wait
 * for this first.
 */
const asked = () => vi.waitFor(() => expect(happened).toContain('Biometry.sign'))
const CHANGED = 'Security/TouchFailure/FingerprintStatusChanged'
const LOCKED = 'Security/Login/DeviceBiometricsFailure'

test('a face that the phone knows logs in by itself', async () => {
  await open({}, usesBiometrics)
  await vi.waitFor(() => expect(controller.goToNextStage).toHaveBeenCalled())
  expect(encrypted).toEqual([{ ClidSignature: 'signature', DeviceGuid: '{guid}', ServerCanary: 'tweet' }])
  // The service gets TouchID for a face as well. Only reportLogin tells the two apart, for
  // analytics.
  expect(Security.login).toHaveBeenCalledExactlyOnceWith('rsa', 'aes', 'TouchID', 's')
})

test('whom the service refuses by their face reads the same as by digits', async () => {
  await open({}, { ...usesBiometrics, ...refuses('M511', { ChannelLockDuration: 31 }) })
  await vi.waitFor(() => expect(happened).toContain('> message/M511/30'))
})

// Columns: the action that the phone's refusal names, platform, kind of biometry, codes told, and
// the report sent to the service. The same action has its own wording for each combination listed,
// while a technical error is told but not reported, and None does neither.
test.each<[string, 'iOS' | 'Android', string, string[], string | null]>([
  ['BiometricsChanged', 'iOS', 'face', ['M404'], CHANGED],
  ['BiometricsChanged', 'iOS', 'fingerprint', ['M318'], CHANGED],
  ['BiometricsChanged', 'Android', 'face', ['M372'], CHANGED],
  ['Locked', 'iOS', 'face', ['M400'], LOCKED],
  ['Locked', 'iOS', 'fingerprint', ['M327'], LOCKED],
  ['Locked', 'Android', 'fingerprint', ['M376'], LOCKED],
  ['TechnicalError', 'iOS', 'face', ['M001'], null],
  ['None', 'iOS', 'face', [], null],
])('%s on %s with a %s: %j', async (action, platform, biometry, codes, report) => {
  const service = { [CHANGED]: { Success: true }, [LOCKED]: { Success: true } }
  await open({}, { ...usesBiometrics, platform, biometry, answers: refusal(action), service })
  await asked()
  await vi.waitFor(() => expect(told).toEqual(codes))
  expect(happened.filter((one) => one === CHANGED || one === LOCKED)).toEqual(report ? [report] : [])
  expect(Security.login).not.toHaveBeenCalled()
})

test('other fingers than before: the phone is not asked again, and the next login makes them count', async () => {
  await open({}, { ...usesBiometrics, answers: refusal('BiometricsChanged') })
  await asked()
  happened.length = 0
  controller.showLogIn()
  // An absence can't be waited for, so the phone gets 400 milliseconds in which a second request
  // would show.
  await new Promise((resolve) => setTimeout(resolve, 400))
  expect(happened).not.toContain('Biometry.sign')
  typeDigits()
  // The login by digits proves who the member is; renewBiometricKey then has the phone update its
  // key, which is its way on an iPhone.
  await vi.waitFor(() => expect(happened).toContain('Biometry.update'))
})

test('a member who was never offered it is asked about it after the login, not before', async () => {
  // Starts out false, so that the true awaited below has to come from the login that was just
  // opened.
  startUp.offersBiometrics = false
  await open({}, { biometry: 'face' })
  await vi.waitFor(() => expect(startUp.offersBiometrics).toBe(true))
  expect(happened).not.toContain('Biometry.sign')
})
