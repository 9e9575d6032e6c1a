import { display } from '#framework/display'
import { amount } from '#framework/formatters/amounts'
import { Navigation } from '#framework/navigation'
import type { ScreenClass, View } from '#framework/screen'
import type { ViewController } from '#framework/view-controller'
import type { ViewModel } from '#framework/view-model'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { CustomerContactDetails, circumstances, RiskLimitDecisionModel } from '#model/accounts/lending'
import {
  RiskLimitDecisionHardRejectReasonType as Reasons,
  RiskLimitDecisionStatusType as Status,
} from '#model/enums/borrowing'
import type { checkLimit, LimitRequest } from '#rules/borrowing'
import type { ValuesOf } from '#screen/record'
import { Journey } from '#shell/journey'
import { unknownOutcome } from '#shell/outcome'
import type { Applicant, ApplicantViewModel } from './applicant'
import { circumstancesOf } from './application'
import type * as creditLimitScreens from './credit-limit-screens'

/** What both journeys show, each in its own words. */
type Screens = Omit<typeof creditLimitScreens, 'Landing'> & {
  Landing: ScreenClass<View<ViewModel, ViewController & { $events: { apply: []; reduce: [] } }>>
}

/** How far a limit can be changed, spelled as the service spells it. */
interface Bounds {
  MaximumLimitForDecrease: number
  MaximumLimitForIncrease: number
  MinimumLimitForDecrease: number
  MinimumtLimitForIncrease: number
  ModulusAmount: number
}

/** What is known of the account, as long as the member is here. */
interface Terms {
  accountId: string
  limit: number
  bounds: Bounds
  // Of an overdraft.
  availableBalance: number | null
  /** Null where the service doesn't say so. */
  isJoint: boolean | null
  isStudent: boolean
  /** The pre-contract credit information. */
  pcciLink: string | null
}

const noTerms: Terms = {
  accountId: '',
  limit: 0,
  bounds: {
    MaximumLimitForDecrease: 0,
    MaximumLimitForIncrease: 0,
    MinimumLimitForDecrease: 0,
    MinimumtLimitForIncrease: 0,
    ModulusAmount: 0,
  },
  availableBalance: null,
  isJoint: false,
  isStudent: false,
  pcciLink: null,
}

/** What analytics can get to know of a step. */
interface Facts {
  current: number
  wanted: number | null
  offered: number | null
  chosen: number
  balance: number | null
  reason: string | undefined
}

/** By the names that they have there. A step without any is only reported. */
type Reports = Partial<Record<keyof Screens | 'ReductionCheck', Partial<Record<keyof Facts, `qmx_${string}`>>>>

/** What an applicant has answered. */
export interface Application {
  circumstances: ValuesOf<typeof circumstances>
  dependants: number
  limit: number
}

/** How members get a higher limit, and how they lower it: the same for credit cards and overdrafts. */
export abstract class LimitController extends Journey {
  protected abstract readonly screens: Screens
  protected abstract readonly reports: Reports
  /** Shows what speaks against a change that was already proved. */
  protected abstract readonly failureRoute: string
  /** What analytics calls an offer, where that is not the screen's own name. */
  protected readonly offerPages: { asked: string; less: string } | null = null

  protected terms = noTerms
  protected applicants: readonly Applicant[] = []

  override listeners(): void {
    const { Landing, BeforeYouApply, IncomeDetails, MonthlyOutgoings, CheckYourDetails, Offer, Reduction } =
      this.screens
    const { showIncomeDetails, showMonthlyOutgoings } = this
    this.hears(Landing, { apply: this.showBeforeYouApply, reduce: this.showReduction })
    this.hears(BeforeYouApply, { goBack: this.showLandingAgain, apply: this.apply })
    this.hears(IncomeDetails, { goBack: this.of(this.stepBackFrom), goOn: this.of(showMonthlyOutgoings) })
    this.hears(MonthlyOutgoings, { goBack: this.of(showIncomeDetails), goOn: this.of(this.showCheckYourDetails) })
    this.hears(CheckYourDetails, {
      goBack: this.of(showMonthlyOutgoings),
      edit: this.of(showIncomeDetails),
      goOn: this.of(this.submit),
    })
    this.hears(Offer, { confirm: this.acceptOffer })
    this.hears(Reduction, { goBack: this.showLandingAgain, goOn: this.checkReduction })
  }

