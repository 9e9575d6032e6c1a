import { Failures, Mask } from './external'
import { API } from './requests/challenge'
import { CallCancelled, codeOf, type Failure } from './requests/failure'

/**
 * Ends a chain of asynchronous work, and resolves when it has ended. A failure with a message code becomes that message; a
 * dropped call or a challenge that was turned down only uncovers the screen; anything else is a mistake in the program
 * and goes to the page's error handler, which a rejected promise alone would never reach.
 */
export function done(work: Promise<unknown>): Promise<void> {
  return work
    .then(() => {}, tell)
    .catch((error) => {
      setTimeout(() => {
        throw error
      })
    })
}

async function tell(error: unknown): Promise<void> {
  if (isEnd(error)) return Mask.hideMask()
  const code = codeOf(error)
  if (!code) throw error
  await Failures.show(code, (error as Failure).description ?? null)
}

/** Somebody wanted it so, or knows of it already. */
const isEnd = (error: unknown) =>
  error instanceof CallCancelled || error === API.ChallengeCancelled || error === API.ChallengeFailed
