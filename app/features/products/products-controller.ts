/*
 * Runs the products tab: it fills the menu, switches between the cards and lets a member go on
 * with an application. The activeIndex of ProductsAndApplications records which card is on view;
 * isOnView reads it and showCard writes it. A tap on a tab asks isOnView first, so the tab that is
 * already open neither loads nor reports again. Applications are fetched when their tab is chosen,
 * and then either the list or an error card takes the place of the menu.
 */
import { Reports } from '#analytics/reports'
import { Customer } from '#api/customer/customer'
import { Applications } from '#api/products/applications'
import { Navigation } from '#framework/navigation'
import { isAndroid } from '#framework/platform'
import type { Failure } from '#framework/requests/failure'
import type { View } from '#framework/screen'
import { session } from '#framework/session'
import { beginVisit } from '#framework/visit'
import { getMessage, messageCodes } from '#messages/catalogue'
import type { NonSavingsProductApplicationModel } from '#model/products/application'
import { Journey } from '#shell/journey'
import { openApplication } from '#shell/product-application'
import { ProductApplicationError, ProductApplicationList } from './applications'
import { ProductMenu } from './product-menu'
import { ProductsAndApplications } from './products-and-applications'

const cards = { products: 0, applications: 1 }

/** Where members begin who want something new, or go on with what they have applied for. */
export class ProductsController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Products.ProductsAndApplicationsController'
  override readonly feature = 'ViewProducts'
  override readonly childControllers = [
    'Products.SavingsAndNonSavingsController',
    'Products.MembershipDetailsController',
  ]

  override routes() {
    return { productsAndApplications: this.showProductsAndApplications }
  }

  override listeners(): void {
    this.hears(ProductsAndApplications, {
      showProducts: () => this.isOnView('products') || this.showCard('products', this.getView(ProductMenu)),
      showApplications: () => this.isOnView('applications') || this.showApplicationsList(),
    })
    this.hears(ProductApplicationList, { continueApplication: this.continueApplication })
  }

  /**
   * The menu is on view before the membership details are asked for, so a slow answer holds back
   * just the banner. If that request fails, the error leaves this method, the banner stays hidden
   * and the applications aren't preloaded.
   */
  async showProductsAndApplications(): Promise<void> {
    const menu = this.getView(ProductMenu)
    menu.viewModel.applyData({ greeting: session.getGreeting() })
    this.showUnreported(ProductsAndApplications)
    this.showCard('products', menu)
    const { MembershipYearMessage: membershipYearMessage } = await Customer.mySettings.getMembershipDetails()
    menu.viewModel.applyData({ membershipYearMessage })
    Applications.preloadAll()
  }

  private isOnView(name: keyof typeof cards): boolean {
    return this.getView(ProductsAndApplications).viewModel.values.activeIndex === cards[name]
  }

  /**
   * The index and the card have to change together, or isOnView would answer for the wrong tab.
   * The report comes last because the screen is tracked by its active item.
   */
  private showCard(name: keyof typeof cards, card: View): void {
    const whole = this.getView(ProductsAndApplications)
    whole.viewModel.set('activeIndex', cards[name])
    whole.setActiveItem(card)
    Reports.trackState(whole)
  }

  private async showApplicationsList(): Promise<void> {
    // The index doesn't move until there is an answer. After an error that is thrown on it is
    // still 0, so another tap on Applications asks again.
    const arrived = beginVisit(this.getView(ProductsAndApplications))
    try {
      const applications = await arrived(Applications.getAll())
      const card = this.getView(ProductApplicationList)
      card.viewModel.applyData({ applications })
      this.showCard('applications', card)
    } catch (error) {
      // Only what the society says itself takes the place of the list.
      const { errorCode, responseStatus } = error as Failure
      // An error with a response status, or with a code the catalogue doesn't list, is thrown on
      // and the products stay on view.
      if (responseStatus || !(messageCodes() as string[]).includes(errorCode)) throw error
      const { config } = getMessage<string>(errorCode)
      const card = this.getView(ProductApplicationError)
      // The nulls follow the spread so that they win over buttons the message brings in its
      // config.
      card.viewModel.applyData({
        messageData: { ...config, iconColour: 'orange-1', primaryButton: null, secondaryButton: null },
      })
      this.showCard('applications', card)
    }
  }

  private async continueApplication(application: NonSavingsProductApplicationModel): Promise<void> {
    const isOpened = await openApplication({
      type: application.ApplicationType,
      subTypeCode: application.ApplicationProductSubTypeCode,
      applicationId: application.ApplicationId,
    })
    // When the application wasn't opened, nothing is loaded again.
    if (isOpened) Applications.preloadAll()
  }

  /** On Android, the phone's own button leads from the tab to the accounts. */
  override customHandleBackButton(): boolean {
    // The answer is true on Android, once the redirect is made, and false elsewhere, where nothing
    // is done.
    if (isAndroid()) Navigation.redirectTo('accountlist', { clearHistory: true, forceLeave: true })
    return isAndroid()
  }
}
