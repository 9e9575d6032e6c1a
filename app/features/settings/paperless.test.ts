/*
 * Plays the paperless journey on a simulated phone, tapping and typing as a member would, and
 * checks the requests, the reports to analytics and the words on the screen. The answers lie in
 * one service object, which the tests also change between two requests. beforeEach() renews the
 * answer to a save and the storage mocks, and open() the settings to load, so a test sets its own
 * answer to a save after the one and before the other.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { Feature } from '#framework/feature'
import { PhoneStorage } from '#phone/storage'
import { type Circumstances, enter, steps, tap, type } from '#shell/fixture'
import { PaperlessController } from './paperless-controller'
import { answer, playSettings, words } from './settings-fixture'

const GET = 'Customer/PaperlessStatementsSca/GetPaperlessSettings'
const SET = 'Customer/PaperlessStatementsSca/SetPaperlessSettings'
/**
 * The buttons of the confirm dialog by number: 2 leads to ConfirmEmailDeletion true, 1 to false.
 */
const YES = 2
const NO = 1

/**
 * Both flags start out the same, so an account counts as unchanged until a test taps it.
 */
const account = (AccountIndex: number, isOn: boolean) => ({
  AccountIndex,
  AccountDescription: `Ann's ${AccountIndex}`,
  AccountType: 'Saver',
  OriginalPaperStatementIsSuppressed: isOn,
  PaperStatementIsSuppressed: isOn,
})

let stamp: ReturnType<typeof vi.fn>
const service: NonNullable<Circumstances['service']> = {}

/**
 * What a test gives comes last and replaces whole entries: with answers of its own, the one for
 * Dialogs.alert is gone.
 */
async function open(given: Circumstances = {}) {
  service[GET] = answer({ EmailAddress: 'a@b.uk', PaperlessAccountSettings: [account(0, true), account(4, false)] })
  const phone = await playSettings({ service, answers: { 'Dialogs.alert': null }, ...given })
  enter(PaperlessController, 'paperlessstatements')
  return phone
}

function changeEmail(to = 'c@d.uk'): void {
  tap('a@b.uk')
  type('Add an email address...', to)
  // Without the OK the address would still be in editing, and the view ignores Save for as long as
  // that lasts.
  tap('OK')
}

beforeEach(() => {
  Object.assign(CMS, { BAMSG0123: 'You have just changed these', BAMSG0294: 'Wrong address' })
  Feature.setFeatures([{ Name: 'Paperless', On: true }])
  service[SET] = answer({ UpdateTimeStampFlag: true })
  vi.spyOn(PhoneStorage, 'setPaperlessPromptDate').mockResolvedValue()
  vi.spyOn(PhoneStorage, 'getPaperlessTimeStamp').mockResolvedValue('')
  // Cleared as well, so that calls from an earlier test can't spoil the one that expects none.
  stamp = vi.spyOn(PhoneStorage, 'setPaperlessTimeStamp').mockClear().mockResolvedValue() as never
})

test('for two days after a change there is none', async () => {
  // A second ago is well within the two days, so the message takes the place of the request.
  vi.spyOn(PhoneStorage, 'getPaperlessTimeStamp').mockResolvedValue(String(Date.now() - 1000))
  const { happened } = await open()
  await expect.poll(words).toContain('You have just changed these')
  expect(happened).not.toContain(GET)
})

test('switched on and off again, nothing is sent', async () => {
  const { happened, sent } = await open()
  await expect.poll(words).toContain("Ann's 4")
  tap("Ann's 4")
  // The second tap brings the switch back to its known value, so save() finds no difference and
  // goes straight to "Saved!".
  tap("Ann's 4")
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  expect(sent(SET)).toEqual([])
})

