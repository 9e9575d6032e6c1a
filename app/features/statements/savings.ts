/*
 * Defines the screens of a savings statement: a container with tabs, and inside it the mini
 * statement and the full one. The view models derive tabs, menu, texts and visibility from the
 * account and from what the last statement said, and the screens bind to these values by name, so
 * a computed name and the text in a binder have to change together. The controller fills in the
 * data. The detail fields of the full statement bear the names that savingsDetails uses for its
 * result.
 */
import { EmptyState } from '#ccl/component/content/empty-state'
import { Html } from '#ccl/component/content/html'
import { Group } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { SidebarContainer } from '#ccl/component/layout/sidebar-container'
import { Table } from '#ccl/component/list/row-group'
import { IconLink } from '#ccl/component/navigation/icon-link'
import { Config } from '#ccl/config'
import { content } from '#framework/cms'
import { date } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import type { CardSavingsAndCurrentAccountModel, RateTierModel } from '#model/accounts/statement'
import { lines } from '#rows/table'
import { featureBadges } from '#rules/badges'
import { Component } from '#screen/component'
import { flag, list, value, type Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { balanceFigures, statementContext } from './context'
import { menuOf } from './destinations'
import { inParts, PartsViewModel, part, positionOf } from './parts'
import { earlierTransactions, periodChoice } from './period-choice'
import { type Detail, tierRows } from './savings-details'
import { transactionPanel } from './transactions'
import { PeriodViewController, TransactionsViewController } from './view-controllers'
import { PeriodViewModel, TransactionsViewModel } from './view-models'

/** ISAs that other ISAs can't be transferred into. */
const closedIsas = ['FRISA', 'CTFMaturityISA']

/**
 * Tabs and menu of the container. The tabs depend on the account alone, so they are there before
 * any statement has loaded, whereas the menu also needs the latest statement, which the controller
 * hands over after a load.
 */
class SavingsStatementViewModel extends PartsViewModel.with({
  /** What a statement said last. */
  latest: value<CardSavingsAndCurrentAccountModel>(),
})
  .computed('tabs', ({ account }) => {
    // One lookup serves both the badge and the words for screen readers, which become 'Goal New.
    // Savings Goal' while it is new.
    const isNew = featureBadges.isNew('tabbar_savingsGoal')
    // An account without a card that can't have a goal ends up with one tab, and showTabs then
    // hides the bar. With a card there are at least two.
    return [
      ...(account?.AccountGroupType === 'CardSavings'
        ? [part('ministatement', 'Mini Statement'), part('fullstatement', 'Full Statement')]
        : [part('fullstatement', 'Full Statement')]),
      ...(account?.IsSavingsGoalEligible
        ? [part('goals', 'Goal', { newBadge: isNew, screenReaderText: `Goal${isNew ? ' New' : ''}. Savings Goal` })]
        : []),
    ]
  })
  .computed('activeIndex', ({ selectedTab, tabs }) => positionOf(selectedTab, tabs))
  .computed('showTabs', ({ tabs }) => tabs.length > 1)
  .computed('slugBarMenuItems', ({ account, latest, paperlessSettingOptionsEnabled, selectedTab }) => {
    // No menu until everything it depends on is known, so that entries don't come and go while
    // loading. Null is tested by itself for the paperless setting, because false is a known
    // answer, and the one that lets 'paperless' in. The goal tab has no menu.
    if (!account || !latest || paperlessSettingOptionsEnabled === null || selectedTab === 'goals') return null
    const { AccountGroupType: kind } = account
    // A condition that fails passes a falsy value in place of a name. A CashISA from which
    // transfers are allowed gets transfer, isaTransfer, interestAndTax and rename; a
    // CTFMaturityISA gets the same without isaTransfer.
    return menuOf(
      latest.TransferOutAllowed && 'transfer',
      kind === 'CardSavings' && !paperlessSettingOptionsEnabled && !latest.OnlineStatementOnly && 'paperless',
      kind === 'TaxFreeSavings' && !closedIsas.includes(account.AccountType) && 'isaTransfer',
      'interestAndTax',
      'rename',
    )
  }) {}

/** A savings account: its latest transactions, all of them, and what the member saves for. */
export const SavingsStatement = screen({
  name: 'Quillmarsh.view.Accounts.Statement.SavingsStatement',
  model: SavingsStatementViewModel,
  ...inParts,
})

/**
 * Adds the balance figures beside the transactions, worked out from the account, so they change as
 * soon as a renewed account is applied.
 */
class SavingsMiniStatementViewModel extends TransactionsViewModel.computed('context', ({ account }) =>
  statementContext(account, balanceFigures(account)),
) {}

/** The latest transactions of a savings account with a card. */
export const SavingsMiniStatement = screen({
  name: 'Quillmarsh.view.Accounts.Statement.SavingsMiniStatement',
  base: SidebarContainer,
  model: SavingsMiniStatementViewModel,
  controller: TransactionsViewController,
  contextItems: () => [Component.create({ binder: { html: '{context}' } })],
  // No search and no choice of days here: those belong to the full statement. The empty state is
  // tied to a statement that has loaded, so it doesn't show while loading.
  items: () => [
    ...transactionPanel({ balances: true, canSearch: false }),
    EmptyState.create({
      title: content('BACT0086'),
      titleAriaLevel: 2,
      text: content('BACT0229'),
      binder: { hidden: '{!isEmptyStatementLoaded}' },
    }),
  ],
})

/**
 * Stands in the group that shows from two tiers upwards; with a single tier there is nothing to
 * explain.
 */
const TIERED_RATES = html`<p>Different balances get a different interest rate with this account - scroll down to see how this works.</p>
<p>The interest rate you're getting will apply to all of the money you have in your account.</p>
<p>You can also see your current interest rate (accurate to the previous working day) in the 'Interest details' section of this page.</p>
<ul><li><strong>ISA rates:</strong> AER/tax-free (variable)</li><li><strong>Non-ISA rates:</strong> AER/gross p.a. (variable)</li></ul>`

/**
 * State of the full statement. The lists begin empty, which keeps their tables hidden, and the
 * note on net interest shows until a statement says false. A funding date on the account changes
 * three texts: the title for no transactions, the advice below it, which then names the date, and
 * the caption on interest, which also needs the statement to be empty. Two tiers give
 * showRateTiers true and three table rows, the header included; one tier keeps the whole group
 * hidden.
 */
class SavingsFullStatementViewModel extends PeriodViewModel.with({
  interestDetails: list<Detail>([]),
  accountInterestRateShowNet: flag(true),
  portfolioDetails: list<Detail>([]),
  withdrawalDetails: list<Detail>([]),
  rateTiers: list<RateTierModel>([]),
})
  .computed('context', ({ account }) => statementContext(account, balanceFigures(account)))
  .computed('fundingBy', ({ account }) => account?.SapSavingsAccountNeedsFundingBy ?? null)
  .computed('noTransactionTitle', ({ fundingBy }) => content(fundingBy ? 'BACT0350' : 'BACT0086'))
  .computed('searchDateAdviceMessage', ({ fundingBy }) =>
    fundingBy ? html`${content('BACT0348')} ${date(fundingBy, 'd F Y')} ${content('BACT0349')}` : content('BACT0224'),
  )
  .computed('noInterestCaption', ({ fundingBy, isEmptyStatementLoaded }): Wording | null =>
    fundingBy && isEmptyStatementLoaded
      ? html`You're not being paid any interest on this account at the moment, because the balance is zero. You can see the interest rates for this account <a href="${Config.App.Url.SavingsRates}">here</a>.`
      : null,
  )
  .computed('isInterestRateHistoryAvailable', ({ account }) => account?.AccountType?.toLowerCase() === 'regularsavings')
  .computed('showRateTiers', ({ rateTiers }) => rateTiers.length > 1)
  .computed('rateTierRowItems', ({ rateTiers }) => [
    { tpl: lines.TwoColumnTableHeader, data: { column1: 'Account balance', column2: 'Interest rate' } },
    ...tierRows(rateTiers).map((data) => ({ data })),
  ]) {}

class SavingsFullStatementViewController extends PeriodViewController {
  /**
   * Set once the base constructor has run, so only code that runs later sees this pattern.
   */
  protected override readonly dayPattern = 'dS F Y'
}

/** A table that is there once there is something in it. */
const details = (titleText: string, field: string, binder = {}) =>
  Table.create({
    titleText,
    itemTpl: lines.StatementsTable,
    binder: { rowItems: `{${field}}`, hidden: `{!${field}.length}`, ...binder },
  })

/** All transactions of a savings account, the rates it pays and the rules it has. */
export const SavingsFullStatement = screen({
  name: 'Quillmarsh.view.Accounts.Statement.SavingsFullStatement',
  base: SidebarContainer,
  model: SavingsFullStatementViewModel,
  controller: SavingsFullStatementViewController,
  contextItems: () => [Component.create({ binder: { html: '{context}' } })],
  // The order here is the order on the page. Tables made by details hide themselves while their
  // list is empty, and the note under the portfolio repeats that condition, so both go together.
  // The note on net interest follows its own flag instead. The link to the rate history shows for
  // regular savings only, and its data must be a destination name, since the controller's goTo
  // looks it up.
  items: () => [
    WhiteBackgroundPanel.create({ roundCorners: true, items: [periodChoice()] }),
    ...transactionPanel({ balances: true, advice: "Try expanding the date range you're searching." }),
    ...earlierTransactions(),
    EmptyState.create({
      titleAriaLevel: 2,
      binder: {
        title: '{noTransactionTitle}',
        text: '{searchDateAdviceMessage}',
        hidden: '{!isEmptyStatementLoaded}',
      },
    }),
    Group.create({
      binder: { hidden: '{!showRateTiers}' },
      items: [
        Html.create({ tag: 'h2', html: 'The interest rate depends on your balance' }),
        Component.create({ cls: 'ccl-cms', html: TIERED_RATES }),
        Table.create({ itemTpl: lines.SimpleTwoColumn, binder: { rowItems: '{rateTierRowItems}' } }),
      ],
    }),
    details('Interest details', 'interestDetails', { captionText: '{noInterestCaption}' }),
    Component.create({
      cls: 'ccl-cms ccl-text-body-small',
      html: content('BACT0389'),
      binder: { hidden: '{!accountInterestRateShowNet}' },
    }),
    details('Portfolio details', 'portfolioDetails'),
    Component.create({
      cls: 'ccl-text-body-small',
      html: content('BACT0362'),
      binder: { hidden: '{!portfolioDetails.length}' },
    }),
    IconLink.create({
      titleText: 'View interest rate history',
      rightIcon: 'chevron_right',
      handler: 'goTo',
      data: 'interestHistory',
      binder: { hidden: '{!isInterestRateHistoryAvailable}' },
    }),
    details('Withdrawal details', 'withdrawalDetails'),
  ],
})
