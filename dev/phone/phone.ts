/*
 * Runs the page around the application: it handles the desk's buttons and switches, and answers
 * the messages that the application's frame sends. A sign of activity rewinds the idle timers,
 * while a numbered call is looked up in the services and its result posted back under the same
 * number. At load the choices are offered first, then the page's address sets switches, and only
 * then does the application start, because starting reads them.
 */
import { enlargeText, isApplication, leaveFor, openRoute, post, start, tell } from './application'
import { FLAGS } from './flags'
import { memberIsActive } from './idle'
import { visitProvider } from './provider'
import { Refusal } from './refusal'
import { closeTop } from './screen'
import { services } from './services'
import { offerChoices, panel, setSwitch, switched } from './switches'
import type { ToPhone } from './wire'

const keys: Record<string, () => unknown> = {
  // An open sheet takes the press. The application hears of it only when there was no sheet.
  back: () => closeTop() || tell('backbutton'),
  sleep,
  notify: () =>
    tell('pushNotificationReceived', { ...notification(), title: btoa('Quillmarsh'), body: btoa('Tap me') }),
  provider: () => visitProvider(),
  restart: () => start(),
  enrolled: () => startOver('enrolled'),
  new: () => startOver('new'),
}

/** Who the member is, where their login stops, and what the society has switched off. */
const CHOSEN_AT_RESET = ['member', 'stages', 'off']

/**
 * The reset has to finish before the start, which reads the service's keys and fills the phone's
 * storage from them.
 */
async function startOver(device: string): Promise<void> {
  const chosen = new URLSearchParams(CHOSEN_AT_RESET.map((name) => [name, switched(name)]))
  await fetch(`/desk/reset?${chosen}`, { method: 'POST' })
  await start(device)
}

/** A notification that the member taps wakes the phone. */
async function sleep(): Promise<void> {
  const buttons = ['Wake', 'Tap the notification']
  const choice = await leaveFor({ owner: 'System', look: 'rest', title: 'Asleep', buttons })
  // By now leaveFor has told the application to resume, so the tap arrives at one that is awake.
  // Plain waking sends nothing more.
  if (choice?.button === 1) tell('pushNotificationActioned', notification())
}

function notification() {
  return { action: switched('shortcut'), messageName: 'desk' }
}

window.addEventListener('message', ({ origin, source, data }) => {
  // The source must be the frame that runs now. A late message from a frame removed by a restart
  // is dropped.
  if (origin !== location.origin || !isApplication(source)) return
  const message = JSON.parse(data) as ToPhone
  if ('active' in message) memberIsActive()
  else answer(source, message)
})

async function answer(to: Window, { call, service, action, values }: Extract<ToPhone, { call: number }>) {
  try {
    const perform = services[service]?.[action]
    if (!perform) throw new Error(`This phone has no ${service}.${action}`)
    post(to, { answer: call, ok: true, value: await perform(...(values as never[])) })
  } catch (error) {
    // A Refusal is an ordinary outcome, and its value reaches the failure callback as it is. Other
    // errors are logged and sent as text.
    if (!(error instanceof Refusal)) console.error(error)
    post(to, { answer: call, ok: false, value: error instanceof Refusal ? error.value : String(error) })
  }
}

document.addEventListener('click', ({ target }) => {
  const button = target instanceof Element ? target.closest<HTMLElement>('[data-do], [data-open]') : null
  if (!button) return
  // An older iPhone's engine knows no popovers.
  panel().hidePopover?.()
  if (button.dataset.open) openRoute(button.dataset.open)
  if (button.dataset.do) keys[button.dataset.do]?.()
})

// Events inside the frame do not reach this document, so the bridge reports those by message.
// These listeners cover what is touched on the phone outside the frame.
for (const sign of ['pointerdown', 'keydown']) {
  document.getElementById('phone')!.addEventListener(sign, memberIsActive)
}

panel().addEventListener('change', ({ target }) => {
  if (target instanceof HTMLInputElement && target.name === 'reader') {
    tell('screenreaderstatuschanged', { isScreenReaderRunning: target.checked })
  }
  if (target instanceof HTMLSelectElement && target.name === 'textSize') enlargeText()
})

function showTime(): void {
  document.querySelector('time')!.textContent = new Date().toLocaleTimeString('en-GB', { timeStyle: 'short' })
}
showTime()
// The clock shows minutes only, so at this pace it is about ten seconds late at most.
setInterval(showTime, 10_000)

/** The service knows what there is to choose from. */
async function offerAll(): Promise<void> {
  const response = await fetch('/desk/choices')
  // Operations and links go straight into the elements with those ids. The remaining lists are
  // offered under their own names.
  const { operations = [], links = [], ...choices } = (await response.json()) as Record<string, string[]>
  for (const [id, names] of Object.entries({ operations, links })) {
    document.getElementById(id)!.append(...names.map((name) => new Option(name)))
  }
  for (const [name, names] of Object.entries({ ...choices, flags: FLAGS })) offerChoices(name, names)
}

// Every switch can be set in the page's address by its name.
const address = new URLSearchParams(location.search)
// A failure is only logged, so the phone still tries to start.
await offerAll().catch(console.error)
address.forEach((value, name) => {
  setSwitch(name, value)
})
const device = address.get('device') ?? 'enrolled'
// An address that names one of these switches has to go through a reset, since that is what passes
// them to the service. Otherwise a start is enough.
await (CHOSEN_AT_RESET.some((name) => address.has(name)) ? startOver(device) : start(device))
