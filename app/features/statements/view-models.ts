import { dayDifference, getDateWithoutTimeStamp, today } from '#framework/calendar'
import { content } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { shortDate } from '#framework/formatters/dates'
import { model } from '#framework/view-model'
import type { AccountModel } from '#model/accounts/account'
import type { CardSavingsAndCurrentAccountModel, RoundupDetailsModel } from '#model/accounts/statement'
import { transactionTotals } from '#rules/accounts'
import { earliestStatementDay } from '#rules/dates'
import { date, flag, list, text, value, type Wording } from '#screen/fields'
import { html } from '#screen/markup'
import type { Plain } from '#screen/record'
import { firstPeriod, type Period, periodOptions } from './period'
import type { Transaction } from './transactions'

/** Every statement belongs to an account, which gives it its title. */
export class AccountViewModel extends model({
  account: value<AccountModel>(),
  /** What the screen waits for: the whole statement, some days of it, or one of several. Null when all has come. */
  asked: value<unknown>(),
}) {}

/** A statement with transactions, and what a member searches for in them. */
export class TransactionsViewModel extends AccountViewModel.with({
  /** Null until a statement has come: then nobody knows yet whether there are any. */
  transactions: list<Transaction>(),
  /** What those on view were asked for with. */
  shown: value<unknown>(),
  filterString: text(),
  /** Those that the search finds; without one, all. */
  filteredTransactions: list<Transaction>([]),
  /** There is more that isn't booked yet. Null until a statement has said so. */
  hasPending: flag(),
  /** A tap opens the phone's own screen about the transaction. */
  canEnhanceOnTap: flag(false),
})
  // What is only asked for again stays on view meanwhile.
  .computed('isOnItsWay', (m) => m.asked !== null && (m.transactions === null || m.asked !== m.shown))
  .computed('isReplaced', (m) => m.isOnItsWay)
  .computed('hasFailed', (m) => m.asked === null && m.transactions === null)
  .computed('isEmptyStatementLoaded', (m) => m.asked === null && m.transactions?.length === 0)
  .computed('canSearch', (m) => !m.hasFailed && !m.isEmptyStatementLoaded)
  .computed('hasNoPending', (m) => m.hasPending === false)
  .computed('pendingCls', (m) => (m.hasPending === null ? 'statement-unknown' : null))
  // What a search has found belongs to the transactions on view.
  .computed('isSearched', (m) => Boolean(m.filterString && m.transactions && !m.isReplaced))
  .computed('isFilterRejectingAll', (m) => m.isSearched && m.filteredTransactions.length === 0)
  .computed('subTotalData', (m) => transactionTotals(m.filteredTransactions))
  .computed('isSubTotalShown', (m) => m.isSearched && m.subTotalData.showSubTotal)
  .computed(
    'subTotal',
    ({ subTotalData: { count, subTotal } }) =>
      html`<strong>${count} transactions found</strong> <strong>Total : ${amount(subTotal)}</strong>`,
  ) {}

const isOnOrBefore = (day: Date, other: Date | null | undefined) => Boolean(other && dayDifference(day, other) >= 0)

/** A statement of days that the member can choose. */
export class PeriodViewModel extends TransactionsViewModel.with({
  shown: value<Period>(),
  /** In place of the days on view, or before them. */
  asked: value<Period | null>(firstPeriod),
  maxDate: date(today),
  statement: value<CardSavingsAndCurrentAccountModel>(),
  /** As they came last; a later statement may come without. */
  RoundupDetails: value<Plain<RoundupDetailsModel>>(),
})
  .computed(
    'isReplaced',
    ({ isOnItsWay, asked, shown }) => isOnItsWay && !(asked?.to && shown?.from && asked.to < shown.from),
  )
  .computed('selectedRangeOptionIndex', (m) => (m.asked ?? m.shown ?? firstPeriod).option)
  .computed('selectedRangeDescription', ({ selectedRangeOptionIndex: option, shown }) => {
    if (option !== null) return periodOptions[option]!.name
    return shown && `${shortDate(shown.from)} to ${shortDate(shown.to)}`
  })
  .computed(
    'minDate',
    ({ account, maxDate }) =>
      new Date(getDateWithoutTimeStamp(earliestStatementDay(maxDate, account?.AccountOpenedDate ?? null))),
  )
  .computed('beganWithAccount', ({ account, minDate }) => isOnOrBefore(minDate, account?.AccountOpenedDate))
  .computed('canLoadMoreTransactions', (m) =>
    Boolean(!m.isOnItsWay && m.transactions?.length && !m.filterString && m.shown && m.minDate < m.shown.from!),
  )
  .computed('searchAdviceMessage', (m): Wording | null => {
    const from = m.shown?.from
    if (!from || m.isOnItsWay || !m.transactions?.length) return null
    if (isOnOrBefore(from, m.account?.AccountOpenedDate)) return content('BACT0241')
    if (from <= m.minDate) return content('BACT0242')
    return m.filterString && !m.isFilterRejectingAll ? content('BACT0213') : null
  }) {}
