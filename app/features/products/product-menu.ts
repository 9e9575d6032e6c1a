/*
 * Builds the first page of the products: a membership banner, a panel for each kind of product and
 * the small print. ProductsController fills the view model in two steps, the greeting first and
 * membershipYearMessage once it has been fetched. The banner is hidden until the second is there,
 * so a greeting alone is never seen.
 */
import { MembershipMessage } from '#ccl/component/button/panel-button'
import { Html } from '#ccl/component/content/html'
import { Page } from '#ccl/component/layout/page'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import { text } from '#screen/fields'
import { html } from '#screen/markup'
import { productPanels } from '../shared/product-panels'
import { benefits } from './benefits'
import { brandFooter, inCatalogue, smallPrint } from './parts'

class ProductListViewModel extends model({ greeting: text(), membershipYearMessage: text() }).computed(
  'membershipBannerMessage',
  ({ greeting, membershipYearMessage: since }) => {
    // With both values the banner reads, for example, Alex - Thank you for 20 years.
    if (greeting) return html`<b>${greeting}</b>${since && html` - <span>${since}</span>`}`
    // Without a greeting, a message with 20 years anywhere in it is replaced whole, while one such
    // as Member since 2022 is shown as it came.
    return since && html`<b>${since.includes('20 years') ? "You've been a member for over 20 years" : since}</b>`
  },
) {}

/** The first page of the products: all kinds of them. */
export const ProductMenu = screen({
  name: 'Quillmarsh.view.Products.ProductList',
  ...inCatalogue,
  model: ProductListViewModel,
  dockedBottom: brandFooter,
  items: () => [
    Page.create({
      items: [
        MembershipMessage.create({
          handler: 'openMembership',
          binder: { membershipMessage: '{membershipBannerMessage}', hidden: '{!membershipYearMessage}' },
        }),
        Html.create({ tag: 'h2', html: 'What are you looking for today?' }),
        productPanels([
          'Savings',
          'Mortgage',
          'CurrentAccount',
          'HomeInsurance',
          'CreditCard',
          'PersonalLoan',
          'LifeInsurance',
          'Investments',
        ]),
        benefits.recommendAFriend(),
        ...['BACT0239', 'BACT0237', 'BACT0308'].map((key) => smallPrint(key)),
      ],
    }),
  ],
})
