import { execFileSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

/** Where the first of these programs lies that this machine has. */
export function findProgram(...names: string[]): string | null {
  const folders = (process.env.PATH ?? '').split(delimiter).filter(Boolean)
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(isExecutable) ?? null
}

export function isExecutable(path: string): boolean {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/**
 * Installs packages of Debian's, where that takes no password: as root, or through sudo that asks for none. Says whether
 * it did.
 */
export function installPackages(...packages: string[]): boolean {
  const sudo = process.getuid?.() === 0 ? [] : ['sudo', '-n']
  if (!findProgram('apt-get') || !succeeds([...sudo, 'true'], 'ignore')) return false
  console.log(`Installing Debian's ${packages.join(', ')}.`)
  // Test runs come here at the same time, too, and apt-get itself waits for others only where it installs.
  const install = `apt-get -qq update; apt-get -qq install --yes --no-install-recommends -o DPkg::Lock::Timeout=600 ${packages.join(' ')}`
  const alone = ['env', 'DEBIAN_FRONTEND=noninteractive', 'flock', '/var/lib/apt/lists', 'sh', '-c', install]
  return succeeds([...sudo, ...alone], 'inherit')
}

function succeeds([program = '', ...words]: string[], errors: 'ignore' | 'inherit'): boolean {
  try {
    execFileSync(program, words, { stdio: ['ignore', 'ignore', errors] })
    return true
  } catch {
    return false
  }
}
