/*
 * Lists what is pending on an account, with a total below, and words of its own for when there is
 * nothing. The view model starts without transactions, and once they are filled in it draws
 * complete rows, each with a spoken sentence that depends on the account and the type. The screen
 * passes these rows through unchanged and chooses between list and empty state.
 */
import './pending.css'
import { EmptyState } from '#ccl/component/content/empty-state'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { row } from '#ccl/markup/row'
import { content } from '#framework/cms'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { accessibleDate, shortDateAndMonth } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import type { AccountKind } from '#model/accounts/kind'
import type { PendingTransactionListModel, PendingTransactionModel } from '#model/accounts/transaction'
import { Component } from '#screen/component'
import { value } from '#screen/fields'
import { html } from '#screen/markup'
import { arrival, inTheirPlace } from '../shared/filled-later'
import { phrase } from './transactions'

/** How a transaction is said, by where it comes from. */
function spoken(given: PendingTransactionModel, accountType: AccountKind | null): string {
  const { Title, PendingTransactionType: type } = given
  const [sum, day] = [accessibleAmount(given.PendingAmount), accessibleDate(given.TransactionDate)]
  // Comes before the types, so a cheque on a credit card is said like everything else there:
  // 'Cheque 104, 5th March 2026 £4.10'.
  if (accountType === 'CreditCard') return phrase(Title && `${Title},`, day, sum)
  if (type === 'Cheque') return phrase(Title, sum)
  const name = type === 'Visa Debit' ? `${Title} transaction` : Title
  // For example 'Bus transaction. £4.10 paid out on 5th March 2026', or 'Rent. £4.10 paid out on
  // 5th March 2026' for other types. Title is tested and not name, because name is never empty for
  // a Visa Debit. Without a date the 'on' goes too.
  return phrase(Title && `${name}.`, sum, 'paid out', day && `on ${day}`)
}

/**
 * hasPendingTransaction and hasNone are not opposites: both are false while pending is null, so
 * nothing is claimed before the answer. The compare with 0 matters, as a plain negation would
 * announce an empty list too early.
 */
class PendingTransactionsViewModel extends model({
  accountType: value<AccountKind>(),
  ...arrival,
  pending: value<PendingTransactionListModel>(),
})
  .computed('hasPendingTransaction', ({ pending }) => Boolean(pending?.TransactionList.length))
  .computed('hasNone', ({ pending }) => pending?.TransactionList.length === 0)
  .computed(
    'pendingTransactionInfo',
    ({ accountType }) => accountType && content(accountType === 'CreditCard' ? 'BACT0207' : 'BACT0206'),
  )
  .computed('rows', ({ pending, accountType }) => {
    // Only a missing answer gives no rows. An empty list still gets its total, but the group
    // around it is hidden then.
    if (!pending) return []
    const total = pending.PendingTransactionTotalAmount
    return [
      ...pending.TransactionList.map((one) => {
        // A cheque has a second line below its date. For other types that entry is false, and the
        // filter below removes it before the lines are drawn.
        const lines = [
          shortDateAndMonth(one.TransactionDate),
          one.PendingTransactionType === 'Cheque' && content('BACT0691'),
        ]
        return row({
          cls: 'ccl-row-plain',
          spoken: spoken(one, accountType),
          title: one.Title,
          detail: lines.filter(Boolean).map((line) => html`<span class="pending-line">${line}</span>`),
          end: amount(one.PendingAmount),
        })
      }),
      row({
        spoken: `Total of pending transactions is ${accessibleAmount(total)}`,
        title: 'Total',
        end: amount(total),
      }),
    ]
  }) {}

/** What is on its way into or out of an account. */
export const PendingTransactions = screen({
  name: 'Quillmarsh.view.Accounts.PendingTransactions',
  base: AutoScrollContainer,
  model: PendingTransactionsViewModel,
  titlebar: { title: 'Pending Transactions', leftBtn: 'closeifchild' },
  // The rows arrive from the model as finished markup, which is why the template in the RowGroup
  // returns its item as it is.
  items: () => [
    Page.create({
      items: [
        ...inTheirPlace([3], 'your pending transactions'),
        EmptyState.create({
          title: 'No pending transactions',
          text: 'Everything is in your statement.',
          binder: { hidden: '{!hasNone}' },
        }),
        Group.create({
          binder: { hidden: '{!hasPendingTransaction}' },
          items: [
            Component.create({ cls: 'ccl-text-body-small', binder: { html: '{pendingTransactionInfo}' } }),
            RowGroup.create({ itemTpl: (line) => line, binder: { rowItems: '{rows}' } }),
          ],
        }),
      ],
    }),
  ],
})
