/*
 * Builds the credit card statement: a frame with two tabs, and the two parts behind them, recent
 * transactions and previous statements. The frame's model keeps the latest card data, which
 * decides the menu. Each part has a model with a statement of its own, from which its heading,
 * rows and texts are computed. Both parts use TransactionsViewController, and choosing a date in
 * the dropdown calls its chooseStatement.
 */
import { BasicMessage } from '#ccl/component/content/basic-message'
import { EmptyState } from '#ccl/component/content/empty-state'
import { Dropdown } from '#ccl/component/input/dropdown'
import { Group } from '#ccl/component/layout/page'
import { SidebarContainer } from '#ccl/component/layout/sidebar-container'
import { RowGroup, Table } from '#ccl/component/list/row-group'
import { content, contentText } from '#framework/cms'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { accessibleDate, date } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { session } from '#framework/session'
import { fill } from '#messages/entry'
import type { CreditCardModel } from '#model/accounts/credit-card'
import { rows } from '#rows/row-group'
import { lines } from '#rows/table'
import { canUseCardReader } from '#rules/authentication'
import { Component } from '#screen/component'
import { date as day, list, number, value } from '#screen/fields'
import { html } from '#screen/markup'
import { balanceFigures, type Figures, pendingLink, statementContext } from './context'
import { menuOf } from './destinations'
import { inParts, PartsViewModel, part, positionOf } from './parts'
import { transactionPanel } from './transactions'
import { TransactionsViewController } from './view-controllers'
import { TransactionsViewModel } from './view-models'

/**
 * The menu stays null until both the card and the paperless setting have come, so it isn't built
 * from half the facts. The paperless entry needs the setting to be off and a card that isn't
 * online only; otherwise menuOf is handed false in its place.
 */
class CreditCardStatementViewModel extends PartsViewModel.with({
  /** What the card said last. */
  latest: value<CreditCardModel>(),
})
  .computed('tabs', () => [part('recent', 'Recent transactions'), part('statements', 'Statements')])
  .computed('activeIndex', ({ selectedTab, tabs }) => positionOf(selectedTab, tabs))
  .computed('showTabs', () => true)
  .computed('slugBarMenuItems', ({ latest, paperlessSettingOptionsEnabled }) =>
    !latest || paperlessSettingOptionsEnabled === null
      ? null
      : menuOf(
          'creditLimit',
          canUseCardReader(session.getRcaStatus()) && 'balanceTransfer',
          !paperlessSettingOptionsEnabled && !latest.OnlineStatementOnly && 'paperless',
          'limitNotification',
          'cards',
          'rename',
        ),
  ) {}

/** A credit card: what was paid since the last statement, and the statements. */
export const CreditCardStatement = screen({
  name: 'Quillmarsh.view.Accounts.Statement.CreditCardStatement',
  model: CreditCardStatementViewModel,
  ...inParts,
})

/**
 * Here the available amount is shown whenever it isn't null, whereas balanceFigures goes by the
 * account's own flag. The balance is left out on purpose of the callers, who take it from
 * different places.
 */
const figuresOf = (statement: CreditCardModel): Figures => ({
  available: statement.AvailableBalance,
  showAvailable: statement.AvailableBalance !== null,
  creditLimit: statement.StatementCreditLimitAmount,
})

/**
 * Until the statement comes, the heading has just the account's balance. After that the balance is
 * the statement's, and the available amount and credit limit join it.
 */
