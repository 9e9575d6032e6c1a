/*
 * Starts the desk's service inside the test process and asks it through the facades, so that both
 * sides are checked against each other over real HTTP. The first test walks the facades' exports
 * and looks up every path it finds among the desk's operations. The others need a logged-in phone:
 * beforeEach resets the desk, marks its session as a member's and then fills the framework's
 * hooks, with requests going to the desk and storage kept in memory. Both sides must hold the same
 * canary and payment token.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { makeRequest } from '#dev/phone/requests'
import { type DeskKeys, encrypt, hash, isSigned } from '#dev/phone/vault'
import { service } from '#dev/service/server'
import { findOperation, services } from '#dev/service/services'
import { sessionOf } from '#dev/service/session'
import { steer } from '#dev/service/steering'
import { LocalStorage, RequestHandler, Security } from '#framework/external'
import { Feature } from '#framework/feature'
import { requestEvents } from '#framework/requests/activity'
import { API, type ChallengeDetails } from '#framework/requests/challenge'
import { APIFactory } from '#framework/requests/factory'
import { playService } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { securityHashText } from '#model/payments/security-hash'
import { TapStashTransferDetails } from '#model/payments/tap-stash'
import { ChallengeScaModel, type ScaFactors } from '#model/security/challenge'
import { Accounts } from './accounts/accounts'
import { Cards } from './accounts/cards'
import { SavingsGoal } from './accounts/savings-goal'
import { Prompting } from './campaigns/prompting'
import { CustomerAuthorisation } from './consent/customer-authorisation'
import { Customer } from './customer/customer'
import { DeviceInfo, FeatureFlags, Links, PromptActions, RequestHandler as RequestHandlerHook } from './external'
import { Payments } from './payments/payments'
import { TapStash } from './payments/tap-stash'
import { Applications } from './products/applications'
import { Products } from './products/products'
import { Challenge } from './security/challenge'
import { Utility } from './utility/utility'

/**
 * Loaded eagerly, since the first test reads the exports themselves. A new facade under this
 * folder is covered without being named here.
 */
const modules = import.meta.glob<object>(['./**/*.ts', '!./**/*.test.ts'], { eager: true })

test.each(['service', 'consent'] as const)('the %s on the desk has every operation', (name) => {
  // The folder decides which of the two services has to know a path:
  // ./consent/customer-authorisation.ts counts for the consent run, ./accounts/cards.ts for the
  // other.
  const paths = Object.entries(modules)
    .filter(([file]) => file.startsWith('./consent/') === (name === 'consent'))
    .flatMap(([, exports]) => pathsIn({ ...exports }))
  // An empty list would pass the check below, so a glob or a walk that finds next to nothing has
  // to fail here.
  expect(paths.length).toBeGreaterThan(20)
  // Compared as a list and not as a number, so that a failure names the paths without an
  // operation.
  expect(paths.filter((path) => !findOperation(services[name], path))).toEqual([])
})

/** The paths of all rows in a facade, at any depth. */
function pathsIn(value: unknown): string[] {
  // An operation is a function that carries its row, so the walk ends at functions: one with a row
  // gives its path, any other gives nothing.
  if (typeof value === 'function') return 'row' in value ? [(value.row as { url: string }).url] : []
  // The type of null is 'object', too, and Object.values would throw on it.
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(pathsIn) : []
}

// What goes beyond a row is asked through the phone, of the running service, for a member who has logged in.

vi.mock('#dev/phone/switches', () => ({ switched: () => '' }))

/**
 * What the service hands on is ended with a 404. Without that, the caller would wait for an answer
 * that never comes.
 */
const server = createServer((request, response) => service(request, response, () => response.writeHead(404).end()))
/**
 * No port is asked for, so the system picks a free one, which has to be read back before the
 * address can be built.
 */
const { port } = server.listen().address() as AddressInfo
const desk = `http://localhost:${port}`
afterAll(() => void server.close())

/**
 * The desk's session is prepared under this value and the phone is given the same one, so that its
 * requests meet a member who has logged in.
 */
const CANARY = 'a run of the application'
/**
 * Put into the desk's session and also hashed into a tap; the two uses have to agree.
 */
const PAYMENT_TOKEN = 'a token only this phone knows'
/**
 * Kept as text, because the challenge asks for single digits by their place.
 */
const PASSNUMBER = '246813'
let keys: DeskKeys

