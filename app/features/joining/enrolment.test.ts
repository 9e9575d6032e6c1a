/*
 * Plays whole enrolments against a simulated phone and service, and checks the screens, the
 * requests and what is stored. Each test sets its answers through identified, enters a route of
 * the controller, then taps and types as a member would. The values given for encryption are
 * recorded on the way to the phone, because the service only gets the encrypted blocks. The
 * service table is shared and can be changed midway, which is how a second try gets another
 * answer.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import type { Envelope } from '#framework/requests/envelope'
import { session } from '#framework/session'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { SessionState } from '#shell/session-state'
import { EnrolmentController } from './enrolment-controller'

const OPTIONS = 'Security/Enrol/EnrolmentOptionsForIdentifiedCustomer'
const FOR_REGISTRATION = 'Security/Enrol/EnrolmentOptionsfromCustomerNumber'
const SEND_CODE = 'Security/Enrol/RequestOTP'
const ENROL = 'Security/Enrol/Authenticate'

const card = { EncryptedCardNo: '<1>', IssueNumber: '1', RevealedDigitString: '****1000' }
/**
 * Positions are character codes: 49, 51 and 53 are '1', '3' and '5', so the first, third and fifth
 * digits are asked for.
 */
const passnumber = { Available: true, Positions: [49, 51, 53], UnavailableReasonCode: 0 }
/**
 * Available but with no positions, which has to count as a passnumber that can't be used.
 */
const noDigits = { ...passnumber, Positions: [] }
const blocked = { Available: false, Positions: [], UnavailableReasonCode: 5 }
/**
 * Each test starts from a member who has every method but the selfie factor, and overrides only
 * what it is about.
 */
const everything = {
  CustomerWarningMessage: 'None',
  PassnumberSmsOtpMethodAvailable: true,
  PassnumberFactorDetails: passnumber,
  SmsOtpFactorDetails: { Available: true, MobileNumber: '*******123' },
  RcaMethodAvailable: true,
  RcaFactorDetails: { Available: true, Cards: [card] },
  PassnumberSelfieMethodAvailable: true,
  SelfieFactorDetails: { Available: false },
}
const noReader = { RcaMethodAvailable: false, RcaFactorDetails: { Available: false } }
const noMobile = { SmsOtpFactorDetails: { Available: false } }

const ok = (Data: object = {}): Envelope => ({ Success: true, Data })
const refused = (ErrorCode: string, Data: object = {}): Envelope => ({ Success: false, ErrorCode, Data })

let encrypted: unknown[]
/** What the service answers. It may be changed on the way. */
let service: Record<string, Envelope>

async function identified(options: object = {}, enrol: Envelope = ok(), offers: string[] = []) {
  // Both requests for options get the same answer, so a test tells them apart by the recorded
  // steps and not by the result.
  service = {
    [OPTIONS]: ok({ ...everything, ...options }),
    [FOR_REGISTRATION]: ok({ ...everything, ...options }),
    [SEND_CODE]: ok(),
    [ENROL]: enrol,
  }
  const happened = await playPhone({
    state: 'Enrolling',
    offers,
    answers: {
      'Security.generateEnrolmentEncryptedBlocks': { rsa: 'rsa', aes: 'aes' },
      'Security.updateCLID': true,
      'LocalStorage.removeObject': true,
      'LocalStorage.setObject': true,
      'Dialogs.alert': true,
    },
    service,
  })
  encrypted = []
  // The bridge is wrapped only after playPhone has run, and the wrapper passes each call on, so
  // the phone still answers as set up.
  const { exec } = window.nativeBridge!
  window.nativeBridge!.exec = (name, action, values, ...answers) => {
    if (action === 'generateEnrolmentEncryptedBlocks') encrypted.push(values[0])
    exec(name, action, values, ...answers)
  }
  return happened
}

/**
 * Only the last part of the dotted screen name is compared.
 */
const screenName = () => display.currentView?.screenName?.split('.').at(-1)
const shows = (name: string) => vi.waitFor(() => expect(screenName()).toBe(name))

