/*
 * Plays whole journeys through the Tap Stash controllers on a simulated phone with a scripted
 * service. A test sets the answers, enters a route, taps what a member would tap, and then checks
 * the words on view and the record of calls and steps. Since answers arrive asynchronously, tests
 * poll for a text before they tap what comes with it. The first part covers saving with a tap, the
 * second the settings.
 */
import { expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { qmPlugins } from '#phone/plugins'
import { type Circumstances, enter, playPhone, type StateName, steps, tap, type } from '#shell/fixture'
import { SettingsController } from './settings-controller'
import { TapStashController } from './tap-stash-controller'

const api = (operation: string) => `Payments/TapStash/${operation}`
const TRANSFER = api('MakeTapStashTransfer')
const answer = (Data: unknown) => ({ Success: true, Data })
/**
 * The service has answered here, but with an error code. Tests for a lost answer give a bare 500
 * or 503 instead.
 */
const refused = (ErrorCode: string) => ({ Success: false, ErrorCode })
/**
 * Result 1 is a success, 2 an objection that the member may overrule and 3 a final refusal.
 */
const result = (Result: number, Message = '') => answer({ PaymentResult: { Result, Message }, PayeeName: 'Rainy day' })

const account = (AccountIndex: number, AccountDescription: string) => ({
  AccountIndex,
  AccountDescription,
  AccountNumber: '07-41-16/41207733',
  AccountGroupType: 'CurrentAccount',
  Balance: 100,
  AvailableBalance: 100,
})
/**
 * TapStashOptIn false means that Tap Stash is on. The target's name contains markup on purpose: it
 * can be read as "<b>" on the screen only if it was escaped.
 */
const settings = {
  TapStashOptIn: false,
  SourceAccountData: account(0, 'Everyday'),
  TargetAccountData: { ...account(1, 'Rainy <b>'), IsSavingsGoalEligible: true },
  SourceAccountIndexes: [0],
  SourceAccountIndex: 0,
  TargetAccountIndexesAndMessages: [{ AccountIndex: 1, PreConfirmationMessage: 'Mind the tax' }],
  TargetAccountIndex: 1,
  MinimumSaverAmount: 1,
  MaximumSaverAmount: 100,
  TransferAmounts: [5, 10, 20],
  TotalSessionTransferAmount: 250,
  RemainingAmountToSave: 40,
}

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const words = () => (display.currentView?.element.innerText ?? '').replace(/\s+/g, ' ')

/**
 * Answers given by a test replace the usual ones, because they are spread last. Passing the same
 * stored object to two calls lets the second phone remember what the first one kept.
 */
async function play(
  service: Circumstances['service'] = {},
  state: StateName = 'LoggedInWithGuid',
  stored?: Circumstances['stored'],
) {
  Feature.setFeatures([{ Name: 'TapStash', On: true }])
  return playPhone({
    state,
    stored,
    service: {
      'Accounts/AccountList/Index': answer([
        { AccountGroupType: 'CurrentAccount', Accounts: [account(0, 'Everyday'), account(1, 'Rainy day')] },
      ]),
      'Accounts/SavingsGoal/GetAllSavingsGoal': answer([]),
      [api('GetTapStashSettingsForTransfer')]: answer(settings),
      [api('GetTapStashSettingsForEdit')]: answer(settings),
      [api('SetTapStashSettings')]: answer(null),
      ...service,
    },
    answers: { 'Security.generateRandomID': 'T1', 'Security.generateHash': '#', 'Dialogs.confirm': 2 },
  })
}

/**
 * Gives the label of the checked choice, or null when none is checked.
 */
const chosen = () =>
  display.currentView!.element.querySelector('.ccl-input-selector:has(:checked)')?.textContent.trim() ?? null
/**
 * An empty string means that the field is there but blank, undefined that the screen has no such
 * field.
 */
const typed = () => display.currentView!.element.querySelector<HTMLInputElement>('input:not([type=radio])')?.value

// The usual amounts are 5, 10 and 20, the limits 1 and 100. A valid amount, even an unusual one
// like 100, goes straight to the confirmation, while 12.345 and 101 land in the field for another
// amount. An index keeps the choice open and wins over the amount, so index=1 with amount=50 picks
// £10.00. Index 3, one past the last, stands for Other, and 9 for nothing.
test.each([
  ['', 'Save it!', null, ''],
  ['?amount=10', "You're about to transfer £10.00", null, undefined],
  ['?amount=100', "You're about to transfer £100.00", null, undefined],
  ['?amount=12.345', 'Save it!', 'Other', '12.345'],
  ['?amount=101', 'Save it!', 'Other', '101'],
  ['?index=1&amount=50', 'Save it!', '£10.00', ''],
  ['?index=3', 'Save it!', 'Other', ''],
  ['?index=9', 'Save it!', null, ''],
])('tapstash%s asks with "%s", %s being chosen', async (query, asks, choice, other) => {
  await play()
  enter(TapStashController, `tapstash${query}`)
  await expect.poll(words).toContain(asks)
  expect(chosen()).toBe(choice)
  expect(typed()).toBe(other)
})

test('two quick taps save once, and what the screen showed at the first', async () => {
  const happened = await play({ [TRANSFER]: result(1) })
  const hash = vi.spyOn(qmPlugins.security, 'generateHash')
  enter(TapStashController, 'tapstash')
  await expect.poll(words).toContain('Save it!')
  tap('Other')
  type('Enter amount', '10.50')
  tap('Save it!')
  tap('Save it!')
  // Comes after the tap on save, which has already read its amount, so this choice must not change
  // what is sent.
  tap('£20.00')
  await expect.poll(() => document.body.textContent).toContain("You've just saved £10.50 to your Rainy day account")
  // The typed 10.50 is signed as the number 10.5, together with the random id T1. A single call
  // shows that the second tap began no saving of its own.
  expect(hash.mock.calls).toEqual([['10.5|T1|']])
  expect(happened.filter((one) => one === TRANSFER)).toHaveLength(1)
  tap('Thanks!')
  // Without a login, closing the confirmation enters the route again, ready for another saving.
  await expect.poll(() => steps(happened)).toContain('> tapstash')
})

test('an amount that was chosen elsewhere can still be left alone', async () => {
  const happened = await play()
  enter(TapStashController, 'tapstash?amount=5')
  await expect.poll(words).toContain("You're about to transfer £5.00")
  tap('Cancel')
  expect(steps(happened).at(-1)).toBe('> showLogIn')
  expect(happened).not.toContain(TRANSFER)
})

// Overruling sends a second call, whose answer is handled like that of the first. So a 2 followed
// by a 3 leads from the objection to the refusal.
test('an objection can be overruled, until the society refuses', async () => {
  const happened = await play({ [TRANSFER]: result(2, 'Really?'), [api('SoftReject')]: result(3, 'No.') })
  enter(TapStashController, 'tapstash?amount=5')
  await expect.poll(words).toContain('To Rainy <b> 07-41-16/41207733')
  tap('Continue')
  await expect.poll(words).toContain('Really?')
  tap('I want to continue')
  await expect.poll(words).toContain('No.')
  tap('Back to log in')
  expect(steps(happened).at(-1)).toBe('> showLogIn')
})

// An answer counts as clear only with result 1, 2 or 3. A failed call, the unknown 77 and a
// missing PaymentResult all leave open whether money has moved, and so does losing the reply to
// the overruled objection.
test.each([
  ['the saving is lost', ['Continue'], { [TRANSFER]: 500 }],
  ['the saving is none that we know', ['Continue'], { [TRANSFER]: result(77) }],
  ['the saving says nothing', ['Continue'], { [TRANSFER]: answer({ PaymentResult: null }) }],
  [
    'the word to go on with it is lost',
    ['Continue', 'I want to continue'],
    { [TRANSFER]: result(2, 'Really?'), [api('SoftReject')]: 503 },
  ],
])('where the answer to %s, nobody is left to save twice', async (_, taps, service) => {
  const happened = await play(service)
  enter(TapStashController, 'tapstash?amount=5')
  for (const button of taps) {
    await expect.poll(words).toContain(button)
    tap(button)
  }
  await expect.poll(() => steps(happened).at(-1)).toMatch(/^> message\/M094/)
})

test('who has to wait before they save the same again comes back to see whether it was done', async () => {
  // Shared by both rounds, so the second still knows of the first saving, whose outcome is open.
  const stored = {}
  // The first round sends the saving and ends at the message. The second asks for the same amount
  // and is led to the login without sending, which is the way taken when the call was never made.
  for (const next of [/^> message\/M094/, /^> showLogIn/]) {
    const happened = await play({ [TRANSFER]: 503 }, 'LoggedInWithGuid', stored)
    enter(TapStashController, 'tapstash?amount=5')
    await expect.poll(words).toContain('Continue')
    tap('Continue')
    await expect.poll(() => steps(happened).at(-1)).toMatch(next)
  }
})

// M083 and M090 show the same introduction, but M083 marks the member as not eligible, so the
// button to set it up is missing.
test.each([
  ['M083', 'Small change', false],
  ['M090', 'Small change', true],
  ['M510', 'Log in first', false],
])('when the service answers %s, the member reads "%s"', async (code, text, canSetUp) => {
  // Filled before the route is entered, because texts are looked up while the screens are being
  // shown.
  Object.assign(CMS, { BACT0017: 'Small change', BAMSG0673: 'Log in first' })
  await play({ [api('GetTapStashSettingsForTransfer')]: refused(code) })
  enter(TapStashController, 'tapstash')
  await expect.poll(words).toContain(text)
  expect(words().includes('Set up Tap Stash')).toBe(canSetUp)
})

// Settings

test('who comes from the introduction opts in, though nothing else is left to choose', async () => {
  Object.assign(CMS, { BACT0884: 'First page', BACT0886: 'Second page', BACT0888: 'Third page' })
  // The service's flag is the opposite of the switch, so true means off.
  const off = answer({ ...settings, TapStashOptIn: true })
  const happened = await play({ [api('GetTapStashSettingsForEdit')]: off }, 'AccountsSeen')
  enter(SettingsController, 'tapstashsettings/show')
  await expect.poll(words).toContain('First page')
  tap('Next')
  await expect.poll(words).toContain('Second page')
  tap('Next')
  await expect.poll(words).toContain('Third page')
  tap('Set up Tap Stash')
  // This message appears only while the switch is on and a target is chosen, so the form has come
  // up already switched on. That alone differs from what the service holds, and it is enough for
  // saving to send.
  await expect.poll(words).toContain('Mind the tax')
  tap('Save')
  await expect.poll(() => happened).toContain(api('SetTapStashSettings'))
})

test('who changes their mind after an answer was lost has it sent all the same', async () => {
  const SET = api('SetTapStashSettings')
  const happened = await play({ [SET]: 500 }, 'AccountsSeen')
  enter(SettingsController, 'tapstashsettings/show')
  await expect.poll(words).toContain('41207733)')
  // The first round switches off and the second on again, back to what the service reported at the
  // start. It must be sent nevertheless, since the lost answer leaves open whether switching off
  // took effect.
  for (const times of [1, 2]) {
    tap('Tap Stash.')
    tap('Save')
    // Waits for one more dialog per round, so the second round doesn't start before the first
    // failure has been handled.
    await expect.poll(() => happened.filter((one) => one === 'Dialogs.confirm')).toHaveLength(times)
  }
  expect(happened.filter((one) => one === SET)).toHaveLength(2)
})

// One missing side is enough: the source list is null while the target list still has its account.
test('without an account to save from or to, members read what they need for it', async () => {
  await play(
    { [api('GetTapStashSettingsForEdit')]: answer({ ...settings, SourceAccountIndexes: null }) },
    'AccountsSeen',
  )
  enter(SettingsController, 'tapstashsettings/show')
  await expect.poll(words).toContain('See our Savings Accounts')
})

test('what has not changed is not sent, and an amount beyond the limits is not taken', async () => {
  const happened = await play({}, 'AccountsSeen')
  enter(SettingsController, 'tapstashsettings/show')
  await expect.poll(words).toContain('41207733)')
  tap('£5.00')
  // One above the maximum of 100, so OK raises an alert instead of taking the amount.
  type('First', '101')
  tap('OK')
  await expect.poll(() => happened).toContain('Dialogs.alert')
  // Drops the refused entry, which leaves the form equal to what the service holds.
  tap('Cancel')
  tap('Save')
  await expect.poll(() => document.body.textContent).toContain('Saved!')
  // Checked after "Saved!" has appeared, when a call would already have been recorded.
  expect(happened).not.toContain(api('SetTapStashSettings'))
})
