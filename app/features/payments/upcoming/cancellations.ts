import { PhoneStorage } from '#phone/storage'

type Requests = Record<string, true>

const read = (): Promise<Record<string, Requests>> =>
  PhoneStorage.getDirectDebitCancellationRequests().catch(() => ({}))

/** Nobody waits for it: without it, a member only learns less. */
function write(all: Record<string, Requests>): void {
  PhoneStorage.setDirectDebitCancellationRequests(all).catch(() => {})
}

/** Older versions knew an account by its last digits, which another may have, too. */
const requestsOn = (accountNumber: string, all: Record<string, Requests>): Requests => ({
  ...all[accountNumber.slice(-4)],
  ...all[accountNumber],
})

/**
 * The direct debits that members have asked to cancel. The society lists them until the other bank has followed, and only
 * this phone knows that they are about to end.
 */
export const cancellations = {
  isRequested: async (accountNumber: string, paymentId: string): Promise<boolean> =>
    paymentId in requestsOn(accountNumber, await read()),

  async add(accountNumber: string, paymentId: string): Promise<void> {
    const all = await read()
    write({ ...all, [accountNumber]: { ...all[accountNumber], [paymentId]: true } })
  },

  /** Answers which of the direct debits are about to end. Those that are no longer listed have ended, and are forgotten. */
  async among(accountNumber: string, listed: readonly string[]): Promise<string[]> {
    const all = await read()
    const requests = requestsOn(accountNumber, all)
    const ending = listed.filter((id) => id in requests)
    write({ ...all, [accountNumber]: Object.fromEntries(ending.map((id) => [id, true])) })
    return ending
  },
}
