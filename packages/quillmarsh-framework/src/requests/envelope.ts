import { type RecordClass, readRecord, type WireRecord } from '#screen/record'
import { type FormFields, headerOf, type Reply } from './transport'

/** What is asked of the service, and how its answer is read. */
export interface RequestConfig {
  /** The path below the web root. */
  url: string
  /** A record travels as JSON, anything else as form fields. */
  data?: WireRecord | FormFields
  /** The answer is one record of this class. */
  model?: RecordClass
  /** The answer is a list of records of this class. */
  store?: RecordClass
  /** What it means where no list comes: that there is nothing, or a fault. Unless said, it reads as the first, but isn't kept. */
  none?: 'answer' | 'fault'
  /** It changes nothing, so nobody has to prove who they are once they have gone on. */
  onlyReads?: boolean
  /** The phone keeps something of the answer, also when the member was logged out meanwhile. */
  outlivesSession?: boolean
  /** "apiProof" tells of the proof for it. */
  movesMoney?: boolean
  /** It carries a member's answer to a challenge. */
  answersChallenge?: boolean
}

/** An answer that isn't read into records: its data as JSON, its whole text, and the signature over that text. */
export interface RawReply<T = unknown> {
  data: T
  responseText: string
  signature: string | null
}

/** The JSON object around every answer of the service. */
export interface Envelope {
  Success?: boolean
  ErrorCode?: string | null
  Data?: unknown
  Challenge?: object | null
  ScaChallenge?: object | null
}

export function readEnvelope(text: string | undefined): Envelope | null {
  try {
    const value = JSON.parse(text ?? '')
    return typeof value === 'object' ? value : null
  } catch {
    return null
  }
}

/** Reads the answer as it was asked for. Where that has no data, it is null as a rule, so that nobody keeps it. */
export function readAnswer({ model, store, none }: RequestConfig, { Data }: Envelope, reply: Reply): unknown {
  if (store) {
    const list = Data || (none === 'answer' ? [] : null)
    return list && [list].flat().map((one) => readRecord(store, one))
  }
  if (model) return Data ? readRecord(model, Data) : null
  return { data: Data ?? null, responseText: reply.responseText ?? '', signature: headerOf(reply, 'content-signature') }
}
