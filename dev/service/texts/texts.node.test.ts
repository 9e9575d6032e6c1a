/*
 * Holds the content bundles of a sample member against the application's source: each text key
 * that the code mentions must have been written, and texts that are strings must be well-formed
 * markup.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { sampleMember } from '../member/sample'
import { bundlesFor } from './bundles'

const sources = ['app', 'packages'].flatMap((room) =>
  readdirSync(room, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map((file) => readFileSync(join(room, file), 'utf8')),
)

const texts: Record<string, unknown> = Object.assign(
  {},
  ...Object.values(bundlesFor(sampleMember())).map(({ Bundle }) => Bundle),
)

test('every text that the application asks for is written', () => {
  const asked = new Set(sources.flatMap((code) => code.match(/\b(BACT|BAMSG|CACT|CAMSG)\d+/g) ?? []))
  // Without this, a search that found no keys would pass the test below.
  expect(asked.size).toBeGreaterThan(300)
  // A key in brackets is the placeholder that `named` fills in.
  const unwritten = [...asked].filter((key) => typeof texts[key] !== 'string' || texts[key] === `[${key}]`)
  expect(unwritten).toEqual([])
})

test('every text is sound markup', () => {
  const unsound = Object.entries(texts).filter(([, text]) => typeof text === 'string' && !isSound(text))
  expect(unsound).toEqual([])
})

/** Tags are closed in the order they were opened, and links lead somewhere. */
function isSound(text: string): boolean {
  const open: string[] = []
  for (const [, isClosing, name, rest] of text.matchAll(/<(\/?)([a-z]\w*)([^>]*)>/g)) {
    if (isClosing) {
      // `<b><i></b>` fails here, as `i` is on top. So does a closing tag with nothing open, since
      // `pop` then gives undefined.
      if (open.pop() !== name) return false
    } else if (name !== 'br') open.push(name!)
    if (name === 'a' && !isClosing && !/^ href="(https:|tel:|\{0\})[^"]*"$/.test(rest!)) return false
  }
  // Also catches a bare `<`, as in '5 < 6', which the pattern above passes over.
  return open.length === 0 && !/<(?![/a-z])/.test(text)
}
