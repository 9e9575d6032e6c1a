/*
 * Lets a member change a standing order, and judges whether the result can be saved. The order is
 * turned into starting entries, the questions edit these, and the outcome is turned into a
 * request. Limits come from the order as well as from other answers, so moving one date shifts
 * what its neighbours can be. The controller sends nothing itself: it fires one event when the
 * form can be saved and another when a raised amount needs its limit explained.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { day, dropdown, own, pounds } from '#ccl/component/form/inputs'
import { linesOf, questions } from '#ccl/component/form/questions'
import { Checkbox } from '#ccl/component/input/checkbox'
import type { EditableRowCurrency } from '#ccl/component/input/editable-row'
import { SelectorBar } from '#ccl/component/input/selector-bar'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { RowGroup } from '#ccl/component/list/row-group'
import {
  PaymentAccountSummaryWithEdit,
  PaymentMandateSummaryWithEdit,
  PaymentSummaryItemWithoutEdit,
} from '#ccl/markup/payments'
import { content, contentText } from '#framework/cms'
import { paymentFrequency } from '#framework/formatters/accounts'
import { amount as written } from '#framework/formatters/amounts'
import { shortDateWithFullYear } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import { showInvalid } from '#messages/invalid'
import type { AccountModel } from '#model/accounts/account'
import { PaidUntilOption, type PaymentFrequency } from '#model/enums/payments'
import { AmendStandingOrderRequest, type RegularPaymentDetails } from '#model/payments/upcoming'
import { lastPaymentDates, regularPaymentDates } from '#rules/dates'
import { entryChecks } from '#rules/input'
import { paymentFrequencies, placeOfFrequency } from '#rules/payment-frequencies'
import { flag, number, value } from '#screen/fields'
import { isAfterToday } from './kinds'

/** The order's limit has no reason: the usual one counts. */
export const USUAL_LIMIT = -1

/**
 * Serves both as the source of the type below and as the list that save checks.
 */
const amountNames = ['firstPaymentAmount', 'nextPaymentAmount', 'finalPaymentAmount'] as const
type AmountName = (typeof amountNames)[number]

/** The amounts as the society knows them. */
function amountsOf(order: RegularPaymentDetails | null): Record<AmountName, number> {
  // Missing values become 0, so they never lift a limit. The final amount counts only while its
  // date is still ahead.
  return {
    firstPaymentAmount: order?.InitialPaymentAmount ?? 0,
    nextPaymentAmount: order?.RegularPaymentAmount ?? 0,
    finalPaymentAmount: (isAfterToday(order?.FinalPaymentDate ?? null) && order?.FinalPaymentAmount) || 0,
  }
}

/**
 * What the checks on amounts read from the model, besides the field with the highest amount.
 */
interface Bounds {
  minAmount: number | null
  rbpDisabled: boolean | null
}

/** What an amount can be. One above the limit is let through where a screen of its own explains that. */
function range<Name extends AmountName, Most extends string>(field: Name, most: Most) {
  // Both checks share this text, so an amount that is too small is told the upper bound as well.
  const message = (m: Bounds & Record<Most, number>) => {
    const [from, to] = [m.minAmount, m[most]].map((pounds) => written(pounds, false, false, null, true))
    return fill('BAMSG0286', { 0: from, 1: to })
  }
  // The upper bound is checked here only when no screens explain the limits. Otherwise the
  // controller's isWithinLimit deals with it, so an amount above the limit is handled by one or
  // the other.
  const onlyIf = (m: Bounds) => m.rbpDisabled
  const least = { type: 'greaterOrEquals', field, minValueField: 'minAmount', message } as const
  // The first and next amounts must always reach the minimum. The final one, which is optional, is
  // held to it only when rbpDisabled is set.
  return [
    field === 'finalPaymentAmount' ? { ...least, onlyIf } : least,
    { type: 'lessOrEquals', field, maxValueField: most, message, onlyIf } as const,
  ]
}

/**
 * Each call makes an input of its own. OK on any of them leads to confirmAmount in the controller,
 * which is found by this name.
 */
const sum = (name: string) =>
  pounds({
    defaultValidations: [],
    showCancelIfNoOldValue: true,
    placeHolder: 'Enter amount',
    editScreenReaderText: ` Edit. Select to change your ${name.toLowerCase()}.`,
    vcListeners: { OKTapped: 'confirmAmount' },
  })

const date = () => day({ placeholderText: 'Select date' })

/**
 * The position is the value: SelectorBar writes the index into finalDateSelectedIndex, which is
 * compared with PaidUntilOption. The order here must match that enum, with further notice at 0 and
 * a chosen date at 1.
 */
