import type { DeviceInformation } from '#framework/external'
import { writeDate } from '#screen/dates'
import { removeTimers } from './idle'
import { type Choice, type Sheet, say, show, showIndicator, showLoading, showTabs, takeAway } from './screen'
import { DEVICE_GUID, storage } from './storage'
import { setSwitch, switched } from './switches'
import type { DeskKeys } from './vault'
import type { FromPhone } from './wire'

type Platform = DeviceInformation['platform']

const devices: Record<Platform, Pick<DeviceInformation, 'manufacturer' | 'model' | 'version' | 'friendlyName'>> = {
  iOS: { manufacturer: 'Apple', model: 'iPhone15,4', version: '18.2', friendlyName: 'Desk iPhone' },
  Android: { manufacturer: 'Google', model: 'Pixel 8', version: '15', friendlyName: 'Desk Pixel' },
}

const screens = ['showLivePerson', 'showMoreWaysToContactUsScreen', 'showGamblingControls']

/** What each phone offers of its own. A native screen joins by its name, and the application leaves its own away. */
export const offers: Record<Platform, string[]> = {
  iOS: ['tabNavigation', 'medallia', ...screens],
  Android: ['tabNavigation', 'medallia', ...screens, 'crashlytics', 'exit'],
}

/** The application as it runs now. */
let frame: HTMLIFrameElement | null = null
let keys: DeskKeys
let paymentToken = ''
let previousPage = ''

export function serviceKeys(): DeskKeys {
  return keys
}

/** What only the phone knows and fills into a payload. */
export function secrets(): Record<string, string> {
  const { clid, nlid, deviceId } = keys.device
  return { guid: storage.get(DEVICE_GUID), clid, nlid, deviceId, paymentToken }
}

/** Loads the application afresh, as at every start on a phone; with a device, on that phone. */
export async function start(device?: string): Promise<void> {
  frame?.remove()
  frame = null
  takeAway()
  removeTimers()
  say('')
  showIndicator(null)
  showTabs(false)
  showLoading('still')

  try {
    // The service makes new keys whenever it starts.
    keys = await readKeys()
  } catch (error) {
    showLoading('still', 'The service on the desk does not answer')
    throw error
  }
  if (frame) return
  if (device) prepare(device)
  paymentToken = crypto.randomUUID()
  frame = document.createElement('iframe')
  frame.title = 'Quillmarsh'
  frame.dataset.phone = JSON.stringify(description())
  frame.src = `/app/#${startRoute()}`
  document.getElementById('application')!.append(frame)
}

async function readKeys(): Promise<DeskKeys> {
  const response = await fetch(`/desk/keys?fallback=${switched('stipEnabled')}`)
  if (!response.ok) throw new Error(`The service on the desk answers ${response.status}`)
  return response.json()
}

/** Makes it a phone fresh from the box, or the one the sample member has enrolled. */
function prepare(device: string): void {
  const guid = device === 'new' ? '' : keys.device.guid
  if (!guid || storage.get(DEVICE_GUID) !== guid) storage.clear()
  if (!guid) return
  storage.set(DEVICE_GUID, guid)
  for (const [key, text] of Object.entries(keys.device.stored)) storage.set(key, text)
}

/** What the bridge reads before the application's first script. */
function description() {
  const platform = switched('platform') as Platform
  const device: DeviceInformation = {
    ...devices[platform],
    platform,
    appVersion: '1.0.0',
    sessionId: crypto.randomUUID(),
  }
  return { device, offers: offers[platform] }
}

function startRoute(): string {
  const authUrl = switched('authUrl')
  // A provider's link opens the application once.
  setSwitch('authUrl', '')
  const now = new Date()
  const values = {
    canary: crypto.randomUUID(),
    deviceId: keys.device.deviceId,
    stipEnabled: String(switched('stipEnabled') === 'on'),
    webRoot: `${location.origin}/${authUrl ? 'consent' : 'service'}/`,
    cmsVersion: Object.entries(keys.versions)
      .map((pair) => pair.join(':'))
      .join(','),
    appStartTime: `${writeDate(now).replace('T', ':')}.${String(now.getMilliseconds()).padStart(3, '0')}`,
    action: switched('shortcut'),
    previouslyTrackedPage: previousPage,
    authUrl,
  }
  const query = Object.entries(values)
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
  return `${authUrl ? 'startupauth' : 'startup'}?${query.join('&')}`
}

/** Kept over a restart, so that the first page knows where the member came from. */
export function keepPreviousPage(page: string): void {
  previousPage = page
}

export function isApplication(source: MessageEventSource | null): source is Window {
  return frame !== null && source === frame.contentWindow
}

export function post(to: Window, message: FromPhone): void {
  to.postMessage(JSON.stringify(message), location.origin)
}

/** A phone enlarges each letter by itself. A browser on a desk does it by the page's own size. */
export function enlargeText(): void {
  const page = frame?.contentDocument?.documentElement
  if (page) page.style.fontSize = switched('textSize')
}

/** Fires an event on the application's document. */
export function tell(event: string, details: Record<string, unknown> = {}): void {
  if (frame?.contentWindow) post(frame.contentWindow, { event, details })
}

export function openRoute(route: string): void {
  const address = frame?.contentWindow?.location
  address?.replace(`${address.pathname}${address.search}#${route}`)
}

/** What the application opens to the phone, as far as this one reaches for it. */
interface Opened {
  Quillmarsh: { helper: { NavigationHelper: { redirectToRouteViaSettings(route: string): void } } }
}

/** Opens a route of the settings, with their menu behind it. */
export function openSetting(route: string): void {
  const page = frame?.contentWindow as unknown as Opened | null
  page?.Quillmarsh.helper.NavigationHelper.redirectToRouteViaSettings(route)
}

/** The member leaves the application for something else on the phone, and comes back. */
export async function leaveFor(sheet: Sheet): Promise<Choice | null> {
  const left = frame
  tell('pause')
  const choice = await show(sheet)
  if (frame === left) tell('resume')
  return choice
}

/** The application closes; the member can open it again from the phone's own screen. */
export async function exit(): Promise<void> {
  frame?.remove()
  frame = null
  showTabs(false)
  await show({ owner: 'System', look: 'rest', title: 'Home screen', buttons: ['Open Quillmarsh'] })
  if (!frame) start()
}
