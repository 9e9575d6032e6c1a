/*
 * Turns a list of product kinds into a group of rows that lead to what there is of each. A fixed
 * table gives every kind its title, icon, spoken text and destination; productPanels builds one
 * button per kind in the caller's order, and a tap passes through one function that reports it and
 * then leaves the screen. The spoken texts are functions, so their wording is worked out when a
 * row is built and not when the module loads.
 */
import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { ProductPanelButton } from '#ccl/component/button/panel-button'
import { RowGroup } from '#ccl/component/list/row-group'
import type { IconName } from '#ccl/icons'
import { contentText } from '#framework/cms'
import { exitAndLaunch } from '#framework/formatters/links'
import { Navigation } from '#framework/navigation'
import type { Config } from '#screen/component'
import { openUrlInNewWindow } from '#shell/links'

interface Product {
  title: string
  icon: IconName
  /** What a screen reader says after its title. */
  spoken: () => string
  /** A route, or the key of an address. */
  leadsTo: string
}

/**
 * Checked against Product with satisfies, which keeps the literal keys: productPanels takes its
 * kinds from them, so a new entry can be asked for at once and a misspelt kind doesn't compile.
 */
const products = {
  Savings: {
    title: 'Savings & ISAs',
    icon: 'savings_isas',
    spoken: () => 'Click to view our range of savings accounts',
    leadsTo: 'savingsproductslist',
  },
  Mortgage: {
    title: 'Mortgages',
    icon: 'mortgages',
    spoken: () => 'Click to view our range of mortgages',
    leadsTo: 'mortgageoptions',
  },
  CurrentAccount: {
    title: 'Current Accounts',
    icon: 'current_accounts',
    spoken: () => 'Click to view our range of current accounts',
    leadsTo: 'nonsavingsproducts/CurrentAccount',
  },
  CreditCard: {
    title: 'Credit Cards',
    icon: 'credit_card',
    spoken: () => 'Click to view our range of credit cards',
    leadsTo: 'nonsavingsproducts/CreditCard',
  },
  PersonalLoan: {
    title: 'Personal Loan',
    icon: 'personal_loan',
    spoken: () => 'Click to set up a personal loan',
    leadsTo: 'nonsavingsproducts/PersonalLoan',
  },
  HomeInsurance: {
    title: 'Home Insurance',
    icon: 'home_insurance',
    spoken: () => exitAndLaunch('Home Insurance', 'product'),
    leadsTo: 'BACT0331',
  },
  LifeInsurance: {
    title: 'Life Insurance',
    icon: 'life_insurance',
    spoken: () => exitAndLaunch('Life Insurance', 'product'),
    leadsTo: 'BACT0333',
  },
  Investments: {
    title: 'Investments',
    icon: 'spending_limits',
    spoken: () => 'Click to view Investment info screen',
    leadsTo: 'investmentInfo',
  },
} satisfies Record<string, Product>

function open({ title, leadsTo }: Product): void {
  const { ProductPanelButton: name } = Reports.sourceComponent
  Reports.trackAction('tapped', userAction({ name, action: 'tapped', text: title }))
  // The prefix alone decides the way out. 'BACT0331' is looked up as a content text, and what
  // comes back is the address for the new window; 'mortgageoptions' goes to the navigation as it
  // stands. A route must therefore not begin with BACT.
  if (leadsTo.startsWith('BACT')) openUrlInNewWindow(contentText(leadsTo))
  else Navigation.redirectTo(leadsTo)
}

/** Kinds of products that the society has. Each leads to what there is of it. */
export const productPanels = (kinds: readonly (keyof typeof products)[], config: Config<RowGroup> = {}) =>
  RowGroup.create({
    ...config,
    rowItems: kinds.map((kind) => {
      const { title, icon, spoken } = products[kind]
      return ProductPanelButton.create({
        titleText: title,
        titleLevel: 3,
        leftIcon: icon,
        icon: 'chevron_right',
        iconScreenReaderText: `${title}. ${spoken()}`,
        handler: () => open(products[kind]),
      })
    }),
  })
