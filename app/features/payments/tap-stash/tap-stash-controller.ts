import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { TapStash } from '#api/payments/tap-stash'
import { globalActionableSuccessOverlay } from '#ccl/globals'
import { content } from '#framework/cms'
import { amount as written } from '#framework/formatters/amounts'
import { Navigation, type NavigationOptions } from '#framework/navigation'
import { codeOf, type Failure } from '#framework/requests/failure'
import type { View } from '#framework/screen'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { AccountModel } from '#model/accounts/account'
import { PaymentsAndTransfersResult as Result } from '#model/enums/payments'
import {
  type TapStashSettingsModel,
  TapStashTransferDetails,
  type TapStashTransferResult,
} from '#model/payments/tap-stash'
import { qmPlugins } from '#phone/plugins'
import { TargetProcess } from '#rules/journeys'
import { newlyReachedGoals } from '#rules/savings-goals'
import { readRecord } from '#screen/record'
import type { Query } from '#screen/router'
import { Journey } from '#shell/journey'
import { redirectToRouteViaSettings } from '#shell/links'
import { unknownOutcome } from '#shell/outcome'
import { SessionState } from '#shell/session-state'
import { signed } from '#shell/signed'
import { GuidError } from '../../shared/guid-error'
import { payOnce } from '../../shared/pay-once'
import { SavingsGoals } from '../../shared/savings-goals'
import { showHardReject, showSoftReject } from '../rejects'
import { formatTransferAmounts, TapStashIntro, TapStashScreen, TapStashSimple, TapStashSuccess } from './screens'

/** What a tap has begun to save. */
interface Saving {
  /** Names it to the society, which asks back by it. */
  readonly id: string
  readonly amount: number
  readonly isRoundup: boolean
  /** Where the member has tapped. */
  readonly view: View
  /** What the society has said to it last. */
  result: TapStashTransferResult | null
  /** The accounts could not be loaded again afterwards. */
  isOutdated: boolean
}

/** Nothing of this journey is left to go back to. */
const afresh: NavigationOptions = { clearHistory: 'controller' }

const isLoggedIn = () => SessionState.getAuthenticated()

