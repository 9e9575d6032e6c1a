import { PhoneStorage } from '#phone/storage'

type Requests = Record<string, true>

const read = (): Promise<Record<string, Requests>> =>
  PhoneStorage.getDirectDebitCancellationRequests().catch(() => ({}))

/** Nobody waits for it: without it, a member only learns less. */
function write(all: Record<string, Requests>): void {
  PhoneStorage.setDirectDebitCancellationRequests(all).catch(() => {})
}

/** Older versions knew an account by these, which another may have, too. Some accounts have no number at all. */
const lastDigits = (accountNumber: string | null) => (accountNumber ?? '').slice(-4)

/**
 * The direct debits that members have asked to cancel. The society lists them until the other bank has followed, and only
 * this phone knows that they are about to end.
 */
export const cancellations = {
  isRequested: async (accountNumber: string, paymentId: string): Promise<boolean> =>
    paymentId in ((await read())[accountNumber] ?? {}),

  async add(accountNumber: string, paymentId: string): Promise<void> {
    const all = await read()
    write({ ...all, [accountNumber]: { ...all[accountNumber], [paymentId]: true } })
  },

  /**
   * Answers which of the direct debits are about to end. Those that are no longer listed have ended, and are forgotten: but
   * what an older version has kept may belong to another of the member's accounts.
   */
  async among(accountNumber: string, listed: readonly string[], others: readonly string[]): Promise<string[]> {
    const digits = lastDigits(accountNumber)
    const { [digits]: older = {}, ...all } = await read()
    const ending = listed.filter((id) => id in older || id in (all[accountNumber] ?? {}))
    const left = Object.keys(older).filter((id) => !ending.includes(id))
    const isShared = left.length > 0 && others.some((other) => lastDigits(other) === digits)
    write({ ...all, ...(isShared && { [digits]: requests(left) }), [accountNumber]: requests(ending) })
    return ending
  },
}

const requests = (ids: readonly string[]): Requests => Object.fromEntries(ids.map((id) => [id, true]))
