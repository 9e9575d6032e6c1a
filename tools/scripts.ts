import { relative } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { Plugin, Rolldown } from 'vite'

/** What the bundler knows of each module. */
type Graph = Pick<Rolldown.PluginContext, 'getModuleInfo'>

const START = 'start'
const AFTER_LOGIN = 'after-login'
/** Every member needs these next, so they come as one. */
export const NEXT_AREAS = ['accounts', 'login', 'around-login']
/** What those share with others, and what only others share: a login doesn't wait for that. */
const COMMON = 'common'
const SHARED = 'shared'

/** The script that a module comes with: the first, that of the one area that needs it, or one of what several need. */
export function scriptOf(id: string, graph: Graph): string | null {
  // Icons that come later.
  if (id.endsWith('?later')) return COMMON
  const areas = areasWith(id, graph)
  if (areas.has(START)) return START
  const names = new Set([...areas].map((area) => (NEXT_AREAS.includes(area) ? AFTER_LOGIN : area)))
  if (names.size === 1) return [...names][0]!
  return names.has(AFTER_LOGIN) ? COMMON : SHARED
}

/** Which areas have journeys that import a module, on however long a way. */
function areasWith(id: string, graph: Graph): Set<string> {
  const areas = new Set<string>()
  const seen = new Set([id])
  for (const one of seen) {
    const module = graph.getModuleInfo(one)!
    if (module.isEntry) areas.add(START)
    if (module.dynamicImporters.length) areas.add(/features\/([^/]+)\//.exec(one)?.[1] ?? 'login')
    for (const importer of module.importers) seen.add(importer)
  }
  return areas
}

/** Everybody waits for the first script. Compressed, in bytes. */
const LIMIT = 88_000

/** Stops a build whose first script has grown too large, and names what weighs most in it. */
export function keepFirstScriptSmall(): Plugin {
  return {
    name: 'keep-first-script-small',
    apply: 'build',
    generateBundle(_, bundle) {
      const scripts = Object.values(bundle).filter((file) => file.type === 'chunk')
      const first = scripts.find((script) => script.isEntry)!
      const size = gzipSync(first.code).length
      if (size <= LIMIT) return
      const heaviest = Object.entries(first.modules)
        .map(([file, { code }]) => ({ file: relative('.', file), size: gzipSync(code ?? '').length }))
        .sort((one, other) => other.size - one.size)
        .slice(0, 40)
      const list = heaviest.map(({ file, size }) => `${String(size).padStart(7)}  ${file}`).join('\n')
      this.error(
        `The first script has ${size} bytes, and may have ${LIMIT}. What isn't needed up to the login comes by import(). Most of it is\n${list}`,
      )
    },
  }
}
