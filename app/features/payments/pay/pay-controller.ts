import { ADBHelper } from '#analytics/adb-helper'
import { userAction } from '#analytics/records'
import { Payments } from '#api/payments/payments'
import { CMS } from '#framework/cms'
import { Mask } from '#framework/external'
import { Feature } from '#framework/feature'
import { isDialog } from '#framework/message'
import { Navigation, type NavigationOptions } from '#framework/navigation'
import { CallCancelled } from '#framework/requests/call'
import { API } from '#framework/requests/challenge'
import { codeOf, type Failure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { getMessage, type MessageCode, messageCodes } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { dialNumber, PhoneNumbers } from '#messages/telephone'
import type { AccountModel } from '#model/accounts/account'
import {
  LinkedPaymentType,
  PayeeAccountType,
  PayeeType,
  PaymentFailureStep,
  PaymentsAndTransfersResult as Result,
} from '#model/enums/payments'
import { NewPayeeDetails } from '#model/payments/new-payee'
import { PayeeSelectedRequest, type PayeeSelectedResult, type PaymentResult } from '#model/payments/payment'
import { TransferTargetSelectedRequest } from '#model/payments/transfer'
import type { ConfiguredLink } from '#phone/external'
import { LocalStorageHelper } from '#phone/local-storage'
import { BABR2228 } from '#rules/accounts'
import { BABR2154 } from '#rules/authentication'
import { cleanMarkup } from '#screen/clean-markup'
import type { Query } from '#screen/router'
import { AuthenticatedHelper } from '#shell/authenticated-helper'
import { CmsHelper } from '#shell/cms-helper'
import { EndSessionHelper } from '#shell/end-session-helper'
import { Journey } from '#shell/journey'
import { openConfiguredLink } from '#shell/links'
import { signed } from '#shell/signed'
import {
  fromPence,
  inPence,
  openLimitsHelp,
  RbpDefaultExceeded,
  RbpInfo,
  RbpLimitExceeded,
  RbpLimitGuidance,
  RbpLimitReached,
} from '../payment-limits'
import { NoEligibleAccounts, NoPayeesError, SelectFrom, SelectPayeeOrAccount, SelectTo } from './choices'
import { destinations } from './destinations'
import { AddPayee, checkOf, ExistingMandate, payeeOf } from './new-payee'
import { answerSoftReject, orderOf, send } from './order'
import { getConfirmationOfPayeeStatusName, readCheck, reportOf } from './payee-check'
import { byPhone, kindsFor, loadSources, type Payment, PhoneFailure, preparePayment } from './payment'
import { SinglePaymentOrTransfer } from './payment-form'
import { HardReject, SoftReject, Success } from './results'
import { ScamBlock, ScamChallenge, ScamChallengeFinal, ScamStop } from './scam'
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
import { type Done, finish } from './success'
import { mobileTerms, NoRange, payeeTerms, type Terms, transferTerms } from './terms'

const HOME = 'payormovemoney'
const PROCESS = 'pay or move money'
const NEW_PAYEE = 'new payee'
const SINGLE = { 'tpx.qmx_servicing.qmx_payment_frequency': 'Single' }

/** Nothing of this journey is left to go back to. */
const afresh: NavigationOptions = { clearHistory: 'controller' }

const go = (step: string, options?: NavigationOptions) => Navigation.redirectTo(`${HOME}/${step}`, false, options)
const toAccounts = () => Navigation.redirectTo('accountlist')

/** With these, a call may have been carried out all the same. */
const unsure: (Failure['responseStatus'] | undefined)[] = [
  'RequestTimedOut',
  'NoInternetConnection',
  'TechnicalProblem',
]

const destinationCategories: Record<number, string> = {
  [PayeeAccountType.InternalOwn]: 'own quillmarsh account',
  [PayeeAccountType.InternalOther]: 'other quillmarsh account',
  [PayeeAccountType.External]: 'external organisation',
  [PayeeAccountType.ExternalNotOnBillers]: 'external organisation',
  [PayeeAccountType.ExternalBillersNotAvailable]: 'external organisation',
}

/** Moves money between a member's accounts, and pays people. What leaves is what stands on the screen, once. */
export class PayOrMoveMoneyController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Payments.PayOrMoveMoneyController'
  override readonly routePrefix = HOME
  override readonly showViewsInSubContainer = 'ifChild'
  override readonly childControllers = ['Payments.PaymContactController']

  /** The one that the member is making. Everything about it ends with it. */
  private payment: Payment | null = null
  /** The member has come from the source's statement. */
  private isFromStatement = false
  private isSending = false
  /** What the society has said to the last payment that it didn't carry out. */
  private message = ''
  private done: Done | null = null

  override routes() {
    return {
      '': this.start,
      'start/:fromAccountIndex': this.start,
      payToSavingsGoal: this.showPayToSavingsGoal,
    }
  }

  override steps() {
    return {
      noeligibleaccounts: () => void this.show(NoEligibleAccounts),
      'selectTo/:fromAccountIndex': this.showSelectTo,
      ...this.within({
        'selectPayee/:payeeType': this.showSelectPayeeOrAccount,
        'paymNumberSelected/:tempId': this.onPaymNumberSelected,
        singlePaymentOrTransfer: () => void this.show(SinglePaymentOrTransfer),
        paymentPurpose: this.showPaymentPurpose,
        'paymentChannel/:index': this.showPaymentChannel,
        'fraudWarning/:index': this.showFraudWarning,
        trustcallservice: () => void this.show(TrustcallService),
        protectfromfraud: this.showProtectFromFraud,
        addPayee: this.showAddPayee,
        'mandateExists/:index': this.showMandateExists,
        finalcheckwarning: this.showFinalCheckWarning,
        success: this.success,
        'reject/:softOrHard': this.reject,
        'error/:baseMessage': this.errorWith,
        'scam/:blockOrChallenge': (which: string) =>
          void (which === 'block' ? this.show(ScamBlock) : this.show(ScamChallenge)),
        scamChallengeFinal: () => void this.show(ScamChallengeFinal),
        scamStop: this.showScamStop,
        'rbp/limitExceeded/:limitType/:maxAmount': this.showRbpLimitExceeded,
        'rbp/defaultExceeded/:maxAmount': (pence: string) =>
          void this.show(RbpDefaultExceeded, { MaxAmount: fromPence(pence) }),
        'rbp/infoSplash': this.showRbpInfoSplash,
        'rbp/info': this.showRbpInfo,
        'rbp/limitsGuidance': this.showRbpLimitsGuidance,
      }),
    }
  }

  /** Steps of a payment, which don't exist before its source is chosen. */
  private within(steps: Record<string, (...args: never[]) => unknown>) {
    const guarded = Object.entries(steps).map(([route, step]) => [
      route,
      (...args: never[]) => (this.payment ? step.apply(this, args) : Navigation.redirectTo(HOME, false, afresh)),
    ])
    return Object.fromEntries(guarded) as typeof steps
  }

  override listeners() {
    this.hears(SelectFrom, { fromSelected: (index) => go(`selectTo/${index}`, afresh) })
    this.hears(SelectTo, {
      payeeTypeSelected: this.onPayeeTypeSelected,
      editFromAccount: () => Navigation.redirectTo(HOME, false, afresh),
      onTapLearnAboutLimits: () => go('rbp/info'),
    })
    this.hears(SelectPayeeOrAccount, {
      accountSelected: (account) => this.chooseAccount(account),
      mandateSelected: (id) => this.choosePayee(id),
      addNewPayee: () => go('paymentPurpose'),
    })
    this.hears(SinglePaymentOrTransfer, {
      editFromAccount: () => Navigation.redirectTo(HOME, false, afresh),
      editToAccount: () => go(`selectTo/${this.payment!.from.AccountIndex}`, afresh),
      confirm: this.onConfirmTransferOrPayment,
      rbpLimitExceeded: this.onRbpLimitExceeded,
      onCheckPaymentLimits: (reason, most) =>
        reason === null ? this.onRbpLimitExceeded(reason, most) : go('rbp/limitsGuidance'),
    })

    // Somebody new
    this.hears(PaymentPurpose, { answered: this.onPurposeAnswered })
    this.hears(PaymentChannel, {
      answered: (key) => {
        const position = channelsFor(this.payment!.purpose!).findIndex((channel) => channel.key === key)
        go(`fraudWarning/${position}`)
      },
    })
    this.hears(FraudWarning, {
      addNewPayeeSelected: () => go('addPayee'),
      onCancelPayment: this.launchProtectFromFraud,
      onTrustcallService: () => go('trustcallservice'),
    })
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
    this.hears(ProtectFromFraud, { returnToAccountsSelected: toAccounts })
    this.hears(AddPayee, {
      confirmPayeeDetails: this.onConfirmPayeeDetails,
      addPayeeContinue: this.onPayeeAdded,
      cancelAddPayee: () => this.leave(),
    })
    this.hears(ExistingMandate, { onTapUseExistingMandate: this.useExistingMandate })

    // What the society says
    this.hears(FrictionWarning, {
      onProceedWithPayment: this.submit,
      onCancelPayment: this.launchProtectFromFraud,
    })
    this.hears(SoftReject, {
      onTapSoftRejectPrimaryButton: (view) => this.moveMoney(this.answerSoftReject(true, view)),
      onTapSoftRejectSecondaryButton: async (view) => {
        await this.answerSoftReject(false, view)
        toAccounts()
      },
    })
    this.hears(HardReject, {
      onTapHardRejectPrimaryButton: () => {
        ADBHelper.completeProcess(PROCESS, 'hard reject')
        toAccounts()
      },
    })
    this.hears(ScamBlock, { onAccountsButton: toAccounts })
    this.hears(ScamChallenge, {
      onStopButton: () => this.stop(Payments.acknowledgeFraudWarning(this.payment!.id, false)),
      onContinueButton: async () => {
        await Payments.acknowledgeFraudWarning(this.payment!.id, true)
        go('scamChallengeFinal', afresh)
      },
    })
    this.hears(ScamChallengeFinal, {
      onStopButton: () => this.stop(Payments.acknowledgeFraudConfirmation(this.payment!.id, false)),
      onContinueButton: () => this.moveMoney(Payments.acknowledgeFraudConfirmation(this.payment!.id, true)),
    })
    this.hears(ScamStop, { onAccountsButton: toAccounts })
    this.hears(Success, { onTapManagePayments: () => Navigation.redirectTo('viewpayments'), onTapAccounts: toAccounts })

    // Limits
    const limits = { onTapWaysToPay: openLimitsHelp, onTapWhatAreLimits: () => go('rbp/info') }
    this.hears(RbpLimitExceeded, limits)
    this.hears(RbpLimitGuidance, limits)
    this.hears(RbpLimitReached, { ...limits, onViewAccounts: toAccounts })
    this.hears(RbpDefaultExceeded, { onTapWaysToPay: openLimitsHelp })
    this.hears(RbpInfo, {
      onFindOutMore: openLimitsHelp,
      // They have read it: Back leads to the choice.
      onContinueWithPayment: () => this.goToDestination({ clearHistory: 'current' }),
    })
  }

  /** Money that is on its way can't be left alone: the member has to learn what became of it. */
  override canLeave(): boolean {
    return !this.isSending
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    ADBHelper.cancelProcess(NEW_PAYEE)
    ADBHelper.cancelProcess(PROCESS)
    this.payment = this.done = null
    this.isFromStatement = this.isSending = false
    super.onLeave(...way)
  }

  override onFailure(error: unknown): void {
    if (error instanceof PhoneFailure || error instanceof NoRange) {
      return showMessage('M001', error instanceof PhoneFailure ? { primaryAfterCallback: () => this.leave() } : {})
    }
    if ((error as Partial<Failure> | null)?.responseStatus === 'RequestTimedOut') return tellUnsure()
    if (codeOf(error) === 'M504') return EndSessionHelper.logOut('loggedoutviachallenge')
    throw error
  }

  // Where from

  async start(fromAccountIndex: string | Query): Promise<void> {
    const isGiven = typeof fromAccountIndex === 'string'
    this.isFromStatement ||= isGiven
    const sources = await onThisRoute(loadSources())
    if (!sources.length) return go('noeligibleaccounts', afresh)
    ADBHelper.cancelProcess(NEW_PAYEE)
    ADBHelper.startProcess(PROCESS, SINGLE)

    const isRestricted = BABR2228(sources)
    const [only, ...others] = sources
    if (isGiven) return go(`selectTo/${fromAccountIndex}`, afresh)
    if (!others.length && isRestricted) return showRestricted()
    if (!others.length) return go(`selectTo/${only!.AccountIndex}`, afresh)
    const pageName = isRestricted ? 'Payments.PayOrMoveMoney.SelectFrom.ServiceRestricted' : null
    this.show(SelectFrom, { FromAccounts: sources }, { pageName })
  }

  // Where to

  async showSelectTo(fromAccountIndex: string): Promise<void> {
    const payment = await onThisRoute(preparePayment(Number(fromAccountIndex)))
    if (!payment) return Navigation.redirectTo(HOME, false, afresh)
    this.payment = payment
    ADBHelper.cancelProcess(NEW_PAYEE)
    ADBHelper.startProcess(PROCESS, SINGLE)
    this.show(SelectTo, {
      FromAccount: payment.from,
      kinds: kindsFor(payment, hasCardReader()),
      RcaEnabled: hasCardReader(),
      RbpEnabled: Feature.isEnabled('RiskBasedPayments'),
    })
  }

  async onPayeeTypeSelected(kind: PayeeType): Promise<void> {
    this.payment!.kind = kind
    const paysOthers = kind === PayeeType.NewPayee || kind === PayeeType.ExistingPayee
    const isNews = paysOthers && Feature.isEnabled('RiskBasedPayments') && !(await limitsSeen())
    if (isNews) go('rbp/infoSplash')
    else this.goToDestination()
  }

  private goToDestination(options?: NavigationOptions): void {
    const { kind, from, id } = this.payment!
    const { feature, unavailable, choice, next } = destinations[kind!]
    if (!Feature.isEnabled(feature)) return showMessage(unavailable)
    ADBHelper.updateProcessData(PROCESS, { 'tpx.qmx_servicing.qmx_payment_route': choice })
    if (kind === PayeeType.PayM) Navigation.redirectTo(`paym/getContact/${from.AccountIndex}/${id}`, false, options)
    else go(next, options)
  }

  showSelectPayeeOrAccount(payeeType: string): void | Promise<void> {
    const payment = this.payment!
    const kind = Number(payeeType) as PayeeType
    // Whoever comes back from somebody new takes nothing along that was said of them.
    Object.assign(payment, { kind, purpose: null, channel: null })
    if (kind === PayeeType.NominatedAccount) return this.choosePayee(null)
    const isAccount = kind === PayeeType.QuillmarshAccount
    if (!isAccount && !payment.payees) return void this.show(NoPayeesError)
    const page = isAccount ? 'SelectAccount' : 'SelectPayee'
    this.show(
      SelectPayeeOrAccount,
      {
        PayeeType: kind,
        payees: [...(isAccount ? payment.accounts : payment.payees!)],
        FilterString: null,
        RcaEnabled: hasCardReader(),
      },
      {
        pageName: `Payments.PayOrMoveMoney.${BABR2228(payment.accounts) ? 'SelectPayeeOrAccount.ServiceRestricted' : page}`,
      },
    )
  }

  private async chooseAccount(account: AccountModel, amount: number | null = null): Promise<void> {
    const payment = this.payment!
    const request = new TransferTargetSelectedRequest({
      TransactionId: payment.id,
      SourceAccountIndex: payment.from.AccountIndex,
      TargetAccountIndex: account.AccountIndex,
    })
    const answer = await onThisRoute(byPhone(signed(request)).then(Payments.transferPayeeSelected))
    ADBHelper.updateProcessData(PROCESS, {
      'tpx.qmx.servicing.qmx_payment_destination_category': destinationCategories[PayeeAccountType.InternalOwn],
      'tpx.qmx.servicing.qmx_payment_destination_type': account.AccountGroupType,
    })
    this.fillForm(transferTerms(payment, account, answer), amount)
  }

  /** Somebody paid before, or without an id the account that is linked to the source. */
  private async choosePayee(id: string | null): Promise<void> {
    const payment = this.payment!
    const request = new PayeeSelectedRequest({
      AccountIndex: payment.from.AccountIndex,
      TransactionId: payment.id,
      MandateId: id,
      LinkedPaymentType: id === null ? payment.linked!.type : LinkedPaymentType.None,
    })
    const answer = await onThisRoute(byPhone(signed(request)).then(Payments.payeeSelected))
    this.takePayee(id === null ? PayeeType.NominatedAccount : PayeeType.ExistingPayee, answer)
  }

  private takePayee(kind: PayeeType, answer: PayeeSelectedResult): void {
    const { LimitAndReason: limit } = answer
    const terms = payeeTerms(this.payment!, kind, answer)
    if (limit && terms.hasLimitScreens && limit.Limit < terms.least) this.onRbpLimitExceeded(limit.Reason, limit.Limit)
    else this.fillForm(terms)
  }

  /** The form is filled anew for each destination, and shown only when it is. */
  private fillForm(terms: Terms, amount: number | null = null): void {
    this.payment!.kind = terms.kind
    const { viewModel } = this.getView(SinglePaymentOrTransfer)
    viewModel.setData({ terms, amount, reference: terms.reference || null })
    // An amount that came along counts as typed if it will do.
    const isOpen = amount === null || viewModel.getValidationErrors('amount').length > 0
    if (isOpen) viewModel.set('editing', { amount: true })
    go('singlePaymentOrTransfer', afresh)
  }

  /** From a savings goal, which knows the source, itself and perhaps the amount. */
  async showPayToSavingsGoal({ from, to, amount }: Query): Promise<void> {
    const [source, target, pounds] = [from, to, amount].map((text) => Number.parseFloat(text ?? ''))
    if ([source, target, pounds].some(Number.isNaN)) return showMessage('M001')
    const payment = await onThisRoute(preparePayment(source!))
    const goal = payment?.accounts.find((account) => account.AccountIndex === target)
    if (!payment || !goal) return Navigation.redirectTo(HOME, false, afresh)
    this.payment = payment
    await this.chooseAccount(goal, pounds)
  }

  /** Somebody was chosen from the phone's contacts. */
  onPaymNumberSelected(tempId: string): void {
    const chosen = session.getTemp<Parameters<typeof mobileTerms>[1]>(tempId)
    if (chosen) this.fillForm(mobileTerms(this.payment!, chosen))
    else this.leave()
  }

  // Somebody new

  showPaymentPurpose(): void {
    const payment = this.payment!
    const report = payment.purpose && this.journeyData('exit')
    // It may be the list of those paid before that has led here.
    Object.assign(payment, { kind: PayeeType.NewPayee, purpose: null, channel: null })
    this.show(PaymentPurpose, { answers: purposes }, { report })
  }

  onPurposeAnswered(key: string): void {
    const position = purposes.findIndex((purpose) => purpose.key === key)
    if (key !== 'Own') return go(`paymentChannel/${position}`)
    this.payment!.purpose = purposes[position]!
    go('fraudWarning/0')
  }

  showPaymentChannel(index: string): void {
    const payment = this.payment!
    const purpose = purposes[Number(index)]!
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
    const channel = purpose.key === 'Own' ? null : channelsFor(purpose)[Number(index)]!
    payment.channel = channel
    if (!CMS.FraudMessages && !(await onThisRoute(CmsHelper.loadBundle('FraudMessages', true)))) {
      return Navigation.redirectTo('message/M011/d/unhandled-error', false, { clearHistory: true, forceLeave: true })
    }
    const { title, body, isUsual } = warningFor(purpose, channel)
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
    Payments.cancelPayment(kind!, from.AccountIndex, said(purpose), said(channel)).catch(() => {})
    go('protectfromfraud', afresh)
  }

  showProtectFromFraud(): void {
    this.show(ProtectFromFraud, {}, { report: this.endOfScamCheck('exit') })
  }

  private journeyData(ending: 'complete' | 'declined' | 'exit') {
    const { purpose, channel } = this.payment!
    return {
      'tpx.payment_journey.payment_reason': said(purpose).toLowerCase(),
      'tpx.payment_journey.payment_info_received': said(channel).toLowerCase() || 'none',
      [`tpx.payment_journey.journey_${ending}`]: 'true',
    }
  }

  /** Reports it once. */
  private endOfScamCheck(ending: 'complete' | 'declined' | 'exit') {
    const payment = this.payment!
    const report = payment.purpose && this.journeyData(ending)
    Object.assign(payment, { purpose: null, channel: null })
    return report
  }

  async showAddPayee(): Promise<void> {
    const { from, purpose, channel } = this.payment!
    const { data } = await onThisRoute(Payments.newPayeeSelected(from.AccountIndex, said(purpose), said(channel)))
    ADBHelper.startProcess(NEW_PAYEE)
    this.show(AddPayee, { CoPEnabled: data?.CoPEnabled ?? true })
  }

  /** What the bank says holds only for the details that it was asked about. */
  async onConfirmPayeeDetails(view: InstanceType<typeof AddPayee>): Promise<void> {
    const { viewModel } = view
    const isAwaited = () => typeof viewModel.values.check === 'string'
    viewModel.set('check', 'asking')
    try {
      const result = await Payments.checkPayeeDetails(checkOf(viewModel.values), () => {
        if (isAwaited()) viewModel.set('check', 'retrying')
      })
      if (!isAwaited()) return
      viewModel.set('check', readCheck(result))
      const name = getConfirmationOfPayeeStatusName(result.Status)
      view.setTrackStatePageName(`payments:payormovemoney:addpayee:${name}`)
      ADBHelper.trackState(view, reportOf(result))
    } finally {
      if (isAwaited()) viewModel.set('check', null)
      Mask.hideMask()
    }
  }

  async onPayeeAdded({ viewModel }: InstanceType<typeof AddPayee>): Promise<void> {
    const payment = this.payment!
    const request = new NewPayeeDetails({ ...payeeOf(viewModel.values), TransactionId: payment.id })
    const answer = await onThisRoute(byPhone(signed(request)).then(Payments.submitNewPayeeDetails))
    if (answer.FoundExactMatch === null) return this.takePayee(PayeeType.NewPayee, answer)
    const { PayeeDetails: known } = answer
    if (answer.FoundExactMatch) {
      ADBHelper.completeProcess(NEW_PAYEE, 'exact match')
      return this.choosePayee(known.Id)
    }
    payment.known = known
    go(`mandateExists/${encodeURIComponent(known.Id)}`, afresh)
  }

  showMandateExists(): void {
    this.show(ExistingMandate, { payee: this.payment!.known })
  }

  useExistingMandate(): Promise<void> {
    ADBHelper.completeProcess(NEW_PAYEE, 'partial match')
    return this.choosePayee(this.payment!.known!.Id)
  }

  // Sending

  /** Takes the payment from the screen as it is at the tap. */
  async onConfirmTransferOrPayment({ viewModel }: InstanceType<typeof SinglePaymentOrTransfer>): Promise<void> {
    const payment = this.payment!
    const { terms, answers } = viewModel.values
    const order = orderOf(payment.id, terms!, answers)
    payment.order = order
    ADBHelper.updateProcessData(PROCESS, { 'tpx.qmx_servicing.qmx_payment_amount': answers.amount })
    if (order.terms.needsFinalCheck) go('finalcheckwarning')
    else await this.submit()
  }

  showFinalCheckWarning(): void {
    this.show(FrictionWarning, {}, { pageName: 'payments.payormovemoney.finalcheckwarning' })
  }

  private submit(): Promise<void> {
    return this.moveMoney(send(this.payment!.order!, () => ADBHelper.completeProcess(NEW_PAYEE, 'success')))
  }

  private answerSoftReject(goOn: boolean, { viewModel }: InstanceType<typeof SoftReject>): Promise<PaymentResult> {
    const { order, id } = this.payment!
    return answerSoftReject(order!, id, goOn, Boolean(viewModel.values.forAmendPayeeReference))
  }

  /** The member has stopped what the society takes for a scam. */
  private async stop(told: Promise<unknown>): Promise<void> {
    await told
    go('scamStop', afresh)
  }

  /**
   * Waits for a call that may move money, and leads on to what it has come to. Only a refusal says for sure that nothing
   * was sent: whatever else goes wrong, the member is told to look before they try again.
   */
  private async moveMoney(call: Promise<PaymentResult>): Promise<void> {
    const { payment } = this
    this.isSending = true
    let leadOn: () => unknown
    try {
      const result = await call
      if (this.payment !== payment) return
      leadOn = await this.follow(result)
    } catch (error) {
      leadOn = this.afterFailure(error)
    } finally {
      this.isSending = false
    }
    if (this.payment === payment) leadOn()
  }

  private afterFailure(error: unknown): () => unknown {
    const { responseStatus } = (error ?? {}) as Partial<Failure>
    if (error === API.ChallengeFailed) ADBHelper.completeProcess(PROCESS, 'failure')
    if (error === API.ChallengeFailed || error === API.ChallengeCancelled) return () => this.returnToBeginning()
    if (error instanceof CallCancelled || error instanceof PhoneFailure) return () => this.onFailure(error)
    if (!codeOf(error) || unsure.includes(responseStatus)) return tellUnsure
    return () => {
      throw error
    }
  }

  private returnToBeginning(): void {
    if (this.isFromStatement) Navigation.redirectTo(`statement/${this.payment!.from.AccountIndex}`)
    else Navigation.redirectTo('paymentshub', false, afresh)
  }

  /** What follows from the society's answer. */
  private async follow(result: PaymentResult): Promise<() => void> {
    const order = this.payment!.order!
    this.report(order.terms.kind, result)
    this.message = result.Message
    switch (result.Result) {
      case Result.Success:
        this.done = await finish(order, result)
        return () => go('success', afresh)
      case Result.SoftReject: {
        const isReference = result.FailureDueTo === PaymentFailureStep.AmendPayee
        return () => go(`reject/${isReference ? 'softForAmendPayeeReference' : 'soft'}`, afresh)
      }
      case Result.HardReject:
        return () => go('reject/hard', afresh)
      case Result.TerminateTransaction:
        return () => go('error/M002', afresh)
      case Result.DualSignaturesRequired:
        return () => go('error/M003', afresh)
      case Result.ScamBlock:
        return () => go('scam/block', afresh)
      case Result.ScamChallenge:
        return () => go('scam/challenge', afresh)
      default:
        return () => this.tellError(result.ErrorMessageCode)
    }
  }

  private report(kind: PayeeType, { Success: isDone, FailureDueTo, PayeeType: category }: PaymentResult): void {
    if (kind === PayeeType.NewPayee) {
      const isCreated = isDone || FailureDueTo !== PaymentFailureStep.CreatePayee
      ADBHelper.completeProcess(NEW_PAYEE, isCreated ? 'success' : 'failed')
    }
    const known = destinationCategories[category ?? PayeeAccountType.None]
    if (known && (kind === PayeeType.NewPayee || kind === PayeeType.ExistingPayee)) {
      ADBHelper.updateProcessData(PROCESS, { 'tpx.qmx.servicing.qmx_payment_destination_category': known })
    }
  }

  private tellError(code: string | null): void {
    if (!code || !messageCodes().includes(code as MessageCode)) return tellUnsure()
    if (code === 'M508') {
      return showMessage(
        getMessage('M508', this.currentParentController ? Navigation.getParentUrl(this) : 'accountlist'),
      )
    }
    const leave = () => this.leave()
    const message = getMessage<string>(code)
    showMessage(message, isDialog(message.type) ? { primaryAfterCallback: leave, secondaryAfterCallback: leave } : {})
  }

  // How it ended

  success(): void {
    const { receipt, report } = this.done!
    const ofCheck = this.endOfScamCheck('complete')
    ADBHelper.completeProcess(PROCESS, 'success')
    this.show(
      Success,
      { receipt },
      receipt.RegularPayment
        ? { pageName: 'Payments.payOrMoveMoney.standingOrder.success' }
        : { report: report ?? ofCheck },
    )
  }

  reject(softOrHard: string): void {
    const text = cleanMarkup(this.message)
    if (softOrHard.startsWith('soft')) {
      const forAmendPayeeReference = softOrHard === 'softForAmendPayeeReference'
      this.show(SoftReject, { messageData: { ...getMessage('REJ.02').config, text }, forAmendPayeeReference })
    } else {
      const { config } = getMessage('REJ.01', AuthenticatedHelper.getAuthenticated())
      this.show(HardReject, { messageData: { ...config, text } })
    }
  }

  errorWith(code: string): void {
    const message = getMessage<string>(code, true)
    if (this.message) message.config.text = cleanMarkup(this.message)
    showMessage(message)
  }

  showScamStop(): void {
    this.show(ScamStop, {}, { report: this.endOfScamCheck('declined') })
  }

  // Limits

  /** Without a reason, several payments would do. */
  onRbpLimitExceeded(reason: number | null, most: number): void {
    const pence = inPence(most)
    go(reason === null ? `rbp/defaultExceeded/${pence}` : `rbp/limitExceeded/${reason}/${pence}`)
  }

  showRbpLimitExceeded(reason: string, pence: string): void {
    const LimitType = Number(reason)
    const report = {
      'tpx.risk_based_payments.limit_type': LimitType,
      'tpx.risk_based_payments.amend_standing_order': false,
    }
    if (Number(pence) > 0) this.show(RbpLimitExceeded, { LimitType, MaxAmount: fromPence(pence) }, { report })
    else this.show(RbpLimitReached, { LimitType }, { report })
  }

  /** Once on each phone. */
  showRbpInfoSplash(): void {
    LocalStorageHelper.setPaymentLimitsInfoSeen(true).catch(() => {})
    this.show(RbpInfo, { SplashView: true }, { report: { 'tpx.risk_based_payments.splash': true } })
  }

  showRbpInfo(): void {
    const report = { 'tpx.risk_based_payments.splash': false, 'tpx.risk_based_payments.amend_standing_order': false }
    this.show(RbpInfo, { SplashView: false }, { report })
  }

  showRbpLimitsGuidance(): void {
    const { terms } = this.getView(SinglePaymentOrTransfer).viewModel.values
    if (terms) this.show(RbpLimitGuidance, { Limit: terms.most, AvailableBalance: terms.from.AvailableBalance ?? 0 })
  }
}

const hasCardReader = () => BABR2154(session.getRcaStatus())

/** Where that can't be read, members are spared the news. */
const limitsSeen = () => LocalStorageHelper.getPaymentLimitsInfoSeen().catch(() => true)

/** It may have gone through. */
const tellUnsure = () => Navigation.redirectTo('message/M007/d/payment-timeout', false, afresh)

/** The only account that could pay can't be used now. */
function showRestricted(): void {
  ADBHelper.trackState('Payments.PayOrMoveMoney.SelectTo.ServiceRestricted')
  const message = getMessage('M471')
  message.titlebarConfig = { ...message.titlebarConfig, title: 'Pay Or Move Money' }
  showMessage(message)
}

function leaveFor(page: ConfiguredLink, name: string, text: string): void {
  openConfiguredLink(page)
  reportTap(name, text)
}

function reportTap(name: string, text: string): void {
  ADBHelper.trackAction('tapped', userAction({ name, action: 'tapped', text }))
}
