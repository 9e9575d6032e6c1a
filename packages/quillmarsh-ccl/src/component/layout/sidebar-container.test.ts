/*
 * Measures where summary and content stand, and how they move, at two widths and in accessibility
 * mode.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { Component } from '#screen/component'
import { Container } from '#screen/container'
import { SidebarContainer } from './sidebar-container'

test('a summary stands beside the content where there is room, and stays while that scrolls', async () => {
  const summary = Component.create({ height: 100 })
  const content = Component.create({ height: 3000 })
  const screen = SidebarContainer.create({ contextItems: [summary], items: [content] })
  Container.create({ layout: 'fit', height: '100vh', items: [screen] }).mount(document.body)
  const tops = () => [summary, content].map(({ element }) => element.getBoundingClientRect().top)
  for (const [width, accessibilityMode, rest, scrolled] of [
    [390, false, [0, 100], [-50, 50]],
    [960, false, [0, 0], [0, -50]],
    [960, true, [0, 100], [-50, 50]],
  ] as const) {
    await page.viewport(width, 844)
    screen.setAccessibilityMode(accessibilityMode)
    // Takes back the scrolling of the round before, which would otherwise shift the tops at rest.
    screen.scrollToTop()
    expect(tops()).toEqual(rest)
    // Which part scrolls depends on the layout, so both are told to. Stacked, the two move
    // together, from 0 and 100 to -50 and 50; side by side the summary stays at 0.
    for (const part of ['scroller', 'body']) screen.part(part).scrollTop = 50
    expect(tops()).toEqual(scrolled)
  }
  await page.viewport(390, 844)
})
