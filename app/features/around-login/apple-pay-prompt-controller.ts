/*
 * Shows the Apple Pay prompt as a stage after login, then either leads to the member's cards or
 * goes on to the next stage.
 */
import { Navigation } from '#framework/navigation'
import { PhoneStorage } from '#phone/storage'
import { BaseStartupController } from '#shell/base-startup-controller'
import { ApplePayPrompt } from './apple-pay-prompt'

/** Offers Apple Pay once on each phone, whatever the member makes of it. */
export class ApplePayPromptController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.ApplePayPromptController'
  override readonly routePrefix = 'applepay'

  override routes() {
    return { prompt: this.showPrompt }
  }

  override listeners() {
    this.hears(ApplePayPrompt, { manageCards: this.manageCards, goOn: () => this.goToNextStage() })
  }

  showPrompt(): void {
    this.show(ApplePayPrompt)
    // Kept on showing, not on answering. If that fails, the member goes on undisturbed, but
    // nothing has been noted.
    PhoneStorage.setApplePayPromptSeen(true).catch(() => {})
  }

  manageCards(): void {
    Navigation.redirectTo('cardlist', { clearHistory: true, forceLeave: true })
  }
}
