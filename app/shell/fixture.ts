import '#messages/catalogue'
import { vi } from 'vitest'
import { formMask } from '#ccl/globals'
import { display } from '#framework/display'
import type { NativeResponse } from '#framework/external'
import { Navigation } from '#framework/navigation'
import type { Envelope } from '#framework/requests/envelope'
import { APIFactory } from '#framework/requests/factory'
import { session } from '#framework/session'
import { AuthenticatedHelper, type AuthenticationStateMachine } from './authenticated-helper'
import type { BaseStartupController } from './base-startup-controller'
import { handInHooks } from './hooks'
import type { NativeBridge } from './plugin-table'
import { connectPlugins } from './plugins'
import { rootView, stage } from './root-view'

export type StateName = keyof AuthenticationStateMachine['states']

export interface Circumstances {
  platform?: 'iOS' | 'Android'
  offers?: readonly string[]
  biometry?: string
  state?: StateName
  /** What the phone keeps, by key. Null where it can't be read. */
  stored?: Record<string, string> | null
  /** What the phone answers, by "Service.action"; an `Error` is a failure. Nothing else is answered. */
  answers?: Record<string, unknown>
  /** What the service answers, by path: an envelope or the status of a failure. Any other path can't be reached. */
  service?: Record<string, Envelope | number>
}

const WEB_ROOT = 'https://service.test/'

/**
 * Plays a phone with the service behind it, for a session that stands in the given state. Gives back what happens, in its
 * order: actions of the phone, paths of the service, and "> route" for each that is opened.
 */
export async function playPhone(circumstances: Circumstances = {}): Promise<string[]> {
  const { platform = 'iOS', offers = [], biometry = 'none', state = 'Initialising' } = circumstances
  const { stored = {}, answers = {}, service = {} } = circumstances
  const happened: string[] = []

  const request = (url: string, canary: unknown): NativeResponse => {
    const path = url.slice(WEB_ROOT.length)
    happened.push(canary ? path : `${path} without canary`)
    const answer = service[path] ?? 500
    if (typeof answer === 'number') return { status: answer }
    return { status: 200, responseText: JSON.stringify(answer), headers: {} }
  }
  const perform = (action: string, values: unknown[]): unknown => {
    if (action === 'Biometry.biometryType') return biometry
    if (action === 'RequestHandler.makeRequest') return request(values[1] as string, values[5])
    if (action === 'LocalStorage.getObject') return stored?.[values[0] as string] ?? (stored ? '' : new Error('locked'))
    happened.push(action)
    return answers[action]
  }
  const bridge: NativeBridge = {
    offers,
    device: {
      platform,
      manufacturer: 'Maker',
      model: 'One',
      version: '17',
      appVersion: '8.1',
      friendlyName: 'My phone',
      sessionId: 's',
    },
    exec(name, action, values, success, failure) {
      const answer = perform(`${name}.${action}`, values)
      const { status = 200 } = Object(answer) as NativeResponse
      if (answer instanceof Error || status !== 200) failure?.(answer as never)
      else if (answer !== undefined) success?.(answer as never)
    },
  }
  window.nativeBridge = bridge
  await connectPlugins(bridge)
  handInHooks()

  APIFactory.setWebRoot(WEB_ROOT)
  Object.assign(session, { entries: new Map() })
  session.setCanary('tweet')
  Object.assign(AuthenticatedHelper, { state: AuthenticatedHelper.states[state] })
  vi.spyOn(Navigation, 'redirectTo').mockImplementation((url) => void happened.push(`> ${url}`))
  return happened
}

/** Begins a visit of a stage's controller. "next stage" joins what happens when it moves the journey on. */
export function enterStage<C extends BaseStartupController>(Controller: new () => C, happened: string[]): C {
  if (!rootView.painted) rootView.mount(document.body)
  display.setStage(stage)
  display.slideDuration = 0
  const controller = new Controller()
  controller.listeners()
  controller.onStart({} as never, null)
  vi.spyOn(controller as BaseStartupController, 'goToNextStage').mockImplementation(
    async () => void happened.push('next stage'),
  )
  return controller
}

/** What happened, without what only the phone did. */
export const steps = (happened: readonly string[]) => happened.filter((one) => !/^\w+\.\w+$/.test(one))

/** Taps a button of the screen on view by its words. */
export function tap(words: string): void {
  // Lifted by the next screen otherwise, but routes lead nowhere here.
  formMask.hide()
  const buttons = [...display.currentView!.element.querySelectorAll<HTMLElement>('button, label')]
  const button = buttons.find((one) => one.checkVisibility() && one.textContent.trim() === words)
  if (!button) throw new Error(`There is no "${words}" to tap`)
  button.click()
}
