import { display } from './display'
import type { View } from './screen'

const visits = new WeakMap<View, object>()

/**
 * Begins a visit of a screen that answers still have to fill. What it returns lets an answer through only while the member
 * is there and the screen was not opened anew; otherwise nothing follows from it, not even a message.
 *
 *     const arrived = beginVisit(this.present(AccountList))
 *     const groups = await arrived(Accounts.getAll())
 */
export function beginVisit(view: View): <T>(answer: Promise<T>) => Promise<T> {
  const visit = {}
  visits.set(view, visit)
  const lasts = () => visits.get(view) === visit && display.currentView === view
  return (answer) =>
    new Promise((resolve, reject) => {
      answer.then(
        (value) => lasts() && resolve(value),
        (error) => lasts() && reject(error),
      )
    })
}
