import { PaymentsAndTransfersResult } from '#model/enums/payments'
import type { PaymentResult } from '#model/payments/payment'
import { BadRequest } from './fields'
import type { Account, Member } from './member/member'
import { nameOf } from './member/money'
import type { Answer } from './operation'
import type { Session } from './session'

type Result = Answer<PaymentResult>
type Verdict = keyof typeof verdicts

const { Success, SoftReject, HardReject, TerminateTransaction, DualSignaturesRequired } = PaymentsAndTransfersResult
const { FaultException, AuthCodeValidationFailed, ScamBlock, ScamChallenge, None } = PaymentsAndTransfersResult

/** What the society can say to a payment, a transfer, a cancellation or a change. */
const verdicts = {
  [SoftReject]: {
    Message:
      "<p>You've set this up before, for the same amount. If you go on, the money will be sent again.</p><p>Are you sure?</p>",
    SoftReject: true,
  },
  [HardReject]: {
    Message: "<p>We can't do this for you in the app. Please call us, and we'll find out why together.</p>",
    HardReject: true,
  },
  [TerminateTransaction]: { TerminateTransaction: true },
  [DualSignaturesRequired]: { DualSignaturesRequired: true },
  [FaultException]: { ErrorMessageCode: 'M001' },
  [AuthCodeValidationFailed]: { Message: 'M347' },
  [ScamBlock]: {},
  [ScamChallenge]: {},
} satisfies Record<number, Result>

/** These wait for the member to make up their mind. */
const WAITING: number[] = [SoftReject, ScamChallenge]

/** These can be asked for by the pence of an amount: £25.02 is rejected softly, £25.03 for good. */
const BY_PENCE: number[] = [SoftReject, HardReject, ScamBlock, ScamChallenge]

/** What an operation does when nothing stands in its way. */
type CarryOut = () => Result | undefined

interface Order {
  /** Names it for good: nothing is carried out twice under one name. Cancellations have none. */
  transactionId?: string
  amount?: number
  /** The step that a rejection is about; `PaymentFailureStep`. */
  about?: number
}

/** Carries out what a member has asked for, unless the society has something to say first. */
export function settle({ settled }: Member, session: Session, order: Order, carryOut: CarryOut): Result {
  const { transactionId = '', amount = 0, about = 0 } = order
  if (settled.has(transactionId)) throw new BadRequest(`Transaction ${transactionId} was carried out before.`)
  const finish = () => {
    const result = carryOut() ?? {}
    if (transactionId && (result.Result ?? Success) === Success) settled.add(transactionId)
    return { Result: Success, Success: true, Message: '', ...result }
  }
  const pence = Math.round(amount * 100) % 100
  const verdict = session.verdict ?? (BY_PENCE.includes(pence) ? pence : Success)
  session.verdict = null
  if (!isVerdict(verdict)) return finish()
  if (WAITING.includes(verdict)) session.undecided.set(transactionId, finish)
  return { Success: false, FailureDueTo: about, ...verdicts[verdict], Result: verdict }
}

/** The member has made up their mind about something that waits. */
export function decide({ undecided }: Session, goesOn: boolean, transactionId = ''): Result {
  const finish = undecided.get(transactionId)
  // A member whose answer was lost says no once more.
  if (!finish && !goesOn) return { Result: None, Success: false }
  if (!finish) throw new BadRequest(`Nothing called "${transactionId}" waits for a decision.`)
  undecided.delete(transactionId)
  return goesOn ? finish() : { Result: None, Success: false }
}

export function notEnough(source: Account): Result {
  const Message = `<p>There isn't enough money in your ${nameOf(source)}. Nothing has been sent.</p>`
  return { Message, Result: HardReject, HardReject: true, Success: false }
}

function isVerdict(value: number): value is Verdict {
  return Object.hasOwn(verdicts, value)
}
