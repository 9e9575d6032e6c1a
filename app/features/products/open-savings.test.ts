/*
 * Plays the savings application as a member would, by tapping words and reading what is on view,
 * with the services replaced by mocks. Before each test the phone, the texts and the mocks are set
 * up anew, so happened and service hold nothing from the test before. Most tests start with begin,
 * which opens the form and returns its view model; reachesTheEnd then walks from the filled form
 * to the check. Two tables at the top check the order of the steps and the choice of ISA page
 * without any screen.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Accounts } from '#api/accounts/accounts'
import { Applications } from '#api/products/applications'
import { Products } from '#api/products/products'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import type { Envelope } from '#framework/requests/envelope'
import { codedFailure } from '#framework/requests/failure'
import { AccountModel } from '#model/accounts/account'
import { InstantAccessModel } from '#model/products/savings'
import {
  CheckEligibilityModel,
  CheckJointHolderEligibilityModel,
  ConfirmationModel,
} from '#model/products/savings-application'
import { readRecord } from '#screen/record'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { ApplyForProduct } from './application-form'
import { isaPageFor } from './isa-pages'
import { OpenSavingsController, stepsFor } from './open-savings-controller'

/**
 * The index is also the last digit of the account number, so no two numbers are alike. What is
 * given in more comes last and wins.
 */
const account = (AccountIndex: number, AccountDescription: string, more = {}) =>
  readRecord(AccountModel, {
    AccountIndex,
    AccountDescription,
    AccountNumber: `07-41-16 / 6201948${AccountIndex}`,
    AccountGroupType: 'CardSavings',
    AvailableBalance: 150.5,
    Balance: 150.5,
    ...more,
  })
/**
 * Each account stands at the place of its own index, so a list such as [1] in the eligibility
 * means "Rainy day".
 */
const accounts = [
  account(0, 'Everyday'),
  account(1, 'Rainy day'),
  account(2, 'Old', { AccountNotServiceable: true }),
  account(3, 'Unknown', { AvailableBalance: null }),
]
/**
 * The tag in the address is there on purpose: it has to appear on the check page as plain
 * characters.
 */
const holder = (AccountHolderName: string) => ({
  AccountHolderName,
  Address: '1 High Street,Harling <b>',
  DateOfBirth: '1986-05-17T00:00:00',
  TermsAndConditions: '<p>Be kind.</p>',
})

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')
/**
 * Tries again until the words are on view, as screens come after awaited answers. A bare tap or
 * reads is for what must be there at once.
 */
const sees = (words: string) => vi.waitFor(() => expect(reads()).toContain(words))
const tapped = (words: string) => vi.waitFor(() => tap(words))

let happened: string[]
/**
 * Answers by the path of the request, for tests that let the real call go out. Tests add to this
 * object after the phone has been given it, and don't replace it.
 */
let service: Record<string, Envelope | number>
beforeEach(async () => {
  // Has to come before the spies below, or it would undo them.
  vi.restoreAllMocks()
  service = {}
  happened = await playPhone({ state: 'AccountsSeen', service })
  // MarketingPreference isn't switched on, so the road begins with fscs and no preferences are
  // sent.
  Feature.setFeatures([{ Name: 'ViewProducts', On: true }])
  Object.assign(CMS, {
    BACT0294: 'It is open',
    BACT0295: '{0} is yours',
    BACT0451: 'The old one is not closed',
    BAMSG0287: 'For you alone',
    BAMSG0355: '{0} withdrawals are left',
  })
  // The Id matches the 7 at the end of the address that begin enters.
  vi.spyOn(Products, 'getSavingsProducts').mockResolvedValue([
    readRecord(InstantAccessModel, { Id: 7, SubTypeCode: '2400', ProductName: 'Easy Saver' }),
  ])
  vi.spyOn(Accounts, 'getAll').mockResolvedValue([])
  vi.spyOn(Accounts, 'getByIds').mockImplementation(async (ids) =>
    accounts.filter(({ AccountIndex }) => (ids as number[]).includes(AccountIndex)),
  )
  vi.spyOn(Applications, 'checkJointHolderEligibility').mockImplementation(async () =>
    readRecord(CheckJointHolderEligibilityModel, holder('Alex')),
  )
})

async function begin(eligibility = {}) {
  // The spy must be in place before the route is entered, as loading starts there. What a test
  // passes in overrides these defaults.
  vi.spyOn(Applications, 'checkEligibility').mockResolvedValue(
    readRecord(CheckEligibilityModel, {
      CustomerEmailAddress: 'alex@mail.test',
      FundingAccounts: [0, 1, 2, 3],
      FundingAccountsSupportingClosure: [1],
      InterestPaidAccounts: [],
      MaximumInvestmentAmount: 1000,
      MinimumInvestmentAmount: 1,
      NationalInsuranceNumber: '',
      ScoringCode: '0',
      ...eligibility,
    }),
  )
  // InstantAccess is no ISA, so the form comes at once, without the question about a transfer.
  const journey = enter(OpenSavingsController, 'products/applyforproduct/InstantAccess/7')
  await sees('Transfer your initial deposit from')
  return journey.getView(ApplyForProduct).viewModel
}

