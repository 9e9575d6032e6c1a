import { afterEach, expect, test } from 'vitest'
import '#resources/styles/base.css'
import { createTitlebar } from './component/navigation/titlebar'
import { followTextZoom } from './text-zoom'

afterEach(() => document.documentElement.removeAttribute('style'))

test('the words of a title bar keep to its width when the phone doubles its letters', async () => {
  followTextZoom()
  const bar = createTitlebar({ title: 'Payments' }).mount(document.body).element.querySelector('.tb-bar')!
  // What the phone does to a letter: it is drawn twice as high, and one em stays what it was.
  document.querySelector<HTMLElement>('.text-zoom')!.style.lineHeight = '2'
  await expect.poll(() => Number.parseFloat(getComputedStyle(bar).fontSize) * 2).toBeLessThanOrEqual(innerWidth * 0.05)
})
