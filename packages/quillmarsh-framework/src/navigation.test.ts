/*
 * Drives Navigation through small journeys that write their starts, leaves and opened routes into
 * one shared log, then compares that log and the remaining history with what is expected. Router
 * and history live as long as the module, so each test is first brought back to the route o/three
 * with an empty log. The first tests use journeys that are connected from the outset; the last
 * group holds back scripts, to see in which order waiting routes open and what becomes of them
 * when one is dropped or fails.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { OrchestrationController } from './controller'
import { Failures, FormMessage, Mask, Scripts } from './external'
import { Feature } from './feature'
import { Navigation, type NavigationOptions, navigationHistory } from './navigation'

const log: string[] = []

class Journey extends OrchestrationController {
  stays = false

  override canLeave() {
    return !this.stays
  }

  override onStart(...args: Parameters<OrchestrationController['onStart']>) {
    super.onStart(...args)
    log.push(`+${this.routePrefix}`)
  }

  override onLeave(...args: Parameters<OrchestrationController['onLeave']>) {
    super.onLeave(...args)
    log.push(`-${this.routePrefix}`)
  }

  override routes() {
    // The handlers return the number from push and no promise, so a route whose journey is
    // connected is settled before go returns, and tests can look at the log at once.
    return { one: () => log.push('one'), two: () => log.push('two'), three: () => log.push('three') }
  }
}

class Parent extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Try.Parent'
  override readonly routePrefix = 'p'
  /**
   * Lets the walk up from the current journey stop at this parent, so that opening a child's route
   * starts the child without leaving the parent.
   */
  override readonly childControllers = ['Try.Child']
}

class Child extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Try.Child'
  override readonly routePrefix = 'c'
}

class Other extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Try.Other'
  override readonly routePrefix = 'o'
  /**
   * The name that the tests switch on and off through Feature.setFeatures.
   */
  override readonly feature = 'Help'
}

const parent = new Parent().connect() as Parent
const child = new Child().connect() as Child
new Other().connect()
const featureUnavailable = vi.fn()
const hideMask = vi.fn()

const urls = () => navigationHistory.actions.map(({ url }) => url).join(' ')
const go = (url: string, options: NavigationOptions = {}) => Navigation.redirectTo(url, options)

beforeEach(() => {
  Object.assign(Mask, { hideMask })
  Object.assign(FormMessage, { featureUnavailable })
  Feature.setFeatures([{ Name: 'Help', On: true }])
  parent.stays = false
  // Both options together also drop routes still waiting for a script from the test before.
  // Opening this route writes to the log and may touch the mocks, so these are emptied only
  // afterwards.
  go('o/three', { clearHistory: true, forceLeave: true })
  log.length = 0
  featureUnavailable.mockClear()
  hideMask.mockClear()
})

describe('who leaves, who starts and what the history keeps', () => {
  // Each row gives the steps, the log and the routes left. The log begins with -o because every
  // test starts on o/three. For a child to a stranger, the walk from c finds neither c nor its
  // parent p able to start o, so both are left, the child first: -c -p +o.
  test.each<[string, [string, NavigationOptions?][], string, string]>([
    ['a journey of its own', [['p/one']], '-o +p one', 'p/one'],
    ['within one journey', [['p/one'], ['p/two']], '-o +p one two', 'p/one p/two'],
    ['into a child and back by route', [['p/one'], ['c/one'], ['p/one']], '-o +p one +c one -c one', 'p/one'],
    ['a child to a stranger', [['p/one'], ['c/one'], ['o/one']], '-o +p one +c one -c -p +o one', 'o/one'],
    [
      'in place of the current',
      [['p/one'], ['p/two'], ['p/three', { clearHistory: 'current' }]],
      '-o +p one two three',
      'p/one p/three',
    ],
    [
      'back to a named one',
      [['p/one'], ['p/two'], ['p/three', { clearHistory: { to: 'p/one' } }]],
      '-o +p one two three',
      'p/one p/three',
    ],
    ['afresh', [['p/one'], ['p/two'], ['p/three', { clearHistory: true }]], '-o +p one two -p +p three', 'p/three'],
    ['the same once more', [['p/one'], ['p/one', { refreshController: true }]], '-o +p one -p +p one', 'p/one'],
    [
      'without its own earlier ones',
      [['p/one'], ['c/one'], ['c/two', { clearHistory: 'controller' }]],
      '-o +p one +c one two',
      'p/one c/two',
    ],
  ])('%s', (_, steps, told, left) => {
    for (const [url, options] of steps) go(url, options)
    expect(log.join(' ')).toBe(told)
    expect(urls()).toBe(left)
  })

  test('a journey that stays keeps everything as it was, and a feature that is off still says so', () => {
    go('p/one')
    parent.stays = true
    Feature.setFeatures([{ Name: 'Help', On: false }])
    go('o/one')
    expect(urls()).toBe('p/one')
    // The target is asked whether it may start even though the current journey has refused to be
    // left; otherwise the member would not hear that the feature is off.
    expect(featureUnavailable).toHaveBeenCalledOnce()
    expect(hideMask).toHaveBeenCalledOnce()
    // Skips both questions, so neither the staying journey nor the switched-off feature stops it.
    go('o/one', { forceLeave: true })
    expect(urls()).toBe('o/one')
  })
})

