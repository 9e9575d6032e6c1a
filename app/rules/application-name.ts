import { ApplicationType } from '#model/enums/products'

const { PersonalLoan, CurrentAccount, CreditCard, MsoMortgage } = ApplicationType

const families: Readonly<Record<number, string>> = {
  [PersonalLoan]: 'Personal Loan',
  [CurrentAccount]: 'Current Account',
  [CreditCard]: 'Credit Card',
  [MsoMortgage]: 'Mortgage',
}

/** What an application for a product is called, where it names no product. */
export const applicationName = (type: number): string => (families[type] ? `${families[type]} application` : '')
