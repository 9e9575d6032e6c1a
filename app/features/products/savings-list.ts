/*
 * Lists the savings products of one kind, each in a panel that opens to show its facts. The list's
 * view model turns products into rows, and each row fills a view model of its own. A tap on Find
 * out more climbs back in two steps: the row fires the product's id, and the list's controller
 * adds the productType and fires both. The productType and the products have to be applied
 * together, since the rates and the outgoing event depend on both.
 */
import type { SavingsProduct } from '#api/products/products'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { ExpandableProductPanel } from '#ccl/component/content/expandable-product-panel'
import { Html } from '#ccl/component/content/html'
import { Page } from '#ccl/component/layout/page'
import { ComplexList } from '#ccl/component/list/complex-list'
import { details } from '#ccl/markup/row'
import { shownAndSpoken } from '#ccl/spoken'
import { accessibleAmount, amount } from '#framework/formatters/amounts'
import { accessibleMonthsInYears, monthsInYears } from '#framework/formatters/periods'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { savingsRateText } from '#rules/products'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { list, text, value, wording } from '#screen/fields'
import { brandFooter, inCatalogue, nothingThere, protection, smallPrint } from './parts'

/**
 * Both computed values stay empty until the row has its product. The ages and balances are given
 * twice, once to be seen and once to be spoken, from the same field, so a change to one form needs
 * the same change to the other.
 */
class ProductListItemViewModel extends model({ product: value<SavingsProduct>(), productType: text() })
  .computed(
    'rates',
    ({ product, productType }) => product && savingsRateText('ProductList', product, productType ?? ''),
  )
  .computed(
    'facts',
    ({ product }) =>
      product &&
      details([
        ['Withdrawals', product.Withdrawals],
        ['Minimum age', shownAndSpoken(monthsInYears(product.MinimumAge), accessibleMonthsInYears(product.MinimumAge))],
        ['Minimum balance', shownAndSpoken(amount(product.MinimumBalance), accessibleAmount(product.MinimumBalance))],
        ['Maximum balance', shownAndSpoken(amount(product.MaximumBalance), accessibleAmount(product.MaximumBalance))],
      ]),
  ) {}

/**
 * The product is taken to be there without a check, which holds because rows makes each row from a
 * product.
 */
class ProductListItemViewController extends ViewController<ProductListItemViewModel, { showDetails: [id: number] }> {
  showDetails(): void {
    this.fire('showDetails', this.viewModel.values.product!.Id)
  }
}

export const ProductListItem = screen({
  name: 'Quillmarsh.view.Products.Savings.ProductListItem',
  base: Container,
  model: ProductListItemViewModel,
  controller: ProductListItemViewController,
  // The name and the rates are on the closed panel; the facts and the button are in the content it
  // opens to.
  items: () => [
    ExpandableProductPanel.create({
      openIconScreenReaderText: 'Select to view extra product information',
      closeIconScreenReaderText: 'Select to collapse extra information',
      binder: { titleText: '{product.ProductName}', detailsText: '{rates}' },
      content: () => [
        Component.create({ binder: { html: '{facts}' } }),
        PrimaryButton.create({
          titleText: 'Find out more',
          handler: 'showDetails',
          binder: { screenReaderText: 'Find out more about our {product.ProductName} now' },
        }),
      ],
    }),
  ],
})

/**
 * A row sees its own view model and not the list's, so the type is copied into each one: products
 * A and B of type CashIsa become two rows that both carry CashIsa. The names in a row must be
 * those of the fields in ProductListItemViewModel. The list starts empty, so noProductsToShow is
 * true until products are applied.
 */
class ProductListViewModel extends model({
  productType: text(),
  productTypeName: text(),
  intro: wording(),
  products: list<SavingsProduct>([]),
})
  .computed('rows', ({ products, productType }) => products.map((product) => ({ product, productType })))
  .computed('noProductsToShow', ({ products }) => !products.length) {}

class ProductListViewController extends ViewController<
  ProductListViewModel,
  { showDetails: [productType: string, id: number] }
> {
  /**
   * This hears the row's event of the same name through itemListeners. It needs productType to be
   * set, since the listener outside gets no other sign of the kind.
   */
  showDetails(id: number): void {
    this.fire('showDetails', this.viewModel.values.productType!, id)
  }
}

/** The savings products of one kind, each with its rate. */
export const SavingsList = screen({
  name: 'Quillmarsh.view.Products.Savings.ProductList',
  ...inCatalogue,
  scrollTop: true,
  model: ProductListViewModel,
  controller: ProductListViewController,
  titlebar: { binder: { title: '{productTypeName}' } },
  dockedBottom: brandFooter,
  // The list and the empty state are bound to opposite values, so one of them shows at a time.
  items: () => [
    Page.create({
      items: [
        Html.create({ cls: 'ccl-cms', binder: { html: '{intro}' } }),
        ComplexList.create({
          cls: 'product-list',
          itemViewType: ProductListItem,
          itemListeners: { showDetails: 'showDetails' },
          binder: { data: '{rows}', hidden: '{noProductsToShow}' },
        }),
        nothingThere('{!noProductsToShow}'),
        smallPrint('BACT0237'),
        protection(),
        smallPrint('BACT0308'),
      ],
    }),
  ],
})
