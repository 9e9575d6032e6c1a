import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { describe, expect, test } from 'vitest'
import { ROOMS, strayImports } from './rooms'

const MAY_NOT = 'may look only at'
const FEATURE = 'one feature never looks into another'
const STYLE = 'imports are relative inside a room'
const LIBRARY = 'the application ships no library'

describe('the import direction', () => {
  test.each([
    ['framework/Router.ts', `import { html } from '#screen/markup'`, null],
    ['framework/Router.ts', `import type { Account } from '#model/Account'`, MAY_NOT],
    ['framework/Router.ts', `import { x } from '../model/Account'`, MAY_NOT],
    ['framework/Router.ts', `type Account = import('#model/Account').Account`, MAY_NOT],
    ['shell/launch.ts', `const rest = () => import('#features/DelayLoad')`, MAY_NOT],
    ['shell/launch.ts', `const rest = import.meta.glob(['./*.ts', '/features/**/*.ts'])`, MAY_NOT],
    ['shell/launch.ts', `export * from '#dev/service/server'`, MAY_NOT],
    ['shell/launch.test.ts', `import { service } from '#dev/service/server'`, null],
    ['dev/service/server.ts', `import { Account } from '#model/Account'`, null],
    ['dev/service/server.ts', `import { launch } from '#shell/launch'`, MAY_NOT],
    ['journeys/login.journey.ts', `import { Account } from '#model/Account'`, MAY_NOT],
    ['features/cards/Freeze.ts', `import { Pay } from '../payments/Pay'`, FEATURE],
    ['features/cards/Freeze.ts', `import { steps } from './steps'`, null],
    ['features/cards/Freeze.ts', `import { html } from '#screen/markup'`, null],
    ['features/DelayLoad.ts', `import './cards/Freeze'`, null],
    ['helper/Money.ts', `import { Account } from '../model/Account'`, STYLE],
    ['helper/Money.ts', `import { round } from '#helper/round'`, STYLE],
    ['helper/Money.ts', `import { z } from 'zod'`, LIBRARY],
    ['helper/Money.test.ts', `import { test } from 'vitest'`, null],
    ['main.ts', `import './features/DelayLoad'`, null],
    ['main.ts', `import './dev/phone/bridge'`, MAY_NOT],
  ])('%s: %s', (file, code, rule) => {
    const found = strayImports(file, `// first line\n${code}\n`)
    if (rule === null) expect(found).toEqual([])
    else expect(found).toEqual([expect.stringMatching(`^${file}:2 .*${rule}`)])
  })

  test('holds in the whole project', () => {
    const files = ['.', ...ROOMS].flatMap(typeScriptIn)
    expect(files).toContain('tools/rooms.ts')
    expect(files.flatMap((file) => strayImports(file, readFileSync(file, 'utf8')))).toEqual([])
  })
})

/** A room's files, at every depth; of the project's top folder only the files that lie right in it. */
function typeScriptIn(folder: string): string[] {
  try {
    return readdirSync(folder, { recursive: folder !== '.', withFileTypes: true })
      .filter((entry) => entry.isFile() && entry.name.endsWith('.ts'))
      .map((entry) => join(entry.parentPath, entry.name).replaceAll('\\', '/'))
  } catch {
    return []
  }
}
