/*
 * Leads a member through raising, lowering or removing an arranged overdraft. startOverdraft loads
 * the account and its eligibility and hands the terms to begin, which the later steps read, so it
 * has to run first. An increase goes through the forms of one or two holders, or through a single
 * question for students, to a decision. A reduction goes through a check screen. Both end in a
 * message whose confirmation sends the change.
 */
import { Accounts } from '#api/accounts/accounts'
import { Overdrafts } from '#api/accounts/overdrafts'
import { codedFailure, codeOf } from '#framework/requests/failure'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { IncreaseOverdraftRequestMemberDetailsModel } from '#model/accounts/overdraft'
import { OverdraftEligibilityAllowedAction as Action } from '#model/enums/borrowing'
import { checkOverdraftLimit, type LimitRequest } from '#rules/borrowing'
import type { Applicant } from './applicant'
import { type Application, LimitController } from './limit-controller'
import * as screens from './overdraft-screens'

/** Raises, lowers and removes the arranged overdraft of a current account. */
export class OverdraftController extends LimitController {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.OverdraftController'
  override readonly routePrefix = 'manageoverdraft'

  protected readonly screens = screens
  protected readonly failureRoute = 'manageoverdraft/changeOverdraftLimitFailure'
  /**
   * Keyed by screen, then by the figure reported; reportOf is given the same names.
   */
  protected readonly reports = {
    Landing: { current: 'qmx_ca_overdraft_current' },
    Offer: {
      current: 'qmx_ca_overdraft_current',
      wanted: 'qmx_ca_overdraft.useful',
      offered: 'qmx_ca_overdraft.offered',
    },
    Declined: { reason: 'qmx_ca_overdraft.decline_reason' },
    Increased: { chosen: 'qmx_ca_overdraft.chosen' },
    ReductionCheck: { current: 'qmx_ca_overdraft_current', wanted: 'qmx_ca_overdraft.new_requested_limit' },
  } as const

  override routes() {
    return {
      'startoverdraft/:accountId': this.startOverdraft,
      'changeOverdraftLimitFailure/:errorId': (code: string) => this.showFailure(code, 'Amend overdraft limit'),
    }
  }

  override listeners(): void {
    super.listeners()
    const { ContinueWithOtherApplicant, ReductionCheck, StudentIncrease } = screens
    this.hears(StudentIncrease, { goBack: this.showBeforeYouApply, goOn: this.submitStudent })
    this.hears(ContinueWithOtherApplicant, {
      // Back from the hand-over returns to the first holder's summary, and going on opens the
      // second holder's form. The screen is shown with two applicants, so both exist here.
      goBack: () => this.showCheckYourDetails(this.applicants[0]!),
      goOn: () => this.showIncomeDetails(this.applicants[1]!),
    })
    this.hears(ReductionCheck, { goBack: this.showReduction, confirm: this.confirmReduction })
  }

  async startOverdraft(accountId: string): Promise<void> {
    const account = await onThisRoute(Accounts.getById(accountId))
    // Stops before eligibility is requested, and no terms are set for an account that can't have
    // an overdraft.
    if (!account.AvailableOverdraft) return showMessage('M041')
    const eligibility = await onThisRoute(Overdrafts.getOverdraftEligibility(Number(accountId)))
    const { IsManageOverdraftFeatureAvailable: isAvailable } = eligibility
    // The agreed amount counts while the feature is available; otherwise the account's own limit
    // is shown. Either may be missing, in which case the terms hold 0.
    const limit = isAvailable ? eligibility.AgreedOverdraftAmount : account.OverdraftLimit
    // Has to come before the lines below, since the report and the next screens read these terms.
    // Members without employment and income are treated as students and skip the income forms.
    this.begin({
      accountId,
      limit: limit ?? 0,
      bounds: eligibility,
      availableBalance: account.AvailableBalance,
      isJoint: eligibility.IsJointAccount,
      isStudent: !eligibility.HasEmploymentAndIncome,
      pcciLink: eligibility.PcciLink,
    })
    // With no overdraft there is nothing to reduce, so the choice between raising and lowering is
    // skipped.
    if (isAvailable && limit === 0) return this.showBeforeYouApply()
    const report = isAvailable ? this.reportOf('Landing', { current: this.terms.limit }) : null
    this.show(screens.Landing, { eligibility, limit }, { report })
  }

  /** Said in place, so that closing it leads back to the account. */
  override onFailure(error: unknown): void {
    // M041 is handled here and any other failure is thrown on to the caller.
    if (codeOf(error) !== 'M041') throw error
    showMessage('M041')
  }

