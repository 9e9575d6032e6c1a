import { createServer } from 'vite'
import type { TestProject } from 'vitest/node'
import { desk } from './desk'

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the phone is served, with the built application in it. */
    address: string
  }
}

/** Serves the desk for as long as the journeys run, on a port of its own. */
export default async function serveDesk(project: TestProject) {
  const server = await createServer({
    configFile: false,
    logLevel: 'warn',
    plugins: [desk({ built: true })],
    server: { port: 0, watch: null },
  })
  await server.listen()
  project.provide('address', server.resolvedUrls?.local[0] ?? '')
  return () => server.close()
}
