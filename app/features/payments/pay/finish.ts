import { Accounts } from '#api/accounts/accounts'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { content } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { formatString } from '#framework/formatters/texts'
import { session } from '#framework/session'
import type { PaymentResult } from '#model/payments/payment'
import { newlyReachedGoals } from '#rules/savings-goals'
import { cleanMarkup } from '#screen/clean-markup'
import type { Order, Receipt } from './order'

/** A payment that went through. */
export interface Done {
  receipt: Receipt
  /** What analytics get to know besides. */
  report: Record<string, unknown> | null
}

/** The accounts are loaded again, so that the member comes home to what they have now. */
export async function finish({ terms: { account }, receipt }: Order, { Message }: PaymentResult): Promise<Done> {
  const info = Message && !receipt.regularPayment ? cleanMarkup(Message) : null
  const [groups, goal] = await Promise.all([
    Accounts.getAll(true).catch(() => null),
    account?.IsSavingsGoalEligible ? SavingsGoal.getSavingsGoal(account.AccountIndex).catch(() => null) : null,
  ])
  const done = { ...receipt, info, warning: groups ? null : content('BACT0257') }
  const announced = session.getSGReachedAccountIndexes() ?? []
  const accounts = groups?.flatMap((group) => group.Accounts) ?? []
  const [reached] = goal ? newlyReachedGoals([goal], accounts).filter((index) => !announced.includes(index)) : []
  if (reached === undefined) return { receipt: done, report: null }

  session.setSGReachedAccountIndexes([...announced, reached])
  // When it fails, the next login announces it again.
  SavingsGoal.setSavingsGoalReached([reached]).catch(() => {})
  const savingsGoalMessage = formatString(content('BACT0357'), [amount(goal!.TargetAmount)])
  return { receipt: { ...done, savingsGoalMessage }, report: { 'tpx.savings_goal.goal_reached': 1 } }
}
