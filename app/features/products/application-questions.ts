/*
 * Defines what is asked for a new savings account, when each question applies, and how the answers
 * become the application that is sent. Product, eligibility and account lists are put into the
 * model from outside; computed values such as isIsa, scoringCode and the limits derive from them,
 * and the questions read both. A second round of computed values builds on the answers: the rows
 * of the account lists, the invested amount and isReady. At the end applicationOf passes each
 * answer through `sent`, which also decides what goes out for a question that wasn't asked.
 */
import { choice, dropdown, email, own, pounds, words } from '#ccl/component/form/inputs'
import { questions } from '#ccl/component/form/questions'
import { RowGroup } from '#ccl/component/list/row-group'
import { AccountDetailRow, accountCells } from '#ccl/markup/accounts'
import { editable } from '#ccl/markup/row'
import { shownAndSpoken } from '#ccl/spoken'
import { content, contentText } from '#framework/cms'
import { Feature } from '#framework/feature'
import { accessiblePaymentAmount, amount, getPositiveAmount } from '#framework/formatters/amounts'
import { accessibleAccountNumber, accessibleNiNo } from '#framework/formatters/identifiers'
import { yesNo } from '#framework/formatters/texts'
import { model } from '#framework/view-model'
import { fill } from '#messages/entry'
import type { AccountModel } from '#model/accounts/account'
import {
  ApplicationDetailsModel,
  type CheckEligibilityModel,
  type CheckJointHolderEligibilityModel,
} from '#model/products/savings-application'
import { entryChecks } from '#rules/input'
import { flag, list, value } from '#screen/fields'
import { html } from '#screen/markup'
import { openA } from './steps'

/** The savings account that a member opens. */
export interface NewAccount {
  id: number
  name: string
  /**
   * The value 'CashIsa' switches on the ISA texts, the allowance note and the question for the
   * National Insurance number.
   */
  type: string
  subTypeCode: string
}

/** Loses its bonus when money leaves it. */
const HELP_TO_BUY = '4800'

export const isHelpToBuy = (subTypeCode: string | undefined) => subTypeCode === HELP_TO_BUY

/** How much of the funding account is wanted, by the position of the answer. */
export const EVERYTHING = 0

/**
 * Limits in pounds for savingAmount alone, both ends included. The limits for the deposit come
 * from the eligibility instead.
 */
const SAVINGS = { min: 1, max: 999_999 }
const between = (least: number, most: number) => fill('BAMSG0286', { 0: amount(least), 1: amount(most) })

/**
 * Shared by amount and savingAmount, so a change here shows in both. Each of the two lists its own
 * checks.
 */
const anAmount = {
  defaultValidations: [],
  textBold: true,
  screenReaderFormatter: accessiblePaymentAmount,
  editScreenReaderText: ' Edit. Select to change the amount.',
}

/** Where savings come from, with the numbers that the society has for it. */
export const incomes: readonly (readonly [code: number, text: string])[] = [
  [1, 'Salary/wages'],
  [2, 'Benefits'],
  [3, 'Pension'],
  [4, 'Student funding'],
  [5, 'Savings'],
  [6, 'Inheritance'],
  [8, 'Business income'],
  [10, 'Rental income'],
  [11, 'Gift'],
  [12, 'Sale of an asset'],
  [13, 'Investments'],
  [14, 'Retirement fund'],
  [15, 'Gambling'],
  [16, 'Money from family'],
  [17, 'Child maintenance'],
]

/** A list to choose an account from. The one that was chosen stands there alone, with "Edit". */
const accountList = (rowItems: string, btnHandler: string) =>
  own<AccountModel>(
    () => RowGroup.create({ itemTpl: AccountDetailRow, btnHandler, binder: { rowItems } }),
    ({ AccountDescription, AccountNumber }) =>
      html`${AccountDescription}<br>${shownAndSpoken(AccountNumber, accessibleAccountNumber(AccountNumber))}`,
  )

