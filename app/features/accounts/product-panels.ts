/*
 * Builds the group of buttons that advertise the society's products. The table gives each button
 * its type, title, icon and spoken text, and every button calls the handler that the caller names.
 * The type travels as `param`, which is how the handler can tell the products apart.
 */
import { ProductPanelButton } from '#ccl/component/button/panel-button'
import { RowGroup } from '#ccl/component/list/row-group'
import type { IconName } from '#ccl/icons'
import { exitAndLaunch } from '#framework/formatters/links'

export type ProductType = 'Savings' | 'Mortgage' | 'CurrentAccount' | 'CreditCard' | 'PersonalLoan' | 'HomeInsurance'

/**
 * The order of the rows is the order on view. The spoken text is a function, so `exitAndLaunch`
 * runs when the buttons are built and not when the module loads.
 */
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
  RowGroup.create({
    titleText: 'Products you might like',
    variant: 'alternative',
    rowItems: products.map(([param, titleText, leftIcon, spoken]) =>
      ProductPanelButton.create({
        param,
        titleText,
        titleLevel: 3,
        leftIcon,
        icon: 'chevron_right',
        screenReaderText: spoken(),
        handler,
      }),
    ),
  })
