import { Authentication, Failures } from '#framework/external'
import type { RawReply, RequestConfig } from '#framework/requests/envelope'
import { APIFactory } from '#framework/requests/factory'
import { CallCancelled, codedFailure, type Failure, isUncertain, statusFailure } from '#framework/requests/failure'
import { outdateAnswers } from '#framework/requests/freshness'
import type { CallOptions } from '#framework/requests/request'
import type { FormFields } from '#framework/requests/transport'
import { type RecordClass, WireRecord } from '#screen/record'
import type { EndpointPath } from './endpoints'
import type { LetsOn, Memory } from './memory'

/** What belongs to an operation whatever it is called with. */
interface Row {
  readonly url: EndpointPath
  /** The answer is one record of this class. */
  readonly model?: RecordClass
  /** The answer is a list of records of this class. */
  readonly store?: RecordClass
  readonly none?: RequestConfig['none']
  readonly onlyReads?: boolean
}

/** One operation of the service. A call resolves with what was read from the answer, and rejects with a `Failure`. */
export interface Operation<A extends unknown[], T> {
  (...args: A): Promise<T>
  readonly row: Row
  /** What callers get for an answer, which is null where a record was asked for and none came. */
  readonly read: (answer: T | null) => T
  /** What a call with these arguments asks. */
  readonly config: (...args: A) => RequestConfig
  /** The message where nobody knows whether it was done. Null for what only reads, and for what can be done again. */
  readonly inDoubt: true | MessageCode | null
}

interface Settings {
  /** The text on the loading indicator, "Loading..." unless said otherwise; false for none. */
  indicator?: string | false
  /** Runs when the call has ended, whatever its outcome. */
  finally?: () => void
  /**
   * For what must not be believed undone: what a member is told where nobody knows whether it was done. True: to look before
   * they try again. Who waits for the call is then rejected with `DoubtTold`.
   */
  inDoubt?: true | MessageCode
  /** The phone keeps something of the answer: whoever waits for it hears it even after the end of the session. */
  outlivesSession?: true
  /** Whoever sends it hears by "apiProof" whether the member's proof for it is on its way. */
  movesMoney?: true
  /** What it has the service keep in mind. With `goesBy`, it only adds to that. */
  chooses?: Memory
  /** What the service keeps in mind and isn't told again. */
  goesBy?: Memory
  /** Who may go on there at once, where it was lost and may still arrive: whoever has made the same choice, unless said otherwise. */
  letsOn?: LetsOn
}

export type MessageCode = `M${number}`

interface AnswerSettings<T> extends Settings {
  /** The record class of the answer, which has to come: without data it counts as lost. Without a class it is a `RawReply`. */
  answer?: AnswerClass<T>
  /** An answer without data is one, too: then it is an empty record. */
  mayBeEmpty?: boolean
}

interface AnswerClass<T> extends Pick<RecordClass, 'fullName' | 'fields' | 'identity'> {
  new (values?: object): T
}

/** As `answer`: the reply stays raw, and this is the type of its data. */
export const raw = <T>() => undefined as unknown as AnswerClass<RawReply<T>>

export const noFields = () => ({})

/** Posts form fields, named as the service names them. */
export function form<A extends unknown[] = [], T = RawReply>(
  url: EndpointPath,
  fields: (...args: A) => FormFields = noFields,
  { answer, mayBeEmpty, ...settings }: AnswerSettings<T> = {},
): Operation<A, T> {
  return operation(
    { url, model: answer as RecordClass | undefined },
    settings,
    fields,
    mayBeEmpty ? orEmpty(answer!) : orFailed,
  )
}

/** Asks for one record. Without it the call has failed. */
export function load<T extends WireRecord, A extends unknown[] = []>(
  url: EndpointPath,
  model: RecordClass<T>,
  fields: (...args: A) => FormFields = noFields,
  settings: Settings = {},
): Operation<A, T> {
  return operation({ url, model, onlyReads: true }, settings, fields, orFailed<T>)
}

/** Asks for one record that there may not be: then the answer is null. */
export function loadIfAny<T extends WireRecord, A extends unknown[] = []>(
  url: EndpointPath,
  model: RecordClass<T>,
  fields: (...args: A) => FormFields = noFields,
  settings: Settings = {},
): Operation<A, T | null> {
  return operation<A, T | null>({ url, model, onlyReads: true }, settings, fields, (record) => record)
}

/** Asks for a list of records, in the service's order. */
export function list<T extends WireRecord, A extends unknown[] = []>(
  url: EndpointPath,
  store: RecordClass<T>,
  fields: (...args: A) => FormFields = noFields,
  { none, ...settings }: Settings & Pick<Row, 'none'> = {},
): Operation<A, T[]> {
  return operation({ url, store, none, onlyReads: true }, settings, fields, (records: T[] | null) => records ?? [])
}

