/*
 * Plays the joining journey against a scripted phone and service, from finding out who a member is
 * to the last stage of registering. Each journey starts with `begin`, which has `playPhone` put
 * the phone in a state and then listens in on the native bridge. A test enters a controller's
 * route, fills in and taps what is on display, and waits for what it expects. It judges by two
 * shared lists, `happened` for the steps taken and `sent` for the bodies, and `begin` replaces
 * both. The memorable data checks need no phone and ask the view model directly.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import type { Envelope } from '#framework/requests/envelope'
import { type SessionEntries, session } from '#framework/session'
import { enter, playPhone, type StateName, steps, tap, type } from '#shell/fixture'
import { SessionState } from '#shell/session-state'
import { IdentifyCustomerController } from './identify-customer-controller'
import { RegistrationController } from './registration-controller'
import { SetMemorableData } from './set-memorable-data'

const BY_ACCOUNT = 'Security/IdentifyCustomer/IdentifyWithAccountNumber'
const BY_NUMBER = 'Security/IdentifyCustomer/IdentifyWithCustomerNumber'
const SEND_CODE = 'Security/Registration/RequestOtc'
const CHECK_CODE = 'Security/Registration/VerifyOtc'
const REGISTER = 'Security/Registration/RegisterCustomer'

const ok = (Data: object = {}): Envelope => ({ Success: true, Data })

let happened: string[]
/** The bodies of the requests, and what the phone was asked to encrypt. */
let sent: string[]

async function begin(state: StateName, service: Record<string, Envelope | number> = {}): Promise<void> {
  // The phone answers an encryption with 'sealed', which a later test looks for in the request to
  // register.
  happened = await playPhone({
    state,
    answers: { 'Dialogs.alert': true, 'Dialogs.confirm': 2, 'Security.encryptNewCredentials': 'sealed' },
    service,
  })
  // Listening starts once the phone is up, so `sent[0]` belongs to the first request the test
  // itself causes.
  sent = []
  // The bridge's own `exec` is kept, because the replacement only notes things down and must pass
  // every call on to get an answer.
  const { exec } = window.nativeBridge!
  window.nativeBridge!.exec = (name, action, values, ...callbacks) => {
    // A request without a body still takes a place as text, so the positions in `sent` follow the
    // order of the calls.
    if (action === 'makeRequest') sent.push(String(values[2]))
    if (action === 'encryptNewCredentials') sent.push(String(values[0]))
    exec(name, action, values, ...callbacks)
  }
}

beforeEach(() => void vi.restoreAllMocks())

/**
 * Tries again until the screen is there, also while there is no view yet. Only the end of the name
 * is compared, since full names begin with 'Quillmarsh.view'.
 */
const shows = (name: string) =>
  vi.waitFor(() => expect(display.currentView?.screenName).toMatch(new RegExp(`${name}$`)))
/**
 * Writes to the view model past the input fields. Use `type` where what a field makes of the
 * typing matters.
 */
const fill = (values: object) => display.currentView!.viewModel.applyData(values as never)
/**
 * Months count from 0, so this is 17 May 1986.
 */
const born = new Date(1986, 4, 17)

// Who it is

const person = {
  firstName: 'Anne',
  surname: 'Fenwick',
  dateOfBirth: born,
  postcode: 'HL1 5WL',
  emailAddress: 'a@b.uk',
}

// The service's answer decides between the mobile and the internet terms, except that 'toRegister'
// leads to the internet terms even for somebody who is registered already. With 'toFindOut' the
// answer counts again.
test.each<[string, boolean, SessionEntries['needsAccount'] | null, string]>([
  ['is registered', false, null, '> termsandconditions/mobile'],
  ['is not', true, null, '> termsandconditions/internet'],
  ['wants to register anew', false, 'toRegister', '> termsandconditions/internet'],
  ['may have registered', false, 'toFindOut', '> termsandconditions/mobile'],
])('a member found by an account who %s goes on where they belong', async (_, IsNotRegistered, need, expected) => {
  await begin('Welcome', { [BY_ACCOUNT]: ok({ IsNotRegistered, OTCChannel: 1, ObfuscatedMobileNumber: 'a***' }) })
  vi.spyOn(Feature, 'isEnabled').mockReturnValue(true)
  session.set('needsAccount', need)
  // With a need noted, the route names the customer number tab, and yet the personal details have
  // to come up.
  enter(IdentifyCustomerController, need ? 'identifyCustomer?tab=customerNumber' : 'identifyCustomer')
  await shows('EnterPersonalDetails')
  fill(person)
  // As phones write it.
  type('First name', 'Anne’’ ')
  type('Last name', ' O’Hara–Fenwick')
  type('Postcode', 'HL1 5WL ')
  tap('Continue')
  await shows('EnterAccountDetails')
  fill({ SortCode: '074116' })
  type('Account number', ' 41207733 ')
  tap('Continue')
  await vi.waitFor(() => expect(steps(happened).at(-1)).toBe(expected))
  // Curly apostrophes turn straight and two in a row become one, the long dash becomes a hyphen,
  // and outer spaces go. The birthday is sent as midnight without a time zone.
  expect(JSON.parse(sent[0]!)).toMatchObject({
    FirstName: "Anne'",
    LastName: "O'Hara-Fenwick",
    DateOfBirth: '1986-05-17T00:00:00',
    PostCode: 'HL1 5WL',
    SortCode: '074116',
    AccountNumber: '41207733',
  })
})

