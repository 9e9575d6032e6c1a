/*
 * Loads a frame whose markup tries to run inline handlers, first under the policy taken from
 * `index.html`, then without it. The second load proves that the handlers do run when no policy
 * stops them.
 */
import { expect, test, vi } from 'vitest'
import page from './index.html?raw'

test('markup in a text runs no script beside the bridge', async () => {
  const [policy] = /<meta http-equiv="Content-Security-Policy"[^>]*>/.exec(page)!
  const frame = document.createElement('iframe')
  const run = vi.fn()
  Object.assign(window, { run })
  const open = async (head: string) => {
    frame.srcdoc = `${head}<body onload="parent.run()"><svg onload="parent.run()"></svg>`
    await new Promise((resolve) => frame.addEventListener('load', resolve, { once: true }))
  }
  document.body.append(frame)
  await open(policy)
  expect(run).not.toHaveBeenCalled()
  await open('')
  expect(run).toHaveBeenCalled()
})
