import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { type DeskKeys, encrypt, hash, isSigned } from '../phone/vault'
import { service, welcome } from './server'
import { steer, type Wish } from './steering'

const server = createServer((request, response) =>
  service(request, response, () => response.writeHead(404).end('not the service')),
).listen()
const address = `http://localhost:${(server.address() as AddressInfo).port}`
afterAll(() => void server.close())

const PASSNUMBER = /passnumber\s+(\d+)/.exec(welcome)![1]!
const CODE_OF_ZERO = 48
const FORM = 'application/x-www-form-urlencoded'
const BUNDLE = '/service/Utility/Cms/BundleContent'
const PAYMENT_TOKEN = 'a token only this phone knows'
const LOGIN = 'Security/LoginWithGuid/LoginWithGuid'
const RENAME = 'Customer/MySettingsSca/UpdateGreeting'

// biome-ignore lint/suspicious/noExplicitAny: the tests read answers as they come
type Json = any
let keys: DeskKeys
let canary: string

beforeEach(async () => {
  await fetch(`${address}/desk/reset`, { method: 'POST' })
  keys = await (await fetch(`${address}/desk/keys`)).json()
  canary = crypto.randomUUID()
})

async function post(path: string, body: string, type: string, headers = {}): Promise<Response> {
  return fetch(`${address}${path}`, {
    method: 'POST',
    headers: { 'content-type': type, 'x-canary': canary, ...headers },
    body,
  })
}

async function form(path: string, fields: Record<string, string> = {}): Promise<Json> {
  return (await post(`/service/${path}`, formBody(fields), FORM)).json()
}

function formBody(fields: Record<string, string>): string {
  return String(new URLSearchParams([['paramCount', String(Object.keys(fields).length)], ...Object.entries(fields)]))
}

async function json(path: string, record: object): Promise<Json> {
  return (await post(`/service/${path}`, JSON.stringify(record), 'application/json')).json()
}

async function sealed(payload: object) {
  const { rsa, aes } = await encrypt(JSON.stringify(payload), keys.encryption)
  return { RsaEncryptedBlock: rsa, AesEncryptedBlock: aes }
}

async function phoneLogin(): Promise<Json> {
  const { guid: DeviceGuid, clid: DeviceClid, nlid: DeviceNlid, deviceId: DeviceId } = keys.device
  const phone = { DeviceGuid, DeviceClid, DeviceNlid, PaymentToken: PAYMENT_TOKEN, ServerCanary: canary, DeviceId }
  return json(LOGIN, { ...(await sealed(phone)), TourVersion: 1 })
}

/** What the member types at the positions asked for. */
function digitsAt(positions: number[], passnumber = PASSNUMBER): number[] {
  return positions.map((position) => passnumber.charCodeAt(position - CODE_OF_ZERO - 1))
}

async function memberLogin(SubmittedPassNumberDigits: number[]): Promise<Json> {
  const proof = await sealed({ SubmittedPassNumberDigits, ServerCanary: canary, DeviceGuid: keys.device.guid })
  return form('Security/Login/SCALogin', { ...proof, LoginOption: 'Passnumber', ClientSessionId: '' })
}

async function logIn(): Promise<void> {
  const { Data } = await phoneLogin()
  expect(await memberLogin(digitsAt(Data.PassnumberFactorDetails.Positions))).toMatchObject({ Success: true })
}

describe('a login', () => {
  test('goes from the phone by three digits to the accounts, and ends with the log-out', async () => {
    const list = () => form('Accounts/AccountList/Index', { realtimeBalances: 'false' })
    const phone = await phoneLogin()
    expect(phone.Data).toMatchObject({ CustomerNumber: '1234567890', PassnumberFactorDetails: { Available: true } })
    expect(await list()).toMatchObject({ Success: false })

    const digits = digitsAt(phone.Data.PassnumberFactorDetails.Positions)
    expect(await memberLogin(digits)).toMatchObject({ Success: true, Data: { Greeting: 'Alex' } })
    const groups = (await list()).Data
    expect(groups.map(({ AccountGroupType }: Json) => AccountGroupType)).toEqual([
      'CurrentAccount',
      'CardSavings',
      'TaxFreeSavings',
      'CreditCard',
      'PersonalLoan',
      'Mortgage',
    ])

    await form('Security/Logout/Logout')
    expect(await list()).toMatchObject({ Success: false })
  })

  test('locks the passnumber at the third wrong try, even for the right digits', async () => {
    const { Positions } = (await phoneLogin()).Data.PassnumberFactorDetails
    const codes = []
    for (const passnumber of ['000000', '000000', '000000', PASSNUMBER]) {
      codes.push((await memberLogin(digitsAt(Positions, passnumber))).ErrorCode)
    }
    expect(codes).toEqual(['M034', 'M059', 'M234', 'M234'])
    expect((await phoneLogin()).Data.PassnumberFactorDetails).toMatchObject({
      Available: false,
      UnavailableReasonCode: 5,
    })
  })

  test('refuses what another run of the application sealed', async () => {
    const { Positions } = (await phoneLogin()).Data.PassnumberFactorDetails
    const proof = {
      SubmittedPassNumberDigits: digitsAt(Positions),
      ServerCanary: 'other',
      DeviceGuid: keys.device.guid,
    }
    const answer = await form('Security/Login/SCALogin', { ...(await sealed(proof)), LoginOption: 'Passnumber' })
    expect(answer).toMatchObject({ Success: false, Message: expect.stringContaining('canary') })
  })
})