class CreditCardRecentTransactionsViewModel extends TransactionsViewModel.with({ statement: value<CreditCardModel>() })
  .computed('context', ({ account, statement }) =>
    statementContext(
      account,
      statement
        ? { balance: statement.AccountBalance, ...figuresOf(statement) }
        : { balance: account?.Balance ?? null },
    ),
  )
  .computed('pendingTransactionText', ({ statement }) => {
    const count = statement?.PendingTransactionCount ?? null
    // Null means that the count isn't known yet and gives no text, while 0 gives "0 pending
    // transactions" and 1 gives "1 pending transaction".
    return count === null ? '' : `${count} pending ${count === 1 ? 'transaction' : 'transactions'}`
  })
  .computed('recentTransactionsText', ({ statement }) => {
    const next = statement?.AccountNextStatementDate
    // Null also hides the component, whose hidden binding tests this same field.
    return next ? fill('BACT0225', { NextStatementDate: html`<strong>${date(next)}</strong>` }) : null
  }) {}

export const CreditCardRecentTransactions = screen({
  name: 'Quillmarsh.view.Accounts.Statement.CreditCardRecentTransactions',
  base: SidebarContainer,
  model: CreditCardRecentTransactionsViewModel,
  controller: TransactionsViewController,
  contextItems: () => [Component.create({ binder: { html: '{context}' } }), pendingLink('{pendingTransactionText}')],
  items: () => [
    ...transactionPanel(),
    EmptyState.create({ title: content('BACT0045'), binder: { hidden: '{!isEmptyStatementLoaded}' } }),
    Component.create({
      cls: 'ccl-text-body-small',
      binder: { html: '{recentTransactionsText}', hidden: '{!recentTransactionsText}' },
    }),
    ...['BACT0043', 'BACT0044'].map((key) =>
      Component.create({ cls: 'ccl-text-body-small ccl-cms', html: content(key) }),
    ),
  ],
})

/** What a statement comes to, line by line. Those with a due date are payments. */
const summary = [
  ['Statement opening balance', 'StatementBalanceFromPreviousStatementAmount'],
  ['New transactions', 'StatementNewTransactionsAmount'],
  ['Payments & credits to your account', 'StatementPaymentsAndCreditsAmount'],
  ['Interest charged', 'StatementInterestChargedAmount'],
  ['Statement closing balance', 'StatementTotalBalanceAmount'],
  ['Minimum payment', 'StatementMinimumPaymentAmount', 'Minimum payment of '],
  ['To clear your balance', 'StatementTotalAmountPayable', 'To clear your balance, a payment of '],
] as const

/**
 * Turns the entries of summary into rows with a shown and a spoken value. An entry with a third
 * element is a payment: its label is bold, the due date stands beneath, and that element opens the
 * spoken text, as in "Minimum payment of", the amount, "is due by" and the date.
 */
function summaryOf(statement: CreditCardModel) {
  // Without a due date, the line beneath the label and the end of the spoken text drop out, and
  // the amount remains.
  const due = statement.StatementPaymentDueDate
  return summary.map(([label, field, payment]) => {
    // Because summary is declared as const, the field names stay literal types and this lookup is
    // checked against CreditCardModel.
    const figure = statement[field]
    return payment
      ? {
          key: html`<strong>${label}</strong>${due && html`<br>(due by ${date(due)})`}`,
          value: amount(figure),
          screenReaderValue: `${payment}${amount(figure)}${due ? ` is due by ${accessibleDate(due)}` : ''}`,
        }
      : { key: label, value: amount(figure), screenReaderValue: `${label}: ${accessibleAmount(figure)}` }
  })
}

/**
 * The flag says whether a row appears regardless of its amount. Cash rewards of 0 are left out,
 * while an estimated interest of 0 keeps its row.
 */
const additional = [
  ['BACT0058', 'StatementCreditLimitAmount', true],
  ['BACT0059', 'StatementCashRewardsCurrentMonthAmount', false],
  ['BACT0060', 'StatementCashRewardsCurrentTotalAmount', false],
  ['BACT0061', 'StatementCommissionFreeForeignUsageAllowanceAmount', false],
  ['BACT0062', 'StatementEstimatedInterestAmount', true],
] as const

