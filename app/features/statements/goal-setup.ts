import { noticeScreen } from '#ccl/component/content/notice-screen'
import { getAppImagePath } from '#phone/images'
import { html } from '#screen/markup'
import { AccountViewModel } from './view-models'

/** For savers without a goal: what one is good for. */
export const SavingsGoalSetup = noticeScreen({
  name: 'Quillmarsh.view.Accounts.SavingsGoal.SavingsGoalSetup',
  model: AccountViewModel,
  icon: null,
  picture: html`<img src="${getAppImagePath('savingsgoal/savings_goals_tour.svg')}" width="235" height="140" alt="Save for future expenses">`,
  heading: 'Savings goal',
  text: [
    'Setting a goal is a great way to help manage your money and save for the things you want in life.',
    () =>
      html`<ul><li><strong>Create a savings goal and target date</strong></li>
<li><strong>See daily, weekly and monthly targets</strong></li>
<li><strong>Track your progress as you go</strong></li></ul>`,
  ],
  buttons: [{ text: 'Set up now', event: 'createGoal' }],
})
