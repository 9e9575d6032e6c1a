/*
 * Checks how an application fetches the scripts of its areas and connects the journeys in them.
 * The begin helper sets up one area whose journey is listed and one whose script is a function of
 * the test, so calls can be counted and made to fail.
 */
import { expect, test, vi } from 'vitest'
import { OrchestrationController } from '#framework/controller'
import { Authentication } from '#framework/external'
import { Application } from './application'

Object.assign(Authentication, { isConsentSession: () => false, isLoggedIn: () => false })

class Parent extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.ParentController'
  /**
   * Leaves out the "Quillmarsh.controller." that the full name has.
   */
  override readonly childControllers = ['Try.ChildController']
}

class Child extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.ChildController'
  override routes() {
    return { child: () => {} }
  }
}

/** An application with the journeys of two areas. One comes at once, the other's script as the test says. */
function begin(journeys: () => readonly Promise<object>[]): Application {
  const app = new Application()
  app.begin({
    journeys: [],
    areas: [
      { words: ['parent'], journeys: [Parent] },
      { words: ['child'], journeys, ahead: 'atLogin' },
    ],
  })
  return app
}

test("a route's first word fetches its area, once, and journeys know one another by name", async () => {
  // The number is no journey and has to be passed over.
  const script = vi.fn(() => [Promise.resolve({ Child, somethingElse: 1 })])
  const app = begin(script)
  expect([...app.controllers.keys()]).toEqual([Parent.fullName])
  expect(app.load('nowhere/child')).toBeNull()
  expect(script).not.toHaveBeenCalled()

  // All three share one load, whoever comes first.
  await Promise.all([app.loadAhead('atLogin'), app.load('child/3?from=parent'), app.load('child')])
  expect(script).toHaveBeenCalledOnce()
  const [parent, child] = app.controllers.values()
  expect(parent!.isAChildController(child!)).toBe(true)
})

test('a script that does not come is asked for again; then whoever needs it is told, and may try once more', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  Object.assign(Authentication, { isConsentSession: () => false, isLoggedIn: () => true })
  let comes = false
  const script = vi.fn(() => [comes ? Promise.resolve({ Child }) : Promise.reject(new Error('no network'))])
  const app = begin(script)
  // The expectation is attached before the timers run, or the rejection would go unhandled.
  const failing = expect(app.load('child')).rejects.toMatchObject({ responseStatus: 'NoInternetConnection' })
  await vi.runAllTimersAsync()
  await failing
  expect(script).toHaveBeenCalledTimes(3)

  // The failed load was forgotten, so this asks anew. Its first attempt has already failed when
  // the next line runs; the one after the pause succeeds.
  const trying = app.load('child')
  comes = true
  await vi.runAllTimersAsync()
  await trying
  expect(app.controllers.has(Child.fullName)).toBe(true)
  vi.useRealTimers()
})
