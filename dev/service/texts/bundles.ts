import { sha256 } from '../crypt'
import { consentMessages } from './consent-messages'
import { consentScreens } from './consent-screens'
import { faqs } from './faqs'
import { fraudWarnings } from './fraud-warnings'
import { messages } from './messages'
import { screens } from './screens'
import { secureAuthBundles } from './secure-auth'

const contents: Record<string, object> = {
  VESK_Text: { ...named('BACT', 4, 1300), ...screens },
  VESK_Message: { ...named('BAMSG', 4, 900), ...messages },
  DeviceSpecificMessage: { DeviceSpecificMessages: [] },
  SecureAuth: { SecureAuthBundles: secureAuthBundles },
  CA_Text: { ...named('CACT', 4, 320), ...consentScreens },
  CA_Message: { ...named('CAMSG', 3, 250), ...consentMessages },
  VESK_FAQ: faqs,
  FraudMessages: fraudWarnings,
}

/** The content bundles by name. Each has a version of its own for whatever is in it, so that no phone keeps an old one. */
export const bundles = Object.fromEntries(
  Object.entries(contents).map(([name, Bundle]) => {
    return [name, { Version: sha256(JSON.stringify(Bundle)).slice(0, 8), Bundle }]
  }),
)

/** What the phone announces at start. */
export const versions = Object.fromEntries(Object.entries(bundles).map(([name, { Version }]) => [name, Version]))

/** A text that nobody has written yet shows its own name, so that whoever sees it knows which one is missing. */
function named(family: string, digits: number, count: number): Record<string, string> {
  const keys = Array.from({ length: count }, (_, index) => family + String(index + 1).padStart(digits, '0'))
  return Object.fromEntries(keys.map((key) => [key, `[${key}]`]))
}
