import { relative } from 'node:path'
import { type ESTree, type Plugin, parseSync, Visitor } from 'vite'

/**
 * Functions of the browser that iOS 15.6 or Chrome 106 doesn't have, the oldest on members' phones. Of the language, the
 * type checker refuses newer ones.
 */
const NEWER = new Set([
  'attachInternals',
  'canParse',
  'checkVisibility',
  'getHTML',
  'hidePopover',
  'requestClose',
  'requestIdleCallback',
  'requestSubmit',
  'setHTMLUnsafe',
  'showPopover',
  'startViewTransition',
  'togglePopover',
])

const LOOKS_BEHIND = /\(\?<[=!]/

/** `@media (width > 400px)` has become `@media not (max-width:400px)` by then. They pass over all that stands in it. */
const NEWER_QUERY = /@media[^{]*\b(not|or) ?\([^{]*/g

/** Stops a build that holds what the oldest phones don't know: such a script may not even begin there. */
export function keepToFloor(): Plugin {
  return {
    name: 'keep-to-floor',
    apply: 'build',
    generateBundle(_, bundle) {
      const found = Object.values(bundle).flatMap((output) => {
        const { fileName } = output
        if (output.type === 'chunk')
          return Object.entries(output.modules).flatMap(([file, { code }]) =>
            newerIn(code ?? '').map((snippet) => `${fileName}, from ${relative('.', file)}: ${snippet}`),
          )
        const styles = fileName.endsWith('.css') ? String(output.source) : ''
        return [...styles.matchAll(NEWER_QUERY)].map(([query]) => `${fileName}: ${query}`)
      })
      if (found.length)
        this.error(`Members' phones go back to iOS 15.6 and Chrome 106, which don't know\n${found.join('\n')}`)
    },
  }
}

/** The places in a script that only newer phones know. Whoever asks first whether a function is there may call it. */
export function newerIn(code: string): string[] {
  const places: { start: number; name?: string }[] = []
  const asked = new Set<unknown>()
  const called = new Set<ESTree.Node>()
  const visitor = new Visitor({
    StaticBlock: ({ start }) => void places.push({ start }),
    Literal(node) {
      asked.add(node.value)
      // In a class, or behind a backslash, it stands for itself.
      const pattern = 'regex' in node ? node.regex.pattern.replace(/\\.|\[(\\.|[^\]])*\]/g, '') : ''
      if (LOOKS_BEHIND.test(pattern)) places.push({ start: node.start })
    },
    CallExpression({ callee, optional }) {
      if (!optional) called.add(callee.type === 'MemberExpression' ? callee.property : callee)
    },
    Identifier(node) {
      if (!NEWER.has(node.name)) return
      if (called.has(node)) places.push(node)
      else asked.add(node.name)
    },
  })
  visitor.visit(parseSync('script.js', code).program)
  const newer = places.filter(({ name }) => !asked.has(name))
  return newer.map(({ start }) => code.slice(Math.max(0, start - 40), start + 60).replace(/\s+/g, ' '))
}
