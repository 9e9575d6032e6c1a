/*
 * Checks when Menus switches the side menu and the phone's tabs, and how the application's own
 * menu follows a finger. Menus and the one mounted slider keep their state from test to test,
 * while the phone is connected anew before each. Calls to the tabs are read from the phone
 * fixture, the state of the menu from the slider itself. The second test needs what the first
 * leaves behind.
 */
import { beforeEach, expect, test } from 'vitest'
import { SlideMenu } from '#ccl/component/navigation/slide-menu'
import { Component } from '#screen/component'
import { Menus } from './menus'
import { connectPhone } from './silent-phone-fixture'
import { SlideContainer } from './slide-container'

let phone: Awaited<ReturnType<typeof connectPhone>>
/**
 * Turns each call into its method and values, such as `show 1`. Calls once taken don't come up
 * again, so each reading covers what has happened since the last.
 */
const tabs = () => phone.take('TabNavigation').map(({ call, values }) => [call.split('.')[1], ...values].join(' '))

const slider = SlideContainer.create({ menu: () => SlideMenu.create() }).mount(document.body)
const stage = slider.part('stage')
// A made-up event has no active pointer behind it, and the browser's own method throws for such a
// one.
stage.setPointerCapture = () => {}

function touch(type: string, [x, y, time]: [number, number, number]): void {
  // Positions count from where the finger went down, so a negative x is a move to the left.
  const event = new PointerEvent(type, { isPrimary: true, pointerType: 'touch', clientX: 300 + x, clientY: 300 + y })
  // An event's own time can't be set by its constructor, yet the speed of a drag depends on it.
  Object.defineProperty(event, 'timeStamp', { value: time })
  stage.dispatchEvent(event)
}

beforeEach(async () => {
  phone = await connectPhone('iOS', ['tabNavigation'])
})

test('menu and tabs are there for a member on a screen that has them, while nothing is in their way', () => {
  Menus.setLoggedIn(true)
  // Without a side menu, both switches return before they reach the phone. The login is remembered
  // and counts once the menu is there.
  expect(phone.sent).toEqual([])
  Menus.setSideMenu(slider)
  Menus.setHasMenuButton(true)
  Menus.setTabNavigation({ index: 1 })
  expect([slider.getEnabled(), ...tabs()]).toEqual([true, 'show 1'])

  const [dialog, field] = [Component.create(), Component.create()]
  Menus.disableForComponent(dialog)
  Menus.disableForComponent(field)
  Menus.enableForComponent(dialog)
  // Three calls, three times `hide`: when the dialog goes, the field is still in the set. Only an
  // empty set brings the tabs back.
  expect([slider.getEnabled(), ...tabs()]).toEqual([false, 'hide', 'hide', 'hide'])
  Menus.enableForComponent(field)
  expect([slider.getEnabled(), ...tabs()]).toEqual([true, 'show 1'])

  Menus.openMenu()
  Menus.menuIsOpen((isOpen) => expect(isOpen).toBe(true))
  Menus.setLoggedIn(false)
  expect([slider.isOpen, ...tabs()]).toEqual([false, 'hide'])
})

test("a phone's own side menu takes the place of the application's", async () => {
  phone = await connectPhone('iOS', ['slideMenu'])
  // Changes nothing, as the first test ended logged out; the login after it therefore yields a
  // single `setIsEnabled`. That it says true rests on the menu button and side menu set in the
  // first test.
  Menus.setLoggedIn(false)
  Menus.setLoggedIn(true)
  Menus.openMenu()
  expect(phone.take('SlideMenu').map(({ call, values }) => [call, ...values])).toEqual([
    ['SlideMenu.setIsEnabled', true],
    ['SlideMenu.show'],
  ])
  expect(slider.isOpen).toBe(false)
})

// Steps are offsets in pixels with a time in milliseconds. A slow drag opens at 120 pixels but not
// at 95, whereas the flick needs just 40, having covered 28 of them in its last 20 milliseconds.
// The scrolling one starts with 9 sideways against 40 down, and the 150 sideways that follow no
// longer count.
test.each<[drag: string, path: [x: number, y: number, time: number][], opens: boolean]>([
  [
    'a slow one over 100 pixels',
    [
      [-60, 0, 400],
      [-120, 5, 900],
    ],
    true,
  ],
  [
    'a slow one of less',
    [
      [-60, 0, 400],
      [-95, 5, 900],
    ],
    false,
  ],
  [
    'a short flick',
    [
      [-12, 0, 10],
      [-40, 2, 30],
    ],
    true,
  ],
  [
    'one that comes back in haste',
    [
      [-150, 0, 900],
      [-90, 0, 930],
    ],
    false,
  ],
  [
    'one that scrolls a list',
    [
      [-9, 40, 20],
      [-150, 60, 60],
    ],
    false,
  ],
  [
    'one the other way',
    [
      [60, 0, 40],
      [200, 0, 90],
    ],
    false,
  ],
])('the menu follows a drag: %s', (_, path, opens) => {
  slider.setEnabled(true)
  slider.close()
  touch('pointerdown', [0, 0, 0])
  for (const step of path) touch('pointermove', step)
  touch('pointerup', path.at(-1)!)
  expect(slider.isOpen).toBe(opens)
})

test('a screen that is being dragged aside comes back when the menu is switched off', () => {
  slider.setEnabled(true)
  slider.close()
  touch('pointerdown', [0, 0, 0])
  touch('pointermove', [-150, 0, 400])
  // Makes sure the drag had taken hold; otherwise the empty transform at the end would prove
  // nothing.
  expect(stage.style.transform).not.toBe('')
  slider.setEnabled(false)
  // The finger is still down, and the rest of its drag must not move the screen again.
  touch('pointermove', [-160, 0, 450])
  touch('pointerup', [-160, 0, 500])
  expect([slider.isOpen, stage.style.transform]).toEqual([false, ''])
})
