import { posix } from 'node:path'
import { parseSync } from 'vite'
import manifest from '../package.json' with { type: 'json' }

/** The application's rooms, from the ground up: each may look at itself and at those before it. */
const APPLICATION = [
  'packages/quillmarsh-screen',
  'app/resources',
  'packages/quillmarsh-framework',
  'packages/quillmarsh-ccl',
  'app/model',
  'app/api',
  'app/phone',
  'app/rules',
  'app/analytics',
  'app/messages',
  'app/rows',
  'app/shell',
  'app/features',
]

/** What each room may look at. Files outside every room (the entry, the configuration) go under `root`. */
const SIGHT: Record<string, string[]> = {
  ...Object.fromEntries(APPLICATION.map((room, floor) => [room, APPLICATION.slice(0, floor + 1)])),
  // It draws a member's real screens to take their time.
  'dev/bench': [...APPLICATION, 'dev', 'dev/bench'],
  // The desk shows components and rows, and speaks the wire; the application's own start and journeys it only serves.
  dev: [...APPLICATION.slice(0, APPLICATION.indexOf('app/phone')), 'app/rows', 'dev'],
  journeys: ['journeys', 'tools', 'dev'],
  tools: ['tools', 'root'],
  root: [...APPLICATION, 'tools', 'root'],
}

export const ROOMS = Object.keys(SIGHT).filter((room) => room !== 'root')

/** The imports in a file that look where its room may not, each as "file:line rule". Types count too. */
export function strayImports(file: string, code: string): string[] {
  return importsOf(file, code).flatMap(({ name, start }) => {
    const rule = brokenRule(file, name)
    return rule ? [`${file}:${code.slice(0, start).split('\n').length} imports '${name}': ${rule}`] : []
  })
}

function brokenRule(file: string, name: string): string | null {
  const from = roomOf(file)
  const isTest = /(\.test|fixture)\.ts$/.test(file)
  const path = pathOf(file, name)
  if (path === null) {
    const ships = APPLICATION.includes(from) && from !== 'app/resources' && !isTest
    return ships ? 'the application ships no library' : null
  }
  const to = roomOf(path)
  const sight = [...(SIGHT[from] ?? []), ...(isTest ? ['dev', 'tools'] : [])]
  if (!sight.includes(to)) return `${from} may look only at ${sight.join(', ')}`
  if (from === 'app/features' && to === from && areaOf(file) && ![areaOf(file), 'shared'].includes(areaOf(path))) {
    return 'one area never looks into another, they meet by route'
  }
  if (from !== 'root' && to !== 'root' && name.startsWith('#') === (from === to)) {
    return 'imports are relative inside a room and begin with # between rooms'
  }
  return null
}

function roomOf(path: string): string {
  return ROOMS.find((room) => path.startsWith(`${room}/`)) ?? 'root'
}

/** The area's folder; null for a file that lies beside the areas and puts them together. */
function areaOf(path: string): string | null {
  return /^app\/features\/([^/]+)\//.exec(path)?.[1] ?? null
}

/** Where an import leads, from the top of the project; null for a package. */
function pathOf(file: string, name: string): string | null {
  if (name.startsWith('.')) return posix.join(posix.dirname(file), name)
  if (name.startsWith('/')) return name.slice(1)
  for (const [pattern, target] of Object.entries(manifest.imports)) {
    const [prefix = '', folder = ''] = [pattern, target].map((text) => text.slice(0, text.indexOf('*')))
    if (name.startsWith(prefix)) return posix.join(folder, name.slice(prefix.length))
  }
  return null
}

interface Import {
  name: string
  start: number
}

/** Every module a file names: imports and re-exports, `import()` as a value or a type, and `import.meta.glob`. */
function importsOf(file: string, code: string): Import[] {
  const found: Import[] = []
  const note = (node: unknown) => {
    if (isNode(node) && typeof node.value === 'string') found.push({ name: node.value, start: node.start })
  }
  const visit = (node: unknown) => {
    if (Array.isArray(node)) return node.forEach(visit)
    if (!isNode(node)) return
    note(node.source)
    if (isGlob(node)) [node.arguments].flat(1).flatMap(elementsOf).forEach(note)
    Object.values(node).forEach(visit)
  }
  const { program, errors } = parseSync(file, code)
  if (errors[0]) throw new Error(`${file}: ${errors[0].message}`)
  visit(program.body)
  return found
}

type Node = Record<string, unknown> & { type: string; start: number }

function isNode(value: unknown): value is Node {
  return typeof value === 'object' && value !== null && 'type' in value
}

function isGlob({ type, callee }: Node): boolean {
  if (type !== 'CallExpression' || !isNode(callee) || !isNode(callee.object) || !isNode(callee.property)) return false
  return callee.object.type === 'MetaProperty' && callee.property.name === 'glob'
}

function elementsOf(node: unknown): unknown[] {
  return isNode(node) && Array.isArray(node.elements) ? node.elements : [node]
}
