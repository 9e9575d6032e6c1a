/*
 * Plays the text alerts screen as a member would use it: taps and typing go by the visible words,
 * and the checks look at what was shown, what happened and what was sent. `open` answers both
 * calls with success and waits until the accounts are there. Tests about failures set up their own
 * `service` and change an entry halfway, so that the next call gets another answer. Saving is
 * asynchronous, so each test that saves waits for its result before it counts requests.
 */
import { beforeEach, expect, test } from 'vitest'
import { CMS } from '#framework/cms'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import { enter, steps, tap, type } from '#shell/fixture'
import { answer, playSettings, words } from './settings-fixture'
import { TextAlertsController } from './text-alerts-controller'

const GET = 'Customer/ViewAndMaintainNotifications/GetTextAlerts'
const SET = 'Customer/ViewAndMaintainNotifications/SetTextAlerts'

/**
 * The internal number differs from the shown one, so that a test can tell which of them is sent as
 * `AccountNo`. By default all alerts are off and their values are null; `more` overrides single
 * fields.
 */
const account = (name: string, more: object = {}) => ({
  AccountNo: `${name}-internal`,
  DisplayAccountName: name,
  DisplayAccountNumber: `${name}-number`,
  LowBalanceAlertSubscribed: false,
  LowBalanceAlertValue: null,
  HighBalanceAlertSubscribed: false,
  HighBalanceAlertValue: null,
  StatementAlertSubscribed: false,
  StatementAlertFrequency: null,
  StatementAlertOffset: null,
  ...more,
})

async function open(...Notifications: object[]) {
  const service = { [GET]: answer({ MobileNumber: '07700 900123', Notifications }), [SET]: answer({}) }
  const phone = await playSettings({ service, answers: { 'Dialogs.alert': null } })
  enter(TextAlertsController, 'notifications/settings')
  // Waiting for the first label means that the list is filled, so tests can tap right after
  // `open`.
  await expect.poll(words).toContain('When my balance')
  return phone
}

beforeEach(() => {
  Feature.setFeatures([{ Name: 'Settings', On: true }])
  // The first two texts together are the label of the link, which is tapped as "Our terms" below.
  const texts = { BACT0200: 'Our', BACT0201: 'terms', BACT0202: 'Terms', BACT0203: 'They are free.' }
  Object.assign(CMS, { ...texts, BAMSG0038: 'Fill this in', BAMSG0039: 'Too long', BAMSG0270: 'Has to be higher' })
  Object.assign(CMS, { BAMSG0276: 'Whole pounds', BAMSG0384: 'An amount' })
})

const LOW = 'When my balance drops below'
const HIGH = 'When my balance goes above'
const MINI = 'Send me a mini statement'

test('what belongs to an alert that is off counts for nothing', async () => {
  const { happened, sent } = await open(account('A', { LowBalanceAlertValue: 50 }))
  tap(LOW)
  type(LOW, '70')
  tap(LOW)
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  // The amount went from 50 to 70, but the alert is off before and after, so both sides compare as
  // false. The member still reads that it is saved, without a request.
  expect(sent(SET)).toEqual([])
})

test('after an answer that got lost, what looks unchanged is sent as well', async () => {
  const service: Record<string, object | number> = { [GET]: answer({ Notifications: [account('A')] }), [SET]: 500 }
  const { happened, sent } = await playSettings({ service: service as never, answers: { 'Dialogs.confirm': 1 } })
  enter(TextAlertsController, 'notifications/settings')
  await expect.poll(words).toContain('When my balance')
  tap(MINI)
  tap('Save')
  await expect.poll(() => happened).toContain('Dialogs.confirm')
  service[SET] = answer({})
  // This second tap switches the statement off again, as it was loaded. The service may have kept
  // the first change all the same, so a comparison with the loaded state alone would wrongly skip
  // the request.
  tap(MINI)
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  expect(sent(SET)).toHaveLength(2)
})

