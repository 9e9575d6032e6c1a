/*
 * Leads a member through a payment or transfer: choosing the source, then the kind and the
 * receiver, filling in the form, sending it and showing what came of it. The routes name the
 * screens, and the listeners turn what a screen reports into the next route or a call to one of
 * three helpers, for the choice of a receiver, the questions about a new payee and the sending.
 * They all work on the one payment held here, which showSelectTo or payToSavingsGoal puts in place
 * and onLeave drops. Steps that need it lead back to the start while there is none.
 */
import { Reports } from '#analytics/reports'
import { Feature } from '#framework/feature'
import { Navigation, type NavigationOptions, navigationHistory } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import { PayeeType } from '#model/enums/payments'
import { PhoneStorage } from '#phone/storage'
import { isAnyRestricted, isCurrentAccount } from '#rules/accounts'
import { canUseCardReader } from '#rules/authentication'
import type { Query } from '#screen/router'
import { Journey } from '#shell/journey'
import { MemberSession } from '#shell/member-session'
import { RbpInfo, RbpLimitGuidance } from '../payment-limits'
import { explainLimit, explainLimits } from '../payment-limits-controller'
import { type Restriction, tellRestricted } from '../restriction'
import { NoEligibleAccounts, NoPayeesError, SelectFrom, SelectPayeeOrAccount, SelectTo } from './choices'
import { destinations } from './destinations'
import { AddPayee, ExistingMandate } from './new-payee'
import { NewPayeeQuestions } from './new-payee-questions'
import { PayeeChoice } from './payee-choice'
import { kindsFor, loadSources, NEW_PAYEE, type Payment, PhoneFailure, PROCESS, preparePayment } from './payment'
import { SinglePaymentOrTransfer } from './payment-form'
import { HardReject, SoftReject, Success } from './results'
import { ScamBlock, ScamChallenge, ScamChallengeFinal, ScamStop } from './scam'
import {
  FraudWarning,
  FrictionWarning,
  PaymentChannel,
  PaymentPurpose,
  ProtectFromFraud,
  TrustcallService,
} from './scam-check'
import { Sending } from './sending'
import { afresh, go, HOME, toAccounts, toStart } from './steps'
import { NoRange } from './terms'

/** The only account that could pay can't be used now. */
const restriction: Restriction = {
  code: 'M471',
  title: 'Pay Or Move Money',
  pageName: 'Payments.PayOrMoveMoney.SelectTo.ServiceRestricted',
}

const SINGLE = { 'tpx.qmx_servicing.qmx_payment_frequency': 'Single' }

