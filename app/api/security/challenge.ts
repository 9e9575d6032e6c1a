import { cardReaderProof, challengeAnswer } from '../challenge-answer'
import { form } from '../operation'

/** The proof that a call waits for, by card reader or by strong authentication. */
export const Challenge = {
  submitRca: challengeAnswer('Security/AuthenticateUsingRca/Authenticate', cardReaderProof),
  cancelRca: form('Security/AuthenticateUsingRca/Cancel'),
  submitSca: challengeAnswer(
    'Security/AuthenticateUsingSca/AuthenticateChallenge',
    (RsaEncryptedBlock, AesEncryptedBlock, AuthenticationFactor) => ({
      RsaEncryptedBlock,
      AesEncryptedBlock,
      AuthenticationFactor,
    }),
  ),
  cancelSca: form('Security/AuthenticateUsingSca/Cancel', (AuthenticationFactor: number) => ({ AuthenticationFactor })),
}
