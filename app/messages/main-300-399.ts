/*
 * Builds messages about credit cards, limits, balances, logging out and rating the app, keyed by
 * their codes. Entries with fixed wording are built whenever mainFrom300 runs. Entries that take
 * values or put content into a text are functions, so that they read it when the message is asked
 * for. Such texts go through fill, which puts values into named or numbered places.
 */
import { RatingPrompt } from '#analytics/rating-prompt'
import { content } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import type { Numeric } from '#framework/formatters/reading'
import { stripOutHtmlTags } from '#framework/message'
import { MemberSession } from '#phone/external'
import { button, cancel, justOk, leave, no, ok, okToLogIn, retracking, stayLoggedIn, yes } from './buttons'
import { Business, err01, err03, fill, pop01, pop02, System, User, type Words } from './entry'
import { closable, orangeInfo, redWarning, warning } from './looks'
import { dialNumber } from './telephone'

/** A credit card text with the number to call in it. */
const withContact = (key: string) => fill(key, { BACT0411: content('BACT0411') })

/**
 * The button is made on load, but the number is read from the content on the tap, when the content
 * has had time to arrive. Tags are taken out first, as the dialler needs the bare number.
 */
const callCreditCards = retracking(button('Call', () => dialNumber(stripOutHtmlTags(content('BACT0482')))))

/**
 * M378 names its second button in dismissedAs, so closing the question counts as "No thanks".
 */
export const mainFrom300 = () => ({
  M321: err01(
    Business,
    "We're sorry",
    'This feature is currently unavailable while we make the final checks needed to open your account.',
    okToLogIn,
  ),
  M323: pop01(User, null, 'BAMSG0415', justOk),
  M324: pop01(User, null, 'BAMSG0416', justOk),
  M328: pop02(
    Business,
    'BAMSG0418',
    'BAMSG0419',
    stayLoggedIn,
    leave(() => MemberSession.logOut()),
  ),
  // Wrapped in a function because withContact reads the content as soon as it is called.
  M330: () => pop02(Business, 'BAMSG0255', withContact('BAMSG0433'), retracking(button('Ok')), callCreditCards),
  // The key must match the place in the text letter for letter, blanks included. The increase goes
  // in as given: 500 turns "At least {…}" into "At least 500".
  M331: (increase: Words) =>
    pop01(Business, 'BAMSG0255', fill('BAMSG0423', { 'CREDIT CARD MINIMUM LIMIT INCREASE AMOUNT': increase }), ok),
  M333: pop01(Business, 'BAMSG0255', 'BAMSG0425', ok),
  M334: pop01(Business, 'BAMSG0255', 'BAMSG0426', ok),
  M335: err03(Business, 'BAMSG0427', 'BAMSG0051', redWarning, closable),
  M336: err03(Business, 'BAMSG0427', 'BAMSG0432', orangeInfo, closable),
  M337: () => err03(Business, 'BAMSG0427', withContact('BAMSG0431'), orangeInfo, closable),
  M338: err03(Business, 'BAMSG0427', 'BAMSG0429', redWarning, closable),
  M339: () => err03(Business, 'BAMSG0147', withContact('BAMSG0428'), redWarning, closable),
  M341: () => err03(Business, 'BAMSG0147', withContact('BAMSG0431'), warning, closable),
  // M337, M341, M342 and M354 share the text BAMSG0431 and differ in heading, icon or form, so a
  // change to that text shows in all four.
  M342: () => err03(Business, 'BAMSG0427', withContact('BAMSG0431'), redWarning, closable),
  // The order counts: the minimum fills place 0 and the maximum place 1. Both are formatted by
  // amount, unlike the increase in M331.
  M344: (minimum: Numeric, maximum: Numeric) =>
    pop01(
      Business,
      "We're sorry",
      fill('BAMSG0481', { 0: amount(minimum), 1: amount(maximum) }),
      button('OK', null, 'Close message'),
    ),
  M345: pop02(System, 'BAMSG0484', null, button('Delete Payee'), cancel),
  M346: (balance: Words) => pop01(User, fill('BAMSG0486', { 'AVAILABLE BALANCE': balance }), null, justOk),
  M347: err03(Business, 'BAMSG0036', 'BAMSG0006', closable),
  M348: () => err03(Business, 'BAMSG0487', withContact('BAMSG0488'), redWarning, closable),
  M349: () => err03(Business, 'BAMSG0487', withContact('BAMSG0489'), warning, closable),
  M350: err03(Business, 'BAMSG0427', 'BAMSG0006', warning, closable),
  M351: pop02(Business, 'BAMSG0506', 'BAMSG0507', yes, no),
  M352: pop02(Business, 'BAMSG0644', 'BAMSG0509', yes, no),
  M353: pop02(Business, 'BAMSG0510', 'BAMSG0511', yes, no),
  // The dialog form of M337, which adds a button to call because it has no title bar to close.
  M354: () =>
    pop02(
      Business,
      'BAMSG0427',
      withContact('BAMSG0431'),
      retracking(button('OK', null, 'Close message')),
      callCreditCards,
    ),
  M378: pop02(
    User,
    'Rate our app',
    "We'd love to hear your feedback, so if you'd like to leave a review we'll take you to the App Store.",
    button('Rate our app', RatingPrompt.requestAccepted),
    button('No thanks', RatingPrompt.requestDeclined),
    { dismissedAs: 'secondaryButton' },
  ),
})
