import { Failures } from './external'
import { codeOf, type Failure } from './requests/failure'

/**
 * Ends a chain of asynchronous work. A failure with a message code becomes that message; anything else is a mistake in
 * the program and goes to the page's error handler, which a rejected promise alone would never reach.
 */
export function done(work: Promise<unknown>): void {
  work.catch(showFailure).catch((error) => {
    setTimeout(() => {
      throw error
    })
  })
}

function showFailure(error: unknown): void {
  const code = codeOf(error)
  if (!code) throw error
  Failures.show(code, (error as Failure).description ?? null)
}
