/*
 * Walks the session's state machine along paths of state names, each written as one string with
 * blanks between, and checks which steps are allowed, what is announced and how the machine then
 * describes itself. Each walk has a machine of its own, so the shared `SessionState` is left
 * alone.
 */
import { describe, expect, test } from 'vitest'
import { AuthenticationStateMachine } from './session-state'

type StateName = keyof AuthenticationStateMachine['states']

/** A machine that has walked the path, and what it announced on the way. */
function walked(path: string) {
  const machine = new AuthenticationStateMachine()
  const heard: string[] = []
  // Listens before the first step, so that leaving Initialising is heard too.
  machine.on('authenticatedStateChanged', (now, before) => heard.push(`${before.friendlyName} > ${now.friendlyName}`))
  const go = (name: string) => machine.setState(machine.states[name as StateName])
  // An empty path splits into one empty name; dropping it leaves the machine in Initialising.
  for (const name of path.split(' ').filter(Boolean)) go(name)
  return { machine, heard, go }
}

describe('a session', () => {
  test.each([
    ['new device', 'Welcome IdentifyingCustomer Enrolling LoggedIn Ended'],
    ['second thoughts', 'Welcome IdentifyingCustomer Enrolling IdentifyingCustomer Registering Welcome Ended'],
    ['enrolled device', 'LoggedInWithGuid LoggedIn AccountsSeen Ended'],
    ['forgotten device', 'LoggedInWithGuid DeEnrolled Welcome'],
    ['consent', 'CustAuthInitialising CustAuthLoggedInWithGuid CustAuthLoggedIn CustAuthEnded'],
  ])('%s: every step is allowed and announced', (_, path) => {
    const steps = path.split(' ')
    // The first step has none before it, so it is expected to start from Initialising: "Welcome
    // IdentifyingCustomer" gives "Initialising > Welcome", then "Welcome > IdentifyingCustomer".
    expect(walked(path).heard).toEqual(steps.map((step, i) => `${steps[i - 1] ?? 'Initialising'} > ${step}`))
  })

  // LoggedIn and AccountsSeen don't list themselves as a next state, so even repeating them is
  // refused.
  test.each([
    ['', 'LoggedIn'],
    ['', 'CustAuthLoggedIn'],
    ['Welcome', 'LoggedInWithGuid'],
    ['LoggedInWithGuid LoggedIn', 'LoggedIn'],
    ['LoggedInWithGuid LoggedIn AccountsSeen', 'AccountsSeen'],
    ['Ended', 'Initialising'],
    ['Ended', 'Welcome'],
    ['CustAuthInitialising', 'Ended'],
    ['CustAuthInitialising CustAuthEnded', 'LoggedInWithGuid'],
  ])('after "%s", %s is refused and nothing has changed', (path, target) => {
    const { machine, heard, go } = walked(path)
    const before = machine.getState()
    const told = heard.length
    expect(() => go(target)).toThrow(`Invalid state transition: ${before.friendlyName} to ${target}`)
    // `setState` checks before it assigns, so a refused step leaves the very same state object.
    expect(machine.getState()).toBe(before)
    expect(heard).toHaveLength(told)
  })

  // Both ended states list themselves as next, so a repeat passes but fires nothing. The two
  // events of the consent path are its start and its end.
  test('ends once, however often it is told', () => {
    const { heard } = walked('Ended Ended')
    expect(heard).toEqual(['Initialising > Ended'])
    expect(walked('CustAuthInitialising CustAuthEnded CustAuthEnded').heard).toHaveLength(2)
  })

  test('takes a repeated state from the phone, but not a forbidden one', () => {
    const { machine, heard } = walked('LoggedInWithGuid LoggedIn')
    // `setState` would throw here; the phone's variant returns early for the state it is already
    // in.
    machine.setStateFromNative(machine.states.LoggedIn)
    expect(heard).toHaveLength(2)
    expect(() => machine.setStateFromNative(machine.states.Welcome)).toThrow('LoggedIn to Welcome')
  })
})

// A device counts as recognised only until the full login. Consent goes by the state's name, so it
// stays true after CustAuthEnded.
test.each([
  // path, logged in, device recognised, consent
  ['', false, false, false],
  ['Welcome', false, false, false],
  ['DeEnrolled', false, false, false],
  ['LoggedInWithGuid', false, true, false],
  ['LoggedInWithGuid LoggedIn', true, false, false],
  ['LoggedInWithGuid LoggedIn AccountsSeen', true, false, false],
  ['LoggedInWithGuid LoggedIn AccountsSeen Ended', false, false, false],
  ['CustAuthInitialising', false, false, true],
  ['CustAuthInitialising CustAuthLoggedInWithGuid', false, true, true],
  ['CustAuthInitialising CustAuthLoggedInWithGuid CustAuthLoggedIn', true, false, true],
  ['CustAuthInitialising CustAuthEnded', false, false, true],
])('after "%s": logged in %s, recognised %s, consent %s', (path, loggedIn, recognised, consent) => {
  const { machine } = walked(path)
  expect([machine.getAuthenticated(), machine.getGuidAuthenticated(), machine.getIsCustAuth()]).toEqual([
    loggedIn,
    recognised,
    consent,
  ])
})
