/*
 * Plays the change of a passnumber and the handling of authorisations from the member's side, with
 * the service and the native dialogs answered by stubs. playPhone returns a log of what happened,
 * and the tests wait for a text or a step before they tap on, since each screen builds on the one
 * before. Two tests in the middle need no phone: they call informationOf and providerRows directly
 * and compare the rows that come back.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import type { Envelope } from '#framework/requests/envelope'
import type { Authorisation } from '#model/customer/authorisations'
import { textOf } from '#screen/markup'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { informationOf, providerRows } from './authorisation-rows'
import { ChangePassnumberController } from './change-passnumber-controller'
import { ManageAuthorisationsController } from './manage-authorisations-controller'

const SET = 'Customer/ChangePassnumberSca/SetNewPassnumber'
const STOP = 'Customer/ManageAuthorisations/RevokeAccountAuthorisations'

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')

beforeEach(() => {
  // Short words in place of the real labels let the expected rows be read at a glance: 'agreed'
  // and a date give 'agreed 02/01/2026'.
  const labels = { BACT1176: 'until', BACT1186: 'from', BACT1189: 'since', BACT1191: 'ends', BACT1194: 'agreed' }
  const more = { BACT1195: 'stopped', BACT1196: 'over', BACT1214: 'given', BACT1218: 'open', BACT1177: 'reference' }
  const counts = { BACT1167: 'rights', BACT1168: 'right', BACT1169: 'stopped', BACT1170: 'over', BACT1219: 'through' }
  Object.assign(CMS, labels, more, counts, { BACT1184: 'Stop this', BACT1198: 'They see', BAMSG0743: 'It is over' })
})

async function openPassnumber(answer: Envelope | number = { Success: true, Data: {} }) {
  const answers = { 'Security.encryptUpdatedCredentials': 'sealed', 'Dialogs.alert': 1 }
  const happened = await playPhone({ state: 'AccountsSeen', answers, service: { [SET]: answer } })
  enter(ChangePassnumberController, 'changepassnumber/rca')
  await vi.waitFor(() => expect(reads()).toContain('Choose a new 6 digit passnumber'))
  return happened
}

/**
 * No button is tapped after the last digit, so the screen has to act on the sixth one by itself.
 */
function enterDigits(digits: string): void {
  for (const digit of digits) tap(digit)
}

test.each(['123456', '987654', '777777'])('%s is too simple for a passnumber', async (simple) => {
  const happened = await openPassnumber()
  enterDigits(simple)
  // The alert has to be awaited first, because 'Choose a new' is on view from the start and would
  // prove nothing by itself.
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  expect(reads()).toContain('Choose a new')
})

// A refusal comes inside a successful envelope, as ErrorCode in Data. In the last case 890124
// differs from 890123 in its final digit, so nothing may be sent and the first question returns.
test.each<[string, answer: Envelope | number, second: string, then: string]>([
  ['taken on', { Success: true, Data: {} }, '890123', 'has been successfully changed'],
  ['the old one again', { Success: true, Data: { ErrorCode: 'M447' } }, '890123', 'must not match your old passnumber'],
  ['repeated differently', { Success: true, Data: {} }, '890124', 'Choose a new'],
])('a new passnumber that is %s', async (_, answer, second, then) => {
  const happened = await openPassnumber(answer)
  enterDigits('890123')
  await vi.waitFor(() => expect(reads()).toContain('Confirm your new passnumber'))
  enterDigits(second)
  // Allows more than the one second after which waitFor gives up by default.
  await vi.waitFor(() => expect(reads()).toContain(then), { timeout: 3000 })
  expect(steps(happened).filter((one) => one === SET)).toHaveLength(second === '890123' ? 1 : 0)
})

const account = 'AccountAuthorisation'
const funds = 'FundsConfirmationAuthorisation'
const payments = 'DomesticVrpConsentsAuthorisation'
/**
 * Day and month differ in all three dates, so a swap of the two would show: 2026-01-02 has to read
 * 02/01/2026.
 */
const AuthorisedDateTime = '2026-01-02T10:00:00'
const later = '2026-03-04T10:00:00'
const latest = '2026-05-06T10:00:00'

/**
 * The extra fields are spread last, so a case can replace a default such as the empty ReferenceId.
 */
const one = (type: string, AuthorisationStatus: string, more: object = {}) =>
  ({ AuthorisationType: type, AuthorisationStatus, AuthorisedDateTime, ReferenceId: '', ...more }) as Authorisation

