/*
 * Drives a StatementController as a member would, by opening accounts, tapping and typing, and
 * judges it mostly by the text on view. Each test queues what the service will answer before it
 * opens an account, because opening asks for a statement straight away. A fresh controller and
 * phone log are made before each test, with the date set to 8 March 2026, from which the expected
 * periods follow. Promises that a test settles late, or never, hold a screen in its waiting state
 * so that it can be looked at there.
 */
import '#resources/styles/base.css'
import axe from 'axe-core'
import { beforeEach, expect, test, vi } from 'vitest'
import { Accounts } from '#api/accounts/accounts'
import { display } from '#framework/display'
import { done } from '#framework/done'
import { Feature } from '#framework/feature'
import { navigationHistory } from '#framework/navigation'
import type { Action } from '#framework/navigation-history'
import { codedFailure } from '#framework/requests/failure'
import { AccountModel } from '#model/accounts/account'
import { CreditCardModel } from '#model/accounts/credit-card'
import { EnrichedTransactionsExtendedResponseModel } from '#model/accounts/merchant'
import { CardSavingsAndCurrentAccountModel } from '#model/accounts/statement'
import { writeDate } from '#screen/dates'
import { type RecordClass, readRecord, type WireRecord } from '#screen/record'
import { playPhone } from '#shell/fixture'
import { StatementController } from './statement-controller'

/**
 * Keyed by the index that open() is given. AccountGroupType decides what is asked first: 0 opens
 * with a full statement, 1 with a mini statement.
 */
const accounts: Record<string, object> = {
  0: { AccountDescription: 'Everyday <b>', AccountGroupType: 'CurrentAccount', OverdraftLimit: 500 },
  1: { AccountDescription: 'Rainy day', AccountGroupType: 'CardSavings' },
  3: { AccountDescription: 'Card', AccountGroupType: 'CreditCard' },
  4: { AccountDescription: 'Home', AccountGroupType: 'Mortgage' },
}
const common = { AccountType: 'dulmere', AccountTypeDisplay: 'Account', AccountOpenedDate: '2015-06-01', Balance: 10 }
/**
 * The balance is reckoned from this row alone, not from its neighbours: -4 gives 96 and 2000 gives
 * 2100. What is in more comes last, so it can also replace a field named before it.
 */
const row = (Heading: string, Amount: number, Date = '2026-03-05', more = {}) => ({
  Heading,
  Amount,
  Date,
  RunningBalance: 100 + Amount,
  ...more,
})
const statement = (StartDate: string, EndDate: string, ...Transactions: object[]) => ({
  StartDate,
  EndDate,
  CurrentDate: '2026-03-08',
  CacheDateId: 1,
  MinCacheDateId: 0,
  OnlineStatementOnly: false,
  Transactions,
})
/**
 * Two rows share 5 March, so that day is written once. "corner" stands in the heading of the first
 * row but in the AdditionalData of the third, so a search has to look in both.
 */
const march = statement(
  '2026-02-08',
  '2026-03-08',
  row('Corner <shop>', -4, '2026-03-05', { AdditionalData: 'Card 7314', Location: 'Leeds' }),
  row('Wages', 2000, '2026-03-05'),
  row('Bus', -2.5, '2026-03-04', { AdditionalData: 'to the corner' }),
)

/**
 * Kept from one test to the next, so that the setup can make the previous controller leave before
 * a new one starts.
 */
let controller: StatementController
let happened: string[]
/** What the phone answers. */
const phone: Record<string, unknown> = {}

type Call =
  | 'getFullStatement'
  | 'getMiniStatement'
  | 'getCreditCardMiniStatement'
  | 'getCreditCardStatement'
  | 'getMortgageStatement'

