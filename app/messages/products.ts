/*
 * Builds the messages about products, keyed by code. The entries are fixed except M344, which puts
 * two limits into its text when it is called.
 */
import { contentText } from '#framework/cms'
import { amount } from '#framework/formatters/amounts'
import type { Numeric } from '#framework/formatters/reading'
import { Links } from '#phone/external'
import { button, cancel, justOk, ok, retracking } from './buttons'
import { Business, err01, fill, pop01, pop02, System } from './entry'
import { info } from './looks'

/**
 * M408 looks up its address inside the callback, so the content text is read at the tap and not
 * while the table is built.
 */
export const productMessages = () => ({
  M275: err01(Business, 'BAMSG0383', 'BAMSG0352', info),
  M280: pop01(
    Business,
    "We're sorry",
    'This feature is currently unavailable while we make the final checks needed to open your account.',
    justOk,
  ),
  // The minimum fills placeholder 0 and the maximum placeholder 1. Both are Numeric, so swapped
  // arguments would compile and show the limits reversed.
  M344: (minimum: Numeric, maximum: Numeric) =>
    pop01(
      Business,
      "We're sorry",
      fill('BAMSG0481', { 0: amount(minimum), 1: amount(maximum) }),
      button('OK', null, 'Close message'),
    ),
  M408: pop02(
    Business,
    'BAMSG0277',
    'BAMSG0563',
    ok,
    button('Learn more about membership', () => Links.openUrlInNewWindow(contentText('BACT0567'))),
  ),
  M409: pop01(Business, 'BAMSG0277', 'BAMSG0564', ok),
  M470: pop01(System, 'BAMSG0614', 'BAMSG0615', justOk),
  M514: pop01(Business, 'BAMSG0715', 'BAMSG0716', retracking(button('Get your quote')), cancel),
  M534: pop01(Business, 'BACT1134', 'BACT1135', retracking(button('BACT1136', null, 'Close this message.'))),
})
