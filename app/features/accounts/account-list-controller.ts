import { buildServiceMessageData, userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { promptContext } from '#api/campaigns/prompt-context'
import { Security } from '#api/security/security'
import { content } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { amount as pounds } from '#framework/formatters/amounts'
import { Navigation } from '#framework/navigation'
import type { View } from '#framework/screen'
import { session } from '#framework/session'
import { beginVisit } from '#framework/visit'
import type { AccountModel } from '#model/accounts/account'
import type { SavingsGoalModel } from '#model/accounts/savings-goal'
import type { HyperLinkPromptModel } from '#model/campaigns/prompts'
import { qmPlugins } from '#phone/plugins'
import { hasUsableSavings, isAnyRestricted } from '#rules/accounts'
import { accountBadges } from '#rules/badges'
import { newlyReachedGoals } from '#rules/savings-goals'
import { tourNamed } from '#rules/tour'
import { TOUR_VERSION } from '#rules/tour-version'
import type { Plain } from '#screen/record'
import type { Query } from '#screen/router'
import { prepare } from '#shell/ahead'
import { BlankView } from '#shell/blank-view'
import { Journey } from '#shell/journey'
import { resolveBooleanQueryParam } from '#shell/links'
import { asSecondary, type PromptAction, PromptActions } from '#shell/prompt-actions'
import { SessionState } from '#shell/session-state'
import { startUp } from '#shell/start-up'
import { fillWith } from '../shared/filled-later'
import { SavingsGoals } from '../shared/savings-goals'
import { greeting } from './account-context'
import { countedGroups, type GhostPrompt, overviewOf } from './account-groups'
import { AccountList, groupsOn, type HeroPrompt, type PromptType, showGroups } from './account-list'
import { renewGoals } from './account-list-group'
import { BlockedAccountList } from './blocked-account-list'
import { CashLensNotEligible } from './cash-lens-not-eligible'

/** In milliseconds: long enough to see the accounts first. */
const TOUR_DELAY = 500

/** Shows members their accounts, and leads on to whatever they tap there. Most journeys start here and return. */
export class AccountListController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.AccountListController'
  override readonly backLogsOut = true
  override readonly childControllers = [
    'Accounts.StatementController',
    'Accounts.SavingsGoalController',
    'Accounts.OverdraftController',
    'Accounts.CreditCardServicingController',
    'Campaigns.CampaignController',
    'Communication.TourController',
    'Customer.BiometrySettingsController',
    'Customer.ManageAuthorisationsController',
    'Customer.MarketingPreferencesController',
    'Customer.PaperlessStatementsController',
    'Customer.PersonalDetailsController',
    'Customer.QuickBalanceSettingsController',
    'Customer.ViewAndMaintainNotificationsController',
    'Products.SavingsAndNonSavingsController',
    'Products.ProductsAndApplicationsController',
    'Payments.TapStashController',
    'Payments.TapStashSettingsController',
    'Payments.PayeesController',
    'Payments.ViewAndCancelPaymentController',
    'Payments.PayOrMoveMoneyController',
  ]

  override routes() {
    return {
      accountlist: this.comeHome,
      nativeaccountlist: this.showAccounts,
      cashLensNotEligible: this.showCashLensNotEligible,
    }
  }

  override listeners() {
    prepare(() => this.getView(AccountList))
    this.hears(AccountList, {
      openAccount: (index) => Navigation.redirectTo(`statement/${index}`),
      followLink,
      acceptPrompt: (prompt, type) => followPrompt(prompt, type, prompt),
      answerPrompt: (prompt, type) => followPrompt(prompt, type, asSecondary(prompt)),
      saveAmount: (amount) => openTapStash(pounds(amount, true), `tapstash?amount=${amount}`),
      // The index after the last amount stands for another one.
      saveOther: (index) => openTapStash('Other', `tapstash?index=${index}`),
      changeAmounts: () => openTapStash('Settings Cog', 'tapstashsettings/show'),
    })
    this.hears(CashLensNotEligible, { close: () => Navigation.redirectTo('accountlist') })
  }

  /** Everybody comes home by this route. Nothing before it is left to go back to. */
  comeHome({ forceRefresh, showNewTour }: Query): void {
    SessionState.seeAccounts()
    openAccountList(forceRefresh, showNewTour)
  }

  /** The phone may have an account list of its own, which then lies over a blank screen. */
  async showAccounts(query: Query): Promise<void> {
    const { showAccountList } = qmPlugins.nativeView
    if (!showAccountList) return this.showOwnScreen(query)
    // On the way back there must be nothing left that still moves.
    if (!resolveBooleanQueryParam(query.redirect)) return openAccountList(query.forceRefresh)
    showAccountList()
    this.showUnreported(BlankView)
  }

  private showOwnScreen(query: Query): Promise<void> {
    // The society works with what it knows, or has to check who the member is.
    if (session.getStandInProcessActivated()) return this.showBlocked('BACT0400', 'BACT0401', 'BACT0087', false)
    if (session.getUnSanctionsPending()) return this.showBlocked('BACT0351', 'BACT0352', 'BACT0352', true)
    return this.showOverview(query)
  }

  /** The screen lives as long as the login: until the answer comes it shows what it showed before, if that still holds. */
  private async showOverview({ forceRefresh, showNewTour: afterLogin }: Query): Promise<void> {
    const view = this.showUnreported(AccountList, {
      greeting: greeting(),
      noAccountsMessage: content('BACT0087'),
      leftBtn: 'cashLens',
    })
    const { viewModel } = view
    const arrived = beginVisit(view)
    if (Accounts.haveChanged()) for (const group of groupsOn(viewModel)) group.set('isAwaited', true)
    viewModel.applyData({ isOnItsWay: !viewModel.values.accounts, hasFailed: false })
    try {
      const { AccountGroups: groups, Prompts: prompts } = await arrived(
        Accounts.getAccountsAndCustomerInfo(
          resolveBooleanQueryParam(forceRefresh),
          {
            ...promptContext(),
            PageContext: 'AccountsOverview',
            ShouldRetrieveAccountsAndBalances: true,
            ShouldRetrievePrompts: !session.get('promptNotAvailable'),
            TMCSupported: true,
          },
          // What stands keeps the place of what is on its way, and can be tapped meanwhile.
          { indicator: false },
        ),
      )
      if (afterLogin !== undefined) showNewTour(view)
      const coming = loadGoals(groups)
      const goals = SavingsGoal.getAllSavingsGoal.atHand()
      await arrived(accountBadges.prepare())

      const accounts = groups.flatMap((group) => group.Accounts)
      const isRestricted = isAnyRestricted(accounts)
      viewModel.set('isRestricted', isRestricted)
      view.setTrackStatePageName(isRestricted ? 'Accounts.AccountList.ServiceRestricted' : null)

      // The society doesn't recommend itself beside bad news.
      const heroPrompt = String(viewModel.values.serviceTitle) ? null : (prompts?.HeroPromptList?.[0] ?? null)
      const overview = overviewOf(groups, goals ?? viewModel.values.goals, prompts)
      showGroups(viewModel, overview.groups)
      viewModel.applyData({ heroPrompt, accountsCounted: countedGroups(overview.groups) })
      const hero = heroPrompt ? [{ ...heroPrompt, type: 'hero' }] : []
      Reports.trackStateWithPrompts(view, [...hero, ...overview.promptsAll])
      viewModel.set('isOnItsWay', false)

      const all = (await arrived(coming)) ?? []
      viewModel.set('goals', all)
      if (!goals) for (const group of groupsOn(viewModel)) renewGoals(group, all)
      announceReachedGoals(all, accounts)
    } catch (error) {
      if (Accounts.haveChanged()) viewModel.applyData({ accounts: null, accountsCounted: null })
      viewModel.applyData({ isOnItsWay: false, hasFailed: !viewModel.values.accounts })
      throw error
    }
  }

  /** For as long as members can only look at their accounts. */
  private async showBlocked(
    title: string,
    text: string,
    noAccountsMessage: string,
    isExpanded: boolean,
  ): Promise<void> {
    const view = this.showUnreported(BlockedAccountList, {
      greeting: greeting(),
      blockedTitle: content(title),
      blockedContent: content(text),
      blockedExpanded: isExpanded,
      lastLoginDateTime: session.getLastLoginDateTime(),
    })
    const goals = SavingsGoal.getAllSavingsGoal.atHand()
    const answer = loadAccounts()
    await fillWith(view, answer, ({ accounts }) => ({
      accounts: SavingsGoals.itemsFor(accounts, goals),
      accountsCounted: accounts.length ? `${accounts.length} accounts` : null,
      noAccountsMessage: content(noAccountsMessage),
    }))
    Reports.trackState(view, buildServiceMessageData(view))
    const { accounts, coming } = await answer
    const all = await beginVisit(view)(coming)
    if (!all) return
    if (!goals) view.viewModel.set('accounts', SavingsGoals.itemsFor(accounts, all))
    announceReachedGoals(all, accounts)
  }

  showCashLensNotEligible(): void {
    this.show(CashLensNotEligible)
  }
}

