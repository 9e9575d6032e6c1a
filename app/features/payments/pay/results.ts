/*
 * Turns a receipt into labelled rows and declares the screens for a payment that has succeeded or
 * been refused. A receipt runs through linesOf, which builds the rows and drops the empty ones,
 * and then through line, which draws each of them. Success computes its rows, its savings goal and
 * its title from the one receipt in its model, so that receipt is all it has to be given. The two
 * refusal screens share a layout and differ in name, model and the actions that their controllers
 * forward; what follows a tap is decided by whoever listens to them.
 */
import './results.css'
import { RatingPrompt } from '#analytics/rating-prompt'
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer, DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass } from '#ccl/icons'
import { createTag } from '#ccl/images'
import { type Cells, captioned, row, sentence } from '#ccl/markup/row'
import { accessiblePaymentAmount, amount } from '#framework/formatters/amounts'
import { accessibleDateOrToday, dateOrToday } from '#framework/formatters/dates'
import {
  accessibleAccountNumber,
  accessibleReferenceNumber,
  whitespaceNumberSeparator,
} from '#framework/formatters/identifiers'
import { MessageViewModel } from '#framework/message'
import { screen, TabIndex } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { messageItems } from '#messages/message-layout'
import { FeedbackJourney } from '#model/enums/feedback'
import { flag, value } from '#screen/fields'
import { html } from '#screen/markup'
import type { Receipt } from './order'

/**
 * One row before it is drawn. The label and the spoken text are kept apart from the cells, because
 * the spoken text is put together from accessible forms of the same values and not read off the
 * row.
 */
interface Line extends Cells {
  label: string
  spoken: string
}

/** The lines of a receipt, or of what is about to become one. Without a title, one is left out. */
export function linesOf(receipt: Partial<Receipt>): { data: Line }[] {
  // Each field may be missing here, as the receipt is partial. The lines are built all the same
  // and sorted out at the end, so nothing before that may rely on a value being there.
  const { fromName, fromNumber, toName, toNumber, toSubName, toReference, date, reference } = receipt
  // For a line whose title is read out as it stands. With no title the spoken text would end in
  // "null", but such a line never leaves linesOf, since the filter at its end drops it.
  const plain = (label: string, title: string | null = null): Line => ({ label, title, spoken: `${label} ${title}` })
  // The order here is the order on the screen. A payee without a name moves up a place: with
  // toName null and toNumber "12345678", the number becomes the title and the detail stays empty,
  // so it isn't shown twice.
  const lines: Line[] = [
    {
      label: 'From',
      title: fromName,
      detail: fromNumber,
      spoken: sentence('From', fromName, accessibleAccountNumber(fromNumber)),
    },
    {
      label: 'To',
      title: toName ?? toNumber,
      detail: toName && toNumber,
      figure: toSubName,
      cls: 'ccl-row-payee',
      note: toReference,
      spoken: sentence(
        'To',
        toName,
        accessibleAccountNumber(toNumber),
        whitespaceNumberSeparator(toSubName),
        accessibleReferenceNumber(toReference),
      ),
    },
    {
      label: 'Amount',
      title: amount(receipt.amount),
      cls: 'receipt-amount',
      spoken: sentence('Amount', accessiblePaymentAmount(receipt.amount)),
    },
    {
      label: 'Payment date',
      title: date && dateOrToday(date),
      spoken: sentence('Payment date', accessibleDateOrToday(date)),
    },
    plain('First payment date', receipt.regPayFirstPaymentDate),
    plain('Paid every', receipt.regPayFrequency),
    plain('Paid until', receipt.paidUntil),
    { label: 'Reference', title: reference, spoken: accessibleReferenceNumber(reference) },
  ]
  // The title alone decides whether a line stays: null, undefined and an empty string all drop it,
  // even where a detail or a spoken text was built. A one-off payment with no regular dates thus
  // loses "First payment date", "Paid every" and "Paid until". Each remaining line is wrapped in a
  // data property, the shape that linesOf promises its callers.
  return lines.filter(({ title }) => title).map((data) => ({ data }))
}