/** Saves a few pounds with a tap: also before the login, on a phone that the society knows. */
export class TapStashController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Payments.TapStashController'
  override readonly feature = 'TapStash'
  override readonly routePrefix = 'tapstash'
  override readonly needsLogin = false
  override readonly showViewsInSubContainer = 'ifChild'

  private settings: TapStashSettingsModel | null = null
  private saving: Saving | null = null

  override routes() {
    return { '': this.showTapStash }
  }

  override steps() {
    return { softreject: this.showSoftReject, hardreject: this.showHardReject, success: this.showSuccess }
  }

  override listeners(): void {
    this.hears(TapStashIntro, { setUp: openSettings })
    this.hears(TapStashScreen, { save: this.save })
    this.hears(TapStashSimple, { save: this.save })
    this.hears(GuidError, { logIn: () => Navigation.redirectTo('showLogIn', { slide: 'right' }) })
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    this.settings = this.saving = null
    // Goals know their accounts by positions, which others change before the login.
    if (!isLoggedIn()) SavingsGoal.getAllSavingsGoal.clear()
  }

  // Choosing an amount

  async showTapStash(query: Query): Promise<void> {
    let settings: TapStashSettingsModel
    try {
      settings = await onThisRoute(TapStash.getTapStashSettingsForTransfer())
    } catch (error) {
      return this.explain(error)
    }
    this.settings = settings
    const { SourceAccountData: source, TargetAccountData: target } = settings
    if (source?.AccountNotServiceable || target?.AccountNotServiceable) {
      Reports.trackState('Payments.TapStash.ServiceRestricted')
      return showMessage('M467')
    }
    const goals = await onThisRoute(SavingsGoal.getAllSavingsGoal().catch(() => []))
    if (settings.TapStashOptIn || !source || !target) return void this.show(TapStashIntro)

    const isRoundup = query.isRoundup === 'true'
    const targetAccount = readRecord(AccountModel, target)
    const data = {
      sourceAccount: readRecord(AccountModel, source),
      targetAccount,
      transferAmountList: formatTransferAmounts(settings.TransferAmounts),
      minimumSaverAmount: settings.MinimumSaverAmount,
      maximumSaverAmount: settings.MaximumSaverAmount,
      isRoundup,
      ...chosenBy(query, settings.TransferAmounts),
    }
    if (targetAccount.IsSavingsGoalEligible) {
      const [reached] = newlyReachedGoals(goals, [targetAccount])
      const goal = goals.find(({ AccountIndex }) => AccountIndex === reached)
      if (goal) SavingsGoals.announce([goal.AccountIndex], () => getMessage('M299', goal.TargetAmount))
    }
    // An amount that was named and can be saved as it is needs no choice any more.
    const { viewModel } = this.getView(TapStashSimple)
    viewModel.setData(data)
    const type = { 'tpx.tap_stash.transfer_type': typeOf(isRoundup) }
    if (!query.index && viewModel.getValidationErrors().length === 0) {
      this.show(TapStashSimple, {}, { report: { 'tpx.tap_stash.amount': viewModel.values.savingAmount, ...type } })
      return
    }
    const view = this.show(TapStashScreen, data, { report: type })
    if (view.viewModel.values.isCustomAmount) Reports.trackState('Payments.TapStashOtherAmount')
  }

  /** Some members can't save with a tap, or not now. */
  private explain(error: unknown): void {
    switch (codeOf(error)) {
      case 'M083':
        this.show(TapStashIntro, { notEligibleForTapStash: true })
        return
      case 'M090':
        this.show(TapStashIntro)
        return showMessage('M090')
      case 'M510':
        this.show(
          GuidError,
          { errorTitle: content('BAMSG0673'), errorMessage: content('BAMSG0674'), activeIndex: 2 },
          { pageName: 'Utility.GuidError.TapStash.NotLoggedInWithinLimit' },
        )
        return
      default:
        throw error
    }
  }

  // Saving it

  /** Saves what stands on the screen at the tap. */
  async save(view: InstanceType<typeof TapStashScreen | typeof TapStashSimple>): Promise<void> {
    const { savingAmount, isRoundup } = view.viewModel.values
    const id = await onThisRoute(qmPlugins.security.generateRandomID())
    this.saving = { id, amount: savingAmount!, isRoundup, view, result: null, isOutdated: false }
    const request = new TapStashTransferDetails({ Amount: savingAmount!, IsRoundup: isRoundup, TransactionId: id })
    await onThisRoute(signed(request))
    await this.follow(() => TapStash.makeTapStashTransfer(request))
  }

  /** Leads on to what has become of it. */
  private async follow(call: () => Promise<TapStashTransferResult>): Promise<void> {
    const saving = this.saving!
    const { SourceAccountData: source, TargetAccountData: target } = this.settings!
    const transfer = { from: source!.AccountNumber, to: target!.AccountNumber, amount: saving.amount }
    let hasToWait = true
    const send = () => {
      hasToWait = false
      return call()
    }
    // The balances here are old by the time that they may try again. Who only won't prove it stays.
    const outcome = await this.sends(payOnce(transfer, send, isClear), () => hasToWait && goHome())
    if ('refused' in outcome) return this.tellRefusal(outcome.failure)
    saving.result = outcome.answer
    const result = saving.result.PaymentResult?.Result
    if (result === Result.SoftReject) return Navigation.redirectTo('tapstash/softreject', afresh)
    if (result === Result.HardReject) return Navigation.redirectTo('tapstash/hardreject', afresh)
    if (result !== Result.Success) throw unknownOutcome()
    if (isLoggedIn()) saving.isOutdated = !(await this.holds(reloadAccounts()))
    if (this.currentParentController) Navigation.redirectTo('tapstash/success', afresh)
    else this.showSaving()
  }

  /** There is only so much to save with a tap in one session. */
  private tellRefusal(failure: Failure): void {
    const { TotalSessionTransferAmount: total, RemainingAmountToSave: left } = this.settings!
    switch (failure.errorCode) {
      case 'M088':
        return showMessage(getMessage('M088', total))
      case 'M089':
        return showMessage(getMessage('M089', total, left))
      default:
        throw failure
    }
  }

  private get report() {
    const { amount, isRoundup } = this.saving!
    return { 'tpx.tap_stash.amount': amount, 'tpx.tap_stash.transfer_type': typeOf(isRoundup) }
  }

  private showSuccess(): void {
    const { amount, isRoundup, result, isOutdated } = this.saving!
    const message = getMessage('M521', amount, result!.PayeeName, isRoundup, isOutdated ? content('BACT0257') : '')
    this.show(TapStashSuccess, { messageData: message.config }, { report: this.report })
  }

  /** Who wasn't sent here by another screen stays, to save more. */
  private showSaving(): void {
    const { amount, view, result } = this.saving!
    const name = result!.PayeeName
    this.showView(view)
    Reports.trackState('Payments.TapStashMakeSavingConfirmation', this.report)
    globalActionableSuccessOverlay().showOverlay(
      {
        text: `You've just saved ${written(amount)}${name ? ` to your ${name} account` : ''}`,
        confirmationScreenReaderText: 'Make Saving Confirmation',
      },
      () => {
        if (isLoggedIn()) this.leave()
        else Navigation.redirectTo('tapstash', { refreshController: true, slide: 'none' })
      },
    )
  }

  private showSoftReject(): void {
    const { id: TransactionId, result } = this.saving!
    showSoftReject(
      result!.PaymentResult!.Message,
      () => this.follow(() => TapStash.goOn({ ContinueTransfer: true, TransactionId })),
      () => {
        // Nothing is saved without their word, so they don't wait for the society to hear of it.
        TapStash.giveUp({ ContinueTransfer: false, TransactionId }).catch(() => {})
        goHome()
      },
    )
  }

  private showHardReject(): void {
    showHardReject(this.saving!.result!.PaymentResult!.Message, goHome)
  }
}