test('a new phone is enrolled with three digits and a one-time code, and can then log in', async () => {
  const enrol = async (oneTimePasscode: string) => {
    const { Data } = await form('Security/Enrol/EnrolmentOptionsForIdentifiedCustomer')
    const submittedPassNoDigits = digitsAt(Data.PassnumberFactorDetails.Positions)
    const proof = await sealed({ submittedPassNoDigits, oneTimePasscode })
    return form('Security/Enrol/Authenticate', { ...proof, EnrolmentOption: 'PassnumberAndOTP', ClientSessionId: '' })
  }
  const phone = { DeviceId: 'new', ModelName: 'New', PlatformName: 'iOS', OperatingSystemVersionNumber: '18.2' }
  const person = { CustomerNumber: '1234567890', PostCode: 'hl15wl', AddressIsOverseas: false, ...phone }
  const identify = (DateOfBirth: string) =>
    json('Security/IdentifyCustomer/IdentifyWithCustomerNumber', { ...person, DateOfBirth })
  expect(await identify('1986-05-18T00:00:00')).toMatchObject({ ErrorCode: 'M022' })
  expect(await identify('1986-05-17T00:00:00')).toMatchObject({ Success: true })

  expect(await enrol('999ZZZ')).toMatchObject({ ErrorCode: 'M490' })
  const { DeviceGuid } = (await enrol('123ABC')).Data
  expect(DeviceGuid).not.toBe(keys.device.guid)
  keys.device.guid = DeviceGuid
  canary = crypto.randomUUID()
  await logIn()
})

test('a challenged call waits for the proof and is then answered as if nothing had happened', async () => {
  await logIn()
  steer('', { path: RENAME, challenge: 'strong' })
  const { ScaChallenge } = await form(RENAME, { greeting: 'Lex' })
  const greeting = async () => (await form('Customer/MySettingsSca/RetrieveMySettings')).Data.Greeting
  expect(await greeting()).toBe('Alex')

  const { TransactionId, PassnumberFactor } = ScaChallenge.ScaDetails.AuthenticationMethodsAndFactors
  const answer = async (passnumber: string, transactionId = TransactionId) => {
    const submittedPassNoDigits = digitsAt(PassnumberFactor.Positions, passnumber)
    const proof = await sealed({ submittedPassNoDigits, guid: keys.device.guid, transactionId })
    return form('Security/AuthenticateUsingSca/AuthenticateChallenge', { ...proof, AuthenticationFactor: '2' })
  }
  expect(await answer('000000')).toMatchObject({ ErrorCode: 'M485' })
  expect(await answer(PASSNUMBER, 'another')).toMatchObject({ ErrorCode: 'M508' })
  expect(await greeting()).toBe('Alex')
  expect(await answer(PASSNUMBER)).toEqual({ Success: true, Data: {} })
  expect(await greeting()).toBe('Lex')
})