const endings = [
  {
    says: 'Further notice',
    screenReaderText: 'Further notice. Select not to indicate a final date for this Standing Order',
    screenReaderTextSelected: 'Further notice. You have selected not to indicate a final date for this Standing Order',
  },
  {
    says: 'Select date',
    screenReaderText: 'Select date. Select to indicate a final date for this Standing Order',
    screenReaderTextSelected: 'Select date. You have selected to indicate a final date for this Standing Order',
  },
]

const CONFIRM =
  "Please note you won't be able to continue with this transaction unless you confirm the details are correct. Once this box is ticked, a continuation button will appear at the bottom of the screen."

/**
 * Day 0 of a month is the last day of the one before, so 1 March gives the end of February.
 */
const dayBefore = (given: Date) => new Date(given.getFullYear(), given.getMonth(), given.getDate() - 1)
/**
 * The earliest date that can follow the given one. A date that is null, today or past sets no
 * bound, and the usual earliest date for payments applies: a first payment made years ago doesn't
 * hold back the next.
 */
const dayAfter = (given: Date | null) => (isAfterToday(given) ? lastPaymentDates(given) : regularPaymentDates()).minDate
/**
 * A function, so that "today" is read at each call and not once when the module loads.
 */
const inFiftyYears = () => lastPaymentDates(new Date()).maxDate

/**
 * Fields and `answers` differ: a field keeps its value when its question is not asked, while its
 * answer is then empty. With a limit of 100 and an original amount of 120, the most is 120; with
 * an original of 25 it is 100. The amounts start at -1, so maxAmount has to be set before the
 * limits mean anything.
 */
class AmendStandingOrderViewModel extends questions(
  model({
    paymentDetails: value<RegularPaymentDetails>(),
    fromAccount: value<AccountModel>(),
    minAmount: number(-1),
    maxAmount: number(-1),
    /** A `PaymentLimitReason`, or that there is none. */
    rbpLimitType: number(USUAL_LIMIT),
    /** No screens explain the limits, so an amount can't be above them. */
    rbpDisabled: flag(false),
  })
    .computed('showFirstPaymentWithEdit', (m) => isAfterToday(m.paymentDetails?.InitialPaymentDate ?? null))
    // An amount that is above the limit already may stay.
    .computed('originals', (m) => amountsOf(m.paymentDetails))
    .computed('maxFirstPaymentAmount', (m) => Math.max(m.maxAmount ?? 0, m.originals.firstPaymentAmount))
    .computed('maxNextPaymentAmount', (m) => Math.max(m.maxAmount ?? 0, m.originals.nextPaymentAmount))
    .computed('maxFinalPaymentAmount', (m) => Math.max(m.maxAmount ?? 0, m.originals.finalPaymentAmount)),
  {
    firstPaymentDate: {
      input: date(),
      label: 'First payment date',
      // Judged by the order as it was loaded and not by the date being typed, so the question
      // can't vanish while the member edits it.
      when: (m) => m.showFirstPaymentWithEdit,
    },
    firstPaymentAmount: {
      input: sum('First payment amount'),
      label: 'First payment amount',
      when: (m) => m.showFirstPaymentWithEdit,
    },
    nextPaymentDate: { input: date(), label: 'Next payment date' },
    nextPaymentAmount: {
      input: sum('Next payment amount'),
      label: 'Next payment amount',
    },
    paymentFrequency: { input: dropdown(paymentFrequencies.map(paymentFrequency)), label: 'Paid every' },
    finalDateSelectedIndex: {
      input: own<number>(() =>
        SelectorBar.create({
          options: endings,
          displayKey: 'says',
          binder: { selected: '{finalDateSelectedIndex}' },
        }),
      ),
      label: 'Paid until',
      starts: PaidUntilOption.FurtherNotice,
    },
    finalPaymentDate: {
      input: date(),
      label: 'Final payment date',
      note: () => content('BACT1154'),
      when: (m) => m.finalDateSelectedIndex === PaidUntilOption.SpecificDate,
    },
    finalPaymentAmount: {
      input: sum('Final payment amount'),
      label: 'Final payment amount (optional)',
      // Asked only once there is a date to pay it on, and may stay empty.
      when: (m) => m.finalDateSelectedIndex === PaidUntilOption.SpecificDate && m.finalPaymentDate,
      optional: null,
    },
  },
)
  .computed('summary', ({ paymentDetails: order, fromAccount, showFirstPaymentWithEdit }) => {
    // The order may not have been set yet.
    if (!order) return []
    const first = [
      { label: 'First payment date', value: shortDateWithFullYear(order.InitialPaymentDate) },
      { label: 'First payment amount', value: order.InitialPaymentAmount ? written(order.InitialPaymentAmount) : '' },
    ]
    // A first payment that can't be changed any more is listed here as plain text, and one that
    // can is asked for in the form instead. An amount of 0 becomes an empty text, and its line is
    // dropped.
    return [
      { data: { label: 'From', account: fromAccount, withoutEdit: true }, tpl: PaymentAccountSummaryWithEdit },
      { data: { label: 'To', account: order.data, withoutEdit: true }, tpl: PaymentMandateSummaryWithEdit },
      ...(showFirstPaymentWithEdit ? [] : first)
        .filter((line) => line.value)
        .map((data) => ({ data, tpl: PaymentSummaryItemWithoutEdit })),
    ]
  })
  .computed('firstPaymentMinDate', () => regularPaymentDates().minDate)
  .computed('nextPaymentMinDate', (m) => dayAfter(m.firstPaymentDate))
  .computed('firstPaymentMaxDate', ({ nextPaymentDate: next, nextPaymentMinDate: least }) => {
    const { maxDate } = regularPaymentDates()
    // The first payment must come before the next: with the next on 10 June, it can be 9 June at
    // the latest. A next date that is already earlier than its own minimum doesn't count here, so
    // the clash is reported at the next date alone.
    return next && next >= least && next < maxDate ? dayBefore(next) : maxDate
  })
  .computed('nextPaymentMaxDate', ({ answers: { finalPaymentDate: last } }) => {
    // Reads the answer and not the field, so a final date left over from before the member chose
    // further notice doesn't cap the next payment.
    const maxDate = inFiftyYears()
    return last && last < maxDate ? dayBefore(last) : maxDate
  })
  .computed('finalPaymentMinDate', (m) => dayAfter(m.nextPaymentDate))
  .computed('finalPaymentMaxDate', inFiftyYears)
  .computed('isEditing', (m) => Object.values(m.editing).some(Boolean))
  .computed(
    'canConfirm',
    ({ isEditing, asked, finalPaymentDate }) => !isEditing && (!asked.finalPaymentDate || finalPaymentDate !== null),
  )
  // The member confirms the order as it finally stands.
  .until('preConfirmed', (m) => [m.canConfirm, ...Object.values(m.answers)])
  .checks([
    ...entryChecks('firstPaymentAmount', { dataType: 'Amount' }),
    ...entryChecks('nextPaymentAmount', { dataType: 'Amount' }),
    ...entryChecks('finalPaymentAmount', { dataType: 'Amount' }),
    {
      type: 'validateDateRange',
      field: 'firstPaymentDate',
      minDateField: 'firstPaymentMinDate',
      maxDateField: 'firstPaymentMaxDate',
      // A function, so that the content is looked up when the check needs it.
      message: () => content('BAMSG0641'),
    },
    {
      type: 'validateDateRange',
      field: 'nextPaymentDate',
      minDateField: 'nextPaymentMinDate',
      maxDateField: 'nextPaymentMaxDate',
      message: () => content('BAMSG0642'),
    },
    {
      type: 'validateDateRange',
      field: 'finalPaymentDate',
      minDateField: 'finalPaymentMinDate',
      maxDateField: 'finalPaymentMaxDate',
      message: () => content('BAMSG0643'),
    },
    ...range('firstPaymentAmount', 'maxFirstPaymentAmount'),
    ...range('nextPaymentAmount', 'maxNextPaymentAmount'),
    ...range('finalPaymentAmount', 'maxFinalPaymentAmount'),
  ]) {}

