/*
 * Drives the credit card limit and arranged overdraft journeys through a simulated phone with
 * canned service answers, and checks single screens on their own for wording and form checks. The
 * journey tests start the phone, enter a controller by route, then tap, answer and wait for words
 * or a screen. Answers go straight into the model of the current view, so a test has to wait for a
 * screen before it answers there. CMS texts and spies are set on shared objects; phone() restores
 * the spies at the start of a journey.
 */
import { expect, test, vi } from 'vitest'
import { CreditCardServicing } from '#api/accounts/credit-card-servicing'
import { Overdrafts } from '#api/accounts/overdrafts'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { API } from '#framework/requests/challenge'
import { codedFailure } from '#framework/requests/failure'
import type { ScreenClass } from '#framework/screen'
import type { ViewModel } from '#framework/view-model'
import { CreditLimitIncreaseEligibilityModel, IncreaseCreditLimitResponseModel } from '#model/accounts/credit-limit'
import { RiskLimitDecisionModel } from '#model/accounts/lending'
import { type IncreaseOverdraftRequestModel, OverdraftEligibilityModel } from '#model/accounts/overdraft'
import type { Wording } from '#screen/fields'
import { textOf } from '#screen/markup'
import { type RecordClass, readRecord } from '#screen/record'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { CreditLimitController } from './credit-limit-controller'
import { Landing as CreditLimitLanding, IncomeDetails, MonthlyOutgoings } from './credit-limit-screens'
import { OverdraftController } from './overdraft-controller'
import { Landing as OverdraftLanding } from './overdraft-screens'

/**
 * Both are path prefixes. The service table and the tests build their keys from them, so an
 * override replaces exactly the answer it names.
 */
const CARD = 'Accounts/AmendCreditLimit'
const OVERDRAFT = 'Accounts/ManageOverdraft'

/**
 * With a current limit of 500 these leave 550 to 3000 for an increase and 100 to 450 for a
 * decrease, in steps of 50. The limits used below depend on that: 800 and 600 can be asked for,
 * and 300 is a valid reduction.
 */
const bounds = {
  MaximumLimitForDecrease: 450,
  MaximumLimitForIncrease: 3000,
  MinimumLimitForDecrease: 100,
  MinimumtLimitForIncrease: 550,
  ModulusAmount: 50,
}
/**
 * The markup in the first Name is deliberate: the tests look for "Alex <b>" as visible text, which
 * fails if the name is ever rendered as HTML.
 */
const holders = [
  { FirstName: 'Alex', Name: 'Alex <b>', AddressLines: ['1 High Street', 'Harling'] },
  { FirstName: '', Name: 'Jo', AddressLines: [] },
]
/**
 * AccountIndex has to match the 6 in the overdraft routes, and AvailableOverdraft has to be true,
 * or startOverdraft stops at message M041.
 */
const account = { AccountIndex: 6, AvailableOverdraft: true, AvailableBalance: 20 }
const data = (Data: unknown) => ({ Success: true, Data })

/**
 * Answers are keyed by service path. phone() spreads its argument over this table, so an override
 * replaces the whole answer for a path and must repeat the settings it wants to keep.
 */
const service = {
  'Accounts/AccountList/Index': data([{ AccountGroupType: 'CurrentAccount', Accounts: [account] }]),
  [`${CARD}/GetIncreaseCreditLimitEligibility`]: data({
    ...bounds,
    CurrentCreditLimit: 500,
    IsEligibleForCreditLimitIncrease: true,
    IsIncreaseCreditLimitFeatureAvailable: true,
  }),
  [`${CARD}/RetrieveCustomerAddressAndName`]: data(holders[0]),
  [`${OVERDRAFT}/GetOverdraftSettings`]: data({
    ...bounds,
    AgreedOverdraftAmount: 500,
    EligibleToDecreaseOverdraft: true,
    EligibleToIncreaseOverdraft: true,
    HasEmploymentAndIncome: true,
    IsJointAccount: true,
    IsManageOverdraftFeatureAvailable: true,
    PcciLink: 'https://www.quillmarsh.example/overdraft',
  }),
  [`${OVERDRAFT}/RetrieveCustomerAddressAndName`]: data(holders),
}

