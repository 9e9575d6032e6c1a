import { cardReaderProof, challengeAnswer } from '../challenge-answer'
import { form } from '../operation'

/** The proof that a call of a consent session waits for. It is always one by card reader. */
export const Challenge = {
  submitRca: challengeAnswer('Security/AuthenticateUsingSca/AuthenticateChallenge', cardReaderProof, {
    indicator: 'Redirecting...',
  }),
  cancelRca: form('Security/AuthenticateUsingSca/Cancel'),
}
