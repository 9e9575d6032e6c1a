import { LocalStorageHelper } from '#phone/local-storage'

/** Older versions knew an account by its last digits, which another may have, too. */
const keysOf = (accountNumber: string) => [accountNumber, accountNumber.slice(-4)]

const read = () => LocalStorageHelper.getDirectDebitCancellationRequests().catch(() => ({}) as never)

async function write(accountNumber: string, paymentIds: readonly string[]): Promise<void> {
  const all = await read()
  all[accountNumber] = Object.fromEntries(paymentIds.map((id) => [id, true]))
  await LocalStorageHelper.setDirectDebitCancellationRequests(all).catch(() => {})
}

/**
 * The direct debits that members have asked to cancel. The society lists them until the other bank has followed, and only
 * this phone knows that they are about to end.
 */
export const cancellations = {
  async of(accountNumber: string): Promise<string[]> {
    const all = await read()
    return keysOf(accountNumber).flatMap((key) => Object.keys(all[key] ?? {}))
  },

  async add(accountNumber: string, paymentId: string): Promise<void> {
    await write(accountNumber, [...(await cancellations.of(accountNumber)), paymentId])
  },

  /** Answers which of the listed direct debits are about to end, and forgets those that have. */
  async among(accountNumber: string, listed: readonly string[]): Promise<string[]> {
    const ending = (await cancellations.of(accountNumber)).filter((id) => listed.includes(id))
    await write(accountNumber, ending)
    return ending
  },
}
