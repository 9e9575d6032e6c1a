/** The features that the service can switch off. */
export type FeatureName =
  | 'AmendPayeeReference'
  | 'ApplePay'
  | 'CreditCardBalanceTransfer'
  | 'EnrichedTransactions'
  | 'GamblingBlock'
  | 'GooglePay'
  | 'GooglePayCC'
  | 'Help'
  | 'TapStash'
  | 'MakePaymentOrTransfer'
  | 'ManagePayment'
  | 'MarketingPreference'
  | 'Paperless'
  | 'PayNewOrExisting'
  | 'PendingTransactions'
  | 'QuickBalance'
  | 'Registration'
  | 'RiskBasedPayments'
  | 'SavingsGoal'
  | 'Settings'
  | 'ViewProducts'
  | 'ViewStatement'

interface FeatureSwitch {
  Name: string
  On: boolean
}

let features: readonly FeatureSwitch[] | null = null

export const Feature = {
  setFeatures(loaded: readonly FeatureSwitch[]): void {
    features = loaded
  },

  /** Whether the service has the feature on; one that it doesn't name is off. */
  isEnabled(name: FeatureName): boolean {
    if (!features) throw new Error('Features have not been loaded.')
    return features.find((feature) => feature.Name === name)?.On ?? false
  },
}
