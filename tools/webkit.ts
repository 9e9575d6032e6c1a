import { findProgram, installPackages } from './programs'

/** Whether this machine has, or can get, the engine of older iPhones: WebKit as Debian builds it, which needs no display. */
export function hasWebKit(): boolean {
  const isThere = () => findProgram('WPEWebDriver') !== null && findProgram('cog') !== null
  return isThere() || (installPackages('wpewebkit-driver', 'cog') && isThere())
}