/** Moves money between a member's accounts, and pays people. What leaves is what stands on the screen, once. */
export class PayController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Payments.PayOrMoveMoneyController'
  override readonly routePrefix = HOME
  override readonly showViewsInSubContainer = 'ifChild'
  override readonly childControllers = ['Payments.PaymContactController', 'Payments.PaymentLimitsController']

  /** The payment that the member is making. Everything about it ends with the visit. */
  payment: Payment | null = null
  /** The member has come from the source's statement. */
  private isFromStatement = false
  /**
   * The helpers get the controller and not a payment, because the payment is replaced whenever a
   * source is chosen again, while they last as long as the controller.
   */
  private readonly choice = new PayeeChoice(this)
  private readonly questions = new NewPayeeQuestions(this)
  private readonly sending = new Sending(this)

  /**
   * The ways in from outside. Neither needs a payment, since each of them leads to one.
   */
  override routes() {
    return {
      '': this.start,
      'start/:fromAccountIndex': this.start,
      payToSavingsGoal: this.payToSavingsGoal,
    }
  }

  /**
   * The first two steps stand outside the guard: one tells that there is nothing to pay from, and
   * the other is what puts the payment in place. A new step that reads the payment belongs inside.
   */
  override steps() {
    const { choice, questions, sending } = this
    return {
      noeligibleaccounts: () => void this.show(NoEligibleAccounts),
      'selectTo/:fromAccountIndex': this.showSelectTo,
      ...this.within({
        'rbp/infoSplash': this.showLimitsNews,
        'selectPayee/:payeeType': this.showSelectPayeeOrAccount,
        'paymNumberSelected/:tempId': (tempId: string) => choice.contact(tempId),

        paymentPurpose: () => questions.showPurposes(),
        'paymentChannel/:index': (index: string) => questions.showChannels(index),
        'fraudWarning/:index': (index: string) => questions.showWarning(index),
        trustcallservice: () => void this.show(TrustcallService),
        protectfromfraud: () => questions.showStopped(),
        addPayee: () => questions.showDetails(),
        'mandateExists/:index': () => void this.show(ExistingMandate, { payee: this.payment!.known }),

        singlePaymentOrTransfer: () => void this.show(SinglePaymentOrTransfer),
        'rbp/limitsGuidance': this.showLimitGuidance,
        finalcheckwarning: () =>
          void this.show(FrictionWarning, {}, { pageName: 'payments.payormovemoney.finalcheckwarning' }),

        success: () => sending.showSuccess(),
        'reject/:softOrHard': (which: string) => sending.showReject(which),
        'error/:baseMessage': (code: string) => sending.showError(code),
        'scam/:blockOrChallenge': (which: string) =>
          void (which === 'block' ? this.show(ScamBlock) : this.show(ScamChallenge)),
        scamChallengeFinal: () => void this.show(ScamChallengeFinal),
        scamStop: () => sending.showScamStop(),
      }),
    }
  }

  /** Steps of a payment, which don't exist before its source is chosen. */
  private within(steps: Record<string, (...args: never[]) => unknown>) {
    // The payment is looked for when a route opens, not when the table is built, so an old route
    // opened after leaving leads to the start instead of failing on null. Using apply keeps this
    // for the steps that are given as plain methods.
    const guarded = Object.entries(steps).map(([route, step]) => [
      route,
      (...args: never[]) => (this.payment ? step.apply(this, args) : toStart()),
    ])
    return Object.fromEntries(guarded) as typeof steps
  }

  override listeners() {
    const { choice, questions, sending } = this
    const explain = () => explainLimits(HOME)
    this.hears(SelectFrom, { choose: (index) => go(`selectTo/${index}`, afresh) })
    this.hears(SelectTo, { choose: this.chooseKind, changeSource: toStart, explainLimits: explain })
    // They have read it: Back leads to the choice.
    this.hears(RbpInfo, { goOn: () => this.goToDestination({ clearHistory: 'current' }) })
    this.hears(SelectPayeeOrAccount, {
      chooseAccount: (account) => choice.account(account),
      choosePayee: (id) => choice.payee(id),
      addPayee: () => go('paymentPurpose'),
    })

    // Somebody new
    this.hears(PaymentPurpose, { answer: (key) => questions.answerPurpose(key) })
    this.hears(PaymentChannel, { answer: (key) => questions.answerChannel(key) })
    this.hears(FraudWarning, {
      // Going on from a warning leads to the payee's details. The two other answers leave that
      // path, to the stop or to the talk.
      goOn: () => go('addPayee'),
      stop: () => questions.stop(),
      talk: () => go('trustcallservice'),
    })
    this.follows(AddPayee, { check: (view) => questions.checkDetails(view) })
    this.hears(AddPayee, { goOn: (view) => choice.newPayee(view), leave: () => this.leave() })
    this.hears(ExistingMandate, { usePayee: () => choice.knownPayee('partial match') })

    // The payment
    this.hears(SinglePaymentOrTransfer, {
      changeSource: toStart,
      // This runs showSelectTo again for the same source, which puts a newly prepared payment in
      // place of this one.
      changeDestination: () => go(`selectTo/${this.payment!.from.AccountIndex}`, afresh),
      explainLimit: (reason, most) => explainLimit(HOME, reason, most),
      // A null reason has nothing to do with the amount's limit being guided, so it gets the
      // general explanation; any other opens the guidance, which reads the limit from the form.
      checkLimit: (reason, most) => (reason === null ? explainLimit(HOME, null, most) : go('rbp/limitsGuidance')),
      confirm: (view) => sending.confirm(view),
    })
    this.hears(RbpLimitGuidance, { explain })
    // Going on here sends the payment, unlike the warnings about a new payee, which come before
    // there is anything to send.
    this.hears(FrictionWarning, { goOn: () => sending.submit(), stop: () => questions.stop() })

    // What the society says to it
    this.hears(SoftReject, {
      // Both answers go to the society. Giving up is told as well, not merely left.
      goOn: (view) => sending.answerSoftReject(true, view),
      giveUp: (view) => sending.answerSoftReject(false, view),
    })
    this.hears(ScamChallenge, { goOn: () => sending.answerWarning(true), stop: () => sending.answerWarning(false) })
    this.hears(ScamChallengeFinal, {
      goOn: () => sending.answerLastWarning(true),
      stop: () => sending.answerLastWarning(false),
    })
    this.hears(HardReject, { leave: () => sending.leaveRefused() })
    this.hears(ScamBlock, { leave: toAccounts })
    this.hears(ScamStop, { leave: toAccounts })
    this.hears(ProtectFromFraud, { leave: toAccounts })
    this.hears(Success, { managePayments: () => Navigation.redirectTo('viewpayments'), leave: toAccounts })
  }

  /**
   * Dropping the payment closes the guarded steps, and both reports end here if they are still
   * open. The mark for the statement has to be cleared by hand because start only ever sets it.
   */
  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    Reports.cancelProcess(NEW_PAYEE)
    Reports.cancelProcess(PROCESS)
    this.payment = null
    this.isFromStatement = false
    super.onLeave(...way)
  }

  /** Somebody who hasn't come any further stands where they were. */
  private leaveIfShown(): void {
    if (navigationHistory.current?.controller === this) this.leave()
  }

  /**
   * Takes the failures that this journey can explain and throws the others again for whoever
   * called. Nothing is swallowed unnoticed.
   */
  override onFailure(error: unknown): void {
    if (error instanceof NoRange) return showMessage('M001')
    // The member leaves only once the message is closed, and by then may be on a screen of another
    // controller, which must not be left for them.
    if (error instanceof PhoneFailure) return showMessage('M001', { primaryAfterCallback: () => this.leaveIfShown() })
    if (codeOf(error) === 'M504') return MemberSession.logOut('loggedoutviachallenge')
    throw error
  }

  /** Whoever won't prove who they are pays nothing. */
  returnToBeginning(): void {
    // The way back to the statement takes its account from the payment, so one must be held when
    // the member came from there.
    if (this.isFromStatement) Navigation.redirectTo(`statement/${this.payment!.from.AccountIndex}`)
    else Navigation.redirectTo('paymentshub', afresh)
  }

  // The source, and what it can pay

  async start(fromAccountIndex: string | Query): Promise<void> {
    // The route with an index passes it as text, while the plain one passes its query. Anything
    // but text therefore means that no source was named.
    const isGiven = typeof fromAccountIndex === 'string'
    // Stays true when the member later starts over without an index in the same visit, so that
    // giving up still leads back to the statement.
    this.isFromStatement ||= isGiven
    const sources = await onThisRoute(loadSources())
    if (!sources.length) return go('noeligibleaccounts', afresh)
    // A process for a new payee may be left over from an earlier round. It ends before the payment
    // is reported from its beginning.
    Reports.cancelProcess(NEW_PAYEE)
    Reports.startProcess(PROCESS, SINGLE)

    const isRestricted = isAnyRestricted(sources)
    const [only, ...others] = sources
    // Checked before any redirect, so a sole restricted account is explained even if the route
    // names it. With several accounts the list is still shown, only under another page name.
    if (!others.length && isRestricted) return tellRestricted(restriction)
    // Skips the list when there is nothing to choose: start/7 goes to selectTo/7, and a member
    // whose sole account is 3 goes to selectTo/3.
    if (isGiven || !others.length) return go(`selectTo/${isGiven ? fromAccountIndex : only!.AccountIndex}`, afresh)
    const pageName = isRestricted ? 'Payments.PayOrMoveMoney.SelectFrom.ServiceRestricted' : null
    this.show(SelectFrom, { accounts: sources }, { pageName })
  }

  async showSelectTo(fromAccountIndex: string): Promise<void> {
    // Preparing takes time, and what is held may have changed by the end of it. That is why the
    // check for money on its way comes after this and not before.
    const payment = await onThisRoute(preparePayment(Number(fromAccountIndex)))
    // The one before isn't let go while its money is on its way.
    if (this.isHeld) return
    if (!payment) return toStart()
    const kinds = kindsFor(payment, hasCardReader())
    // Savings that stand alone have nowhere to send money. A current account only lacks a card reader: its screen says so.
    if (!kinds.length && !isCurrentAccount(payment.from)) return go('noeligibleaccounts', afresh)
    // Set only when the kinds are known, so a source that can't be used doesn't displace the
    // payment before it.
    this.payment = payment
    // Repeated from start because changing the destination comes straight here, and each new
    // choice counts as a process of its own.
    Reports.cancelProcess(NEW_PAYEE)
    Reports.startProcess(PROCESS, SINGLE)
    this.show(SelectTo, {
      from: payment.from,
      kinds,
      hasCardReader: hasCardReader(),
      hasLimits: Feature.isEnabled('RiskBasedPayments'),
    })
  }

  /** From a savings goal, which knows the source, itself and perhaps the amount. */
  async payToSavingsGoal({ from, to, amount }: Query): Promise<void> {
    const [source, target, pounds] = [from, to, amount].map((text) => Number.parseFloat(text ?? ''))
    if ([source, target, pounds].some(Number.isNaN)) return showMessage('M001')
    const payment = await onThisRoute(preparePayment(source!))
    // The goal must be among the accounts that the prepared payment can reach. A number that isn't
    // there leads to the start, like a source that can't pay.
    const goal = payment?.accounts.find((account) => account.AccountIndex === target)
    if (!payment || !goal) return toStart()
    // The payment has to be in place before the choice is made, as the helper finds it through the
    // controller. From there on it goes the way of an account tapped in the list, with the amount
    // added.
    this.payment = payment
    await this.choice.account(goal, pounds)
  }

  async chooseKind(kind: PayeeType): Promise<void> {
    // Must come first: both the news and the way to the destination can go on from here, and the
    // destination is looked up by this kind.
    this.payment!.kind = kind
    const paysOthers = kind === PayeeType.NewPayee || kind === PayeeType.ExistingPayee
    // The order spares work: the phone's storage is read only if somebody else is to be paid and
    // the feature is on. A transfer between the member's own accounts never brings the news.
    const isNews = paysOthers && Feature.isEnabled('RiskBasedPayments') && !(await limitsSeen())
    if (isNews) go('rbp/infoSplash')
    else this.goToDestination()
  }

  /** Once on each phone. */
  private showLimitsNews(): void {
    // Noted without waiting. If the phone can't keep it, the news is shown all the same and may
    // merely come up another time.
    PhoneStorage.setPaymentLimitsInfoSeen(true).catch(() => {})
    this.show(RbpInfo, { isNews: true }, { report: { 'tpx.risk_based_payments.splash': true } })
  }

  private goToDestination(options?: NavigationOptions): void {
    // Needs a kind, set by chooseKind. The news comes back here with that same kind when the
    // member goes on, which is why it can sit in between.
    const payment = this.payment!
    const { feature, unavailable, choice, next } = destinations[payment.kind!]
    // A feature that is switched off leaves the member at the choice with a message, and no route
    // is reported.
    if (!Feature.isEnabled(feature)) return showMessage(unavailable)
    Reports.updateProcessData(PROCESS, { 'tpx.qmx_servicing.qmx_payment_route': choice })
    Navigation.redirectTo(next(payment), options)
  }

  private showSelectPayeeOrAccount(payeeType: string): void | Promise<void> {
    const payment = this.payment!
    const kind = Number(payeeType) as PayeeType
    // Whoever comes back from somebody new takes nothing along that was said of them.
    Object.assign(payment, { kind, purpose: null, channel: null })
    // There is a single nominated account and so no list: null stands for it in place of a payee's
    // id.
    if (kind === PayeeType.NominatedAccount) return this.choice.payee(null)
    const isAccount = kind === PayeeType.QuillmarshAccount
    // Only null means that the payees are missing. An empty list still gets the usual screen, and
    // the member's own accounts don't depend on it.
    if (!isAccount && !payment.payees) return void this.show(NoPayeesError)
    const page = isAccount ? 'SelectAccount' : 'SelectPayee'
    // The view gets a copy of the list, so whatever it does to its own leaves the payment's as it
    // was.
    this.show(
      SelectPayeeOrAccount,
      {
        kind,
        payees: [...(isAccount ? payment.accounts : payment.payees!)],
        filterString: null,
        hasCardReader: hasCardReader(),
      },
      {
        pageName: `Payments.PayOrMoveMoney.${isAnyRestricted(payment.accounts) ? 'SelectPayeeOrAccount.ServiceRestricted' : page}`,
      },
    )
  }

  private showLimitGuidance(): void {
    // The limit comes from the form as it stands, since it depends on the terms worked out there.
    // Without terms there is no limit to explain, and nothing is shown.
    const { terms } = this.getView(SinglePaymentOrTransfer).viewModel.values
    if (terms) this.show(RbpLimitGuidance, { limit: terms.most, AvailableBalance: terms.from.AvailableBalance })
  }
}

/**
 * Asked anew at each use and not kept, so a screen goes by the status in the session when it
 * opens.
 */
const hasCardReader = () => canUseCardReader(session.getRcaStatus())

/** Where that can't be read, members are spared the news. */
const limitsSeen = () => PhoneStorage.getPaymentLimitsInfoSeen().catch(() => true)
