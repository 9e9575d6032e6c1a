import { beforeEach, expect, test, vi } from 'vitest'
import { Customer } from '#api/customer/customer'
import { Applications } from '#api/products/applications'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { codedFailure, type Failure, statusFailure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { MembershipDetailsModel } from '#model/customer/personal-details'
import { NonSavingsProductApplicationModel } from '#model/products/application'
import { readRecord } from '#screen/record'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { ProductsController } from './products-controller'

const APPLY = 'Products/Product/Apply'

/**
 * The id carries the status, so status 0 gives QM-0, which the tests look for on the page. Fields
 * in more come last and replace the defaults.
 */
const application = (ApplicationStatus: number, more = {}) =>
  readRecord(NonSavingsProductApplicationModel, {
    ApplicationId: `QM-${ApplicationStatus}`,
    ApplicationLastUpdate: '2026-03-05T00:00:00',
    ApplicationProductName: 'Member loan',
    ApplicationProductSubTypeCode: '6100',
    ApplicationStatus,
    ApplicationType: 1,
    ...more,
  })

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')
/**
 * Answers arrive after the page is shown, so the text is read again until the words are there.
 * White space has been made single by then, so words from several elements can be given as one
 * line.
 */
const sees = (words: string) => vi.waitFor(() => expect(reads()).toContain(words))

let happened: string[]
// Spies are undone before anything is set up, so no answer of an earlier test is left. The list in
// happened is a new one for each test.
beforeEach(async () => {
  vi.restoreAllMocks()
  Feature.setFeatures([{ Name: 'ViewProducts', On: true }])
  Object.assign(CMS, { BACT0265: 'What you applied for', BAMSG0036: 'Sorry' })
  happened = await playPhone({ state: 'AccountsSeen', service: { [APPLY]: { Success: true, Data: {} } } })
})

// The rows take the three ways through the banner: a greeting with the message, 20 years without a
// greeting, and other words without a greeting.
test.each([
  ['Alex', 'Thank you for 20 years', 'Alex - Thank you for 20 years'],
  [null, 'Thank you for 20 years', "You've been a member for over 20 years"],
  [null, 'Member since 2022', 'Member since 2022'],
])('a member who is called %s reads "%s" on the first page', async (greeting, MembershipYearMessage, told) => {
  session.setGreeting(greeting!)
  const details = readRecord(MembershipDetailsModel, { MembershipYearMessage })
  vi.spyOn(Customer.mySettings, 'getMembershipDetails').mockResolvedValue(details)
  enter(ProductsController, 'productsAndApplications')
  await sees(told)
})

test('only an application that isn’t finished can be continued, and a page without an address is told', async () => {
  // Status 0 is expected to read INCOMPLETE and 3 SUBMITTED; the last has an empty product name
  // and is expected to read Personal Loan application instead.
  const all = [application(0), application(3), application(-1, { ApplicationProductName: '' })]
  vi.spyOn(Applications, 'getAll').mockResolvedValue(all)
  enter(ProductsController, 'productsAndApplications')
  tap('Applications')
  await sees('Member loan INCOMPLETE Reference: QM-0 Last updated: 05/03/2026')
  expect(reads()).toContain('Member loan SUBMITTED')
  expect(reads()).toContain('Personal Loan application Reference')
  const buttons = [...display.currentView!.element.querySelectorAll('.ccl-sheet button')]
  // The query finds hidden buttons too, so they are sorted out before counting.
  expect(buttons.filter((button) => button.checkVisibility())).toHaveLength(1)
  tap('Member loan')
  // The service answers with success but empty Data, so there is no page to open and an alert is
  // expected.
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  expect(steps(happened)).toContain(APPLY)
})

test.each<[string, () => Failure, boolean]>([
  ['what the society says takes the place of the list', () => codedFailure('M216', null), true],
  [
    'a time-out leaves the products on view, and the list can be asked for again',
    () => statusFailure('RequestTimedOut'),
    false,
  ],
])('%s', async (_, failure, isShown) => {
  const load = vi.spyOn(Applications, 'getAll').mockImplementation(async () => {
    throw failure()
  })
  enter(ProductsController, 'productsAndApplications')
  tap('Applications')
  await vi.waitFor(() => expect(reads().includes('Sorry')).toBe(isShown))
  // This second tap shows where the index stands. After M216 the error card counts as the
  // applications tab, so the tap is ignored and the count stays at 1; after the time-out the index
  // is still 0 and the tap loads a second time.
  await vi.waitFor(() => {
    tap('Applications')
    expect(load).toHaveBeenCalledTimes(isShown ? 1 : 2)
  })
  expect(reads().includes('What are you looking for')).toBe(!isShown)
})
