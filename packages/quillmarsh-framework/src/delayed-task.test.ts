import { afterEach, expect, test, vi } from 'vitest'
import { DelayedTask } from './delayed-task'

afterEach(() => void vi.useRealTimers())

test('runs once, counted from the last delay, and not after a cancel', () => {
  vi.useFakeTimers()
  const run = vi.fn()
  const task = new DelayedTask(run)
  task.delay(100)
  vi.advanceTimersByTime(50)
  task.delay(100)
  vi.advanceTimersByTime(99)
  expect(run).not.toHaveBeenCalled()
  vi.advanceTimersByTime(200)
  expect(run).toHaveBeenCalledTimes(1)
  task.delay(100)
  task.cancel()
  vi.advanceTimersByTime(200)
  expect(run).toHaveBeenCalledTimes(1)
})