  /** Who has no overdraft yet was never shown the choice. */
  protected override showLandingAgain(): void {
    if (this.terms.limit === 0) this.leave()
    else super.showLandingAgain()
  }

  // Applying for a higher limit

  protected override async apply(): Promise<void> {
    const { isStudent, limit: current, bounds } = this.terms
    if (!isStudent) return super.apply()
    this.show(screens.StudentIncrease, { current, step: bounds.ModulusAmount })
  }

  private async submitStudent({ viewModel }: InstanceType<typeof screens.StudentIncrease>): Promise<void> {
    const { limit } = viewModel.values
    // The second argument marks an increase. A limit that fails the check ends here, before a
    // decision is requested.
    if (!this.validateRequestedLimit(limit!, true)) return
    await this.showDecision(Overdrafts.requestIncreaseInOverdraftLimitForStudGrad(limit!), limit!)
  }

  /** Everybody who holds the account has to answer. */
  protected async loadHolders() {
    const holders = await Overdrafts.retrieveCustomerAddressAndName()
    // The joint flag decides if there is one; without it, the number of holders does. A joint
    // account with one holder returned gives 1 < 2 and fails with M001, and so does an empty list.
    // Holders beyond the second are dropped.
    const count = (this.terms.isJoint ?? holders.length > 1) ? 2 : 1
    if (holders.length < count) throw codedFailure('M001', null)
    return holders.slice(0, count)
  }

  protected override async submit(applicant: Applicant): Promise<void> {
    // With two applicants, turn 0 is below 1 and hands over to the second; turn 1 submits for
    // both. A sole holder submits at turn 0.
    if (applicant.turn < this.applicants.length - 1) return this.handOver()
    return super.submit(applicant)
  }

  protected override stepBackFrom({ turn }: Applicant): void {
    // The first holder goes back to the start of the application, and the second to the hand-over
    // screen and not straight into the first one's answers.
    if (turn === 0) this.showBeforeYouApply()
    else this.handOver()
  }

  private handOver(): void {
    this.show(screens.ContinueWithOtherApplicant, { applicant: this.applicants[0]! })
  }

  /** The first holder tells of dependants, and the last one of the limit. */
  protected decide(applications: readonly Application[]) {
    // The order of the applications carries meaning: the first is the main applicant and gives the
    // dependants, the last gives the limit. For a sole holder both are the same entry.
    return Overdrafts.requestIncreaseInOverdraftLimit({
      IncreaseOverdraftRequestMemberDetailsModels: applications.map(
        ({ circumstances }, turn) =>
          new IncreaseOverdraftRequestMemberDetailsModel({
            AccountId: Number(this.terms.accountId),
            ...circumstances,
            HasEmploymentAndIncome: true,
            IsMainApplicant: turn === 0,
          }),
      ),
      NoOfDependants: applications[0]!.dependants,
      RequestedLimit: applications.at(-1)!.limit,
    })
  }

  protected increase(limit: number): void {
    // The request sits inside the function, so nothing is sent until the message calls it. Moved
    // out, it would change the overdraft before the member agrees.
    const confirm = () => this.change('Increased', limit, Overdrafts.confirmRequestedOverdraftLimit(limit, true))
    showMessage(getMessage('M535', limit, confirm))
  }

  // Lowering it

  protected showReduction(): void {
    const { limit: current, bounds } = this.terms
    this.show(screens.Reduction, { current, step: bounds.ModulusAmount })
  }

  protected reduce(limit: number): void {
    // The credit information link goes along, because the check screen lets the member confirm
    // only with it.
    const { limit: current, pcciLink } = this.terms
    const report = this.reportOf('ReductionCheck', { current, wanted: limit })
    this.show(screens.ReductionCheck, { current, limit, pcciLink }, { report })
  }

  private confirmReduction({ viewModel }: InstanceType<typeof screens.ReductionCheck>): void {
    const { limit } = viewModel.values
    // The same delayed request as for an increase, with false marking it as a reduction.
    const confirm = () => this.change('Reduced', limit!, Overdrafts.confirmRequestedOverdraftLimit(limit!, false))
    showMessage(getMessage('M536', limit!, confirm))
  }

  protected faultOf(request: LimitRequest, isIncrease: boolean) {
    // The available balance is added here because the overdraft rules take it into account along
    // with the direction of the change.
    const action = isIncrease ? Action.Increase : Action.Reduce
    return checkOverdraftLimit({ ...request, action, availableBalance: this.terms.availableBalance })
  }
}
