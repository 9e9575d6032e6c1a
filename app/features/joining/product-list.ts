import { userAction } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { BrandFooterBar } from '#ccl/component/branding/brand-footer-bar'
import { LinkButton } from '#ccl/component/button/basic-button'
import { ProductPanelButton } from '#ccl/component/button/panel-button'
import { Notice } from '#ccl/component/content/notice'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { RowGroup } from '#ccl/component/list/row-group'
import { Config } from '#ccl/config'
import type { IconName } from '#ccl/icons'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { openUrlInNewWindow } from '#shell/links'

interface Product {
  title: string
  spoken: string
  icon: IconName
  /** On the society's website. */
  page: string
}

const products: Product[] = [
  {
    title: 'Current Accounts',
    spoken: 'current accounts',
    icon: 'current_accounts',
    page: '/products/current-accounts/our-current-accounts/overview',
  },
  { title: 'Savings & ISAs', spoken: 'savings & ISAs', icon: 'savings_isas', page: '/products/savings/home' },
  {
    title: 'Mortgages',
    spoken: 'Mortgages',
    icon: 'mortgages',
    page: '/products/mortgages/our-mortgages/who-we-can-help',
  },
  {
    title: 'Personal Loan',
    spoken: 'personal loan',
    icon: 'personal_loan',
    page: '/products/loans/personal-loans/features-and-benefits',
  },
  {
    title: 'Credit Cards',
    spoken: 'credit cards',
    icon: 'credit_card',
    page: '/products/credit-cards/our-credit-cards/our-cards',
  },
]

const applyFor = (title: string, product: string) =>
  `${title}. Tap to apply for ${product}. This will take you out of the Quillmarsh app, and launch a new browser window.`

class ProductListViewController extends ViewController {
  openProduct(button: ProductPanelButton | LinkButton): void {
    const text = String(button.getTitleText())
    Reports.trackAction('tapped', userAction({ name: 'product_panel_button', action: 'tapped', text }))
    openUrlInNewWindow(new URL(String(button.getParam()), Config.App.Url.QuillmarshHomepage).href)
  }
}

/** For somebody who has nothing with the society yet. */
export const ProductList = screen({
  name: 'Quillmarsh.view.Security.Welcome.ProductList',
  base: DynamicDockingContainer,
  controller: ProductListViewController,
  titlebar: { icon: null, leftBtn: 'backorcancel' },
  scrollTop: true,
  dockedBottom: () => [BrandFooterBar.create()],
  items: () => [
    Notice.create({
      icon: 'qmx_village',
      heading: 'Nice to meet you',
      text: "To use this app, you'll need to have one of our products. Once you've applied, we'll send your login details so you can use this app.",
      items: () => [
        RowGroup.create({
          rowItems: products.map(({ title, spoken, icon, page }) =>
            ProductPanelButton.create({
              param: page,
              titleText: title,
              leftIcon: icon,
              icon: 'chevron_right',
              iconScreenReaderText: applyFor(title, spoken),
              handler: 'openProduct',
            }),
          ),
        }),
        LinkButton.create({
          param: '/products',
          titleText: 'Other products',
          screenReaderText: applyFor('Other products', 'other quillmarsh products'),
          handler: 'openProduct',
        }),
      ],
    }),
  ],
})
