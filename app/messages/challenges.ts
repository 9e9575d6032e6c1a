/*
 * Supplies the messages for failed or interrupted challenges. Final failures go through one helper
 * that differs by category and text, while those that allow another try are dialogs. Several take
 * an optional analytics method, which retracking puts on a copy of the button.
 */
import type { AnalyticsData } from '#phone/external'
import { button, ok, reRegister, retracking, tryAgain } from './buttons'
import type { Callback } from './effects'
import { Business, type Category, err01, err02, err03, pop01, pop02, System } from './entry'
import { close, titlebar } from './looks'

/** Ends a challenge: the title bar's "Close" tells the caller. */
const challengeOver = (category: Category, text: string) => (closed: Callback) =>
  err03(
    category,
    'BAMSG0036',
    text,
    titlebar(
      'Authorisation Failed',
      typeof closed === 'function' ? { titleText: 'Close', callback: closed } : close,
      'Authorisation Failed',
    ),
  )

const useCardReaderInstead = retracking(button('Use a card reader', null, 'Use a card reader.'))

export const challengeMessages = () => ({
  M207: challengeOver(Business, 'BAMSG0006'),
  M208: (method?: AnalyticsData) => pop01(Business, 'BAMSG0036', 'BAMSG0004', retracking(button('OK'), method)),
  M209: challengeOver(Business, 'BAMSG0008'),
  M210: challengeOver(System, 'BAMSG0007'),
  M211: challengeOver(System, 'BAMSG0010'),
  M212: pop01(Business, 'BAMSG0036', 'BAMSG0005', ok),
  // "No" has no callback, so build sets dismissedAs to it, and dismissing the question leaves the
  // challenge uncancelled.
  M357: (cancelled: Callback) =>
    pop02(Business, null, 'BAMSG0498', button('Yes', cancelled, 'Yes'), button('No', null, 'No')),
  M379: challengeOver(Business, 'BAMSG0531'),
  M380: challengeOver(Business, 'BAMSG0001'),
  M381: challengeOver(Business, 'BAMSG0002'),
  M382: challengeOver(Business, 'BAMSG0007'),
  // The shared tryAgain is already retracked; wrapping it again only adds the method to a copy.
  // Without a method the result equals tryAgain.
  M485: (method?: AnalyticsData) =>
    pop02(Business, 'BAMSG0679', 'BAMSG0680', useCardReaderInstead, retracking(tryAgain, method)),
  M486: err03(Business, 'BAMSG0711', 'BAMSG0712'),
  M487: (method?: AnalyticsData) => pop01(Business, 'BAMSG0679', 'BAMSG0682', retracking(tryAgain, method)),
  M506: err02(Business, 'BAMSG0682', 'BAMSG0683', useCardReaderInstead, reRegister),
  M507: err01(Business, 'BAMSG0682', 'BAMSG0684', reRegister),
})
