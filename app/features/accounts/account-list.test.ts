/*
 * Drives the account overview through its controller on a rendered page and judges it by what a
 * member would see, hear and open. Before each test the phone is played afresh and a controller is
 * entered; open then queues one answer for the mocked load, calls showAccounts and waits for the
 * greeting. What is on view is read through reads, and what a tap led to is read from happened,
 * the log that playPhone hands back. Tests that need to steer the timing queue promises of their
 * own and settle them by hand.
 */
import '#resources/styles/base.css'
import axe from 'axe-core'
import { beforeEach, expect, test, vi } from 'vitest'
import { Accounts } from '#api/accounts/accounts'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { formMask } from '#ccl/globals'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { done } from '#framework/done'
import { Feature } from '#framework/feature'
import { session } from '#framework/session'
import { AccountsAndCustomerInformationModel } from '#model/accounts/account-list'
import { SavingsGoalModel } from '#model/accounts/savings-goal'
import { readRecord } from '#screen/record'
import { enter, playPhone, tap } from '#shell/fixture'
import { SessionState } from '#shell/session-state'
import { AccountListController } from './account-list-controller'

const CAPTURE = 'Campaigns/Prompting/CapturePromptResponse'

/**
 * The extra fields are spread last, so they can replace any default such as Balance. The index
 * ends the account number: index 0 gives 07-41-16 / 41207730, which the first test expects to hear
 * digit by digit.
 */
const account = (AccountIndex: number, AccountDescription: string, more: object = {}) => ({
  AccountIndex,
  AccountDescription,
  AccountNumber: `07-41-16 / 4120773${AccountIndex}`,
  Balance: 1234.5,
  AvailableBalance: 1734.5,
  ...more,
})

/**
 * The total counts accounts and doesn't add up their balances: two accounts give 2 × 1234.5 =
 * 2469, and one whose Balance is overridden still adds 1234.5. An account's own fields are spread
 * after the group type and would win over it.
 */
const group = (AccountGroupType: string, AccountGroupSortOrder: number, ...accounts: object[]) => ({
  AccountGroupType,
  AccountGroupSortOrder,
  Total: 1234.5 * accounts.length,
  Accounts: accounts.map((one) => ({ AccountGroupType, ...one })),
})

const prompt = (PromptID: string, more: object) => ({
  PromptID,
  InteractionID: `${PromptID}-1`,
  HeadlineText: `About ${PromptID}`,
  AskMeAgainText: `${PromptID} later`,
  NotInterestedText: `No ${PromptID}`,
  EngagementAction: 'Prompt Selected',
  DestinationType: 'payments_hub',
  ...more,
})

/**
 * With three amounts the button for another one carries index 3, the length of the list. The tap
 * test relies on that when it expects tapstash?index=3.
 */
const tapStash = { SourceAccountIndex: 0, TargetAccountIndex: 1, TransferAmounts: [5, 10, 20] }
const current = group('CurrentAccount', 1, account(0, 'Everyday'), account(1, 'Bills', { TapStashSettings: tapStash }))
const card = group('CreditCard', 2, account(2, 'Card'))
const closed = group('CurrentAccount', 1, account(0, 'Everyday'), account(1, 'Old', { AccountNotServiceable: true }))
const Prompts = {
  IsPromptAvailable: true,
  HeroPromptList: [
    prompt('goals', { SecondaryButtonActionText: 'How?', SecondaryButtonDestinationType: 'paperless_settings' }),
  ],
  GhostPromptList: [
    prompt('loans', { GhostVariant: 'variant_1', AccountGroupSortOrder: 3, PromptProductFamily: 'Loan' }),
  ],
  HyperLinkPromptList: [prompt('limits', { LinkText: 'Raise your limit', PromptProductFamily: 'CreditCard' })],
}
/**
 * The plain objects go through readRecord, so the screen gets them in the shape of its model.
 * Anything in the second argument, Prompts included, replaces the default.
 */
