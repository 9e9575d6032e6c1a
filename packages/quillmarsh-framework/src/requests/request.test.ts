/*
 * Runs whole requests through APIFactory against the phone that playService plays, from the body
 * that goes out to the value or failure that comes back. Requests land in `sent` in the order they
 * leave, and a test answers them by position, so the order of calls within a test decides which
 * index belongs to which. The session, the challenge models and the native stubs are shared by the
 * tests, which overwrite them freely and rely on the reset before each one.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { dateTime, integer, listOf, record, text } from '#screen/record'
import { ApiIndicator, Authentication, type NativeResponse } from '../external'
import { session } from '../session'
import { API, type ChallengeDetails } from './challenge'
import type { RequestConfig } from './envelope'
import { APIFactory } from './factory'
import { CallCancelled } from './failure'
import { playService, type SentRequest } from './fixture'
import type { FormFields } from './transport'

class GoalModel extends record('Test.GoalModel', { AccountIndex: integer, GoalName: text }, 'AccountIndex') {}
class PlanModel extends record('Test.PlanModel', { Until: dateTime, Goals: listOf(() => GoalModel) }) {}
class CardReaderChallenge extends record('Test.CardReaderChallenge', { Number: text }) {}
class StrongChallenge extends record('Test.StrongChallenge', { Digits: text }) {}

const holiday = { AccountIndex: 3, GoalName: 'Holiday' }

let sent: SentRequest[]
// With the map gone, create() starts a new one; otherwise an answer kept by one test would serve
// the next, and nothing would be sent. playService also puts back the web root and the stubs that
// tests replace, and the models return because one test sets one to null.
beforeEach(() => {
  session.set('apiInstanceMap', null)
  sent = playService()
  API.ChallengeModel = CardReaderChallenge
  API.ScaChallengeModel = StrongChallenge
})

/**
 * Passes no expiry, so each call makes a request of its own and two equal ones give two entries in
 * `sent`.
 */
const ask = (config: Partial<RequestConfig> = {}) => APIFactory.create({ url: 'Goals/Get', ...config }).request()

describe('what is sent', () => {
  // The count is of the pairs written, not of the fields: two ids and one c make 3, and a null
  // still counts as one with nothing behind its "=". Months start at 0 in a Date, so 5 is June,
  // and the day goes out in local time without an offset.
  test.each<[string, FormFields, string]>([
    ['no fields', {}, 'paramCount=0'],
    ['plain fields', { a: 1, b: false }, 'paramCount=2&a=1&b=false'],
    ['a list, each element counted', { ids: [4, 7], c: 'x' }, 'paramCount=3&ids=4&ids=7&c=x'],
    ['an absent value', { sessionId: null }, 'paramCount=1&sessionId='],
    ['a summer day', { day: new Date(2026, 5, 1) }, 'paramCount=1&day=2026-06-01T00%3A00%3A00'],
    ['what would break the body', { 'a&b': 'Tom & Ann=1' }, 'paramCount=1&a%26b=Tom%20%26%20Ann%3D1'],
  ])('%s', (_, data, body) => {
    // Nobody answers here. The request is in `sent` as soon as the call returns, so there is
    // nothing to wait for.
    ask({ data })
    expect(sent[0]).toMatchObject({ path: 'Goals/Get', body, contentType: 'application/x-www-form-urlencoded' })
  })

  test('a record travels as JSON, with the records inside it', () => {
    ask({ data: new PlanModel({ Until: new Date(2026, 5, 1), Goals: [new GoalModel(holiday)] }) })
    expect(sent[0]?.contentType).toBe('application/json')
    expect(JSON.parse(sent[0]!.body)).toEqual({ Until: '2026-06-01T00:00:00', Goals: [holiday] })
  })

  test('the service learns which phone and application ask', () => {
    ask()
    // The first five parts come from the stubs in playService. The screen size does not, so it
    // depends on the environment the tests run in.
    expect(sent[0]?.clientContext).toBe('Maker One|iOS|17.2|Quillmarsh|8.1|390x844')
  })

  test('without a web root nothing leaves the phone', async () => {
    APIFactory.setWebRoot('')
    await expect(ask()).rejects.toThrow('Not an address of the service')
    expect(sent).toEqual([])
  })
})

