/*
 * Shows one current account, credit card or loan in full, with the buttons that lead on from it.
 * The view model holds the product and derives from it what the screen binds to: the heading, the
 * cleaned text, the words on the button and which buttons are hidden. Taps are passed on by the
 * controller to whoever listens to the screen, so nothing is applied for or moved here. The
 * application value gathers what such a listener needs to start an application.
 */
import { PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { ProductDetailsHeader } from '#ccl/component/content/product-details-header'
import { Actions } from '#ccl/component/layout/actions'
import { Page } from '#ccl/component/layout/page'
import { InfoBanner, type PromptData } from '#ccl/component/prompt/prompt'
import { exitAndLaunch } from '#framework/formatters/links'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { AccountModel } from '#model/accounts/account'
import { cleanMarkup } from '#screen/clean-markup'
import { list, text, value } from '#screen/fields'
import { html } from '#screen/markup'
import type { ProductApplication } from '#shell/product-application'
import type { OtherProduct } from './others-list'
import { inCatalogue, productTitlebar } from './parts'

/** A product's name and whom it is for. */
export const headOf = (product: OtherProduct | null) =>
  product && html`<h1 aria-level="2">${product.ProductName}</h1><p>${product.ScopeNote}</p>`

/**
 * Values further down build on those above: isLoan decides titleText, which in turn goes into the
 * words for screen readers. The product may still be null, so each value that reads it copes with
 * that. The application takes applicationType where there is one and otherwise productType: with
 * null and "CreditCard" its type is "CreditCard".
 */
class ProductDetailsViewModel extends model({
  productType: text(),
  /** What an offer is applied for as, where its record says so. */
  applicationType: text(),
  product: value<OtherProduct>(),
  infoBannerPrompt: value<PromptData>(),
  /** The member's own accounts that can become this one. */
  productAccountList: list<AccountModel>([]),
})
  .computed('head', ({ product }) => headOf(product))
  .computed('moreInfoText', ({ product }) => cleanMarkup(product?.MoreInformation))
  .computed('isLoan', ({ productType }) => productType === 'PersonalLoan')
  .computed('titleText', ({ isLoan }) => (isLoan ? 'Get your quote' : 'Apply now'))
  .computed('screenReaderTitleText', ({ titleText }) => exitAndLaunch(titleText, 'link'))
  .computed(
    'application',
    ({ productType, applicationType, product }): ProductApplication => ({
      type: applicationType ?? productType,
      subTypeCode: product?.SubTypeCode ?? null,
      offerCode: product?.OfferCode ?? null,
      mailingIndicator: product?.MailingIndicator ?? null,
    }),
  )
  .computed('canMoveAccount', ({ productAccountList }) => productAccountList.length > 0) {}

/** A current account, credit card or loan. It is applied for on the society's website. */
export const OtherDetails = screen({
  name: 'Quillmarsh.view.Products.NonSavings.ProductDetails',
  ...inCatalogue,
  scrollTop: true,
  model: ProductDetailsViewModel,
  controller: forwards(['apply', 'calculate', 'moveAccount']),
  titlebar: productTitlebar,
  dockedBottom: () => [
    Actions.create({
      // The first button is there for all products. The calculator shows for a PersonalLoan only,
      // and moving accounts only when productAccountList has at least one entry.
      items: () => [
        PrimaryButton.create({
          handler: 'apply',
          binder: { titleText: '{titleText}', screenReaderText: '{screenReaderTitleText}' },
        }),
        SecondaryButton.create({
          titleText: 'Use our loan calculator',
          handler: 'calculate',
          binder: { hidden: '{!isLoan}' },
        }),
        SecondaryButton.create({
          titleText: 'Move accounts',
          handler: 'moveAccount',
          binder: {
            hidden: '{!canMoveAccount}',
            screenReaderText: 'Move accounts to {product.ProductName} product account',
          },
        }),
      ],
    }),
  ],
  // The banner is hidden as long as it has no data, so it leaves no empty box above the text.
  items: () => [
    Page.create({
      items: [
        ProductDetailsHeader.create({ binder: { contentText: '{head}', productType: '{productType}' } }),
        InfoBanner.create({ binder: { data: '{infoBannerPrompt}', hidden: '{!infoBannerPrompt}' } }),
        Html.create({ cls: 'ccl-cms', binder: { html: '{moreInfoText}' } }),
      ],
    }),
  ],
})
