/*
 * Runs short scripts of calls against the loading indicator on a fake clock and compares what
 * reaches the phone with an expected log. The stubbed plugin writes each shown text, and "hide",
 * into that one array, so the order of calls is checked too. The indicator keeps its state between
 * cases, which is why each script ends by clearing it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { LoadingIndicator } from './loading-indicator'
import { qmPlugins } from './plugins'

const log: string[] = []
Object.assign(qmPlugins, {
  loadingScreen: { showApiLoading: (text: string) => log.push(text), hideApiLoading: () => log.push('hide') },
})

beforeEach(() => {
  vi.useFakeTimers()
  log.length = 0
})

const { setManualIndicator: manual, setApiIndicator: api, setExtendApiIndicator: extend } = LoadingIndicator
const wait = (milliseconds: number) => () => vi.advanceTimersByTime(milliseconds)

test.each<[string, (() => unknown)[], string[]]>([
  ['hides a moment after the last call', [() => api('A'), () => api(), wait(49)], ['A']],
  ['and then for good', [() => api('A'), () => api(), wait(50), wait(500)], ['A', 'hide']],
  ['stays for the next call, as it is', [() => api('A'), () => api(), wait(40), () => api('B'), wait(500)], ['A']],
  ['shows the newest text', [() => api('A'), () => manual('B'), () => manual()], ['A', 'B', 'A']],
  ['never shows for a screen alone', [() => extend('A'), wait(50), () => extend()], []],
  [
    'waits for the screen that a call has begun',
    [() => api('A'), () => extend('A'), () => api(), wait(500), () => extend(), wait(50)],
    ['A', 'hide'],
  ],
  [
    'waits for a screen that began while it was about to hide',
    [() => api('A'), () => api(), () => extend('A'), wait(500), () => extend(), wait(50)],
    ['A', 'hide'],
  ],
])('the loading indicator %s', (_, steps, seen) => {
  for (const step of steps) step()
  expect(log).toEqual(seen)
  // A source left set, or a hide still pending, could swallow the next case's first show. This
  // comes after the log is compared, so the closing "hide" is not counted.
  for (const end of [manual, api, extend]) end()
  vi.runAllTimers()
  expect(LoadingIndicator.getIndicator()).toBeNull()
})
