/*
 * Measures the lightbox in a real window 1000 pixels high, since its height comes from style
 * sheets and from what the screen inside reports as desiredHeight. Both tests share one root,
 * which is emptied after each.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { AutoScrollContainer } from './auto-scroll-container'
import { LightboxContainer } from './lightbox-container'

const root = Container.create({ layout: 'fit', height: '100vh' })

afterEach(async () => {
  root.removeAll()
  await page.viewport(390, 844)
})

// At 390 wide the lightbox fills the window whatever the screen needs. At 700 the height follows
// the need between 500 and 800: 300 is raised, 650 kept, 900 cut. At 1000 wide, 950 is cut to 900.
test.each([
  [390, 300, 1000],
  [700, 300, 500],
  [700, 650, 650],
  [700, 900, 800],
  [1000, 950, 900],
])('%i wide, a screen that needs %i stands %i high', async (width, needs, high) => {
  await page.viewport(width, 1000)
  const lightbox = root.add(LightboxContainer.create({ hidden: false }))
  root.mount(document.body)
  const content = Component.create({ height: needs })
  lightbox.cards.setActiveItem(AutoScrollContainer.create({ items: [content] }))
  const height = () => lightbox.cards.element.offsetHeight
  await vi.waitFor(() => expect(height()).toBe(high))
  lightbox.cards.setAccessibilityMode(true)
  await vi.waitFor(() => expect(height()).toBe(1000))
})

test('a screen settles once, unless it asks to be followed', async () => {
  await page.viewport(700, 1000)
  const lightbox = root.add(LightboxContainer.create({ hidden: false }))
  root.mount(document.body)
  for (const [alwaysResize, high] of [
    [false, 600],
    [true, 700],
  ] as const) {
    const content = Component.create({ height: 600 })
    const screen = AutoScrollContainer.create({ alwaysResize, items: [content] })
    lightbox.cards.setActiveItem(screen)
    await vi.waitFor(() => expect(lightbox.cards.element.offsetHeight).toBe(600))
    content.setHeight(700)
    // The new height has to be reported first; otherwise the screen that should stay at 600 would
    // pass before the change was even noticed.
    await vi.waitFor(() => expect(screen.getDesiredHeight()).toBe(700))
    await vi.waitFor(() => expect(lightbox.cards.element.offsetHeight).toBe(high))
  }
})
