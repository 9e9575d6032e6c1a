import type { TestProject } from 'vitest/node'
import { serveBuilt } from './desk'

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the phone is served, with the built application in it. */
    address: string
  }
}

/** Serves the desk for as long as the journeys run. */
export default async function serveDesk(project: TestProject) {
  const { address, close } = await serveBuilt()
  project.provide('address', address)
  return close
}
