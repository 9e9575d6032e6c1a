/*
 * Drives the service over HTTP through one shared TestPhone, from login and enrolment to
 * challenges, signatures, steered answers, session limits and bad requests. Wishes are queued by
 * calling steer directly with the empty phone name, and the next call of that operation takes them
 * up. The tests presume a fresh member: one ends with the greeting "Lex", while a later one starts
 * by expecting "Alex". Where the status, a header or the exact text matters they use phone.post,
 * elsewhere the parsed answers of phone.form.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { isSigned } from '../phone/vault'
import { digitsAt, FORM, formBody, type Json, PASSNUMBER, TestPhone } from './fixture'
import { steer, type Wish } from './steering'

const phone = new TestPhone()

/**
 * The operation paths have no prefix, as steer and phone.form take them; phone.post needs the
 * whole address, as in BUNDLE.
 */
const LOGIN = 'Security/LoginWithGuid/LoginWithGuid'
const SETTINGS = 'Customer/MySettingsSca/RetrieveMySettings'
const RENAME = 'Customer/MySettingsSca/UpdateGreeting'
const BUNDLE = '/service/Utility/Cms/BundleContent'

/**
 * Calls the settings operation itself, so it would also use up a wish waiting for that path.
 */
const greeting = async () => (await phone.form(SETTINGS)).Data.Greeting

describe('a login', () => {
  test('goes from the phone by three digits to the accounts, and ends with the log-out', async () => {
    const list = () => phone.form('Accounts/AccountList/Index', { realtimeBalances: false })
    const { Data } = await phone.phoneLogin()
    expect(Data).toMatchObject({ CustomerNumber: '1234567890', PassnumberFactorDetails: { Available: true } })
    // Recognising the phone is not enough: the accounts stay closed until the member has proved
    // the digits.
    expect(await list()).toMatchObject({ Success: false })

    // Positions arrive as character codes: the row 1, 3, 5 comes as 49, 51, 53.
    const digits = digitsAt(Data.PassnumberFactorDetails.Positions)
    expect(await phone.memberLogin(digits)).toMatchObject({ Success: true, Data: { Greeting: 'Alex' } })
    const groups = (await list()).Data
    // Compares the order of the groups as well as their presence.
    expect(groups.map(({ AccountGroupType }: Json) => AccountGroupType)).toEqual([
      'CurrentAccount',
      'CardSavings',
      'NonCardSavings',
      'TaxFreeSavings',
      'Keepwell',
      'CreditCard',
      'PersonalLoan',
      'Mortgage',
    ])

    await phone.form('Security/Logout/Logout')
    expect(await list()).toMatchObject({ Success: false })
  })

  test('locks the passnumber at the third wrong try, even for the right digits', async () => {
    const { Positions } = (await phone.phoneLogin()).Data.PassnumberFactorDetails
    const codes = []
    // The failures go to 1, 2 and 3, leaving 2, 1 and 0 chances, which gives the codes for wrong,
    // last and locked. The fourth try is stopped by the count before its digits matter, so the
    // right ones get the locked code too.
    for (const passnumber of ['000000', '000000', '000000', PASSNUMBER]) {
      codes.push((await phone.memberLogin(digitsAt(Positions, passnumber))).ErrorCode)
    }
    expect(codes).toEqual(['M034', 'M059', 'M234', 'M234'])
    // The lock belongs to the member and not to the session, so a new phone login still reports
    // it.
    expect((await phone.phoneLogin()).Data.PassnumberFactorDetails).toMatchObject({
      Available: false,
      UnavailableReasonCode: 5,
    })
  })

  test('refuses what another run of the application sealed', async () => {
    const { Positions } = (await phone.phoneLogin()).Data.PassnumberFactorDetails
    // Digits and device are right, so that only the foreign canary can be the reason for the
    // refusal.
    const proof = {
      SubmittedPassNumberDigits: digitsAt(Positions),
      ServerCanary: 'other',
      DeviceGuid: phone.keys.device.guid,
    }
    const blocks = await phone.sealed(proof)
    const answer = await phone.form('Security/Login/SCALogin', { ...blocks, LoginOption: 'Passnumber' })
    expect(answer).toMatchObject({ Success: false, Message: expect.stringContaining('canary') })
  })
})

