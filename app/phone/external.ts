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

// What the helpers need of the phone and of the shell. The launch hands it in.

/** The phone's analytics. */
export const ADB = hook<{
  trackState(page: string, data: AnalyticsData): void
  trackAction(action: string, data: AnalyticsData): void
  /** Does nothing on phones that don't want to know. */
  setBiometryActivationStatus(on: boolean): void
  /** Keeps the name of a page for the next start. */
  setPreviousPage(page: string, success: () => void, failure: () => void): void
}>('qmPlugins.ADB')

export const Biometry = hook<{ type(): string }>('qmPlugins.biometry')

export const CookiePreferences = hook<{
  getCookiePreferences(): Promise<CookieChoices>
  setCookieAmendedFlagFalse(): void
}>('qmPlugins.cookiePreferences')

/** The phone's indicator of running calls. */
export const LoadingScreen = hook<{ showApiLoading(text: string): void; hideApiLoading(): void }>(
  'qmPlugins.loadingScreen',
)

export const MobileAccessibility = hook<{
  isScreenReaderRunning(answer: (on: boolean) => void): void
  isClosedCaptioningEnabled(answer: (on: boolean) => void): void
  isGuidedAccessEnabled(answer: (on: boolean) => void): void
  isInvertColorsEnabled(answer: (on: boolean) => void): void
  isMonoAudioEnabled(answer: (on: boolean) => void): void
  isTouchExplorationEnabled(answer: (on: boolean) => void): void
  setTextZoom(percent: number, answer?: (percent: number) => void): void
  usePreferredTextZoom(use: boolean): void
  speak(text: string): void
  stop(): void
  /** Moves the screen reader to the top of the screen. */
  resetFocus(): void
}>('qmPlugins.MobileAccessibility')

/** The phone's own request for a review in its store. A phone without one does not support it. */
export const Feedback = hook<{ supported(answer: (yes: boolean) => void): void; request(): void }>('qmPlugins.feedback')

export const CashLens = hook<{ launch(baseUri: string, path: string, token: string): void }>('qmPlugins.cashLens')

export const NativeView = hook<{
  /** Opens the phone's screen for a shortcut over a blank one. False where the phone has none. */
  openShortcut(shortcut: string): boolean
}>('qmPlugins.nativeView')

export const Application = hook<{
  /** Whether the start has come as far as the login. */
  isReady(): boolean
}>('Quillmarsh.app')

export const MemberSession = hook<{
  logOut(): void
  restartApp(): void
  /** Restarts after ten seconds, so that not everybody comes back at once. */
  restartAppTimeout(): void
  /** Closes whatever lies over the screen: dialogs, pickers, the menu, screens of the phone. */
  dismissAll(): void
}>('Quillmarsh.helper.Security.EndSessionHelper')

export const ConsentSession = hook<{
  redirectWithErrorTokenAndTidyUp(code: ErrorTokenCode): void
  redirectToAuthUiBrowserAndTidyUp(): void
  tidyUp(): void
}>('Quillmarsh.helper.Security.EndSessionHelperCa')

export const SessionTimers = hook<{
  resetTimers(): void
  /** Keeps the server's session open; a failure ends it. */
  extendSession(): void
}>('Quillmarsh.helper.TimeoutHelper')

export const Links = hook<{
  openConfiguredLink(key: ConfiguredLink): void
  /** Opens a web address in the system's browser: at once, or when the member agrees to the message of that code. */
  openUrlInNewWindow(url: string, messageCode?: string | null, beforeOpening?: () => void): void
  /** Leaves an address such as "tel:" to the phone. */
  openInSystem(url: string): void
}>('Quillmarsh.helper.NavigationHelper')

/** What lies over the screen and must go before a failure is told. */
export const Overlays = hook<{ hideLoadingScreen(): void; hideSlideMenu(): void }>('Quillmarsh.helper.Overlays')

export const CrashLog = hook<{ log(text: string): void }>('Quillmarsh.crashLog')
