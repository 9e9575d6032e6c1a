/*
 * Plays a phone against the running service and checks that money moves when it should and stays
 * put when it shouldn't. Many tests read the balances, send requests in the order the app would,
 * and read the balances again. `phone.hashed` sends a record under its hash, while `json` and
 * `form` send what they are given. The steps of one journey depend on each other, since later
 * requests often leave out the account or payee that an earlier one named. Account indexes and
 * some figures come from the sample member.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { PayeeSelectedRequest, PaymentRequest } from '#model/payments/payment'
import { TapStashTransferDetails } from '#model/payments/tap-stash'
import { TransferRequest } from '#model/payments/transfer'
import { type Json, TestPhone } from './fixture'
import { steer } from './steering'

/**
 * All tests share this one phone, so they compare with balances read at their start where they
 * can.
 */
const phone = new TestPhone()
beforeEach(() => phone.logIn())

/** By account index. */
async function balances(): Promise<Record<number, number>> {
  // `Data` holds groups with accounts inside, which are flattened into one record. An account that
  // is gone has no key, so looking it up gives undefined.
  const { Data } = await phone.form('Accounts/AccountList/Index', { realtimeBalances: true })
  const accounts = Data.flatMap(({ Accounts }: Json) => Accounts)
  return Object.fromEntries(accounts.map(({ AccountIndex, Balance }: Json) => [AccountIndex, Balance]))
}

/**
 * Called without `phone` in front, so neither may depend on being called as its method.
 */
const { json, form } = phone
const once = { IsRegularPayment: false, PaidUntilOption: 0, PaymentFrequency: 0 }

/**
 * The transaction id is fixed, so sending the same transfer twice counts as a repeat.
 */
const ASKED = { SourceAccountIndex: 0, TargetAccountIndex: 1, TransactionId: 't1', ...once }
/**
 * `changes` comes last and can replace the accounts in `ASKED`.
 */
const transfer = (Amount: number, changes = {}) =>
  phone.hashed('Payments/MakeTransferSca/SubmitTransfer', new TransferRequest({ Amount, ...ASKED, ...changes }))

test('a transfer moves the money once, and only under its own hash', async () => {
  const before = await balances()
  // Sent with `json`, so the wrong hash stays as written. It bears the same transaction id as the
  // transfer after it, which must still go through: a refusal doesn't use the id up.
  const forged = new TransferRequest({ Amount: 1250, ...ASKED, SecurityHash: 'of another amount' })
  const refusal = await json('Payments/MakeTransferSca/SubmitTransfer', forged)
  expect(refusal.Message).toContain('security hash')
  expect(await transfer(12.5)).toMatchObject({ Data: { Result: 1 } })
  expect(await transfer(12.5)).toMatchObject({ Message: expect.stringContaining('before') })
  const after = await balances()
  // 12.5 is exact in binary, so plain equality does here, without the tolerance that 25.02 needs
  // further down.
  expect([after[0], after[1]]).toEqual([before[0]! - 12.5, before[1]! + 12.5])
})

// These go out under a proper hash, so the refusal has to come from the service's own checks.
// Account 2 is the ISA, and 25,000 is above even the whole allowance of 20,000; 3 is the credit
// card, and 99 doesn't exist.
test.each([
  ['more than may go there', 25_000, { TargetAccountIndex: 2 }, 'between 1 and'],
  ['nothing at all', 0, {}, 'between'],
  ['from a credit card', 10, { SourceAccountIndex: 3 }, "can't pay"],
  ["to somebody else's account", 10, { TargetAccountIndex: 99 }, 'Account 99'],
])('a transfer of %s is refused, whatever its hash says', async (_, amount, changes, words) => {
  const before = await balances()
  expect(await transfer(amount, changes)).toMatchObject({ Success: false, Message: expect.stringContaining(words) })
  expect(await balances()).toEqual(before)
})

