/*
 * Tries the title bar, the push banner, the option bar, the flyout, the side menu and the tabs in
 * a browser. Each test builds its own component on a body that has just been emptied, at 390 by
 * 844 pixels unless it asks for another size. They check what is laid out and in sight, and which
 * handlers and reports a tap reaches, rather than private state.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import '#resources/styles/base.css'
import { standIns } from '#dev/look/stand-ins'
import { Container } from '#screen/container'
import { Reports } from '../../external'
import { FlyoutMenu, type MenuItem } from './flyout-menu'
import type { IconButton } from './icon-button'
import { pushBanner } from './push-banner'
import { SlideMenu, SlideMenuListItem } from './slide-menu'
import { SlugBar } from './slug-bar'
import { TopTabBar } from './tab-bar'
import { createTitlebar, namedButtons, type Titlebar } from './titlebar'

const frame = () => new Promise(requestAnimationFrame)
/**
 * A selector that finds nothing makes this throw, so a missing element fails the test instead of
 * being measured as zero.
 */
const box = (element: Element | null) => element!.getBoundingClientRect()

beforeEach(async () => {
  standIns()
  document.body.innerHTML = ''
  await page.viewport(390, 844)
})

test.each([
  ['Change your passnumber and memorable data', 'Cancel', 'Log out'],
  ['Bereavementnotificationrequirements', 'Cancel', null],
  ['Payments', 'Close', null],
])('a title bar of 390 pixels has room for "%s"', (title, left, right) => {
  // Null stays null, which asks for a bar without a button on that side.
  const word = (titleText: string | null) => titleText && { titleText }
  const { element } = createTitlebar({
    title,
    subtitle: 'For the account that ends 5678',
    leftBtn: word(left),
    rightBtn: word(right),
  }).mount(document.body)
  const middle = box(element.querySelector('.tb-middle'))
  expect(middle.left).toBeGreaterThanOrEqual(box(element.querySelector('.tb-left button')).right)
  // With no button on the right, the title may reach the edge of the window.
  expect(middle.right).toBeLessThanOrEqual(right ? box(element.querySelector('.tb-right button')).left : 390)
  expect(element.scrollWidth).toBe(390)
  // A short title stands in the middle of the window, 390 / 2 = 195, although there is a button on
  // one side only.
  if (title === 'Payments') expect((middle.left + middle.right) / 2).toBeCloseTo(195, 0)
})

test('buttons by name: asked for when the bar is made or told again, and none for a name nobody knows', () => {
  let canGoBack = false
  const back = vi.fn()
  namedButtons.back = () => (canGoBack ? { screenReaderText: 'Back', icon: 'arrow_back', handler: back } : null)
  const bar = createTitlebar({ rightBtn: 'menu' }) as Titlebar
  expect([bar.leftButton, bar.rightButton]).toEqual([null, null])
  // The flag is read when the name is looked up, so it has to change before leftBtn is set.
  canGoBack = true
  bar.set('leftBtn', 'back')
  bar.mount(document.body)
  bar.leftButton!.element.click()
  expect(back).toHaveBeenCalledOnce()
  bar.set('leftBtn', null)
  expect(bar.element.querySelector('.tb-left button')).toBeNull()
})

// A usable pair replaces the subtitle and sets the width: 2 of 3 is 66.6667%, and a step below 0
// counts as 0. With a total of 0, or with three numbers, the subtitle stays and the steps are
// hidden.
test.each([
  [[2, 3], 'Step 2 of 3', '66.6667%'],
  [[-1, 4], 'Step 0 of 4', '0%'],
  [[5, 0], 'Savings', null],
  [[1, 2, 3], 'Savings', null],
])('steps %j', (stepTracker, subtitle, width) => {
  const bar = createTitlebar({ subtitle: 'Savings', stepTracker })
  expect(bar.part('subtitle').textContent).toBe(subtitle)
  expect(bar.part('steps').hidden ? null : bar.part('progress').style.width).toBe(width)
})

test('a push notification is text, and while it makes room a tap meant for something else does nothing', async () => {
  const tapped = vi.fn()
  // The banner is one object for all bars, so this listener has to be taken off again at the end.
  const stop = pushBanner.on('tap', tapped)
  const bar = createTitlebar({}).mount(document.body)
  await frame()
  pushBanner.show({ title: '<b>Paid</b>', message: null }, 3)
  const banner = bar.part('banner')
  expect(banner.textContent).toMatch(/<b>Paid<\/b>\s*Notification 1 of 3/)
  // It must be cancelable, or defaultPrevented would stay false even when the tap was swallowed.
  const early = new MouseEvent('click', { bubbles: true, cancelable: true })
  banner.dispatchEvent(early)
  expect([early.defaultPrevented, tapped.mock.calls]).toEqual([true, []])
  // Taps count only after a while, so it clicks again until one gets through. More than one may,
  // hence no check for exactly one call.
  await vi.waitFor(() => {
    banner.click()
    expect(tapped).toHaveBeenCalled()
  })
  pushBanner.show(null, 0)
  expect(banner.hidden).toBe(true)
  stop()
})

