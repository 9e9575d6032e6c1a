import { Emitter } from '#screen/events'
import { ApiIndicator } from '../external'

/**
 * "apiKeepalive" with each call to the service; "apiChallenge" with its details when a call waits for the member. "apiProof"
 * says whether the proof for money to move is on its way: true as it sets out, false where one is wanted, or was refused.
 */
export const requestEvents = new Emitter()

let activeCalls = 0

/** Keeps the text on the loading indicator until the work has ended, whichever way. */
export function indicate(text: string, work: Promise<unknown>): void {
  activeCalls += 1
  ApiIndicator.apiIndicate(text)
  const returned = () => {
    activeCalls -= 1
    ApiIndicator.apiReturned(activeCalls)
  }
  work.then(returned, returned)
}