/** What the service answers to the next calls, in their order. A promise lets it wait. */
function answers<R extends WireRecord>(call: Call, of: RecordClass<R>, ...given: (object | Promise<object>)[]) {
  const spy = vi.spyOn(Accounts, call)
  // Each answer serves one call. When they are used up the spy falls through to the real method,
  // so a test has to give as many answers as its screen asks for.
  for (const one of given) {
    spy.mockImplementationOnce(async () => {
      const answer = await one
      // Thrown when the call is made, not before: a promise rejected in advance would count as
      // unhandled while it waits for its turn.
      if ('errorCode' in answer) throw answer
      return readRecord(of, answer) as never
    })
  }
  return spy
}

beforeEach(async () => {
  vi.restoreAllMocks()
  // Date alone is faked. setTimeout stays real, as tests below wait on it for pending promises to
  // run their course. Months count from zero, so 2 is March.
  vi.useFakeTimers({ now: new Date(2026, 2, 8, 12), toFake: ['Date'] })
  controller?.onLeave(null, null)
  navigationHistory.clear()
  happened = await playPhone({ state: 'AccountsSeen', answers: phone })
  // Features outlast a test, so one that was switched on must not carry over to the next.
  Feature.setFeatures([])
  vi.spyOn(Accounts, 'getById').mockImplementation(async (index) =>
    readRecord(AccountModel, { AccountIndex: Number(index), ...common, ...accounts[index] }),
  )
  controller = new StatementController()
  controller.listeners()
  controller.onStart({} as never, null)
})

/**
 * Left without await by tests that look at the screen while an answer is still under way.
 */
const open = (index: number, tab: string | null = null) => done(controller.showStatementTab(String(index), tab, {}))
const view = () => display.currentView!.element
const visible = (selector: string) =>
  [...view().querySelectorAll<HTMLElement>(selector)].filter((element) => element.checkVisibility())
/**
 * textContent puts nothing between neighbouring elements, hence expected rows such as
 * "Wages£2,000.00£2,100.00". It also counts hidden text, which innerText in reads() leaves out.
 */
const words = (element: Element) => element.textContent.replace(/\s+/g, ' ').trim()
// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const reads = () => view().innerText.replace(/\s+/g, ' ')
const rows = () => visible('.ccl-list__row').map(words)
/**
 * The start of the name is enough, so "Activity from" finds the period button whatever period
 * follows. A missing button throws here.
 */
const tap = (name: string) =>
  visible('button')
    .find((button) => (button.ariaLabel ?? words(button)).startsWith(name))!
    .click()
