import { session } from '../session'
import { indicate, requestEvents } from './activity'
import { type Call, startCall } from './call'
import type { RequestConfig } from './envelope'
import { isOutdated, nextTurn } from './freshness'

export interface CallOptions {
  /** The text on the loading indicator while the service works; false for none. */
  indicator?: string | false
  /** Whether it counts as something that the member does, and so keeps the session open. True unless said otherwise. */
  keepAlive?: boolean
  /** Told if the call has to wait for a challenge. */
  onChallenged?: () => void
}

/** One question to the service, and the answer it may keep. */
export class ApiRequest<T> {
  private readonly address: string
  private readonly config: RequestConfig
  private readonly expiry: number | null
  private loading: (Call<T> & { askedAt: number }) | null = null
  private kept: { answer: T; askedAt: number; fetchedAt: number; expiresAt: number } | null = null

  /** A kept answer expires after so many milliseconds, with null never. */
  constructor(address: string, config: RequestConfig, expiry: number | null) {
    this.address = address
    this.config = config
    this.expiry = expiry
  }

  /** Asks the service, whatever is kept or on its way. */
  request(options?: CallOptions): Promise<T> {
    return follow(startCall<T>(this.address, this.config), options)
  }

  /** Joins a load on its way, else gives the kept answer if it is young enough, else loads it. */
  get(maximumAge = Number.POSITIVE_INFINITY, options?: CallOptions): Promise<T> {
    const { onItsWay } = this
    const answer = onItsWay ? null : this.atHand(maximumAge)
    return answer === null ? follow(onItsWay ?? this.load(), options) : Promise.resolve(answer)
  }

  /** The kept answer, or null where there is none that is young enough. */
  atHand(maximumAge = Number.POSITIVE_INFINITY): T | null {
    const now = Date.now()
    const { kept } = this
    if (!kept || isOutdated(kept.askedAt)) return null
    return now - kept.fetchedAt < maximumAge && now < kept.expiresAt ? kept.answer : null
  }

  /** Loads ahead of need, whatever is kept: unseen, and without a word when it fails. */
  async preload(): Promise<void> {
    await answerOf(this.onItsWay ?? this.load(), { indicator: false }).catch(() => {})
  }

  /** Forgets the kept answer. Whoever waits for a load on its way is rejected with `CallCancelled`. */
  clear(): void {
    this.loading?.drop()
    this.loading = null
    this.kept = null
  }

  private get onItsWay(): Call<T> | null {
    return this.loading && !isOutdated(this.loading.askedAt) ? this.loading : null
  }

  private load(): Call<T> {
    const load = { ...startCall<T>(this.address, this.config), askedAt: nextTurn() }
    this.loading = load
    load.answer.then(
      (answer) => {
        if (this.loading !== load) return
        const now = Date.now()
        this.loading = null
        if (answer !== null)
          this.kept = {
            answer,
            askedAt: load.askedAt,
            fetchedAt: now,
            expiresAt: now + (this.expiry ?? Number.POSITIVE_INFINITY),
          }
      },
      () => {
        if (this.loading === load) this.loading = null
      },
    )
    return load
  }
}

function follow<T>(call: Call<T>, options?: CallOptions): Promise<T> {
  call.join()
  return answerOf(call, options)
}

function answerOf<T>(
  call: Call<T>,
  { indicator = 'Loading...', keepAlive = true, onChallenged }: CallOptions = {},
): Promise<T> {
  if (keepAlive) requestEvents.fire('apiKeepalive')
  if (indicator) indicate(indicator, Promise.race([call.answer, call.challenged]))
  if (onChallenged) call.challenged.then(onChallenged)
  return call.outlivesSession ? call.answer : duringSession(call.answer)
}

/** Nothing follows from an answer that comes after the end of its session, nor from a failure. */
function duringSession<T>(answer: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    answer.then(
      (value) => session.hasEnded || resolve(value),
      (error) => session.hasEnded || reject(error),
    )
  })
}
