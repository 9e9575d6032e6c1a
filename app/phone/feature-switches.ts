import { FeatureFlags } from '#api/external'
import { FeatureConfiguration } from '#api/utility/feature-configuration'
import { Feature } from '#framework/feature'

/** Switches that the phone has, apart from those of the service. */
export type FeatureFlag =
  | 'AuthUplift'
  | 'BorrowMoreHidden'
  | 'ContactUsFriction'
  | 'CreditCardRedesign'
  | 'CustomerDueDiligence'
  | 'DigitalVault'
  | 'DisableChat'
  | 'DisableGiveFeedbackButton'
  | 'MeetingYourNeeds'
  | 'NativeLogout'
  | 'NativeOBVRP'
  | 'NativePaperlessSettings'
  | 'NativeSecureMessage'
  | 'NativeTapStash'
  | 'NativeTextAlerts'
  | 'PaperlessSettingOptions'

export const FeatureSwitches = {
  /** Learns from the service which features are on. Answers false when it can't be asked. */
  async loadInitialFeatures(): Promise<boolean> {
    const features = await FeatureConfiguration.getFeatures().catch(() => null)
    if (features) Feature.setFeatures(features)
    return features !== null
  },

  /** Off when the phone can't tell. */
  getFlag: (flag: FeatureFlag): Promise<boolean> => FeatureFlags.getFlag(flag, false).catch(() => false),
}
