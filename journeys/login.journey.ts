/*
 * Plays the ways into the accounts: keypad, fields for a screen reader, card reader and
 * fingerprint. Each journey has its own phone, since a locked passnumber or a declined offer would
 * carry over to the next. A restart keeps what the phone and the service know about the member,
 * and several journeys build on that.
 */
import { expect, test } from 'vitest'
import { ACCOUNTS, digitAt, LOGIN, openPhone } from './member'

test('three digits lead to the accounts, and an offer that is declined stays away', async () => {
  const offer = 'A little, often, adds up'
  const member = await openPhone()
  await member.reads(LOGIN)
  await member.entersPassnumber()
  await member.reads(ACCOUNTS, 'Current Accounts', 'Everyday account', '£2,146.36', 'Available: £2,646.36', offer)
  await member.taps('Offer options menu')
  await member.reads('Ask me again later')
  await member.taps("I'm not interested")
  await member.noLongerReads(offer)

  await member.presses('Back')
  // Back on the accounts asks before it logs out.
  await member.answers('Log out', 'OK')
  await member.reads("You're now logged out")
  await member.taps('Log in')
  await member.entersPassnumber()
  await member.reads(ACCOUNTS)
  // Checked in a second login on the same phone, so the refusal has to outlast the first.
  await member.noLongerReads(offer)
})

test('with a screen reader the digits go into fields, and each account is one sentence', async () => {
  const member = await openPhone({ switches: { reader: 'on' } })
  // The positions come as texts such as "3rd". The field is found by that text, and digitAt makes
  // it 3 and takes the digit at index 2.
  for (const position of await member.isAskedFor()) {
    await member.types(`Enter the ${position} digit from your passnumber`, digitAt(position))
  }
  await member.reads(LOGIN)
  // The fields wait for this tap, whereas the keypad goes on by itself after the last digit.
  await member.taps('Log in')
  await member.reads(ACCOUNTS)
  // Sort code and account number are spelled out with spaces, so that they are heard as digits and
  // not as large numbers.
  expect(await member.hears()).toContain(
    'button "Everyday account. Sort code 0 7 - 4 1 - 1 6 Account number 4 1 2 0 7 7 3 3. Current balance of £2,146.36. Available balance of £2,646.36."',
  )
})

test('three wrong tries lock the passnumber, and the card reader still lets its owner in', async () => {
  const member = await openPhone()
  // The sample passnumber holds no zero, so this is wrong whichever positions are asked for.
  await member.entersPassnumber('000000')
  await member.answers("Sorry - something isn't right.", 'Try again')
  await member.entersPassnumber('000000')
  await member.answers("You've only one chance left", 'Try again')
  await member.entersPassnumber('000000')
  await member.reads("Sorry - you can't log in this way.")

  // The lock has to survive a restart, and the card reader is offered from the screen that tells
  // of it.
  await member.does('Restart')
  await member.reads('Your passnumber is locked')
  await member.taps('Just log in this once')
  await member.reads('Log in with your card reader')
  await member.taps('Choose a card')
  await member.picks('2256')
  await member.types('passcode', '12345678')
  await member.taps('Login')
  await member.reads(ACCOUNTS)
})

test('a new finger needs the passnumber once, and then opens the door as the old one did', async () => {
  const member = await openPhone({
    switches: { platform: 'Android', biometry: 'fingerprint' },
    stages: ['BiometrySetup'],
  })
  await member.entersPassnumber()
  await member.reads('Do you want to use your biometrics to log in next time?')
  await member.taps('Use biometrics')
  await member.reads(ACCOUNTS)

  // Set before the restart, because the application asks for the finger as soon as it opens.
  await member.switches('recognition', 'BiometricsChanged')
  await member.does('Restart')
  await member.answers('Touch the sensor', 'Touch')
  await member.answers('Biometrics changed', 'OK')
  await member.entersPassnumber()
  await member.reads(ACCOUNTS)

  await member.switches('recognition', '')
  await member.does('Restart')
  await member.answers('Touch the sensor', 'Touch')
  // Reached without a passnumber: the one entered after the change was enough for the new finger.
  await member.reads(ACCOUNTS)
})
