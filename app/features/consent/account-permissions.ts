/*
 * Two screens of a consent to see accounts: on one the member ticks which to share, on the other
 * they read which are closed or locked before access is renewed. Ticks travel from AccountChoice
 * through the binding of chosen into the view model, where goOn reads them. Both controllers
 * report to analytics first and then fire goOn with AccountIndex numbers, so a listener gets the
 * same kind of event from either screen.
 */
import { Reports } from '#analytics/reports'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Concertina } from '#ccl/component/list/concertina'
import { RowGroup } from '#ccl/component/list/row-group'
import {
  ClosedOrLockedAccountsList,
  OpenBankingAccountDetails,
  type Permission,
  permissionList,
} from '#ccl/markup/consent'
import { content } from '#framework/cms'
import { accessibleDate, accessibleTime, timeAtDate } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { showMessage } from '#messages/show'
import type { AccountModel, CustomerAuthorisationModel } from '#model/consent/authorisation'
import { Component } from '#screen/component'
import { flag, list, value } from '#screen/fields'
import type { Markup } from '#screen/markup'
import { AccountChoice, type OfferedAccount } from './account-choice'
import { processKey } from './authorisation'
import { reportDecision } from './consent-journey'
import { lead, ReviewViewController, review } from './review'
import './consent.css'

/**
 * accountDetails feeds the choice and chosen comes back from it. A new list of accounts makes
 * AccountChoice build fresh, unticked boxes, which empties chosen again.
 */
class AccountAuthPermissionsViewModel extends model({
  /** What is asked, with the provider's name in it. */
  informationText: value<Markup>(),
  permissions: list<Permission>([]),
  durationText: value<Markup>(),
  isAccountListComplete: flag(true),
  /** What the service says of the balances: that some are old or missing. */
  balances: value<Partial<CustomerAuthorisationModel['data']>>(),
  accountDetails: list<AccountModel>([]),
  chosen: list<OfferedAccount>([]),
}) {}

/**
 * The place counts from 0 among the accounts that are shared, not among those offered: if only the
 * third account is ticked, its key still has account_selected_0 in it.
 */
const typeKey = (place: number) => processKey(`account_selected_${place}.account_type`)

/** The kinds of the accounts that are shared, for analytics. */
const kindsOf = (accounts: readonly OfferedAccount[]) =>
  Object.fromEntries(accounts.map(({ AccountGroupType }, place) => [typeKey(place), AccountGroupType.toLowerCase()]))

/**
 * AccountIndex is a field of the account, not its position here: accounts with the indexes 4 and 7
 * give [4, 7].
 */
const indexesOf = (accounts: readonly OfferedAccount[]) => accounts.map(({ AccountIndex }) => AccountIndex)

class AccountAuthPermissionsViewController extends ReviewViewController<
  AccountAuthPermissionsViewModel,
  { goOn: [accountIndexes: number[]] }
> {
  goOn(): void {
    const { chosen } = this.viewModel.values
    // With nothing ticked, the member gets a message and stays on the screen: no decision is
    // reported and no event is fired.
    if (!chosen.length) return showMessage('CM028')
    // Two ticked accounts give three entries: a type for place 0, a type for place 1, and a count
    // of 2.
    reportDecision({ ...kindsOf(chosen), [processKey('accounts_selected_count')]: chosen.length })
    this.fire('goOn', indexesOf(chosen))
  }
}

/** An account with its balance, which may be an older one. */
function accountRow(account: AccountModel): Markup {
  const { IsCachedBalance, BalanceDateTime: date } = account
  // One sentence in two wordings of the time: a short one to be seen, and one with time and date
  // for screen readers.
  const says = (time: string) => `Balance correct at: ${time}`
  // Both conditions count: a balance that isn't cached needs no remark, and a cached one without a
  // date would leave the sentence without its end.
  const remark =
    IsCachedBalance && date
      ? { text: says(timeAtDate(date)), spoken: says(`${accessibleTime(date)}, ${accessibleDate(date)}`) }
      : null
  return OpenBankingAccountDetails({ ...account.data, remark })
}

/**
 * The second argument is a binding that hides the notice while it is true. An expression with "!"
 * therefore shows the notice when its flag is set. Without the argument no binder is made, and the
 * notice stays visible, as CACT0024 does.
 */
const notice = (key: string, hidden?: string) =>
  BasicMessage.create({
    variant: 'yellow',
    showIcon: false,
    message: content(key),
    ...(hidden && { binder: { hidden } }),
  })

/**
 * Both title and item go into a single fold. The item comes as a function, so its component is
 * made when the Concertina calls for its content, not when the fold is set up.
 */
const unfolds = (titleKey: string, item: () => Component) =>
  Concertina.create({ concertinaItems: [{ titleText: content(titleKey), titleLevel: 2, content: () => [item()] }] })

/** Asks which accounts a provider may see, after saying what of them and for how long. */
export const AccountAuthPermissions = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Accounts.AccountAuthPermissions',
  model: AccountAuthPermissionsViewModel.computed('permissionList', (m) => permissionList(m.permissions)),
  controller: AccountAuthPermissionsViewController,
  ...review(() => [
    lead('{informationText}', { cls: 'ccl-center' }),
    unfolds('CACT0026', () => Component.create({ binder: { html: '{permissionList}' } })),
    Component.create({ cls: 'ccl-text-body-small consent-beside-sheets', binder: { html: '{durationText}' } }),
    unfolds('CACT0020', () => Component.create({ cls: 'ccl-cms', html: content('CACT0021') })),
    notice('CACT0059', '{isAccountListComplete}'),
    notice('CACT0063', '{!balances.HasMultipleIncompleteBal}'),
    notice('CACT0060', '{!balances.HasAnyCurrentAccountCachedBalance}'),
    notice('CACT0061', '{!balances.HasAnyCreditCardCachedBalance}'),
    notice('CACT0062', '{!balances.HasIncompleteCurrentAccountBal}'),
    notice('CACT0061', '{!balances.HasIncompleteCreditCardBal}'),
    Html.create({ tag: 'h2', html: content('CACT0022') }),
    AccountChoice.create({ accountTpl: accountRow, binder: { accounts: '{accountDetails}', chosen: '{chosen}' } }),
  ]),
})

class AccountAuthClosedOrLockedViewModel extends model({
  closedAccounts: list<AccountModel>([]),
  /** Those that are still open, and shared as before. */
  accountDetails: list<AccountModel>([]),
}) {}

class AccountAuthClosedOrLockedViewController extends ReviewViewController<
  AccountAuthClosedOrLockedViewModel,
  { goOn: [accountIndexes: number[]] }
> {
  goOn(): void {
    // Nothing is chosen here: all the accounts in accountDetails are passed on. closedAccounts
    // only fills the rows on the screen and has no part in the event.
    const { accountDetails } = this.viewModel.values
    Reports.trackAction('button', kindsOf(accountDetails), true)
    this.fire('goOn', indexesOf(accountDetails))
  }
}

/** Before access is renewed: some accounts can't be part of it any more. */
export const AccountAuthClosedOrLocked = screen({
  name: 'Quillmarsh.view.CustomerAuthorisation.Accounts.AccountAuthClosedOrLocked',
  model: AccountAuthClosedOrLockedViewModel,
  controller: AccountAuthClosedOrLockedViewController,
  ...review(() => [
    Html.create({ tag: 'h1', html: content('CACT0023') }),
    RowGroup.create({ itemTpl: ClosedOrLockedAccountsList, binder: { rowItems: '{closedAccounts}' } }),
    notice('CACT0024'),
  ]),
})
