/*
 * Fits the shared limit journey to credit cards by supplying the screens, the service calls, the
 * analytics names and the routes. The first route loads the eligibility, stores it as the terms
 * and shows the landing page; from there the inherited listeners lead through the steps and come
 * back here to load holders, decide, increase or reduce. A change that the service refuses with an
 * answer ends at the second route, which shows the message for its code.
 */
import { CreditCardServicing } from '#api/accounts/credit-card-servicing'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { checkLimit } from '#rules/borrowing'
import * as screens from './credit-limit-screens'
import { type Application, LimitController } from './limit-controller'

/** Raises and lowers the limit of a credit card. */
export class CreditLimitController extends LimitController {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.AmendCreditLimitController'
  /** A member who changes their address comes back to the application. */
  override readonly childControllers = ['Customer.PersonalDetailsController']

  protected readonly screens = screens
  /**
   * Has to match the path in `routes`, because `change` appends the refusal's code to it and
   * redirects there.
   */
  protected readonly failureRoute = 'changecreditlimitfailure'
  /**
   * Replaces the page name reported for an offer: `less` after a soft reject, `asked` otherwise.
   */
  protected override readonly offerPages = {
    asked: 'accounts.amendcreditlimit.requestlimitincrease.approved',
    less: 'accounts.amendcreditlimit.requestlimitincrease.alternativeoffer',
  }
  /**
   * Each entry maps a fact to the name it is reported under, and `reportOf` adds a prefix: on the
   * landing page `current` goes out as `tpx.qmx_servicing.qmx_current_limit`. The spellings are
   * part of what is sent, so correcting one changes the key.
   */
  protected readonly reports = {
    Landing: { current: 'qmx_current_limit' },
    CheckYourDetails: { wanted: 'qmx_useful_credit_limit' },
    Offer: { offered: 'qmx_limit_offered', wanted: 'qmx_useful_credit_limit' },
    Declined: { reason: 'qmx_limit_decline_reason' },
    Increased: { balance: 'qmx_current_limit', chosen: 'qmx_limit_choosen' },
    Reduction: { current: 'qmx_minimum_limit' },
    Reduced: { chosen: 'qmx_decreased_limit' },
  } as const

  override routes() {
    return {
      'amendcreditlimit/:accountId': this.showChangeCreditLimit,
      'changecreditlimitfailure/:errorId': (code: string) => this.showFailure(code, 'Amend credit limit'),
    }
  }

  async showChangeCreditLimit(accountId: string): Promise<void> {
    const eligibility = await onThisRoute(CreditCardServicing.getIncreaseCreditLimitEligibility(Number(accountId)))
    const { CurrentCreditLimit: limit } = eligibility
    // Has to come before `show`. For another account `begin` ends the screens of the previous one,
    // and later steps read the limit and the bounds from the terms it sets.
    this.begin({ accountId, limit, bounds: eligibility })
    this.show(screens.Landing, { eligibility, limit }, { report: this.reportOf('Landing', { current: limit }) })
  }

  protected async loadHolders() {
    // A list of one, so `apply` finds no partner and `decide` gets a single application.
    return [await CreditCardServicing.retrieveCustomerAddressAndName()]
  }

  protected decide([application]: readonly Application[]) {
    const { circumstances, dependants, limit } = application!
    return CreditCardServicing.requestIncreaseInCreditLimit({
      ...circumstances,
      NoOfDependants: dependants,
      RequestedLimit: limit,
    })
  }

  protected readonly faultOf = checkLimit

  protected increase(limit: number): Promise<void> {
    return this.change('Increased', limit, CreditCardServicing.confirmCreditLimit(limit))
  }

  protected showReduction(): void {
    this.show(screens.Reduction, {}, { report: this.reportOf('Reduction', { current: this.terms.limit }) })
  }

  protected reduce(limit: number): void {
    // Wrapped in a function because a direct call would send the request before the message is
    // even shown.
    const confirm = () => this.change('Reduced', limit, CreditCardServicing.decreaseCreditLimit(limit))
    showMessage(getMessage('M444', confirm))
  }
}