test('a transfer moves the money once, and only under its own hash', async () => {
  await logIn()
  const balances = async () => {
    const { Data } = await form('Accounts/AccountList/Index', { realtimeBalances: 'true' })
    return Data.slice(0, 2).map(({ Total }: Json) => Total)
  }
  const before = await balances()
  const transfer = {
    Amount: 12.5,
    SourceAccountIndex: 0,
    TargetAccountIndex: 1,
    TransactionId: 't1',
    IsRegularPayment: false,
    InitialPaymentDate: null,
    PaidUntilOption: 0,
    PaymentFrequency: 0,
    FinalPaymentDate: null,
  }
  const SecurityHash = await hash(`12.5|0|1|t1|false||0|0||${PAYMENT_TOKEN}`)
  const path = 'Payments/MakeTransferSca/SubmitTransfer'
  expect(await json(path, { ...transfer, Amount: 1250, SecurityHash })).toMatchObject({ Success: false })
  expect(await json(path, { ...transfer, SecurityHash })).toMatchObject({ Data: { Result: 1 } })
  expect(await balances()).toEqual([before[0] - 12.5, before[1] + 12.5])
})

test('a content bundle is signed as it is sent, and has the version announced for it', async () => {
  const body = 'paramCount=1&bundleName=VESK_Text'
  const response = await post(BUNDLE, body, FORM)
  const text = await response.text()
  const signature = response.headers.get('content-signature')!
  expect(await isSigned(text, signature, keys.signing)).toBe(true)
  expect(await isSigned(text.replace('Quillmarsh', 'Quillmarsk'), signature, keys.signing)).toBe(false)
  expect(JSON.parse(text).Data.Version).toBe(keys.versions.VESK_Text)
})

describe('the next answer of an operation', () => {
  const path = 'Customer/MySettingsSca/RetrieveMySettings'

  test.each<[string, Wish, object]>([
    ['refused', { refuse: 'M504', data: { left: 2 } }, { Success: false, ErrorCode: 'M504', Data: { left: 2 } }],
    ['a code with data', { code: 'M110', data: [1] }, { Success: true, ErrorCode: 'M110', Data: [1] }],
    [
      'changed in one place',
      { merge: { ContactNumbers: { 0: { Number: '1' } } } },
      { Data: { Greeting: 'Alex', ContactNumbers: [{ Number: '1', ContactPhoneType: 1 }, {}] } },
    ],
  ])('can be %s, once', async (_, wish, answer) => {
    await logIn()
    steer('', { path, ...wish })
    expect(await form('Customer/MySettingsSca/ViewAddress')).toMatchObject({ Data: { CanChangeAddress: true } })
    expect(await form(path)).toMatchObject(answer)
    expect((await form(path)).Data).toMatchObject({
      Greeting: 'Alex',
      ContactNumbers: [{ Number: '01632 960174' }, {}],
    })
  })

  test('can get lost before or after the operation was carried out', async () => {
    await logIn()
    const rename = (greeting: string) => post(`/service/${RENAME}`, formBody({ greeting }), FORM)
    const greeting = async () => (await form(path)).Data.Greeting
    steer('', { path: RENAME, fail: 'throttled' })
    steer('', { path: RENAME, lose: 'offline' })
    expect((await rename('Lex')).status).toBe(503)
    expect(await greeting()).toBe('Alex')
    expect((await rename('Lex')).status).toBe(502)
    expect(await greeting()).toBe('Lex')
  })
})

describe("a member's session", () => {
  const settings = (headers = {}, root = 'service') =>
    post(`/${root}/Customer/MySettingsSca/RetrieveMySettings`, formBody({}), FORM, headers)

  test('is over after a long silence, and however busy after half an hour', async () => {
    vi.useFakeTimers({ toFake: ['Date'] })
    onTestFinished(() => void vi.useRealTimers())
    const waits = (minutes: number) => vi.setSystemTime(Date.now() + minutes * 60_000)
    for (const pauses of [[12], [10, 10, 10, 10]]) {
      await logIn()
      const seen = []
      for (const pause of pauses) {
        waits(pause)
        seen.push((await settings()).status)
      }
      expect(seen.at(-1)).toBe(403)
      expect(seen.filter((status) => status === 200)).toHaveLength(pauses.length - 1)
      canary = crypto.randomUUID()
    }
  })

  test('opens neither the other service nor this one for a foreign page', async () => {
    await logIn()
    const consents = 'CustomerAuthorisation/AccountAuthorisationSca/GetAccountAuthorisations'
    expect((await post(`/consent/${consents}`, formBody({}), FORM)).status).toBe(403)
    expect((await settings({ origin: 'https://elsewhere.example' })).status).toBe(403)
    expect((await settings({ origin: address })).status).toBe(200)
  })
})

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
  const response = await post(path, body, type)
  expect(response.status).toBe(status)
  expect(await response.json()).toMatchObject({ Success: false, Message: expect.stringContaining(words) })
})