describe('what an answer gives', () => {
  // The last case leaves `none` unset, so a missing list reads as null; only 'answer' would turn
  // it into an empty list.
  test.each<[string, Partial<RequestConfig>, unknown, unknown]>([
    ['a record', { model: GoalModel }, holiday, new GoalModel(holiday)],
    ['no record without data', { model: GoalModel }, undefined, null],
    ['a list of records', { store: GoalModel }, [holiday], [new GoalModel(holiday)]],
    ['no list without data', { store: GoalModel }, null, null],
  ])('%s', async (_, config, Data, result) => {
    const answer = ask(config)
    sent[0]?.answer({ Success: true, Data })
    expect(await answer).toEqual(result)
  })

  test('the raw reply, with the signature over its text', async () => {
    const answer = ask()
    // The header is written in capitals here while readAnswer asks for it in lower case, so the
    // lookup must not depend on case.
    sent[0]?.answer({ Success: true, Data: 5 }, { headers: { 'Content-Signature': 's1' } })
    expect(await answer).toEqual({ data: 5, responseText: '{"Success":true,"Data":5}', signature: 's1' })
  })

  test("a member's own words are no page of the firewall", async () => {
    // Both names hold phrases of the firewall's page, as in rejectPage below, yet arrive inside
    // proper JSON and must come through as two records.
    const accounts = [{ GoalName: 'Request Rejected' }, { GoalName: 'Your support ID is: 1' }]
    const answer = ask({ store: GoalModel })
    sent[0]?.answer({ Success: true, Data: accounts })
    expect(await answer).toHaveLength(2)
  })

  test("the server's time is kept, however its header is written", async () => {
    const answer = ask()
    sent[0]?.answer({ Success: true }, { headers: { 'Server-Timestamp': '2026-03-05T10:00:00' } })
    await answer
    expect(session.getLastServerResponseTimestamp()).toEqual(new Date(2026, 2, 5, 10))
  })
})

describe('failures', () => {
  type Session = 'member' | 'consent'
  // In order: the name, how the phone responds, the kind of session, whether the member is logged
  // in, and the fields the failure must have.
  type Case = [string, (request: SentRequest) => void, Session, boolean, object]

  // The response is spread last, so a responseText given there replaces the body.
  const refuse =
    (response: NativeResponse, body: object = {}) =>
    (request: SentRequest) =>
      request.fail({ responseText: JSON.stringify(body), ...response })
  const coded = (errorCode: string, description = 'gateway-returned-error') => ({ errorCode, description })
  const rejectPage = 'Request Rejected<br>Your support ID is: 42'

  // Status failures take their code from the pair for the kind of session: TechnicalProblem gives
  // a member M001 once logged in and M011 before, a consent CM026 and CM102. A 503 is decided
  // before the envelope is read, so its M033 and its challenge count for nothing and M032 comes
  // out.
  test.each<Case>([
    ['a code with success', (r) => r.answer({ Success: true, ErrorCode: 'M208' }), 'member', true, coded('M208')],
    ['a refusal with a code', (r) => r.answer({ ErrorCode: 'M033' }), 'member', true, coded('M033')],
    ['403 with a code', refuse({ status: 403 }, { ErrorCode: 'M033' }), 'member', true, coded('M033')],
    ['403 without', refuse({ status: 403, responseText: '' }), 'member', true, coded('M037', 'http-session-lost')],
    ['a refusal without a code', (r) => r.answer({}), 'member', true, coded('M001', 'http-technical-problem')],
    ['the same before login', (r) => r.answer({}), 'member', false, coded('M011', 'http-technical-problem')],
    ['the same in a consent', (r) => r.answer({}), 'consent', true, coded('CM026', 'http-technical-problem')],
    ['and before its login', (r) => r.answer({}), 'consent', false, coded('CM102', 'http-technical-problem')],
    [
      'no challenge in it',
      (r) => r.answer({ Challenge: null }),
      'member',
      true,
      { responseStatus: 'TechnicalProblem' },
    ],
    [
      'the firewall',
      (r) => r.answer({}, { responseText: rejectPage }),
      'member',
      true,
      coded('M001', 'http-technical-problem'),
    ],
    [
      'half an answer',
      (r) => r.answer({}, { responseText: '{"Success":true,"Data":{"AccountNumber":"1234' }),
      'member',
      true,
      coded('M001', 'http-technical-problem'),
    ],
    ['a time-out', refuse({ timedout: true }), 'member', true, coded('M005', 'http-timed-out')],
    ['a time-out before login', refuse({ timedout: true }), 'member', false, coded('M040', 'http-timed-out')],
    ['a time-out in a consent', refuse({ timedout: true }), 'consent', false, coded('CM093', 'http-timed-out')],
    ['no network', refuse({ noconnectivity: true }), 'member', true, coded('M009', 'http-no-internet')],
    [
      '503, whatever it says',
      refuse({ status: 503 }, { ErrorCode: 'M033', Challenge: {} }),
      'member',
      true,
      coded('M032', 'http-throttled'),
    ],
  ])('%s', async (_, respond, kind, loggedIn, failure) => {
    const answer = ask({ model: GoalModel })
    // Must come before the response: statusFailure asks Authentication at the moment it builds the
    // failure, not when the request goes out.
    Object.assign(Authentication, { isConsentSession: () => kind === 'consent', isLoggedIn: () => loggedIn })
    respond(sent[0]!)
    await expect(answer).rejects.toMatchObject(failure)
  })

  // With Success the data is read into the model before the code is thrown, so a record comes
  // along. Without it, generateErrorObject passes the data on as plain JSON.
  test('a coded failure brings what the service sent along, done or not', async () => {
    const [done, refused] = [ask({ model: GoalModel }), ask({ model: GoalModel })]
    sent[0]?.answer({ Success: true, ErrorCode: 'M208', Data: holiday })
    sent[1]?.answer({ ErrorCode: 'M491', Data: { ChannelLockDuration: 30 } })
    await expect(done).rejects.toMatchObject({ responseData: new GoalModel(holiday) })
    await expect(refused).rejects.toMatchObject({ responseData: { ChannelLockDuration: 30 } })
  })
})

