/*
 * Mounts the three screens of terms without their controller and checks what a member sees and can
 * do. Each row gives a type, the words the screen must begin with and the buttons on offer. The
 * same view then has its agreement, its document link and its accessibility tested, and a last
 * test takes the way back from the first terms.
 */
import '#resources/styles/base.css'
import axe from 'axe-core'
import { expect, test, vi } from 'vitest'
import { trustedMarkup } from '#screen/markup'
import { playPhone } from '#shell/fixture'
import { HowWeUseYourInformation, InternetTermsAndConditions, TermsAndConditions } from './terms-and-conditions'

const KEEP = 'Save/print this document'

// The last row is the login, where no type is given: there is no introduction, and the visible
// text begins with the button for keeping the document.
test.each([
  { Terms: TermsAndConditions, termsType: 'mobile', says: 'Now we need you', offers: [KEEP, 'Agree'] },
  { Terms: InternetTermsAndConditions, termsType: 'internet', says: 'Before you start', offers: [KEEP, 'Agree'] },
  { Terms: HowWeUseYourInformation, termsType: 'howweuseyourinformation', says: 'Lastly', offers: ['Continue'] },
  { Terms: TermsAndConditions, termsType: null, says: KEEP, offers: [KEEP, 'Agree'] },
] as const)('terms of type $termsType', async ({ Terms, termsType, says, offers }) => {
  const happened = await playPhone()
  const main = document.createElement('main')
  main.style.height = '100vh'
  // The overlays are made once, and other tests need them again.
  document.body.replaceChildren(main, ...document.querySelectorAll('body > dialog'))
  const view = Terms.create().mount(main)
  view.viewModel.applyData({
    termsType,
    title: 'Terms',
    termsAndConditions: trustedMarkup('<h2>The terms</h2><p>Be kind.</p>'),
  })
  // An element that is not displayed has no offsetParent, which leaves out the hidden button for
  // keeping the document.
  const buttons = [...document.querySelectorAll<HTMLElement>('main .ccl-button')].filter((one) => one.offsetParent)
  expect(buttons.map(({ textContent }) => textContent)).toEqual(offers)
  expect(view.body.textContent.trim()).toMatch(new RegExp(`^${says}`))
  expect((await axe.run(document)).violations.map(({ id }) => id)).toEqual([])

  const accepted = vi.fn()
  view.viewController.on('agree', accepted)
  // The last button is the one that agrees, whether it says "Agree" or "Continue".
  buttons.at(-1)!.click()
  expect(accepted).toHaveBeenCalledOnce()

  // Emptied, so that just the steps of keepDocument count: none without a link, the browser with
  // one.
  happened.length = 0
  view.viewController.keepDocument()
  expect(happened).toEqual([])
  view.viewModel.set('webLink', 'https://example.com/terms.pdf')
  view.viewController.keepDocument()
  expect(happened).toContain('System.openInBrowser')
  view.destroy()
})

test('from the first terms the way back leads to the welcome screen', async () => {
  const happened = await playPhone()
  const view = InternetTermsAndConditions.create().mount(document.body)
  view.titlebar!.element.querySelector('button')!.click()
  expect(happened.at(-1)).toBe('> getstarted')
  view.destroy()
})
