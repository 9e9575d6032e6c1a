/*
 * Shows one savings product with its rate, its details and a button to apply. Everything on the
 * page is derived from product, productType and the two arrival flags, isOnItsWay and hasFailed,
 * so whoever fills the view model changes the page by setting those. A tap on the button goes out
 * as the apply event without a product, so the listener has to know which one is on view.
 */
import type { SavingsProduct } from '#api/products/products'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { Page } from '#ccl/component/layout/page'
import { interestRate } from '#framework/formatters/percentages'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { savingsRateText } from '#rules/products'
import { text, value } from '#screen/fields'
import { html } from '#screen/markup'
import { arrival, inTheirPlace } from '../shared/filled-later'
import { inCatalogue, nothingThere } from './parts'

/**
 * A missing product means three different things: it is on its way, it couldn't be fetched, or it
 * is gone. It counts as gone when both flags are false, so a flag left on keeps that message away.
 * Until there is a product, the title is the name of its kind.
 */
class SavingsDetailsViewModel extends model({
  productType: text(),
  productTypeName: text(),
  ...arrival,
  product: value<SavingsProduct>(),
})
  /** There is no such product any more. */
  .computed('isGone', ({ product, isOnItsWay, hasFailed }) => !product && !isOnItsWay && !hasFailed)
  .computed('title', ({ product, productTypeName }) => product?.ProductName ?? productTypeName)
  .computed('spokenTitle', ({ product }) => product && `Learn more about our ${product.ProductName}`)
  .computed('rate', ({ product, productType }) => {
    // Without a product there is no rate, and the element bound to it is hidden. The words
    // tax-free are added for the type CashIsa alone.
    const rate = product && interestRate(product.MinimumAerInterestRate, product.MaximumAerInterestRate)
    return rate && html`<strong>${rate}</strong><p>AER${productType === 'CashIsa' && ' tax-free'}</p>`
  })
  .computed('moreInfoText', ({ product, productType }) =>
    product ? savingsRateText('MoreDetails', product, productType ?? '') : null,
  ) {}

/** What there is to know of a savings product before opening one. */
export const SavingsDetails = screen({
  name: 'Quillmarsh.view.Products.Savings.ProductDetails',
  ...inCatalogue,
  scrollTop: true,
  model: SavingsDetailsViewModel,
  controller: forwards(['apply']),
  titlebar: { binder: { title: '{title}', titleScreenReaderText: '{spokenTitle}' } },
  // The button is hidden as long as there is no product to apply for.
  dockedBottom: () => [
    Actions.create({
      binder: { hidden: '{!product}' },
      items: () => [PrimaryButton.create({ titleText: 'Apply now', handler: 'apply' })],
    }),
  ],
  // The binding is to hidden, so isGone is negated: the empty state shows when isGone is true.
  items: () => [
    Page.create({
      items: [
        ...inTheirPlace([1, 3], 'this account'),
        nothingThere('{!isGone}'),
        Html.create({ cls: 'ccl-rate', binder: { html: '{rate}', hidden: '{!rate}' } }),
        Html.create({ cls: 'ccl-cms', binder: { html: '{moreInfoText}', hidden: '{!product}' } }),
      ],
    }),
  ],
})