test('a changed account sends them all, and keeps their names from analytics', async () => {
  const { happened, sent, reports } = await open()
  await expect.poll(words).toContain("Ann's 4")
  tap("Ann's 4")
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  expect(sent(SET)).toMatchObject([
    {
      NewEmailAddress: 'a@b.uk',
      OnlyEmailUpdate: false,
      PaperlessAccountSettings: [
        { AccountIndex: 0, PaperStatementIsSuppressed: true, Updated: false },
        { AccountIndex: 4, PaperStatementIsSuppressed: true, Updated: true },
      ],
    },
  ])
  // An emptied stamp would fail here, because Number('') is 0.
  expect(Number(stamp.mock.calls[0]![0])).toBeGreaterThan(0)
  // Three values for an account: its type, its state and what was done to it. Account 0 was on and
  // stays so, account 4 was enabled, and "Ann's" appears nowhere.
  expect(Object.values(reports[0] as object)).toEqual(['saver', 'on', 'unmodified', 'saver', 'on', 'enable'])
})

test('after an answer that got lost, an account that was switched back is sent as well', async () => {
  service[SET] = 500
  const { happened, sent } = await open({ answers: { 'Dialogs.confirm': 1 } })
  await expect.poll(words).toContain("Ann's 4")
  tap("Ann's 4")
  tap('Save')
  // The failure has to be told before the second try, or the new answer could still serve the
  // first request.
  await expect.poll(() => happened).toContain('Dialogs.confirm')
  service[SET] = answer({ UpdateTimeStampFlag: true })
  tap("Ann's 4")
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  // Account 4 is off again, as it was at the start, and yet goes as updated. Account 0 was never
  // touched and does not.
  expect(sent(SET)[1]).toMatchObject({
    PaperlessAccountSettings: [{ Updated: false }, { PaperStatementIsSuppressed: false, Updated: true }],
  })
})

test('a new address alone goes without the accounts', async () => {
  const { happened, sent } = await open()
  await expect.poll(words).toContain('a@b.uk')
  changeEmail()
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  expect(sent(SET)).toMatchObject([
    { NewEmailAddress: 'c@d.uk', OnlyEmailUpdate: true, PaperlessAccountSettings: null },
  ])
  // The two days of rest follow a change to accounts, not one to the address.
  expect(stamp).not.toHaveBeenCalled()
})

// The last column is what must turn up in the end. After a no there is neither "Saved!" nor a
// redirect to wait for, so that row names the request itself.
test.each<[button: number, sure: boolean, then: object, end: string]>([
  [YES, true, answer({}), 'Saved!'],
  [YES, true, answer({ ErrorMessageCode: 'M251' }), '> showErrorMessage/M251'],
  [NO, false, answer({}), SET],
])('asked whether the address may go, button %i is told as %s', async (button, sure, then, end) => {
  service[SET] = answer({ ErrorMessageCode: 'M272' })
  const { happened, sent } = await open({ answers: { 'Dialogs.confirm': button } })
  await expect.poll(words).toContain('a@b.uk')
  changeEmail('')
  // The second answer is another one.
  const { exec } = window.nativeBridge!
  // The answer is swapped while the dialog opens, which is after the first request and before the
  // second. The call still goes through the exec taken above, the spy that sent() reads from.
  Object.assign(window.nativeBridge!, {
    exec: (...message: Parameters<typeof exec>) => {
      if (message[1] === 'confirm') service[SET] = then
      exec(...message)
    },
  })
  tap('Save')
  await expect
    .poll(() => sent(SET))
    .toMatchObject([
      { NewEmailAddress: '', ConfirmEmailDeletion: null },
      { NewEmailAddress: '', ConfirmEmailDeletion: sure },
    ])
  await expect.poll(() => steps(happened).concat(happened.filter((one) => one === 'Saved!'))).toContain(end)
  expect(happened.includes('Saved!')).toBe(end === 'Saved!')
  // The field had been emptied, so the old address can only be there because send() put it back.
  if (!sure) await expect.poll(words).toContain('a@b.uk')
})
