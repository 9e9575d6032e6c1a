/*
 * Shows forms that are described as data. Three view models list their questions, with the kind of
 * input, the label and, where needed, a condition that looks at other answers. The helpers rowsOf
 * and linesOf turn such a class into components, which a screen places on a page. The examples
 * create a screen, fill some answers through applyData and, where errors are wanted, call validate
 * last. Choices are stored as positions from 0, and the conditions rely on that.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { FormRow } from '#ccl/component/form/form-row'
import { choice, day, dropdown, pounds, words, yesNo } from '#ccl/component/form/inputs'
import { Playback } from '#ccl/component/form/playback'
import { linesOf, questions, rowsOf } from '#ccl/component/form/questions'
import { TelephoneField } from '#ccl/component/input/text-field'
import { Page } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { Component } from '#screen/component'
import { Container } from '#screen/container'
import type { Section } from './section'

/** Everything stands there, but for what depends on an answer. */
class IncomeViewModel extends questions(model({}), {
  income: {
    input: pounds(),
    label: 'Annual income (before tax)',
    hint: 'You can include any income from private or government pensions, disability pensions and lodgers.',
  },
  goesDown: { input: yesNo(), label: 'Is your income likely to go down in the next 2 years?' },
  newIncome: { input: pounds(), label: 'What will your new income be? (before tax)', when: (m) => m.goesDown },
  status: { input: dropdown(['Full time', 'Part time', 'Self employed', 'Retired']), label: 'Employment status' },
  since: { input: day(), label: 'Since when?', when: (m) => m.status !== 3 },
  dependants: {
    input: choice(['0', '1', '2', '3 or more']),
    label: 'How many people depend on you financially?',
    hint: 'For example, a child who relies on you for financial support.',
  },
  more: { input: words(), label: 'Is there anything else we should know?', optional: null },
}) {}

/**
 * The button and the controller are tied by the text 'go' alone: it is the button's handler and
 * the name listed under ifValid. Rename one without the other and the link is gone.
 */
const Income = screen({
  name: 'Quillmarsh.look.Income',
  base: Container,
  model: IncomeViewModel,
  controller: forwards([], { ifValid: ['go'] }),
  // The rows are derived from the class, not from an instance, and are spread because the button
  // follows them in the same list. The playback is bound to played, which is not among the
  // questions above; it comes with what the class extends.
  items: () => [
    Page.create({
      items: [...rowsOf(IncomeViewModel), PrimaryButton.create({ titleText: 'Continue', handler: 'go' })],
    }),
    Playback.create({ titleText: 'Played back', binder: { rowItems: '{played}' } }),
  ],
})

/** The next question comes when the last one is answered. */
class SavingsViewModel extends questions(model({}), {
  closes: {
    input: choice(['Full balance & close account', 'A specified amount']),
    label: 'How much would you like to transfer?',
    answered: true,
  },
  amount: {
    input: pounds(),
    label: 'Amount',
    // Position 1 is 'A specified amount', so the amount is asked for only then. With 0, the full
    // balance, or with no answer yet, the comparison is false. Putting the options in another
    // order would silently turn this round. The check below excludes its own limit: 0 fails and
    // 0.01 passes.
    when: (m) => m.closes === 1,
    checks: [{ type: 'greaterThan', minValue: 0, message: 'Please enter more than £0' }],
    answered: true,
  },
  email: {
    input: words(),
    label: 'Email address',
    hint: 'We send your confirmation there.',
    starts: 'ada@example.com',
    answered: true,
  },
  source: {
    input: dropdown(['Salary/wages', 'Pension', 'Savings'], { placeholderText: 'Please select' }),
    label: 'Where does the money come from?',
    answered: true,
  },
  starts: { input: day({ placeholderText: 'Select date' }), label: 'When shall it open?', answered: true },
}) {}

/**
 * The button's binding is negated: it is hidden as long as isComplete is false. So the user can't
 * continue before the questions are answered, and no controller is needed here to hold the button
 * back.
 */