/** The dialog's second button is the one that goes on. */
async function phone(more: object = {}): Promise<string[]> {
  // Spies sit on classes shared by all tests here, so one left over from an earlier test would
  // answer or count calls in this one.
  vi.restoreAllMocks()
  Feature.setFeatures([])
  return playPhone({ state: 'AccountsSeen', answers: { 'Dialogs.confirm': 2 }, service: { ...service, ...more } })
}

/**
 * Looks up the current view at each call. A model kept in a variable would still belong to the old
 * screen after a tap has moved on.
 */
const model = () => (display.currentView as unknown as { viewModel: ViewModel }).viewModel
const answer = (answers: object) => model().applyData(answers)
// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => display.currentView!.element.innerText.replace(/\s+/g, ' ')
/**
 * Takes the part after the last dot of the full name, so tests can name a screen without its
 * namespace.
 */
const shownScreen = () => (display.currentView!.constructor as ScreenClass).fullName.split('.').at(-1)
/**
 * Retries until the words are on view, because most steps wait for a service answer or a screen
 * change first.
 */
const sees = (words: string) => vi.waitFor(() => expect(reads()).toContain(words))
/**
 * The tap itself is retried, for buttons on a screen that may not have arrived yet. Use plain
 * tap() where the screen is known to be there, or where the number of taps matters.
 */
const tapped = (words: string) => vi.waitFor(() => tap(words))

/**
 * A complete set of answers for the income form. Zero dependants counts as an answer, and with
 * incomeChange false no new income is asked for.
 */
const income = {
  beforeTaxIncome: 30_000,
  incomeChange: false,
  selectedEmploymentStatusIndex: 0,
  selectedMaritalStatusIndex: 1,
  selectedResidentialStatusIndex: 2,
  noOfDependents: 0,
}

// Follows both holders to the request: Alex's two forms, his summary, the hand-over, then Jo's two
// forms and summary. On the way it goes back from Jo to Alex, to prove that neither loses an
// answer.
test('two holders answer one after the other, and nothing that is hidden is sent', async () => {
  await phone()
  // The spy replaces nothing, so the real method still runs. The test looks at the request handed
  // to it and not at the decision.
  const decide = vi.spyOn(Overdrafts, 'requestIncreaseInOverdraftLimit')
  enter(OverdraftController, 'manageoverdraft/startoverdraft/6')
  await tapped('Apply for increase')
  await tapped('Apply Now')
  await sees("Alex's employment and income")
  expect(reads()).toContain('Alex <b>')
  // Gives a new income and then hides its question again by taking back incomeChange. The 20,000
  // must not reach the request, where AnnualIncomeAfterDecrease is expected to be 0.
  answer({ ...income, incomeChange: true, newIncome: 20_000, noOfDependents: 3 })
  answer({ incomeChange: false })
  tap('Continue')
  await sees("Alex's monthly outgoings")
  // The same with a payment: 70.5 for childcare is typed and then hidden, so ChildcareSchoolFee
  // has to be 0. It isn't a whole number either, so a check on the hidden field would block
  // Continue.
  answer({ mortgageOrRent: 500, monthlyPayments: true, childcareCost: 70.5 })
  answer({ monthlyPayments: false })
  tap('Continue')
  await sees('How many people depend on you and Jo financially? 3 or more')
  // The wanted limit is asked of the last holder, so Alex's summary must not mention it.
  expect(reads()).not.toContain('looking for')
  tap('Continue')
  await sees("Thanks Alex. Next we'll need to ask you about Jo's details.")
  tap('Continue')
  await sees("Jo's employment and income")
  // Jo leaves the dependants unanswered, since the first holder has already told of them. The
  // empty list of errors further down shows that this doesn't count as a gap.
  answer({ ...income, beforeTaxIncome: 15_000, noOfDependents: null })

  // Two steps back lead from Jo's form to the hand-over and from there to Alex's summary, still
  // with his £30,000.00. The two taps on Continue then retrace the way.
  tap('Back to previous page')
  await sees('Thanks Alex')
  tap('Back to previous page')
  await sees('£30,000.00')
  tap('Continue')
  await tapped('Continue')
  await sees("Jo's employment and income")
  // Jo's form was left half way without Continue. Having no errors on return means that all the
  // required answers were kept.
  expect(model().getValidationErrors()).toEqual([])
  tap('Continue')
  await sees("Jo's monthly outgoings")
  // A mortgage of 0 is accepted as an answer. The other payments stay empty, which is allowed
  // because the student loan of 40 is above zero.
  answer({ mortgageOrRent: 0, monthlyPayments: true, studentLoan: 40, limit: 800 })
  tap('Continue')
  await sees('What arranged overdraft are you both looking for? £800.00')
  tap('Continue')

  await vi.waitFor(() => expect(decide).toHaveBeenCalledOnce())
  const request = decide.mock.calls[0]![0] as IncreaseOverdraftRequestModel['data']
  // The 3 dependants come from Alex's application and the limit of 800 from Jo's, though both end
  // up in the same request.
  expect(request).toMatchObject({ NoOfDependants: 3, RequestedLimit: 800 })
  const common = { AccountId: 6, AnnualIncomeAfterDecrease: 0, ChildcareSchoolFee: 0, HasEmploymentAndIncome: true }
  // The members are turned into plain objects before they are compared. Their order matters: the
  // first one is the main applicant.
  expect(request.IncreaseOverdraftRequestMemberDetailsModels.map((one) => one.toJSON())).toMatchObject([
    { ...common, IsMainApplicant: true, IncomeAmount: 30_000, MortageRent: 500, LoanRepayment: 0 },
    { ...common, IsMainApplicant: false, IncomeAmount: 15_000, MortageRent: 0, LoanRepayment: 40 },
  ])
})

