/*
 * Shows one upcoming payment and offers to cancel it or, for a standing order, to amend it. The
 * screen's state is the payment and a flag for a cancellation already asked for; headings, rows
 * and notices are computed from these through the payment's kind. One layout therefore serves all
 * kinds, with bindings hiding what doesn't apply. The buttons do no work here, as the controller
 * only forwards their two events.
 */
import { PrimaryButton, RedSecondaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { shownAndSpoken } from '#ccl/spoken'
import { content, contentText } from '#framework/cms'
import { exitAndLaunch } from '#framework/formatters/links'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { lines } from '#rows/table'
import { flag, value } from '#screen/fields'
import { html } from '#screen/markup'
import { arrangementOf, kindOf, type UpcomingPayment } from './kinds'

/**
 * `kind` comes first because the heading, rows, notice and offer of a call are derived from it.
 * Without a payment it is null, which leaves an empty heading and no rows. A missing name leaves
 * just "Direct debit", without " to ". A call is offered for kinds without a notice, until a
 * cancellation is pending.
 */
class PaymentDetailsViewModel extends model({
  paymentDetails: value<UpcomingPayment>(),
  /** The member has asked for it already. */
  cancellationPending: flag(false),
})
  .computed('kind', ({ paymentDetails }) => paymentDetails && kindOf(paymentDetails))
  .computed('heading', ({ kind, paymentDetails }) => [kind?.heading, paymentDetails?.Name].filter(Boolean).join(' to '))
  .computed('formattedPaymentDetails', ({ kind, paymentDetails }) => kind?.rows(paymentDetails!) ?? [])
  .computed('arrangement', ({ paymentDetails }) => arrangementOf(paymentDetails))
  .computed('notice', ({ kind }) => (kind?.notice ? content(kind.notice) : null))
  .computed('isCallOffered', (m) => m.kind !== null && !m.kind.notice && !m.cancellationPending) {}

/** Calls about a payment that has gone wrong are free to begin right here. */
function whomToCall() {
  // The number serves twice: as it is written for the eye and the screen reader, and stripped for
  // dialling.
  const number = contentText('BACT0508')
  // The tel link keeps only digits and a plus sign, so "0123 456-789" is dialled as 0123456789.
  return html`${content('BACT0507')} <a href="tel:${number.replace(/[^+\d]/g, '')}">${shownAndSpoken(number, exitAndLaunch(number, 'call'))}</a>`
}

/** One payment that is due to leave an account, with what can be done about it. */
export const PaymentDetails = screen({
  name: 'Quillmarsh.view.Payments.ManagePayment.PaymentDetails',
  base: AutoScrollContainer,
  model: PaymentDetailsViewModel,
  controller: forwards(['cancelPayment', 'amend']),
  titlebar: { leftBtn: 'back', binder: { title: '{kind.title}' } },
  // A function, so that the content and the number to call are looked up when the items are built
  // and not when the module loads. A null arrangement hides both its rows and the amend button.
  // The orange message takes the place of the cancel button; as its words speak of a Direct Debit,
  // cancellationPending must stay false for other kinds.
  items: () => [
    Page.create({
      items: [
        Html.create({
          tag: 'h1',
          binder: { html: '{heading}' },
        }),
        RowGroup.create({ itemTpl: lines.PaymentsColumns, binder: { rowItems: '{formattedPaymentDetails}' } }),
        RowGroup.create({
          titleText: 'Payment arrangement details',
          itemTpl: lines.PaymentsColumns,
          binder: { rowItems: '{arrangement}', hidden: '{!arrangement}' },
        }),
        BasicMessage.create({ binder: { message: '{notice}', hidden: '{!notice}' } }),
        BasicMessage.create({
          title: content('BACT0506'),
          message: whomToCall(),
          binder: { hidden: '{!isCallOffered}' },
        }),
        BasicMessage.create({
          variant: 'orange',
          title: "You've asked us to cancel this Direct Debit.",
          message:
            "It can take up to 1 working day for the changes to show here. To cancel a Direct Debit payment due today, you'll need to call us.",
          binder: { hidden: '{!cancellationPending}' },
        }),
        Actions.create({
          items: [
            PrimaryButton.create({
              titleText: 'Amend this standing order',
              handler: 'amend',
              binder: { hidden: '{!arrangement}' },
            }),
            RedSecondaryButton.create({
              handler: 'cancelPayment',
              binder: { titleText: '{kind.cancelText}', hidden: '{cancellationPending}' },
            }),
          ],
        }),
      ],
    }),
  ],
})
