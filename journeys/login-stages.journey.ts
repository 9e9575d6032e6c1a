/*
 * Covers what may come between opening the application and the accounts. The stages handed to
 * openPhone decide where the login stops, and the steps follow the order in which the screens
 * appear: the terms before the passnumber, the others after it.
 */
import { test } from 'vitest'
import { ACCOUNTS, openPhone } from './member'

test('a login with something to say at every stage gets to the accounts as well, tap by tap', async () => {
  const member = await openPhone({
    stages: [
      'TermsAndConditions',
      'RequestPush',
      'DeviceMessaging',
      'BroadcastMessage',
      'PaperlessPrompt',
      'ApplePayPrompt',
    ],
  })
  await member.reads('Using the Quillmarsh app')
  await member.taps('Agree')
  await member.entersPassnumber()
  await member.reads('Push Notifications')
  await member.taps('Continue')
  // The phone itself asks this, so the button is looked for outside the application.
  await member.answers('Quillmarsh would like to send you notifications', 'Allow')
  // Both messages have the same button, so each is read before it is tapped.
  for (const message of ['Your phone needs an update soon', 'Pay with your phone']) {
    await member.reads(message)
    await member.taps('Continue')
  }
  await member.reads('Service Update')
  await member.taps('Go to my accounts')
  await member.reads('Have you gone paperless yet')
  await member.taps('Go to my accounts')
  // Read as well as tapped, because only reading inspects the screen.
  await member.reads("Yes, that's my number")
  await member.taps("Yes, that's my number")
  await member.reads('Not right now')
  await member.taps('Not right now')
  await member.reads(ACCOUNTS)
})

test('a member who sets up their face logs in with it the next time', async () => {
  const member = await openPhone({ switches: { biometry: 'face' }, stages: ['BiometrySetup'] })
  await member.entersPassnumber()
  await member.reads('Do you want to use Face ID to log in next time?')
  await member.taps('Use Face ID')
  await member.reads(ACCOUNTS)
  // From here on no passnumber is entered: the face alone has to lead to the accounts.
  await member.does('Restart')
  await member.answers('Look at your phone', 'Show my face')
  await member.reads(ACCOUNTS)
})
