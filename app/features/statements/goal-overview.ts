/*
 * Shows how far a savings goal has come and lets the member top it up from another account. The
 * goal and the account's balance yield isReached and hasPassed, and these choose the progress,
 * plan and panel markup, so setting new data redraws the page. The top-up part keeps its own
 * state: whether the list of accounts is open, and which account is chosen. The controller checks
 * amount and account before it fires topUpGoal, while the buttons at the foot are passed on as
 * events. reportGoal reads the same computed values for analytics.
 */
import './goal-overview.css'
import { RatingPrompt } from '#analytics/rating-prompt'
import { Reports } from '#analytics/reports'
import { LinkButton, PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { CurrencyField } from '#ccl/component/input/text-field'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { getIconWithClass } from '#ccl/icons'
import { AccountDetailRow, AccountDetailRowEditFrom, AccountDetailRowPrompt } from '#ccl/markup/accounts'
import { Headline, ProgressBar, SavingsPlan } from '#ccl/markup/figures'
import { dayDifference } from '#framework/calendar'
import { content } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import { date as written } from '#framework/formatters/dates'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import type { SavingsGoalModel } from '#model/accounts/savings-goal'
import { FeedbackJourney } from '#model/enums/feedback'
import { getAppImagePath } from '#phone/images'
import { SavedSoFar } from '#rows/account-list'
import { plannedByToday } from '#rules/savings-goals'
import { Component } from '#screen/component'
import { flag, list, number, value } from '#screen/fields'
import { html } from '#screen/markup'
import { pathOf, pictureOf } from './goal-pictures'
import { planFor, sayPlan } from './goal-plan'
import { AccountViewModel } from './view-models'

const CELEBRATION = 'savingsgoal/savings_goal_celebration.svg'
const APPROXIMATE = 'These are only approximate figures to help you reach your goal.'

/**
 * isReached and hasPassed are never both true, because hasPassed requires a goal that is not
 * reached. With a target of 740, a balance of 740 is enough even before the service has noted it;
 * an unknown balance counts as 0 in that test alone. A goal for 28 August still runs on the 28th
 * and has passed on the 29th, since the difference in days must be above 0.
 */
class SavingsGoalOverviewViewModel extends AccountViewModel.with({
  goal: value<SavingsGoalModel>(),
  topUpAmount: number(),
  /** Null until they have come. */
  fromAccounts: list<AccountModel>(),
  selectedFromAccount: value<AccountModel>(),
  /** The member has opened the list of accounts to pay from. */
  accountSelected: flag(false),
})
  /** Null where nobody knows it: then nothing is said of it, or worked out from it. */
  .computed('availableBalance', ({ account }) => account?.AvailableBalance ?? null)
  .computed('picture', ({ goal }) => goal && pictureOf(goal.ImageReference))
  /** The service notes it once it was announced; the balance may be there before. */
  .computed('isReached', ({ goal, availableBalance }) =>
    Boolean(goal && (goal.GoalReachedIndicator || (availableBalance ?? 0) >= goal.TargetAmount)),
  )
  .computed('hasPassed', ({ goal, isReached }) =>
    Boolean(goal && !isReached && dayDifference(goal.TargetDate, new Date()) > 0),
  )
  .computed('subTrackStateName', ({ isReached, hasPassed }) =>
    isReached ? 'target goal reached' : hasPassed ? 'target date passed' : null,
  )
  .computed('progress', ({ goal, availableBalance, isReached, hasPassed }) => {
    if (!goal) return null
    const { StartDate, TargetDate, StartAmount, TargetAmount: target } = goal
    // With an unknown balance just the target is shown. Going on with 0 would tell the member that
    // nothing has been saved.
    if (availableBalance === null) return Headline([['Goal', html`<strong>${amount(target)}</strong>`]])
    // What should be there by today if saving went evenly. From 100 on 1 July to 740 on 28 August
    // is 59 days with both ends counted, so on the first day it is 100 + 640 / 59, or 110.85.
    const todaysTarget = Number(plannedByToday(StartDate, TargetDate, StartAmount, target))
    // A goal stays reached once the service has noted it, even if money was taken out since. With
    // 700 left of 740 the bar is given 740 and stays full, while SavedSoFar is still given the
    // true 700.
    const balance = isReached ? Math.max(availableBalance, target) : availableBalance
    return html`${SavedSoFar({ availableBalance, goalAmount: target })}
${ProgressBar({ balance, todaysTarget, target, isTargetDatePassed: hasPassed })}`
  })
  .computed('amounts', ({ goal, availableBalance, isReached, hasPassed }) =>
    goal && availableBalance !== null && !isReached && !hasPassed
      ? planFor(goal.TargetAmount, goal.TargetDate, availableBalance)
      : null,
  )
  .computed('plan', ({ goal, amounts, hasPassed }) => {
    // This has to come before the test of amounts, which are null for a goal whose date has
    // passed; the hint would otherwise never show.
    if (hasPassed) return html`<p>Tap 'Change goal' to set a new date</p>`
    if (!goal || !amounts) return null
    return html`<p>Your targets to hit your savings goal by <strong>${written(goal.TargetDate, 'd F Y')}</strong></p>
${SavingsPlan(amounts)}<p class="ccl-text-body-small">${APPROXIMATE}</p>`
  })
  .computed('spokenPlan', ({ goal, amounts, hasPassed }) => {
    // Follows the same cases in the same order as plan, so that screen readers get a text exactly
    // when there is a plan on view.
    if (hasPassed) return 'Set a new target date'
    if (!goal || !amounts) return null
    const day = written(goal.TargetDate, 'd F Y')
    return `Your targets to hit your savings goal by ${day} ${sayPlan(amounts)} ${APPROXIMATE}`
  })
  .computed('panel', ({ goal, picture, isReached, hasPassed, progress, plan, spokenPlan }) => {
    if (!goal) return null
    // The member types this name. The html template inserts it as text, so a name such as "The
    // <b>sea</b>" appears with its signs and not in bold.
    const name = goal.GoalName && html`<h2>${goal.GoalName}</h2>`
    // A reached goal gets the celebration picture in place of its own, with the name laid over it,
    // and no plan.
    if (isReached) {
      return html`<section class="ccl-sheet goal-panel">
<div class="goal-picture goal-reached" style="background-image: url(${getAppImagePath(CELEBRATION)})">${name}<p>${content('BACT0356')}</p></div>
<div class="goal-facts">${progress}</div></section>`
    }
    // The picture is null when its id is not in the list; the panel then goes without an image.
    return html`<section class="ccl-sheet goal-panel">
${picture && html`<img class="goal-picture" src="${pathOf(picture)}" alt="${picture.altText}">`}
<div class="goal-facts">${name}
${hasPassed && html`<p class="goal-passed">${getIconWithClass('large_icon_info', 'ccl-icon-orange-1')}Your target date has passed</p>`}
${progress}${plan && html`<hr><div role="group" aria-label="${spokenPlan}">${plan}</div>`}</div></section>`
  })
  .computed('canTopUp', ({ isReached, fromAccounts }) => !isReached && Boolean(fromAccounts?.length))
  .computed('onlyFromAccount', ({ fromAccounts }) => (fromAccounts?.length === 1 ? fromAccounts[0]! : null))
  .computed('fromAccountTemplate', ({ onlyFromAccount }) =>
    onlyFromAccount ? AccountDetailRow : AccountDetailRowEditFrom,
  )
  .computed('fromRows', ({ fromAccounts, accountSelected }) =>
    accountSelected ? fromAccounts : [{ tpl: AccountDetailRowPrompt }],
  ) {}

/**
 * The one thing chooseFrom needs of a tapped row, whichever template drew it.
 */
type Row = { getData(): unknown }

class SavingsGoalOverviewViewController extends ViewController<
  SavingsGoalOverviewViewModel,
  { topUpGoal: [amount: number, from: number] }
> {
  override onViewShown(): void {
    RatingPrompt.showFeedbackPrompt(FeedbackJourney.SavingsGoal)
  }

  /** The first tap opens the list, the next one chooses. */
  chooseFrom(row: Row): void {
    // While the list is closed, fromRows holds a single prompt row with no account behind it, so
    // this must return before the row's data is read as one.
    if (!this.viewModel.values.accountSelected) return this.viewModel.set('accountSelected', true)
    const account = row.getData() as AccountModel
    if (account.AccountNotServiceable) showMessage('M464')
    else this.viewModel.set('selectedFromAccount', account)
  }

  editFrom(): void {
    // With a single account there is nothing to change to, so the choice stays. Otherwise clearing
    // it brings the list back, already open, because accountSelected remains true.
    if (!this.viewModel.values.onlyFromAccount) this.viewModel.set('selectedFromAccount', null)
  }

  topUpGoal(): void {
    const { topUpAmount, selectedFromAccount: from, onlyFromAccount } = this.viewModel.values
    // isPayable takes 25.5 but refuses null, 0, negative amounts, NaN and 10.555, which is 1055.5
    // pence. Its toFixed(6) removes floating-point noise: 1.1 * 100 is 110.00000000000001, yet
    // counts as 110 whole pence.
    const amount = isPayable(topUpAmount) ? topUpAmount : null
    // The account itself is tested and not its index, since 0 is a valid index. Whether it can be
    // used is checked again here because chooseFrom is not bound to be the way it was set.
    if (amount && from && !from.AccountNotServiceable) return this.fire('topUpGoal', amount, from.AccountIndex)
    // The order decides the message: first both missing, then the amount alone. What reaches the
    // last line has a good amount, but an account that is missing or cannot be used.
    if (!amount && !from) return showMessage('M324')
    if (!amount) return showMessage('M289')
    showMessage(onlyFromAccount ? 'M470' : 'M323')
  }
}

/** Pounds and whole pence: the transfer goes on with this very amount. */
const isPayable = (amount: number | null): amount is number =>
  amount !== null && amount > 0 && Number.isInteger(Number((amount * 100).toFixed(6)))

/** What a member saves for on an account, how far they are, and a way to add to it. */
export const SavingsGoalOverview = screen({
  name: 'Quillmarsh.view.Accounts.SavingsGoal.SavingsGoalOverview',
  base: AutoScrollContainer,
  model: SavingsGoalOverviewViewModel,
  controller: forwards(['changeGoal', 'createGoal', 'removeGoal'], { base: SavingsGoalOverviewViewController }),
  // The two 'From' groups share one place. The first offers accounts while none is chosen; the
  // second shows the chosen one and hides when editFrom clears it.
  items: () => [
    Page.create({
      items: [
        Component.create({ binder: { html: '{panel}' } }),
        Group.create({
          binder: { hidden: '{!canTopUp}' },
          items: [
            Html.create({ tag: 'h2', html: 'Top up your goal' }),
            CurrencyField.create({
              screenReaderText: 'Top up your goal',
              errorRef: { field: 'topUpAmount' },
              binder: { value: '{topUpAmount}' },
            }),
            RowGroup.create({
              titleText: 'From',
              itemTpl: AccountDetailRow,
              btnHandler: 'chooseFrom',
              binder: { rowItems: '{fromRows}', hidden: '{selectedFromAccount}' },
            }),
            RowGroup.create({
              titleText: 'From',
              extraData: { extraScreenReaderText: 'Select to make the payment from another account.' },
              btnHandler: 'editFrom',
              binder: {
                itemTpl: '{fromAccountTemplate}',
                rowItems: '{selectedFromAccount}',
                hidden: '{!selectedFromAccount}',
              },
            }),
            PrimaryButton.create({ titleText: 'Top up goal', handler: 'topUpGoal', maskOnTap: false }),
          ],
        }),
        Actions.create({
          // isReached decides between the first two buttons, so exactly one of them shows.
          // Removing the goal is offered either way.
          items: () => [
            PrimaryButton.create({
              titleText: 'Create a new goal',
              handler: 'createGoal',
              binder: { hidden: '{!isReached}' },
            }),
            SecondaryButton.create({
              titleText: 'Change goal',
              handler: 'changeGoal',
              binder: { hidden: '{isReached}' },
            }),
            LinkButton.create({ titleText: 'Remove goal', handler: 'removeGoal' }),
          ],
        }),
      ],
    }),
  ],
})

/** The goal's page says what has just become of it, and how it stands. */
export function reportGoal(view: InstanceType<typeof SavingsGoalOverview>, status: string | null): void {
  // Call this only after the goal has been set on the view: its amount and date are read below
  // without a check for null.
  const { goal, picture, isReached, subTrackStateName } = view.viewModel.values
  // A reached or passed goal outranks the given status as sub state, yet the status still goes
  // into the page name. For 'amend completed' that name ends in 'savingsgoaloverview:amend
  // completed'. With neither, no sub state is set.
  const state = subTrackStateName ?? status
  if (state) Reports.setSubState([state])
  Reports.trackState(`accounts:savingsgoal:savingsgoaloverview${status ? `:${status}` : ''}`, {
    'tpx.savings_goal.image': isReached ? 'goal reached' : (picture?.altText.toLowerCase() ?? 'not available'),
    'tpx.savings_goal.target_amount': goal!.TargetAmount,
    'tpx.savings_goal.target_date': written(goal!.TargetDate, 'd F Y'),
    ...(isReached && { 'tpx.savings_goal.goal_reached': 1 }),
  })
}
