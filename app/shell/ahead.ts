/** In milliseconds. Not every phone's browser says when it has nothing to do. */
const PAUSE = 500

const preparations: (() => unknown)[] = []

export const idle = () =>
  new Promise<void>((resolve) => {
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve())
    else setTimeout(resolve, PAUSE)
  })

/** Something to do while a member types their digits, so that their accounts needn't wait for it. */
export function prepare(work: () => unknown): void {
  preparations.push(work)
}

/** One after the other. What fails now, fails again or succeeds when it is needed. */
export async function getReady(): Promise<void> {
  for (const work of preparations.splice(0)) {
    await idle()
    try {
      await work()
    } catch {}
  }
}

/**
 * A file that comes with a later script. Once it is there, nobody waits for it again: `import()` alone would let the browser
 * draw a frame each time.
 *
 *     const promptActions = later(() => import('./prompt-actions'))
 *     const { PromptActions } = await promptActions()
 */
export function later<T>(load: () => Promise<T>): () => Promise<T> {
  let file: Promise<T> | null = null
  const fetch = () => {
    file ??= load().catch((reason) => {
      file = null
      throw reason
    })
    return file
  }
  prepare(fetch)
  return fetch
}
