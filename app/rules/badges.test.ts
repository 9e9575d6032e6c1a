/*
 * Runs the badge rules against a map that takes the place of the phone's storage. The rules keep
 * their tables of dates in module variables, which live on from one test to the next; only the map
 * and the storage functions are renewed before each test. Ages are counted back from the real
 * clock, so the cases stay clear of a limit or lie on the side that passing time can't change.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { LocalStorage } from '#framework/external'
import { session } from '#framework/session'
import { accountBadges, featureBadges, isNewCard } from './badges'

const DAY = 24 * 60 * 60 * 1000
const ago = (days: number) => new Date(Date.now() - days * DAY)

const stored = new Map<string, string>()
const storeString = vi.fn(([key, text]: [string, string], success: () => void) => {
  stored.set(key, text)
  success()
})

beforeEach(() => {
  stored.clear()
  // Assigning both functions again also undoes the failing read that one test puts in.
  Object.assign(LocalStorage, {
    storeString,
    getStoredString: ([key]: [string], success: (text: string) => void) => success(stored.get(key) ?? ''),
  })
})

test('a menu entry is new for as long as the service says after it was first seen', async () => {
  session.set('NewFeatureDuration', 7 * DAY)
  stored.set(
    'UI FEATURE SEEN DATES',
    JSON.stringify({ slidenav_cards: ago(1), slidenav_products: ago(8), other: ago(1) }),
  )
  expect(featureBadges.isNew('slidenav_cards')).toBe(false)
  await featureBadges.loggedIn()
  const features = ['slidenav_cards', 'slidenav_products', 'slidenav_accounts', 'other']
  // With a limit of seven days, one day is new and eight are not. The accounts entry has no stored
  // date and keeps 1990, and "other" is not in the table, so its stored date is ignored.
  expect(features.map(featureBadges.isNew)).toEqual([true, false, false, false])
  expect(Object.keys(JSON.parse(stored.get('UI FEATURE SEEN DATES')!))).toHaveLength(8)
})

test('the login goes on when the phone keeps nothing', async () => {
  Object.assign(LocalStorage, { getStoredString: (_: unknown, __: unknown, failure: () => void) => failure() })
  await featureBadges.loggedIn()
  await accountBadges.prepare()
  const details = { AccountNewIfNotSeenBefore: ago(1).toISOString(), SeeingAccountAt: new Date().toISOString() }
  // No table was loaded, so the answer is no. An empty table would give yes: the account would be
  // first seen now, which is later than yesterday.
  expect(accountBadges.execute({ AccountNumber: '1', AccountNewnessDetails: details })).toBe(false)
  expect(accountBadges.execute({ AccountNumber: '1', AccountNewnessDetails: { AccountIsNew: true } })).toBe(true)
})

test('an account is new if it was first seen after the date the service names', async () => {
  stored.set('CC SEEN DATES', JSON.stringify({ '1': ago(30), '2': ago(1) }))
  await accountBadges.prepare()
  const isNew = (AccountNumber: string, since = ago(7), seeing = new Date()) =>
    accountBadges.execute({
      AccountNumber,
      AccountNewnessDetails: { AccountNewIfNotSeenBefore: since.toISOString(), SeeingAccountAt: seeing.toISOString() },
    })
  expect([isNew('1'), isNew('2')]).toEqual([false, true])

  // A first sight is kept, and a later one changes nothing.
  expect(isNew('3', ago(7), ago(8))).toBe(false)
  expect(Object.keys(JSON.parse(stored.get('CC SEEN DATES')!))).toContain('3')
  storeString.mockClear()
  // Seen now, the account would be new. The date kept by the call before, eight days ago, goes
  // first.
  expect(isNew('3')).toBe(false)
  expect(storeString).not.toHaveBeenCalled()

  const decided = { AccountIsNew: null, AccountNewIfNotSeenBefore: ago(7).toISOString() }
  // A null AccountIsNew still counts as the service's decision, because the rule asks whether the
  // key is there. By its dates, account 2 would be new.
  expect(accountBadges.execute({ AccountNumber: '2', AccountNewnessDetails: decided })).toBe(false)
})

test('a card is new for three weeks', () => {
  // The limit itself is excluded: exactly 21 days is no longer new.
  expect([ago(20.9), ago(21), null].map(isNewCard)).toEqual([true, false, false])
})
