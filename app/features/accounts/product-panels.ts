import { ProductPanelButton } from '#ccl/component/button/panel-button'
import type { IconName } from '#ccl/icons'
import { exitAndLaunch } from '#framework/formatters/links'
import { Container } from '#screen/container'
import './product-panels.css'

export type ProductType = 'Savings' | 'Mortgage' | 'CurrentAccount' | 'CreditCard' | 'PersonalLoan' | 'HomeInsurance'

const products: [type: ProductType, title: string, icon: IconName, spoken: () => string][] = [
  ['Savings', 'Savings & ISAs', 'savings_isas', () => 'Click to view our range of savings accounts'],
  ['Mortgage', 'Mortgages', 'mortgages', () => 'Click to view our range of mortgages'],
  ['CurrentAccount', 'Current Accounts', 'current_accounts', () => 'Click to view our range of current accounts'],
  ['CreditCard', 'Credit Cards', 'credit_card', () => 'Click to view our range of credit cards'],
  ['PersonalLoan', 'Personal Loan', 'personal_loan', () => 'Click to set up a personal loan'],
  ['HomeInsurance', 'Home Insurance', 'home_insurance', () => exitAndLaunch('Home Insurance', 'product')],
]

/** What else the society has, each with its type as the button's `param`. */
export const productPanels = (handler: string) =>
  Container.create({
    cls: 'product-panels',
    items: products.map(([param, titleText, leftIcon, spoken]) =>
      ProductPanelButton.create({ param, titleText, titleLevel: 3, leftIcon, screenReaderText: spoken(), handler }),
    ),
  })
