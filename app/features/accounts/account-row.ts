import { getIconWithClass } from '#ccl/icons'
import { accountCells, accountMark, cardPicture, GreyedAccountItem } from '#ccl/markup/accounts'
import { awaited, type Cells, row, sentence } from '#ccl/markup/row'
import { amount } from '#framework/formatters/amounts'
import { accessibleAccountNumber } from '#framework/formatters/identifiers'
import { HyperLink, SavingsGoalProgressBar } from '#rows/account-list'
import { html, type Markup } from '#screen/markup'
import type { OverviewAccount } from './account-groups'

/** An account of the overview. All of it is one tap, and one sentence for a screen reader. */
export function accountItem(account: OverviewAccount): Markup {
  if (account.AccountNotServiceable) return GreyedAccountItem(account)
  const cells = account.isAwaited ? awaitedCells(account) : accountCells(account, { full: true })
  return html`${row({ ...cells, picture: html`${accountMark(account)}${cardPicture(account)}` })}${SavingsGoalProgressBar(account)}`
}

/** Its balances are on their way, and nobody may take those from before for them. */
const awaitedCells = (account: OverviewAccount): Cells => ({
  ...accountCells(account, { full: true }),
  spoken: sentence(account.AccountDescription, accessibleAccountNumber(account.AccountNumber), 'Loading balance'),
  figure: awaited(4.5),
  note: account.ShowAvailableBalance && awaited(8),
})

/** What can be tapped by itself below an account. */
export function belowAccount(account: OverviewAccount): Markup {
  return html`${tapStashWidget(account)}${HyperLink(account)}`
}

/** Saves a little with one tap, into the account that it stands on. */
function tapStashWidget({ AccountNotServiceable, TapStashSettings: settings }: OverviewAccount): Markup | null {
  if (AccountNotServiceable || !settings) return null
  const { TransferAmounts: amounts } = settings
  return html`<div class="tap-stash">
<p><strong>Top up</strong> this account</p>
<button type="button" class="tap-stash-settings" data-tap="changeAmounts"
aria-label="Tap Stash Settings. Double tap to change your tap stash settings.">${getIconWithClass('cog')}</button>
<div class="tap-stash-amounts">${amounts.map(
    (value) => html`<button type="button" data-tap="saveAmount" data-amount="${value}"
aria-label="${amount(value, true)}. Save ${amount(value, true)}">${amount(value, true)}</button>`,
  )}<button type="button" data-tap="saveOther" data-index="${amounts.length}"
aria-label="Other. Save other amount">Other</button></div></div>`
}
