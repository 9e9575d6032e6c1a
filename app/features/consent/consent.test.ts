/*
 * Plays consent journeys against a simulated phone and service, and checks what the member reads,
 * what is sent and where they end up. Tests enter through enterAccounts or enterConsent with the
 * answers they need, then tap and wait, because screens and requests come asynchronously. They
 * share the session, the current view and two records: told is emptied before each test, sent at
 * each entry. An entry in the middle of a test therefore starts counting requests afresh.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { API } from '#framework/requests/challenge'
import { session } from '#framework/session'
import { AuthType, ErrorTokenCode, PaymentType } from '#model/enums/consent'
import { CrashLog } from '#phone/external'
import { ConsentSession } from '#shell/consent-session'
import { steps, tap } from '#shell/fixture'
import { SessionState } from '#shell/session-state'
import { AccountAuthorisationController } from './account-authorisation-controller'
import { AuthenticationSuccessController } from './authentication-success-controller'
import { paymentText } from './authorisation'
import { CONSENT, data, ERROR_TOKEN, enterConsent, handBack, STRANGE, sent } from './consent-fixture'
import { ConsentJourney } from './consent-journey'
import { FundsConfirmationController } from './funds-confirmation-controller'

const GET = `${CONSENT}AccountAuthorisationSca/GetAccountAuthorisations`
const UPDATE = `${CONSENT}AccountAuthorisationSca/UpdateAccountAuthorisations`
const LOGOUT = 'Security/Logout/Logout'

/**
 * Runs of white space become one space, so a text can be matched across elements and line breaks.
 */
const words = () => display.currentView!.element.textContent.replace(/\s+/g, ' ')
/**
 * waitFor tries again whenever the callback throws, which also covers the time before there is a
 * current view.
 */
const reads = (text: string) => vi.waitFor(() => expect(words()).toContain(text))