test('Back opens the route before, as a return; past a whole journey where asked', () => {
  go('p/one')
  go('c/one?card=3')
  go('c/two')
  expect(Navigation.back()).toBe(true)
  expect(urls()).toBe('p/one c/one')
  // The history was p/one, c/one, c/two. Opening c/one again cuts from its earlier entry onwards
  // and adds a new action that remembers c/two as the one left.
  expect(navigationHistory.current?.backFromAction?.url).toBe('c/two')
  expect(Navigation.getParentUrl(child)).toBe('p/one')
  Navigation.goBackToPreviousController('from=card')
  expect(urls()).toBe('p/one')
  // A route with a query counts as a fresh opening and not as a return, so backFromAction stays
  // null although p/one was in the history.
  expect(navigationHistory.current).toMatchObject({ hasQuery: true, backFromAction: null, args: [{ from: 'card' }] })
  expect(Navigation.back()).toBe(false)
  // Only p/one is left and no other journey came before it, so this changes nothing.
  Navigation.goBackToPreviousController()
  expect(urls()).toBe('p/one')
  go('p/one')
  // Asking for the route that is already current is no return either.
  expect(navigationHistory.current?.backFromAction).toBeNull()
})

describe('routes whose script is not there yet', () => {
  /** By the first word of their routes. */
  const scripts = new Map<string, Promise<void>>()
  // A timer fires only after the promise callbacks already queued, which lets a script's arrival
  // work its way through to the opened routes.
  const settled = () => new Promise((resolve) => setTimeout(resolve))

  beforeEach(() => {
    scripts.clear()
    Object.assign(Mask, { showMask: () => {} })
    // Asked only for routes that the router does not recognise. Null means there is nothing to
    // wait for.
    Object.assign(Scripts, { load: (url: string) => scripts.get(url.split('/')[0]!) ?? null })
  })

  /** Gives the way to let the script come. */
  function expectScript(word: string): () => Promise<unknown> {
    let arrive = () => {}
    const script = new Promise<void>((resolve) => {
      arrive = resolve
    })
    class Late extends Journey {
      override readonly routePrefix = word
    }
    // The promise kept here resolves after connect, so the router knows the route by the time its
    // turn comes. Clearing the map does not undo a connect, which is why each test uses words of
    // its own.
    scripts.set(
      word,
      script.then(() => void new Late().connect()),
    )
    return () => {
      arrive()
      return settled()
    }
  }

  test('open in the order in which they were asked for, and those that are there wait with them', async () => {
    const comes = { x: expectScript('x'), y: expectScript('y') }
    for (const url of ['x/one', 'p/one', 'y/one']) go(url)
    await comes.y()
    // The script for y is there, but x was asked for first and still holds up p/one and y/one,
    // although p has been connected all along.
    expect(log).toEqual([])
    await comes.x()
    expect(log.join(' ')).toBe('-o +x one -x +p one -p +y one')
  })

  test('open no more once another has cleared everything away', async () => {
    const comes = expectScript('z')
    go('z/one')
    go('p/one', { clearHistory: true, forceLeave: true })
    await comes()
    // The late script still connects its journey, but its route was forgotten and does not open
    // over p/one.
    expect(urls()).toBe('p/one')
  })

  test('are told about when it fails to come, and nothing follows on them', async () => {
    const show = vi.fn()
    Object.assign(Failures, { show })
    // The rejection gets its handler in the very next call, before it could count as unhandled.
    scripts.set('w', Promise.reject({ errorCode: 'M001' }))
    go('w/one')
    go('p/one')
    await settled()
    expect(show).toHaveBeenCalledWith('M001', null)
    expect(hideMask).toHaveBeenCalled()
    // p/one needed no script, yet it was asked for after the failed route and is dropped with it.
    expect(urls()).toBe('o/three')
  })

  test('end on a message where nobody answers them', () => {
    // An unknown route is sent on to message/M011. No journey here answers that one either, so the
    // second attempt throws instead of redirecting without end.
    expect(() => go('nowhere')).toThrow('No controller answers the message routes')
  })
})
