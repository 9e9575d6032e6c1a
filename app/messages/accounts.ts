/*
 * Builds the account messages, keyed by code. Entries whose button leads to a particular account
 * are functions that take it; the others are finished messages.
 */
import { button, justOk, ok, routeOf, viewMyAccounts } from './buttons'
import { Business, err01, pop01, System, type Words } from './entry'
import { closable, redWarning } from './looks'

export const accountMessages = () => ({
  M038: err01(Business, 'BAMSG0399', 'BAMSG0400', viewMyAccounts),
  M128: err01(Business, null, 'BAMSG0404', viewMyAccounts),
  M229: err01(System, 'BAMSG0118', 'BAMSG0119', viewMyAccounts),
  M240: pop01(Business, 'BAMSG0120', 'BAMSG0150', ok),
  // Both arguments go only into the route of the button, so that trying again opens the pending
  // transactions of the same account and group.
  M254: (accountId: Words, groupType: Words) =>
    err01(
      System,
      'BAMSG0299',
      'BAMSG0229',
      {
        ...button('Try again', routeOf('pendingtransaction', accountId, groupType)),
        screenReaderText: 'Try again to retrieve pending transactions',
      },
      redWarning,
      closable,
    ),
  M263: (accountId: Words) => err01(System, 'BAMSG0147', 'BAMSG0149', button('OK', routeOf('statement', accountId))),
  M464: pop01(System, 'BAMSG0617', 'BAMSG0618', justOk),
})
