/** A setting as the service has it, as far as anybody knows: what doesn't differ from it needs no sending. */
export interface LastKnown<T> {
  /** As it was answered last. */
  readonly value: T
  /** Until an answer has come, everything may differ. */
  differs(now: T): boolean
  /** From now on only the service knows what it has. */
  sending(): void
  holds(now: T): void
}

export function lastKnown<T>(value: T): LastKnown<T> {
  let known = value
  let isSure = true
  return {
    get value() {
      return known
    },
    differs: (now) => !isSure || JSON.stringify(now) !== JSON.stringify(known),
    sending() {
      isSure = false
    },
    holds(now) {
      known = now
      isSure = true
    },
  }
}
