import { readdirSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import type { Plugin } from 'vite'

const TABLE = resolve('app/resources/icons.json')
const OWN = 'app/resources/quillmarsh-ccl/icons'
const SET = 'node_modules/lucide-static'
/** Of what others drew, laid beside it. */
const LICENSES = { icons: SET, letters: 'node_modules/@fontsource-variable/figtree' }

/** Pictures that screens ask for by path. */
const PICTURE = /\.(svg|png|jpe?g|webp)$/

/** Where icons are named that a member may see before any area's script has come. */
const FIRST = ['packages', 'app/shell', 'app/features/login', 'app/features/shared']

/**
 * Puts drawings into the table of icons: it names them, the application gets their markup. In a build, those that nothing
 * in the first script names come later. It also lays the pictures beside the application then, under the paths that they
 * have here.
 */
export function pictures(): Plugin {
  let isBuild = false
  return {
    name: 'pictures',
    enforce: 'pre',
    configResolved({ command }) {
      isBuild = command === 'build'
    },
    load(id) {
      const [file, part] = id.split('?')
      if (file !== TABLE) return null
      const table = Object.entries(JSON.parse(readFileSync(TABLE, 'utf8')) as Record<string, string>)
      const isFirst = isBuild ? namedIn(FIRST) : () => true
      const icons = table.filter(([name]) => isFirst(name) === (part !== 'later'))
      const drawings = JSON.stringify(Object.fromEntries(icons.map(([name, drawing]) => [name, draw(drawing)])))
      return part ? `export default ${drawings}` : drawings
    },
    generateBundle() {
      for (const file of readdirSync('app/resources', { recursive: true, encoding: 'utf8' })) {
        if (!PICTURE.test(file)) continue
        const fileName = join('resources', file).replaceAll('\\', '/')
        this.emitFile({ type: 'asset', fileName, source: readFileSync(join('app', fileName)) })
      }
      for (const [name, source] of Object.entries(LICENSES)) {
        this.emitFile({
          type: 'asset',
          fileName: `resources/${name}.LICENSE`,
          source: readFileSync(`${source}/LICENSE`),
        })
      }
    },
  }
}

/** Tells whether an icon is named in these folders. One with a state is named without it. */
function namedIn(folders: readonly string[]): (name: string) => boolean {
  const files = folders.flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => join(folder, file)),
  )
  const code = files.filter((file) => /(?<!\.test)\.ts$/.test(file)).map((file) => readFileSync(file, 'utf8'))
  const words = new Set(code.join().match(/(?<=')\w+(?=')/g))
  return (name) => words.has(name) || words.has(name.replace(/_(on|off)$/, ''))
}

/**
 * The markup for an entry of the table: a drawing of the icon set by its name, or, with "./" in front, one of our own.
 * What follows a colon is how it looks: ":soft" tints what the lines enclose.
 */
function draw(entry: string): string {
  const [drawing = '', style] = entry.split(':')
  const file = drawing.startsWith('./') ? join(OWN, drawing) : join(SET, 'icons', drawing)
  const [, size, lines = ''] =
    /<svg[^>]*viewBox="([^"]+)"[^>]*>(.*)<\/svg>/s.exec(readFileSync(`${file}.svg`, 'utf8')) ?? []
  if (!size) throw new Error(`${file}.svg is no drawing`)
  const cls = style ? `ccl-drawing ccl-drawing-${style}` : 'ccl-drawing'
  return `<svg class="${cls}" viewBox="${size}" aria-hidden="true">${lines.replace(/\s*\n\s*/g, '').replaceAll(' />', '/>')}</svg>`
}