/** What the form begins with. */
export function entriesFrom(order: RegularPaymentDetails): Partial<AmendStandingOrderViewModel['$data']> {
  // An end that is today or past counts as none: the form then starts at further notice, with
  // neither a final date nor a final amount.
  const hasEnd = isAfterToday(order.FinalPaymentDate)
  // The dropdown holds a place in the list of frequencies and not the frequency itself, and
  // changesIn turns it back. A final amount of 0 starts as empty.
  return {
    paymentDetails: order,
    firstPaymentDate: order.InitialPaymentDate,
    firstPaymentAmount: order.InitialPaymentAmount,
    nextPaymentDate: order.RegularPaymentDate,
    nextPaymentAmount: order.RegularPaymentAmount,
    paymentFrequency: placeOfFrequency(order.PaymentFrequency as PaymentFrequency),
    finalDateSelectedIndex: hasEnd ? PaidUntilOption.SpecificDate : PaidUntilOption.FurtherNotice,
    finalPaymentDate: hasEnd ? order.FinalPaymentDate : null,
    finalPaymentAmount: (hasEnd && order.FinalPaymentAmount) || null,
  }
}

/** What the member has made of it. A first payment that has been made stays in the order. */
export function changesIn(m: AmendStandingOrderViewModel['$values'], AccountIndex: number): AmendStandingOrderRequest {
  // The first payment is read from the fields, as its questions may not be asked and its values
  // must still be sent. The ending is read from the answers, so choosing further notice empties
  // its date and amount. The next date, next amount and frequency are taken as present, so call
  // this only for a form that has passed its checks.
  return new AmendStandingOrderRequest({
    AccountIndex,
    PaymentId: m.paymentDetails!.PaymentId,
    InitialPaymentDate: m.firstPaymentDate,
    InitialPaymentAmount: m.firstPaymentAmount,
    RegularPaymentDate: m.nextPaymentDate!,
    RegularPaymentAmount: m.nextPaymentAmount!,
    FinalPaymentDate: m.answers.finalPaymentDate,
    FinalPaymentAmount: m.answers.finalPaymentAmount,
    PaidUntilOption: m.finalDateSelectedIndex!,
    PaymentFrequency: paymentFrequencies[m.paymentFrequency!]!,
  })
}

