import { type CookiePreferences, external } from '#phone/external'

export const CookiePreferencesHelper = {
  /** Null when the phone can't tell. */
  getCookiePreferences: (): Promise<CookiePreferences | null> =>
    external.CookiePreferences.getCookiePreferences().catch(() => null),

  /** The service has taken note of the member's changes. */
  setCookieAmendedFlagFalse: (): void => external.CookiePreferences.setCookieAmendedFlagFalse(),
}
