/*
 * Works out what a personal loan costs while the member changes its amount or term. The fields
 * hold what is being typed, while `loan` holds the settled values that the costs are computed
 * from. Leaving a field or tapping a plus or minus button leads through `borrow` or `payBackIn` to
 * `calculate`, which writes the settled loan and both fields together. The summary table and the
 * representative example then follow from `loanDetails`. Asking for a quote is handed out of the
 * screen as an event.
 */
import './loan-calculator.css'
import { Reports } from '#analytics/reports'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { ProductDetailsHeader } from '#ccl/component/content/product-details-header'
import { CurrencyField, NumberField, type TextField } from '#ccl/component/input/text-field'
import { Actions } from '#ccl/component/layout/actions'
import { Group, Page } from '#ccl/component/layout/page'
import { RepExample } from '#ccl/component/layout/panels'
import { Table } from '#ccl/component/list/row-group'
import { IconButton } from '#ccl/component/navigation/icon-button'
import { content, contentText } from '#framework/cms'
import { exitAndLaunch } from '#framework/formatters/links'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { lines } from '#rows/table'
import { loanCosts, rateForAmount } from '#rules/products'
import type { Config } from '#screen/component'
import { Container } from '#screen/container'
import { flag, list, number, value } from '#screen/fields'
import { html } from '#screen/markup'
import { amountsOf, bringInto, LOAN, stepFrom, type Tier } from './loan'
import { headOf } from './others-details'
import type { OtherProduct } from './others-list'
import { inCatalogue, productTitlebar, smallPrint } from './parts'

/**
 * Typing changes `loanAmount` or `loanDuration` but not `loan`, so half-typed numbers such as 6 on
 * the way to 6000 never reach the costs. The limits in `amounts` come from the tiers, and without
 * tiers they are the usual 1000 to 50000.
 */
class LoanCalculatorViewModel extends model({
  product: value<OtherProduct>(),
  tiers: list<Tier>([]),
  // As they stand in their fields, where the member may be typing.
  loanAmount: number(LOAN.amount),
  loanDuration: number(LOAN.months),
  /** What is calculated with. */
  loan: value({ amount: LOAN.amount, months: LOAN.months }),
  isFirstInteraction: flag(true),
})
  .computed('head', ({ product }) => headOf(product))
  .computed('amounts', ({ tiers }) => amountsOf(tiers))
  .computed('loanDetails', ({ tiers, loan }) => {
    // The settled amount picks the rate; the term plays no part in it. When no rate is found the
    // costs are null, which empties the summary and hides the example.
    const rate = rateForAmount(tiers, loan.amount)
    return rate === null ? null : loanCosts(rate, loan.amount, loan.months)
  })
  .computed('summaryItems', ({ loanDetails: loan }) =>
    loan
      ? [
          ['BACT0849', `${loan.interestRate}%`],
          ['BACT0850', `£${loan.monthlyRepayment}`],
          ['BACT0851', `£${loan.totalRepayable}`],
        ].map(([name, column2]) => ({ column1: content(name!), column2, isPersonalLoan: true }))
      : [],
  )
  .computed(
    'repExample',
    ({ loanDetails: loan }) =>
      loan &&
      html`<h3>Representative Example:</h3><p><b>${loan.interestRate}% APR</b> Representative (fixed).Based on the assumed loan amount of <b>£${loan.amount}</b> over <b>${loan.duration} months</b> at an interest rate of <b>${loan.interestRate}%</b> p.a (fixed). Monthly repayment <b>£${loan.monthlyRepayment}</b>. Total amount payable <b>£${loan.totalRepayable}</b></p>`,
  ) {}

/**
 * The spoken texts of the buttons say 250 pounds and 3 months in fixed words, so change them along
 * with these numbers.
 */
const STEP = { amount: 250, months: 3 }
/** An amount that is typed is rounded to these pounds. */
const ROUNDING = 50

/**
 * The screen refers to these handlers by name as text, for instance `blur: 'takeAmount'`, so a
 * renamed method needs its text renamed too.
 */
