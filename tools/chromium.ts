/*
 * Finds the Chromium that Playwright starts: the one named in CHROMIUM, else a command on this
 * machine, else Playwright's own download, with an installation of packages as the last resort.
 */
import { existsSync } from 'node:fs'
import { chromium, type LaunchOptions } from 'playwright'
import { findProgram, installPackages, isExecutable } from './programs.ts'

const COMMANDS = ['chromium', 'chromium-browser', 'google-chrome']
const PACKAGES = ['chromium', 'chromium-sandbox', 'fonts-liberation']

const WHAT_TO_DO =
  'No Chromium found: install one (Debian: apt-get install chromium; elsewhere: npx playwright install chromium), or set CHROMIUM to its path.'

/** How every test starts Chromium. Only root has to go without the browser's sandbox: Chromium refuses to start with it. */
export function launchOptions(): LaunchOptions {
  return { executablePath: findChromium() ?? installChromium(), chromiumSandbox: process.getuid?.() !== 0 }
}

function findChromium(): string | null {
  const chosen = process.env.CHROMIUM
  if (chosen) {
    // A wrong path throws instead of falling through to another browser; an empty CHROMIUM counts
    // as unset.
    if (!isExecutable(chosen)) throw new Error(`CHROMIUM is set to ${chosen}, which is not a program.`)
    return chosen
  }
  const own = chromium.executablePath()
  // Playwright names the path of its download even when nothing has been downloaded, so the file
  // has to exist too.
  return findProgram(...COMMANDS) ?? (own && existsSync(own) ? own : null)
}

function installChromium(): string {
  // Searches again, because installing yields no path.
  const installed = installPackages(...PACKAGES) && findChromium()
  if (!installed) throw new Error(WHAT_TO_DO)
  return installed
}
