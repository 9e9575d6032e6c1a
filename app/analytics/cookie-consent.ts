import { type CookieChoices, CookiePreferences } from '#phone/external'

export const CookieConsent = {
  /** Null when the phone can't tell, or tells no choices. */
  getCookiePreferences: (): Promise<CookieChoices | null> =>
    CookiePreferences.getCookiePreferences().then(
      (preferences) => (preferences?.cookieList ? preferences : null),
      () => null,
    ),

  /** The service has taken note of the member's changes. */
  setCookieAmendedFlagFalse: (): void => CookiePreferences.setCookieAmendedFlagFalse(),
}
