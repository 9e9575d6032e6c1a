/*
 * Builds the screen that asks an applicant for monthly outgoings, with the texts supplied by each
 * journey. Housing costs are always asked, the four further payments appear after a yes, and the
 * limit is asked of the last applicant. Continue calls goOn if the answers are valid, while goBack
 * is passed on without that condition.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { yesNo } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { type ApplicantText, ApplicantViewModel, isLast, type QuestionTexts } from './applicant'
import { page, sayAll } from './page'
import { titled } from './titlebars'
import { aLimit, incomeOrPayment } from './whole-pounds'

type Payments = Record<'propertyCharge' | 'childcareCost' | 'previousFamilySupport' | 'studentLoan', number | null>

interface MonthlyOutgoingsTexts {
  name: string
  texts: Record<'title' | 'heading' | 'intro', ApplicantText>
  questions: Record<'mortgageOrRent' | 'monthlyPayments' | keyof Payments | 'limit', QuestionTexts>
}

/** Whoever makes further payments has at least one to tell. */
const hasNone = (m: Payments) =>
  [m.propertyCharge, m.childcareCost, m.previousFamilySupport, m.studentLoan].every((payment) => !payment)
/**
 * A function, so the text is looked up when a check needs it and not when the module loads.
 */
const message = () => content('BAMSG0038')

/**
 * A blank payment counts as 0 as long as another one is above zero. If none is, both extra checks
 * apply to all four: null fails the first and 0 the second, each with the same message. A student
 * loan of 150 alone therefore clears the other three.
 */
const furtherPayment = {
  ...incomeOrPayment,
  when: (m: { monthlyPayments: boolean | null }) => m.monthlyPayments,
  optional: 0,
  checks: [
    ...incomeOrPayment.checks,
    { type: 'presenceIncNaN', onlyIf: hasNone, message },
    { type: 'greaterThan', minValue: 0, onlyIf: hasNone, message },
  ],
} as const

/** Asks an applicant what they pay each month, and the last one for the limit they would like. */
export function monthlyOutgoings({ name, texts, questions: asked }: MonthlyOutgoingsTexts) {
  // The model class is named because the screen needs it twice, as its model and as the source of
  // its rows.
  class MonthlyOutgoingsViewModel extends questions(ApplicantViewModel, {
    mortgageOrRent: { ...asked.mortgageOrRent, ...incomeOrPayment },
    monthlyPayments: { ...asked.monthlyPayments, input: yesNo() },
    propertyCharge: { ...asked.propertyCharge, ...furtherPayment },
    childcareCost: { ...asked.childcareCost, ...furtherPayment },
    previousFamilySupport: { ...asked.previousFamilySupport, ...furtherPayment },
    studentLoan: { ...asked.studentLoan, ...furtherPayment },
    limit: { ...asked.limit, ...aLimit, when: isLast },
  }).computed('texts', (m) => sayAll(texts, m)) {}

  return screen({
    name,
    base: AutoScrollContainer,
    model: MonthlyOutgoingsViewModel,
    controller: forwards(['goBack'], { ifValid: ['goOn'] }),
    titlebar: titled(),
    reportsFailedChecks: true,
    scrollTop: true,
    items: () =>
      page(rowsOf(MonthlyOutgoingsViewModel), PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' })),
  })
}
