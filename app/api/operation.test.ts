/*
 * Drives the operation builders and Memory without a network: playService collects requests in
 * sent, and each test answers or fails them by hand, in the order it needs. A request that needn't
 * wait is in sent as soon as its call returns, so many checks follow without an await. The later
 * tests share one Memory between two choices and a change, to see what is made again and what has
 * to wait after a lost answer.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { ApiIndicator, Failures } from '#framework/external'
import { CallCancelled, codeOf } from '#framework/requests/failure'
import { playService, type SentRequest } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { SavingsGoalModel, SetSavingsGoalModel } from '#model/accounts/savings-goal'
import { type LetsOn, Memory, wasNeverSent } from './memory'
import { form, kept, list, load, loadIfAny, noFields, send } from './operation'

/**
 * Shared by the whole file, while its kept answer lives in the session.
 */
const goals = kept(list('Accounts/SavingsGoal/GetAllSavingsGoal', SavingsGoalModel))
const setGoal = send('Accounts/SavingsGoal/SetSavingsGoal', SetSavingsGoalModel, {
  answer: SavingsGoalModel,
  indicator: 'Saving...',
  finally: goals.clear,
})

let sent: SentRequest[]
beforeEach(() => {
  // Forgets that answer. Otherwise goals() would send nothing in a later test, and there would be
  // no request to answer.
  session.set('apiInstanceMap', null)
  sent = playService()
})
/**
 * Answers the newest request, so the order of calls matters where several are open.
 */
const answerLast = (Data?: unknown) => sent.at(-1)?.answer({ Success: true, Data })

test('a row sends its fields under their wire names and reads its record', async () => {
  const getGoal = load('Accounts/SavingsGoal/GetSavingsGoal', SavingsGoalModel, (accountIndex: number) => ({
    accountIndex,
  }))
  const goal = getGoal(3)
  // paramCount is the number of fields that follow, here one.
  expect(sent[0]).toMatchObject({ path: 'Accounts/SavingsGoal/GetSavingsGoal', body: 'paramCount=1&accountIndex=3' })
  answerLast({ AccountIndex: 3, GoalName: 'Holiday' })
  expect((await goal).GoalName).toBe('Holiday')
})

test('an answer without data has failed, unless there may be none, or it can only mean that all is done', async () => {
  const url = 'Accounts/SavingsGoal/GetSavingsGoal'
  Object.assign(Failures, { show: vi.fn() })
  const answer = SavingsGoalModel
  // Five ways to take the same null: load and setGoal turn it into a failure, inDoubt turns that
  // failure into a message, loadIfAny hands on the null, and mayBeEmpty makes an empty record.
  const [needed, told, doubted, possible, done] = [
    load(url, answer)(),
    setGoal({}),
    form(url, noFields, { answer, inDoubt: true })(),
    loadIfAny(url, answer)(),
    form(url, noFields, { answer, mayBeEmpty: true })(),
  ]
  for (const request of sent) request.answer({ Success: true, Data: null })
  await expect(needed).rejects.toMatchObject({ errorCode: 'M001' })
  await expect(told).rejects.toMatchObject({ errorCode: 'M001' })
  await expect(doubted).rejects.toBeInstanceOf(CallCancelled)
  // With inDoubt set to true a logged-in member gets M007. The second argument is the description
  // of the failure behind it.
  expect(Failures.show).toHaveBeenCalledExactlyOnceWith('M007', 'http-technical-problem')
  expect(await possible).toBeNull()
  expect(await done).toEqual(new SavingsGoalModel())
})

test("a record is sent as the caller's own or made from its values", () => {
  const values = { AccountIndex: 3, GoalName: 'Holiday' }
  setGoal(values)
  // A record goes out as it is, while plain values are first put into a new one; the bodies must
  // not differ.
  setGoal(new SetSavingsGoalModel(values))
  expect(sent[0]?.body).toContain('"GoalName":"Holiday"')
  expect(sent[0]?.body).toBe(sent[1]?.body)
})

test('the indicator is the one of the row, of the call, or none', () => {
  const apiIndicate = vi.fn()
  Object.assign(ApiIndicator, { apiIndicate })
  goals()
  setGoal({})
  // The options of a call are spread over the row's settings, so this false wins over 'Saving...'.
  setGoal({}, { indicator: false })
  form('Security/Logout/Logout', noFields, { indicator: false })()
  // Four calls, but two texts: goals() names none and gets the usual one, and false silences the
  // last two.
  expect(apiIndicate.mock.calls).toEqual([['Loading...'], ['Saving...']])
})

