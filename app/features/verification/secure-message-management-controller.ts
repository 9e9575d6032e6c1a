/*
 * Takes a logged-in member to a waiting request or, if there is none, to the list of missed ones.
 * The counts are fetched first and decide the way; the list is shown empty and filled when the
 * expired requests arrive. Refreshing and clearing redirect with a cleared history, so the data is
 * fetched anew and the controller keeps none of it itself.
 */
import { Security } from '#api/security/security'
import { Navigation } from '#framework/navigation'
import { beginVisit, onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { BaseStartupController } from '#shell/base-startup-controller'
import { ExpiredMessageInterstitial } from './expired-message-interstitial'
import { FraudHelp } from './fraud-help'
import { VerificationMessages } from './verification-messages'

const openAfresh = (route: string) => Navigation.redirectTo(route, { clearHistory: true, slide: 'none' })
const toMessages = () => openAfresh('secureMessage/manage')

/** Shows members what waits for their approval, and what they have missed. */
export class SecureMessageManagementController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Security.SecureMessageManagementController'
  override readonly routePrefix = 'secureMessage/manage'
  override readonly needsLogin = true

  override routes() {
    return {
      '': this.showVerificationMessages,
      noActive: this.showNoActiveMessages,
      fraudhelp: () => void this.show(FraudHelp),
      expiredMessagePrompt: () => void this.show(ExpiredMessageInterstitial),
    }
  }

  override listeners() {
    this.hears(VerificationMessages, {
      refresh: toMessages,
      getHelp: () => Navigation.redirectTo('secureMessage/manage/fraudhelp'),
      clearMissed: this.clearMissed,
    })
    this.hears(FraudHelp, { freezeCard: () => Navigation.redirectTo('cardlist') })
    this.hears(ExpiredMessageInterstitial, {
      seeMessages: toMessages,
      goOn: () => this.goToNextStage(),
    })
  }

  async showVerificationMessages(): Promise<void> {
    const counts = await onThisRoute(Security.getMessageCounts().catch(() => null))
    if (!counts) return showMessage(getMessage('M518', null, () => Navigation.redirectTo('accountlist')))
    // Looked at before the expired ones: with 1 active and 3 expired, the member goes to the
    // request, and the 3 aren't fetched yet.
    if (counts.ActiveMessageCount !== 0) return openAfresh('secureMessage/next?authenticationRoute=app_menu')
    if (counts.ExpiredMessageCount > 0) await this.showNoActiveMessages()
    else this.show(VerificationMessages, { expiredMessages: null, expiredError: false })
  }

  /** Those that were missed come as soon as they are there. */
  async showNoActiveMessages(): Promise<void> {
    const view = this.show(VerificationMessages)
    // A failed call becomes null, which sets expiredError. An answer that merely lacks the list
    // leaves expiredError false, with expiredMessages null.
    const expired = await beginVisit(view)(Security.getExpiredMessages().catch(() => null))
    view.viewModel.applyData({
      expiredMessages: expired?.ExpiredAuthenticationRequests ?? null,
      expiredError: expired === null,
    })
  }

  async clearMissed(): Promise<void> {
    // Has to be done before the list opens again, or it could still bring the cleared ones. If it
    // fails, no redirect follows.
    await Security.acknowledgeExpiredRequests()
    openAfresh('secureMessage/manage/noActive')
  }
}
