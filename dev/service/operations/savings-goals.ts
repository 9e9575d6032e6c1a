/*
 * Keeps the member's savings goals, one for each account, in member.goals. Setting a goal replaces
 * the one its account had, while reading, marking and deleting find it by account index and refuse
 * with M288 if there is none. Goals go out through goalRow, which gives single goals and the full
 * list the same shape.
 */
import { type SavingsGoalModel, SetSavingsGoalModel } from '#model/accounts/savings-goal'
import { BadRequest } from '../fields'
import { inDays } from '../member/days'
import type { Goal, Member } from '../member/member'
import { balanceOf } from '../member/money'
import { type Answer, type Operations, Refusal } from '../operation'
import { accountBy, HIGHEST_GOAL, SAVINGS } from './accounts'

/** Quick balances show how far they are. */
export const allSavingsGoals = {
  'Accounts/SavingsGoal/GetAllSavingsGoal': (_fields, member) => member.goals.map(goalRow),
} satisfies Operations

export const savingsGoals = {
  'Accounts/SavingsGoal/GetSavingsGoal': (fields, member) => goalRow(goalOf(member, fields.number('accountIndex'))),

  'Accounts/SavingsGoal/SetSavingsGoal': (fields, member) => {
    const { AccountIndex, GoalName, ImageReference, TargetAmount, TargetDate } = fields.as(SetSavingsGoalModel)
    const account = accountBy(member, AccountIndex)
    if (!SAVINGS.includes(account.group)) throw new BadRequest(`Account ${AccountIndex} can't have a savings goal.`)
    // Put as a negated range so that NaN is turned down too, since it fails both comparisons. The
    // highest goal itself is allowed.
    if (!(TargetAmount > 0 && TargetAmount <= HIGHEST_GOAL)) throw new BadRequest(`"${TargetAmount}" is no goal.`)
    if (TargetDate <= new Date()) throw new BadRequest('A goal lies ahead.')
    const before = member.goals.find((goal) => goal.account === AccountIndex)
    // A changed goal keeps its beginning: started at 100 and edited at a balance of 250, it still
    // counts from 100. A start amount of 0 is kept as well, because ?? only replaces null and
    // undefined. Reached goes back to false, even if the old goal had been met.
    const goal: Goal = {
      account: AccountIndex,
      name: GoalName,
      picture: ImageReference,
      target: TargetAmount,
      by: TargetDate,
      started: before?.started ?? inDays(0),
      startAmount: before?.startAmount ?? balanceOf(account),
      reached: false,
    }
    // The goal goes to the end of the list, even when it replaces one. For a first goal before is
    // undefined and nothing is filtered out.
    member.goals = [...member.goals.filter((one) => one !== before), goal]
    return goalRow(goal)
  },

  'Accounts/SavingsGoal/SetSavingsGoalReached': (fields, member) => {
    for (const index of fields.numbers('goalReachedAccountsIndex')) goalOf(member, index).reached = true
  },

  'Accounts/SavingsGoal/DeleteSavingsGoal': (fields, member) => {
    const goal = goalOf(member, fields.number('accountIndex'))
    member.goals = member.goals.filter((one) => one !== goal)
  },
} satisfies Operations

/**
 * Returns the stored goal and not a copy. SetSavingsGoalReached changes it directly, and
 * DeleteSavingsGoal finds it again by identity.
 */
function goalOf({ goals }: Member, account: number): Goal {
  const goal = goals.find((one) => one.account === account)
  if (!goal) throw new Refusal('M288')
  return goal
}

function goalRow(goal: Goal): Answer<SavingsGoalModel> {
  return {
    AccountIndex: goal.account,
    GoalName: goal.name,
    GoalReachedIndicator: goal.reached,
    ImageReference: goal.picture,
    StartAmount: goal.startAmount,
    StartDate: goal.started,
    TargetAmount: goal.target,
    TargetDate: goal.by,
  }
}
