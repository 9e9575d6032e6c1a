/*
 * Builds the messages about overdrafts and credit card limits, keyed by code. Amounts and
 * confirming callbacks come from the caller, so entries that need them are functions, and `fill`
 * puts the amounts into the named places of a CMS text. Entries with the credit card contact
 * number are functions too, although they take no arguments: `withContact` reads the CMS at once,
 * and so does this only when the message is wanted. The others are finished messages.
 */
import { content } from '#framework/cms'
import { stripOutHtmlTags } from '#framework/message'
import { button, closeAndBack, justCancel, ok, okToClose, retracking } from './buttons'
import type { Callback } from './effects'
import { Business, err01, err03, fill, pop01, pop02, User, type Words } from './entry'
import { closable, orangeInfo, redWarning, warning } from './looks'
import { dialNumber } from './telephone'

/** A credit card text with the number to call in it. */
const withContact = (key: string) => fill(key, { BACT0411: content('BACT0411') })

/**
 * Built once when the module loads, so the number is read inside the handler, at the moment the
 * button is pressed. The CMS text may hold markup, which is stripped before dialling.
 */
const callCreditCards = retracking(button('Call', () => dialNumber(stripOutHtmlTags(content('BACT0482')))))

export const borrowingMessages = () => ({
  M041: err01(Business, 'BAMSG0212', 'BAMSG0213', closeAndBack),
  M042: err01(Business, 'BAMSG0214', 'BAMSG0215', closeAndBack),
  M043: err01(Business, 'BAMSG0216', 'BAMSG0217', closeAndBack),
  M044: err01(Business, 'BAMSG0218', 'BAMSG0219', closeAndBack),
  M045: err01(Business, 'BAMSG0220', 'BAMSG0221', closeAndBack),
  M046: err01(Business, 'BAMSG0222', 'BAMSG0223', closeAndBack),
  M047: err01(Business, 'BAMSG0224', 'BAMSG0225', closeAndBack),
  M049: pop01(Business, 'BAMSG0241', 'BAMSG0242', ok),
  // The order of the arguments matters: the lowest amount fills place 0 and the highest place 1,
  // so 100 and 5000 must be passed in that order.
  M050: (lowest: Words, highest: Words) =>
    pop01(Business, 'BAMSG0243', fill('BAMSG0286', { 0: lowest, 1: highest }), ok),
  // The keys given to `fill` here and in the entries below are the names of places in the CMS
  // texts. They have to match those texts exactly, so they cannot be renamed in the code alone.
  M051: (change: Words) =>
    pop01(Business, 'BAMSG0245', fill('BAMSG0246', { OverdraftMaximumPermittedChange: change }), ok),
  M052: (minimum: Words) => pop01(Business, 'BAMSG0247', fill('BAMSG0248', { OverdraftMinimumPermitted: minimum }), ok),
  M053: (minimum: Words) => pop01(Business, 'BAMSG0249', fill('BAMSG0250', { OverdraftMinimumPermitted: minimum }), ok),
  M054: (change: Words) =>
    pop01(Business, 'BAMSG0251', fill('BAMSG0252', { OverdraftMinimumPermittedChange: change }), ok),
  M055: pop01(Business, 'BAMSG0253', 'BAMSG0254', ok),
  M056: (step: Words) => pop01(Business, 'BAMSG0255', fill('BAMSG0256', { OverdraftModulusAmount: step }), ok),
  M057: pop01(Business, 'BAMSG0257', 'BAMSG0258', ok),
  M330: () => pop02(Business, 'BAMSG0255', withContact('BAMSG0433'), retracking(button('Ok')), callCreditCards),
  // This key contains spaces and capitals because it, too, is the name of a place in the text.
  M331: (increase: Words) =>
    pop01(Business, 'BAMSG0255', fill('BAMSG0423', { 'CREDIT CARD MINIMUM LIMIT INCREASE AMOUNT': increase }), ok),
  M333: pop01(Business, 'BAMSG0255', 'BAMSG0425', ok),
  M334: pop01(Business, 'BAMSG0255', 'BAMSG0426', ok),
  M335: err03(Business, 'BAMSG0427', 'BAMSG0051', redWarning, closable),
  M336: err03(Business, 'BAMSG0427', 'BAMSG0432', orangeInfo, closable),
  // `M337`, `M341` and `M342` show the same text and differ in title or look, so the code chosen
  // decides how serious the message appears.
  M337: () => err03(Business, 'BAMSG0427', withContact('BAMSG0431'), orangeInfo, closable),
  M338: err03(Business, 'BAMSG0427', 'BAMSG0429', redWarning, closable),
  M339: () => err03(Business, 'BAMSG0147', withContact('BAMSG0428'), redWarning, closable),
  M341: () => err03(Business, 'BAMSG0147', withContact('BAMSG0431'), warning, closable),
  M342: () => err03(Business, 'BAMSG0427', withContact('BAMSG0431'), redWarning, closable),
  M348: () => err03(Business, 'BAMSG0487', withContact('BAMSG0488'), redWarning, closable),
  M349: () => err03(Business, 'BAMSG0487', withContact('BAMSG0489'), warning, closable),
  M350: err03(Business, 'BAMSG0427', 'BAMSG0006', warning, closable),
  // The same text as `M337`, but as a pop-up with a button that calls the number, where `M337` can
  // only be closed.
  M354: () =>
    pop02(
      Business,
      'BAMSG0427',
      withContact('BAMSG0431'),
      retracking(button('OK', null, 'Close message')),
      callCreditCards,
    ),
  // The caller's `confirm` is handed to the first button and not run here, so building the message
  // changes no limit; the other button only cancels.
  M444: (confirm: Callback) =>
    pop02(
      Business,
      'Confirm Credit Limit',
      "Confirm you'd like to reduce your credit limit",
      button('Confirm', confirm),
      justCancel,
    ),
  M513: err03(Business, 'BAMSG0427', 'BAMSG0714', redWarning, closable),
  // `M535` and `M536` have no title and differ only in their text, in which `limit` fills place 0.
  M535: (limit: Words, confirm: Callback) =>
    pop02(Business, null, fill('BAMSG0775', { 0: limit }), button('Confirm', confirm), justCancel),
  M536: (limit: Words, confirm: Callback) =>
    pop02(Business, null, fill('BAMSG0778', { 0: limit }), button('Confirm', confirm), justCancel),
  M537: pop01(User, null, 'BAMSG0780', okToClose),
  M538: pop01(User, null, 'BAMSG0781', okToClose),
})
