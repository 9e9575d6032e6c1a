/*
 * Plays the payments journey from route to screen against a simulated phone and service, and
 * checks the words on view and the calls made. Each test opens a route with the usual answers,
 * some of them replaced, then taps and types as a member would. The variables service, happened
 * and kept are shared: open sets the first two anew, and beforeEach empties the third. Screens
 * fill asynchronously, so the tests poll for a text before they act on it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { PhoneStorage } from '#phone/storage'
import { type Circumstances, enter, playPhone, steps, tap, type } from '#shell/fixture'
import { UpcomingController } from './upcoming-controller'

const ACCOUNTS = 'Accounts/AccountList/Index'
const api = (operation: string) => `Payments/PaymentsSca/${operation}`
const answer = (Data: unknown) => ({ Success: true, Data })
const result = (Result: number, Message = '') => answer({ Result, Message })

/**
 * The index is also the last digit of the number: index 1 gives 07-41-16/41207731, whose last four
 * digits, 7731, matter in the tests of kept cancellations.
 */
const account = (AccountIndex: number, AccountDescription: string, opened: number, more = {}) => ({
  AccountIndex,
  AccountDescription,
  AccountNumber: `07-41-16/4120773${AccountIndex}`,
  AccountOpenedDate: `${opened}-01-01T00:00:00`,
  AccountNotServiceable: false,
  ...more,
})
const accounts = (...Accounts: object[]) => answer([{ AccountGroupType: 'CurrentAccount', Accounts }])

/**
 * The name contains markup on purpose: the tests expect to read it letter for letter on the
 * screen.
 */
const single = { PaymentId: 'S1', PaymentType: 'Single', Name: 'Ann <b>', Amount: 1234, Date: '2030-05-31T00:00:00' }
const order = {
  PaymentId: 'R1',
  PaymentType: 'Regular',
  Name: 'Ben',
  Reference: 'CHOIR',
  NextPaymentAmount: 25,
  NextPaymentDate: '2030-06-01T00:00:00',
  NextPaymentSkipped: true,
}
const debit = { PaymentId: 'D1', PaymentType: 'DirectDebit', Name: 'Gas', OriginatorId: '940618' }

/**
 * The second account is the one opened first, so a test can tell the oldest account from the first
 * in the list.
 */
const usual = {
  [ACCOUNTS]: accounts(account(0, 'Newer', 2020), account(1, 'Older', 2010)),
  [api('GetUpcomingPayments')]: answer({
    SinglePayments: [single],
    RegularPayments: [order],
    DirectDebits: [debit, { ...debit, PaymentId: 'D2', Name: 'Water' }],
  }),
  [api('GetSinglePaymentDetails')]: answer(single),
  [api('GetDirectDebitDetails')]: answer(debit),
}

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const words = () => (display.currentView?.element.innerText ?? '').replace(/\s+/g, ' ')
let service: NonNullable<Circumstances['service']>
let happened: string[]

async function open(route: string, more: typeof service = {}): Promise<void> {
  // A fresh object for each opening, so a test can replace an answer midway through service
  // without changing the usual ones.
  service = { ...usual, ...more }
  Feature.setFeatures([{ Name: 'ManagePayment', On: true }])
  // The answer 2 to the confirm dialog is the one with which a cancellation goes ahead.
  happened = await playPhone({ state: 'AccountsSeen', service, answers: { 'Dialogs.confirm': 2 } })
  enter(UpcomingController, route)
}

/** What the phone keeps of cancellations. */
let kept: Record<string, Record<string, true>>

beforeEach(() => {
  CMS.BAMSG0625 = 'None at present'
  kept = {}
  // Reading gives a copy of the outer object, so accounts added to it reach kept only through the
  // setter.
  vi.spyOn(PhoneStorage, 'getDirectDebitCancellationRequests').mockImplementation(async () => ({ ...kept }))
  vi.spyOn(PhoneStorage, 'setDirectDebitCancellationRequests').mockImplementation(async (all) => {
    kept = all
  })
})

// Without an index, or with one that no account has, the account opened first is listed, here the
// one from 2010.
test.each([
  ['viewpayments', 'Older'],
  ['viewpayments/0', 'Newer'],
  ['viewpayments/7', 'Older'],
])('%s lists what is due to leave "%s"', async (route, name) => {
  await open(route)
  await expect.poll(words).toContain('Ben SKIPPED')
  expect(words()).toContain(`Show payments for ${name}`)
})

test('a search looks through payments of every kind, as they are written', async () => {
  await open('viewpayments')
  await expect.poll(words).toContain('Ann <b>')
  type('Search payments', '1,234')
  expect(words()).toContain('1 payments found Ann <b> £1,234.00')
  // Matches the order's date, 1 June 2030, in its written form; the single payment falls in May.
  type('Search payments', '06/2030')
  expect(words()).toContain('Ben STANDING ORDER')
  type('Search payments', '1234')
  expect(words()).toContain("No payments matching '1234' were found")
})

