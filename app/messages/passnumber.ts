/*
 * Builds what a member is told when a change of passnumber fails or needs another try, keyed by
 * message code. Most entries are finished as soon as the table is built. M429, M446 and M447 are
 * functions instead, because their title bar button leads to a route that depends on a login type
 * only the caller knows.
 */
import { justOk, justTryAgain } from './buttons'
import { route } from './effects'
import { Business, err03, pop01, said } from './entry'
import { close, titlebar } from './looks'

/** A change of passnumber is refused: its title bar leads back to where the member entered it. */
const newPassnumberRefused = (text: string) => (loginType?: string) => {
  // Without a login type the query stays empty and the route is plain. Encoding keeps a value from
  // breaking up the query: "a&b" becomes "?type=a%26b", a single parameter.
  const query = said(loginType) ? `?type=${encodeURIComponent(String(loginType))}` : ''
  const callback = route(`changepassnumber/rca${query}`, { refreshController: true, slide: 'none' })
  return err03(Business, 'There was a problem.', text, titlebar('Change Passnumber', { titleText: 'Close', callback }))
}

/**
 * A refusal has to be called, with or without a login type, before there is a message to show.
 */
export const passnumberMessages = () => ({
  M416: pop01(Business, 'Please try again', 'Sorry, but the passnumber can not be the same number repeated', justOk),
  M417: pop01(Business, 'Please try again', 'Sorry, but the passnumber can not be in numerical order', justOk),
  M428: err03(
    Business,
    'There was a problem.',
    "You've been de-registered from Internet Banking. You'll need to re-register if you want to use this service.",
    titlebar('Change Passnumber', close),
  ),
  M429: newPassnumberRefused('Please enter a passnumber that is not your date of birth.'),
  M445: err03(
    Business,
    'There was a problem.',
    'Your passnumber may have changed. Next time you log in, try the new one first.',
    titlebar('Change Passnumber', close),
  ),
  M446: newPassnumberRefused('Please enter a passnumber that is not a repeating, increasing or decreasing sequence.'),
  M447: newPassnumberRefused('Your new passnumber must not match your old passnumber.'),
  M454: pop01(
    Business,
    'Please try again',
    'Sorry, the two passnumbers need to match. Make sure you tap in the same number both times.',
    justTryAgain,
  ),
  M455: pop01(
    Business,
    'Please try again',
    'Sorry, but the passnumber can not be your date of birth or your memorable date',
    justOk,
  ),
})
