/*
 * Builds the messages about stopping a provider's authorisations, keyed by code. The questions are
 * functions that put the names of the parties into a text, either through `fill` or directly in
 * `html`, while the messages about the outcome are finished values.
 */
import { content } from '#framework/cms'
import { html } from '#screen/markup'
import { button, justCancel, retracking } from './buttons'
import { Business, err03, fill, pop01, pop02, System, said, type Words } from './entry'
import { close, orangeInfo, titlebar } from './looks'

/**
 * Most of the stopping questions share this pair, so a change to either label reaches all of them;
 * `M411` has buttons of its own.
 */
const confirm = button('BACT1187')
const keep = button('BACT1188')

/** `onBehalf` names a fourth party: " (on behalf of ...)", or nothing. */
const stopOne = (text: string) => (provider: Words, onBehalf: Words) =>
  pop02(Business, 'BAMSG0740', fill(text, { 0: html`${said(provider)}${said(onBehalf)}` }), confirm, keep)

/**
 * `stopOne` joins its two names without a space, so `onBehalf` must bring its own: 'A' and ' (on
 * behalf of B)' give 'A (on behalf of B)'.
 */
export const authorisationMessages = () => ({
  M407: err03(
    System,
    'BAMSG0785',
    'BAMSG0787',
    { description: 'BAMSG0785' },
    orangeInfo,
    titlebar('BACT1161', { ...close, titleText: 'BACT1181' }),
  ),
  M410: stopOne('BAMSG0746'),
  M411: (provider: Words) =>
    pop02(
      Business,
      html`Stop all authorisations with '${said(provider)}'?`,
      html`If you do this, '${said(provider)}' will no longer have access to any of your Quillmarsh accounts.`,
      button('Stop authorisations'),
      justCancel,
    ),
  M412: pop01(Business, 'BAMSG0786', 'BAMSG0787', retracking(button('BACT1190'))),
  M413: pop01(
    Business,
    'There was a problem stopping your authorisations.',
    'Please go back, check and try again.',
    retracking(button('Go back')),
  ),
  M463: stopOne('BAMSG0744'),
  // Here the fourth party is a bare name and comes first: provider 'A' with fourth party 'B' gives
  // 'B (', the CMS text, then 'A)'. Without a fourth party the provider stands alone.
  M539: (provider: Words, fourthParty?: Words) =>
    pop02(
      Business,
      'BAMSG0740',
      fill('BAMSG0782', {
        0: fourthParty ? html`${said(fourthParty)} (${content('BACT1219')} ${said(provider)})` : provider,
      }),
      confirm,
      keep,
    ),
  // The text has two places: 0 takes the joined names, as in `stopOne`, and 1 takes the accounts.
  M552: (provider: Words, onBehalf: Words, accounts: Words) => {
    const text = fill('BAMSG0802', { 0: html`${said(provider)}${said(onBehalf)}`, 1: accounts })
    return pop02(Business, 'BAMSG0740', text, confirm, keep)
  },
})
