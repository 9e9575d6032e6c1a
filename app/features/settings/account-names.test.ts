/*
 * Runs the account names journey with canned answers, from the route to the saved or refused name.
 * Each test opens a route, waits for the rows, and taps and types as a member would. It then
 * compares three things: what was sent, what the screen says, and what a separate account group in
 * the session holds.
 */
import { expect, test } from 'vitest'
import { session } from '#framework/session'
import { AccountGroupModel } from '#model/accounts/account'
import { enter, tap, type } from '#shell/fixture'
import { AccountNamesController } from './account-names-controller'
import { answer, playSettings, words } from './settings-fixture'

const GET = 'Customer/AccountDescriptions/GetAccountDescriptions'
const UPDATE = 'Customer/AccountDescriptions/UpdateAccountDescription'

/**
 * One account with a custom name and one without. The indexes 1 and 3 differ from the positions in
 * the list, so mixing the two up would show.
 */
const accounts = [
  { AccountIndex: 1, AccountNumber: '123', Description: 'Saver', CustomDescription: 'Car' },
  { AccountIndex: 3, AccountNumber: '456', Description: 'Everyday', CustomDescription: '' },
]

/**
 * Without an update of its own, a test gets a failing one, which does no harm as long as it
 * renames nothing.
 */
async function open(route: string, update: object | number = 500) {
  const service = { [GET]: answer(accounts), [UPDATE]: update as number }
  const phone = await playSettings({ service, answers: { 'Dialogs.alert': null } })
  const group = new AccountGroupModel({ Accounts: [{ AccountIndex: 1, AccountDescription: 'Car' }] as never })
  session.set('accounts', { list: [group], askedAt: 0, loadedAt: 0 })
  enter(AccountNamesController, route)
  await expect.poll(words).toContain('Rename')
  // Read anew on every call, because a rename replaces the record in the group and an account kept
  // from before would stay as it was.
  return { ...phone, accountElsewhere: () => group.Accounts[0]! }
}

// The space after the second title tells it from the plural one. The word all is no number and
// therefore leaves both accounts in.
test.each<[string, string, missing: string | null]>([
  ['accountDescriptions', 'Change Account Names', null],
  ['accountDescriptions/3', 'Change Account Name ', 'Saver'],
  ['accountDescriptions/all', 'Change Account Names', null],
])('%s is called "%s"', async (route, title, missing) => {
  await open(route)
  expect(words()).toContain(title)
  expect(words()).toContain('Everyday (456)')
  if (missing) expect(words()).not.toContain(missing)
})

test('a new name is kept as the society writes it, and known everywhere at once', async () => {
  const { happened, sent, accountElsewhere } = await open(
    'accountDescriptions/1',
    answer({ DisplayDescription: "Ann's - car", IsDefault: false }),
  )
  // Kept from before the rename, to prove at the end that the record was replaced and not changed
  // in place.
  const before = accountElsewhere()
  tap('Car')
  // Outer and repeated spaces, the curly apostrophe and the long dash are all gone from what is
  // sent.
  type('Rename', ' Ann’s –   car ')
  tap('Save')
  await expect.poll(() => happened).toContain('Saved!')
  expect(sent(UPDATE)).toEqual([{ accountIndex: '1', newDescription: "Ann's - car" }])
  expect(words()).toContain("Ann's - car Saver (123)")
  expect(accountElsewhere().AccountDescription).toBe("Ann's - car")
  expect(accountElsewhere(), 'screens that show it see a change').not.toBe(before)
})

test('an account gets its first name back', async () => {
  const { happened, sent } = await open(
    'accountDescriptions/1',
    answer({ DisplayDescription: 'Saver', IsDefault: true }),
  )
  tap('Reset')
  await expect.poll(() => happened).toContain('Saved!')
  expect(sent(UPDATE)).toEqual([{ accountIndex: '1', newDescription: '' }])
  // The pattern runs to the end of the text, so a Reset button left after the last words would
  // fail it.
  expect(words()).toMatch(/later\. Saver \(123\) Rename Rename, Saver, Account number 1 2 3$/)
})

// Refused twice over: the first name fails on the phone and is never sent, the second goes out and
// is turned down by the service.
test('a name that is refused leaves the old one, here and elsewhere', async () => {
  const { happened, accountElsewhere } = await open('accountDescriptions/1', { Success: false, ErrorCode: 'M001' })
  tap('Car')
  type('Rename', 'Boat!')
  tap('Save')
  await expect.poll(() => happened).toContain('Dialogs.alert')
  // Has to be checked before the second save, which does send an update.
  expect(happened).not.toContain(UPDATE)
  type('Rename', 'Boat')
  tap('Save')
  await expect.poll(words).toContain('Car Saver')
  expect(happened).toContain(UPDATE)
  expect(happened).not.toContain('Saved!')
  expect(accountElsewhere().AccountDescription).toBe('Car')
})
