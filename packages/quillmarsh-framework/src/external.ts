import type { Component } from '#screen/component'
import { hook } from '#screen/hook'
import type { ValidationError } from './view-model'

export interface DeviceInformation {
  manufacturer: string
  model: string
  platform: 'iOS' | 'Android'
  /** Version of the phone's system. */
  version: string
  appVersion: string
  friendlyName: string
  /** Identifies the session to the behavioural fraud check. */
  sessionId: string
}

export interface NativeResponse {
  status?: number
  responseText?: string
  headers?: Record<string, string>
  timedout?: boolean
  noconnectivity?: boolean
}

export type Answer<T = unknown> = (value: T) => void

// What the framework needs of the application. The launch hands it in; until then each operation says that it is missing.

export const Analytics = hook<{ reportFailedChecks(page: Component, errors: readonly ValidationError[]): void }>(
  'Quillmarsh.DDF.external.Analytics',
)

export const ApiIndicator = hook<{
  apiIndicate(text: string): void
  apiReturned(stillRunning: number): void
  /** Keeps the indicator up while screens are built; null ends that. */
  extendApiIndicator(text: string | null): void
}>('Quillmarsh.DDF.external.ApiIndicator')

export const LocalStorage = hook<{
  storeString(keyAndText: [string, string], success: Answer, failure: Answer): void
  getStoredString(key: [string], success: Answer<string>, failure: Answer): void
  removeStoredString(key: [string], success: Answer, failure: Answer): void
  resetLocalStorage(success: Answer, failure: Answer): void
}>('Quillmarsh.DDF.external.LocalStorage')

export const Mask = hook<{ showMask(): void; hideMask(): void }>('Quillmarsh.DDF.external.Mask')

export const FormMessage = hook<{
  featureUnavailable(): void
  /** Some of what the member entered on a form is missing or wrong. */
  invalidForm(form: Component): void
}>('Quillmarsh.DDF.external.Message')

export const Security = hook<{
  verifySignature(textAndSignature: [string, string], success: Answer, failure: Answer): void
}>('Quillmarsh.DDF.external.Security')

/** The road to the back end: the phone performs every remote request outside the web view. */
export const RequestHandler = hook<{
  makeRequest(
    method: string,
    url: string,
    body: string,
    contentType: string,
    clientContext: string,
    canary: string | null,
    success: Answer<NativeResponse>,
    failure: Answer<NativeResponse>,
  ): void
}>('Quillmarsh.DDF.external.RequestHandler')

/** The application comes in several scripts. */
export const Scripts = hook<{
  /** Fetches the one whose journeys answer a route. Null where it is there, and where nobody has such a route. */
  load(url: string): Promise<void> | null
}>('Quillmarsh.DDF.external.Scripts')

/** What a screen may say of its title bar. The component library adds the settings where it has the bar. */
// biome-ignore lint/suspicious/noEmptyInterface: it is filled from there
export interface TitlebarConfig {}

/** Makes the bar at the top of a screen, docked there, from a screen's `titlebar`. */
export const Titlebar = hook<{ create(config: TitlebarConfig): Component }>('Quillmarsh.DDF.external.Titlebar')

export const Device = hook<{ information(): DeviceInformation }>('Quillmarsh.DDF.external.Device')

/** The name that the society has given the application; the service logs it with each request. */
export const Application = hook<{ name(): string }>('Quillmarsh.DDF.external.Application')

export const Authentication = hook<{
  /** Whether the application serves a provider's consent instead of the member's own session. */
  isConsentSession(): boolean
  /** Nobody knows yet whether the society knows the phone. */
  isStarting(): boolean
  /** Fully logged in, in either kind of session. */
  isLoggedIn(): boolean
  /** The phone is recognised by its device identifier, but the member hasn't logged in yet. */
  isLoggedInWithGuid(): boolean
}>('Quillmarsh.DDF.external.Authentication')

/** The phone's own dialogs. The confirm answers with the button's position from 1, or 0 when dismissed. */
export const Dialogs = hook<{
  alert(text: string, answer: () => void, title: string, button: string): void
  confirm(text: string, answer: Answer<number>, title: string, buttons: string[]): void
}>('Quillmarsh.DDF.external.Dialogs')

/** Shows a coded failure as its catalogued message. Says whether the message takes the whole screen. */
export const Failures = hook<{
  show(code: string, description: string | null): void | Promise<void>
  fillsScreen(code: string): Promise<boolean>
}>('Quillmarsh.DDF.external.Failures')

export const BusinessRules = hook<{
  /** Whether the text is a UK mobile number. */
  isMobileNumber(text: string): boolean
}>('Quillmarsh.DDF.external.BusinessRules')
