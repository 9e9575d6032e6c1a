import { expect, test, vi } from 'vitest'
import { OrchestrationController } from '#framework/controller'
import { Navigation } from '#framework/navigation'
import { Application, type Script } from './application'

class Later extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.Later'
  override routes() {
    return { later: () => {} }
  }
}

/** An application whose second script arrives, or fails to, when the test says so. */
function begin() {
  const loads: { resolve: (script: Script) => void; reject: (reason: Error) => void }[] = []
  const app = new Application()
  app.begin({ controllers: [] }, () => new Promise((resolve, reject) => loads.push({ resolve, reject })))
  return { app, loads }
}

/** What reaches the page's error handler. */
const nextError = () =>
  new Promise<string>((resolve) => {
    const catchIt = (event: ErrorEvent) => {
      event.preventDefault()
      event.stopImmediatePropagation()
      resolve(event.message)
    }
    window.addEventListener('error', catchIt, { capture: true, once: true })
  })

test('the second script comes once, with its journeys, and then runs what has waited, in order', async () => {
  const { app, loads } = begin()
  const ran: string[] = []
  app.on('appFullyLoaded', () => ran.push('loaded'))
  app.ensureAppFullyLoaded()
  app.executeWhenFullyLoaded(() => ran.push('one'))
  app.executeWhenFullyLoaded(() => Navigation.redirectTo('later'))
  app.executeWhenFullyLoaded(() => ran.push('two'))
  expect(ran).toEqual([])
  loads[0]!.resolve({ controllers: [Later] })
  await vi.waitFor(() => expect(ran).toEqual(['loaded', 'one', 'two']))
  expect(loads).toHaveLength(1)
  app.executeWhenFullyLoaded(() => ran.push('at once'))
  expect(ran.at(-1)).toBe('at once')
  expect([...app.controllers.keys()]).toEqual([Later.fullName])
})

test('one that fails to load is told to whoever waits for it, and tried again the next time', async () => {
  const { app, loads } = begin()
  const stale = vi.fn()
  const fresh = vi.fn()

  app.ensureAppFullyLoaded()
  loads[0]!.reject(new Error('fetched ahead'))
  await vi.waitFor(() => {
    app.ensureAppFullyLoaded()
    expect(loads).toHaveLength(2)
  })

  app.executeWhenFullyLoaded(stale)
  const error = nextError()
  loads[1]!.reject(new Error('needed now'))
  expect(await error).toContain('needed now')

  app.executeWhenFullyLoaded(fresh)
  loads[2]!.resolve({ controllers: [Later] })
  await vi.waitFor(() => expect(fresh).toHaveBeenCalledOnce())
  expect(stale).not.toHaveBeenCalled()
})