/**
 * Gives two shapes: the chosen account becomes one row with its own template and the "Edit" hint,
 * and without a choice the plain array goes to the list's usual template.
 */
const rowsFor = (chosen: AccountModel | null, all: readonly AccountModel[], hint: string) =>
  chosen ? { data: chosen, tpl: (account: AccountModel) => editable(accountCells(account), hint) } : all

/** What an ISA still takes this year. */
function allowance({
  product,
  eligibility,
}: {
  product: NewAccount | null
  eligibility: CheckEligibilityModel | null
}) {
  // A National Insurance number in the eligibility brings the member's own remaining limit.
  // Without one, or without any eligibility, the general amount kept in the content text BACT0305
  // is shown.
  const left = eligibility?.NationalInsuranceNumber
    ? fill('BACT0303', { RemainingIsaLimit: getPositiveAmount(eligibility.IsaRemainingLimit) })
    : fill('BACT0304', { BACT0305: getPositiveAmount(contentText('BACT0305')) })
  return html`${isHelpToBuy(product?.subTypeCode) && html`${content('BACT0302')} `}${left}`
}

/**
 * The part of the form that receivers reads. It lets the question's condition and interestRows
 * both pass in the whole model, so they can't disagree about which accounts are on offer.
 */
interface Choice {
  interestAccounts: readonly AccountModel[]
  fromAccount: AccountModel | null
  closes: number | null
}

/** Where interest can go: not into an account that is about to close. */
const receivers = ({ interestAccounts, fromAccount, closes }: Choice) =>
  interestAccounts.filter(({ AccountIndex }) => closes !== EVERYTHING || AccountIndex !== fromAccount?.AccountIndex)

