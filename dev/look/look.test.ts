import axe from 'axe-core'
import { beforeEach, expect, test } from 'vitest'
import '#resources/styles/base.css'
import { html } from '#screen/markup'
import { sections } from './sections'
import { standIns } from './stand-ins'

beforeEach(() => {
  standIns()
  document.body.innerHTML = html`<main><h1>Look-book</h1></main>`.source
})

test.each(sections)('$title: nothing to report for screen readers and weak eyes', async ({ examples }) => {
  const page = document.querySelector('main')!
  for (const create of Object.values(examples)) create().mount(page.appendChild(document.createElement('div')))
  const { violations } = await axe.run(page)
  expect(violations.map(({ id, nodes }) => `${id}: ${nodes.map((node) => node.html).join('\n')}`)).toEqual([])
})