test('a change sends every account, with a day of the month that begins anew', async () => {
  // Day 7 of a week is index 6 in the list, a Sunday. Going over to monthly starts again at index
  // 0, which is sent as 1; without that the 7th of the month would be left over.
  const weekly = { StatementAlertSubscribed: true, StatementAlertFrequency: 0, StatementAlertOffset: 7 }
  const { happened, sent, reports } = await open(account('A', weekly), account('B'))
  expect(words()).toContain('Send it to me every Sunday')
  tap('Monthly')
  await expect.poll(words).toContain('Send it to me on the 1st of each month')
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  expect(sent(SET)).toMatchObject([
    {
      Notifications: [
        { AccountNo: 'A-number', StatementAlertFrequency: 1, StatementAlertOffset: 1 },
        { AccountNo: 'B-number', StatementAlertSubscribed: false },
      ],
    },
  ])
  expect(Object.keys(reports[0] as object).at(-1)).toBe('tpx.qmx_user.qmx_setting_state_activity_5')
})

// The last column is the message expected, or null where the save goes through. Equal limits pass,
// as do negative ones, while 99 above 100 is refused. In the row with ten digits the other field
// is empty too, but only the message about the length is looked for.
test.each<[low: string, high: string, said: string | null]>([
  ['', '10', 'Fill this in'],
  ['1.50', '10', 'Whole pounds'],
  ['1234567890', '', 'Too long'],
  ['100', '99', 'Has to be higher'],
  ['100', '100', null],
  ['-50', '-20', null],
])('alerts below %s and above %s: %s', async (low, high, said) => {
  const { happened, sent } = await open(account('A'))
  tap(LOW)
  type(LOW, low)
  tap(HIGH)
  type(HIGH, high)
  tap('Save')
  if (said) await expect.poll(words).toContain(said)
  else await expect.poll(() => happened).toContain('Saved!')
  expect(sent(SET)).toHaveLength(said ? 0 : 1)
})

test('whoever reads the terms finds their changes as they were', async () => {
  const { happened } = await open(account('A'))
  tap(MINI)
  tap('Our terms')
  await expect.poll(words).toContain('They are free.')
  Navigation.redirectTo('notifications/settings')
  // The account came without a frequency or a day. Both are read as 0, which shows as weekly on a
  // Monday.
  await expect.poll(words).toContain('Send it to me every Monday')
  // A second request would have replaced the statement that was just switched on.
  expect(happened.filter((one) => one === GET)).toHaveLength(1)
})

test('what did not come is asked for again, and nothing is saved meanwhile', async () => {
  const service: Record<string, object | number> = { [GET]: 500 }
  const { happened } = await playSettings({ service: service as never, answers: { 'Dialogs.confirm': 1 } })
  enter(TextAlertsController, 'notifications/settings')
  await expect.poll(words).toContain("We can't show your settings")
  // Neither `accounts` nor `known` has been filled at this point, so saving ends before anything
  // is built or sent.
  tap('Save')
  service[GET] = answer({ MobileNumber: '07700 900123', Notifications: [account('A')] })
  tap('Try again')
  await expect.poll(words).toContain('When my balance')
  expect(words()).not.toContain("We can't")
  expect(happened).not.toContain('Saved!')
})

test('whoever has no account for alerts reads that in their place', async () => {
  CMS.BAMSG0168 = 'No account for alerts'
  // The refusal carries one of the codes that the controller hands to `tellHere`, and its text
  // appears within the screen.
  const { happened } = await playSettings({ service: { [GET]: { Success: false, ErrorCode: 'M242' } } })
  enter(TextAlertsController, 'notifications/settings')
  await expect.poll(words).toContain('No account for alerts')
  expect(steps(happened)).toEqual([GET])
})

test('days are counted as one says them', async () => {
  // 11 and 13 take "th" although they end in 1 and 3, whereas 21 and 31 follow their last digit.
  // Keys of an object are strings, hence the `Number` below.
  for (const [day, written] of Object.entries({ 2: '2nd', 3: '3rd', 11: '11th', 13: '13th', 21: '21st', 31: '31st' })) {
    const monthly = { StatementAlertFrequency: 1, StatementAlertOffset: Number(day) }
    await open(account('A', { StatementAlertSubscribed: true, ...monthly }))
    expect(words()).toContain(`Send it to me on the ${written} of each month`)
  }
})