const answer = (AccountGroups: object[], more: object = {}) =>
  readRecord(AccountsAndCustomerInformationModel, { AccountGroups, Prompts, ...more })

let controller: AccountListController
let happened: string[]
const load = vi.spyOn(Accounts, 'getAccountsAndCustomerInfo')

// Each text stands for itself, so a test can look for its key on the screen.
for (const key of ['BACT0087', 'BACT0351', 'BACT0352', 'BACT0399', 'BACT0400', 'BACT0401', 'BACT0660', 'BACT0661']) {
  CMS[key] = key
}

beforeEach(async () => {
  Feature.setFeatures([])
  SavingsGoal.getAllSavingsGoal.clear()
  happened = await playPhone({
    state: 'AccountsSeen',
    service: {
      [CAPTURE]: { Success: true, Data: {} },
      'Accounts/AccountList/Index': { Success: true, Data: [current, card] },
    },
  })
  controller = enter(AccountListController)
  CMS.BACT0398 = ''
  // Forgets the calls made while the controller was entered. Without this the test that expects no
  // load at all would count them too.
  load.mockClear()
})

const view = () => display.currentView!.element
/**
 * An aria-label wins over the text inside, so the tests compare what a screen reader says where
 * the two differ. Runs of white space become one space, because markup breaks its lines anywhere.
 */
const words = (element: Element) => (element.ariaLabel ?? element.textContent).replace(/\s+/g, ' ').trim()
const visible = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].filter((element) => element.checkVisibility())
/** The rows, headings and texts on view. */
const reads = () =>
  visible('.ccl-autoscrollcontainer :is(h2, h3, p, button, .ccl-row, [role=text], [role=button])').map(words)
/**
 * The log also holds service calls and dialogs; entries that begin with an arrow are the routes.
 */
const routes = () => happened.filter((one) => one.startsWith('> '))

/**
 * The answer has to be queued before showAccounts asks for it. It is used up by that one call, so
 * a later call needs its own.
 */
async function open(...groups: object[]): Promise<void> {
  load.mockResolvedValueOnce(answer(groups))
  controller.showAccounts({})
  await vi.waitFor(() => expect(reads()).toContainEqual(expect.stringContaining('You have')))
}

async function expectNothingForAxe(): Promise<void> {
  const { violations } = await axe.run(view())
  // Reduced to the rule and the first element that breaks it, so that a failure tells where to
  // look.
  expect(violations.map(({ id, nodes }) => [id, nodes[0]?.html])).toEqual([])
}

test('members read their accounts by group, and hear each in one sentence', async () => {
  session.setGreeting('Alex')
  await open(current, card)
  expect(reads()).toEqual(
    expect.arrayContaining([
      expect.stringMatching(/^Good \w+ Alex$/),
      'Here are your Quillmarsh accounts. You have 2 Current Accounts and 1 Credit Card.',
      'Current Accounts',
      'Everyday. Sort code 0 7 - 4 1 - 1 6 Account number 4 1 2 0 7 7 3 0. Current balance of £1,234.50.',
      'Total Current Accounts balance of £2,469.00',
    ]),
  )
  // The card group has a single account and shows no total, so the line of the current accounts is
  // the only one.
  expect(reads().filter((text) => text.startsWith('Total'))).toHaveLength(1)
  await expectNothingForAxe()
})

test.each([
  ['Everyday', ['> statement/0']],
  ['£10', ['> tapstash?amount=10']],
  ['Other', ['> tapstash?index=3']],
  ['Tap Stash Settings', ['> tapstashsettings/show']],
  ['Raise your limit', ['> paymentshub']],
  ['About goals', ['> paymentshub']],
  ['How?', ['> paperlessstatements']],
  ['About loans', ['> paymentshub']],
  ['Mortgages', ['> mortgageoptions']],
])('a tap on "%s" opens %j', async (name, opened) => {
  await open(current, card)
  tap(name)
  expect(routes()).toEqual(opened)
})

