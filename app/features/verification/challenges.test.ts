/*
 * Plays whole challenges from an API call to the outcome of its promise, with a service and a
 * phone that answer as each test wants. `expectChallenges` has to come first, since it sets the
 * answers and starts the phone; then a controller is entered, the call is made, and the helpers
 * wait for its screen and answer it. Tests change `service` between two tries to let a later one
 * turn out differently. The display is shared by all tests, which is why the helpers look at
 * routes and at the view itself as well as at screen names.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { Challenge } from '#api/security/challenge'
import { Security } from '#api/security/security'
import { formMask } from '#ccl/globals'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import type { MessageViewModel } from '#framework/message'
import { Navigation } from '#framework/navigation'
import { requestEvents } from '#framework/requests/activity'
import { API, type ChallengeDetails } from '#framework/requests/challenge'
import type { Envelope } from '#framework/requests/envelope'
import { codedFailure } from '#framework/requests/failure'
import type { View } from '#framework/screen'
import { session } from '#framework/session'
import { ChallengeModel, ChallengeScaModel } from '#model/security/challenge'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { ChallengeController } from './challenge-controller'
import { ScaChallengeController } from './sca-challenge-controller'

/**
 * The played service looks up its answers by these paths, and the same strings are found among the
 * `steps` of what happened.
 */
const CALL = 'Security/SecureAuthManage/GetMessageCounts'
const OTHER = 'Security/SecureAuthManage/GetExpiredMessages'
const ANSWER = 'Security/AuthenticateUsingSca/AuthenticateChallenge'
const CANCEL = 'Security/AuthenticateUsingSca/Cancel'
const READER_ANSWER = 'Security/AuthenticateUsingRca/Authenticate'

const card = { EncryptedCardNo: '<1>', IssueNumber: '7', RevealedDigitString: '****1000' }
/**
 * Offers both ways at once. The controller prefers the passnumber, so a test with these factors
 * begins on ScaPassnumber.
 */
const everything = {
  MaaFPassnumberMethodAvailable: true,
  PassnumberFactor: { Positions: [52, 50, 54] },
  RcaMethodAvailable: true,
  RcaFactor: { Cards: [card], UnpredictableNumber: '8642' },
  TransactionId: 't1',
}
/**
 * A challenge comes as a refusal: `Success` is false, and `ScaChallenge` says how the call can
 * still be proved.
 */
const strong = (factors: object = everything): Envelope =>
  ({ Success: false, ScaChallenge: { ScaDetails: { AuthenticationMethodsAndFactors: factors } } }) as Envelope
const refused = (ErrorCode: string): Envelope => ({ Success: false, ErrorCode })
const counts: Envelope = { Success: true, Data: { ActiveMessageCount: 3, ExpiredMessageCount: 0 } }

/**
 * All three are set anew by `expectChallenges`. The phone keeps using this very `service` object,
 * so an entry replaced later counts from the next request on.
 */
let service: Record<string, Envelope | number>
let happened: string[]
let encrypted: unknown[]

/** Lets the service ask for a proof of the next call, and a member answer it. */
async function expectChallenges(answers: Record<string, Envelope | number>, dialogs: object = {}): Promise<void> {
  // Both calls are challenged and a cancellation succeeds, unless the test's own answers, which
  // are spread last, say otherwise.
  service = { [CALL]: strong(), [OTHER]: strong(), [CANCEL]: { Success: true }, ...answers }
  happened = await playPhone({
    state: 'AccountsSeen',
    answers: {
      'Security.encrypt': { rsa: 'rsa', aes: 'aes' },
      'Security.generateRcaChallengeEncryptedBlock': ['rsa', 'aes'],
      'Dialogs.alert': true,
      ...dialogs,
    },
    service,
  })
  encrypted = []
  // Wrapped only after `playPhone`, whose bridge this has to find in place. Each request still
  // goes on to the bridge's own `exec`.
  const { exec } = window.nativeBridge!
  window.nativeBridge!.exec = (name, action, values, ...callbacks) => {
    // Notes the plain values before they are encrypted, since afterwards there is only 'rsa' and
    // 'aes' to see. They come as JSON text or as an object, and both end up here as objects.
    if (/encrypt/i.test(action)) encrypted.push(typeof values[0] === 'string' ? JSON.parse(values[0]) : values[0])
    exec(name, action, values, ...callbacks)
  }
}

