/*
 * Plays the amending of a standing order on a simulated phone with canned answers from the
 * service. The shared helper sets up content and features, then taps from the list of payments to
 * the amend button, and each test waits for what comes next before it acts. What the phone and
 * service were asked for is collected in one list that keeps growing, so tests can poll it for a
 * step still to come.
 */
import { expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { qmPlugins } from '#phone/plugins'
import { enter, playPhone, steps, tap, type } from '#shell/fixture'
import { PaymentLimitsController } from '../payment-limits-controller'
import { UpcomingController } from './upcoming-controller'

/**
 * The envelope in which the service wraps what it answers.
 */
const answer = (Data: unknown) => ({ Success: true, Data })
/**
 * Local midnight, so that it equals a date sent without a time. Days past the end of a month roll
 * over into the next.
 */
const day = (inDays: number) => {
  const date = new Date()
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + inDays)
}
/**
 * The Swedish locale writes year, month and day with hyphens, as in 2030-01-31T00:00:00. Without a
 * zone, that is read as local time.
 */
const wire = (date: Date) => `${date.toLocaleDateString('sv')}T00:00:00`
const hashed = (date: Date) => `${date.toLocaleDateString('en-GB')} 00:00:00`

/** Begun long ago with a first payment of nothing, and still running for a month. */
const order = {
  PaymentId: 'R1',
  PaymentType: 'Regular',
  Name: 'Ben',
  InitialPaymentAmount: 0,
  InitialPaymentDate: '2020-01-01T00:00:00',
  RegularPaymentAmount: 25,
  RegularPaymentDate: wire(day(7)),
  PaymentFrequency: 4,
  FinalPaymentAmount: 10.5,
  FinalPaymentDate: wire(day(35)),
}

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const words = () => (display.currentView?.element.innerText ?? '').replace(/\s+/g, ' ')

/**
 * `more` changes the order's details but not its line in the list, and `on` decides whether limits
 * are explained. It returns right after the last tap, so the form may not be there yet.
 */
async function amend(more: object = {}, on = true) {
  CMS.BACT0391 = 'All is right'
  Feature.setFeatures([
    { Name: 'ManagePayment', On: true },
    { Name: 'RiskBasedPayments', On: on },
  ])
  const happened = await playPhone({
    state: 'AccountsSeen',
    service: {
      'Accounts/AccountList/Index': answer([
        {
          AccountGroupType: 'CurrentAccount',
          Accounts: [{ AccountIndex: 3, AccountDescription: 'Everyday', AccountNumber: '07-41-16/41207733' }],
        },
      ]),
      'Payments/PaymentsSca/GetUpcomingPayments': answer({
        RegularPayments: [order],
        SinglePayments: [],
        DirectDebits: [],
      }),
      'Payments/PaymentsSca/GetRegularPaymentDetails': answer({ ...order, ...more }),
      'Payments/PaymentsTransferSettings/GetPaymentsTransferSettings': answer([
        { SourceAccountIndex: 3, SourcePaymentRange: { Minimum: 1, Maximum: 100 } },
      ]),
      'Payments/PaymentsSca/AmendStandingOrder': answer({ Result: 1 }),
    },
    answers: { 'Security.generateRandomID': 'T1' },
  })
  enter(UpcomingController, 'viewpayments', [PaymentLimitsController])
  await expect.poll(words).toContain('Ben')
  tap('Ben')
  await expect.poll(words).toContain('Standing order to Ben')
  tap('Amend this standing order')
  return happened
}

/** Opens the line of the next amount, and confirms what is typed into it. */
function changeNext(from: string, to: string): void {
  // `from` is the amount as shown, with its pound sign, since the line is found by its text.
  tap(from)
  type('Next payment amount', to)
  tap('OK')
}

// Each row ends with the parts of the hash that the ending decides: final date, final amount,
// frequency and option. Until further notice, the date and amount are sent empty although the form
// began with both.
test.each([
  ['as it stands', () => {}, [hashed(day(35)), '10.5', 4, 1]],
  ['until further notice', () => tap('Further notice'), ['', '', 4, 0]],
])('an order is sent %s, under a hash of what the screen shows', async (_, change, end) => {
  const happened = await amend()
  const hash = vi.spyOn(qmPlugins.security, 'generateHash').mockResolvedValue('#')
  await expect.poll(words).toContain('Next payment date')
  // The change comes before the tick, because a confirmation lasts only until an answer changes
  // and the save button needs it.
  change()
  tap('All is right')
  tap('Save changes')
  await expect.poll(() => happened).toContain('Payments/PaymentsSca/AmendStandingOrder')
  // The first payment of 2020 is still part of the hash though the form no longer asks for it. The
  // empty last part makes the text end with a bar.
  const parts = ['T1', 3, 'R1', '01/01/2020 00:00:00', 0, hashed(day(7)), 25, ...end, '']
  expect(hash).toHaveBeenCalledExactlyOnceWith(parts.join('|'))
})

test('an amount that is raised above the limit is explained, and stands there on the way back', async () => {
  const happened = await amend()
  await expect.poll(words).toContain('Next payment date')
  // The limit is 100, so this is the smallest raise that breaks it.
  changeNext('£25.00', '100.01')
  await expect.poll(words).toContain('You can pay up to £100 in one go')
  // The limit of £100 stands in the route in pence.
  expect(steps(happened).at(-1)).toBe('> managepayment/rbp/defaultExceeded/10000')
  await expect.poll(() => Navigation.canGoBack).toBe(true)
  tap('Back to previous page')
  await expect.poll(words).toContain('£100.01')
})

test('while limits are not explained, an amount above them may stay but not rise', async () => {
  const happened = await amend({ RegularPaymentAmount: 120 }, false)
  await expect.poll(words).toContain('Next payment date')
  // The order's own 120 lies above the limit of 100 and becomes the most that is allowed, so 120
  // passes and 120.01 brings an alert.
  changeNext('£120.00', '120')
  expect(words()).toContain('£120.00')
  changeNext('£120.00', '120.01')
  await expect.poll(() => happened).toContain('Dialogs.alert')
})

test('an order to a payee who is blocked can not be changed', async () => {
  await amend({ LimitAndReason: { Limit: 0, Reason: 1000002 } })
  await expect.poll(words).toContain("You can't amend this standing order in the app today")
})
