/*
 * Mounts the terms screen by itself, without a journey, and checks that its text is shown and its
 * agreement fired once.
 */
import { expect, test, vi } from 'vitest'
import { html } from '#screen/markup'
import { connectPhone } from '#shell/silent-phone-fixture'
import { TermsAndConditions } from './terms-and-conditions'

test('terms are accepted once, however often the button is tapped', async () => {
  await connectPhone()
  const view = TermsAndConditions.create()
  const accepted = vi.fn()
  view.viewController.on('agree', accepted)
  view.viewModel.set('termsandconditions', html`<p>You and us</p>`)
  view.mount(document.body)
  expect(view.element.textContent).toContain('You and us')
  const button = [...view.element.querySelectorAll('button')].find((one) => one.textContent.trim() === 'I accept')!
  // Both clicks follow directly on each other, so the first has to disable the button before it
  // returns.
  button.click()
  button.click()
  expect(accepted).toHaveBeenCalledOnce()
})