/**
 * `save` carries no data, so the listener has to take the values from the form. A null reason in
 * explainLimit stands for the usual limit.
 */
interface AmendStandingOrderEvents {
  save: []
  explainLimit: [reason: number | null, most: number]
}

/**
 * Amounts are checked twice: each one when it is confirmed, and all of them again on saving.
 */
class AmendStandingOrderViewController extends ViewController<AmendStandingOrderViewModel, AmendStandingOrderEvents> {
  confirmAmount(row: EditableRowCurrency, amount: number | null): void {
    // The row is shared by three questions, and the field its errors refer to tells which amount
    // was confirmed.
    const name = row.getErrorRef()!.field as AmountName
    // An order that ends ends like any other payment of it, unless the member says otherwise.
    if (name === 'finalPaymentAmount' && !amount) {
      // Both 0 and an empty entry end up here. With a next amount of 25, the final amount becomes
      // 25 too.
      this.viewModel.set(name, this.viewModel.values.nextPaymentAmount)
    } else this.isWithinLimit(name)
  }

  /** The button that the tick brings may lie below the edge. */
  showButton(): void {
    // Waits a turn so that the binding can show the button before it is scrolled to. "nearest"
    // leaves the page still if the button is in view already.
    this.view.after(0, () => this.lookupReference('confirmation')?.element.scrollIntoView({ block: 'nearest' }))
  }

  save(): void {
    // Comes before the other checks, so that an amount above the limit leads to its explanation.
    // isWithinLimit has fired that event itself by then, so there is nothing more to do here.
    if (!this.isWithinLimit(...amountNames)) return
    // Only the first failed check is shown, and the others come up on later attempts.
    const [error] = this.viewModel.validate()
    if (error) showInvalid(error.message, () => {})
    else this.fire('save')
  }

  /** Only an amount that was raised can break the limit. Where it does, the journey explains that. */
  private isWithinLimit(...names: readonly AmountName[]): boolean {
    const { rbpDisabled, rbpLimitType, maxAmount, originals, answers } = this.viewModel.values
    const most = maxAmount!
    // An amount that isn't asked for counts as 0. With a limit of 100, an order of 25 can go up to
    // 100, while one of 120 can stay at 120 but not reach 120.01.
    const isRaised = (name: AmountName) => (answers[name] ?? 0) > Math.max(most, originals[name])
    // When limits are not explained, the checks from `range` stop such an amount with a message,
    // so it passes here.
    if (rbpDisabled || !names.some(isRaised)) return true
    // The marker for the usual limit is turned into null, so listeners don't need to know -1.
    this.fire('explainLimit', rbpLimitType === USUAL_LIMIT ? null : rbpLimitType, most)
    return false
  }
}

/** A standing order, in which the member changes what they like. */
export const AmendStandingOrder = screen({
  name: 'Quillmarsh.view.Payments.ManagePayment.AmendStandingOrder',
  base: AutoScrollContainer,
  model: AmendStandingOrderViewModel,
  controller: AmendStandingOrderViewController,
  reportsFailedChecks: true,
  titlebar: { title: 'Amend Standing Order', leftBtn: 'backorcancel' },
  // The form opens up in steps: the tick box appears once no line is being edited and a final date
  // that is asked for is filled in, and the save button appears once the box is ticked.
  // `confirmation` is the name under which showButton finds the buttons.
  items: () => [
    Page.create({
      items: [
        RowGroup.create({ binder: { rowItems: '{summary}' } }),
        WhiteBackgroundPanel.create({ roundCorners: true, items: linesOf(AmendStandingOrderViewModel) }),
        Checkbox.create({
          labelText: content('BACT0391'),
          screenReaderText: `${contentText('BACT0391')} ${CONFIRM}`,
          binder: { checked: '{preConfirmed}', hidden: '{!canConfirm}' },
          vcListeners: { change: 'showButton' },
        }),
        Actions.create({
          reference: 'confirmation',
          binder: { hidden: '{!preConfirmed}' },
          items: [
            BasicMessage.create({ message: content('BAMSG0639') }),
            PrimaryButton.create({ titleText: 'Save changes', handler: 'save' }),
          ],
        }),
      ],
    }),
  ],
})
