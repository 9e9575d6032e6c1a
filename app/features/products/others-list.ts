/*
 * Lists the current accounts, credit cards or loans on offer, each with a short pitch and a button
 * to its details. The list's view model turns the products into rows and picks the kind of item by
 * their number. A tap on the button travels upwards: the item fires the product's two codes, and
 * the list puts the product type in front and fires again for its own listener. Small print and
 * logos below the list depend on the product type.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { ExpandableProductPanel } from '#ccl/component/content/expandable-product-panel'
import { Html } from '#ccl/component/content/html'
import { Image } from '#ccl/component/content/image'
import { Page } from '#ccl/component/layout/page'
import { RepExample, WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { ComplexList } from '#ccl/component/list/complex-list'
import { InfoBanner, type PromptData } from '#ccl/component/prompt/prompt'
import { createTag } from '#ccl/images'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { CurrentAccountModel } from '#model/products/catalogue'
import { getAppImagePath } from '#phone/images'
import { cleanMarkup } from '#screen/clean-markup'
import type { Component } from '#screen/component'
import { Container } from '#screen/container'
import { list, text, value, wording } from '#screen/fields'
import { brandFooter, inCatalogue, nothingThere, protection, smallPrint } from './parts'

/** A current account, a credit card or a loan: their records say the same. */
export type OtherProduct = CurrentAccountModel

/**
 * The order counts, as the codes are passed on by position from the item to the list and from
 * there to its listener.
 */
type Codes = [subTypeCode: string | null, offerCode: string | null]

/**
 * The picture and the example become null when there is nothing to show, and the bindings hide
 * their components on that. An empty example counts as none, so no empty panel appears.
 */
class ProductListItemViewModel extends model({ product: value<OtherProduct>() })
  .computed('picture', ({ product }) => (product?.ProductIcon ? createTag(product.ProductIcon) : null))
  .computed('benefits', ({ product }) => cleanMarkup(product?.KeyBenefits))
  .computed('example', ({ product }) =>
    product?.RepresentativeExample?.length ? cleanMarkup(product.RepresentativeExample) : null,
  ) {}

/**
 * The item knows its product but not the type of the list it is in, so it fires the codes alone. A
 * row is made from a product, which is why it is taken for granted here.
 */
class ProductListItemViewController extends ViewController<ProductListItemViewModel, { showDetails: Codes }> {
  showDetails(): void {
    const { SubTypeCode, OfferCode } = this.viewModel.values.product!
    this.fire('showDetails', SubTypeCode, OfferCode)
  }
}

/**
 * Both kinds of item share the model and the controller, so they fire the same event and the list
 * can swap one for the other.
 */
const item = (name: string, items: () => Component[]) =>
  screen({ name, base: Container, model: ProductListItemViewModel, controller: ProductListItemViewController, items })

/**
 * A function, so that each item gets components of its own. The expandable panel is handed the
 * function itself, while the item for two products calls it and spreads the result.
 */
const pitch = () => [
  Html.create({ cls: 'ccl-cms', binder: { html: '{benefits}' } }),
  RepExample.create({ cls: 'ccl-cms', role: 'text', binder: { html: '{example}', hidden: '{!example}' } }),
  PrimaryButton.create({
    titleText: 'Find out more',
    handler: 'showDetails',
    binder: { screenReaderText: 'Find out more about our {product.ProductName} product' },
  }),
]

export const ProductListItem = item('Quillmarsh.view.Products.NonSavings.ProductListItem', () => [
  ExpandableProductPanel.create({
    openIconScreenReaderText: 'Select for more product information',
    closeIconScreenReaderText: 'Select to hide product information',
    binder: {
      titleText: '{product.ProductName}',
      detailsText: '{product.ScopeNote}',
      leftImage: '{product.ProductIcon}',
    },
    content: pitch,
  }),
])

/** Two products have room to tell all at once. */
export const TwoProductListItem = item('Quillmarsh.view.Products.NonSavings.TwoProductListItem', () => [
  WhiteBackgroundPanel.create({
    roundCorners: true,
    items: [
      Html.create({ tag: 'h2', binder: { html: '{product.ProductName}' } }),
      Html.create({ binder: { html: '{picture}', hidden: '{!picture}' } }),
      ...pitch(),
    ],
  }),
])

/**
 * Each product is wrapped as { product } because that is the shape of the item's own model.
 * Exactly two products get the item that shows everything at once; one, three or more get the
 * expandable one. With none, noProductsToShow hides the list and lets the notice appear in its
 * place.
 */
class ProductListViewModel extends model({
  productType: text(),
  productTypeName: text(),
  intro: wording(),
  products: list<OtherProduct>([]),
  infoBannerPrompt: value<PromptData>(),
})
  .computed('rows', ({ products }) => products.map((product) => ({ product })))
  .computed('listItemType', ({ products }) => (products.length === 2 ? TwoProductListItem : ProductListItem))
  .computed('noProductsToShow', ({ products }) => !products.length)
  .computed('isCreditCard', ({ productType }) => productType === 'CreditCard')
  .computed('isCurrentAccount', ({ productType }) => productType === 'CurrentAccount') {}

/**
 * Adds the type in front of the codes: in a list of credit cards, "2400" and null are fired as
 * "CreditCard", "2400" and null. The type must be set before a button can be tapped.
 */
class ProductListViewController extends ViewController<
  ProductListViewModel,
  { showDetails: [productType: string, ...Codes] }
> {
  showDetails(...codes: Codes): void {
    this.fire('showDetails', this.viewModel.values.productType!, ...codes)
  }
}

/** The current accounts, credit cards or loans on offer. */
export const OtherList = screen({
  name: 'Quillmarsh.view.Products.NonSavings.ProductList',
  ...inCatalogue,
  scrollTop: true,
  model: ProductListViewModel,
  controller: ProductListViewController,
  titlebar: { binder: { title: '{productTypeName}', titleScreenReaderText: 'Our range of {productTypeName}' } },
  dockedBottom: brandFooter,
  // The list and the notice are bound to opposite conditions, so one of them is on view at a time.
  // Loans get neither the small print for credit cards nor the switch logo and the protection,
  // which belong to current accounts.
  items: () => [
    Page.create({
      items: [
        InfoBanner.create({ binder: { data: '{infoBannerPrompt}', hidden: '{!infoBannerPrompt}' } }),
        Html.create({ cls: 'ccl-cms', binder: { html: '{intro}' } }),
        ComplexList.create({
          cls: 'product-list',
          itemListeners: { showDetails: 'showDetails' },
          binder: { itemViewType: '{listItemType}', data: '{rows}', hidden: '{noProductsToShow}' },
        }),
        nothingThere('{!noProductsToShow}'),
        smallPrint('BACT0239'),
        smallPrint('BACT0240', { binder: { hidden: '{!isCreditCard}' } }),
        smallPrint('BACT0237'),
        Image.create({
          cls: 'product-switch',
          src: getAppImagePath('current_account_switch.svg'),
          altText: 'The Current Account Switch Logo',
          binder: { hidden: '{!isCurrentAccount}' },
        }),
        protection({ binder: { hidden: '{!isCurrentAccount}' } }),
        smallPrint('BACT0308'),
      ],
    }),
  ],
})