const told: string[] = []
beforeEach(() => {
  told.length = 0
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

/**
 * The extra fields come last, so a test can override any of the usual ones.
 */
const account = (AccountIndex: number, AccountDescription: string, more = {}) => ({
  AccountIndex,
  AccountDescription,
  AccountNumber: '12-34-56 / 12345678',
  AccountGroupType: 'CurrentAccount',
  Balance: 10,
  ...more,
})

/**
 * The first argument changes the details, the second what stands beside them. The usual accounts
 * have the indexes 0 and 4, so an index can't pass for a position in the list, where Household
 * would be 1.
 */
const consent = (details = {}, more = {}) =>
  data([
    {
      AuthorisationDetails: { TppClientName: STRANGE, Permissions: [], ...details },
      AccountList: [account(0, 'Everyday'), account(4, 'Household')],
      ClosedOrLockedAccountList: [],
      IsAccountListComplete: true,
      ...more,
    },
  ])

async function enterAccounts(answer = consent(), service = {}): Promise<string[]> {
  // A test's own service answers come last and may replace the usual hand-back after the update.
  const given = { [GET]: answer, [UPDATE]: handBack, ...service }
  const happened = await enterConsent(
    AccountAuthorisationController,
    'accountauthorisations',
    { authorisationType: AuthType.AccountAuthorisation },
    given,
  )
  // Put in place once the journey has been entered, so told holds what is logged from then on. A
  // logged "Show message - CM028" is kept as "CM028".
  Object.assign(CrashLog, { log: (text: string) => told.push(text.replace('Show message - ', '')) })
  return happened
}

test('a stranger is named as they name themselves, and the accounts they get are those that were ticked', async () => {
  await enterAccounts()
  await reads(STRANGE)
  // The name contains an img tag; finding no such element proves it was shown as text and not
  // parsed.
  expect(display.currentView!.element.querySelector('img')).toBeNull()
  tap('Proceed')
  // Nothing is ticked yet, so Proceed brings up a message and the consent stays open for the taps
  // below.
  expect(told).toEqual(['CM028'])
  // Household is ticked first, yet index 0 is expected before 4: what is sent follows the order of
  // the list, not of the taps.
  tap('Household')
  tap('Everyday')
  tap('Proceed')
  await vi.waitFor(() =>
    expect(sent.at(-1)).toBe('UpdateAccountAuthorisations selectedAccountIndexList=0&selectedAccountIndexList=4'),
  )
})

test('an older balance says from when it is, and one that is missing which kind', async () => {
  const cached = { IsCachedBalance: true, BalanceDateTime: '2026-03-08T06:15:00', AccountGroupType: 'CreditCard' }
  const flags = {
    HasAnyCreditCardCachedBalance: true,
    HasIncompleteCurrentAccountBal: true,
    IsAccountListComplete: null,
  }
  const card = { AccountList: [account(1, 'Card', cached)] }
  await enterAccounts(consent({}, { ...card, ...flags }))
  await reads('Balance correct at: 06:15 08/03/2026')
  // Reads which notices can be seen. The fixture's texts begin with their key, so the first word
  // of "CACT59 {0} {1}" is enough to tell them apart; hidden notices are in the document too and
  // have to be filtered out.
  const shown = () =>
    [...display.currentView!.element.querySelectorAll<HTMLElement>('.ccl-basicmessage')]
      .filter((notice) => notice.checkVisibility())
      .map((notice) => notice.textContent.trim().split(' ')[0])
  expect(shown()).toEqual(['CACT59', 'CACT61', 'CACT62'])
  await enterAccounts(consent({}, { ...flags, HasMultipleIncompleteBal: true }))
  // With several kinds of balance missing, the one notice CACT63 takes the place of both CACT61
  // and CACT62.
  await vi.waitFor(() => expect(shown()).toEqual(['CACT59', 'CACT63']))
})

test('access is renewed without a question, unless an account has gone since', async () => {
  const renewed = { AuthorisationStatus: 'AwaitingReAuthorisation' }
  await enterAccounts(consent(renewed))
  // The two requests are the reading and the update. No tap comes before them, so the renewal went
  // ahead by itself.
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  expect(sent[1]).toContain('selectedAccountIndexList=0&selectedAccountIndexList=4')

  await enterAccounts(consent(renewed, { ClosedOrLockedAccountList: [account(7, 'Old one')] }))
  await reads('Old one')
  // Entering again has emptied the record, so this one request is the reading. It is checked after
  // the closed account is on screen, when an update without a question would already have shown
  // up.
  expect(sent).toHaveLength(1)
  tap('Proceed')
  await vi.waitFor(() => expect(sent[1]).toContain('selectedAccountIndexList=0&selectedAccountIndexList=4'))
})

test('with every account closed since, there is nothing to renew', async () => {
  // No open account is left to send, so the renewal ends as failed instead of asking the member
  // anything.
  const gone = { AccountList: [], ClosedOrLockedAccountList: [account(7, 'Old one')] }
  const happened = await enterAccounts(consent({ AuthorisationStatus: 'AwaitingReAuthorisation' }, gone))
  await vi.waitFor(() => expect(steps(happened).at(-1)).toBe('> consentended/failed'))
})

// Each row pairs the reason with the error code that must reach the service and the closing
// screen: 0 and "failed" for a failed challenge, 1 and "abandoned" for one that was turned down.
test.each<[string, unknown, string[]]>([
  ['failed', API.ChallengeFailed, ['errorCode=0', '> consentended/failed']],
  ['turned down', API.ChallengeCancelled, ['errorCode=1', '> consentended/abandoned']],
])('with a challenge that is %s, the member is handed back once', async (_, reason, [token, route]) => {
  const happened = await enterAccounts()
  await reads(STRANGE)
  // A bare journey will do, because for these two reasons onFailure works on the shared session
  // and not on the screen that is open.
  const journey = new ConsentJourney()
  await journey.onFailure(reason)
  await vi.waitFor(() => expect(happened).toContain(route))
  expect(sent).toContainEqual(expect.stringContaining(token!))
  // What the end itself has cancelled.
  await journey.onFailure(API.ChallengeCancelled)
  // The second call finds the session ended and returns at once. Without that check a second error
  // token would be asked for.
  expect(happened.filter((one) => one === ERROR_TOKEN)).toHaveLength(1)
})

test('a locked consent ends with its message', async () => {
  // The code takes the branch in onFailure that logs out, so the logout has to come before the
  // message.
  const happened = await enterAccounts({ Success: false, ErrorCode: 'CM136' })
  await vi.waitFor(() => expect(steps(happened).slice(-2)).toEqual([LOGOUT, '> message/CM136']))
  expect(SessionState.getHasEnded()).toBe(true)
})

test('a consent without its details says so in place of an empty screen', async () => {
  // An empty list leaves readConsent without a first consent, and it throws CM029 before a screen
  // has been shown.
  const happened = await enterAccounts(data([]))
  await vi.waitFor(() => expect(happened).toContain('> message/CM029/d/gateway-returned-error'))
})

// The end date decides on the text: with one, CACT0055 is filled with the provider and 01/06/2027;
// with null, CACT0054 gets the provider alone.
test.each([
  ['2027-06-01T00:00:00', 'CACT55 <b>Acme</b> (on behalf of Bean & Co) 01/06/2027'],
  [null, 'CACT54 <b>Acme</b> (on behalf of Bean & Co)'],
])('funds can be asked for until %s', async (ExpirationDateTime, agreement) => {
  const path = `${CONSENT}FundsConfirmationAuthorisationSca/`
  const details = { TppClientName: '<b>Acme</b>', FourthPartyName: 'Bean & Co', ExpirationDateTime }
  const happened = await enterConsent(
    FundsConfirmationController,
    'fundsconfirmationauthorisation',
    { authorisationType: AuthType.FundsConfirmation },
    {
      [`${path}GetFundsConfirmationAuthorisation`]: consent(details),
      [`${path}UpdateFundsConfirmationAuthorisation`]: handBack,
    },
  )
  await reads(agreement)
  // Without an end date there is no separate spoken text, and the agreement itself stands in. With
  // one, the label must hold the names as plain characters, not as escaped markup.
  const spoken = display.currentView!.element.querySelector('div[role="text"]')!.ariaLabel ?? agreement
  expect(spoken).toContain('<b>Acme</b> (on behalf of Bean & Co)')
  expect(words().includes('Sharing end date:')).toBe(ExpirationDateTime !== null)
  tap('Yes, I agree')
  // The number of the stored record isn't fixed, so the route is matched by its pattern.
  await vi.waitFor(() => expect(happened.at(-1)).toMatch(/^> authsuccess\?records=\d+$/))
})

const afterwards = 'whoever has agreed reads what the provider has got, also when they come back from %s'
test.each(['https://consent.test/go', null])(afterwards, async (address) => {
  const authorisation = { authorisationType: AuthType.AccountAuthorisation, thirdPartyName: STRANGE }
  // Passed as a function so that the address is stored after enterConsent has prepared the
  // session.
  const route = () => `authsuccess?records=${session.setTemp({ RedirectionUrl: address })}`
  const happened = await enterConsent(AuthenticationSuccessController, route, authorisation, {})
  await vi.waitFor(() => expect(SessionState.getHasEnded()).toBe(true))
  await vi.waitFor(() => tap('Open Quillmarsh'))
  expect(words()).toContain(`CACT87 ${STRANGE}`)
  const apology = display.currentView!.element.querySelector('.ccl-basicmessage')!
  // The two outcomes exclude each other: without an address the member reads an apology and no
  // browser opens; with one the browser opens and the apology stays hidden.
  expect(apology.checkVisibility()).toBe(address === null)
  expect(happened.includes('System.openInBrowser')).toBe(address !== null)
})

test('a consent that was given counts as given, whatever the service says to it, and however the session ends', async () => {
  const happened = await enterAccounts(consent({ AuthorisationStatus: 'AwaitingReAuthorisation' }), {
    [UPDATE]: data(0),
  })
  await vi.waitFor(() => expect(happened.at(-1)).toMatch(/^> authsuccess\?records=\d+$/))
  // Both ways of ending are tried after the consent was given. The session may still be logged
  // out, but the provider must not be sent an error for something it has got.
  ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode.AuthUIAbandon)
  ConsentSession.showTimeoutMessageAndTidyUp()
  expect(steps(happened).at(-1)).toBe('Security/Logout/LogoutViaTimeout')
  expect(happened).not.toContain(ERROR_TOKEN)
})

// A "{3}" left in the expected text shows that three values were filled in; texts with a date use
// up all four. "Unknown" reads like a single immediate payment. The last two rows have no date and
// get a whole sentence of their own in place of a content text.
test.each<[keyof typeof PaymentType, string, paymentDate?: null]>([
  ['SingleImmediatePayment', 'CACT88 Acme £1,250.00 J &amp; Smith {3}'],
  ['DomesticScheduledPayment', 'CACT90 Acme £1,250.00 05/03/2026 J &amp; Smith'],
  ['DomesticStandingOrder', 'CACT89 Acme £1,250.00 05/03/2026 J &amp; Smith'],
  ['DomesticVrpPayment', 'CACT196 Acme £1,250.00 J &amp; Smith {3}'],
  ['CreditCardBalanceTransfer', 'CACT222 Acme £1,250.00 J &amp; Smith {3}'],
  ['Unknown', 'CACT88 Acme £1,250.00 J &amp; Smith {3}'],
  [
    'DomesticScheduledPayment',
    'Your payment of £1,250.00 to J &amp; Smith, through Acme, will be made at a later date.',
    null,
  ],
  ['DomesticStandingOrder', 'Your standing order of £1,250.00 to J &amp; Smith, through Acme, has been set up.', null],
])('%s has its own words', async (type, text, ...[paymentDate = new Date(2026, 2, 5)]) => {
  await enterAccounts()
  // Rows without a third entry take the default of 5 March 2026, as months count from 0. An
  // explicit null is not replaced by the default and stays null.
  const payment = { paymentDate, payeeName: 'J & Smith', paymentType: PaymentType[type] }
  session.set('AuthorisationData', { ...session.get('AuthorisationData')!, ...payment })
  // The source is markup, which is why the ampersand in the payee's name is expected in its
  // escaped form.
  expect(paymentText('told', 'Acme').source).toBe(text)
})