/** By the title bar of a message over the whole screen. */
const closeMessage = () =>
  vi.waitFor(() => {
    // Until the message is on show its callback is missing, so the call throws and `waitFor` tries
    // again.
    const { viewModel } = display.currentView as View<MessageViewModel>
    viewModel.values.titlebarLeftButtonCallback!()
  })

CMS.BACT0771 = 'From your {0} passnumber:'
Object.assign(API, { ChallengeModel, ScaChallengeModel: ChallengeScaModel })
// Takes each challenge to the controller that answers it. The route holds only what `setTemp`
// returns for the details, not the details themselves.
requestEvents.on('apiChallenge', (details: ChallengeDetails) => {
  Navigation.redirectTo(`${details.challenge ? 'challenge' : 'scachallenge'}?details=${session.setTemp(details)}`)
})

beforeEach(() => void vi.restoreAllMocks())

/**
 * Keeps what follows the last dot: 'Quillmarsh.view.Security.FraudHelp' becomes 'FraudHelp'.
 */
const screenName = () => display.currentView?.screenName?.split('.').at(-1)
const shows = (name: string) => vi.waitFor(() => expect(screenName()).toBe(name))

/** The screen of an earlier challenge looks the same, so it is the routes that count. */
async function isAsked(times = 1): Promise<void> {
  // Counts from the start of the test, so the second challenge is awaited with 2, not with 1
  // again.
  await vi.waitFor(() => expect(happened.filter((one) => one.startsWith('> scachallenge'))).toHaveLength(times))
  await shows('ScaPassnumber')
}

/** On the screen that has just come: the one before may still be on its way out. */
function enterDigits(): void {
  // No screen came back after the last challenge, which would have uncovered everything.
  formMask.hide()
  const keys = [...display.currentView!.element.querySelectorAll('button')]
  // Keys are found by their text, so the order is 7, 8, 9 wherever each key stands.
  for (const digit of '789') keys.find((key) => key.textContent.trim() === digit)!.click()
}

/** What becomes of a call, in a word. */
const outcomeOf = (call: Promise<{ ActiveMessageCount: number }>) =>
  call.then(
    (answer) => answer.ActiveMessageCount,
    (reason) => reason.Challenge ?? reason,
  )

test('digits that are right give the call its own answer, once', async () => {
  // The call itself would only be challenged again, so the 3 expected below can come from nowhere
  // but the response to the proof.
  await expectChallenges({ [ANSWER]: counts })
  enter(ScaChallengeController)
  const outcome = outcomeOf(Security.getMessageCounts())
  await isAsked()
  enterDigits()
  expect(await outcome).toBe(3)
  // Typed were 7, 8, 9, but these are the codes of 8, 7, 9. The service asked for 52, 50, 54, the
  // codes of 4, 2, 6, and the answer keeps that order, while the digits are typed from the lowest
  // position up.
  expect(encrypted).toEqual([{ submittedPassNoDigits: [56, 55, 57], guid: '{guid}', transactionId: 't1' }])
  expect(steps(happened).filter((one) => one === ANSWER)).toHaveLength(1)
})

/**
 * What the phone's confirm dialog answers in the tests that move on to the reader or turn a
 * challenge down.
 */
const yes = { 'Dialogs.confirm': 2 }

test('a wrong try may go on with the card reader, which answers for the same call', async () => {
  await expectChallenges({ [ANSWER]: refused('M485') }, yes)
  enter(ScaChallengeController)
  const outcome = outcomeOf(Security.getMessageCounts())
  await isAsked()
  enterDigits()
  await shows('Rca')
  // Changed only now that the reader is on show: any earlier, and the digits might have been
  // accepted.
  service[ANSWER] = counts
  type('Enter your passcode', '12345678')
  tap('Confirm')
  expect(await outcome).toBe(3)
  // Second in the list, after the digits. The factors name no payment amount, so the number 0 goes
  // in its place.
  expect(encrypted[1]).toEqual({
    encryptedCardNumber: '<1>',
    rcaToken: '12345678',
    unpredictableNumber: '8642',
    transactionId: 't1',
    paymentAmount: 0,
  })
})

