/*
 * Applies each set of values to a new `VerificationMessagesViewModel` and checks `showExpired`:
 * unset and empty lists give false, one message gives true, and an error gives true even with an
 * empty list.
 */
import { expect, test } from 'vitest'
import { SecureMessageExpiredRequestModel } from '#model/security/secure-message'
import { VerificationMessagesViewModel } from './verification-messages'

test.each([
  [{}, false],
  [{ expiredMessages: [] }, false],
  [{ expiredMessages: [new SecureMessageExpiredRequestModel({})] }, true],
  [{ expiredMessages: [], expiredError: true }, true],
])('with %o the expired messages show: %s', (values, shown) => {
  const model = new VerificationMessagesViewModel()
  model.applyData(values)
  expect(model.values.showExpired).toBe(shown)
})
