/*
 * Draws every section in a real browser and checks it twice over: with axe for accessibility, and
 * on a 320 pixel wide screen with enlarged text for legibility. Each test starts from a fresh
 * `main`, which `draw` fills and returns once the layout has settled.
 */
import axe from 'axe-core'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import '#resources/styles/base.css'
import './look.css'
import { html } from '#screen/markup'
import { illegible } from './legible'
import { loadLetters } from './letters'
import type { Section } from './section'
import { sections } from './sections'
import { standIns } from './stand-ins'

beforeEach(async () => {
  standIns()
  await loadLetters()
  // What comes in slowly would be pale when it is looked at.
  document.body.innerHTML = html`<style>* { animation: none !important; }</style><main><h1>Look-book</h1></main>`.source
})

// Undoes what the large-text tests set, so that no later test inherits their screen or font size.
afterEach(async () => {
  document.documentElement.style.fontSize = ''
  await page.viewport(390, 844)
})

/** Two frames later, components have measured themselves. */
const settled = () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))

async function draw({ examples }: Section): Promise<HTMLElement> {
  const main = document.querySelector('main')!
  for (const create of Object.values(examples)) {
    const example = main.appendChild(document.createElement('div'))
    example.className = 'look-example'
    create().mount(example)
  }
  await settled()
  return main
}

test.each(sections)('$title: nothing to report for screen readers and weak eyes', async (section) => {
  // The rows of a long list are all alike.
  const { violations } = await axe.run({
    include: await draw(section),
    exclude: ['.look-scrolls > :nth-child(n + 20)'],
  })
  expect(violations.map(({ id, nodes }) => `${id}: ${nodes.map((node) => node.html).join('\n')}`)).toEqual([])
})

/**
 * Two entries for each section, one per size. `title` is copied to the top level for the `$title`
 * in the test's name.
 */
const large = sections.flatMap((section) => ['130%', '200%'].map((size) => ({ size, section, title: section.title })))

test.each(large)('$title: can be read on the smallest phone with text at $size', async ({ size, section }) => {
  // Screen and font size come before `draw`, because components measure themselves once mounted.
  await page.viewport(320, 568)
  document.documentElement.style.fontSize = size
  expect(illegible(await draw(section))).toEqual([])
  expect(document.documentElement.scrollWidth).toBeLessThanOrEqual(320)
})
