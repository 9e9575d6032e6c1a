import { LocalStorageHelper } from '#phone/local-storage'

type Requests = Record<string, true>

const read = (): Promise<Record<string, Requests>> =>
  LocalStorageHelper.getDirectDebitCancellationRequests().catch(() => ({}))

const write = async (accountNumber: string, requests: Requests): Promise<void> =>
  LocalStorageHelper.setDirectDebitCancellationRequests({ ...(await read()), [accountNumber]: requests }).catch(
    () => {},
  )

/** Older versions knew an account by its last digits, which another may have, too. */
async function requestsOn(accountNumber: string): Promise<Requests> {
  const all = await read()
  return { ...all[accountNumber.slice(-4)], ...all[accountNumber] }
}

/**
 * The direct debits that members have asked to cancel. The society lists them until the other bank has followed, and only
 * this phone knows that they are about to end.
 */
export const cancellations = {
  isRequested: async (accountNumber: string, paymentId: string): Promise<boolean> =>
    paymentId in (await requestsOn(accountNumber)),

  async add(accountNumber: string, paymentId: string): Promise<void> {
    await write(accountNumber, { ...(await read())[accountNumber], [paymentId]: true })
  },

  /** Answers which of the direct debits are about to end. Those that are no longer listed have ended, and are forgotten. */
  async among(accountNumber: string, listed: readonly string[]): Promise<string[]> {
    const requests = await requestsOn(accountNumber)
    const ending = listed.filter((id) => id in requests)
    await write(accountNumber, Object.fromEntries(ending.map((id) => [id, true])))
    return ending
  },
}
