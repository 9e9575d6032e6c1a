/*
 * Puts four hidden containers with one shared item factory side by side, so that the number of its
 * calls tells which of them loaded.
 */
import { expect, test, vi } from 'vitest'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { LazyLoadContainer } from './lazy-load-container'

test('what is out of sight is made once, when it is seen or after a while', async () => {
  const deferredItems = vi.fn(() => [Component.create()])
  const lazy = (backgroundLoadTimeout: number | null) =>
    LazyLoadContainer.create({ hidden: true, deferredItems, backgroundLoadTimeout })
  const [seen, waiting, unseen, gone] = [lazy(60), lazy(60), lazy(null), lazy(60)]
  Container.create({ items: [seen, waiting, unseen, gone] }).mount(document.body)
  gone.destroy()
  seen.show()
  await vi.waitFor(() => expect(seen.itemList).toHaveLength(1))
  await vi.waitFor(() => expect(waiting.itemList).toHaveLength(1))
  // Two calls: one for the container that was shown, one for the timer of the waiting one. Loading
  // clears deferredItems, so a later timer finds nothing to make.
  expect([deferredItems.mock.calls.length, unseen.itemList.length]).toEqual([2, 0])
})
