import { boolean, integer, nullable, record } from '#screen/record'

/** Where the member allows advertising, each a MarketingPreferenceIndicator. */
export class MarketingPreferencesModel extends record('Quillmarsh.model.Customer.MarketingPreferencesModel', {
  AllowEmailMarketing: integer,
  AllowMailMarketing: integer,
  AllowOnlineAds: integer,
  AllowPhoneMarketing: integer,
  IsEligibleForConsentCapture: nullable(boolean), // in answers only
}) {}
