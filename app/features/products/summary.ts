import type { Played } from '#ccl/component/form/questions'
import { shownAndSpoken } from '#ccl/spoken'
import { amount } from '#framework/formatters/amounts'
import { date } from '#framework/formatters/dates'
import { accessibleAccountNumber, accessibleNiNo } from '#framework/formatters/identifiers'
import { multilineAddress, yesNo } from '#framework/formatters/texts'
import type { AccountModel } from '#model/accounts/account'
import type { ApplicationDetailsModel } from '#model/products/savings-application'
import type { Wording } from '#screen/fields'
import { html } from '#screen/markup'
import type { ApplyForProduct } from './application-form'

type Form = InstanceType<typeof ApplyForProduct>['viewModel']['values']

const written = ({ AccountDescription, AccountNumber }: AccountModel) =>
  html`${AccountDescription}<br>${shownAndSpoken(AccountNumber, accessibleAccountNumber(AccountNumber))}`

/** What the member applies for and who they are, as the last step shows it. */
export function summaryOf(form: Form, application: ApplicationDetailsModel): Played[] {
  const { answers, asked, isIsa, holder } = form
  const { NationalInsuranceNumber: number } = application
  const rows: [label: string, answer: Wording | null | false][] = [
    ['From', written(answers.fromAccount!)],
    ['Is this account being closed?', asked.closes && yesNo(application.CloseFundingAccount)],
    ['Amount', amount(application.InvestmentAmount)],
    ['Pay interest to', answers.interestAccount && written(answers.interestAccount)],
    ['Email', application.CustomerEmailAddress],
    ['NI number', isIsa && shownAndSpoken(number, accessibleNiNo(number))],
    ['Name', holder!.AccountHolderName],
    ['Date of birth', date(holder!.DateOfBirth)],
    ['Address', multilineAddress(holder!.Address)],
  ]
  return rows.flatMap(([label, answer]) => (answer ? { name: label, label, answer } : []))
}
