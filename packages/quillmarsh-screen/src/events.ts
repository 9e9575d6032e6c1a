// Handlers differ in their arguments by event, so this is one of the few places without a narrower type.
// biome-ignore lint/suspicious/noExplicitAny: see above
export type Handler = (...args: any[]) => unknown

export interface ListenOptions {
  once?: boolean
  /** Runs before every ordinary handler of the event, so that a value is written back before anybody reads it. */
  before?: boolean
}

interface Listener extends ListenOptions {
  handler: Handler
  active: boolean
}

/** Something others can listen to. Handlers run at once, in the order they came. */
export class Emitter {
  #heard: Map<string, Listener[]> | null = null

  /** Returns the way to stop listening. The same handler given twice is registered once. */
  on(event: string, handler: Handler, options: ListenOptions = {}): () => void {
    this.#heard ??= new Map()
    const listeners = this.#heard.get(event) ?? []
    this.#heard.set(event, listeners)
    const known = listeners.find((listener) => listener.handler === handler)
    const listener = known ?? { ...options, handler, active: true }
    if (!known) {
      const place = options.before ? listeners.findIndex((other) => !other.before) : -1
      listeners.splice(place < 0 ? listeners.length : place, 0, listener)
    }
    return () => this.#stop(event, listener)
  }

  fire(event: string, ...args: unknown[]): void {
    const listeners = this.#heard?.get(event)
    if (!listeners) return
    for (const listener of [...listeners]) {
      if (!listener.active) continue
      if (listener.once) this.#stop(event, listener)
      listener.handler(...args)
    }
  }

  listensTo(event: string): boolean {
    return Boolean(this.#heard?.get(event)?.length)
  }

  dropListeners(): void {
    this.#heard?.forEach((listeners) => {
      for (const listener of listeners) listener.active = false
    })
    this.#heard = null
  }

  #stop(event: string, listener: Listener): void {
    listener.active = false
    const listeners = this.#heard?.get(event)
    const place = listeners?.indexOf(listener) ?? -1
    if (place >= 0) listeners!.splice(place, 1)
  }
}
