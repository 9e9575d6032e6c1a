import type { WireRecord } from '#screen/record'
import { sha256 } from './crypt'
import { BadRequest } from './fields'
import type { Session } from './session'

/**
 * A request that moves money carries a hash of what it says, in a settled order, and of a token that only the phone
 * and the service know. The service knows the order by itself: it would catch the application changing its own.
 */
export function checkHash<R extends WireRecord & { SecurityHash: string }>(
  request: R,
  parts: readonly (keyof R & string)[],
  { paymentToken }: Session,
): void {
  const text = [...parts.map((part) => hashedText(request.get(part))), paymentToken].join('|')
  if (request.SecurityHash !== sha256(text)) {
    throw new BadRequest(`The security hash is not that of ${[...parts, 'the payment token'].join(', ')}.`)
  }
}

function hashedText(value: unknown): string {
  if (!(value instanceof Date)) return String(value ?? '')
  const two = (number: number) => String(number).padStart(2, '0')
  const day = [two(value.getDate()), two(value.getMonth() + 1), value.getFullYear()].join('/')
  return `${day} ${[value.getHours(), value.getMinutes(), value.getSeconds()].map(two).join(':')}`
}
