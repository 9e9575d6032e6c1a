/*
 * Pairs each way of being logged out with the notice that explains it, and leaves the rest to
 * EndingJourney, which it extends.
 */
import { EndingJourney } from '../shared/ending'
import { LoggedOut, LoggedOutViaScaFailure, LoggedOutViaTimeout } from './logged-out'

/** Tells a member that they are logged out. */
export class LoggedOutController extends EndingJourney {
  static override readonly fullName = 'Quillmarsh.controller.Security.LoggedOutController'

  protected override readonly endings = {
    loggedout: LoggedOut,
    loggedoutviatimeout: LoggedOutViaTimeout,
    loggedoutviachallenge: LoggedOutViaScaFailure,
  }
}