// The restricted account is the one listed by default. The other could be served, yet no payments
// are requested at all.
test('while one account is restricted, none is listed; without any the member is told', async () => {
  const restricted = account(1, 'Older', 2010, { AccountNotServiceable: true })
  await open('viewpayments', { [ACCOUNTS]: accounts(account(0, 'Newer', 2020), restricted) })
  await expect.poll(words).toContain('None at present')
  // Checked only after the text has appeared, since a missing call proves nothing while the screen
  // is still loading.
  expect(happened).not.toContain(api('GetUpcomingPayments'))
  await open('viewpayments', { [ACCOUNTS]: accounts() })
  await expect.poll(() => happened).toContain('Dialogs.alert')
})

test('after Back, the payments stay while they are asked for again, but not under the name of another account', async () => {
  await open('viewpayments')
  await expect.poll(words).toContain('Ann <b>')
  tap('Ann <b>')
  await expect.poll(words).toContain('Single payment to Ann <b>')
  // From here on the service fails, so any payments still on view must come from the first load.
  service[api('GetUpcomingPayments')] = 500
  Navigation.back()
  // Looks at the last step because the first load has already left the same call in the record;
  // merely finding it there would prove nothing.
  await expect.poll(() => steps(happened).at(-1)).toBe(api('GetUpcomingPayments'))
  await expect.poll(words).toContain('Show payments for Older')
  expect(words()).toContain('Ann <b>')
  Navigation.redirectTo('viewpayments/0')
  await expect.poll(words).toContain("Show payments for Newer We can't show your payments right now")
})

test('what is cancelled is the payment on view, though the next one was asked for and did not come', async () => {
  await open('viewpayments', {
    [api('GetDirectDebitDetails')]: 500,
    [api('CancelSinglePayment')]: result(2, 'Are you sure?'),
    [api('SoftRejectCancelRegular')]: result(3, 'Too late.'),
  })
  await expect.poll(words).toContain('Ann <b>')
  tap('Ann <b>')
  await expect.poll(words).toContain('Single payment to Ann <b>')
  Navigation.redirectTo('paymentdetails/directdebit/D1')
  // Waits until the details of D1 have been requested, so that the tap comes while the route is
  // for D1 but the screen still shows S1.
  await expect.poll(() => happened).toContain(api('GetDirectDebitDetails'))
  tap('Cancel this payment')
  await expect.poll(words).toContain('Are you sure?')
  tap('I want to continue')
  await expect.poll(words).toContain('Too late.')
  tap('View my accounts')
  // Result 2 leads to a question, and going on makes the second call. Its result 3 turns the
  // cancellation down, so the last step is the account list.
  expect(steps(happened).slice(-3)).toEqual([
    api('CancelSinglePayment'),
    api('SoftRejectCancelRegular'),
    '> accountlist',
  ])
})

// Cancellations kept under the short key 7731 fit any account whose number ends so. In the first
// case only the older account does, so D9, which is not listed, is dropped. In the second the
// other account ends in 7731 too, so D9 stays under the short key.
test.each([
  ['are forgotten', '07-41-16/41207730', undefined],
  ['stay where they may be those of another account', '07-41-16/99997731', { D9: true }],
])('of the cancellations that an older version has kept, those not listed %s', async (_, AccountNumber, left) => {
  kept = { 7731: { D2: true, D9: true } }
  const service = { [ACCOUNTS]: accounts(account(0, 'Newer', 2020, { AccountNumber }), account(1, 'Older', 2010)) }
  await open('viewpayments', service)
  await expect.poll(words).toContain('Water CANCELLING')
  // D2 is listed, so it moves to the full account number in both cases. An undefined left spreads
  // to nothing, and the short key must then be gone.
  expect(kept).toEqual({ '07-41-16/41207731': { D2: true }, ...(left && { 7731: left }) })
})

test('a cancelled direct debit says so for as long as it is listed, on its own account only', async () => {
  kept = { '07-41-16/41207731': { D2: true, D9: true } }
  await open('viewpayments', { [api('CancelDirectDebit')]: result(1) })
  await expect.poll(words).toContain('Water CANCELLING')
  tap('Gas')
  await expect.poll(words).toContain('Direct debit to Gas')
  tap('Cancel this Direct Debit')
  await expect.poll(words).toContain('Your Direct Debit is being cancelled')
  // Needs no polling, as the note is written before the success message is shown. D9 went when the
  // list was loaded, because it was not in it.
  expect(kept['07-41-16/41207731']).toEqual({ D1: true, D2: true })

  // Only D1 is listed now, so the reload has to drop D2 from what is kept.
  service[api('GetUpcomingPayments')] = answer({ SinglePayments: [], RegularPayments: [], DirectDebits: [debit] })
  tap('View & Cancel Payments')
  await expect.poll(words).toContain('Gas CANCELLING')
  expect(kept['07-41-16/41207731']).toEqual({ D1: true })
  tap('Gas')
  await expect.poll(words).toContain("You've asked us to cancel this Direct Debit.")
  expect(words()).not.toContain('Cancel this Direct Debit')
})
