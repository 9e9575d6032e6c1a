/*
 * Builds the messages for logging in and for being locked out, keyed by their codes. Each call of
 * loginMessages makes the fixed messages at once, while other entries are functions that make
 * theirs when called. They wait because they need an argument, the state of the login or a button
 * suited to the phone. The builders from entry take a category, a title and a text first, then
 * buttons and title bar settings. Buttons hold their effects as callbacks, so building a message
 * does not yet navigate, dial or open a link.
 */
import { Authentication } from '#framework/external'
import { TargetProcess } from '#rules/journeys'
import { html } from '#screen/markup'
import {
  button,
  callTheNumber,
  forgottenPassnumber,
  okToLogIn,
  reRegisterInBrowser,
  retracking,
  retry,
  returnToAccounts,
  tryAgain,
} from './buttons'
import { dial, link, restart, route } from './effects'
import { Business, err01, err02, err03, pop01, pop02, said, type Words } from './entry'
import { closable } from './looks'

/**
 * Takes its arguments in two steps: M511 fixes the service when the table is made, and the minutes
 * follow when the message is asked for. With '30' the text ends "You can try again in 30
 * minutes."; without usable minutes it ends "You can try again later."
 */
export const blocked = (from: string) => (minutes: Words) => {
  // The value is tested through said, so an empty object, which a message route without a
  // parameter hands on, counts as no minutes and gives "later".
  const when = said(minutes) ? html`in ${said(minutes)} minutes` : 'later'
  return err01(
    Business,
    html`Please try again ${when}`,
    html`Sorry, we couldn't verify you. We have temporarily blocked you from ${from}. You can try again ${when}.`,
  )
}

/**
 * A function and not a constant, so that a caller who changes a returned message does not change
 * the next one built. Buttons imported from buttons are still shared between the calls.
 */
export const loginMessages = () => ({
  M015: err03(
    Business,
    'Incorrect details',
    "The details you've entered are incorrect, so you may be temporarily locked out. Please wait 60 minutes before trying again.",
  ),
  M018: err01(Business, 'Mobile Banking unavailable', 'BAMSG0156', callTheNumber, closable),
  M020: err01(Business, 'BAMSG0135', 'BAMSG0134', callTheNumber, closable),
  M023: pop01(
    Business,
    'Incorrect passnumber or memorable data',
    "You've entered your passnumber or memorable data incorrectly. Please try again.",
    tryAgain,
  ),
  M024: pop01(
    Business,
    'Incorrect passcode',
    "You've entered your card reader details incorrectly. Please try again.",
    tryAgain,
  ),
  M025: err03(
    Business,
    'Account locked',
    "You've entered your login details incorrectly too many times, so you may be temporarily locked out. Please wait 60 minutes before trying again.",
  ),
  M026: err02(
    Business,
    'Your passnumber is locked',
    html`For your security, your Internet Bank passnumber has been locked, so you're unable to access this service.<br />If you have a card reader, you can log into the Internet Bank now and set a new one.<br />Alternatively, you'll need to re-register to continue using Tallyport`,
    button('Internet Bank', link('InternetBanking'), 'Open the Quillmarsh Internet Bank in a new browser window.'),
    button(
      'Re-register',
      link('InternetBankingRegistration'),
      'Open the Quillmarsh Internet Bank registration process in a new browser window.',
    ),
    closable,
  ),
  // The login is asked about when the message is built, since it can change after the table was
  // made.
  M033: () => {
    // Only a restart leads out of a session.
    const inSession = Authentication.isLoggedIn() || Authentication.isLoggedInWithGuid()
    // Either kind of login is enough for a restart. With both false the button leads to getstarted
    // instead.
    const reEnrol = button('Re-enrol', inSession ? restart : route('getstarted'))
    return err01(Business, 'BAMSG0133', 'BAMSG0132', reEnrol, callTheNumber)
  },
  // Built on demand because forgottenPassnumber words its button by the version of the phone's
  // system.
  M034: () =>
    pop02(
      Business,
      "Sorry - something isn't right.",
      "We haven't been able to log you in. Check you've got the right details and try again.",
      retracking(forgottenPassnumber('login/forgottenpassnumber')),
      tryAgain,
    ),
  M059: () =>
    pop02(
      Business,
      "You've only one chance left to log in this way.",
      "If you can't log in after your next attempt, you'll need to log in a different way or re-register for online banking.",
      retracking(forgottenPassnumber('login/forgottenpassnumber')),
      tryAgain,
    ),
  M060: pop02(
    Business,
    'Warning - 1 attempt left',
    'BAMSG0161',
    retracking(button('OK', null, 'Close the message.')),
    retracking(button('Call', dial('Call'), 'This will call the number.')),
  ),
  M081: err02(
    Business,
    'No accounts',
    'One or more of your Quick Balance accounts are no longer available. This is usually because the account has been closed.',
    okToLogIn,
    button('Manage Settings', route(`showLogIn?tpi=${TargetProcess.QuickBalanceSettings}`)),
  ),
  M214: err01(Business, 'BAMSG0036', 'BAMSG0001', returnToAccounts),
  M219: err02(Business, 'BAMSG0036', 'BAMSG0002', returnToAccounts, button('CALL', dial('Call'))),
  M220: err01(Business, 'BAMSG0036', 'BAMSG0003', returnToAccounts),
  M234: err02(
    Business,
    "Sorry - you can't log in this way.",
    "You'll need to log in with a card reader and reset your passnumber, or re-register for online banking.",
    button('Log in using a card reader', route('showLogIn'), 'Log in using a card reader.'),
    reRegisterInBrowser,
  ),
  M321: err01(
    Business,
    "We're sorry",
    'This feature is currently unavailable while we make the final checks needed to open your account.',
    okToLogIn,
  ),
  M511: blocked('logging into the app'),
  // Unlike M034 and M059, this leaves the button unwrapped by retracking and offers retry.
  // mainFrom400 has entries for M526 and M527 with the same arguments, and a change here does not
  // reach them.
  M526: () =>
    pop02(Business, 'BAMSG0751', 'BAMSG0752', forgottenPassnumber('secureMessage/forgottenPassnumber'), retry),
  M527: () =>
    pop02(Business, 'BAMSG0753', 'BAMSG0754', forgottenPassnumber('secureMessage/forgottenPassnumber'), retry),
})
