import type { Handler } from '#screen/events'
import { navigationHistory } from './navigation'
import type { Action } from './navigation-history'

/**
 * Makes two quick taps one: a call is dropped while the work of the one before still runs, unless another route was opened
 * meanwhile.
 */
export function oneAtATime(run: Handler): Handler {
  let busyOn: Action | null | undefined
  return (...args) => {
    const route = navigationHistory.current
    if (busyOn === route) return
    const work: unknown = run(...args)
    if (!(work instanceof Promise)) return
    busyOn = route
    const free = () => {
      if (busyOn === route) busyOn = undefined
    }
    work.then(free, free)
    return work
  }
}
