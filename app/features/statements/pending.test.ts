/*
 * Checks the sentences that a screen reader gets for pending transactions, by kind of account and
 * of transaction. The real controller and view run on a played phone, and only the service's
 * answer is replaced.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Accounts } from '#api/accounts/accounts'
import { display } from '#framework/display'
import { PendingTransactionListModel } from '#model/accounts/transaction'
import { readRecord } from '#screen/record'
import { playPhone } from '#shell/fixture'
import { PendingTransactionsController } from './pending-transactions-controller'

const one = (PendingTransactionType: string, Title: string) => ({
  Title,
  PendingTransactionType,
  PendingAmount: 4.1,
  TransactionDate: '2026-03-05',
})
/**
 * One for each way of speaking on a current account. On a credit card the type makes no difference
 * to the sentence.
 */
const list = [one('Visa Debit', 'Bus <1>'), one('Cheque', 'Cheque 104'), one('Other', 'Rent')]

beforeEach(() => vi.restoreAllMocks())

async function open(group: string, answer: Promise<PendingTransactionListModel>): Promise<void> {
  await playPhone({ state: 'AccountsSeen' })
  // Has to be in place before the controller asks. The account '0' therefore never reaches the
  // service.
  vi.spyOn(Accounts, 'getPendingTransactions').mockReturnValue(answer)
  const controller = new PendingTransactionsController()
  controller.onStart({} as never, null)
  await controller.pendingTransaction('0', group)
}
const said = () =>
  [...display.currentView!.element.querySelectorAll('li [role=text]')].map((element) => element.ariaLabel)

test.each([
  [
    'CurrentAccount',
    [
      'Bus <1> transaction. £4.10 paid out on 5th March 2026',
      'Cheque 104 £4.10',
      'Rent. £4.10 paid out on 5th March 2026',
    ],
  ],
  ['CreditCard', ['Bus <1>, 5th March 2026 £4.10', 'Cheque 104, 5th March 2026 £4.10', 'Rent, 5th March 2026 £4.10']],
])('what is pending on a %s is said as it came about', async (group, sentences) => {
  // The rows add up to 12.30, not 12.34, so the last sentence shows that the total is taken from
  // the answer.
  const answer = readRecord(PendingTransactionListModel, {
    TransactionList: list,
    PendingTransactionTotalAmount: -12.34,
  })
  await open(group, Promise.resolve(answer))
  expect(said()).toEqual([...sentences, 'Total of pending transactions is £12.34 in debit'])
})
