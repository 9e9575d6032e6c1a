/*
 * Checks that goBackAfterPopup steps back where a dialog or a turned-down challenge would leave an
 * empty screen, and passes on the same failure each time.
 */
import { expect, test, vi } from 'vitest'
import { Failures } from '#framework/external'
import { API } from '#framework/requests/challenge'
import { BackButton } from './external'
import { Handlers } from './handlers'

// The last column lists the expected goBack calls: [[true]] is one call with force, [] none.
test.each<[string, object, boolean[][]]>([
  ['a dialog', { errorCode: 'M259' }, [[true]]],
  ['a message that fills the screen', { errorCode: 'M001' }, []],
  ['no message', new Error('lost'), []],
  ['a challenge that was turned down', API.ChallengeCancelled, [[true]]],
])('a failure with %s goes on, with the right screen behind it', async (_, error, steps) => {
  const goBack = vi.fn()
  Object.assign(BackButton, { goBack })
  Object.assign(Failures, { fillsScreen: (code: string) => code === 'M001' })
  await expect(Promise.reject(error).catch(Handlers.goBackAfterPopup)).rejects.toBe(error)
  expect(goBack.mock.calls).toEqual(steps)
})
