/*
 * Puts a challenge in the way of a call and follows both ways out of it: the right digits let the
 * call go on, and turning it down makes the call fail.
 */
import { test } from 'vitest'
import { ACCOUNTS, openPhone } from './member'

const ACCOUNTS_CALL = 'Accounts/AccountsAndCustomerInfo/GetAccountsAndCustomerInfo'

test('a challenged call goes on with three digits, after a wrong try as well', async () => {
  const member = await openPhone()
  // Arranged before the login, because the accounts are asked for right after it.
  await member.meets(ACCOUNTS_CALL, { challenge: 'strong' })
  await member.entersPassnumber()
  await member.reads('Verify Yourself', 'Please enter these numbers from your passnumber')
  // Six equal digits give the same wrong answer, whichever positions are asked for.
  await member.entersPassnumber('999999')
  await member.answers("Those digits weren't right", 'Try again')
  await member.entersPassnumber()
  await member.reads(ACCOUNTS)
})

test('whoever turns a challenge down is back where they were', async () => {
  const member = await openPhone({ switches: { biometry: 'face' }, stages: ['BiometrySetup'] })
  await member.entersPassnumber()
  await member.reads('Do you want to use Face ID to log in next time?')
  await member.meets('Customer/MySettings/ActivateTouchID', { challenge: 'strong' })
  await member.taps('Use Face ID')
  await member.reads('Verify Yourself')
  await member.taps('Forgotten passnumber')
  await member.reads("Use your card reader to confirm it's you")
  await member.presses('Back')
  // No keeps the challenge open. Only Yes ends it, and the setup that was waiting for it then
  // reports that it failed.
  await member.answers('Cancel this?', 'No')
  await member.taps('Cancel')
  await member.answers('Cancel this?', 'Yes')
  await member.answers("We couldn't set up Face ID", 'Ask me later')
  await member.reads(ACCOUNTS)
})