test('after the end of a session nothing is sent, nothing follows from an answer, and the indicator is gone', async () => {
  const apiReturned = vi.spyOn(ApiIndicator, 'apiReturned')
  const settled = vi.fn()
  // The same spy takes both outcomes, so it stays uncalled only if these calls neither resolve nor
  // reject.
  for (const answer of [ask(), ask()]) answer.then(settled, settled)
  const kept = APIFactory.create({ url: 'Biometrics/Activate', outlivesSession: true }).request()
  // Held here and put back at the end, because later tests use the same session.
  const before = Reflect.get(session, 'entries')
  session.clear()
  sent[0]?.answer({ Success: true })
  sent[1]?.fail({ timedout: true })
  ask().then(settled, settled)
  sent[2]?.answer({ Success: true, Data: 'for the phone' })
  expect(await kept).toMatchObject({ data: 'for the phone' })
  // Four calls showed the indicator: two plain ones, the one that outlives the session, and the
  // one made after its end. That last one is cancelled before it is posted, so only three were
  // sent.
  await vi.waitFor(() => expect(apiReturned).toHaveBeenCalledTimes(4))
  expect(sent).toHaveLength(3)
  expect(settled).not.toHaveBeenCalled()
  Object.assign(session, { entries: before })
})

describe('kept answers', () => {
  // The expiry is no part of the key under which requests are shared, so goals(30_000) and goals()
  // are one request, and whichever comes first in a test sets the expiry.
  const goals = (expiry: number | null = null) =>
    APIFactory.create<GoalModel[]>({ url: 'Goals/All', store: GoalModel }, expiry)
  const answerLast = () => sent.at(-1)?.answer({ Success: true, Data: [holiday] })

  test('one load answers everybody until it expires', async () => {
    // Only Date is faked, so promises and timers run on. The clock stands still between the steps,
    // which makes the limit exact: at 29,999 ms the answer is still kept, and one more millisecond
    // sends a second request.
    vi.useFakeTimers({ toFake: ['Date'] })
    const [first, second] = [goals(30_000).get(), goals().get()]
    answerLast()
    expect(await first).toBe(await second)
    vi.setSystemTime(Date.now() + 29_999)
    expect(await goals().get()).toBe(await first)
    expect(sent).toHaveLength(1)
    vi.setSystemTime(Date.now() + 1)
    goals().get()
    expect(sent).toHaveLength(2)
    vi.useRealTimers()
  })

  test('who wants it fresh gets it fresh, and a failed load leaves the answer there was', async () => {
    const first = goals().get()
    answerLast()
    await first
    // Zero accepts no kept answer, however new, so a second request goes out.
    const fresh = goals().get(0)
    sent[1]?.fail({ timedout: true })
    await expect(fresh).rejects.toMatchObject({ errorCode: 'M005' })
    expect(await goals().get()).toBe(await first)
  })

  test('clearing drops the waiters, and a late answer is not kept', async () => {
    const dropped = goals().get()
    goals().clear()
    await expect(dropped).rejects.toBeInstanceOf(CallCancelled)
    const next = goals().get()
    // The late answer is empty and the new one has one goal, so a length of 0 at the end would
    // show that the dropped load had been kept.
    sent[0]?.answer({ Success: true, Data: [] })
    sent[1]?.answer({ Success: true, Data: [holiday] })
    expect(await next).toHaveLength(1)
    expect(await goals().get()).toHaveLength(1)
  })

  test('a preload is unseen and never fails', async () => {
    const indicate = vi.spyOn(ApiIndicator, 'apiIndicate')
    const failing = goals().preload()
    sent[0]?.fail({ timedout: true })
    // This would throw if the preload passed its failure on.
    await failing
    expect(indicate).not.toHaveBeenCalled()
  })

  test('only what can be kept is shared, so that no credential stays behind', () => {
    const login = { url: 'Login', data: { RsaEncryptedBlock: 'secret' } }
    const asRecord = { url: 'Login', data: new GoalModel(holiday) }
    expect(APIFactory.create(login)).not.toBe(APIFactory.create(login))
    // An expiry alone is not enough: create() never shares a request whose data is a record.
    expect(APIFactory.create(asRecord, null)).not.toBe(APIFactory.create(asRecord, null))
    expect(goals()).toBe(goals(30_000))
  })
})

