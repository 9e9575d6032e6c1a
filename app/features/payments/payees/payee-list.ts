/*
 * Lists the payees of the chosen account, with a text filter and a message for when there are
 * none. The rows arrive already loaded in the view model's payees, and byAccount lays the list out
 * with its account and search parts. A tap on a row goes through the view controller, which fires
 * openPayee with just an id and a type, leaving the navigation to whoever listens.
 */
import { EmptyState } from '#ccl/component/content/empty-state'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { SimpleList } from '#ccl/component/list/simple-list'
import { ManagedPayeeRow } from '#ccl/markup/payments'
import { screen } from '#framework/screen'
import { list } from '#screen/fields'
import { ByAccountViewController, ByAccountViewModel, byAccount } from '../by-account'

/** A payee of either kind. */
export interface ListedPayee {
  PayeeId: string
  PayeeType: string
  PayeeName: string
  AccountNumber: string
  SortCode: string
  Description: string
  Reference: string
  /**
   * Null for a payee who gets no badge. The filter searches this text too, so typing "regular" can
   * find payees by it.
   */
  regularPayeeBadge: string | null
}

/**
 * Compared with 0 rather than tested for falsiness: while payees is null or undefined the result
 * is false, so the empty message doesn't show before there is a list to judge.
 */
class ViewPayeesViewModel extends ByAccountViewModel.with({ payees: list<ListedPayee>() }).computed(
  'noPayeesSetUp',
  (m) => m.payees?.length === 0,
) {}

class ViewPayeesViewController extends ByAccountViewController<
  ViewPayeesViewModel,
  { openPayee: [id: string, type: string] }
> {
  /**
   * Lower case because the type becomes part of a route and a key into the controller's kinds:
   * "Regular" is fired as "regular".
   */
  openPayee(_list: unknown, _row: unknown, { PayeeId, PayeeType }: ListedPayee): void {
    this.fire('openPayee', PayeeId, PayeeType.toLowerCase())
  }
}

/** Everyone who is set up to be paid from a current account. */
export const ViewPayees = screen({
  name: 'Quillmarsh.view.Payments.ManagePayees.ViewPayees',
  base: AutoScrollContainer,
  model: ViewPayeesViewModel,
  controller: ViewPayeesViewController,
  titlebar: { title: 'Manage Payees', leftBtn: 'closeifchild' },
  items: () => [
    byAccount({
      what: 'payees',
      spoken: '{account}. There are {payees.length} payees set for this account. {doubleTap}',
      advice: 'Try searching again.',
      searched: SimpleList.create({
        cls: 'ccl-sheet',
        useDividers: 'inner',
        // The type is part of the key, so a regular and a single payee with the same id stay two
        // rows.
        identify: ({ PayeeType, PayeeId }: ListedPayee) => PayeeType + PayeeId,
        itemTpl: ({ PayeeName, Reference, regularPayeeBadge, ...payee }: ListedPayee) =>
          ManagedPayeeRow({ ...payee, Name: PayeeName, ReferenceNumber: Reference, badge: regularPayeeBadge }),
        filterFields: ['PayeeName', 'Description', 'regularPayeeBadge', 'Reference', 'AccountNumber', 'SortCode'],
        binder: { data: '{payees}', filterText: '{filterString}', hidden: '{!filteredRecordCount}' },
        vcListeners: { recordsPassedFilter: 'countFound', itemtap: 'openPayee' },
      }),
      items: [EmptyState.create({ title: 'No payees were found', binder: { hidden: '{!noPayeesSetUp}' } })],
    }),
  ],
})
