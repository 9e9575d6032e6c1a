import './transactions.css'
import { EmptyState } from '#ccl/component/content/empty-state'
import { SearchField } from '#ccl/component/input/search-field'
import { SimpleList } from '#ccl/component/list/simple-list'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { accessibleRunningBalance, accessibleTransactionAmount, amount } from '#framework/formatters/amounts'
import { date } from '#framework/formatters/dates'
import type { TransactionModel } from '#model/accounts/transaction'
import { TransactionHeader } from '#rows/account-list'
import { Component } from '#screen/component'
import { html, type Markup } from '#screen/markup'
import { notCome } from '../shared/filled-later'

/** A transaction as a statement shows it, with what is known of the shop. The phone's own screen gets it as it is. */
export interface Transaction {
  /** Shops have their picture here, or at least their initial. */
  EnrichEnabled: boolean
  AdditionalData: string | null
  Amount: number
  Date: Date
  EnrichedInformation: TransactionModel['EnrichedInformation']
  Heading: string
  FallbackInitial: string
  Location: string | null
  RunningBalance: number | null
  LogoURL: string | null
  Website: string | null
}

export function transactionFrom(record: TransactionModel, EnrichEnabled: boolean): Transaction {
  const { AdditionalData, Amount, Date, EnrichedInformation, Heading, Location, RunningBalance } = record.data
  return {
    EnrichEnabled,
    AdditionalData,
    Amount,
    Date,
    EnrichedInformation,
    Heading,
    FallbackInitial: initialOf(Heading),
    Location,
    RunningBalance,
    LogoURL: null,
    Website: null,
  }
}

/** The first letter, whole, of whatever alphabet. */
export const initialOf = (name: string | null) => [...(name ?? '')][0] ?? ''

/** Those of one day follow one another, so its text is written once. */
let lastDay = { time: Number.NaN, text: '' }
function dayOf({ Date }: Transaction): string {
  const time = Date?.getTime()
  if (time !== lastDay.time) lastDay = { time, text: date(Date) }
  return lastDay.text
}
const amountOf = ({ Amount }: Transaction) => amount(Amount)
const balanceOf = ({ RunningBalance }: Transaction) => amount(RunningBalance)

function sayTransaction(row: Transaction, withBalance: boolean): string {
  const { Heading, Amount, RunningBalance: balance } = row
  const payment = `${accessibleTransactionAmount(Amount)} on the ${dayOf(row)}`
  const after = withBalance && balance !== null && `resulting balance ${accessibleRunningBalance(balance)}`
  return phrase(Heading, payment, after)
}

/** What the service has left out leaves no gap. */
export const phrase = (...parts: readonly (string | null | false)[]): string => parts.filter(Boolean).join(' ')

/** Few elements, and none but the simplest: two thousand of them have to be there at once. */
const drawTransaction = (row: Transaction, withBalance: boolean): Markup =>
  html`${
    row.EnrichEnabled && html`<span class="ccl-tile" aria-hidden="true">${row.FallbackInitial || '?'}</span>`
  }<span class="transaction-name searchable" role="text">${row.Heading}</span><span class="transaction-figures" aria-hidden="true"><span class="transaction-amount${row.Amount > 0 && ' transaction-in'} searchable">${amountOf(row)}</span>${
    withBalance && html`<span class="transaction-balance searchable">${balanceOf(row)}</span>`
  }</span>`

function completeTransaction(item: Element, row: Transaction, withBalance: boolean): void {
  item.querySelector('.transaction-name')!.ariaLabel = sayTransaction(row, withBalance)
  if (row.EnrichEnabled && row.LogoURL) item.querySelector<HTMLElement>('.ccl-tile')!.dataset.picture = row.LogoURL
}

const hasDetails = ({ AdditionalData, Location }: Transaction) => Boolean(AdditionalData || Location)

const drawDetails = ({ AdditionalData, Location }: Transaction): Markup =>
  html`${[AdditionalData, Location].map((line) => line && html`<div class="searchable">${line}</div>`)}`

interface Look {
  /** What the account held after each transaction. */
  balances?: boolean
}

/** The transactions of a statement, by day. */
export function transactionList({ balances = false }: Look = {}): SimpleList {
  const fields = [dayOf, 'Heading', amountOf, 'Location', 'AdditionalData'] as const
  return SimpleList.create({
    cls: balances ? 'transactions transactions-with-balances' : 'transactions',
    headingTpl: dayOf,
    itemTpl: (row: Transaction) => drawTransaction(row, balances),
    completeItem: (item: Element, row: Transaction) => completeTransaction(item, row, balances),
    hasDetails,
    accordionTpl: drawDetails,
    identify: ({ Date, Amount, RunningBalance }: Transaction) => `${Date?.getTime()} ${Amount} ${RunningBalance}`,
    filterFields: balances ? [...fields, balanceOf] : [...fields],
    // The data last: it is drawn with what the others say.
    binder: {
      hidden: '{isReplaced}',
      ignoreAccordionTap: '{canEnhanceOnTap}',
      filterText: '{filterString}',
      data: '{transactions}',
    },
    vcListeners: { recordsPassedFilter: 'keepFound', itemtap: 'showTransaction' },
  })
}

interface Panel extends Look {
  /** Where there are few. */
  canSearch?: boolean
  /** What to try when a search finds nothing. */
  advice?: string
}

/** A statement's transactions with all that comes in their place: on their way, not come, not found. */
export function transactionPanel({ canSearch = true, advice = '', ...look }: Panel = {}): Component[] {
  const search = [
    SearchField.create({
      placeHolder: 'Search transactions',
      binder: { value: '{filterString}', hidden: '{!canSearch}' },
      vcListeners: { click: { handler: 'makeRoom', delegate: 'input' } },
    }),
    Component.create({ cls: 'ccl-group-name', binder: { html: '{subTotal}', hidden: '{!isSubTotalShown}' } }),
    EmptyState.create({
      icon: 'search_1',
      binder: {
        title: `No transactions matching "{filterString}" were found${advice && '.'}`,
        hidden: '{!isFilterRejectingAll}',
      },
      text: advice,
    }),
  ]
  return [
    ...(canSearch ? search : []),
    ...(look.balances
      ? [
          Component.create({
            cls: 'transactions-header',
            html: TransactionHeader(),
            binder: { hidden: '{!canSearch}' },
          }),
        ]
      : []),
    transactionList(look),
    WaitingRows.create({ binder: { hidden: '{!isOnItsWay}' } }),
    notCome('your statement', 'tryAgain'),
  ]
}
