/*
 * Exercises the one exported session, which the tests here share, through its generated accessors,
 * its free entries and its temporary ones. Clearing it is final, so the test that does so has to
 * stay last: whatever a later one stored would be dropped.
 */
import { expect, test, vi } from 'vitest'
import { APIFactory } from './requests/factory'
import { playService } from './requests/fixture'
import { session } from './session'

test('a free entry is not the predefined one of the same name', () => {
  session.setSGReachedAccountIndexes([3])
  // Kept under the bare name, while the predefined entry sits behind a prefix. The cast only
  // satisfies the key type.
  const free = 'SGReachedAccountIndexes' as 'TermsAndConditionsContent'
  session.set(free, 'free')
  expect([session.getSGReachedAccountIndexes(), session.get(free)]).toEqual([[3], 'free'])
  session.applyData({ SGReachedAccountIndexes: [5], TermsAndConditionsContent: 'terms' })
  expect([session.getSGReachedAccountIndexes(), session.get(free)]).toEqual([[5], 'free'])
  expect(session.get('TermsAndConditionsContent')).toBe('terms')
})

test('two values kept in the same millisecond are found by the ids in their routes', () => {
  // A counter is added to the clock, so ids from one millisecond t still differ: t, then t + 1.
  const [first, second] = [session.setTemp('first'), session.setTemp('second')]
  expect([session.getTemp(`${first}`), session.getTemp(`${second}`)]).toEqual(['first', 'second'])
})

test('clearing ends the session for good, but the log-out sent before still carries the canary', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const sent = playService()
  const request = () => APIFactory.create({ url: 'Logout' }, null)
  session.setCanary('c1')
  // Has to go out before the clearing, after which the canary reads as null.
  request().request()
  session.clear()
  session.setCanary('c2')
  expect(session.getCanary()).toBeNull()
  expect(sent.map(({ canary }) => canary)).toEqual(['c1'])
  expect(request()).not.toBe(request())
  expect(session.setTemp('late')).toBeNull()
  expect(warn).toHaveBeenCalledWith('Session has been cleared')
})