test.each([
  ['InstantAccess', '2400', false, 'fscs termsandconditions checkandconfirm'],
  ['CashIsa', '4600', true, 'marketingPreference fscs termsandconditions isadeclaration checkandconfirm'],
  ['CashIsa', '4800', false, 'fscs termsandconditions isadeclaration helptobuydeclaration checkandconfirm'],
])('who opens %s %s reads what belongs to it', (type, subTypeCode, asks, road) => {
  // The id and the name play no part in the order, so any values will do.
  expect(stepsFor({ id: 1, name: '', type, subTypeCode }, asks).join(' ')).toBe(road)
})

// One year has a page of its own, while other fixed terms share one. "Unfixed ISA" contains the
// letters of "fixed" and must still not count as such.
test.each([
  ['2 Year Fixed ISA', 'fixed'],
  ['1 year fixed ISA', '1-year-fixed'],
  ['Unfixed ISA', 'instant-access'],
])('an ISA that comes to %s has its own page', (name, page) => {
  expect(isaPageFor(name)).toContain(`/${page}/`)
})

test('only what is said of the account that is chosen now counts', async () => {
  const form = await begin()
  const answers: { resolve: (holder: CheckJointHolderEligibilityModel) => void; reject: (error: unknown) => void }[] =
    []
  // Each request leaves its resolve and reject in the list, so the test decides when and in which
  // order the answers come.
  vi.spyOn(Applications, 'checkJointHolderEligibility').mockImplementation(
    () => new Promise((resolve, reject) => void answers.push({ resolve, reject })),
  )
  tap('Everyday')
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  form.set('editing', {})
  tap('Everyday')
  tap('Rainy day')
  // The second tap on "Everyday" asks nothing new: the two requests are one for "Everyday" and one
  // for "Rainy day".
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  // M110 is a failure that brings a holder, so Jo is accepted and the words for a single holder
  // appear.
  answers[1]!.reject(codedFailure('M110', holder('Jo')))
  await sees('For you alone')
  // The first request fails late, when "Rainy day" is already chosen. Neither Jo nor the choice
  // may be lost.
  answers[0]!.reject(codedFailure('M001', null))
  await Promise.resolve()
  expect(form.values).toMatchObject({ holder: { AccountHolderName: 'Jo' }, fromAccount: { AccountIndex: 1 } })

  tap('Rainy day')
  expect(reads()).not.toContain('For you alone')
  tap('Everyday')
  await vi.waitFor(() => expect(answers).toHaveLength(3))
  // The same failure as before, but now for the account that is still chosen, so this time the
  // choice is taken back.
  answers[2]!.reject(codedFailure('M001', null))
  await vi.waitFor(() => expect(form.values.fromAccount).toBeNull())
  // This account is marked as not serviceable, so a tap doesn't choose it.
  tap('Old')
  expect(form.values.fromAccount).toBeNull()
})

test('a balance outside the limits can’t be moved as a whole', async () => {
  // The whole balance is 150.50, which is more than the 100 allowed here.
  const form = await begin({ MaximumInvestmentAmount: 100 })
  tap('Rainy day')
  await tapped('Full balance & close account')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  expect(form.values.closes).toBeNull()
  expect(reads()).not.toContain('Email address')
  // One penny over the limit keeps the next question away, while exactly 100 lets it appear: the
  // limit itself is still allowed.
  form.applyData({ closes: 1, amount: 100.01, editing: {} })
  expect(reads()).not.toContain('Email address')
  form.applyData({ amount: 100, editing: {} })
  expect(reads()).toContain('Email address')
})

async function reachesTheEnd(): Promise<void> {
  // The first tap leaves the form and the second the FSCS page. The terms come next and have a
  // button of their own.
  await tapped('Continue')
  await tapped('Continue')
  await sees('Be kind.')
  tap('Accept & Continue')
  await sees('Check and confirm your account details')
}

