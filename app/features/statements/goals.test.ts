/*
 * Tests the savings goal screens, from single view models up to whole journeys on a simulated
 * phone. The smaller tests set data directly on a view or form and look at what is shown, fired or
 * refused. The last two enter a controller by its route, tap buttons by their text and wait for
 * the outcome. They build on a shared account with 150 available and a goal of 740 that began at
 * 100, from which the expected figures follow.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Accounts } from '#api/accounts/accounts'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { MessageViewModel, setDefaultMessageView } from '#framework/message'
import { screen } from '#framework/screen'
import { messageItems } from '#messages/message-layout'
import { AccountModel } from '#model/accounts/account'
import { SavingsGoalModel } from '#model/accounts/savings-goal'
import { readRecord } from '#screen/record'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { SavingsGoalDetailsViewModel } from './goal-details'
import { SavingsGoalOverview } from './goal-overview'
import { SavingsGoalController } from './savings-goal-controller'
import { StatementController } from './statement-controller'

const SAVE = 'Accounts/SavingsGoal/SetSavingsGoal'
/**
 * The given values come last, so a test can override any default, such as a null balance.
 */
const account = (values: object = {}) =>
  readRecord(AccountModel, {
    AccountIndex: 3,
    AccountNumber: '07-41-16 / 62019485',
    AccountDescription: 'Rainy day',
    AccountGroupType: 'CardSavings',
    AvailableBalance: 150,
    MaxSavingsGoalTargetAmount: 10_000,
    ...values,
  })
/**
 * The markup in the name is deliberate input: tests expect to read it on the page just as it
 * stands.
 */
const goal = readRecord(SavingsGoalModel, {
  AccountIndex: 3,
  GoalName: 'The <b>sea</b>',
  ImageReference: 12,
  StartAmount: 100,
  StartDate: '2026-07-01T00:00:00',
  TargetAmount: 740,
  TargetDate: '2026-08-28T00:00:00',
})

setDefaultMessageView(() =>
  screen({
    name: 'Quillmarsh.view.Try.Message',
    base: DynamicDockingContainer,
    model: MessageViewModel,
    items: messageItems,
  }).create(),
)

beforeEach(() => {
  // Restored before each test and not at the end of one, so a failed expectation cannot leave a
  // fake clock to the next.
  vi.useRealTimers()
  // fill puts the balance in place of {AVAILABLE BALANCE}.
  Object.assign(CMS, {
    BAMSG0038: 'Please fill this in',
    BAMSG0384: 'Too much',
    BAMSG0486: 'Above {AVAILABLE BALANCE}',
  })
})

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const words = (element: HTMLElement) => element.innerText.replace(/\s+/g, ' ')

// In summer time, when local midnight belongs to the day before elsewhere.
test.each([
  ['in time', '2026-07-01T23:30', 150, ['28 August 2026', '£10.00', '£70.00', 'Target today: £110.85', 'Change goal']],
  ['on its last day', '2026-08-28T09:00', 150, ['£590.00', 'Change goal']],
  ['a day too late', '2026-08-29T00:10', 150, ['Your target date has passed', "Tap 'Change goal'"]],
  ['reached', '2026-08-29T00:10', 740, ['Create a new goal', 'The <b>sea</b>']],
])('a goal %s says what is still to be done', (_, now, AvailableBalance, told) => {
  // The first row's figures: 740 less 150 leaves 590, and 1 July to 28 August is 59 days with both
  // ends, hence £10.00 a day and £70.00 a week. On the last day the whole £590.00 is due at once.
  // Just Date is faked, so real timers keep running.
  vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] })
  const view = SavingsGoalOverview.create().mount(document.body)
  // The data is set after mounting, so this also relies on the bindings redrawing the panel.
  view.viewModel.setData({ goal, account: account({ AvailableBalance }) })
  for (const text of told) expect(words(view.element)).toContain(text)
  view.destroy()
})

test('of a balance that nobody knows, nothing is said and nothing worked out', () => {
  const view = SavingsGoalOverview.create().mount(document.body)
  view.viewModel.setData({ goal, account: account({ AvailableBalance: null }) })
  // The target is known without a balance, so it is the one figure that may appear.
  expect(words(view.element)).toContain('Goal £740.00')
  expect(words(view.element)).not.toMatch(/Saved so far|Daily|£0.00/)
  view.destroy()
})

test('after midnight a goal can no longer end on the day that has begun', () => {
  const form = new SavingsGoalDetailsViewModel()
  // Tomorrow is the earliest date that is still accepted, which makes it the one that midnight
  // turns invalid.
  const tomorrow = new Date()
  tomorrow.setDate(tomorrow.getDate() + 1)
  form.applyData({ account: account(), savingsGoalTargetAmount: 740, savingsGoalTargetDate: tomorrow })
  expect(form.getValidationErrors()).toEqual([])
  // Nothing in the form changes, only the clock. The second validation can fail only if the date
  // range is worked out anew each time.
  vi.useFakeTimers({ now: tomorrow, toFake: ['Date'] })
  expect(form.getValidationErrors()).toHaveLength(1)
})

test.each<[amount: number, hasAccount: boolean, sent: unknown[][], told: string | null]>([
  [25.5, true, [[25.5, 0]], null],
  [-5, true, [], 'M289'],
  [10.555, true, [], 'M289'],
  [Number.NaN, true, [], 'M289'],
  [25.5, false, [], 'M323'],
  [0, false, [], 'M324'],
])('topping up by %s is a transfer of exactly that, or none', async (amount, hasAccount, sent, told) => {
  const happened = await playPhone({ state: 'AccountsSeen' })
  const view = SavingsGoalOverview.create()
  // Index 0 is chosen on purpose: a check for a truthy index would wrongly take this account for
  // none.
  const from = account({ AccountIndex: 0 })
  const fired = vi.fn()
  view.viewModel.setData({ goal, account: account(), fromAccounts: [from, account()], topUpAmount: amount })
  view.viewModel.set('selectedFromAccount', hasAccount ? from : null)
  view.viewController.on('topUpGoal', fired)
  view.viewController.topUpGoal()
  // The amount must arrive unrounded, and a refused one must fire nothing at all.
  expect(fired.mock.calls).toEqual(sent)
  expect(happened.includes('Dialogs.alert')).toBe(told !== null)
})

