/**
 * Lets callers wait until the member has been inactive for a given time. Pending timers share one
 * set: activity rewinds each to its full duration, and one that elapses leaves the set before its
 * promise settles.
 */
interface Timer {
  duration: number
  handle: number
  elapsed: () => void
}

const timers = new Set<Timer>()

/** Settles once the member has touched nothing for so long. */
export function memberIsIdle(duration: number): Promise<void> {
  return new Promise((resolve) => {
    const timer: Timer = {
      duration,
      handle: 0,
      elapsed() {
        timers.delete(timer)
        resolve()
      },
    }
    timers.add(timer)
    wind(timer)
  })
}

export function memberIsActive(): void {
  timers.forEach(wind)
}

/**
 * The promises of removed timers never settle, so whatever awaits them does not go on.
 */
export function removeTimers(): void {
  for (const { handle } of timers) clearTimeout(handle)
  timers.clear()
}

function wind(timer: Timer): void {
  clearTimeout(timer.handle)
  timer.handle = window.setTimeout(timer.elapsed, timer.duration)
}