// Opens card 3 twice and then card 4. The first return must find the income of 30,000, and the
// other card must start with null.
test('a member who comes back to a card finds their answers, and nobody finds them at another one', async () => {
  await phone()
  const controller = enter(CreditLimitController, 'amendcreditlimit/3')
  // Walks from the landing screen to the income form and returns what it holds on arrival, before
  // the test answers anything there.
  const income = async () => {
    await tapped('Increase credit limit')
    await tapped('Apply Now')
    await sees('Alex <b>')
    return model().values
  }
  await income()
  answer({ beforeTaxIncome: 30_000 })
  await controller.showChangeCreditLimit('3')
  expect(await income()).toMatchObject({ beforeTaxIncome: 30_000 })
  await controller.showChangeCreditLimit('4')
  expect(await income()).toMatchObject({ beforeTaxIncome: null })
})

// The settings say the account is joint, so two holders are needed and one is known. loadHolders
// then fails with M001, which asks in a dialog, and the member stays on the screen before the
// forms.
test('a joint account with one known holder can only be tried again', async () => {
  const happened = await phone({ [`${OVERDRAFT}/RetrieveCustomerAddressAndName`]: data([holders[0]]) })
  enter(OverdraftController, 'manageoverdraft/startoverdraft/6')
  await tapped('Apply for increase')
  await tapped('Apply Now')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.confirm'))
  expect(reads()).toContain('Before you apply')
})

const creditLimit = { Landing: CreditLimitLanding, record: CreditLimitIncreaseEligibilityModel }
const overdraft = { Landing: OverdraftLanding, record: OverdraftEligibilityModel }
const [may, mayNot] = [{ IsEligibleForCreditLimitIncrease: true }, { IsEligibleForCreditLimitIncrease: false }]
const available = { IsIncreaseCreditLimitFeatureAvailable: true }
const manageable = { IsManageOverdraftFeatureAvailable: true }
const reasons = { DeclineReasonHeader: 'Too new<script></script>', DeclineReasonText: 'Wait' }

