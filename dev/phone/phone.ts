import { isApplication, leaveFor, openRoute, post, start, tell } from './application'
import { memberIsActive } from './idle'
import { Refusal } from './refusal'
import { closeTop } from './screen'
import { services } from './services'
import { panel, setSwitch, switched } from './switches'
import type { ToPhone } from './wire'

const keys: Record<string, () => unknown> = {
  back: () => closeTop() || tell('backbutton'),
  sleep,
  notify: () =>
    tell('pushNotificationReceived', { ...notification(), title: btoa('Quillmarsh'), body: btoa('Tap me') }),
  restart: () => start(),
  enrolled: () => start('enrolled'),
  new: () => start('new'),
}

/** A notification that the member taps wakes the phone. */
async function sleep(): Promise<void> {
  const buttons = ['Wake', 'Tap the notification']
  const choice = await leaveFor({ owner: 'System', look: 'rest', title: 'Asleep', buttons })
  if (choice?.button === 1) tell('pushNotificationActioned', notification())
}

function notification() {
  return { action: switched('shortcut'), messageName: 'desk' }
}

window.addEventListener('message', ({ origin, source, data }) => {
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
    if (!(error instanceof Refusal)) console.error(error)
    post(to, { answer: call, ok: false, value: error instanceof Refusal ? error.value : String(error) })
  }
}

document.addEventListener('click', ({ target }) => {
  const button = target instanceof Element ? target.closest<HTMLElement>('[data-do], [data-open]') : null
  if (button?.dataset.open) openRoute(button.dataset.open)
  if (!button?.dataset.do) return
  if (panel().matches(':popover-open')) panel().hidePopover()
  keys[button.dataset.do]?.()
})

for (const sign of ['pointerdown', 'keydown']) {
  document.getElementById('phone')!.addEventListener(sign, memberIsActive)
}

panel().addEventListener('change', ({ target }) => {
  if (target instanceof HTMLInputElement && target.name === 'reader') {
    tell('screenreaderstatuschanged', { isScreenReaderRunning: target.checked })
  }
})

function showTime(): void {
  document.querySelector('time')!.textContent = new Date().toLocaleTimeString('en-GB', { timeStyle: 'short' })
}
showTime()
setInterval(showTime, 10_000)

// Every switch can be set in the page's address by its name.
const address = new URLSearchParams(location.search)
address.forEach((value, name) => {
  setSwitch(name, value)
})
start(address.get('device') ?? 'enrolled')
