import { done } from './done'
import { Mask } from './external'

interface Waiting {
  load: Promise<void> | null
  open: () => void
}

/** Oldest first. */
let waiting: Waiting[] = []
/** Ends when all of them have had their turn. */
let turns: Promise<void> = Promise.resolve()

/**
 * Opens a route when its script has been loaded and those before it are open, so that all come in the order in which they
 * were asked for. Meanwhile the form mask lies over the screen.
 */
export function openInTurn(load: Waiting['load'], open: Waiting['open']): void {
  if (!load && !waiting.length) return open()
  Mask.showMask()
  waiting.push({ load, open })
  if (waiting.length === 1) turns = done(openWaiting())
}

/** Null where nobody waits. */
export const allHadTheirTurn = (): Promise<void> | null => (waiting.length ? turns : null)

/** For a route that clears away whatever they would show. */
export function forgetWaiting(): void {
  waiting = []
}

async function openWaiting(): Promise<void> {
  for (let next = waiting[0]; next; next = waiting[0]) {
    try {
      await next.load
    } catch (failure) {
      if (waiting[0] !== next) return
      // Those behind it were to follow its screen.
      waiting = []
      Mask.hideMask()
      throw failure
    }
    if (waiting[0] !== next) return
    const [, ...later] = waiting
    waiting = []
    // Where it leads on to another route, that comes next.
    next.open()
    waiting.push(...later)
  }
}
