/*
 * Draws the list of payments leaving an account, in three groups, and a second, flat list for
 * searching them all. The controller fills the three lists of the view model; the rows of the
 * groups and the common records for the search are computed from them. While a search is on, the
 * groups are hidden and the flat list takes their place once something is found. A tap in either
 * list ends in the same openPayment event.
 */
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { type RowTemplate, SimpleList } from '#ccl/component/list/simple-list'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { content } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import type { DirectDebitDetails, RegularPaymentDetails, SinglePaymentDetails } from '#model/payments/upcoming'
import { PaymentsRow } from '#rows/payments-row'
import { list } from '#screen/fields'
import { ByAccountViewController, ByAccountViewModel, byAccount } from '../by-account'

type DirectDebit = DirectDebitDetails['data'] & { pendingCancellation: boolean }

/** A payment of any kind, as a search finds it. */
interface CommonPayment {
  PaymentId: string
  PaymentType: string
  Name: string
  Reference: string
  /**
   * For a Direct Debit this is the date of the last payment, for the other kinds that of the
   * coming one. Null where there is none.
   */
  PaymentDate: Date | null
  PaymentAmount: number
  isPaymentSkipped: boolean
}

/**
 * Brings the differently named dates and amounts of the three kinds into one shape, so that one
 * template and one filter serve them all. Only regular payments pass the last argument.
 */
const common = (
  { PaymentId, PaymentType, Name, Reference }: Pick<CommonPayment, 'PaymentId' | 'PaymentType' | 'Name' | 'Reference'>,
  PaymentDate: Date | null,
  PaymentAmount: number,
  isPaymentSkipped = false,
): CommonPayment => ({ PaymentId, PaymentType, Name, Reference, PaymentDate, PaymentAmount, isPaymentSkipped })

/** Rows, or the text that says there are none. */
const orNone = (rows: readonly object[], text: string) =>
  rows.length ? rows : [{ tpl: () => content(text), handler: null, data: {} }]

/**
 * An empty list still yields one row, with a text and a null handler. totalPayments is null until
 * an account has been listed; the test is against null because 0 is a valid account index.
 */
class ViewPaymentsViewModel extends ByAccountViewModel.with({
  oneOffPayments: list<SinglePaymentDetails['data']>([]),
  regularPayments: list<RegularPaymentDetails['data']>([]),
  directDebits: list<DirectDebit>([]),
})
  .computed('oneOffRows', (m) => orNone(m.oneOffPayments, 'BACT0512'))
  .computed('regularRows', (m) => orNone(m.regularPayments, 'BACT0742'))
  .computed('directDebitRows', (m) => orNone(m.directDebits, 'BACT0514'))
  .computed('totalPayments', (m) =>
    m.listedAccountIndex !== null
      ? [
          ...m.oneOffPayments.map((one) => common(one, one.Date, one.Amount)),
          ...m.regularPayments.map((one) =>
            common(one, one.NextPaymentDate, one.NextPaymentAmount, one.NextPaymentSkipped),
          ),
          ...m.directDebits.map((one) => common(one, one.LastPaymentDate, one.LastPaymentAmount)),
        ]
      : null,
  ) {}

class ViewPaymentsViewController extends ByAccountViewController<
  ViewPaymentsViewModel,
  { openPayment: [type: string, id: string] }
> {
  openPayment(row: TemplateButton): void {
    this.open(row.getData() as CommonPayment)
  }

  /**
   * The search list hands over the record itself as its third argument, whereas a row of a group
   * has to be asked for its data.
   */
  openFoundPayment(_list: unknown, _row: unknown, payment: CommonPayment): void {
    this.open(payment)
  }

  private open({ PaymentType, PaymentId }: CommonPayment): void {
    // The type is sent in lower case because the route looks up its kind that way: 'DirectDebit'
    // becomes 'directdebit'.
    this.fire('openPayment', PaymentType.toLowerCase(), PaymentId)
  }
}

/**
 * Takes the name of a computed property, not the rows themselves: 'oneOffRows' becomes the binding
 * '{oneOffRows}', so the group follows the view model.
 */
const group = (title: string, rows: string, itemTpl: RowTemplate) =>
  RowGroup.create({
    titleText: content(title),
    itemTpl,
    btnHandler: 'openPayment',
    binder: { rowItems: `{${rows}}` },
  })

/** What is due to leave a current account. */
export const ViewPayments = screen({
  name: 'Quillmarsh.view.Payments.ManagePayment.ViewPayments',
  base: AutoScrollContainer,
  model: ViewPaymentsViewModel,
  controller: ViewPaymentsViewController,
  titlebar: { title: 'View & Cancel Payments', leftBtn: 'closeifchild' },
  items: () => [
    byAccount({
      what: 'payments',
      spoken: '{account}. Show payments for this account. {doubleTap}',
      items: [
        Group.create({
          binder: { hidden: '{isSearching}' },
          items: [
            group('BACT0509', 'oneOffRows', PaymentsRow.SinglePayment),
            group('BACT0741', 'regularRows', PaymentsRow.RegularPayment),
            group('BACT0511', 'directDebitRows', PaymentsRow.DirectDebit),
          ],
        }),
      ],
      searched: SimpleList.create({
        cls: 'ccl-sheet',
        useDividers: 'inner',
        // The type is part of the key, so payments of different kinds may share an id. The filter
        // fields below hold dates and amounts as they are written, so '1,234' finds a payment of
        // £1,234.00 and '1234' does not.
        identify: ({ PaymentType, PaymentId }: CommonPayment) => PaymentType + PaymentId,
        itemTpl: PaymentsRow.SearchPayments,
        filterFields: [
          'Name',
          'Reference',
          (payment: CommonPayment) => shortDateWithFullYear(payment.PaymentDate),
          (payment: CommonPayment) => amount(payment.PaymentAmount),
        ],
        binder: { data: '{totalPayments}', filterText: '{filterString}', hidden: '{!isFound}' },
        vcListeners: { recordsPassedFilter: 'countFound', itemtap: 'openFoundPayment' },
      }),
    }),
  ],
})