// Each row gives a screen, its eligibility and the words expected on it. The bar separates the
// increase half from the decrease half, and a half without words is left out together with its
// bar.
test.each([
  [creditLimit, { ...may, ...available }, 'BACT1022 BACT1023 Increase credit limit | BACT1024 Reduce credit limit'],
  [creditLimit, { ...mayNot, ...available }, 'BACT1022 BACT1023 | BACT1024 Reduce credit limit'],
  [creditLimit, { ...mayNot, ...available, ...reasons }, 'Too new Wait | BACT1024 Reduce credit limit'],
  [creditLimit, { ...mayNot, ...reasons }, 'BACT1022 BACT1040 | BACT1024 Reduce credit limit'],
  [
    overdraft,
    { ...manageable, EligibleToIncreaseOverdraft: true },
    'Increase your arranged overdraft BACT1058 Apply for increase | Reduce your arranged overdraft Reduce your overdraft',
  ],
  [
    overdraft,
    { ...manageable, EligibleToDecreaseOverdraft: true },
    "Sorry, you can't increase your overdraft limit BACT1076 | Reduce your arranged overdraft Reduce your overdraft",
  ],
  [overdraft, manageable, "You can't make changes to your arranged overdraft right now BACT1076"],
  [
    overdraft,
    { EligibleToIncreaseOverdraft: true },
    "You can't change your arranged overdraft limit right now BACT1076",
  ],
])('a member is offered only what they can have (%#)', ({ Landing, record }, eligibility, expected) => {
  const keys = ['BACT1022', 'BACT1023', 'BACT1024', 'BACT1040', 'BACT1058', 'BACT1076']
  // Gives each message its own key as text, so the expected strings show which message was picked
  // without depending on the wording.
  Object.assign(CMS, Object.fromEntries(keys.map((key) => [key, key])))
  const { viewModel } = (Landing as ScreenClass).create()
  viewModel.applyData({ eligibility: readRecord(record as RecordClass, eligibility) })
  const { increase, decrease } = viewModel.values as Record<string, Record<'heading' | 'text' | 'button', Wording>>
  // The decrease half is read with ?. because a member who may not reduce gets no such half, as
  // the last two rows expect.
  const offered = [
    [increase!.heading, increase!.text, increase!.button],
    [decrease?.heading, decrease?.button],
  ]
  // Reduces wordings to their text, so the script tags in DeclineReasonHeader leave "Too new"
  // behind.
  const said = offered.map((texts) =>
    texts
      .map((text) => textOf(text || ''))
      .filter(Boolean)
      .join(' '),
  )
  expect(said.filter(Boolean).join(' | ')).toBe(expected)
})

/**
 * One holder without a partner is both first and last, so the outgoings form also asks for the
 * limit and outgoings has to supply one.
 */
const applicant = { turn: 0, name: 'Alex', firstName: 'Alex', address: [], partner: null }
const [EMPTY, WHOLE, RANGE, LESS] = ['Fill in', 'Whole pounds', 'Between £0 and £99999999', 'Less than now']
const UNREADABLE = 'Please enter a valid currency value'
const outgoings = { mortgageOrRent: 500, monthlyPayments: false, limit: 600 }
/**
 * With further payments announced but none above zero, the message appears under all four fields,
 * once each.
 */
const none = { propertyCharge: [EMPTY], childcareCost: [EMPTY], previousFamilySupport: [EMPTY], studentLoan: [EMPTY] }

