import { SavingsGoalModel, SetSavingsGoalModel } from '#model/accounts/savings-goal'
import { findById } from '#screen/record'
import { form, kept, list, loadIfAny, noFields, send } from '../operation'

const getAllSavingsGoal = kept(
  // Most members have none, and would be asked about at every look at their accounts.
  list('Accounts/SavingsGoal/GetAllSavingsGoal', SavingsGoalModel, noFields, { none: 'answer' }),
)
const forgetGoals = { finally: getAllSavingsGoal.clear }

const ofAccount = (accountIndex: number) => ({ accountIndex })

/** What the member saves for, one goal an account. */
export const SavingsGoal = {
  getAllSavingsGoal,

  /** The goals of these accounts, in their order; an account without one is left out. */
  async getSavingsGoalsByIds(accountIndexes: readonly number[]): Promise<SavingsGoalModel[]> {
    const goals = await getAllSavingsGoal()
    return accountIndexes.map((index) => findById(goals, index)).filter((goal) => goal !== null)
  },

  getSavingsGoal: loadIfAny('Accounts/SavingsGoal/GetSavingsGoal', SavingsGoalModel, ofAccount),
  setSavingsGoal: send('Accounts/SavingsGoal/SetSavingsGoal', SetSavingsGoalModel, {
    answer: SavingsGoalModel,
    mayBeEmpty: true,
    ...forgetGoals,
    inDoubt: true,
  }),
  setSavingsGoalReached: form(
    'Accounts/SavingsGoal/SetSavingsGoalReached',
    (goalReachedAccountsIndex: readonly number[]) => ({ goalReachedAccountsIndex }),
    forgetGoals,
  ),
  deleteSavingsGoal: form('Accounts/SavingsGoal/DeleteSavingsGoal', ofAccount, { ...forgetGoals, inDoubt: true }),
}
