import { accountAccentColor } from '#framework/formatters/accounts'
import {
  accessibleAvailableBalance,
  accessibleBalanceIfAvailable,
  amountIfAvailable,
  amountIfAvailableElseNA,
} from '#framework/formatters/amounts'
import { accessibleDate, accessibleTime, date } from '#framework/formatters/dates'
import { accessibleAccountNumber } from '#framework/formatters/identifiers'
import { session } from '#framework/session'
import { html, type Markup } from '#screen/markup'
import { BusinessRules } from '../external'
import { createTag } from '../images'
import { type Cells, captioned, editable, newBadge, row, sentence } from './row'

/** An account as far as its rows go. */
export interface AccountRow {
  AccountDescription: string
  AccountNumber: string
  AccountGroupType: string
  AccountType: string
  AccountNewnessDetails: object | null
  AccountNotServiceable: boolean
  Balance: number | null
  AvailableBalance: number | null
  BalanceTimestamp: Date | null
  ShowAvailableBalance: boolean
}

/** An account in the quick balance and in other lists of balances. */
export function BalanceItem(account: AccountRow): Markup {
  return row(accountCells(account, { full: true, dated: Boolean(session.getStandInProcessActivated()) }))
}

/** The same for an account that can't be used now. */
export function GreyedBalanceItem(account: AccountRow): Markup {
  return row(greyedCells(account))
}

/** An account of the accounts overview that can't be used now. */
export function GreyedAccountItem(account: AccountRow): Markup {
  return row({ ...greyedCells(account), picture: html`${accountMark(account)}${cardPicture(account)}` })
}

/** An account to choose from. */
export function AccountDetailRow(account: AccountRow): Markup {
  return choice(account, account.Balance !== null && account.AvailableBalance !== null)
}

/** An account to choose from in a list that can be searched. */
export function SelectAccountRow(account: AccountRow): Markup {
  return choice(account, account.AvailableBalance !== null || !account.AccountNotServiceable)
}

/** The account that money comes from. A tap leads back to the choice. */
export function AccountDetailRowEditFrom(account: AccountRow & { extraScreenReaderText?: string }): Markup {
  return editable(accountCells(account), account.extraScreenReaderText)
}

export function AccountDetailRowEditTo(account: AccountRow): Markup {
  return editable(accountCells(account), 'Select to pay to another account.')
}

/** Stands where an account will be once it is chosen. */
export function AccountDetailRowPrompt(): Markup {
  return html`<span class="ccl-text-link">Choose an account...</span>`
}

export function AccountDetailRowTapStash(account: AccountRow): Markup {
  return row(accountCells(account))
}

/** One labelled value above a statement. */
export function AccountDetail(detail: { label: string | Markup; value: string; screenReaderText?: string }): Markup {
  return captioned(detail.label, detail.value, detail.screenReaderText)
}

/** Tells the kind of an account by its colour. */
export function accountMark({ AccountGroupType, AccountType }: AccountRow): Markup {
  return html`<span class="ccl-row-mark ${accountAccentColor(AccountGroupType, AccountType)}"></span>`
}

const notAvailable = 'Not Available'

function greyedCells(account: AccountRow): Cells {
  const known = account.AvailableBalance !== null && account.BalanceTimestamp !== null
  return accountCells(account, { full: true, known, dated: known })
}

function choice(account: AccountRow, known: boolean): Markup {
  return row(accountCells(account, { known, dated: account.AvailableBalance !== null }))
}

interface Look {
  /** As in the member's own overviews: marks new accounts, and shows a loan as the debt it is. */
  full?: boolean
  /** Whether there are balances to show. */
  known?: boolean
  /** Whether to say when the balances were correct. */
  dated?: boolean
}

/** What the rows of an account have in common, with the sentence that says the same. */
export function accountCells(account: AccountRow, { full = false, known = true, dated = false }: Look = {}): Cells {
  const { AccountGroupType: group, Balance, AvailableBalance, AccountNotServiceable } = account
  const hasAvailable = known && (!full || (account.ShowAvailableBalance && AvailableBalance !== null))
  const at = dated ? account.BalanceTimestamp : null
  const isNew = full && BusinessRules.isNewAccount(account)
  const shown = (value: number | null) =>
    full ? amountIfAvailable(value, false, true, group) : amountIfAvailableElseNA(value)
  return {
    spoken: sentence(
      account.AccountDescription,
      isNew && 'New item',
      accessibleAccountNumber(account.AccountNumber),
      known && accessibleBalanceIfAvailable(Balance, full, group),
      hasAvailable && accessibleAvailableBalance(AvailableBalance),
      at && `Balance correct as at ${accessibleTime(at)} on the ${accessibleDate(at)}`,
      (!known || AccountNotServiceable) && notAvailable,
    ),
    cls: AccountNotServiceable ? 'ccl-row-greyed' : '',
    title: account.AccountDescription,
    badge: isNew && newBadge,
    detail: account.AccountNumber,
    figure: known ? shown(Balance) : notAvailable,
    note: hasAvailable && `Available: ${shown(AvailableBalance)}`,
    below: at && `Balance correct as at: ${date(at, 'H:i d/m/y')}`,
  }
}

const withCards = ['CurrentAccount', 'CreditCard', 'CardSavings']

/** The card that belongs to an account, where the screen has room for it. */
export function cardPicture({ AccountType, AccountGroupType }: AccountRow): Markup | null {
  if (!withCards.includes(AccountGroupType)) return null
  const { imageName } = BusinessRules.cardImageOf(AccountType, AccountGroupType)
  return createTag(imageName, { cls: 'ccl-card-icon ccl-visible-medium' })
}