describe('a payment', () => {
  // `select` and `pay` share the transaction id, which is what ties the choice of payee to the
  // payment. The mandate id `p1` is something else: the id of a payee in the sample.
  const select = (MandateId: string, AccountIndex = 0) => {
    const record = new PayeeSelectedRequest({ AccountIndex, TransactionId: 'p1', MandateId, LinkedPaymentType: 0 })
    return phone.hashed('Payments/MakeSinglePaymentSca/PayeeSelected', record)
  }
  const pay = (Amount: number) => {
    const record = new PaymentRequest({ AccountIndex: 0, LinkedPaymentType: 0, TransactionId: 'p1', Amount, ...once })
    return phone.hashed('Payments/MakeSinglePaymentSca/SubmitTrustedPayment', record)
  }

  // The first attempt has no payee, and the second has one chosen for account 6 while the payment
  // leaves account 0. Only the third choice matches in both transaction and account.
  test('goes to whom the member has chosen under the same transaction, from that account', async () => {
    expect(await pay(20)).toMatchObject({ Message: expect.stringContaining('Nobody was chosen') })
    await select('p1', 6)
    expect(await pay(20)).toMatchObject({ Message: expect.stringContaining('Nobody was chosen') })
    await select('p1')
    expect(await pay(20)).toMatchObject({ Data: { Result: 1 } })
  })

  // The pence go with the expected result: 25.02 gives 2 and 25.09 gives 9, where the plain 20
  // above gives 1. Change them together.
  test.each([
    ['softly rejected', 25.02, 2, 'SoftReject', true],
    ['softly rejected and given up', 25.02, 2, 'SoftReject', false],
    ['doubted as a scam', 25.09, 9, 'AcknowledgeFraudConfirmation', true],
  ])('that is %s waits for the answer', async (_, amount, result, operation, userResponse) => {
    const before = (await balances())[0]!
    await select('p1')
    expect(await pay(amount)).toMatchObject({ Data: { Result: result } })
    // Nothing may leave before the answer, so this must be exactly equal; after it, the amount is
    // gone only if the member said yes.
    expect((await balances())[0]).toBe(before)
    await form(`Payments/MakeSinglePaymentSca/${operation}`, { transactionId: 'p1', userResponse })
    expect((await balances())[0]).toBeCloseTo(userResponse ? before - amount : before, 2)
  })
})

test('a cancelled standing order is gone once the member insists', async () => {
  const names = async () => {
    const { Data } = await form('Payments/PaymentsSca/GetUpcomingPayments', { accountIndex: 0 })
    return Data.RegularPayments.map(({ PaymentId }: Json) => PaymentId)
  }
  // Makes the cancellation answer with 2, so that the test reaches the question that follows.
  steer('', { path: 'Payments/PaymentsSca/CancelRegularPayment', result: 2 })
  const cancelled = await form('Payments/PaymentsSca/CancelRegularPayment', { accountIndex: 0, paymentId: 's2' })
  expect(cancelled.Data.Result).toBe(2)
  expect(await names()).toContain('s2')
  // The request names no payment, so the service has to remember which cancellation is pending.
  await form('Payments/PaymentsSca/SoftRejectCancelRegular', { action: 1 })
  expect(await names()).not.toContain('s2')
})

test('taps are counted down over a login, and empty the round-ups', async () => {
  const roundUps = async () =>
    (await form('Accounts/Statement/GetFullStatement', { AccountIndex: 0 })).Data.RoundupDetails
  const tap = (Amount: number, TransactionId: string, IsRoundup = false) => {
    const record = new TapStashTransferDetails({ Amount, TransactionId, IsRoundup })
    return phone.hashed('Payments/TapStash/MakeTapStashTransfer', record)
  }
  const { Amount } = await roundUps()
  // Without this, round-ups of 0 would let the later check for 0 pass without proving anything.
  expect(Amount).toBeGreaterThan(0)
  // The round-up counts towards the 250 as well. If it were 3.40, that would leave 246.60, then
  // 146.60 and 46.60 after two taps of 100, too little for the third.
  expect((await tap(Amount, 'r', true)).Data.RemainingAmountToSave).toBeCloseTo(250 - Amount, 2)
  expect((await roundUps()).Amount).toBe(0)
  await tap(100, 'a')
  await tap(100, 'b')
  expect(await tap(100, 'c')).toMatchObject({ ErrorCode: 'M089' })
})

test('a higher limit is proved first, and no higher than was granted', async () => {
  const confirm = (requestedCreditLimit: number) =>
    form('Accounts/AmendCreditLimit/ConfirmCreditLimit', { requestedCreditLimit })
  // This is where the card, account 3, is named; the requests after it don't say which account
  // they mean.
  await form('Accounts/AmendCreditLimit/GetIncreaseCreditLimitEligibility', { accountId: 3 })
  const spending = {
    ChildcareSchoolFee: 0,
    LoanRepayment: 0,
    MaintenanceSupport: 0,
    MortageRent: 742,
    ServiceChargeGroundRent: 0,
  }
  const status = { EmploymentStatus: 0, MaritalStatus: 1, ResidentialStatus: 0, NoOfDependants: 1 }
  const income = { IncomeAmount: 52_000, IsIncomeDecreasing: false, AnnualIncomeAfterDecrease: 0 }
  const application = { ...spending, ...status, ...income, RequestedLimit: 6000 }
  const decision = await json('Accounts/AmendCreditLimit/RequestIncreaseInCreditLimit', application)
  expect(decision.Data).toMatchObject({ Status: 2, ApprovedLimit: 5200 })
  // 6000 was asked for and 5200 granted, so the refusal names the lower figure.
  expect(await confirm(6000)).toMatchObject({ Message: expect.stringContaining('5200') })
  const challenged = await confirm(5200)
  // The empty object only asks that a challenge is there, not what is in it.
  expect(challenged).toMatchObject({ Success: false, ScaChallenge: {} })
  // Proving completes the change. The sample card owes 412.18, so the new limit leaves 5200 -
  // 412.18 = 4787.82 to spend.
  expect((await phone.prove(challenged)).Data.AvailableBalance).toBeCloseTo(5200 - 412.18, 2)
})

