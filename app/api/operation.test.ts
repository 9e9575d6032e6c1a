import { beforeEach, expect, test, vi } from 'vitest'
import { ApiIndicator } from '#framework/external'
import { playService, type SentRequest } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { SavingsGoalModel, SetSavingsGoalModel } from '#model/accounts/savings-goal'
import { form, kept, list, load, loadIfAny, noFields, send } from './operation'

const goals = kept(list('Accounts/SavingsGoal/GetAllSavingsGoal', SavingsGoalModel))
const setGoal = send('Accounts/SavingsGoal/SetSavingsGoal', SetSavingsGoalModel, {
  answer: SavingsGoalModel,
  indicator: 'Saving...',
  finally: goals.clear,
})

let sent: SentRequest[]
beforeEach(() => {
  session.set('apiInstanceMap', null)
  sent = playService()
})
const answerLast = (Data?: unknown) => sent.at(-1)?.answer({ Success: true, Data })

test('a row sends its fields under their wire names and reads its record', async () => {
  const getGoal = load('Accounts/SavingsGoal/GetSavingsGoal', SavingsGoalModel, (accountIndex: number) => ({
    accountIndex,
  }))
  const goal = getGoal(3)
  expect(sent[0]).toMatchObject({ path: 'Accounts/SavingsGoal/GetSavingsGoal', body: 'paramCount=1&accountIndex=3' })
  answerLast({ AccountIndex: 3, GoalName: 'Holiday' })
  expect((await goal).GoalName).toBe('Holiday')
})

test('without data, what must be known has failed, and what was to be done is done', async () => {
  const url = 'Accounts/SavingsGoal/GetSavingsGoal'
  const [needed, possible, done] = [load(url, SavingsGoalModel)(), loadIfAny(url, SavingsGoalModel)(), setGoal({})]
  for (const request of sent) request.answer({ Success: true, Data: null })
  await expect(needed).rejects.toMatchObject({ errorCode: 'M001' })
  expect(await possible).toBeNull()
  expect(await done).toEqual(new SavingsGoalModel())
})

test("a record is sent as the caller's own or made from its values", () => {
  const values = { AccountIndex: 3, GoalName: 'Holiday' }
  setGoal(values)
  setGoal(new SetSavingsGoalModel(values))
  expect(sent[0]?.body).toContain('"GoalName":"Holiday"')
  expect(sent[0]?.body).toBe(sent[1]?.body)
})

test('the indicator is the one of the row, of the call, or none', () => {
  const apiIndicate = vi.fn()
  Object.assign(ApiIndicator, { apiIndicate })
  goals()
  setGoal({})
  setGoal({}, { indicator: false })
  form('Security/Logout/Logout', noFields, { indicator: false })()
  expect(apiIndicate.mock.calls).toEqual([['Loading...'], ['Saving...']])
})

test('a change forgets what was kept, even when it fails', async () => {
  const first = goals()
  answerLast([{ AccountIndex: 3 }])
  await first
  const change = setGoal({})
  sent.at(-1)?.fail({ timedout: true })
  await expect(change).rejects.toMatchObject({ errorCode: 'M005' })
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
  const [three] = await first
  ;(await first).reverse()
  expect((await goals())[0]).toBe(three)
})