beforeEach(async () => {
  await fetch(`${desk}/desk/reset`, { method: 'POST' })
  // Read after the reset, so that they are the keys the desk holds while the test runs.
  keys = await (await fetch(`${desk}/desk/keys`)).json()
  // Takes the place of a login. It can reach the session directly because the service runs in this
  // very process.
  Object.assign(sessionOf('service', CANARY), { step: 'member', paymentToken: PAYMENT_TOKEN })

  // Node has no window sizes and no navigator.onLine, so they are put in place here.
  vi.stubGlobal('innerWidth', 390)
  vi.stubGlobal('innerHeight', 844)
  vi.stubGlobal('navigator', { onLine: true })
  // Has to come before makeRequest is assigned below: that one must have the last word, or
  // requests would wait for the test to answer them instead of reaching the desk.
  playService()
  // Ends with a slash because the operations' paths begin without one. Set before each test, as
  // the consent test points it elsewhere.
  APIFactory.setWebRoot(`${desk}/service/`)
  session.setCanary(CANARY)
  // Drops the answers kept by an earlier test, which would otherwise be given out without asking
  // the desk.
  session.set('apiInstanceMap', null)
  Feature.setFeatures([])
  API.ScaChallengeModel = ChallengeScaModel

  // New for each test, so nothing stored in one is found in the next.
  const stored = new Map<string, string>()
  Object.assign(RequestHandler, {
    async makeRequest(...[method, url, body, type, context, canary, success, failure]) {
      const response = await makeRequest(method, url, body, type, context, canary)
      // Any status but 200 goes to the failure callback, with the whole response.
      if (response.status === 200) success(response)
      else failure(response)
    },
  } satisfies Partial<typeof RequestHandler>)
  Object.assign(LocalStorage, {
    // A key that was never stored is still a success, with an empty text.
    storeString: ([key, text], success) => success(stored.set(key, text)),
    getStoredString: ([key], success) => success(stored.get(key) ?? ''),
  } satisfies Partial<typeof LocalStorage>)
  Object.assign(Security, {
    // The signature is really checked, with the desk's own signing key, so content that doesn't
    // match it ends in the failure callback.
    verifySignature: ([text, signature], success, failure) =>
      void isSigned(text, signature, keys.signing).then((isRight) => (isRight ? success : failure)(null)),
  } satisfies Partial<typeof Security>)
  Object.assign(DeviceInfo, { deviceOrientationType: () => 1, viewPortType: () => 1 })
  Object.assign(FeatureFlags, { getFlag: async () => false })
  Object.assign(Links, { authUiWebroot: () => 'https://authorise.quillmarsh.example/' })
  Object.assign(PromptActions, { destinations: () => ['overdraft'] })
  // Another hook than the framework's RequestHandler above, hence the second name. The link is
  // encoded because its own query would otherwise mix with that of the desk's address.
  Object.assign(RequestHandlerHook, {
    followSingleRedirect: async (url: string) =>
      (await fetch(`${desk}/desk/redirect?url=${encodeURIComponent(url)}`)).text(),
  })
})

const wanted = { ShouldRetrieveAccountsAndBalances: true, ShouldRetrievePrompts: true, TMCSupported: true }
const SLOW_BANK = {
  AccountType: 'Personal',
  PayeeDetails: { FirstName: 'Tamsin', LastName: 'Reed', OrganizationName: null },
  PaymentReference: 'CONCERT',
  ScanAccountNumber: '40220851180928',
}