/** Everything that a new savings account needs. How it is sent, `sent` says of each answer. */
export class ApplicationViewModel extends questions(
  model({
    product: value<NewAccount>(),
    eligibility: value<CheckEligibilityModel>(),
    fromAccounts: list<AccountModel>([]),
    interestAccounts: list<AccountModel>([]),
    /** Who holds the funding account, as far as the society has told. */
    holder: value<CheckJointHolderEligibilityModel>(),
    /** Only one of its holders gets the new account. */
    isForOneHolder: flag(false),
  })
    .computed('isIsa', ({ product }) => product?.type === 'CashIsa')
    .computed('scoringCode', ({ eligibility }) => Number(eligibility?.ScoringCode ?? 0))
    .computed('least', ({ eligibility }) => eligibility?.MinimumInvestmentAmount ?? null)
    .computed('most', ({ eligibility }) => eligibility?.MaximumInvestmentAmount ?? null),
  {
    fromAccount: {
      input: accountList('{fromRows}', 'choosePayer'),
      label: () =>
        shownAndSpoken(
          'Transfer your initial deposit from',
          'Choose the account you want to transfer your initial deposit from',
        ),
      hint: ({ isIsa, fromAccounts }) => {
        // An empty list comes first: its hint replaces the ISA and non-ISA ones.
        if (!fromAccounts.length) return 'BAMSG0420'
        return isIsa ? 'BAMSG0350' : 'BAMSG0351'
      },
      note: ({ isIsa, fromAccount, isForOneHolder }) => {
        // Both notes can apply at once. BACT0390 appears when tax-free savings would pay into an
        // account that isn't an ISA; a note that doesn't apply leaves a falsy entry, which the map
        // below passes over.
        const notes = [
          !isIsa && fromAccount?.AccountGroupType === 'TaxFreeSavings' && 'BACT0390',
          isForOneHolder && 'BAMSG0287',
        ]
        return html`${notes.map((key) => key && html`<div>${content(key)}</div>`)}`
      },
      answered: ({ fromAccount }) => fromAccount,
      played: 'From',
    },
    closes: {
      input: {
        ...choice(
          ['Full balance & close account', 'A specified amount'],
          { vcListeners: { change: 'chooseHowMuch' } },
          ['Full balance & close account.', 'A specified amount.'].map(
            (option) => [option, `${option} Please complete the steps below to continue your application.`] as const,
          ),
        ),
        // The label in `played` asks whether the account is being closed, so position 0 is written
        // as a yes and position 1 as a no.
        written: (answer) => yesNo(answer === EVERYTHING),
      },
      label: 'How much would you like to transfer?',
      // The comparison must be exact. EVERYTHING is 0, so a test for truth would mistake "Full
      // balance" for no answer.
      note: ({ closes }) => closes === EVERYTHING && content('BACT0448'),
      // Either answer brings the warning, because taking out part of the money counts as much as
      // closing; only null keeps it away.
      warning: ({ closes, fromAccount }) =>
        closes !== null && isHelpToBuy(fromAccount?.AccountSubTypeCode) && content('BACT0867'),
      // Nobody can send all of a balance that isn't known.
      when: ({ fromAccount, eligibility }) =>
        fromAccount &&
        fromAccount.AvailableBalance !== null &&
        eligibility?.FundingAccountsSupportingClosure.includes(fromAccount.AccountIndex),
      answered: true,
      played: 'Is this account being closed?',
    },
    amount: {
      input: pounds({
        ...anAmount,
        vcListeners: { OKTapped: 'confirmAmount' },
      }),
      label: 'Amount',
      note: (m) => m.isIsa && allowance(m),
      // Null passes too, so the amount is still asked for when the question about closing doesn't
      // apply.
      when: ({ closes }) => closes !== EVERYTHING,
      checks: [
        ...entryChecks('amount', { dataType: 'Amount' }),
        { type: 'greaterOrEquals', minValueField: 'least', message: (m) => between(m.least ?? 0, m.most ?? 0) },
        { type: 'lessOrEquals', maxValueField: 'most', message: (m) => between(m.least ?? 0, m.most ?? 0) },
      ],
      answered: true,
    },
    interestAccount: {
      input: accountList('{interestRows}', 'chooseReceiver'),
      label: () =>
        shownAndSpoken('Pay any interest earned into', 'Choose the account you want to pay your interest earned into'),
      hint: 'BACT0353',
      // If the funding account is the only possible receiver and is to be closed, the filter
      // leaves 0 accounts and the question falls away. With a second account, that one remains.
      when: (m) => receivers(m).length,
      answered: ({ interestAccount }) => interestAccount,
      played: 'Pay interest to',
    },
    customerEmailAddress: {
      input: email({
        placeHolder: 'Add an email address...',
        editScreenReaderText: ' Edit. Select to change the email address',
      }),
      label: 'Email address',
      hint: () => content(Feature.isEnabled('MarketingPreference') ? 'BACT0593' : 'BACT0343'),
      note: ({ eligibility }) => content(eligibility?.CustomerEmailAddress ? 'BACT0299' : 'BACT0298'),
      checks: entryChecks('customerEmailAddress', { specialFormat: 'Email' }),
      answered: true,
      played: 'Email',
    },
    nationalInsuranceNumber: {
      input: words({
        trim: true,
        screenReaderFormatter: accessibleNiNo,
        editScreenReaderText: ' Edit. Select to change the National Insurance Number',
      }),
      label: 'National Insurance Number',
      hint: 'BACT0300',
      when: ({ isIsa }) => isIsa,
      checks: entryChecks('nationalInsuranceNumber', { specialFormat: 'NationalInsurance' }),
      answered: true,
      played: 'NI number',
    },
    savingAmount: {
      input: pounds({ ...anAmount, placeHolder: 'Enter the amount' }),
      label: 'Your savings',
      hint: 'BACT0898',
      // A scoring code of 1 asks for the savings only, and 2 asks for their source as well. A
      // missing code counts as 0 and asks for neither.
      when: ({ scoringCode }) => scoringCode >= 1,
      checks: [
        ...entryChecks('savingAmount', { dataType: 'Amount' }),
        { type: 'greaterOrEquals', minValue: SAVINGS.min, message: () => between(SAVINGS.min, SAVINGS.max) },
        { type: 'lessOrEquals', maxValue: SAVINGS.max, message: () => between(SAVINGS.min, SAVINGS.max) },
      ],
      answered: true,
      played: null,
    },
    savingsIncomeIndex: {
      input: dropdown(
        incomes.map(([, source]) => source),
        { placeholderText: 'Please select' },
      ),
      label: 'BACT0899',
      when: ({ scoringCode }) => scoringCode === 2,
      answered: true,
      played: null,
    },
  },
)
  .computed('fromRows', ({ fromAccount, fromAccounts }) =>
    rowsFor(
      fromAccount,
      fromAccounts,
      'Select to change which current account you want to transfer your initial deposit from.',
    ),
  )
  .computed('interestRows', (m) => rowsFor(m.interestAccount, receivers(m), 'Select to pay to another account.'))
  .computed('title', ({ product }) => openA(product?.name))
  .computed('heading', ({ product }) =>
    shownAndSpoken(`Opening your new ${product?.name}`, `Follow these steps to open a new ${product?.name} account`),
  )
  .computed('closesAccount', ({ answers }) => answers.closes === EVERYTHING)
  .computed('investment', ({ closesAccount, fromAccount, answers }) =>
    closesAccount ? (fromAccount?.AvailableBalance ?? null) : answers.amount,
  )
  // Without the holder there are no terms to agree to.
  .computed('isReady', ({ isComplete, holder }) => isComplete && holder !== null) {}