/** Whether the member's accounts show what they have now. Where they don't, the next look at them asks again. */
function reloadAccounts(): Promise<boolean> {
  Accounts.outdate()
  return Accounts.getAll(true, true).then(
    () => true,
    () => false,
  )
}

/** Any other answer, or none, leaves open whether it was saved. */
const outcomes: readonly unknown[] = [Result.Success, Result.SoftReject, Result.HardReject]
const isClear = ({ PaymentResult: said }: TapStashTransferResult) => outcomes.includes(said?.Result)

const typeOf = (isRoundup: boolean) => (isRoundup ? 'Round Up' : 'Tap Stash')
const goHome = () => Navigation.redirectTo(isLoggedIn() ? 'accountlist' : 'showLogIn')

function openSettings(): void {
  if (isLoggedIn()) redirectToRouteViaSettings('tapstashsettings/show')
  else Navigation.redirectTo(`showLogIn?tpi=${TargetProcess.TapStashSettings}`, { slide: 'right' })
}

/**
 * Which amount is chosen to begin with. Routes name it, or its place among the usual ones, where the place after the last
 * stands for another amount.
 */
function chosenBy({ index, amount: named }: Query, usual: readonly number[]) {
  const place = Number.parseInt(index ?? '', 10)
  const amount = Number.parseFloat(named ?? '')
  if (usual[place] !== undefined) return { transferAmountIndex: place, otherAmount: null }
  if (Number.isNaN(amount)) return { transferAmountIndex: place === usual.length ? place : null, otherAmount: null }
  const known = usual.indexOf(amount)
  if (known >= 0) return { transferAmountIndex: known, otherAmount: null }
  return { transferAmountIndex: usual.length, otherAmount: amount }
}
