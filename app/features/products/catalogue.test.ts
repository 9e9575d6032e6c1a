/*
 * Plays journeys through the catalogue on a simulated phone and checks what the member can read
 * and where a tap leads. Before each test the spies are undone and a fresh phone is started, whose
 * record of events lands in the shared `happened`. A test then spies on `Products`, enters the
 * controller by a route, and compares the visible text or the recorded steps. The spy has to come
 * before `enter`, because entering already asks for products.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Products } from '#api/products/products'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { statusFailure } from '#framework/requests/failure'
import { CurrentAccountsAndPromptModel } from '#model/products/catalogue'
import { InstantAccessModel } from '#model/products/savings'
import { readRecord } from '#screen/record'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { CatalogueController } from './catalogue-controller'

/**
 * Serves both as the key of the canned service answer and as the step that tests expect in
 * `happened`.
 */
const APPLY = 'Products/Product/Apply'
const saver = (Id: number, ProductName: string, more = {}) =>
  readRecord(InstantAccessModel, { Id, SubTypeCode: `${Id}`, ProductName, ...more })
const others = (...products: object[]) => readRecord(CurrentAccountsAndPromptModel, { Products: products })
const loan = { SubTypeCode: '61', ProductName: 'Member loan', MailingIndicator: 'W' }
const rates = JSON.stringify([
  { floor: '1000', ceiling: '7499', rate: '12.9' },
  { floor: '7500', ceiling: '25000', rate: '6.9' },
])

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')
/**
 * Polls until the words appear, since the screens fill in after promises settle.
 */
const sees = (words: string) => vi.waitFor(() => expect(reads()).toContain(words))

let happened: string[]
beforeEach(async () => {
  vi.restoreAllMocks()
  Feature.setFeatures([{ Name: 'ViewProducts', On: true }])
  happened = await playPhone({
    state: 'AccountsSeen',
    answers: { 'Dialogs.confirm': 2 },
    service: { [APPLY]: { Success: true, Data: { ExternalProductApplicationUrl: 'https://apply.example/' } } },
  })
})

// Keeps the resolver of each request under its id, so the test can answer out of order: 2 first,
// then 1 late. The late answer must leave Second on view, or the member could apply for a product
// they had already left.
test('whatever savings were looked at before, nobody can apply for them by mistake', async () => {
  const answers: Record<string, (product: InstantAccessModel | null) => void> = {}
  vi.spyOn(Products, 'getSavingsProductByIdOrSubTypeCode').mockImplementation(
    (_, id) => new Promise((resolve) => Object.assign(answers, { [id]: resolve })),
  )
  const journey = enter(CatalogueController, 'savingsproductinfo/InstantAccess/1')
  journey.showSavingsProductInfo('InstantAccess', '2')
  answers[2]!(saver(2, 'Second'))
  await sees('Apply now')
  answers[1]!(saver(1, 'First'))
  await Promise.resolve()
  expect(reads()).toContain('Second')

  // No wait stands between this call and the check below it, so the former product has to go at
  // once, before request 3 is answered. A null answer then ends the waiting rows without offering
  // a button.
  journey.showSavingsProductInfo('InstantAccess', '3')
  expect(reads()).not.toMatch(/Second|Apply now/)
  answers[3]!(null)
  await vi.waitFor(() => expect(display.currentView!.element.querySelector('.ccl-waitingrows')).not.toBeVisible())
  expect(reads()).not.toContain('Apply now')
})

// The first call fails and later ones succeed. The last call's arguments show that trying again
// repeats the kind and id of the route.
test('savings that didn’t come can be asked for again', async () => {
  const load = vi.spyOn(Products, 'getSavingsProductByIdOrSubTypeCode')
  load.mockRejectedValueOnce(statusFailure('RequestTimedOut')).mockResolvedValue(saver(1, 'First'))
  enter(CatalogueController, 'savingsproductinfo/InstantAccess/1')
  await sees('Try again')
  tap('Try again')
  await sees('Apply now')
  expect(load.mock.lastCall).toEqual(['InstantAccess', '1'])
  expect(reads()).not.toContain('Try again')
})

// With a single product in the list, Apply now can be tapped without choosing first. The flag
// decides the way on: false leads to the route with kind and id 7, true to the service call.
test.each([
  ['here', false, ['> products/applyforproduct/FixedTerm/7']],
  ['on the website', true, [APPLY]],
])('savings are opened %s, and a kind with one product shows that at once', async (_, isOnWebsite, then) => {
  vi.spyOn(Products, 'getSavingsProducts').mockResolvedValue([saver(7, 'Only', { IsSapSavingsProduct: isOnWebsite })])
  enter(CatalogueController, 'savingsproducts/FixedTerm')
  await sees('Only')
  tap('Apply now')
  await vi.waitFor(() => expect(steps(happened)).toEqual(then))
})

// The default £7500 falls in the second tier, so 6.9% over 36 months gives £230.52 a month, and 36
// times that is £8298.72. A typed 60000 comes down to 25000, the highest ceiling.
test('the calculator has the rates of the loan on view, and what is typed comes into its range', async () => {
  const load = vi.spyOn(Products, 'getNonSavingsProducts')
  load.mockResolvedValue(others({ ...loan, MemberInterestRates: rates }))
  const journey = enter(CatalogueController, 'nonsavingsproducts/PersonalLoan')
  await sees('Use our loan calculator')
  tap('Use our loan calculator')
  await sees('£230.52')
  expect(reads()).toContain('£8298.72')
  type('Amount', '60000')
  // Typing alone recalculates nothing; the amount is taken when its field loses focus.
  document.querySelector<HTMLInputElement>('.loan-stepper input')!.dispatchEvent(new FocusEvent('blur'))
  await sees('over 36 months')
  expect(reads()).toContain('£25000')

  // Without rates there is nothing to calculate with, so the same button asks for confirmation and
  // then goes to the application.
  load.mockResolvedValue(others(loan))
  await journey.showNonSavingsProducts('PersonalLoan')
  tap('Use our loan calculator')
  // Asks before the member leaves.
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  expect(steps(happened).slice(-1)).toEqual([APPLY])
})
