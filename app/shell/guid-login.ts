/*
 * Logs the phone in by its own identity and spreads the answer over the start-up and the session.
 * `encryptIdentity` makes the blocks that `logInWithGuid` sends, together with the device's
 * description and, if they were amended, the cookie choices. The answer then goes through `keep`,
 * which raises flags on `startUp` and stores the rest for the screens that follow.
 */
import { CookieConsent } from '#analytics/cookie-consent'
import { Security } from '#api/security/security'
import { Device } from '#framework/external'
import { session } from '#framework/session'
import type { AuthFactorsResponseModel, LoginWithGuidModel, LoginWithGuidResponseModel } from '#model/security/login'
import type { CookieChoices } from '#phone/external'
import { type EncryptedBlocks, qmPlugins } from '#phone/plugins'
import { TOUR_VERSION } from '#rules/tour-version'
import { startUp } from './start-up'

/** The phone puts its own secrets in the places of the names in braces. */
export function encryptIdentity(DeviceGuid: string): Promise<EncryptedBlocks> {
  // The canary is read at the moment of the call, so it has to be in the session before the
  // identity is encrypted.
  return qmPlugins.security.encrypt({
    DeviceGuid,
    DeviceClid: '{clid}',
    DeviceNlid: '{nlid}',
    PaymentToken: '{paymentToken}',
    ServerCanary: session.getCanary(),
    DeviceId: '{deviceId}',
  })
}

/** The phone logs itself in. That tells who its member is and how they can log in. */
export async function logInWithGuid({ rsa, aes, nlidCount }: EncryptedBlocks): Promise<void> {
  const preferences = await CookieConsent.getCookiePreferences()
  const { model, friendlyName, platform, version } = Device.information()
  // Cookie details go along only when the member has changed them; without preferences, or with
  // unchanged ones, the field is null.
  const answer = await Security.loginWithGuid({
    RsaEncryptedBlock: rsa,
    AesEncryptedBlock: aes,
    TourVersion: TOUR_VERSION,
    NlidCount: nlidCount ?? null,
    CookieDetails: preferences?.wasCookieAmended ? cookieDetails(preferences) : null,
    ModelName: model,
    FriendlyName: friendlyName,
    PlatformName: platform,
    OperatingSystemVersionNumber: version,
  })
  // Reached only when the login succeeds. A failure goes to the caller, and nothing is kept.
  keep(answer)
}

/** The member's choices, as either service reads them. */
export function cookieDetails(preferences: CookieChoices): LoginWithGuidModel['CookieDetails'] {
  const { cookieList, cookieConsentDate, cookieMethod } = preferences
  return {
    CookieConsentDetails: {
      UserExperienceCookiePreference: cookieList.userExperience,
      UserMarketingCookiePreference: cookieList.marketing,
      UserCustomisationCookiePreference: cookieList.customisation,
    },
    CookieConsentDate: cookieConsentDate,
    CookieMethod: cookieMethod,
  }
}

/**
 * The flags on `startUp` are only ever raised here: a count of 0 waiting messages leaves
 * `hasWaitingMessages` as it was.
 */
function keep(answer: LoginWithGuidResponseModel): void {
  if (answer.TermsAndConditionsContent) {
    startUp.hasNewTerms = true
    session.set('TermsAndConditionsContent', answer.TermsAndConditionsContent)
  }
  if (answer.ActiveMessageWaitingCount > 0) startUp.hasWaitingMessages = true
  if (answer.NewExpiredAuthRequestAvailable) startUp.hasExpiredMessages = true
  keepLoginOptions(answer)
  session.set('PaymOptIn', answer.PaymOptIn)
  session.setTourVersionSeen(answer.TourVersionSeen)
  session.set('NewFeatureDuration', answer.NewFeatureDuration)
  if (answer.IsCookiePreferenceAudited) CookieConsent.setCookieAmendedFlagFalse()
}

/** Whose phone it is, and how they can prove it. Either service says so alike. */
export function keepLoginOptions(answer: AuthFactorsResponseModel & { CustomerNumber: string }): void {
  // Written as one entry, so a new answer replaces the earlier options as a whole.
  session.set('LoginOrEnrolmentSignedData', {
    RcaFactorDetails: answer.RcaFactorDetails,
    RcaMethodAvailable: answer.RcaMethodAvailable,
    PassnumberFactorDetails: answer.PassnumberFactorDetails,
    PassnumberMethodAvailable: answer.PassnumberMethodAvailable,
    BiometricsMethodAvailable: answer.BiometricsMethodAvailable,
  })
  session.setCustomerNumber(answer.CustomerNumber)
  session.setRcaStatus(answer.RCAStatus)
}
