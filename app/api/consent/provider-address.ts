/** What would run in a page, or have the phone itself do something. */
const notForProviders =
  /^(about|blob|content|data|facetime|facetime-audio|file|filesystem|http|intent|javascript|mailto|sms|tel|telprompt|vbscript|view-source):$/

/** Whether a member can be sent to an address as a provider's own: a secure page, or a link that its application answers. */
export function isProviderAddress(address: string): boolean {
  try {
    return !notForProviders.test(new URL(address).protocol)
  } catch {
    return false
  }
}
