import type { DeviceInformation } from '#framework/external'

/** What the phone installs as `window.nativeBridge` before the first script of the application runs. */
export interface NativeBridge {
  /** Sends one message. The phone answers by one of the callbacks, or not at all. */
  exec(service: string, action: string, values: unknown[], success?: Callback, failure?: Callback): void
  device: DeviceInformation
  /** The plugins and native screens that not every phone has, by their names in the registry. */
  offers: readonly string[]
}

// Takes a callback of any kind: which value comes is settled by the row.
type Callback = (value: never) => void

export type Send = (action: string, values: unknown[], success?: Callback, failure?: Callback) => void

/** One operation of a plugin: made for the phone at hand, under the name it has in the table. */
export type Row<Operation = unknown> = (send: Send, name: string) => Operation

type Rows = Record<string, Row>
type Operations<R extends Rows> = { [Name in keyof R]: ReturnType<R[Name]> }

/** A plugin: its service on the phone, its operations, and those that only some phones offer. */
export function plugin<Always extends Rows, Offered extends Rows = Record<never, Row>>(
  service: string,
  always: Always,
  whereOffered?: Offered,
) {
  return (bridge: NativeBridge) => {
    const send: Send = (action, ...message) => bridge.exec(service, action, ...message)
    const rows = { ...always, ...offeredBy(bridge, whereOffered ?? {}) }
    const operations = Object.entries(rows).map(([name, row]) => [name, row(send, name)])
    return Object.fromEntries(operations) as Operations<Always> & Partial<Operations<Offered>>
  }
}

export function offeredBy<T extends object>(bridge: NativeBridge, table: T): Partial<T> {
  return Object.fromEntries(Object.entries(table).filter(([name]) => bridge.offers.includes(name))) as Partial<T>
}

/**
 * An operation that sends these values and hears nothing back. What follows says how others are answered:
 * `sends((text: string) => [text]).promises<string>()`. The action has the operation's name unless another is given.
 */
export function sends<Given extends unknown[] = []>(
  values: (...given: Given) => unknown[] = () => [],
  action?: string,
) {
  const row: Row<(...given: Given) => void> =
    (send, name) =>
    (...given) =>
      send(action ?? name, values(...given))

  const withCallbacks: Row<(...given: unknown[]) => void> =
    (send, name) =>
    (...given) => {
      const [success, failure] = given.slice(values.length) as (Callback | undefined)[]
      send(action ?? name, values(...(given.slice(0, values.length) as Given)), success, failure)
    }

  return Object.assign(row, {
    /** Two callbacks follow the values. An outcome without a callback is ignored. */
    answers: <Success = unknown, Failure = unknown>() =>
      withCallbacks as Row<
        (...given: [...Given, success?: (value: Success) => void, failure?: (reason: Failure) => void]) => void
      >,

    /** One callback follows the values: this operation cannot fail. */
    calls: <Answer>() => withCallbacks as Row<(...given: [...Given, callback: (value: Answer) => void]) => void>,

    promises:
      <Answer>(read = (answer: unknown) => answer as Answer): Row<(...given: Given) => Promise<Answer>> =>
      (send, name) =>
      (...given) =>
        new Promise((resolve, reject) =>
          send(action ?? name, values(...given), (answer) => resolve(read(answer)), reject),
        ),
  })
}
