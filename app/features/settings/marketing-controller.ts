import { Customer } from '#api/customer/customer'
import { codeOf } from '#framework/requests/failure'
import { onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import { PhoneStorage } from '#phone/storage'
import { BaseStartupController } from '#shell/base-startup-controller'
import { answersOn, askFor, MarketingPreference } from '../shared/marketing-preference'
import { tellHere } from './tell-here'

const { isEligibleForMarketingConsent, updateMarketingPreferences } = Customer.marketingPreferences

/** The member may not say how they want to hear of offers: they are too young, or have no account for it. */
const NOT_ELIGIBLE = 'M414'

type Screen = InstanceType<typeof MarketingPreference>

/** Lets members say how the society may tell them about its offers: from the settings, or once when they join. */
export class MarketingController extends BaseStartupController {
  static override readonly fullName = 'Quillmarsh.controller.Customer.MarketingPreferencesController'
  override readonly needsLogin = true
  override readonly showViewsInSubContainer = 'ifChild'

  override routes() {
    return {
      marketingpreference: this.showPreferences,
      marketingPreferencesForEnrolment: () => this.askForMissing('Security.Enrolment.MarketingPreference'),
      marketingPreferencesForLogin: () => this.askForMissing('Security.Login.MarketingPreference'),
    }
  }

  override onFailure(error: unknown): void {
    tellHere(error, NOT_ELIGIBLE)
  }

  override listeners(): void {
    this.hears(MarketingPreference, { save: this.save, goOn: this.goOn })
  }

  // From the settings

  async showPreferences(): Promise<void> {
    const { data } = await onThisRoute(isEligibleForMarketingConsent())
    this.show(MarketingPreference, askFor(data, 'all'))
  }

  private async save(view: Screen): Promise<void> {
    const { known } = view.viewModel.values
    const answers = answersOn(view)
    if (known!.differs(answers)) {
      known!.sending()
      const outcome = await this.sends(updateMarketingPreferences(answers))
      if ('refused' in outcome) {
        if (outcome.refused !== 'M001') throw outcome.failure
        return showMessage('M001', { primaryAfterCallback: () => this.leave() })
      }
      known!.holds(answers)
    }
    this.showSaved(() => this.leave())
  }

  // On the way in. Nothing that fails here is in the member's way.

  private async askForMissing(pageName: string): Promise<void> {
    try {
      const { data } = await onThisRoute(isEligibleForMarketingConsent())
      this.show(MarketingPreference, askFor(data, 'missing'), { pageName })
    } catch (error) {
      if (codeOf(error) === NOT_ELIGIBLE) settle()
      await this.goToNextStage()
    }
  }

  private async goOn(view: Screen): Promise<void> {
    await this.holds(updateMarketingPreferences(answersOn(view)).then(settle, () => {}))
    await this.goToNextStage()
  }
}

/** There is nothing left to ask. */
function settle(): void {
  PhoneStorage.setMarketingPreferenceIncomplete(false).catch(() => {})
}
