/*
 * Follows a call that is met by a challenge and still ends with its own data. The goal is asked
 * for, the reply carries a challenge, and `apiChallenge` hands over `paramMapper` and `success`.
 * The proof is then sent, and its answer settles the first call.
 */
import { expect, test } from 'vitest'
import { requestEvents } from '#framework/requests/activity'
import { API, type ChallengeDetails } from '#framework/requests/challenge'
import { playService } from '#framework/requests/fixture'
import { ChallengeModel } from '#model/security/challenge'
import { SavingsGoal } from '../accounts/savings-goal'
import { Challenge } from './challenge'

test('the answer to a challenge is read as the waiting call would have been', async () => {
  API.ChallengeModel = ChallengeModel
  const sent = playService()
  const waiting = SavingsGoal.getSavingsGoal(3)
  // The listener has to be in place before the challenge is answered below, or the event would
  // pass unheard.
  const challenged = new Promise<ChallengeDetails>((resolve) => {
    requestEvents.on('apiChallenge', resolve, { once: true })
  })
  sent[0]?.answer({ Success: false, Challenge: { Details: {} } })

  const { paramMapper, success } = await challenged
  const answered = Challenge.submitRca('rsa', 'aes', 1, paramMapper)
  expect(sent[1]).toMatchObject({
    path: 'Security/AuthenticateUsingRca/Authenticate',
    body: 'paramCount=3&rsaEncryptedBlock=rsa&aesEncryptedBlock=aes&cardIndex=1',
  })
  sent[1]?.answer({ Success: true, Data: { AccountIndex: 3, GoalName: 'Holiday' } })
  success(await answered)
  expect(await waiting).toMatchObject({ GoalName: 'Holiday' })
})
