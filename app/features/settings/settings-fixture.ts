import { vi } from 'vitest'
import { globalSuccessOverlay } from '#ccl/globals'
import { display } from '#framework/display'
import { type Circumstances, playPhone } from '#shell/fixture'

/** What stands on the screen. */
export const words = (): string =>
  // biome-ignore lint/performance/useDomNodeTextContent: only what is on view counts
  (display.currentView?.element.innerText ?? '').replace(/\s+/g, ' ')

export const answer = (Data: unknown) => ({ Success: true, Data })

/** A phone whose requests can be looked into, and on which "Saved!" is gone at once. */
export async function playSettings(given: Circumstances) {
  vi.useRealTimers()
  const happened = await playPhone({ state: 'AccountsSeen', ...given })
  const exec = vi.spyOn(window.nativeBridge as { exec: (...message: unknown[]) => void }, 'exec')
  const saved = vi.spyOn(globalSuccessOverlay(), 'showOverlay').mockImplementation((options, then) => {
    happened.push('Saved!')
    reports.push(options?.extraTrackStateParams ?? null)
    then?.()
  })
  saved.mockClear()
  const reports: unknown[] = []
  return {
    happened,
    /** What analytics were told of the settings. */
    reports,
    /** What went to that path, in its order. */
    sent: (path: string): unknown[] =>
      exec.mock.calls
        .map(([, , values]) => values as string[])
        .filter((values) => values?.[1]?.endsWith(path))
        .map(([, , body]) => read(body!)),
  }
}

function read(body: string): unknown {
  if (body.startsWith('{')) return JSON.parse(body)
  const { paramCount: _, ...fields } = Object.fromEntries(new URLSearchParams(body))
  return fields
}
