/*
 * Draws the templates for rows, summaries and figures into the page and checks what a member
 * reads, what a screen reader is told and how wide the bars are. Everything goes through `draw`,
 * which replaces the whole body, so a drawing is gone as soon as the next is made. `shown` and
 * `spoken` read the two sides of a drawing: its visible lines and its label. The account tests
 * spread one shared account and override fields in the copy. The session's fall-back switch is
 * shared too, and is set back before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { standIns } from '#dev/look/stand-ins'
import { session } from '#framework/session'
import type { Markup } from '#screen/markup'
import { record, text } from '#screen/record'
import * as accounts from './accounts'
import * as cards from './cards'
import * as consent from './consent'
import { InOutBars, ProgressBar } from './figures'
import * as payments from './payments'

const draw = (markup: Markup): HTMLElement => {
  document.body.innerHTML = markup.source
  return document.body
}
/** The lines that a member reads. */
function shown(markup: Markup): string[] {
  // Words for a screen reader only are taken out before the text is read, or they would count as
  // lines.
  const page = draw(markup)
  for (const words of page.querySelectorAll('.ccl-spoken')) words.remove()
  // biome-ignore lint/performance/useDomNodeTextContent: lines are a matter of layout
  return page.innerText.split(/\s*\n\s*/)
}
/**
 * Takes the first label in document order, so of several labelled parts only the one drawn first
 * is looked at. Markup without a label throws here.
 */
const spoken = (markup: Markup) => draw(markup).querySelector('[aria-label]')!.ariaLabel

const account: accounts.AccountRow = {
  AccountDescription: 'Everyday',
  AccountNumber: '070116/12345678',
  AccountGroupType: 'CurrentAccount',
  AccountType: 'dulmere',
  AccountNewnessDetails: null,
  AccountNotServiceable: false,
  Balance: 10,
  AvailableBalance: 20,
  BalanceTimestamp: new Date(2026, 5, 1, 14, 5),
  ShowAvailableBalance: true,
}
const asAt = 'Balance correct as at: 14:05 01/06/26'

// The fall-back switch outlives a test: one below turns it on, and `ProgressBar` would then never
// mark a goal as behind.
beforeEach(() => {
  standIns()
  session.setStandInProcessActivated(false)
})

test('whatever the service sends stays text, in every row there is', () => {
  // The quote and the bracket would end an attribute and its tag, so an unescaped value becomes an
  // image element inside a label as well as in plain text.
  const evil = '"><img src=x onerror=alert(1)>'
  const fields = `AccountDescription AccountNumber CustomDescription MaskedPAN cardStatusText accountDescription
    accountNumber displayExpiryDate Name Number Description SortCode ReferenceNumber label labelScreenReaderText value
    extraScreenReaderText screenReaderText title info payeeName thirdPartyName
    fourthPartyName paymentDateDescription paymentDate amountLabel customerName sourceSortCode sourceAccountNo
    availableLabel notAvailableLabel amountExceedsMsg payeeSortCode payeeAccountNo subHead nameLabel sortCodeLabel
    accountNumberLabel name sortCode debtorRefLabel ref desc expiryDateLabel date Message string`
  const texts = Object.fromEntries(fields.split(/\s+/).map((field) => [field, evil]))
  // The order counts: the texts come after the account and replace its description and number,
  // while its balances and flags stay as they are.
  const record = {
    ...account,
    ...texts,
    isFourthPartyAvailable: true,
    isAmountExceeds: true,
    availableBalance: 1,
    transactionAmount: 1,
  }
  const nested = { debtorRef: texts, maximumIndividualAmount: texts, periodicLimits: [texts] }
  // One object serves every template. Some read their fields at the top, others below `account` or
  // `payeeDetails`, so the same texts stand in both places.
  const everything = {
    ...record,
    ...nested,
    ExpiryDate: null,
    expiryDate: null,
    account: record,
    payerDetails: texts,
    payeeDetails: texts,
    isPreselected: 1,
  }

  const templates = Object.entries({ ...accounts, ...cards, ...consent, ...payments })
  const drawn = templates.filter(([name]) => /^[A-Z]/.test(name))
  // If the filter found nothing, the loop would pass without a single check.
  expect(drawn.length).toBeGreaterThan(25)
  for (const [name, template] of drawn) {
    const element = draw((template as (row: object) => Markup)(everything))
    expect(element.querySelector('[onerror]'), name).toBeNull()
    // A template that drops the value would pass the line above as well. So the word must also
    // turn up as text, unless an invitation to choose an account is drawn.
    expect(element.innerHTML, name).toMatch(/onerror|Choose an account/)
  }
})