/**
 * Takes the label and the spoken text out of the line, so that row gets nothing but cells, and
 * hands both to captioned, which goes around the finished row.
 */
export const line = ({ label, spoken, ...cells }: Line) => captioned(label, row(cells), spoken)

/**
 * Exists to add the feedback prompt to Success; the screen's own actions come from forwards, which
 * takes this class as its base.
 */
class SuccessViewController extends ViewController {
  /**
   * The prompt hangs on the view being shown and not on the payment, so it is asked for again if
   * this runs a second time for the same receipt.
   */
  override onViewShown(): void {
    RatingPrompt.showFeedbackPrompt(FeedbackJourney.PaymentSuccess)
  }
}

/** The society has the payment, for today or for a later day. */
export const Success = screen({
  name: 'Quillmarsh.view.Payments.PayOrMoveMoney.Success',
  base: AutoScrollContainer,
  model: model({ receipt: value<Receipt>() })
    .computed('lines', ({ receipt }) => receipt && linesOf(receipt))
    .computed('goal', ({ receipt }) => {
      // Null where there is no message, and not an empty box with a trophy: the binder below hides
      // the sheet on exactly that.
      const message = receipt?.savingsGoalMessage
      return message ? html`${createTag('trophy', { width: '85px', height: '85px' })}<span>${message}</span>` : null
    })
    .computed('title', ({ receipt }) => (receipt?.regularPayment ? 'Set up Standing Order' : 'Pay Or Move Money')),
  controller: forwards(['managePayments', 'leave'], { base: SuccessViewController }),
  tabNavigation: { index: TabIndex.Payments, hideIfChild: true },
  titlebar: { leftBtn: 'closeifchild', binder: { title: '{title}' } },
  scrollTop: true,
  // The optional parts are always created and hidden by their binders while their value is empty.
  // A new optional part needs both bindings, one for its content and one for hidden.
  items: () => [
    Page.create({
      items: [
        Html.create({
          cls: 'receipt-heading',
          html: html`<span class="ccl-picture-circle ccl-icon-positive-positive">${getIconWithClass('icon_information_success')}</span>`,
        }),
        Html.create({ tag: 'h1', cls: 'receipt-heading', binder: { html: '{receipt.message}' } }),
        Html.create({ cls: 'ccl-sheet receipt-goal', binder: { html: '{goal}', hidden: '{!goal}' } }),
        RowGroup.create({ itemTpl: line, binder: { rowItems: '{lines}' } }),
        BasicMessage.create({
          variant: 'yellow',
          role: 'text',
          binder: { message: '{receipt.warning}', hidden: '{!receipt.warning}' },
        }),
        BasicMessage.create({
          role: 'text',
          binder: { message: '{receipt.info}', hidden: '{!receipt.info}' },
        }),
        Actions.create({
          binder: { hidden: '{!receipt.regularPayment}' },
          items: [
            PrimaryButton.create({ titleText: 'Manage payments', handler: 'managePayments' }),
            SecondaryButton.create({ titleText: 'Back to accounts', handler: 'leave' }),
          ],
        }),
      ],
    }),
  ],
})

/** What the society says to a payment that it hasn't carried out, as a message of the catalogue. */
const reject = {
  base: DynamicDockingContainer,
  titlebar: { hidden: true },
  items: messageItems,
}

/** The member may go on in spite of it. */
export const SoftReject = screen({
  ...reject,
  name: 'Quillmarsh.view.Payments.SoftReject',
  model: MessageViewModel.with({
    /** It is the payee's changed reference that the society has its doubts about. */
    forAmendPayeeReference: flag(false),
  }),
  controller: forwards(['goOn', 'giveUp']),
})

/**
 * Offers one way out, where SoftReject offers two: a hard refusal has nothing that the member
 * could still agree to.
 */
export const HardReject = screen({
  ...reject,
  name: 'Quillmarsh.view.Payments.HardReject',
  model: MessageViewModel,
  controller: forwards(['leave']),
})