// Each row starts from good answers and changes one thing, so the errors can be traced to it. The
// figures sit on the edges: 100,000,000 is one above the highest amount, and a new income of
// 29,999 passes against 30,000 where 30,000 itself fails. Bad values in hidden questions, such as
// the new income of 0.5, must give no error.
test.each([
  [IncomeDetails, { ...income, beforeTaxIncome: 0 }, {}],
  [
    IncomeDetails,
    { ...income, beforeTaxIncome: null, incomeChange: null },
    { beforeTaxIncome: [EMPTY], incomeChange: [EMPTY] },
  ],
  [IncomeDetails, { ...income, beforeTaxIncome: 12.5 }, { beforeTaxIncome: [WHOLE] }],
  [IncomeDetails, { ...income, beforeTaxIncome: -5 }, { beforeTaxIncome: [UNREADABLE, WHOLE, RANGE] }],
  [IncomeDetails, { ...income, beforeTaxIncome: 100_000_000 }, { beforeTaxIncome: [RANGE] }],
  [IncomeDetails, { ...income, newIncome: 0.5 }, {}],
  [IncomeDetails, { ...income, incomeChange: true }, { newIncome: [EMPTY] }],
  [IncomeDetails, { ...income, incomeChange: true, newIncome: 30_000 }, { newIncome: [LESS] }],
  [IncomeDetails, { ...income, incomeChange: true, newIncome: 29_999 }, {}],
  [MonthlyOutgoings, { ...outgoings, studentLoan: 100_000_000 }, {}],
  [MonthlyOutgoings, { ...outgoings, monthlyPayments: true }, none],
  [MonthlyOutgoings, { ...outgoings, monthlyPayments: true, studentLoan: 0 }, none],
  [MonthlyOutgoings, { ...outgoings, monthlyPayments: true, studentLoan: 150 }, {}],
  [
    MonthlyOutgoings,
    { ...outgoings, monthlyPayments: true, studentLoan: 12.505 },
    { studentLoan: [UNREADABLE, WHOLE] },
  ],
])('a form finds what is wrong and nothing else (%#)', (Form, answers, expected) => {
  // The range message keeps its two placeholders, so the expected RANGE also proves that both
  // bounds are filled in and formatted.
  Object.assign(CMS, { BAMSG0038: EMPTY, BAMSG0426: WHOLE, BAMSG0286: 'Between {0} and {1}', BAMSG0777: LESS })
  const { viewModel } = (Form as ScreenClass).create()
  viewModel.applyData({ applicant, ...answers })
  const errors = viewModel.getValidationErrors()
  const said = (field: string) => errors.filter((one) => one.field === field).map(({ message }) => textOf(message))
  // Compares the whole map of fields to messages, so an extra error on another field fails the
  // test as much as a missing one.
  expect(Object.fromEntries(errors.map(({ field }) => [field, said(field)]))).toEqual(expected)
})

// Goes forward to the second form and then back with the phone's own button, one screen at a time.
test("the phone's Back leads one form back, and every answer is still there", async () => {
  await phone()
  const journey = enter(CreditLimitController, 'amendcreditlimit/3')
  await tapped('Increase credit limit')
  await tapped('Apply Now')
  await sees('Alex <b>')
  answer(income)
  tap('Continue')
  await vi.waitFor(() => expect(shownScreen()).toBe('MonthlyOutgoings'))
  // Each step presses Back once and checks the screen at once, without waiting, so the handler has
  // to change screens before it returns. The values kept from the first step are those of the
  // income form.
  const shown = ['IncomeDetails', 'BeforeYouApply', 'ChangeCreditLimit'].map((name) => {
    expect(journey.customHandleBackButton()).toBe(true)
    expect(shownScreen()).toBe(name)
    return model().values
  })
  expect(shown[0]).toMatchObject(income)
  // From here it leads out of the journey.
  expect(journey.customHandleBackButton()).toBe(false)
})

test.each([
  ['https://www.quillmarsh.example/overdraft', 'Please read it', true],
  ['', "We can't show you the pre-contract credit information", false],
])('an overdraft is confirmed only with its credit information (%s)', async (PcciLink, words, canConfirm) => {
  // Copies the usual settings and changes the link alone, because an override replaces the whole
  // answer.
  const settings = { ...(service[`${OVERDRAFT}/GetOverdraftSettings`].Data as object), PcciLink }
  await phone({ [`${OVERDRAFT}/GetOverdraftSettings`]: data(settings) })
  Object.assign(CMS, { BACT1064: 'Please read it' })
  enter(OverdraftController, 'manageoverdraft/startoverdraft/6')
  await tapped('Reduce your overdraft')
  // 300 is a multiple of 50 between 100 and 450, so it passes the checks for a reduction and leads
  // on to the screen under test.
  await vi.waitFor(() => answer({ limit: 300 }))
  tap('Continue')
  await sees(words)
  expect(reads().includes('Confirm')).toBe(canConfirm)
})

