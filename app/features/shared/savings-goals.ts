/*
 * Works out the progress of savings goals for account lists, and congratulates members on goals
 * they have reached. For the lists, accounts become plain items that are then given their
 * progress, matched to a goal by account index. For the messages, the session remembers which
 * accounts have had theirs; that list is read before a message shows and extended when its button
 * is pressed.
 */
import { SavingsGoal } from '#api/accounts/savings-goal'
import type { GoalProgress } from '#ccl/markup/figures'
import { dayDifference } from '#framework/calendar'
import type { Message } from '#framework/message'
import { session } from '#framework/session'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import type { SavingsGoalModel } from '#model/accounts/savings-goal'
import type { HyperLinkPromptModel, PromptModel } from '#model/campaigns/prompts'
import { campaignLinkOf } from '#rules/accounts'
import { plannedByToday } from '#rules/savings-goals'
import { findById, type Plain } from '#screen/record'

/** Null when they could not be loaded: accounts are then shown without them. */
type Goals = readonly SavingsGoalModel[] | null

/** An account as the account lists show it. */
export type AccountListItem = AccountModel['data'] & {
  /**
   * Null for an account that isn't eligible, has no goal among those loaded, or has an unreached
   * goal and no known balance.
   */
  progressBarValues: GoalProgress | null
  Prompt: Plain<HyperLinkPromptModel> | null
}

export const SavingsGoals = {
  itemsFor: (
    accounts: readonly AccountModel[],
    goals: Goals,
    prompts: Pick<PromptModel['data'], 'HyperLinkPromptList'> | null = null,
  ): AccountListItem[] =>
    SavingsGoals.withGoals(
      accounts.map((account) => ({
        ...account.data,
        progressBarValues: null,
        Prompt: prompts && campaignLinkOf(account, prompts),
      })),
      goals,
    ),

  // Makes new items and replaces just their progress, so it can also run on items that exist
  // already, such as when goals arrive later. With null for the goals, earlier progress is
  // cleared.
  withGoals: <A extends AccountListItem>(accounts: readonly A[], goals: Goals): A[] =>
    accounts.map((account) => ({
      ...account,
      progressBarValues: account.IsSavingsGoalEligible
        ? SavingsGoals.progressOf(goals, account.AccountIndex, account.AvailableBalance)
        : null,
    })),

  /** How far an account's goal is. One that was reached stays so, whatever is taken out afterwards. */
  progressOf(goals: Goals, accountIndex: number, availableBalance: number | null): GoalProgress | null {
    const goal = goals && findById(goals, accountIndex)
    if (!goal) return null
    const { TargetAmount: target, StartDate, TargetDate, StartAmount } = goal
    // Comes before the look at the balance, so a reached goal shows as full even where the balance
    // isn't known.
    if (goal.GoalReachedIndicator) return { balance: target, todaysTarget: target, target }
    // Only null stops here. A balance of 0 is a real one and gives an empty bar.
    if (availableBalance === null) return null
    // The target day itself still counts as in time: the difference is 0 today, and 1 from
    // tomorrow on, when the date has passed.
    return {
      balance: availableBalance,
      todaysTarget: Number(plannedByToday(StartDate, TargetDate, StartAmount, target)),
      target,
      isTargetDatePassed: dayDifference(TargetDate, new Date()) > 0,
    }
  },

  // The wording goes by the goals that are new, not by those passed in. For accounts 1 and 2, of
  // which 1 was announced before, the length is 1 and M298 is shown.
  showGoalReachedMessage(accountIndexes: readonly number[], numberOfGoals: number): void {
    SavingsGoals.announce(accountIndexes, ({ length }) =>
      length === 1 ? getMessage('M298') : getMessage('M292', length, numberOfGoals),
    )
  },

  /** Announces goals that were reached, each once in a login. */
  announce(accountIndexes: readonly number[], messageFor: (reached: readonly number[]) => Message): void {
    // Nothing is stored before the first announcement in a login, hence the empty list.
    const announced = session.getSGReachedAccountIndexes() ?? []
    const reached = accountIndexes.filter((index) => !announced.includes(index))
    if (!reached.length) return
    showMessage(messageFor(reached), {
      trackingData: { 'tpx.savings_goal.goal_reached': 1 },
      primaryAfterCallback: () => {
        // When it fails, the next login announces them again.
        SavingsGoal.setSavingsGoalReached(reached).catch(() => {})
        // Doesn't wait for the service, so even if that call fails the member isn't told twice in
        // this login. The stored list is replaced as a whole, which is why the earlier indexes go
        // in again.
        session.setSGReachedAccountIndexes([...announced, ...reached])
      },
    })
  },
}
