/*
 * Asks for a goal's name, amount and date, and shows while they are entered what has to be put
 * aside. The account supplies the limits, the checks refer to those limits by field name, and the
 * plan is worked out from the answers. Until amount and date are both acceptable there is no plan
 * and its panel stays hidden. Next goes through the ifValid group of forwards, so goOn is tied to
 * the checks.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { day, pounds, words } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { SavingsPlan } from '#ccl/markup/figures'
import { content } from '#framework/cms'
import { rawAmount } from '#framework/formatters/amounts'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import type { AccountModel } from '#model/accounts/account'
import { savingsGoalDates } from '#rules/dates'
import { goalNamePatterns } from '#rules/input'
import { Component } from '#screen/component'
import { value } from '#screen/fields'
import { html } from '#screen/markup'
import { arrival, notCome } from '../shared/filled-later'
import { planFor, sayPlan } from './goal-plan'

/**
 * Taken once when the module loads and shared by each form that is made.
 */
const { allowedCharactersOnly, disallowedStrings } = goalNamePatterns()

/**
 * The limits are computed on the inner model, before questions wraps it, because the amount's
 * checks name them as 'minAmount' and 'maxAmount'. Both are null until the account has come.
 */
export class SavingsGoalDetailsViewModel extends questions(
  model({
    ...arrival,
    /** Says between which amounts a goal can be. Null until it has come. */
    account: value<AccountModel>(),
  })
    .computed('minAmount', ({ account }) => account?.AvailableBalance ?? null)
    .computed('maxAmount', ({ account }) => account?.MaxSavingsGoalTargetAmount ?? null),
  {
    goalName: {
      input: words({ maxLength: 25 }),
      label: () => html`Set a goal name <small>(optional)</small>`,
      hint: 'Setting a goal name (e.g. ‘Holiday’ or ‘Car’) makes your savings more personal.',
      optional: null,
      checks: [
        { type: 'format', matcher: allowedCharactersOnly, message: 'This name contains invalid characters' },
        { type: 'format', matcher: disallowedStrings, message: 'This name is not allowed' },
      ],
    },
    savingsGoalTargetAmount: {
      input: pounds(),
      label: 'Set a goal amount',
      // An account that has not come yet counts as one without a warning.
      hint: ({ account }) => (account?.ShowSavingsGoalWarning ? content('BACT0383') : null),
      checks: [
        { type: 'lessOrEquals', maxValueField: 'maxAmount', message: () => content('BAMSG0384') },
        {
          type: 'greaterThan',
          minValueField: 'minAmount',
          // The message is a function because the balance it quotes is known only once the account
          // is there.
          message: ({ minAmount }) => fill('BAMSG0486', { 'AVAILABLE BALANCE': rawAmount(minAmount) }),
        },
      ],
    },
    savingsGoalTargetDate: {
      input: day({ placeholderText: 'Choose date...', dateFormatter: 'd F Y' }),
      label: 'Set a target date',
      checks: [
        {
          type: 'validateDateRange',
          range: savingsGoalDates,
          message: 'Please enter a date in the future.',
          onlyIf: 'savingsGoalTargetDate',
        },
      ],
    },
  },
)
  .computed('amounts', ({ minAmount, maxAmount, savingsGoalTargetAmount: target, savingsGoalTargetDate: date }) => {
    // Null limits must be ruled out before the comparison below, which would treat null as 0. The
    // range is asked for afresh at each calculation, so it follows the current day.
    if (minAmount === null || maxAmount === null || !target || !date || !savingsGoalDates().isValid(date)) return null
    // Mirrors the two checks on the amount: it must exceed the balance but may equal the maximum.
    // With 150 available and a maximum of 10,000, an amount of 150 gives no plan, 10,000 gives one
    // and 10,001 gives none.
    if (target <= minAmount || target > maxAmount) return null
    // minAmount is the available balance, so the plan covers only what is still lacking: 590 for a
    // goal of 740 with 150 there.
    return planFor(target, date, minAmount)
  })
  .computed(
    'plan',
    ({ amounts }) => amounts && html`<p>To reach your goal you will need to save</p>${SavingsPlan(amounts)}`,
  )
  .computed('spokenPlan', ({ amounts }) => amounts && `To reach your goal you will need to save ${sayPlan(amounts)}`) {}

/** The first of two steps: what a member saves for, how much that is, and by when. */
export const SavingsGoalDetails = screen({
  name: 'Quillmarsh.view.Accounts.SavingsGoal.SavingsGoalDetails',
  base: AutoScrollContainer,
  model: SavingsGoalDetailsViewModel,
  controller: forwards([], { ifValid: ['goOn'] }),
  reportsFailedChecks: true,
  alwaysMaxHeight: true,
  titlebar: { title: 'Create your savings goal', leftBtn: null, rightBtn: 'backorcancel' },
  // When hasFailed is set, the questions and the button both disappear, which leaves the heading
  // and whatever notCome shows.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', html: 'Goal details' }),
        notCome('your savings goal'),
        Group.create({
          binder: { hidden: '{hasFailed}' },
          items: [
            ...rowsOf(SavingsGoalDetailsViewModel),
            WhiteBackgroundPanel.create({
              roundCorners: true,
              binder: { hidden: '{!plan}' },
              items: [
                Component.create({ role: 'group', binder: { html: '{plan}', screenReaderText: '{spokenPlan}' } }),
              ],
            }),
          ],
        }),
        Actions.create({
          binder: { hidden: '{hasFailed}' },
          // Next stays disabled until the account is there, since without it the amount has no
          // limits to be checked against.
          items: () => [
            PrimaryButton.create({ titleText: 'Next', handler: 'goOn', binder: { disabled: '{!account}' } }),
          ],
        }),
      ],
    }),
  ],
})
