import './account-list.css'
import { getIconWithClass } from '#ccl/icons'
import { type GoalProgress, Headline, ProgressBar } from '#ccl/markup/figures'
import { amount } from '#framework/formatters/amounts'
import { cleanMarkup } from '#screen/clean-markup'
import { html, type Markup } from '#screen/markup'

interface Account {
  AccountNotServiceable: boolean
  /** Of an account with a savings goal. */
  progressBarValues?: GoalProgress | null
  /** The campaign link of an account. */
  Prompt?: { LinkText: string; LinkStyle: string | null } | null
}

/** Below the row of an account that a member saves on. */
export function SavingsGoalProgressBar({ AccountNotServiceable, progressBarValues }: Account): Markup | null {
  return AccountNotServiceable || !progressBarValues ? null : ProgressBar({ ...progressBarValues, brief: true })
}

/** How far a goal is, in two figures. */
export function SavedSoFar({ availableBalance, goalAmount }: { availableBalance: number; goalAmount: number }): Markup {
  return Headline([
    ['Saved so far', html`<strong>${amount(availableBalance)}</strong>`],
    ['Goal', amount(goalAmount)],
  ])
}

const OPTIONS = 'Offer Options Menu. Double tap to view options to dismiss this prompt.'

/**
 * The campaign link below an account's row. Its list fires "followLink" for the link and "declineLink" for the cross, where
 * the menu with the ways to decline opens.
 */
export function HyperLink({ AccountNotServiceable, Prompt }: Account): Markup | null {
  if (AccountNotServiceable || !Prompt) return null
  const { LinkText, LinkStyle } = Prompt
  return html`<div class="account-prompt${LinkStyle === 'White' && ' account-prompt-white'}">
<button type="button" class="ccl-hyperlink" data-tap="followLink">${cleanMarkup(LinkText)}</button>
<button type="button" class="ccl-hyperlink-icon-tap flyout-menu-target" data-tap="declineLink" aria-label="${OPTIONS}">${getIconWithClass('cross')}</button>
</div>`
}

/** Stands above the transactions of an account. */
export function TransactionHeader(): Markup {
  return html`<div class="transaction-header"><span>Transaction</span><span>Amount</span><span>Balance</span></div>`
}
