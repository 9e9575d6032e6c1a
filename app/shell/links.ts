import { Reports } from '#analytics/reports'
import { Config } from '#ccl/config'
import { display } from '#framework/display'
import { Mask } from '#framework/external'
import { Feature } from '#framework/feature'
import { Navigation } from '#framework/navigation'
import type { KnownCode } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { trackCall } from '#messages/telephone'
import { type ConfiguredLink, MemberSession } from '#phone/external'
import { qmPlugins } from '#phone/plugins'
import { entryPatterns } from '#rules/input'
import { SessionState } from './session-state'

const ownSite = new URL(Config.App.Url.QuillmarshHomepage).host

/** An address as the browser reads it, blanks and relative ones included. */
const read = (address: string) => Object.assign(document.createElement('a'), { href: address })

/**
 * Opens a web address in the phone's browser; anything else is ignored. With a message code the member is asked first.
 * `beforeOpening` runs when it is certain that the application is left.
 */
export function openUrlInNewWindow<C extends string>(
  url: string | null,
  messageCode?: KnownCode<C> | null,
  beforeOpening?: () => void,
): void {
  if (!url || !entryPatterns.url.test(url)) return Mask.hideMask()
  const address = read(url.replace(/^www/i, 'https://www')).host === ownSite ? withCampaign(url) : url
  const open = () => {
    beforeOpening?.()
    Reports.trackExternalUrl(address.replace(/[?#].*/s, ''))
    qmPlugins.system.openInBrowser(address)
  }
  if (messageCode) showMessage(messageCode, { primaryAfterCallback: open })
  else {
    open()
    Mask.hideMask()
  }
}

/** Tells the society's own site which screen a visitor came from. */
function withCampaign(url: string): string {
  const page = display.currentView && Reports.determinePageName(display.currentView)
  if (!page) return url
  const [, address = '', fragment = ''] = /^([^#]*)(.*)$/s.exec(url)!
  return `${address}${address.includes('?') ? '&' : '?'}cmpid=vesk_${encodeURIComponent(page)}${fragment}`
}

export function openConfiguredLink(key: ConfiguredLink): void {
  openUrlInNewWindow(Config.App.Url[key])
}

/** In the application where it can be done there, else on the web. */
export function redirectToRegistration(): void {
  if (Feature.isEnabled('Registration')) {
    Navigation.redirectTo('registration/startregistration', { clearHistory: true })
  } else openConfiguredLink('InternetBankingRegistration')
}

/** Puts the settings before a route, so that Back leads there. For the phone's own settings screen. */
export function redirectToRouteViaSettings(route: string): void {
  if (SessionState.getHasEnded()) return MemberSession.restartApp()
  Navigation.redirectTo('mysettings?skipTrackState=true', { slide: 'none' })
  Navigation.redirectTo(route, { slide: 'none' })
}

/** A flag as it stands in a route. */
export function resolveBooleanQueryParam(text?: string | null): boolean {
  return text === 'true' || text === '1'
}

/** Links in texts leave the application: without this the web view itself would follow them. */
export function interceptLinks(): void {
  document.addEventListener('click', followLink, { capture: true })
}

function followLink(event: MouseEvent): void {
  const link = event.target instanceof Element ? event.target.closest(':any-link') : null
  if (!link) return
  const written = link.getAttribute('href') ?? link.getAttribute('xlink:href') ?? ''
  const { protocol, origin, href, hash } = read(written)
  if (protocol === 'tel:') return trackCall(written)
  const isRoute = hash !== '' && href === read(hash).href
  if (isRoute) return
  event.preventDefault()
  openUrlInNewWindow(origin === location.origin ? written : href)
}
