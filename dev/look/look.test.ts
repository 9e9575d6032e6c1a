import axe from 'axe-core'
import { beforeEach, expect, test } from 'vitest'
import '#resources/styles/base.css'
import './look.css'
import { html } from '#screen/markup'
import type { Section } from './section'
import { sections } from './sections'
import { standIns } from './stand-ins'

beforeEach(async () => {
  standIns()
  await document.fonts.load('1em Figtree')
  // What comes in slowly would be pale when it is looked at.
  document.body.innerHTML = html`<style>* { animation: none !important; }</style><main><h1>Look-book</h1></main>`.source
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