/**
 * The heading starts from the account's figures; a statement's available amount and limit are
 * spread over them last and so win, while the balance stays the account's. statementDateIndex
 * prefers asked to shown: with asked at 2 and shown at 0 it gives 2, and without either it gives
 * 0. hasNoStatements needs an empty list, so null, for dates not yet known, doesn't count as none.
 */
class CreditCardPreviousStatementsViewModel extends TransactionsViewModel.with({
  /** Null until the card has said which there are. */
  statementDates: list<Date>(),
  accountNextStatementDate: day(),
  statement: value<CreditCardModel>(),
  /** Position of the date whose statement is on view. */
  shown: number(),
})
  .computed('context', ({ account, statement }) =>
    statementContext(account, {
      ...balanceFigures(account),
      showAvailable: (account?.AvailableBalance ?? null) !== null,
      ...(statement && figuresOf(statement)),
    }),
  )
  .computed('statementDateOptions', ({ statementDates }) => (statementDates ?? []).map((one) => date(one)))
  .computed('statementDateIndex', ({ asked, shown }) => (typeof asked === 'number' ? asked : (shown ?? 0)))
  .computed('hasNoStatements', ({ statementDates }) => statementDates?.length === 0)
  // Until it has come, nothing of another one stands under its date.
  .computed('isShown', ({ isOnItsWay, statement }) => !isOnItsWay && statement !== null)
  .computed('nextStatementText', ({ accountNextStatementDate: next }) => next && `Next statement date: ${date(next)}`)
  .computed('summary', ({ statement }) => statement && summaryOf(statement))
  .computed('additionalDetails', ({ statement }) =>
    statement
      ? additional
          .filter(([, field, always]) => always || statement[field] > 0)
          .map(([key, field]) => ({ column1: contentText(key), column2: amount(statement[field]) }))
      : [],
  )
  .computed('estimatedInterestScopeText', ({ statement }) =>
    statement ? fill('BACT0063', { InterestCharge: amount(statement.StatementEstimatedInterestAmount) }) : null,
  ) {}

/** One statement of a credit card at a time. */
export const CreditCardPreviousStatements = screen({
  name: 'Quillmarsh.view.Accounts.Statement.CreditCardPreviousStatements',
  base: SidebarContainer,
  model: CreditCardPreviousStatementsViewModel,
  controller: TransactionsViewController,
  contextItems: () => [Component.create({ cls: 'statement-context-beside', binder: { html: '{context}' } })],
  // The group and the empty state test hasNoStatements with opposite signs, so one of them gives
  // way to the other. While the dates are unknown the group stands, with its dropdown hidden for
  // want of options. The options keep the order of statementDates, so a position in one is a
  // position in the other.
  items: () => [
    Group.create({
      binder: { hidden: '{hasNoStatements}' },
      items: [
        Dropdown.create({
          prompt: 'Statement date',
          binder: {
            options: '{statementDateOptions}',
            selected: '{statementDateIndex}',
            hidden: '{!statementDateOptions.length}',
          },
          vcListeners: { change: 'chooseStatement' },
        }),
        RowGroup.create({ itemTpl: rows.KeyValue, binder: { rowItems: '{summary}', hidden: '{!isShown}' } }),
        ...transactionPanel(),
        BasicMessage.create({
          variant: 'yellow',
          message: content('BACT0976'),
          binder: { hidden: '{!isEmptyStatementLoaded}' },
        }),
        Table.create({
          titleText: 'Additional details',
          itemTpl: lines.StatementsTable,
          binder: { rowItems: '{additionalDetails}', hidden: '{!isShown}' },
        }),
        Component.create({
          cls: 'ccl-text-body-small',
          binder: { html: '{estimatedInterestScopeText}', hidden: '{!isShown}' },
        }),
      ],
    }),
    EmptyState.create({
      title: content('BACT0051'),
      titleAriaLevel: 2,
      binder: { text: '{nextStatementText}', hidden: '{!hasNoStatements}' },
    }),
  ],
})
