/*
 * Plays what happens when a provider sends the member here to agree to something, from the arrival
 * to the way back. Each journey opens a phone of its own, because it depends on how the
 * application was entered and on whether the member was logged in. Calls that are to go wrong or
 * ask for more are steered with meets before the tap or login that sets them off.
 */
import { expect, test } from 'vitest'
import { ACCOUNTS, LOGIN, type Member, openPhone } from './member'

const ACCESS = 'CustomerAuthorisation/AccountAuthorisationSca'
const PAYMENT = 'CustomerAuthorisation/ImmediatePaymentAuthorisationSca'
/**
 * A provider's name made of markup, a numbered placeholder and the pattern that String.replace
 * expands to the matched text. It has to come out letter for letter wherever it is read.
 */
const STRANGE = '<img src=x onerror=alert(1)> & Sons {1} $&'

/** A provider has sent the member here. */
async function openedBy(link: string): Promise<Member> {
  // The link is there when the application opens, so after the passnumber the caller goes on with
  // the provider's request.
  const member = await openPhone({ switches: { authUrl: `https://pennywise.example/ask/${link}` } })
  await member.entersPassnumber()
  return member
}

/**
 * Needs an operation that was steered to ask for the card reader. It ends with the tap, and the
 * caller reads what comes of it.
 */
async function usesReader(member: Member): Promise<void> {
  await member.reads('Use your card reader')
  await member.taps('Please choose one of your cards')
  await member.picks('2256')
  await member.types('Enter your passcode', '12345678')
  await member.taps('Proceed')
}

test('a provider gets to see the accounts that the member chooses, whatever it is called', async () => {
  const member = await openPhone({ switches: { biometry: 'face' }, stages: ['BiometrySetup'] })
  await member.entersPassnumber()
  await member.taps('Use Face ID')
  await member.reads(ACCOUNTS)
  // Leaves for the provider from within a login. On the return the phone asks for the face, which
  // was set up above, so no passnumber is entered a second time.
  await member.visits('accounts-strange')
  await member.answers('Look at your phone', 'Show my face')
  await member.reads(`${STRANGE} would like to see your accounts`)
  await member.taps("What they'll see")
  await member.reads('Your regular payments')
  await member.ticks('Household')
  // Steered before Proceed, or the update would go through without the card reader.
  await member.meets(`${ACCESS}/UpdateAccountAuthorisations`, { challenge: 'cardReader' })
  await member.taps('Proceed')
  await usesReader(member)
  await member.reads('All done', `${STRANGE} can see your accounts now`)
  await member.pauses(3)
  await member.answers("You've agreed", 'Back to Quillmarsh')
  await member.reads(`${STRANGE} can see your accounts now`)
  await member.taps('Open Quillmarsh')
  // Declining the face leaves the member at the passnumber, not in the accounts.
  await member.answers('Look at your phone', 'Cancel')
  await member.reads(LOGIN)
})

test('before a payment the member says what it is for, and stops it in the end', async () => {
  const member = await openedBy('payment-doubted')
  await member.reads('Cardwell Payments asks you to pay')
  // It reaches the society only after the next one, which counts all the same.
  await member.meets(`${PAYMENT}/CheckAccountMandate`, { late: true })
  await member.ticks('Household')
  await member.taps('Proceed')
  await member.answers('No internet connection', 'OK')
  // A different account from the first try. The last question further down shows which of the two
  // counts.
  await member.ticks('Everyday account')
  await member.taps('Proceed')
  await member.reads('What is this payment for?')
  await member.taps('Family or a friend')
  await member.reads('How did you get the details to pay?')
  await member.taps('On WhatsApp')
  await member.reads('Is it really your friend?')
  await member.taps('Not sure? Talk to us')
  await member.reads('Trustcall Service')
  // Back leads from the help page to the question it was opened from, so the payment can go on
  // from there.
  await member.presses('Back')
  await member.reads('Is it really your friend?')
  await member.taps("I'm happy to continue")
  await member.reads('This looks like a scam')
  await member.taps('Continue with high risk payment')
  // The number is that of the Everyday account, so the second choice holds although the check for
  // Household arrives late.
  await member.reads('Do you really want to go on?', '£310.09', '41207733')
  await member.taps('Stop this payment')
  await member.reads("We've stopped the payment")
  await member.taps('Back to Cardwell Payments')
  await member.answers("You didn't agree", 'Back to Quillmarsh')
  await member.reads("You didn't agree")
})

test('when the answer to a payment is lost, nobody says that nothing was paid', async () => {
  const member = await openedBy('payment-late')
  await member.reads('It may arrive tomorrow')
  await member.presses('Back')
  // Dismiss keeps the member on the request, which the steps below still need.
  await member.answers('Go back without agreeing?', 'Dismiss')
  await member.meets(`${PAYMENT}/CheckAccountMandate`, { merge: 0 })
  // The answer is lost here, whereas the last journey lets a call fail. That is why the texts that
  // follow leave open whether anything was paid.
  await member.meets(`${PAYMENT}/UpdatePaymentAuthorisations`, { lose: 'offline' })
  await member.taps('Proceed')
  await member.answers('No internet connection', 'OK')
  await member.taps('Proceed')
  await member.reads("We didn't hear back in time. Please check your account before you try again")
  await member.taps('Take me back')
  await member.answers("this didn't work", 'Back to Quillmarsh')
  await member.reads("We can't tell whether this was done")
})

test('without a connection at the first moment, the member tries again and needs no second login', async () => {
  const member = await openPhone({ switches: { authUrl: 'https://pennywise.example/ask/recurring' } })
  const read = 'CustomerAuthorisation/DomesticVrpConsentsAuthorisationSca/GetPaymentAuthorisations'
  // Set before the login, because the passnumber leads straight to this read. Only the next call
  // is affected, so trying again gets the usual answer.
  await member.meets(read, { fail: 'offline' })
  await member.entersPassnumber()
  await member.answers('No internet connection', 'Try again')
  await member.reads('Sweepwell asks you to let them make payments that can vary', 'Limit per month')
  await member.taps('Cancel')
  await member.answers('Go back without agreeing?', 'OK')
  await member.answers("You didn't agree", 'Go to Quillmarsh')
  // Three positions on view mean that the passnumber is asked for again, so the member isn't left
  // logged in.
  expect(await member.isAskedFor()).toHaveLength(3)
})
