import '#resources/styles/base.css'
import axe from 'axe-core'
import { beforeEach, expect, test, vi } from 'vitest'
import { Reports } from '#analytics/reports'
import { createTitlebar } from '#ccl/component/navigation/titlebar'
import { Reports as ADBHelperHook, Mask } from '#ccl/external'
import { CMS } from '#framework/cms'
import { destroyGlobalViews, OrchestrationController } from '#framework/controller'
import { display } from '#framework/display'
import { ApiIndicator, Authentication, Device, Dialogs, Mask as MaskHook, Titlebar } from '#framework/external'
import { getMessageView } from '#framework/message'
import { Navigation, navigationHistory, passages } from '#framework/navigation'
import { showMessage } from '#messages/show'
import { CrashLog, Overlays } from '#phone/external'
import { CardStack } from '#screen/card-stack'
import { titlebarHandlers } from '#shell/titlebar-handlers'
import { MessageController } from './message-controller'

const visited: string[] = []

/** Stands for everything that a message may lead to. */
class Elsewhere extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Test.Elsewhere'
  /**
   * Named as a child, the message controller belongs to this journey, so messages can lie over its
   * routes.
   */
  override readonly childControllers = [MessageController.fullName]
  override routes() {
    const visit = (name: string) => () => visited.push(name)
    return { accountlist: visit('accountlist'), before: visit('before') }
  }
}

const confirm = vi.fn()
const quiet = () => {}
Object.assign(ApiIndicator, { extendApiIndicator: quiet })
// A member who is fully logged in, which is why home is the account list in these tests.
Object.assign(Authentication, {
  isConsentSession: () => false,
  isStarting: () => false,
  isLoggedIn: () => true,
  isLoggedInWithGuid: () => false,
})
Object.assign(Device, { information: () => ({ platform: 'iOS' }) })
Object.assign(Dialogs, { confirm })
Object.assign(MaskHook, { hideMask: quiet })
Object.assign(Titlebar, { create: createTitlebar })
Object.assign(ADBHelperHook, { setNavigationData: quiet, startPageTimer: quiet })
Object.assign(Mask, { showMask: quiet })
Object.assign(CrashLog, { log: quiet })
Object.assign(Overlays, { hideLoadingScreen: quiet })

vi.spyOn(Reports, 'trackState').mockReturnValue()

const main = CardStack.create({ height: '100%' })
// The message screen brings its own title bar, whose taps are handled at the level of the stack.
main.viewController = titlebarHandlers
main.mount(document.body)
display.setStage({ main, sub: CardStack.create(), subWrapper: CardStack.create() })
// Without a slide, the tests can look at the next screen right after a redirect.
display.slideDuration = 0
new MessageController().connect()
new Elsewhere().connect()

beforeEach(() => {
  // The heading carries markup on purpose: the first test expects its words without the tags. It
  // is set anew each time because tests may change the texts.
  Object.assign(CMS, { BAMSG0011: 'Something <b>went wrong</b>', BAMSG0012: 'Please try again.' })
  passages.giveUp()
  // An empty history lets a test decide by itself what lies before a message.
  navigationHistory.clear()
  visited.length = 0
})

const view = () => display.currentView!.element
/**
 * Gives undefined for a button that is missing or hidden, which is how a test shows that one is
 * gone.
 */
const button = (name: string) =>
  [...view().querySelectorAll('button')].find((one) => one.checkVisibility() && one.textContent.trim().startsWith(name))

test('a message shows what it says and what can be done', async () => {
  Navigation.redirectTo('message/M002/d/why%20not')
  expect(view().querySelector('.ccl-notice h1')!.textContent).toBe('Something went wrong')
  expect(view().querySelector('.ccl-notice svg')).toBeTruthy()
  expect(view().querySelector('.ccl-notice-text')!.textContent).toBe('Please try again.')
  expect(view().querySelector('.ccl-titlebar')!.checkVisibility()).toBe(false)
  const { violations } = await axe.run(view())
  expect(violations.map(({ id }) => id)).toEqual([])

  button('View my accounts')!.click()
  expect(visited).toEqual(['accountlist'])
})

test('a message may lead to the very route that it lies over', () => {
  Navigation.redirectTo('accountlist')
  showMessage('M002')
  button('View my accounts')!.click()
  // Two entries: the route runs again, although it was the last one opened before the message.
  expect(visited).toEqual(['accountlist', 'accountlist'])
})

test('the next message takes the place of the last, with nothing left of it', () => {
  Navigation.redirectTo('message/M002')
  const first = display.currentView
  Navigation.redirectTo('message/M486')
  // The view is the same object, so whatever the new message does not set would still be seen from
  // the old one.
  expect(display.currentView).toBe(first)
  expect(button('View my accounts')).toBeUndefined()
  expect(view().querySelector('.ccl-notice-text')!.textContent).toBe('')
})

test.each<[string, string[], string]>([
  ['back to the journey before', ['before'], 'before'],
  ['home, where a failure has cleared the way', [], 'accountlist'],
])('a message without a button can be closed: %s', (_, routes, target) => {
  // With no routes, nothing lies before the message, and closing falls back to the account list.
  for (const route of routes) Navigation.redirectTo(route)
  Navigation.redirectTo('message/M486', { again: true })
  button('Close')!.click()
  expect(visited.at(-1)).toBe(target)
})

test('a route hands its parameter on, and its cause to analytics', () => {
  Navigation.redirectTo('message/M491/30')
  expect(view().querySelector('.ccl-notice-text')!.textContent).toContain('30 minutes')
  // The longer route has the cause before the parameter: 45 reaches the text, and the cause only
  // the message's data, decoded from why%20not.
  Navigation.redirectTo('message/M491/d/why%20not/45')
  expect(view().querySelector('.ccl-notice-text')!.textContent).toContain('45 minutes')
  expect(getMessageView().viewModel.values.messageData!.description).toBe('why not')
})

// A number passes, and so does accountlist, a known route without arguments. The words of a call
// match no route, and message/Call me matches one, but its segment is no number, so both are
// dropped.
test.each([
  ['12', '12'],
  ['accountlist', 'accountlist'],
  ['Call%200800%20123%20now', ''],
  ['message%2FCall%20me', ''],
])('a route hands on no words that would read as the society\u2019s: %s', (argument, said) => {
  // A text that is nothing but the placeholder shows exactly what was handed on.
  CMS.DBCT02 = '{0}'
  Navigation.redirectTo(`message/M999/${argument}`)
  expect(view().querySelector('.ccl-notice-text')!.textContent).toBe(said)
})

test('a message ends with its session, when it has slid away', () => {
  Navigation.redirectTo('message/M002')
  const last = display.currentView!
  destroyGlobalViews()
  // Still on the screen, the view outlives the end of its session. The next message gets a new
  // view, and the old one is destroyed once it has been replaced.
  expect(last.destroyed).toBe(false)
  Navigation.redirectTo('message/M486')
  expect(last.destroyed).toBe(true)
  expect(view().textContent).not.toContain('Please try again.')
})

test('a dialog leaves the screen as it is', () => {
  Navigation.redirectTo('message/M002')
  const shown = view().textContent
  Navigation.redirectTo('message/M001')
  // M001 is shown as a dialog, so it goes through the confirm hook and never touches the shared
  // message view.
  expect(confirm).toHaveBeenCalledOnce()
  expect(view().textContent).toBe(shown)
})
