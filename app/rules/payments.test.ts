/*
 * Checks the payment rules with small hand-made records: limits, the order of payees, who can be
 * paid regularly, and the texts after a payee check. For the last, CMS is filled with texts that
 * mostly repeat their own number, so a result shows which key was chosen.
 */
import { beforeAll, expect, test } from 'vitest'
import { CMS } from '#framework/cms'
import { canPayRegularly, isOptedIn, mobilePaymentLimits, payeeCheckMessages, payeesByName } from './payments'

test('a payment to a mobile number keeps to both of its limits', () => {
  const settings = { PaymRange: { Minimum: 1, Maximum: 250 }, SourcePaymentRange: { Minimum: 0.01, Maximum: 100 } }
  // The higher minimum, 1, and the lower maximum, 100, come from different ranges.
  expect(mobilePaymentLimits(settings)).toEqual({ minAmount: 1, maxAmount: 100 })
})

test('payees are sorted by name in any letter case, then by reference', () => {
  const payees = [
    ['bob', 'b'],
    ['Ann', ''],
    ['Bob', 'a'],
    ['Bob', 'B'],
    [null, null],
  ].map(([PayeeName, Reference]) => ({
    PayeeName: PayeeName!,
    Reference: Reference!,
  }))
  const sorted = payeesByName(payees).map((payee) => `${payee.PayeeName} ${payee.Reference}`)
  // Missing names sort as empty texts, so they come first. The three Bobs tie, and their
  // references go by character code, where "B" stands before "a".
  expect(sorted).toEqual(['null null', 'Ann ', 'Bob B', 'Bob a', 'bob b'])
})

test('saving with a tap is on while its opt-in says no', () => {
  expect([false, true].map(isOptedIn)).toEqual([true, false])
})

test('only payees with an account can be paid regularly', () => {
  expect([0, 1, 2, 3, 4].map(canPayRegularly)).toEqual([true, true, true, false, false])
})

beforeAll(() => {
  for (let number = 688; number <= 793; number++) CMS[`BAMSG0${number}`] = `${number}`
  // This has to follow the loop, which would otherwise overwrite the three texts with a
  // placeholder.
  for (const number of ['0689', '0761', '0763']) CMS[`BAMSG${number}`] = `${number} <b>{0}</b>`
})

// The texts stand in the order of the returned properties: message, warning, account suggestion,
// name suggestion, reference message. An unknown code gets the same answer as TOUT.
test.each([
  ['SUCM', ['688', null, null, null, null]],
  ['MBAM', ['0763 <b>A &amp; B</b>', '701', null, '0689 <b>A &amp; B</b>', null]],
  ['PAMM', ['0761 <b>A &amp; B</b>', '701', '694', '0689 <b>A &amp; B</b>', null]],
  ['AC01', ['704', null, null, null, null]],
  ['IVCR', ['707', '701', null, null, '727']],
  ['IMPR', [null, '701', null, null, '793']],
  ['TOUT', ['697', '701', null, null, null]],
  ['what?', ['697', '701', null, null, null]],
])('a payee check that ends in %s', (ReasonCode, texts) => {
  const result = payeeCheckMessages({ ReasonCode, SuggestedName: 'A & B' })
  expect(Object.values(result).map((text) => text && String(text))).toEqual(texts)
})
