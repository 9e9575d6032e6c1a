import { CreditCardServicing } from '#api/accounts/credit-card-servicing'
import { codeOf } from '#framework/requests/failure'
import { onThisRoute } from '#framework/visit'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { Journey } from '#shell/journey'
import { failureOf, protectedCall } from '#shell/protected-call'
import { CreditLimitNotification } from './credit-limit-notification'

/** One setting of a credit card, opened from its statement. */
export class CreditLimitNotificationController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Accounts.CreditLimitNotificationController'
  override readonly showViewsInSubContainer = true

  override routes() {
    return { 'creditlimitnotification/:accountId': this.showCreditLimitNotification }
  }

  override listeners(): void {
    this.hears(CreditLimitNotification, { onSavePreferences: this.onSavePreferences })
  }

  async showCreditLimitNotification(accountId: string): Promise<void> {
    const answer = await onThisRoute(CreditCardServicing.getCreditLimitOfferPreference(Number(accountId)))
    const { PreferenceOption } = answer
    this.show(CreditLimitNotification, { PreferenceOption, OriginalPreference: PreferenceOption })
  }

  private async onSavePreferences({ viewModel }: InstanceType<typeof CreditLimitNotification>): Promise<void> {
    const { PreferenceOption: wanted, OriginalPreference } = viewModel.values
    if (wanted !== OriginalPreference) {
      const outcome = await protectedCall(CreditCardServicing.setCreditLimitOfferPreference(Boolean(wanted)))
      // Who has turned the challenge down can still change their mind.
      if (outcome === 'ended' || outcome === 'cancelled') return
      if ('refused' in outcome) throw failureOf(outcome)
    }
    this.showSaved(() => this.leave())
  }

  /** Whatever fails here, the member is told and is back where they came from. */
  override onFailure(error: unknown): void {
    const code = codeOf(error)
    if (!code) throw error
    showMessage(getMessage<string>(code), { primaryAfterCallback: () => this.leave() })
  }
}
