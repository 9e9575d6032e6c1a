import { CardStatus } from '#model/enums/cards'
import { FactorUnavailableReason, RCAStatus } from '#model/enums/security'
import { decrypt, isSignedBy } from './crypt'
import { BadRequest, Fields } from './fields'
import type { Card, Member } from './member/member'
import { Refusal } from './operation'
import type { Session } from './session'

const MOST_FAILURES = 3
/** Minutes for which a phone is shut out after too many wrong card-reader codes. */
const LOCK_DURATION = 30

/** The digits asked for, one row after the other. */
const ROWS = [
  [1, 3, 5],
  [2, 4, 6],
  [1, 4, 6],
  [2, 3, 5],
]

const CODE_OF_ZERO = '0'.charCodeAt(0)

/** The messages for a failed proof: while there are chances, before the last one, and when it was the last. */
export interface Failures {
  wrong: string
  last: string
  locked: string
}

/** Opens what the phone encrypted. Its names depend on what it proves, so the fields say which one is missing. */
export function openSealed(rsaBlock: string, aesBlock: string): Fields {
  try {
    return new Fields(decrypt(rsaBlock, aesBlock) as Record<string, unknown>)
  } catch {
    throw new BadRequest('The encrypted blocks cannot be opened with the keys of /desk/keys.')
  }
}

/** New credentials travel as one text: both blocks with a point between them. */
export function openCredentials(text: string): Fields {
  const [rsa = '', aes = ''] = text.split('.')
  return openSealed(rsa, aes)
}

/** What is sealed belongs to this run of this phone: nobody else can send it again. */
export function checkOrigin(canary: string, guid: string, session: Session): void {
  if (canary !== session.canary) throw new BadRequest('The encrypted canary is not that of the request.')
  if (guid !== session.device?.guid) throw new BadRequest('The encrypted device is not the one that logged in.')
}

/** Chooses the digits to ask for. They stay the same until they were answered rightly. */
function askForDigits({ security }: Member, session: Session): number[] {
  session.asked = ROWS[security.proofs % ROWS.length]!
  return session.asked.map((position) => CODE_OF_ZERO + position)
}

export function checkDigits({ security }: Member, session: Session, codes: number[], failures: Failures): void {
  const expected = session.asked.map((position) => security.passnumber.charCodeAt(position - 1))
  const isRight = expected.length > 0 && expected.join() === codes.join()
  count(security.failures, 'passnumber', isRight, failures)
  security.proofs++
}

export function checkCardReader(member: Member, token: string, code: string, failures: Failures): void {
  const isRight =
    cardReaderCards(member).some((card) => card.token === token) && code === member.security.cardReaderCode
  count(member.security.failures, 'cardReader', isRight, failures)
}

/** A phone signs the JSON text of a list after the fingerprint or face was recognised. */
export function checkSignature({ device }: Session, list: string[], signature: string, code: string): void {
  const key = device?.biometricKey
  if (!key || !isSignedBy(key, JSON.stringify(list), signature)) throw new Refusal(code)
}

function count(
  made: Member['security']['failures'],
  kind: keyof Member['security']['failures'],
  isRight: boolean,
  { wrong, last, locked }: Failures,
): void {
  if (made[kind] >= MOST_FAILURES) throw locking(locked)
  if (isRight) {
    made[kind] = 0
    return
  }
  made[kind]++
  const left = MOST_FAILURES - made[kind]
  throw left > 1 ? new Refusal(wrong) : left === 1 ? new Refusal(last) : locking(locked)
}

export function locking(code: string): Refusal {
  return new Refusal(code, { ChannelLockDuration: LOCK_DURATION })
}

/** The cards that work in the member's card reader, if they have one. */
export function cardReaderCards({ cards, hasCardReader }: Member): Card[] {
  return hasCardReader ? cards.filter(({ status }) => status === CardStatus.Normal) : []
}

export function lastDigits(number: string): string {
  return `****${number.slice(-4)}`
}

/** Whether the passnumber can be used, and which of its digits are asked for. */
export function passnumberFactor(member: Member, session: Session) {
  const isBlocked = member.security.failures.passnumber >= MOST_FAILURES
  return {
    Available: !isBlocked,
    Positions: isBlocked ? [] : askForDigits(member, session),
    UnavailableReasonCode: isBlocked ? FactorUnavailableReason.PassnumberBlocked : FactorUnavailableReason.None,
  }
}

/** Whether the next wrong passnumber is the last. */
export function isLastAttempt({ security }: Member): boolean {
  return security.failures.passnumber === MOST_FAILURES - 1
}

export function cardReaderStatus(member: Member): number {
  return cardReaderCards(member).length > 0 ? RCAStatus.RCAEnabled : RCAStatus.NotRCAEnabled
}

export function cardReaderFactor(member: Member) {
  const cards = cardReaderCards(member)
  return { Available: cards.length > 0, Cards: cards.map(readerCard) }
}

export function readerCard({ token, number }: Card) {
  return { EncryptedCardNo: token, IssueNumber: '1', RevealedDigitString: lastDigits(number) }
}
