import { execFileSync } from 'node:child_process'
import { accessSync, constants, existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { chromium, type LaunchOptions } from 'playwright'

const COMMANDS = ['chromium', 'chromium-browser', 'google-chrome']

const WHAT_TO_DO =
  'No Chromium found: install one (Debian: apt-get install chromium; elsewhere: npx playwright install chromium), or set CHROMIUM to its path.'

/** How every test starts Chromium. Only root has to go without the browser's sandbox: Chromium refuses to start with it. */
export function launchOptions(): LaunchOptions {
  return { executablePath: findChromium() ?? installChromium(), chromiumSandbox: process.getuid?.() !== 0 }
}

function findChromium(): string | null {
  const chosen = process.env.CHROMIUM
  if (chosen) {
    if (!isExecutable(chosen)) throw new Error(`CHROMIUM is set to ${chosen}, which is not a program.`)
    return chosen
  }
  const own = chromium.executablePath()
  return onPath(...COMMANDS) ?? (own && existsSync(own) ? own : null)
}

/** Debian's package, where that takes no password: as root, or through sudo that asks for none. */
function installChromium(): string {
  const root = process.getuid?.() === 0
  if (!onPath('apt-get') || !(root || sudoAsksNothing())) throw new Error(WHAT_TO_DO)
  console.log("No Chromium found: installing Debian's.")
  const aptGet = (...words: string[]) => {
    const command = ['env', 'DEBIAN_FRONTEND=noninteractive', 'apt-get', '-qq', ...words]
    const [program = '', ...rest] = root ? command : ['sudo', '-n', ...command]
    execFileSync(program, rest, { stdio: ['ignore', 'ignore', 'inherit'] })
  }
  try {
    aptGet('update')
    aptGet('install', '--yes', '--no-install-recommends', 'chromium', 'chromium-sandbox', 'fonts-liberation')
  } catch (error) {
    throw new Error(WHAT_TO_DO, { cause: error })
  }
  const installed = findChromium()
  if (!installed) throw new Error(WHAT_TO_DO)
  return installed
}

function sudoAsksNothing(): boolean {
  if (!onPath('sudo')) return false
  try {
    execFileSync('sudo', ['-n', 'true'], { stdio: 'ignore' })
    return true
  } catch {
    return false
  }
}

function onPath(...names: string[]): string | null {
  const folders = (process.env.PATH ?? '').split(delimiter).filter(Boolean)
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(isExecutable) ?? null
}

function isExecutable(path: string): boolean {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}
