/*
 * Draws rows and compares what a member would see and hear: the visible words and the label for
 * screen readers. The table of cases builds its markup up front, and `draw` reads it back through
 * a detached element, so the checks don't depend on tags or classes. A separate test covers the
 * goal and the prompt of accounts that can and can't be used.
 */
import { expect, test } from 'vitest'
import type { Markup } from '#screen/markup'
import { HyperLink, SavingsGoalProgressBar } from './account-list'
import { PaymentsRow } from './payments-row'
import { AddressRow, rows } from './row-group'
import { lines } from './table'

function draw(markup: Markup | null): { text: string; spoken: string | null } {
  const holder = document.createElement('div')
  // Null becomes the word "null" here, so a row that is missing by mistake fails the comparison of
  // texts.
  holder.innerHTML = String(markup)
  const words: string[] = []
  const walker = document.createTreeWalker(holder, NodeFilter.SHOW_TEXT)
  // Trimming each text node and dropping the empty ones keeps line breaks between tags in the
  // templates out of the result.
  while (walker.nextNode()) words.push(walker.currentNode.textContent!.trim())
  // Only the outermost element is asked for its label; one further inside goes unnoticed.
  return { text: words.filter(Boolean).join(' '), spoken: holder.firstElementChild?.getAttribute('aria-label') ?? null }
}

/**
 * Must come through escaped: as a real tag, the `<b>` would vanish from the text expected below.
 */
const Reference = 'Rent & <b>'
const regular = { Name: 'Sam', Reference, NextPaymentDate: '2026-03-05', NextPaymentAmount: 20 }
const debit = { Name: 'Gas', Reference: null, LastPaymentDate: null, LastPaymentAmount: null }

test.each<[string, Markup, string, RegExp | null]>([
  [
    'a standing order',
    PaymentsRow.RegularPayment({ ...regular, NextPaymentSkipped: false }),
    'Sam Rent & <b> £20.00 Next: 05/03/2026',
    /^Sam Payment reference of Rent & <b> Next payment due on 5th March/,
  ],
  [
    'one that is skipped',
    PaymentsRow.RegularPayment({ ...regular, NextPaymentSkipped: true }),
    'Sam SKIPPED Rent & <b> £20.00 Was due: 05/03/2026',
    /This payment has been skipped$/,
  ],
  [
    'a direct debit that was never paid',
    PaymentsRow.DirectDebit({ ...debit, pendingCancellation: true }),
    'Gas CANCELLING',
    /^Gas This direct debit has been requested for cancellation$/,
  ],
  [
    'a telephone number',
    lines.ContactNumbersColumns({ column1: 'Cards', column2: '0800' }),
    'Cards 0800',
    /^Cards 0 8 0 0$/,
  ],
  ['a product without words of its own', lines.ProductColumns({ column1: 'Rate', column2: '4%' }), 'Rate 4%', null],
  [
    'an address',
    AddressRow.CanEdit({ title: '1 High St', screenReaderValue: '1 High Street' }),
    '1 High St Edit',
    /Edit$/,
  ],
  ['a key and its value', rows.KeyValue({ key: '<i>', value: '£1' }), '<i> £1', null],
])('%s', (_, markup, text, spoken) => {
  const drawn = draw(markup)
  expect(drawn.text).toBe(text)
  // A null pattern demands that there is no label; it doesn't skip the check.
  if (spoken) expect(drawn.spoken).toMatch(spoken)
  else expect(drawn.spoken).toBeNull()
})

test('an account that can’t be used has neither a goal nor a prompt', () => {
  const account = {
    progressBarValues: { balance: 5, todaysTarget: 10, target: 100 },
    Prompt: { LinkText: 'Save <b>more</b>', LinkStyle: 'White' },
  }
  // The order matters: false comes first and gives the usable account, true the other.
  const [open, closed] = [false, true].map((AccountNotServiceable) => ({ ...account, AccountNotServiceable }))
  expect(draw(SavingsGoalProgressBar(open!)).spoken).toBe('You have a savings goal for this account')
  expect(draw(HyperLink(open!)).text).toBe('Save more')
  expect([SavingsGoalProgressBar(closed!), HyperLink(closed!)]).toEqual([null, null])
})
