/*
 * Takes a member from a statement route to the right screen with its figures. showStatementTab
 * finds the account and stores it in loads, then showTab picks the method for its kind, which
 * brings up the screen, waits for the figures and reports to analytics. Most methods read the
 * account from loads, so it has to be set before them. activeTab remembers the part last shown,
 * for retries and for the way back, and leaving drops both. Taps come in through the handlers set
 * up in listeners.
 */
import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { Payments } from '#api/payments/payments'
import { done } from '#framework/done'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import { beginVisit, onThisRoute, whileHere } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import type { CreditCardModel } from '#model/accounts/credit-card'
import type { AccountKind } from '#model/accounts/kind'
import type { AnalyticsData } from '#phone/external'
import { FeatureSwitches } from '#phone/feature-switches'
import { qmPlugins } from '#phone/plugins'
import { accountsToPayFrom, isAnyRestricted } from '#rules/accounts'
import type { CardStack } from '#screen/card-stack'
import type { Query } from '#screen/router'
import { Journey } from '#shell/journey'
import { openMortgagePages } from '../shared/mortgage-pages'
import { CreditCardPreviousStatements, CreditCardRecentTransactions, CreditCardStatement } from './credit-card'
import { CurrentAccountStatement } from './current-account'
import { type DestinationName, destinationOf } from './destinations'
import { reportGoal, SavingsGoalOverview } from './goal-overview'
import { SavingsGoalSetup } from './goal-setup'
import { KeepwellStatement, PersonalLoan } from './loans'
import { MortgageStatement } from './mortgage'
import type { PartsViewModel } from './parts'
import { firstPeriod, type Period } from './period'
import { SavingsFullStatement, SavingsMiniStatement, SavingsStatement } from './savings'
import { StatementLoads } from './statement-loads'
import type { Transaction } from './transactions'
import type { AccountViewController } from './view-controllers'
import type { AccountViewModel, TransactionsViewModel } from './view-models'

type FullView = InstanceType<typeof SavingsFullStatement>
type GoalView = InstanceType<typeof SavingsGoalOverview>
/**
 * showPart needs both sides of it: the view model for the selected tab, and the card stack for
 * bringing a part forward.
 */
type PartsView = View<PartsViewModel, AccountViewController> & CardStack

