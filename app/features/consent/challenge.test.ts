/*
 * Drives the card reader challenge through its screen and checks how the waiting call ends. Each
 * test opens the route with a prepared answer of the service, types a passcode, taps Proceed and
 * then looks at the four callbacks in call or at the messages collected in told. Both are shared
 * between the tests, so they are emptied before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import type { Envelope } from '#framework/requests/envelope'
import { session } from '#framework/session'
import { ChallengeModel } from '#model/consent/challenge'
import { RCAStatus } from '#model/enums/consent'
import { CrashLog } from '#phone/external'
import { tap, type } from '#shell/fixture'
import { ChallengeController } from './challenge-controller'
import { data, enterConsent } from './consent-fixture'

const ANSWER = 'Security/AuthenticateUsingSca/AuthenticateChallenge'

/**
 * The last four digits are what the first test looks for in "Insert your card ending 1000".
 */
const card = { EncryptedCardNo: '<1>', IssueNumber: '1', RevealedDigitString: '************1000' }
const asked = { RcaCards: [card], UnpredictableNumber: '87654321', TransactionAmount: 12.5, TransactionId: 't' }

/** How the waiting call has ended. */
const call = { success: vi.fn(), failed: vi.fn(), cancelled: vi.fn(), lost: vi.fn() }
/**
 * True as long as none of the four endings has been called, which is how a test proves that the
 * call is still open.
 */
const isWaiting = () => Object.values(call).every(({ mock }) => !mock.calls.length)
const told: string[] = []

beforeEach(() => {
  told.length = 0
  for (const end of Object.values(call)) end.mockClear()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

/**
 * The answer is what the service gives to the proof: an envelope, or a number such as 500 for a
 * request that fails.
 */
async function challenge(answer: Envelope | number, RcaDetails: object | null = asked): Promise<string[]> {
  const paramMapper = (given: object) => given
  // The controller finds the details in the session under the id that setTemp returns, so they are
  // stored before the address is put together.
  const route = () => {
    session.setRcaStatus(RCAStatus.RCALostStolen)
    const details = { challenge: new ChallengeModel({ RcaDetails } as never), scaChallenge: null, paramMapper, ...call }
    return `custauthchallenge?details=${session.setTemp(details)}`
  }
  const answers = { 'Security.encrypt': { rsa: 'rsa', aes: 'aes' } }
  const happened = await enterConsent(ChallengeController, route, {}, { [ANSWER]: answer }, { answers })
  // The log is replaced only after the screen has opened, so told holds just what comes later.
  // Cutting off the prefix leaves the bare code, such as CM040.
  Object.assign(CrashLog, { log: (text: string) => told.push(text.replace('Show message - ', '')) })
  return happened
}

/**
 * The proof is encrypted and sent asynchronously, and this doesn't wait for it. That is why the
 * tests check the outcome inside vi.waitFor.
 */
function answers(): void {
  type('Enter your passcode', '12345678')
  tap('Proceed')
}

test('a right answer lets the call go on with what the service has said to it', async () => {
  await challenge(data('done'))
  const words = display.currentView!.element.textContent
  expect(words).toContain('Insert your card ending 1000')
  expect(words).toContain('12.50')
  answers()
  await vi.waitFor(() => expect(call.success).toHaveBeenCalledWith(expect.objectContaining({ data: 'done' })))
})

test('after a wrong one the member may try again', async () => {
  await challenge({ Success: false, ErrorCode: 'CM040' })
  answers()
  await vi.waitFor(() => expect(told).toEqual(['CM040']))
  // The passcode is cleared before the refusal is dealt with, so the field is already empty when
  // the message appears.
  expect(display.currentView!.element.querySelector('input')!.value).toBe('')
  expect(isWaiting()).toBe(true)
})

// CM136 counts as "locked": the controller forgets the challenge and logs out, and calls none of
// the endings.
test('after too many, the session is over, and nothing follows from the call', async () => {
  const happened = await challenge({ Success: false, ErrorCode: 'CM136' })
  answers()
  await vi.waitFor(() => expect(happened.at(-1)).toBe('> message/CM136'))
  expect(isWaiting()).toBe(true)
})

// A failure that isn't among the known refusals says nothing about the proof, so it is handed to
// the lost callback with its error.
test('when the answer is lost, the call has failed: its journey knows what that means', async () => {
  await challenge(500)
  answers()
  const failure = expect.objectContaining({ responseStatus: 'TechnicalProblem' })
  await vi.waitFor(() => expect(call.lost).toHaveBeenCalledWith(failure))
})