// The code decides which questions are asked: none for 0, the amount for 1, the amount and the
// source for 2. What isn't asked goes out as -1. The source at index 6 goes out as 8, so the index
// itself isn't what is sent.
test.each([
  ['0', { SavingsAmount: -1, SavingsIncome: -1 }],
  ['1', { SavingsAmount: 500, SavingsIncome: -1 }],
  ['2', { SavingsAmount: 500, SavingsIncome: 8 }],
])('with the scoring code %s the application says %o', async (ScoringCode, said) => {
  const form = await begin({ ScoringCode, InterestPaidAccounts: [0, 1] })
  tap('Rainy day')
  await tapped('Full balance & close account')
  await sees('Pay any interest earned into')
  // Not into the account that closes.
  expect(reads().match(/Rainy day/g)).toHaveLength(1)
  tap('Everyday')
  // What isn't asked isn't sent.
  form.applyData({ savingAmount: 500, savingsIncomeIndex: 6, editing: {} })
  await reachesTheEnd()
  expect(reads()).toContain('Is this account being closed? Yes Amount £150.50 Pay interest to Everyday')
  // The tag is readable as text, so the address was escaped and not taken for markup.
  expect(reads()).toContain('Harling <b>')
  const apply = vi
    .spyOn(Applications, 'apply')
    .mockResolvedValue(new ConfirmationModel({ ConfirmationEmailSent: true, CloseFundingAccountSuccessful: false }))
  tap('Submit application')
  // The new account is open although the old one couldn't be closed, and the member has to be told
  // both.
  await sees('The old one is not closed Easy Saver is yours')
  expect(apply.mock.lastCall![0]).toMatchObject({
    CloseFundingAccount: true,
    InvestmentAmount: 150.5,
    InterestPaidAccount: 0,
    CustomerEmailAddress: 'alex@mail.test',
    MarketingPreferences: null,
    ...said,
  })
})

async function appliesWith20Pounds(): Promise<void> {
  const form = await begin()
  tap('Everyday')
  // The terms come with the holder, so going on before the answer would leave nothing to read.
  await vi.waitFor(() => expect(form.values.holder).not.toBeNull())
  form.applyData({ amount: 20, editing: {} })
  await reachesTheEnd()
}

test.each([
  ['is lost', 500],
  ['says nothing', { Success: true }],
])('nobody is asked to apply again while the first account may be open: the answer %s', async (_, answer) => {
  await appliesWith20Pounds()
  // Applications.apply isn't mocked here, so the answer passes through the real request and the
  // handling of its outcome.
  service['Products/SavingsProductSca/Apply'] = answer
  tap('Submit application')
  await vi.waitFor(() => expect(steps(happened).at(-1)).toBe('> message/M007/d/http-technical-problem'))
})

test('an application stays until the one in its place has come', async () => {
  await appliesWith20Pounds()
  // Fails once only. The second restart falls back on the answer that begin has set, and succeeds.
  vi.spyOn(Applications, 'checkEligibility').mockRejectedValueOnce(codedFailure('M001', null))
  tap('Restart application')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  const apply = vi.spyOn(Applications, 'apply').mockRejectedValue(codedFailure('M001', null))
  tap('Submit application')
  // The restart failed while loading, so the 20 pounds of the old application are still there to
  // be sent.
  await vi.waitFor(() => expect(apply.mock.lastCall?.[0]).toMatchObject({ InvestmentAmount: 20 }))

  // One dialog is for the failed restart and one for the failed application.
  await vi.waitFor(() => expect(happened.filter((one) => one === 'Dialogs.confirm')).toHaveLength(2))
  tap('Restart application')
  await sees('Transfer your initial deposit from')
  expect(reads()).not.toContain('£20')
})

test('nobody can agree to terms without a text', async () => {
  const form = await begin()
  // An empty record has no terms, which must count as a failure although the request itself
  // succeeded.
  vi.spyOn(Applications, 'checkJointHolderEligibility').mockResolvedValue(new CheckJointHolderEligibilityModel())
  tap('Everyday')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  expect(form.values.fromAccount).toBeNull()
})

test('all of a balance that nobody knows can’t be moved', async () => {
  // Account 3 may be closed according to the society, but its available balance is null, so there
  // is no sum to offer.
  await begin({ FundingAccountsSupportingClosure: [1, 3] })
  tap('Unknown')
  await sees('Amount')
  expect(reads()).not.toContain('Full balance')
})

test('an account is open only when the society says so', async () => {
  await appliesWith20Pounds()
  // Taken one by one: the first rejection may be overruled by the member, the second may not.
  const answers = [
    { ErrorMessageCode: 'M304', Result: 'SoftReject', RemainingWithdrawals: 3 },
    { ErrorMessageCode: 'M304', Result: 'Other', RemainingWithdrawals: 0 },
  ]
  const apply = vi.spyOn(Applications, 'apply').mockImplementation(async () => new ConfirmationModel(answers.shift()))
  tap('Submit application')
  await sees('3 withdrawals are left')
  tap('I want to continue')
  // Insisting sends the whole application a second time.
  await vi.waitFor(() => expect(apply).toHaveBeenCalledTimes(2))
  await sees('0 withdrawals are left')
  // Without a soft rejection the button for insisting is gone and only cancelling is left, which
  // leads back to the list of products.
  expect(reads()).not.toContain('I want to continue')
  tap('I want to cancel')
  expect(steps(happened).at(-1)).toBe('> savingsproductslist')
  expect(happened).not.toContain('Dialogs.alert')
  expect(reads()).not.toContain('It is open')
})
