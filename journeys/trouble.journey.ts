/*
 * Breaks the service at different moments, at the start, at login, on a later refresh and for the
 * whole session, and checks that the member is told and still has a way on.
 */
import { test } from 'vitest'
import { ACCOUNTS, LOGIN, openPhone } from './member'

test('wherever the service fails, the member reads what is wrong and can go on', async () => {
  const member = await openPhone({ switches: { next: 'broken' } })
  await member.reads("We're sorry...")
  await member.taps('Restart app')
  // Not everybody comes back at once.
  await member.pauses(10)
  await member.reads(LOGIN)

  // Only the first login fails. The same digits, entered again after the alert, must get through.
  await member.meets('Security/Login/SCALogin', { fail: 'offline' })
  await member.entersPassnumber()
  await member.answers('No internet connection', 'OK')
  await member.entersPassnumber()
  await member.reads(ACCOUNTS)

  // A younger list is not asked for again.
  await member.pauses(61)
  await member.meets('Accounts/AccountsAndCustomerInfo/GetAccountsAndCustomerInfo', { fail: 'timesOut' })
  await member.presses('Accounts')
  await member.answers('Request timed out', 'OK')
  // The refresh has failed, so what stands here is the list from before: an error must not clear
  // it.
  await member.reads(ACCOUNTS, 'Everyday account')
})

// The first text of a row completes the test's name, the second is read on the screen, and the
// third goes to openPhone as it is.
test.each([
  ['while the service works with what it knows', "We're working on the app", { switches: { stipEnabled: 'on' } }],
  ['while a member is held for a sanctions check', "We're still checking your details", { member: ['held'] as const }],
])('accounts can be seen but not used %s', async (_, says, given) => {
  const member = await openPhone(given)
  await member.entersPassnumber()
  await member.reads(says, ACCOUNTS, 'Everyday account', '£2,146.36')
  await member.taps('Log out')
  await member.answers('Log out', 'OK')
  await member.reads("You're now logged out")
})
