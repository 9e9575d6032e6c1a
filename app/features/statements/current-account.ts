/*
 * Builds the current account statement: the heading, money in and out over a period, the
 * transactions, a menu and an offer to save spare change. The model computes texts and
 * placeholders from what PeriodViewModel provides, and the screen binds to them. The label on the
 * offer's button also decides what a tap does: useSpareChange reads it back and fires either
 * saveRoundUps or goTo.
 */
import './current-account.css'
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { EmptyState } from '#ccl/component/content/empty-state'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { SidebarContainer } from '#ccl/component/layout/sidebar-container'
import { SlugBar } from '#ccl/component/navigation/slug-bar'
import { InOutBars } from '#ccl/markup/figures'
import { content } from '#framework/cms'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { screen, TabIndex } from '#framework/screen'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag } from '#screen/fields'
import { html } from '#screen/markup'
import { accountTitlebar, balanceFigures, pendingLink, statementContext } from './context'
import { menuOf } from './destinations'
import { earlierTransactions, periodChoice } from './period-choice'
import { transactionPanel } from './transactions'
import { PeriodViewController } from './view-controllers'
import { PeriodViewModel } from './view-models'

/**
 * Shared by the shown and the spoken text, so that both say the same.
 */
const SPARE_CHANGE = 'spare change from recent transactions'

/** Keep the place of what is on its way, so that nothing moves when it comes. */
const TWO_LINES = html`<i class="statement-bar"></i><i class="statement-bar"></i>`

/**
 * The offer shows when there are details, or holds its place while the first statement is on its
 * way and round-ups are expected. If that statement brings none, the panel goes. roundupAmount
 * turns a missing or negative amount into 0, so -1.50 is never offered for saving.
 */
class CurrentAccountStatementViewModel extends PeriodViewModel.with({
  /** Keeps their place until the first statement has come. */
  expectsRoundups: flag(false),
})
  .computed('context', ({ account }) =>
    statementContext(account, { ...balanceFigures(account), overdraftLimit: account?.OverdraftLimit ?? null }),
  )
  .computed('inOutBars', ({ shown, subTotalData, isReplaced, hasFailed }) => {
    // Has to come before the placeholder check, or a failed request could leave the bars standing
    // as if figures were still coming.
    if (hasFailed) return null
    // Totals that are being replaced give way to the placeholder, as does a period that lacks
    // either date.
    if (isReplaced || !shown?.from || !shown.to) return TWO_LINES
    const { totalPaidIn, totalPaidOut } = subTotalData
    return InOutBars({ in: totalPaidIn, out: totalPaidOut, startDate: shown.from, endDate: shown.to })
  })
  .computed('isRoundupShown', ({ RoundupDetails, isOnItsWay, statement, expectsRoundups }) =>
    Boolean(RoundupDetails || (expectsRoundups && isOnItsWay && !statement)),
  )
  .computed('roundupAmount', ({ RoundupDetails }) => Math.max(0, RoundupDetails?.Amount || 0))
  .computed('spareChange', (m) =>
    m.RoundupDetails ? html`<strong>${amount(m.roundupAmount)}</strong> ${SPARE_CHANGE}` : TWO_LINES,
  )
  .computed('spokenSpareChange', (m) => `${accessibleAmount(m.roundupAmount)} ${SPARE_CHANGE}`)
  .computed('roundUpAction', (m) => {
    // Covers missing details as well as a Tap Stash that isn't configured. The button is hidden
    // without details, so it is the second case that a member sees.
    if (!m.RoundupDetails?.TapStashConfigured) return 'More Info'
    // An amount of 0.37 gives 'Save It', and 0 gives 'Tap Stash'.
    return m.roundupAmount > 0 ? 'Save It' : 'Tap Stash'
  })
  .computed('slugBarMenuItems', ({ statement }) =>
    statement
      ? menuOf(
          'pay',
          'overdraft',
          'cards',
          !statement.OnlineStatementOnly && 'paperless',
          'payments',
          'payees',
          'interestAndTax',
          'rename',
        )
      : null,
  ) {}

class CurrentAccountStatementViewController extends PeriodViewController {
  /**
   * Narrows the type for this class. With declare no field is emitted, so the inherited one isn't
   * reset.
   */
  declare readonly viewModel: CurrentAccountStatementViewModel

  /** Saves what there is, says how it works, or lets the member save something else. */
  useSpareChange(): void {
    const { roundUpAction, RoundupDetails } = this.viewModel.values
    // 'Save It' arises only with details and an amount above 0, which is why the assertion holds.
    // The amount leaves as text with two decimals: 0.5 becomes "0.50". These labels are compared
    // word for word, so a new wording in roundUpAction has to be repeated here.
    if (roundUpAction === 'Save It') this.fire('saveRoundUps', RoundupDetails!.Amount.toFixed(2))
    else this.fire('goTo', roundUpAction === 'Tap Stash' ? 'tapStash' : 'tapStashSettings')
  }
}

/** Small change that the member can move to their savings. It stands above all else, wherever that is. */
const roundupsPanel = (cls: string) =>
  Container.create({
    cls: `ccl-offer ${cls}`,
    binder: { hidden: '{!isRoundupShown}' },
    items: [
      Component.create({ role: 'text', binder: { html: '{spareChange}', screenReaderText: '{spokenSpareChange}' } }),
      SecondaryButton.create({
        handler: 'useSpareChange',
        binder: { titleText: '{roundUpAction}', hidden: '{!RoundupDetails}' },
      }),
    ],
  })

export const CurrentAccountStatement = screen({
  name: 'Quillmarsh.view.Accounts.Statement.CurrentAccountStatement',
  base: SidebarContainer,
  model: CurrentAccountStatementViewModel,
  controller: CurrentAccountStatementViewController,
  tabNavigation: { index: TabIndex.Accounts },
  titlebar: accountTitlebar,
  // The offer is built twice, here and among the items. The copies differ in their class alone and
  // share their bindings.
  contextItems: () => [
    roundupsPanel('statement-narrow'),
    Component.create({ binder: { html: '{context}' } }),
    pendingLink('View pending transactions'),
  ],
  items: () => [
    roundupsPanel('statement-broad'),
    WhiteBackgroundPanel.create({
      roundCorners: true,
      items: [periodChoice(), Component.create({ binder: { html: '{inOutBars}' } })],
    }),
    ...transactionPanel({
      balances: true,
      advice: "Try expanding the date range you're searching.",
    }),
    ...earlierTransactions(),
    EmptyState.create({
      title: content('BACT0086'),
      titleAriaLevel: 2,
      text: content('BACT0224'),
      binder: { hidden: '{!isEmptyStatementLoaded}' },
    }),
  ],
  dockedBottom: () => [SlugBar.create({ binder: { menuItems: '{slugBarMenuItems}' } })],
})
