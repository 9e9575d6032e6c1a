import { hook } from '#screen/hook'
import type { ErrorTokenCode } from '../enums/consent'

/** Pages outside the application, by their keys in its configuration. */
export type ConfiguredLink =
  | 'ServiceAvailability'
  | 'AppStore'
  | 'InternetBanking'
  | 'InternetBankingRegistration'
  | 'InternetBankingSelfRegistration'
  | 'ChangeNameTitleOrGender'

export type AnalyticsData = Record<string, unknown>

export interface AnalyticsError {
  category: string | null
  errorCode: string
  description: string
  text: string
}

/** What messages need of the shell and of analytics. The launch hands it in. */
export const external = {
  Links: hook<{
    openConfiguredLink(key: ConfiguredLink): void
    /** Opens a web address in the system's browser: at once, or when the member agrees to the message of that code. */
    openUrlInNewWindow(url: string, messageCode?: string | null, beforeOpening?: () => void): void
    /** Leaves an address such as "tel:" to the phone. */
    openInSystem(url: string): void
  }>('Quillmarsh.helper.NavigationHelper'),

  EndSession: hook<{
    logOut(): void
    restartApp(): void
    /** Restarts after ten seconds, so that not everybody comes back at once. */
    restartAppTimeout(): void
  }>('Quillmarsh.helper.Security.EndSessionHelper'),

  EndSessionCa: hook<{
    redirectWithErrorTokenAndTidyUp(code: ErrorTokenCode): void
    redirectToAuthUiBrowserAndTidyUp(): void
    tidyUp(): void
  }>('Quillmarsh.helper.Security.EndSessionHelperCa'),

  Timeout: hook<{ resetTimers(): void }>('Quillmarsh.helper.TimeoutHelper'),

  Feedback: hook<{ requestAccepted(): void; requestDeclined(): void }>('Quillmarsh.helper.FeedbackHelper'),

  /** What lies over the screen and must go before a failure is told. */
  Overlays: hook<{ hideLoadingScreen(): void; hideSlideMenu(): void }>('Quillmarsh.helper.Overlays'),

  CrashLog: hook<{ log(text: string): void }>('Quillmarsh.crashLog'),

  Analytics: hook<{
    /** Begins to measure, unless it is measuring already. */
    startPageTimer(): void
    /** Reports a page: a screen, or one of the names below. */
    trackState(page: object | string, data?: AnalyticsData | null, errors?: AnalyticsError[]): void
    trackAction(name: string, data: AnalyticsData): void
  }>('Quillmarsh.helper.ADBHelper'),
}
