/*
 * Checks that the app and the development service build the same security hash text for each kind
 * of payment request. Every case first compares the text from `securityHashText` with a literal,
 * then sends the request to the service operation at its path, once with the hash of that text and
 * once with the hash of an altered one. The service must complain about the hash only the second
 * time. This ties the order of fields and the formatting of values on both sides together.
 */
import { expect, test } from 'vitest'
import { sha256 } from '#dev/service/crypt'
import { readFields } from '#dev/service/fields'
import { sampleMember } from '#dev/service/member/sample'
import { findOperation, services } from '#dev/service/services'
import { sessionOf } from '#dev/service/session'
import type { WireRecord } from '#screen/record'
import { NewPayeeDetails } from './new-payee'
import { PaymPaymentDetails } from './paym'
import { PayeeSelectedRequest, PaymentRequest } from './payment'
import { securityHashText } from './security-hash'
import { TapStashTransferDetails } from './tap-stash'
import { TransferRequest, TransferTargetSelectedRequest } from './transfer'
import { AmendStandingOrderRequest } from './upcoming'

/**
 * Named like the record field so that the cases can pass it in shorthand.
 */
const TransactionId = 'id'
/**
 * The schedule fields of a payment made once. They are hashed even then, as `false`, `0` and `0`.
 */
const once = { IsRegularPayment: false, PaidUntilOption: 0, PaymentFrequency: 0 }

/**
 * The expected texts are written out by hand, so a changed order or format shows up here. Values
 * that are not set leave an empty place between two bars, as the description does in `id|A
 * Payee||010203`, whereas a zero stays: account index 0 gives `id|0|4|token`. Dates use local time
 * and months count from 0, so `new Date(2026, 5, 1)` becomes `01/06/2026 00:00:00`. `IsRoundup` is
 * set on the tap but is not part of its text.
 */
const cases: [title: string, path: string, request: WireRecord & { SecurityHash: string }, text: string][] = [
  [
    'the account that receives a transfer',
    'Payments/MakeTransferSca/PayeeSelected',
    new TransferTargetSelectedRequest({ TransactionId, SourceAccountIndex: 0, TargetAccountIndex: 4 }),
    'id|0|4|token',
  ],
  [
    'a transfer of today',
    'Payments/MakeTransferSca/SubmitTransfer',
    new TransferRequest({ TransactionId, Amount: 100, SourceAccountIndex: 1, TargetAccountIndex: 4, ...once }),
    '100|1|4|id|false||0|0||token',
  ],
  [
    'a regular transfer that starts in summer time and ends after it',
    'Payments/MakeTransferSca/SubmitTransfer',
    new TransferRequest({
      TransactionId,
      Amount: 12.5,
      SourceAccountIndex: 1,
      TargetAccountIndex: 4,
      IsRegularPayment: true,
      InitialPaymentDate: new Date(2026, 5, 1),
      FinalPaymentDate: new Date(2026, 10, 30, 15, 4, 9),
      PaidUntilOption: 1,
      PaymentFrequency: 4,
    }),
    '12.5|1|4|id|true|01/06/2026 00:00:00|1|4|30/11/2026 15:04:09|token',
  ],
  [
    'a new payee without a description',
    'Payments/MakeSinglePaymentSca/SubmitNewPayeeDetails',
    new NewPayeeDetails({
      TransactionId,
      Name: 'A Payee',
      SortCode: '010203',
      AccountNumber: '12345678',
      ReferenceNumber: 'Rent',
    }),
    'id|A Payee||010203|12345678|Rent|token',
  ],
  [
    'a linked account, which has no payee',
    'Payments/MakeSinglePaymentSca/PayeeSelected',
    new PayeeSelectedRequest({ TransactionId, AccountIndex: 1, LinkedPaymentType: 2 }),
    '1|id||2|token',
  ],
  [
    'a payment with another reference',
    'Payments/MakeSinglePaymentSca/SubmitTrustedPayment',
    new PaymentRequest({
      TransactionId,
      AccountIndex: 1,
      LinkedPaymentType: 0,
      Amount: 0.1,
      EditedReference: 'Rent',
      ...once,
    }),
    '1|0|id|0.1||false|0|0||Rent|token',
  ],
  [
    'a payment to a mobile number',
    'Payments/Paym/Confirm',
    new PaymPaymentDetails({ TransactionId, AccountIndex: 1, Amount: 5, Reference: 'Tea' }),
    '5|1|Tea|id|token',
  ],
  [
    'a changed standing order, with its frequency before its end',
    'Payments/PaymentsSca/AmendStandingOrder',
    new AmendStandingOrderRequest({
      TransactionId,
      AccountIndex: 1,
      PaymentId: 'p',
      RegularPaymentDate: new Date(2026, 0, 31),
      RegularPaymentAmount: 20,
      PaymentFrequency: 6,
      PaidUntilOption: 0,
    }),
    'id|1|p|||31/01/2026 00:00:00|20|||6|0|token',
  ],
  [
    'a tap',
    'Payments/TapStash/MakeTapStashTransfer',
    new TapStashTransferDetails({ TransactionId, Amount: 10, IsRoundup: true }),
    '10|id|token',
  ],
]

test.each(cases)('hashes %s, as the service does', (_, path, request, text) => {
  expect(securityHashText(request, 'token')).toBe(text)

  const { run } = findOperation(services.service, path)!
  // Sends the request with the hash of the given text and returns the error as text, or `none`
  // when it goes through. The hash has to be set before the request is serialized. Overwriting it
  // on the shared request is harmless to the next call, as `SecurityHash` is not itself among the
  // hashed fields. The session's `paymentToken` must equal the token given to `securityHashText`
  // above.
  const refusal = (hashed: string) => {
    request.SecurityHash = sha256(hashed)
    try {
      run(readFields(JSON.stringify(request), 'application/json'), sampleMember(), {
        ...sessionOf('service', ''),
        paymentToken: 'token',
      })
    } catch (error) {
      return String(error)
    }
    return 'none'
  }
  // It may know neither payee nor payment: that it finds out afterwards.
  expect(refusal(text)).not.toContain('security hash')
  // One extra character must be refused for its hash, which shows that the check is really reached
  // and that the expectation before it does not pass for lack of one.
  expect(refusal(`${text}!`)).toContain('security hash')
})
