/*
 * Makes the button objects that message entries are assembled from, each a label with an optional
 * effect and an optional accessibility text. The constants are built once when the module loads
 * and shared between messages, so nothing may change them; where a variant is needed, a copy is
 * made. Effects arrive as callbacks that are already prepared but not yet run, so history, login
 * and consent are looked at when the member taps. The build step in the entry module later
 * resolves the labels on copies of these objects and tells buttons from extras by their text
 * property.
 */
import { Device } from '#framework/external'
import type { MessageButton } from '#framework/message'
import { type AnalyticsData, SessionTimers } from '#phone/external'
import type { Handler } from '#screen/events'
import {
  back,
  type Callback,
  dial,
  endConsent,
  link,
  restart,
  restartLater,
  route,
  toHome,
  toProvidersBrowser,
} from './effects'
import { said, type Words } from './entry'

/** A button without a callback closes a dialog, and does only what the caller adds on a full-screen message. */
export function button(
  text: string,
  callback: Handler | string | null = null,
  accessibilityText?: string,
): MessageButton {
  // Without an accessibility text, or with an empty one, the property is left out altogether
  // rather than set to undefined.
  return accessibilityText ? { text, callback, accessibilityText } : { text, callback }
}

/** After the tap, the page behind the dialog is reported again. */
export function retracking(button: MessageButton, trackRiskyProcessMethod?: AnalyticsData): MessageButton {
  // Spreading into a new object keeps the shared button as it was, so tryAgain can be wrapped a
  // second time with a method and its other users don't see it. Without a method the second spread
  // adds nothing.
  return { ...button, callPreviousPageTrackState: true, ...(trackRiskyProcessMethod && { trackRiskyProcessMethod }) }
}

// In dialogs, to close them. Those that begin with "just" report nothing afterwards.

export const ok = retracking(button('OK'))
export const okToClose = retracking(button('OK', null, 'Close the message'))
export const justOk = button('OK')
export const cancel = retracking(button('Cancel'))
export const justCancel = button('Cancel')
/**
 * Unlike "No" and "Cancel", this one doesn't have the page reported again.
 */
export const yes = button('Yes')
export const no = retracking(button('No'))
export const dismiss = retracking(button('Dismiss'))
export const retry = retracking(button('Try again'))
export const tryAgain = retracking(button('Try again', null, 'Close message and try again.'))
export const justTryAgain = button('Try again')

// To another screen

/** A route with its segments, such as "statement/3"; home where the caller gave none. */
export const routeOf = (name: string, ...segments: Words[]): Callback =>
  route(segments.every(said) ? [name, ...segments.map(encodeURIComponent)].join('/') : 'accountlist')

/**
 * The destination is chosen at the tap: the accounts for a logged-in member, otherwise the login
 * or the start page.
 */
export const viewMyAccounts = button('View my accounts', toHome)
export const returnToAccounts = button('Return to Accounts Summary', toHome)
export const okToLogIn = button('OK', route('showLogIn'))
export const backToLogIn = button('Back to log in', route('showLogIn'))
/**
 * Calling back() here only creates the callback. The history is read at the tap, so one constant
 * serves messages reached from different journeys.
 */
export const okAndBack = button('OK', back())
export const closeAndBack = button('Close', back())
export const restartSetup = button('Restart setup', route('enrolment/startenrolment'))
export const useCardReader = button('Use a card reader', route('enrolment/authenticateRca'))

/** Android 5 cuts longer labels off. */
export function forgottenPassnumber(url: string): MessageButton {
  // Parsing stops at the first character that isn't a digit, so "5.1.1" gives 5 and gets the short
  // label, while "10" gives 10 and keeps the long one.
  const { platform, version } = Device.information()
  const isShort = platform === 'Android' && Number.parseInt(version, 10) === 5
  return button(isShort ? 'Forgotten passnumber' : "I've forgotten my passnumber", route(url))
}

// To the telephone

export const callUs = button('Call', dial('Call'))
export const callTheNumber = button('Call', dial('Call'), 'This will call the number.')
/**
 * Dials a different entry of PhoneNumbers than the two above, so they can't stand in for one
 * another.
 */
export const callService = retracking(button('Call', dial('Dial')))

// To the society's pages

const LEAVES_FOR_WEBSITE = 'This will close the application and open the Quillmarsh website in your web browser.'
const LEAVES_FOR_BROWSER =
  'Check our service availability. This will take you out of the banking app and open a new browser window.'
const LEAVES_TO_REGISTER = 'This will open the Quillmarsh Internet Bank re-registration process in a browser.'

export const serviceAvailability = button('Service availability', link('ServiceAvailability'))
export const serviceAvailabilityOnWebsite = button(
  'Service availability',
  link('ServiceAvailability'),
  LEAVES_FOR_WEBSITE,
)
export const serviceAvailabilityInBrowser = button(
  'Service availability',
  link('ServiceAvailability'),
  LEAVES_FOR_BROWSER,
)
export const checkServiceStatus = button('Check service status', link('ServiceAvailability'), LEAVES_FOR_BROWSER)
export const toInternetBank = button('Take me to the Internet Bank', link('InternetBanking'))
export const leaveForInternetBank = button('Take me to the Internet Bank', link('InternetBanking'), LEAVES_FOR_WEBSITE)
export const registerForTallyport = button('Register for Tallyport', link('InternetBankingRegistration'))
export const reRegister = button('Re-register', link('InternetBankingRegistration'))
export const reRegisterInBrowser = button('Re-register', link('InternetBankingRegistration'), LEAVES_TO_REGISTER)
export const reRegisterForTallyport = button(
  'Re-register for Tallyport',
  link('InternetBankingRegistration'),
  LEAVES_TO_REGISTER,
)

// To the end or the start of a session

export const restartApp = button('Restart app', restart)
export const restartToLogIn = button('Restart app', restart, 'Restart app and go to log in page.')
export const restartAppLater = button('Restart app', restartLater)
/**
 * Paired with leave as the secondary button, which has a callback, build sets dismissedAs to this
 * primary one.
 */
export const stayLoggedIn = button('Yes', () => SessionTimers.resetTimers(), 'Remain logged in')

/** For "No" to staying logged in. */
export const leave = (logOut: Callback) => button('No', logOut, 'log out of the Quillmarsh banking app')

// Out of a provider's consent

export const takeMeBack = button('Take me back', endConsent('AuthUIFail'))
export const backToThirdParty = button('Go back to the third party', endConsent('AuthUIFail'))
/**
 * Same label as the button before, but the provider receives the abandon token instead of the
 * failure token, so choose by outcome and not by wording.
 */
export const abandonToThirdParty = button('Go back to the third party', endConsent('AuthUIAbandon'))
export const okToAbandon = button('OK', endConsent('AuthUIAbandon'))
export const takeMeToBrowser = button('Take me to the browser', toProvidersBrowser)
