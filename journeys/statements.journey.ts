/*
 * Opens the statements of the sample accounts and checks what stands there after searching,
 * changing the period, going back and switching quickly. The tests start at the list of accounts,
 * and the test fixture hands them a member who is already there.
 */
import { expect } from 'vitest'
import { ACCOUNTS, test } from './member'

test('a member searches their transactions, goes further back, and comes back to where they were', async ({
  member,
}) => {
  await member.taps('Everyday account')
  await member.reads('Past month', 'Copperleaf Coffee')
  await member.types('Search transactions', 'copperleaf coffee 2')
  await member.reads('No transactions matching "copperleaf coffee 2" were found.')
  // Typed in small letters but found as COPPERLEAF COFFEE, so case must not matter.
  await member.types('Search transactions', 'copperleaf')
  await member.reads('transactions found', 'COPPERLEAF COFFEE')
  await member.types('Search transactions', '')

  await member.taps('Show more transactions')
  // The longer period shows as one date to another. It is read again at the end, to prove that the
  // visit to the pending payments didn't reset it.
  await member.reads(' to ')
  await member.taps('Copperleaf Coffee')
  await member.answers('Copperleaf Coffee', 'Close')

  // Only the first call is refused: Try again brings the list.
  await member.meets('Accounts/PendingTransactions/GetPendingTransactions', { refuse: 'M254' })
  await member.taps('View pending transactions')
  await member.taps('Try again')
  await member.reads('These payments are on their way', 'Total')
  await member.taps('Close')
  await member.reads(' to ')
})

test('a member chooses the days that a statement covers', async ({ member }) => {
  // December of last year is over on whatever day this runs. In 2025 the days are 2024-12-03 and
  // 2024-12-28, read below as 03/12/24 to 28/12/24.
  const year = new Date().getFullYear() - 1
  await member.taps('Everyday account')
  await member.taps('Past month')
  await member.taps('Custom...')
  for (const [field, day] of [
    ['From', '03'],
    ['To', '28'],
  ] as const) {
    await member.taps(field, 'Choose dates')
    await member.picksDay(`${year}-12-${day}`)
  }
  await member.taps('Update')
  await member.reads(`03/12/${year % 100} to 28/12/${year % 100}`)
})

test('of two accounts opened quickly, the last one stands there with its own transactions', async ({ member }) => {
  // Holds back the first statement, so that its answer is still on the way when Household is
  // opened.
  await member.meets('Accounts/Statement/GetFullStatement', { delay: 1500 })
  await member.taps('Everyday account')
  await member.reads('Activity from')
  await member.presses('Back')
  await member.reads(ACCOUNTS)
  await member.taps('Household')
  await member.reads('Past month', 'Fernline Broadband')
  // Outlasts the delay above. Checked any sooner, the test would pass even if the late answer then
  // replaced Household's transactions.
  await member.pauses(2)
  expect(await member.hears()).not.toContain('Copperleaf Coffee')
})

// One member goes through the accounts in turn. A single Back has to lead to the list each time,
// even from the card's Statements, or the next tap finds no account.
test('every kind of account has its own statement', async ({ member }) => {
  await member.taps('Member credit card')
  await member.reads('1 pending transaction', 'Your next statement comes on')
  await member.taps('Statements')
  await member.reads('Statement opening balance', 'Credit limit')
  await member.presses('Back')
  await member.taps('Home mortgage')
  await member.reads('Opening outstanding balance', 'Repayment method')
  await member.taps('Choose a year')
  await member.picks(String(new Date().getFullYear() - 1))
  await member.reads(`(as at 31 December ${new Date().getFullYear() - 1})`)
  await member.presses('Back')
  await member.taps('Kitchen loan')
  await member.reads('Outstanding loan amount')
  await member.presses('Back')
  await member.taps('Keepwell savings')
  await member.reads('Your Keepwell savings pay interest once a year')
  await member.presses('Back')
  await member.taps('Cash ISA')
  await member.reads('Portfolio details')
  await member.presses('Back')
  await member.taps('Rainy day')
  await member.taps('Full Statement')
  await member.reads('Interest details')
})
