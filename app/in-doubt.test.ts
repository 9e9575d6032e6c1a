/*
 * Collects the operations exported under `./api` that carry an `inDoubt` mark and checks what
 * happens when their answers are lost. They are gathered while the module loads, because
 * `test.each` needs its cases before any test runs. Each case loses the answer in five ways and
 * expects a cancelled call, the right message and a new load of accounts and transfer settings.
 * The tests share `sent`, the log of the fake service, and `show`, which takes the place of
 * `Failures.show`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Accounts } from '#api/accounts/accounts'
import type { Operation } from '#api/operation'
import { Payments } from '#api/payments/payments'
import { Failures } from '#framework/external'
import { Feature } from '#framework/feature'
import { CallCancelled } from '#framework/requests/failure'
import { playService, type SentRequest } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { messageCodes } from '#messages/catalogue'

type AnyOperation = Operation<object[], unknown>

const modules = import.meta.glob<object>(['./api/**/*.ts', '!./api/**/*.test.ts'], { eager: true })

/** Those that members must not believe undone, at any depth of the facades. */
function markedIn(value: unknown): AnyOperation[] {
  // A marked function is collected and its own properties are not searched.
  if (typeof value === 'function') return (value as Partial<AnyOperation>).inDoubt ? [value as AnyOperation] : []
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(markedIn) : []
}

/**
 * An operation can be reached through several modules or facades; the `Set` keeps one of each, so
 * no case runs twice.
 */
const marked = [...new Set(Object.values(modules).flatMap((exports) => markedIn({ ...exports })))]

const ACCOUNTS = 'Accounts/AccountList/Index'
const SETTINGS = 'Payments/PaymentsTransferSettings/GetPaymentsTransferSettings'

const losses: Record<string, (request: SentRequest) => void> = {
  'times out': (request) => request.fail({ timedout: true }),
  'finds no connection': (request) => request.fail({ noconnectivity: true }),
  'is a fault': (request) => request.fail({ status: 500 }),
  'breaks off at the gateway': (request) => request.fail({ status: 503 }),
  'comes in pieces': (request) => request.answer({}, { responseText: '{"Success":true,"Da' }),
}

let sent: SentRequest[]
const show = vi.fn()

beforeEach(() => {
  for (const entry of ['apiInstanceMap', 'accounts'] as const) session.set(entry, null)
  sent = playService({ [ACCOUNTS]: { Success: true, Data: [] }, [SETTINGS]: { Success: true, Data: [] } })
  Object.assign(Failures, { show })
  Feature.setFeatures([])
  show.mockClear()
})

// If nothing were collected, the cases below would vanish without a failure, so this sets a
// minimum.
test('there is much that members must not believe undone', () => {
  expect(marked.length).toBeGreaterThan(25)
  const codes = marked.flatMap(({ inDoubt }) => (typeof inDoubt === 'string' ? [inDoubt as string] : []))
  expect(codes.filter((code) => !(messageCodes() as string[]).includes(code))).toEqual([])
})

test.each(marked.map((operation) => [operation.row.url, operation] as const))(
  'when the answer of %s is lost in any way, the member reads what they can do, and looks at what is',
  async (url, operation) => {
    for (const [how, lose] of Object.entries(losses)) {
      // Some may not follow on themselves.
      session.set('memories', null)
      await Promise.all([Accounts.getAll(), Payments.getTransferSettings()])
      // Emptied in place, because the fake service adds to this same array. The lost request is
      // then `sent[0]`, and the loads after it are `sent.slice(1)`.
      sent.length = 0
      const call = operation({}, {}, {})
      lose(sent[0]!)
      await expect(call, how).rejects.toBeInstanceOf(CallCancelled)
      expect(sent[0]!.path).toBe(url)
      expect(show.mock.lastCall![0], how).toBe(operation.inDoubt === true ? 'M007' : operation.inDoubt)

      // Both lists were loaded before the loss, so a copy kept from then would send no request
      // here and the comparison would fail.
      await Promise.all([Accounts.getAll(), Payments.getTransferSettings()])
      expect(
        sent.slice(1).map(({ path }) => path),
        how,
      ).toEqual([ACCOUNTS, SETTINGS])
    }
  },
)
