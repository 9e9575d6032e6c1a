import { LATE } from '#api/memory'
import { DoubtTold } from '#api/operation'
import { APIFactory } from '#framework/requests/factory'
import { codedFailure, codeOf, isUncertain, wasNeverSent } from '#framework/requests/failure'
import { session } from '#framework/session'
import { isKnownCode } from '#messages/catalogue'
import { PhoneStorage } from '#phone/storage'

declare module '#framework/session' {
  interface SessionEntries {
    /** When each was sent. Some phones can't keep it. */
    paymentsOnTheirWay: Record<string, number>
  }
}

/** What makes two payments the same. Both ends are known by numbers that hold in another login, too. */
interface Payment {
  from: string
  to: string | number
  amount: number
}

/** Where nobody knows whether it went through, members read one of these after the login, and the other before. */
const doubts: readonly (string | null)[] = ['M007', 'M094']

/** Whether an answer with this code says for sure that no money has moved. One that nobody knows may say anything. */
export const isRefusal = (code: string | null): boolean => isKnownCode(code) && !doubts.includes(code)

function isInDoubt(failure: unknown): boolean {
  const reason = failure instanceof DoubtTold ? failure.cause : failure
  return doubts.includes(codeOf(reason)) || (isUncertain(reason) && !wasNeverSent(reason))
}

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
  const kept = session.get('paymentsOnTheirWay') ?? (await PhoneStorage.getPaymentsOnTheirWay().catch(() => null)) ?? {}
  // Whoever has set the clock back since waits no longer for it.
  const others = Object.fromEntries(Object.entries(kept).filter(([, sentAt]) => Math.abs(Date.now() - sentAt) < LATE))
  if (payment in others) throw codedFailure('M904', null)

  const keep = (isOnItsWay: boolean) => {
    const all = isOnItsWay ? { ...others, [payment]: Date.now() } : others
    session.set('paymentsOnTheirWay', all)
    PhoneStorage.setPaymentsOnTheirWay(all).catch(() => {})
  }
  keep(true)
  // Once the member has to prove who they are, however long that takes, it moves money only with the proof.
  const stopListening = APIFactory.on('apiProof', keep)
  try {
    const answer = await call()
    keep(!isClear(answer))
    return answer
  } catch (failure) {
    keep(isInDoubt(failure))
    throw failure
  } finally {
    stopListening()
  }
}
