/*
 * Builds the messages that concern the app as a whole, such as lost connections, time-outs,
 * expired sessions and logging out, keyed by code. Most entries are finished messages made from a
 * kind of message, a title, a text and buttons; those that depend on the caller are functions. The
 * effects of the buttons come from `./buttons` and `./effects`, so an entry only chooses which to
 * offer. Because `applicationMessages` is itself a function, its entries are built anew on each
 * call.
 */
import { RatingPrompt } from '#analytics/rating-prompt'
import { content, contentText } from '#framework/cms'
import type { MessageButton } from '#framework/message'
import { MemberSession } from '#phone/external'
import { html, trustedMarkup } from '#screen/markup'
import {
  button,
  callService,
  cancel,
  checkServiceStatus,
  justOk,
  leave,
  ok,
  okToClose,
  restartApp,
  restartAppLater,
  restartToLogIn,
  retracking,
  serviceAvailability,
  serviceAvailabilityInBrowser,
  serviceAvailabilityOnWebsite,
  stayLoggedIn,
} from './buttons'
import { type Callback, dial, link, restartLater, routeOrCallback } from './effects'
import { Business, err01, err02, err03, pop01, pop02, System, said, User, untyped, type Words } from './entry'
import { closable, redWarning, uncoded } from './looks'

/**
 * `M001` and `M508` share this wording and differ only in the first button: a plain `ok`, or one
 * that goes on to where the caller wants.
 */
export const technicalProblem = (stay: MessageButton) =>
  pop02(
    System,
    "We're sorry",
    "We're currently experiencing a technical problem. Please try again or view our service availability page for more information.",
    stay,
    serviceAvailabilityOnWebsite,
  )

/**
 * Shared by `M005` and `M040`, which differ in kind and buttons: the first can be closed, while
 * the second offers a restart. A change of wording here reaches both.
 */
const timedOut =
  'Your request has timed out. Please check your connection settings and try again. If you continue to receive this message please check our service availability page for more information.'

/**
 * Codes such as 'BAMSG0116' stand beside literal English in the same positions, so either may be
 * given as a title or text. In `M328` the log-out is wrapped in a function, so it runs when the
 * member chooses to leave and not while the messages are being built. `M378` names its second
 * button in `dismissedAs`, so that a dismissal counts as 'No thanks' and not as consent to rate
 * the app.
 */
export const applicationMessages = () => ({
  M001: technicalProblem(ok),
  M005: pop02(System, 'Request timed out', timedOut, okToClose, serviceAvailabilityInBrowser),
  M009: pop01(System, 'BAMSG0116', 'BAMSG0117', okToClose),
  M010: err01(
    Business,
    'New version available',
    'To enjoy all of the new features of our banking app, please update to the latest version',
    button('Update app', link('AppStore'), 'Update app to the latest version'),
    { icon: 'update_lrg' },
  ),
  M011: err02(
    System,
    "We're sorry...",
    "We're sorry, but we seem to be experiencing a technical problem. Please restart the app to try again or check our service availability page for more information.",
    restartAppLater,
    serviceAvailability,
  ),
  M027: err01(
    Business,
    'No internet connection',
    "We couldn't connect to the internet.  Please check your phone settings and try again.",
    button('Try again'),
  ),
  M032: err02(
    System,
    "We're sorry, you can't use the app right now",
    'Please check the Service Status page for information and updates, or try again a little later',
    checkServiceStatus,
    button('Try again', restartLater, 'Close message and try again.'),
  ),
  M036: pop02(Business, 'Log out', 'Are you sure you want to log out?', justOk, cancel),
  M037: err01(
    System,
    "We're sorry",
    "We're currently experiencing a technical problem. Please close this app and try again.",
    restartToLogIn,
  ),
  M039: err01(
    System,
    'Session expired',
    "For your security your session has now expired. You'll need to restart the app to continue.",
    restartToLogIn,
  ),
  M040: err02(System, 'Request timed out', timedOut, button('Try again', restartLater), serviceAvailability),
  M111: pop02(Business, 'Leave app?', "You're about to leave the Banking App.", ok, cancel),
  M127: err01(
    Business,
    "We're sorry",
    "We're currently undertaking maintenance to improve your Mobile Bank. During this time, you won't be able to log-in to this service. Please try again later",
    restartToLogIn,
  ),
  M213: err01(Business, 'BAMSG0036', 'BAMSG0009', restartApp, button('Call', dial('Dial'))),
  M215: err01(
    Business,
    'BAMSG0036',
    'BAMSG0037',
    restartApp,
    button('Visit our Troubleshooting Site', link('ServiceAvailability')),
  ),
  M216: pop01(System, 'BAMSG0036', 'BAMSG0035', ok),
  M218: pop02(System, 'BAMSG0300', 'BAMSG0301', retracking(button('Try Again')), retracking(button('Close'))),
  M223: pop01(User, 'BAMSG0113', 'BAMSG0114', ok),
  M230: pop01(Business, 'Back button unavailable', 'Please use one of the navigation options to continue', ok),
  M236: pop01(Business, 'Unavailable', "Sorry, you don't have permission to access that feature.", ok),
  M237: pop01(Business, "We're sorry", "We're undertaking maintenance and this feature is currently unavailable", ok),
  M239: pop01(Business, 'BAMSG0036', 'BAMSG0006', ok),
  M261: err01(System, "We're sorry", 'BAMSG0033', redWarning),
  M328: pop02(
    Business,
    'BAMSG0418',
    'BAMSG0419',
    stayLoggedIn,
    leave(() => MemberSession.logOut()),
  ),
  M347: err03(Business, 'BAMSG0036', 'BAMSG0006', closable),
  M378: pop02(
    User,
    'Rate our app',
    "We'd love to hear your feedback, so if you'd like to leave a review we'll take you to the App Store.",
    button('Rate our app', RatingPrompt.requestAccepted),
    button('No thanks', RatingPrompt.requestDeclined),
    { dismissedAs: 'secondaryButton' },
  ),
  // `next` may be a route, a callback or left out; `routeOrCallback` turns whichever it is into
  // the effect of the button.
  M508: (next?: string | Callback) => technicalProblem(button('OK', routeOrCallback(next))),
  /** A lost request would meet what they begin now. */
  M904: pop02(
    System,
    'Please wait 2 minutes',
    "Something you've just asked for may still be on its way to us. After 2 minutes, please check if it's been done before you try again. If it can't wait, please call us.",
    ok,
    callService,
  ),
  // The words replace each `{0}` in the CMS text; with a text of 'Sorry: {0}' and the words 'Try
  // later', the member reads 'Sorry: Try later'. The replacement is a function because
  // `replaceAll` would otherwise give `$` sequences a meaning: words containing `$&` would put
  // `{0}` back. The result is taken as markup, so the words must go through `said` and `html`
  // before they are joined to it. When the CMS text is empty, a fixed text is shown in its place.
  M999: (words: Words) =>
    untyped(
      null,
      null,
      contentText('DBCT02')
        ? trustedMarkup(content('DBCT02').source.replaceAll('{0}', () => html`${said(words)}`.source))
        : 'CMS not loaded',
      button('OK'),
      uncoded,
    ),
})
