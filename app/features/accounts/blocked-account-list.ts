/*
 * Shows the accounts as balances without any way to use them, below a service message that says
 * why. Everything on the screen is bound to the view model, so whoever fills that decides between
 * the list, the text for no accounts and the time of the last login. The shared context and its
 * replacements for the accounts come first, as in the full overview.
 */
import { ServiceMessage } from '#ccl/component/content/service-message'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { StandardWidthPanel } from '#ccl/component/layout/panels'
import { SimpleList } from '#ccl/component/list/simple-list'
import { BalanceItem } from '#ccl/markup/accounts'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { SavingsGoalProgressBar } from '#rows/account-list'
import { Component } from '#screen/component'
import { date, flag, list, wording } from '#screen/fields'
import { html } from '#screen/markup'
import type { AccountListItem } from '../shared/savings-goals'
import { accountContext, contextFields, inPlaceOfAccounts } from './account-context'
import './blocked-account-list.css'

/**
 * A list that is null or empty counts as no accounts: showAccountList turns false, the list hides
 * and noAccountsMessage takes its place. The last login is muted just while accounts stand above
 * it.
 */
class BlockedAccountListViewModel extends model({
  ...contextFields,
  accounts: list<AccountListItem>(),
  noAccountsMessage: wording(),
  blockedTitle: wording(),
  blockedContent: wording(),
  blockedExpanded: flag(false),
  lastLoginDateTime: date(),
})
  .computed('showAccountList', (m) => Boolean(m.accounts?.length))
  .computed('lastLoginCls', (m) => `account-last-login${m.showAccountList ? ' account-last-login-muted' : ''}`) {}

/**
 * Shared by the visible and the spoken text, which differ in how they format the date. The space
 * at the end separates it from that date.
 */
const LAST_LOGIN = 'Last app log in: '

/** Stands in for the accounts overview while members can look at their accounts but not use them. */
export const BlockedAccountList = screen({
  name: 'Quillmarsh.view.Accounts.BlockedAccountList',
  base: DynamicDockingContainer,
  model: BlockedAccountListViewModel,
  alignTop: true,
  titlebar: { titleScreenReaderText: 'Account Summary. The Quillmarsh Logo.', rightBtn: 'logout' },
  dockedTop: () => [
    ServiceMessage.create({
      binder: { titleText: '{blockedTitle}', expandedHtml: '{blockedContent}', expanded: '{blockedExpanded}' },
    }),
  ],
  items: () => [
    StandardWidthPanel.create({
      cls: 'account-list',
      items: [
        accountContext(),
        ...inPlaceOfAccounts(),
        SimpleList.create({
          cls: 'ccl-sheet ccl-balances',
          tappable: false,
          useDividers: 'inner',
          itemTpl: (account: AccountListItem) => html`${BalanceItem(account)}${SavingsGoalProgressBar(account)}`,
          binder: { data: '{accounts}', hidden: '{!showAccountList}' },
        }),
        Component.create({ binder: { html: '{noAccountsMessage}', hidden: '{showAccountList}' } }),
        Component.create({
          role: 'text',
          binder: {
            cls: '{lastLoginCls}',
            html: `${LAST_LOGIN}{lastLoginDateTime:dateAtTime}`,
            screenReaderText: `${LAST_LOGIN}{lastLoginDateTime:accessibleDateAtTime}`,
            hidden: '{!lastLoginDateTime}',
          },
        }),
      ],
    }),
  ],
})