class LoanCalculatorViewController extends ViewController<LoanCalculatorViewModel, { getQuote: [] }> {
  /** The member has finished typing. */
  takeAmount(): void {
    // A field that holds null, 0 or NaN goes back to 7500, not to the smallest amount. Other
    // values are rounded and limited: with tiers from 1000 to 25000, 7525 becomes 7550 and 200
    // becomes 1000.
    this.borrow(this.viewModel.values.loanAmount || LOAN.amount)
  }

  takeMonths(): void {
    // Here too a missing or zero value gives the default, 36 months, whereas 5 is a value and is
    // raised to the minimum of 12.
    this.payBackIn(this.viewModel.values.loanDuration || LOAN.months)
  }

  /**
   * Steps from the settled amount to the next multiple of 250, so 7550 goes to 7750, not 7800. At
   * a maximum of 25000 the step to 25250 is brought back by `borrow`.
   */
  amountPlus(): void {
    this.borrow(stepFrom(this.viewModel.values.loan.amount, STEP.amount, 1))
  }

  /**
   * From 7550 this goes to 7500, the multiple just below, and from there to 7250.
   */
  amountMinus(): void {
    this.borrow(stepFrom(this.viewModel.values.loan.amount, STEP.amount, -1))
  }

  /**
   * A typed 37 goes to 39, then on in threes; 60 would become 63 and is held at 60.
   */
  durationPlus(): void {
    this.payBackIn(stepFrom(this.viewModel.values.loan.months, STEP.months, 1))
  }

  /**
   * 37 goes to 36 and 36 to 33, while 12 stays, since 9 is below the shortest term.
   */
  durationMinus(): void {
    this.payBackIn(stepFrom(this.viewModel.values.loan.months, STEP.months, -1))
  }

  private borrow(pounds: number): void {
    // Rounding comes before the limits, so an end that is no multiple of 50 can still be reached:
    // with a highest ceiling of 7499, a typed 7480 rounds to 7500 and is then held at 7499.
    this.calculate({ amount: bringInto(this.viewModel.values.amounts, pounds, ROUNDING) })
  }

  private payBackIn(months: number): void {
    // No step is given, so whole months stand as typed: 37 stays 37 although the buttons move in
    // threes.
    this.calculate({ months: bringInto(LOAN.terms, months) })
  }

  /**
   * The one place where `loan` changes. A change names the amount or the months, and the other is
   * carried over from the loan before.
   */
  private calculate(change: { amount?: number; months?: number }): void {
    const before = this.viewModel.values.loan
    const loan = { ...before, ...change }
    // The fields are written even if the loan stays the same. With 25000 settled as the maximum,
    // typing 60000 gives 25000 again, and without this the field would go on showing 60000.
    this.viewModel.applyData({ loan, loanAmount: loan.amount, loanDuration: loan.months })
    // Compares the numbers because `loan` is a new object each time. Leaving a field without a
    // change therefore doesn't count as an interaction.
    if (loan.amount !== before.amount || loan.months !== before.months) this.trackWebAnalytics()
  }

  /** Once for each time the calculator is shown. */
  private trackWebAnalytics(): void {
    if (!this.viewModel.values.isFirstInteraction) return
    this.viewModel.set('isFirstInteraction', false)
    Reports.trackAction(Reports.sourceComponent.Button, {
      'tpx.qmx_user_action.qmx_component_name': 'personal loans calculator',
      'tpx.qmx_user_action.qmx_component_action': 'first interaction',
    })
  }

  /**
   * The event carries nothing, so a listener isn't told the amount or term chosen here.
   */
  getQuote(): void {
    this.fire('getQuote')
  }
}

/**
 * The spoken text is bound rather than fixed, because it contains the current value and that
 * changes with each step.
 */
const step = (icon: 'minus_outlined' | 'plus_outlined', handler: string, screenReaderText: string) =>
  IconButton.create({ icon, handler, binder: { screenReaderText } })