test('a change forgets what was kept, even when it fails', async () => {
  const first = goals()
  answerLast([{ AccountIndex: 3 }])
  await first
  const change = setGoal({})
  // Without inDoubt the failure keeps its own code, M005.
  sent.at(-1)?.fail({ timedout: true })
  await expect(change).rejects.toMatchObject({ errorCode: 'M005' })
  // Sends a request only because the failed change ran goals.clear as its finally.
  goals()
  expect(sent.map(({ path }) => path.split('/').pop())).toEqual([
    'GetAllSavingsGoal',
    'SetSavingsGoal',
    'GetAllSavingsGoal',
  ])
})

test('readers share the records of a kept list, but not its order', async () => {
  const first = goals()
  answerLast([{ AccountIndex: 3 }, { AccountIndex: 7 }])
  // Taken out before the list is reversed. The next reader must find the same object in first
  // place, which shows that the records are shared and the arrays are copies.
  const [three] = await first
  ;(await first).reverse()
  expect((await goals())[0]).toBe(three)
})

const SAVE = 'Accounts/SavingsGoal/SetSavingsGoal'
/**
 * In the journeys below this path chooses, REFINE adds to the choice and SAVE makes the change, so
 * each can be told apart by its last part.
 */
const CHOOSE = 'Accounts/SavingsGoal/GetSavingsGoal'

// The last column is the code shown to the member. It is null for a refusal, since then it is
// certain that nothing was done and the failure passes through with its own code.
test.each<[string, doubt: true | 'M418', lost: (request: SentRequest) => void, told: string | null]>([
  ['times out', true, (request) => request.fail({ timedout: true }), 'M007'],
  ['breaks off', true, (request) => request.fail({ status: 503 }), 'M007'],
  ["can't be read", 'M418', (request) => request.answer({}, { responseText: '{"Succ' }), 'M418'],
  ['is a refusal', true, (request) => request.answer({ ErrorCode: 'M284' }), null],
])('when the answer to a change %s, its operation knows what to say', async (_, inDoubt, lose, told) => {
  // Fills the kept list, so that there is something to forget.
  const first = goals()
  answerLast([{ AccountIndex: 3 }])
  await first
  const show = vi.fn()
  Object.assign(Failures, { show })
  // Has no finally that clears goals: if they are forgotten, it is because doubt outdates the kept
  // answers.
  const change = form(SAVE, noFields, { inDoubt })()
  lose(sent.at(-1)!)
  if (told) await expect(change).rejects.toBeInstanceOf(CallCancelled)
  else await expect(change).rejects.toMatchObject({ errorCode: 'M284' })
  expect(show.mock.calls.map(([code]) => code)).toEqual(told ? [told] : [])
  // A refusal leaves the kept list at hand; any doubt drops it.
  expect(goals.atHand() === null).toBe(told !== null)
})

const REFINE = 'Accounts/SavingsGoal/GetAllSavingsGoal'
/**
 * Empties sent as it reads, so that later places count from 0 again. The body
 * paramCount=1&account=2 gives 'GetSavingsGoal account=2'.
 */
const asked = () => sent.splice(0).map(({ path, body }) => `${path.split('/').pop()} ${body.split('&')[1] ?? ''}`)

/** An account is chosen, and then who pays, before a change that names neither. */
function journeyWith(settings?: Parameters<typeof form>[2]) {
  // A new Memory for each journey, because what is kept in the session is kept per Memory.
  const goesBy = new Memory()
  // Having both chooses and goesBy makes refine add to the choice instead of replacing it. With
  // goesBy alone, save is the one that has doubtful choices made again first.
  return {
    choose: form(CHOOSE, (account: number) => ({ account }), { chooses: goesBy }),
    refine: form(REFINE, (payer: number) => ({ payer }), { chooses: goesBy, goesBy }),
    save: form(SAVE, (limit: number) => ({ limit }), { ...settings, goesBy }),
  }
}

async function answered(call: Promise<unknown>): Promise<void> {
  sent.at(-1)!.answer({ Success: true })
  // Memory listens to the same promise and did so first, so the choice has been noted by the time
  // this returns.
  await call
}

test('of two choices made at once the newer one counts, and is made again', async () => {
  const { choose, save } = journeyWith()
  // The second sets out while the first is still open, which alone makes the Memory unsure.
  const both = Promise.all([choose(1), choose(2)])
  // Answered in reverse. Choices are sorted by when they were made, so account 2 still replaces
  // account 1, although 1 was answered last.
  sent[1]!.answer({ Success: true })
  sent[0]!.answer({ Success: true })
  await both
  // Clears away the two requests already made.
  asked()
  save(100)
  // The choice goes out first, and save(100) waits for its answer.
  expect(asked()).toEqual(['GetSavingsGoal account=2'])
})