  /** One form back, as the arrow in the title bar: nobody loses fifteen answers over the last one. */
  override customHandleBackButton(): boolean {
    const screen = display.currentView!.viewController as { goBack?: () => void }
    screen.goBack?.()
    return 'goBack' in screen
  }

  /** What follows on an applicant's screen concerns the same applicant. */
  protected of(step: (applicant: Applicant) => unknown) {
    return ({ viewModel }: { viewModel: ApplicantViewModel }) => step.call(this, viewModel.values.applicant!)
  }

  override onLeave(...given: Parameters<Journey['onLeave']>): void {
    super.onLeave(...given)
    this.terms = noTerms
    this.applicants = []
  }

  /** A member who comes back to the same account finds their answers again. */
  protected begin(terms: Partial<Terms>): void {
    if (terms.accountId !== this.terms.accountId) this.endScreens()
    this.terms = { ...noTerms, ...terms }
  }

  protected reportOf(step: keyof Reports, facts: Partial<Facts>): Record<string, unknown> {
    return Object.fromEntries(
      Object.entries(this.reports[step] ?? {}).map(([fact, name]) => [
        `tpx.qmx_servicing.${name}`,
        facts[fact as keyof Facts],
      ]),
    )
  }

  protected showLandingAgain(): void {
    this.show(this.screens.Landing)
  }

  // Applying for a higher limit

  protected abstract loadHolders(): Promise<readonly CustomerContactDetails[]>
  protected abstract decide(applications: readonly Application[]): Promise<RiskLimitDecisionModel>
  protected abstract increase(limit: number): void | Promise<void>

  protected showBeforeYouApply(): void {
    const { limit, isStudent } = this.terms
    this.show(this.screens.BeforeYouApply, { isNew: limit === 0, isStudent })
  }

  protected async apply(): Promise<void> {
    const holders = await onThisRoute(this.loadHolders())
    const names = holders.map(({ Name, FirstName }) => FirstName || Name || null)
    this.applicants = holders.map(({ Name, AddressLines }, turn) => ({
      turn,
      name: Name,
      firstName: names[turn]!,
      address: AddressLines,
      partner: holders[1 - turn] ? (names[1 - turn] ?? 'the other account holder') : null,
    }))
    this.showIncomeDetails(this.applicants[0]!)
  }

  protected stepBackFrom(_applicant: Applicant): void {
    this.showBeforeYouApply()
  }

  protected showIncomeDetails(applicant: Applicant): void {
    this.show(this.screens.IncomeDetails, { applicant }, { key: applicant.turn })
  }

  protected showMonthlyOutgoings(applicant: Applicant): void {
    const step = this.terms.bounds.ModulusAmount
    this.show(this.screens.MonthlyOutgoings, { applicant, step }, { key: applicant.turn })
  }

  protected showCheckYourDetails(applicant: Applicant): void {
    const { income, outgoings } = this.answersOf(applicant)
    const { limit: wanted } = outgoings.answers
    if (wanted !== null && !this.validateRequestedLimit(wanted, true)) return
    const played = [...income.played, ...outgoings.played]
    this.show(
      this.screens.CheckYourDetails,
      { applicant, played },
      { report: this.reportOf('CheckYourDetails', { wanted }) },
    )
  }

  protected async submit(_applicant: Applicant): Promise<void> {
    const applications = this.applicants.map((applicant): Application => {
      const { income, outgoings } = this.answersOf(applicant)
      return {
        circumstances: circumstancesOf(income.answers, outgoings.answers),
        dependants: income.answers.noOfDependents ?? 0,
        limit: outgoings.answers.limit ?? 0,
      }
    })
    await this.showDecision(this.decide(applications), applications.at(-1)!.limit)
  }

  /** Each applicant has forms of their own, so that their answers never mix. */
  private answersOf({ turn }: Applicant) {
    const { IncomeDetails, MonthlyOutgoings } = this.screens
    return {
      income: this.getView(IncomeDetails, turn).viewModel.values,
      outgoings: this.getView(MonthlyOutgoings, turn).viewModel.values,
    }
  }

