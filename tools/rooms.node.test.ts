/*
 * Holds the project to its import rules. Small snippets under chosen paths go through
 * `strayImports` first, to show that each rule catches what it should; then the real files go
 * through it and must give nothing. The last tests compare names and files on disk with fixed
 * lists. Paths count from the working directory, so the tests run from the project's top folder.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { describe, expect, test } from 'vitest'
import { ROOMS, strayImports } from './rooms'
import { NEXT_AREAS } from './scripts'

/**
 * Pieces of the messages in `brokenRule`, which must change along with them. They end up in a
 * regular expression, so a bracket or a dot here would not stand for itself.
 */
const MAY_NOT = 'may look only at'
const FEATURE = 'one area never looks into another'
const STYLE = 'imports are relative inside a room'
const LIBRARY = 'the application ships no library'

describe('the import direction', () => {
  // Null means allowed. Sight is checked before style: '../../../app/model/account' is also
  // written the wrong way for another room, but is reported for where it leads.
  test.each([
    ['packages/quillmarsh-framework/src/router.ts', `import { html } from '#screen/markup'`, null],
    ['packages/quillmarsh-framework/src/router.ts', `import type { Account } from '#model/account'`, MAY_NOT],
    ['packages/quillmarsh-framework/src/router.ts', `import { x } from '../../../app/model/account'`, MAY_NOT],
    ['packages/quillmarsh-framework/src/router.ts', `type Account = import('#model/account').Account`, MAY_NOT],
    ['app/shell/launch.ts', `const rest = () => import('#features/cards/freeze')`, MAY_NOT],
    ['app/shell/launch.ts', `const rest = import.meta.glob(['./*.ts', '/app/features/**/*.ts'])`, MAY_NOT],
    ['app/shell/launch.ts', `export * from '#dev/service/server'`, MAY_NOT],
    ['app/shell/launch.test.ts', `import { service } from '#dev/service/server'`, null],
    ['dev/service/server.ts', `import { Account } from '#model/account'`, null],
    ['dev/service/server.ts', `import { launch } from '#shell/launch'`, MAY_NOT],
    ['journeys/login.journey.ts', `import { Account } from '#model/account'`, MAY_NOT],
    ['app/features/cards/freeze.ts', `import { pay } from '../payments/pay'`, FEATURE],
    ['app/features/cards/freeze.ts', `import { proof } from '../shared/proof'`, null],
    ['app/features/shared/proof.ts', `import { pay } from '../payments/pay'`, FEATURE],
    ['app/features/cards/freeze.ts', `import { steps } from './steps'`, null],
    ['app/features/cards/freeze.ts', `import { html } from '#screen/markup'`, null],
    ['app/features/areas.ts', `import './cards/freeze'`, null],
    ['app/rules/money.ts', `import { Account } from '../model/account'`, STYLE],
    ['app/rules/money.ts', `import { round } from '#rules/round'`, STYLE],
    ['app/rules/money.ts', `import { z } from 'zod'`, LIBRARY],
    ['app/rules/money.test.ts', `import { test } from 'vitest'`, null],
    ['app/start.ts', `import '#features/areas'`, null],
    ['app/start.ts', `import '#dev/phone/bridge'`, MAY_NOT],
  ])('%s: %s', (file, code, rule) => {
    const found = strayImports(file, `// first line\n${code}\n`)
    if (rule === null) expect(found).toEqual([])
    else expect(found).toEqual([expect.stringMatching(`^${file}:2 .*${rule}`)])
  })

  test('holds in the whole project', () => {
    const files = ['.', ...ROOMS].flatMap(typeScriptIn)
    // An unreadable folder gives an empty list, and without files the next check would pass. One
    // known file shows that the search found something.
    expect(files).toContain('tools/rooms.ts')
    expect(files.flatMap((file) => strayImports(file, readFileSync(file, 'utf8')))).toEqual([])
  })
})

test('the areas that come with the script after the login are there by these names', () => {
  // `scriptOf` compares these names with folder names as plain text. After a renaming, the area
  // would drop out of the script that follows the login, without an error.
  expect(readdirSync('app/features')).toEqual(expect.arrayContaining(NEXT_AREAS))
})

/** Where the society's own texts and drawings are declared to be markup. Texts of the service go through `cleanMarkup`. */
const TRUSTING = [
  'app/features/around-login/device-specific-message.ts',
  'app/features/consent/scam-warnings.ts',
  'app/features/help/questions.ts',
  'app/messages/application.ts',
  'app/messages/entry.ts',
  'app/messages/verification.ts',
  'packages/quillmarsh-ccl/src/component/content/info-label.ts',
  'packages/quillmarsh-ccl/src/icons.ts',
  'packages/quillmarsh-framework/src/cms.ts',
  'packages/quillmarsh-framework/src/formatters/links.ts',
  'packages/quillmarsh-framework/src/formatters/texts.ts',
  'packages/quillmarsh-screen/src/clean-markup.ts',
  'packages/quillmarsh-screen/src/markup.ts',
]

// Never called: by these imports, a change of any file is known to concern this one.
export const allFiles = () => import.meta.glob('../{app,dev,journeys,packages}/**/*.ts')

test('a text becomes markup in these files only', () => {
  const ships = ['app', 'packages'].flatMap(typeScriptIn).filter((file) => !file.endsWith('.test.ts'))
  const trusting = ships.filter((file) => /trustedMarkup\(|new Markup\(/.test(readFileSync(file, 'utf8')))
  // Equal both ways: a file that stops making markup must leave the list, which has to stay
  // sorted.
  expect(trusting.sort()).toEqual(TRUSTING)
})

/** A room's files, at every depth; of the project's top folder only the files that lie right in it. */
function typeScriptIn(folder: string): string[] {
  try {
    // Joining drops the leading "." and slashes replace backslashes, because `roomOf` compares the
    // beginnings of paths.
    return readdirSync(folder, { recursive: folder !== '.', withFileTypes: true })
      .filter((entry) => entry.isFile() && entry.name.endsWith('.ts'))
      .map((entry) => join(entry.parentPath, entry.name).replaceAll('\\', '/'))
  } catch {
    return []
  }
}