/** Posts a record as JSON: one that the caller has filled, or the values to fill it with. */
export function send<V extends object, T = RawReply>(
  url: EndpointPath,
  request: new (values?: V) => WireRecord,
  { answer, mayBeEmpty, ...settings }: AnswerSettings<T> = {},
): Operation<[record: V, options?: CallOptions], T> {
  return operation<[record: V, options?: CallOptions], T>(
    { url, model: answer as RecordClass | undefined },
    settings,
    (record) => (record instanceof WireRecord ? record : new request(record)),
    mayBeEmpty ? orEmpty(answer!) : orFailed,
    (_, options) => options,
  )
}

const orEmpty =
  <T>(Answer: AnswerClass<T>) =>
  (answer: T | null): T =>
    answer ?? new Answer()

/** A raw reply is never null. */
function orFailed<T>(answer: T | null): T {
  if (!answer) throw statusFailure('TechnicalProblem')
  return answer
}

function operation<A extends unknown[], T>(
  row: Row,
  { indicator, finally: ended, inDoubt, outlivesSession, movesMoney, chooses, goesBy, letsOn = 'sameChoice' }: Settings,
  data: (...args: A) => RequestConfig['data'],
  read: Operation<A, T>['read'],
  options: (...args: A) => CallOptions | undefined = () => undefined,
): Operation<A, T> {
  const config = (...args: A) => ({ ...row, outlivesSession, movesMoney, data: data(...args) })
  const ask = (...args: A): Promise<T> => {
    const request = APIFactory.create<T | null>(config(...args))
    const answer = request
      .request({ indicator, ...options(...args) })
      .finally(ended)
      .then(read)
    chooses?.noteChoice(self, args, answer, chooses === goesBy)
    if (!row.onlyReads) goesBy?.noteChange(args, answer, letsOn)
    return inDoubt ? answer.catch((failure) => tellIfInDoubt(failure, inDoubt)) : answer
  }
  const call = (...args: A): Promise<T> => {
    // A lost change that comes now would be taken for one about this.
    if ((goesBy ?? chooses)?.isTaken(args, !goesBy)) return Promise.reject(codedFailure('M904', null))
    // Choices are made again only before what is sent in the end.
    const again = chooses ? null : goesBy?.chooseAgain()
    return again?.then(() => ask(...args)) ?? ask(...args)
  }
  const self: Operation<A, T> = Object.assign(call, { row, config, read, inDoubt: inDoubt ?? null })
  return self
}

/** Rejects whoever waits for a change, where the member has been told that nobody knows whether it was made. */
export class DoubtTold extends CallCancelled {}

/** Wherever the member is by then: nobody else has to think of it. Whoever looks next sees what is. */
async function tellIfInDoubt(failure: unknown, inDoubt: true | MessageCode): Promise<never> {
  if (!isUncertain(failure)) throw failure
  outdateAnswers()
  const toLook = Authentication.isLoggedIn() ? 'M007' : 'M094'
  await Failures.show(inDoubt === true ? toLook : inDoubt, (failure as Partial<Failure>).description ?? null)
  throw new DoubtTold('', { cause: failure })
}

interface KeptOperation<A extends unknown[], T> extends Operation<A, T> {
  /** Asks the service again and keeps the new answer. */
  refresh(...args: A): Promise<T>
  /** The kept answer at once, or null: for a screen that doesn't wait for it. */
  atHand(...args: A): T | null
  /** Loads ahead of need: unseen, and never failing. */
  preload(...args: A): Promise<void>
  /** Forgets the answer, so that the next call asks again. */
  clear(...args: A): void
}

/**
 * Keeps an operation's answer for everybody who asks the same: for so many milliseconds, or for the whole login. Calls
 * that come while it loads share that load, which shows the usual indicator.
 */
export function kept<A extends unknown[], T>(
  { row, config, read }: Operation<A, T>,
  expiry: number | null = null,
): KeptOperation<A, T> {
  const request = (...args: A) => APIFactory.create<T | null>(config(...args), expiry)
  return Object.assign(async (...args: A) => ownList(read(await request(...args).get())), {
    row,
    config,
    read,
    inDoubt: null,
    refresh: async (...args: A) => ownList(read(await request(...args).get(0))),
    atHand: (...args: A) => ownList(request(...args).atHand()),
    preload: (...args: A) => request(...args).preload(),
    clear: (...args: A) => request(...args).clear(),
  })
}

/** Readers share the records, but each may sort and cut its list. */
function ownList<T>(answer: T): T {
  return Array.isArray(answer) ? ([...answer] as T) : answer
}
