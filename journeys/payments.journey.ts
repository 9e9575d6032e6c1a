/*
 * Sends money through the screens as a member would, and reads what they are told at each turn.
 * Two helpers carry the way that payments share: paysFrom goes as far as the kind of payment, the
 * test picks who gets it, and enters gives the amount. Where a test needs a certain answer from
 * the service, it arranges that with meets before the tap that sends the call.
 */
import { ACCOUNTS, type Member, test } from './member'

const SUBMIT_TRANSFER = 'Payments/MakeTransferSca/SubmitTransfer'
const CHECKED = "I've checked the details"

/**
 * Starts from Payments each time, so that a second payment in the same test doesn't depend on the
 * screen where the first one ended. The kind decides what follows: the member's own accounts, the
 * payees they know, or the questions about a new one.
 */
async function paysFrom(member: Member, account: string, kind: string): Promise<void> {
  await member.presses('Payments')
  await member.taps('Pay or move money')
  await member.taps(account)
  await member.taps(kind)
}

/**
 * Ends with Next, so the caller goes on from wherever that leads: to the details to check or, for
 * 151 where 150 is the limit, to a refusal.
 */
async function enters(member: Member, amount: string): Promise<void> {
  await member.types('Amount', amount)
  await member.taps('Next')
}

test('a transfer is proved once and arrives once; without an answer the member is told to look first', async ({
  member,
}) => {
  await paysFrom(member, 'Everyday account', 'Pay to one of my quillmarsh accounts')
  await member.taps('Cash ISA')
  await enters(member, '46.5')
  await member.reads('£46.50', 'counts towards your ISA allowance')
  // They think again: another account, another amount.
  await member.taps('To. Cash ISA')
  // Tapping the payee leads back before the choice of kind, which is why the kind is chosen again
  // and not just the account.
  await member.taps('Pay to one of my quillmarsh accounts')
  await member.taps('Rainy day')
  await enters(member, '20')
  await member.chooses(CHECKED)
  await member.reads("We'll move £20.00 to Rainy day today.")
  // Has to come before the tap below, which sends the transfer; the challenge is then what asks
  // for the passnumber.
  await member.meets(SUBMIT_TRANSFER, { challenge: 'strong' })
  await member.taps('Make transfer')
  await member.entersPassnumber()
  await member.reads("You've moved your money", "It's in your Rainy day now.")
  await member.presses('Back')
  await member.presses('Accounts')
  // Other journeys read £2,146.36 at the start. £20.00 taken once leaves £2,126.36; taken twice it
  // would leave £2,106.36, and the £46.50 given up earlier would show here as well.
  await member.reads('£2,126.36', '£3,890.50', '£8,125.92')

  await paysFrom(member, 'Everyday account', 'Pay to one of my quillmarsh accounts')
  await member.taps('Rainy day')
  await enters(member, '5')
  await member.chooses(CHECKED)
  // With the answer lost, the application can't know whether the money has moved. It has to say so
  // and lead to the accounts, since a second try could pay twice.
  await member.meets(SUBMIT_TRANSFER, { lose: 'offline' })
  await member.taps('Make transfer')
  await member.reads("We're not sure that went through")
  await member.taps('View my accounts')
  await member.reads(ACCOUNTS)
})

test('somebody paid before is looked at once more, and paid regularly within the limit', async ({ member }) => {
  await paysFrom(member, 'Everyday account', "Pay a person or organisation I've paid before")
  await member.reads('Changes to daily payment limits')
  await member.taps('Continue to payment')
  await member.taps('Brightwater Sheds')
  await enters(member, '30')
  await member.chooses(CHECKED)
  await member.taps('Continue')
  await member.reads("Are you sure that you know who you're paying?")
  await member.taps('Stop now')
  await member.reads('You did the right thing')
  await member.presses('Back')

  await paysFrom(member, 'Everyday account', "Pay a person or organisation I've paid before")
  await member.taps('D Quill')
  // One pound too much. Together with the 150 below, it shows that the limit itself may still be
  // paid.
  await enters(member, '151')
  await member.reads('That amount is above the daily payment limit')
  // Back leads to the amount and not out of the payment, so enters can run again for the same
  // payee.
  await member.presses('Back')
  await member.reads('Check the limit for this payment request')
  await enters(member, '150')
  // Turns the payment into another one: it starts tomorrow instead of today, and the last button
  // sets up an order instead of paying.
  await member.chooses('Select to make this a Standing Order')
  await member.taps('Paid every')
  await member.picks('Fortnight')
  await member.chooses(CHECKED)
  await member.reads("We'll send £150.00 to D Quill every fortnight, from tomorrow.")
  await member.taps('Set up standing order')
  await member.reads('Your standing order is set up', 'Further notice')
  await member.taps('Back to accounts')
})

