/*
 * Shows a mortgage statement for one year and lets members with an older mortgage choose an
 * earlier one. The view model derives everything on view from the account and the statement: the
 * years on offer, the balances, the totals and the rows of interest rates. The screen only binds
 * to these by name and hides what has no value. Choosing a year calls chooseStatement on the
 * controller, and the figures stay hidden while a statement is on its way.
 */
import { EmptyState } from '#ccl/component/content/empty-state'
import { Html } from '#ccl/component/content/html'
import { Dropdown } from '#ccl/component/input/dropdown'
import { Group } from '#ccl/component/layout/page'
import { SidebarContainer } from '#ccl/component/layout/sidebar-container'
import { RowGroup, Table } from '#ccl/component/list/row-group'
import { SimpleList } from '#ccl/component/list/simple-list'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { SlugBar } from '#ccl/component/navigation/slug-bar'
import { today } from '#framework/calendar'
import { content, contentText } from '#framework/cms'
import { accessibleAmount, accessibleTransactionAmount, amount } from '#framework/formatters/amounts'
import { accessibleDate, date } from '#framework/formatters/dates'
import { percentage } from '#framework/formatters/percentages'
import { screen, TabIndex } from '#framework/screen'
import type { MortgageModel } from '#model/accounts/mortgage'
import { pair } from '#rows/pair'
import { rows } from '#rows/row-group'
import { lines } from '#rows/table'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { number, value } from '#screen/fields'
import { html } from '#screen/markup'
import { notCome } from '../shared/filled-later'
import { accountTitlebar, statementContext } from './context'
import { menuOf } from './destinations'
import { phrase } from './transactions'
import { TransactionsViewController } from './view-controllers'
import { TransactionsViewModel } from './view-models'

/**
 * The two fields that the templates for money in and money out read from a transaction.
 */
interface Payment {
  Heading: string
  Amount: number
}

/** The current year and up to two before it, if the mortgage is that old. */
export function yearOptions(current: number, opened: number | null): { text: string; value: number }[] {
  // Without an opening year, or with a mortgage opened this year, there is nothing to choose from.
  // The empty list makes hasMultipleYears false, which swaps the dropdown for a plain heading.
  if (!opened || opened === current) return []
  // With 2026 as the current year, a mortgage from 2020 gives min(2, 6) = 2 earlier years, 2025
  // and 2024, and one from 2025 gives only 2025. An opening year after the current one would make
  // the length negative, so it is held at 0.
  const earlier = Array.from({ length: Math.max(0, Math.min(2, current - opened)) }, (_, ago) => current - ago - 1)
  // The current year comes first, so a position in this list is also the number of years back.
  // Position 0 is what selectedYearIndex falls back to.
  return [{ text: 'Current year', value: current }, ...earlier.map((year) => ({ text: String(year), value: year }))]
}

/**
 * Years are counted from the statement's own CurrentDate, and from today() only while there is no
 * statement. A number in asked is the position just chosen and goes before shown, so the dropdown
 * keeps the new choice while its statement is fetched. isShown also needs isOnItsWay to be false,
 * which keeps the figures of the former year from standing under the new one. An overpayment that
 * is missing, zero or negative becomes null, and its fact is then hidden.
 */
class MortgageStatementViewModel extends TransactionsViewModel.with({
  statement: value<MortgageModel>(),
  /** Position of the year on view. */
  shown: number(),
})
  .computed('context', ({ account }) => statementContext(account))
  .computed('mortgageYearOptions', ({ account, statement }) =>
    yearOptions((statement?.CurrentDate ?? today()).getFullYear(), account?.AccountOpenedDate?.getFullYear() ?? null),
  )
  .computed('hasMultipleYears', ({ mortgageYearOptions }) => mortgageYearOptions.length > 1)
  .computed('selectedYearIndex', ({ asked, shown }) => (typeof asked === 'number' ? asked : (shown ?? 0)))
  .computed('isShown', ({ isOnItsWay, statement }) => !isOnItsWay && statement !== null)
  .computed('openingBalance', ({ statement }) =>
    statement ? balanceAt('Opening outstanding balance', statement.StartDate, statement.OpeningBalance) : null,
  )
  .computed('closingBalance', ({ statement }) =>
    statement ? balanceAt('Outstanding balance', statement.EndDate, statement.ClosingBalance) : null,
  )
  .computed('paymentsReceived', ({ statement }) => {
    // Also worked out without a statement, when the formatter gets undefined. The group that shows
    // it is hidden then.
    const total = amount(statement?.CreditTotal)
    const key = 'Total payments received'
    // Used twice: a RowGroup draws this object with rows.KeyValue, while totalReceived is the same
    // row already drawn, for the foot of the list of payments.
    return { key, value: total, screenReaderValue: `${key}: ${total}` }
  })
  .computed('totalReceived', ({ paymentsReceived }) => rows.KeyValue(paymentsReceived))
  .computed('noTransactionsGuidance', ({ hasMultipleYears }) => content(hasMultipleYears ? 'BACT0228' : 'BACT0065'))
  .computed('hasCreditTransactions', ({ transactions }) => Boolean(transactions?.length))
  .computed('interestRows', ({ statement }) =>
    statement?.InterestRates.map(({ RateChangedDate, GrossInterestRate }) => ({
      column1: date(RateChangedDate),
      column2: percentage(GrossInterestRate),
    })),
  )
  .computed('overpayment', ({ statement }) =>
    (statement?.OverpaymentAmount ?? 0) > 0 ? amount(statement!.OverpaymentAmount) : null,
  ) {}