  protected async showDecision(call: Promise<RiskLimitDecisionModel>, asked: number): Promise<void> {
    const outcome = await this.sends(call)
    if ('refused' in outcome) throw outcome.failure
    const { Status: status, ApprovedLimit: offered, DesiredLimit } = outcome.answer
    if (!Object.values<number>(Status).includes(status)) throw unknownOutcome()
    const { limit: current, pcciLink, bounds } = this.terms
    const { MinimumtLimitForIncrease, ModulusAmount: step } = bounds
    const isSoftDeclined = status === Status.SoftReject
    const wanted = DesiredLimit ?? asked
    // Without a figure, a yes is one to what was asked for, and less than that is nothing.
    const approved = offered ?? (isSoftDeclined ? 0 : wanted)
    // Of what lies below the least there is nothing to choose.
    if (status === Status.HardReject || approved < MinimumtLimitForIncrease) return this.showDeclined(outcome.answer)
    const pageName = this.offerPages?.[isSoftDeclined ? 'less' : 'asked']
    const report = this.reportOf('Offer', { current, wanted, offered })
    const limit = isSoftDeclined ? approved : wanted
    this.show(
      this.screens.Offer,
      { isSoftDeclined, approved, step, limit, pcciLink },
      { report, ...(pageName && { pageName }) },
    )
  }

  private showDeclined(decision: RiskLimitDecisionModel): void {
    const [reason] = Object.entries(Reasons).find(([, value]) => value === decision.Reason) ?? []
    const { RiskLimitDecisionDeclineReasonHeader: reasonsHeader, RiskLimitDecisionDeclineReasonText: reasons } =
      decision
    this.show(this.screens.Declined, { reasonsHeader, reasons }, { report: this.reportOf('Declined', { reason }) })
  }

  private acceptOffer({ viewModel }: InstanceType<Screens['Offer']>): void | Promise<void> {
    const { limit, approved } = viewModel.values
    if (this.validateRequestedLimit(limit!, true, approved!)) return this.increase(limit!)
  }

  // Lowering it

  protected abstract showReduction(): void
  protected abstract reduce(limit: number): void | Promise<void>

  private checkReduction({ viewModel }: InstanceType<Screens['Reduction']>): void | Promise<void> {
    const { limit } = viewModel.values
    if (this.validateRequestedLimit(limit!, false)) return this.reduce(limit!)
  }

  // Both

  /** What speaks against a limit, as a message. */
  protected abstract faultOf(request: LimitRequest, isIncrease: boolean): ReturnType<typeof checkLimit>

  /** Whether a limit can be had. If not, the member is told why. */
  protected validateRequestedLimit(
    limit: number,
    isIncrease: boolean,
    approved = this.terms.bounds.MaximumLimitForIncrease,
  ): boolean {
    const { limit: agreedAmount, bounds } = this.terms
    const { MinimumtLimitForIncrease, MinimumLimitForDecrease, MaximumLimitForDecrease, ModulusAmount } = bounds
    const [lowest, highest] = isIncrease
      ? [MinimumtLimitForIncrease, approved]
      : [MinimumLimitForDecrease, MaximumLimitForDecrease]
    const request = {
      requestedAmount: limit,
      agreedAmount,
      modulusAmount: ModulusAmount,
      minimumtLimit: lowest,
      maximumLimit: highest,
    }
    const fault = this.faultOf(request, isIncrease)
    if (!fault) return true
    const messages = {
      M049: () => getMessage('M049'),
      M050: () => getMessage('M050', amount(lowest, true), amount(highest, true)),
      M056: () => getMessage('M056', ModulusAmount),
    }
    showMessage(messages[fault.errorCode]())
    return false
  }

  /** Waits for a change, for which the member may have to prove who they are, and says what came of it. */
  protected async change(
    step: 'Increased' | 'Reduced',
    limit: number,
    call: Promise<{ AvailableBalance?: number | null; ErrorCode?: string | null }>,
  ): Promise<void> {
    const outcome = await this.sends(call)
    if ('refused' in outcome) {
      if (!outcome.answer) throw outcome.failure
      return Navigation.redirectTo(`${this.failureRoute}/${outcome.refused}`, { clearHistory: 'controller' })
    }
    const balance = outcome.answer.AvailableBalance ?? null
    this.show(this.screens[step], { limit, balance }, { report: this.reportOf(step, { chosen: limit, balance }) })
  }

  protected showFailure(code: string, title: string): void {
    showMessage(getMessage<string>(code), { title })
  }
}
