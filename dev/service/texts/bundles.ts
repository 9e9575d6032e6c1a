import { sha256 } from '../crypt'
import type { Member } from '../member/member'
import { consentMessages } from './consent-messages'
import { consentScreens } from './consent-screens'
import { consentWarnings } from './consent-warnings'
import { deviceMessages } from './device-messages'
import { faqs } from './faqs'
import { fraudWarnings } from './fraud-warnings'
import { messages } from './messages'
import { accountsTexts } from './screens/accounts'
import { entryTexts } from './screens/entry'
import { helpTexts } from './screens/help'
import { limitsTexts } from './screens/limits'
import { paymentsTexts } from './screens/payments'
import { productsTexts } from './screens/products'
import { servicingTexts } from './screens/servicing'
import { settingsTexts } from './screens/settings'
import { sharedTexts } from './screens/shared'
import { secureAuthBundles } from './secure-auth'

/** What screens say, by key. An area's file also holds what it says of wrong entries. */
const screens: Record<string, string> = {
  ...accountsTexts,
  ...entryTexts,
  ...helpTexts,
  ...limitsTexts,
  ...paymentsTexts,
  ...productsTexts,
  ...servicingTexts,
  ...settingsTexts,
  ...sharedTexts,
}

const family = (name: string) => Object.fromEntries(Object.entries(screens).filter(([key]) => key.startsWith(name)))

const contents: Record<string, object> = {
  VESK_Text: { ...named('BACT', 4, 1300), ...family('BACT') },
  VESK_Message: { ...named('BAMSG', 4, 900), ...messages, ...family('BAMSG') },
  DeviceSpecificMessage: { DeviceSpecificMessages: [] },
  SecureAuth: { SecureAuthBundles: secureAuthBundles },
  CA_Text: { ...named('CACT', 4, 320), ...consentScreens, ...consentWarnings },
  CA_Message: { ...named('CAMSG', 3, 250), ...consentMessages },
  VESK_FAQ: faqs,
  FraudMessages: fraudWarnings,
}

/** Each has a version of its own for whatever is in it, so that no phone keeps an old one. */
const edition = (Bundle: object) => ({ Version: sha256(JSON.stringify(Bundle)).slice(0, 8), Bundle })

type Bundles = Record<string, ReturnType<typeof edition>>

const bundles: Bundles = Object.fromEntries(Object.entries(contents).map(([name, Bundle]) => [name, edition(Bundle)]))
const withDeviceMessages: Bundles = { ...bundles, DeviceSpecificMessage: edition(deviceMessages) }

/** The content bundles by name. */
export const bundlesFor = ({ stages }: Member): Bundles =>
  stages.has('DeviceMessaging') ? withDeviceMessages : bundles

/** What the phone announces at start. */
export const versionsOf = (bundles: Bundles): Record<string, string> =>
  Object.fromEntries(Object.entries(bundles).map(([name, { Version }]) => [name, Version]))

/** A text that nobody has written yet shows its own name, so that whoever sees it knows which one is missing. */
function named(family: string, digits: number, count: number): Record<string, string> {
  const keys = Array.from({ length: count }, (_, index) => family + String(index + 1).padStart(digits, '0'))
  return Object.fromEntries(keys.map((key) => [key, `[${key}]`]))
}