const period = () => words(visible('.ccl-input-dropdown')[0]!)
const search = (text: string) => {
  const field = view().querySelector('input')!
  field.value = text
  // Setting value from code fires no event, so the screen would not hear of the text without this.
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

test('a statement stands by day, can be searched, and says each transaction in a sentence', async () => {
  answers('getFullStatement', CardSavingsAndCurrentAccountModel, march)
  await open(0)
  expect(rows()).toEqual([
    '5 March 2026Corner <shop>- £4.00£96.00',
    'Wages£2,000.00£2,100.00',
    '4 March 2026Bus- £2.50£97.50',
  ])
  expect(visible('.transaction-name')[0]!.ariaLabel).toBe(
    'Corner <shop> £4 paid out on the 5 March 2026 resulting balance £96',
  )
  // Pairs each broken rule with its first element, so that a failure says where to look.
  expect((await axe.run(view())).violations.map(({ id, nodes }) => [id, nodes[0]?.html])).toEqual([])

  search('corner')
  // Bus matches through its details alone, so they are now written in its row. The total is -4 and
  // -2.5, thus -£6.50.
  expect(rows()).toEqual(['5 March 2026Corner <shop>- £4.00£96.00', '4 March 2026Bus- £2.50£97.50to the corner'])
  expect(reads()).toContain('2 transactions found Total : - £6.50')
  search('<i>')
  expect(words(visible('.ccl-emptystate')[0]!)).toContain('No transactions matching "<i>" were found.')
})

test('other days take the place of those on view, earlier ones join them, and what fails changes nothing', async () => {
  const load = answers(
    'getFullStatement',
    CardSavingsAndCurrentAccountModel,
    march,
    codedFailure('M001', null),
    statement('2025-12-08', '2026-03-08', row('Old', -1)),
    statement('2025-11-08', '2025-12-07', row('Older', -1, '2025-12-01')),
  )
  await open(0)
  const choose = (option: string) => {
    tap('Activity from')
    tap(option)
  }
  choose('Past 3 months')
  // Read before the answer comes: the button already names the period asked for. Once the call
  // fails, ask() clears that and the period still shown returns.
  expect(period()).toBe('Activity from Past 3 months')
  await vi.waitFor(() => expect(period()).toBe('Activity from Past month'))
  expect(rows()).toHaveLength(3)
  choose('Past 3 months')
  await vi.waitFor(() => expect(rows()).toHaveLength(1))
  tap('Show more transactions')
  await vi.waitFor(() => expect(rows()).toHaveLength(2))
  // The start comes from the new answer, the end from what was already shown: 8 November from the
  // earlier days, 8 March from the three months.
  expect(period()).toBe('Activity from 08/11/25 to 08/03/26')
  // The account index is cut off. The first call names no days, and the last ends on 7 December,
  // the day before the earliest one on view.
  expect(load.mock.calls.map((call) => call.slice(1).map((day) => day && writeDate(day as Date).slice(0, 10)))).toEqual(
    [
      [null, null],
      ['2025-12-08', '2026-03-08'],
      ['2025-12-08', '2026-03-08'],
      ['2025-11-08', '2025-12-07'],
    ],
  )
})

test('what a search has found is counted only while it is on view', async () => {
  // The second answer never comes, which keeps the screen waiting while the count is looked for.
  answers('getFullStatement', CardSavingsAndCurrentAccountModel, march, new Promise(() => {}))
  await open(0)
  search('corner')
  expect(reads()).toContain('2 transactions found')
  tap('Activity from')
  tap('Past 3 months')
  expect(reads()).not.toContain('transactions found')
})

test('a transaction without a name is said without one', async () => {
  answers(
    'getFullStatement',
    CardSavingsAndCurrentAccountModel,
    statement('2026-02-08', '2026-03-08', row(null as never, -4)),
  )
  await open(0)
  expect(visible('.transaction-name')[0]!.ariaLabel).toBe('£4 paid out on the 5 March 2026 resulting balance £96')
})

test.each([
  ['there', true],
  ['gone', false],
])('the details of a transaction come up only for who is still there: %s', async (_, isThere) => {
  // Needed together with the account's kind: canEnhanceOnTap is true for a current account or
  // credit card while this feature is on.
  Feature.setFeatures([{ Name: 'EnrichedTransactions', On: true }])
  let arrive = (_details: EnrichedTransactionsExtendedResponseModel) => {}
  vi.spyOn(Accounts, 'getEnrichedTransactionsExtendedDetails').mockReturnValue(
    new Promise((resolve) => (arrive = resolve)),
  )
  answers(
    'getFullStatement',
    CardSavingsAndCurrentAccountModel,
    statement(
      '2026-02-08',
      '2026-03-08',
      row('Shop', -4, '2026-03-05', { EnrichedInformation: { CanEnhance: true, Key: 'm1' } }),
    ),
  )
  await open(0)
  visible('.ccl-list__item')[0]!.click()
  // Moves to another route while the details are still on their way.
  if (!isThere) navigationHistory.add({ url: 'cardlist' } as Action)
  arrive(new EnrichedTransactionsExtendedResponseModel())
  // Lets the pending promise steps finish first. Without it the "gone" case would pass merely
  // because nothing had happened yet.
  await new Promise((resolve) => setTimeout(resolve))
  expect(happened.includes('NativeView.showTransactionDetails')).toBe(isThere)
})

test('a first statement that doesn’t come is no empty one, and can be asked for again', async () => {
  answers(
    'getFullStatement',
    CardSavingsAndCurrentAccountModel,
    codedFailure('M001', null),
    statement('2026-02-08', '2026-03-08'),
  )
  await open(0)
  expect(reads()).toContain("We can't show your statement right now")
  // A failure and an empty statement both look like one empty state, so the count shows that they
  // don't appear together, and the wording tells them apart.
  expect(visible('.ccl-emptystate')).toHaveLength(1)
  tap('Try again')
  expect(reads()).not.toContain("We can't")
  await vi.waitFor(() => expect(visible('.ccl-emptystate')).toHaveLength(1))
})

test('an account opens as it was seen last, and its new balance follows', async () => {
  const account = (Balance: number) => readRecord(AccountModel, { AccountIndex: 0, ...common, ...accounts[0], Balance })
  let arrive = (_account: AccountModel) => {}
  vi.spyOn(Accounts, 'lastSeen').mockReturnValue(account(10))
  vi.spyOn(Accounts, 'renewById').mockReturnValue(new Promise((resolve) => (arrive = resolve)))
  answers('getFullStatement', CardSavingsAndCurrentAccountModel, march)
  open(0)
  await vi.waitFor(() => expect(reads()).toContain('Balance £10.00'))
  // Has to be a new object: renewAccount does nothing when it gets the very account it already
  // holds.
  arrive(account(12.5))
  await vi.waitFor(() => expect(reads()).toContain('Balance £12.50'))
})

test('another account begins anew', async () => {
  answers('getFullStatement', CardSavingsAndCurrentAccountModel, march)
  // Held back for good, so the empty list below can't be owed to the new account's answer; the old
  // rows must have gone by themselves.
  answers('getMiniStatement', CardSavingsAndCurrentAccountModel, new Promise(() => {}))
  await open(0)
  open(1)
  await vi.waitFor(() => expect(reads()).toContain('Rainy day'))
  expect(rows()).toEqual([])
})

test('a card’s statements know their dates also when they are opened first, and show the one that stands above them', async () => {
  const AvailableStatementDates = ['2026-02-09', '2026-01-09', '2025-12-09'].map((Date) => ({ Date }))
  // cardStatement picks its day from these dates by position, so they have to be fetched even when
  // the statements tab is opened directly.
  answers('getCreditCardMiniStatement', CreditCardModel, { AvailableStatementDates, Transactions: [] })
  let arrive = (_answer: object) => {}
  const late = new Promise<object>((resolve) => {
    arrive = resolve
  })
  // In order: February on opening, January failing, January again but late, then December.
  answers(
    'getCreditCardStatement',
    CreditCardModel,
    { Transactions: [row('February', -1)] },
    codedFailure('M001', null),
    late,
    { Transactions: [row('December', -1)] },
  )
  await open(3, 'statements')
  expect(rows()).toEqual(['5 March 2026February- £1.00'])
  const choose = (position: number) => {
    // The phone's picker answers with a position in the list of dates, so this must be set before
    // the tap that opens it.
    phone['Picker.show'] = position
    tap('Statement date')
  }
  choose(1)
  await vi.waitFor(() => expect(reads()).toContain('Statement date 9 February 2026'))
  expect(reads()).toContain('Additional details')
  choose(1)
  await vi.waitFor(() => expect(reads()).toContain('Statement date 9 January 2026'))
  // February's details must not stand under January's date while January is awaited.
  expect(reads()).not.toContain('Additional details')
  choose(2)
  await vi.waitFor(() => expect(rows()).toEqual(['5 March 2026December- £1.00']))
  // January was asked for before December but arrives after it. An answer to an older question is
  // dropped, so December stays.
  arrive({ Transactions: [row('January', -1)] })
  await new Promise((resolve) => setTimeout(resolve))
  expect(rows()).toEqual(['5 March 2026December- £1.00'])
  expect(reads()).toContain('Statement date 9 December 2025')
})