// passChallenge remembers the open challenge outside the session, and no reset clears it. Each
// test here that opens one must end it, or the challenges of later tests queue behind it and their
// event never fires.
describe('challenges', () => {
  // Listens for one event only. Calling it right after answer() is early enough, since the call
  // goes on from its reply in a later microtask.
  const challenged = () =>
    new Promise<ChallengeDetails>((resolve) => APIFactory.on('apiChallenge', resolve, { once: true }))

  test("the answer's result settles the waiting call as its own", async () => {
    const onChallenged = vi.fn()
    const request = APIFactory.create<GoalModel>({ url: 'Goals/Set', model: GoalModel, data: new GoalModel(holiday) })
    const waiting = request.request({ onChallenged })
    sent[0]?.answer({ ScaChallenge: { Digits: '135' } })
    const { challenge, scaChallenge, paramMapper, success } = await challenged()
    expect([challenge, scaChallenge]).toEqual([null, new StrongChallenge({ Digits: '135' })])
    expect(onChallenged).toHaveBeenCalled()

    // paramMapper lays the new url and data over the waiting call's config, so the model stays and
    // the proof's own answer is read as a GoalModel.
    const answer = APIFactory.create(paramMapper({ url: 'Challenge/Answer', data: { code: 7 } })).request()
    expect(sent[1]).toMatchObject({ path: 'Challenge/Answer', body: 'paramCount=1&code=7' })
    sent[1]?.answer({ Success: true, Data: holiday })
    success(await answer)
    expect(await waiting).toEqual(new GoalModel(holiday))
  })

  test('a call that waits for the member holds no indicator, nor does one that joins it', async () => {
    let shown = 0
    // Counts the indicators up and down, so 0 means that none is left while both calls are still
    // unsettled.
    Object.assign(ApiIndicator, { apiIndicate: () => (shown += 1), apiReturned: () => (shown -= 1) })
    const goal = APIFactory.create({ url: 'Goals/Get', model: GoalModel }, null)
    const waiting = [goal.get()]
    expect(shown).toBe(1)
    sent[0]?.answer({ Challenge: {} })
    const { cancelled } = await challenged()
    // The expiry of null makes this a shared request, so the second get() joins the parked call
    // instead of sending again, and one cancel rejects both.
    waiting.push(goal.get())
    await vi.waitFor(() => expect(shown).toBe(0))
    cancelled()
    for (const call of waiting) await expect(call).rejects.toBe(API.ChallengeCancelled)
    expect(sent).toHaveLength(1)
  })

  test('a challenge that failed rejects with its own value', async () => {
    const waiting = ask()
    sent[0]?.answer({ Challenge: {} })
    const { failed } = await challenged()
    failed()
    // Checked by identity, since that is how callers tell the two outcomes apart.
    await expect(waiting).rejects.toBe(API.ChallengeFailed)
  })

  test('a session without strong authentication fails instead of waiting for ever', async () => {
    // Without a model challengeIn finds nothing to wait for, so the failure is thrown as it is,
    // with the raw challenge still in it. The reply had no code, hence M001.
    API.ScaChallengeModel = null
    const answer = ask()
    sent[0]?.answer({ ScaChallenge: { Digits: '135' } })
    await expect(answer).rejects.toMatchObject({ errorCode: 'M001', scaChallenge: { Digits: '135' } })
  })
})
