import { PrimaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { choice, dropdown, own, pounds, words } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { AccountDetailRow, accountCells } from '#ccl/markup/accounts'
import { editable } from '#ccl/markup/row'
import { shownAndSpoken } from '#ccl/spoken'
import { content, contentText } from '#framework/cms'
import { Feature } from '#framework/feature'
import { accessiblePaymentAmount, amount, getPositiveAmount } from '#framework/formatters/amounts'
import { accessibleNiNo } from '#framework/formatters/identifiers'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { getMessage } from '#messages/catalogue'
import { fill } from '#messages/entry'
import { showMessage } from '#messages/show'
import type { AccountModel } from '#model/accounts/account'
import type { CheckEligibilityModel, CheckJointHolderEligibilityModel } from '#model/products/savings-application'
import { entryChecks } from '#rules/input'
import { list, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import { openA } from './steps'

/** The savings account that a member opens. */
export interface NewAccount {
  id: number
  name: string
  type: string
  subTypeCode: string
}

/** Loses its bonus when money leaves it. */
const HELP_TO_BUY = '4800'

export const isHelpToBuy = (subTypeCode: string | undefined) => subTypeCode === HELP_TO_BUY

/** How much of the funding account is wanted, by the position of the answer. */
const EVERYTHING = 0

const SAVINGS = { min: 1, max: 999_999 }
const between = (least: number, most: number) => fill('BAMSG0286', { 0: amount(least), 1: amount(most) })

const anAmount = {
  textBold: true,
  screenReaderFormatter: accessiblePaymentAmount,
  editScreenReaderText: '. Select to change the amount.',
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
  own<AccountModel>(() => RowGroup.create({ itemTpl: AccountDetailRow, btnHandler, binder: { rowItems } }))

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
  const left = eligibility?.NationalInsuranceNumber
    ? fill('BACT0303', { RemainingIsaLimit: getPositiveAmount(eligibility.IsaRemainingLimit) })
    : fill('BACT0304', { BACT0305: getPositiveAmount(contentText('BACT0305')) })
  return html`${isHelpToBuy(product?.subTypeCode) && html`${content('BACT0302')} `}${left}`
}

interface Choice {
  interestAccounts: readonly AccountModel[]
  fromAccount: AccountModel | null
  closes: number | null
}

/** Where interest can go: not into an account that is about to close. */
const receivers = ({ interestAccounts, fromAccount, closes }: Choice) =>
  interestAccounts.filter(({ AccountIndex }) => closes !== EVERYTHING || AccountIndex !== fromAccount?.AccountIndex)

class ApplyForProductViewModel extends questions(
  model({
    product: value<NewAccount>(),
    eligibility: value<CheckEligibilityModel>(),
    fromAccounts: list<AccountModel>([]),
    interestAccounts: list<AccountModel>([]),
    /** Who holds the funding account, as far as the society has told. */
    holder: value<CheckJointHolderEligibilityModel>(),
    /** Said of a joint account: only one of its holders gets the new one. */
    jointHolderNote: wording(),
  })
    .computed('isIsa', ({ product }) => product?.type === 'CashIsa')
    .computed('scoringCode', ({ eligibility }) => Number(eligibility?.ScoringCode ?? 0))
    .computed('least', ({ eligibility }) => eligibility?.MinimumInvestmentAmount ?? null)
    .computed('most', ({ eligibility }) => eligibility?.MaximumInvestmentAmount ?? null),
  {
    fromAccount: {
      input: accountList('{fromRows}', 'tapFundingAccount'),
      label: () =>
        shownAndSpoken(
          'Transfer your initial deposit from',
          'Choose the account you want to transfer your initial deposit from',
        ),
      hint: ({ isIsa }) => content(isIsa ? 'BAMSG0350' : 'BAMSG0351'),
      note: ({ isIsa, fromAccount }) =>
        !isIsa && fromAccount?.AccountGroupType === 'TaxFreeSavings' && content('BACT0390'),
      answered: ({ fromAccount }) => fromAccount,
    },
    closes: {
      input: choice(
        ['Full balance & close account', 'A specified amount'],
        { vcListeners: { change: 'tapCloseFundingSelector' } },
        ['Full balance & close account.', 'A specified amount.'].map(
          (option) => [option, `${option} Please complete the steps below to continue your application.`] as const,
        ),
      ),
      label: 'How much would you like to transfer?',
      note: ({ closes }) => closes === EVERYTHING && content('BACT0448'),
      when: ({ fromAccount, eligibility }) =>
        fromAccount && eligibility?.FundingAccountsSupportingClosure.includes(fromAccount.AccountIndex),
      answered: true,
    },
    amount: {
      input: pounds({
        ...anAmount,
        vcListeners: { OKTapped: 'confirmInvestmentAmount' },
      }),
      label: 'Amount',
      note: (m) => m.isIsa && allowance(m),
      when: ({ closes }) => closes !== EVERYTHING,
      checks: [
        ...entryChecks('amount', { DataType: 'Amount' }),
        { type: 'greaterOrEquals', minValueField: 'least', message: (m) => between(m.least ?? 0, m.most ?? 0) },
        { type: 'lessOrEquals', maxValueField: 'most', message: (m) => between(m.least ?? 0, m.most ?? 0) },
      ],
      answered: true,
    },
    interestAccount: {
      input: accountList('{interestRows}', 'tapInterestTargetAccount'),
      label: () =>
        shownAndSpoken('Pay any interest earned into', 'Choose the account you want to pay your interest earned into'),
      hint: 'BACT0353',
      when: (m) => receivers(m).length,
      answered: ({ interestAccount }) => interestAccount,
    },
    customerEmailAddress: {
      input: words({
        placeHolder: 'Add an email address...',
        editScreenReaderText: '. Select to change the email address',
      }),
      label: 'Email address',
      hint: () => content(Feature.isEnabled('MarketingPreference') ? 'BACT0593' : 'BACT0343'),
      note: ({ eligibility }) => content(eligibility?.CustomerEmailAddress ? 'BACT0299' : 'BACT0298'),
      checks: entryChecks('customerEmailAddress', { SpecialFormat: 'Email' }),
      answered: true,
    },
    nationalInsuranceNumber: {
      input: words({
        screenReaderFormatter: accessibleNiNo,
        editScreenReaderText: '. Select to change the National Insurance Number',
      }),
      label: 'National Insurance Number',
      hint: 'BACT0300',
      when: ({ isIsa }) => isIsa,
      checks: entryChecks('nationalInsuranceNumber', { SpecialFormat: 'NationalInsurance' }),
      answered: true,
    },
    savingAmount: {
      input: pounds({ ...anAmount, placeHolder: 'Enter the amount' }),
      label: 'Your savings',
      hint: 'BACT0898',
      when: ({ scoringCode }) => scoringCode >= 1,
      checks: [
        ...entryChecks('savingAmount', { DataType: 'Amount' }),
        { type: 'greaterOrEquals', minValue: SAVINGS.min, message: () => between(SAVINGS.min, SAVINGS.max) },
        { type: 'lessOrEquals', maxValue: SAVINGS.max, message: () => between(SAVINGS.min, SAVINGS.max) },
      ],
      answered: true,
    },
    savingsIncomeIndex: {
      input: dropdown(
        incomes.map(([, source]) => source),
        { placeholderText: 'Please select' },
      ),
      label: 'BACT0899',
      when: ({ scoringCode }) => scoringCode === 2,
      answered: true,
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
  .computed('losesBonus', ({ answers, fromAccount }) =>
    Boolean(answers.closes !== null && isHelpToBuy(fromAccount?.AccountSubTypeCode)),
  )
  // Without the holder there are no terms to agree to.
  .computed('isReady', ({ isComplete, holder }) => isComplete && holder !== null) {}

class ApplyForProductViewController extends ViewController<
  ApplyForProductViewModel,
  { fundingAccountSelected: [account: AccountModel]; onContinue: [] }
> {
  /** What was said of the account before doesn't hold for another one. */
  tapFundingAccount(row: TemplateButton): void {
    const account = row.getData() as AccountModel
    const isChosen = this.viewModel.values.fromAccount !== null
    if (!isChosen && account.AccountNotServiceable) return showMessage('M464')
    this.viewModel.applyData({
      fromAccount: isChosen ? null : account,
      closes: null,
      amount: null,
      interestAccount: null,
      holder: null,
      jointHolderNote: null,
    })
    if (!isChosen) this.fire('fundingAccountSelected', account)
  }

  tapCloseFundingSelector(_bar: unknown, chosen: number): void {
    this.viewModel.applyData({ amount: null, interestAccount: null })
    const { least, most, fromAccount } = this.viewModel.values
    const balance = fromAccount?.AvailableBalance ?? 0
    if (chosen !== EVERYTHING || (balance >= (least ?? 0) && balance <= (most ?? balance))) return
    showMessage(getMessage('M344', least ?? 0, most ?? 0))
    this.viewModel.set('closes', null)
  }

  confirmInvestmentAmount(): void {
    this.viewModel.set('interestAccount', null)
  }

  tapInterestTargetAccount(row: TemplateButton): void {
    const account = row.getData() as AccountModel
    if (this.viewModel.values.interestAccount) return this.viewModel.set('interestAccount', null)
    if (account.AccountNotServiceable) return showMessage('M470')
    this.viewModel.set('interestAccount', account)
  }

  onContinue(): void {
    if (this.validateForm()) this.fire('onContinue')
  }
}

/** Asks for everything that a new savings account needs, one question after the other. */
export const ApplyForProduct = screen({
  name: 'Quillmarsh.view.Products.ApplyForProduct',
  base: AutoScrollContainer,
  extendedTimeout: true,
  model: ApplyForProductViewModel,
  controller: ApplyForProductViewController,
  titlebar: { leftBtn: 'backorcancel', binder: { title: '{title}' } },
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', binder: { html: '{heading}' } }),
        ...rowsOf(ApplyForProductViewModel, 'fromAccount'),
        BasicMessage.create({ binder: { message: '{jointHolderNote}', hidden: '{!jointHolderNote}' } }),
        ...rowsOf(ApplyForProductViewModel, 'closes'),
        BasicMessage.create({
          variant: 'orange',
          showIcon: false,
          message: content('BACT0867'),
          binder: { hidden: '{!losesBonus}' },
        }),
        ...rowsOf(
          ApplyForProductViewModel,
          'amount',
          'interestAccount',
          'customerEmailAddress',
          'nationalInsuranceNumber',
          'savingAmount',
          'savingsIncomeIndex',
        ),
        Actions.create({
          binder: { hidden: '{!isReady}' },
          items: [PrimaryButton.create({ titleText: 'Continue', handler: 'onContinue' })],
        }),
      ],
    }),
  ],
})
