/*
 * Builds the messages that surround identity verification, as a table of functions keyed by
 * message code. For a message worded per verification type, the situation plus "Heading" or "Body"
 * names a text, which is looked up in that type's CMS bundle and passed on as markup. The
 * remaining messages carry fixed codes or sentences and need no type. Callers supply the callbacks
 * that the buttons receive.
 */
import { CMS } from '#framework/cms'
import { Authentication } from '#framework/external'
import { type Markup, trustedMarkup } from '#screen/markup'
import { backToLogIn, button, callUs, cancel, retracking, viewMyAccounts } from './buttons'
import type { Callback } from './effects'
import { Business, err01, err02, pop01, pop02, System } from './entry'
import { titlebar } from './looks'

/** What the society says around one type of verification message. Nothing, where it has no words for that type. */
function wordsFor(type: string | null): Record<string, string | null> | undefined {
  const bundles = CMS.SecureAuthBundles as Record<string, Record<string, string | null> | undefined> | undefined
  // A null or empty type, absent bundles and an unknown type all end as undefined, which
  // isKnownAuthType relies on.
  return type ? bundles?.[type] : undefined
}

/** A message of a type without words can't be shown. */
export const isKnownAuthType = (type: string): boolean => wordsFor(type) !== undefined

export function authText(type: string | null, name: string): Markup | null {
  const source = wordsFor(type)?.[name]
  // An empty text becomes null just like a missing one, so that a fallback with ?? takes effect;
  // ?? would keep an empty string.
  return source ? trustedMarkup(source) : null
}

/** Heading and body of a situation, in the words for that type of verification message. */
const bundle = (type: string | null, situation: string) =>
  [authText(type, `${situation}Heading`), authText(type, `${situation}Body`)] as const

const closeMessage = (closed: Callback) => button('Close this message', closed)
const verification = titlebar('BACT0892', null, 'BACT0892')

const concluded =
  (situation: string, iconColour: string, icon: (type: string) => string) => (type: string, closed: Callback) =>
    err01(Business, ...bundle(type, situation), closeMessage(closed), { icon: icon(type), iconColour }, verification)

/**
 * The login state for M901 is read when that message is built, not when this table is.
 */
export const verificationMessages = () => ({
  M515: (type: string, confirmed: Callback) =>
    pop02(Business, ...bundle(type, 'ConfirmNotMe'), button('Continue', confirmed), cancel),
  M516: (type: string, confirmed: Callback) =>
    pop02(Business, ...bundle(type, 'ConfirmCancel'), button('Yes, cancel', confirmed), retracking(button('Go back'))),
  M517: (type: string, next?: Callback) =>
    pop01(Business, ...bundle(type, 'FinalAttempt'), retracking(button('Try again', next))),
  M518: (type: string | null, closed: Callback) => {
    // The type may be null here, and each half falls back by itself: with a GenericErrorHeading
    // but no GenericErrorBody, the type's own heading stands above BAMSG0742.
    const [heading, body] = bundle(type, 'GenericError')
    return err01(System, heading ?? 'BAMSG0741', body ?? 'BAMSG0742', closeMessage(closed), verification)
  },
  M519: concluded('Cancelled', 'blue-2', () => 'large_icon_info'),
  M523: concluded('Approved', 'blue-2', (type) => `SecureAuth_${type}_YesMeBlockedIcon`),
  M524: concluded('AuthFailed', 'red-1', (type) => `SecureAuth_${type}_AuthFailed`),
  M525: (closed: Callback) => err01(System, 'BAMSG0749', 'BAMSG0750', closeMessage(closed), verification),
  M530: (closed: Callback) => err01(System, 'BAMSG0755', 'BAMSG0756', closeMessage(closed), verification),
  M533: concluded('NotMeBlocked', 'red-1', (type) => `SecureAuth_${type}_NotMeBlocked`),
  /** A purchase that they have refused may still be paid. */
  M901: () =>
    err02(
      System,
      "We're not sure that your answer reached us",
      'Please call us.',
      callUs,
      Authentication.isLoggedIn() ? viewMyAccounts : backToLogIn,
    ),
})
