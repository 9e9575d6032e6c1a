/*
 * Plays whole visits against a simulated phone and service, then checks what the member sees and
 * which calls and redirects took place. open prepares the phone, records what is encrypted and
 * enters the controller; the helpers below it wait for a screen or a text, because the steps run
 * asynchronously. The calls and redirects gather in happened, which tests empty midway to see only
 * what follows. The answers are keyed by service path, and tables vary them for endings, failures
 * and the list of messages.
 */
import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Navigation } from '#framework/navigation'
import type { Envelope } from '#framework/requests/envelope'
import { session } from '#framework/session'
import { enter, playPhone, type StateName, steps, tap } from '#shell/fixture'
import { SecureMessageController } from './secure-message-controller'
import { SecureMessageManagementController } from './secure-message-management-controller'

const NEXT = 'Security/SecureAuthAction/GetNextActiveRequestAndAuthMethods'
const APPROVE = 'Security/SecureAuthAction/ApproveSecureMessage'
const REJECT = 'Security/SecureAuthAction/RejectSecureMessage'
const LOCKED = 'Security/SecureAuthAction/DeviceBiometricsFailure'
const FACTORS = 'Security/LoginWithGuid/GetLoginAuthFactors'
const COUNTS = 'Security/SecureAuthManage/GetMessageCounts'
const EXPIRED = 'Security/SecureAuthManage/GetExpiredMessages'

/**
 * Can be approved by passnumber alone and asks for no confirmation of a refusal. Tests spread it
 * and change single fields. The img in the body lets a test see that it is taken out.
 */
const request = {
  MessageType: 'CardPayment',
  MessageHeader: 'Is this you?',
  MessageBody: '<p>£64.20<img src=x onerror=alert(1)></p>',
  RequestId: 'r1',
  ApproveButtonText: 'Yes',
  RejectButtonText: 'No',
  CancelButtonText: 'Changed my mind',
  ShowCancelButton: true,
  ShowRejectionConfirmation: false,
  IsLastAttemptAvailable: false,
  PassnumberMethodAvailable: true,
  PassnumberFactorDetails: { Available: true, Positions: [52, 50, 54], UnavailableReasonCode: 0 },
  BiometricsMethodAvailable: false,
  RcaMethodAvailable: false,
  RcaFactorDetails: { Available: false, Cards: [] },
}
const ok = (Data: object = {}): Envelope => ({ Success: true, Data })
const refused = (ErrorCode: string, Data: object = {}): Envelope => ({ Success: false, ErrorCode, Data })

beforeEach(() => {
  vi.restoreAllMocks()
  // Only CardPayment has words here, which is what makes 'Other' an unknown type further down.
  CMS.SecureAuthBundles = { CardPayment: { ApprovedHeading: 'Thank you', NotMeBlockedHeading: 'Card blocked' } }
})

let happened: string[]
let encrypted: unknown[]

async function open(
  service: Record<string, Envelope> = {},
  state: StateName = 'LoggedInWithGuid',
  biometrics: object = {},
): Promise<void> {
  // The defaults are written into the caller's own service object, with the caller's entries
  // spread last so that they win. As the object stays the same, a test can exchange an answer
  // later through its own reference.
  happened = await playPhone({
    state,
    biometry: 'face',
    stored: { 'MOBILE DEVICE GUID': 'guid', 'TOUCH ID ACTIVATED': 'true' },
    answers: {
      'Security.encrypt': { rsa: 'rsa', aes: 'aes' },
      'Dialogs.alert': true,
      'Dialogs.confirm': 2,
      ...biometrics,
    },
    service: Object.assign(service, {
      [NEXT]: ok(request),
      [FACTORS]: ok({ PassnumberMethodAvailable: true }),
      ...service,
    }),
  })
  encrypted = []
  const { exec } = window.nativeBridge!
  // Notes what is to be encrypted and passes the call on unchanged, so that the answers set above
  // still apply. It has to be in place before enter, as the first fetch already encrypts the
  // phone's id.
  window.nativeBridge!.exec = (name, action, values, ...callbacks) => {
    if (action === 'encrypt') encrypted.push(JSON.parse(values[0] as string))
    exec(name, action, values, ...callbacks)
  }
  enter(SecureMessageController, 'secureMessage/next')
}

/**
 * Tries again until the screen is there; the name is compared with the end of the screen's full
 * name.
 */
const shows = (name: string) =>
  vi.waitFor(() => expect(display.currentView?.screenName).toMatch(new RegExp(`${name}$`)))