// Each row replaces at most one answer of the service. M001 refuses the cancellation itself, and
// the call must still end as 'Cancelled'.
test.each<[string, Record<string, Envelope>, string]>([
  ['turned down by the member', {}, 'Cancelled'],
  ['turned down, though the service does not listen', { [CANCEL]: refused('M001') }, 'Cancelled'],
  ['refused for good', { [ANSWER]: refused('M508') }, 'Failed'],
  ['refused, with nothing left to try', { [ANSWER]: refused('M507') }, 'Failed'],
  ['refused, since banking is closed', { [ANSWER]: refused('M486') }, 'Failed'],
])('a challenge %s ends its call', async (_, answers, expected) => {
  await expectChallenges(answers, yes)
  enter(ScaChallengeController)
  const outcome = outcomeOf(Security.getMessageCounts())
  await isAsked()
  if (expected === 'Cancelled') tap('Cancel')
  else {
    enterDigits()
    // Of two kinds of messages one has to be closed.
    if (!JSON.stringify(answers).includes('M508')) await closeMessage()
  }
  expect(await outcome).toBe(expected)
})

// M007 is not among the codes that the controller handles, so it is thrown on. In both rows the
// call rejects with what went wrong instead of 'Failed' or 'Cancelled'.
test.each<[string, Envelope | number, object]>([
  ['is lost', 500, { responseStatus: 'TechnicalProblem' }],
  ['leaves it open', { Success: false, ErrorCode: 'M007' }, { errorCode: 'M007' }],
])(
  'when the answer to a proof %s, the call may have been carried out, and its journey learns that',
  async (_, answer, reason) => {
    await expectChallenges({ [ANSWER]: answer })
    enter(ScaChallengeController)
    const outcome = outcomeOf(Security.getMessageCounts())
    await isAsked()
    enterDigits()
    expect(await outcome).toMatchObject(reason)
  },
)

// A wrong proof would normally allow another try, but here the member has left the screen for it,
// so the call counts as cancelled.
test.each([
  ['right', 3],
  ['wrong', 'Cancelled'],
])('a proof on its way is %s, though the member has been led elsewhere', async (_, expected) => {
  await expectChallenges({})
  enter(ScaChallengeController)
  const outcome = outcomeOf(Security.getMessageCounts())
  await isAsked()
  let answer = () => {}
  // `endGuest` leads the member away while the proof is under way, and the promise stays open
  // until the test calls `answer`.
  vi.spyOn(Challenge, 'submitSca').mockImplementation(() => {
    Navigation.endGuest()
    return new Promise((resolve, reject) => {
      answer = () => (expected === 3 ? resolve(counts.Data) : reject(codedFailure('M485', null)))
    })
  })
  enterDigits()
  // Encrypting comes before sending. Until `submitSca` has been called, `answer` is still the
  // empty function and would settle nothing.
  await vi.waitFor(() => expect(Challenge.submitSca).toHaveBeenCalled())
  answer()
  expect(await outcome).toBe(expected)
})

test('where the member has nothing to answer with, they read why, and the call ends', async () => {
  // Neither way is offered, so the controller goes straight to the message, and closing that ends
  // the journey.
  await expectChallenges({ [CALL]: strong({ RcaStatusValue: 4, TransactionId: 't1' }) })
  enter(ScaChallengeController)
  const outcome = outcomeOf(Security.getMessageCounts())
  await closeMessage()
  expect(await outcome).toBe('Failed')
})