test('the words above the amounts to save lead nowhere', async () => {
  await open(current, card)
  // Clicked directly, because the paragraph is no button. It sits below an account, and a click on
  // it must not open that account's statement either.
  view().querySelector<HTMLElement>('.tap-stash p')!.click()
  expect(routes()).toEqual([])
})

test('accounts that are out of service say so, and the society recommends nothing beside them', async () => {
  await open(closed, card)
  expect(reads()).toEqual(expect.arrayContaining([expect.stringContaining('BACT0660')]))
  // The answer still carries the prompts and a group of two accounts, so it is the screen that
  // leaves out both the total and the hero prompt.
  expect(reads()).not.toEqual(expect.arrayContaining([expect.stringMatching(/^(Total|About goals)/)]))
  tap('Old')
  expect(happened).toContain('Dialogs.alert')
  expect([routes(), formMask.isCovered]).toEqual([[], true])
  await expectNothingForAxe()
})

test('a declined prompt goes, and only that one', async () => {
  await open(current, card)
  const offers = () => reads().filter((text) => /^(About|Raise)/.test(text))
  // Asked anew each time, since the list shrinks: once the hero prompt has gone, the first cross
  // belongs to the link below the card.
  const crosses = () => visible('.flyout-menu-target')
  expect(offers()).toEqual(['About goals', 'Raise your limit', 'About loans'])
  crosses()[0]!.click()
  expect(visible('dialog button > :not(:empty)').map(words)).toEqual(['goals later', 'No goals'])
  tap('goals later')
  expect(offers()).toEqual(['Raise your limit', 'About loans'])
  crosses()[0]!.click()
  tap('No limits')
  expect(offers()).toEqual(['About loans'])
  // One answer goes out for each of the two declined prompts. The screen doesn't wait for them, so
  // the test has to.
  await vi.waitFor(() => expect(happened.filter((one) => one === CAPTURE)).toHaveLength(2))
})

test('only the newest answer counts, and only for a member who is still there', async () => {
  await open(current)
  const row = visible('.ccl-list__item')[0]
  const reply = answer([current])
  // Leaves a load hanging and hands out the means to settle it. A promise runs its executor at
  // once, so settle is filled before it is returned.
  const ask = () => {
    let settle!: { resolve: (value: typeof reply) => void; reject: (reason: object) => void }
    load.mockReturnValueOnce(new Promise((resolve, reject) => (settle = { resolve, reject })))
    done(controller.showAccounts({}))
    return settle
  }
  const balance = () => visible('.ccl-row-figure').map(words)[0]
  const changed = (Balance: number) => answer([group('CurrentAccount', 1, account(0, 'Everyday', { Balance }))])
  // Proving that nothing happens needs a plain wait; waitFor would pass at the first look.
  const settled = () => new Promise((resolve) => setTimeout(resolve, 20))

  // The newer request is answered first. The older one then brings a balance of 1, which must be
  // dropped, so £1,234.50 stays.
  const [older, newer] = [ask(), ask()]
  newer.resolve(reply)
  await settled()
  expect(visible('.ccl-list__item')[0], 'what has not changed is not drawn again').toBe(row)
  older.resolve(changed(1))
  await settled()
  expect(balance()).toBe('£1,234.50')

  ask().resolve(changed(2))
  await vi.waitFor(() => expect(balance()).toBe('£2.00'))

  ask().reject({ errorCode: 'M009' })
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  expect(balance()).toBe('£2.00')

  // The failure before has already logged an alert, which would hide whether the late one adds
  // another.
  happened.length = 0
  const late = ask()
  controller.showCashLensNotEligible()
  late.reject({ errorCode: 'M009' })
  await settled()
  expect(happened).not.toContain('Dialogs.alert')
})

