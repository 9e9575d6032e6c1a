import { existsSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import sirv from 'sirv'
import { createServer, isRunnableDevEnvironment, type Plugin, type ViteDevServer } from 'vite'

/** What `dev/service/server.ts` exports. */
interface Service {
  /** Answers every request under the service's own paths, and leaves the others to `next`. */
  service: (request: IncomingMessage, response: ServerResponse, next: (error?: unknown) => void) => void
  /** Printed below the address: what a developer types to log in. */
  welcome: string
}

/**
 * The phone at `/`, the application it holds at `/app/`, and the service behind both, on one port.
 * The application comes from its sources, or, when `built`, from `dist` as members get it.
 */
export function desk({ built = false } = {}): Plugin {
  return {
    name: 'desk',
    apply: 'serve',
    // A wrong address is an error, not the application's start page.
    config: () => ({ appType: 'mpa' }),
    configureServer(server) {
      // Asked for at every request: an edited service answers the next one, with its sample members as new.
      server.middlewares.use((request, response, next) => {
        loadService(server).then(({ service }) => service(request, response, next), next)
      })
      if (built) server.middlewares.use('/app', builtApplication())
      server.middlewares.use((request, _response, next) => {
        request.url = fileAt(request.url ?? '/')
        next()
      })

      const printUrls = server.printUrls
      server.printUrls = () => {
        printUrls()
        loadService(server).then(
          ({ welcome }) => server.config.logger.info(`\n${welcome}\n`),
          (error: Error) => server.config.logger.error(`The service does not start: ${error.message}`, { error }),
        )
      }
    },
  }
}

/** Serves the desk with the built application in it, on a port of its own. */
export async function serveBuilt(): Promise<{ address: string; close: () => Promise<void> }> {
  const server = await createServer({
    configFile: false,
    logLevel: 'warn',
    plugins: [desk({ built: true })],
    server: { port: 0, watch: null },
  })
  await server.listen()
  return { address: server.resolvedUrls?.local[0] ?? '', close: () => server.close() }
}

function loadService(server: ViteDevServer): Promise<Service> {
  const { ssr } = server.environments
  if (!isRunnableDevEnvironment(ssr)) throw new Error('The service needs an environment that runs in Node.')
  return ssr.runner.import<Service>('/dev/service/server.ts')
}

function builtApplication() {
  if (!existsSync('dist/index.html')) throw new Error('There is no built application: npm run build comes first.')
  return sirv('dist', { dev: true })
}

/** The project's file for an address on the desk. */
function fileAt(url: string): string {
  if (/^\/(\?|$)/.test(url)) return url.replace('/', '/dev/phone/index.html')
  // On a phone, the native shell lays this file beside the application.
  if (url === '/app/bridge.js') return '/dev/phone/bridge.ts'
  return url.replace(/^\/app\/(?=\?|$)/, '/app/index.html')
}
