import { Authentication } from '#framework/external'
import { Navigation, type NavigationOptions, navigationHistory } from '#framework/navigation'
import { session } from '#framework/session'
import { ErrorTokenCode } from '#model/enums/consent'
import { type ConfiguredLink, ConsentSession, Links, MemberSession } from '#phone/external'
import { dialNumber, PhoneNumbers } from './telephone'

/** What a tap on a message's button does. */
export type Callback = () => void

export const route =
  (url: string, options?: NavigationOptions): Callback =>
  () =>
    Navigation.redirectTo(url, options)

/** What a caller wants next: a route, something to do, or nothing. */
export const routeOrCallback = (next?: string | Callback): Callback | null =>
  typeof next === 'string' ? route(next) : (next ?? null)

export const back =
  (options?: NavigationOptions): Callback =>
  () =>
    leaveMessage(options)

export const link =
  (key: ConfiguredLink): Callback =>
  () =>
    Links.openConfiguredLink(key)

export const dial =
  (number: keyof typeof PhoneNumbers): Callback =>
  () =>
    dialNumber(PhoneNumbers[number])

export const restart: Callback = () => MemberSession.restartApp()
export const restartLater: Callback = () => MemberSession.restartAppTimeout()

export const endConsent =
  (token: keyof typeof ErrorTokenCode): Callback =>
  () =>
    ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode[token])
export const toProvidersBrowser: Callback = () => ConsentSession.redirectToAuthUiBrowserAndTidyUp()

/** Whether a provider still waits for what comes of its consent. */
export const isConsentOpen = (): boolean =>
  (Authentication.isLoggedIn() || Authentication.isLoggedInWithGuid()) && session.get('consentOutcome') !== 'given'

/** The provider hears that it gets nothing. Where there is nothing to tell it, the application starts anew for the member. */
export function leaveConsent(): void {
  if (isConsentOpen()) ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode.AuthUIFail)
  else MemberSession.restartApp()
}

/**
 * Goes back to the journey before the current one. A failure may have cleared the way there: then home, so that nobody is
 * left on a message without a way on.
 */
export function leaveMessage(options?: NavigationOptions): void {
  const current = navigationHistory.current?.controller
  if (navigationHistory.actions.some(({ controller }) => controller !== current)) {
    Navigation.goBackToPreviousController('', options)
  } else if (Authentication.isConsentSession()) leaveConsent()
  else goHome(options?.slide)
}

/** To the accounts, or as far as a member can get without a login. */
export const toHome: Callback = () => goHome()

function goHome(slide?: NavigationOptions['slide']): void {
  // Nobody is asked to set up a phone that may be set up.
  if (Authentication.isStarting()) MemberSession.restartApp()
  else Navigation.redirectTo(home(), { clearHistory: true, slide })
}

function home(): string {
  if (Authentication.isLoggedIn()) return 'accountlist'
  return Authentication.isLoggedInWithGuid() ? 'showLogIn' : 'getstarted'
}
