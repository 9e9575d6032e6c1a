import { EmptyState } from '#ccl/component/content/empty-state'
import { Html } from '#ccl/component/content/html'
import { Dropdown } from '#ccl/component/input/dropdown'
import { SearchField } from '#ccl/component/input/search-field'
import { Group, Page } from '#ccl/component/layout/page'
import type { SimpleList } from '#ccl/component/list/simple-list'
import { type Events, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { Component } from '#screen/component'
import { Container } from '#screen/container'
import { flag, list, number, text } from '#screen/fields'
import { arrival, inTheirPlace } from '../shared/filled-later'

/** What is set up on one of the member's current accounts, to be looked through and searched. */
export class ByAccountViewModel extends model({
  ...arrival,
  isOnItsWay: flag(true),
  accounts: list<{ text: string; value: number }>([]),
  /** The position of the account on view. */
  selectedAccountIndex: number(),
  /** The index of the account whose list has come. Null once the member has changed something on that. */
  listedAccountIndex: number(),
  filterString: text(),
  filteredRecordCount: number(),
})
  .computed('account', (m) => m.accounts[m.selectedAccountIndex ?? -1]?.text ?? '')
  .computed('disableDropDown', (m) => m.accounts.length === 1)
  .computed('doubleTap', (m) => (m.disableDropDown ? '' : 'Double tap to change the account in context.'))
  /** What is listed belongs to that account. It stays on view while it is asked for again. */
  .computed('isListed', (m) => m.listedAccountIndex === m.accounts[m.selectedAccountIndex ?? -1]?.value)
  .computed('isSearching', (m) => m.isListed && Boolean(m.filterString))
  .computed('isFound', (m) => m.isSearching && m.filteredRecordCount !== 0)
  .computed('isNotFound', (m) => m.isSearching && m.filteredRecordCount === 0) {}

interface ByAccountEvents {
  changeAccount: [accountIndex: number]
}

export class ByAccountViewController<M extends ByAccountViewModel, E extends Events<E>> extends ViewController<
  M,
  E & ByAccountEvents
> {
  override onViewShown(): void {
    ;(this.lookupReference('searchField') as SearchField).setLogWebAnalyticsSearchField(true)
  }

  changeAccount(_choice: unknown, position: number): void {
    this.fire('changeAccount', ...([this.viewModel.values.accounts[position]!.value] as never))
  }

  countFound(rows: readonly unknown[]): void {
    this.viewModel.set('filteredRecordCount', rows.length)
  }
}

interface Listing {
  /** What is listed: "payments". */
  what: string
  /** What a screen reader says for the account on view. */
  spoken: string
  /** What to try when a search finds nothing. */
  advice?: string
  /** Shown while nobody searches, or when there is nothing. */
  items?: readonly Component[]
  /** The list that a search looks through. */
  searched: SimpleList
}

/** The choice of the account, the search, and then what is listed or what stands in its place. */
export const byAccount = ({ what, spoken, advice, items = [], searched }: Listing) =>
  Page.create({
    items: [
      Group.create({
        binder: { hidden: '{!accounts.length}' },
        items: [
          Html.create({ tag: 'h3', ariaLevel: 2, html: `Show ${what} for` }),
          Dropdown.create({
            displayKey: 'text',
            binder: {
              options: '{accounts}',
              selected: '{selectedAccountIndex}',
              disableDropDown: '{disableDropDown}',
              showIcon: '{!disableDropDown}',
              screenReaderText: spoken,
            },
            vcListeners: { change: 'changeAccount' },
          }),
          SearchField.create({
            reference: 'searchField',
            placeHolder: `Search ${what}`,
            screenReaderText: `Search ${what}`,
            binder: { value: '{filterString}' },
          }),
        ],
      }),
      Group.create({
        binder: { hidden: '{!isListed}' },
        items: [
          ...items,
          Container.create({
            items: [
              Html.create({
                cls: 'ccl-group-name',
                binder: { html: `{filteredRecordCount} ${what} found`, hidden: '{!isFound}' },
              }),
              searched,
            ],
          }),
          EmptyState.create({
            binder: {
              title: `No ${what} matching '{filterString}' were found${advice ? '.' : ''}`,
              hidden: '{!isNotFound}',
            },
            text: advice,
          }),
        ],
      }),
      Group.create({ binder: { hidden: '{isListed}' }, items: inTheirPlace([2, 1, 1], `your ${what}`) }),
    ],
  })