const raised = async (answer: object) => new IncreaseCreditLimitResponseModel(answer)

/** Goes as far as the society's decision on a higher credit limit. */
async function apply(decision: object) {
  enter(CreditLimitController, 'amendcreditlimit/3')
  await tapped('Increase credit limit')
  await tapped('Apply Now')
  await sees('Alex <b>')
  answer(income)
  tap('Continue')
  await vi.waitFor(() => answer(outgoings))
  tap('Continue')
  await sees('£600.00')
  // Has to be in place before the last Continue, which is the tap that asks for the decision.
  vi.spyOn(CreditCardServicing, 'requestIncreaseInCreditLimit').mockResolvedValue(new RiskLimitDecisionModel(decision))
  tap('Continue')
}

// A full offer without a figure falls back to the 600 asked for. A lower offer needs a figure that
// can be reached: 550 is the least an increase allows and is offered, while 500 is the present
// limit and ends as a decline. A decline without a reason shows null.
test.each([
  [
    'as asked',
    { Status: 0, ApprovedLimit: 900, DesiredLimit: 600 },
    { limit: 600, approved: 900, isSoftDeclined: false },
  ],
  ['that much, without a figure', { Status: 0 }, { limit: 600, approved: 600 }],
  ['less', { Status: 2, ApprovedLimit: 550, DesiredLimit: 600 }, { limit: 550, approved: 550, isSoftDeclined: true }],
  ['less, without a figure', { Status: 2, DesiredLimit: 600 }, { reasons: null }],
  ['less than there can be', { Status: 2, ApprovedLimit: 500, DesiredLimit: 600 }, { reasons: null }],
  ['nothing', { Status: 1, RiskLimitDecisionDeclineReasonText: 'Too <i>new</i>' }, { reasons: 'Too <i>new</i>' }],
])('the society offers %s', async (_, decision, shown) => {
  await phone()
  await apply(decision)
  await vi.waitFor(() => expect(model().values).toMatchObject(shown))
})

// M508 comes in two ways. Inside an answer it ends the journey at the account list, but as a
// rejected call it leaves the member on the screen to try again.
test.each([
  ['is carried out', () => raised({ AvailableBalance: 90 }), 'IncreaseConfirmation', []],
  ['is not proved', () => Promise.reject(API.ChallengeCancelled), 'CreditLimitConfirm', ['> accountlist']],
  ['is refused for now', () => raised({ ErrorCode: 'M508' }), 'CreditLimitConfirm', ['> accountlist']],
  ['fails, and can be tried again', () => Promise.reject(codedFailure('M508', null)), 'CreditLimitConfirm', []],
] as const)('a new limit %s', async (_, confirm, screen, expected) => {
  const happened = await phone()
  await apply({ Status: 0, ApprovedLimit: 900, DesiredLimit: 600 })
  await vi.waitFor(() => expect(shownScreen()).toBe('CreditLimitConfirm'))
  // Counts the steps made so far, so that the comparison covers those that follow the confirmation
  // and not the way there.
  const before = steps(happened).length
  const sent = vi.spyOn(CreditCardServicing, 'confirmCreditLimit').mockImplementation(confirm)

  // 950 is more than the approved 900, so it must raise an alert and send nothing.
  answer({ limit: 950 })
  tap('Confirm')
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  expect(sent).not.toHaveBeenCalled()
  answer({ limit: 850 })
  // Two taps in a row stand for an impatient member. The list of calls at the end must hold 850
  // once.
  tap('Confirm')
  tap('Confirm')
  await vi.waitFor(() => expect(steps(happened).slice(before)).toEqual(expected))
  await vi.waitFor(() => expect(shownScreen()).toBe(screen))
  expect(sent.mock.calls).toEqual([[850]])
})
