import { buildServiceMessageData } from '#analytics/records'
import { QuickBalance as Balances } from '#api/accounts/quick-balance'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { content } from '#framework/cms'
import { Navigation } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import type { GetQuickBalanceModel } from '#model/accounts/quick-balance'
import { hasUsableSavings, isAnyRestricted } from '#rules/accounts'
import { accountBadges } from '#rules/badges'
import { TargetProcess } from '#rules/journeys'
import { newlyReachedGoals } from '#rules/savings-goals'
import { html } from '#screen/markup'
import { Journey } from '#shell/journey'
import { SessionState } from '#shell/session-state'
import { GuidError } from '../shared/guid-error'
import { SavingsGoals } from '../shared/savings-goals'
import { QuickBalance } from './quick-balance'
import { QuickBalanceIntro } from './quick-balance-intro'

const { QuickBalanceSettings } = TargetProcess

/** Shows balances before the login, to members who want that. */
export class QuickBalanceController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.QuickBalanceController'
  override readonly feature = 'QuickBalance'
  override readonly needsLogin = false

  override routes() {
    return { showQuickBalance: this.showQuickBalance }
  }

  override listeners() {
    this.hears(QuickBalanceIntro, { setUp: this.setUp })
    this.hears(QuickBalance, { setUp: this.setUp })
    this.hears(GuidError, { logIn: () => Navigation.redirectTo('showLogIn', { slide: 'right' }) })
  }

  /** Goals know their accounts by positions, which others change before the login. */
  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    // A member who is logged in by the time they leave keeps the goals already fetched.
    if (!SessionState.getAuthenticated()) SavingsGoal.getAllSavingsGoal.clear()
  }

  async showQuickBalance(): Promise<void> {
    try {
      const balances = await onThisRoute(Balances.getQuickBalances())
      if (balances.QuickBalanceOptIn) await this.showBalances(balances)
      else this.show(QuickBalanceIntro)
    } catch (error) {
      // Everything but M500 goes on to the caller. showBalances is awaited inside the try, so a
      // failure in there is sorted here as well.
      if (codeOf(error) !== 'M500') throw error
      this.show(
        GuidError,
        { errorTitle: content('BAMSG0671'), errorMessage: content('BAMSG0672'), activeIndex: 1 },
        { pageName: 'Utility.GuidError.QuickBalance.NotLoggedInWithinLimit' },
      )
    }
  }

  /** Without the savings goals, if they can't be had. */
  private async showBalances(balances: GetQuickBalanceModel): Promise<void> {
    const accounts = balances.QuickBalanceAccountList
    const isRestricted = isAnyRestricted(accounts)
    const notice = noticeFor(balances, isRestricted)
    // An empty list still gets its screen if a notice explains it; without one, M081 is shown
    // instead.
    if (!accounts.length && !notice.blockedTitle) return showMessage('M081')
    // The request starts here and runs beside the preparation of the badges. Its failure becomes
    // null, while a failed preparation still stops the screen.
    const goals = hasUsableSavings(accounts) ? SavingsGoal.getAllSavingsGoal().catch(() => null) : null
    const [found] = await onThisRoute(Promise.all([goals, accountBadges.prepare()]))
    const view = this.getView(QuickBalance)
    view.viewModel.applyData({ accountsDetails: SavingsGoals.itemsFor(accounts, found), ...notice })
    const pageName = isRestricted ? 'Accounts.QuickBalance.ServiceRestricted' : null
    // The report is built from the view, which therefore has to be filled first.
    this.show(QuickBalance, {}, { pageName, report: buildServiceMessageData(view) })
    // No goals are at hand when no usable savings were listed or when the request for them failed.
    const reached = newlyReachedGoals(found ?? [], accounts)
    if (reached.length) SavingsGoals.showGoalReachedMessage(reached, found!.length)
  }

  /** The settings lie behind the login. */
  private setUp(): void {
    if (session.getStandInProcessActivated()) showMessage('M237')
    else if (session.getUnSanctionsPending()) showMessage('M280')
    else Navigation.redirectTo(`showLogIn?tpi=${QuickBalanceSettings}`, { slide: 'right' })
  }
}

/** What the member should know above the balances. News of the service go before what is wrong with one account. */
function noticeFor({ QuickBalanceUNSanctionsPending: isHeld }: GetQuickBalanceModel, isRestricted: boolean) {
  const isStandIn = session.getStandInProcessActivated()
  if (!isStandIn) session.setUnSanctionsPending(isHeld)
  const [title, text] = isStandIn ? ['BACT0174', 'BACT0175'] : isHeld ? ['BACT0351', 'BACT0352'] : []
  if (title && text) {
    const blockedContent = isRestricted ? html`${content(text)}<br/><br/>${content('BACT0661')}` : content(text)
    return { blockedTitle: content(title), blockedContent, blockedExpanded: true }
  }
  if (!isRestricted) return { blockedTitle: null, blockedContent: null, blockedExpanded: false }
  return { blockedTitle: content('BACT0660'), blockedContent: content('BACT0661'), blockedExpanded: true }
}