test('a new phone is enrolled with three digits and a one-time code, and can then log in', async () => {
  const enrol = async (oneTimePasscode: string) => {
    // Asks for the options at each try, so that the digits fit the positions the session holds at
    // that moment.
    const { Data } = await phone.form('Security/Enrol/EnrolmentOptionsForIdentifiedCustomer')
    const submittedPassNoDigits = digitsAt(Data.PassnumberFactorDetails.Positions)
    // The names inside the seal differ from those of a login, and neither canary nor device is
    // sent with them.
    const proof = await phone.sealed({ submittedPassNoDigits, oneTimePasscode })
    const option = { EnrolmentOption: 'PassnumberAndOTP', ClientSessionId: '' }
    return phone.form('Security/Enrol/Authenticate', { ...proof, ...option })
  }
  const device = { DeviceId: 'new', ModelName: 'New', PlatformName: 'iOS', OperatingSystemVersionNumber: '18.2' }
  // The postcode is in small letters and without its space, and has to be accepted like that.
  const person = { CustomerNumber: '1234567890', PostCode: 'hl15wl', AddressIsOverseas: false, ...device }
  const identify = (DateOfBirth: string) =>
    phone.json('Security/IdentifyCustomer/IdentifyWithCustomerNumber', { ...person, DateOfBirth })
  // One day off is enough to be refused; the same person with the right date then gets through.
  expect(await identify('1986-05-18T00:00:00')).toMatchObject({ ErrorCode: 'M022' })
  expect(await identify('1986-05-17T00:00:00')).toMatchObject({ Success: true })

  // A wrong one-time code must not end the enrolment, as the next try continues it.
  expect(await enrol('999ZZZ')).toMatchObject({ ErrorCode: 'M490' })
  const { DeviceGuid } = (await enrol('123ABC')).Data
  expect(DeviceGuid).not.toBe(phone.keys.device.guid)
  // The phone takes over its new identity, and a new canary gives it a new session, so the login
  // at the end depends on the enrolled device.
  phone.keys.device.guid = DeviceGuid
  phone.canary = crypto.randomUUID()
  await phone.logIn()
})

test('challenged calls wait for their own proof, and are then answered as if nothing had happened', async () => {
  await phone.logIn()
  // One wish for each path. The reading below uses up the one for the settings, so that greeting()
  // can then look without being challenged.
  for (const path of [RENAME, SETTINGS] as const) steer('', { path, challenge: 'strong' })
  const renaming = await phone.form(RENAME, { greeting: 'Lex' })
  const reading = await phone.form(SETTINGS)
  expect(await greeting()).toBe('Alex')

  // Neither failed proof may carry out the renaming or use up the challenge, which is still
  // answered afterwards.
  expect(await phone.prove(renaming, '000000')).toMatchObject({ ErrorCode: 'M485' })
  expect(await phone.prove(renaming, PASSNUMBER, 'another')).toMatchObject({ ErrorCode: 'M508' })
  expect(await greeting()).toBe('Alex')
  // An operation that returns nothing is answered with an empty object, also when it ran only
  // after a proof.
  expect(await phone.prove(renaming)).toEqual({ Success: true, Data: {} })
  expect(await greeting()).toBe('Lex')
  // It was asked for before the renaming, but runs only when proved, and so sees the new greeting.
  expect(await phone.prove(reading)).toMatchObject({ Data: { Greeting: 'Lex' } })
})

test('a content bundle is signed as it is sent, and has the version announced for it', async () => {
  // The raw text is needed: parsing and writing it again could change characters that the
  // signature covers.
  const response = await phone.post(BUNDLE, formBody({ bundleName: 'VESK_Text' }), FORM)
  const text = await response.text()
  const signature = response.headers.get('content-signature')!
  expect(await isSigned(text, signature, phone.keys.signing)).toBe(true)
  // One changed letter must break the signature. The name has to occur in the bundle, or the text
  // would stay the same and the check would fail.
  expect(await isSigned(text.replace('Quillmarsh', 'Quillmarsk'), signature, phone.keys.signing)).toBe(false)
  expect(JSON.parse(text).Data.Version).toBe(phone.keys.versions.VESK_Text)
})

