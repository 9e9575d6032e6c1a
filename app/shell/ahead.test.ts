/*
 * Checks that preparations survive failures and that a file is fetched again only after one.
 */
import { expect, test, vi } from 'vitest'
import { getReady, later, prepare } from './ahead'

test('what can be done before a member needs it is done, and a file that does not come then is fetched when it is needed', async () => {
  const load = vi.fn().mockRejectedValueOnce(new Error('no network')).mockResolvedValue({ answer: 42 })
  const file = later<{ answer: number }>(load)
  prepare(() => {
    throw new Error('no screen')
  })
  const make = vi.fn()
  prepare(make)
  await getReady()
  expect(make).toHaveBeenCalledOnce()

  // Both calls share one promise, so this is the second load, not a third.
  expect(await Promise.all([file(), file()])).toEqual([{ answer: 42 }, { answer: 42 }])
  // The list was emptied by the first run.
  await getReady()
  expect(load).toHaveBeenCalledTimes(2)
})