/** A value to type, between two buttons that change it, and how far it goes. */
const stepper = (less: IconButton, field: TextField, more: IconButton, range: string) =>
  Group.create({
    items: [
      Container.create({ cls: 'loan-stepper', items: [less, field, more] }),
      Html.create({ cls: 'ccl-text-body-small loan-range', ariaHidden: true, binder: { html: range } }),
    ],
  })

const heading = (key: string) => Html.create({ tag: 'h2', html: content(key) })
const words = (key: string, config: Config<Html> = {}) => Html.create({ cls: 'ccl-cms', html: content(key), ...config })

/**
 * The ends of the term are constants and go straight into the texts; those of the amount depend on
 * the tiers and have to be bound.
 */
const { min, max } = LOAN.terms
/**
 * Starts without its first letter because the texts that use it put a t or T directly before it.
 */
const UPDATED = 'he summary information below has been updated.'

/** What a loan would cost. */
export const LoanCalculator = screen({
  name: 'Quillmarsh.view.Products.NonSavings.LoanCalculator',
  ...inCatalogue,
  scrollTop: true,
  trackStatePageName: 'products.nonsavings.productdetails.personalloan.personal loan calculator',
  model: LoanCalculatorViewModel,
  controller: LoanCalculatorViewController,
  titlebar: productTitlebar,
  dockedBottom: () => [
    Actions.create({
      items: () => [
        PrimaryButton.create({
          titleText: 'Get your quote',
          screenReaderText: exitAndLaunch('Get your quote', 'link'),
          handler: 'getQuote',
        }),
      ],
    }),
  ],
  // The lengths of the fields fit the usual limits: five digits for 50000 pounds, two for 60
  // months. Each field is bound to its typing value and settles on blur, while the button texts
  // read from `loan`.
  items: () => [
    Page.create({
      items: [
        ProductDetailsHeader.create({ productType: 'PersonalLoan', binder: { contentText: '{head}' } }),
        heading('BACT0841'),
        words('BACT0843'),
        heading('BACT0844'),
        words('BACT0845'),
        stepper(
          step(
            'minus_outlined',
            'amountMinus',
            `{loan.amount:accessibleAmount} Tap to decrease the amount by 250 pounds.Minimum value is {amounts.min:accessibleAmount} t${UPDATED}`,
          ),
          CurrencyField.create({
            inputMode: 'numeric',
            maxLength: 5,
            screenReaderText: contentText('BACT0844'),
            binder: { value: '{loanAmount}' },
            vcListeners: { blur: 'takeAmount' },
          }),
          step(
            'plus_outlined',
            'amountPlus',
            `{loan.amount:accessibleAmount} Tap to increase the amount by 250 pounds.Maximum value is {amounts.max:accessibleAmount} t${UPDATED}`,
          ),
          'MIN {amounts.min} - MAX {amounts.max}',
        ),
        heading('BACT0846'),
        words('BACT0847'),
        stepper(
          step(
            'minus_outlined',
            'durationMinus',
            `{loan.months} months. Tap to decrease by 3 months.Minimum value is ${min} months. T${UPDATED}`,
          ),
          NumberField.create({
            maxLength: 2,
            screenReaderText: contentText('BACT0846'),
            binder: { value: '{loanDuration}' },
            vcListeners: { blur: 'takeMonths' },
          }),
          step(
            'plus_outlined',
            'durationPlus',
            `{loan.months} months. Tap to increase by 3 months.Maximum value is ${max} months. T${UPDATED}`,
          ),
          `MIN ${min} - MAX ${max}`,
        ),
        heading('BACT0848'),
        Table.create({ itemTpl: lines.SimpleTwoColumn, binder: { rowItems: '{summaryItems}' } }),
        words('BACT0852'),
        RepExample.create({ cls: 'ccl-cms', binder: { html: '{repExample}', hidden: '{!repExample}' } }),
        heading('BACT0853'),
        words('BACT0854'),
        smallPrint('BACT0855'),
      ],
    }),
  ],
})
