import { expect, test, vi } from 'vitest'
import { formMask } from '#ccl/globals'
import { OrchestrationController } from '#framework/controller'
import type { Query } from '#screen/router'
import { launch } from './launch'
import { SessionState } from './session-state'
import { connectPhone } from './silent-phone-fixture'

const opened: string[] = []

class Start extends OrchestrationController {
  override routes() {
    return {
      startup: ({ canary }: Query) => opened.push(`startup ${canary}`),
      'message/:code': (code: string) => opened.push(code),
    }
  }
}
class Later extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.LaterController'
  override routes() {
    return { later: () => opened.push('later') }
  }
}

test('the phone opens routes by the address, which keeps none that has no screen to show', async () => {
  const phone = await connectPhone()
  const later = vi.fn(() => [Promise.resolve({ Later })])
  location.hash = 'startup?canary=secret'
  launch({ journeys: [Start], areas: [{ words: ['later'], journeys: later }] })
  expect(opened).toEqual(['startup secret'])
  expect(location.hash).toBe('')
  expect(phone.take('Security')[0]?.call).toBe('Security.webAppReady')

  location.hash = 'later'
  await vi.waitFor(() => expect(formMask.getHidden()).toBe(false))
  await vi.waitFor(() => expect(opened.at(-1)).toBe('later'))

  for (const route of ['later', 'nowhere']) {
    opened.length = 0
    location.hash = route
    await vi.waitFor(() => expect(opened).toEqual([route === 'later' ? 'later' : 'M011']))
  }
  expect(later).toHaveBeenCalledOnce()

  vi.spyOn(SessionState, 'getHasEnded').mockReturnValue(true)
  location.hash = 'later'
  await vi.waitFor(() => expect(phone.take('Restart')).toHaveLength(1))
  expect(opened).toEqual(['M011'])
})
