import '#messages/catalogue'
import { vi } from 'vitest'
import { DynamicDockingContainer } from '#ccl/component/layout/auto-scroll-container'
import { formMask } from '#ccl/globals'
import type { OrchestrationController } from '#framework/controller'
import { display } from '#framework/display'
import type { NativeResponse } from '#framework/external'
import { MessageViewModel, setDefaultMessageView } from '#framework/message'
import { Navigation, navigationHistory, passages, type RouteTarget, router } from '#framework/navigation'
import type { Envelope } from '#framework/requests/envelope'
import { APIFactory } from '#framework/requests/factory'
import { screen } from '#framework/screen'
import { session } from '#framework/session'
import { messageItems } from '#messages/message-layout'
import type { NativeBridge } from '#phone/plugin-table'
import { connectPlugins } from '#phone/plugins'
import { QueryRouter } from '#screen/router'
import { BaseStartupController } from './base-startup-controller'
import { handInHooks } from './hooks'
import { rootView, stage } from './root-view'
import { type AuthenticationStateMachine, SessionState } from './session-state'

export type StateName = keyof AuthenticationStateMachine['states']

export interface Circumstances {
  platform?: 'iOS' | 'Android'
  offers?: readonly string[]
  biometry?: string
  state?: StateName
  /** What the phone keeps, by key, and goes on keeping there. Null where it can't be read. */
  stored?: Record<string, string> | null
  /** What the phone answers, by "Service.action"; an `Error` is a failure. Nothing else is answered. */
  answers?: Record<string, unknown>
  /** What the service answers, by path: an envelope or the status of a failure. Any other path can't be reached. */
  service?: Record<string, Envelope | number>
}

/** Of the phone that plays at present. */
let happened: string[] = []

const WEB_ROOT = 'https://service.test/'

/**
 * Plays a phone with the service behind it, for a session that stands in the given state. Gives back what happens, in its
 * order: actions of the phone, paths of the service, and "> route" for each that is opened.
 */
export async function playPhone(circumstances: Circumstances = {}): Promise<string[]> {
  const { platform = 'iOS', offers = [], biometry = 'none', state = 'Initialising' } = circumstances
  const { stored = {}, answers = {}, service = {} } = circumstances
  happened = []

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
    if (action === 'LocalStorage.setObject' && stored) stored[values[0] as string] = values[1] as string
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
  Object.assign(SessionState, { state: SessionState.states[state] })
  vi.spyOn(Navigation, 'redirectTo').mockImplementation((url) => void happened.push(`> ${url}`))
  return happened
}

/** What the screen of messages shows. Itself it belongs to an area. */
const MessageOnView = screen({
  name: 'Quillmarsh.view.Try.MessageOnView',
  base: DynamicDockingContainer,
  model: MessageViewModel,
  items: messageItems,
})

/** Opens a route for real. */
const { redirectTo } = Navigation

/**
 * Begins a visit of a journey, with one of its routes if there is one to begin with. Its own routes work as they do for a
 * member, and those of the children that are given. Others only join what happens, and so does "next stage" when it moves the
 * start-up on.
 */
export function enter<C extends OrchestrationController>(
  Controller: new () => C,
  route?: string,
  children: readonly (new () => OrchestrationController)[] = [],
): C {
  passages.giveUp()
  navigationHistory.clear()
  display.currentView?.destroy()
  if (!rootView.painted) rootView.mount(document.body)
  display.setStage(stage)
  display.slideDuration = 0
  const message = MessageOnView.create()
  setDefaultMessageView(() => message)

  const controller = new Controller()
  const own = new QueryRouter<RouteTarget>()
  const connect = vi.spyOn(router, 'connect').mockImplementation((...route) => own.connect(...route))
  controller.connect()
  for (const Child of children) new Child().connect()
  connect.mockRestore()
  vi.spyOn(router, 'recognize').mockImplementation((url) => own.recognize(url))
  vi.spyOn(Navigation, 'redirectTo').mockImplementation((url, options) => {
    happened.push(`> ${url}`)
    if (own.recognize(url)) redirectTo(url, options)
  })
  if (controller instanceof BaseStartupController) {
    vi.spyOn(controller as BaseStartupController, 'goToNextStage').mockImplementation(
      async () => void happened.push('next stage'),
    )
  }

  if (route) redirectTo(route, { clearHistory: true })
  else if (!controller.isGuest) controller.onStart({} as never, null)
  return controller
}

/** What happened, without what only the phone did. */
export const steps = (happened: readonly string[]) => happened.filter((one) => !/^\w+\.\w+$/.test(one))

const TAPPED = 'button, a, label, [role=button], [role=link], [role=tab], [role=option], [tabindex="0"]'

/** Taps what reads or sounds like these words, or else begins with them, wherever it stands. */
export function tap(words: string): void {
  // Lifted by the next screen otherwise, but other journeys' routes lead nowhere here.
  formMask.hide()
  find(TAPPED, words, (one) => [one.ariaLabel, one.textContent]).click()
}

/** Types into the field with these words. */
export function type(words: string, text: string): void {
  const names = (field: HTMLInputElement) => [
    field.ariaLabel,
    ...[...(field.labels ?? [])].map((one) => one.textContent),
  ]
  const field = find('input', words, names)
  field.value = text
  field.dispatchEvent(new InputEvent('input'))
}

function find<E extends HTMLElement>(selector: string, words: string, names: (one: E) => (string | null)[]): E {
  const reached = [...document.querySelectorAll<E>(selector)].filter(
    (one) => one.checkVisibility() && !one.closest('[inert]'),
  )
  const named = (fits: (name: string) => boolean) =>
    reached.find((one) => names(one).some((name) => name && fits(name.replace(/\s+/g, ' ').trim())))
  const found = named((name) => name === words) ?? named((name) => name.startsWith(words))
  if (!found) throw new Error(`There is no "${words}" on view`)
  return found
}