// The questions are functions because this table is built before beforeEach has set up the phone.
// Answers are matched in part, but a list must have the same length and order: accounts 5 and 0
// come back in the order asked, goals 0 and 1 give a single record, and exactly five accounts can
// pay the card.
test.each<[string, () => Promise<unknown>, object]>([
  ['accounts', () => Accounts.getByIds([5, 0]), [{ AccountGroupType: 'PersonalLoan' }, { AccountIndex: 0 }]],
  [
    'accounts with prompts',
    () => Accounts.getAccountsAndCustomerInfo(true, wanted),
    { AccountGroups: expect.any(Array), Prompts: { IsPromptAvailable: true } },
  ],
  ['a loan', () => Accounts.getPersonalLoanStatement(5), { AccountBalance: expect.any(Number), APR: 69_000 }],
  ['answers to prompts', () => Prompting.capturePromptAction({ PromptID: '1', ResponseType: 8 }), { data: {} }],
  ['a card', () => Cards.getCardByIndex('2'), { CardIndex: 2, AccountGroupType: 'CreditCard' }],
  ['savings goals', () => SavingsGoal.getSavingsGoalsByIds([0, 1]), [{ AccountIndex: 1 }]],
  [
    'who can pay a credit card',
    () => Payments.getTransferSettingByTargetIndex(3),
    [0, 1, 2, 6, 7].map((SourceAccountIndex) => ({ SourceAccountIndex })),
  ],
  ["a payee's slow bank", () => Payments.checkPayeeDetails(SLOW_BANK), { Status: 7 }],
  ['a tap', () => tapFor(5), { PayeeName: 'Rainy day', PaymentResult: { Result: 1 } }],
  ['membership', () => Customer.mySettings.getMembershipDetails(), { Years: expect.any(Number) }],
  [
    'a savings product',
    () => Products.getSavingsProductByIdOrSubTypeCode('CashIsa', 4610),
    { ProductName: '1 Year Fixed ISA' },
  ],
  [
    'another product',
    () => Products.getNonSavingsProductBySubTypeCode('CreditCard', '3100'),
    { ProductName: 'Member credit card' },
  ],
  ['applications', () => Applications.getAll(), [{ ApplicationId: 'QM-204417' }, {}, {}, {}]],
  ['content that the phone has kept', keptBundle, { data: { Version: expect.any(String) } }],
])('the service understands what is asked about %s', async (_, ask, answer) => {
  expect(await ask()).toMatchObject(answer)
})

async function tapFor(Amount: number) {
  const transfer = new TapStashTransferDetails({ Amount, TransactionId: 't1' })
  // Hashed last, since the text is made from the transfer's own fields: one changed afterwards
  // would no longer fit its hash.
  transfer.SecurityHash = await hash(securityHashText(transfer, PAYMENT_TOKEN))
  return TapStash.makeTapStashTransfer(transfer)
}

async function keptBundle() {
  const { signature, responseText } = await Utility.getBundleContent('VESK_FAQ')
  // Stores the response text as it came and not its parsed data, because a signature holds for the
  // exact text. The answer checked in the table is then the one read back.
  await Utility.setCachedBundleContent('VESK_FAQ', signature!, responseText)
  return Utility.getCachedBundleContent('VESK_FAQ')
}

test('a challenged call is answered once the member has proved who they are', async () => {
  // Listens before the call is made, so that the event can't be missed.
  const challenged = new Promise<ChallengeDetails>((resolve) => {
    requestEvents.on('apiChallenge', resolve, { once: true })
  })
  steer('', { path: 'Accounts/SavingsGoal/GetSavingsGoal', challenge: 'strong' })
  // Not awaited yet: it stays open until the challenge is met, so waiting here would never end.
  const waiting = SavingsGoal.getSavingsGoal(1)

  const { scaChallenge, paramMapper, success } = await challenged
  const { AuthenticationMethodsAndFactors: factors } = (scaChallenge as ChallengeScaModel).ScaDetails!
  const { PassnumberFactor, TransactionId: transactionId } = factors as ScaFactors
  // Positions are character codes of digits and count from one. Code 51 is '3', which becomes
  // index 2, where the passnumber has '6', sent as its code 54.
  const submittedPassNoDigits = PassnumberFactor!.Positions.map((code) =>
    PASSNUMBER.charCodeAt(Number(String.fromCharCode(code)) - 1),
  )
  // Uses the encryption key; the signing key from the same answer serves verifySignature.
  const { rsa, aes } = await encrypt(JSON.stringify({ submittedPassNoDigits, transactionId }), keys.encryption)
  // What the proof brings back is handed to the challenged call through success, and only then
  // does that call resolve with its goal.
  success(await Challenge.submitSca(rsa, aes, 2, paramMapper))
  expect(await waiting).toMatchObject({ GoalName: 'A week by the sea' })
})

test("a provider's link is read by the consent service", async () => {
  // Only the root changes: the operations' paths are the same kind of relative path, now looked up
  // under the consent service.
  APIFactory.setWebRoot(`${desk}/consent/`)
  const { validateToken } = CustomerAuthorisation.preAuthorisation
  expect(await validateToken('https://pennywise.example/ask/accounts')).toMatchObject({
    ThirdPartyName: 'Pennywise Budgets',
  })
})
