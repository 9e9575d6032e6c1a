/*
 * Checks how shops are found, remembered and forgotten, with a played phone in place of the real
 * one and a spy in place of the service. Each test first sets up the phone with what it has stored
 * and what decrypting gives, then lets a new Merchants work on made-up payments. What goes to
 * encryption is caught on its way through the bridge, so that a test can look into the cache that
 * would be stored.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Accounts } from '#api/accounts/accounts'
import { EnrichedTransactionsInitialResponseModel } from '#model/accounts/merchant'
import { TransactionModel } from '#model/accounts/transaction'
import { readRecord } from '#screen/record'
import { playPhone } from '#shell/fixture'
import { Merchants } from './merchants'
import { transactionFrom } from './transactions'

const STORED = 'ENRICHED TRANSACTION CACHE'
/**
 * New shops are filed under set 3, and sets up to and including 1 are out of date.
 */
const sets = { CacheDateId: 3, MinCacheDateId: 1 }
/**
 * A null Key leaves EnrichedInformation null as well, which makes a payment that no shop is looked
 * up for.
 */
const payment = (Key: string | null, more = {}) =>
  transactionFrom(
    readRecord(TransactionModel, {
      Heading: `SHOP ${Key}`,
      Amount: -4,
      Date: '2026-03-05',
      EnrichedInformation: Key && { Key, CanEnhance: true },
      ...more,
    }),
    true,
  )
const corner = { MerchantName: 'Corner', LogoURL: 'corner.png', Website: null }

/** What the phone encrypts, as it gets it. */
let kept: string | null
const phone = async (stored: string, decrypted: unknown) => {
  await playPhone({
    state: 'AccountsSeen',
    stored: { [STORED]: stored },
    answers: { 'Security.decryptAdhocAes': decrypted, 'Security.encryptAdhocAes': 'secret' },
  })
  // The bridge is wrapped after playPhone. The call is still passed on with all its arguments,
  // because storing goes on only once encryption has answered.
  const { exec } = window.nativeBridge!
  window.nativeBridge!.exec = (service, action, values, ...told) => {
    if (action === 'encryptAdhocAes') kept = values[0] as string
    exec(service, action, values, ...told)
  }
}
/**
 * The answer is the same whatever is asked for: only m1 is known, so m2 stays without a shop.
 */
const ask = () =>
  vi
    .spyOn(Accounts, 'getEnrichedTransactionsInitialDetails')
    .mockImplementation(async () =>
      readRecord(EnrichedTransactionsInitialResponseModel, { EnrichedTransactions: { m1: corner } }),
    )

beforeEach(() => {
  vi.restoreAllMocks()
  kept = null
})

test('a shop that the service knows gives the transaction its name and logo, also the next time', async () => {
  await phone('', null)
  const service = ask()
  const merchants = new Merchants()
  const paid = payment('m1', { AdditionalData: 'Card 7314' })
  const found = await merchants.find([paid, payment('m2'), payment(null)], sets)
  expect([...found.keys()]).toEqual([paid])
  const named = { Heading: 'Corner', FallbackInitial: 'C', AdditionalData: 'SHOP m1\nCard 7314', LogoURL: 'corner.png' }
  expect(found.get(paid)).toMatchObject(named)
  expect(merchants.recall([paid], sets)[0]).toMatchObject(named)
  // One request carries both keys, and the payment without a key isn't in it.
  expect(service.mock.calls).toEqual([[['m1', 'm2']]])
  expect(JSON.parse(kept!).dataDates).toEqual({ 3: [expect.stringContaining('"m1"')] })
})

test('shops of sets that the service has renewed are forgotten', async () => {
  // Must match the cache key that Merchants builds: amount, date and shop key, in that order.
  // Month 2 is March.
  const key = JSON.stringify([-4, new Date(2026, 2, 5), 'm1'])
  await phone('secret', { lastClearedDate: 0, data: { [key]: corner }, dataDates: { 1: [key] } })
  const merchants = new Merchants()
  await merchants.open()
  // Nothing is cleared yet, as lastClearedDate is already 0. The next call passes 1, which drops
  // set 1 for good, so these two can't change places.
  expect(merchants.recall([payment('m1')], { ...sets, MinCacheDateId: 0 })[0]!.Heading).toBe('Corner')
  expect(merchants.recall([payment('m1')], sets)[0]!.Heading).toBe('SHOP m1')
})

test('no more are asked for at once than the service answers, and none where the phone can’t be read', async () => {
  await phone('', null)
  const service = ask()
  await new Merchants().find(
    Array.from({ length: 500 }, (_, place) => payment(`k${place}`)),
    sets,
  )
  // Of 500 unknown shops the first 480 are asked for, and the other 20 wait for a later call.
  expect(service.mock.calls[0]![0]).toHaveLength(480)
  await phone('unreadable', new Error('wrong key'))
  expect(await new Merchants().find([payment('m1')], sets)).toEqual(new Map())
  // Still the one call from before: find gave up when the cache couldn't be opened, before it
  // asked the service.
  expect(service).toHaveBeenCalledOnce()
})