beforeEach(() => void vi.restoreAllMocks())

// Covers the branches of firstStep that open a screen. The last row holds the order of its checks:
// with no mobile number and a blocked passnumber, the number comes first.
test.each<[string, object, string]>([
  ['a reader and a passnumber', {}, 'SelectAuthFactor'],
  ['only a reader', { PassnumberSmsOtpMethodAvailable: false }, 'AuthenticateWithRca'],
  ['a reader and a blocked passnumber', { PassnumberFactorDetails: blocked }, 'SelectAuthFactor'],
  ['a reader but no mobile', noMobile, 'SelectAuthFactor'],
  ['a reader, and no digits to ask for', { PassnumberFactorDetails: noDigits }, 'AuthenticateWithRca'],
  ['only a passnumber', noReader, 'AuthenticatePassnumber'],
  ['a warning that nobody knows', { ...noReader, CustomerWarningMessage: 'M000' }, 'AuthenticatePassnumber'],
  ['only a blocked passnumber', { ...noReader, PassnumberFactorDetails: blocked }, 'PassnumberBlocked'],
  [
    'no mobile, and a blocked passnumber',
    { ...noReader, ...noMobile, PassnumberFactorDetails: blocked },
    'NoMobileNumber',
  ],
])('who has %s begins where that helps', async (_, options, screen) => {
  await identified(options)
  enter(EnrolmentController, 'enrolment/startenrolment')
  await shows(screen)
})

test('where the phone can take a selfie, it takes over', async () => {
  // The options alone aren't enough: the phone also has to offer the native screen, which is the
  // third argument below.
  const selfie = { SelfieFactorDetails: { Available: true } }
  const happened = await identified(selfie, ok(), ['showPassnumberSelfieEnrolment'])
  enter(EnrolmentController, 'enrolment/startenrolment')
  await vi.waitFor(() => expect(happened.at(-1)).toBe('NativeView.showPassnumberSelfieEnrolment'))
})

/**
 * Taps the keys of the entry; their character codes 55, 48 and 57 are expected in the encrypted
 * answer.
 */
const enterDigits = () => ['7', '0', '9'].forEach(tap)

async function enterCode(): Promise<void> {
  await shows('AuthenticateOTP')
  type('Enter one-time code', '123abc')
  tap('Continue')
}

test('digits and a code make the phone the member’s, and a second try needs no second code', async () => {
  const happened = await identified(noReader, refused('M490'))
  enter(EnrolmentController, 'enrolment/startenrolment')
  await shows('AuthenticatePassnumber')
  enterDigits()
  await enterCode()
  // "Try again" leads back to the digits.
  await shows('AuthenticatePassnumber')
  // One entry so far, with the code in capitals though it was typed in small letters.
  expect(encrypted).toEqual([{ submittedPassNoDigits: [55, 48, 57], oneTimePasscode: '123ABC' }])

  // The refusal is replaced by a success while the enrolment is under way, so the second round is
  // accepted.
  service[ENROL] = ok({ CustomerNumber: '42', DeviceGuid: 'guid', RcaStatus: 1 })
  enterDigits()
  await enterCode()
  await vi.waitFor(() => expect(happened).toContain('next stage'))
  // Two rounds of digits but one request for a code, because the session remembers that it was
  // sent.
  expect(happened.filter((one) => one === SEND_CODE)).toHaveLength(1)
  const keeping = ['LocalStorage.removeObject', 'LocalStorage.setObject', 'Security.updateCLID']
  // Keeps only the first occurrence of each call, so repeats don't matter but the order does:
  // wipe, store, then update.
  expect(happened.filter((one, place) => keeping.includes(one) && happened.indexOf(one) === place)).toEqual(keeping)
  expect(SessionState.getAuthenticated()).toBe(true)
  expect(session.getCustomerNumber()).toBe('42')
})

