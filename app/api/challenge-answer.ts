import type { ChallengeDetails } from '#framework/requests/challenge'
import { APIFactory } from '#framework/requests/factory'
import type { CallOptions } from '#framework/requests/request'
import type { FormFields } from '#framework/requests/transport'
import type { EndpointPath } from './endpoints'

/**
 * Posts the member's proof: the two encrypted blocks, and the card or the factor behind them. The service answers it as
 * it would have answered the waiting call, whose `paramMapper` has the answer read in the same way.
 */
export function challengeAnswer(
  url: EndpointPath,
  fields: (rsa: string, aes: string, choice: number) => FormFields,
  options?: CallOptions,
) {
  const submit = (rsa: string, aes: string, choice: number, paramMapper: ChallengeDetails['paramMapper']) =>
    APIFactory.create<unknown>(paramMapper({ url, data: fields(rsa, aes, choice) })).request(options)
  return Object.assign(submit, { row: { url } })
}

export const cardReaderProof = (rsaEncryptedBlock: string, aesEncryptedBlock: string, cardIndex: number) => ({
  rsaEncryptedBlock,
  aesEncryptedBlock,
  cardIndex,
})
