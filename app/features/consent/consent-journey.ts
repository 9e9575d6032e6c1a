import { Reports } from '#analytics/reports'
import { wasNeverSent } from '#api/memory'
import { Navigation } from '#framework/navigation'
import { API } from '#framework/requests/challenge'
import type { RawReply } from '#framework/requests/envelope'
import {
  CallCancelled,
  codedFailure,
  codeOf,
  type Failure,
  isUncertain,
  statusFailure,
} from '#framework/requests/failure'
import { type SessionEntries, session } from '#framework/session'
import { AuthorisationsModel, type CustomerAuthorisationModel } from '#model/consent/authorisation'
import type { RedirectionResponseModel } from '#model/consent/token'
import { AuthType, ErrorTokenCode, ScamType } from '#model/enums/consent'
import { LoadingIndicator } from '#phone/loading-indicator'
import { isVrpPayment } from '#rules/consent-words'
import { type Plain, readRecord } from '#screen/record'
import { ConsentSession } from '#shell/consent-session'
import { crashLog } from '#shell/error-handler'
import { Journey } from '#shell/journey'
import { SessionState } from '#shell/session-state'
import { leavesOpen } from '../shared/pay-once'
import { offerAnotherTry } from './another-try'
import { fillGaps, PROCESS } from './authorisation'

/** Where the member is handed back. The service may have left it out. */
export interface WayOn {
  RedirectionUrl: string | null
}

/** The consent process is locked. */
const LOCKED = 'CM136'

/** The service doesn't know itself whether it was paid. */
const DOUBTED = 'CM133'

/** Lets a member read what a provider asks for, and decide. Every way out ends the session. */
export class ConsentJourney extends Journey {
  private hasShown = false

  override onStart(...way: Parameters<Journey['onStart']>): void {
    super.onStart(...way)
    this.hasShown = false
  }

  override showView(...shown: Parameters<Journey['showView']>): boolean {
    const hasCome = super.showView(...shown)
    this.hasShown ||= hasCome
    return hasCome
  }

  override customHandleBackButton(): boolean {
    return handedBackInDoubt()
  }

  /** Whoever fails a challenge, or turns it down, is handed back. */
  override async onFailure(error: unknown): Promise<void> {
    // Calls that were still waiting end with the session.
    if (SessionState.getHasEnded()) return
    const isFailed = error === API.ChallengeFailed
    if (isFailed || error === API.ChallengeCancelled) {
      crashLog(`CustAuth failure - ${this.fullName.split('.').at(-1)}`)
      const { AuthUIFail, AuthUIAbandon } = ErrorTokenCode
      ConsentSession.redirectWithErrorTokenAndTidyUp(isFailed ? AuthUIFail : AuthUIAbandon)
    } else if (codeOf(error) === LOCKED) ConsentSession.logoutViaChallenge(LOCKED)
    else if (noteIfPaid(error)) throw error
    else if (!canTryAgain(error) && handedBackInDoubt()) return
    else if (this.hasShown) throw error
    else await offerAnotherTry(error, this.startRoute)
  }

  /**
   * Holds the member until what they have decided is answered. Where the answer is lost, it may have been done all the same:
   * from then on nobody is told that nothing has happened, unless another try is answered.
   */
  protected async decided<T>(update: Promise<RawReply<T>>, goOn: (answer: T) => void): Promise<void> {
    session.set('awaitsOutcome', true)
    const { data } = await this.holds(update.then(withOutcome))
      .catch((error) => {
        if (mayBeDone(error)) noteOutcome('inDoubt')
        throw error
      })
      .finally(() => session.set('awaitsOutcome', null))
    noteOutcome(null)
    goOn(data)
  }

  /** Tells a member who has nothing to decide that it goes on by itself. */
  protected async whileRedirecting(work: () => Promise<void>): Promise<void> {
    LoadingIndicator.setExtendApiIndicator('Redirecting...')
    try {
      await work()
    } finally {
      LoadingIndicator.setExtendApiIndicator(null)
    }
  }

  /** The provider has got what it asked for, even if the service doesn't say where the member goes on. */
  protected succeed(answer: Plain<RedirectionResponseModel>): void {
    noteOutcome('given')
    const records = session.setTemp({ RedirectionUrl: answer.RedirectionUrl ?? null } satisfies WayOn)
    Navigation.redirectTo(`authsuccess?records=${records}`)
  }
}

/** The answer is lost or says nothing that is known, or a fault has taken the member away from it. */
const mayBeDone = (error: unknown) =>
  error instanceof CallCancelled ||
  codeOf(error) === DOUBTED ||
  ((isUncertain(error) || leavesOpen(codeOf(error))) && !wasNeverSent(error))

/** An answer that says nothing, or nothing that is known, may stand for a warning, and counts as lost. */
function withOutcome<T>(reply: RawReply<T>): RawReply<T> {
  const { data } = reply
  if (data instanceof Object || Object.values<unknown>(ScamType).includes(data)) return reply
  throw statusFailure('TechnicalProblem')
}

/** What has become of the decision; null as long as nothing has. */
export function noteOutcome(outcome: SessionEntries['consentOutcome'] | null): void {
  // The answer may come after the end of the session.
  const type = session.get('AuthorisationData')?.authorisationType
  const isPayment = type === AuthType.PaymentInitiation && !isVrpPayment()
  session.set('consentOutcome', outcome)
  session.set('untoldDoubt', outcome === 'inDoubt' ? (isPayment ? 'CM133' : 'CM093') : null)
}

/** Whoever is told that they have paid it already must not read at the end that it didn't go ahead. */
export function noteIfPaid(error: unknown): boolean {
  const isPaid = codeOf(error) === 'CM178'
  if (isPaid) {
    noteOutcome('inDoubt')
    session.set('untoldDoubt', null)
  }
  return isPaid
}

export const isInDoubt = () => session.get('consentOutcome') === 'inDoubt'

/**
 * Without a connection they can: a request is carried out once. A refusal of the second try says nothing of the first, which
 * may be the reason for it.
 */
function canTryAgain(error: unknown): boolean {
  return error instanceof CallCancelled || (error as Partial<Failure>).responseStatus === 'NoInternetConnection'
}

/**
 * Whoever turns away is asked first, and promised that nothing will be shared or paid. Where that may have happened, they
 * read so instead, and are handed back.
 */
export function handedBackInDoubt(): boolean {
  const hasToGo = isInDoubt()
  if (hasToGo) ConsentSession.redirectWithErrorTokenAndTidyUp(ErrorTokenCode.AuthUIFail)
  return hasToGo
}

/** Nobody can be asked to agree to it as it is. */
export const incomplete = () => codedFailure('CM029', null)

/** The consent to decide on. Its details come as plain JSON, with dates as texts. */
export function readConsent([consent]: readonly CustomerAuthorisationModel[]) {
  if (!consent?.AuthorisationDetails) throw incomplete()
  const details = readRecord(AuthorisationsModel, consent.AuthorisationDetails)
  fillGaps(details)
  if (!details.TppClientName) throw incomplete()
  return { consent, details }
}

/** Tells analytics of a decision, with what it was about. */
export function reportDecision(about: Record<string, unknown> = {}): void {
  Reports.updateProcessData(PROCESS, about)
  Reports.trackAction('button', {}, true)
}
