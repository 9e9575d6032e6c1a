/*
 * Leads a member from the kinds of products, through lists and details, to an application or a
 * mortgage page. Route methods fetch the products and show a screen; events heard from the screens
 * either change the route or start the next action. The view model of OtherDetails is shared
 * state: showDetails fills it, and the loan calculator, the move of a current account and the
 * application on the website read the product from there, so it has to be filled before them.
 * Savings keep their product in SavingsDetails.
 */
import { product as reported } from '#analytics/records'
import { Reports } from '#analytics/reports'
import { Accounts } from '#api/accounts/accounts'
import { Products, type SavingsProduct } from '#api/products/products'
import { content } from '#framework/cms'
import { Navigation } from '#framework/navigation'
import { beginVisit, onThisRoute } from '#framework/visit'
import { FeatureSwitches } from '#phone/feature-switches'
import { isCurrentAccount } from '#rules/accounts'
import { Journey } from '#shell/journey'
import { PromptActions } from '#shell/prompt-actions'
import { fillWith } from '../shared/filled-later'
import { openMortgagePages } from '../shared/mortgage-pages'
import { SwitchMortgageDeal, switchMortgageOnline } from '../shared/switch-mortgage-deal'
import { CurrentAccountInterstitial } from './current-account-interstitial'
import { kindIn, otherKinds, savingsKinds } from './kinds'
import { readTiers } from './loan'
import { LoanCalculator } from './loan-calculator'
import { Mortgages } from './mortgages'
import { InvestmentInfo, ReMortgage } from './on-the-web'
import { OtherDetails } from './others-details'
import { OtherList, type OtherProduct } from './others-list'
import { SavingsDetails } from './savings-details'
import { SavingsKinds } from './savings-kinds'
import { SavingsList } from './savings-list'

type Details = InstanceType<typeof OtherDetails>

/**
 * Joins the segments into a route and encodes all but the first, which may hold a slash of its
 * own. With 'products/applyforproduct', 'A/B' and 12 the result is
 * products/applyforproduct/A%2FB/12; unencoded, the type would count as two segments.
 */
const to = (...segments: (string | number)[]): void =>
  Navigation.redirectTo(segments.map((segment, place) => (place ? encodeURIComponent(segment) : segment)).join('/'))