const Savings = screen({
  name: 'Quillmarsh.look.Savings',
  base: Container,
  model: SavingsViewModel,
  items: () => [
    Page.create({
      items: [
        ...rowsOf(SavingsViewModel),
        PrimaryButton.create({ titleText: 'Continue', binder: { hidden: '{!isComplete}' } }),
      ],
    }),
  ],
})

/** A payment, written down like a receipt. */
class PaymentViewModel extends questions(model({}), {
  amount: { input: pounds(), label: 'Amount', answered: true },
  reference: { input: words(), label: 'Payment reference', starts: 'ALEX F', answered: true },
  repeats: { input: yesNo(), label: 'Standing order', starts: false },
  begins: {
    input: day({ dateOrToday: true, placeholderText: 'Select date' }),
    label: 'First payment date',
    note: 'We take it early in the morning.',
    // As repeats starts as false, this question and the two after it don't apply until the user
    // says yes. All three have the same condition, so change them together.
    when: (m) => m.repeats,
  },
  every: {
    input: dropdown(['Week', 'Month', 'Year'], { placeholderText: 'Please select' }),
    label: 'Paid every',
    when: (m) => m.repeats,
  },
  ends: {
    input: choice(['Further notice', 'Select date']),
    label: 'Payment will be made until',
    // Unlike the two questions before it, this one has an answer as soon as it applies: 0, which
    // is 'Further notice'.
    when: (m) => m.repeats,
    starts: 0,
  },
}) {}

/**
 * Takes its components one by one and not as a list, so callers spread what linesOf returns.
 */
const sheet = (...items: Component[]) => WhiteBackgroundPanel.create({ roundCorners: true, items })

const Payment = screen({
  name: 'Quillmarsh.look.Payment',
  base: Container,
  model: PaymentViewModel,
  // The fields are named so that they can be split over two sheets: what is paid, and how it
  // repeats. A question that is added to the model doesn't appear here until its name is added to
  // one of these calls.
  items: () => [
    Page.create({
      items: [
        sheet(...linesOf(PaymentViewModel, 'amount', 'reference')),
        sheet(...linesOf(PaymentViewModel, 'repeats', 'begins', 'every', 'ends')),
      ],
    }),
  ],
})

export const forms: Section = {
  title: 'Forms',
  examples: {
    'a question with its input': () =>
      FormRow.create({
        label: 'Mobile number',
        hint: 'We only call you about your accounts.',
        note: 'Eleven digits, beginning with 07.',
        items: [TelephoneField.create({ placeHolder: '07...' })],
      }),
    'a long form': () => Income.create(),
    'answered in part': () => {
      const income = Income.create()
      // Status 0 is 'Full time'. The answers bring up two more questions that are left open:
      // goesDown asks for the new income, and any status but 3, 'Retired', asks since when. An
      // unanswered status is not 3 either, so that date is asked for from the start.
      income.viewModel.applyData({ income: 34000, goesDown: true, status: 0 })
      // Has to follow applyData: validated first, the form would be judged while still empty.
      income.viewModel.validate()
      return income
    },
    'question by question': () => Savings.create(),
    'half way': () => {
      const savings = Savings.create()
      // With closes at 1 the amount applies, and 250 passes its check. The email address has a
      // starting value, so the source of the money is the first question without an answer.
      savings.viewModel.applyData({ closes: 1, amount: 250 })
      return savings
    },
    'on sheets': () => {
      const payment = Payment.create()
      // Saying yes to repeats brings in the three questions on the second sheet. The first date is
      // set to the current day and the end has its starting value, which leaves only 'Paid every'
      // open.
      payment.viewModel.applyData({ amount: 46.5, repeats: true, begins: new Date() })
      return payment
    },
    'on sheets, with something missing': () => {
      const payment = Payment.create()
      // Here the first date is left out as well, so two of the questions that repeats brings in
      // have no answer when validate runs.
      payment.viewModel.applyData({ amount: 46.5, repeats: true })
      payment.viewModel.validate()
      return payment
    },
  },
}
