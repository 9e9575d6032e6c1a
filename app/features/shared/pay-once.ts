import { LATE, wasNeverSent } from '#api/memory'
import { DoubtTold } from '#api/operation'
import { APIFactory } from '#framework/requests/factory'
import { codedFailure, codeOf, type Failure, isUncertain } from '#framework/requests/failure'
import { session } from '#framework/session'
import { isKnownCode } from '#messages/catalogue'
import { PhoneStorage } from '#phone/storage'
import { saysDoubt, unknownOutcome } from '#shell/outcome'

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

/** Whether a code says for sure that no money has moved. One that nobody knows may say anything. */
export const isRefusal = (code: string | null): boolean => isKnownCode(code) && !saysDoubt(code)

/**
 * Whether the code of a failure leaves open what has become of the call. M504 has no message of its own, but says that too many
 * proofs have failed.
 */
export const leavesOpen = (code: string | null): boolean => Boolean(code) && code !== 'M504' && !isRefusal(code)

function isInDoubt(failure: unknown): boolean {
  const reason = failure instanceof DoubtTold ? failure.cause : failure
  if (isUncertain(reason)) return !wasNeverSent(reason) && !(reason as Partial<Failure>).neverSetOut
  return leavesOpen(codeOf(reason))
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
    throw leavesOpen(codeOf(failure)) ? unknownOutcome() : failure
  } finally {
    stopListening()
  }
}
