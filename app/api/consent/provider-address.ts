/** What would run in a page, or have the phone itself do something: call or write to somebody, buy, install. */
const notForProviders = new Set(
  `about blob content data file filesystem http intent javascript vbscript view-source
callto facetime facetime-audio mailto mms mmsto sip sips sms smsto tel telprompt
itms-services market shortcuts`.split(/\s/),
)

/** Whether a member can be sent to an address as a provider's own: a secure page, or a link that its application answers. */
export function isProviderAddress(address: string): boolean {
  const scheme = schemeOf(address)
  return scheme !== null && !notForProviders.has(scheme)
}

/** All that a stranger's link may open: behind any other scheme stands an application that does as it is told. */
export const isSecurePage = (address: string): boolean => schemeOf(address) === 'https'

/** Null where it isn't an address. */
function schemeOf(address: string): string | null {
  try {
    return new URL(address).protocol.slice(0, -1)
  } catch {
    return null
  }
}
