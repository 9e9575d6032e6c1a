/*
 * Reads whether a member wants notice of a possible credit limit increase, shows it as a toggle
 * and saves the choice. The route handler remembers the service's answer in preference before it
 * shows the screen, and save compares the toggle with it. Only a difference is sent; an unchanged
 * choice goes straight to showSaved.
 */
import { CreditCardServicing } from '#api/accounts/credit-card-servicing'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { Journey } from '#shell/journey'
import { type LastKnown, lastKnown } from '../shared/last-known'
import { CreditLimitNotification } from './credit-limit-notification'

/** One setting of a credit card, opened from its statement. */
export class CreditLimitNotificationController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.CreditLimitNotificationController'
  override readonly showViewsInSubContainer = true

  /**
   * The false only fills the field until showCreditLimitNotification puts the service's answer
   * here.
   */
  private preference: LastKnown<boolean> = lastKnown(false)

  override routes() {
    return { 'creditlimitnotification/:accountId': this.showCreditLimitNotification }
  }

  override listeners(): void {
    this.hears(CreditLimitNotification, { save: this.save })
  }

  async showCreditLimitNotification(accountId: string): Promise<void> {
    const answer = await onThisRoute(CreditCardServicing.getCreditLimitOfferPreference(Number(accountId)))
    this.preference = lastKnown(answer.PreferenceOption)
    this.show(CreditLimitNotification, { wantsNotice: answer.PreferenceOption })
  }

  private async save({ viewModel }: InstanceType<typeof CreditLimitNotification>): Promise<void> {
    // Whatever isn't exactly true, such as null, counts as false, so a plain boolean is compared
    // and sent.
    const wanted = viewModel.values.wantsNotice === true
    if (this.preference.differs(wanted)) {
      this.preference.sending()
      // Who has turned the challenge down can still change their mind.
      const outcome = await this.sends(CreditCardServicing.setCreditLimitOfferPreference(wanted), () => {})
      if ('refused' in outcome) {
        return showMessage(getMessage<string>(outcome.refused), { primaryAfterCallback: () => this.leave() })
      }
      this.preference.holds(wanted)
    }
    this.showSaved(() => this.leave())
  }
}
