/*
 * Plays the payees journey against a made-up service and checks what the member reads. `open` lays
 * a test's own answers over the common ones, starts the phone and enters the list; the tests then
 * wait for text on view, tap or type, and look at the recorded steps. The merged answers stay in
 * `answers`, which `open` replaces, so a test can change what the service says halfway through.
 */
import { expect, test, vi } from 'vitest'
import { display } from '#framework/display'
import { Feature } from '#framework/feature'
import { type Circumstances, enter, playPhone, steps, tap, type } from '#shell/fixture'
import { PayeesController } from './payees-controller'

const api = (operation: string) => `Payments/PayeesSca/${operation}`
const answer = (Data: unknown) => ({ Success: true, Data })

const numbers = { SortCode: '11-70-35', AccountNumber: '00482219' }
/**
 * The small initial shows that sorting ignores case: by character code 'ben' would come after
 * 'Cat'. The search for '(+' passes only while the text is matched literally, as that is no valid
 * regular expression.
 */
const ben = { PayeeId: 'R1', PayeeType: 'Regular', PayeeName: 'ben', Reference: 'CHOIR (+1)', ...numbers }
/**
 * The name holds a tag that must reach the screen as text; taken for markup, '<b>' would be
 * missing from `innerText`.
 */
const ann = { Id: 'S1', PayeeType: 'SINGLE', Name: 'Ann <b>', Description: 'Piano', ReferenceNumber: 'A', ...numbers }

const service: NonNullable<Circumstances['service']> = {
  'Accounts/AccountList/Index': answer([
    {
      AccountGroupType: 'CurrentAccount',
      Accounts: [{ AccountIndex: 0, AccountDescription: 'Everyday', AccountNumber: '07-41-16/41207733' }],
    },
  ]),
  [api('GetAllMandates')]: answer({ RegularPayees: [ben], SinglePayees: [{ ...ann, Id: 'S2', Name: 'Cat' }, ann] }),
  [api('GetSinglePayeeDetails')]: answer(ann),
  [api('GetRegularPayeeDetails')]: answer(ben),
}

// biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
const words = () => (display.currentView?.element.innerText ?? '').replace(/\s+/g, ' ')

/** What the service answers at present. */
let answers: typeof service

async function open(more: typeof service = {}): Promise<string[]> {
  Feature.setFeatures([])
  answers = { ...service, ...more }
  const happened = await playPhone({
    state: 'AccountsSeen',
    service: answers,
    answers: { 'Dialogs.confirm': 2 },
  })
  enter(PayeesController, 'getPayees')
  return happened
}

test('payees stand by name, and a search finds them by whatever their row shows', async () => {
  await open()
  await expect.poll(words).toMatch(/Ann <b> .* ben .* REGULAR PAYEE Cat /)
  // 'PIANO' finds two because Cat is a copy of Ann with another id and name, and so has the same
  // description.
  for (const [search, found] of [
    ['regular', /1 payees found ben/],
    ['(+', /1 payees found ben/],
    ['PIANO', /2 payees found Ann <b>/],
    ['nobody', /No payees matching 'nobody' were found. Try searching again./],
  ] as const) {
    type('Search payees', search)
    expect(words()).toMatch(found)
  }
})

test('an account without payees says so', async () => {
  await open({ [api('GetAllMandates')]: answer(null) })
  await expect.poll(words).toContain('No payees were found')
})

test('a payee of a kind that nobody knows yet stays a line of the list', async () => {
  const happened = await open({ [api('GetAllMandates')]: answer({ SinglePayees: [{ ...ann, PayeeType: 'Club' }] }) })
  await expect.poll(words).toContain('Ann <b>')
  tap('Ann <b>')
  // The load of the list is still the last step, so the tap has asked for no details.
  expect(steps(happened).at(-1)).toBe(api('GetAllMandates'))
})

test('a payee is deleted, and the list loads again or says that it is not there', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const happened = await open({ [api('CancelSingleMandate')]: answer({ Result: 1 }) })
  await vi.waitFor(() => expect(words()).toContain('Ann <b>'))
  tap('Ann <b>')
  await vi.waitFor(() => expect(words()).toContain('Payee Details Name Ann <b>'))
  tap('Delete payee')
  await vi.waitFor(() => expect(happened).toContain(api('CancelSingleMandate')))
  // Set only once the deletion has been sent: the first load must succeed, the one after it must
  // fail.
  answers[api('GetAllMandates')] = 500
  await vi.waitFor(() => {
    vi.advanceTimersByTime(1000)
    expect(steps(happened).slice(-2)).toEqual(['> getPayees/0', api('GetAllMandates')])
  })
  await vi.waitFor(() => expect(words()).toContain("We can't show your payees right now"))
  vi.useRealTimers()
})