test('the society has doubts: the member goes on in spite of them, or stops what looks like a scam', async ({
  member,
}) => {
  await paysFrom(member, 'Everyday account', "Pay a person or organisation I've paid before")
  await member.reads('Tamsin Reed')
  await member.taps('Tamsin Reed')
  await enters(member, '25.02')
  await member.chooses(CHECKED)
  await member.taps('Make payment')
  await member.reads("You've set this up before")
  await member.taps('I want to continue')
  await member.reads('Your payment is on its way')
  await member.taps('Close')

  await paysFrom(member, 'Everyday account', "Pay a person or organisation I've paid before")
  await member.reads('Tamsin Reed')
  await member.taps('Tamsin Reed')
  // The payee and the steps are those of the payment above. With 25.09 in place of 25.02, the
  // member meets a scam warning instead of a question that one tap answers.
  await enters(member, '25.09')
  await member.chooses(CHECKED)
  await member.taps('Make payment')
  await member.reads('This looks like a scam')
  await member.taps('Continue with high risk payment')
  await member.reads('Do you really want to go on?')
  await member.taps('Stop this payment')
  await member.reads("We've stopped the payment")
  await member.taps('Back to accounts')
  await member.reads('£2,096.34')
})

test('somebody new is paid under the name that their bank knows', async ({ member }) => {
  await paysFrom(member, 'Everyday account', 'Pay a new person or organisation')
  await member.taps('Paying family or a friend')
  await member.reads('How did you get the details to pay?')
  await member.taps('On WhatsApp')
  await member.reads('Is it really your friend?', 'A new number with an old name is often a scam.')
  await member.taps('Continue with payment')
  await member.reads('Is this a Business Account?')
  // The fields are still empty here. An alert comes first, and the note to fill them in is read
  // once that is answered.
  await member.taps('Check payee details')
  await member.answers('Please check your details', 'OK')
  await member.reads('Please fill this in.')

  await member.types('First name', 'Ada')
  await member.types('Last name', 'Marlow')
  // All six digits go to the field named for the first two; the receipt at the end shows them as
  // 11-22-33.
  await member.types('first two sort code digits', '112233')
  // The name stays Ada Marlow throughout, and the last digit decides what is said of it: 6 is
  // close, 7 doesn't match, 1 matches.
  await member.types('Account number', '12345676')
  await member.types('Payment reference', 'RENT')
  await member.taps('Check payee details')
  await member.reads('The name is close. The account belongs to A Marlow.')
  // What was said of the one says nothing of the next.
  await member.types('Account number', '12345677')
  await member.noLongerReads('The name is close.')
  await member.taps('Check payee details')
  await member.reads("The name doesn't match the account.")
  await member.taps("I'm happy to continue")
  // No leads back to the form with its fields kept, so that only the account number has to be
  // typed again.
  await member.answers('Have you checked who you are paying?', 'No')
  await member.types('Account number', '12345671')
  await member.taps('Check payee details')
  await member.reads('Good news: the name matches the account.')
  await member.taps("I'm happy to continue")

  await enters(member, '12')
  await member.chooses(CHECKED)
  await member.reads("We'll send £12.00 to Ada Marlow today.")
  await member.taps('Make payment')
  await member.reads('Your payment is on its way', '11-22-33 / 12345671', 'RENT')
  await member.taps('Close')
})