/** What the society offers: from the kinds of products to the one that a member applies for. */
export class CatalogueController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Products.SavingsAndNonSavingsController'
  override readonly feature = 'ViewProducts'
  override readonly childControllers = ['Products.OpenSavingsProductController', 'Products.MembershipDetailsController']

  override routes() {
    return {
      savingsproductslist: () => void this.show(SavingsKinds),
      'savingsproducts/:productType': this.showSavingsProducts,
      'savingsproductinfo/:productType/:productIdOrSubTypeCode': this.showSavingsProductInfo,
      'nonsavingsproducts/:productType': this.showNonSavingsProducts,
      'nonsavingsproductinfo/:productType/:subTypeCode': this.showNonSavingsProductInfo,
      'nonsavingsproductinfobyoffercode/:productType/:offerCode': this.showNonSavingsProductInfoByOfferCode,
      mortgageoptions: this.showMortgageOptions,
      switchmortgagedeal: this.showSwitchMortgageDeal,
      investmentInfo: () => void this.show(InvestmentInfo),
    }
  }

  /** They go on with the product that the member has just looked at. */
  override steps() {
    return {
      loancalculator: this.showLoanCalculator,
      'currentAccountInterstitial/:productType/:subTypeCode': this.showCurrentAccountInterstitial,
    }
  }

  override listeners(): void {
    this.hears(SavingsKinds, { showProducts: (productType) => to('savingsproducts', productType) })
    this.hears(SavingsList, { showDetails: (productType, id) => to('savingsproductinfo', productType, id) })
    this.hears(SavingsDetails, { apply: this.applyForSavings })
    // An offer code takes precedence over the sub type code, since the two lead to different
    // lookups of the product.
    this.hears(OtherList, {
      showDetails: (productType, subTypeCode, offerCode) =>
        offerCode
          ? to('nonsavingsproductinfobyoffercode', productType, offerCode)
          : to('nonsavingsproductinfo', productType, subTypeCode ?? ''),
    })
    this.hears(OtherDetails, {
      apply: this.apply,
      // Relies on the details being on screen: both assertions hold only after showDetails has
      // filled the view model.
      moveAccount: ({ viewModel }) => {
        const { productType, product } = viewModel.values
        to('currentAccountInterstitial', productType!, product!.SubTypeCode)
      },
      calculate: this.calculate,
    })
    this.hears(CurrentAccountInterstitial, { goOn: this.moveAccount })
    // The calculator's quote is for the product still held by the details screen, so the
    // calculator passes nothing along.
    this.hears(LoanCalculator, { getQuote: () => this.apply(this.getView(OtherDetails)) })
    this.hears(Mortgages, {
      switchDeal: () => to('switchmortgagedeal'),
      changeLender: () => {
        this.show(ReMortgage, {}, { pageName: 'products:nonsavings:changinglendertoQuillmarsh' })
      },
      manageMortgage: openMortgagePages,
    })
    this.hears(SwitchMortgageDeal, { switchOnline: switchMortgageOnline })
  }

  // Savings

  async showSavingsProducts(productType: string): Promise<void> {
    const { title, intro } = kindIn(savingsKinds, productType)
    const products = await onThisRoute(Products.getSavingsProducts(productType))
    // A list of one is skipped in favour of its details. An empty answer still shows the list
    // screen.
    if (products.length === 1) return this.showSavingsDetails(productType, products[0]!)
    const data = { productType, productTypeName: title, intro: content(intro), products }
    this.show(SavingsList, data, { subState: [productType] })
  }

  /** The screen of the product before is emptied at once: nobody applies for that one by mistake. */
  async showSavingsProductInfo(productType: string, code: string): Promise<void> {
    const { title: productTypeName } = kindIn(savingsKinds, productType)
    const view = this.showUnreported(SavingsDetails, { productType, productTypeName, product: null })
    const answer = Products.getSavingsProductByIdOrSubTypeCode(productType, code)
    await fillWith(view, answer, (product) => ({ product }))
    // Reads the product back from the view model, where fillWith puts it. If it is still null
    // there, the details are neither shown again nor reported.
    const { product } = view.viewModel.values
    if (product) this.showSavingsDetails(productType, product)
  }

  /**
   * Both ways to a savings product end here, from a list of one and from its own route. The report
   * needs the product's name, so it can't be made before the product is known.
   */
  private showSavingsDetails(productType: string, product: SavingsProduct): void {
    const { ProductName: name } = product
    const report = reported('Savings', name, productType)
    this.show(SavingsDetails, { productType, product, hasFailed: false }, { subState: [productType, name], report })
  }

  private applyForSavings({ viewModel }: InstanceType<typeof SavingsDetails>): void | Promise<void> {
    const { productType, product } = viewModel.values
    // While showSavingsProductInfo is still loading, the product is null, and a tap on apply then
    // does nothing.
    if (!product || !productType) return
    const { Id, SubTypeCode: subTypeCode, IsSapSavingsProduct: isOnWebsite } = product
    // Products marked this way are applied for on the website by sub type code. The others go on
    // inside the app by their Id.
    if (isOnWebsite) return PromptActions.applyOnWebsite({ subTypeCode })
    to('products/applyforproduct', productType, Id)
  }

  // Current accounts, credit cards and loans

  async showNonSavingsProducts(productType: string): Promise<void> {
    const { title, intro } = kindIn(otherKinds, productType)
    const { Products: products, Prompt } = await onThisRoute(Products.getNonSavingsProducts(productType))
    // The prompt came with the list, so it is handed on here; otherwise skipping the list would
    // lose it.
    if (products.length === 1) return this.showDetails(productType, products[0]!, { infoBannerPrompt: Prompt })
    const data = { productType, productTypeName: title, intro: content(intro), products, infoBannerPrompt: Prompt }
    this.show(OtherList, data, { subState: [productType] })
  }

  async showNonSavingsProductInfo(productType: string, subTypeCode: string): Promise<void> {
    const product = await onThisRoute(Products.getNonSavingsProductBySubTypeCode(productType, subTypeCode))
    return this.showDetails(productType, product)
  }

  async showNonSavingsProductInfoByOfferCode(productType: string, offerCode: string): Promise<void> {
    const product = await onThisRoute(Products.getNonSavingsProductByOfferCode(productType, offerCode))
    // An empty application type becomes null. The product itself may be null at this point, as
    // showDetails is what refuses it.
    return this.showDetails(productType, product, { applicationType: product?.ApplicationType || null })
  }

  private async showDetails(
    productType: string,
    product: OtherProduct | null,
    more: Partial<Details['viewModel']['$data']> = {},
  ): Promise<void> {
    // Comes before the view model is touched, so a product that wasn't found leaves the earlier
    // details as they were and rejects the promise.
    if (!product) throw new Error('Product type not found')
    const { ProductName: name } = product
    // Nothing of the product before may stay, least of all its rates.
    this.getView(OtherDetails).viewModel.setData({ productType, product, ...more })
    const report = reported(productType, name, null)
    const view = this.show(OtherDetails, {}, { subState: [productType, name], report })
    if (productType === 'CurrentAccount') {
      // The screen is already up while the accounts load, and the list is added afterwards. Other
      // kinds of products don't cause this request.
      view.viewModel.set('productAccountList', await beginVisit(view)(this.loadAccountsFor(product)))
    }
  }

  /** The member's own current accounts that can become this one. */
  private async loadAccountsFor({ AvailableSwitchFromSubTypeCodes: codes }: OtherProduct) {
    const groups = await Accounts.getAll()
    // Of several matching groups the last one counts. With none, the result below is an empty
    // list.
    const group = groups.filter(isCurrentAccount).at(-1)
    // Codes are compared as text because the product's may come as numbers: 123 matches '123' but
    // not '0123'. A product without codes matches no account.
    const isOffered = ({ AccountSubTypeCode }: { AccountSubTypeCode: string }) =>
      codes?.some((code) => String(code) === AccountSubTypeCode)
    return group?.Accounts.filter(isOffered) ?? []
  }

  private apply(details: Details, messageCode?: 'M514'): Promise<void> {
    const { isLoan, application } = details.viewModel.values
    // A message code means that calculate sent the member here and has already reported its own
    // button, so a second report would count one tap twice.
    if (isLoan && !messageCode) this.reportButton('get a quote now')
    return PromptActions.applyOnWebsite(application, messageCode)
  }

  private reportButton(label: string): void {
    const { Button } = Reports.sourceComponent
    Reports.trackAction(Button, {
      'tpx.qmx_navigation.qmx_nav_component': Button,
      'tpx.qmx_navigation.qmx_nav_label': label,
    })
  }

  // Moving a current account

  private showCurrentAccountInterstitial(): void {
    const { product, productAccountList } = this.getView(OtherDetails).viewModel.values
    // The earlier selection is reset and, after showing, the old validation errors are cleared, so
    // a second visit starts afresh.
    const data = { product, productAccountList, selectedAccountIndex: null }
    this.show(CurrentAccountInterstitial, data).viewModel.clearValidationErrors()
  }

  private moveAccount({ viewModel }: InstanceType<typeof CurrentAccountInterstitial>): Promise<void> {
    // Adds the account to be moved to the usual application data. An account must have been chosen
    // before goOn is fired, or reading its code throws.
    return PromptActions.applyOnWebsite({
      ...this.getView(OtherDetails).viewModel.values.application,
      switchFromSubTypeCode: viewModel.values.switchFrom!.AccountSubTypeCode,
    })
  }

  // What a loan costs

  private calculate(details: Details): void | Promise<void> {
    this.reportButton('use our loan calculator')
    // Without readable rate tiers there is nothing to calculate with, so the member goes to the
    // website with message M514 instead.
    if (!readTiers(details.viewModel.values.product!.MemberInterestRates)) {
      return this.apply(details, 'M514')
    }
    // Every product begins with the usual loan.
    this.getView(LoanCalculator).viewModel.clearData()
    to('loancalculator')
  }

  private showLoanCalculator(): void {
    const { product } = this.getView(OtherDetails).viewModel.values
    // The tiers are read again from the product, not passed on by calculate; if there are none,
    // the calculator gets an empty list.
    const tiers = readTiers(product?.MemberInterestRates ?? null) ?? []
    this.show(LoanCalculator, { product, tiers, isFirstInteraction: true })
  }

  // Mortgages

  async showMortgageOptions(): Promise<void> {
    const isBorrowMoreHidden = await onThisRoute(FeatureSwitches.getFlag('BorrowMoreHidden'))
    this.show(Mortgages, { isBorrowMoreHidden })
  }

  async showSwitchMortgageDeal(): Promise<void> {
    const hasManager = await onThisRoute(FeatureSwitches.getFlag('BorrowMoreHidden'))
    // The flag that showMortgageOptions reads also picks the button's text here: 'Open Mortgage
    // Manager' when it is set, 'Switch online' when it isn't.
    this.show(SwitchMortgageDeal, { switchOnlineText: hasManager ? 'Open Mortgage Manager' : 'Switch online' })
  }
}
