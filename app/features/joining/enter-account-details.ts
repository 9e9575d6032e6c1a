import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { Html } from '#ccl/component/content/html'
import { dropdown, own, words } from '#ccl/component/form/inputs'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { SortCode } from '#ccl/component/input/code-fields'
import { Actions } from '#ccl/component/layout/actions'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards, ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { entryChecks } from '#rules/input'
import { openConfiguredLink } from '#shell/links'
import { findMeBy } from './identity-screen'

interface AccountType {
  name: string
  /** Where the member finds the sort code. Without it, the account has none. */
  sortCode?: string
  /** Not every account of this type has a sort code. */
  mayLackSortCode?: boolean
  accountNumber?: string
  /** The number may have dashes and slashes in it. */
  hasSigns?: boolean
}

const accountTypes: AccountType[] = [
  {
    name: 'Current Account',
    sortCode: 'This is the 6-digit number shown on your card and monthly statement.',
    accountNumber: 'This is the 8-digit number shown on your card and monthly statement.',
  },
  {
    name: 'Savings Account',
    sortCode: 'If your account has a sort code, you can find it on your card. If not, just leave this blank.',
    mayLackSortCode: true,
    accountNumber: 'You can find your account number on your card or in your passbook.',
    hasSigns: true,
  },
  {
    name: 'Personal Loan',
    sortCode: "Your sort code and account number can be found on any letters or statements we've sent you.",
  },
  {
    name: 'Mortgage',
    accountNumber:
      "This should match the full mortgage number as shown on any letters or statements we've sent you. This includes any dashes and slashes.",
    hasSigns: true,
  },
  { name: 'Credit Card' },
]

const CREDIT_CARD = accountTypes.length - 1

interface Chosen {
  accountTypeSelectedIndex: number | null
}
const typeOf = ({ accountTypeSelectedIndex }: Chosen) => accountTypes[accountTypeSelectedIndex ?? 0]!
const isCreditCard = ({ accountTypeSelectedIndex }: Chosen) => accountTypeSelectedIndex === CREDIT_CARD
const mayHaveSigns = (m: Chosen) => Boolean(typeOf(m).hasSigns)
const isInvalid = 'Please enter a valid value'

class EnterAccountDetailsViewModel extends questions(model({}), {
  accountTypeSelectedIndex: {
    input: dropdown(
      accountTypes.map(({ name }) => name),
      { vcListeners: { change: 'chooseAccountType' } },
    ),
    label: 'Which account?',
    starts: 0,
  },
  SortCode: {
    input: own<string>(() =>
      SortCode.create({ title: '', errorRef: { field: 'SortCode' }, binder: { value: '{SortCode}' } }),
    ),
    label: 'Sort code',
    hint: (m) => typeOf(m).sortCode ?? null,
    when: (m) => typeOf(m).sortCode,
    optional: null,
    checks: [
      {
        type: 'presence',
        onlyIf: (m) => !typeOf(m).mayLackSortCode,
        message: () => content('BAMSG0038'),
        order: 1,
      },
      ...entryChecks('SortCode', { characterCount: { exactly: 6 }, dataType: 'Numeric' }),
    ],
  },
  AccountNumber: {
    input: words({ maxLength: 20, binder: { inputMode: '{accountNumberKeys}' } }),
    label: 'Account number',
    hint: (m) => typeOf(m).accountNumber ?? null,
    when: (m) => !isCreditCard(m),
    optional: null,
    checks: [
      { type: 'presence', message: 'This information is required.', order: 1 },
      { type: 'format', matcher: /^[\d/-]*$/, onlyIf: mayHaveSigns, message: isInvalid, order: 2 },
      { type: 'format', matcher: /^\d*$/, onlyIf: (m) => !mayHaveSigns(m), message: isInvalid, order: 2 },
    ],
  },
})
  .computed('accountNumberKeys', (m) => (mayHaveSigns(m) ? 'text' : 'numeric'))
  .computed('isMortgage', (m) => typeOf(m).name === 'Mortgage')
  .computed('isCreditCard', isCreditCard) {}

class EnterAccountDetailsViewController extends ViewController<EnterAccountDetailsViewModel> {
  chooseAccountType(): void {
    this.viewModel.clearValidationErrors()
    this.viewModel.applyData({ SortCode: null, AccountNumber: null })
  }

  register(): void {
    openConfiguredLink('InternetBankingRegistration')
  }
}

/** Says which account is the member's. A credit card is not enough. */
export const EnterAccountDetails = screen({
  name: 'Quillmarsh.view.Security.IdentifyCustomer.EnterAccountDetails',
  base: DynamicDockingContainer,
  model: EnterAccountDetailsViewModel,
  controller: forwards([], { ifValid: ['identify'], base: EnterAccountDetailsViewController }),
  titlebar: () => findMeBy('account details'),
  extendedTimeout: true,
  alignTop: true,
  dockedBottom: () => [BrandFooterBar.create()],
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', html: 'Account details' }),
        Html.create({ tag: 'p', html: "It's important these details are correct so we can find your account." }),
        ...rowsOf(EnterAccountDetailsViewModel),
        BasicMessage.create({
          variant: 'orange',
          message: content('BACT1159'),
          binder: { hidden: '{!isCreditCard}' },
        }),
        Actions.create({
          items: [
            PrimaryButton.create({
              titleText: 'Continue',
              handler: 'identify',
              binder: { hidden: '{isCreditCard}' },
            }),
            PrimaryButton.create({
              titleText: 'Register for online banking',
              handler: 'register',
              binder: { hidden: '{!isCreditCard}' },
            }),
          ],
        }),
      ],
    }),
  ],
})