// The two locks lie on either side of 30 minutes: 31 is shown as 30, and 29 stays 29.
test.each<[string, Envelope, string]>([
  ['a lock of 31 minutes', refused('M491', { ChannelLockDuration: 31 }), '> message/M491/30'],
  ['a lock of 29 minutes', refused('M491', { ChannelLockDuration: 29 }), '> message/M491/29'],
  ['an answer without a way on', refused('M499'), '> message/M499'],
])('%s ends the setting up, and nothing was stored', async (_, answer, outcome) => {
  // Without the passnumber method the reader is the only way, so the test starts on its screen and
  // needs no code.
  const happened = await identified({ PassnumberSmsOtpMethodAvailable: false }, answer)
  enter(EnrolmentController, 'enrolment/startenrolment')
  await shows('AuthenticateWithRca')
  type('Enter your passcode', '1234 5678')
  tap('Continue')
  await vi.waitFor(() => expect(steps(happened).at(-1)).toContain(outcome))
  // The space typed in the passcode is gone from what is encrypted.
  expect(encrypted).toEqual([{ encryptedCardNumber: '<1>', rcaToken: '12345678' }])
  // A refusal is thrown before keepPhone runs, so nothing about the phone may have changed.
  expect(happened).not.toContain('LocalStorage.setObject')
  expect(SessionState.getAuthenticated()).toBe(false)
})

// After a registration

async function registered(dateOfBirth: Date | null = new Date(1986, 4, 17)) {
  // Has to be set before the route is entered, since the controller returns at once when there are
  // no details.
  session.set('registrationDetails', {
    customerNumber: '42',
    passnumber: '904711',
    postcode: 'HL1 5WL',
    addressIsOverseas: false,
    isBfpo: false,
    dateOfBirth,
  })
  const controller = enter(EnrolmentController, 'enrolment/startEnrolmentForRegistration')
  await shows('SetupDeviceForEnrolment')
  // The screen shows before the options arrive, so its name alone doesn't prove that it is filled.
  // Waiting for isOnItsWay also covers the failed case.
  await vi.waitFor(() => expect(display.currentView!.viewModel.values).toMatchObject({ isOnItsWay: false }))
  return controller
}

test('the new passnumber answers by itself, and is gone when the way ends', async () => {
  const happened = await identified({}, refused('M499'))
  const controller = await registered()
  controller.setUpPhone()
  await enterCode()
  await vi.waitFor(() => expect(steps(happened).at(-1)).toContain('> message/M499'))
  // From 904711 the first, third and fifth digits are 9, 4 and 1, sent as 57, 52 and 49 without
  // the member entering them.
  expect(encrypted).toMatchObject([{ submittedPassNoDigits: [57, 52, 49] }])
  // A failed try keeps the passnumber, as the member is still within the journey.
  expect(session.get('registrationDetails')?.passnumber).toBe('904711')
  // A null next stands for leaving the controller altogether, which is when the details have to
  // go.
  controller.onLeave(null, null)
  expect(session.get('registrationDetails')).toBeNull()
})

test('who is registered only has to find out again how to set up their phone', async () => {
  const happened = await identified()
  const options = service[FOR_REGISTRATION]!
  // With no answer in the table the request fails as one whose outcome is uncertain, and the
  // screen stays and offers to try again.
  delete service[FOR_REGISTRATION]
  await registered()
  expect(steps(happened)).toEqual([FOR_REGISTRATION])
  service[FOR_REGISTRATION] = options
  tap('Try again')
  await vi.waitFor(() => expect(display.currentView!.viewModel.values).toMatchObject({ hasFailed: false }))
  // The same request is made twice and nothing else, so the registration itself isn't repeated.
  expect(steps(happened)).toEqual([FOR_REGISTRATION, FOR_REGISTRATION])
})

test('whom the phone’s own screens have identified is not asked for what only those know', async () => {
  const happened = await identified()
  // The null date of birth is what leads to the request for an already identified member.
  await registered(null)
  expect(steps(happened)).toEqual([OPTIONS])
})