test('a savings account opened from another one stands among the accounts, and the other can be gone', async () => {
  const before = await balances()
  await form('Products/SavingsProductSca/CheckEligibility', { productType: 'LimitedAccess', productId: 2520 })
  // Account 6 is held jointly and turned down, so the next check names 7, which then funds the new
  // account.
  const joint = await form('Products/SavingsProductSca/CheckJointHolderEligibility', { accountId: 6 })
  expect(joint).toMatchObject({ ErrorCode: 'M110', Data: { AccountHolderName: 'Alex Fenwick' } })
  await form('Products/SavingsProductSca/CheckJointHolderEligibility', { accountId: 7 })
  const application = {
    CloseFundingAccount: true,
    CustomerEmailAddress: 'a@b.example',
    InterestPaidAccount: 0,
    InvestmentAmount: before[7],
    SavingsAmount: 500,
    SavingsIncome: -1,
  }
  const apply = () => json('Products/SavingsProductSca/Apply', application)
  // The first request only warns, and its 2 remaining withdrawals are those in the sample
  // account's statement. Sending the same application again counts as consent.
  expect((await apply()).Data).toMatchObject({
    ErrorMessageCode: 'M304',
    Result: 'SoftReject',
    RemainingWithdrawals: 2,
  })
  expect((await apply()).Data).toMatchObject({ CloseFundingAccountSuccessful: true })
  const after = await balances()
  // The closed account leaves a gap: its index isn't given out again, and the new account gets 9,
  // the next after 0 to 8.
  expect(after[7]).toBeUndefined()
  expect(after[9]).toBe(before[7])
})

test('a payment that another provider asked for is made once the member has agreed', async () => {
  const before = await balances()
  // The consent journey has a root of its own, which its requests and its login have to be given.
  const [root, controller] = ['consent', 'CustomerAuthorisation/ImmediatePaymentAuthorisationSca']
  phone.canary = crypto.randomUUID()
  const link = 'https://pennywise.example/ask/payment'
  const authUrl = await (await fetch(`${phone.address}/desk/redirect?url=${encodeURIComponent(link)}`)).text()
  const token = await form('CustomerAuthorisation/PreAuthorisation/ValidateTokenV2', { authUrl }, root)
  expect(token.Data).toMatchObject({ AuthorisationType: 2, PaymentType: 1, PaymentAmount: 48.5 })
  await phone.logIn(root)
  const [{ AccountList }] = (await form(`${controller}/GetPaymentAuthorisations`, {}, root)).Data
  expect(AccountList.map(({ AccountIndex }: Json) => AccountIndex)).toEqual([0, 6])
  // The choice of account 6 is made here. The agreement below sends -1, yet the money leaves 6.
  expect((await form(`${controller}/CheckAccountMandate`, { selectedAccountIndex: 6 }, root)).Data).toBe(1)
  const agreed = await form(`${controller}/UpdatePaymentAuthorisations`, { selectedAccountIndex: -1 }, root)
  expect(agreed.Data.RedirectionUrl).toBe('https://pennywise.example/back?code=given')
  // A new id and an ordinary login, so that the balances are read outside the consent journey.
  phone.canary = crypto.randomUUID()
  await phone.logIn()
  expect((await balances())[6]).toBeCloseTo(before[6]! - 48.5, 2)
})

test('every special member can log in and see what they have', async () => {
  // The names come from the service, so a new special member is tried as soon as it is listed
  // there.
  const { member } = await (await fetch(`${phone.address}/desk/choices`)).json()
  for (const one of member) {
    await phone.reset(one)
    await phone.logIn()
    // The name is on both sides so that a failure shows whose login broke. Any number of accounts
    // will do.
    expect([one, Object.keys(await balances()).length]).toEqual([one, expect.any(Number)])
    // Goals, transfer settings and cards are asked for as well, since a special member may lack
    // the accounts that these refer to.
    for (const path of [
      'Accounts/SavingsGoal/GetAllSavingsGoal',
      'Payments/PaymentsTransferSettings/GetPaymentsTransferSettings',
    ]) {
      expect(await form(path), one).toMatchObject({ Success: true })
    }
    expect(await form('Accounts/CardManagementSca/GetCards', { debitCardListOnly: false }), one).toMatchObject({
      Success: true,
    })
  }
})