test('what goes by choices makes them again, once, when the answer to an earlier one was lost', async () => {
  const { choose, refine, save } = journeyWith()
  const next = async (place: number) => {
    // Choices are made again one after the other, so the second request appears only once the
    // first answer has been taken in.
    await vi.waitFor(() => expect(sent).toHaveLength(place + 1))
    return sent[place]!
  }
  await answered(choose(2))
  await answered(refine(3))
  // Its answer is lost, so payer 4 is never noted as a choice. Payer 3, the last one answered, is
  // what gets made again.
  const lost = refine(4)
  sent.at(-1)!.fail({ timedout: true })
  await expect(lost).rejects.toMatchObject({ errorCode: 'M005' })
  asked()

  const again = ['GetSavingsGoal account=2', 'GetAllSavingsGoal payer=3']
  // Two ways for the second step to fail. The refusal counts as well, because the service had
  // accepted this choice before.
  for (const fail of [
    (request: SentRequest) => request.fail({ timedout: true }),
    // The earlier choice may hold now.
    (request: SentRequest) => request.answer({ ErrorCode: 'M284' }),
  ]) {
    const failed = save(100)
    sent[0]!.answer({ Success: true })
    fail(await next(1))
    // The change itself never left, which a caller can tell by wasNeverSent.
    await expect(failed).rejects.toSatisfy(wasNeverSent)
    // Both choices each time: a failed attempt puts the old list back, so the next begins at the
    // start.
    expect(asked()).toEqual(again)
  }

  save(100)
  // The third attempt gets through: two choices, then the change.
  for (const place of [0, 1, 2]) (await next(place)).answer({ Success: true })
  // Goes out at once, as the choices hold again.
  save(200)
  expect(asked()).toEqual([...again, 'SetSavingsGoal limit=100', 'SetSavingsGoal limit=200'])
})

type Next = 'another choice' | 'the same choice' | 'another change' | 'the same change'

const all: Next[] = ['another choice', 'the same choice', 'another change', 'the same change']

// The last column names what is turned away with M904. Undefined falls back to 'sameChoice', where
// just another choice waits. An answer from the service, even a 500, lifts the wait except for
// 'nobody'.
test.each<[LetsOn | undefined, lost: 'on its way' | 'by the service' | 'before it set out', waits: Next[]]>([
  [undefined, 'on its way', ['another choice']],
  ['sameChange', 'on its way', ['another choice', 'another change']],
  ['nobody', 'on its way', all],
  ['everybody', 'on its way', []],
  ['sameChange', 'by the service', []],
  ['nobody', 'by the service', all],
  ['nobody', 'before it set out', []],
])('where a change that lets on %s was lost %s, only what it could meet waits', async (letsOn, lost, waits) => {
  // Only the clock is replaced, so promises and timers run as usual.
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const { choose, save } = journeyWith({ letsOn })
  await answered(choose(1))
  // Offline just while save is called, which marks the change as one that never set out. The
  // failure given below is the same as for one that was on its way.
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(lost !== 'before it set out')
  const change = save(100)
  online.mockRestore()
  sent.at(-1)!.fail(lost === 'by the service' ? { status: 500 } : { noconnectivity: true })
  await expect(change).rejects.toHaveProperty('errorCode')

  // Tried in this order, with another choice last: once answered, it would become the choice that
  // the lost change is compared with. A success doesn't clear the loss, so one loss serves all
  // four.
  const begin: Record<Next, () => Promise<unknown>> = {
    'the same change': () => save(100),
    'another change': () => save(200),
    'the same choice': () => choose(1),
    'another choice': () => choose(2),
  }
  const waiting: unknown[] = []
  for (const [next, call] of Object.entries(begin)) {
    const { length } = sent
    const begun = call()
    // A call that was let on has added a request. One that has to wait added none and is rejected.
    if (sent.length > length) await answered(begun)
    else waiting.push(next, await begun.catch(codeOf))
  }
  // Sorting mixes names and codes, but the same way on both sides, so one M904 is still needed for
  // each name.
  expect(waiting.sort()).toEqual(waits.flatMap((next) => [next, 'M904']).sort())

  // Just past LATE, which is 120,000 ms. From then on even 'nobody' lets another choice through.
  vi.advanceTimersByTime(121_000)
  await answered(choose(2))
})