// Each case lists its rows in order. An end equal to the consent's makes one row, 'ends
// 04/03/2026'; an earlier end gets its own 'until' row before the consent's 'ends 06/05/2026'.
test.each<[string, Authorisation, string[]]>([
  ['without an end', one(account, 'Authorised'), ['open 02/01/2026']],
  [
    'that ends with its consent',
    one(account, 'Authorised', { ExpirationDateTime: later, ConsentExpirationDateTime: later }),
    ['agreed 02/01/2026', 'ends 04/03/2026'],
  ],
  [
    'that ends before its consent',
    one(account, 'Authorised', { ExpirationDateTime: later, ConsentExpirationDateTime: latest }),
    ['agreed 02/01/2026', 'until 04/03/2026', 'ends 06/05/2026'],
  ],
  [
    'of funds, stopped',
    one(funds, 'Revoked', { RevokeDatetime: later, ExpirationDateTime: latest }),
    ['agreed 02/01/2026', 'stopped 04/03/2026', 'ends 06/05/2026'],
  ],
  [
    'for payments, with an end',
    one(payments, 'Authorised', { ValidFromDateTime: later, ValidToDateTime: latest }),
    ['from 04/03/2026 to 06/05/2026'],
  ],
  ['for payments, without one', one(payments, 'Authorised', { ValidFromDateTime: later }), ['since 04/03/2026']],
  [
    'for payments, in the past',
    one(payments, 'Expired', { ExpirationDateTime: latest, ReferenceId: 'Q1' }),
    ['given 02/01/2026', 'over 06/05/2026', 'reference Q1'],
  ],
])('an authorisation %s', (_, authorisation, told) => {
  expect(informationOf(authorisation).map(({ column1, column2 }) => `${textOf(String(column1))} ${column2}`)).toEqual(
    told,
  )
})

test('payments for somebody else stand under the name that the member knows', () => {
  const both = [one(account, 'Authorised'), one(payments, 'Authorised')]
  const provider = { Category: 'Active', AuthorisationsDetails: both }
  // Three providers make four rows: Zest, which acts for Alder, is split in two with one right in
  // each, while null and '' both count as nobody else and keep their 2 rights in one row.
  const rows = providerRows([
    { ...provider, TppName: 'Zest', FourthPartyName: 'Alder' },
    { ...provider, TppName: 'mint', FourthPartyName: null as never },
    { ...provider, TppName: null as never, FourthPartyName: '' },
  ])
  // The order ignores case: by character codes 'Zest' would come before 'mint'.
  expect(rows.map((row) => `${row.tppFppText}: ${row.authorisationsStatusCountText}`)).toEqual([
    'Alder (through Zest): 1 right',
    'mint: 2 rights',
    'Unnamed company: 2 rights',
    'Zest (on behalf of Alder): 1 right',
  ])
})

test.each<[stop: Envelope | number, then: string]>([
  [{ Success: true, Data: {} }, 'It is over'],
  [{ Success: false, ErrorCode: 'M001' }, 'Dialogs.alert'],
  [500, '> message/M007'],
])('an authorisation is stopped once the member is sure: after %j they meet "%s"', async (stop, then) => {
  CMS.BAMSG0779 = 'Some are missing'
  const shared = { AccountRequestId: 'r1', AccountDescription: 'Mine', ValidatedAccountNumber: '07 / 1' }
  // The markup in the name has to appear as plain characters, or the tap on '<b>Mint</b>' below
  // would find nothing.
  const AccountAuthorisationDetails = [
    {
      TppName: '<b>Mint</b>',
      FourthPartyName: '',
      Category: 'Active',
      AuthorisationsDetails: [one(account, 'Authorised', shared)],
    },
  ]
  // AnyServiceFailed brings up 'Some are missing' beside the provider that was found, and that
  // text then serves as the sign that the list is there.
  const Data = [
    { CategoryName: 'Active', AnyServiceFailed: true, AccountAuthorisationDetails },
    { CategoryName: 'InActive', AnyServiceFailed: false, AccountAuthorisationDetails: [] },
  ]
  const happened = await playPhone({
    state: 'AccountsSeen',
    answers: { 'Dialogs.confirm': 2, 'Dialogs.alert': 1 },
    service: {
      'Customer/ManageAuthorisations/SearchAccountAuthorisations': { Success: true, Data },
      [STOP]: stop,
    },
  })
  enter(ManageAuthorisationsController, 'manageauthorisationslist')
  await vi.waitFor(() => expect(reads()).toContain('Some are missing'))
  tap('<b>Mint</b>')
  await vi.waitFor(() => tap('They see'))
  tap('Stop this')
  await vi.waitFor(() => expect(steps(happened)).toContain(STOP))
  // Log and page text are joined into one string, so the same check finds either a step or a
  // sentence.
  await vi.waitFor(() => expect(`${happened} ${document.body.textContent}`).toContain(then))
  expect(happened.includes('Dialogs.alert')).toBe(then === 'Dialogs.alert')
})

test.each([true, false])(
  '"nobody has access" is said only where it is certain: a service failed: %s',
  async (AnyServiceFailed) => {
    Object.assign(CMS, { BACT1164: 'Nobody has access', BAMSG0779: 'Some are missing', BACT1163: 'These still have' })
    // The list is empty both times, so only AnyServiceFailed can make the difference.
    const Data = [{ CategoryName: 'Active', AnyServiceFailed, AccountAuthorisationDetails: [] }]
    const service = { 'Customer/ManageAuthorisations/SearchAccountAuthorisations': { Success: true, Data } }
    await playPhone({ state: 'AccountsSeen', service })
    enter(ManageAuthorisationsController, 'manageauthorisationslist')
    await vi.waitFor(() => expect(reads()).toContain(AnyServiceFailed ? 'Some are missing' : 'Nobody has access'))
    expect(reads().includes('Nobody has access')).toBe(!AnyServiceFailed)
  },
)
