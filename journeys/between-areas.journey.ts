/*
 * Follows the member from one area of the application into another. The journeys share one phone
 * and login, so what one changes is still there for the next, such as the new name of the account.
 * Each begins at the accounts, where the member fixture returns first.
 */
import { ACCOUNTS, test } from './member'

const SUBMIT_TRANSFER = 'Payments/MakeTransferSca/SubmitTransfer'

test('an account has its new name on the statement that it was given from, and where money goes', async ({
  member,
}) => {
  await member.taps('Rainy day')
  await member.taps('More account options')
  await member.taps('Change account name')
  await member.taps('Rename')
  await member.types('Rename', 'Holiday pot')
  await member.taps('Save')
  await member.reads('Saved!')
  // Moves the phone's clock on instead of waiting three real seconds.
  await member.pauses(3)
  await member.taps('Close')
  await member.reads('Holiday pot')
  await member.taps('Make a transfer')
  await member.reads('Holiday pot')
  await member.taps('Cancel')
  await member.taps('Back to previous page')
})

test('a notification in the middle of a payment leads where it says, and nothing is paid', async ({ member }) => {
  await member.presses('Payments')
  await member.taps('Pay or move money')
  await member.taps('Everyday account')
  await member.taps('Pay to one of my quillmarsh accounts')
  await member.taps('Cash ISA')
  await member.types('Amount', '20')
  await member.taps('Next')
  await member.chooses("I've checked the details")
  // Has to come before the tap, since it steers the next call of the operation.
  await member.meets(SUBMIT_TRANSFER, { challenge: 'strong' })
  await member.taps('Make transfer')
  await member.reads('Verify Yourself')
  await member.switches('shortcut', 'cardlist')
  await member.does('Send the notification')
  await member.taps('Tap me')
  await member.reads('Report lost or stolen')
  await member.presses('Accounts')
  // Had the £20 left this account, £2,126.36 would stand here.
  await member.reads(ACCOUNTS, '£2,146.36')
})

test('what the society recommends is there', async ({ member }) => {
  await member.taps('See our accounts')
  await member.reads('Easy Saver')
})
