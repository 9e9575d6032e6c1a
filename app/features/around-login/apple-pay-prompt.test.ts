/*
 * Shows the prompt, taps either button, and checks where it leads.
 */
import { expect, test, vi } from 'vitest'
import { PhoneStorage } from '#phone/storage'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { ApplePayPromptController } from './apple-pay-prompt-controller'

test.each([
  ['Go to Manage Cards', '> cardlist'],
  ['Not right now', 'next stage'],
])('Apple Pay is offered once, before the member answers "%s"', async (words, next) => {
  const keep = vi.spyOn(PhoneStorage, 'setApplePayPromptSeen').mockClear()
  const happened = await playPhone()
  enter(ApplePayPromptController).showPrompt()
  // Checked before the tap, because showing the prompt is what counts as having offered it.
  expect(keep).toHaveBeenCalledExactlyOnceWith(true)
  tap(words)
  expect(steps(happened)).toEqual([next])
})
