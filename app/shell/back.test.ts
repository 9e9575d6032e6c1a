/*
 * Presses Back in different states of the session and looks at what comes of it. Most tests use
 * journeys whose routes only write their names to a shared list, and stand brings history, state
 * and phone into position before each press. The outcome joins that list with the calls the phone
 * received. One test uses real screens instead, because there the time until a screen stands
 * matters.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CMS } from '#framework/cms'
import { OrchestrationController } from '#framework/controller'
import { display } from '#framework/display'
import { Navigation, navigationHistory } from '#framework/navigation'
import { screen } from '#framework/screen'
import { showMessage } from '#messages/show'
import { LoadingIndicator } from '#phone/loading-indicator'
import { Container } from '#screen/container'
import { goBack } from './back'
import { rootView, stage } from './root-view'
import { SessionState } from './session-state'
import { connectPhone } from './silent-phone-fixture'

const opened: string[] = []
const opens = (...routes: string[]) =>
  Object.fromEntries(routes.map((route) => [route, () => void opened.push(`> ${route}`)]))

class Journey extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.Journey'
  override readonly childControllers = ['Try.Message']
  override routes() {
    return opens('journey', 'journey/next', 'accountlist', 'showLogIn', 'blankview')
  }
}
class Message extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.Message'
  /**
   * Read by goBack when the history has nothing left, to choose between logging out and going
   * home.
   */
  override readonly backLogsOut = true
  stays = false
  override canLeave() {
    return !this.stays
  }
  override routes() {
    return opens('message')
  }
}
new Journey().connect()
const message = new Message().connect() as Message

let phone: Awaited<ReturnType<typeof connectPhone>>

async function stand(state: string, platform: 'iOS' | 'Android', routes: string[]) {
  phone = await connectPhone(platform, ['exit'])
  navigationHistory.clear()
  vi.spyOn(SessionState, 'getState').mockReturnValue({ friendlyName: state, next: [] })
  for (const route of routes) Navigation.redirectTo(route, { again: true })
  // Emptied in place and after the redirects, so that only what Back causes is counted. The routes
  // hold on to the same list.
  phone.sent.length = opened.length = 0
  // The redirects before this close the way back, and no real screen stands here to open it again.
  Navigation.canGoBack = true
}

/** What came of it: routes, dialogs by their titles, and what else the phone was asked to do. */
const outcome = () => [
  ...phone.sent
    .filter(({ call }) => /^(Dialogs|System|NativeView)/.test(call))
    .map(({ call, values }) => (call.startsWith('Dialogs') ? values[1] : call)),
  ...opened,
]

beforeEach(() => {
  // The title by which the cases recognise message CM030.
  CMS.CAMSG044 = 'Leave the provider?'
  message.stays = false
})

// The last column tells whether Back works again at once. It does after a dialog or an exit, where
// the member stays; after a redirect it waits for the new screen. Welcome has no answer of its own
// and falls to the exit.
test.each<[state: string, platform: 'iOS' | 'Android', routes: string, outcome: string[], mayTryAgain: boolean]>([
  ['AccountsSeen', 'iOS', 'journey journey/next', ['> journey'], false],
  ['Registering', 'iOS', 'journey', ['Back button unavailable'], true],
  ['LoggedIn', 'iOS', 'journey', ['Back button unavailable'], true],
  ['AccountsSeen', 'iOS', 'journey', ['> accountlist'], false],
  ['AccountsSeen', 'Android', 'journey', ['NativeView.showNative', '> blankview'], false],
  ['AccountsSeen', 'iOS', 'message', ['Log out'], true],
  ['LoggedInWithGuid', 'iOS', 'journey', ['> showLogIn'], false],
  ['LoggedInWithGuid', 'iOS', 'message', ['System.exit'], true],
  ['CustAuthLoggedInWithGuid', 'iOS', 'journey', ['Leave the provider?'], true],
  ['CustAuthLoggedIn', 'iOS', 'message', ['Leave the provider?'], true],
  ['CustAuthInitialising', 'iOS', 'message', ['System.exit'], true],
  ['Welcome', 'iOS', 'journey', ['System.exit'], true],
  ['Initialising', 'Android', '', ['System.exit'], true],
  ['AccountsSeen', 'iOS', '', ['> accountlist'], false],
])('Back when %s on %s after "%s": %j', async (state, platform, routes, expected, mayTryAgain) => {
  // Splitting an empty string gives one empty route, which the filter removes.
  await stand(state, platform, routes.split(' ').filter(Boolean))
  goBack()
  expect(outcome()).toEqual(expected)
  expect(Navigation.canGoBack).toBe(mayTryAgain)
})

test('Back waits for a running call and for the screen to stand, and outlives a journey that stays', async () => {
  await stand('AccountsSeen', 'iOS', ['journey', 'message'])
  // A press during a call is dropped, not kept for later: nothing opens when the indicator goes.
  LoadingIndicator.setManualIndicator('Saving...')
  goBack()
  LoadingIndicator.setManualIndicator(null)
  expect(opened).toEqual([])

  goBack()
  // The first press has set canGoBack to false, so this one does nothing. The forced one below
  // passes, finds no earlier step and goes home.
  goBack()
  expect(opened).toEqual(['> journey'])
  goBack(true)
  expect(opened).toEqual(['> journey', '> accountlist'])

  await stand('AccountsSeen', 'iOS', ['journey', 'message'])
  message.stays = true
  goBack()
  expect(opened).toEqual([])
  // A refused step must not use up the way back, or the member could never press again.
  expect(Navigation.canGoBack).toBe(true)
})

const Page = (name: string) => screen({ name: `Quillmarsh.view.Try.${name}`, base: Container })
const pages = { first: Page('First'), second: Page('Second'), third: Page('Third') }

class Pages extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.Pages'
  override routes() {
    return Object.fromEntries(
      Object.entries(pages).map(([route, page]) => [route, () => void this.showUnreported(page)]),
    )
  }
}

test('two quick presses go one step, and the next one counts when the screen stands', async () => {
  rootView.mount(document.body)
  display.setStage(stage)
  new Pages().connect()
  await stand('AccountsSeen', 'Android', ['first', 'second', 'third'])
  goBack()
  // A few frames pass, yet the new screen does not count as standing, and the second press is
  // ignored. Otherwise the first page would be on view.
  for (const _ of [1, 2, 3]) await new Promise(requestAnimationFrame)
  goBack()
  expect(display.currentView).toBeInstanceOf(pages.second)
  await vi.waitFor(() => expect(Navigation.canGoBack).toBe(true))
  goBack()
  expect(display.currentView).toBeInstanceOf(pages.first)
})

test('a journey that can only say what went wrong leaves the way back open', async () => {
  await stand('AccountsSeen', 'iOS', ['journey'])
  Navigation.redirectTo('message')
  expect(Navigation.canGoBack).toBe(false)
  // The message reopens the way that the redirect has closed. Without that, the press below would
  // be ignored.
  showMessage('M009')
  goBack()
  expect(opened).toEqual(['> message', '> journey'])
})