// Each case gives a template, the fields in which its account differs, and the lines expected
// after the description and the number, which are the same for all.
test.each<[string, (row: accounts.AccountRow) => Markup, Partial<accounts.AccountRow>, string[]]>([
  ['balances', accounts.BalanceItem, {}, ['£10.00', 'Available: £20.00']],
  [
    'a loan as a debt',
    accounts.BalanceItem,
    { AccountGroupType: 'PersonalLoan', ShowAvailableBalance: false },
    ['- £10.00'],
  ],
  ['out of reach', accounts.GreyedBalanceItem, {}, ['£10.00', 'Available: £20.00', asAt]],
  ['out of reach, balance unsure', accounts.GreyedAccountItem, { AvailableBalance: null }, ['Not Available']],
  ['to choose from', accounts.AccountDetailRow, {}, ['£10.00', 'Available: £20.00', asAt]],
  ['to choose from, one balance missing', accounts.AccountDetailRow, { Balance: null }, ['Not Available', asAt]],
  [
    'to search in, without balances',
    accounts.SelectAccountRow,
    { Balance: null, AvailableBalance: null },
    ['N/A', 'Available: N/A'],
  ],
  ['chosen', accounts.AccountDetailRowEditTo, { Balance: 0 }, ['£0.00', 'Available: £20.00', 'Edit']],
])('an account: %s', (_, template, differs, rest) => {
  expect(shown(template({ ...account, ...differs }))).toEqual(['Everyday', '070116/12345678', ...rest])
})

test('an account in one sentence, with the age of its balance only while the service runs its fall-back', () => {
  const said = 'Everyday. Sort code 0 7 0 1 1 6 Account number 1 2 3 4 5 6 7 8. Current balance of £10.00.'
  expect(spoken(accounts.BalanceItem(account))).toBe(`${said} Available balance of £20.00.`)
  // From here to the end of the test the fall-back is on. The same row that showed no time before
  // now ends with one.
  session.setStandInProcessActivated(true)
  expect(shown(accounts.BalanceItem(account)).at(-1)).toBe(asAt)
  expect(spoken(accounts.AccountDetailRow({ ...account, AccountNotServiceable: true }))).toMatch(
    /Balance correct as at 2 5 PM on the 1st June 2026\. Not Available\.$/,
  )
})

test('the last warning: no money left is an amount, and too little of it is said', () => {
  const source = {
    customerName: 'Ada',
    sourceSortCode: '070116',
    sourceAccountNo: '12345678',
    currentBalance: 5,
    availableBalance: 0,
    isAmountExceeds: true,
    availableLabel: 'Available:',
    notAvailableLabel: 'Not known',
    amountExceedsMsg: 'Too much',
  }
  expect(shown(consent.SourceAccountRow(source)).slice(2)).toEqual(['£5.00', 'Available: £0.00', 'Too much'])
  // An unknown balance can't be exceeded: `isAmountExceeds` is still true, yet the message goes.
  // Zero above is a known balance and keeps it.
  expect(shown(consent.SourceAccountRow({ ...source, availableBalance: null })).slice(2)).toEqual([
    '£5.00',
    'Not known',
  ])
  expect(shown(consent.SourceAccountRow({ ...source, availableBalance: null, currentBalance: null })).slice(2)).toEqual(
    ['Not known'],
  )
})

// Shares are rounded up: 1 of 3 is 33.3 and becomes 34%, 2 of 3 becomes 67%. A negative balance
// gives 0%. With a target of 0 the goal counts as reached, so the bar is full without a division,
// and there is no mark to find, hence `undefined`.
test.each([
  [{ balance: 1, todaysTarget: 2, target: 3 }, '34%', '67%', true],
  [{ balance: 300, todaysTarget: 200, target: 1000 }, '30%', '20%', false],
  [{ balance: -50, todaysTarget: 200, target: 1000 }, '0%', '20%', true],
  [{ balance: 0, todaysTarget: 0, target: 0 }, '100%', undefined, false],
])('a savings goal of %o', (progress, width, target, isBehind) => {
  const element = draw(ProgressBar(progress))
  const mark = element.querySelector<HTMLElement>('.target-indicator')
  expect(element.querySelector<HTMLElement>('.balance-bar')!.style.width).toBe(width)
  expect(mark?.style.left).toBe(target)
  expect(mark?.classList.contains('behind-target-indicator') ?? false).toBe(isBehind)
})

