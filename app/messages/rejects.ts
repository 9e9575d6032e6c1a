/*
 * Builds the messages that turn a member's application down or warn against going on, keyed by
 * code. Two helpers give the M codes their shape, so these entries differ only in their text. The
 * REJ entries carry no text and name an error code themselves.
 */
import { button, viewMyAccounts } from './buttons'
import { route } from './effects'
import { Business, err01, err02 } from './entry'

// The product journeys give these buttons effects of their own; the ones here count where nobody does.

/** The society won't do it. */
const REFUSED = 'There has been a problem'
/** It leaves it to the member. */
const ADVISED_AGAINST = 'Important information'

/**
 * The single button leads to the accounts, so the member gets no choice to continue.
 */
const hardReject = (text: string) => err01(Business, REFUSED, text, viewMyAccounts)
/**
 * Continuing is given no effect here, while cancelling has a route. On a full screen, offerWayOn
 * makes a button without a callback leave the message.
 */
const softReject = (text: string) =>
  err02(
    Business,
    ADVISED_AGAINST,
    text,
    button('I want to continue'),
    button('I want to cancel', route('savingsproductslist')),
  )

/**
 * REJ.01 compares with true, so an omitted argument counts as logged out and reads "Back to log
 * in".
 */
export const rejectMessages = () => ({
  M303: hardReject('BAMSG0006'),
  M304: softReject('BAMSG0355'),
  M305: hardReject('BAMSG0356'),
  M306: hardReject('BAMSG0357'),
  M307: hardReject('BAMSG0358'),
  M308: hardReject('BAMSG0359'),
  M309: hardReject('BAMSG0360'),
  M310: hardReject('BAMSG0361'),
  M311: hardReject('BAMSG0363'),
  M312: softReject('BAMSG0364'),
  M313: softReject('BAMSG0367'),
  M314: softReject('BAMSG0365'),
  M315: softReject('BAMSG0366'),
  M316: hardReject('BAMSG0403'),
  M317: softReject('BAMSG0405'),
  M393: softReject('BAMSG0553'),
  M394: softReject('BAMSG0548'),
  M396: softReject('BAMSG0554'),
  M397: softReject('BAMSG0555'),

  'REJ.01': (isLoggedIn?: boolean) =>
    err01(Business, REFUSED, null, button(isLoggedIn === true ? 'View my accounts' : 'Back to log in', 'leave'), {
      errorCode: 'HardReject',
    }),
  'REJ.02': err02(
    Business,
    ADVISED_AGAINST,
    null,
    button('I want to continue', 'goOn'),
    button('I want to cancel', 'giveUp'),
    { errorCode: 'SoftReject' },
  ),
})