const reads = (text: string) => vi.waitFor(() => expect(display.currentView?.element.textContent).toContain(text))
const approve = async () => {
  await shows('.SecureMessage')
  tap('Yes')
  await shows('PassnumberSecureMessage')
  ;['7', '8', '9'].forEach(tap)
}

// The taps 7, 8, 9 have the character codes 55, 56, 57 but are expected as 56, 55, 57. Positions
// holds 52, 50, 54: the lowest stands second, so the first tap belongs there, and the digits go
// out in the order of Positions.
test('three digits approve a request, and the login goes on when nothing else waits', async () => {
  await open({ [APPROVE]: ok({ UpdatedActiveMessageCount: 0 }) })
  await shows('.SecureMessage')
  expect(display.currentView!.element.querySelector('img')).toBeNull()
  await approve()
  await reads('Thank you')
  // The order counts as well.
  expect(JSON.stringify(encrypted)).toBe(
    JSON.stringify([
      { deviceGuid: 'guid', serverCanary: 'tweet' },
      {
        SubmittedPassNumberDigits: [56, 55, 57],
        ServerCanary: 'tweet',
        DeviceGuid: '{guid}',
        AuthenticationRequestId: 'r1',
      },
    ]),
  )
  // With a count of 0 and no login yet, closing leads through goToLogin, which stores the fetched
  // factors before the next stage opens.
  tap('Close this message')
  await vi.waitFor(() => expect(happened.at(-1)).toBe('next stage'))
  expect(session.get('LoginOrEnrolmentSignedData')).toMatchObject({ PassnumberMethodAvailable: true })
})

// Shows the rule of conclude from outside: 1 and null both ask for the next request, and 0 alone
// opens the list.
test.each<[string, number | null, StateName, string]>([
  ['another one waits', 1, 'AccountsSeen', '> secureMessage/next'],
  ['nobody says whether another one waits', null, 'AccountsSeen', '> secureMessage/next'],
  ['nothing waits any more', 0, 'AccountsSeen', '> secureMessage/manage/noActive'],
])('after a refusal, when %s', async (_, UpdatedActiveMessageCount, state, expected) => {
  await open({ [REJECT]: ok({ UpdatedActiveMessageCount }) }, state)
  await shows('.SecureMessage')
  tap('No')
  await reads('Card blocked')
  // Emptied in place and not replaced, because the simulated phone goes on writing to this same
  // array.
  happened.length = 0
  tap('Close this message')
  await vi.waitFor(() => expect(happened).toContain(expected))
})

test('a request that waits is not passed over because it did not come at once', async () => {
  await open({ [REJECT]: ok({ UpdatedActiveMessageCount: 1 }) }, 'AccountsSeen')
  await shows('.SecureMessage')
  tap('No')
  await reads('Card blocked')
  const { exec } = window.nativeBridge!
  window.nativeBridge!.exec = (name, action, values, success, failure) => {
    // Lets every other call through. The first one for NEXT puts the former exec back and fails
    // with status 500, so the second try gets its normal answer.
    if (!String(values[1]).endsWith(NEXT)) return exec(name, action, values, success, failure)
    window.nativeBridge!.exec = exec
    failure?.({ status: 500 } as never)
  }
  tap('Close this message')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  // The ending is still on the screen, since explain finds the former request and doesn't
  // redirect. Closing it again asks once more, because isMoreWaiting is still true.
  await reads('Card blocked')
  tap('Close this message')
  await reads('Is this you?')
})

// M530 sets isMoreWaiting whatever the session, so closing asks for the next request in every row.
// An answer with Status 7 and no id means that none is left, while one without data says nothing
// and ends in techError.
test.each<[string, Envelope, StateName, string]>([
  ['another one waits', ok({ ...request, RequestId: 'r2' }), 'AccountsSeen', '> secureMessage/show'],
  ['nothing waits', ok({ Status: 7 }), 'AccountsSeen', '> secureMessage/manage/noActive'],
  ['nothing waits before the login', ok({ Status: 7 }), 'LoggedInWithGuid', 'next stage'],
  ['nobody says whether one waits', { Success: true }, 'AccountsSeen', '> secureMessage/techError'],
])('it was too late for a request: the service is asked for the next, and %s', async (_, next, state, expected) => {
  const service: Record<string, Envelope> = { [APPROVE]: refused('M530') }
  await open(service, state)
  await approve()
  await reads('Close this message')
  // Exchanged only after the approval has failed, so that the first fetch still brings the default
  // request and this answers the second.
  service[NEXT] = next
  happened.length = 0
  tap('Close this message')
  await vi.waitFor(() => expect(steps(happened).at(-1)).toBe(expected))
})

