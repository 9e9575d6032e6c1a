/*
 * Declares the products area: the opening words of its routes and the controllers behind them,
 * whose modules are loaded by dynamic import only when journeys is called.
 */
import type { Area } from '#shell/application'

export const area: Area = {
  words: [
    'productsAndApplications',
    'savingsproductslist',
    'savingsproducts',
    'savingsproductinfo',
    'nonsavingsproducts',
    'nonsavingsproductinfo',
    'nonsavingsproductinfobyoffercode',
    'mortgageoptions',
    'switchmortgagedeal',
    'investmentInfo',
    'loancalculator',
    'currentAccountInterstitial',
    'membershipDetails',
    'products',
  ],
  journeys: () => [
    import('./products-controller'),
    import('./catalogue-controller'),
    import('./membership-details-controller'),
    import('./open-savings-controller'),
  ],
  ahead: 'afterLogin',
}
