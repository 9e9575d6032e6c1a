import { Emitter } from '#screen/events'

export interface AuthenticationState<Name extends string = string> {
  readonly friendlyName: Name
  /** The states it may move to, by name. */
  readonly next: readonly string[]
}

function stateTable<Name extends string>(moves: Record<Name, readonly NoInfer<Name>[]>) {
  const entries = Object.entries<readonly string[]>(moves)
  return Object.fromEntries(entries.map(([friendlyName, next]) => [friendlyName, { friendlyName, next }])) as {
    readonly [N in Name]: AuthenticationState<N>
  }
}

/** Where a session stands and where it may go from there. A provider's consent has states of its own, with no way across. */
const states = stateTable({
  Initialising: ['Welcome', 'LoggedInWithGuid', 'DeEnrolled', 'Ended', 'CustAuthInitialising'],
  Welcome: ['IdentifyingCustomer', 'Ended'],
  IdentifyingCustomer: ['Welcome', 'Registering', 'Enrolling', 'Ended'],
  Registering: ['Welcome', 'IdentifyingCustomer', 'LoggedIn', 'Ended'],
  Enrolling: ['Welcome', 'IdentifyingCustomer', 'Registering', 'LoggedIn', 'Ended'],
  LoggedInWithGuid: ['LoggedIn', 'DeEnrolled', 'Ended'],
  LoggedIn: ['AccountsSeen', 'Ended'],
  AccountsSeen: ['Ended'],
  DeEnrolled: ['Welcome', 'Ended'],
  Ended: ['Ended'],
  CustAuthInitialising: ['CustAuthLoggedInWithGuid', 'CustAuthEnded'],
  CustAuthLoggedInWithGuid: ['CustAuthLoggedIn', 'CustAuthEnded'],
  CustAuthLoggedIn: ['CustAuthEnded'],
  CustAuthEnded: ['CustAuthEnded'],
})

/**
 * Knows where the session stands. Fires "authenticatedStateChanged" with the new and the previous state, and everybody
 * has heard it when `setState` returns. An ended session never starts again: the next one is a restart of the application.
 */
export class AuthenticationStateMachine extends Emitter {
  readonly states = states
  private state: AuthenticationState = states.Initialising

  getState(): AuthenticationState {
    return this.state
  }

  setState(state: AuthenticationState): void {
    const previous = this.state
    if (!previous.next.includes(state.friendlyName)) {
      throw new Error(`Invalid state transition: ${previous.friendlyName} to ${state.friendlyName}`)
    }
    this.state = state
    if (state !== previous) this.fire('authenticatedStateChanged', state, previous)
  }

  /** The phone may report a state twice. */
  setStateFromNative(state: AuthenticationState): void {
    if (state !== this.state) this.setState(state)
  }

  /** From here on Back leads home, and what lies behind the accounts is fetched ahead. */
  seeAccounts(): void {
    if (this.state === states.LoggedIn) this.setState(states.AccountsSeen)
  }

  /** The member has passed a full login. */
  getAuthenticated(): boolean {
    return this.isOneOf(states.LoggedIn, states.AccountsSeen, states.CustAuthLoggedIn)
  }

  /** The device is recognised, the member has not logged in yet. */
  getGuidAuthenticated(): boolean {
    return this.isOneOf(states.LoggedInWithGuid, states.CustAuthLoggedInWithGuid)
  }

  /** The session serves a provider's consent, or did until it ended. */
  getIsCustAuth(): boolean {
    return this.state.friendlyName.startsWith('CustAuth')
  }

  /** From here only a restart leads on. */
  getHasEnded(): boolean {
    return this.isOneOf(states.Ended, states.CustAuthEnded)
  }

  private isOneOf(...some: AuthenticationState[]): boolean {
    return some.includes(this.state)
  }
}

export const SessionState = new AuthenticationStateMachine()