test('a payee can be a record as it came from the service', () => {
  const Payee = record('Quillmarsh.model.Try.Payee', { Name: text, SortCode: text, AccountNumber: text })
  const summary = {
    label: 'To',
    account: new Payee({ Name: 'Ada & Co', SortCode: '070116', AccountNumber: '12345678' }),
  }
  const lines = ['To', 'Ada & Co', '070116 / 12345678', 'Edit']
  expect(shown(payments.PaymentMandateSummaryWithEditButWithoutReference(summary))).toEqual(lines)
  expect(shown(payments.PaymentMandateSummaryWithEdit({ ...summary, withoutEdit: true }))).toEqual(lines.slice(0, 3))
  // This template sets `withoutEdit` back to false whatever it is given, so "Edit" stays.
  expect(shown(payments.PaymentNominatedSummaryWithEdit({ ...summary, withoutEdit: true }))).toEqual(lines)
})

test('what isn’t known leaves nothing behind: no name without a value, and no stroke between', () => {
  // The cast lets a null past a type that promises a string. `joined` drops it together with the "
  // / ".
  const payee = { Name: 'Ada', SortCode: '070116', AccountNumber: null as never }
  expect(shown(payments.MandateDetailRow(payee))).toEqual(['Ada', '070116'])
  const party = {
    nameLabel: 'Name',
    name: 'Ada',
    sortCodeLabel: 'Sort code',
    sortCode: '',
    accountNumberLabel: 'Number',
  }
  const limits = { periodicLimits: null, maximumIndividualAmount: null, expiryDate: null }
  const payeeDetails = { ...party, accountNumber: null as never }
  const debtorRef = { debtorRefLabel: 'Reference', ref: '' }
  expect(shown(consent.ScamFinalWarningVrpInfo({ ...limits, debtorRef, payeeDetails }))).toEqual(['Name', 'ADA'])
})

// The markup in this table is built while the tests are being collected, before `beforeEach` has
// run. It can't rely on anything set up there.
test.each([
  [
    payments.MandateDetailRowEdit({ Name: 'Ada', SortCode: '070116', AccountNumber: '12345678' }),
    'Ada. Sort code 0 7 0 1 1 6. Account number 1 2 3 4 5 6 7 8. Edit. Select to pay another person or organisation.',
  ],
  [
    payments.PaymDetailRowEdit({ Name: 'Ada', Number: '07700 900123' }),
    'Ada. 0 7 7 0 0 9 0 0 1 2 3. Edit. Select to pay a different person.',
  ],
  [
    accounts.AccountDetailRowEditFrom({ ...account, Balance: 0, extraScreenReaderText: 'Select to pay from another' }),
    /Available balance of £20\.00\. Edit\. Select to pay from another\.$/,
  ],
])('what was chosen is said together with what a tap does: %#', (markup, words) => {
  expect(spoken(markup)).toMatch(words)
})

test('money in and out: shares of both, and nothing where nothing moved', () => {
  const [startDate, endDate] = [new Date(2026, 4, 1), new Date(2026, 5, 1)]
  const widths = (values: { in: number; out: number }) =>
    [...draw(InOutBars({ ...values, startDate, endDate })).querySelectorAll<HTMLElement>('.bar > span')].map(
      (bar) => bar.style.width,
    )
  // The sign of what went out is dropped before the shares are taken: 1 and 2 of 3. As both are
  // rounded up, they add up to 101. With nothing moved, `percentage` returns 0 before it would
  // divide 0 by 0.
  expect(widths({ in: 1, out: -2 })).toEqual(['34%', '67%'])
  expect(widths({ in: 0, out: 0 })).toEqual(['0%', '0%'])
  expect(spoken(InOutBars({ in: 1, out: -2, startDate, endDate }))).toBe(
    'Between 1st May 2026 and 1st June 2026 your total incomings have been £1.00',
  )
})