/**
 * Makes the row for a balance on a given day. The visible key is markup, with the label in bold
 * and the date below it, so the spoken sentence is put together separately from the plain label
 * and the accessible date.
 */
function balanceAt(label: string, day: Date, balance: number) {
  return {
    key: html`<strong>${label}</strong><br>(as at ${date(day)})`,
    value: amount(balance),
    screenReaderValue: `${label} as at ${accessibleDate(day)} is ${amount(balance)}`,
  }
}

/**
 * Draws a payment received. It is spoken with accessibleTransactionAmount, unlike the debits
 * further down, which use accessibleAmount, though both show the same kind of amount.
 */
const drawPayment = ({ Heading, Amount }: Payment) =>
  pair({ spoken: phrase(Heading, accessibleTransactionAmount(Amount)), name: Heading, value: amount(Amount) })

/** A fact with its name above it. */
const fact = (titleText: string, binding: string) =>
  RowGroup.create({
    titleText,
    // The binding is a single text, not a list of rows, and the template reads it from the item's
    // string property. The same binding decides whether the fact is hidden, so an empty one leaves
    // no title behind.
    itemTpl: ({ string }: { string: string }) => html`${string}`,
    binder: { rowItems: `{${binding}}`, hidden: `{!${binding}}` },
  })

/** A mortgage, a year at a time. */
export const MortgageStatement = screen({
  name: 'Quillmarsh.view.Accounts.Statement.MortgageStatement',
  base: SidebarContainer,
  model: MortgageStatementViewModel,
  controller: TransactionsViewController,
  tabNavigation: { index: TabIndex.Accounts },
  titlebar: accountTitlebar,
  contextItems: () => [Component.create({ cls: 'statement-context-beside', binder: { html: '{context}' } })],
  // The dropdown and the 'Current Year' heading are hidden by opposite conditions, so one of them
  // is on view at a time. They stand outside the group that isShown hides, which lets members pick
  // another year while no statement is there. Inside that group, hasCreditTransactions chooses in
  // the same way between the empty state and the list with its total.
  items: () => [
    Dropdown.create({
      prompt: content('BACT0047'),
      accessibilityDescriptionText: `${contentText('BACT0047')}. Please select the year to view.`,
      displayKey: 'text',
      binder: {
        options: '{mortgageYearOptions}',
        selected: '{selectedYearIndex}',
        hidden: '{!hasMultipleYears}',
      },
      vcListeners: { change: 'chooseStatement' },
    }),
    Html.create({ tag: 'h2', cls: 'ccl-center', html: 'Current Year', binder: { hidden: '{hasMultipleYears}' } }),
    WaitingRows.create({ binder: { hidden: '{!isOnItsWay}' } }),
    notCome('your statement', 'tryAgain'),
    Group.create({
      binder: { hidden: '{!isShown}' },
      items: [
        RowGroup.create({ itemTpl: rows.KeyValue, binder: { rowItems: '{openingBalance}' } }),
        RowGroup.create({
          titleText: content('BACT0082'),
          // The colon is added only to a heading that exists. Otherwise the empty heading itself
          // goes to phrase, and no lone colon is read out.
          itemTpl: ({ Heading, Amount }: Payment) =>
            pair({
              spoken: phrase(Heading && `${Heading}:`, accessibleAmount(Amount)),
              name: Heading,
              value: amount(Amount),
            }),
          binder: { rowItems: '{statement.DebitTransactions}', hidden: '{!statement.DebitTransactions.length}' },
        }),
        RowGroup.create({
          titleText: content('BACT0083'),
          itemTpl: rows.KeyValue,
          binder: { rowItems: '{paymentsReceived}' },
        }),
        RowGroup.create({ itemTpl: rows.KeyValue, binder: { rowItems: '{closingBalance}' } }),
        EmptyState.create({
          title: content('BACT0039'),
          binder: { text: '{noTransactionsGuidance}', hidden: '{hasCreditTransactions}' },
        }),
        Container.create({
          cls: 'ccl-sheet',
          binder: { hidden: '{!hasCreditTransactions}' },
          items: [
            SimpleList.create({
              useDividers: 'bottom',
              tappable: false,
              itemTpl: drawPayment,
              binder: { data: '{transactions}' },
            }),
            Component.create({ cls: 'ccl-item', binder: { html: '{totalReceived}' } }),
          ],
        }),
        Component.create({ cls: 'ccl-cms ccl-text-body-small', html: content('BACT0067') }),
        Table.create({
          titleText: 'Interest rate history',
          itemTpl: lines.SimpleTwoColumn,
          binder: { rowItems: '{interestRows}' },
        }),
        fact('Repayment method', 'statement.RepaymentMethod'),
        fact('Agreed redemption date', 'statement.RedemptionMonthAndYear'),
        fact('Current total overpayment', 'overpayment'),
      ],
    }),
    Component.create({ cls: 'ccl-cms ccl-text-body-small', html: content('BACT0068') }),
  ],
  // Offers the mortgage entry beside renaming. The bar is made anew on each call.
  dockedBottom: () => [SlugBar.create({ menuItems: menuOf('rename', 'mortgage') })],
})
