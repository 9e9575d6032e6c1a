/*
 * Checks the service's answer on interest and tax, and lays it out as a screen. `wholeStatement`
 * turns the answer into a `Statement` or throws. Once a statement is in the view model, the
 * computed values derive the tax year, the totals and the rows for each account from it, and the
 * screen binds to those. Until then they are null or empty, and the group that shows them stays
 * hidden.
 */
import { Html } from '#ccl/component/content/html'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { Concertina } from '#ccl/component/list/concertina'
import { Table } from '#ccl/component/list/row-group'
import { details } from '#ccl/markup/row'
import { shownAndSpoken } from '#ccl/spoken'
import { content, contentText } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { accessibleDate, date } from '#framework/formatters/dates'
import { accessibleAccountNumber, unbroken } from '#framework/formatters/identifiers'
import { statusFailure } from '#framework/requests/failure'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import type { InterestAndTaxModel, InterestTaxPaidProductModel } from '#model/accounts/interest'
import { lines } from '#rows/table'
import { Component } from '#screen/component'
import { value } from '#screen/fields'
import { html } from '#screen/markup'
import type { Plain } from '#screen/record'
import { arrival, inTheirPlace } from '../shared/filled-later'

/**
 * Taken from the tax-free field, but used for the taxed half as well, so both go through the same
 * functions.
 */
type Half = NonNullable<InterestAndTaxModel['InterestAndTaxForTaxFree']>

/**
 * Both halves are required here, so whoever has a statement need not ask whether one is missing.
 */
interface Statement {
  from: Date
  to: Date
  taxed: Half
  taxFree: Half
}

/** With only one of its halves it would look complete, and a member fills in their tax return from it. */
export function wholeStatement(answer: InterestAndTaxModel): Statement {
  const { InterestAndTaxForNonTaxFree: taxed, InterestAndTaxForTaxFree: taxFree } = answer
  // The optional chaining covers a missing half and a half without its list in one test. An empty
  // list passes, since an empty array is truthy: a member with no tax-free accounts still gets a
  // statement.
  if (!taxed?.ProductDetails || !taxFree?.ProductDetails) throw statusFailure('TechnicalProblem')
  return { from: answer.FinancialYearStartDate, to: answer.FinancialYearEndDate, taxed, taxFree }
}

/** By the service's numbers. */
const taxStatuses = ['BACT0190', 'BACT0188', 'BACT0187', 'BACT0189']

/**
 * The number is a place in the list: 1 gives the text of BACT0188. A number outside it, such as 4,
 * finds nothing and gives an empty text, so the row keeps its label with no value.
 */
const taxStatusOf = (status: number) => (taxStatuses[status] ? contentText(taxStatuses[status]) : '')

/**
 * Makes one entry of a concertina from one account. The figures are formatted at once, whereas the
 * component that holds them is made only when `content` is called.
 */
function productItem(product: Plain<InterestTaxPaidProductModel>) {
  const taxDetails = details([
    ['Gross interest paid', amount(product.LastTaxYearGrossInterest)],
    ['Tax deducted', amount(product.LastYearTaxPaid)],
    ['Net interest paid', amount(product.LastTaxYearNetInterest)],
    ['Tax status', taxStatusOf(product.AccountTaxStatus)],
  ])
  return {
    titleText: product.Description,
    detailsText: shownAndSpoken(product.AccountNumber, accessibleAccountNumber(product.AccountNumber)),
    titleLevel: 3,
    omnitureComponentText: '[redacted]',
    content: () => [Component.create({ html: taxDetails })],
  }
}

/**
 * No half means no rows, which is what the tables get before the statement has come. The order
 * here is the order on view, and `column1` and `column2` are the names that both tables receive.
 */
const totals = (half: Half | undefined) =>
  half
    ? [
        { column1: 'Total gross interest', column2: amount(half.PrevTaxYearGrossInterestPaid) },
        { column1: 'Tax deducted', column2: amount(half.PrevTaxYearTaxPaid) },
        { column1: 'Total net interest', column2: amount(half.PrevTaxYearNetInterestPaid) },
      ]
    : []

/**
 * Everything on view comes from the one `statement` field, so setting it fills all parts together.
 * `ProductDetails` may still be null by its type, hence the empty lists to fall back on.
 */
class InterestTaxPaidViewModel extends model({ ...arrival, statement: value<Statement>() })
  .computed('taxYear', ({ statement }) => {
    if (!statement) return null
    const { from, to } = statement
    // The label gives the ear one phrase with dates worded for it, while the eye gets the shorter
    // form. The dash goes through `unbroken` together with the first date, and the second date
    // goes through on its own.
    return html`<span role="text" aria-label="Tax year: ${accessibleDate(from)} - ${accessibleDate(to)}">Tax year: ${unbroken(`${date(from, 'd F Y')} -`)} ${unbroken(date(to, 'd F Y'))}</span>`
  })
  .computed('taxed', ({ statement }) => totals(statement?.taxed))
  .computed('taxFree', ({ statement }) => totals(statement?.taxFree))
  .computed('interestAndTaxDetails', ({ statement }) => (statement?.taxed.ProductDetails ?? []).map(productItem))
  .computed('interestAndTaxFreeDetails', ({ statement }) =>
    (statement?.taxFree.ProductDetails ?? []).map(productItem),
  ) {}

/** What a member's savings earned in the last tax year, and what tax was taken: in all, and account by account. */
export const InterestTaxPaid = screen({
  name: 'Quillmarsh.view.Accounts.InterestTaxPaid',
  base: AutoScrollContainer,
  model: InterestTaxPaidViewModel,
  titlebar: { title: 'Interest & Tax Paid', leftBtn: 'closeifchild' },
  // What `inTheirPlace` returns stands before the group, which is hidden as long as there is no
  // statement. Headings and fixed texts are inside that group too, so none of them shows without
  // its figures.
  items: () => [
    Page.create({
      items: [
        ...inTheirPlace([3, 2], 'your interest'),
        Group.create({
          binder: { hidden: '{!statement}' },
          items: [
            Html.create({ tag: 'h2', binder: { html: '{taxYear}' } }),
            Component.create({ cls: 'ccl-text-body-small', html: content('BACT0198') }),
            Html.create({ tag: 'h2', html: 'Non tax-free accounts' }),
            Table.create({ itemTpl: lines.StatementsTable, binder: { rowItems: '{taxed}' } }),
            Concertina.create({ binder: { concertinaItems: '{interestAndTaxDetails}' } }),
            Html.create({ tag: 'h2', html: 'Tax-free accounts' }),
            Component.create({ cls: 'ccl-text-body-small', html: content('BACT0180') }),
            Table.create({ itemTpl: lines.StatementsTable, binder: { rowItems: '{taxFree}' } }),
            Concertina.create({ binder: { concertinaItems: '{interestAndTaxFreeDetails}' } }),
            Html.create({ tag: 'h2', html: 'Tax and interest' }),
            Component.create({ cls: 'ccl-text-body-small', html: content('BACT0178') }),
          ],
        }),
      ],
    }),
  ],
})
