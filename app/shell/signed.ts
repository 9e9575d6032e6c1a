import { session } from '#framework/session'
import { securityHashText } from '#model/payments/security-hash'
import { qmPlugins } from '#phone/plugins'
import type { WireRecord } from '#screen/record'

/** Adds the hash by which the service knows that a request arrives as it was sent. Nothing in it may change afterwards. */
export async function signed<R extends WireRecord & { SecurityHash: string | null }>(request: R): Promise<R> {
  const text = securityHashText(request, session.getPaymentToken() ?? '')
  request.SecurityHash = await qmPlugins.security.generateHash(text)
  return request
}
