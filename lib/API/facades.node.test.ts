/*
 * Holds the facades in this folder against the service on the desk. First it gathers the paths
 * that the facades name and looks for an operation behind each; then it makes some calls and
 * checks the shape of the answers. Nothing goes over a network: makeRequest is replaced by a
 * function that finds the operation, runs it on a sample member and hands the result to the
 * caller's success at once.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { readFields } from '#dev/service/fields'
import { sampleMember } from '#dev/service/member/sample'
import { toJson } from '#dev/service/operation'
import { findOperation, services } from '#dev/service/services'
import { sessionOf } from '#dev/service/session'
import { external as framework } from '#framework/external'
import { Feature } from '#framework/feature'
import { APIFactory } from '#framework/requests/factory'
import { playService } from '#framework/requests/fixture'
import { Accounts } from './accounts/accounts'
import { Prompting } from './campaigns/prompting'
import { Customer } from './customer/customer'
import { external } from './external'
import { Payments } from './payments/payments'
import { Applications } from './products/applications'
import { Products } from './products/products'

/**
 * Loaded eagerly, so the exports are at hand without waiting. Tests are left out, or this file
 * would import itself. The keys are relative paths such as ./consent/…, by which the modules are
 * told apart below.
 */
const modules = import.meta.glob<object>(['./**/*.ts', '!./**/*.test.ts'], { eager: true })

/** Paths, or how they begin, that the service on the desk doesn't play yet. */
const unplayed = [
  'Accounts/PersonalLoanStatement/',
  'Payments/MakeSinglePaymentSca/AcknowledgeFraudConfirmation',
  'Payments/MakeSinglePaymentSca/SoftReject',
  'Payments/MakeTransferSca/SoftReject',
  'Payments/PayeesSca/SoftReject',
  'Payments/Paym/',
  'Payments/PaymentsSca/SoftReject',
  'CustomerAuthorisation/CreditCardBalanceTransferAuthorisationSca/',
  'CustomerAuthorisation/DomesticVrpConsentsAuthorisationSca/',
  'CustomerAuthorisation/FundsConfirmationAuthorisationSca/',
  'CustomerAuthorisation/ImmediatePaymentAuthorisationSca/',
  'CustomerAuthorisation/ScheduledPaymentAuthorisationSca/',
  'CustomerAuthorisation/StandingOrderAuthorisationSca/',
]

// Modules under ./consent/ are held against the consent service and the others against the main
// one, so each path is looked up only where it belongs.
test.each(['service', 'consent'] as const)('the %s on the desk has every operation', (name) => {
  const paths = Object.entries(modules)
    .filter(([file]) => file.startsWith('./consent/') === (name === 'consent'))
    .flatMap(([, exports]) => pathsIn({ ...exports }))
  // With no paths at all, the check below would pass. This notices when the pattern or the walk
  // stops finding them.
  expect(paths.length).toBeGreaterThan(20)
  const unknown = paths.filter((path) => !findOperation(services[name], path))
  // Compared with an empty list, so that a failure names the paths that are neither played nor
  // listed above.
  expect(unknown.filter((path) => !unplayed.some((start) => path.startsWith(start)))).toEqual([])
})

/** The paths of all rows in a facade, at any depth. */
function pathsIn(value: unknown): string[] {
  // A facade's call is a function that carries its row, so { a: { b: call } } gives the one url in
  // call.row. Functions without a row give nothing.
  if (typeof value === 'function') return 'row' in value ? [(value.row as { url: string }).url] : []
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(pathsIn) : []
}

// Runs before each test, also for the rows of a table, so that no call works on a member that an
// earlier one has changed.
beforeEach(() => {
  vi.stubGlobal('innerWidth', 390)
  vi.stubGlobal('innerHeight', 844)
  playService()
  const member = sampleMember()
  Object.assign(framework.RequestHandler, {
    makeRequest(...[, url, body, contentType, , , success]: Parameters<typeof framework.RequestHandler.makeRequest>) {
      // Operations are found by the bare path, as it stands in the rows, so the web root in front
      // has to go. Without a root, the url stays as it is.
      const operation = findOperation(services.service, url.replace(APIFactory.getWebRoot() ?? '', ''))
      const Data = operation?.run(readFields(body, contentType), member, sessionOf('')) ?? {}
      // An unknown path is answered too, with status 200, Success false and empty Data. The test
      // then fails on the shape of the answer instead of waiting for one.
      success({ status: 200, responseText: toJson({ Success: operation !== null, Data }) })
    },
  })
  Object.assign(external.DeviceInfoHelper, { deviceOrientationType: () => 1, viewPortType: () => 1 })
  Object.assign(external.PromptActionHelper, { destinations: () => ['overdraft'] })
  Feature.setFeatures([])
})

const wanted = { ShouldRetrieveAccountsAndBalances: true, ShouldRetrievePrompts: true, PageContexts: [] }
// The calls are wrapped in functions because the table is built before beforeEach has replaced
// makeRequest. An answer may hold more than its row names, since toMatchObject ignores the rest;
// the key 0 asks for a first entry, so an empty list fails.
test.each<[string, () => Promise<unknown>, object]>([
  ['accounts', () => Accounts.getById(0), { AccountIndex: 0 }],
  [
    'prompts',
    () => Accounts.getAccountsAndCustomerInfo(true, wanted),
    { Prompts: expect.objectContaining({ IsPromptAvailable: true }) },
  ],
  ['answers to prompts', () => Prompting.capturePromptAction({ PromptID: '1', ResponseType: 8 }), { data: {} }],
  ['payee checks', () => Payments.checkPayeeDetails({ ScanAccountNumber: '1' }), { Status: expect.any(Number) }],
  ['membership', () => Customer.mySettings.getMembershipDetails(), { Years: expect.any(Number) }],
  ['savings products', () => Products.getSavingsProducts('CashIsa'), { 0: { SubTypeCode: expect.any(String) } }],
  ['other products', () => Products.getNonSavingsProducts('CreditCard'), { Products: expect.any(Array) }],
  ['applications', () => Applications.getAll(), { 0: { ApplicationId: expect.any(String) } }],
])('the service on the desk understands what is asked about %s', async (_, ask, answer) => {
  expect(await ask()).toMatchObject(answer)
})
