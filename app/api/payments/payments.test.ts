/*
 * Checks two things against a played service: how transfer settings are looked up, and when the
 * payee's bank is asked a second time. `sent` is replaced before each test, so its length counts
 * the requests of that test alone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { playService, type SentRequest } from '#framework/requests/fixture'
import { session } from '#framework/session'
import { Payments } from './payments'

let sent: SentRequest[]
beforeEach(() => {
  session.set('apiInstanceMap', null)
  sent = playService({
    'Payments/PaymentsTransferSettings/GetPaymentsTransferSettings': {
      Success: true,
      Data: [
        { SourceAccountIndex: 3, TargetAccountsLimits: [{ AccountIndex: 4 }, { AccountIndex: 4 }] },
        { SourceAccountIndex: 4, TargetAccountsLimits: [{ AccountIndex: 3 }] },
      ],
    },
  })
})

test('transfer settings are found by either account, and loaded once in a login', async () => {
  expect(await Payments.getTransferSettingBySourceIndex('4')).toMatchObject({ SourceAccountIndex: 4 })
  expect(await Payments.getTransferSettingBySourceIndex(9)).toBeNull()
  // Account 4 stands twice among the targets of account 3, yet the setting comes back once,
  // because whole settings are filtered and not their limits.
  expect(await Payments.getTransferSettingByTargetIndex(4)).toMatchObject([{ SourceAccountIndex: 3 }])
  expect(sent).toHaveLength(1)
})

const [MATCH, TIMEOUT] = [1, 7]
test.each([
  ['answers at once', [MATCH], MATCH, 0],
  ['takes too long once', [TIMEOUT, MATCH], MATCH, 1],
  ['takes too long twice', [TIMEOUT, TIMEOUT], TIMEOUT, 1],
])("when the payee's bank %s", async (_, statuses, status, retries) => {
  const onRetry = vi.fn()
  const check = Payments.checkPayeeDetails({ ScanAccountNumber: '40000112345678' }, onRetry)
  // A second request exists only after the first was answered with 7, so each turn waits for its
  // request before answering it. With 7 and 7 the second answer is returned as it is, and no third
  // request follows.
  for (const [index, Status] of statuses.entries()) {
    await vi.waitFor(() => expect(sent).toHaveLength(index + 1))
    sent[index]?.answer({ Success: true, Data: { Status } })
  }
  expect((await check).Status).toBe(status)
  expect(onRetry).toHaveBeenCalledTimes(retries)
  expect(sent).toHaveLength(statuses.length)
})
