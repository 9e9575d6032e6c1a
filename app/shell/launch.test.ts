/*
 * Launches the application once on a connected phone fixture, then steers it by writing routes
 * into `location.hash`. The handlers of two small controllers note in `opened` what was reached,
 * and the tests wait for that list or for a call sent to the phone. Application, list and address
 * are shared by the tests, and the first one reads `opened` before anything has emptied it, so it
 * must stay first.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { formMask } from '#ccl/globals'
import { OrchestrationController } from '#framework/controller'
import { displayAlertDialog } from '#framework/message'
import type { Query } from '#screen/router'
import { BlankView } from './blank-view'
import { launch } from './launch'
import { SessionState } from './session-state'
import { connectPhone } from './silent-phone-fixture'

const opened: string[] = []

const ask = (text: string) => displayAlertDialog({ text, primaryButton: { text: 'OK' } })

class Start extends OrchestrationController {
  override routes() {
    return {
      startup: ({ canary }: Query) => opened.push(`startup ${canary}`),
      'message/:code': (code: string) => opened.push(code),
      phones: () => {
        opened.push('phones')
        this.showUnreported(BlankView)
      },
      refused: () => ask('You need a current account'),
    }
  }
}
class Later extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.LaterController'
  override routes() {
    return { later: () => opened.push('later') }
  }
}

let phone: Awaited<ReturnType<typeof connectPhone>>
const later = vi.fn(() => [Promise.resolve({ Later })])

beforeAll(async () => {
  phone = await connectPhone()
  // launch() itself opens what the address holds by then, so the hash has to be set before it.
  location.hash = 'startup?canary=secret'
  launch({ journeys: [Start], areas: [{ words: ['later'], journeys: later }] })
})
beforeEach(() => {
  vi.restoreAllMocks()
})

test('the phone opens routes by the address, which keeps none that has no screen to show', async () => {
  expect(opened).toEqual(['startup secret'])
  expect(location.hash).toBe('')
  expect(phone.take('Security')[0]?.call).toBe('Security.webAppReady')

  location.hash = 'later'
  await vi.waitFor(() => expect(formMask.getHidden()).toBe(false))
  await vi.waitFor(() => expect(opened.at(-1)).toBe('later'))

  for (const route of ['later', 'nowhere']) {
    opened.length = 0
    // Writing the hash that is already there fires no hashchange, so the second `later` arrives
    // only because the address was emptied after the first. `nowhere` matches no route and comes
    // in as `message/M011`, which puts M011 in the list.
    location.hash = route
    await vi.waitFor(() => expect(opened).toEqual([route === 'later' ? 'later' : 'M011']))
  }
  expect(later).toHaveBeenCalledOnce()
})

test('a screen of the phone comes again where a route from it has brought nothing but a dialog', async () => {
  const answers = async () => {
    await vi.waitFor(() => expect(phone.sent.at(-1)?.call).toBe('Dialogs.alert'))
    phone.take('Dialogs')[0]!.answer()
    // Gives whatever hangs on the answer a turn to run, so that a screen opened again is in the
    // list by the time it is compared.
    await new Promise((resolve) => setTimeout(resolve))
  }
  opened.length = 0
  location.hash = 'phones'
  await vi.waitFor(() => expect(opened).toEqual(['phones']))
  // It is still there below a question that comes by itself.
  ask('Are you still there?')
  await answers()
  expect(opened).toEqual(['phones'])
  location.hash = 'refused'
  await answers()
  expect(opened).toEqual(['phones', 'phones'])
})

test('after the end of a session, a route begins the next one', async () => {
  opened.length = 0
  // With this true, followRoute() restarts instead of opening the route, so `opened` stays empty.
  // The restart itself hangs on a promise, hence the wait for its call.
  vi.spyOn(SessionState, 'getHasEnded').mockReturnValue(true)
  location.hash = 'later'
  await vi.waitFor(() => expect(phone.take('Restart')).toHaveLength(1))
  expect(opened).toEqual([])
})
