import { type AccountRow, BalanceItem, GreyedBalanceItem } from '#ccl/markup/accounts'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { SavingsGoalProgressBar } from '#rows/account-list'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { date, flag, number, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import type { AccountListItem } from '../shared/savings-goals'

type Balance = AccountRow & Pick<AccountListItem, 'progressBarValues'>

/** What an account holds and, where a member saves on it, how far they have come. */
export const balance = (account: Balance) =>
  account.AccountNotServiceable
    ? GreyedBalanceItem(account)
    : html`${BalanceItem(account)}${SavingsGoalProgressBar(account)}`

class QuickBalanceListItemViewModel extends model({
  AccountDescription: text(''),
  AccountNumber: text(''),
  AccountGroupType: text(''),
  AccountType: text(''),
  AccountNewnessDetails: value<object>(),
  AccountNotServiceable: flag(false),
  Balance: number(),
  AvailableBalance: number(),
  BalanceTimestamp: date(),
  ShowAvailableBalance: flag(false),
  progressBarValues: value<Balance['progressBarValues']>(),
}).computed('balance', balance) {}

/** A balance as a row of its own, for lists whose rows change while they are on view. */
export const QuickBalanceListItem = screen({
  name: 'Quillmarsh.view.Accounts.QuickBalanceListItem',
  base: Container,
  model: QuickBalanceListItemViewModel,
  items: () => [Component.create({ cls: 'ccl-item', binder: { html: '{balance}' } })],
})
