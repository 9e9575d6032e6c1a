/*
 * Draws one group of the accounts overview: a heading, a sheet with the rows and their total, and
 * the suggested prompts below. The view model holds the group's values and derives from them what
 * the screen binds to. The exported functions change a group that is already on view through that
 * model, never through its components. Taps are passed on under names such as openAccount, and
 * nothing here acts on them.
 */
import { Html } from '#ccl/component/content/html'
import { SimpleList } from '#ccl/component/list/simple-list'
import { GhostAccount } from '#ccl/component/prompt/prompt'
import { awaited } from '#ccl/markup/row'
import { accountGroupType } from '#framework/formatters/accounts'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import type { SavingsGoalModel } from '#model/accounts/savings-goal'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, list, number, text } from '#screen/fields'
import { html } from '#screen/markup'
import { SavingsGoals } from '../shared/savings-goals'
import type { GhostPrompt, OverviewAccount, OverviewGroup } from './account-groups'
import { accountItem, belowAccount } from './account-row'
import './account-list-group.css'

/**
 * While isAwaited is set, the flag is copied onto each row, and a placeholder stands for the
 * amount in the total. The total is null for a single account, for a restricted group and for a
 * missing Total, but a Total of 0 is shown. spokenTotal has no such conditions of its own: it
 * relies on being bound to a component that is hidden whenever total is null.
 */
export class AccountListGroupViewModel extends model({
  AccountGroupType: text(),
  AccountGroupSortOrder: number(),
  Accounts: list<OverviewAccount>(),
  Total: number(),
  isRestricted: flag(false),
  ghosts: list<GhostPrompt>([]),
  /** What is known of balances is from before a change, and the new ones are on their way. */
  isAwaited: flag(false),
})
  .computed('name', (m) => accountGroupType(m.AccountGroupType))
  .computed('rows', ({ Accounts, isAwaited }) =>
    isAwaited ? (Accounts?.map((account) => ({ ...account, isAwaited })) ?? null) : Accounts,
  )
  /** Only where there is something to add up, and the service has. */
  .computed('total', ({ AccountGroupType: type, name, Accounts, Total, isRestricted, isAwaited }) =>
    Accounts && Accounts.length > 1 && !isRestricted && Total !== null
      ? html`${name} Total: <strong>${isAwaited ? awaited(5) : amount(Total, false, true, type)}</strong>`
      : null,
  )
  .computed('spokenTotal', ({ AccountGroupType: type, name, Total, isAwaited }) =>
    isAwaited ? `Total ${name} balance. Loading` : `Total ${name} balance of ${accessibleAmount(Total, true, type)}`,
  ) {}

type GroupModel = AccountListGroupViewModel

/** Fills a group that is on view, unless it says the same already: a tap or a screen reader may be on its rows. */
export function refreshGroup(shown: GroupModel, group: Partial<OverviewGroup>): void {
  const values = Object.entries(group)
  // Compared as JSON, because lists built anew are never the same objects even if they say the
  // same. Only the fields passed in count. A group that is awaited is filled even with equal
  // values, or its placeholders would stay.
  const isSame =
    !shown.values.isAwaited &&
    values.every(([name, value]) => JSON.stringify(value) === JSON.stringify(shown.get(name as never)))
  // The flag comes last, so whatever fills the group also ends the waiting.
  if (!isSame) shown.applyData({ ...group, isAwaited: false })
}

/** They come later than the accounts. */
export function renewGoals(shown: GroupModel, goals: readonly SavingsGoalModel[]): void {
  const { Accounts } = shown.values
  // A group of prompts alone has null here, and nothing to save on. Only Accounts is passed, so
  // the other fields stay as they are.
  if (Accounts) refreshGroup(shown, { Accounts: SavingsGoals.withGoals(Accounts, goals) })
}

/**
 * Finds the prompt by identity, so it has to be the very object that the group holds: an equal
 * copy clears nothing.
 */
export function clearPromptAway(shown: GroupModel, prompt: object): void {
  const { Accounts, ghosts } = shown.values
  // The account itself stays in its row and loses only its prompt. Other prompts keep their
  // promptIndex: after 0 is cleared, 1 is still 1.
  shown.applyData({
    ghosts: ghosts.filter((ghost) => ghost !== prompt),
    Accounts: Accounts?.map((account) => (account.Prompt === prompt ? { ...account, Prompt: null } : account)) ?? null,
  })
}

/** What the society suggests below the accounts: up to two things. */
class GhostAccounts extends Container.with({ data: list<GhostPrompt>([]) }) {
  updateData(prompts: readonly GhostPrompt[]): void {
    // A tap on the prompt and one on its primary button mean the same; only the secondary button
    // gives another answer.
    const vcListeners = {
      tap: 'acceptPrompt',
      ghostPrimaryButtonTapped: 'acceptPrompt',
      ghostSecondaryButtonTapped: 'answerPrompt',
      deleteTap: 'declinePrompt',
    }
    // With three prompts the third stays in the data but gets no component.
    this.setItems(prompts.slice(0, 2).map((data) => GhostAccount.create({ data, vcListeners })))
  }
}

/** A group of the accounts overview. What is tapped in it is the overview's to answer. */
export const AccountListGroup = screen({
  name: 'Quillmarsh.view.Accounts.AccountListGroup',
  base: Container,
  model: AccountListGroupViewModel,
  cls: 'account-group',
  // Where Accounts is null, both heading and sheet are hidden and the prompts stand alone.
  items: () => [
    Html.create({ tag: 'h3', cls: 'ccl-group-name', binder: { html: '{name}', hidden: '{!Accounts}' } }),
    Container.create({
      cls: 'ccl-sheet ccl-balances',
      binder: { hidden: '{!Accounts}' },
      items: [
        SimpleList.create({
          itemTpl: accountItem,
          useDividers: 'inner',
          secondaryItemTpl: belowAccount,
          binder: { data: '{rows}' },
          vcListeners: {
            itemtap: 'openAccount',
            followLink: 'followLink',
            declineLink: 'declineLink',
            saveAmount: 'saveAmount',
            saveOther: 'saveOther',
            changeAmounts: 'changeAmounts',
          },
        }),
        Component.create({
          cls: 'account-group-total',
          role: 'text',
          binder: { html: '{total}', hidden: '{!total}', screenReaderText: '{spokenTotal}' },
        }),
      ],
    }),
    GhostAccounts.create({ binder: { data: '{ghosts}' } }),
  ],
})