test.each<[string, Partial<SavingsGoalDetailsViewModel['$data']>, string[]]>([
  ['nothing', {}, ['savingsGoalTargetAmount', 'savingsGoalTargetDate']],
  ['a name of signs', { goalName: " -'" }, ['goalName', 'savingsGoalTargetAmount', 'savingsGoalTargetDate']],
  ['what is saved already', { savingsGoalTargetAmount: 150 }, ['savingsGoalTargetAmount', 'savingsGoalTargetDate']],
  ['more than allowed', { savingsGoalTargetAmount: 10_001 }, ['savingsGoalTargetAmount', 'savingsGoalTargetDate']],
  ['today', { savingsGoalTargetAmount: 740, savingsGoalTargetDate: new Date() }, ['savingsGoalTargetDate']],
])('a goal of %s is none', (_, entries, wrong) => {
  const form = new SavingsGoalDetailsViewModel()
  // The rows add their entries to an account with limits of 150 and 10,000. An amount equal to the
  // balance is refused, and so is 10,001, one above the maximum. An empty name is no error, but
  // one made of signs is.
  form.applyData({ account: account(), ...entries })
  expect(form.getValidationErrors().map(({ field }) => field)).toEqual(wrong)
})

test('a goal is saved with its picture on the day that was chosen, and after a failure once more', async () => {
  vi.spyOn(Accounts, 'getById').mockResolvedValue(account())
  // The far date keeps the goal valid under the real clock. Month 7 is August, as JavaScript
  // counts months from 0.
  vi.spyOn(SavingsGoal, 'getSavingsGoal').mockResolvedValue(
    Object.assign(readRecord(SavingsGoalModel, goal.data), { GoalName: 'Sea', TargetDate: new Date(2037, 7, 28) }),
  )
  // The test keeps hold of this object and swaps the answer further down, so the first attempts
  // fail and a later one succeeds.
  const service = { [SAVE]: { Success: false, ErrorCode: 'M284' } as object }
  const happened = await playPhone({ state: 'AccountsSeen', service })
  // The spy has no replacement, so the real method still runs and gets the answer above.
  const save = vi.spyOn(SavingsGoal, 'setSavingsGoal')
  const journey = enter(SavingsGoalController, 'changesavingsgoal/3')
  // The existing goal fills the form, so its plan shows before anything is typed.
  await vi.waitFor(() => expect(words(display.currentView!.element)).toContain('To reach your goal'))
  type('Set a goal amount', '800')
  tap('Next')
  // waitFor repeats a callback that throws, which bridges the time until the button is there.
  await vi.waitFor(() => tap('Done'))
  await vi.waitFor(() => tap('Try again'))
  await vi.waitFor(() => expect(save).toHaveBeenCalledTimes(2))
  // The retry must send the same goal as the first attempt. The date is compared as written text,
  // which would show a shift to the day before through a conversion to UTC.
  for (const [request] of save.mock.calls) {
    expect(JSON.stringify(request)).toContain('"TargetDate":"2037-08-28T00:00:00"')
    expect(request).toMatchObject({ AccountIndex: 3, ImageReference: 12, TargetAmount: 800 })
  }
  service[SAVE] = { Success: true, Data: {} }
  // This callback may run many times, so it taps again only while the last step is not yet a move
  // to another page.
  await vi.waitFor(() => {
    // It comes anew with each failure.
    if (!steps(happened).at(-1)?.startsWith('>')) tap('Try again')
    // The status travels in the route, with its space encoded as %20.
    expect(steps(happened).at(-1)).toBe('> statement/3?savingsGoalTrackStateStatus=amend%20completed')
  })
  expect(journey.isUnderWay).toBe(true)
})

test('a goal that was removed is gone, also when nobody can say which are left', async () => {
  const saver = account({ IsSavingsGoalEligible: true })
  vi.spyOn(Accounts, 'lastSeen').mockReturnValue(saver)
  vi.spyOn(Accounts, 'renewById').mockResolvedValue(saver)
  // Drops goals kept from earlier, so the list is asked of the service set up here.
  SavingsGoal.getAllSavingsGoal.clear()
  const service = {
    'Accounts/SavingsGoal/GetAllSavingsGoal': { Success: true, Data: [goal.data] } as object | number,
    'Accounts/SavingsGoal/DeleteSavingsGoal': { Success: true, Data: {} },
  }
  // The confirmation is answered with 2, upon which the removal goes ahead.
  await playPhone({ state: 'AccountsSeen', service, answers: { 'Dialogs.confirm': 2 } })
  Feature.setFeatures([{ Name: 'ViewStatement', On: true }])
  enter(StatementController, 'statement/3/goals')
  await vi.waitFor(() => expect(words(display.currentView!.element)).toContain('The <b>sea</b>'))
  // Changed only once the goal is on view: the deletion still succeeds, but asking for the
  // remaining goals now fails.
  service['Accounts/SavingsGoal/GetAllSavingsGoal'] = 500
  tap('Remove goal')
  // This text belongs to the screen for savers without a goal, so seeing it shows that the removed
  // goal was not kept from the earlier list.
  await vi.waitFor(() => expect(words(display.currentView!.element)).toContain('Track your progress as you go'))
})
