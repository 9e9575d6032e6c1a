import '#resources/styles/base.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import type { Envelope } from '#framework/requests/envelope'
import { session } from '#framework/session'
import { enter, playPhone, steps, tap } from '#shell/fixture'
import { QuickBalanceController } from './quick-balance-controller'

const BALANCES = 'Accounts/QuickBalance/GetQuickBalances'
const GOALS = 'Accounts/SavingsGoal/GetAllSavingsGoal'

/**
 * Eligible for a savings goal by default, so the group type decides in these tests whether goals
 * are asked for.
 */
const account = (AccountIndex: number, AccountGroupType: string, AccountNotServiceable = false) => ({
  AccountIndex,
  AccountGroupType,
  AccountNotServiceable,
  AccountDescription: `Account ${AccountIndex}`,
  AccountNumber: '07-41-16 / 41207733',
  AccountType: '',
  Balance: 10,
  AvailableBalance: 10,
  IsSavingsGoalEligible: true,
})
const balances = (accounts: object[], more: object = {}): Envelope => ({
  Success: true,
  Data: { QuickBalanceAccountList: accounts, QuickBalanceOptIn: true, QuickBalanceUNSanctionsPending: false, ...more },
})
/**
 * With a start of 0, a target of 10 and an account balance of 10, this goal is complete, and its
 * indicator says that nobody has been told yet.
 */
const goal = {
  AccountIndex: 1,
  TargetAmount: 10,
  GoalReachedIndicator: false,
  StartAmount: 0,
  StartDate: '2026-01-01T00:00:00',
  TargetDate: '2026-12-31T00:00:00',
}

// Each key stands for its own text, so the tests can compare keys instead of wording.
for (const key of ['BACT0174', 'BACT0175', 'BACT0351', 'BACT0352', 'BACT0660', 'BACT0661']) CMS[key] = key

let happened: string[]
async function open(answer: Envelope, isStandIn = false): Promise<void> {
  happened = await playPhone({
    state: 'LoggedInWithGuid',
    service: { [BALANCES]: answer, [GOALS]: { Success: true, Data: [goal] } },
  })
  vi.spyOn(Feature, 'isEnabled').mockReturnValue(true)
  // Has to come before the route is entered, since the journey reads the flag while it builds the
  // notice.
  session.setStandInProcessActivated(isStandIn)
  enter(QuickBalanceController, 'showQuickBalance')
}

beforeEach(() => void vi.restoreAllMocks())
/**
 * The end of the name is matched too, so QuickBalance does not pass for QuickBalanceIntro.
 */
const shows = (name: string) =>
  vi.waitFor(() => expect(display.currentView?.screenName).toMatch(new RegExp(`${name}$`)))

test.each<[string, string, Envelope]>([
  ['has not asked for them', 'QuickBalanceIntro', balances([], { QuickBalanceOptIn: false })],
  ['was away for too long', 'GuidError', { Success: false, ErrorCode: 'M500' }],
  ['has asked for them', 'QuickBalance', balances([account(0, 'CurrentAccount')])],
])('a member who %s sees %s', async (_, name, answer) => {
  await open(answer)
  await shows(name)
  // Not even the third member has savings, so the goals must not be requested for any of the
  // three.
  expect(steps(happened)).not.toContain(GOALS)
})

test('who has no such account any more is told so', async () => {
  await open(balances([]))
  await expect.poll(() => display.currentView?.element.textContent).toContain('Manage Settings')
})

// The third row has no accounts and still opens the screen, because its notice explains why. The
// fourth has maintenance and a restricted account at once, which joins two texts into one.
test.each<[string, object[], object, boolean, string | null, string | null]>([
  ['nothing to say', [account(0, 'CurrentAccount')], {}, false, null, null],
  ['an account out of use', [account(0, 'CurrentAccount', true)], {}, false, 'BACT0660', 'BACT0661'],
  ['a member being checked', [], { QuickBalanceUNSanctionsPending: true }, false, 'BACT0351', 'BACT0352'],
  ['maintenance', [account(0, 'CurrentAccount', true)], {}, true, 'BACT0174', 'BACT0175<br/><br/>BACT0661'],
])('above the balances, with %s', async (_, accounts, more, isStandIn, title, text) => {
  await open(balances(accounts, more), isStandIn)
  await shows('QuickBalance')
  const { blockedTitle, blockedContent } = display.currentView!.viewModel.values as Record<string, unknown>
  // The values may be markup rather than strings, so they are turned into text first, while null
  // stays null.
  expect([blockedTitle && String(blockedTitle), blockedContent && String(blockedContent)]).toEqual([title, text])
  tap('Quick Balance settings')
  const leads = title === null || title === 'BACT0660'
  expect(happened).toContain(leads ? '> showLogIn?tpi=1' : 'Dialogs.alert')
})

// The account has the index 1 that the goal names, which brings the two together.
test('a goal that has been reached is announced before the login, too', async () => {
  await open(balances([account(1, 'CardSavings')]))
  await vi.waitFor(() => expect(happened).toContain('Dialogs.alert'))
  expect(display.currentView!.element.querySelector('.ccl-progressbar')).not.toBeNull()
})
