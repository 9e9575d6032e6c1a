/*
 * Asks the questions about somebody new on behalf of a journey, which shows the screens while the
 * answers are kept in the payment that both share. Answering moves to another route, and the
 * method for that route reads its position back into a purpose or channel. Purpose comes before
 * channel, and both before the warning and the payee's details, since the later requests send them
 * along. The check of the details runs on the screen's own view model, where a changed field makes
 * a pending answer worthless.
 */
import { Reports } from '#analytics/reports'
import { Payments } from '#api/payments/payments'
import { CMS } from '#framework/cms'
import { Mask } from '#framework/external'
import { beginVisit, onThisRoute } from '#framework/visit'
import { PayeeType } from '#model/enums/payments'
import { ContentBundles } from '#shell/content-bundles'
import { AddPayee, checkOf } from './new-payee'
import { PartOfPaying } from './part-of-paying'
import { readCheck, reportOf, statusName } from './payee-check'
import { NEW_PAYEE } from './payment'
import {
  channelsFor,
  endOfScamCheck,
  FraudWarning,
  PaymentChannel,
  PaymentPurpose,
  ProtectFromFraud,
  purposes,
  reportOfAnswers,
  reportOfEnding,
  said,
  warningFor,
} from './scam-check'
import { afresh, go } from './steps'

/**
 * Keeps members from being robbed, for the journey that holds it: asks what a payment to somebody new is for, who gave them
 * the details, and whose account it is.
 */
export class NewPayeeQuestions extends PartOfPaying {
  showPurposes(): void {
    const { payment } = this
    // Worked out before the purpose is wiped below, as both the condition and the report read the
    // payment as it was left.
    const report = payment.purpose && reportOfEnding(payment, 'exit')
    // It may be the list of those paid before that has led here.
    Object.assign(payment, { kind: PayeeType.NewPayee, purpose: null, channel: null })
    this.journey.show(PaymentPurpose, { answers: purposes }, { report })
  }

  answerPurpose(key: string): void {
    const position = purposes.findIndex((purpose) => purpose.key === key)
    // The purpose itself is stored by showChannels, from the position in the route. For 'Own' that
    // step is left out, so it has to be stored here.
    if (key !== 'Own') return go(`paymentChannel/${position}`)
    this.payment.purpose = purposes[position]!
    go('fraudWarning/0')
  }

  showChannels(index: string): void {
    const { payment } = this
    const purpose = purposes[Number(index)]!
    // With a channel already chosen, this is a return from the warning and the earlier round is
    // reported; without one, the journey starts.
    const report = payment.channel
      ? reportOfEnding(payment, 'exit')
      : {
          'tpx.payment_journey.payment_reason': said(purpose).toLowerCase(),
          'tpx.payment_journey.journey_started': 'true',
        }
    // Channels differ by purpose, so an earlier choice can't be kept. Clearing it also makes the
    // next visit count as a start unless a warning was shown in between.
    Object.assign(payment, { purpose, channel: null })
    this.journey.show(PaymentChannel, { answers: channelsFor(purpose) }, { report })
  }

  answerChannel(key: string): void {
    go(`fraudWarning/${channelsFor(this.payment.purpose!).findIndex((channel) => channel.key === key)}`)
  }

  async showWarning(index: string): Promise<void> {
    const { payment } = this
    const purpose = payment.purpose!
    const channel = purpose.key === 'Own' ? null : channelsFor(purpose)[Number(index)]!
    // The texts have to be there before warningFor picks one. The channel is stored after the
    // wait, so a load that fails leaves the payment as it was.
    if (!CMS.FraudMessages) await onThisRoute(ContentBundles.needBundle('FraudMessages', true))
    payment.channel = channel
    const { title, body, isUsual } = warningFor(purpose, channel)
    const answers = [purpose, channel].flatMap((one) => (one ? said(one).toLowerCase().replace(/\s/g, '') : []))
    const page = ['payments:payormovemoney:scamcheck', ...answers, ...(isUsual ? ['scam_check_default_message'] : [])]
    this.journey.show(
      FraudWarning,
      { warningIcon: (channel ?? purpose).warningIcon, title, body },
      { pageName: page.join(':'), report: reportOfAnswers(payment) },
    )
  }

  /** The member has thought better of it. Nothing leads back to the payment. */
  stop(): void {
    const { payment } = this
    const { kind, from, purpose, channel } = payment
    payment.order = null
    // The answers are sent as worded to the member. The request runs in the background and its
    // failure is ignored, so stopping works without a reply.
    Payments.cancelPayment(kind!, from.AccountIndex, said(purpose), said(channel)).catch(() => {})
    go('protectfromfraud', afresh)
  }

  showStopped(): void {
    this.journey.show(ProtectFromFraud, {}, { report: endOfScamCheck(this.payment, 'exit') })
  }

  async showDetails(): Promise<void> {
    const { from, purpose, channel } = this.payment
    const { data } = await onThisRoute(Payments.newPayeeSelected(from.AccountIndex, said(purpose), said(channel)))
    Reports.startProcess(NEW_PAYEE)
    const { viewModel } = this.journey.show(AddPayee, { CoPEnabled: data?.CoPEnabled ?? true })
    // Who comes back waits for no answer any more.
    if (viewModel.values.spinner) viewModel.set('check', null)
  }

  /** What the bank says holds only for the details that it was asked about, and whatever it was asked last counts. */
  async checkDetails(view: InstanceType<typeof AddPayee>): Promise<void> {
    const { viewModel } = view
    // One visit covers both the answer and the notice of a second try, so the two are held to the
    // same condition.
    const arrived = beginVisit(view)
    // Null as soon as a result is set or a changed detail drops the check.
    const isAwaited = () => viewModel.values.spinner !== null
    const askedAgain = async () => {
      // There is nothing to wait for here; the empty promise just passes the notice through the
      // visit before the view model is touched.
      await arrived(Promise.resolve())
      if (isAwaited()) viewModel.set('check', 'retrying')
    }
    viewModel.set('check', 'asking')
    try {
      const result = await arrived(Payments.checkPayeeDetails(checkOf(viewModel.values), askedAgain))
      // The member changed a detail meanwhile, so the verdict would describe another payee.
      if (!isAwaited()) return
      viewModel.set('check', readCheck(result))
      const name = statusName(result.Status)
      view.setTrackStatePageName(`payments:payormovemoney:addpayee:${name}`)
      Reports.trackState(view, reportOf(result))
    } finally {
      // Reached with the check still pending when the request failed. Without this the spinner
      // would stay and no button would return.
      if (isAwaited()) viewModel.set('check', null)
      Mask.hideMask()
    }
  }
}