test('who is told to look never sees a balance from before, not even when the new one fails to come', async () => {
  await open(current)
  await vi.waitFor(() => expect(reads()).toContainEqual(expect.stringContaining('Bills')))
  vi.spyOn(Accounts, 'haveChanged').mockReturnValue(true)
  load.mockRejectedValueOnce({ errorCode: 'M009' })
  done(controller.showAccounts({}))
  // Looked at without waiting, while the new answer is still on its way: the titles stay, and the
  // balances and the total have gone already.
  expect(visible('.account-list .ccl-row-title').map(words), 'the rows stand').toEqual(['Everyday', 'Bills'])
  expect(reads().filter((text) => text.includes('£1,') || text.includes('£2,'))).toEqual([])
  await vi.waitFor(() => expect(reads()).toContain('Try again'))
  expect(visible('.account-list .ccl-row-title')).toEqual([])
})

test('balances show at once, and the bars of savings goals when they come; there they stand until newer ones have', async () => {
  const goal = {
    AccountIndex: 0,
    TargetAmount: 2000,
    StartAmount: 0,
    StartDate: '2026-01-01',
    TargetDate: '2036-01-01',
  }
  const saved = group('CardSavings', 1, account(0, 'Saver', { IsSavingsGoalEligible: true }))
  let come!: () => void
  const { getAllSavingsGoal } = SavingsGoal
  vi.spyOn(getAllSavingsGoal, 'preload').mockReturnValueOnce(new Promise((resolve) => (come = resolve)))
  // The first two looks find no goals and the third finds one, so the bar can't be drawn before
  // the goals have come.
  vi.spyOn(getAllSavingsGoal, 'atHand')
    .mockReturnValueOnce(null)
    .mockReturnValueOnce(null)
    .mockReturnValueOnce([readRecord(SavingsGoalModel, goal)])
  await open(saved)
  expect([visible('.ccl-row-figure').length, visible('.ccl-progressbar').length]).toEqual([1, 0])
  come()
  await vi.waitFor(() => expect(visible('.ccl-progressbar')).toHaveLength(1))

  // This promise never settles, so a bar beside the new balance of £5.00 can only come from the
  // goals fetched earlier.
  vi.mocked(getAllSavingsGoal.preload).mockReturnValueOnce(new Promise(() => {}))
  await open(group('CardSavings', 1, account(0, 'Saver', { IsSavingsGoalEligible: true, Balance: 5 })))
  await vi.waitFor(() => expect(visible('.ccl-row-figure').map(words)).toEqual(['£5.00']))
  expect(visible('.ccl-progressbar')).toHaveLength(1)
})

test.each([
  ['fallback processing', true, 'BACT0400', []],
  ['a sanctions check', false, 'BACT0351', ['BACT0352']],
])('during %s members see their accounts and can do nothing with them', async (_, fallback, title, opened) => {
  session.setStandInProcessActivated(fallback)
  // Set in both cases. The first one thereby shows that fallback processing decides the title when
  // a sanctions check is pending as well.
  session.setUnSanctionsPending(true)
  controller.showAccounts({})
  const counted = 'Here are your Quillmarsh accounts. You have 3 accounts'
  await vi.waitFor(() => expect(reads()).toContain(counted))
  expect(reads()).toContainEqual(expect.stringContaining(title))
  expect(visible('.ccl-servicemessage .ccl-cms').map(words)).toEqual(opened)
  // No row lies within a button. There are three because the phone answers with two current
  // accounts and one card.
  expect(visible('.ccl-row').map((row) => row.closest('button'))).toEqual([null, null, null])
  expect(load).not.toHaveBeenCalled()
  await expectNothingForAxe()
})

test('the accounts count as seen when they are, whichever way the member has come', async () => {
  // The setup has already reached AccountsSeen, so the phone starts again from an earlier state.
  // Otherwise the last check would hold without the screen doing anything.
  await playPhone({ state: 'LoggedIn' })
  load.mockResolvedValueOnce(answer([current]))
  enter(AccountListController, 'accountlist')
  expect(SessionState.getState()).toBe(SessionState.states.AccountsSeen)
})
