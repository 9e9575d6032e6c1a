/*
 * Lets a member fill in a payment, a transfer or a standing order on one sheet and confirm it.
 * Everything starts from `terms`, which the choice of a destination puts into the model together
 * with amount and reference: limits, days, warnings and the rows that are asked are derived from
 * it. Once the answers are complete, `isReady` brings the ticks, and the ticks bring
 * `showConfirm`, on which the closing messages and the last button depend. The controller opens
 * and closes the amount, sends reports and fires events about limits, while changing source or
 * destination and confirming are passed on to whoever holds the screen.
 */
import './payment-form.css'
import { Reports } from '#analytics/reports'
import { LinkButton, PrimaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { FormRow } from '#ccl/component/form/form-row'
import { choice, day, dropdown, own, words, yesNo } from '#ccl/component/form/inputs'
import { linesOf, questions, rowsOf } from '#ccl/component/form/questions'
import { AmountField } from '#ccl/component/input/amount-field'
import { Checkbox } from '#ccl/component/input/checkbox'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { TemplateButton } from '#ccl/component/list/template-button'
import { Keyboard } from '#ccl/external'
import { RcaWarning } from '#ccl/markup/figures'
import { PaymentSummaryItem } from '#ccl/markup/payments'
import { content, contentText } from '#framework/cms'
import { paymentFrequency } from '#framework/formatters/accounts'
import { amount as written } from '#framework/formatters/amounts'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import { showInvalid } from '#messages/invalid'
import { PaidUntilOption, PayeeProductType, PayeeType } from '#model/enums/payments'
import { isCurrentAccount } from '#rules/accounts'
import { lastPaymentDates, regularPaymentDates, singlePaymentDates } from '#rules/dates'
import { entryChecks, referencePatterns } from '#rules/input'
import { paymentFrequencies } from '#rules/payment-frequencies'
import { canPayRegularly } from '#rules/payments'
import { cleanMarkup } from '#screen/clean-markup'
import { value } from '#screen/fields'
import { textOf } from '#screen/markup'
import { formTitlebar, fromSummary } from './choices'
import { destinations } from './destinations'
import { type Entries, whatHappens } from './order'
import { PROCESS } from './payment'
import type { Terms } from './terms'

/** What an amount can be. One above the limit is let through where a screen of its own explains that. */
const amountRange = (m: { terms: Terms | null }) => {
  // Without terms both bounds count as 0, so a text can be made even then. Where limit screens
  // exist the upper bound is left out of the wording, because an amount above it isn't refused by
  // the checks.
  const { least = 0, most = 0, hasLimitScreens = false } = m.terms ?? {}
  const [from, to] = [least, most].map((pounds) => written(pounds, false, false, null, true)) as [string, string]
  return hasLimitScreens
    ? `Please enter a valid amount greater than or equal to ${from}`
    : fill('BAMSG0286', { 0: from, 1: to })
}

/**
 * The limit itself may still be paid: with limit screens and a `most` of 250, 250 passes and
 * 250.01 is too much. Without limit screens this is false for whatever amount, since the field's
 * own upper check refuses it there.
 */
const isTooMuch = ({ terms, amount }: { terms: Terms | null; amount: number | null }) =>
  Boolean(terms?.hasLimitScreens && amount !== null && amount > terms.most)

/** What the phone's picker says of a day that can't be had. */
const refusals = () => ({
  title: contentText('BAMSG0413'),
  date: contentText('BAMSG0414'),
  firstDate: contentText('BAMSG0629'),
  lastDate: contentText('BAMSG0630'),
})

/**
 * Gives binding texts, not messages: `refusedDay('date')` yields '{refusals.date}', which is
 * looked up in the model's computed `refusals`. A name must therefore be a key of what `refusals`
 * returns. A day too early and a day too late get the same words.
 */
const refusedDay = (name: keyof ReturnType<typeof refusals>) => ({
  minDateValidationTitle: '{refusals.title}',
  maxDateValidationTitle: '{refusals.title}',
  minDateValidationMessage: `{refusals.${name}}`,
  maxDateValidationMessage: `{refusals.${name}}`,
})

/**
 * Midnight at the start of the day, in the phone's own time zone. `messageFor` relies on this:
 * such a date already lies in the past and so isn't taken for a later payment.
 */
const today = () => new Date(new Date().setHours(0, 0, 0, 0))
/**
 * Hour 24 rolls over to the next midnight, also across the end of a month: on 31 January this
 * gives 1 February, 00:00.
 */
const tomorrow = () => new Date(new Date().setHours(24, 0, 0, 0))

/** For the ear: once or regularly, and until when. */
const repetition = [
  ['Select to make this a Standing Order', 'You have selected to make this a Standing Order'],
  ['Select not to make this a Standing Order', 'You have selected not to make this a Standing Order'],
] as const
/**
 * The pairs follow the order of the choices in `ends`, 'Further notice' before 'Select date'.
 * Within a pair the first text offers the choice and the second says that it has been made.
 */
const endings = [
  [
    'Select not to indicate the final payment date for this Standing Order',
    'You have selected not to indicate the final payment date for this Standing Order',
  ],
  [
    'Select to indicate the final payment date for this Standing Order',
    'You have selected to indicate the final payment date for this Standing Order',
  ],
] as const

/**
 * Read once, when the module loads, and used by the two format checks of the reference.
 */
const { allowedCharactersOnly, disallowedStrings } = referencePatterns()

/** What a screen reader says of the ticks: that they are all there is between the member and the last button. */
const ONLY_THEN =
  " Please note you won't be able to continue with this transaction unless you confirm the details are correct.Once this box is ticked, a continue button will appear at the bottom of the screen"

/**
 * The values computed before the questions are there for the rows to use: the amount's checks name
 * `least` and `most`, and the date pickers bind to `days` and `refusals`. Those computed after
 * them build on one another: `isReady` leads to `isJisaOrCTF`, both lead to `showConfirm`, and
 * from that come the messages. Renaming one means changing the binding strings of the screen as
 * well.
 */
class PaymentFormViewModel extends questions(
  model({ terms: value<Terms>() })
    .computed('least', ({ terms }) => terms?.least ?? null)
    .computed('most', ({ terms }) => terms?.most ?? null)
    .computed('refusals', refusals)
    .computed('days', ({ terms }) => terms && { single: singlePaymentDates(), first: regularPaymentDates() }),
  {
    amount: {
      input: own<number>(() =>
        AmountField.create({
          reference: 'amount',
          errorRef: { field: 'amount' },
          defaultValidations: [],
          binder: { value: '{amount}' },
          vcListeners: { enter: 'confirmAmount' },
        }),
      ),
      label: 'Amount',
      // Only this kind of payee has its upper limit told beforehand.
      hint: ({ terms }) => terms?.kind === PayeeType.PayM && fill('BACT0326', { 0: terms.most }),
      // Of all that can be wrong with an amount, the member reads one thing.
      optional: null,
      checks: [
        ...entryChecks('amount', { mandatory: true, dataType: 'Amount' }),
        {
          type: 'greaterOrEquals',
          minValueField: 'least',
          message: amountRange,
          // A negative amount isn't measured against the lower bound. An empty one counts as 0
          // here, so the condition holds for it. With a `least` of 1, an amount of 0.50 is refused
          // by this check, while -5 passes it by.
          onlyIf: ({ amount }) => (amount ?? 0) >= 0,
        },
        {
          type: 'lessOrEquals',
          maxValueField: 'most',
          message: amountRange,
          // The counterpart of `isTooMuch`: where limit screens exist, this check stands back and
          // `confirmAmount` stops the amount instead. If the two conditions drift apart, an amount
          // above the limit is either let through or refused without its explanation.
          onlyIf: ({ terms }) => !terms?.hasLimitScreens,
        },
      ],
      // A valid number alone doesn't settle the amount. It counts as answered once the editing
      // flag is off, which `confirmAmount` sees to after its checks, or the code that fills the
      // form with an amount that passes them.
      answered: (m) => !m.editing.amount,
    },
    reference: {
      input: words({
        maxLength: 18,
        nextButton: true,
        editScreenReaderText: ' Edit. Select to change your payment reference',
      }),
      label: 'Payment reference',
      // This row and `repeats` look at each other. A standing order can be asked for while the
      // reference is still the payee's own, and once it is chosen this row goes away, so the
      // reference can't be altered underneath it.
      when: ({ terms, repeats }) => terms?.canEditReference && !repeats,
      optional: null,
      checks: [
        { type: 'presence', message: 'Reference is required', onlyIf: ({ terms }) => Boolean(terms?.reference) },
        { type: 'format', matcher: allowedCharactersOnly, message: 'Reference contains invalid characters' },
        { type: 'format', matcher: disallowedStrings, message: 'This reference is not allowed' },
      ],
      // What the payee has had so far will do, whatever it looks like. The row takes nothing else that won't.
      answered: (m) => !m.editing.reference,
    },
    repeats: {
      input: yesNo({}, repetition),
      label: 'Standing order',
      starts: false,
      // An order goes out under the payee's own reference.
      when: ({ terms, reference }) =>
        terms?.canRepeat &&
        isCurrentAccount(terms.from) &&
        canPayRegularly(terms.kind) &&
        (!terms.canEditReference || (reference ?? '') === terms.reference),
    },
    date: {
      input: day({
        dateOrToday: true,
        binder: { minDate: '{days.single.minDate}', maxDate: '{days.single.maxDate}', ...refusedDay('date') },
      }),
      label: 'Payment date',
      starts: today,
      // For single payments to a kind of destination that takes a date. Answering yes to the
      // standing order swaps this row for `firstDate`, `every` and `ends`.
      when: ({ terms, repeats }) => terms && destinations[terms.kind].isDated && !repeats,
    },
    firstDate: {
      input: day({
        dateOrToday: true,
        placeholderText: 'Select date',
        binder: { minDate: '{days.first.minDate}', maxDate: '{days.first.maxDate}', ...refusedDay('firstDate') },
      }),
      label: 'First payment date',
      note: () => content('BACT0719'),
      starts: tomorrow,
      when: ({ repeats }) => repeats,
    },
    every: {
      input: dropdown(paymentFrequencies.map(paymentFrequency), { placeholderText: 'Please select' }),
      label: 'Paid every',
      when: ({ repeats }) => repeats,
    },
    ends: {
      input: choice(['Further notice', 'Select date'], { vcListeners: { change: 'askForFirstDate' } }, endings),
      label: 'Payment will be made until',
      starts: PaidUntilOption.FurtherNotice,
      when: ({ repeats }) => repeats,
    },
    lastDate: {
      input: day({
        placeholderText: 'Select date',
        binder: { minDate: '{lastDays.minDate}', maxDate: '{lastDays.maxDate}', ...refusedDay('lastDate') },
      }),
      label: 'Final payment date',
      note: () => content('BACT1154'),
      // The days on offer are worked out from the first payment, so without `firstDate` there
      // would be no range to choose from. `askForFirstDate` tells the member so.
      when: ({ repeats, ends, firstDate }) => repeats && ends === PaidUntilOption.SpecificDate && firstDate,
    },
  },
)
  .computed('lastDays', ({ firstDate }) => firstDate && lastPaymentDates(firstDate))
  .computed('isTyping', (m) => !m.terms || Boolean(m.editing.amount))
  .computed('amountLine', (m) =>
    m.isTyping ? null : { label: 'Amount', value: written(m.amount), extraScreenReaderText: 'Edit' },
  )
  .computed('fixedReference', ({ terms, asked, isTyping }) =>
    isTyping || asked.reference || terms?.kind !== PayeeType.ExistingPayee ? null : terms.reference || null,
  )
  .computed('isReady', ({ isComplete, answers, asked }) => {
    // These three can be asked and still hold null, so each that is asked must have a value
    // besides. A single payment asks none of them and `isComplete` decides alone; a standing order
    // until further notice needs `firstDate` and `every`; one with an end needs `lastDate` too.
    const needed = ['firstDate', 'every', 'lastDate'] as const
    return isComplete && needed.every((name) => !asked[name] || answers[name] !== null)
  })
  // The member confirms the details as they finally stand.
  .until('preConfirmed', ({ terms, answers }) => [terms, ...Object.values(answers)])
  .until('jisaOrCTFPreConfirmed', ({ terms, answers }) => [terms, ...Object.values(answers)])
  .computed('isJisaOrCTF', ({ isReady, terms }) => isReady && Boolean(terms?.product))
  .computed('jisaOrCTFText', ({ isJisaOrCTF, terms }) =>
    isJisaOrCTF ? content(terms?.product === PayeeProductType.JISA ? 'BACT0863' : 'BACT0864') : null,
  )
  .computed('confirmationScreenReaderText', (m) =>
    [contentText('BACT0391'), m.isJisaOrCTF ? contentText('BACT0866') : ONLY_THEN].join(''),
  )
  .computed('confirmationScreenReaderJisaOrCTF', ({ jisaOrCTFText }) =>
    jisaOrCTFText ? `${textOf(jisaOrCTFText)}${contentText('BACT0865')}` : null,
  )
  .computed('warning', ({ isReady, terms }) => (isReady && terms?.warning) || null)
  .computed('showConfirm', (m) => m.isReady && m.preConfirmed && (!m.isJisaOrCTF || m.jisaOrCTFPreConfirmed))
  .computed('preConfirmationMessage', ({ showConfirm, terms, answers }) =>
    showConfirm && terms ? cleanMarkup(messageFor(terms, answers)) : null,
  )
  .computed('whatHappens', ({ showConfirm, terms, answers }) =>
    showConfirm && terms ? whatHappens(terms, answers) : null,
  )
  .computed('showRcaWarning', ({ terms, showConfirm }) => Boolean(showConfirm && terms?.mayNeedCardReader))
  .computed('isToLinked', ({ terms, showConfirm }) => showConfirm && terms?.kind === PayeeType.NominatedAccount)
  .computed('confirmButtonText', ({ terms, answers }) => {
    // The first case that fits wins: a standing order keeps its own wording even where
    // `needsFinalCheck` is set. Without terms there is no kind to look up, hence the empty text.
    if (!terms) return ''
    if (answers.repeats) return 'Set up standing order'
    return terms.needsFinalCheck ? 'Continue' : destinations[terms.kind].button
  }) {}

/** What the society says about when the money arrives. */
function messageFor(terms: Terms, { repeats, date, amount }: Entries): string {
  // Settled before the others, so for a standing order neither the single date nor the size of the
  // amount plays a part.
  if (repeats) return terms.whenRegular
  // Compared with this very moment: today's midnight has passed and falls through to the cases
  // below, tomorrow's is still to come and counts as later.
  if (date && date > new Date()) return terms.whenLater
  // Null means that no such limit applies. The limit itself still goes the faster way: with 1000,
  // an amount of 1000 gives `whenNow` and 1000.01 gives `whenByChaps`.
  const isByChaps = terms.fasterPaymentLimit !== null && (amount ?? 0) > terms.fasterPaymentLimit
  return isByChaps ? terms.whenByChaps : terms.whenNow
}

/**
 * The order of the two matters to listeners, who get them as separate arguments from `tellLimit`.
 */
type LimitEvent = [reason: number | null, most: number]

/**
 * Both events carry the same values and differ in their cause: `explainLimit` follows an amount
 * that was too high, `checkLimit` a tap on the link.
 */
interface PaymentFormEvents {
  explainLimit: LimitEvent
  checkLimit: LimitEvent
}

/**
 * The screen calls most of these methods by name, through its `handler` and `vcListeners` strings,
 * so a method can't be renamed here alone. 'changeSource', 'changeDestination' and 'confirm' have
 * no method because `forwards` passes them on.
 */
class PaymentFormViewController extends ViewController<PaymentFormViewModel, PaymentFormEvents> {
  override onViewShown(): void {
    // After the screen has come to rest: before that, the phone's keyboard would push it aside.
    if (this.viewModel.values.isTyping) this.view.after(250, () => this.typeAmount())
  }

  /**
   * Gets the names of what has changed, and checks them first so that a report or a scroll follows
   * the change itself and not every later one.
   */
  override onViewModelChanged(names: readonly string[]): void {
    const { values } = this.viewModel
    if (names.includes('repeats')) {
      Reports.updateProcessData(PROCESS, {
        'tpx.qmx_servicing.qmx_payment_frequency': values.repeats ? 'Regular' : 'Single',
      })
    }
    // The block is hidden until `showConfirm` holds, so scrolling is put off until the current
    // work is done. 'nearest' moves the page no further than needed, and not at all if the block
    // is in sight.
    if (names.includes('showConfirm') && values.showConfirm) {
      // What the last tick has brought may lie below the edge.
      this.view.after(0, () => this.lookupReference('confirmation')?.element.scrollIntoView({ block: 'nearest' }))
    }
    // Reported as the ticks come up, not when they are set; `reportConfirmed` does that. A form
    // that becomes ready before the view is painted isn't reported.
    const asksToConfirm = names.includes('isReady') && values.isReady && !values.preConfirmed
    if (asksToConfirm && this.view.painted) this.report('pre-confirm details')
  }

  private report(subState: string): void {
    Reports.setSubState([subState])
    Reports.trackState(this.view)
  }

  // The amount

  private typeAmount(): void {
    ;(this.lookupReference('amount') as AmountField).focus()
    // Focus given by code doesn't bring up the keyboard in every web view, so it is asked for as
    // well.
    Keyboard.show()
  }

  /** Where a standing order was begun, that begins anew. */
  editAmount(): void {
    // The other editing flags are kept by the spread. `firstDate` is emptied, not put back to
    // tomorrow, and `isReady` waits for a value if it is asked for again. Terms, reference and
    // single date stay as they are.
    const { editing } = this.viewModel.values
    this.viewModel.applyData({
      editing: { ...editing, amount: true },
      repeats: false,
      firstDate: null,
      every: null,
      ends: PaidUntilOption.FurtherNotice,
      lastDate: null,
    })
    this.typeAmount()
  }

  /**
   * Reached by the Next button and by Enter. With limit screens, a `least` of 1 and a `most` of
   * 250, 0.50 ends at the validation, 300 passes it but fires `explainLimit` and leaves the field
   * open, and 100 closes the field so that the sheet goes on.
   */
  confirmAmount(): void {
    if (this.viewModel.validate('amount').length) return
    if (isTooMuch(this.viewModel.values)) return this.tellLimit('explainLimit')
    this.viewModel.set('editing', { ...this.viewModel.values.editing, amount: false })
  }

  checkLimit(): void {
    this.tellLimit('checkLimit')
  }

  /**
   * Terms must be there. Both ways in see to it: `isTooMuch` is false without them, and the link
   * for `checkLimit` is hidden unless they have limit screens.
   */
  private tellLimit(wish: 'explainLimit' | 'checkLimit'): void {
    const { limitReason, most } = this.viewModel.values.terms!
    this.fire(wish, limitReason, most)
  }

  // The rest

  askForFirstDate(_bar: unknown, chosen: number): void {
    // The choice is compared with `PaidUntilOption`, so the choices of `ends` must keep to the
    // order of its values. The first date can be missing after `editAmount` has emptied it.
    // Validating marks the field, and the message needs no step after it, hence the empty
    // callback.
    const { firstDate } = this.viewModel.values
    if (chosen !== PaidUntilOption.SpecificDate || firstDate) return
    this.viewModel.validate('firstDate')
    showInvalid(content('BAMSG0631'), () => {})
  }

  /** The tick follows the tap. */
  reportConfirmed(_box: unknown, isTicked: boolean): void {
    // Taking the tick away isn't reported, but setting it again is reported anew.
    if (!isTicked) return
    const { repeats, terms } = this.viewModel.values
    this.report('confirm details')
    if (repeats) Reports.trackState('Payments.PayOrMoveMoney.StandingOrder.Confirmed')
    if (terms?.mayNeedCardReader) {
      Reports.updateProcessData(PROCESS, { 'tpx.qmx_servicing.qmx_servicing_authentication_status': 'yes' })
    }
  }

  /**
   * The product is part of the tracked name: a standing order to a JISA gives
   * 'Payments.Payormovemoney.Standingorder.jisa maturity condition accepted'. Whatever isn't a
   * JISA counts as 'ctf', as it does in `jisaOrCTFText`, so a third product would need both places
   * changed.
   */
  reportMaturityAccepted(_box: unknown, isTicked: boolean): void {
    if (!isTicked) return
    const { repeats, terms } = this.viewModel.values
    const page = repeats ? 'Standingorder' : 'Singlepaymentortransfer'
    const product = terms?.product === PayeeProductType.JISA ? 'jisa' : 'ctf'
    Reports.trackState(`Payments.Payormovemoney.${page}.${product} maturity condition accepted`)
  }
}

const line = { cls: 'ccl-item' }

/** A payment or transfer, written down like a receipt: one thing after the other, and each can be changed. */
export const SinglePaymentOrTransfer = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.SinglePaymentOrTransfer',
  base: AutoScrollContainer,
  model: PaymentFormViewModel,
  controller: forwards(['changeSource', 'changeDestination', 'confirm'], { base: PaymentFormViewController }),
  titlebar: formTitlebar,
  // The blocks stand in the order in which the model brings them up: parties and amount, then the
  // further rows, the ticks, the messages and the last button. They are hidden by bindings, where
  // '{!name}' hides a block as long as that value is empty or false.
  items: () => [
    Page.create({
      items: [
        WhiteBackgroundPanel.create({
          cls: 'payment-sheet',
          roundCorners: true,
          items: [
            TemplateButton.create({
              ...line,
              tpl: ({ from }: Terms) => fromSummary(from),
              handler: 'changeSource',
              binder: { data: '{terms}' },
            }),
            TemplateButton.create({
              ...line,
              // Each kind of payee needs an entry in `destinations`: this line, the `date` row and
              // the text of the last button look it up without a fallback.
              tpl: (terms: Terms) => destinations[terms.kind].summary(terms),
              handler: 'changeDestination',
              binder: { data: '{terms}' },
            }),
            TemplateButton.create({
              cls: 'ccl-item payment-amount-line',
              tpl: PaymentSummaryItem,
              handler: 'editAmount',
              binder: { data: '{amountLine}', hidden: '{!amountLine}' },
            }),
            ...linesOf(PaymentFormViewModel, 'reference'),
            FormRow.create({
              label: 'Payment reference',
              binder: { hidden: '{!fixedReference}', note: '{terms.fixedReferenceReason}' },
              items: [
                Html.create({ tag: 'strong', cls: 'payment-fixed-reference', binder: { html: '{fixedReference}' } }),
              ],
            }),
          ],
        }),
        Group.create({
          cls: 'ccl-group payment-amount',
          binder: { hidden: '{!isTyping}' },
          items: [
            ...rowsOf(PaymentFormViewModel, 'amount'),
            LinkButton.create({
              titleText: 'Check the limit for this payment request',
              centered: true,
              handler: 'checkLimit',
              binder: { hidden: '{!terms.hasLimitScreens}' },
            }),
            Actions.create({
              items: [PrimaryButton.create({ titleText: 'Next', maskOnTap: false, handler: 'confirmAmount' })],
            }),
          ],
        }),
        WhiteBackgroundPanel.create({
          roundCorners: true,
          items: linesOf(PaymentFormViewModel, 'repeats', 'date', 'firstDate', 'every', 'ends', 'lastDate'),
        }),
        BasicMessage.create({
          variant: 'orange',
          showIcon: false,
          role: 'text',
          binder: { message: '{warning}', hidden: '{!warning}' },
        }),
        Checkbox.create({
          labelText: content('BACT0391'),
          binder: {
            checked: '{preConfirmed}',
            hidden: '{!isReady}',
            screenReaderText: '{confirmationScreenReaderText}',
          },
          vcListeners: { change: 'reportConfirmed' },
        }),
        Checkbox.create({
          binder: {
            labelText: '{jisaOrCTFText}',
            screenReaderText: '{confirmationScreenReaderJisaOrCTF}',
            checked: '{jisaOrCTFPreConfirmed}',
            hidden: '{!isJisaOrCTF}',
          },
          vcListeners: { change: 'reportMaturityAccepted' },
        }),
        Html.create({ html: RcaWarning(content('BACT1084')), binder: { hidden: '{!showRcaWarning}' } }),
        BasicMessage.create({
          binder: { message: '{preConfirmationMessage}', hidden: '{!preConfirmationMessage}' },
        }),
        BasicMessage.create({
          title: content('BACT0951'),
          message: content('BACT0952'),
          binder: { hidden: '{!isToLinked}' },
        }),
        Actions.create({
          reference: 'confirmation',
          binder: { hidden: '{!showConfirm}' },
          items: [
            Html.create({ cls: 'ccl-text-body-small', binder: { html: '{whatHappens}' } }),
            PrimaryButton.create({ handler: 'confirm', binder: { titleText: '{confirmButtonText}' } }),
          ],
        }),
      ],
    }),
  ],
})
