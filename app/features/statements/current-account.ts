import './current-account.css'
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { EmptyState } from '#ccl/component/content/empty-state'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { SidebarContainer } from '#ccl/component/layout/sidebar-container'
import { IconLink } from '#ccl/component/navigation/icon-link'
import { SlugBar } from '#ccl/component/navigation/slug-bar'
import { InOutBars } from '#ccl/markup/figures'
import { content } from '#framework/cms'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { screen, TabIndex } from '#framework/screen'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { html } from '#screen/markup'
import { accountTitlebar, statementContext } from './context'
import { menuOf } from './destinations'
import { earlierTransactions, periodChoice } from './period-choice'
import { transactionPanel } from './transactions'
import { PeriodViewController } from './view-controllers'
import { PeriodViewModel } from './view-models'

const SPARE_CHANGE = 'spare change from recent transactions'

class CurrentAccountStatementViewModel extends PeriodViewModel.computed('context', ({ account }) =>
  statementContext(account, {
    balance: account?.Balance,
    available: account?.AvailableBalance,
    showAvailable: account?.ShowAvailableBalance,
    overdraftLimit: account?.OverdraftLimit,
  }),
)
  .computed('inOutBars', ({ shown, subTotalData }) =>
    shown?.from && shown.to
      ? InOutBars({
          in: subTotalData.TotalPaidIn,
          out: subTotalData.TotalPaidOut,
          startDate: shown.from,
          endDate: shown.to,
        })
      : null,
  )
  .computed('RoundupAmount', ({ RoundupDetails }) => Math.max(0, RoundupDetails?.Amount || 0))
  .computed('spareChange', (m) => html`<strong>${amount(m.RoundupAmount)}</strong> ${SPARE_CHANGE}`)
  .computed('spokenSpareChange', (m) => `${accessibleAmount(m.RoundupAmount)} ${SPARE_CHANGE}`)
  .computed('roundUpAction', (m) => {
    if (!m.RoundupDetails?.TapStashConfigured) return 'More Info'
    return m.RoundupAmount > 0 ? 'Save It' : 'Tap Stash'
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
  declare readonly viewModel: CurrentAccountStatementViewModel

  /** Saves what there is, says how it works, or lets the member save something else. */
  onRoundUpAction(): void {
    const { roundUpAction, RoundupDetails } = this.viewModel.values
    if (roundUpAction === 'Save It') this.fire('saveRoundUps', RoundupDetails!.Amount.toFixed(2))
    else this.fire('goTo', roundUpAction === 'Tap Stash' ? 'tapStash' : 'tapStashSettings')
  }
}

/** Small change that the member can move to their savings. It stands above all else, wherever that is. */
const roundupsPanel = (cls: string) =>
  Container.create({
    cls: `ccl-offer ${cls}`,
    binder: { hidden: '{!RoundupDetails}' },
    items: [
      Component.create({ role: 'text', binder: { html: '{spareChange}', screenReaderText: '{spokenSpareChange}' } }),
      SecondaryButton.create({ binder: { titleText: '{roundUpAction}' }, handler: 'onRoundUpAction' }),
    ],
  })

export const CurrentAccountStatement = screen({
  name: 'Quillmarsh.view.Accounts.Statement.CurrentAccountStatement',
  base: SidebarContainer,
  model: CurrentAccountStatementViewModel,
  controller: CurrentAccountStatementViewController,
  tabNavigation: { index: TabIndex.Accounts },
  titlebar: accountTitlebar,
  contextItems: () => [
    roundupsPanel('statement-narrow'),
    Component.create({ binder: { html: '{context}' } }),
    IconLink.create({
      titleText: 'View pending transactions',
      leftIcon: 'info_circle',
      rightIcon: 'chevron_right',
      handler: 'onTapShowPendingTransactions',
      binder: { hidden: '{!statement.PendingTransactionsAvailable}' },
    }),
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
      text: content('BACT0224'),
      binder: { hidden: '{!isEmptyStatementLoaded}' },
    }),
  ],
  dockedBottom: () => [SlugBar.create({ binder: { menuItems: '{slugBarMenuItems}' } })],
})
