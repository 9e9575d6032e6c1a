import type { ErrorTokenCode } from '#model/enums/consent'
import { hook } from '#screen/hook'

export type AnalyticsData = Record<string, unknown>

/** Which cookies the member has allowed, as the phone keeps it. */
export interface CookieChoices {
  /** The member has changed them and the service has not yet taken note. */
  wasCookieAmended: boolean
  cookieList: { userExperience: boolean; marketing: boolean; customisation: boolean }
  cookieConsentDate: string
  cookieMethod: string
}

/** Pages outside the application, by their keys in its configuration. */
export type ConfiguredLink =
  | 'ServiceAvailability'
  | 'AppStore'
  | 'InternetBanking'
  | 'InternetBankingRegistration'
  | 'InternetBankingSelfRegistration'
  | 'ChangeNameTitleOrGender'
  | 'PaymentLimits'
  | 'ScamProtection'
  | 'Branches'
  | 'Accessibility'

// What the rooms below the shell need of it. The launch hands it in.

export const MemberSession = hook<{
  logOut(): void
  restartApp(): void
  /** Restarts after ten seconds, so that not everybody comes back at once. */
  restartAppTimeout(): void
  /** Closes whatever lies over the screen: dialogs, pickers, the menu, screens of the phone. */
  dismissAll(): void
}>('Quillmarsh.phone.external.MemberSession')

export const ConsentSession = hook<{
  redirectWithErrorTokenAndTidyUp(code: ErrorTokenCode): void
  redirectToAuthUiBrowserAndTidyUp(): void
  tidyUp(): void
}>('Quillmarsh.phone.external.ConsentSession')

export const SessionTimers = hook<{
  resetTimers(): void
  /** Keeps the server's session open; a failure ends it. */
  extendSession(): void
}>('Quillmarsh.phone.external.SessionTimers')

export const Links = hook<{
  openConfiguredLink(key: ConfiguredLink): void
  /** Opens a web address in the system's browser: at once, or when the member agrees to the message of that code. */
  openUrlInNewWindow(url: string, messageCode?: string | null, beforeOpening?: () => void): void
  /** Leaves an address such as "tel:" to the phone. */
  openInSystem(url: string): void
}>('Quillmarsh.phone.external.Links')

/** What lies over the screen and must go before a failure is told. */
export const Overlays = hook<{ hideLoadingScreen(): void; hideSlideMenu(): void }>('Quillmarsh.phone.external.Overlays')

export const CrashLog = hook<{ log(text: string): void }>('Quillmarsh.phone.external.CrashLog')
