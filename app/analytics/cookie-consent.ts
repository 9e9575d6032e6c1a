import type { CookieChoices } from '#phone/external'
import { qmPlugins } from '#phone/plugins'

export const CookieConsent = {
  /** Null when the phone can't tell, or tells no choices. */
  getCookiePreferences: (): Promise<CookieChoices | null> =>
    qmPlugins.cookiePreferences.getCookiePreferences().then(
      (preferences) => (preferences?.cookieList ? preferences : null),
      () => null,
    ),

  /** The service has taken note of the member's changes. */
  setCookieAmendedFlagFalse: (): void => qmPlugins.cookiePreferences.setCookieAmendedFlagFalse(),
}
