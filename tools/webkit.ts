import { findProgram, installPackages } from './programs'

/** WebKit as Debian builds it. It needs no display, but a library that its packages forget. */
export const WEBKIT_PACKAGES = ['wpewebkit-driver', 'cog', 'libgles2']

/** Whether this machine has the engine of older iPhones, or has it now. */
export function hasWebKit(): boolean {
  const isThere = () => findProgram('WPEWebDriver') !== null && findProgram('cog') !== null
  return isThere() || (installPackages(...WEBKIT_PACKAGES) && isThere())
}
