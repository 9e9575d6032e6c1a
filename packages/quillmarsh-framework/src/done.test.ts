/*
 * Checks where done sends a rejected promise: a coded failure goes to Failures.show, and the other
 * cases surface as an error event on the window.
 */
import { expect, test, vi } from 'vitest'
import { done } from './done'
import { Failures } from './external'

test('a coded failure becomes its message', async () => {
  const show = vi.fn()
  Object.assign(Failures, { show })
  // Nothing awaits done here, so waitFor polls until both calls are in. The missing description
  // has to arrive as null, not undefined.
  done(Promise.reject({ errorCode: 'M011', description: 'http-technical-problem' }))
  done(Promise.reject({ errorCode: 'M002' }))
  await vi.waitFor(() =>
    expect(show.mock.calls).toEqual([
      ['M011', 'http-technical-problem'],
      ['M002', null],
    ]),
  )
})

test.each([
  ['anything else', new Error('broken'), () => {}],
  [
    'a code without a message',
    { errorCode: 'M999' },
    () => {
      throw new Error('No message M999')
    },
  ],
])("%s reaches the page's error handler", async (_, failure, show) => {
  Object.assign(Failures, { show })
  const reported = new Promise<ErrorEvent>((resolve) => {
    addEventListener(
      'error',
      (event) => {
        // The capturing listener takes the event first and stops it there, so that the test runner
        // doesn't count the expected error as an unhandled one.
        event.preventDefault()
        event.stopImmediatePropagation()
        resolve(event)
      },
      { capture: true, once: true },
    )
  })
  done(Promise.reject(failure))
  expect((await reported).message).toMatch(/broken|No message M999/)
})
