import { randomUUID } from 'node:crypto'
import type { ChallengeModel } from '#model/consent/challenge'
import type { ChallengeScaModel } from '#model/security/challenge'
import { BadRequest, type Fields } from '../fields'
import type { Member } from '../member/member'
import { type Answer, type Operations, Refusal } from '../operation'
import {
  cardReaderCards,
  cardReaderStatus,
  checkCardReader,
  checkDigits,
  checkSignature,
  type Failures,
  passnumberFactor,
  readerCard,
} from '../proof'
import type { Session } from '../session'
import { openBlocks } from './login'

/** How the blocks of a card reader's answer are spelt. */
export const CARD_READER_BLOCKS = ['rsaEncryptedBlock', 'aesEncryptedBlock'] as const

const UNPREDICTABLE_NUMBER = '40718263'

const PASSNUMBER: Failures = { wrong: 'M485', last: 'M485', locked: 'M506' }
/** For those without a card reader, who have no other way to go on. */
const ONLY_PASSNUMBER: Failures = { wrong: 'M487', last: 'M487', locked: 'M507' }
const CARD_READER: Failures = { wrong: 'M208', last: 'M208', locked: 'M504' }
/** In the older challenge, which ends there; the session goes on. */
const CARD_READER_ALONE: Failures = { wrong: 'M208', last: 'M212', locked: 'M209' }

/** Parks a call until the member proves who they are, by passnumber, card reader or biometrics. */
export function challenge(member: Member, session: Session, proceed: () => unknown) {
  const TransactionId = park(session, proceed)
  const { Available, Positions } = passnumberFactor(member, session)
  const factors = {
    MaaFPassnumberMethodAvailable: Available,
    MaaFBiometricsMethodAvailable: session.device?.biometricKey != null,
    RcaMethodAvailable: cardReaderCards(member).length > 0,
    RcaStatusValue: cardReaderStatus(member),
    PassnumberFactor: { Positions },
    RcaFactor: { Cards: cardReaderCards(member).map(readerCard), UnpredictableNumber: UNPREDICTABLE_NUMBER },
    TransactionId,
  }
  const ScaChallenge: Answer<ChallengeScaModel> = {
    ScaDetails: {
      AuthenticationMethodsAndFactors: factors,
      ShowAdditionalContent: false,
      ShowAdditionalPassnumberText: false,
    },
  }
  return { ScaChallenge }
}

/** The older challenge, which takes the card reader alone. The consent service knows no other. */
export function cardReaderChallenge(member: Member, session: Session, proceed: () => unknown) {
  const RcaCards = cardReaderCards(member).map(readerCard)
  const details = {
    RcaCards,
    ShowAdditionalContent: false,
    TransactionAmount: null,
    UnpredictableNumber: UNPREDICTABLE_NUMBER,
    TransactionId: park(session, proceed),
  }
  const Challenge: Answer<ChallengeModel> = { RcaDetails: RcaCards.length ? details : null }
  return { Challenge }
}

function park(session: Session, proceed: () => unknown): string {
  const transactionId = randomUUID()
  session.challenges.push({ transactionId, proceed })
  return transactionId
}

/** The ways to answer, by the number of the factor. */
const ANSWERS: Record<string, (sealed: Fields, member: Member, session: Session) => void> = {
  1: (sealed, member) =>
    checkCardReader(member, sealed.text('encryptedCardNumber'), sealed.text('rcaToken'), CARD_READER),
  2: (sealed, member, session) => {
    const failures = cardReaderCards(member).length > 0 ? PASSNUMBER : ONLY_PASSNUMBER
    checkDigits(member, session, sealed.numbers('submittedPassNoDigits'), failures)
  },
  3: (sealed, _member, session) =>
    checkSignature(session, [session.clid, sealed.text('transactionId')], sealed.text('signature'), 'M508'),
}

/** The answer comes back as the answer of the call that was challenged. */
export const challenges = {
  'Security/AuthenticateUsingSca/AuthenticateChallenge': (fields, member, session) => {
    const answer = fields.oneOf('AuthenticationFactor', ANSWERS)
    const sealed = openBlocks(fields)
    answer(sealed, member, session)
    return proceed(session, sealed.text('transactionId'), 'M508')
  },
  'Security/AuthenticateUsingSca/Cancel': (_fields, _member, session) => forget(session),
  'Security/AuthenticateUsingSca/DeviceBiometricsFailure': () => {},

  'Security/AuthenticateUsingRca/Authenticate': (fields, member, session) => {
    const sealed = openBlocks(fields, CARD_READER_BLOCKS)
    const [card, code] = [sealed.text('encryptedCardnum'), sealed.text('submittedRcaPasscode')]
    checkCardReader(member, card, code, CARD_READER_ALONE)
    return proceed(session)
  },
  'Security/AuthenticateUsingRca/Cancel': (_fields, _member, session) => forget(session),
} satisfies Operations

/** Runs the call that the proof names. The older challenge names none: there, it is the one that has waited longest. */
export function proceed(session: Session, transactionId?: string, code?: string): unknown {
  const { challenges } = session
  const challenge = transactionId ? challenges.find((one) => one.transactionId === transactionId) : challenges[0]
  if (!challenge)
    throw code && challenges.length > 0 ? new Refusal(code) : new BadRequest('No call waits for this proof.')
  challenges.splice(challenges.indexOf(challenge), 1)
  return challenge.proceed()
}

/** The member turns down what they were asked first; another call may still wait. */
export function forget({ challenges }: Session): void {
  challenges.shift()
}
