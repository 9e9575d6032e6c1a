import type { Emitter } from '#screen/events'

/** What was read, by its owner, which fires "datachange" with the names that changed. */
export type Reads = ReadonlyMap<Emitter, ReadonlySet<string>>

let noted: Map<Emitter, Set<string>> | null = null

export function noteRead(owner: Emitter, name: string): void {
  if (!noted) return
  const names = noted.get(owner)
  if (names) names.add(name)
  else noted.set(owner, new Set([name]))
}

/** Runs something, and answers its result with all that it read on the way. */
export function noteReads<T>(run: () => T): { result: T; reads: Reads } {
  const outer = noted
  const reads = new Map<Emitter, Set<string>>()
  noted = reads
  try {
    return { result: run(), reads }
  } finally {
    noted = outer
  }
}