test('who comes back from the registration, and is found as a member after all, goes on as one', async () => {
  // Kept in a variable because the answer is exchanged halfway, after the phone has been given
  // this object.
  const service = { [BY_ACCOUNT]: ok({ IsNotRegistered: true, OTCChannel: 0, ObfuscatedMobileNumber: '*1' }) }
  await begin('Welcome', service)
  vi.spyOn(Feature, 'isEnabled').mockReturnValue(true)
  enter(IdentifyCustomerController, 'identifyCustomer')
  await shows('EnterPersonalDetails')
  fill(person)
  tap('Continue')
  await shows('EnterAccountDetails')
  fill({ SortCode: '074116', AccountNumber: '41207733' })
  tap('Continue')
  await vi.waitFor(() => expect(happened).toContain('> termsandconditions/internet'))
  service[BY_ACCOUNT] = ok({ IsNotRegistered: false })
  // Nothing is filled in anew: the same details are sent again and meet the other answer.
  tap('Continue')
  await vi.waitFor(() => expect(happened).toContain('> termsandconditions/mobile'))
  expect(SessionState.getState().friendlyName).toBe('Enrolling')
})

// Each row changes valid answers, and the empty one proves that they are valid unchanged. With
// selector value 2, 'HL1 5WL' is refused and 'BF1 2AB' accepted; with 1 the postcode may be
// missing.
test.each([
  [{ postcode: 'X' }, false],
  [{ dateOfBirth: new Date() }, false],
  [{ customerNumber: null }, false],
  [{ addressSelectorValue: 2, postcode: 'HL1 5WL' }, false],
  [{ addressSelectorValue: 2, postcode: 'BF1 2AB' }, true],
  [{ addressSelectorValue: 1, postcode: null }, true],
  [{}, true],
])('by customer number with %j: %s', async (change, isFound) => {
  await begin('Welcome', { [BY_NUMBER]: ok() })
  enter(IdentifyCustomerController, 'identifyCustomer?tab=customerNumber')
  await shows('EnterCustomerNumber')
  fill({ customerNumber: '1234567890', dateOfBirth: born, postcode: 'HL1 5WL', ...change })
  tap('Continue')
  const expected = isFound ? '> termsandconditions/mobile' : 'Dialogs.alert'
  await vi.waitFor(() => expect(happened).toContain(expected))
  // Refused answers must stop at the alert, without the service being asked.
  expect(happened.includes(BY_NUMBER)).toBe(isFound)
})

// What they log in with

async function register(answer: Envelope | number): Promise<void> {
  await begin('Registering', {
    [SEND_CODE]: ok({ RemainingResends: 0 }),
    [CHECK_CODE]: ok({ CustomerNumber: '42' }),
    [REGISTER]: answer,
  })
  // Without these details the controller would not offer a code but go back to asking who the
  // member is.
  session.set('otcDetails', { OTCChannel: 0, ObfuscatedMobileNumber: '*******123' })
  session.set('personalDetails', {
    firstName: 'Alex',
    lastName: 'Fenwick',
    emailAddress: '',
    postcode: 'HL1 5WL',
    addressIsOverseas: false,
    isBfpo: false,
    dateOfBirth: born,
  })
  enter(RegistrationController, 'registration/startregistration')
  await shows('RequestOTC')
  tap('Text me a code')
  await shows('EnterOTC')
  // The service said that 0 resends remain, and the controller hands that on to this screen.
  expect(display.currentView!.viewModel.values).toMatchObject({ canResend: false })
  fill({ oneTimeCode: '123abc' })
  tap('Continue')
  await shows('SetMemorableData')
  // This is 3 February 2001, which the passnumber test refuses as 030201 and expects in the
  // credentials as 03022001.
  fill({ memorableDate: new Date(2001, 1, 3), memorablePlace: 'Harling', memorableName: 'Grimble' })
  tap('Continue')
  await shows('SetPassnumber')
}

