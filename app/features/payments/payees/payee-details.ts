/*
 * Shows one payee's details as a table, with a piece of managed content and a delete button
 * beneath. The journey that opens the screen passes in the plain field values, and a computed list
 * turns them into table rows. The button's deletePayee is only forwarded: the journey hears it and
 * reads the id and type back from this view model.
 */
import { RedSecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Table } from '#ccl/component/list/row-group'
import { content } from '#framework/cms'
import {
  accessibleAccountNumber,
  accessibleReferenceNumber,
  accessibleSortCodeOnly,
} from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { lines } from '#rows/table'
import { text } from '#screen/fields'

/**
 * PayeeId and PayeeType never reach the table; they are kept so that a deletion knows which payee
 * it is for and which calls to use. The filter tests the raw value, not the spoken text, since
 * "Description " would count as filled even with nothing after it. A payee with an empty
 * Description and the other four filled gets four rows.
 */
class PayeesDetailsViewModel extends model({
  PayeeId: text(''),
  /** "regular" or "single". */
  PayeeType: text(''),
  Name: text(''),
  SortCode: text(''),
  AccountNumber: text(''),
  Description: text(''),
  Reference: text(''),
}).computed('payeeDetails', ({ Name, SortCode, AccountNumber, Description, Reference }) =>
  [
    ['Name', Name, `Name ${Name}`],
    ['Sort code', SortCode, accessibleSortCodeOnly(SortCode)],
    ['Account no', AccountNumber, accessibleAccountNumber(AccountNumber)],
    ['Description', Description, `Description ${Description}`],
    ['Reference', Reference, accessibleReferenceNumber(Reference)],
  ]
    .filter(([, value]) => value)
    .map(([column1, column2, screenReaderDescription]) => ({ column1, column2, screenReaderDescription })),
) {}

/** One payee, who can be deleted here. */
export const PayeesDetails = screen({
  name: 'Quillmarsh.view.Payments.ManagePayees.PayeesDetails',
  base: AutoScrollContainer,
  model: PayeesDetailsViewModel,
  controller: forwards(['deletePayee']),
  titlebar: { title: 'Payee Details', leftBtn: 'back' },
  items: () => [
    Page.create({
      items: [
        Table.create({ itemTpl: lines.PayeesDetails, binder: { rowItems: '{payeeDetails}' } }),
        Html.create({ cls: 'ccl-text-body-small', html: content('BACT0815') }),
        Actions.create({
          items: [RedSecondaryButton.create({ titleText: 'Delete payee', handler: 'deletePayee' })],
        }),
      ],
    }),
  ],
})
