/*
 * Checks what an order makes of a member's entries: the request that goes out, the receipt that is
 * kept and the sentence shown before the button. The cases lay a few entries over a form in which
 * only the amount is filled in, and pass them with terms for an account, a payee or the nominated
 * account. Requests and receipts are compared only in the fields that a case names, the sentences
 * in full.
 */
import { expect, test } from 'vitest'
import { CMS } from '#framework/cms'
import type { AccountModel } from '#model/accounts/account'
import { LinkedPaymentType, PayeeType } from '#model/enums/payments'
import { type Entries, orderOf, whatHappens } from './order'
import type { Terms } from './terms'

/**
 * Local midnight, that many days from now. setHours rolls hours outside a day over into the date,
 * so day(4) asks for hour 96 and day(-1) for hour -24, which is yesterday.
 */
const day = (offset: number) => new Date(new Date().setHours(24 * offset, 0, 0, 0))

const from = { AccountIndex: 3, AccountDescription: 'Everyday', AccountNumber: '07-41-16 / 41207733' } as AccountModel
const rainyDay = { AccountIndex: 7, AccountDescription: 'Rainy day', AccountNumber: '07-41-16 / 62019485' }
const tamsin = { Name: 'Tamsin Reed', SortCode: '40-22-08', AccountNumber: '51180926', ReferenceNumber: 'ALEX F' }

const toAccount = { kind: PayeeType.QuillmarshAccount, from, name: 'Rainy day', account: rainyDay } as Terms
const toPayee = { kind: PayeeType.ExistingPayee, from, name: 'Tamsin Reed', payee: tamsin, linkedType: 0 } as Terms
const toNominated = {
  ...toPayee,
  kind: PayeeType.NominatedAccount,
  name: 'Your nominated account',
  linkedType: LinkedPaymentType.Nominated,
} as Terms

const nothing: Entries = {
  amount: 25.5,
  reference: null,
  repeats: null,
  date: null,
  firstDate: null,
  every: null,
  ends: null,
  lastDate: null,
}
/**
 * Position 2 among the frequencies is sent as 0 and reads "Month" on the receipt, while position 1
 * is sent as 5. Sending the position itself would fail these cases.
 */
const monthly = { repeats: true, firstDate: day(1), every: 2, ends: 0 }

test.each<[string, Terms, Partial<Entries>, sent: object]>([
  [
    'a transfer has neither days nor a rhythm',
    toAccount,
    { repeats: false },
    { TargetAccountIndex: 7, IsRegularPayment: false, InitialPaymentDate: null, FinalPaymentDate: null },
  ],
  [
    'an order until further notice has no end, whatever day was chosen before',
    toAccount,
    { ...monthly, lastDate: day(90) },
    { InitialPaymentDate: day(1), PaidUntilOption: 0, PaymentFrequency: 0, FinalPaymentDate: null },
  ],
  [
    'an order with an end',
    toPayee,
    { ...monthly, every: 1, ends: 1, lastDate: day(90) },
    { DateToBePaid: day(1), PaidUntilOption: 1, PaymentFrequency: 5, FinalPaymentDate: day(90) },
  ],
  ['a payment of today has no date', toPayee, { date: day(0) }, { DateToBePaid: null }],
  ['nor has one whose form was opened before midnight', toPayee, { date: day(-1) }, { DateToBePaid: null }],
  ['a payment of another day', toPayee, { date: day(4) }, { DateToBePaid: day(4) }],
  ['a reference for once', toPayee, { reference: 'GIFT' }, { EditedReference: 'GIFT' }],
  [
    "the payee's own reference is no change",
    { ...toPayee, reference: 'ALEX F' },
    { reference: 'ALEX F' },
    { EditedReference: '' },
  ],
  ['the nominated account', toNominated, {}, { LinkedPaymentType: 2, DateToBePaid: null }],
])('%s', (_, terms, entries, sent) => {
  const { request } = orderOf('t1', terms, { ...nothing, ...entries })
  expect(request.data).toMatchObject({ ...sent, Amount: 25.5, TransactionId: 't1' })
})

test('the receipt says what was sent', () => {
  Object.assign(CMS, { BACT0256: 'Paid', BACT0718: 'Set up' })
  // A last day is entered, but monthly sets ends to 0, so the receipt has to say further notice.
  // Its date stays null because that field belongs to single payments.
  const { receipt } = orderOf('t1', toPayee, { ...nothing, ...monthly, reference: 'GIFT', lastDate: day(90) })
  expect(receipt).toMatchObject({
    fromName: 'Everyday',
    toName: 'Tamsin Reed',
    toNumber: '40-22-08 / 51180926',
    amount: 25.5,
    date: null,
    reference: 'GIFT',
    regPayFrequency: 'Month',
    paidUntil: 'Further notice',
  })
  expect(String(receipt.message)).toBe('Set up')
})

test('somebody without a name is paid, and known by their account', () => {
  // An empty name drops the " to ..." from the sentence, and the payee's missing Name has to reach
  // the receipt as null, not undefined.
  const nameless = { ...toPayee, name: '', payee: { ...tamsin, Name: null as never } }
  const { receipt } = orderOf('t1', nameless, nothing)
  expect(receipt).toMatchObject({ toName: null, toNumber: '40-22-08 / 51180926' })
  expect(whatHappens(nameless, nothing)).toBe("We'll send £25.50 today.")
})

// The nominated account loses its capital within the sentence. The days in 2050 are far enough off
// to be written out and not to turn into today or tomorrow.
test.each<[Terms, Partial<Entries>, string]>([
  [toAccount, {}, "We'll move £25.50 to Rainy day today."],
  [toNominated, {}, "We'll move £25.50 to your nominated account today."],
  [toPayee, { date: day(1) }, "We'll send £25.50 to Tamsin Reed tomorrow."],
  [toPayee, monthly, "We'll send £25.50 to Tamsin Reed every month, from tomorrow."],
  [
    toPayee,
    { ...monthly, firstDate: new Date(2050, 0, 4), ends: 1, lastDate: new Date(2050, 5, 30) },
    "We'll send £25.50 to Tamsin Reed every month, from 4 January 2050 until 30 June 2050.",
  ],
])('the last sentence before the button: %#', (terms, entries, sentence) => {
  expect(whatHappens(terms, { ...nothing, ...entries })).toBe(sentence)
})