const keyIn = async (digits: string) => {
  for (const digit of digits) tap(digit)
  // The tests read the values straight afterwards, so this pause has to outlast what the screen
  // does after the sixth digit.
  await new Promise((resolve) => setTimeout(resolve, 550))
}

test('a new member chooses what they log in with, and only the phone ever sends it', async () => {
  await register(ok())
  // In turn: a sequence, one digit repeated, the birthday 17-05-86 and the memorable date
  // 03-02-01.
  for (const refused of ['123456', '777777', '170586', '030201']) {
    await keyIn(refused)
    expect(display.currentView!.viewModel.values).toMatchObject({ passnumber: null, newPassnumber: null })
  }
  await keyIn('904711')
  // The repeat differs in its last digit, so the choice starts over and 904711 has to be keyed in
  // twice more.
  await keyIn('904712')
  expect(display.currentView!.viewModel.values).toMatchObject({ newPassnumber: null })
  await keyIn('904711')
  await keyIn('904711')
  await vi.waitFor(() => expect(happened.at(-1)).toBe('next stage'))
  expect(sent[1]).toContain('oneTimeCode=123ABC')
  // The whole text is compared, so the order of the keys counts too. `sent[0]` was the request for
  // a code, and this third entry is what the phone was given to encrypt.
  expect(sent[2]).toBe('{"Passnumber":"904711","MemorableData":{"Name":"Grimble","Place":"Harling","Date":"03022001"}}')
  expect(sent[3]).toContain('encryptedData=sealed')
  expect(session.get('registrationDetails')).toMatchObject({ customerNumber: '42', passnumber: '904711' })
})

test('a passnumber that the society refuses has to be chosen anew', async () => {
  await register({ Success: false, ErrorCode: 'M441' })
  await keyIn('904711')
  await keyIn('904711')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  // The controller wipes the passnumber when registering fails and passes the error on, so all
  // three fields must be empty under the dialog.
  const empty = { passnumber: null, newPassnumber: null, confirmPassnumber: null }
  expect(display.currentView!.viewModel.values).toMatchObject(empty)
})

test('who can not know whether they are registered is led to where they find out', async () => {
  await register(500)
  await keyIn('904711')
  await keyIn('904711')
  await vi.waitFor(() => expect(happened.at(-1)).toContain('> message/M902'))
  // The controller notes this before it sends the request, so it stands when a 500 leaves the
  // outcome open.
  expect(session.get('needsAccount')).toBe('toFindOut')
})

// Each row spoils one good answer. 'harling' differs from the place 'Harling' only in its capital,
// and 'abcdef' is long enough at 6 letters to fail for its sequence.
test.each([
  [{ memorableName: 'harling' }, 'cannot be the same word'],
  [{ memorableDate: new Date(1986, 4, 17) }, 'cannot be your birthday'],
  [{ memorablePlace: 'aaaaaa' }, 'same characters repeated'],
  [{ memorablePlace: 'abcdef' }, 'incrementing value'],
  [{ memorablePlace: 'Ely' }, 'must be 6-12 characters'],
])('memorable data with %j: "%s"', (change, reason) => {
  const { viewModel } = SetMemorableData.create()
  viewModel.applyData({
    dateOfBirth: born,
    memorableDate: new Date(2001, 1, 3),
    memorablePlace: 'Harling',
    memorableName: 'Grimble',
    ...change,
  })
  expect(
    viewModel
      .getValidationErrors()
      .map(({ message }) => String(message))
      .join(),
  ).toContain(reason)
})

test.each<[StateName, string]>([
  ['LoggedInWithGuid', '> identifyCustomer'],
  ['AccountsSeen', 'System.openInBrowser'],
])('registering from %s begins with who it is', async (state, expected) => {
  // No code details are in the session here, which is what makes the controller begin with who it
  // is.
  await begin(state)
  enter(RegistrationController, 'registration/startregistration')
  await vi.waitFor(() => expect(happened).toContain(expected))
  if (state === 'LoggedInWithGuid') expect(SessionState.getState().friendlyName).toBe('Welcome')
})
