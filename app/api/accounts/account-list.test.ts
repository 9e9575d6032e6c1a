/*
 * Runs the account list's functions against a played service and checks what is sent, what is kept
 * in the session and what comes back. Before each test the kept entries are emptied and the
 * service answers from `info` and `list`, which a test may replace midway. Only `Date` is faked,
 * so promises settle as usual while the age of a list changes just when a test moves the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Feature } from '#framework/feature'
import { playService, type SentRequest } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { PromptActions } from '../external'
import { Accounts } from './accounts'

const LIST = 'Accounts/AccountList/Index'
const INFO = 'Accounts/AccountsAndCustomerInfo/GetAccountsAndCustomerInfo'

const groups = [
  { AccountGroupType: 'CurrentAccount', Accounts: [{ AccountIndex: 3 }, { AccountIndex: 5 }] },
  { AccountGroupType: 'CardSavings', Accounts: [{ AccountIndex: 8 }] },
]
const prompts = { HeroPrompts: [], IsPromptAvailable: true }

let sent: SentRequest[]
let info: object | null
let list: object | null
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] })
  for (const entry of ['accounts', 'prompts', 'promptNotAvailable'] as const) session.set(entry, null)
  info = { AccountGroups: groups, Prompts: prompts }
  list = groups
  sent = playService({
    // Getters, so that a request is answered with what `list` or `info` holds by then, not with
    // what it held during setup.
    get [LIST]() {
      return { Success: true, Data: list }
    },
    get [INFO]() {
      return { Success: true, Data: info }
    },
  })
  Feature.setFeatures([{ Name: 'TapStash', On: true }])
  Object.assign(PromptActions, { destinations: () => ['overdraft', 'tap_stash'] })
})
afterEach(() => void vi.useRealTimers())

const askForAll = (forceRefresh = false) =>
  Accounts.getAccountsAndCustomerInfo(forceRefresh, {
    ShouldRetrieveAccountsAndBalances: true,
    ShouldRetrievePrompts: true,
  })

// The limit itself still counts as fresh: at 60,000 ms the kept list is returned and one request
// stands, while one millisecond more sends a second.
test.each([
  ['after a minute', 60_000, false, 1],
  ['after more than that', 60_001, false, 2],
  ['when it is forced', 0, true, 2],
])('%s the account list has been loaded as often as needed', async (_, wait, forceRefresh, calls) => {
  await Accounts.getAll()
  vi.setSystemTime(Date.now() + wait)
  await Accounts.getAll(forceRefresh)
  expect(sent).toHaveLength(calls)
})

test('a new account list keeps the TapStash settings on their account, as long as the feature is on', async () => {
  const settings = { SourceAccountIndex: 3, TargetAccountIndex: 5, TransferAmounts: [1] }
  // Forced, so that each call loads the plain list, which has no settings of its own.
  const settingsByAccount = async () => (await Accounts.getByIds([3, 5, 8], true)).map((one) => one.TapStashSettings)
  info = { AccountGroups: [{ Accounts: [{ AccountIndex: 3 }, { AccountIndex: 5, TapStashSettings: settings }] }] }
  await askForAll()
  // The settings go to their `TargetAccountIndex`, 5, and not to the source account 3.
  expect(await settingsByAccount()).toEqual([null, settings, null])
  // With the feature off nothing is carried over, and the new list replaces the one that had the
  // settings.
  Feature.setFeatures([])
  expect(await settingsByAccount()).toEqual([null, null, null])
})

test('the service is asked only for what is not kept, and the answer holds everything', async () => {
  const asked = () => {
    const { ShouldRetrieveAccountsAndBalances, ShouldRetrievePrompts } = JSON.parse(sent.at(-1)!.body)
    return [ShouldRetrieveAccountsAndBalances, ShouldRetrievePrompts]
  }
  const all = { AccountGroups: expect.objectContaining({ length: 2 }), Prompts: prompts }
  expect(await askForAll()).toMatchObject(all)
  expect(asked()).toEqual([true, true])
  expect(JSON.parse(sent[0]!.body).SupportedPromptDestinations).toEqual(['overdraft', 'tap_stash'])

  expect(await askForAll()).toMatchObject(all)
  expect(sent).toHaveLength(1)

  // Forcing renews the accounts alone: prompts that are kept are not asked for again, and the
  // answer takes them from the session.
  info = { AccountGroups: groups }
  expect(await askForAll(true)).toMatchObject(all)
  expect(asked()).toEqual([true, false])

  Accounts.clearPromptCache()
  info = { Prompts: prompts }
  expect(await askForAll()).toMatchObject(all)
  expect(asked()).toEqual([false, true])
})

test('a list that the service leaves out is not an empty one', async () => {
  const failed = { errorCode: 'M001' }
  // Nothing is kept yet, so there is no earlier list to fall back on, whether the whole answer or
  // just its groups are missing.
  for (const nothing of [null, { Prompts: { ...prompts, IsPromptAvailable: false } }]) {
    info = nothing
    await expect(askForAll()).rejects.toMatchObject(failed)
  }
  list = null
  await expect(Accounts.getAll()).rejects.toMatchObject(failed)
  list = groups
  await Accounts.getAll()
  // The answer still has no groups, but the two that `getAll` has just kept stand in for them.
  expect((await askForAll(true)).AccountGroups).toHaveLength(2)
  expect(session.get('promptNotAvailable')).toBe(true)
  Accounts.outdate()
  await expect(askForAll()).rejects.toMatchObject(failed)
  // An empty array is an answer: it is kept and returned, where a missing one would fail after
  // `outdate`.
  info = { AccountGroups: [] }
  expect((await askForAll(true)).AccountGroups).toEqual([])
})

test('accounts are found by index, in the order asked for', async () => {
  const indexes = async (ids: (number | string)[]) => (await Accounts.getByIds(ids)).map((one) => one.AccountIndex)
  // The result follows the ids, not the list, where 3 comes before 8. The unknown 9 is dropped,
  // and a string finds its account too.
  expect(await indexes([8, 9, '3'])).toEqual([8, 3])
  await expect(indexes([9, 12])).rejects.toThrow('None of accounts 9,12 were found')
  expect(await Accounts.getById('5')).toMatchObject({ AccountIndex: 5 })
  await expect(Accounts.getById(12)).rejects.toThrow('Account 12 not found')
})

test('an answer on its way when something changed counts as old, and an older one never replaces a newer', async () => {
  const balance = (AvailableBalance: number) => [{ Accounts: [{ AccountIndex: 3, AvailableBalance }] }]
  sent = playService()
  const renewed = Accounts.getAll()
  // This turn is later than the one the first request took, so its answer is kept but never fresh,
  // and both calls below ask again.
  Accounts.outdate()
  sent[0]!.answer({ Success: true, Data: balance(1) })
  await renewed
  const [slow, fast] = [Accounts.getAll(), Accounts.getAll()]
  expect(sent).toHaveLength(3)
  sent[2]!.answer({ Success: true, Data: balance(3) })
  await fast
  // The slow call took the earlier turn, so its answer goes to its own caller but does not replace
  // balance 3.
  sent[1]!.answer({ Success: true, Data: balance(2) })
  await slow
  expect(Accounts.lastSeen(3)?.AvailableBalance).toBe(3)
})