/** Shows members the statement of an account, each kind in its own way, and leads on to what they can do with it. */
export class StatementController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.StatementController'
  override readonly feature = 'ViewStatement'
  override readonly childControllers = [
    'Accounts.CreditCardServicingController',
    'Accounts.InterestTaxPaidController',
    'Accounts.InterestRateHistoryController',
    'Accounts.IsaTransferInController',
    'Accounts.PendingTransactionsController',
    'Accounts.OverdraftController',
    'Accounts.SavingsGoalController',
    'Accounts.CreditLimitNotificationController',
    'Customer.PaperlessStatementsController',
    'Payments.TapStashSettingsController',
    'Payments.TapStashController',
    'Payments.PayOrMoveMoneyController',
    'Payments.PayeesController',
    'Payments.ViewAndCancelPaymentController',
    'Accounts.CardListController',
    'Customer.AccountDescriptionsController',
    'Accounts.AmendCreditLimitController',
  ]

  /**
   * Holds the account on view and fetches its figures. Replaced as a whole on leaving.
   */
  private loads = new StatementLoads()
  /** The part of a statement that was last on view. A way back leads there. */
  private activeTab: string | null = null
  /** What has just been done with the account's goal, for analytics. */
  private goalStatus: string | null = null

  override routes() {
    return {
      'statement/:accountId': (accountId: string, query: Query) => this.showStatementTab(accountId, null, query),
      'statement/:accountId/:tab': this.showStatementTab,
    }
  }

  override listeners(): void {
    // Taken off the instance without being bound, so these methods count on being called with this
    // controller as their this.
    const { goTo, showTransaction, tryAgain } = this
    this.hears(CurrentAccountStatement, { goTo, showTransaction, saveRoundUps: this.saveRoundUps })
    this.hears(SavingsStatement, { goTo })
    this.hears(SavingsFullStatement, { goTo })
    // Of these the last one counts.
    this.follows(CurrentAccountStatement, {
      tryAgain,
      choosePeriod: (period, view) => this.loads.period(period, view),
      // The last argument asks for transactions earlier than those on view.
      showMore: (period, view) => this.loads.period(period, view, true),
    })
    this.hears(CreditCardStatement, { goTo })
    this.hears(CreditCardRecentTransactions, { goTo, showTransaction })
    this.hears(CreditCardPreviousStatements, { showTransaction })
    this.follows(CreditCardStatement, { showTab: this.showTab })
    this.follows(CreditCardRecentTransactions, { tryAgain })
    this.follows(CreditCardPreviousStatements, {
      tryAgain,
      // Goes straight to the loads: another choice within an open screen isn't reported as a
      // statement opened.
      chooseStatement: (position, view) => this.loads.cardStatement(position, view),
    })
    this.hears(MortgageStatement, { goTo })
    this.follows(MortgageStatement, {
      tryAgain,
      chooseStatement: (position, view) => this.loads.mortgage(position, view),
    })
    this.hears(PersonalLoan, { goTo, tryAgain })
    this.hears(KeepwellStatement, { goTo })
    this.follows(SavingsStatement, {
      // Without access to the feature nothing is shown, and the tab on view stays.
      showTab: (tab) => (tab === 'goals' && !this.canAccessFeature('SavingsGoal') ? undefined : this.showTab(tab)),
    })
    this.hears(SavingsGoalSetup, { createGoal: this.createGoal })
    this.hears(SavingsGoalOverview, {
      createGoal: this.createGoal,
      changeGoal: this.changeGoal,
      removeGoal: this.removeGoal,
      topUpGoal: this.topUpGoal,
    })
    this.follows(SavingsMiniStatement, { tryAgain })
    this.follows(SavingsFullStatement, {
      tryAgain,
      choosePeriod: this.loadSavings,
      // Like choosePeriod this goes through loadSavings, so that the container gets the newest
      // statement too and its menu follows.
      showMore: (period, view) => this.loadSavings(period, view, true),
    })
  }

  override onStart(...given: Parameters<Journey['onStart']>): void {
    super.onStart(...given)
    this.loads.begin()
  }

  override onLeave(...given: Parameters<Journey['onLeave']>): void {
    super.onLeave(...given)
    this.activeTab = null
    // A load still under way goes on with the old object, and its account can't turn up in the
    // next visit.
    this.loads = new StatementLoads()
  }

  private get account(): AccountModel {
    // Missing until showStatementTab has set it, and again after leaving. The methods that use it
    // must run in between.
    return this.loads.account!
  }

  async showStatementTab(accountId: string, tab: string | null, query: Query): Promise<void> {
    // The one that the member has tapped opens at once, and its figures follow if they have changed.
    const seen = Accounts.lastSeen(accountId)
    // An account seen before is shown without waiting. Otherwise the member waits for this
    // request, and there is nothing to renew afterwards.
    const account = seen ?? (await onThisRoute(Accounts.getById(accountId)))
    // What was loaded for another account must not stand below the name of this one.
    if (account.AccountIndex !== this.loads.account?.AccountIndex) this.endScreens()
    // Comes after the comparison above, which needs the previous account, and before showTab,
    // which reads the new one.
    this.loads.account = account
    // An opening without this query clears an earlier status.
    this.goalStatus = query.savingsGoalTrackStateStatus ?? null
    // The screen and the renewal run side by side. A tab in the address goes before the remembered
    // one, and for an account just fetched the second entry is empty, which Promise.all accepts.
    await Promise.all([this.showTab(tab ?? this.activeTab), seen && this.loads.renewAccount(accountId)])
  }

  /**
   * The three kinds of savings share one method, which tells them apart itself. The methods are
   * stored unbound, so showTab has to call them with this controller.
   */
  private readonly kinds: Record<AccountKind, (tab: string | null) => Promise<void>> = {
    CurrentAccount: this.showCurrentAccountStatement,
    CreditCard: this.showCreditCard,
    CardSavings: this.showSavingsStatement,
    NonCardSavings: this.showSavingsStatement,
    TaxFreeSavings: this.showSavingsStatement,
    Keepwell: this.showKeepwellStatement,
    Mortgage: this.showMortgageStatement,
    PersonalLoan: this.showPersonalLoan,
  }

  /** Shows the account on view, or the named part of it. */
  private showTab(tab: string | null): Promise<void> {
    // A kind that the society has added since then.
    const show = this.kinds[this.account.AccountGroupType] ?? this.showCurrentAccountStatement
    // The kinds without parts ignore the tab.
    return show.call(this, tab)
  }

  /** After a failure. */
  private tryAgain(): Promise<void> {
    // showPart sets activeTab before anything is loaded, so the part that failed is the one opened
    // again.
    return this.showTab(this.activeTab)
  }

  private async showCurrentAccountStatement(): Promise<void> {
    const view = this.presentAccount(CurrentAccountStatement)
    const { viewModel } = view
    viewModel.applyData({ expectsRoundups: Feature.isEnabled('TapStash') })
    // A way back keeps the period that was on view. The first time it is option 0 without days,
    // which leaves the days to the service.
    await this.loads.period(viewModel.values.shown ?? firstPeriod, view)
    // Read after the load, so that the report tells what came with it. Without round-up details
    // the prompt is 'None' and no amount is sent; details without an amount count as 0.
    const { RoundupDetails, roundUpAction } = viewModel.values
    this.report(view, {
      'tpx.tap_stash.prompt_type': RoundupDetails ? roundUpAction : 'None',
      ...(RoundupDetails && { 'tpx.tap_stash.amount': RoundupDetails.Amount ?? 0 }),
    })
  }

  private async showSavingsStatement(tab: string | null): Promise<void> {
    // For an account that can't have a goal, 'goals' falls through: with a card to the mini
    // statement, otherwise to the full one.
    if (tab === 'goals' && this.account.IsSavingsGoalEligible) return this.showGoal()
    const isWithCard = this.account.AccountGroupType === 'CardSavings'
    // A card account opens its mini statement unless the full one is asked for by name, so null
    // leads here too.
    if (isWithCard && tab !== 'fullstatement') return this.showSavingsMiniStatement()
    const view = this.showPart(SavingsStatement, SavingsFullStatement, 'fullstatement')
    view.setTrackStatePageName(`Accounts.Statement.${isWithCard ? 'CardBasedSavings' : 'NonCardSavings'}`)
    await this.loadSavings(view.viewModel.values.shown ?? firstPeriod, view)
    this.report(view)
  }

  private async showSavingsMiniStatement(): Promise<void> {
    const view = this.showPart(SavingsStatement, SavingsMiniStatement, 'ministatement')
    const latest = await this.loads.latestSavings(view)
    // The menu belongs to the container, not to the part that was loaded, so the statement is
    // handed over here.
    this.getView(SavingsStatement).viewModel.applyData({ latest })
    this.report(view)
  }

  /**
   * The first load, a chosen period and earlier transactions all come this way, which keeps the
   * container's menu in step with the last statement.
   */
  private async loadSavings(period: Period, view: FullView, earlier?: boolean): Promise<void> {
    const latest = await this.loads.savings(period, view, earlier)
    this.getView(SavingsStatement).viewModel.applyData({ latest })
  }

  private offerGoal(): void {
    // Reached when the account has no goal, and after one has been removed.
    this.report(this.showPart(SavingsStatement, SavingsGoalSetup, 'goals'))
  }

  /** What the account is saved for; where that is nothing yet, what a goal is good for. */
  private async showGoal(): Promise<void> {
    const { AccountIndex } = this.account
    try {
      // The service takes a list; with one id the first entry is the goal, or undefined if there
      // is none.
      const [goal] = await onThisRoute(SavingsGoal.getSavingsGoalsByIds([AccountIndex]))
      if (!goal) return this.offerGoal()
      const view = this.showPart(SavingsStatement, SavingsGoalOverview, 'goals')
      view.viewModel.setData({ account: this.account, goal })
      view.scrollToTop()
      // Reported before the sources are looked for, so the goal doesn't wait for them.
      reportGoal(view, this.goalStatus)
      // Awaited inside the try, so M288 from these requests leads to the same message.
      await this.findSources(view)
    } catch (error) {
      // Only M288 is dealt with here; any other failure goes on.
      if (codeOf(error) !== 'M288') throw error
      // "OK" leads to the statement, which must not open here again.
      this.activeTab = null
      showMessage(getMessage('M288', AccountIndex))
    } finally {
      // Cleared however it ended, so that opening the tab again doesn't report the same change
      // twice.
      this.goalStatus = null
    }
  }

  /** From where the goal can be topped up. */
  private async findSources(view: GoalView): Promise<void> {
    const arrived = beginVisit(view)
    const [groups, settings] = await arrived(
      Promise.all([Accounts.getAll(), Payments.getTransferSettingByTargetIndex(this.account.AccountIndex)]),
    )
    const fromAccounts = accountsToPayFrom(groups, settings)
    // A single source is chosen for the member. With none or several the choice stays open.
    const selectedFromAccount = fromAccounts.length === 1 ? fromAccounts[0]! : null
    view.viewModel.applyData({ fromAccounts, selectedFromAccount })
    if (isAnyRestricted(fromAccounts)) Reports.trackState('Accounts.SavingsGoalOverview.ServiceRestricted')
  }

  private createGoal(): void {
    Navigation.redirectTo(`savingsgoalsetup/${this.account.AccountIndex}`)
  }

  private changeGoal(): void {
    Navigation.redirectTo(`changesavingsgoal/${this.account.AccountIndex}`)
  }

  private topUpGoal(amount: number, from: number): void {
    // The goal's own account receives the money; from is the account that the member picked.
    const to = this.account.AccountIndex
    Navigation.redirectTo(`payormovemoney/payToSavingsGoal?from=${from}&to=${to}&amount=${amount}`)
  }

  private removeGoal(): void {
    // Kept from before the question, so the answer removes the goal it was about, whatever account
    // is on view by then.
    const { AccountIndex } = this.account
    showMessage('M285', {
      primaryAfterCallback: async () => {
        const outcome = await this.sends(SavingsGoal.deleteSavingsGoal(AccountIndex), () => {})
        // Thrown before offerGoal, so the screen for a new goal appears only once the old one is
        // gone.
        if ('refused' in outcome) throw outcome.failure
        this.offerGoal()
      },
    })
  }

  private async showCreditCard(tab: string | null): Promise<void> {
    // Any other tab, null included, opens the recent transactions.
    if (tab === 'statements') return this.showCreditCardStatement()
    const view = this.showPart(CreditCardStatement, CreditCardRecentTransactions, 'recent')
    const statement = await this.loadCard(view)
    view.viewModel.applyData({ statement, shown: true })
    this.loads.showTransactions(view, statement)
    this.report(view)
  }

  /** The dates of a card's statements come with its latest transactions. */
  private async showCreditCardStatement(): Promise<void> {
    const view = this.showPart(CreditCardStatement, CreditCardPreviousStatements, 'statements')
    const { latest } = this.getView(CreditCardStatement).viewModel.values
    // If the recent transactions were opened before, their answer is still in the container and
    // nothing is requested. Opened directly, this part loads the card first to learn its dates.
    const { AvailableStatementDates, AccountNextStatementDate } = latest ?? (await this.loadCard(view))
    view.viewModel.applyData({
      statementDates: AvailableStatementDates.map(({ Date }) => Date),
      accountNextStatementDate: AccountNextStatementDate,
    })
    // Starts with the first date unless another was on view. A card without statements has nothing
    // to load, but is still reported.
    if (AvailableStatementDates.length) await this.loads.cardStatement(view.viewModel.values.shown ?? 0, view)
    this.report(view)
  }

  private async loadCard(view: View<TransactionsViewModel>): Promise<CreditCardModel> {
    const latest = await this.loads.card(view)
    // Kept in the container, where showCreditCardStatement looks for it before it asks again.
    this.getView(CreditCardStatement).viewModel.applyData({ latest })
    return latest
  }

  private async showMortgageStatement(): Promise<void> {
    const view = this.presentAccount(MortgageStatement)
    // Passed on as it is, without a default, so a first visit leaves the choice of statement to
    // the loads.
    await this.loads.mortgage(view.viewModel.values.shown, view)
    this.report(view)
  }

  private async showPersonalLoan(): Promise<void> {
    const view = this.presentAccount(PersonalLoan)
    await this.loads.loan(view)
    this.report(view)
  }

  private async showKeepwellStatement(): Promise<void> {
    // Nothing is loaded beyond the account, so the report follows at once.
    this.report(this.presentAccount(KeepwellStatement))
  }

  private presentAccount<V extends View<AccountViewModel>>(screen: ScreenClass<V>): V {
    const view = this.loads.name(this.getView(screen))
    this.showView(view)
    return view
  }

  /** Brings a part of a statement forward and remembers it for the way back. */
  private showPart<P extends View<AccountViewModel>>(
    whole: ScreenClass<PartsView>,
    part: ScreenClass<P>,
    selectedTab: string,
  ): P {
    // Container and part have view models of their own, so both go through the loads.
    const container = this.loads.name(this.getView(whole))
    const view = this.loads.name(this.getView(part))
    // In the savings container this also moves the active tab and decides whether there is a menu.
    container.viewModel.applyData({ selectedTab })
    container.setActiveItem(view)
    // Set before the caller loads anything, because tryAgain relies on it after a failure.
    this.activeTab = selectedTab
    this.showView(container)
    // Not awaited, so the part is returned without waiting for the flag. The savings container has
    // no menu as long as the flag is null.
    done(
      FeatureSwitches.getFlag('PaperlessSettingOptions').then((paperlessSettingOptionsEnabled) =>
        container.viewModel.applyData({ paperlessSettingOptionsEnabled }),
      ),
    )
    return view
  }

  /** Tells analytics of a statement that the member has opened, once it is there. */
  private report(view: View, data?: AnalyticsData): void {
    // Callers that load figures call this afterwards, so a load that failed isn't counted as a
    // statement opened.
    const { AccountTypeDisplay, AccountType } = this.account
    Reports.trackStateWithProduct(view, AccountTypeDisplay, AccountType, null, data)
  }

  // Taps

  private goTo(name: DestinationName): void | Promise<void> {
    const { AccountIndex, AccountGroupType } = this.account
    const { route, native, feature, options } = destinationOf(name)
    // A screen of the phone goes before the route, and the feature is checked only on the way to
    // the route.
    const show = native && qmPlugins.nativeView[native]
    // A destination without a route stands for the mortgage pages, whatever else it says.
    if (!route) return openMortgagePages()
    if (show) show(AccountIndex)
    else if (!feature || this.canAccessFeature(feature)) {
      Navigation.redirectTo(route(AccountIndex, AccountGroupType), options)
    }
  }

  private saveRoundUps(amount: string): void {
    Navigation.redirectTo(`tapstash?isRoundup=true&amount=${amount}`)
  }

  /** The phone has a screen for it. Where the shop is, it shows only if the service tells. */
  private async showTransaction(transaction: Transaction): Promise<void> {
    // Without enriched information both are undefined, nothing is requested, and the phone gets
    // null for the shop.
    const { CanEnhance, Key } = transaction.EnrichedInformation ?? {}
    // A failed lookup becomes null, so the transaction still opens, only without its shop.
    const details = CanEnhance && Key && Accounts.getEnrichedTransactionsExtendedDetails(Key).catch(() => null)
    const shop = details ? await whileHere(details) : null
    qmPlugins.nativeView.showTransactionDetails(transaction, shop?.data ?? null)
  }
}