/** Once for each version of the application, a login ends with what is new in it. */
function showNewTour(view: View): void {
  if (!Feature.isEnabled('AmendPayeeReference') || startUp.name !== 'loginJourney') return
  if (session.getTourVersionSeen() || !tourNamed('newTour')?.pageList.length) return
  view.after(TOUR_DELAY, () => {
    // Who has gone on already will see it after another login.
    if (display.currentView !== view) return
    Navigation.redirectTo('tour/newTour')
    Security.updateTourVersionSeen(TOUR_VERSION).catch(() => {})
  })
}

function openAccountList(forceRefresh?: string, showNewTour?: string): void {
  const query = Navigation.encodeObjectAsQueryStringParams({
    redirect: true,
    forceRefresh: resolveBooleanQueryParam(forceRefresh),
    ...(showNewTour !== undefined && { showNewTour }),
  })
  Navigation.redirectTo(`nativeaccountlist?${query}`, { clearHistory: true, slide: 'none' })
}

/** A campaign's link stands on an account, which it may be about. */
function followLink(prompt: Plain<HyperLinkPromptModel>, position: number, accountIndex: number): void {
  Reports.setTappedPrompt(prompt, position, 'account_hyperlink')
  PromptActions.follow(prompt, accountIndex)
}

/** A prompt leads to one place, its second button to another. */
function followPrompt(prompt: HeroPrompt | GhostPrompt, type: PromptType, destination: PromptAction): void {
  Reports.setTappedPrompt(prompt, 'promptIndex' in prompt ? prompt.promptIndex : null, type)
  PromptActions.follow(destination)
}

function openTapStash(text: string, route: string): void {
  const data = { name: 'button', action: 'tapped', text, context: 'tap_stash_widget ' }
  Reports.trackAction('button', userAction(data))
  Navigation.redirectTo(route)
}

/** All in one list, with what members save for on them, which comes later. */
async function loadAccounts() {
  const accounts = (await Accounts.renewAll()).flatMap((group) => group.Accounts)
  const coming = loadGoals(accounts)
  await accountBadges.prepare()
  return { accounts, coming }
}

/**
 * Null where there can be none, and where they don't come: accounts are then shown without them. They are there to be tapped
 * meanwhile, so the load shows no sign.
 */
async function loadGoals(accounts: Parameters<typeof hasUsableSavings>[0]): Promise<SavingsGoalModel[] | null> {
  if (!hasUsableSavings(accounts)) return null
  const { atHand, preload } = SavingsGoal.getAllSavingsGoal
  if (!atHand()) await preload()
  return atHand()
}

function announceReachedGoals(goals: readonly SavingsGoalModel[], accounts: readonly AccountModel[]): void {
  const reached = newlyReachedGoals(goals, accounts)
  if (reached.length) SavingsGoals.showGoalReachedMessage(reached, goals.length)
}
