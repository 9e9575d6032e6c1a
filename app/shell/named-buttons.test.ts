/*
 * Checks which left button a title bar gets for a name, given the routes visited before. Two
 * connected controllers, one the child of the other, supply the routes; each case fills the
 * navigation history, builds a title bar and compares a short description of its button. The last
 * test changes the session and a spy without undoing it, so cases added after it would start from
 * a logged-in member.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Titlebar } from '#ccl/component/navigation/titlebar'
import { OrchestrationController } from '#framework/controller'
import { Navigation, navigationHistory } from '#framework/navigation'
import { session } from '#framework/session'
import { SessionState } from './session-state'
import { connectPhone } from './silent-phone-fixture'

class Parent extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.Parent'
  /**
   * Named without the leading `Quillmarsh.controller.` of the child's full name.
   */
  override readonly childControllers = ['Try.Child']
  override routes() {
    return { payormovemoney: () => {}, 'payormovemoney/next': () => {}, other: () => {} }
  }
}
class Child extends OrchestrationController {
  static override readonly fullName = 'Quillmarsh.controller.Try.Child'
  override routes() {
    return { child: () => {} }
  }
}
new Parent().connect()
new Child().connect()

beforeEach(() => connectPhone())

const Back = 'arrow_back stepBack'
const Cancel = 'Cancel backToParent'

// Routes are visited from left to right. `payormovemoney` belongs to the same controller as
// `other`, so the way back is a step; `child` belongs to the child controller, so it leads to the
// parent. With one route visited, `back` has nowhere to go and gives no button, while
// `closebutgoback` gives one regardless.
test.each<[name: string, routes: string, button: string | null]>([
  ['back', 'other', null],
  ['back', 'other payormovemoney', Back],
  ['backorcancel', 'other', null],
  ['backorcancel', 'other payormovemoney', Back],
  ['backorcancel', 'other child', Cancel],
  ['closeifchild', 'other payormovemoney', null],
  ['closeifchild', 'other child', 'Close backToParent'],
  ['closebutgoback', 'other', 'Close stepBack'],
  ['cancelbutgoback', 'other', 'Cancel stepBack'],
  ['paymwithmenu', 'payormovemoney payormovemoney/next', 'primary_menu openMenu'],
  ['paymwithmenu', 'other payormovemoney', null],
  ['menu', 'other child', null],
])('"%s" after "%s" is %s', (name, routes, expected) => {
  // Entries of the case before would otherwise count as a way back.
  navigationHistory.clear()
  for (const route of routes.split(' ')) Navigation.redirectTo(route, { forceLeave: true })
  expect(described(name)).toBe(expected)
})

function described(name: string): string | null {
  const button = Titlebar.create({ leftBtn: name }).leftButton
  // Gives the title, or the icon where there is none, and then the handler's name: hence
  // `arrow_back stepBack` but `Cancel backToParent`. Null passes through where the name yields no
  // button.
  return button && `${button.getTitleText() ?? button.getIcon()} ${button.getHandler()}`
}

test('insights and log-out are offered to those who have them', () => {
  // Each call builds a new title bar, so the same two names can give another result once the
  // session has changed.
  expect([described('cashLens'), described('logout')]).toEqual([null, null])
  session.setEligibleToViewCashLens(true)
  vi.spyOn(SessionState, 'getAuthenticated').mockReturnValue(true)
  expect([described('cashLens'), described('logout')]).toEqual([
    'cash_lens openSpendingInsights',
    'Log out askToLogOut',
  ])
})
