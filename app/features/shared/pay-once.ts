import { LATE, wasNeverSent } from '#api/memory'
import { DoubtTold } from '#api/operation'
import { codedFailure, codeOf, isUncertain } from '#framework/requests/failure'
import { PhoneStorage } from '#phone/storage'

/** What makes two payments the same. Both ends are known by numbers that hold in another login, too. */
interface Payment {
  from: string
  to: string | number
  amount: number
}

/** Where nobody knows whether it went through, members read one of these after the login, and the other before. */
const doubts: readonly (string | null)[] = ['M007', 'M094']

const isInDoubt = (failure: unknown) =>
  failure instanceof DoubtTold || doubts.includes(codeOf(failure)) || (isUncertain(failure) && !wasNeverSent(failure))

const digits = (number: string | number) => String(number).replace(/\D/g, '')

/**
 * Makes a call that moves money, unless the very same payment may still be on its way. The phone keeps that in mind, from before
 * the call until an answer is clear: whoever is in doubt may log in anew or restart the application before they try again.
 */
export async function payOnce<T>(
  { from, to, amount }: Payment,
  call: () => Promise<T>,
  isClear: (answer: T) => boolean = () => true,
): Promise<T> {
  const payment = [digits(from), digits(to), amount].join()
  const kept = await PhoneStorage.getPaymentsOnTheirWay().catch(() => ({}))
  // Whoever has set the clock back since waits no longer for it.
  const others = Object.fromEntries(Object.entries(kept).filter(([, sentAt]) => Math.abs(Date.now() - sentAt) < LATE))
  if (payment in others) throw codedFailure('M904', null)

  // Without a connection it never sets out.
  const isSent = navigator.onLine
  const keep = (isOnItsWay: boolean) => {
    const all = isOnItsWay ? { ...others, [payment]: Date.now() } : others
    PhoneStorage.setPaymentsOnTheirWay(all).catch(() => {})
  }
  keep(isSent)
  try {
    const answer = await call()
    keep(!isClear(answer))
    return answer
  } catch (failure) {
    keep(isSent && isInDoubt(failure))
    throw failure
  }
}
