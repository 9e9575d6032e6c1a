/*
 * Leads a member through paying somebody new: purpose, channel, warning, then the payee's details,
 * a check of the name and the submission. The steps share one payment object that earlier steps
 * fill and later ones read, so their order matters; the routes carry positions in the lists of
 * purposes and channels. Stopping at a warning cancels the payment and ends at a screen that leads
 * back to the accounts. Submission ends in a new payee, a known one chosen at once, or a question
 * about a near match.
 */
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { Payments } from '#api/payments/payments'
import { CMS } from '#framework/cms'
import { Mask } from '#framework/external'
import { Navigation } from '#framework/navigation'
import { onThisRoute } from '#framework/visit'
import { dialNumber, PhoneNumbers } from '#messages/telephone'
import { PayeeType } from '#model/enums/payments'
import { NewPayeeDetails } from '#model/payments/new-payee'
import type { ConfiguredLink } from '#phone/external'
import { ContentBundles } from '#shell/content-bundles'
import { openConfiguredLink } from '#shell/links'
import { signed } from '#shell/signed'
import { DestinationJourney } from './destination-journey'
import { AddPayee, checkOf, ExistingMandate, payeeOf } from './new-payee'
import { getConfirmationOfPayeeStatusName, readCheck, reportOf } from './payee-check'
import { byPhone } from './payment'
import { afresh, go, NEW_PAYEE, toAccounts } from './payment-journey'
import {
  channelsFor,
  FraudWarning,
  FrictionWarning,
  PaymentChannel,
  PaymentPurpose,
  ProtectFromFraud,
  purposes,
  said,
  TrustcallService,
  warningFor,
} from './scam-check'

/** Keeps members from being robbed: what the payment is for, who gave them the details, and whose account it is. */
export abstract class NewPayeeJourney extends DestinationJourney {
  override steps() {
    return {
      ...super.steps(),
      ...this.within({
        paymentPurpose: this.showPaymentPurpose,
        'paymentChannel/:index': this.showPaymentChannel,
        'fraudWarning/:index': this.showFraudWarning,
        trustcallservice: () => void this.show(TrustcallService),
        protectfromfraud: this.showProtectFromFraud,
        addPayee: this.showAddPayee,
        'mandateExists/:index': this.showMandateExists,
      }),
    }
  }

  override listeners() {
    // The listeners of the parent journey are registered here; without this call its screens would
    // go unheard.
    super.listeners()
    this.hears(PaymentPurpose, { answer: this.onPurposeAnswered })
    this.hears(PaymentChannel, {
      answer: (key) => {
        // The position counts within the channels of the chosen purpose, so it means nothing
        // without that purpose. The third channel in the list gives fraudWarning/2.
        const position = channelsFor(this.payment!.purpose!).findIndex((channel) => channel.key === key)
        go(`fraudWarning/${position}`)
      },
    })
    this.hears(FraudWarning, {
      goOn: () => go('addPayee'),
      stop: this.launchProtectFromFraud,
      talk: () => go('trustcallservice'),
    })
    this.hears(FrictionWarning, { stop: this.launchProtectFromFraud })
    this.hears(TrustcallService, {
      onMakeCall: () => {
        dialNumber(PhoneNumbers.Trustcall)
        reportTap('button', `call ${PhoneNumbers.Trustcall}`)
      },
      onClickMoreOnLink: () =>
        leaveFor('ScamProtection', 'inline link', 'more on our website about our trustcall service'),
      onVisitNearBranch: () => leaveFor('Branches', 'button', 'visit your nearest branch'),
      onContactUs: () => leaveFor('Accessibility', 'button', 'contact us via text relay and signvideo'),
    })
    this.hears(ProtectFromFraud, { leave: toAccounts })
    this.hears(AddPayee, {
      confirmPayeeDetails: this.onConfirmPayeeDetails,
      addPayeeContinue: this.onPayeeAdded,
      cancelAddPayee: () => this.leave(),
    })
    this.hears(ExistingMandate, { onTapUseExistingMandate: this.useExistingMandate })
  }

  showPaymentPurpose(): void {
    const payment = this.payment!
    // Taken before the reset below, because a purpose that is still there is what tells a return
    // from a first visit. A first visit reports nothing here.
    const report = payment.purpose && this.journeyData('exit')
    // It may be the list of those paid before that has led here.
    Object.assign(payment, { kind: PayeeType.NewPayee, purpose: null, channel: null })
    this.show(PaymentPurpose, { answers: purposes }, { report })
  }

  onPurposeAnswered(key: string): void {
    const position = purposes.findIndex((purpose) => purpose.key === key)
    // Any other key leaves the purpose unset until showPaymentChannel reads it from the route.
    // 'Own' skips that step, so its purpose is stored here, and the 0 merely fills the route:
    // showFraudWarning ignores the index for this purpose.
    if (key !== 'Own') return go(`paymentChannel/${position}`)
    this.payment!.purpose = purposes[position]!
    go('fraudWarning/0')
  }

  showPaymentChannel(index: string): void {
    const payment = this.payment!
    const purpose = purposes[Number(index)]!
    // A channel is left over when the member comes back from a warning, and then the earlier round
    // is reported as ended. Otherwise this counts as the start of the journey, with the chosen
    // reason in lower case. It has to be read before the channel is cleared.
    const report = payment.channel
      ? this.journeyData('exit')
      : {
          'tpx.payment_journey.payment_reason': said(purpose).toLowerCase(),
          'tpx.payment_journey.journey_started': 'true',
        }
    Object.assign(payment, { purpose, channel: null })
    this.show(PaymentChannel, { answers: channelsFor(purpose) }, { report })
  }

