import { Authentication } from '#framework/external'
import { codedFailure } from '#framework/requests/failure'
import { session } from '#framework/session'
import { type EncryptedBlocks, qmPlugins } from '#phone/plugins'
import type { ReaderAnswer } from './card-reader'

/** What the service compares is the code of each digit's character. */
export const characterCodes = (digits: readonly string[]): number[] => digits.map((digit) => digit.charCodeAt(0))

/** Ties an answer to this run of the application, on this phone. */
const origin = () => ({ ServerCanary: session.getCanary(), DeviceGuid: '{guid}' })

/**
 * What proves a member at a login, spelt and ordered as the service reads it. Only the phone knows what belongs in place
 * of "{guid}".
 */
export const loginAnswers = {
  passnumber: (digits: readonly string[]) => ({ SubmittedPassNumberDigits: characterCodes(digits), ...origin() }),

  cardReader: ({ card, passcode }: ReaderAnswer) => ({
    EncryptedCardNumber: card.EncryptedCardNo,
    CardIssueNumber: card.IssueNumber,
    RcaToken: passcode,
    ...origin(),
  }),

  biometrics: (ClidSignature: string) => {
    const { ServerCanary, DeviceGuid } = origin()
    return { ClidSignature, DeviceGuid, ServerCanary }
  },
}

/** Has the phone encrypt an answer. When it can't, the member is told like of any other call that failed. */
export const encrypted = (answer: object): Promise<EncryptedBlocks> => orFailure(qmPlugins.security.encrypt(answer))

/** The same as the older challenge wants it. */
export const encryptedForReader = (answer: object): Promise<[rsa: string, aes: string]> =>
  orFailure(qmPlugins.security.generateRcaChallengeEncryptedBlock(answer))

/** What a member will log in with from now on: for the first time, or in place of what they had. */
export const encryptedCredentials = {
  first: (credentials: object): Promise<string> =>
    orFailure(qmPlugins.security.encryptNewCredentials(JSON.stringify(credentials))),
  changed: (credentials: object): Promise<string> =>
    orFailure(qmPlugins.security.encryptUpdatedCredentials(JSON.stringify(credentials))),
}

async function orFailure<T>(encryption: Promise<T>): Promise<T> {
  try {
    return await encryption
  } catch {
    const code = Authentication.isConsentSession() ? 'CM042' : 'M001'
    throw { ...codedFailure(code, null), description: 'Failed to generate encryption block.' }
  }
}