describe('the next answer of an operation', () => {
  // The merge names index 0 of a list: only that Number changes, while its ContactPhoneType and
  // the second entry stay.
  test.each<[string, Wish, object]>([
    ['refused', { refuse: 'M504', data: { left: 2 } }, { Success: false, ErrorCode: 'M504', Data: { left: 2 } }],
    ['a code with data', { code: 'M110', data: [1] }, { Success: true, ErrorCode: 'M110', Data: [1] }],
    [
      'changed in one place',
      { merge: { ContactNumbers: { 0: { Number: '1' } } } },
      { Data: { Greeting: 'Alex', ContactNumbers: [{ Number: '1', ContactPhoneType: 1 }, {}] } },
    ],
  ])('can be %s, once', async (_, wish, answer) => {
    await phone.logIn()
    steer('', { path: SETTINGS, ...wish })
    // A call of another operation must leave the wish waiting.
    expect(await phone.form('Customer/MySettingsSca/ViewAddress')).toMatchObject({ Data: { CanChangeAddress: true } })
    expect(await phone.form(SETTINGS)).toMatchObject(answer)
    // The wish is used up, and the merged number was never written to the member.
    expect((await phone.form(SETTINGS)).Data.ContactNumbers[0].Number).toBe('01632960174')
  })

  test('can get lost before or after the operation was carried out', async () => {
    await phone.logIn()
    const rename = () => phone.post(`/service/${RENAME}`, formBody({ greeting: 'Lex' }), FORM)
    // Two wishes for one path are taken in the order they were steered: the first stops the
    // renaming, the second lets it happen and loses the answer.
    steer('', { path: RENAME, fail: 'throttled' })
    steer('', { path: RENAME, lose: 'offline' })
    expect((await rename()).status).toBe(503)
    expect(await greeting()).toBe('Alex')
    expect((await rename()).status).toBe(502)
    expect(await greeting()).toBe('Lex')
  })
})

describe("a member's session", () => {
  const settings = (headers = {}) => phone.post(`/service/${SETTINGS}`, formBody({}), FORM, headers)

  test('is over after a long silence, and however busy after half an hour', async () => {
    // Only the date is faked; real timers keep running for the requests.
    vi.useFakeTimers({ toFake: ['Date'] })
    onTestFinished(() => void vi.useRealTimers())
    // Twelve silent minutes end a session. With a call every ten it still answers at 10, 20 and 30
    // minutes, but not at 40.
    for (const pauses of [[12], [10, 10, 10, 10]]) {
      await phone.logIn()
      const seen = []
      for (const pause of pauses) {
        vi.setSystemTime(Date.now() + pause * 60_000)
        seen.push((await settings()).status)
      }
      expect(seen).toEqual([...pauses.slice(1).map(() => 200), 403])
      // The next round needs a session of its own, as the one under the old canary is over.
      phone.canary = crypto.randomUUID()
    }
  })

  test('opens neither the other service nor this one for a foreign page', async () => {
    await phone.logIn()
    const consents = '/consent/CustomerAuthorisation/AccountAuthorisationSca/GetAccountAuthorisations'
    // Sessions are kept for each service, so the login at the main one counts for nothing here.
    expect((await phone.post(consents, formBody({}), FORM)).status).toBe(403)
    expect((await settings({ origin: 'https://elsewhere.example' })).status).toBe(403)
    // An origin as such does no harm; it only has to be that of the service.
    expect((await settings({ origin: phone.address })).status).toBe(200)
  })
})

// Each row gives the request, the status and words that the message must contain. "constructor"
// and "toString" make sure that names inherited by every object are not taken for operations or
// bundles. paramCount counts the fields beside itself, so 2 is wrong for one bundleName.
test.each([
  ['an unknown operation', '/service/Accounts/Nonsense/Index', 'paramCount=0', FORM, 404, 'Accounts/Nonsense/Index'],
  ['a name every object has', '/service/constructor', 'paramCount=0', FORM, 404, 'constructor'],
  ['broken JSON', BUNDLE, '{"bundleName":', 'application/json', 400, 'JSON'],
  ['a form without its count', BUNDLE, 'bundleName=VESK_Text', FORM, 400, 'paramCount'],
  ['a wrong count', BUNDLE, 'paramCount=2&bundleName=VESK_Text', FORM, 400, 'has 1 fields'],
  ['a missing field', BUNDLE, 'paramCount=0', FORM, 400, 'bundleName'],
  ['a field of another type', `/service/${LOGIN}`, '{"RsaEncryptedBlock":7}', 'application/json', 400, 'not a text'],
  ['a value that means nothing', BUNDLE, 'paramCount=1&bundleName=toString', FORM, 400, 'VESK_Text'],
  [
    'blocks that are not sealed',
    `/service/${LOGIN}`,
    '{"RsaEncryptedBlock":"eA==","AesEncryptedBlock":"eA=="}',
    'application/json',
    400,
    '/desk/keys',
  ],
])('answers %s with a sentence', async (_what, path, body, type, status, words) => {
  const response = await phone.post(path, body, type)
  expect(response.status).toBe(status)
  // Even a 404 has a JSON body whose Message says what was wrong.
  expect(await response.json()).toMatchObject({ Success: false, Message: expect.stringContaining(words) })
})