  async showFraudWarning(index: string): Promise<void> {
    const payment = this.payment!
    const purpose = payment.purpose!
    // The index is looked up in the same list that the answer was counted in, so channelsFor must
    // give the same order both times. A null channel stands for 'Own'.
    const channel = purpose.key === 'Own' ? null : channelsFor(purpose)[Number(index)]!
    payment.channel = channel
    // The warning texts come in a bundle of their own, fetched when CMS does not hold them yet. If
    // they can't be had, the member gets an error message with the history cleared, and no warning
    // is shown without its text.
    if (!CMS.FraudMessages && !(await onThisRoute(ContentBundles.loadBundle('FraudMessages', true)))) {
      return Navigation.redirectTo('message/M011/d/unhandled-error', false, { clearHistory: true, forceLeave: true })
    }
    const { title, body, isUsual } = warningFor(purpose, channel)
    // Turns the answers into parts of the page name, lower case and without spaces: one worded
    // 'Phone call' becomes 'phonecall'. A null channel adds no part, so the name is then one part
    // shorter.
    const answers = [purpose, channel].flatMap((one) => (one ? said(one).toLowerCase().replace(/\s/g, '') : []))
    const page = ['payments:payormovemoney:scamcheck', ...answers, ...(isUsual ? ['scam_check_default_message'] : [])]
    this.show(
      FraudWarning,
      { warningIcon: (channel ?? purpose).warningIcon, title, body },
      {
        pageName: page.join(':'),
        report: {
          'tpx.payment_journey.payment_reason': said(purpose).toLowerCase(),
          'tpx.payment_journey.payment_info_received': said(channel).toLowerCase() || 'none',
        },
      },
    )
  }

  /** The member has thought better of it. Nothing leads back to the payment. */
  launchProtectFromFraud(): void {
    const payment = this.payment!
    const { kind, from, purpose, channel } = payment
    payment.order = null
    // Nobody waits for the cancelling, and its failure is swallowed, so the member reaches the
    // next screen even when the request fails.
    Payments.cancelPayment(kind!, from.AccountIndex, said(purpose), said(channel)).catch(() => {})
    go('protectfromfraud', afresh)
  }

  showProtectFromFraud(): void {
    this.show(ProtectFromFraud, {}, { report: this.endOfScamCheck('exit') })
  }

  async showAddPayee(): Promise<void> {
    const { from, purpose, channel } = this.payment!
    const { data } = await onThisRoute(Payments.newPayeeSelected(from.AccountIndex, said(purpose), said(channel)))
    Reports.startProcess(NEW_PAYEE)
    // When the answer has no data, the check counts as enabled, so the member has to check the
    // details before going on.
    this.show(AddPayee, { CoPEnabled: data?.CoPEnabled ?? true })
  }

  /** What the bank says holds only for the details that it was asked about. */
  async onConfirmPayeeDetails(view: InstanceType<typeof AddPayee>): Promise<void> {
    const { viewModel } = view
    // The check is a string while an answer is awaited and an object once it is there. It is also
    // dropped when a detail that was asked about changes, which makes a late answer recognisable.
    const isAwaited = () => typeof viewModel.values.check === 'string'
    viewModel.set('check', 'asking')
    try {
      const result = await Payments.checkPayeeDetails(checkOf(viewModel.values), () => {
        // A notice of a second try must not bring the spinner back after the details were changed.
        if (isAwaited()) viewModel.set('check', 'retrying')
      })
      // An answer to details that have changed since is thrown away here. The finally block still
      // runs and takes the mask off.
      if (!isAwaited()) return
      viewModel.set('check', readCheck(result))
      const name = getConfirmationOfPayeeStatusName(result.Status)
      view.setTrackStatePageName(`payments:payormovemoney:addpayee:${name}`)
      Reports.trackState(view, reportOf(result))
    } finally {
      // Still a string at this point means that the request failed before a result was set.
      // Clearing it ends the spinner and brings the check button back; the error itself travels on
      // to the caller.
      if (isAwaited()) viewModel.set('check', null)
      Mask.hideMask()
    }
  }

  async onPayeeAdded({ viewModel }: InstanceType<typeof AddPayee>): Promise<void> {
    const payment = this.payment!
    const request = new NewPayeeDetails({ ...payeeOf(viewModel.values), TransactionId: payment.id })
    const answer = await onThisRoute(byPhone(signed(request)).then(Payments.submitNewPayeeDetails))
    // FoundExactMatch has three states, and null must be told apart first, since it is as falsy as
    // false. Null means a new payee was taken, true that the same one exists, false that a similar
    // one does.
    if (answer.FoundExactMatch === null) return this.takePayee(PayeeType.NewPayee, answer)
    const { PayeeDetails: known } = answer
    if (answer.FoundExactMatch) {
      Reports.completeProcess(NEW_PAYEE, 'exact match')
      return this.choosePayee(known.Id)
    }
    // Stored before moving on, because showMandateExists and useExistingMandate read the payee
    // from the payment and not from the id in the route.
    payment.known = known
    go(`mandateExists/${encodeURIComponent(known.Id)}`, afresh)
  }

  showMandateExists(): void {
    this.show(ExistingMandate, { payee: this.payment!.known })
  }

  useExistingMandate(): Promise<void> {
    Reports.completeProcess(NEW_PAYEE, 'partial match')
    return this.choosePayee(this.payment!.known!.Id)
  }
}

function leaveFor(page: ConfiguredLink, name: string, text: string): void {
  openConfiguredLink(page)
  reportTap(name, text)
}

function reportTap(name: string, text: string): void {
  Reports.trackAction('tapped', userAction({ name, action: 'tapped', text }))
}
