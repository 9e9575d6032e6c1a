import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { display } from '#framework/display'
import { Navigation } from '#framework/navigation'
import type { ScreenClass, View } from '#framework/screen'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import type { AccountGroupModel, AccountModel } from '#model/accounts/account'
import { PaymentsAndTransfersResult as Result } from '#model/enums/payments'
import type { PaymentResult } from '#model/payments/payment'
import { currentAccountChoices, isAnyRestricted, isCurrentAccount } from '#rules/accounts'
import { Journey } from '#shell/journey'
import { unknownOutcome } from '#shell/outcome'
import { fillWith } from '../shared/filled-later'
import type { ByAccountViewModel } from './by-account'
import { showHardReject, showSoftReject } from './rejects'
import { type Restriction, tellRestricted } from './restriction'

interface Listing<V extends View> {
  screen: ScreenClass<V>
  /** What analytics call it, where that is not its own name. */
  pageName?: string
  /** While one of the accounts can't be used, nothing is listed for any of them. */
  restricted: Restriction
  load: (account: AccountModel, accounts: readonly AccountModel[]) => Promise<Partial<V['viewModel']['$data']>>
}

export interface Decision {
  goOn: () => Promise<PaymentResult>
  giveUp: () => Promise<unknown>
}

/** What a member has asked for, and where it leads. */
interface Wish {
  /** What analytics call it from the question until its end. */
  process?: string
  call: Promise<PaymentResult>
  /** Where the society advises against it, that is up to the member. */
  decision: Decision
  isDone: () => unknown
  /** The member wouldn't prove who they are. By default they stay where they were. */
  isTurnedDown?: () => void
}

/** Lists what is set up on a member's current account, and changes or ends it. */
export abstract class ByAccountJourney extends Journey {
  override readonly showViewsInSubContainer = 'ifChild'

  /** The account whose list is on view. */
  protected account: AccountModel | null = null
  /** The screen that it stands on. */
  private listView: View<ByAccountViewModel> | null = null

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    this.account = this.listView = null
  }

  /** Shows the list of an account: of the oldest, where the route names none or one that isn't there. */
  protected async list<V extends View<ByAccountViewModel>>(accountIndex: string, listing: Listing<V>): Promise<void> {
    const show = (data: Partial<ByAccountViewModel['$data']>) =>
      this.show(listing.screen, data as Partial<V['viewModel']['$data']>, { pageName: listing.pageName ?? null })
    // The accounts may take a while, too.
    this.listView?.viewModel.applyData({ isOnItsWay: true, hasFailed: false })
    let groups: AccountGroupModel[]
    try {
      groups = await onThisRoute(Accounts.getAll())
    } catch (error) {
      // What was deleted can't stay on view.
      show({ isOnItsWay: false, hasFailed: true })
      throw error
    }
    const current = groups.filter(isCurrentAccount).at(-1)?.Accounts ?? []
    if (isAnyRestricted(current)) return tellRestricted(listing.restricted)
    const accounts = currentAccountChoices(groups)
    if (!accounts.length) return showMessage('M406')

    const asked = Number.parseInt(accountIndex, 10)
    const selectedAccountIndex = Math.max(
      0,
      accounts.findIndex(({ value }) => value === asked),
    )
    const account = current.find(({ AccountIndex }) => AccountIndex === accounts[selectedAccountIndex]!.value)!
    this.account = account
    const view = show({ accounts, selectedAccountIndex })
    this.listView = view
    await fillWith(view, listing.load(account, current), (listed) => ({
      ...newsIn(listed, view.viewModel),
      listedAccountIndex: account.AccountIndex,
    }))
  }

  /** The list of the account, at once and afresh. What came before it is left behind. */
  protected listAgain(): void {
    Navigation.redirectTo(`${this.startRoute}/${this.account!.AccountIndex}`, {
      refreshController: true,
      slide: 'none',
    })
  }

  /** On the way back, earlier accounts don't come again. */
  protected changeAccount(accountIndex: number): void {
    Navigation.redirectTo(`${this.startRoute}/${accountIndex}`, { clearHistory: 'controller' })
  }

  /** Leads on to what the society says to a wish. */
  protected async fulfil(wish: Wish): Promise<void> {
    // Whoever goes back to the list sees nothing there that may no longer be true.
    this.listView?.viewModel.set('listedAccountIndex', null)
    const outcome = await this.sends(wish.call, wish.isTurnedDown ?? (() => {}))
    if ('refused' in outcome) throw outcome.failure

    const { Result: result, Message: text } = outcome.answer
    const end = (how: string) => wish.process && Reports.completeProcess(wish.process, how)
    switch (result) {
      case Result.Success:
        return void wish.isDone()
      case Result.SoftReject:
        return showSoftReject(
          text,
          () => this.fulfil({ ...wish, call: wish.decision.goOn() }),
          () => this.giveUp(wish),
        )
      case Result.HardReject:
        return showHardReject(text, () => {
          end('hard reject')
          Navigation.redirectTo('accountlist')
        })
      case Result.TerminateTransaction:
        end('terminate')
        return Navigation.redirectTo('message/M002', { clearHistory: 'controller' })
      case Result.AuthCodeValidationFailed: {
        const parent = this.currentParentController ? Navigation.getParentUrl(this) : 'accountlist'
        return showMessage(getMessage<string>(text, parent))
      }
      default:
        throw unknownOutcome()
    }
  }

  private async giveUp({ process, decision }: Wish): Promise<void> {
    if (process) Reports.cancelProcess(process)
    await this.holds(decision.giveUp().catch(() => {}))
    this.listAgain()
  }

  /** Says that something has ended, and lists what is left. */
  protected showEnded(process: string): void {
    this.showSaved(() => this.listAgain(), {
      text: 'Done!',
      trackState: true,
      trackStateName: display.currentView!,
      subStateName: [process, 'success'],
    })
  }
}

/** What says the same already isn't drawn anew: a tap or a screen reader may be on its rows. */
function newsIn<D extends object>(listed: D, viewModel: ByAccountViewModel): Partial<D> {
  const differs = ([name, value]: [string, unknown]) =>
    JSON.stringify(value) !== JSON.stringify(viewModel.get(name as never))
  return Object.fromEntries(Object.entries(listed).filter(differs)) as Partial<D>
}