test('an answer may be challenged itself: that shows at once, and both go on with the second', async () => {
  await expectChallenges({ [ANSWER]: strong({ ...everything, TransactionId: 't2' }) })
  enter(ScaChallengeController)
  const outcome = outcomeOf(Security.getMessageCounts())
  await isAsked()
  // Both challenges show a screen of the same name, so the view itself is kept to tell the second
  // from the first.
  const first = display.currentView
  enterDigits()
  await vi.waitFor(() => expect(display.currentView).not.toBe(first))
  // Has to wait for the second challenge, or the first proof could be accepted and there would be
  // no second.
  service[ANSWER] = counts
  enterDigits()
  expect(await outcome).toBe(3)
  // Each proof names the transaction of its own challenge, not that of the call which began it
  // all.
  expect(encrypted).toMatchObject([{ transactionId: 't1' }, { transactionId: 't2' }])
})

test('when that is turned down, so is the call that began it', async () => {
  await expectChallenges({ [ANSWER]: strong({ ...everything, TransactionId: 't2' }) }, yes)
  enter(ScaChallengeController)
  const outcome = outcomeOf(Security.getMessageCounts())
  await isAsked()
  const first = display.currentView
  enterDigits()
  await vi.waitFor(() => expect(display.currentView).not.toBe(first))
  // Turns down only the second challenge, as the proof for the first has already gone out.
  tap('Cancel')
  expect(await outcome).toBe('Cancelled')
})

test('two calls are challenged one after the other, and each gets its own answer', async () => {
  await expectChallenges({ [ANSWER]: counts })
  enter(ScaChallengeController)
  const first = outcomeOf(Security.getMessageCounts())
  // Sent without waiting for the first, so both calls meet a challenge while only one can be on
  // show.
  const second = Security.getExpiredMessages()
  await isAsked()
  enterDigits()
  expect(await first).toBe(3)
  // In place before the second digits are entered, so each call gets data that only it could have
  // asked for.
  service[ANSWER] = { Success: true, Data: { ExpiredAuthenticationRequests: [{ MessageTitle: 'Missed' }] } }
  await isAsked(2)
  enterDigits()
  expect((await second).ExpiredAuthenticationRequests).toMatchObject([{ MessageTitle: 'Missed' }])
})

test.each([
  ['M208', 3],
  ['M209', 'Failed'],
])('the older challenge, refused once with %s, ends with %s', async (code, expected) => {
  // Hides the imported `Challenge` within this test. The name is needed, since the envelope below
  // takes it as its key.
  const Challenge = { RcaDetails: { RcaCards: [card], UnpredictableNumber: '8642', TransactionAmount: 12.5 } }
  await expectChallenges({ [CALL]: { Success: false, Challenge }, [READER_ANSWER]: refused(code) })
  enter(ChallengeController)
  const outcome = outcomeOf(Security.getMessageCounts())
  await shows('Rca')
  type('Enter your passcode', '12345678')
  tap('Confirm')
  // The first try must have gone out before the answer changes, or the refusal under test would
  // never come.
  await vi.waitFor(() => expect(steps(happened)).toContain(READER_ANSWER))
  service[READER_ANSWER] = counts
  if (expected === 'Failed') await closeMessage()
  else {
    // M208 comes as a dialog over the same screen. The controller has emptied the field by then,
    // so a passcode is typed anew.
    await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
    type('Enter your passcode', '12345679')
    tap('Confirm')
  }
  expect(await outcome).toBe(expected)
  // The older challenge sends its amount as text: the number 12.5 becomes '12.5'.
  expect(encrypted[0]).toEqual({
    encryptedCardnum: '<1>',
    cardIssueNum: '7',
    submittedRcaPasscode: '12345678',
    unpredictableNumber: '8642',
    transactionAmount: '12.5',
  })
})

// The last one: nothing is asked any more once the session has ended.
test('too many tries end the session', async () => {
  await expectChallenges({ [ANSWER]: refused('M504') })
  enter(ScaChallengeController)
  // Its outcome is not awaited, as this test is only about where the member ends up.
  outcomeOf(Security.getMessageCounts())
  await isAsked()
  enterDigits()
  await vi.waitFor(() => expect(steps(happened).at(-1)).toBe('> loggedoutviachallenge'))
})
