import type { SavingsProduct } from '#api/products/products'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { Page } from '#ccl/component/layout/page'
import { WaitingRows } from '#ccl/component/list/waiting-rows'
import { interestRate } from '#framework/formatters/percentages'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { savingsRateText } from '#rules/products'
import { flag, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import { notCome } from '../shared/filled-later'
import { inCatalogue, nothingThere } from './parts'

class ProductDetailsViewModel extends model({
  productType: text(),
  productTypeName: text(),
  /** What the product was asked for by. */
  code: text(),
  product: value<SavingsProduct>(),
  /** There is no such product any more. */
  isGone: flag(false),
  hasFailed: flag(false),
})
  .computed('isWaiting', ({ product, isGone, hasFailed }) => !product && !isGone && !hasFailed)
  .computed('title', ({ product, productTypeName }) => product?.ProductName ?? productTypeName)
  .computed('spokenTitle', ({ product }) => product && `Learn more about our ${product.ProductName}`)
  .computed('rate', ({ product, productType }) => {
    const rate = product && interestRate(product.MinimumAerInterestRate, product.MaximumAerInterestRate)
    return rate && html`<strong>${rate}</strong><p>AER${productType === 'CashIsa' && ' tax-free'}</p>`
  })
  .computed('moreInfoText', ({ product, productType }) =>
    product ? savingsRateText('MoreDetails', product, productType ?? '') : null,
  ) {}

/** What there is to know of a savings product before opening one. */
export const ProductDetails = screen({
  name: 'Quillmarsh.view.Products.Savings.ProductDetails',
  ...inCatalogue,
  scrollTop: true,
  model: ProductDetailsViewModel,
  controller: forwards({ proceedToApplication: 'applyForSavingsProduct', tryAgain: 'tryAgain' }),
  titlebar: { binder: { title: '{title}', titleScreenReaderText: '{spokenTitle}' } },
  dockedBottom: () => [
    Actions.create({
      binder: { hidden: '{!product}' },
      items: () => [PrimaryButton.create({ titleText: 'Apply now', handler: 'proceedToApplication' })],
    }),
  ],
  items: () => [
    Page.create({
      items: [
        WaitingRows.create({ groups: [1, 3], binder: { hidden: '{!isWaiting}' } }),
        nothingThere('{!isGone}'),
        notCome('this account', 'tryAgain'),
        Html.create({ cls: 'ccl-rate', binder: { html: '{rate}', hidden: '{!rate}' } }),
        Html.create({ cls: 'ccl-cms', binder: { html: '{moreInfoText}', hidden: '{!product}' } }),
      ],
    }),
  ],
})
