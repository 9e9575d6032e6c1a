import { Reports } from '#analytics/reports'
import { Feature } from '#framework/feature'
import { Navigation, type NavigationOptions } from '#framework/navigation'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import { PayeeType } from '#model/enums/payments'
import { PhoneStorage } from '#phone/storage'
import { isAnyRestricted } from '#rules/accounts'
import { canUseCardReader } from '#rules/authentication'
import type { Query } from '#screen/router'
import { type Restriction, tellRestricted } from '../restriction'
import { NoEligibleAccounts, NoPayeesError, SelectFrom, SelectPayeeOrAccount, SelectTo } from './choices'
import { destinations } from './destinations'
import { NewPayeeJourney } from './new-payee-journey'
import { kindsFor, loadSources, PROCESS, preparePayment } from './payment'
import { SinglePaymentOrTransfer } from './payment-form'
import { afresh, go, NEW_PAYEE, toStart } from './payment-journey'
import { mobileTerms } from './terms'

/** The only account that could pay can't be used now. */
const restriction: Restriction = {
  code: 'M471',
  title: 'Pay Or Move Money',
  pageName: 'Payments.PayOrMoveMoney.SelectTo.ServiceRestricted',
}

const SINGLE = { 'tpx.qmx_servicing.qmx_payment_frequency': 'Single' }

/**
 * Moves money between a member's accounts, and pays people. What leaves is what stands on the screen, once. Here they
 * choose the source and what to pay; the journeys that this one is made of lead on from there.
 */
export class PayController extends NewPayeeJourney {
  static override readonly fullName = 'Quillmarsh.controller.Payments.PayOrMoveMoneyController'
  override readonly childControllers = ['Payments.PaymContactController']

  override routes() {
    return {
      '': this.start,
      'start/:fromAccountIndex': this.start,
      payToSavingsGoal: this.showPayToSavingsGoal,
    }
  }

  override steps() {
    return {
      ...super.steps(),
      noeligibleaccounts: () => void this.show(NoEligibleAccounts),
      'selectTo/:fromAccountIndex': this.showSelectTo,
      ...this.within({
        'selectPayee/:payeeType': this.showSelectPayeeOrAccount,
        'paymNumberSelected/:tempId': this.onPaymNumberSelected,
      }),
    }
  }

  override listeners() {
    super.listeners()
    this.hears(SelectFrom, { fromSelected: (index) => go(`selectTo/${index}`, afresh) })
    this.hears(SelectTo, {
      payeeTypeSelected: this.onPayeeTypeSelected,
      editFromAccount: toStart,
      onTapLearnAboutLimits: () => go('rbp/info'),
    })
    this.hears(SelectPayeeOrAccount, {
      accountSelected: (account) => this.chooseAccount(account),
      mandateSelected: (id) => this.choosePayee(id),
      addNewPayee: () => go('paymentPurpose'),
    })
    this.hears(SinglePaymentOrTransfer, {
      editFromAccount: toStart,
      editToAccount: () => go(`selectTo/${this.payment!.from.AccountIndex}`, afresh),
    })
  }

  async start(fromAccountIndex: string | Query): Promise<void> {
    const isGiven = typeof fromAccountIndex === 'string'
    this.isFromStatement ||= isGiven
    const sources = await onThisRoute(loadSources())
    if (!sources.length) return go('noeligibleaccounts', afresh)
    Reports.cancelProcess(NEW_PAYEE)
    Reports.startProcess(PROCESS, SINGLE)

    const isRestricted = isAnyRestricted(sources)
    const [only, ...others] = sources
    if (!others.length && isRestricted) return tellRestricted(restriction)
    if (isGiven || !others.length) return go(`selectTo/${isGiven ? fromAccountIndex : only!.AccountIndex}`, afresh)
    const pageName = isRestricted ? 'Payments.PayOrMoveMoney.SelectFrom.ServiceRestricted' : null
    this.show(SelectFrom, { FromAccounts: sources }, { pageName })
  }

  async showSelectTo(fromAccountIndex: string): Promise<void> {
    const payment = await onThisRoute(preparePayment(Number(fromAccountIndex)))
    // The one before isn't let go while its money is on its way.
    if (this.isSending) return
    if (!payment) return toStart()
    this.payment = payment
    Reports.cancelProcess(NEW_PAYEE)
    Reports.startProcess(PROCESS, SINGLE)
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

  protected goToDestination(options?: NavigationOptions): void {
    const payment = this.payment!
    const { feature, unavailable, choice, next } = destinations[payment.kind!]
    if (!Feature.isEnabled(feature)) return showMessage(unavailable)
    Reports.updateProcessData(PROCESS, { 'tpx.qmx_servicing.qmx_payment_route': choice })
    Navigation.redirectTo(next(payment), false, options)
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
        pageName: `Payments.PayOrMoveMoney.${isAnyRestricted(payment.accounts) ? 'SelectPayeeOrAccount.ServiceRestricted' : page}`,
      },
    )
  }

  /** From a savings goal, which knows the source, itself and perhaps the amount. */
  async showPayToSavingsGoal({ from, to, amount }: Query): Promise<void> {
    const [source, target, pounds] = [from, to, amount].map((text) => Number.parseFloat(text ?? ''))
    if ([source, target, pounds].some(Number.isNaN)) return showMessage('M001')
    const payment = await onThisRoute(preparePayment(source!))
    const goal = payment?.accounts.find((account) => account.AccountIndex === target)
    if (!payment || !goal) return toStart()
    this.payment = payment
    await this.chooseAccount(goal, pounds)
  }

  /** Somebody was chosen from the phone's contacts. */
  onPaymNumberSelected(tempId: string): void {
    const chosen = session.getTemp<Parameters<typeof mobileTerms>[1]>(tempId)
    if (chosen) this.fillForm(mobileTerms(this.payment!, chosen))
    else this.leave()
  }
}

const hasCardReader = () => canUseCardReader(session.getRcaStatus())

/** Where that can't be read, members are spared the news. */
const limitsSeen = () => PhoneStorage.getPaymentLimitsInfoSeen().catch(() => true)
