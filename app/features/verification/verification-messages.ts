import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { SecureMessageExpiredRequestModel } from '#model/security/secure-message'
import { flag, list } from '#screen/fields'

/** Messages that nobody answered in time, or the news that they could not be loaded. */
export class VerificationMessagesViewModel extends model({
  expiredMessages: list<SecureMessageExpiredRequestModel>(),
  expiredError: flag(false),
}).computed('showExpired', (m) => m.expiredError || Boolean(m.expiredMessages?.length)) {}

export const VerificationMessagesViewController = forwards({
  onRefresh: 'onRefresh',
  onFraudHelpTap: 'onFraudHelp',
  onClearExpired: 'onClearExpired',
})