test('an account’s options: what does not fit is behind "More...", and its tap reaches the screen', async () => {
  const told = vi.fn()
  Object.assign(Reports, { setNavigationData: told })
  const pay = vi.fn()
  const titled = ['Statements', 'Details', 'Cards', 'Goal', 'Pay']
  // The index becomes the data, so Details carries 1 and Pay carries 4. The handler is a name,
  // which is found on the screen's view controller.
  const menuItems = titled.map((title, data) => ({ title, data, handler: 'pay' }))
  const bar = SlugBar.create({ menuItems })
  const screen = Container.create({ items: [bar] })
  screen.viewController = { pay: (button: IconButton) => pay(button.getData()) }
  screen.mount(document.body)
  const titles = (of: string) => [...document.querySelectorAll(of)].map((button) => button.textContent.trim())
  // The second child of a button is its title; the icon before it and the badge after it are left
  // out.
  const inBar = '.ccl-slugbar > ul button > :nth-child(2)'
  const inMenu = '.ccl-flyout[open] li button > :nth-child(2)'
  expect(titles(inBar)).toEqual(['Statements', 'Details', 'More...'])
  await userEvent.click(document.querySelector('.ccl-slugbar li:nth-child(2) button')!)

  // At 960 pixels one more title fits, and Cards moves out of the menu into the bar.
  await page.viewport(960, 844)
  await vi.waitFor(() => expect(titles(inBar)).toEqual(['Statements', 'Details', 'Cards', 'More...']))
  await userEvent.click(document.querySelector('li:last-child > button')!)
  expect(titles(inMenu)).toEqual(['Goal', 'Pay'])
  const bubble = box(document.querySelector('.ccl-flyout-panel'))
  // The bubble opens below the bar and does not cover it.
  expect(bubble.top).toBeGreaterThanOrEqual(box(bar.element).bottom)
  // One Tab leads from Goal, where the keyboard begins, to Pay.
  await userEvent.keyboard('{Tab}{Enter}')
  expect(pay.mock.calls).toEqual([[1], [4]])
  // Three buttons were tapped but two are reported: "More..." only opens the menu.
  expect(told.mock.calls.flat()).toEqual(['Details', 'Pay'].map((label) => ({ source: 'tab_bar', label })))
  expect(titles(inMenu)).toEqual([])
})

test('a menu to confirm: a tap chooses, its button tells which, and what makes no sense is hidden', async () => {
  const told = vi.fn()
  const menuItems = ['Weekly', 'Monthly', 'Yearly'].map((title) => ({ title }))
  const menu = FlyoutMenu.create({
    menuItems,
    selectable: true,
    showConfirm: true,
    vcListeners: {
      // With a confirm button the event brings that button first and the chosen item second.
      flyoutmenuitemtapped: (_: unknown, chosen: MenuItem) => told(chosen.title),
    },
  })
  Container.create({ items: [menu] }).mount(document.body)
  menu.setMenuItemHidden(0, true)
  menu.show()
  await userEvent.click(page.getByRole('button', { name: 'Monthly' }))
  // Choosing Monthly leaves the menu open and tells nobody yet.
  expect([menu.isCovered, told.mock.calls]).toEqual([false, []])
  expect(page.getByText('Weekly').query()?.checkVisibility()).toBe(false)
  await userEvent.click(page.getByRole('button', { name: 'Confirm' }))
  expect([menu.isCovered, told.mock.calls]).toEqual([true, [['Monthly']]])
})

test('a long menu opens at its chosen item', () => {
  // Titles count down from 2026, so the item at 40 is 2026 - 40 = 1986.
  const menuItems = Array.from({ length: 60 }, (_, year) => ({ title: `${2026 - year}` }))
  const menu = FlyoutMenu.create({ selectable: true, menuItems, selected: 40 }).mount(document.body)
  menu.show()
  const focused = document.activeElement!
  expect(focused.textContent).toContain('1986')
  expect(box(focused).bottom).toBeLessThan(innerHeight)
  menu.hide()
})

test('the side menu takes one tap until it is shown again', () => {
  const go = vi.fn()
  const menu = SlideMenu.create({
    items: ['Accounts', 'Cards'].map((titleText) => SlideMenuListItem.create({ titleText, handler: go })),
  }).mount(document.body)
  // Both items are clicked in the same breath, so the second click comes before anything else
  // could close the menu.
  const tapBoth = () => {
    for (const { element } of menu.itemList) element.click()
  }
  menu.show()
  tapBoth()
  expect(go).toHaveBeenCalledOnce()
  menu.hide()
  menu.show()
  // Showing the menu again allows one more tap, which makes two calls out of four clicks.
  tapBoth()
  expect(go).toHaveBeenCalledTimes(2)
})

test('tabs say where the next part comes from', () => {
  const bar = TopTabBar.create({ buttons: [{ titleText: 'A' }, { titleText: 'B' }, { titleText: 'C' }] })
  // From 2 back to 0 the next part comes from the other side, "right"; from 0 on to 1 it is "left"
  // again. The last step leaves B as the current tab.
  const directions = [2, 0, 1].map((position) => {
    bar.setActiveIndex(position)
    return bar.getSlideDirection()
  })
  expect(directions).toEqual(['left', 'right', 'left'])
  expect(bar.element.querySelector('[aria-current]')!.textContent).toContain('B')
})
