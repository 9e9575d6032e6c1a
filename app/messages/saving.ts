/*
 * Builds the messages about savings, Tap Stash and transfers, keyed by code. Fixed wordings stand
 * as finished entries, while those that need amounts, accounts or the login state are functions
 * called when the message is wanted. Values reach the wording either through numbered or named
 * placeholders in content texts or through html templates written out here.
 */
import { content } from '#framework/cms'
import { Authentication } from '#framework/external'
import { amount } from '#framework/formatters/amounts'
import type { Numeric } from '#framework/formatters/reading'
import type { Wording } from '#screen/fields'
import { html } from '#screen/markup'
import { button, justOk, ok, okToLogIn, routeOf, yes } from './buttons'
import { back, type Callback, route } from './effects'
import { Business, err01, err02, err03, fill, pop01, pop02, System, said, User, type Words } from './entry'
import { closable, noIcon, orangeInfo, redWarning, success, titlebar, uncoded } from './looks'

/** After a transfer: says more where `hasMore` is true. */
const tapStashDone = (text: string) => (hasMore?: boolean) =>
  pop01(
    Business,
    'BAMSG0025',
    hasMore === true ? html`${content(text)} ${content('BAMSG0057')}` : text,
    button('Go to Tap stash'),
    uncoded,
  )

/**
 * M520 reads nothing else of an account, so any object with this property will do.
 */
type NamedAccount = { AccountDescription: string | null }

/**
 * M086 and M087 are functions too: called without an argument they show their own text alone, and
 * only true adds the second one.
 */
export const savingMessages = () => ({
  M083: pop01(Business, 'BAMSG0017', 'BAMSG0018', ok),
  M084: pop01(Business, 'BAMSG0017', 'BAMSG0019', ok),
  M085: pop01(Business, 'BAMSG0017', 'BAMSG0020', ok),
  M086: tapStashDone('BAMSG0026'),
  M087: tapStashDone('BAMSG0027'),
  M088: (total: Words) => pop01(Business, 'BAMSG0021', fill('BAMSG0022', { 0: total }), ok),
  // The parameters run opposite to the placeholders: called with 10 and 4, it puts 4, what is
  // left, at 0 and the total of 10 at 1.
  M089: (total: Words, left: Words) => pop01(Business, 'BAMSG0021', fill('BAMSG0023', { 0: left, 1: total }), ok),
  M090: pop01(Business, 'BAMSG0017', 'BAMSG0024', ok),
  // These placeholders go by name, so the keys must stay in step with the content text.
  M217: (minimum: Words, maximum: Words) =>
    pop01(
      Business,
      'BAMSG0036',
      fill('BAMSG0115', { MinimumTransferAmount: minimum, MaximumTransferAmount: maximum }),
      ok,
    ),
  M259: err01(
    Business,
    'BAMSG0164',
    'BAMSG0259',
    button('See our Savings Accounts', route('savingsproductslist')),
    button('Close', back(), 'Close the message'),
    orangeInfo,
    titlebar('Tap Stash Settings', 'closeifchild'),
  ),
  M281: pop01(User, 'BAMSG0379', 'BAMSG0380', ok),
  M282: pop01(User, 'BAMSG0381', 'BAMSG0380', ok),
  M283: pop01(User, 'Please select the accounts you wish to use with Tap Stash', null, ok),
  M284: err02(
    User,
    'BAMSG0407',
    'BAMSG0386',
    button('Try again', null, 'Try to create a new savings goal again.'),
    button('Cancel', null, 'Close the message.'),
  ),
  M285: pop02(User, null, 'BAMSG0395', yes, button('No')),
  M287: pop01(User, null, 'BAMSG0388', justOk),
  // The account id does not appear in the wording; it only goes into the route of the OK button.
  M288: (accountId: Words) =>
    err01(User, 'BAMSG0408', 'BAMSG0385', button('OK', routeOf('statement', accountId)), redWarning),
  M289: pop01(User, 'BAMSG0384', null, justOk),
  // Both values have the same type, so the compiler would not notice if they changed places.
  M292: (reached: Words, all: Words) => pop01(User, null, fill('BAMSG0391', { 0: reached, 1: all }), justOk),
  M297: pop01(User, null, 'BAMSG0396', justOk),
  M298: pop01(User, null, 'BAMSG0397', justOk),
  M299: (target: Words) => pop01(Business, null, fill('BAMSG0398', { 0: target }), justOk),
  M323: pop01(User, null, 'BAMSG0415', justOk),
  M324: pop01(User, null, 'BAMSG0416', justOk),
  // The balance goes into the title here, and there is no text. The key contains a space and must
  // match the placeholder exactly.
  M346: (balance: Words) => pop01(User, fill('BAMSG0486', { 'AVAILABLE BALANCE': balance }), null, justOk),
  M466: err03(System, 'BAMSG0619', 'BAMSG0620', orangeInfo, closable),
  // Being a function, it asks for the login state at each call, not once when the table is built.
  // A logged-in member can close the message; anyone else gets a button for logging in.
  M467: () =>
    Authentication.isLoggedIn()
      ? err03(System, 'BAMSG0621', 'BAMSG0622', closable)
      : err01(System, 'BAMSG0621', 'BAMSG0622', okToLogIn),
  // The whole question is the title. A null account drops its own line, so with from null and to
  // given, only the amount and the "To:" line remain. Each button takes a callback or a string.
  M520: (
    saved: Numeric,
    from: NamedAccount | null,
    to: NamedAccount | null,
    proceed: Callback | string,
    cancelled: Callback | string,
  ) =>
    err02(
      null,
      html`You're about to transfer ${amount(saved)}${from && html` <br />From: ${from.AccountDescription}`}${to && html` <br />To: ${to.AccountDescription}`}`,
      null,
      button('Continue', proceed),
      button('Cancel', cancelled),
      noIcon,
    ),
  // Without an account name the title ends after the amount. Only a round-up goes back with the
  // controller refreshed; otherwise it is a plain step back.
  M521: (saved: Numeric, accountName: Words, isRoundUp: boolean, text: Wording) =>
    err01(
      Business,
      html`You've just saved ${amount(saved)}${said(accountName) && html` to your ${said(accountName)} account`}`,
      said(text),
      button('Continue', isRoundUp === true ? back({ refreshController: true, slide: 'none' }) : back()),
      success,
    ),
})
