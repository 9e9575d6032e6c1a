/*
 * Starts a phone off at `getstarted` and leads on from there to identifying a member or to the
 * products.
 */
import { Navigation } from '#framework/navigation'
import { session } from '#framework/session'
import { qmPlugins } from '#phone/plugins'
import { BaseStartupController } from '#shell/base-startup-controller'
import { SessionState } from '#shell/session-state'
import { ProductList } from './product-list'
import { Welcome } from './welcome'

/** Where a phone begins that nobody has used yet. */
export class WelcomeController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.WelcomeController'
  override readonly childControllers = [
    'Security.IdentifyCustomerController',
    'Communication.TermsAndConditionsController',
  ]

  override routes() {
    return {
      getstarted: this.showGetStarted,
      productList: () => void this.show(ProductList),
    }
  }

  override listeners() {
    this.hears(Welcome, {
      registerPhone: () => Navigation.redirectTo('identifyCustomer'),
      openAccount: () => Navigation.redirectTo('productList'),
    })
  }

  /**
   * The state is reset and any need left from an earlier registration is cleared first, so that
   * both ways on begin afresh. Where the native app offers `showEnrolment`, it takes over and
   * neither the web screen nor the privacy warning follows.
   */
  showGetStarted(): void {
    SessionState.setStateFromNative(SessionState.states.Welcome)
    session.set('needsAccount', null)
    const { showEnrolment, showGooglePrivacyWarning } = qmPlugins.nativeView
    if (showEnrolment) return showEnrolment()
    this.show(Welcome)
    showGooglePrivacyWarning?.()
  }
}
