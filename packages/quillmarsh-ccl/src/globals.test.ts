/*
 * Takes the two shared overlays through showing, fading and confirming. Both are made once, when
 * the module loads, so what one test leaves open is still there in the next. The tests therefore
 * wait with gone until an overlay has hidden.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { standIns } from '#dev/look/stand-ins'
import { Reports } from './external'
import { globalActionableSuccessOverlay, globalSuccessOverlay } from './globals'

const success = globalSuccessOverlay()
const actionable = globalActionableSuccessOverlay()

beforeEach(standIns)

const gone = (overlay: typeof success | typeof actionable) => vi.waitFor(() => expect(overlay.getHidden()).toBe(true))

test('a change that was saved goes on when its overlay has faded, each waiting step once', async () => {
  const steps: string[] = []
  // Notes the state at the moment the step runs, which proves that hiding comes first.
  const step = (name: string) => () => steps.push(`${name}, hidden: ${success.getHidden()}`)
  success.showOverlay({ timeout: 20 }, step('first'))
  success.showOverlay({ timeout: 40, text: '' }, step('second'))
  expect(success.element.textContent).toContain('Saved!')
  expect(steps).toEqual([])
  await gone(success)
  expect(steps).toEqual(['first, hidden: true', 'second, hidden: true'])
  // Shown again without a step: the count stays at two, so steps that have run are not kept.
  success.showOverlay({ timeout: 0 })
  await gone(success)
  expect(steps).toHaveLength(2)
})

test('the overlay is a page of its own only where that is asked for', async () => {
  const reports: unknown[] = []
  const report = (...words: unknown[]) => reports.push(words)
  Object.assign(Reports, { setSubState: report, trackState: report })
  // Without trackState this one must add nothing to the reports, and the words of the next come
  // before its page name.
  success.showOverlay()
  success.showOverlay({ trackState: true, subStateName: ['saved'], timeout: 0 })
  await gone(success)
  expect(reports).toEqual([[['saved']], ['communication.successoverlay.noactions', null]])
})

test('good news waits for its button, and forgets what the last news said', async () => {
  const confirmed = vi.fn()
  const button = actionable.element.querySelector('button')!
  actionable.showOverlay({ subText: 'to Ada', buttonText: 'Lovely' }, confirmed)
  button.click()
  // The second tap finds the step already used up.
  button.click()
  await gone(actionable)
  actionable.showOverlay({ text: 'Done!' }, confirmed)
  const words = [...actionable.element.querySelectorAll('h2, p, button')].filter((part) => part.checkVisibility())
  expect(words.map((part) => part.textContent)).toEqual(['Done!', 'Thanks!'])
  // Hiding without the button drops the waiting step, and hiding again with true doesn't bring it
  // back.
  actionable.hideOverlay()
  await gone(actionable)
  actionable.hideOverlay(true)
  expect(confirmed).toHaveBeenCalledOnce()
})
