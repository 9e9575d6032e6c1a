import { display } from './display'
import { navigationHistory } from './navigation'
import type { View } from './screen'

const visits = new WeakMap<View, object>()

/**
 * Begins a visit of a screen that answers still have to fill. What it returns lets an answer through only while the member
 * is there and the screen was not opened anew; otherwise nothing follows from it, not even a message.
 *
 *     const arrived = beginVisit(this.showUnreported(AccountList))
 *     const groups = await arrived(Accounts.getAll())
 */
export function beginVisit(view: View): <T>(answer: Promise<T>) => Promise<T> {
  const visit = {}
  visits.set(view, visit)
  return (answer) => letThrough(answer, () => visits.get(view) === visit && display.isStanding(view))
}

/**
 * The same for a screen that shows when it can be filled: nothing follows from an answer once its journey has opened
 * another route, or has been left.
 */
export function onThisRoute<T>(answer: Promise<T>): Promise<T> {
  const { current } = navigationHistory
  return letThrough(answer, () => !current || navigationHistory.newestOf(current.controller) === current)
}

/**
 * The same for what would come over any screen, such as the phone's browser: nothing follows from an answer once the member
 * has gone on, be it to a journey within this one.
 */
export function whileHere<T>(answer: Promise<T>): Promise<T> {
  const { current } = navigationHistory
  return letThrough(answer, () => navigationHistory.current === current)
}

function letThrough<T>(answer: Promise<T>, lasts: () => boolean): Promise<T> {
  return new Promise((resolve, reject) => {
    answer.then(
      (value) => lasts() && resolve(value),
      (error) => lasts() && reject(error),
    )
  })
}
