/*
 * Leads a member through a balance transfer, from the offer over the summary and the sending to a
 * confirmation or a message. The route's account id opens it, and later steps read the entries
 * back from the BalanceTransfer screen instead of keeping copies. Sending goes through payOnce,
 * whose outcome decides between the confirmation, a refusal told by its code, and an error thrown
 * on. Leaving clears the account.
 */
import { CreditCardServicing } from '#api/accounts/credit-card-servicing'
import { content } from '#framework/cms'
import { Navigation } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { RequestBalanceTransferResponseModel } from '#model/accounts/balance-transfer'
import { Journey } from '#shell/journey'
import { unknownOutcome } from '#shell/outcome'
import { isRefusal, leavesOpen, payOnce } from '../shared/pay-once'
import { BalanceTransfer, BalanceTransferConfirm, BalanceTransferPreConfirm } from './balance-transfer'

const PAGE = 'accounts:requestbalancetransfer:balancetransfer'
const FACTS = 'tpx.qmx_servicing.qmx_balance_transfer.qmx_balance_transfer'

/** Why a card has no offer. Each fills the screen. */
const refusals = ['M335', 'M337', 'M338', 'M339', 'M341', 'M348', 'M350', 'M513']

/** To an end from which nobody comes back to what was sent. */
const leadOn = (route: string) => Navigation.redirectTo(route, { clearHistory: 'controller' })

/** Moves what a member owes on a card of another company to their card here. */
export class CreditCardServicingController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.CreditCardServicingController'
  override readonly showViewsInSubContainer = 'ifChild'

  /**
   * The account whose screens are held. It is compared with the route's id, and names the
   * receiving side for payOnce.
   */
  private accountId = ''

  override routes() {
    return { 'requestBalanceTransfer/:accountId': this.showRequestCreditCardBalanceTransfer }
  }

  /**
   * Reached by redirects from within the journey; the failure step takes its code from the route.
   */
  override steps() {
    return {
      balanceTransferPreConfirm: this.showPreConfirm,
      balanceTransferConfirmation: this.showConfirmation,
      'balanceTransferFailure/:errorId': (code: string) => this.tell(code),
    }
  }

  /** Without an account there is nothing to begin with. */
  override get startRoute(): string {
    // Also where showPreConfirm sends whoever arrives without an offer.
    return 'accountlist'
  }

  override listeners(): void {
    this.hears(BalanceTransfer, { goOn: () => Navigation.redirectTo('balanceTransferPreConfirm') })
    this.hears(BalanceTransferPreConfirm, { submit: this.submit })
  }

  async showRequestCreditCardBalanceTransfer(accountId: string): Promise<void> {
    // An amount and card number typed for one account must not turn up under another. For the same
    // account the screens stay, with what was entered.
    if (accountId !== this.accountId) this.endScreens()
    this.accountId = accountId
    try {
      const offer = await onThisRoute(CreditCardServicing.getBalanceTransferOffer(Number(accountId)))
      this.show(BalanceTransfer, { offer }, { pageName: PAGE })
    } catch (error) {
      const code = codeOf(error)
      // A listed code becomes a message. An error without a code, or with a different one, goes on
      // to the caller.
      if (!code || !refusals.includes(code)) throw error
      this.tell(code)
    }
  }

  private tell(code: string): void {
    showMessage(getMessage<string>(code), { title: content('BACT0452') })
  }

  private get asked() {
    return this.getView(BalanceTransfer).viewModel.values
  }

  private showPreConfirm(): void {
    const { summary, offer } = this.asked
    if (!offer) return Navigation.redirectTo(this.startRoute)
    this.show(
      BalanceTransferPreConfirm,
      { balanceTransferDetails: summary },
      {
        pageName: `${PAGE}review`,
        report: {
          [`${FACTS}_interest_rate`]: offer.InterestRateAPR,
          [`${FACTS}_interest_rate_duration`]: offer.InterestRateDuration,
          [`${FACTS}_fee_rate`]: offer.TransferFeePercent,
        },
      },
    )
  }

  /** What is sent is what stood on the summary. */
  private async submit(): Promise<void> {
    const { transferAmount, cardNumber } = this.asked
    const request = { AmountRequested: transferAmount!, PayeeCardNumber: cardNumber!, ErrorsInModel: true }
    // The phone keeps no whole number of a card.
    const transfer = { from: cardNumber!.slice(-4), to: this.accountId, amount: transferAmount! }
    // Wrapped in a function, so that the request is not sent until payOnce calls it.
    const call = () => CreditCardServicing.requestCreditCardBalanceTransfer(request)
    const isClear = ({ ErrorCode: code }: RequestBalanceTransferResponseModel) => !leavesOpen(code)
    const outcome = await this.sends(payOnce(transfer, call, isClear), () =>
      Navigation.redirectTo(`statement/${this.accountId}`),
    )
    // The order matters. A refusal without an answer throws the failure behind it, and a code that
    // isRefusal does not accept is told as an unknown outcome, not as a failed transfer. Only what
    // is left may lead to the failure step.
    if (!('refused' in outcome)) return leadOn('balanceTransferConfirmation')
    if (!outcome.answer) throw outcome.failure
    if (!isRefusal(outcome.refused)) throw unknownOutcome()
    leadOn(`balanceTransferFailure/${outcome.refused}`)
  }

  private showConfirmation(): void {
    const { transferAmount } = this.asked
    this.show(
      BalanceTransferConfirm,
      {},
      { pageName: `${PAGE}confirm`, report: { [`${FACTS}_amount`]: transferAmount } },
    )
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    // Coming back, even to the same account, then differs from the stored id and ends the old
    // screens.
    this.accountId = ''
  }
}
