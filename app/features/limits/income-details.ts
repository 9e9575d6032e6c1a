/*
 * Builds the form on income and living circumstances that each applicant fills in. The journey's
 * wordings are merged with the inputs and checks defined here into one view model, and the rows on
 * the screen are derived from that same model. Above the questions stand the applicant's name and
 * address, whose edit links only show a message. `goOn` is forwarded for a valid form; the limit
 * controller later reads the answers from this view, which it keeps apart by the applicant's turn.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { choice, dropdown, yesNo } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { RowGroup } from '#ccl/component/list/row-group'
import { row } from '#ccl/markup/row'
import { say } from '#framework/cms'
import { multilineAddress } from '#framework/formatters/texts'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { showMessage } from '#messages/show'
import { type ApplicantText, ApplicantViewModel, isFirst, type QuestionTexts } from './applicant'
import { page, sayAll } from './page'
import { titled } from './titlebars'
import { incomeOrPayment } from './whole-pounds'

// The service counts these answers by their places, from 0.
const EMPLOYMENT = ['Full time', 'Part time', 'Self employed', 'Unemployed', 'Homemaker', 'Retired', 'Student']
/**
 * Places count here as well: 'Single' is 0 and 'Engaged' is 2. A new entry anywhere but at the end
 * would shift the ones after it and change what their answers mean to the service.
 */
const MARITAL = [
  'Single',
  'Married or civil partnership',
  'Engaged',
  'Cohabiting',
  'Divorced or dissolved civil partnership',
  'Widowed',
]
const RESIDENTIAL = [
  'Owner occupier',
  'Council tenant',
  'Renting',
  'Living with parents',
  'Living with friends or relatives',
  'Other',
]

const SELECT = { placeholderText: 'Select' }

interface IncomeDetailsTexts {
  name: string
  texts: Record<'title' | 'heading' | 'intro' | 'name' | 'address' | 'isNoDecrease', ApplicantText>
  questions: Record<
    | 'beforeTaxIncome'
    | 'incomeChange'
    | 'newIncome'
    | 'selectedEmploymentStatusIndex'
    | 'selectedMaritalStatusIndex'
    | 'selectedResidentialStatusIndex'
    | 'noOfDependents',
    QuestionTexts
  >
}

/**
 * Handles the edit links on this screen itself, while `goBack` and `goOn` are passed on to the
 * journey.
 */
class IncomeDetailsViewController extends ViewController {
  changeName(): void {
    showMessage('M442')
  }

  changeAddress(): void {
    showMessage('M443')
  }
}

/** Asks an applicant what they earn and how they live. */
export function incomeDetails({ name, texts, questions: asked }: IncomeDetailsTexts) {
  // What is spread or written last wins, so a journey can set wordings but can't replace an input
  // or the shared checks. The number of dependants is asked of the first applicant alone; for
  // another one `submit` sends 0.
  class IncomeDetailsViewModel extends questions(ApplicantViewModel, {
    beforeTaxIncome: { ...asked.beforeTaxIncome, ...incomeOrPayment },
    incomeChange: { ...asked.incomeChange, input: yesNo() },
    newIncome: {
      ...asked.newIncome,
      ...incomeOrPayment,
      // A new income is asked for only after a yes to `incomeChange`. `checks` repeats the shared
      // ones because this list replaces the one spread in above it. With 30000 before tax, a new
      // income of 35000 fails the last check and gets the `isNoDecrease` message.
      when: (m) => m.incomeChange,
      checks: [
        ...incomeOrPayment.checks,
        { type: 'lessThan', maxValueField: 'beforeTaxIncome', message: (m) => say(texts.isNoDecrease, m) ?? '' },
      ],
    },
    selectedEmploymentStatusIndex: { ...asked.selectedEmploymentStatusIndex, input: dropdown(EMPLOYMENT, SELECT) },
    selectedMaritalStatusIndex: { ...asked.selectedMaritalStatusIndex, input: dropdown(MARITAL, SELECT) },
    selectedResidentialStatusIndex: { ...asked.selectedResidentialStatusIndex, input: dropdown(RESIDENTIAL, SELECT) },
    noOfDependents: { ...asked.noOfDependents, input: choice(['0', '1', '2', '3 or more']), when: isFirst },
  })
    .computed('texts', (m) => sayAll(texts, m))
    .computed('person', ({ applicant, texts }) => {
      // An empty list and not null, since the row group hides itself by `person.length`.
      if (!applicant) return []
      const { name, address, turn } = applicant
      // The name has to stay first, because `slice(0, 1)` keeps just that row for a second holder.
      // Rows without a title drop out at the end, so a first holder with no name on record still
      // sees the address.
      const rows = [
        { caption: texts.name, title: name, edit: 'Change name', handler: 'changeName' },
        { caption: texts.address, title: multilineAddress(address), edit: true, handler: 'changeAddress' },
      ]
      // Only the first holder's address is known to be theirs.
      return (turn === 0 ? rows : rows.slice(0, 1)).filter(({ title }) => title)
    }) {}

  return screen({
    name,
    base: AutoScrollContainer,
    model: IncomeDetailsViewModel,
    controller: forwards(['goBack'], { ifValid: ['goOn'], base: IncomeDetailsViewController }),
    titlebar: titled(),
    reportsFailedChecks: true,
    scrollTop: true,
    items: () =>
      page(
        [
          RowGroup.create({ itemTpl: row, binder: { rowItems: '{person}', hidden: '{!person.length}' } }),
          ...rowsOf(IncomeDetailsViewModel),
        ],
        PrimaryButton.create({ titleText: 'Continue', handler: 'goOn' }),
      ),
  })
}