// These rows fail at the first fetch, before any request is held. In the last one the error brings
// no redirect of its own, so explain adds the one to techError.
test.each<[string, Record<string, Envelope>, string]>([
  ['a type without words', { [NEXT]: ok({ ...request, MessageType: 'Other' }) }, '> secureMessage/techError'],
  ['a phone that is not known any more', { [NEXT]: refused('M033') }, '> message/M033'],
  ['a lock', { [NEXT]: refused('M511', { ChannelLockDuration: 31 }) }, '> message/M511/30'],
  ['a dialog, with an empty screen behind it', { [NEXT]: refused('M009') }, '> secureMessage/techError'],
])('%s: there is nothing to approve', async (_, service, expected) => {
  await open(service)
  await vi.waitFor(() => expect(steps(happened)).toContain(expected))
})

// M234 has no case in onFailure, so PassnumberLocked decides there. The other two are settled by
// their code.
test.each<[string, Envelope, string]>([
  ['the passnumber is locked', refused('M234', { PassnumberLocked: true }), '> secureMessage/passnumberBlocked'],
  ['that was the last try', refused('M524', { UpdatedActiveMessageCount: 1 }), '> secureMessage/authFailed'],
  ['the service has trouble', refused('M518'), '> secureMessage/techError'],
])('wrong digits: %s', async (_, answer, expected) => {
  await open({ [APPROVE]: answer })
  await approve()
  await vi.waitFor(() => expect(steps(happened)).toContain(expected))
})

test('who says that it was not them is not sent back to the shop when that fails', async () => {
  // M001 is none of the codes that refuse hands to onFailure, so after No it ends in M901 and not
  // in techError.
  await open({ [REJECT]: refused('M001') }, 'AccountsSeen')
  await shows('.SecureMessage')
  tap('No')
  await reads("We're not sure that your answer reached us")
})

test('while a refusal may still be on its way, no other request is shown that it could refuse', async () => {
  // REJECT gets no answer here, so the refusal fails without the service having said whether it
  // took effect.
  await open({}, 'AccountsSeen')
  await shows('.SecureMessage')
  tap('No')
  await vi.waitFor(() => expect(steps(happened)).toContain('> message/M901/d/http-technical-problem'))
  // The first request was fetched through NEXT as well, and that entry has to go, or the last
  // check would find it.
  happened.length = 0
  Navigation.redirectTo('secureMessage/next', { refreshController: true })
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  expect(happened.join()).not.toContain(NEXT)
})

// The third value is the last step expected. Without expired messages the list isn't asked for, so
// COUNTS stays last; in the last row EXPIRED has no answer, and the error shows. A null means that
// the member is sent on to the request and no list is checked.
test.each<[string, Record<string, Envelope>, string, boolean | null]>([
  ['one waits', { [COUNTS]: ok({ ActiveMessageCount: 1, ExpiredMessageCount: 3 }) }, '> secureMessage/next', null],
  ['nothing waits', { [COUNTS]: ok({ ActiveMessageCount: 0, ExpiredMessageCount: 0 }) }, COUNTS, false],
  ['the missed ones fail', { [COUNTS]: ok({ ActiveMessageCount: 0, ExpiredMessageCount: 3 }) }, EXPIRED, true],
])('looking for messages when %s', async (_, service, last, showExpired) => {
  happened = await playPhone({ state: 'AccountsSeen', service })
  enter(SecureMessageManagementController, 'secureMessage/manage')
  await vi.waitFor(() => expect(steps(happened).at(-1)).toContain(last))
  if (showExpired === null) return
  await shows('VerificationMessages')
  await vi.waitFor(() => expect(display.currentView!.viewModel.values).toMatchObject({ showExpired }))
})

test.each([
  [true, '> secureMessage/authFailed'],
  [false, 'Dialogs.alert'],
])('a phone that locks itself has used up the last try: %s', async (ProcessFailed, expected) => {
  // Signing fails with this lock, upon which reportLock asks the service. ProcessFailed true leads
  // to authFailed, and false lets tell show its dialog. BiometricsMethodAvailable has to be true
  // in the request, or biometrics wouldn't be offered at all.
  const locks = Object.assign(new Error(), { Action: 'Locked', NativeCode: 1, Message: 'No' })
  const answers = { 'Biometry.enabled': true, 'Biometry.sign': locks }
  const service = {
    [NEXT]: ok({ ...request, BiometricsMethodAvailable: true }),
    [LOCKED]: ok({ ActiveAuthRequestCount: 0, ProcessFailed }),
  }
  await open(service, 'LoggedInWithGuid', answers)
  await shows('.SecureMessage')
  tap('Yes')
  await vi.waitFor(() => expect(happened).toContain(expected))
})