/**
 * Its answers supply the keys of `sent`, so a question added to the model without an entry there
 * fails to compile.
 */
type Form = ApplicationViewModel['values']

/** What each answer is in the application. The account that pays was named when it was chosen. */
const sent: { [Q in keyof Form['answers']]: (answer: Form['answers'][Q], form: Form) => Partial<Details> } = {
  fromAccount: () => ({}),
  closes: (closes) => ({ CloseFundingAccount: closes === EVERYTHING }),
  // Takes the computed investment, not the answer. With "Full balance" and 250 in the account the
  // amount itself is null, yet 250 is sent.
  amount: (_, { investment }) => ({ InvestmentAmount: investment! }),
  // Null goes out when no receiver was chosen, as happens when no account could take the interest.
  interestAccount: (account) => ({ InterestPaidAccount: account?.AccountIndex ?? null }),
  customerEmailAddress: (address) => ({ CustomerEmailAddress: address! }),
  // For a product that isn't an ISA the number isn't asked for, so the one in the eligibility is
  // used. The eligibility must be loaded by then, or this throws.
  nationalInsuranceNumber: (number, { eligibility }) => ({
    NationalInsuranceNumber: number ?? eligibility!.NationalInsuranceNumber,
  }),
  // These two have a number for "not asked".
  savingAmount: (savings) => ({ SavingsAmount: savings ?? -1 }),
  // The answer is a position in `incomes`, not a code, and the codes have gaps: position 6 is
  // 'Business income' and sends 8. Without an answer the lookup at -1 finds nothing and -1 is
  // sent. Reordering the list is harmless only while no answer is held.
  savingsIncomeIndex: (place) => ({ SavingsIncome: incomes[place ?? -1]?.[0] ?? -1 }),
}

type Details = ApplicationDetailsModel['data']

/** The application as it stands on the form. Who wasn't asked about marketing has no preferences. */
export function applicationOf(form: Form, MarketingPreferences: Details['MarketingPreferences']) {
  // Object.entries loses the link between a question and the type of its answer, so the cast
  // settles for unknown.
  const questions = Object.entries(sent) as [keyof Form['answers'], (answer: unknown, form: Form) => Partial<Details>][]
  const details = questions.map(([question, send]) => send(form.answers[question], form))
  // The parts share no field names, so the order in which they are merged doesn't matter.
  return new ApplicationDetailsModel(Object.assign({ MarketingPreferences }, ...details))
}
