/*
 * Checks the lookup of consent words, where a kind without an entry gives null, and the test for
 * varying payments, which reads the consent from the session.
 */
import { expect, test } from 'vitest'
import { session } from '#framework/session'
import type { AuthorisationData } from '#model/consent/token'
import { AuthType, PaymentType } from '#model/enums/consent'
import { getAuthorisationInfo, getPaymentType, isVrpPayment } from './consent-words'

test('a consent has its words, and some kinds have none', () => {
  expect(getAuthorisationInfo(AuthType.AccountAuthorisation)).toEqual({
    authType: 'accounts',
    authReason: 'share data',
  })
  expect(getAuthorisationInfo(AuthType.Unknown)).toEqual({ authType: '', authReason: 'unknown' })
  expect(getAuthorisationInfo(AuthType.VrpSweeping)).toBeNull()
  expect([PaymentType.CreditCardBalanceTransfer, PaymentType.ChapsPayment].map(getPaymentType)).toEqual(['ccbt', null])
})

test('the consent in progress says whether its payment varies', () => {
  // This has to come before the loop, as it needs a session without a consent and nothing here
  // clears one afterwards.
  expect(isVrpPayment()).toBe(false)
  for (const paymentType of [1, 4]) {
    session.set('AuthorisationData', { paymentType } as AuthorisationData)
    expect(isVrpPayment()).toBe(paymentType === 4)
  }
})
