/*
 * Leads the member through two screens, the details of a goal and its picture, and then sends both
 * to the service in one request. What was typed stays in the view models of the screens between
 * the steps, while accountId and isChange tell whose goal it is and whether it exists already. The
 * details must come first: the picture step leaves the journey if no account has been filled in
 * there. A saved goal leads to the account's statement, with the outcome in the query.
 */
import { Accounts } from '#api/accounts/accounts'
import { SavingsGoal } from '#api/accounts/savings-goal'
import { Navigation } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import type { ScreenClass, View } from '#framework/screen'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { SetSavingsGoalModel } from '#model/accounts/savings-goal'
import { Journey } from '#shell/journey'
import { fillWith } from '../shared/filled-later'
import { SavingsGoalChooseImage } from './goal-choose-image'
import { SavingsGoalDetails } from './goal-details'
import { placeOf } from './goal-pictures'

const CHOOSE_IMAGE = 'savingsgoalsetup/chooseimage'

/** Sets up a savings goal, or changes the one there is: what it is about, and then its picture. */
export class SavingsGoalController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.SavingsGoalController'
  override readonly showViewsInSubContainer = 'ifChild'

  /**
   * Compared with the account of the next visit to tell a way back from a new start.
   */
  private accountId = ''
  private isChange = false

  override routes() {
    return {
      'changesavingsgoal/:accountID': (accountId: string) => this.showDetails(accountId, true),
      // Before the next, which would take it for an account.
      [CHOOSE_IMAGE]: this.showSavingsGoalImage,
      'savingsgoalsetup/:accountID': (accountId: string) => this.showDetails(accountId, false),
    }
  }

  override listeners(): void {
    // Goes by the route, so that showSavingsGoalImage makes its check first.
    this.hears(SavingsGoalDetails, { goOn: () => Navigation.redirectTo(CHOOSE_IMAGE) })
    this.hears(SavingsGoalChooseImage, { save: this.save })
  }

  private async showDetails(accountId: string, isChange: boolean): Promise<void> {
    // Must be worked out before the fields are overwritten below, or each visit would look like a
    // way back.
    const isBack = this.accountId === accountId && this.isChange === isChange
    // What was typed for one goal isn't meant for the next.
    if (!isBack) this.endScreens()
    Object.assign(this, { accountId, isChange })
    const view = this.showStep(SavingsGoalDetails)
    // Back from the pictures, with everything as it was typed.
    if (isBack && view.viewModel.values.account) return
    // One promise serves both the form and the picture below, so nothing is requested twice. A new
    // goal has null as its second answer and fills in the account only.
    const answers = Promise.all([
      Accounts.getById(accountId),
      isChange ? SavingsGoal.getSavingsGoal(Number(accountId)) : null,
    ])
    try {
      await fillWith(view, answers, ([account, goal]) => ({
        account,
        ...(goal && {
          goalName: goal.GoalName,
          savingsGoalTargetAmount: goal.TargetAmount,
          savingsGoalTargetDate: goal.TargetDate,
        }),
      }))
      const [, goal] = await answers
      // Without a goal the lookup is for -1, and a negative place becomes 0, so some picture is
      // chosen from the start.
      const imageReference = Math.max(0, placeOf(goal?.ImageReference ?? -1))
      this.getView(SavingsGoalChooseImage).viewModel.applyData({ imageReference })
    } catch (error) {
      // Only M288 gets a message here; other failures go on to the caller.
      if (codeOf(error) !== 'M288') throw error
      showMessage(getMessage('M288', accountId))
    }
  }

  private showSavingsGoalImage(): void {
    // Opened from elsewhere, there is nothing yet to choose a picture for.
    if (!this.getView(SavingsGoalDetails).viewModel.values.account) return this.leave()
    this.showStep(SavingsGoalChooseImage)
  }

  private showStep<V extends View>(screen: ScreenClass<V>): V {
    return this.show(screen, {}, { subState: [this.isChange ? 'amend' : 'setup'] })
  }

  private async save(imageReference: number): Promise<void> {
    // The details screen must have amount and date filled in before it lets the member go on,
    // since they are passed on unchecked.
    const { answers } = this.getView(SavingsGoalDetails).viewModel.values
    // Built before anything is sent, because onLeave clears the account while the callbacks below
    // may still need the address.
    const statement = `statement/${this.accountId}`
    const goal = new SetSavingsGoalModel({
      AccountIndex: Number(this.accountId),
      GoalName: answers.goalName ?? '',
      ImageReference: imageReference,
      TargetAmount: answers.savingsGoalTargetAmount!,
      TargetDate: answers.savingsGoalTargetDate!,
    })
    const outcome = await this.sends(SavingsGoal.setSavingsGoal(goal), () => {})
    // After M284 the member can send the same goal and picture again or go to the statement. Any
    // other refusal is thrown as the failure it came with.
    if ('refused' in outcome) {
      if (outcome.refused !== 'M284') throw outcome.failure
      return showMessage('M284', {
        primaryAfterCallback: () => this.save(imageReference),
        secondaryAfterCallback: () => Navigation.redirectTo(statement),
      })
    }
    const savingsGoalTrackStateStatus = this.isChange ? 'amend completed' : 'setup completed'
    // StatementController reads this key from its query and reports it with the goal.
    const query = Navigation.encodeObjectAsQueryStringParams({ savingsGoalTrackStateStatus })
    Navigation.redirectTo(`${statement}?${query}`)
  }

  override onLeave(...way: Parameters<Journey['onLeave']>): void {
    super.onLeave(...way)
    // The next visit then counts as a new start, even for the same account, and loads its answers
    // again.
    this.accountId = ''
  }
}
