import { type CookieChoices, CookiePreferences } from '#phone/external'

export const CookiePreferencesHelper = {
  /** Null when the phone can't tell. */
  getCookiePreferences: (): Promise<CookieChoices | null> => CookiePreferences.getCookiePreferences().catch(() => null),

  /** The service has taken note of the member's changes. */
  setCookieAmendedFlagFalse: (): void => CookiePreferences.setCookieAmendedFlagFalse(),
}
