/*
 * Opens the interest and tax screen on an answer of the service and reads which text is on view.
 * Each row changes the tax-free half alone.
 */
import { expect, test } from 'vitest'
import { display } from '#framework/display'
import { enter, playPhone } from '#shell/fixture'
import { InterestTaxPaidController } from './interest-tax-paid-controller'

/**
 * An empty list of accounts still counts as there: only a missing or null `ProductDetails` makes a
 * half unusable.
 */
const half = {
  PrevTaxYearGrossInterestPaid: 12,
  PrevTaxYearTaxPaid: 0,
  PrevTaxYearNetInterestPaid: 12,
  ProductDetails: [],
}

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const words = () => display.currentView?.element.innerText ?? ''

test.each<[string, object | null, string]>([
  ['whole', half, 'Tax-free accounts'],
  ['without one of its halves', null, "We can't show your interest right now"],
  ['with sums that nothing stands behind', { ...half, ProductDetails: null }, "We can't show your interest right now"],
])('a tax statement %s', async (_, InterestAndTaxForTaxFree, shown) => {
  const Data = { InterestAndTaxForNonTaxFree: half, InterestAndTaxForTaxFree }
  await playPhone({
    state: 'AccountsSeen',
    service: { 'Accounts/ViewInterestAndTaxPaid/GetInterestAndTaxPaid': { Success: true, Data } },
  })
  enter(InterestTaxPaidController, 'interestandtax')
  // The answer comes after the screen has been entered, so the text is read again until it fits.
  await expect.poll(words).toContain(shown)
})
