/*
 * Fetches a member's details for the phone's insights plugin and turns the outcome into a launch,
 * a redirect or a message. The session holds the promise of the answer, which is shared by later
 * taps until it fails or brings nothing.
 */
import { Customer } from '#api/customer/customer'
import { done } from '#framework/done'
import { Navigation } from '#framework/navigation'
import { codeOf } from '#framework/requests/failure'
import { session } from '#framework/session'
import { onThisRoute } from '#framework/visit'
import { showMessage } from '#messages/show'
import type { CashLensDetailsModel } from '#model/accounts/account-list'
import { qmPlugins } from '#phone/plugins'
import { SessionTimers } from './session-timers'

/** The service's word that a member can't have it. */
const NOT_ELIGIBLE = 'M329'

type Details = CashLensDetailsModel | null | 'not eligible'

export const SpendingInsights = {
  /** Opens the phone's view of what the member spends. The service is asked once in a login. */
  open(): void {
    SessionTimers.extendSession()
    done(onThisRoute(getDetails()).then(launch))
  },
}

function launch(details: Details): void {
  if (details === 'not eligible') Navigation.redirectTo('cashLensNotEligible')
  else if (details) qmPlugins.cashLens.launch(details.CashLensApiWebroot, '/Mobile', details.JwtToken)
  else showMessage('M001')
}

/**
 * Stores the promise before it settles, so a second tap during the request joins it instead of
 * sending another.
 */
function getDetails(): Promise<Details> {
  const known = session.get('CashlensDetails')
  if (known) return known
  const details = fetchDetails()
  session.set('CashlensDetails', details)
  const forget = () => session.set('CashlensDetails', null)
  // An empty answer or a rejection clears the entry, and the next tap asks again. The caller still
  // gets the rejection through the returned promise.
  details.then((found) => found || forget(), forget)
  return details
}

async function fetchDetails(): Promise<Details> {
  try {
    // Without the await, a rejection would pass by the catch below.
    return await Customer.cashLens.getCashLensDetails()
  } catch (error) {
    // As a value instead of an error, the refusal counts as found and stays in the session: later
    // taps redirect without a request.
    if (codeOf(error) === NOT_ELIGIBLE) return 'not eligible'
    throw error
  }
}
